#include "shell/NewsPopupUI.h"

#include "common/GetDataRealTime.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/ui/ServerLoadingUI.h"
#include "data/DataManager.h"
#include "data/records/PlayfabContainer.h"
#include "engine/loop/DeviceClock.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"
#include "server/TitleNews.h"
#include "services/Call.h"
#include "shell/LanguageUI.h"

namespace Tovalen {

Screen<NewsPopupUIManager> NewsPopupUIMgr{"NewsPopupUI"};

namespace {
constexpr double FreshSeconds = 600;
constexpr double DaysForNewPlayers = 30;  // what is older is no news to them either
}  // namespace

void NewsPopupUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &NewsPopupUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Exchange_Language).Click.Add({this, &NewsPopupUIManager::OnLanguageButtonClick});
  titles.Make(
      "NewsPopupTitleSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Title),
      [this](NewsPopupTitleSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(NewsPopupTitleSlotUIEntity::ButtonEnum::Button_Show);
        button.Click.Add(&slot, [this, &slot] { OnShowNews(slot.SlotNo); });
      },
      [](NewsPopupTitleSlotUIEntity& slot, size_t slotNo) {
        slot.SlotNo = slotNo;
        slot.TextOf(NewsPopupTitleSlotUIEntity::TextEnum::Set_Title)
            .SetText(DataManager::GetInstance().NewsList[slotNo].Title);
      });
}

void NewsPopupUIManager::OnLanguageButtonClick() {
  LanguageUIMgr->OnOpenUI(readIn, [this](SystemLanguage language) { running = OpenIn(language); });
}

void NewsPopupUIManager::OnOpenUI() {
  if (!GetDataRealTime.IsAppleReviewVersion && !running.IsRunning()) running = Open();
}

Routine NewsPopupUIManager::Open() {
  const DataManager& data = DataManager::GetInstance();
  if ((DeviceClock::Get().UtcNow() - data.NewsLoadDateTime).TotalSeconds() > FreshSeconds) {
    const ServerCover cover;
    co_await ServerTitleNewsSystem::OnLoadWaitNews();
  }
  std::vector<size_t> numbers;
  for (size_t i = 0; i < data.NewsList.size(); ++i) numbers.push_back(i);
  titles.Show(std::move(numbers));
  OnShowNews(0);
  ShowPopup({this, &NewsPopupUIManager::OnCloseUI});
}

Routine NewsPopupUIManager::ShowNewOnes() {
  DateTime newest;
  for (const TitleNewsItem& news : DataManager::GetInstance().NewsList) newest = std::max(newest, news.Timestamp);
  if (!newest.IsSet() || GetDataRealTime.IsAppleReviewVersion) co_return;
  Preferences& device = *SystemManager::GetInstance().DevicePreferences;
  const std::string time = newest.Format();
  const DateTime ofLate = DeviceClock::Get().UtcNow().AddDays(-DaysForNewPlayers);
  const std::string last = device.GetString("LastNews", ofLate.Format());
  if (time > last) {
    OnOpenUI();
    co_await Until([this] { return !running.IsRunning() && !IsOpenUI(); });
  }
  device.SetString("LastNews", std::max(time, last));
}

Routine NewsPopupUIManager::LoadNewsIn(SystemLanguage language) {
  Outcome outcome;
  co_await ServerUserLanguageSetSystem::OnSetPlayFabLanguage(language, &outcome);
  DateTime& loaded = DataManager::GetInstance().NewsLoadDateTime;
  loaded = {};
  if (outcome.IsFound()) co_await ServerTitleNewsSystem::OnLoadWaitNews();
  readIn = loaded.IsSet() ? language : SystemLanguage::Unknown;  // then any can be chosen again
}

Routine NewsPopupUIManager::OpenIn(SystemLanguage language) {
  {
    const ServerCover cover;
    co_await LoadNewsIn(language);
  }
  if (readIn == SystemLanguage::Unknown) {
    Alert::FlowNotice::Key("Lang_Default_Server_Error");
  } else {
    co_await Open();
  }
}

void NewsPopupUIManager::OnShowNews(size_t slotNo) {
  const auto& news = DataManager::GetInstance().NewsList;
  ObjectOf(GetObjectEnum::Get_Empty).SetActive(news.empty());
  ObjectOf(GetObjectEnum::Get_Body).SetActive(!news.empty());
  if (slotNo >= news.size()) return;
  TextOf(TextEnum::Set_Description).SetText(news[slotNo].Body);
  ObjectOf(GetObjectEnum::Get_Body).Get<ScrollView>()->SetVerticalPosition(1);
  for (const NewsPopupTitleSlotUIEntity* slot : titles.Slots()) {
    slot->ButtonOf(NewsPopupTitleSlotUIEntity::ButtonEnum::Button_Show)
        .SetStyle(slot->SlotNo == slotNo ? "tab-on" : "card");
  }
}

}  // namespace Tovalen
