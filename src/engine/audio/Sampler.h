// Plays notes on recorded instruments: those of a General MIDI sound font that tools/build installs.
#pragma once

#include "engine/audio/Synth.h"

namespace Tovalen {

// Hears left and right of the next part; false ends the playing.
using SamplerListener = std::function<bool(std::span<const float> left, std::span<const float> right)>;

// Plays so many frames, faster than they are heard. Safe on several threads at once.
void PlaySampled(const std::vector<Note>& notes, size_t frames, const SamplerListener& hear);

}  // namespace Tovalen
