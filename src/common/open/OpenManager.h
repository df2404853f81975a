// What the player may already use: menus, contents and skill slots open as the class level rises. Screens ask
// CheckOpen.
#pragma once

#include "data/tables/OpenSTO.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

// Compares the player's class level with the table.
class OpenCheckSystem {
 public:
  bool IsContentOpen(std::string_view openKey) const;  // a key without a row never opens
  int GetClassOpenConditionLevel(std::string_view openKey) const;
  bool IsSkillSlotOpen(int slotNum) const;  // from 0
};

class OpenInfoSystem {
 public:
  const OpenInfo* GetOpenInfo(std::string_view openKey) const;  // a key without a row is reported

  // What opens exactly at a class level, in the order of the table.
  std::vector<std::pair<std::string, OpenInfo>> GetTargetStageOpenInfoList(int classLevel) const;
};

class OpenManager : public Singleton<OpenManager> {
 public:
  void OnInit();
  bool IsDone = false;

  std::unique_ptr<OpenCheckSystem> CheckSys;
  std::unique_ptr<OpenInfoSystem> InfoSys;
};

}  // namespace Tovalen
