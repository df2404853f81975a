#include "shell/PlayerInfoUI.h"

#include "common/items/GetSprite.h"
#include "common/open/OpenManager.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "data/tables/PlayerSTO.h"
#include "engine/AsWritten.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"
#include "shell/NicknameChangeUI.h"
#include "shell/TopInfoUI.h"
#include "stat/StatBattleData.h"
#include "stat/StatBattlePower.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {

Screen<PlayerInfoUIManager> PlayerInfoUIMgr{"PlayerInfoUI"};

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
  TextOf(TextEnum::Set_Class).SetText(OpenInfoSystem::GetClassName(GetData::PlayerContentData().ClassChallengeLevel));
  TextOf(TextEnum::Set_Battle_Power)
      .SetText(GetWord::ShortNumberBattlePower(StatBattlePowerSystem::GetNormalBattlePower()));
  ImageOf(ImageEnum::Set_Profile).SetPicture(TopInfoOnUIChangeSystem::GetProfile());

  const StatData total =
      StatStatDicRecordSystem::GetStatDicSumToNewStatData(PlayerCreateSystem::GetPlayerEntity().PlayerUseStatDic, true);
  Object& list = SlotContentOf(SlotContentEnum::Slot_Content_Stat_List);
  size_t row = 0;
  for (const auto& [key, info] : PlayerSTO::GetInstance().PlayerStatUiInfoDic) {
    if (list.ChildCount() == row) MakeSlot("StatRow", list);
    Kit::Fill(list.Child(row++),
              Kit::Stat{.Picture = GetSprite::StatIcon(info.Stat_Type),
                        .Name = GetWord::StatName(info.Stat_Type),
                        .Before = GetWord::UnitValue(info.Stat_Type, total.GetStatValue(info.Stat_Type))});
  }
}

}  // namespace Tovalen
