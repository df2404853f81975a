#include "stage/ui/StageCollectionListUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/StageSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "stage/StageCollection.h"
#include "stage/StageProgress.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {

Screen<StageCollectionListUIManager> StageCollectionListUIMgr{"StageCollectionListUI"};

namespace {

constexpr double RefreshSeconds = 0.5;  // the field goes on dropping

std::string ValueAt(std::string_view collectionKey, int level) {
  const CollectionStageStatInfo& info = CollectionStageInfoSystem::GetStageCollectionStatInfo(collectionKey);
  return GetWord::UnitValue(info.Upgrade_Stat_Type, CalculationCollectionStageSystem::GetStatValue(info, level));
}

UpgradeRow RowOf(const std::string& collectionKey) {
  const StatEnum stat = CollectionStageInfoSystem::GetStageCollectionStatInfo(collectionKey).Upgrade_Stat_Type;
  return {.Picture = GetSprite::StatIcon(stat), .Name = GetWord::StatName(stat), .ValueAt = &ValueAt};
}

}  // namespace

void StageCollectionListUIManager::OnGameStart() {
  AlarmManager::LightWhile(NewIconObjectEnum::StageCollectionButton,
                           [] { return CollectionStageCheckSystem::IsPossibleUpgradeEvenOne(); });
}

void StageCollectionListUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &StageCollectionListUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Stage_Perv).Click.Add(this, [this] { OnChooseMode(mode - 1); });
  ButtonOf(ButtonEnum::Button_Stage_Next).Click.Add({this, &StageCollectionListUIManager::OnNext});
  ButtonOf(ButtonEnum::Button_Item_Need_Info).Click.Add(this, [this] {
    Alert::ItemInfo::Key(CollectionStageInfoSystem::GetStageCollectionUpgradeNeedItemKey(mode));
  });
  slots.Make(
      SlotContentOf(SlotContentEnum::Slot_Content_List), StageCollectionUpgrade, &RowOf,
      [this](const std::string&) { OnRefreshProgress(); }, "FindRow");
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, [this] { slots.Refresh(); }});
}

void StageCollectionListUIManager::OnOpenUI() {
  OnChooseMode(CollectionStageInfoSystem::GetPlayMode());
  ShowScreen({this, &StageCollectionListUIManager::OnCloseUI});
}

void StageCollectionListUIManager::OnCloseUI() {
  HideScreen({this, &StageCollectionListUIManager::OnCloseUI});
}

void StageCollectionListUIManager::OnNext() {
  if (StageCheckSystem::IsPossiblePlayWorldLevel(mode + 1)) return OnChooseMode(mode + 1);
  if (const StageLevelInfo* next = StageInfoSystem::GetStageLevelInfoByModeLevel(mode + 1)) {
    Alert::FlowNotice::Text(
        GetWord::Key("Lang_Stage_Collection_List_UI_Alert_Stage_Condition_N", {next->Start_Stage_Level}));
  }
}

void StageCollectionListUIManager::OnChooseMode(int newMode) {
  if (!CollectionSTO::GetInstance().CollectionStageLevelInfoDic.Contains(newMode)) return;
  mode = newMode;
  OnRefreshUI();
}

void StageCollectionListUIManager::OnRefreshUI() {
  const std::string find = CollectionStageInfoSystem::GetStageCollectionUpgradeNeedItemKey(mode);
  ImageOf(ImageEnum::Set_Find).SetPicture(GetSprite::ItemIcon(find));
  TextOf(TextEnum::Set_Stage_Name)
      .SetText(
          GetWord::Key(CollectionSTO::GetInstance().CollectionStageLevelInfoDic.at(mode).Collection_Name_Language_Key));
  const StageLevelInfo* stages = StageInfoSystem::GetStageLevelInfoByModeLevel(mode);
  TextOf(TextEnum::Set_Stages)
      .SetText(stages ? GetWord::Key("Lang_Stage_Collection_List_UI_Stages",
                                     {stages->Start_Stage_Level, stages->End_Stage_Level})
                      : LiveText());
  ImageOf(ImageEnum::Set_Need_Item_Icon).SetPicture(GetSprite::ItemIcon(find));
  ShowItemAmount(TextOf(TextEnum::Set_Need_Item_Amount), find);
  ButtonOf(ButtonEnum::Button_Stage_Perv).Interactable = mode > 1;
  ButtonOf(ButtonEnum::Button_Stage_Next).Interactable =
      CollectionSTO::GetInstance().CollectionStageLevelInfoDic.Contains(mode + 1);
  slots.Show(CollectionStageInfoSystem::GetStageCollectionKeyList(mode));
  OnRefreshProgress();
}

void StageCollectionListUIManager::OnRefreshProgress() {
  FillCollectionProgress(ImageOf(ImageEnum::Set_Progress_Gauge), TextOf(TextEnum::Set_Progress), mode);
}

void FillCollectionProgress(Image& gauge, Text& text, int mode) {
  gauge.Fill = CollectionStageCheckSystem::GetFillAmount(mode);
  text.SetText(FormatNumber(gauge.Fill * 100, "0.##") + "%");
}

}  // namespace Tovalen
