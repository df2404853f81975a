#include "partner/ui/PartnerView.h"

#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/ui/TabRow.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/enums/FightEnums.h"
#include "data/enums/ItemEnums.h"
#include "data/tables/PartnerSTO.h"
#include "engine/scene/Object.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "partner/Partner.h"
#include "partner/PartnerStars.h"

namespace Tovalen::PartnerView {
namespace {

constexpr ElementalEnum Races[] = {ElementalEnum::None, ElementalEnum::Fire, ElementalEnum::Water, ElementalEnum::Wind,
                                   ElementalEnum::Thunder};

}  // namespace

void FillStars(Object& row, std::string_view partnerKey) {
  const bool isOwned = PartnerCheckSystem::IsGetPartner(partnerKey);
  const int stars = isOwned ? PartnerTranscendenceInfoSystem::GetDisplayStar(partnerKey)
                            : PartnerInfoSystem::GetPartnerInfo(partnerKey)->Start_Star_Tier;
  Kit::SetStars(row, stars);
}

void Fill(Object& slot, std::string_view partnerKey) {
  if (Object* icon = slot.Find("Set_Icon")) icon->Get<Image>()->SetPicture(GetSprite::ItemIcon(partnerKey));
  if (Object* who = slot.Find("Get_Who")) who->Get<FighterView>()->Picture = PartnerInfoSystem::GetFigure(partnerKey);
  if (Object* race = slot.Find("Set_Race_Icon")) {
    race->Get<Image>()->SetPicture(PartnerInfoSystem::GetRaceSprite(PartnerInfoSystem::GetPartnerRace(partnerKey)));
  }
  if (Object* stars = slot.Find("Get_Stars")) FillStars(*stars, partnerKey);
  if (Object* level = slot.Find("Set_Level")) {
    level->Get<Text>()->SetText(
        GetWord::Key("Lang_Default_UI_Level_N", {std::max(PartnerLevels.GetLevel(partnerKey), 1)}));
  }
}

void FillPieces(Object& slot, std::string_view partnerKey) {
  const int64_t held = PartnerInventoryRecordSystem::GetPartnerAmount(partnerKey);
  const int64_t needed = PartnerTranscendenceInfoSystem::GetNextStarNeedPiece(partnerKey);
  Object& gauge = *slot.Find("Set_Amount_Gauge");
  gauge.Get<Image>()->SetBox(held < needed ? "bar-gold" : "bar-green");
  gauge.Get<Image>()->Fill = needed > 0 ? std::min(static_cast<float>(held) / static_cast<float>(needed), 1.f) : 1;
  gauge.Find("Set_Amount")->Get<Text>()->SetText(LiveText::Of([held, needed] {
    const std::string most = needed > 0 ? std::to_string(needed) : std::string(GetWord::Key("Lang_Default_UI_Max"));
    return GetWord::ShortNumberNoDot(held) + "/" + most;
  }));
}

TabRow& RaceTabs(Object& tabs) {
  TabRow& races = TabRow::In(tabs);
  if (!races.Rows().empty()) return races;
  std::vector<Tab> rows;
  for (const ElementalEnum race : Races) {
    const std::string name = race == ElementalEnum::None ? "All" : std::string(NameOf(race));
    rows.push_back({.Key = "Tab_Button_" + name,
                    .Name = GetWord::Key("Lang_Partner_UI_Elemental_" + name),
                    .Picture = PartnerInfoSystem::GetRaceSprite(race)});
  }
  races.Show(std::move(rows));
  return races;
}

ElementalEnum ChosenRace(Object& tabs) {
  return Races[RaceTabs(tabs).ChosenIndex()];
}

}  // namespace Tovalen::PartnerView
