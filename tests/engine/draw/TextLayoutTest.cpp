#include "engine/draw/TextLayout.h"

namespace Tovalen {
namespace {

TEST(TextLayout, HasEveryLetterOfTheLanguages) {
  const std::pair<const char*, const char*> texts[] = {
      {"en", "Defeat 10 monsters: +12.5% “gold”…"}, {"ko", "몬스터 10마리를 처치하세요"},
      {"ja", "モンスターを10体倒そう「剣」"},       {"zh-Hans", "击败十个怪物，领取奖励"},
      {"zh-Hant", "擊敗十個怪物，領取獎勵"},        {"vi", "Hạ gục 10 quái vật để nhận thưởng ẤẶỠỮỸ o\u031B\u0301"},
  };
  for (const bool bold : {false, true}) {
    for (const auto& [language, text] : texts) {
      SetTextLanguage(language);
      for (const TextLayout::Letter& letter : LayOutText(text, {.Bold = bold}, 0).Letters) {
        EXPECT_FALSE(Fonts::IsMissing(letter.Id)) << text;
        EXPECT_GT(Fonts::Width(letter.Id), 0) << text;
      }
    }
  }
  SetTextLanguage("en");
}

TEST(TextLayout, ReadsTagsAndShowsBrokenOnes) {
  const struct {
    const char* Text;
    int Letters;
    float Height;  // in lines of the style's size
  } cases[] = {
      {"<color=#ff7a6b>ab</color>c", 3, 1},
      {"<size=200%>a</size>b", 2, 2},
      {"<size=80><b>a</b></size>", 1, 2},
      {"<color=nothing>a", 16, 1},
      {"a</b>", 5, 1},
      {"1 < 2", 5, 1},
      {"a\nb", 3, 2},
      {"👍🏽🧝‍♂️🇰🇷", 3, 1},
      {"\xff\xc3", 2, 1},
  };
  const TextStyle style{.Size = 40, .LineHeight = 1};
  for (const auto& [text, letters, height] : cases) {
    const TextSize size = MeasureText(text, style);
    EXPECT_EQ(size.Characters, letters) << text;
    EXPECT_FLOAT_EQ(size.Height, height * 40) << text;
  }
}

TEST(TextLayout, BreaksLinesWhereTheLanguageAllowsIt) {
  const TextStyle style{.Size = 40};
  const auto lines = [&](const char* text, float width) {
    std::vector<size_t> ends;
    for (const TextLayout::Line& line : LayOutText(text, style, width).Lines) {
      EXPECT_LE(line.Width, width);
      ends.push_back(line.End);
    }
    return ends;
  };
  EXPECT_EQ(lines("one two six", MeasureText("one two", style).Width + 1), (std::vector<size_t>{8, 11}));
  EXPECT_EQ(lines("abcdefgh", MeasureText("abcde", style).Width + 1), (std::vector<size_t>{5, 8}));
  EXPECT_EQ(lines("一二三四。", 4 * 40 + 1), (std::vector<size_t>{3, 5}));  // a full stop never starts a line

  const TextStyle shrinking{.Size = 40, .Wrap = false, .Shrink = true};
  EXPECT_NEAR(LayOutText("one two six", shrinking, 150).Width, 150, 1);
}

}  // namespace
}  // namespace Tovalen
