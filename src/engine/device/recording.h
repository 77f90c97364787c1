// What somebody has spoken into a microphone, as other clients send it: a WAV file of plain samples.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/lang/list.h"

struct Recording {
  List<std::int16_t> samples;   // one channel
  int perSecond = 0;
};
std::optional<Recording> ReadRecording(std::string_view wav);            // none: it is something else, or damaged
std::string WriteRecording(const Recording& recording, int bits = 16);   // 8: rougher, in half as many bytes
