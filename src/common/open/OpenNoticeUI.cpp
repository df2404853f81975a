#include "common/open/OpenNoticeUI.h"

#include "common/open/OpenManager.h"
#include "common/sound/SoundManager.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<OpenNoticeUIManager> OpenNoticeUIMgr{"OpenNoticeUI"};

namespace {
constexpr double SecondsBefore = 2;  // the victory that opened it has its own moment
constexpr double SecondsEach = 3;
}  // namespace

void OpenNoticeUIManager::OnOpenUI(const std::string& openKey) {
  waiting.push_back(openKey);
  if (!showing.IsRunning()) showing = ShowAll();
}

Routine OpenNoticeUIManager::ShowAll() {
  co_await RealSeconds(SecondsBefore);
  GetObject().SetActive(true);
  while (!waiting.empty()) {
    const std::string openKey = waiting.front();
    waiting.pop_front();
    TextOf(TextEnum::Set_Notice).SetText(GetWord::Key(OpenInfoSystem::GetOpenInfo(openKey)->Name_Language_Key));
    SoundManager::GetInstance().PlaySys->OnEffectSoundPlay("Sound_Unlock");
    if (PointThere) PointThere(openKey);
    co_await RealSeconds(SecondsEach);
  }
  OnCloseUI();
}

}  // namespace Tovalen
