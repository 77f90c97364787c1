// The sound kit: sounds by name, worked out from the short recipes in assets/sounds/sounds.txt.
#pragma once
#include <cstdint>
#include <string_view>

#include "engine/lang/list.h"

inline constexpr int kSamplesPerSecond = 22050;

// One channel; empty: no recipe fits the name. No two shots sound alike: a variant has its own noise and pitch.
List<std::int16_t> MakeSound(std::string_view name, int variant = 0);
int SoundVariants(std::string_view name);
float SoundSeconds(std::string_view name);   // how long it will be, without making it; 0: no recipe
