#include "common/open/OpenInfo.h"

#include "common/CustomLog.h"
#include "common/RowOf.h"
#include "common/open/OpenNoticeUI.h"
#include "common/ui/AlarmManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"

namespace Tovalen {

bool OpenCheckSystem::IsContentOpen(std::string_view openKey) {
  const OpenInfo* info = OpenInfoSystem::GetOpenInfo(openKey);
  return info && GetData::PlayerContentData().ClassChallengeLevel >= info->Open_Class_Level_Condition;
}

int OpenCheckSystem::GetClassOpenConditionLevel(std::string_view openKey) {
  if (const OpenInfo* info = OpenSTO::GetInstance().InfoDic.Find(openKey)) return info->Open_Class_Level_Condition;
  CustomLog::ErrorStop("GetStageOpenConditionLevel > " + std::string(openKey));
  return 1'000'000'000;
}

bool OpenCheckSystem::IsSkillSlotOpen(int slotNum) {
  constexpr std::string_view keys[] = {"Skill_Slot_Open_00", "Skill_Slot_Open_01", "Skill_Slot_Open_02",
                                       "Skill_Slot_Open_03", "Skill_Slot_Open_04", "Skill_Slot_Open_05"};
  return slotNum >= 0 && slotNum < std::ssize(keys) && IsContentOpen(keys[slotNum]);
}

const OpenInfo* OpenInfoSystem::GetOpenInfo(std::string_view openKey) {
  return FindRow(OpenSTO::GetInstance().InfoDic, openKey, "GetOpenInfo Error : ");
}

std::vector<std::pair<std::string, OpenInfo>> OpenInfoSystem::GetTargetStageOpenInfoList(int classLevel) {
  std::vector<std::pair<std::string, OpenInfo>> opened;
  for (const auto& [key, info] : OpenSTO::GetInstance().InfoDic) {
    if (info.Open_Class_Level_Condition == classLevel) opened.emplace_back(key, info);
  }
  return opened;
}

void OpenClassLevelCheckSystem::OnCheckStart() {
  const int level = GetData::PlayerContentData().ClassChallengeLevel;
  for (const auto& [key, info] : OpenInfoSystem::GetTargetStageOpenInfoList(level)) {
    if (!info.Name_Language_Key.empty()) OpenNoticeUIMgr->OnOpenUI(GetWord::Key(info.Name_Language_Key));
  }
  AlarmManager::OnTellAgain();  // menus that were seen have more in them
}

}  // namespace Tovalen
