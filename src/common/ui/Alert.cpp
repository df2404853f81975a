#include "common/ui/Alert.h"

#include "common/ui/StandardPopups.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "engine/Log.h"

namespace Tovalen {

void Alert::FlowNotice::Key(std::string_view languageKey) {
  Text(GetWord::Key(languageKey));
}

void Alert::FlowNotice::Text(std::string_view text) {
  if (FlowNoticeUIManager* screen = UIManager::GetInstance().FlowNoticeUIMgr) return screen->OnShowNoticeUI(text);
  Log::Info(text);  // rules also work without screens
}

void Alert::ChoicePopup::Open(std::string_view title, std::string_view description, const Action& acceptAction,
                              std::string_view acceptText, const Action& cancelAction, std::string_view cancelText,
                              bool addCloseToAccept) {
  UIManager::GetInstance().ChoicePopupUIMgr->OnOpenUI(title, description, acceptAction, acceptText, cancelAction,
                                                      cancelText, addCloseToAccept);
}

void Alert::ChoicePopup::Close() {
  UIManager::GetInstance().ChoicePopupUIMgr->OnCloseUI();
}

void Alert::NoticePopup::Open(std::string_view title, std::string_view description, const Action& acceptAction,
                              std::string_view acceptText) {
  UIManager::GetInstance().NoticePopupUIMgr->OnOpenUI(title, description, acceptAction, acceptText);
}

void Alert::NoticePopup::OpenBig(std::string_view title, std::string_view description, const Action& acceptAction,
                                 std::string_view acceptText) {
  UIManager::GetInstance().NoticePopupUIMgr->OnOpenBigSizeUI(title, description, acceptAction, acceptText);
}

void Alert::NoticePopup::Close() {
  UIManager::GetInstance().NoticePopupUIMgr->OnCloseUI();
}

}  // namespace Tovalen
