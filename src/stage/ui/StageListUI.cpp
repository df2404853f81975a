#include "stage/ui/StageListUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/tables/StageSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "monster/MonsterInfo.h"
#include "skin/ui/SkinMakerUI.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stage/StageStart.h"
#include "stat/RewardFormulas.h"

namespace Tovalen {

Screen<StageListUIManager> StageListUIMgr{"StageListUI"};

namespace {

using Info = StageInfoSystem;
using Check = StageCheckSystem;

// What each monster there drops.
std::vector<ItemInventoryData> DropsOf(int stageLevel) {
  const StageInfo* stage = Info::GetStageInfo(stageLevel);
  if (!stage) return {};
  std::vector<ItemInventoryData> items = ItemPackSystem::GetItemPackList(stage->Stage_Reward_Pack_Key);
  CalculationStageGoldAndExpRewardConvertSystem::OnSetGoldAndExpByStageLevelPer(items, stageLevel);
  for (const MonsterSpawnPackData& plant :
       MonsterSpawnPackInfoSystem::GetSpawnPackList(stage->Plant_Monster_Spawn_Key)) {
    std::ranges::move(ItemPackSystem::GetItemPackList(plant.Reward_Pack_Key), std::back_inserter(items));
  }
  if (!Info::GetStageLevelRewardItemKey(stageLevel).empty()) {
    items.push_back(Info::GetStageLevelRewardItemData(stageLevel));
  }
  return items;
}

// The finds of all stages that were reached.
std::vector<std::string> ReachedFinds() {
  std::vector<std::string> keys;
  for (const auto& [mode, stages] : StageSTO::GetInstance().StageLevelInfoDic) {
    if (Check::IsPossiblePlayStageLevel(stages.Start_Stage_Level)) keys.push_back(stages.Collection_Drop_Item_Key);
  }
  return keys;
}

// The furthest stage that drops it, as far as the player got.
int StageOfFind(const std::string& findKey) {
  for (const auto& [mode, stages] : StageSTO::GetInstance().StageLevelInfoDic) {
    if (stages.Collection_Drop_Item_Key != findKey) continue;
    return std::clamp(Info::GetLastPlayStage(), stages.Start_Stage_Level, stages.End_Stage_Level);
  }
  return Info::GetPlayStageLevel();
}

}  // namespace

void StageListUIManager::OnGameStart() {
  SkinMakerUIManager::GoToMaterial = [](const std::string& itemKey) { StageListUIMgr->OnOpenForFind(itemKey); };
}

void StageListUIManager::OnInit() {
  constexpr float size = 130;
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &StageListUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Stage_Move).Click.Add({this, &StageListUIManager::OnMove});
  ButtonOf(ButtonEnum::Button_Prev_World).Click.Add(this, [this] { OnChangeSection(-1); });
  ButtonOf(ButtonEnum::Button_Next_World).Click.Add(this, [this] { OnChangeSection(1); });
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Stage_Items), size);
  using Point = StageListPointSlotUIEntity;
  points.Make(
      "StageListPointSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Map),
      [this](Point& slot) {
        Button& button = slot.ButtonOf(Point::ButtonEnum::Button_Select);
        button.Click.Add(&slot, [this, &slot] { OnSelect(slot.StageLevelKey); });
      },
      [this](Point& slot, int level) {
        slot.StageLevelKey = level;
        slot.TextOf(Point::TextEnum::Set_World_Chapter).SetText(std::to_string(level));
        slot.ButtonOf(Point::ButtonEnum::Button_Select)
            .SetStyle(level == selectStageLevel                ? "gold"
                      : Check::IsPossiblePlayStageLevel(level) ? "blue"
                                                               : "grey");
        slot.ObjectOf(Point::GetObjectEnum::Get_Selected_Layer).SetActive(level == Info::GetPlayStageLevel());
        slot.ObjectOf(Point::GetObjectEnum::Get_Lock_Layer).SetActive(!Check::IsPossiblePlayStageLevel(level));
      });
  using Find = StageListFindSlotUIEntity;
  finds.Make(
      "StageListFindSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Finds),
      [this](Find& slot) {
        slot.ButtonOf(Find::ButtonEnum::Button_Find).Click.Add(&slot, [this, &slot] {
          OnSelect(StageOfFind(slot.FindKey));
        });
      },
      [this](Find& slot, const std::string& findKey) {
        slot.FindKey = findKey;
        slot.ImageOf(Find::ImageEnum::Set_Find).SetPicture(GetSprite::ItemIcon(findKey));
        const bool isHere = findKey == Info::GetStageLevelRewardItemKey(selectStageLevel);
        slot.ButtonOf(Find::ButtonEnum::Button_Find).SetStyle(isHere ? "gold" : "blue");
      });
}

void StageListUIManager::OnOpenUI() {
  if (!Check::IsCurrentStageTypeTrue(StageEnum::MainWorld)) return;
  OnSelect(Info::GetPlayStageLevel());
  ShowScreen({this, &StageListUIManager::OnCloseUI});
}

void StageListUIManager::OnOpenForFind(const std::string& findKey) {
  if (!Check::IsCurrentStageTypeTrue(StageEnum::MainWorld)) return Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu");
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();
  OnOpenUI();
  OnSelect(StageOfFind(findKey));
}

void StageListUIManager::OnSelect(int stageLevel) {
  selectStageLevel = stageLevel;
  const std::vector<std::string> reached = ReachedFinds();
  SlotContentOf(SlotContentEnum::Slot_Content_Finds).SetActive(reached.size() > 1);
  finds.Show(reached);
  TextOf(TextEnum::Set_World_Name).SetText(Info::GetStageWorldNameAndStageLevel(stageLevel));
  points.Show(Info::GetStageLevelListByCurrentStageLevel(stageLevel));
  rewards.Show(DropsOf(stageLevel));
  Button& move = ButtonOf(ButtonEnum::Button_Stage_Move);
  move.Interactable = stageLevel != Info::GetPlayStageLevel();
  move.SetStyle(Check::IsPossiblePlayStageLevel(stageLevel) ? "gold" : "off");  // a press tells why
  ButtonOf(ButtonEnum::Button_Prev_World).Interactable = FirstOfSection(-1) > 0;
  ButtonOf(ButtonEnum::Button_Next_World).Interactable = FirstOfSection(1) > 0;
}

int StageListUIManager::FirstOfSection(int by) const {
  const int section = Info::GetStageWorldSectionLevel(selectStageLevel) + by;
  const int first = Info::GetWorldSectionStartStageLevel(section);
  return section >= 1 && !Check::IsMaxStage(first) ? first : 0;
}

void StageListUIManager::OnChangeSection(int by) {
  if (const int first = FirstOfSection(by)) OnSelect(first);
}

// Not again and again: the field is laid out anew each time.
void StageListUIManager::OnMove() {
  if (!Check::LockUntil(selectStageLevel).IsOpenOrTell()) return;
  if (delayHandle.IsRunning()) return Alert::FlowNotice::Key("Lang_Stage_List_UI_Alert_Wait");
  delayHandle = WaitForNextMove();
  OnCloseUI();
  StageRecordSystem::OnSetPlayStageLevel(selectStageLevel);
  BlackWallUIMgr->OnOpenFadeInOutBlackWallTween(0, 1, 1);
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld);
}

Routine StageListUIManager::WaitForNextMove() {
  co_await Seconds(10);
}

}  // namespace Tovalen
