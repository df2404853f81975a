#include "core/boot/Boot.h"

#include "core/GetDataRealTime.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

void StartGame(const GameStart&) {
  Object& title = LoadScreen("TitleUI", Scenes::Get().Current());
  title.Find("Set_Title")->Get<Text>()->SetText("Tovalen");
  title.Find("Set_Start")->Get<Text>()->SetText("Start");
  title.Find("Set_Version")->Get<Text>()->SetText("v." TOVALEN_VERSION);
}

void EndGame() {
  FrameLoop::Get().Clear();
  ScreenInput::Get().Clear();
  GetDataRealTime = {};
}

}  // namespace Tovalen
