#include "common/open/OpenNoticeUI.h"

#include "common/sound/PlaySound.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<OpenNoticeUIManager> OpenNoticeUIMgr{"OpenNoticeUI"};

namespace {
constexpr double SecondsBefore = 2;  // the victory that opened it has its own moment
constexpr double SecondsEach = 3;
}  // namespace

void OpenNoticeUIManager::OnOpenUI(const LiveText& name) {
  waiting.push_back(name);
  if (!showing.IsRunning()) showing = ShowAll();
}

Routine OpenNoticeUIManager::ShowAll() {
  co_await RealSeconds(SecondsBefore);
  GetObject().SetActive(true);
  while (!waiting.empty()) {
    TextOf(TextEnum::Set_Notice).SetText(waiting.front());
    waiting.pop_front();
    PlaySound("Sound_Unlock");
    co_await RealSeconds(SecondsEach);
  }
  OnCloseUI();
}

}  // namespace Tovalen
