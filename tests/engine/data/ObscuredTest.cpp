#include "engine/data/Obscured.h"

namespace Tovalen {
namespace {

TEST(Obscured, ComputesAsItsPlainType) {
  ObscuredInt amount = 7;
  amount += 2.6;
  amount /= 2;
  EXPECT_EQ(amount++, 4);
  EXPECT_EQ(amount * 2.5, 12.5);
  ObscuredULong most = std::numeric_limits<uint64_t>::max();
  EXPECT_EQ(++most, 0u);
  ObscuredFloat rate = 0.1f;
  rate *= 3;
  EXPECT_EQ(rate, 0.1f * 3);
  EXPECT_TRUE(ObscuredBool(true) && !ObscuredBool());
  ObscuredString name = "Tova";
  EXPECT_EQ(name, "Tova");
  EXPECT_EQ(std::string(name) + "len", "Tovalen");
}

TEST(Obscured, DoesNotShowItsValueInMemory) {
  const auto shows = [](const auto& obscured, std::string_view plain) {
    return std::string_view(reinterpret_cast<const char*>(&obscured), sizeof(obscured)).find(plain) !=
           std::string::npos;
  };
  EXPECT_FALSE(shows(ObscuredInt(0), std::string_view("\0\0\0\0", 4)));
  EXPECT_FALSE(shows(ObscuredString("Item"), "Item"));
}

}  // namespace
}  // namespace Tovalen
