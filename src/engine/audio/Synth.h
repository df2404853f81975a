// Makes samples from notes: recorded instruments, a few wave forms with a shape in time, and a small room around them.
#pragma once

#include "engine/audio/Audio.h"

namespace Tovalen {

enum class Wave : uint8_t { Sine, Triangle, Square, Saw, Noise, Sampled };

struct Instrument {
  Wave Form = Wave::Sine;  // the note of a noise is where it is loudest
  float Attack = 0.004f;  // seconds until a note is at its full volume
  float Fade = 0.3f;  // seconds in which it then falls to a third, again and again
  float Hold = 0;  // part of the volume at which it stays until its end; 0: it rings on after its end
  float Release = 0.1f;  // as Fade, after the end of a held note
  float Bright = 3000;  // Hz above which overtones are taken away
  float Wide = 0;  // cents by which left and right differ
  float Vibrato = 0;  // cents
  float Room = 0.2f;  // part that goes into the room

  // Of recorded instruments, which take only these and the room:
  int Program = 0;  // its number in General MIDI, from 0; 128 and above are drums, whose notes are one drum each
  float Ring = 0;  // seconds that it rings on after a note's end
  float Pan = 0;  // from -1, left, to 1
};

struct Note {
  Instrument Played;
  float Volume = 1;
  double Begin = 0;  // seconds
  double Length = 0;
  double Pitch = 69;  // in semitones, 69 is A4
  double PitchAtEnd = 69;
};

struct Score {
  std::vector<Note> Notes;
  double Seconds = 0;
  bool IsLoop = false;
  float Loudness = -20;  // dB of its loudest tenth of a second; of a loop, by which its instruments are turned up
};

// How long a note is heard, in seconds, without the room.
double SoundingSeconds(const Note& note);

// A sound that ends, made as a whole.
void RenderOnce(const Score& score, Recording& to);
// Music without an end, on recorded instruments only. It can be heard from its first moment on.
void RenderLoop(const Score& score, Recording& to);

}  // namespace Tovalen
