#include "partner/ui/PartnerRaceBuffUI.h"

#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/tables/PartnerSTO.h"
#include "engine/ui/Widgets.h"
#include "partner/Partner.h"
#include "partner/PartnerRaceBuff.h"

namespace Tovalen {

Screen<PartnerRaceBuffUIManager> PartnerRaceBuffUIMgr{"PartnerRaceBuffUI"};

void PartnerRaceBuffSlotUIEntity::OnUpdateUI(const Buff& buff) {
  ImageOf(ImageEnum::Set_Race_Icon).SetPicture(buff.Picture);
  TextOf(TextEnum::Set_Condition).SetText(buff.Condition);
  const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(buff.StatKey);
  TextOf(TextEnum::Set_Effect)
      .SetText(stat ? LiveText::Of([type = stat->Stat_Type, value = stat->Start_Value] {
        return GetWord::StatName(type) + " +" + GetWord::UnitValue(type, value);
      })
                    : LiveText());
  ObjectOf(GetObjectEnum::Get_Active).SetActive(buff.IsActive);
}

void PartnerRaceBuffUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerRaceBuffUIManager::OnCloseUI});
  buffs.Make("PartnerRaceBuffSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Race_Buff), {},
             [](PartnerRaceBuffSlotUIEntity& slot, const auto& buff) { slot.OnUpdateUI(buff); });
}

void PartnerRaceBuffUIManager::OnOpenUI() {
  const PartnerSTO& table = PartnerSTO::GetInstance();
  std::vector<PartnerRaceBuffSlotUIEntity::Buff> rows;
  for (const auto& [key, buff] : table.PartnerRaceDiversityBuffInfoDic) {
    rows.push_back({.Picture = "Menu_Partners",
                    .StatKey = buff.Race_Buff_Stat_Key,
                    .Condition = GetWord::Key("Lang_Partner_UI_Race_Buff_Diversity_N", {buff.Diversity_Race_Count}),
                    .IsActive = PartnerRaceBuffCheckSystem::IsActiveDiversityBuff(key)});
  }
  for (const auto& [key, buff] : table.PartnerRaceBuffInfoDic) {
    rows.push_back({.Picture = PartnerInfoSystem::GetRaceSprite(buff.Race_Type),
                    .StatKey = buff.Race_Buff_Stat_Key,
                    .Condition = GetWord::Key("Lang_Partner_UI_Race_Buff_N", {buff.Race_Equip_Condition}),
                    .IsActive = PartnerRaceBuffCheckSystem::IsActiveRaceBuff(key)});
  }
  std::ranges::stable_partition(rows, &PartnerRaceBuffSlotUIEntity::Buff::IsActive);
  buffs.Show(std::move(rows));
  ShowPopup({this, &PartnerRaceBuffUIManager::OnCloseUI});
}

}  // namespace Tovalen
