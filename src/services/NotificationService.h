// What the device shows the player while the game is away, and the messages of the operators. Nothing here ever throws.
#pragma once

#include "engine/Action.h"
#include "engine/DateTime.h"
#include "services/Call.h"

namespace Tovalen {

class NotificationService {
 public:
  virtual ~NotificationService() = default;

  virtual void Schedule(std::string_view title, std::string_view text, DateTime time) = 0;
  virtual void CancelAll() = 0;  // also those that are shown

  virtual bool IsPermitted() const = 0;
  virtual Call<Done> RequestPermission() = 0;  // found: granted. The system asks the player, who may take a while

  virtual void OpenSettings() = 0;  // of the device, where the player allows what was refused

  // The operators write to all players who follow a topic. These take the place of the earlier ones.
  virtual void FollowTopics(const std::vector<std::string>& topics) = 0;
  Event MessageReceived;  // during play, when the device shows none
};

}  // namespace Tovalen
