#include "content/ui/ContentTowerUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/BlackWallUI.h"
#include "common/words/GetWord.h"
#include "content/InfiniteTower.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<ContentTowerUIManager> ContentTowerUIMgr{"ContentTowerUI"};

using Info = InfiniteTowerDataInfoSystem;

namespace {

bool IsFloor(int floor) {
  return floor >= 1 && floor <= Info::GetMaxFloor();
}

}  // namespace

// The floor to play is a hall, as high as two others.
void ContentTowerSlotUIEntity::OnUpdateUI(int floor) {
  FloorKey = floor;
  const int way = floor - Info::GetPlayFloorLevel();
  const bool isThere = IsFloor(floor);
  UIRect::Of(GetObject())->SetSize({888, way > 0 ? 220.0f : way == 0 ? 534.0f : 230.0f});
  TextOf(TextEnum::Set_Floor_Level).GetObject().SetActive(isThere);
  ButtonOf(ButtonEnum::Button_Info).GetObject().SetActive(isThere && way >= 0);
  ButtonOf(ButtonEnum::Button_Challenge).GetObject().SetActive(isThere && way == 0);
  if (!isThere) return;
  const ItemInventoryData reward = Info::GetRewardItem(floor);
  TextOf(TextEnum::Set_Floor_Level).GetObject().Get<Image>()->SetBox(way == 0 ? "floor-now" : "floor");
  TextOf(TextEnum::Set_Floor_Level).SetText(GetWord::Key("Lang_Default_N_Area", {floor}));
  TextOf(TextEnum::Set_Reward_Amount).SetText(GetWord::ShortNumber(reward.Amount));
  ImageOf(ImageEnum::Set_Reward_Icon).SetPicture(GetSprite::ItemIcon(reward.ItemKey));
}

void ContentTowerUIManager::OnGameStart() {
  ContentInventoryUIManager::SayOf("Content_Infinite_Tower", []() -> std::string {
    return InfiniteTowerCheckSystem::IsMaxFloor() ? ""
                                                  : GetWord::Key("Lang_Default_N_Area", {Info::GetPlayFloorLevel()});
  });
}

void ContentTowerUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentTowerUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Infinite_Tower); });
  ButtonOf(ButtonEnum::Button_Auto_Play).Click.Add(this, [] { StageInfiniteTowerPlaySystem::OnEnter(true); });
  floors.Make(
      "ContentTowerSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](ContentTowerSlotUIEntity& slot) {
        using ButtonEnum = ContentTowerSlotUIEntity::ButtonEnum;
        slot.ButtonOf(ButtonEnum::Button_Challenge).Click.Add(this, [] {
          StageInfiniteTowerPlaySystem::OnEnter(false);
        });
        slot.ButtonOf(ButtonEnum::Button_Info).Click.Add(&slot, [&slot] {
          ItemUseInfoPopupUIMgr->OnOpenUI(Info::GetRewardItem(slot.FloorKey).ItemKey);
        });
      },
      [](ContentTowerSlotUIEntity& slot, int floor) { slot.OnUpdateUI(floor); });
}

void ContentTowerUIManager::OnOpenUI() {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Infinite_Tower")) return;
  const int floor = Info::GetPlayFloorLevel();
  floors.Show({floor + 1, floor, floor - 1, floor - 2});
  ShowWhoIsThere(floor);
  const bool isTop = InfiniteTowerCheckSystem::IsMaxFloor();
  ButtonOf(ButtonEnum::Button_Auto_Play).Interactable = !isTop;
  ObjectOf(GetObjectEnum::Get_All_Clear_Layer).SetActive(isTop);
  ShowScreen({this, &ContentTowerUIManager::OnCloseUI});
  Tween::KillAll(GetObject());
  Sink(0);
  const int last = std::exchange(shownFloor, floor);
  if (last > 0 && last < floor) Climb().TieTo(GetObject());
}

// How far the tower still has to sink. The hero stays where he is: he walks up. Buttons wait at their places.
void ContentTowerUIManager::Sink(float storeys) {
  constexpr float height = 220, bob = 12;
  constexpr int steps = 4;
  for (const GetObjectEnum part : {GetObjectEnum::Get_Next, GetObjectEnum::Get_Top, GetObjectEnum::Get_Hall,
                                   GetObjectEnum::Get_Cleared_1, GetObjectEnum::Get_Cleared_2}) {
    ObjectOf(part).LocalPosition = {0, -height * storeys, 0};
  }
  const float step = std::abs(std::sin(storeys * steps * std::numbers::pi_v<float>));
  ObjectOf(GetObjectEnum::Get_Hall).Find("Get_Hero")->LocalPosition = {0, height * storeys - bob * step, 0};
  UIRect::Of(SlotContentOf(SlotContentEnum::Slot_Content_List))->Alpha = 1 - storeys;
}

// After a win, as soon as the player sees it.
Routine ContentTowerUIManager::Climb() {
  constexpr double seconds = 0.6;
  Sink(1);
  co_await Until([] { return !BlackWallUIMgr.IsOpen(); });
  Tween::Value(GetObject(), 1, 0, seconds, [this](double left) {
    Sink(static_cast<float>(left));
  }).SetEase(Ease::InOutSine);
}

void ContentTowerUIManager::ShowWhoSleeps(GetObjectEnum storey, int floor) {
  Object& part = ObjectOf(storey);
  part.SetActive(IsFloor(floor));
  const std::vector<std::string> beaten =
      IsFloor(floor) ? Info::GetTowerMonsterSpriteList(floor) : std::vector<std::string>();
  if (!beaten.empty()) part.Find("Set_Sleeper")->Get<Image>()->SetPicture(beaten.back() + ".nap");
}

void ContentTowerUIManager::ShowWhoIsThere(int floor) {
  ObjectOf(GetObjectEnum::Get_Next).SetActive(IsFloor(floor + 1));
  ObjectOf(GetObjectEnum::Get_Top).SetActive(!IsFloor(floor + 1));
  ObjectOf(GetObjectEnum::Get_Ground).SetActive(floor == 1);
  ShowWhoSleeps(GetObjectEnum::Get_Cleared_1, floor - 1);
  ShowWhoSleeps(GetObjectEnum::Get_Cleared_2, floor - 2);
  Object& hall = ObjectOf(GetObjectEnum::Get_Hall);
  SkinView::TryOn(*hall.Find("Get_Hero"), "");
  const std::vector<std::string> monsters =
      IsFloor(floor) ? Info::GetTowerMonsterSpriteList(floor) : std::vector<std::string>();
  for (const size_t i : {0, 1}) {
    Object& monster = *hall.Find(i == 0 ? "Get_Monster_1" : "Get_Monster_2");
    monster.SetActive(i < monsters.size());
    if (i < monsters.size()) monster.Get<FighterView>()->Picture = monsters[i];
  }
}

}  // namespace Tovalen
