#include "content/ui/ContentWantedUI.h"

#include "common/GetCalculate.h"
#include "common/open/Lock.h"
#include "common/ui/Alert.h"
#include "content/Wanted.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/WantedSTO.h"
#include "engine/ui/UIRect.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "monster/MonsterInfo.h"

namespace Tovalen {

Screen<ContentWantedUIManager> ContentWantedUIMgr{"ContentWantedUI"};

namespace {

using Info = WantedDataInfoSystem;
using Check = WantedCheckSystem;

std::string StillAtLarge() {
  const auto& missions = WantedSTO::GetInstance().WantedMissionDic;
  const auto count = std::ranges::count_if(missions, [](const auto& mission) {
    return Check::IsVerifyStageLevelConditionToMission(mission.Key) && !Check::IsMissionClear(mission.Key);
  });
  return count > 0 ? "<picture=🔦> " + std::to_string(count) : "";
}

}  // namespace

void WantedAreaSlotUIEntity::OnUpdateUI(const std::string& areaKey) {
  AreaKey = areaKey;
  const WantedInfo& area = WantedSTO::GetInstance().WantedInfoDic.at(areaKey);
  const bool isOpen = Check::IsOpenConditionWantedAreaPass(areaKey);
  const bool isWaiting = isOpen && Check::IsHaveNoClearMissionInArea(areaKey);
  UIRect::Of(GetObject())->Offset = {area.Position_X, -area.Position_Y};
  TextOf(TextEnum::Set_Area_Name).SetText(Info::GetAreaName(areaKey));
  TextOf(TextEnum::Set_Open_Condition).SetText(Lock{.Class = area.Open_Level_Condition}.Sign());
  TextOf(TextEnum::Set_Open_Condition).GetObject().SetActive(!isOpen);
  ButtonOf(ButtonEnum::Button_Castle).Interactable = isOpen;
  ObjectOf(GetObjectEnum::Get_New_Icon_Layer).SetActive(isWaiting);
  ObjectOf(GetObjectEnum::Get_All_Clear_Layer).SetActive(isOpen && Check::IsAllClearedInArena(areaKey));
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(!isOpen);
}

void WantedMissionSlotUIEntity::OnInit() {
  constexpr float size = 96;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), size);
}

void WantedMissionSlotUIEntity::OnUpdateUI(const std::string& missionKey) {
  MissionKey = missionKey;
  const WantedMissionRowData& mission = *Info::GetWantedMissionInfo(missionKey);
  const bool isOpen = Check::IsVerifyStageLevelConditionToMission(missionKey);
  const bool isClear = Check::IsMissionClear(missionKey);
  TextOf(TextEnum::Set_Name).SetText(MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(mission.Spawn_Boss_Pack_Key));
  Image& face = ImageOf(ImageEnum::Set_Profile_Icon);
  face.SetPicture(MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(mission.Spawn_Boss_Pack_Key) +
                  (isClear ? ".nap" : ""));
  face.Tint = isOpen || isClear ? Color{} : Ink;  // nobody has seen them yet
  ObjectOf(GetObjectEnum::Get_Poster).Find("Get_Lit")->SetActive(isOpen && !isClear);
  TextOf(TextEnum::Set_Lock_Stage_Level).SetText(Lock{.Class = mission.Wanted_Condition_Level}.Sign());
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(!isOpen && !isClear);
  ObjectOf(GetObjectEnum::Get_Cleared_Layer).SetActive(isClear);
  ButtonOf(ButtonEnum::Button_Select).GetObject().SetActive(isOpen && !isClear);
  rewards.Show(Info::GetMissionClearItemReward(missionKey));
}

void ContentWantedUIManager::OnGameStart() {
  ContentInventoryUIManager::DotWhile("Content_Wanted", &Check::IsHaveNoClearMissionInAllArea);
  ContentInventoryUIManager::SayOf("Content_Wanted", &StillAtLarge);
}

void ContentWantedUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentWantedUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Wanted); });
  ButtonOf(ButtonEnum::Button_Cancel).Click.Add({this, &ContentWantedUIManager::OnCloseWindowAreaUI});
  areas.Make(
      "WantedAreaSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Castle),
      [this](WantedAreaSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(WantedAreaSlotUIEntity::ButtonEnum::Button_Castle);
        button.Click.Add(&slot, [this, &slot] { OnOpenWindowAreaUI(slot.AreaKey); });
      },
      [](WantedAreaSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
  missions.Make(
      "WantedMissionSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Mission),
      [](WantedMissionSlotUIEntity& slot) {
        slot.OnInit();
        slot.ButtonOf(WantedMissionSlotUIEntity::ButtonEnum::Button_Select).Click.Add(&slot, [&slot] {
          StageWantedPlaySystem::OnEnter(slot.MissionKey);
        });
      },
      [](WantedMissionSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
}

void ContentWantedUIManager::OnOpenUI() {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Wanted")) return;
  areas.Show(WantedSTO::GetInstance().WantedInfoDic.Keys());
  ShowTown();
  PointTorch();
  ShowScreen({this, &ContentWantedUIManager::OnCloseUI});
}

// What opens later lies in the dark.
void ContentWantedUIManager::ShowTown() {
  constexpr Color night{120, 112, 150};
  for (const std::string& key : WantedSTO::GetInstance().WantedInfoDic.Keys()) {
    if (Object* area = GetObject().Find(key))
      TintPart(*area, Check::IsOpenConditionWantedAreaPass(key) ? Color{} : night);
  }
}

// At the first area where somebody is at large.
void ContentWantedUIManager::PointTorch() {
  constexpr Vec2 torch{410, -450};  // as the places of the areas
  Object& beam = ObjectOf(GetObjectEnum::Get_Beam);
  beam.SetActive(false);
  for (const auto& [key, area] : WantedSTO::GetInstance().WantedInfoDic) {
    if (!Check::IsOpenConditionWantedAreaPass(key) || !Check::IsHaveNoClearMissionInArea(key)) continue;
    beam.LocalTurn = GetCalculate::Angle({area.Position_X - torch.X, area.Position_Y - torch.Y}) - 90;
    return beam.SetActive(true);
  }
}

void ContentWantedUIManager::OnCloseUI() {
  OnCloseWindowAreaUI();
  HideScreen({this, &ContentWantedUIManager::OnCloseUI});
}

Object* ContentWantedUIManager::FindNextPress() const {
  const std::string next = Info::GetNextMissionKey();
  if (WindowOf(WindowEnum::Window_Area).IsActive()) {
    const auto mission = std::ranges::find(missions.Rows(), next);
    if (mission == missions.Rows().end()) return &ButtonOf(ButtonEnum::Button_Cancel).GetObject();  // another area
    return &missions.Slots()[static_cast<size_t>(mission - missions.Rows().begin())]
                ->ButtonOf(WantedMissionSlotUIEntity::ButtonEnum::Button_Select)
                .GetObject();
  }
  if (next.empty()) return nullptr;
  const auto area = std::ranges::find(areas.Slots(), std::string(Info::GetWantedMissionInfo(next)->Info_Key),
                                      &WantedAreaSlotUIEntity::AreaKey);
  return &(*area)->ButtonOf(WantedAreaSlotUIEntity::ButtonEnum::Button_Castle).GetObject();
}

void ContentWantedUIManager::OnOpenWindowAreaUI(const std::string& areaKey) {
  if (!Check::IsOpenConditionWantedAreaPass(areaKey)) return;
  TextOf(TextEnum::Set_Win_Area_Name).SetText(Info::GetAreaName(areaKey));
  std::vector<std::string> keys = Info::GetMissionList(areaKey);
  std::ranges::stable_partition(keys, [](const std::string& key) { return !Check::IsMissionClear(key); });
  missions.Show(std::move(keys));
  if (!missions.Slots().empty()) {
    missions.Slots().front()->ButtonOf(WantedMissionSlotUIEntity::ButtonEnum::Button_Select).SetStyle("gold");
  }
  ShowWindow(WindowEnum::Window_Area, {this, &ContentWantedUIManager::OnCloseWindowAreaUI});
}

void ContentWantedUIManager::OnCloseWindowAreaUI() {
  HideWindow(WindowEnum::Window_Area, {this, &ContentWantedUIManager::OnCloseWindowAreaUI});
}

}  // namespace Tovalen
