#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "common/words/LanguageSystem.h"
#include "engine/AsWritten.h"
#include "engine/draw/TextLayout.h"
#include "engine/storage/Preferences.h"

namespace Tovalen {
namespace {

class GetWordTest : public testing::Test {
 protected:
  GetWordTest() { GetDataRealTime = {}; }
  ~GetWordTest() override { GetDataRealTime = {}; }
};

TEST_F(GetWordTest, ShortensNumbers) {
  struct Case {
    double Number;
    const char *Short, *NoDot, *BattlePower;
  };
  for (const Case& c : {Case{0, "0", "0", "0"},
                        {0.4, "0", "0", "0"},
                        {-50000, "-50,000", "-50,000", "-50,000"},
                        {999, "999", "999", "999"},
                        {1000, "1,000", "1,000", "1K"},
                        {9999.6, "10,000", "10,000", "9.999K"},
                        {10000, "10K", "10K", "10K"},
                        {12345, "12.345K", "12.3K", "12.345K"},
                        {999960, "999.96K", "1000K", "999.96K"},
                        {1005000, "1.005M", "1M", "1.005M"},
                        {1234567, "1.234M", "1.2M", "1.234M"},
                        {999'999'999'999, "999.999B", "1000B", "999.999B"},
                        {1e39, "1ai", "1ai", "1ai"},
                        {5e96, "5000000az", "5000000az", "5000000az"}}) {  // "az" is the last unit
    EXPECT_EQ(GetWord::ShortNumber(c.Number), c.Short);
    EXPECT_EQ(GetWord::ShortNumberNoDot(c.Number), c.NoDot);
    EXPECT_EQ(GetWord::ShortNumberBattlePower(c.Number), c.BattlePower);
  }
}

TEST_F(GetWordTest, FillsThePlacesOfATextInTheLanguageOfTheGame) {
  EXPECT_EQ(GetWord::Key("Lang_Default_Date_Time_Remain_D_H", {3, "5"}), "3d 5h left");
  GetDataRealTime.LanguageUse = SystemLanguage::Korean;
  EXPECT_EQ(GetWord::Key("Lang_Default_Date_Time_Remain_D_H", {3}), "3일 {1}시간 남음");
  EXPECT_EQ(GetWord::Key("Lang_Of_Nothing"), "");
  EXPECT_EQ(LanguageSystem::GetTextReplace("{0} {0}", {"{1}", 7}), "7 7");
  EXPECT_EQ(LanguageSystem::GetTextReplace("{0}{1}", {AsWritten("{1}"), 7}).back(), '7');  // a name is never filled
}

TEST_F(GetWordTest, ChoosesTheLanguageOnceAndKeepsItOnTheDevice) {
  struct Case {
    const char *Stored, *Device;
    SystemLanguage Use;
    const char *StoredAfter, *ServerName, *Culture;
  };
  for (const Case& c :
       {Case{nullptr, "es_ES", SystemLanguage::English, "English", "Sun", "en-US"},
        {nullptr, "zh_CN.UTF-8", SystemLanguage::ChineseSimplified, "ChineseSimplified", "太阳", "zh-CN"},
        {nullptr, "zh-Hant", SystemLanguage::ChineseTraditional, "ChineseTraditional", "Sun", "zh-TW"},
        {"Chinese", "ko", SystemLanguage::ChineseSimplified, "Chinese", "太阳", "zh-CN"},
        {"Spanish", "ko", SystemLanguage::Spanish, "Spanish", "Sol", "es-ES"},
        {"korean", "ko", SystemLanguage::English, "korean", "Sun", "en-US"}}) {
    const std::string path = testing::TempDir() + std::to_string(getpid()) + "GetWordTest.prefs";
    Preferences device(path);
    if (c.Stored) device.SetString("Language", c.Stored);
    GetDataRealTime = {};
    LanguageSystem language(device);
    language.OnSetUseLanguage(DeviceLanguage(c.Device));
    language.OnSetUseLanguage(SystemLanguage::Japanese);  // too late
    EXPECT_EQ(GetDataRealTime.LanguageUse, c.Use) << c.Device;
    EXPECT_EQ(device.GetString("Language"), c.StoredAfter);
    EXPECT_EQ(LanguageSystem::GetServerName(7, {{"Spanish", "Sol"}, {"English", "Sun"}, {"Chinese", "太阳"}}),
              c.ServerName);
    EXPECT_EQ(LanguageSystem::GetCultureCodeForBackEnd(), c.Culture);
    device.Finish();
    std::remove(path.c_str());
  }
  EXPECT_EQ(LanguageSystem::GetServerName(7, {}), "S-7");
  EXPECT_EQ(LanguageSystem::GetServerName(7, {{"Korean", "해"}}), "해");
}

TEST_F(GetWordTest, WritesTheLettersAsTheCountryOfTheLanguageDoes) {
  const std::string path = testing::TempDir() + std::to_string(getpid()) + "GetWordTest.prefs";
  Preferences device(path);
  std::set<std::vector<uint32_t>> looks;
  for (const auto use : {SystemLanguage::Korean, SystemLanguage::Japanese, SystemLanguage::ChineseSimplified,
                         SystemLanguage::ChineseTraditional, SystemLanguage::English}) {
    LanguageSystem(device).OnChangeLanguage(use);
    int margin = 0;
    const Bitmap drawn = DrawText(LayOutText("直過", {}, 0), {}, 1, -1, margin);
    looks.insert(drawn.Pixels);
  }
  EXPECT_EQ(looks.size(), 4u);  // English borrows the Korean ones
  device.Finish();
  std::remove(path.c_str());
}

}  // namespace
}  // namespace Tovalen
