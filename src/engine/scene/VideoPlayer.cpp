#include "engine/scene/VideoPlayer.h"

#include "engine/Log.h"
#include "engine/Number.h"
#include "engine/WordFile.h"
#include "engine/loop/FrameTime.h"

namespace Tovalen {

std::optional<VideoClip> FindVideoClip(std::string_view address, const std::string& path) {
  WordFile file(path);
  std::optional<VideoClip> clip;
  for (const WordLine& line : file.Lines()) {
    float seconds = 0;
    const bool isGood = line.Words.size() == 2 && ReadNumber(line.Words[1], seconds) && seconds > 0;
    if (!isGood) file.AddFault(line, "a film is its address and its seconds");
    if (isGood && line.Words[0] == address) clip = {line.Words[0], seconds};
  }
  for (const std::string& fault : file.Faults) Log::Error(fault);
  return clip;
}

void VideoPlayer::Play() {
  if (Clip) startedAt = Time.Game;
}

void VideoPlayer::Stop() {
  startedAt.reset();
}

double VideoPlayer::Passed() const {
  return Clip && startedAt ? Time.Game - *startedAt : 0;
}

bool VideoPlayer::IsPlaying() const {
  return Clip && startedAt && (IsLoop || Passed() < Clip->Seconds);
}

int VideoPlayer::FrameCount() const {
  return Clip ? static_cast<int>(std::ceil(Clip->Seconds * FramesPerSecond)) : 0;
}

int VideoPlayer::Frame() const {
  const int count = FrameCount();
  if (count == 0) return 0;
  const int frame = static_cast<int>(Passed() * FramesPerSecond + 1e-6);
  return IsLoop ? frame % count : std::min(frame, count - 1);
}

}  // namespace Tovalen
