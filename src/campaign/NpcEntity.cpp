#include "campaign/NpcEntity.h"

#include "campaign/Campaign.h"
#include "campaign/Npcs.h"
#include "campaign/Relations.h"
#include "campaign/Towns.h"
#include "campaign/ui/NpcInteractionUI.h"
#include "common/GetDataRealTime.h"
#include "common/PoolManager.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/NpcSTO.h"
#include "engine/Random.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Physics.h"
#include "talk/TalkWindow.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

constexpr float Speed = 2.5f, Arrived = 0.1f;
constexpr float Sight = 2.2f;
constexpr double GreetingPause = 20;  // the hero runs by again and again

float Between(float from, float to) {
  return static_cast<float>(Random::Shared().Range(double{from}, double{to}));
}

float Height(const NpcEntity& npc) {
  return npc.ObjectEnt->BodySprite->Size * npc.GetObject().LocalScale.Y;
}

void OnTapField(Vec2 at) {
  const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (!camera) return;
  constexpr float leastReach = 70, belowFeet = 30;
  NpcEntity* touched = nullptr;
  float nearest = 0;
  for (NpcEntity* npc : NpcSpawnSystem::GetNpcEntList()) {
    const Vec2 foot = camera->ToCanvas(npc->ObjectEnt->BodyObject->Position().Flat());
    const float height = std::max(Height(*npc) * camera->PixelsPerUnit(), 2 * leastReach);
    const float aside = std::abs(at.X - foot.X);
    const bool isOn = aside < std::max(height / 2, leastReach) && at.Y < foot.Y + belowFeet && at.Y > foot.Y - height;
    if (!isOn || (touched && aside > nearest)) continue;
    touched = npc;
    nearest = aside;
  }
  if (!touched) return;
  if (!NpcCommandSystem::GetCommandList(touched->NpcKey).empty()) return NpcInteractionUIMgr->OnOpenUI(touched->NpcKey);
  CampaignRelationSystem::OnVisit(touched->NpcKey);
  touched->OnStartIntroTalk();
}

}  // namespace

void NpcEntity::OnInit(const NpcMapPlaceRowData& row) {
  place = &row;
  NpcKey = row.Npc_Key;
  const NpcInfo& info = CampaignNpcInfoSystem::GetNpcInfo(NpcKey);
  Object& object = GetObject();
  object.Name = NpcKey;
  object.LocalScale = Vec3(row.Npc_Size, row.Npc_Size, 1);
  goal = {row.Position_X, row.Position_Y};
  object.SetPosition(goal);
  ObjectEnt = object.Get<ObjectEntity>();
  ObjectEnt->OnInit(ObjectEntityEnum::Npc, *this);
  ObjectEnt->BodySprite->Picture = info.Profile_Address;
  AvatarAnimator = object.GetInChildren<ClipPlayer>();
  AvatarAnimationType = AvatarAnimationEnum::Idle;
  body = object.Get<Body>();
  LookAt(goal.X + (row.Default_Direction_Type == NpcDefaultDirectionEnum::Right ? 1.f : -1.f));
  isHeroNear = isToGreet = false;
  greetedAt = -GreetingPause;
  acts = NpcSTO::GetInstance().NpcActPatternDic.Find(info.Pattern_Key);
  nextAct = 0;
  staysUntil = Time.Game;
  WorldObjectListSystem::SetAddList(*ObjectEnt);
}

void NpcEntity::OnRelease() {
  AvatarAnimator->Rebind();
  WorldObjectListSystem::SetDeleteList(*ObjectEnt);
  PoolManager::GetInstance().ReleasePrefab(&GetObject());
}

void NpcEntity::OnStartIntroTalk() {
  TalkBoxUIMgr->OnShowDialogueByTalk(*ObjectEnt, CampaignNpcInfoSystem::GetGreeting(NpcKey));
}

void NpcEntity::OnStep(float seconds) {
  const Vec2 at = ObjectEnt->Position().Flat(), way = goal - at;
  const bool isWalking = !IsGreeting() && way.Length() > Arrived;
  SetAnimation(isWalking ? AvatarAnimationEnum::Run : AvatarAnimationEnum::Idle);
  if (!isWalking) {
    if (acts && !isHeroNear && Time.Game > staysUntil) StartNextAct();
    return;
  }
  staysUntil = Time.Game + staySeconds;
  LookAt(goal.X);
  body->MovePosition(at + way * std::min(Speed * seconds / way.Length(), 1.f));
}

// They drift after the hero, so that he finds them wherever he fights.
void NpcEntity::StartNextAct() {
  constexpr float share = 0.7f;  // of his way from the middle of the field
  const NpcActPatternRowData& act = (*acts)[nextAct];
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  goal = Vec2{place->Position_X, place->Position_Y} + (hero ? hero->ObjectEnt->Position().Flat() * share : Vec2()) +
         Vec2{Between(act.Area_Low.X, act.Area_High.X), Between(act.Area_Low.Y, act.Area_High.Y)};
  staySeconds = Between(act.Stay_Seconds_Start, act.Stay_Seconds_End);
  staysUntil = Time.Game + staySeconds;
  const int any = Random::Shared().Range(0, static_cast<int>(acts->size()));
  nextAct = static_cast<size_t>(act.Next_Index > 0 ? act.Next_Index - 1 : any);
}

// Whoever sees the hero stands still, looks at him and greets him, but lets others finish, the guide too.
bool NpcEntity::IsGreeting() {
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const bool wasNear = isHeroNear;
  isHeroNear = hero && Distance(hero->ObjectEnt->Position().Flat(), ObjectEnt->Position().Flat()) < Sight;
  if (!isHeroNear) return false;
  LookAt(hero->ObjectEnt->Position().X);
  if (!wasNear) isToGreet = Time.Game > greetedAt + GreetingPause;
  if (isToGreet && !TalkBoxUIMgr->IsSomebodySpeaking() && !TalkWindow::IsAnybodyTalking()) {
    isToGreet = false;
    greetedAt = Time.Game;
    OnStartIntroTalk();
  }
  return true;
}

void NpcEntity::LookAt(float x) {
  const float away = x - ObjectEnt->Position().X;
  if (std::abs(away) < Arrived) return;
  IsFlip = away > 0;
  ObjectEnt->BodyObject->LocalScale.X = IsFlip ? -1.f : 1.f;
}

void NpcEntity::SetAnimation(AvatarAnimationEnum animation) {
  if (std::exchange(AvatarAnimationType, animation) == animation) return;
  const bool isRunning = animation == AvatarAnimationEnum::Run;
  AvatarAnimator->ResetTrigger(isRunning ? "OnIdle" : "OnMove");
  AvatarAnimator->SetTrigger(isRunning ? "OnMove" : "OnIdle");
}

void NpcNameTag::OnFrame() {
  constexpr double pause = 0.5;
  if (Time.Game < nextLook) return;
  nextLook = Time.Game + pause;
  const std::string& npc = GetObject().GetInParents<NpcEntity>()->NpcKey;
  const std::string quest = CampaignNpcInfoSystem::GetPlayNpcQuestKeyOrDefault(npc);
  const bool isNew = !quest.empty() && !CampaignNpcCheckSystem::IsPlayingQuest(quest);
  sign = isNew ? "❗" : CampaignNpcCheckSystem::IsThanksDue(npc) ? "🎁" : "";
}

void NpcNameTag::Draw(Painter& painter, const FollowCamera& camera) {
  constexpr float width = 500, height = 52, side = 64;
  const TextStyle style{.Size = 32,
                        .Outline = {26, 20, 54},
                        .OutlineWidth = 5,
                        .Horizontal = AlignX::Center,
                        .Vertical = AlignY::Middle,
                        .Wrap = false};
  const NpcEntity& npc = *GetObject().GetInParents<NpcEntity>();
  const Vec2 head = camera.ToCanvas(SeenPosition()) - Vec2{0, Height(npc) * camera.PixelsPerUnit()};
  painter.Text(GetWord::Key(CampaignNpcInfoSystem::GetNpcInfo(npc.NpcKey).Name_Language_Key),
               {head.X - width / 2, head.Y - height, width, height}, style);
  if (!sign.empty()) painter.Picture(sign, {head.X - side / 2, head.Y - height - side, side, side});
}

std::vector<NpcEntity*> NpcSpawnSystem::GetNpcEntList() {
  std::vector<NpcEntity*> people;
  for (const ObjectEntity* entity : WorldManager::GetInstance().ObjectEntList) {
    if (entity->ObjectEntityType == ObjectEntityEnum::Npc)
      people.push_back(static_cast<NpcEntity*>(entity->FighterEnt));
  }
  return people;
}

void NpcSpawnSystem::OnTown() {
  const std::string& town = TownSystem::GetTown();
  town.empty() ? NpcClearSystem::OnClear() : OnSpawn(CampaignInfoSystem::GetCampaignInfo(town).Map_Key);
}

void NpcSpawnSystem::OnSpawn(std::string_view mapKey) {
  NpcClearSystem::OnClear();
  const auto* places = NpcSTO::GetInstance().NpcMapPlaceDic.Find(mapKey);
  if (!places) return;
  for (const NpcMapPlaceRowData& place : *places) {
    PoolManager::GetInstance().GetPrefab("Npc")->Get<NpcEntity>()->OnInit(place);
  }
  UIManager::GetInstance().JoystickSys->OnTap = &OnTapField;
}

void NpcClearSystem::OnClear() {
  for (NpcEntity* npc : NpcSpawnSystem::GetNpcEntList()) npc->OnRelease();
  UIManager::GetInstance().JoystickSys->OnTap = nullptr;
  NpcInteractionUIMgr->OnCloseUI();
}

}  // namespace Tovalen
