// Low quality is enough for words.
#include "engine/device/microphone.h"

#include <AL/al.h>
#include <AL/alc.h>

#include "engine/device/recording.h"

// Records from the default device between Start and Stop. Fewer than 8000 / 3 = 2666 samples count
// as nothing heard.
constexpr int kPerSecond = 8000, kShortest = kPerSecond / 3;   // samples
static ALCdevice* gOpen = nullptr;

bool Microphone::Start() {
  // Closes a device that is still open, before gOpen is overwritten.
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
  // OpenAL may report no samples, which leaves the list empty.
  List<std::int16_t> samples(std::size_t(count > 0 ? count : 0));
  if (!samples.empty()) alcCaptureSamples(gOpen, samples.data(), count);
  alcCaptureCloseDevice(gOpen);
  gOpen = nullptr;
  return count < kShortest ? "" : WriteRecording({samples, kPerSecond});
}
