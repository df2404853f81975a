#include <filesystem>
#include <fstream>

#include "engine/Assets.h"
#include "engine/draw/Effects.h"
#include "engine/draw/Pictures.h"

namespace Tovalen {
namespace {

TEST(Pictures, OfTheGameAreSound) {
  EXPECT_EQ(Pictures::Load(AssetPath("pictures.txt")), std::vector<std::string>{});
  EXPECT_TRUE(Pictures::Has("Hero+Item_Weapon_07"));
  EXPECT_FALSE(Pictures::Has("Hero+No_Such_Weapon"));
}

TEST(Pictures, TellWhatIsWrongAndWhere) {
  const std::string path = std::filesystem::temp_directory_path() / ("pictures-" + std::to_string(getpid()) + ".txt");
  std::ofstream(path) << "# Swords\n"
                         "Sword_{08..11} = {🗡️|⚔️} size=.5\n"
                         "Axe = 🪓 tint=#12\n"
                         "Axe 🪓\n"
                         "Sword_09 = 🪓\n"
                         "Loop = Loop + Bow\n"
                         "Gem = broadsword metal=jade grip=.3 + trident metal=jelly\n";
  const std::vector<std::string> faults = Pictures::Load(path);
  const std::vector<std::string> expected = {
      ":3: Axe: \"tint=#12\" makes no sense",
      ":4: Axe: a picture reads \"Name = glyph\"",
      ":5: Sword_09: there is one of this name already",
      ":7: Gem: \"metal=jelly\" makes no sense",
      ":6: Loop: there is no picture \"Bow\"",
  };
  ASSERT_EQ(faults.size(), expected.size());
  for (size_t i = 0; i < faults.size(); ++i) EXPECT_EQ(faults[i], path + expected[i]);
  EXPECT_TRUE(Pictures::Has("Sword_11"));
  EXPECT_FALSE(Pictures::Has("Sword_12"));
  Pictures::Draw("Loop", 40);  // ends

  std::filesystem::remove(path);
  Pictures::Load(AssetPath("pictures.txt"));
}

TEST(Effects, AreMadeOfPicturesThatThereAre) {
  const std::string path = std::filesystem::temp_directory_path() / ("effects-" + std::to_string(getpid()) + ".txt");
  std::ofstream(path) << "[Effect_Party]\nring 1\nItem_Diamond 3\nItem_Dimond 3\n";
  EXPECT_EQ(Effect::Load(path), std::vector{path + ":4: Item_Dimond: \"its picture\" makes no sense"});
  std::filesystem::remove(path);
  EXPECT_EQ(Effect::Load(AssetPath("effects.txt")), std::vector<std::string>{});
}

TEST(Pictures, HaveAnInkLineThatIsAsWideAtEverySize) {
  for (const int size : {100, 400}) {
    const Bitmap pixels = Pictures::Draw("🧱", size).Pixels;
    const uint32_t* row = pixels.Row(pixels.Height / 2);
    const auto isInk = [](uint32_t pixel) { return pixel == 0xff1a1436; };
    EXPECT_NEAR(std::count_if(row, row + pixels.Width / 2, isInk), 4, 1) << size;
  }
}

}  // namespace
}  // namespace Tovalen
