#include "content/Story.h"

#include "common/PoolManager.h"
#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "content/ui/ContentStoryUI.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/DialogueSTO.h"
#include "data/tables/StorySTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "partner/ui/ToastGetPartnerPopupUI.h"
#include "stage/Fights.h"
#include "stage/StageProgress.h"
#include "world/CameraSystem.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/map/StageMapEntity.h"
#include "world/partner/PartnerEntity.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

using Info = StoryDataInfoSystem;
using Check = StoryCheckSystem;

const Dic<std::string, StoryEpisodeInfo>& Episodes() {
  return StorySTO::GetInstance().StoryEpisodeInfoDic;
}

// Whose night it is watches from the side. One who fights along is there already.
PartnerEntity& PlacePartner(std::string_view partnerKey) {
  constexpr Vec2 besideTheBoss{2.9f, -4.2f};
  if (PartnerEntity* fighting = PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(partnerKey)) return *fighting;
  PartnerEntity& partner = *PoolManager::GetInstance().GetPrefab("Partner")->Get<PartnerEntity>();
  partner.OnInit(partnerKey);
  partner.GetObject().SetPosition(StageMapEntity::BossPlace + besideTheBoss);
  return partner;
}

// The view goes to the partner and the hero, who steps up, and the lines follow each other by themselves.
Routine Talk(std::string episodeKey) {
  const StoryEpisodeInfo& episode = Episodes().at(episodeKey);
  constexpr float apart = 2.6f, nearView = 4;
  constexpr double secondsALine = 2.5, secondsALetter = 0.02;
  PartnerEntity& partner = PlacePartner(episode.Partner_Key);
  PlayerEntity& hero = *WorldManager::GetInstance().PlayerEnt;
  CameraSystem& camera = *WorldManager::GetInstance().CameraSys;
  const Vec2 place = partner.ObjectEnt->Position().Flat();
  const bool isLeft = hero.ObjectEnt->Position().X < place.X;

  camera.OnStoryDialogueSetTargetToPartner(&partner.GetObject());
  camera.OnCutsceneRestoreCameraTarget();  // else the edge of the canvas cuts the hero
  camera.OnCutsceneZoom(nearView, 0.5);
  hero.GetObject().SetPosition(place + Vec2{isLeft ? -apart : apart, 0});
  PlayerBehaviorAnimationSystem::OnIdleForce(hero);
  PlayerAvatarDirectionSystem::OnSetDirection(hero, *partner.ObjectEnt);
  partner.IsFlip = !isLeft;
  partner.ObjectEnt->BodyObject->LocalScale.X = isLeft ? 1.f : -1.f;
  for (const std::string& line : episode.Talk_Keys) {
    const std::string text = GetWord::Key(DialogueSTO::GetInstance().DialogueInfoDic.at(line).Talk_Language_Key);
    TalkBoxUIMgr->OnShowDialogueByTalk(*partner.ObjectEnt, text);
    const auto letters = std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; });
    co_await Seconds(secondsALine + secondsALetter * static_cast<double>(letters));
  }
  camera.OnReapplyCachedCameraViewSize();
  camera.OnStoryDialogueRestoreTargetToPlayer();
}

Action OnVictory(const std::string& episodeKey) {
  ItemTransaction{.Gains = Info::GetClearRewardItemList(episodeKey),
                  .Change = [&] { GetData::PlayerContentData().StoryClearEpisodeKeyList.push_back(episodeKey); }}
      .Run();
  return Action::Free([] { ToastGetPartnerPopupUIMgr->OnOpenUI(); });  // who has joined
}

}  // namespace

std::vector<ItemInventoryData> StoryDataInfoSystem::GetClearRewardItemList(std::string_view episodeKey) {
  const StoryEpisodeInfo* episode = Episodes().Find(episodeKey);
  return episode ? ItemPackSystem::GetItemPackList(episode->Story_Clear_Reward_Pack_Key)
                 : std::vector<ItemInventoryData>();
}

std::string StoryDataInfoSystem::GetNextEpisodeKey() {
  std::string next;
  for (const auto& [key, episode] : Episodes()) {
    const bool isEarlier = next.empty() || episode.Sort_Index < Episodes().at(next).Sort_Index;
    if (isEarlier && !Check::IsClear(key)) next = key;
  }
  return next;
}

bool StoryCheckSystem::IsNextInReach() {
  const std::string next = StoryDataInfoSystem::GetNextEpisodeKey();
  return !next.empty() && Episodes().at(next).Stage_Level <= StageInfoSystem::GetLastPlayStage();
}

bool StoryCheckSystem::IsClear(std::string_view episodeKey) {
  const std::vector<std::string>& cleared = GetData::PlayerContentData().StoryClearEpisodeKeyList;
  return std::ranges::find(cleared, episodeKey) != cleared.end();
}

bool StoryCheckSystem::IsPassedPrevEpisode(std::string_view episodeKey) {
  const StoryEpisodeInfo* episode = Episodes().Find(episodeKey);
  return episode && std::ranges::all_of(Episodes(), [&](const auto& other) {
           return other.Value.Sort_Index != episode->Sort_Index - 1 || IsClear(other.Key);
         });
}

void StageStoryPlaySystem::OnStartStory(std::string_view episodeKey) {
  if (Check::IsClear(episodeKey)) return;
  if (!Check::IsPassedPrevEpisode(episodeKey)) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  Fights::Enter(StageEnum::Story, std::string(episodeKey));
}

Routine StageStoryPlaySystem::Play(std::string episodeKey) {
  const StoryEpisodeInfo& episode = Episodes().at(episodeKey);
  const Fight fight{.Key = episodeKey,
                    .MapKey = episode.Map_Key,
                    .SpawnKey = episode.Boss_Spanw_Key,
                    .FriendsKey = episode.Monster_Spawn_Key,
                    .StageLevel = episode.Stage_Level,
                    .Seconds = episode.Battle_Time,
                    .OnField = [](const std::string& key) { PlacePartner(Episodes().at(key).Partner_Key); },
                    .Win = &OnVictory,
                    .After = &Talk,
                    .Back = [](const std::string&) { ContentStoryUIMgr->OnOpenUI(); }};
  return FightBoss(fight);
}

}  // namespace Tovalen
