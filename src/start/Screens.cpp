#include "start/Screens.h"

#include "ad/ui/AdFilmUI.h"
#include "buff/ui/BlessingBuffInventoryUI.h"
#include "buff/ui/BlessingVipUI.h"
#include "common/open/OpenNoticeUI.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/ui/UIManager.h"
#include "content/ui/ClassChallengeSectionUI.h"
#include "content/ui/ContentDungeonUI.h"
#include "content/ui/ContentInventoryUI.h"
#include "content/ui/ContentStoryUI.h"
#include "content/ui/ContentTowerUI.h"
#include "content/ui/ContentWantedUI.h"
#include "content/ui/GeneralBossUI.h"
#include "content/ui/MissionQuestUI.h"
#include "content/ui/MonsterHuntUI.h"
#include "content/ui/MonthlyDungeonUI.h"
#include "dragon/ui/DragonEnchantUI.h"
#include "dragon/ui/DragonInventoryUI.h"
#include "equipment/ui/EquipEnchantUI.h"
#include "equipment/ui/EquipmentInventoryUI.h"
#include "event/ui/AttendanceDailyUI.h"
#include "event/ui/AttendanceHolidayUI.h"
#include "event/ui/AttendanceLoginDayUI.h"
#include "event/ui/AttendanceSevenDayUI.h"
#include "event/ui/EventInventoryUI.h"
#include "event/ui/HotTimeUI.h"
#include "event/ui/RotationAttendanceUI.h"
#include "gacha/ui/GachaInventoryUI.h"
#include "gacha/ui/GachaLevelRewardUI.h"
#include "gacha/ui/GachaUI.h"
#include "growth/ui/AbilityInventoryUI.h"
#include "growth/ui/CollectionSectionUI.h"
#include "growth/ui/HonorUI.h"
#include "growth/ui/StageCollectionListUI.h"
#include "guide/ui/DialogueGuideUI.h"
#include "guide/ui/GuidePointerUI.h"
#include "guide/ui/GuideQuestUI.h"
#include "idle/ui/IdleRewardUI.h"
#include "item/ui/ItemToasts.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "item/ui/Reveal.h"
#include "partner/ui/PartnerEnhanceUI.h"
#include "partner/ui/PartnerForgeUI.h"
#include "partner/ui/PartnerFormationUI.h"
#include "partner/ui/PartnerGearEnchantUI.h"
#include "partner/ui/PartnerGearEquipUI.h"
#include "partner/ui/PartnerInfoUI.h"
#include "partner/ui/PartnerRaceBuffUI.h"
#include "partner/ui/PartnerStarUI.h"
#include "partner/ui/PartnerSummonUI.h"
#include "partner/ui/PartnerUI.h"
#include "partner/ui/ToastGetPartnerPopupUI.h"
#include "quest/ui/QuestListUI.h"
#include "quest/ui/SevenDayQuestUI.h"
#include "shell/AppleShutdownUI.h"
#include "shell/GameSettingUI.h"
#include "shell/GoodsUI.h"
#include "shell/LanguageUI.h"
#include "shell/MenuScreens.h"
#include "shell/NewsPopupUI.h"
#include "shell/PlayToasts.h"
#include "shell/PlayerInfoUI.h"
#include "shell/PowerSaveModeUI.h"
#include "shell/TopInfoUI.h"
#include "skill/ui/ActiveSkillUI.h"
#include "skill/ui/SkillEnchantUI.h"
#include "skill/ui/SkillEquipUI.h"
#include "skill/ui/SkillInventorySectionUI.h"
#include "skill/ui/SkillUpgradeUI.h"
#include "skin/ui/SkinInventorySectionUI.h"
#include "skin/ui/SkinMakerUI.h"
#include "skin/ui/SkinPopupUI.h"
#include "stage/ui/BattleBarUI.h"
#include "stage/ui/PlayerDieUI.h"
#include "stage/ui/StageInfoUI.h"
#include "stage/ui/StageListUI.h"
#include "treasure/ui/TreasureBoxUI.h"
#include "world/ui/DamageUI.h"
#include "world/ui/TalkBoxUI.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

void MakeScreens() {
  // One line each, in order: branches that add some merge by themselves.
  // clang-format off
  AnyScreen* const all[] = {
      &AbilityInventoryUIMgr,
      &ActiveSkillUIMgr,
      &AdFilmUIMgr,
      &AppleShutdownUIMgr,
      &AttendanceDailyUIMgr,
      &AttendanceHolidayUIMgr,
      &AttendanceLoginDayUIMgr,
      &AttendanceSevenDayUIMgr,
      &BattleBarUIMgr,
      &BlackWallUIMgr,
      &BlessingBuffInventoryUIMgr,
      &BlessingVipUIMgr,
      &ClassChallengeSectionUIMgr,
      &CollectionSectionUIMgr,
      &ContentDungeonUIMgr,
      &ContentInventoryUIMgr,
      &ContentStoryUIMgr,
      &ContentTowerUIMgr,
      &ContentWantedUIMgr,
      &DamageUIMgr,
      &DialogueGuideUIMgr,
      &DragonEnchantUIMgr,
      &DragonInventoryUIMgr,
      &EquipEnchantUIMgr,
      &EquipmentInventoryUIMgr,
      &EventInventoryUIMgr,
      &GachaInventoryUIMgr,
      &GachaLevelRewardUIMgr,
      &GachaUIMgr,
      &GameSettingUIMgr,
      &GeneralBossUIMgr,
      &GlobalMenuUIMgr,
      &GoodsUIMgr,
      &GuidePointerUIMgr,
      &GuideQuestUIMgr,
      &HelpPopupUIMgr,
      &HonorUIMgr,
      &HotTimeUIMgr,
      &IdleRewardUIMgr,
      &ItemUseInfoPopupUIMgr,
      &LanguageUIMgr,
      &MainIconUIMgr,
      &MenuUIMgr,
      &MissionQuestUIMgr,
      &MonsterHuntUIMgr,
      &MonthlyDungeonUIMgr,
      &NewsPopupUIMgr,
      &OpenNoticeUIMgr,
      &PartnerEnhanceUIMgr,
      &PartnerForgeUIMgr,
      &PartnerFormationUIMgr,
      &PartnerGearEnchantUIMgr,
      &PartnerGearEquipUIMgr,
      &PartnerInfoUIMgr,
      &PartnerRaceBuffUIMgr,
      &PartnerStarUIMgr,
      &PartnerSummonUIMgr,
      &PartnerUIMgr,
      &PlayerDieUIMgr,
      &PlayerInfoUIMgr,
      &PowerSaveModeUIMgr,
      &QuestListUIMgr,
      &RevealUIMgr,
      &RotationAttendanceUIMgr,
      &ServerLoadingUIMgr,
      &SevenDayQuestUIMgr,
      &SkillEnchantUIMgr,
      &SkillEquipUIMgr,
      &SkillInventorySectionUIMgr,
      &SkillUpgradeUIMgr,
      &SkinInventorySectionUIMgr,
      &SkinMakerUIMgr,
      &SkinPopupUIMgr,
      &StageCollectionListUIMgr,
      &StageInfoUIMgr,
      &StageListUIMgr,
      &TalkBoxUIMgr,
      &ToastBattlePowerUIMgr,
      &ToastGetBestItemUIMgr,
      &ToastGetItemPopupUIMgr,
      &ToastGetItemUIMgr,
      &ToastGetPartnerPopupUIMgr,
      &ToastGuideUIMgr,
      &TopInfoUIMgr,
      &TreasureBoxUIMgr,
      &WorldEffectUIMgr,
  };
  // clang-format on
  for (AnyScreen* screen : all) UIManager::GetInstance().Make(*screen);
}

}  // namespace Tovalen
