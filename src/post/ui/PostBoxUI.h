// The mailbox: letters that wait, what they bring, and one button for all.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/records/PostRecords.h"
#include "engine/loop/Tween.h"

namespace Tovalen {

// The letters that can be opened; those that pay for a film come first.
class PostBoxUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_All_Claim)
  WIDGETS(SlotContentEnum, Slot_Content_Post_List)
  WIDGETS(GetObjectEnum, Get_Empty, Get_Letters, Get_Full_Box, Get_Empty_Box)
  WIDGETS(WindowEnum, Window_Main)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

 private:
  struct LetterSlot : UIBase {
    WIDGETS(ButtonEnum, Claim_Button)

    PostboxPostRowData Post;
  };

  void OnRefreshUI();  // each second: letters come and end while it is open
  static void Fill(LetterSlot& slot, const PostboxPostRowData& post);
  void OnClaim(LetterSlot& slot);
  void OnFold(LetterSlot& slot);
  void OnAllClaim();

  SlotList<LetterSlot, PostboxPostRowData> letters;
  Tween arrival;
};

extern Screen<PostBoxUIManager> PostBoxUIMgr;

}  // namespace Tovalen
