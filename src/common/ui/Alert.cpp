#include "common/ui/Alert.h"

#include "common/sound/SoundManager.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/StandardPopups.h"
#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "engine/Log.h"

namespace Tovalen {

void Alert::FlowNotice::Key(std::string_view languageKey) {
  Text(GetWord::Key(languageKey));
}

void Alert::FlowNotice::Text(std::string_view text) {
  if (!FlowNoticeUIMgr) return Log::Info(text);  // rules also work without screens
  FlowNoticeUIMgr->OnShowNoticeUI(text);
  const SoundManager& sound = SoundManager::GetInstance();
  if (sound.IsDone) sound.PlaySys->OnEffectOnlyOnePlay("Sound_Notice", 0.3);
}

void Alert::ChoicePopup::Open(std::string_view title, std::string_view description, const Action& acceptAction,
                              std::string_view acceptText, const Action& cancelAction, std::string_view cancelText,
                              bool addCloseToAccept) {
  ChoicePopupUIMgr->OnOpenUI(title, description, acceptAction, acceptText, cancelAction, cancelText, addCloseToAccept);
}

void Alert::ChoicePopup::Close() {
  ChoicePopupUIMgr->OnCloseUI();
}

void Alert::NoticePopup::Open(std::string_view title, std::string_view description, const Action& acceptAction,
                              std::string_view acceptText) {
  NoticePopupUIMgr->OnOpenUI(title, description, acceptAction, acceptText);
}

void Alert::NoticePopup::OpenBig(std::string_view title, std::string_view description, const Action& acceptAction,
                                 std::string_view acceptText) {
  NoticePopupUIMgr->OnOpenBigSizeUI(title, description, acceptAction, acceptText);
}

void Alert::Help::Key(std::string_view helpKey) {
  HelpPopupUIMgr->OnOpenUI(helpKey);
}

void Alert::Help::Key(HelpKeyEnum helpKey) {
  Key(NameOf(helpKey));
}

}  // namespace Tovalen
