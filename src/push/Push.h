// Reminders for the player who is away, and what the operators send to everybody. Nothing comes to who didn't agree.
#pragma once

#include "engine/DateTime.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"

namespace Tovalen {

// Who leaves is called back after 20 hours, 3, 7 and 14 days, and when something ends that was begun on purpose. Who comes
// back isn't. A feature adds a row in the .cpp.
class PushRetentionSystem : public Component {
 public:
  void OnPause(bool isPaused) override;
  void OnQuit() override;

 private:
  static void RegisterRetentionSteps();
};

class PushLocalSystem {
 public:
  // Within the quiet hours that the player has chosen it waits for their end.
  static void RegisterLocal(std::string_view title, std::string_view text, DateTime time);
  static void RegisterLocalDelayed(std::string_view title, std::string_view text, double seconds);
  static void CancelAllLocalNotification();
};

class PushRemoteSystem {
 public:
  static void OnInit();
  static bool CheckAgree();
  static void OnPushAgree();
  static void OnPushDisagree();

 private:
  static void FollowTopics();
};

// The device asks the player, too, and may keep to a no.
class MessagePushPermissionSystem {
 public:
  static bool IsPushPermissionGranted();
  static bool IsPushFullyEnabled();  // the player and the device agree
  static void OnOpenDeviceSettings();  // for who refused and has thought better of it
  static Routine RequestPushPermissionAndWaitCoroutine(double longestSeconds = 30);  // asks nobody who didn't agree
};

}  // namespace Tovalen
