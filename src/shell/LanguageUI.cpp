#include "shell/LanguageUI.h"

#include "common/words/GetWord.h"
#include "data/BuildLocalSettingData.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<LanguageUIManager> LanguageUIMgr{"LanguageUI"};

namespace {

// Each language by its own name: only so does somebody find his again who took a wrong one.
constexpr std::pair<SystemLanguage, const char*> Names[] = {
    {SystemLanguage::English, "SET_Lang_Game_Setting_UI_Button_Lang_English"},
    {SystemLanguage::Korean, "SET_Lang_Game_Setting_UI_Button_Lang_Korean"},
    {SystemLanguage::Japanese, "SET_Lang_Game_Setting_UI_Button_Lang_Japan"},
    {SystemLanguage::ChineseSimplified, "SET_Lang_Game_Setting_UI_Button_Lang_China_CN"},
    {SystemLanguage::ChineseTraditional, "SET_Lang_Game_Setting_UI_Button_Lang_China_TW"},
    {SystemLanguage::Vietnamese, "SET_Lang_Game_Setting_UI_Button_Lang_Vietnamese"},
};

}  // namespace

LiveText LanguageUIManager::NameOfLanguage(SystemLanguage language) {
  const auto name = std::ranges::find(Names, language, &std::pair<SystemLanguage, const char*>::first);
  return name == std::end(Names) ? "" : GetWord::Key(name->second);
}

void LanguageUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &LanguageUIManager::OnCloseUI});
  languages.Make(
      "LanguageSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](LanguageSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(LanguageSlotUIEntity::ButtonEnum::Button_Lang);
        button.Click.Add(&slot, [this, &slot] { OnChoose(slot.Language); });
      },
      [this](LanguageSlotUIEntity& slot, SystemLanguage language) {
        slot.Language = language;
        slot.TextOf(LanguageSlotUIEntity::TextEnum::Set_Name).SetText(NameOfLanguage(language));
        slot.ButtonOf(LanguageSlotUIEntity::ButtonEnum::Button_Lang).SetStyle(language == chosen ? "tab-on" : "card");
      });
}

void LanguageUIManager::OnOpenUI(SystemLanguage now, Answer whenChosen) {
  chosen = now;
  answer = std::move(whenChosen);
  std::vector<SystemLanguage> offered;
  for (const auto& [language, name] : Names) {
    if (BuildLocalSettingData::Get().SupportedLanguages.contains(language)) offered.push_back(language);
  }
  languages.Show(std::move(offered));
  ShowPopup({this, &LanguageUIManager::OnCloseUI});
}

void LanguageUIManager::OnChoose(SystemLanguage language) {
  OnCloseUI();
  if (language != chosen) answer(language);
}

}  // namespace Tovalen
