#include "shell/PlayerInfoUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/ClassChallenge.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "data/tables/PlayerSTO.h"
#include "engine/AsWritten.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"
#include "shell/NicknameChangeUI.h"
#include "skin/ui/SkinView.h"
#include "stat/StatBattleData.h"
#include "stat/StatBattlePower.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {

Screen<PlayerInfoUIManager> PlayerInfoUIMgr{"PlayerInfoUI"};

namespace {

// Each begins a group: those after it in the table add to it.
constexpr StatEnum GroupHeads[] = {StatEnum::AttackStat,         StatEnum::HpStat,
                                   StatEnum::AttackSpeedStat,    StatEnum::CriticalChancePerStat,
                                   StatEnum::SkillDamagePerStat, StatEnum::DecreaseMonsterHpPerStat,
                                   StatEnum::GetGoldPerStat};

Object& SlotAt(Object& parent, size_t index, std::string_view look) {
  return index < parent.ChildCount() ? parent.Child(index) : MakeSlot(look, parent);
}

void FillStat(Object& slot, StatEnum stat, const std::string& value) {
  slot.Find("Set_Name")->Get<Text>()->SetText(GetWord::StatName(stat));
  slot.Find("Set_Value")->Get<Text>()->SetText(value);
}

// What adds nothing yet steps back.
void FillPart(Object& slot, StatEnum stat, double amount) {
  constexpr float Faint = 0.45f;
  FillStat(slot, stat, GetWord::UnitValue(stat, amount));
  UIRect::Of(slot)->Alpha = amount > 0 ? 1 : Faint;
}

}  // namespace

void PlayerInfoUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &PlayerInfoUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Nickname_Change).Click.Add([] { NicknameChangeUIMgr->OnOpenUI(); });
  UpdateWhileShown(GetObject(), 1, {this, &PlayerInfoUIManager::OnRefreshUI});
}

void PlayerInfoUIManager::OnOpenUI() {
  ShowScreen({this, &PlayerInfoUIManager::OnCloseUI});
}

void PlayerInfoUIManager::OnRefreshUI() {
  TextOf(TextEnum::Set_Nickname).SetText(AsWritten(GetData::UserInfo().DisplayNickname));
  TextOf(TextEnum::Set_Level).SetText(GetWord::Key("Lang_Default_UI_Lv_Dot", {GetData::PlayerTitleData().Level.Get()}));
  const int playerClass = GetData::PlayerContentData().ClassChallengeLevel;
  TextOf(TextEnum::Set_Class).SetText(ClassChallengeInfoSystem::GetClassName(playerClass));
  const std::string badge = ClassChallengeInfoSystem::GetClassIconSprite(playerClass);
  ImageOf(ImageEnum::Set_Class_Icon).SetPicture(badge);
  ObjectOf(GetObjectEnum::Get_Class).SetActive(!badge.empty());
  TextOf(TextEnum::Set_Battle_Power)
      .SetText(GetWord::ShortNumberBattlePower(StatBattlePowerSystem::GetNormalBattlePower()));
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Hero), "");

  const StatData total =
      StatStatDicRecordSystem::GetStatDicSumToNewStatData(PlayerCreateSystem::GetPlayerEntity().PlayerUseStatDic, true);
  Object& list = SlotContentOf(SlotContentEnum::Slot_Content_Stat_List);
  size_t groups = 0, row = 0;
  for (const auto& [key, info] : PlayerSTO::GetInstance().PlayerStatUiInfoDic) {
    const StatEnum stat = info.Stat_Type;
    const double amount = total.GetStatValue(stat);
    if (groups == 0 || std::ranges::find(GroupHeads, stat) != std::end(GroupHeads)) {
      Object& head = SlotAt(list, groups++, "HeroStats");
      head.Find("Set_Icon")->Get<Image>()->SetPicture(GetSprite::StatIcon(stat));
      FillStat(head, stat, GetWord::UnitValue(stat, amount));
      row = 0;
    } else {
      FillPart(SlotAt(*list.Child(groups - 1).Find("Slot_Content_Stats"), row++, "HeroStat"), stat, amount);
    }
  }
}

}  // namespace Tovalen
