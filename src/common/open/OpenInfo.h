// What the player may already use: menus, contents and skill slots open as the class level rises. Screens ask CheckOpen.
#pragma once

#include "data/tables/OpenSTO.h"

namespace Tovalen {

// Compares the player's class level with the table.
class OpenCheckSystem {
 public:
  static bool IsContentOpen(std::string_view openKey);  // a key without a row is reported, and never opens
  static int GetClassOpenConditionLevel(std::string_view openKey);
  static bool IsSkillSlotOpen(int slotNum);  // from 0
};

class OpenInfoSystem {
 public:
  static const OpenInfo* GetOpenInfo(std::string_view openKey);  // a key without a row is reported

  // What opens exactly at a class level, in the order of the table.
  static std::vector<std::pair<std::string, OpenInfo>> GetTargetStageOpenInfoList(int classLevel);
};

struct OpenClassLevelCheckSystem {
  static void OnCheckStart();  // the class has risen: tells what that opens
};

}  // namespace Tovalen
