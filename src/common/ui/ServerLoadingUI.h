// Keeps the player from pressing anything while a feature waits for an answer of the servers. It stays until the last one
// that opened it has closed it.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Tween.h"

namespace Tovalen {

class ServerLoadingUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Loading_Text)
  WIDGETS(ImageEnum, Set_Loading_Icon)

  void OnInit() {}
  void OnOpenUI();
  void OnOpenUI(std::string_view message);
  void OnCloseUI();

 private:
  Tween turning;
  int openings = 0;
};

extern Screen<ServerLoadingUIManager> ServerLoadingUIMgr;

// Covers the game for as long as it lives, however a wait ends:
//
//   const ServerCover cover;
//   co_await ServerTitleNewsSystem::OnLoadWaitNews();
class ServerCover {
 public:
  ServerCover() { ServerLoadingUIMgr->OnOpenUI(); }
  explicit ServerCover(std::string_view message) { ServerLoadingUIMgr->OnOpenUI(message); }
  ~ServerCover() {
    if (ServerLoadingUIMgr) ServerLoadingUIMgr->OnCloseUI();
  }
  ServerCover(const ServerCover&) = delete;
  ServerCover& operator=(const ServerCover&) = delete;
};

}  // namespace Tovalen
