#include "partner/ui/PartnerRaceBuffUI.h"

#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/tables/PartnerSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "partner/Partner.h"
#include "partner/PartnerRaceBuff.h"

namespace Tovalen {

Screen<PartnerRaceBuffUIManager> PartnerRaceBuffUIMgr{"PartnerRaceBuffUI"};

namespace {

using Kind = PartnerRaceBuffSlotUIEntity::Kind;

std::string SignOf(ElementalEnum race) {
  return "Sign_" + std::string(NameOf(race));
}

Color LightOf(ElementalEnum race) {
  if (race == ElementalEnum::Fire) return {255, 110, 60};
  if (race == ElementalEnum::Water) return {70, 160, 255};
  return race == ElementalEnum::Wind ? Color{90, 230, 130} : Color{255, 210, 70};
}

Kind KindOf(ElementalEnum race) {
  Kind kind{.Picture = SignOf(race), .Have = PartnerRaceBuffInfoSystem::GetEquipRaceCount(race)};
  for (const auto& [key, buff] : PartnerSTO::GetInstance().PartnerRaceBuffInfoDic) {
    if (buff.Race_Type != race) continue;
    kind.Buffs.push_back(
        {buff.Race_Equip_Condition, buff.Race_Buff_Stat_Key, PartnerRaceBuffCheckSystem::IsActiveRaceBuff(key)});
  }
  return kind;
}

Kind Variety() {
  Kind kind{.Picture = "Sign_All", .Have = PartnerRaceBuffInfoSystem::GetEquipRaceKindCount()};
  for (const auto& [key, buff] : PartnerSTO::GetInstance().PartnerRaceDiversityBuffInfoDic) {
    kind.Buffs.push_back(
        {buff.Diversity_Race_Count, buff.Race_Buff_Stat_Key, PartnerRaceBuffCheckSystem::IsActiveDiversityBuff(key)});
  }
  return kind;
}

// "⚔ Partner attack   🪙 Gold": what the small pictures mean.
std::string StatsOf(const std::vector<Kind>& kinds) {
  std::string text;
  for (const Kind& kind : kinds) {
    if (kind.Buffs.empty()) continue;
    const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(kind.Buffs.front().StatKey);
    if (!stat) continue;
    const std::string name =
        "<picture=" + GetSprite::StatIcon(stat->Stat_Type) + "> " + std::string(GetWord::StatName(stat->Stat_Type));
    if (text.find(name) == text.npos) text += (text.empty() ? "" : "     ") + name;
  }
  return text;
}

}  // namespace

void PartnerRaceBuffFieldUIEntity::OnUpdateUI(const Buff& buff, int have) {
  const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(buff.StatKey);
  TextOf(TextEnum::Set_Count).SetText(std::to_string(buff.Count));
  TextOf(TextEnum::Set_Effect).SetText(stat ? "+" + GetWord::UnitValue(stat->Stat_Type, stat->Start_Value) : "");
  ObjectOf(GetObjectEnum::Get_Field)
      .Get<Image>()
      ->SetBox(buff.IsActive        ? "gives-now"
               : buff.Count <= have ? "gives-less"
                                    : "gives-more");
}

void PartnerRaceBuffSlotUIEntity::OnMake() {
  fields.Make("PartnerRaceBuffFieldUI", SlotContentOf(SlotContentEnum::Slot_Content_Fields), {},
              [this](PartnerRaceBuffFieldUIEntity& field, const auto& buff) { field.OnUpdateUI(buff, have); });
}

void PartnerRaceBuffSlotUIEntity::OnUpdateUI(const Kind& kind) {
  have = kind.Have;
  const bool isActive = std::ranges::any_of(kind.Buffs, &PartnerRaceBuffFieldUIEntity::Buff::IsActive);
  const StatInfoData* stat =
      kind.Buffs.empty() ? nullptr : StatInfoSystem::GetStatInfoFirst(kind.Buffs.front().StatKey);
  ObjectOf(GetObjectEnum::Get_Row).Get<Image>()->SetBox(isActive ? "own" : "card");
  ImageOf(ImageEnum::Set_Race_Icon).SetPicture(kind.Picture);
  ImageOf(ImageEnum::Set_Stat_Icon).SetPicture(stat ? GetSprite::StatIcon(stat->Stat_Type) : "");
  TextOf(TextEnum::Set_Count).SetText("×" + std::to_string(have));
  TextOf(TextEnum::Set_Count).Place().Alpha = have > 0 ? 1 : 0.6f;
  fields.Show(kind.Buffs);
}

void PartnerRaceBuffUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &PartnerRaceBuffUIManager::OnCloseUI});
  kinds.Make(
      "PartnerRaceBuffSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Race_Buff),
      [](PartnerRaceBuffSlotUIEntity& slot) { slot.OnMake(); },
      [](PartnerRaceBuffSlotUIEntity& slot, const Kind& kind) { slot.OnUpdateUI(kind); });
}

void PartnerRaceBuffUIManager::OnOpenUI() {
  std::vector<Kind> rows;
  for (const ElementalEnum race : PartnerRaceBuffInfoSystem::Races) rows.push_back(KindOf(race));
  rows.push_back(Variety());
  TextOf(TextEnum::Set_Stats).SetText(LiveText::Of([rows] { return StatsOf(rows); }));
  kinds.Show(std::move(rows));
  ShowParty();
  ShowPopup({this, &PartnerRaceBuffUIManager::OnCloseUI});
}

// The signs of the party's elements light up from left to right.
void PartnerRaceBuffUIManager::ShowParty() {
  using enum GetObjectEnum;
  const std::vector<std::string> party = PartnerInventoryRecordSystem::GetEquipPartnerKeyList();
  std::vector<ElementalEnum> races;
  for (const auto seat : {Get_Seat_1, Get_Seat_2, Get_Seat_3, Get_Seat_4, Get_Seat_5}) {
    const size_t place = races.size();
    const bool isTaken = place < party.size();
    races.push_back(isTaken ? PartnerInfoSystem::GetPartnerRace(party[place]) : ElementalEnum::None);
    Object& taken = *ObjectOf(seat).Find("Get_Taken");
    taken.SetActive(isTaken);
    if (!isTaken) continue;
    taken.Find("Who")->Get<FighterView>()->Picture = PartnerInfoSystem::GetFigure(party[place]);
    taken.Find("Sign")->Get<Image>()->SetPicture(SignOf(races.back()));
    TintPart(*taken.Find("Light"), LightOf(races.back()));
    Object& sign = *taken.Find("Get_Sign");
    Tween::KillAll(sign);
    UIRect::Of(sign)->Alpha = 0;
    Tween::Alpha(sign, 1, 0.2).SetDelay(0.08 * static_cast<double>(place + 1));
  }
  ShowLinks(races);
}

// Light joins each with the next of its kind.
void PartnerRaceBuffUIManager::ShowLinks(const std::vector<ElementalEnum>& races) {
  for (size_t from = 0; from < races.size(); ++from) {
    bool isJoined = races[from] == ElementalEnum::None;
    for (size_t to = from + 1; to < races.size(); ++to) {
      Object& link = *GetObject().Find("Link_" + std::to_string(from + 1) + "_" + std::to_string(to + 1));
      const bool isNext = !isJoined && races[to] == races[from];
      link.SetActive(isNext);
      if (!isNext) continue;
      isJoined = true;
      TintPart(*link.Find("Band"), LightOf(races[from]));
    }
  }
}

}  // namespace Tovalen
