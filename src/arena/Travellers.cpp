#include "arena/Travellers.h"

#include "arena/Arena.h"
#include "arena/ui/TravellerUI.h"
#include "campaign/Campaign.h"
#include "campaign/Towns.h"
#include "common/PoolManager.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/CampaignSTO.h"
#include "engine/AsWritten.h"
#include "engine/Random.h"
#include "item/ItemPack.h"
#include "progress/Tries.h"
#include "skin/Skin.h"
#include "stage/Fights.h"
#include "world/ObjectEntity.h"

namespace Tovalen {
namespace {

constexpr Vec2 Places[] = {{-2.4f, 0}, {2.4f, 0}};  // more would be a crowd
constexpr float Size = 0.95f;
constexpr int Greetings = 6;

Tries Gifts() {
  CampaignPlayData& record = GetData::PlayerContentData().CampaignPlayUseData;
  return {.Free = 1, .Used = &record.TravellerGiftCount, .Noted = &record.TravellerGiftDateInt};
}

// The travellers are looked for when the hero comes. Until they are found he may have gone on.
Routine Come(std::string town) {
  EventArenaOpponentSystem& travellers = EventArenaManager::GetInstance().Travellers;
  co_await travellers.OnFillWait();
  if (TownSystem::GetTown() != town) co_return;
  const std::vector<EventArenaOpponentCandidateData>& players = travellers.GetOpponentCandidateList();
  for (size_t i = 0; i < std::min(std::size(Places), players.size()); ++i) {
    TravellerEntity& one = *PoolManager::GetInstance().GetPrefab("Traveller")->Get<TravellerEntity>();
    one.GetObject().Name = "Traveller_" + std::to_string(i + 1);
    one.OnInit(players[i], Places[i]);
  }
}

}  // namespace

void TravellerEntity::OnInit(const EventArenaOpponentCandidateData& who, Vec2 spot) {
  player = who;
  place = spot;
  OnCome(SkinInfoSystem::PictureOf(player.Look.SkinItemKey, player.Look.WeaponItemKey), place, Size);
}

void TravellerEntity::OnGreet() {
  Say(TravellerSystem::GetGreeting());
}

void TravellerEntity::OnTap() {
  TravellerUIMgr->OnOpenUI(player);
}

std::string TravellerEntity::GetName() const {
  const std::string sign = ClassChallengeInfoSystem::GetClassIconSprite(player.ClassLevel);
  return (sign.empty() ? "" : "<picture=" + sign + ">") + AsWritten(player.DisplayName);
}

std::optional<TownPerson::Stroll> TravellerEntity::GetNextStroll() {
  constexpr double area = 0.3, least = 3, most = 9;
  const auto near = [](float at) { return at + static_cast<float>(Random::Shared().Range(-area, area)); };
  return Stroll{.To = {near(place.X), near(place.Y)},
                .StaySeconds = static_cast<float>(Random::Shared().Range(least, most))};
}

void TravellerSystem::OnTown() {
  static Routine coming;
  coming.Stop();
  const std::string& town = TownSystem::GetTown();
  const bool isTown =
      !town.empty() && CampaignInfoSystem::GetCampaignInfo(town).Campaign_Point_Type == CampaignPointEnum::Town;
  if (isTown) coming = Come(town);
}

LiveText TravellerSystem::GetGreeting() {
  return GetWord::Key("Lang_Talk_Traveller_" + std::to_string(Random::Shared().Range(1, Greetings + 1)));
}

bool TravellerSystem::IsGiftDue() {
  return Gifts().IsReady();
}

bool TravellerSystem::OnDuel(const EventArenaOpponentCandidateData& with) {
  ArenaDuel duel{.Opponent = with, .Result = with.Judge(), .TownKey = TownSystem::GetTown()};
  if (!Fights::Enter(StageEnum::PvpDuel)) return false;
  const ItemAmounts gift = ItemPackSystem::GetItemPackList("Pack_Traveller_Duel");
  if (Gifts().Take({.Gains = gift, .Toast = GainToast::None})) duel.Gift = gift;  // told when it is over
  EventArenaManager::GetInstance().LastDuel = duel;
  return true;
}

}  // namespace Tovalen
