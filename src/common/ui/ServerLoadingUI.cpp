#include "common/ui/ServerLoadingUI.h"

#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<ServerLoadingUIManager> ServerLoadingUIMgr{"ServerLoadingUI"};

void ServerLoadingUIManager::OnOpenUI() {
  OnOpenUI(GetWord::Key("Lang_Default_Server_Loading"));
}

void ServerLoadingUIManager::OnOpenUI(std::string_view message) {
  ++openings;
  Object& icon = ImageOf(ImageEnum::Set_Loading_Icon).GetObject();
  turning.Kill();
  icon.LocalTurn = 0;
  turning = Tween::Turn(icon, 360, 4).SetEase(Ease::Linear).SetLoops(-1);
  TextOf(TextEnum::Set_Loading_Text).SetText(message);
  GetObject().SetActive(true);
}

void ServerLoadingUIManager::OnCloseUI() {
  openings = std::max(openings - 1, 0);
  if (openings > 0) return;
  turning.Kill();
  GetObject().SetActive(false);
}

}  // namespace Tovalen
