#include "content/ui/ContentDungeonUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/open/Lock.h"
#include "common/ui/Alert.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/Dungeon.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/DungeonSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/Price.h"
#include "item/ui/ItemToasts.h"
#include "monster/MonsterInfo.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<ContentDungeonUIManager> ContentDungeonUIMgr{"ContentDungeonUI"};

namespace {

using Info = DungeonInfoSystem;
using Check = DungeonCheckSystem;
using Record = DungeonRecordSystem;

constexpr int AllDoors = 6, DoorsBeforeTheNext = 4;

int LastWon(std::string_view dungeonKey) {
  return std::min(Record::GetLastClearChapterIndex(dungeonKey), Info::GetMaxChapter(dungeonKey));
}

LiveText ChapterTitle(const LiveText& chapter) {
  return GetWord::Key("Lang_Content_Dungeon_UI_Chapter_Title_N", {chapter});
}

// With its key; red when there are too few.
std::string Cost(std::string_view dungeonKey, int times = 1) {
  const Tries visits = Check::Visits(dungeonKey);
  const std::string amount = GetWord::ShortNumber(visits.Points * times);
  return "<picture=" + GetSprite::ItemIcon(visits.Ticket) + ">" + (visits.IsReady(times) ? amount : Price::Red(amount));
}

// The keys in the bag, and the free visits of today.
LiveText KeysAndFree(std::string_view dungeonKey) {
  const Tries visits = Check::Visits(dungeonKey);
  return GetWord::Key("Lang_Content_Dungeon_UI_Keys_And_Free",
                      {GetWord::ShortNumber(ItemInventoryRecordSystem::GetItemAmount(visits.Ticket)),
                       GetWord::ShortNumber(visits.Left())});
}

// The same of all dungeons, as one number.
std::string KeysLeft() {
  std::string key;
  int64_t free = 0;
  for (const std::string& dungeon : DungeonSTO::GetInstance().DungeonInfoDic.Keys()) {
    if (!Check::IsVerifiedClassLevelCondition(dungeon)) continue;
    const Tries visits = Check::Visits(dungeon);
    free += visits.Left();
    key = visits.Ticket;
  }
  return key.empty() ? ""
                     : "<picture=" + GetSprite::ItemIcon(key) + "> " +
                           GetWord::ShortNumber(ItemInventoryRecordSystem::GetItemAmount(key) + free);
}

void ShowPrize(Object& scene, std::string_view name, std::string_view picture) {
  scene.Visit([&](const Object& part) {
    if (part.Name.starts_with(name)) part.Get<Image>()->SetPicture(picture);
  });
}

// The dungeon's own wall, its boss, and what is won there.
void ShowPlace(Object& scene, std::string_view dungeonKey, std::string_view prize) {
  const DungeonInfo& info = DungeonSTO::GetInstance().DungeonInfoDic.at(dungeonKey);
  for (const std::string& dungeon : DungeonSTO::GetInstance().DungeonInfoDic.Keys()) {
    if (Object* wall = scene.Find(dungeon)) wall->SetActive(dungeon == dungeonKey);
  }
  scene.Find("Get_Boss")->Get<FighterView>()->Picture = info.Background_Image_Address;
  ShowPrize(scene, "Set_Prize", prize);
}

}  // namespace

void ContentDungeonSlotUIEntity::OnUpdateUI(const std::string& dungeonKey) {
  const DungeonInfo& info = *Info::GetDungeonInfo(dungeonKey);
  DungeonKey = GetObject().Name = dungeonKey;  // by which the guide finds it
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(info.Name_Language_Key));
  ImageOf(ImageEnum::Set_Need_Item_Icon).SetPicture(GetSprite::ItemIcon(info.Need_Entrance_Ticket_Item_Key));
  TextOf(TextEnum::Set_Point_Amount).SetText(KeysAndFree(dungeonKey));
  ShowPlace(ObjectOf(GetObjectEnum::Get_Door), dungeonKey, GetSprite::ItemIcon(info.Reward_Item_Key));
  const bool isOpen = Check::IsVerifiedClassLevelCondition(dungeonKey);
  ObjectOf(GetObjectEnum::Get_Keys).SetActive(isOpen);
  ObjectOf(GetObjectEnum::Get_Lock_Panel).SetActive(!isOpen);
  TextOf(TextEnum::Set_Lock_Level_Condition).SetText(Lock{.OpenKey = dungeonKey}.Sign());
}

void ContentDungeonChapterSlotUIEntity::OnUpdateUI(std::string_view dungeonKey, int chapterIndex) {
  const DungeonChapterInfo& chapter = *Info::GetChapterInfo(dungeonKey, chapterIndex);
  const std::vector<ItemInventoryData> rewards = Info::GetDungeonRewardItemList(dungeonKey, chapterIndex);
  const bool isPaid = !rewards.empty();
  TextOf(TextEnum::Set_Chapter_Name).SetText(std::to_string(chapterIndex));
  TextOf(TextEnum::Set_Reward_Amount).SetText(isPaid ? GetWord::ShortNumberNoDot(rewards[0].Amount) : "");
  ImageOf(ImageEnum::Set_Reward_Icon).SetPicture(isPaid ? GetSprite::ItemIcon(rewards[0].ItemKey) : "");
  ImageOf(ImageEnum::Set_Sleeper)
      .SetPicture(MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(chapter.Monster_Spawn_Key) +
                  ".nap");
}

void ContentDungeonUIManager::OnGameStart() {
  ContentInventoryUIManager::DotWhile("Content_Dungeon", &Check::IsPossiblePlayAnyone);
  ContentInventoryUIManager::SayOf("Content_Dungeon", &KeysLeft);
}

void ContentDungeonUIManager::OnInit() {
  constexpr float size = 124, sweepSize = 116;
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentDungeonUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Dungeon); });
  ButtonOf(ButtonEnum::Button_W_Dungeon_Back_Close).Click.Add({this, &ContentDungeonUIManager::OnCloseWindowDungeonUI});
  ButtonOf(ButtonEnum::Button_Quick_One_Play).Click.Add(this, [this] { OnSweep(1); });
  ButtonOf(ButtonEnum::Button_Quick_Ten_Play).Click.Add(this, [this] { OnSweep(10); });
  ButtonOf(ButtonEnum::Button_Auto_Play).Click.Add({this, &ContentDungeonUIManager::OnAutoPlay});
  ButtonOf(ButtonEnum::Button_Dungeon_Play).Click.Add(this, [this] {
    StageDungeonPlaySystem::OnEnter(selectedDungeonKey, false);
  });
  dungeons.Make(
      "ContentDungeonSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](ContentDungeonSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(ContentDungeonSlotUIEntity::ButtonEnum::Button_Enter);
        button.Click.Add(&slot, [this, &slot] { OnOpenWindowDungeonUI(slot.DungeonKey); });
      },
      [](ContentDungeonSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
  chapters.Make(
      "ContentDungeonChapterSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Chapter), nullptr,
      [this](ContentDungeonChapterSlotUIEntity& slot, int chapter) { slot.OnUpdateUI(selectedDungeonKey, chapter); });
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), size);
  sweepRewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Quick_Reward), sweepSize);
  UpdateWhileShown(GetObject(), 1, {this, &ContentDungeonUIManager::OnRefreshList});  // midnight brings free visits
  UpdateWhileShown(WindowOf(WindowEnum::Window_Dungeon), 1, {this, &ContentDungeonUIManager::OnRefreshWindow});
}

void ContentDungeonUIManager::OnOpenUI() {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Dungeon")) return;
  OnRefreshList();
  TextOf(TextEnum::Set_Time_Notice)
      .SetText(GetWord::Key("Lang_Content_Dungeon_UI_Time_Notice", {GetDateTime::GetUtcZeroTimeToLocalStr()}));
  ShowScreen({this, &ContentDungeonUIManager::OnCloseUI});
}

void ContentDungeonUIManager::OnCloseUI() {
  OnCloseWindowDungeonUI();
  HideScreen({this, &ContentDungeonUIManager::OnCloseUI});
}

void ContentDungeonUIManager::OnRefreshList() {
  dungeons.Show(DungeonSTO::GetInstance().DungeonInfoDic.Keys());
  ObjectOf(GetObjectEnum::Get_Keeper).SetSiblingIndex(static_cast<int>(dungeons.Slots().size()));  // after all doors
}

void ContentDungeonUIManager::OnOpenWindowDungeonUI(const std::string& dungeonKey) {
  if (!ContentInventoryUIManager::IsOpenOrTell(dungeonKey)) return;
  selectedDungeonKey = dungeonKey;
  OnRefreshWindow();
  ShowWindow(WindowEnum::Window_Dungeon, {this, &ContentDungeonUIManager::OnCloseWindowDungeonUI});
  Tween::KillAll(SlotContentOf(SlotContentEnum::Slot_Content_Chapter));
  SlideDoors(0);
  const int won = LastWon(dungeonKey);
  const auto shown = shownWins.try_emplace(dungeonKey, won).first;
  if (std::exchange(shown->second, won) < won) MoveUp().TieTo(WindowOf(WindowEnum::Window_Dungeon));
}

// How many doors they still have to go.
void ContentDungeonUIManager::SlideDoors(float left) {
  constexpr float door = 166;
  SlotContentOf(SlotContentEnum::Slot_Content_Chapter).LocalPosition = {door * left, 0, 0};
  UIRect::Of(*ObjectOf(GetObjectEnum::Get_Vault).Find("Get_Next"))->Alpha = 1 - left;
}

// After a win all doors move up by one, and the next one lights up.
Routine ContentDungeonUIManager::MoveUp() {
  constexpr double seconds = 0.5;
  SlideDoors(1);
  co_await Until([] { return !BlackWallUIMgr.IsOpen() && !ToastGetItemPopupUIMgr.IsOpen(); });
  Tween::Value(SlotContentOf(SlotContentEnum::Slot_Content_Chapter), 1, 0, seconds, [this](double left) {
    SlideDoors(static_cast<float>(left));
  }).SetEase(Ease::InOutSine);
}

void ContentDungeonUIManager::OnCloseWindowDungeonUI() {
  HideWindow(WindowEnum::Window_Dungeon, {this, &ContentDungeonUIManager::OnCloseWindowDungeonUI});
}

void ContentDungeonUIManager::OnRefreshWindow() {
  const std::string& key = selectedDungeonKey;
  const DungeonInfo& info = DungeonSTO::GetInstance().DungeonInfoDic.at(key);
  TextOf(TextEnum::Set_Dungeon_Name).SetText(GetWord::Key(info.Name_Language_Key));
  TextOf(TextEnum::Set_Place).SetText(GetWord::Key(info.Place_Language_Key));
  ImageOf(ImageEnum::Set_Enter_Need_Icon).SetPicture(GetSprite::ItemIcon(info.Need_Entrance_Ticket_Item_Key));
  TextOf(TextEnum::Set_Enter_Need_Item_Amount).SetText(KeysAndFree(key));

  ShowVault();

  // A chapter that was won is swept, not fought again.
  const int next = Info::GetPlayChapterIndex(key), last = LastWon(key);
  const bool isAllWon = last >= next, isReady = Check::Visits(key).IsReady();
  TextOf(TextEnum::Set_Chapter_Name).SetText(ChapterTitle(std::to_string(next)));
  TextOf(TextEnum::Set_Enter_Cost).SetText(Cost(key));
  rewards.Show(Info::GetDungeonRewardItemList(key, next), isAllWon);
  ShowPossible(ButtonEnum::Button_Dungeon_Play, isReady && !isAllWon);

  std::string following;
  if (next < Info::GetMaxChapter(key)) following += " → " + std::to_string(next + 1);
  if (next + 1 < Info::GetMaxChapter(key)) following += " → …";
  TextOf(TextEnum::Set_Auto_Chapters).SetText(LiveText::Of([next, following] {
    return ChapterTitle(std::to_string(next)) + following;
  }));
  TextOf(TextEnum::Set_Auto_Cost).SetText(GetWord::Key("Lang_Content_Dungeon_UI_Auto_Play_Cost", {Cost(key)}));
  ShowPossible(ButtonEnum::Button_Auto_Play, isReady && next < Info::GetMaxChapter(key));

  TextOf(TextEnum::Set_Quick_Chapter_Name)
      .SetText(last > 0 ? GetWord::Key("Lang_Content_Dungeon_UI_Quick_Chapter_Name", {last})
                        : GetWord::Key("Lang_Content_Dungeon_UI_Notice_Need_First_Clear"));
  TextOf(TextEnum::Set_Quick_One_Cost).SetText(Cost(key));
  TextOf(TextEnum::Set_Quick_Ten_Cost).SetText(Cost(key, 10));
  sweepRewards.Show(Info::GetDungeonRewardItemList(key, last));
  ShowPossible(ButtonEnum::Button_Quick_One_Play, last > 0 && isReady);
  ShowPossible(ButtonEnum::Button_Quick_Ten_Play, last > 0 && Check::Visits(key).IsReady(10));
}

// A press on one that is off tells why.
void ContentDungeonUIManager::ShowPossible(ButtonEnum button, bool isPossible) {
  const std::string_view color = button == ButtonEnum::Button_Dungeon_Play ? "gold" : "blue";
  ButtonOf(button).SetStyle(isPossible ? color : "off");
}

// The last chapters that were won sleep behind their doors; the next one has the large door, while there is one.
void ContentDungeonUIManager::ShowVault() {
  const std::string& key = selectedDungeonKey;
  const DungeonInfo& info = DungeonSTO::GetInstance().DungeonInfoDic.at(key);
  const int last = LastWon(key);
  const bool isAllWon = last >= Info::GetPlayChapterIndex(key);
  Object& vault = ObjectOf(GetObjectEnum::Get_Vault);
  const std::string prize = GetSprite::ItemIcon(info.Reward_Item_Key);
  ShowPlace(vault, key, prize);
  vault.Find("Get_Next")->SetActive(!isAllWon);
  ObjectOf(GetObjectEnum::Get_Room_For_Next).SetActive(!isAllWon);
  ShowPrize(ObjectOf(GetObjectEnum::Get_Sweep), "Set_Pay", prize);
  SkinView::TryOn(*ObjectOf(GetObjectEnum::Get_Fight).Find("Get_Hero"), "");

  std::vector<int> won;
  const int first = last + 1 - (isAllWon ? AllDoors : DoorsBeforeTheNext);
  for (int chapter = std::max(1, first); chapter <= last; ++chapter) won.push_back(chapter);
  chapters.Show(std::move(won));
}

void ContentDungeonUIManager::OnSweep(int playCount) {
  if (!Lock{.Switch = FeatureGateEnum::DungeonQuickPlay}.IsOpenOrTell()) return;
  if (!StageDungeonPlaySystem::OnSweep(selectedDungeonKey, playCount)) return;
  OnRefreshList();
  OnRefreshWindow();
}

void ContentDungeonUIManager::OnAutoPlay() {
  if (!Lock{.Switch = FeatureGateEnum::DungeonAutoChallengeContent}.IsOpenOrTell()) return;
  if (Check::IsPossibleAutoPlay(selectedDungeonKey)) StageDungeonPlaySystem::OnEnter(selectedDungeonKey, true);
}

}  // namespace Tovalen
