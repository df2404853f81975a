#include "engine/DateTime.h"
#include "engine/Log.h"
#include "engine/Vec.h"
#include "engine/data/JsonValue.h"
#include "engine/data/OldRecord.h"

namespace Tovalen {

enum class PetKind : uint8_t { None, Cat, Bird };

template <>
struct EnumText<PetKind> {
  static const char* ToText(PetKind kind) { return kind == PetKind::Cat ? "고양이" : nullptr; }
  static PetKind FromText(std::string_view text) {
    return text == "고양이" || text == "Cat" ? PetKind::Cat : PetKind::None;
  }
};

namespace {

enum class Grade { None, Rare = 5 };

struct StatData {
  ObscuredFloat Attack;
  ObscuredDouble Speed = 1;
  std::vector<StatData> Parts;
  FIELDS(StatData, Attack, Speed, Parts)
};

struct Nothing {
  FIELDS(Nothing)
};

struct ItemData {
  std::string Key = "none";
  ObscuredLong Amount = 1;
  ObscuredString Owner;
  ObscuredBool IsNew;
  int8_t Small = 0;
  uint64_t Great = 0;
  std::vector<int> List;
  Dic<std::string, StatData> StatDic;
  Dic<Grade, std::deque<bool>> GradeDic;
  StatData Stat;
  Nothing None;
  DateTime Start;
  Grade Kind = Grade::None;
  PetKind Pet = PetKind::None;
  Vec2 Place;
  std::optional<int> Chosen;
  JsonValue Extra;
  FIELDS(ItemData, Key, Amount, Owner, IsNew, Small, Great, List, StatDic, GradeDic, Stat, None, Start, Kind, Pet,
         Place, Chosen, Extra)
};

TEST(Record, WritesPlainValuesInOrderAndReadsThemBack) {
  ItemData item{.Key = "Item \"1\"\n\x01 금", .Amount = 1'000'000'000'000'007, .Owner = "Tova", .IsNew = true};
  item.Small = -3;
  item.Great = std::numeric_limits<uint64_t>::max();
  item.List = {3, -1};
  item.StatDic["z"].Attack = 0.1f;
  item.StatDic["a"].Parts.resize(1);
  item.GradeDic[Grade::Rare] = {true, false};
  item.Start = DateTime::Of(2026, 3, 1, 9, 5, 7) + TimeSpan{1234567};
  item.Kind = Grade::Rare;
  item.Pet = PetKind::Cat;
  item.Place = {0.5f, -2};
  item.Extra = "free";

  const std::string text = ToJson(item);
  EXPECT_EQ(text, R"({"Key":"Item \"1\"\n\u0001 금","Amount":1000000000000007,"Owner":"Tova","IsNew":true,"Small":-3,)"
                  R"("Great":18446744073709551615,"List":[3,-1],)"
                  R"("StatDic":{"z":{"Attack":0.1,"Speed":1,"Parts":[]},)"
                  R"("a":{"Attack":0,"Speed":1,"Parts":[{"Attack":0,"Speed":1,"Parts":[]}]}},)"
                  R"("GradeDic":{"5":[true,false]},"Stat":{"Attack":0,"Speed":1,"Parts":[]},"None":{},)"
                  R"("Start":"2026-03-01T09:05:07.1234567Z","Kind":5,"Pet":"고양이","Place":{"X":0.5,"Y":-2},)"
                  R"("Chosen":null,"Extra":"free"})");
  ItemData read;
  EXPECT_FALSE(Equal(item, read));
  ASSERT_TRUE(FromJson(text, read));
  EXPECT_TRUE(Equal(item, read));
  read.StatDic["a"].Parts[0].Speed += 1;
  EXPECT_FALSE(Equal(item, read));
}

TEST(Record, ReadsWhatOthersWriteDifferently) {
  const auto read = [](std::string_view members) {
    ItemData item{.Amount = 77};
    const JsonResult result = FromJson("{" + std::string(members) + "}", item);
    EXPECT_TRUE(result) << members << ": " << result.Message();
    return item;
  };
  EXPECT_EQ(read("").Amount, 1);
  EXPECT_EQ(read(R"("Amount":null)").Amount, 1);
  EXPECT_EQ(read(R"("Amount":5.0)").Amount, 5);
  EXPECT_EQ(read(R"("Amount":"5")").Amount, 5);
  EXPECT_EQ(read(R"("Amount":1e99)").Amount, std::numeric_limits<int64_t>::max());
  EXPECT_EQ(read(R"("Amount":-99999999999999999999)").Amount, std::numeric_limits<int64_t>::min());
  EXPECT_EQ(read(R"("Small":200)").Small, 127);
  EXPECT_EQ(read(R"("Great":-1)").Great, 0u);
  EXPECT_EQ(read(R"("Stat":{"Attack":1e99,"Speed":-1e999})").Stat.Attack, std::numeric_limits<float>::max());
  EXPECT_EQ(read("\"Stat\":{\"Speed\":1" + std::string(400, '0') + "}").Stat.Speed, std::numeric_limits<double>::max());
  EXPECT_EQ(read(R"("Stat":{"Speed":1e-999})").Stat.Speed, 0);
  EXPECT_EQ(read(R"("Key":12)").Key, "12");
  EXPECT_EQ(read(R"("Key":null,"List":null,"StatDic":null)").Key, "");
  EXPECT_EQ(read(R"("Key":"\ud83d\ude00\u00e9\/\ud83d")").Key, "😀é/\uFFFD");
  EXPECT_EQ(read(R"("Pet":"Cat")").Pet, PetKind::Cat);
  EXPECT_EQ(read(R"("Pet":2)").Pet, PetKind::Bird);
  EXPECT_EQ(read(R"("Pet":{"a":[1]})").Pet, PetKind::None);
  EXPECT_EQ(read(" \"Kind\" : 5 ,\n\"Old\":{\"a\":[1,{}],\"b\":\"]\"}, \"Key\":\"late\"").Key, "late");
}

TEST(Record, TellsWhereATextIsBrokenAndLeavesTheRecord) {
  struct Case {
    std::string_view Text, Message;
  };
  for (const auto& [text, message] : std::initializer_list<Case>{
           {"", "line 1, column 1: the text ends too early"},
           {"[]", "line 1, column 1: an object is expected"},
           {"{}x", "line 1, column 3: the text goes on after its end"},
           {"{\"Key\":\"a\"\n \"Amount\":1}", "line 2, column 2: a comma or } is expected"},
           {"{\n\"Key\":\"금\",\"Amount\":\"many\"}", "line 2, column 20, Amount: a number is expected"},
           {"{\"StatDic\":{\"a.b\":{\"Parts\":[{},{\"Speed\":[]}]}}}",
            "line 1, column 41, StatDic.a.b.Parts[1].Speed: a number is expected"},
           {"{\"Key\":\"a\n\"}", "line 1, column 10, Key: a text must end on its line"},
           {"{\"Start\":\"today\"}", "line 1, column 10, Start: a date such as 2026-03-01 09:05:07 is expected"},
           {"{\"GradeDic\":{\"Rare\":[]}}", "line 1, column 14, GradeDic: the name must be a whole number"},
       }) {
    ItemData item{.Key = "before"};
    const JsonResult result = FromJson(text, item);
    EXPECT_EQ(result.Message(), message) << text;
    EXPECT_EQ(item.Key, "before");
  }
  JsonValue deep;
  EXPECT_FALSE(FromJson(std::string(1'000'000, '['), deep));
}

// Every text that a good one becomes by losing its end or by a change of one letter is read or refused, no more.
TEST(Record, SurvivesBrokenTexts) {
  ItemData item;
  item.StatDic["a\\"].Parts.resize(2);
  item.GradeDic[Grade::Rare] = {true};
  item.Extra.GetOrAdd("a").Add(1.5e-7);
  const std::string text = ToJson(item);
  for (size_t i = 0; i < text.size(); ++i) {
    EXPECT_FALSE(FromJson(std::string(text, 0, i), item));
    for (const char letter : std::string_view("\"\\{}[],:-0.eut\0\xFF", 16)) {
      std::string broken = text;
      broken[i] = letter;
      ItemData read;
      if (FromJson(broken, read)) ToJson(read);
    }
  }
}

TEST(Record, LeavesOutWhatAnotherVersionWroteInAnotherShape) {
  const std::string text = R"({"Key":["a"],"Amount":[7],"Owner":"Tova","Small":"many","List":[1,{"No":2},3],)"
                           R"("StatDic":{"Old":5,"New":{"Attack":{},"Speed":2}},"GradeDic":{"Rare":[true],"5":[true]},)"
                           R"("Stat":[],"Start":"soon","Place":4,"Chosen":"two","Great":9})";
  ItemData item, expected{.Owner = "Tova", .Great = 9, .List = {1, 0, 3}};
  expected.StatDic["New"].Speed = 2;
  expected.GradeDic[Grade::Rare] = {true};
  ASSERT_FALSE(FromJson(text, item));
  std::vector<std::string> leftOut;
  ASSERT_TRUE(FromOldJson(text, item, leftOut));
  EXPECT_EQ(ToJson(item), ToJson(expected));
  EXPECT_EQ(leftOut.size(), 11u);
  EXPECT_NE(leftOut[1].find(R"(a number is expected in ...{"Key":["a"],"Amount":[7],)"), std::string::npos);

  for (const size_t length : {size_t{0}, text.size() / 2, text.size() - 1}) {
    EXPECT_FALSE(FromOldJson(text.substr(0, length), item, leftOut)) << length;
  }
  EXPECT_EQ(ToJson(item), ToJson(expected));
}

template <class T>
void ExpectReadsBack(std::initializer_list<T> numbers) {
  for (const T number : numbers) {
    T read = 1;
    ASSERT_TRUE(FromJson(ToJson(number), read));
    EXPECT_EQ(read, number);
    EXPECT_EQ(std::signbit(read), std::signbit(number));
  }
}

TEST(Record, NumbersReadBackTheSameAndAreAlwaysReadable) {
  ExpectReadsBack({0.1, 1.0 / 3, 5e-324, 1.7976931348623157e308, 9007199254740993.0, -0.0, 123456789.125});
  ExpectReadsBack({0.1f, 1.0f / 3, 1e-45f, 3.4028235e38f, 16777216.0f, 33554434.0f});
  const LogCapture log;
  EXPECT_EQ(ToJson(std::vector<double>{std::nan(""), -INFINITY}), "[0,0]");
  EXPECT_LE(log.Lines.size(), 1u);
  EXPECT_EQ(ToJson(std::vector<DateTime>{{-1}, {std::numeric_limits<int64_t>::max()}}),
            R"(["0001-01-01T00:00:00.0000000Z","9999-12-31T23:59:59.9999999Z"])");
}

}  // namespace
}  // namespace Tovalen
