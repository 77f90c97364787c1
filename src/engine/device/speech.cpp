// Opus packets of 60 ms.
#include "engine/device/speech.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <opus/opus.h>

#include <cmath>

// Cuts what the microphone hears into Opus packets, and decodes the packets of others into a queue
// of OpenAL buffers. A packet is 960 samples at 16000 a second. Nothing runs by itself: the caller
// fetches packets regularly and hands in those that arrive. Output needs a current OpenAL context
// when it is made, or it only measures loudness.
static float LevelOf(const std::int16_t* samples, int count) {
  constexpr float kLoud = 8000;   // a raised voice, on average
  double sum = 0;
  for (int i = 0; i < count; ++i) sum += double(samples[i]) * samples[i];
  return std::min(float(std::sqrt(sum / std::max(count, 1))) / kLoud, 1.f);
}

SpeechInput::SpeechInput() {
  // gMicrophone must be set before this runs to take the device's place. The device's own buffer
  // holds one second, so Packets has to be called more often than that.
  if (!Speech::gMicrophone)
    mDevice = alcCaptureOpenDevice(nullptr, Speech::kPerSecond, AL_FORMAT_MONO16, Speech::kPerSecond);
  if (mDevice) alcCaptureStart(mDevice);
  mEncoder = opus_encoder_create(Speech::kPerSecond, 1, OPUS_APPLICATION_VOIP, nullptr);
}
SpeechInput::~SpeechInput() {
  if (mDevice) {
    alcCaptureStop(mDevice);
    alcCaptureCloseDevice(mDevice);
  }
  opus_encoder_destroy(mEncoder);
}
SpeechInput::operator bool() const { return (mDevice || Speech::gMicrophone) && mEncoder; }

List<std::string> SpeechInput::Packets() {
  List<std::int16_t> heard;
  if (Speech::gMicrophone) {
    heard = Speech::gMicrophone();
  } else if (mDevice) {
    ALCint count = 0;
    alcGetIntegerv(mDevice, ALC_CAPTURE_SAMPLES, 1, &count);
    heard.resize(std::size_t(std::max(count, 0)));
    if (!heard.empty()) alcCaptureSamples(mDevice, heard.data(), count);
  }
  mSamples.insert(mSamples.end(), heard.begin(), heard.end());
  List<std::string> packets;
  std::size_t at = 0;
  // Takes whole packets only: of 2000 samples, 1920 become two packets, and 80 wait in mSamples
  // for the next call.
  for (; mEncoder && at + Speech::kPacket <= mSamples.size(); at += Speech::kPacket) {
    unsigned char bytes[1000];
    const int size = opus_encode(mEncoder, &mSamples[at], Speech::kPacket, bytes, sizeof bytes);
    if (size > 0) packets.push_back(std::string(bytes, bytes + size));
    mLevel = LevelOf(&mSamples[at], Speech::kPacket);
  }
  mSamples.erase(mSamples.begin(), mSamples.begin() + std::ptrdiff_t(at));
  return packets;
}

SpeechOutput::SpeechOutput() {
  mDecoder = opus_decoder_create(Speech::kPerSecond, 1, nullptr);
  if (alcGetCurrentContext()) {
    alGenSources(1, &mSource);
    alSourcei(mSource, AL_SOURCE_RELATIVE, AL_TRUE);
  }
}
static void TakeBack(unsigned source, int which) {   // AL_BUFFERS_PROCESSED or _QUEUED
  ALint count = 0;
  alGetSourcei(source, which, &count);
  while (count-- > 0) {
    unsigned buffer = 0;
    alSourceUnqueueBuffers(source, 1, &buffer);
    alDeleteBuffers(1, &buffer);
  }
}
SpeechOutput::~SpeechOutput() {
  opus_decoder_destroy(mDecoder);
  if (!mSource || !alcGetCurrentContext()) return;
  // Only buffers that have been played can be taken from a queue. Stopping marks all of them as
  // played, so TakeBack gets the lot.
  alSourceStop(mSource);
  TakeBack(mSource, AL_BUFFERS_QUEUED);
  alDeleteSources(1, &mSource);
}

float SpeechOutput::Hear(const std::string& packet, bool isSilent) {
  std::int16_t samples[Speech::kPacket];
  const auto* bytes = reinterpret_cast<const unsigned char*>(packet.data());
  const int count = mDecoder ? opus_decode(mDecoder, bytes, int(packet.size()), samples, Speech::kPacket, 0) : 0;
  if (count <= 0) return 0;   // damaged
  // Decoded even when it isn't played: each packet builds on the decoder's state, and the voice
  // would be distorted when it is turned on again.
  if (!isSilent) Play(samples, count);
  return LevelOf(samples, count);
}
void SpeechOutput::Play(const std::int16_t* samples, int count) {
  constexpr ALint kMostWaiting = 10;   // packets: whoever comes later than that isn't heard at all
  if (!mSource) return;
  // Comes before the count, so that only unplayed packets are held against the limit of 10, or 600
  // ms. A restart would also play the old ones again.
  TakeBack(mSource, AL_BUFFERS_PROCESSED);
  ALint waiting = 0, state = 0;
  alGetSourcei(mSource, AL_BUFFERS_QUEUED, &waiting);
  if (waiting >= kMostWaiting) return;
  unsigned buffer = 0;
  alGenBuffers(1, &buffer);
  alBufferData(buffer, AL_FORMAT_MONO16, samples, count * int(sizeof *samples), Speech::kPerSecond);
  alSourceQueueBuffers(mSource, 1, &buffer);
  alGetSourcei(mSource, AL_SOURCE_STATE, &state);
  // A source stops by itself when its queue runs dry, as after a pause in speaking.
  if (state != AL_PLAYING) alSourcePlay(mSource);
}
