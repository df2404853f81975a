// Runs the game: in a window at its own pace, or without one as fast as the machine can.
#pragma once

#include "app/FrameWork.h"
#include "app/Options.h"

namespace Tovalen {

class SdlPainter;
class Window;

class App {
 public:
  explicit App(Options options);
  ~App();

  // Until the game or the player ends it.
  void Run();

  // --- What a script can do with it ---
  void Pass(double seconds);  // of frames, or of the clock alone while it is in the background
  void Leave();  // to the background: no frames run, the clock goes on
  void Return();
  bool IsAway() const { return isAway; }
  bool IsOver() const { return isOver; }
  bool SavePicture(const std::string& path);
  bool SetCanvasHeight(int height);  // false: no phone has it, or a window has its own
  std::string TakeFrameWork() { return work.Take(); }
  void Close();  // by the player's hand: a device that can't save asks first
  void End();  // properly, with all that the game does at its end

  const Options& GetOptions() const { return options; }

 private:
  void Frame(double seconds);  // an error that gets out of it ends the game, saved
  void Step(double seconds);
  void ShowReminders();
  void ShowFault(const std::string& reason);  // until somebody has read it
  void TakeWindowEvents();
  bool IsTimeToDraw();
  void Draw();
  double WaitForFrame();

  Options options;
  std::unique_ptr<Window> window;
  std::unique_ptr<SdlPainter> memory;  // pictures of a game without a window
  FrameWork work;
  double lastFrame = 0;
  double lastDrawn = 0;
  double touchedAt = 0;
  bool isBackReleased = false;  // counts once the frame is over, so that a short press isn't lost
  bool isAway = false;
  bool isCloseAsked = false;
  bool isOver = false;
};

}  // namespace Tovalen
