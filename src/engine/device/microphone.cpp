// Low quality is enough for words.
#include "engine/device/microphone.h"

#include <AL/al.h>
#include <AL/alc.h>

#include <cstdint>
#include <vector>

constexpr int kPerSecond = 8000, kShortest = kPerSecond / 3;   // samples
static ALCdevice* gOpen = nullptr;

static std::string Number(std::uint32_t number, int size) {   // the lowest byte first
  std::string bytes;
  for (int i = 0; i < size; ++i) bytes += char(number >> 8 * i & 255);
  return bytes;
}
static std::string Wav(const std::vector<std::int16_t>& samples) {
  const auto size = std::uint32_t(samples.size() * 2);
  std::string file = "RIFF" + Number(36 + size, 4) + "WAVEfmt " + Number(16, 4) + Number(1, 2) + Number(1, 2) +
                     Number(kPerSecond, 4) + Number(kPerSecond * 2, 4) + Number(2, 2) + Number(16, 2) + "data" +
                     Number(size, 4);
  for (const std::int16_t sample : samples) file += Number(std::uint16_t(sample), 2);
  return file;
}

bool Microphone::Start() {
  Stop();
  if (gSpoken) return true;
  gOpen = alcCaptureOpenDevice(nullptr, kPerSecond, AL_FORMAT_MONO16, kPerSecond * kLongest);
  if (gOpen) alcCaptureStart(gOpen);
  return gOpen;
}
std::string Microphone::Stop() {
  if (gSpoken) return gSpoken();
  if (!gOpen) return "";
  ALCint count = 0;
  alcCaptureStop(gOpen);
  alcGetIntegerv(gOpen, ALC_CAPTURE_SAMPLES, 1, &count);
  std::vector<std::int16_t> samples(std::size_t(count > 0 ? count : 0));
  if (!samples.empty()) alcCaptureSamples(gOpen, samples.data(), count);
  alcCaptureCloseDevice(gOpen), gOpen = nullptr;
  return count < kShortest ? "" : Wav(samples);
}
