// Short notices that the operators send to all who play on a server. They run at the foot of the screen, above
// all that is open; a new document replaces what runs, and one without notices ends it.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "engine/loop/Routine.h"
#include "services/DocumentStore.h"

namespace Tovalen {

struct ServerNoticeRowData;

class ServerNoticeSystem {
 public:
  void OnStartListener();  // from now on, also after a failure

  // In the language of the game, or in English.
  static std::string TextOf(const ServerNoticeRowData& notice);

 private:
  void OnChange(const Answer<Document>& snapshot);

  DocumentListener listener;
  bool isListening = false;
};

class ServerNoticeSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Notice)
};

class ServerNoticeUIManager : public UIBase {
 public:
  WIDGETS(WindowEnum, Window_Show)
  WIDGETS(SlotContentEnum, Slot_Content_Notice)
  WIDGETS(GetObjectEnum, Get_Scroll_View)

  ServerNoticeSystem NoticeSys;

  void OnInit();
  void OnOpenUI();  // the notices of DataManager.serverNoticeContainer, from the first on
  void OnCloseUI();

 private:
  Routine Show();

  SlotList<ServerNoticeSlotUIEntity, ServerNoticeRowData> notices;
  Routine showing;
};

extern Screen<ServerNoticeUIManager> ServerNoticeUIMgr;

}  // namespace Tovalen
