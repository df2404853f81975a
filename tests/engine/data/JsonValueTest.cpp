#include "engine/data/JsonValue.h"
#include "engine/data/Record.h"

namespace Tovalen {
namespace {

TEST(JsonValue, ReadsAndWritesWhatItIsGiven) {
  const std::string text =
      R"({"b":[1,-9223372036854775808,18446744073709551615,0.5,1e+300,true,null],"a":{"":"x"},"list":[],"object":{}})";
  JsonValue value;
  ASSERT_TRUE(FromJson(text, value));
  EXPECT_EQ(ToJson(value), text);

  JsonValue built;
  for (const JsonValue& row : JsonValue::List{
           1, std::numeric_limits<int64_t>::min(), std::numeric_limits<uint64_t>::max(), 0.5, 1e300, true, {}}) {
    built.GetOrAdd("b").Add(row);
  }
  built.GetOrAdd("a").GetOrAdd("") = "x";
  built.GetOrAdd("list") = JsonValue::List();
  built.GetOrAdd("object") = JsonValue::Object();
  EXPECT_EQ(built, value);
}

TEST(JsonValue, GivesANeutralValueForWhatIsNotThere) {
  JsonValue value;
  ASSERT_TRUE(FromJson("{\n\"No\":\"12\",\n\"Rows\":[3e9,\n\"x\"]}", value));
  EXPECT_EQ(value["No"].AsInt(), 12);
  EXPECT_EQ(value["Rows"][0].AsInt(), std::numeric_limits<int32_t>::max());
  EXPECT_EQ(value["Rows"][0].AsText(), "3000000000");
  EXPECT_EQ(value["Rows"][1].AsInt(), 0);
  EXPECT_EQ(value["Rows"][1].Line, 4);
  EXPECT_TRUE(value["Rows"][2]["Deeper"].IsNull());
  EXPECT_EQ(value["Rows"].AsDouble(), 0);
}

}  // namespace
}  // namespace Tovalen
