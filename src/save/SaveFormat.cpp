#include "save/SaveFormat.h"

#include "common/CustomLog.h"
#include "data/records/PlayerData.h"
#include "data/records/UserInfoData.h"
#include "engine/data/OldRecord.h"

namespace Tovalen {

namespace {

// A member that is new, gone or unreadable needs no step. One whose meaning moved does: count up the record's
// NewestFormat, and add the step that rewrites the raw text. Steps that were released never change.
// Rows of lists lack what they have by default, so another default is such a change, too.
//   +[](JsonValue& root) { root.GetOrAdd("PlayDays") = root["Days"]; }
template <class T>
constexpr std::array<FormatStep, T::NewestFormat> Steps{};

struct FormatOfText {
  int Format = 0;
  FIELDS(FormatOfText, Format)
};

}  // namespace

void TellWhatIsLeftOut(std::string_view name, const std::vector<std::string>& leftOut) {
  constexpr size_t greatestCount = 5;
  const std::string start = "[SaveLoad] Left out of " + std::string(name) + ": ";
  for (size_t i = 0; i < std::min(leftOut.size(), greatestCount); ++i) CustomLog::ErrorStop(start + leftOut[i]);
  if (leftOut.size() > greatestCount) CustomLog::ErrorStop(start + std::to_string(leftOut.size()) + " values in all");
}

CopyState LiftFormat(std::string& text, std::span<const FormatStep> steps) {
  FormatOfText of;
  if (!FromJson(text, of)) return CopyState::Unusable;
  const auto format = static_cast<size_t>(std::max(of.Format, 0));
  if (format > steps.size()) return CopyState::Newer;
  if (format == steps.size()) return CopyState::Found;
  JsonValue root;
  FromJson(text, root);
  for (const FormatStep step : steps.subspan(format)) step(root);
  root.GetOrAdd("Format") = steps.size();
  text = ToJson(root);
  return CopyState::Found;
}

template <class T>
SavedCopy<T> ReadSaved(std::string text, std::string_view name) {
  SavedCopy<T> copy{LiftFormat(text, Steps<T>)};
  if (copy.State != CopyState::Found) return copy;
  std::vector<std::string> leftOut;
  copy.Record = std::make_unique<T>();
  if (!FromOldJson(text, *copy.Record, leftOut)) return {CopyState::Unusable};
  TellWhatIsLeftOut(name, leftOut);
  copy.IsPartLost = !leftOut.empty();
  return copy;
}

template SavedCopy<PlayerData> ReadSaved(std::string, std::string_view);
template SavedCopy<UserInfoData> ReadSaved(std::string, std::string_view);

}  // namespace Tovalen
