#include "arena/ui/DuelUI.h"

#include "arena/Arena.h"
#include "arena/ui/EventArenaUI.h"
#include "common/GetDataRealTime.h"
#include "common/sound/PlaySound.h"
#include "common/sound/SoundManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/EventSTO.h"
#include "engine/AsWritten.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemToasts.h"
#include "partner/Partner.h"
#include "skill/SkillBehaviors.h"
#include "skin/Skin.h"
#include "stage/StageBattle.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/StageStart.h"
#include "stage/StageTimers.h"
#include "stage/ui/BattleBarUI.h"
#include "world/Blows.h"
#include "world/ui/DamageUI.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

Screen<DuelUIManager> DuelUIMgr{"DuelUI"};

namespace {

constexpr double CurtainSeconds = 1;  // until the black wall fades
constexpr double EnterSeconds = 0.6;
constexpr float WayOutside = 700;
constexpr double BladeSeconds = 0.26, HandsSeconds = 0.3;  // until a blow lands, until a skill is cast, at speed 1
constexpr double BulletSeconds = 0.28;
constexpr float BulletWay = 220;  // from the middle of the ring to either side

bool IsCritical(AttackTypeEnum type) {
  return type != AttackTypeEnum::Normal && type != AttackTypeEnum::NormalSkill;
}

const SkillScript* ScriptOf(std::string_view skillKey) {
  const auto found = std::ranges::find(SkillScripts(), skillKey, &SkillScript::SkillKey);
  return found == SkillScripts().end() ? nullptr : &*found;
}

void ShowClass(Image& badge, int classLevel) {
  const std::string picture = ClassChallengeInfoSystem::GetClassIconSprite(classLevel);
  badge.SetPicture(picture);
  badge.GetObject().SetActive(!picture.empty());
}

void Hop(Object& fan, float height = 10, double seconds = 0.12) {
  Tween::KillAll(fan);
  Tween::Offset(fan, {0, -height}, seconds).Then(Tween::Offset(fan, {}, seconds));
}

}  // namespace

DuelUIManager::DuelUIManager() = default;
DuelUIManager::~DuelUIManager() = default;

void DuelUIManager::OnInit() {
  using enum GetObjectEnum;
  const auto make = [this](const std::string& who, GetObjectEnum body, std::initializer_list<GetObjectEnum> friends,
                           float sideOfRing) {
    const auto burst = [&](const std::string& kind) { return GetObject().Find(kind + who)->Get<Burst>(); };
    Side side{.Body = &ObjectOf(body),
              .Numbers = GetObject().Find("Get_Hits_" + who),
              .Swing = burst("Get_Swing_"),
              .Blow = burst("Get_Blow_"),
              .Sparks = burst("Get_Sparks_"),
              .Skill = burst("Get_Skill_"),
              .Bullet = GetObject().Find("Set_Bullet_" + who),
              .SideOfRing = sideOfRing};
    side.Figure = side.Body->Get<FighterView>();
    side.Clips = side.Body->Get<ClipPlayer>();
    for (const GetObjectEnum one : friends) side.Friends.push_back(&ObjectOf(one));
    return side;
  };
  mine = make("Player", Get_Hero, {Get_Friend_2, Get_Friend_1, Get_Friend_4, Get_Friend_3, Get_Friend_5}, -1);
  other = make("Other", Get_Rival, {Get_Foe_2, Get_Foe_1, Get_Foe_4, Get_Foe_3, Get_Foe_5}, 1);
  ButtonOf(ButtonEnum::Button_Exit).Click.Add({this, &DuelUIManager::OnSkipReplay});
  timerView = std::make_unique<BattleBarUI::NewTimerMonitorUISystem>(*this);
}

void DuelUIManager::OnCloseUI() {
  replaying.Stop();
  timerView->OnStopAndHideUI();
  HideScreen({this, &DuelUIManager::OnSkipReplay});
}

void DuelUIManager::OnSkipReplay() {
  ButtonOf(ButtonEnum::Button_Exit).Interactable = false;
  isOver = true;
}

void DuelUIManager::Dress(Side& side, Object& face, const AvatarLook& look,
                          const std::vector<std::string>& partnerKeys) {
  side.Figure->Picture = SkinInfoSystem::PictureOf(look.SkinItemKey, look.WeaponItemKey);
  side.Weapon = look.WeaponItemKey;
  side.Damage = 0;
  Kit::Fill(face, Kit::ItemOf(look.SkinItemKey));
  for (size_t i = 0; i < side.Friends.size(); ++i) {
    const bool isThere = i < partnerKeys.size();
    side.Friends[i]->SetActive(isThere);
    if (isThere) side.Friends[i]->Get<FighterView>()->Picture = PartnerInfoSystem::GetFigure(partnerKeys[i]);
  }
}

Routine DuelUIManager::Play() {
  const std::optional<ArenaDuel>& last = EventArenaManager::GetInstance().LastDuel;
  if (!last) throw std::logic_error("no duel has been judged");
  const ArenaDuel duel = *last;
  isOver = false;

  const UserInfoData& user = GetData::UserInfo();
  Dress(mine, ObjectOf(GetObjectEnum::Get_Face_Player),
        {SkinInfoSystem::GetEquipSkinItemKey(), SkinInfoSystem::GetEquipWeaponItemKey()},
        PartnerInventoryRecordSystem::GetEquipPartnerKeyList());
  Dress(other, ObjectOf(GetObjectEnum::Get_Face_Other), duel.Opponent.Look, duel.Opponent.PartnerKeys);
  mine.Speed = DuelFighter::OfOwner().Stats.AttackSpeed;
  other.Speed = DuelFighter::Of(duel.Opponent.Combat).Stats.AttackSpeed;
  TextOf(TextEnum::Set_Player_Nickname).SetText(AsWritten(user.DisplayNickname));
  TextOf(TextEnum::Set_Other_Nickname).SetText(AsWritten(duel.Opponent.DisplayName));
  ShowClass(ImageOf(ImageEnum::Set_Player_Class), ClassChallengeCheckSystem::GetClassChallengeLevel());
  ShowClass(ImageOf(ImageEnum::Set_Other_Class), duel.Opponent.ClassLevel);
  ButtonOf(ButtonEnum::Button_Exit).GetObject().SetActive(true);
  ButtonOf(ButtonEnum::Button_Exit).Interactable = true;
  ShowNight(nullptr);
  ShowShares(0);
  SoundManager::GetInstance().PlaySys->OnBGMPlayLoop(PlayedMode().Music, 1);
  ShowScreen({this, &DuelUIManager::OnSkipReplay});

  StageNewBattleTimerSystem& timer = *StageManager::GetInstance().NewBattleTimerSys;
  timer.OnSTopTimerCountDown();
  timer.OnSetTimerAndOverAction(EventSTO::GetInstance().EventArenaSetting.Battle_Time,
                                {this, &DuelUIManager::OnSkipReplay});
  timerView->OnStartAndShowUI();
  co_await Seconds(CurtainSeconds);
  co_await Enter();
  StageBattleStartSystem::OnBattleStart();
  timer.OnStartTimerCountDown();
  replaying = Replay(&duel.Result);
  replaying.TieTo(GetObject());
  co_await Until([this] { return isOver; });

  replaying.Stop();
  timer.OnSTopTimerCountDown();
  StageBattleStartSystem::OnBattleStop();
  mine.Damage = duel.Result.TotalDamageMine;
  other.Damage = duel.Result.TotalDamageOpponent;
  ShowShares(0.3);
  timerView->OnStopAndHideUI();
  ButtonOf(ButtonEnum::Button_Exit).GetObject().SetActive(false);
  const Side* winner = duel.Result.IsWin ? &mine : &other;
  ShowNight(winner);
  Cheer(winner).TieTo(GetObject());
  const bool isForFun = !duel.TownKey.empty();
  if (isForFun) WorldEffectUIMgr->OnOpenArenaWindowUI(duel.Result.IsWin, GetWord::Key("Lang_Traveller_UI_Button_Duel"));
  if (!isForFun) WorldEffectUIMgr->OnOpenArenaWindowUI(duel.Result.IsWin, duel.Score, duel.ScoreDelta);
  Alert::ItemGet::ToastList(duel.Gift);
  co_await Until([] { return !WorldEffectUIMgr->IsArenaResultWindowActive(); });
  BlackWallUIMgr->OnOpenFadeInOutBlackWallTween(0.5, 0.5, 0.5);
  co_await Seconds(0.5);
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld, duel.TownKey);
  if (!isForFun && ArenaContest.IsOn()) EventArenaUIMgr->OnOpenUI();
}

// Both heroes come in from the edges.
Routine DuelUIManager::Enter() {
  for (const Side* side : {&mine, &other}) {
    Tween::KillAll(*side->Body);
    UIRect::Of(*side->Body)->Offset.X = side->SideOfRing * WayOutside;
    Tween::Offset(*side->Body, {}, EnterSeconds).OnRealTime(false);
    side->Clips->Speed = 1;
    side->Clips->SetTrigger("OnMove");
  }
  co_await Seconds(EnterSeconds);
  for (const Side* side : {&mine, &other}) side->Clips->SetTrigger("OnIdle");
}

// Night falls: the light stays with the winner, and whoever has lost nods off. Without a winner it is day again.
void DuelUIManager::ShowNight(const Side* winner) {
  using enum GetObjectEnum;
  constexpr double seconds = 0.4;
  const auto show = [this](GetObjectEnum part, bool isShown) {
    Object& object = ObjectOf(part);
    object.SetActive(isShown);
    Tween::KillAll(object);
    UIRect::Of(object)->Alpha = 0;
    if (isShown) Tween::Alpha(object, 1, seconds);
  };
  show(Get_Dusk, winner);
  show(Get_Light_Player, winner == &mine);
  show(Get_Light_Other, winner == &other);
  show(Get_Snore_Player, winner == &other);
  show(Get_Snore_Other, winner == &mine);
  for (const Side* side : {&mine, &other}) {
    const bool hasLost = winner && side != winner;
    side->Clips->SetTrigger(hasLost ? "OnSleep" : "OnIdle");
    side->Figure->IsAsleep = hasLost;
    for (Object* fan : side->Friends) fan->Get<FighterView>()->IsAsleep = hasLost;
  }
}

// The winner hops, and his friends after him, until all go home.
Routine DuelUIManager::Cheer(const Side* winner) {
  for (;;) {
    Hop(*winner->Body, 50, 0.18);
    for (Object* fan : winner->Friends) {
      co_await RealSeconds(0.08);
      Hop(*fan, 24);
    }
    co_await RealSeconds(0.3);
  }
}

// Both timelines as one; of two hits at the same moment the player's own comes first.
Routine DuelUIManager::Replay(const EventArenaDuelJudgeResult* duel) {
  const double begin = Time.Game;
  auto own = duel->HitTimelineMine.begin(), rival = duel->HitTimelineOpponent.begin();
  const auto ownEnd = duel->HitTimelineMine.end(), rivalEnd = duel->HitTimelineOpponent.end();
  while (own != ownEnd || rival != rivalEnd) {
    const bool isOwn = rival == rivalEnd || (own != ownEnd && own->TimeSeconds <= rival->TimeSeconds);
    const Hit& hit = isOwn ? *own++ : *rival++;
    const double wait = begin + hit.TimeSeconds - Time.Game;
    if (wait > 0) co_await Seconds(wait);
    Side &striker = isOwn ? mine : other, &struck = isOwn ? other : mine;
    Strike(&striker, &struck, hit).TieTo(GetObject());
  }
}

Routine DuelUIManager::Strike(Side* striker, Side* struck, Hit hit) {
  const double speed = std::max(striker->Speed, 1.f);
  if (striker == &other) co_await Seconds(0.5 / speed);  // else two who are as fast would always strike at once
  if (isOver) co_return;  // by then he may sleep
  striker->Clips->Speed = static_cast<float>(speed);
  striker->Clips->SetTrigger(hit.IsSkill() ? "OnSkillMagic" : "OnAttack");
  const SkillScript* skill = hit.IsSkill() ? ScriptOf(hit.SkillKey) : nullptr;
  if (!skill) {
    SoundManager::GetInstance().BattleEffectPlaySys->OnStrokePlay(BlowSystem::SoundOf(striker->Weapon));
    if (GetDataRealTime.IsShowEffect) striker->Swing->Play();
  }
  co_await Seconds((skill ? HandsSeconds : BladeSeconds) / speed);

  if (skill) PlaySound(skill->Sounds.front().Key);
  if (skill && !skill->Bullet.empty()) {
    Object& bullet = *struck->Bullet;
    bullet.Get<Image>()->SetPicture(skill->Bullet);
    bullet.SetActive(true);
    Tween::KillAll(bullet);
    UIRect::Of(bullet)->Offset.X = striker->SideOfRing * BulletWay;
    Tween::Offset(bullet, {struck->SideOfRing * BulletWay, 0}, BulletSeconds).SetEase(Ease::Linear).OnRealTime(false);
    co_await Seconds(BulletSeconds);
    bullet.SetActive(false);
  }
  if (isOver) co_return;
  if (GetDataRealTime.IsShowEffect) {
    if (skill) struck->Skill->SetEffect(skill->Effect);
    (skill ? struck->Skill : struck->Blow)->Play();
    if (!skill) struck->Sparks->Play();
  }
  struck->Figure->Strike();
  if (GetDataRealTime.IsShowDamage) ShowNumber(*struck->Numbers, hit);
  if (IsCritical(hit.AttackType)) std::ranges::for_each(striker->Friends, [](Object* fan) { Hop(*fan); });
  striker->Damage += hit.Damage;
  ShowShares(0.1);
}

// The number leaps out of the hit, rises and fades; the next of its kind takes its place.
void DuelUIManager::ShowNumber(Object& numbers, const Hit& hit) {
  Object& number = *numbers.Find("Set_" + std::string(NameOf(hit.AttackType)));
  number.Get<Text>()->SetText(DamageUIManager::Short(hit.Damage));
  Tween::KillAll(number);
  number.SetActive(true);
  number.LocalScale = {1.5f, 1.5f, 1};
  UIRect::Of(number)->Offset.Y = 0;
  UIRect::Of(number)->Alpha = 1;
  Tween::Scale(number, 1, 0.12);
  Tween::Offset(number, {0, -90}, 0.8);
  Tween::Alpha(number, 0, 0.3).SetDelay(0.5);
}

// What was just lost stays white for a moment.
void DuelUIManager::ShowShares(double seconds) {
  constexpr double later = 0.4;
  const double all = mine.Damage + other.Damage;
  const double share = all > 0 ? mine.Damage / all : 0.5;
  TextOf(TextEnum::Set_Player_Damage).SetText(GetWord::ShortNumber(mine.Damage));
  TextOf(TextEnum::Set_Other_Damage).SetText(GetWord::ShortNumber(other.Damage));
  const auto slide = [share](Image& bar, double duration) {
    Tween::KillAll(bar.GetObject());
    Tween::Value(bar.GetObject(), bar.Fill, share, duration,
                 [&bar](double now) { bar.Fill = static_cast<float>(now); });
  };
  slide(ImageOf(ImageEnum::Set_Player_Damage_Slider), seconds);
  slide(ImageOf(ImageEnum::Set_Player_Damage_Slider_White), seconds > 0 ? seconds + later : 0);
}

}  // namespace Tovalen
