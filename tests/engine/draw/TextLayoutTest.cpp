#include "engine/AsWritten.h"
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

TEST(TextLayout, ShowsWhatPeopleWroteAsItIs) {
  const TextStyle style{.Size = 40, .LineHeight = 1};
  const std::string name = "<size=400>a<picture=Item_Diamond>\x01<b>\nb";
  EXPECT_EQ(MeasureText("<b>" + AsWritten(name) + "</b>", style).Characters, 38);
  EXPECT_FLOAT_EQ(MeasureText(AsWritten(name), style).Height, 40);
  EXPECT_EQ(AsWritten("Gil 길"), "Gil 길");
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
  EXPECT_EQ(lines("one two seven", MeasureText("one two", style).Width + 1), (std::vector<size_t>{8, 13}));
  EXPECT_EQ(lines("abcdefgh", MeasureText("abcde", style).Width + 1), (std::vector<size_t>{5, 8}));
  EXPECT_EQ(lines("一二三四。", 4 * 40 + 1), (std::vector<size_t>{3, 5}));  // a full stop never starts a line
  EXPECT_EQ(lines("あとで戦利品を取る", 4 * 40 + 1), (std::vector<size_t>{3, 7, 9}));  // phrases stay whole
  EXPECT_EQ(lines("報酬を受け取る", 5 * 40 + 1), (std::vector<size_t>{3, 7}));  // so do words of two verbs
  EXPECT_EQ(lines("眠れたお顔です", 4 * 40 + 1), (std::vector<size_t>{3, 7}));  // and polite ones
  EXPECT_EQ(lines("強すぎます。", 4 * 40 + 1), (std::vector<size_t>{3, 6}));  // no line begins with a last syllable
  EXPECT_EQ(lines("市を静かにさせる", 6 * 40 + 1), (std::vector<size_t>{2, 8}));  // even behind a short line
  EXPECT_EQ(lines("一二三四五六", 5 * 40 + 1), (std::vector<size_t>{3, 6}));  // no lone letter at the end
  EXPECT_EQ(lines("一二三，四五六七。", 6 * 40 + 1), (std::vector<size_t>{4, 9}));  // one breathes at marks
  EXPECT_EQ(lines("一二，三四五六七。", 7 * 40 + 1), (std::vector<size_t>{3, 9}));  // rather than within a word
  EXPECT_EQ(lines("one two six, one two", MeasureText("one two six, one", style).Width + 1),
            (std::vector<size_t>{13, 20}));
  EXPECT_EQ(lines("一の二三だ。三には四が五。", 9 * 40 + 1), (std::vector<size_t>{6, 13}));
  EXPECT_EQ(lines("一二三，四五六七八九十。", 6 * 40 + 1), (std::vector<size_t>{6, 12}));  // unless that takes a line
  EXPECT_EQ(lines("一二三10只", 4 * 40 + 1), (std::vector<size_t>{3, 6}));  // numbers stay with what they count
  EXPECT_EQ(lines("一二……三四五六七", 6 * 40 + 1), (std::vector<size_t>{4, 9}));
  EXPECT_EQ(lines("aa <picture=Item_Gold> 12", MeasureText("aa <picture=Item_Gold> 1", style).Width),
            (std::vector<size_t>{3, 7}));  // and pictures with their number
}

TEST(TextLayout, WithoutRoomTextsShrinkThenBreakThenEnd) {
  const TextStyle style{.Size = 40, .Wrap = false, .Shrink = true};
  const auto sizeAndLines = [&](const char* text, float width, float height) {
    const TextLayout layout = LayOutText(text, style, width, height);
    EXPECT_LE(layout.Width, width + 0.1f) << text;
    return std::pair(std::lround(layout.Letters[0].Size), layout.Lines.size());
  };
  using Shown = std::pair<long, size_t>;
  const float whole = MeasureText("one two six", style).Width;
  EXPECT_EQ(sizeAndLines("one two six", whole * 0.9f, 100), Shown(36, 1));
  EXPECT_EQ(sizeAndLines("one two six", whole * 0.5f, 100), Shown(28, 2));
  EXPECT_EQ(sizeAndLines("one two six", whole * 0.5f, 40), Shown(28, 1));  // no room for a second line
  const TextLayout cut = LayOutText("one two six ten one two six ten", style, whole * 0.5f, 100);
  EXPECT_EQ(cut.Lines.size(), 2u);
  EXPECT_EQ(cut.Letters.back().Id, Fonts::Find("…", true));
}

}  // namespace
}  // namespace Tovalen
