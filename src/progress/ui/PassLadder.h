// A pass as a ladder of light that has grown as far as the player came: what everybody gets on its left, the bonus on its
// right. It fills a <list template="PassLadderRow" cell="168"/>.
//
//   ladder.Make(SlotContentOf(SlotContentEnum::Slot_Content_Pass_List), [this](const std::string& step, size_t column) {
//     if (Claim::Run(track, step, column)) OnRefreshUI();
//   });
//   ladder.Show(track, GetWord::Key("Lang_Game_Pass_UI_Notice"));
//   ladder.ScrollToNext();  // when it opens
#pragma once

#include "common/ui/SlotList.h"
#include "engine/LiveText.h"
#include "progress/Claim.h"

namespace Tovalen {

class PassLadder {
 public:
  enum Column : uint8_t { Free, Bonus };  // of the track
  using Press = std::function<void(const std::string& stepKey, size_t column)>;

  void Make(Object& list, Press onClaim);
  // Changes only what isn't as it was. The notice ends the list.
  void Show(ClaimTrack track, const LiveText& notice);
  // What is special sparkles.
  void Show(ClaimTrack track, const LiveText& notice, std::function<bool(const ClaimStep&)> isSpecial);
  void DropLocks();  // the pass was just bought
  void ScrollToNext();  // the first reward to claim, else the first step that wasn't reached

 private:
  struct Row {
    ClaimStep Step;  // without a key: the notice
    std::array<ClaimState, 2> States{};
    bool IsReached = false, IsNextReached = false;
    bool IsNext = false;  // the first one that wasn't reached, which is seen in full light
    bool operator==(const Row& other) const;
  };
  void Fill(UIBase& slot, const Row& row);
  void FillSide(Object& slot, const Row& row, Column column) const;

  ClaimTrack track;
  std::function<bool(const ClaimStep&)> isSpecial;
  LiveText notice;
  ScrollList* list = nullptr;
  SlotList<UIBase, Row> rows;
};

}  // namespace Tovalen
