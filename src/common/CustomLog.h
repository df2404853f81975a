// What developers want to know of a running game.
#pragma once

namespace Tovalen::CustomLog {

// Hears of errors during play; the event log sends them to the servers.
inline std::function<void(std::string_view message)> ErrorListener;

// Something that should not happen, such as a missing row. The game goes on. During play the server is told, too.
void ErrorStop(std::string_view message);

// Does the work. An error in it is told as "[who] name error: ...", and all else goes on.
void DoOrTell(std::string_view who, std::string_view name, const std::function<void()>& work);

void DevelopWarning(std::string_view message);

}  // namespace Tovalen::CustomLog
