#include "app/App.h"

#include <chrono>
#include <thread>

#include "app/EndSignals.h"
#include "common/GetDataRealTime.h"
#include "common/ui/WhileShown.h"
#include "engine/Errors.h"
#include "engine/Random.h"
#include "engine/audio/AudioOutput.h"
#include "engine/draw/SdlPainter.h"
#include "engine/draw/Window.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sprite.h"
#include "engine/storage/PlainFile.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "save/AppSystem.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "server/EventLog.h"
#include "start/Boot.h"

namespace Tovalen {

namespace {

constexpr double LongestFrame = 1.0 / 3;  // a slower one slows the game down
constexpr double PowerSaveFrame = 1;
constexpr double SecondsAfterTouch = 1;  // for what a finger sets off
constexpr Color Ground{27, 33, 51, 255};

double SecondsNow() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Scripted games begin at a fixed moment, so that two runs are the same.
DateTime StartOfScripts() {
  return DateTime::Of(2026, 3, 2, 9, 0, 0);
}

void DrawFrame(SdlPainter& painter, bool isWorldKept = false) {
  const FollowCamera* camera = GetDataRealTime.IsPowerSaveMode ? nullptr : GetDataRealTime.MainCamera.Get();
  painter.Clear(Ground);
  Contain(
      [&] {
        if (camera && !(isWorldKept && painter.Repeat(camera))) {
          painter.Part(camera, [&] { DrawWorld(painter, *camera); });
        }
        DrawScreens(painter);
      },
      [] { return std::string("drawing"); });
}

}  // namespace

App::App(Options given) : options(std::move(given)) {
  if (!options.IsHeadless) {
    window = std::make_unique<Window>("Tovalen", [this] { End(); });
    window->SetIcon("Window_Icon");
    AudioOutput::Allow();
  }
  EndSignals::Watch();
  SetCanvasHeight(options.CanvasHeight);
  DeviceClock& clock = DeviceClock::Get();
  if (options.IsHeadless) clock.UseVirtual(StartOfScripts());
  PlainFile::IsSynced = AreScreensWatched = !options.IsHeadless;
  if (options.Resumed) clock.Shift(options.Resumed->Utc - clock.UtcNow());
  if (options.Seed) Random::Shared().Seed(*options.Seed + (options.Resumed ? options.Resumed->Starts : 0));
  lastFrame = SecondsNow();
  const bool isPlayedByPeople = !options.IsHeadless && options.Script.empty();
  StartGame({options.SaveFolder, options.Language, options.ServicesFolder, options.IsLoginAsked || isPlayedByPeople,
             options.TestAccount, options.IsStoryTold || isPlayedByPeople});
}

App::~App() {
  EndGame();
  PlainFile::IsSynced = AreScreensWatched = true;
  AudioOutput::Close();
}

void App::Run() {
  while (!isOver) Frame(window ? WaitForFrame() : FrameTime::FrameSeconds);
}

// Waits until the next frame is due; returns the seconds since the last one.
double App::WaitForFrame() {
  const double due = lastFrame + FrameTime::FrameSeconds;
  std::this_thread::sleep_for(std::chrono::duration<double>(due - SecondsNow()));
  const double now = SecondsNow();
  return std::min(now - std::exchange(lastFrame, now), LongestFrame);
}

void App::Frame(double seconds) {
  try {
    Step(seconds);
  } catch (const std::exception& error) {
    End();  // saves what can still be saved
    if (window) ShowFault(error.what());
    throw;
  }
}

// Of the game nothing may work any more, not even its texts.
void App::ShowFault(const std::string& reason) {
  const Rect room{60, 60, CanvasWidth - 120, CanvasHeight() - 120};
  const auto isRead = [this] {
    return EndSignals::IsAsked() || std::ranges::any_of(window->TakeEvents(), [](const WindowEvent& event) {
             return event.What == WindowEvent::Kind::Quit || event.What == WindowEvent::Kind::PointerUp ||
                    event.What == WindowEvent::Kind::KeyUp;
           });
  };
  while (!isRead()) {
    window->Painter().Clear(Ground);
    window->Painter().Text(reason, room, {.Size = 40, .Horizontal = AlignX::Center, .Vertical = AlignY::Middle});
    window->Show();
    WaitForFrame();
  }
}

void App::Step(double seconds) {
  if (EndSignals::IsAsked()) End();
  if (window) TakeWindowEvents();
  if (isAway) ShowReminders();
  if (isOver || isAway) return;
  AudioOutput::KeepOpen();
  FrameLoop::Get().RunFrame(seconds);
  ScreenInput::Get().EndFrame();
  if (std::exchange(isBackReleased, false)) ScreenInput::Get().SetBackHeld(false);
  if (window) {
    work.BeginDrawing();
    if (IsTimeToDraw()) Draw();
    work.EndFrame();
  }
  if (FrameLoop::Get().IsQuitRequested()) End();
}

// The game goes on while nobody looks at it; a dimmed one is drawn now and then, and smoothly under a finger.
bool App::IsTimeToDraw() {
  if (window->IsCovered()) return false;
  const double now = SecondsNow();
  const bool isRare = GetDataRealTime.IsPowerSaveMode && now - touchedAt > SecondsAfterTouch;
  return !isRare || now - lastDrawn >= PowerSaveFrame;
}

// Behind a darkened window the world may move slowly: it costs most of the drawing.
void App::Draw() {
  lastDrawn = SecondsNow();
  DrawFrame(window->Painter(), !Time.IsForSlow() && Canvas::IsWorldDim());
  window->Show();
}

void App::TakeWindowEvents() {
  ScreenInput& input = ScreenInput::Get();
  for (const WindowEvent& event : window->TakeEvents()) {
    using Kind = WindowEvent::Kind;
    const bool isBack = event.Text == "Escape";
    if (event.What == Kind::PointerDown || event.What == Kind::PointerMove || event.What == Kind::PointerUp) {
      touchedAt = SecondsNow();
    }
    if (event.What == Kind::PointerDown) input.PointerDown(event.At, event.Finger);
    if (event.What == Kind::PointerMove) input.PointerMove(event.At, event.Finger);
    if (event.What == Kind::PointerUp) input.PointerUp(event.At, event.Finger);
    if (event.What == Kind::Wheel) input.Wheel(event.At, event.Lines);
    if (event.What == Kind::Text) input.TypeText(event.Text);
    if (event.What == Kind::Draft) input.SetDraft(event.Text);
    if (event.What == Kind::KeyDown && event.Text == "Backspace") input.EraseTyped();
    if (event.What == Kind::KeyDown && event.Text == "Return") input.SubmitTyped();
    if (event.What == Kind::KeyDown && isBack) input.SetBackHeld(true);
    if (event.What == Kind::KeyUp && isBack) isBackReleased = true;
    if (event.What == Kind::FocusLost) input.Clear();
    if (event.What == Kind::FocusGained) Scenes::Get().TellFocus(true);
    if (event.What == Kind::FocusLost) Scenes::Get().TellFocus(false);
    if (event.What == Kind::Hidden) Leave();
    if (event.What == Kind::Shown) Return();
    if (event.What == Kind::Quit) Close();
  }
  // An input method whose draft was taken has to forget it, else it writes that once more, also into the same field.
  const InputField* field = input.TakeDraftEnd() ? nullptr : InputField::Focused();
  window->SetTyping(field ? std::optional(field->Place().ScreenRect()) : std::nullopt);
}

void App::Pass(double seconds) {
  if (isAway) {
    DeviceClock::Get().Shift(TimeSpan::FromSeconds(seconds));
    return ShowReminders();
  }
  const double until = Time.Real + seconds;
  while (!isOver && !isAway && Time.Real < until - FrameTime::FrameSeconds / 2) {
    Frame(window ? WaitForFrame() : FrameTime::FrameSeconds);
  }
  // Without a window game time outruns the disk: a kill would lose minutes, and never the same ones.
  if (!window) FinishSaves();
}

void App::Leave() {
  if (std::exchange(isAway, true)) return;
  AudioOutput::SetPaused(true);
  Scenes::Get().TellFocus(false);
  Scenes::Get().TellPause(true);
}

void App::ShowReminders() {
  for (const std::string& text : TakeDueReminders()) {
    if (window) window->CallPlayer(text);
    if (!window) std::printf("reminder: %s\n", text.c_str());
  }
}

void App::Return() {
  if (!std::exchange(isAway, false)) return;
  AudioOutput::SetPaused(false);
  if (window) window->CallPlayer("");
  lastFrame = SecondsNow();
  Scenes::Get().TellPause(false);
  Scenes::Get().TellFocus(true);
}

// A device that can't save costs the player's progress, so the player is asked; who closes it once more means it.
void App::Close() {
  if (!std::exchange(isCloseAsked, true) && GetDataRealTime.IsPlaySceneLoadDone) {
    AppPauseSystem::OnAppLeaveSave();
    if (!SaveLoadManager::GetInstance().ClientSaveSys->IsOnDevice()) return AppSystem::OnGameSaveAndQuit();
  }
  End();
}

void App::End() {
  if (std::exchange(isOver, true)) return;
  // So that whoever works on the game knows how smoothly it runs on the players' devices.
  if (window && GetDataRealTime.IsPlaySceneLoadDone) ServerEventLogSystem::OnDeveloperLog("Frames", work.Take());
  Scenes::Get().TellQuit();
}

bool App::SetCanvasHeight(int height) {
  if (window || height < ShortestCanvas || height > LongestCanvas) return false;
  options.CanvasHeight = height;
  FitCanvas(static_cast<int>(CanvasWidth), height);
  memory.reset();
  return true;
}

bool App::SavePicture(const std::string& path) {
  if (path.ends_with(".jpg")) {
    SdlPainter small(CanvasWidth / 2, CanvasHeight() / 2);
    DrawFrame(small);
    return small.SavePng(path);
  }
  if (window) {
    window->Painter().WaitForPictures();
    Draw();
    return window->SavePng(path);
  }
  if (!memory) memory = std::make_unique<SdlPainter>(CanvasWidth, CanvasHeight());
  DrawFrame(*memory);
  return memory->SavePng(path);
}

}  // namespace Tovalen
