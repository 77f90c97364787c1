// Walks through the file's chunks. Several channels are mixed into one.
#include "engine/device/recording.h"

#include <algorithm>

static std::uint32_t NumberAt(std::string_view bytes, std::size_t at, int size) {   // the lowest byte first
  std::uint32_t number = 0;
  for (int i = size; i-- > 0;) number = number << 8 | std::uint8_t(bytes[at + i]);
  return number;
}

namespace {
struct Format {
  // The zeros aren't playable, so samples that come before a format chunk are passed over.
  int kind = 0, channels = 0, perSecond = 0, bits = 0;
  bool IsPlayable() const {
    constexpr int kPlain = 1;
    return kind == kPlain && (channels == 1 || channels == 2) && (bits == 8 || bits == 16) && perSecond >= 4000 &&
           perSecond <= 48000;
  }
};
}

static std::int16_t SampleAt(std::string_view data, std::size_t at, int bits) {
  // 8-bit samples are unsigned with silence at 128: 0 becomes -32768 and 255 becomes 32512. 16-bit
  // ones are signed already and need just the cast.
  return bits == 8 ? std::int16_t((std::uint8_t(data[at]) - 128) * 256) : std::int16_t(NumberAt(data, at, 2));
}
static Recording Decoded(std::string_view data, const Format& format) {
  Recording recording{.perSecond = format.perSecond};
  const std::size_t sample = format.bits / 8, step = sample * format.channels;
  // Two channels of 16 bits give a step of 4 bytes; an incomplete step at the end is dropped.
  for (std::size_t at = 0; at + step <= data.size(); at += step) {
    // An int, because two samples of 30000 add up to 60000 before they are halved.
    int sum = 0;
    for (int channel = 0; channel < format.channels; ++channel)
      sum += SampleAt(data, at + channel * sample, format.bits);
    recording.samples.push_back(std::int16_t(sum / format.channels));
  }
  return recording;
}

std::optional<Recording> ReadRecording(std::string_view wav) {
  constexpr std::size_t kHead = 12, kChunkHead = 8, kFormatSize = 16;
  if (!wav.starts_with("RIFF") || wav.size() < kHead || wav.substr(8, 4) != "WAVE") return std::nullopt;
  Format format;
  for (std::size_t at = kHead; at + kChunkHead <= wav.size();) {
    const std::string_view name = wav.substr(at, 4);
    const std::size_t size = NumberAt(wav, at + 4, 4);
    const std::string_view body = wav.substr(at + kChunkHead, size);   // a file that was cut off ends earlier
    if (name == "fmt " && body.size() >= kFormatSize)
      format = {int(NumberAt(body, 0, 2)), int(NumberAt(body, 2, 2)), int(NumberAt(body, 4, 4)),
                int(NumberAt(body, 14, 2))};
    if (name == "data" && !body.empty() && format.IsPlayable()) return Decoded(body, format);
    // Chunks are padded to an even length: one of 5 bytes takes 8 + 5 + 1 = 14.
    at += kChunkHead + size + size % 2;
  }
  return std::nullopt;
}

static std::string BytesOf(std::uint32_t number, int size) {
  std::string bytes;
  // The lowest byte first, as NumberAt reads it: 300 in two bytes is 44, 1.
  for (int i = 0; i < size; ++i) bytes += char(number >> 8 * i & 255);
  return bytes;
}
std::string WriteRecording(const Recording& recording, int bits) {
  constexpr int kPlain = 1, kChannels = 1, kFormatSize = 16;
  const int sample = bits / 8, perSecond = recording.perSecond;
  const auto size = std::uint32_t(recording.samples.size() * sample);
  // 36 is what follows the first size field besides the samples: 4 for WAVE, 24 for the format
  // chunk and 8 for the head of the data.
  std::string file = "RIFF" + BytesOf(36 + size, 4) + "WAVEfmt " + BytesOf(kFormatSize, 4) + BytesOf(kPlain, 2) +
                     BytesOf(kChannels, 2) + BytesOf(perSecond, 4) + BytesOf(perSecond * sample, 4) +
                     BytesOf(sample, 2) + BytesOf(bits, 2) + "data" + BytesOf(size, 4);
  // For 8 bits, -32768 becomes 0, 0 becomes 128 and 32767 becomes 255.
  for (const std::int16_t loud : recording.samples)
    file += bits == 8 ? std::string(1, char(loud / 256 + 128)) : BytesOf(std::uint16_t(loud), 2);
  return file;
}
