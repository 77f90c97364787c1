// The instruments, as short sets of values in assets/music/instruments.txt, and the waves that they play.
#pragma once
#include <cmath>
#include <map>
#include <string>

#include "engine/lang/list.h"

inline constexpr int kMusicPerSecond = 24000;   // half of what most devices play

struct Partial {
  float times = 1, loudness = 1;   // of the note's pitch
};
struct Instrument {
  List<Partial> partials, body;               // body: what its wood and brass add, by hertz
  float volume = 1, place = 0, hall = 0.3f;   // place: -1 left, 1 right
  float width = 0;                            // cents between the many who play it together; 0: one player
  float air = 0;                              // breath and bow
  float attack = 0.004f, release = 0.2f;      // seconds
  float fade = 0;                             // seconds until a struck note is gone; 0: it lasts as long as it is held
  float bright = 4000;                        // hertz that a loud note reaches
  float vibrato = 0;                          // cents
  float drop = 0;                             // half tones by which a drum's skin falls after the stroke
  int low = 48;                               // where its figures begin
  int pitch = 0;                              // of a drum, whatever the chord is
};
const Instrument* FindInstrument(const std::string& name);

// One turn of an instrument's sound: it can be repeated without a seam.
struct Wave {
  std::vector<float> samples;   // a power of two, and the first one once more
  float perHertz = 0;           // samples to go on by, for each hertz of the note
};
Wave MakeWave(const Instrument& instrument, int key);

inline float HertzOf(float key) { return 440 * std::exp2((key - 69) / 12); }   // 69: the A that orchestras tune to
int ReadKey(const std::string& name);                                          // "C4" is 60
