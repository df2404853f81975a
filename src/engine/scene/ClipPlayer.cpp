#include "engine/scene/ClipPlayer.h"

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {

namespace {

constexpr float MoveOverSeconds = 0.08f;  // from the pose of one clip into the next

enum class AtEnd : uint8_t { GoBack, Loop, Hold };

// How a body gets to a pose: softly from rest to rest, unless the line says otherwise.
enum class Way : uint8_t { Soft, Even, Faster, Slower };

float ShareOfWay(Way way, float share) {
  switch (way) {
    case Way::Even:
      return share;
    case Way::Faster:
      return share * share;
    case Way::Slower:
      return share * (2 - share);
    default:
      return share * share * (3 - 2 * share);
  }
}

ClipPose Between(const ClipPose& a, const ClipPose& b, float share) {
  return {a.Move + (b.Move - a.Move) * share, a.Turn + (b.Turn - a.Turn) * share,
          a.Size + (b.Size - a.Size) * share, a.Swing + (b.Swing - a.Swing) * share,
          a.Aim + (b.Aim - a.Aim) * share,    a.Trace + (b.Trace - a.Trace) * share,
          a.Step + (b.Step - a.Step) * share, a.Shut + (b.Shut - a.Shut) * share};
}

struct Moment {
  float Time = 0;
  ClipPose Pose;
  Way There = Way::Soft;
};

struct Clip {
  std::string Trigger;
  float Length = 1;
  AtEnd Ending = AtEnd::GoBack;
  std::vector<Moment> Poses;
  std::vector<std::pair<float, std::string>> Events;

  // Between what the file gives, the body stands plainly at the start and, if it doesn't hold its pose, at the end.
  ClipPose PoseAt(float time) const {
    Moment before, after{Length};
    if (Ending == AtEnd::Hold && !Poses.empty()) after.Pose = Poses.back().Pose;
    for (const Moment& moment : Poses) {
      if (moment.Time > time) {
        after = moment;
        break;
      }
      before = moment;
    }
    const float span = after.Time - before.Time;
    return Between(before.Pose, after.Pose, span > 0 ? ShareOfWay(after.There, (time - before.Time) / span) : 1);
  }
};

}  // namespace

struct ClipSet {
  std::vector<Clip> Clips;  // the first is what the body does by itself

  size_t Find(std::string_view trigger) const {
    size_t index = 0;
    while (index < Clips.size() && Clips[index].Trigger != trigger) ++index;
    return index;
  }
};

namespace {

using ClipSets = std::map<std::string, ClipSet, std::less<>>;

ClipSets& Loaded() {
  static ClipSets sets;
  return sets;
}

bool ReadWay(std::string_view value, Way& way) {
  for (const auto& [name, its] :
       {std::pair("even", Way::Even), std::pair("faster", Way::Faster), std::pair("slower", Way::Slower)}) {
    if (value == name) return way = its, true;
  }
  return false;
}

// "0.35 move=.4,0 turn=12 OnAttackEvent". Returns the word that makes no sense, or nothing.
std::string_view ReadMoment(const WordLine& line, float time, Clip& clip) {
  Moment moment{time};
  ClipPose& pose = moment.Pose;
  bool hasPose = false;
  for (size_t i = 1; i < line.Words.size(); ++i) {
    const auto [name, value] = NameAndValue(line.Words[i]);
    if (value.empty()) {
      clip.Events.emplace_back(time, name);
      continue;
    }
    const bool isGood = name == "move"    ? ReadPair(value, pose.Move)
                        : name == "size"  ? ReadPair(value, pose.Size)
                        : name == "swing" ? ReadNumber(value, pose.Swing)
                        : name == "aim"   ? ReadNumber(value, pose.Aim)
                        : name == "trace" ? ReadNumber(value, pose.Trace)
                        : name == "step"  ? ReadNumber(value, pose.Step)
                        : name == "shut"  ? ReadNumber(value, pose.Shut)
                        : name == "way"   ? ReadWay(value, moment.There)
                                          : name == "turn" && ReadNumber(value, pose.Turn);
    if (!isGood) return line.Words[i];
    hasPose = true;
  }
  if (hasPose) clip.Poses.push_back(moment);
  return {};
}

// "OnMove 0.4 loop"
std::string_view ReadClip(const WordLine& line, Clip& clip) {
  clip.Trigger = line.Words[0];
  if (line.Words.size() < 2 || !ReadNumber(line.Words[1], clip.Length) || clip.Length <= 0) return "its seconds";
  if (line.Words.size() == 2) return {};
  const std::string& ending = line.Words[2];
  clip.Ending = ending == "loop" ? AtEnd::Loop : AtEnd::Hold;
  return ending == "loop" || ending == "hold" ? "" : std::string_view(ending);
}

const ClipSet* FindSet(std::string_view name) {
  if (Loaded().empty()) {
    for (const std::string& fault : LoadClips(AssetPath("clips.txt"))) Log::Error(fault);
  }
  const auto found = Loaded().find(name);
  return found == Loaded().end() ? nullptr : &found->second;
}

}  // namespace

std::vector<std::string> LoadClips(const std::string& path) {
  WordFile file(path);
  ClipSets& sets = Loaded();
  for (auto& [name, set] : sets) set.Clips.clear();  // players go on pointing to them
  ClipSet* set = nullptr;
  for (const WordLine& line : file.Lines()) {
    const std::string& first = line.Words[0];
    float time = 0;
    if (first.front() == '[' && first.back() == ']') {
      set = &sets[first.substr(1, first.size() - 2)];
      continue;
    }
    const bool isMoment = ReadNumber(first, time);
    if (!set || (isMoment && set->Clips.empty())) {
      file.AddFault(line, "belongs to no [Body] or clip");
      continue;
    }
    if (!isMoment) set->Clips.emplace_back();
    Clip& clip = set->Clips.back();
    const std::string_view fault = isMoment ? ReadMoment(line, time, clip) : ReadClip(line, clip);
    if (!fault.empty()) file.AddFault(line, first + ": \"" + std::string(fault) + "\" makes no sense");
    if (isMoment && (time < 0 || time > clip.Length)) file.AddFault(line, first + ": is not within the clip");
  }
  for (auto& [name, read] : sets) {
    if (read.Clips.empty()) read.Clips.emplace_back();
  }
  return file.Faults;
}

ClipPlayer::ClipPlayer(std::string_view clips) {
  static const ClipSet still{{Clip()}};
  set = &still;
  SetClips(clips);
}

void ClipPlayer::SetClips(std::string_view clips) {
  const ClipSet* found = FindSet(clips);
  if (!found) return Log::Error("there are no clips for a body named " + std::string(clips));
  set = found;
  Rebind();
}

void ClipPlayer::SetTrigger(std::string_view trigger) {
  const size_t clip = set->Find(trigger);
  const bool isSet = std::find(triggers.begin(), triggers.end(), clip) != triggers.end();
  if (clip < set->Clips.size() && !isSet) triggers.push_back(clip);
}

void ClipPlayer::ResetTrigger(std::string_view trigger) {
  std::erase(triggers, set->Find(trigger));
}

void ClipPlayer::Rebind() {
  triggers.clear();
  Begin(0);
  sinceBegin = MoveOverSeconds;
}

std::string_view ClipPlayer::Playing() const {
  return set->Clips[current].Trigger;
}

void ClipPlayer::Begin(size_t clip) {
  lastPose = Pose();
  current = clip;
  time = quietUntil = sinceBegin = 0;
  ++begun;
}

void ClipPlayer::OnFrame() {
  const auto seconds = static_cast<float>(Time.Delta);
  if (!triggers.empty() || time + seconds * Speed >= quietUntil) return MoveOn();
  time += seconds * Speed;  // as nearly always
  sinceBegin += seconds;
}

void ClipPlayer::MoveOn() {
  for (size_t i = 0; i < triggers.size();) {
    const Clip& asked = set->Clips[triggers[i]];
    const Clip& running = set->Clips[current];
    const bool isBusy = running.Ending != AtEnd::Loop && !running.Events.empty() && time < running.Events.back().first;
    if (asked.Ending == AtEnd::Loop && isBusy) {
      ++i;
      continue;
    }
    const size_t clip = triggers[i];
    triggers.erase(triggers.begin() + static_cast<ptrdiff_t>(i));
    if (asked.Ending == AtEnd::Loop && clip == current) continue;
    Begin(clip);
    if (!RaiseEvents(-1, 0)) return;
  }
  Advance(static_cast<float>(Time.Delta) * Speed);
  LookAhead();
}

void ClipPlayer::LookAhead() {
  const Clip& clip = set->Clips[current];
  quietUntil = clip.Length;
  for (const auto& [at, event] : clip.Events) {
    if (at > time) quietUntil = std::min(quietUntil, at);
  }
}

void ClipPlayer::Advance(float seconds) {
  sinceBegin += static_cast<float>(Time.Delta);
  while (seconds > 0) {
    const Clip& clip = set->Clips[current];
    const float before = time;
    const float rest = clip.Length - time;
    time = std::min(time + seconds, clip.Length);
    if (!RaiseEvents(before, time)) return;
    if (seconds < rest || clip.Ending == AtEnd::Hold) return;
    seconds -= rest;
    if (clip.Ending == AtEnd::GoBack) Begin(0);
    time = 0;
    if (!RaiseEvents(-1, 0)) return;
  }
}

bool ClipPlayer::RaiseEvents(float after, float upTo) {
  const int now = begun;
  const std::vector<std::pair<float, std::string>>& events = set->Clips[current].Events;
  for (size_t i = 0; i < events.size(); ++i) {
    if (events[i].first <= after || events[i].first > upTo || !Listener) continue;
    Listener(events[i].second);
    if (begun != now) return false;
  }
  return true;
}

ClipPose ClipPlayer::Pose() const {
  if (sinceBegin < 0) return lastPose;
  const ClipPose pose = set->Clips[current].PoseAt(time);
  return sinceBegin < MoveOverSeconds ? Between(lastPose, pose, sinceBegin / MoveOverSeconds) : pose;
}

void ClipPlayer::StandStill(float seconds) {
  if (sinceBegin < 0) return;
  lastPose = Pose();
  sinceBegin = -seconds;
}

bool HasClip(std::string_view body, std::string_view clip) {
  const ClipSet* set = FindSet(body);
  return set && set->Find(clip) < set->Clips.size();
}

ClipPose PoseOf(std::string_view body, std::string_view clip, float seconds) {
  const ClipSet* set = FindSet(body);
  const size_t index = set ? set->Find(clip) : 0;
  if (!set || index >= set->Clips.size() || seconds < 0) return {};
  const Clip& played = set->Clips[index];
  if (seconds > played.Length && played.Ending != AtEnd::Hold) return {};
  return played.PoseAt(std::min(seconds, played.Length));
}

}  // namespace Tovalen
