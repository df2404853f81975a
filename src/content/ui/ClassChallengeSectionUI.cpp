#include "content/ui/ClassChallengeSectionUI.h"

#include "common/ui/GetScrollRect.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/AbilitySTO.h"
#include "engine/loop/Routine.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "monster/MonsterInfo.h"
#include "progress/MenuEntries.h"
#include "skin/ui/SkinView.h"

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
  const bool isWon = Check::IsClear(classKey), isLater = !isWon && !Check::IsPossiblePlay(classKey);
  constexpr Color dull{140, 140, 160}, full;
  ButtonOf(ButtonEnum::Button_Selected).SetStyle(isWon ? "class-won" : isLater ? "class-later" : "class-next");
  ImageOf(ImageEnum::Set_Class_Icon).Tint = isLater ? dull : full;
  ObjectOf(GetObjectEnum::Get_Lock).SetActive(isLater);
  ObjectOf(GetObjectEnum::Get_Clear_Layer).SetActive(isWon);
  ObjectOf(GetObjectEnum::Get_Selected_Layer).SetActive(classKey == selectedKey);
}

void ClassChallengeSectionUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ClassChallengeSectionUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Challenge).Click.Add({this, [this] {
                                                      ClassChallengePlaySystem::OnStart(selectedClassKey);
                                                    }});
  classes.Make(
      "ClassChallengeSectionSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Class_Challenge),
      [this](ClassChallengeSectionSlotUIEntity& slot) {
        slot.ButtonOf(ClassChallengeSectionSlotUIEntity::ButtonEnum::Button_Selected).Click.Add({&slot, [this, &slot] {
                                                                                                   selectedClassKey =
                                                                                                       slot.ClassKey;
                                                                                                   OnRefreshUi();
                                                                                                 }});
      },
      [this](ClassChallengeSectionSlotUIEntity& slot, const std::string& key) {
        slot.OnUpdateUI(key, selectedClassKey);
      });
  constexpr float rewardSize = 114;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), rewardSize);
  ContentInventoryUIManager::SayOf("Content_Class_Challenge", &NextClass);
}

void ClassChallengeSectionUIManager::OnOpenUI() {
  if (!MenuEntrySystem::LockOf("Class_Challenge").IsOpenOrTell()) return;
  selectedClassKey = Info::GetPossiblePlayClassKeyOrFirstKey();
  OnRefreshUi();
  ShowScreen({this, &ClassChallengeSectionUIManager::OnCloseUI});
  const auto slot = std::ranges::find(classes.Slots(), selectedClassKey, &ClassChallengeSectionSlotUIEntity::ClassKey);
  if (slot != classes.Slots().end()) {
    GetScrollRect::ScrollToCentering(*ObjectOf(GetObjectEnum::Get_Class_Challenge_Scroll_View).Get<ScrollView>(),
                                     (*slot)->GetObject());
  }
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
  ButtonOf(ButtonEnum::Button_Challenge).Interactable = Check::IsPossiblePlay(selectedClassKey);
}

}  // namespace Tovalen
