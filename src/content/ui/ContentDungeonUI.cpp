#include "content/ui/ContentDungeonUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/open/Lock.h"
#include "common/ui/Alert.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/Dungeon.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/DungeonSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"

namespace Tovalen {

Screen<ContentDungeonUIManager> ContentDungeonUIMgr{"ContentDungeonUI"};

namespace {

using Info = DungeonInfoSystem;
using Check = DungeonCheckSystem;
using Record = DungeonRecordSystem;

constexpr int ChaptersShown = 3;

std::string Short(int64_t number) {
  return GetWord::ShortNumber(static_cast<double>(number));
}

}  // namespace

void ContentDungeonSlotUIEntity::OnUpdateUI(const std::string& dungeonKey) {
  const DungeonInfo& info = *Info::GetDungeonInfo(dungeonKey);
  DungeonKey = GetObject().Name = dungeonKey;  // by which the guide finds it
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(info.Name_Language_Key));
  ImageOf(ImageEnum::Set_Background_Icon).SetPicture(info.Background_Image_Address);
  ImageOf(ImageEnum::Set_Need_Item_Icon).SetPicture(GetSprite::ItemIcon(info.Need_Entrance_Ticket_Item_Key));
  ImageOf(ImageEnum::Set_Reward_Icon).SetPicture(GetSprite::ItemIcon(info.Reward_Item_Key));
  TextOf(TextEnum::Set_Point_Amount)
      .SetText(Short(Check::Visits(dungeonKey).Left()) + "/" + Short(info.Daily_Charge_Max_Point));
  ObjectOf(GetObjectEnum::Get_Lock_Panel).SetActive(!Check::IsVerifiedClassLevelCondition(dungeonKey));
  TextOf(TextEnum::Set_Lock_Level_Condition).SetText(Lock{.OpenKey = dungeonKey}.Sign());
}

void ContentDungeonChapterSlotUIEntity::OnInit() {
  constexpr float size = 120;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), size);
}

// A chapter that was won is swept, not fought again.
void ContentDungeonChapterSlotUIEntity::OnUpdateUI(std::string_view dungeonKey, int chapterIndex) {
  ChapterIndex = chapterIndex;
  TextOf(TextEnum::Set_Chapter_Name).SetText(GetWord::Key("Lang_Content_Dungeon_UI_Chapter_Title_N", {chapterIndex}));
  rewards.Show(Info::GetDungeonRewardItemList(dungeonKey, chapterIndex));
  const bool isClear = Check::IsChapterClear(dungeonKey, chapterIndex);
  ObjectOf(GetObjectEnum::Get_Clear).SetActive(isClear);
  ButtonOf(ButtonEnum::Button_Dungeon_Play).GetObject().SetActive(!isClear);
  ButtonOf(ButtonEnum::Button_Dungeon_Play).Interactable = Check::Visits(dungeonKey).IsReady();
}

void ContentDungeonUIManager::OnInit() {
  constexpr float size = 130;
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentDungeonUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add({this, [] { Alert::Help::Key(HelpKeyEnum::Help_Dungeon); }});
  ButtonOf(ButtonEnum::Button_W_Dungeon_Back_Close).Click.Add({this, &ContentDungeonUIManager::OnCloseWindowDungeonUI});
  ButtonOf(ButtonEnum::Button_Quick_One_Play).Click.Add({this, [this] { OnSweep(1); }});
  ButtonOf(ButtonEnum::Button_Quick_Ten_Play).Click.Add({this, [this] { OnSweep(10); }});
  ButtonOf(ButtonEnum::Button_Auto_Play).Click.Add({this, &ContentDungeonUIManager::OnAutoPlay});
  dungeons.Make(
      "ContentDungeonSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](ContentDungeonSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(ContentDungeonSlotUIEntity::ButtonEnum::Button_Enter);
        button.Click.Add({&slot, [this, &slot] { OnOpenWindowDungeonUI(slot.DungeonKey); }});
      },
      [](ContentDungeonSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
  chapters.Make(
      "ContentDungeonChapterSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Chapter),
      [this](ContentDungeonChapterSlotUIEntity& slot) {
        slot.OnInit();
        slot.ButtonOf(ContentDungeonChapterSlotUIEntity::ButtonEnum::Button_Dungeon_Play)
            .Click.Add({this, [this] { DungeonPlaySystem::OnEnter(selectedDungeonKey, false); }});
      },
      [this](ContentDungeonChapterSlotUIEntity& slot, int chapter) { slot.OnUpdateUI(selectedDungeonKey, chapter); });
  sweepRewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Quick_Reward), size);
  UpdateWhileShown(GetObject(), 1, {this, &ContentDungeonUIManager::OnRefreshList});  // midnight brings free visits
  UpdateWhileShown(WindowOf(WindowEnum::Window_Dungeon), 1, {this, &ContentDungeonUIManager::OnRefreshWindow});
  ContentInventoryUIManager::DotWhile("Content_Dungeon", &Check::IsPossiblePlayAnyone);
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
}

void ContentDungeonUIManager::OnOpenWindowDungeonUI(const std::string& dungeonKey) {
  if (!ContentInventoryUIManager::IsOpenOrTell(dungeonKey)) return;
  selectedDungeonKey = dungeonKey;
  OnRefreshWindow();
  ShowWindow(WindowEnum::Window_Dungeon, {this, &ContentDungeonUIManager::OnCloseWindowDungeonUI});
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
  TextOf(TextEnum::Set_Enter_Need_Item_Amount)
      .SetText(GetWord::Key("Lang_Content_Dungeon_UI_Keys_And_Free",
                            {Short(ItemInventoryRecordSystem::GetItemAmount(info.Need_Entrance_Ticket_Item_Key)),
                             Short(Check::Visits(key).Left())}));

  std::vector<int> shown;
  for (int chapter = Info::GetPlayChapterIndex(key); chapter > 0 && shown.size() < ChaptersShown; --chapter) {
    shown.push_back(chapter);
  }
  chapters.Show(std::move(shown));

  const int last = Record::GetLastClearChapterIndex(key);
  TextOf(TextEnum::Set_Quick_Chapter_Name)
      .SetText(last > 0 ? GetWord::Key("Lang_Content_Dungeon_UI_Quick_Chapter_Name", {last})
                        : GetWord::Key("Lang_Content_Dungeon_UI_Notice_Need_First_Clear"));
  sweepRewards.Show(Info::GetDungeonRewardItemList(key, last));
  ButtonOf(ButtonEnum::Button_Quick_One_Play).Interactable = last > 0 && Check::Visits(key).IsReady();
  ButtonOf(ButtonEnum::Button_Quick_Ten_Play).Interactable = last > 0 && Check::Visits(key).IsReady(10);
  ButtonOf(ButtonEnum::Button_Auto_Play).Interactable =
      Check::Visits(key).IsReady() && Info::GetPlayChapterIndex(key) < Info::GetMaxChapter(key);
}

void ContentDungeonUIManager::OnSweep(int playCount) {
  if (!DungeonPlaySystem::OnSweep(selectedDungeonKey, playCount)) return;
  OnRefreshList();
  OnRefreshWindow();
}

void ContentDungeonUIManager::OnAutoPlay() {
  if (Check::IsPossibleAutoPlay(selectedDungeonKey)) DungeonPlaySystem::OnEnter(selectedDungeonKey, true);
}

}  // namespace Tovalen
