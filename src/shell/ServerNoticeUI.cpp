#include "shell/ServerNoticeUI.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "data/DataManager.h"
#include "data/records/ServerRecords.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "services/Services.h"

namespace Tovalen {

Screen<ServerNoticeUIManager> ServerNoticeUIMgr{"ServerNoticeUI"};

namespace {

std::string ServerNoticeRowData::*Column() {
  switch (GetDataRealTime.LanguageUse) {
    case SystemLanguage::Korean:
      return &ServerNoticeRowData::KR;
    case SystemLanguage::Japanese:
      return &ServerNoticeRowData::JP;
    case SystemLanguage::Chinese:
    case SystemLanguage::ChineseSimplified:
      return &ServerNoticeRowData::CN;
    case SystemLanguage::ChineseTraditional:
      return &ServerNoticeRowData::TW;
    case SystemLanguage::Vietnamese:
      return &ServerNoticeRowData::VN;
    default:
      return &ServerNoticeRowData::US;
  }
}

}  // namespace

std::string ServerNoticeSystem::TextOf(const ServerNoticeRowData& notice) {
  const std::string& own = notice.*Column();
  if (!own.empty()) return own;
  return notice.US.empty() ? notice.KR : notice.US;
}

void ServerNoticeSystem::OnStartListener() {
  if (isListening) return;
  const std::string server = std::to_string(DataManager::GetInstance().UseServerNo);
  listener = Services::Get().Documents.Listen("ServerNotice", server,
                                              [this](const Answer<Document>& snapshot) { OnChange(snapshot); });
}

void ServerNoticeSystem::OnChange(const Answer<Document>& snapshot) {
  isListening = !snapshot.IsError();
  if (!isListening) return CustomLog::DevelopWarning("ServerNotice: " + snapshot.Error.Report);
  ServerNoticeContainer& notices = *DataManager::GetInstance().serverNoticeContainer;
  ServerNoticeContainer changed;
  if (snapshot.IsFound()) {
    JsonValue fields;
    JsonResult result = FromJson(snapshot.Value.Json, fields);
    if (result && !fields["Json"].IsNull()) {
      result = FromJson(fields["Json"].AsText(), changed);
    } else {
      changed = notices;
    }
    if (!result) return CustomLog::DevelopWarning("ServerNotice: " + result.Message());
  }
  notices = std::move(changed);
  notices.NoticeList.empty() ? ServerNoticeUIMgr->OnCloseUI() : ServerNoticeUIMgr->OnOpenUI();
}

void ServerNoticeUIManager::OnInit() {
  notices.Make("ServerNoticeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Notice), nullptr,
               [](ServerNoticeSlotUIEntity& slot, const ServerNoticeRowData& notice) {
                 slot.TextOf(ServerNoticeSlotUIEntity::TextEnum::Set_Notice).SetText(LiveText::Of([notice] {
                   return ServerNoticeSystem::TextOf(notice);
                 }));
               });
  UpdateManager::GetInstance().MinutesTimerChangeEvent.Add({this, [this] { NoticeSys.OnStartListener(); }});
}

void ServerNoticeUIManager::OnOpenUI() {
  showing.Stop();
  GetObject().SetActive(true);
  showing = Show();
}

void ServerNoticeUIManager::OnCloseUI() {
  showing.Stop();
  GetObject().SetActive(false);
}

Routine ServerNoticeUIManager::Show() {
  const ServerNoticeContainer& held = *DataManager::GetInstance().serverNoticeContainer;
  const bool isLoop = held.IsLoop;
  const double pause = held.LoopWaitTime, seconds = double(held.ShowTime) * double(held.NoticeList.size());
  notices.Show(held.NoticeList);
  ScrollView& view = *ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>();
  Object& window = WindowOf(WindowEnum::Window_Show);
  while (true) {
    window.SetActive(true);
    view.SetHorizontalPosition(0);
    co_await NextFrame();  // the texts have their places then
    co_await Tween::Value(window, 0, 1, seconds, [&view](double position) {
      view.SetHorizontalPosition(static_cast<float>(position));
    }).SetEase(Ease::Linear);
    window.SetActive(false);
    if (!isLoop) break;
    co_await RealSeconds(pause);
  }
  GetObject().SetActive(false);
}

}  // namespace Tovalen
