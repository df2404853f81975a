// Reading saved records, whatever version of the game wrote them.
#pragma once

#include "engine/data/JsonValue.h"

namespace Tovalen {

enum class CopyState {
  Absent,
  Found,
  Unusable,  // something is there, but nobody can read it
  Newer  // a newer version of the game wrote it: this one would lose a part of it
};

// A copy of a saved record, from the device or from the servers.
template <class T>
struct SavedCopy {
  CopyState State = CopyState::Absent;
  std::unique_ptr<T> Record;  // only when it was found
  bool IsPartLost = false;  // single members couldn't be read: whoever goes on from it keeps the text aside first
};

// Turns the text of one format into the next.
using FormatStep = void (*)(JsonValue& root);

// Lifts a text to the newest format; its member "Format" tells where to begin. The first step leads from 0 to 1.
CopyState LiftFormat(std::string& text, std::span<const FormatStep> steps);

// Compiled for PlayerData and UserInfoData. Single members that can't be read keep their defaults and are logged.
template <class T>
SavedCopy<T> ReadSaved(std::string text, std::string_view name);

// Logs what was left out of a text, but not hundreds of lines.
void TellWhatIsLeftOut(std::string_view name, const std::vector<std::string>& leftOut);

}  // namespace Tovalen
