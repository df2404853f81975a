#include "arena/Arena.h"
#include "common/GetDateTime.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/records/CompetitionRecords.h"
#include "engine/AsWritten.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {
namespace {

constexpr Color Won{0x9d, 0xf5, 0x6e}, Lost{0xff, 0x9a, 0x86};

class ArenaLogRow : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Date, Set_Name, Set_Result, Set_Score)
  WIDGETS(GetObjectEnum, Get_Portrait)
};

// The duels that the player has had this season, the last one first.
class ArenaLogUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close)
  WIDGETS(SlotContentEnum, Slot_Content_List)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Empty)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI() { HidePopup({this, &ArenaLogUIManager::OnCloseUI}); }

 private:
  SlotList<ArenaLogRow, EventArenaBattleLogEntry> rows;
};

Screen<ArenaLogUIManager> ArenaLogUIMgr{"ArenaLogUI"};

void FillRow(ArenaLogRow& slot, const EventArenaBattleLogEntry& duel) {
  const DateTime day = GetDateTime::GetDateIntToDateTime(duel.DateInt);
  Kit::Fill(slot.ObjectOf(ArenaLogRow::GetObjectEnum::Get_Portrait), Kit::ItemOf(duel.OpponentSkinKey));
  slot.TextOf(ArenaLogRow::TextEnum::Set_Name).SetText(AsWritten(duel.OpponentName));
  slot.TextOf(ArenaLogRow::TextEnum::Set_Date).SetText(day.Format("MM/dd"));
  slot.TextOf(ArenaLogRow::TextEnum::Set_Result)
      .SetText(GetWord::Key(duel.IsWin ? "Lang_World_Effect_UI_Arena_Victory" : "Lang_World_Effect_UI_Arena_Lose"));
  slot.TextOf(ArenaLogRow::TextEnum::Set_Score)
      .SetText((duel.ScoreDelta > 0 ? "+" : "") + std::to_string(duel.ScoreDelta));
  slot.TextOf(ArenaLogRow::TextEnum::Set_Score).SetColor(duel.IsWin ? Won : Lost);
}

void ArenaLogUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ArenaLogUIManager::OnCloseUI});
  rows.Make("ArenaLogRow", SlotContentOf(SlotContentEnum::Slot_Content_List), {}, &FillRow);
}

void ArenaLogUIManager::OnOpenUI() {
  const std::span<const EventArenaBattleLogEntry> all = EventArenaRecordSystem::GetDuels();
  std::vector<EventArenaBattleLogEntry> duels(all.rbegin(), all.rend());
  std::erase_if(duels, [](const auto& duel) { return duel.OpponentName.empty(); });  // older saves don't know it
  rows.Show(duels);
  ObjectOf(GetObjectEnum::Get_Empty).SetActive(duels.empty());
  ShowPopup({this, &ArenaLogUIManager::OnCloseUI});
}

}  // namespace
}  // namespace Tovalen
