// The sound kit: sounds by name, worked out from the short recipes in assets/sounds/sounds.txt.
#pragma once
#include <cstdint>
#include <string_view>

#include "engine/lang/list.h"

inline constexpr int kSamplesPerSecond = 22050;

List<std::int16_t> MakeSound(std::string_view name);   // one channel; empty: no recipe fits the name
float SoundSeconds(std::string_view name);             // how long it will be, without making it; 0: no recipe
