#include "content/ui/ClassChallengeSectionUI.h"

#include "common/open/Lock.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/GetScrollRect.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/AbilitySTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "monster/MonsterInfo.h"
#include "progress/MenuEntries.h"
#include "skin/ui/SkinView.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

Screen<ClassChallengeSectionUIManager> ClassChallengeSectionUIMgr{"ClassChallengeSectionUI"};

using Check = ClassChallengeCheckSystem;
using Info = ClassChallengeInfoSystem;

namespace {

std::string NextClass() {
  const std::string key = Info::GetPossiblePlayClassKeyOrFirstKey();
  if (!Check::IsPossiblePlay(key)) return "";
  const ClassChallengeInfo& info = *Info::GetClassInfo(key);
  return "<picture=" + info.Class_Icon_Address + "> " + GetWord::Key(info.Name_Language_Key);
}

}  // namespace

void ClassChallengeSectionSlotUIEntity::OnUpdateUI(const std::string& classKey, std::string_view selectedKey) {
  const ClassChallengeInfo& info = *Info::GetClassInfo(classKey);
  ClassKey = classKey;
  ImageOf(ImageEnum::Set_Class_Icon).SetPicture(info.Class_Icon_Address);
  TextOf(TextEnum::Set_Class_Title).SetText(GetWord::Key(info.Name_Language_Key));
  TextOf(TextEnum::Set_Lock_Condition).SetText(std::to_string(info.Class_Level));  // what padlocks elsewhere ask for
  const bool isWon = Check::IsClear(classKey), isLater = !isWon && !Check::IsPossiblePlay(classKey);
  constexpr Color dull{140, 140, 160}, full;
  ButtonOf(ButtonEnum::Button_Selected).SetStyle(isWon ? "class-won" : isLater ? "class-later" : "class-next");
  ImageOf(ImageEnum::Set_Class_Icon).Tint = isLater ? dull : full;
  ObjectOf(GetObjectEnum::Get_Lock).SetActive(isLater);
  ObjectOf(GetObjectEnum::Get_Clear_Layer).SetActive(isWon);
  ObjectOf(GetObjectEnum::Get_Selected_Layer).SetActive(classKey == selectedKey);
}

void ClassChallengeSectionUIManager::OnGameStart() {
  ContentInventoryUIManager::SayOf("Content_Class_Challenge", &NextClass);
}

void ClassChallengeSectionUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ClassChallengeSectionUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Challenge).Click.Add({this, &ClassChallengeSectionUIManager::OnChallengeButton});
  classes.Make(
      "ClassChallengeSectionSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Class_Challenge),
      [this](ClassChallengeSectionSlotUIEntity& slot) {
        slot.ButtonOf(ClassChallengeSectionSlotUIEntity::ButtonEnum::Button_Selected).Click.Add(&slot, [this, &slot] {
          selectedClassKey = slot.ClassKey;
          OnRefreshUi();
        });
      },
      [this](ClassChallengeSectionSlotUIEntity& slot, const std::string& key) {
        slot.OnUpdateUI(key, selectedClassKey);
      });
  constexpr float rewardSize = 100;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), rewardSize);
}

void ClassChallengeSectionUIManager::OnOpenUI() {
  if (!MenuEntrySystem::LockOf("Class_Challenge").IsOpenOrTell()) return;
  selectedClassKey = Info::GetPossiblePlayClassKeyOrFirstKey();
  OnRefreshUi();
  ShowScreen({this, &ClassChallengeSectionUIManager::OnCloseUI});
  Stamp();
  const int level = Check::GetClassChallengeLevel(), last = std::exchange(shownLevel, level);
  const bool isNew = last >= 0 && last < level;
  ShowOwnBadge(isNew ? last : level);
  if (isNew) HangBadge(level).TieTo(GetObject());
  const auto slot = std::ranges::find(classes.Slots(), selectedClassKey, &ClassChallengeSectionSlotUIEntity::ClassKey);
  if (slot != classes.Slots().end()) {
    GetScrollRect::ScrollToCentering(*ObjectOf(GetObjectEnum::Get_Class_Challenge_Scroll_View).Get<ScrollView>(),
                                     (*slot)->GetObject());
  }
}

// The lord greets whoever enters: the floor shakes, and the hero with it.
void ClassChallengeSectionUIManager::Stamp() {
  constexpr float lift = 70, hop = 24;
  constexpr double seconds = 0.5, lands = 0.6;  // its share of the time
  Tween::KillAll(GetObject());
  Tween::Value(GetObject(), 0, 1, seconds, [this](double way) {
    const auto arc = [](double share) { return static_cast<float>(std::sin(std::min(share, 1.0) * std::numbers::pi)); };
    ObjectOf(GetObjectEnum::Get_Lord).LocalPosition = {0, -lift * arc(way / lands), 0};
    ObjectOf(GetObjectEnum::Get_Hero).LocalPosition = {0, -hop * arc(std::max(0.0, way - lands) / (1 - lands)), 0};
  }).SetEase(Ease::Linear);
}

void ClassChallengeSectionUIManager::ShowOwnBadge(int classLevel) {
  const std::string badge = Info::GetClassIconSprite(classLevel);
  ImageOf(ImageEnum::Set_Own_Badge).SetPicture(badge.empty() ? "⚜️" : badge);
}

// Once it was told, the badge of a class that was won flies onto the hero's banner.
Routine ClassChallengeSectionUIManager::HangBadge(int classLevel) {
  co_await Until([] { return !BlackWallUIMgr.IsOpen(); });
  co_await NextFrame{};
  co_await Until([] { return !WorldEffectUIMgr.IsOpen(); });
  ShowOwnBadge(classLevel);
  constexpr float acrossX = 430, acrossY = 310, size = 3.2f;  // from where it was told
  constexpr double seconds = 0.5;
  Object& badge = ImageOf(ImageEnum::Set_Own_Badge).GetObject();
  Tween::KillAll(badge);
  Tween::Value(badge, 1, 0, seconds, [&badge](double left) {
    const auto way = static_cast<float>(left);
    badge.LocalPosition = {acrossX * way, acrossY * way, 0};
    badge.LocalScale = {1 + (size - 1) * way, 1 + (size - 1) * way, 1};
  }).SetEase(Ease::InQuad);
}

// A class that was won gives way to the next one, unless all of them were.
void ClassChallengeSectionUIManager::OnRefreshUi() {
  if (Check::IsClear(selectedClassKey)) selectedClassKey = Info::GetPossiblePlayClassKeyOrFirstKey();
  const ClassChallengeInfo& info = *Info::GetClassInfo(selectedClassKey);
  ImageOf(ImageEnum::Set_Class_Challenge_Badge).SetPicture(info.Class_Icon_Address);
  ImageOf(ImageEnum::Set_Badge).SetPicture(info.Class_Icon_Address);
  ObjectOf(GetObjectEnum::Get_Lord).Get<FighterView>()->Picture =
      MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(info.Boss_Spawn_Key);
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Hero), "");
  TextOf(TextEnum::Set_Class_Name).SetText(GetWord::Key(info.Name_Language_Key));
  TextOf(TextEnum::Set_Stat_Effect).SetText(Info::GetClassStatString(selectedClassKey));
  TextOf(TextEnum::Set_Boss).SetText(MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(info.Boss_Spawn_Key));
  rewards.Show(Info::GetRewardItemList(selectedClassKey), Check::IsClear(selectedClassKey));
  classes.Show(AbilitySTO::GetInstance().ClassChallengeInfoDic.Keys());
  Button& challenge = ButtonOf(ButtonEnum::Button_Challenge);
  challenge.Interactable = !Check::IsClear(selectedClassKey);
  challenge.SetStyle(Check::IsPossiblePlay(selectedClassKey) ? "gold" : "off");
}

// One class comes after the other.
void ClassChallengeSectionUIManager::OnChallengeButton() {
  if (!Lock{.Class = Info::GetClassInfo(selectedClassKey)->Class_Level - 1}.IsOpenOrTell()) return;
  if (Check::IsPossiblePlay(selectedClassKey)) StageClassChallengePlaySystem::OnStart(selectedClassKey);
}

}  // namespace Tovalen
