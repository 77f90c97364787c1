// Clips and sources of OpenAL.
#include "engine/device/sound.h"

#include <AL/al.h>
#include <AL/alc.h>

#include "engine/device/recording.h"
#include "engine/device/sound_kit.h"
#include "engine/lang.h"

static ALCdevice* gDevice = nullptr;
static ALCcontext* gContext = nullptr;

void OpenSoundDevice() {
  if (gDevice) return;
  gDevice = alcOpenDevice(nullptr);
  gContext = gDevice ? alcCreateContext(gDevice, nullptr) : nullptr;
  if (!gContext) return LogWarn(Sound, "there is no sound device"), CloseSoundDevice();
  alcMakeContextCurrent(gContext);
  alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
}

void CloseSoundDevice() {
  alcMakeContextCurrent(nullptr);
  if (gContext) alcDestroyContext(std::exchange(gContext, nullptr));
  if (gDevice) alcCloseDevice(std::exchange(gDevice, nullptr));
}

SoundClip::SoundClip(const std::string& name) : mSeconds(SoundSeconds(name)) {
  if (!gContext || mSeconds == 0) return;
  const List<std::int16_t> samples = MakeSound(name);
  Load(samples.data(), samples.size(), kSamplesPerSecond);
}
SoundClip::SoundClip(const Recording& recording)
    : mSeconds(float(recording.samples.size()) / std::max(recording.perSecond, 1)) {
  Load(recording.samples.data(), recording.samples.size(), recording.perSecond);
}
void SoundClip::Load(const std::int16_t* samples, std::size_t count, int perSecond) {
  if (!gContext) return;
  alGenBuffers(1, &mBuffer);
  alBufferData(mBuffer, AL_FORMAT_MONO16, samples, ALsizei(count * sizeof *samples), perSecond);
}
SoundClip::~SoundClip() {
  if (gContext && mBuffer) alDeleteBuffers(1, &mBuffer);
}

void PlaceListener(SoundPlace place, SoundPlace ahead, SoundPlace up) {
  if (!gContext) return;
  const float directions[] = {ahead.x, ahead.y, -ahead.z, up.x, up.y, -up.z};   // z points the other way there
  alListener3f(AL_POSITION, place.x, place.y, -place.z);
  alListenerfv(AL_ORIENTATION, directions);
}

void SoundSource::Play(std::shared_ptr<const SoundClip> clip, bool loop) {
  Stop();
  mClip = std::move(clip);
  if (!gContext || !mClip || !mClip->mBuffer) return;
  alGetError();
  alGenSources(1, &mSource);
  if (alGetError() != AL_NO_ERROR) return void(mSource = 0);   // more at once than the device can play
  alSourcei(mSource, AL_BUFFER, ALint(mClip->mBuffer));
  alSourcei(mSource, AL_LOOPING, loop);
  alSourcePlay(mSource);
}

void SoundSource::Stop() {
  if (gContext && mSource) alSourceStop(mSource), alDeleteSources(1, &mSource);
  mSource = 0;
  mClip.reset();
}
void SoundSource::Pause() {
  if (gContext && mSource) alSourcePause(mSource);
}
void SoundSource::Resume() {
  if (gContext && mSource) alSourcePlay(mSource);
}
void SoundSource::SetVolume(float volume) {
  if (gContext && mSource) alSourcef(mSource, AL_GAIN, volume);
}

void SoundSource::SetPlace(SoundPlace place, float nearest, float farthest) {
  if (!gContext || !mSource) return;
  alSourcei(mSource, AL_SOURCE_RELATIVE, AL_FALSE);
  alSource3f(mSource, AL_POSITION, place.x, place.y, -place.z);
  alSourcef(mSource, AL_REFERENCE_DISTANCE, nearest);
  alSourcef(mSource, AL_MAX_DISTANCE, farthest);
}
void SoundSource::SetEverywhere() {
  if (!gContext || !mSource) return;
  alSourcei(mSource, AL_SOURCE_RELATIVE, AL_TRUE);
  alSource3f(mSource, AL_POSITION, 0, 0, 0);
}
