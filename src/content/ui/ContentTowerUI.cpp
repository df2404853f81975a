#include "content/ui/ContentTowerUI.h"

#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "content/InfiniteTower.h"
#include "content/ui/ContentInventoryUI.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

Screen<ContentTowerUIManager> ContentTowerUIMgr{"ContentTowerUI"};

using Info = InfiniteTowerDataInfoSystem;

void ContentTowerSlotUIEntity::OnInit() {
  constexpr double breath = 1.15;
  double delay = 0;
  for (const ImageEnum monster : {ImageEnum::Set_Monster_1, ImageEnum::Set_Monster_2}) {
    Tween::Scale(ImageOf(monster).GetObject(), 1.09f, breath)
        .SetEase(Ease::InOutSine)
        .SetLoops(-1, LoopKind::ThereAndBack)
        .SetDelay(std::exchange(delay, breath));
  }
}

// Above the next floor one sees what lies there, but not yet who waits.
void ContentTowerSlotUIEntity::OnUpdateUI(int floor) {
  FloorKey = floor;
  const bool isNext = floor == Info::GetPlayFloorLevel();
  const bool isClear = floor < Info::GetPlayFloorLevel();
  const ItemInventoryData reward = Info::GetRewardItem(floor);
  TextOf(TextEnum::Set_Floor_Level).SetText(GetWord::Key("Lang_Default_N_Area", {floor}));
  TextOf(TextEnum::Set_Reward_Amount).SetText(GetWord::ShortNumber(static_cast<double>(reward.Amount)));
  ImageOf(ImageEnum::Set_Reward_Icon).SetPicture(GetSprite::ItemIcon(reward.ItemKey));
  ButtonOf(ButtonEnum::Button_Info).GetObject().SetActive(!isClear);
  ButtonOf(ButtonEnum::Button_Challenge).GetObject().SetActive(isNext);
  ObjectOf(GetObjectEnum::Get_Clear).SetActive(isClear);
  const std::vector<std::string> monsters = Info::GetTowerMonsterSpriteList(floor);
  for (const size_t i : {0, 1}) {
    Image& picture = ImageOf(i == 0 ? ImageEnum::Set_Monster_1 : ImageEnum::Set_Monster_2);
    picture.GetObject().SetActive(isNext && i < monsters.size());
    if (i < monsters.size()) picture.SetPicture(monsters[i]);
  }
}

void ContentTowerUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentTowerUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Auto_Play).Click.Add({this, [] { InfiniteTowerPlaySystem::OnEnter(true); }});
  floors.Make(
      "ContentTowerSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](ContentTowerSlotUIEntity& slot) {
        using ButtonEnum = ContentTowerSlotUIEntity::ButtonEnum;
        slot.OnInit();
        slot.ButtonOf(ButtonEnum::Button_Challenge).Click.Add({this, [] { InfiniteTowerPlaySystem::OnEnter(false); }});
        slot.ButtonOf(ButtonEnum::Button_Info).Click.Add({&slot, [&slot] {
                                                            ItemUseInfoPopupUIMgr->OnOpenUI(
                                                                Info::GetRewardItem(slot.FloorKey).ItemKey);
                                                          }});
      },
      [](ContentTowerSlotUIEntity& slot, int floor) { slot.OnUpdateUI(floor); });
}

void ContentTowerUIManager::OnOpenUI() {
  constexpr size_t shown = 4;
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Infinite_Tower")) return;
  std::vector<int> rows;
  for (int floor = std::min(Info::GetPlayFloorLevel() + 1, Info::GetMaxFloor()); floor > 0 && rows.size() < shown;
       --floor) {
    rows.push_back(floor);
  }
  floors.Show(std::move(rows));
  const bool isTop = InfiniteTowerCheckSystem::IsMaxFloor();
  ButtonOf(ButtonEnum::Button_Auto_Play).Interactable = !isTop;
  ObjectOf(GetObjectEnum::Get_All_Clear_Layer).SetActive(isTop);
  ShowScreen({this, &ContentTowerUIManager::OnCloseUI});
}

}  // namespace Tovalen
