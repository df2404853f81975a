// From the start of the program to the play scene.
#pragma once

#include "engine/scene/Component.h"
#include "start/Boot.h"

namespace Tovalen {

class LoadingUIManager;
class MainUIManager;

// Shows the title, makes all managers, and takes the player through the checks, the sign-in and the choice of a server.
// Each step ends by itself or shows a notice with a button.
class StartScene : public Component {
 public:
  void OnStart() override { StartOrFail(Run()); }

 private:
  Routine Run();

  // The parts of the way, in their order.
  Routine CheckDevice();
  Routine SignIn();
  Routine AskHowToSignIn();
  Routine AskServers();
  Routine ChooseServer();
  Routine LoadPlayer();
  Routine EnterPlay();

  void ShowTitle();
  void ShowStep(std::string_view languageKey);

  MainUIManager* title = nullptr;
  LoadingUIManager* loading = nullptr;
};

}  // namespace Tovalen
