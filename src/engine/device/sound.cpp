// Clips and sources of OpenAL.
#include "engine/device/sound.h"

#include <AL/al.h>
#include <AL/alc.h>

#include "engine/device/files.h"
#include "engine/device/music/music_stream.h"
#include "engine/device/recording.h"
#include "engine/device/sound_kit.h"
#include "engine/lang.h"

// Opens the one OpenAL device and context that clips and sources share, and plays clips on them.
// gContext tells whether there is sound: whatever touches OpenAL looks at it first, so the rest
// may be called without a device. A clip owns buffers, or a music stream in their place. A source
// shares the clip it plays, makes OpenAL sources for it at each Play and deletes them in Stop.
// Positions have z turned round on their way to OpenAL.
static ALCdevice* gDevice = nullptr;
static ALCcontext* gContext = nullptr;

void OpenSoundDevice() {
  if (gDevice) return;
  // The last 0 keeps a value that the user has set himself. It has to stand before alcOpenDevice,
  // since the library reads its settings when it starts.
  setenv("ALSOFT_CONF", AssetFile("sounds/alsoft.conf").c_str(), 0);
  gDevice = alcOpenDevice(nullptr);
  gContext = gDevice ? alcCreateContext(gDevice, nullptr) : nullptr;
  if (!gContext) {
    LogWarn(Sound, "there is no sound device");
    return CloseSoundDevice();
  }
  alcMakeContextCurrent(gContext);
  alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
}

void CloseSoundDevice() {
  alcMakeContextCurrent(nullptr);
  // std::exchange empties the global as well, so clips and sources that are destroyed later leave
  // OpenAL alone.
  if (gContext) alcDestroyContext(std::exchange(gContext, nullptr));
  if (gDevice) alcCloseDevice(std::exchange(gDevice, nullptr));
}

void SetMasterVolume(float volume) {
  if (gContext) alListenerf(AL_GAIN, volume);
}

SoundClip::SoundClip(const std::string& name) : mName(name), mSeconds(SoundSeconds(name)) {
  const Score* score = FindScore(name);
  if (score) mSeconds = score->seconds;
  if (!gContext || mSeconds == 0) return;
  if (score)
    mMusic = std::make_unique<MusicStream>(*score);
  else {
    // Makes variant 0 now, so the first Play needn't wait for it. The turn goes back to 0, or that
    // Play would begin with variant 1.
    NextBuffer();
    mTurn = 0;
  }   // the first one is ready when it is wanted
}
SoundClip::SoundClip(const Recording& recording)
    : mSeconds(float(recording.samples.size()) / std::max(recording.perSecond, 1)) {
  Load(recording.samples.data(), recording.samples.size(), recording.perSecond);
}
void SoundClip::Load(const std::int16_t* samples, std::size_t count, int perSecond) const {
  if (!gContext) return;
  alGenBuffers(1, &mBuffers.emplace_back());
  alBufferData(mBuffers.back(), AL_FORMAT_MONO16, samples, ALsizei(count * sizeof *samples), perSecond);
}
unsigned SoundClip::NextBuffer() const {
  const std::size_t turn = std::size_t(mTurn++) % std::size_t(SoundVariants(mName));
  // Variants are made in order, so a turn equal to the count is the next one missing. With three,
  // the plays take 0, 1, 2, 0, and from then on nothing is made.
  if (turn == mBuffers.size()) {
    const List<std::int16_t> samples = MakeSound(mName, int(turn));
    Load(samples.data(), samples.size(), kSamplesPerSecond);
  }
  return turn < mBuffers.size() ? mBuffers[turn] : 0;
}
SoundClip::~SoundClip() {
  if (gContext) alDeleteBuffers(ALsizei(mBuffers.size()), mBuffers.data());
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
  if (!gContext || !mClip) return;
  const unsigned buffer = mClip->mMusic ? 0 : mClip->NextBuffer();
  if (!mClip->mMusic && !buffer) return;
  std::vector<unsigned> sources(mClip->mMusic ? mClip->mMusic->Layers() : 1);
  // Clears an older error, which would otherwise be taken for a failure of alGenSources.
  alGetError();
  alGenSources(ALsizei(sources.size()), sources.data());
  if (alGetError() != AL_NO_ERROR) return;   // more at once than the device can play
  mPlayer = {std::move(sources)};
  // New sources start with OpenAL's own gain and place. The volume is remembered and set again
  // here; the place isn't, so SetPlace must follow each Play.
  SetVolume(mVolume);
  if (mClip->mMusic) return mClip->mMusic->Add(mPlayer);
  alSourcei(mPlayer.sources[0], AL_BUFFER, ALint(buffer));
  alSourcei(mPlayer.sources[0], AL_LOOPING, loop);
  alSourcePlay(mPlayer.sources[0]);
}

void SoundSource::Stop() {
  if (mClip && mClip->mMusic) mClip->mMusic->Remove(mPlayer);
  // Sources go before the clip is let go: OpenAL refuses to delete a buffer that a source still
  // holds.
  if (gContext) alDeleteSources(ALsizei(mPlayer.sources.size()), mPlayer.sources.data());
  mPlayer = {};
  mClip.reset();
}
void SoundSource::SetPaused(bool isPaused) {
  if (!gContext || mPlayer.sources.empty()) return;
  if (mClip->mMusic) return mClip->mMusic->SetPaused(mPlayer, isPaused);
  isPaused ? alSourcePause(mPlayer.sources[0]) : alSourcePlay(mPlayer.sources[0]);
}
void SoundSource::SetVolume(float volume) {
  mVolume = volume;
  for (std::size_t i = 0; gContext && i < mPlayer.sources.size(); ++i)
    alSourcef(mPlayer.sources[i], AL_GAIN, i == 0 ? volume : volume * mHeat);
}
void SoundSource::SetHeat(float heat) {
  if (heat != std::exchange(mHeat, heat)) SetVolume(mVolume);
}

void SoundSource::SetPlace(SoundPlace place, float nearest, float farthest) {
  if (!gContext) return;
  for (const unsigned source : mPlayer.sources) {
    alSourcei(source, AL_SOURCE_RELATIVE, AL_FALSE);
    alSource3f(source, AL_POSITION, place.x, place.y, -place.z);
    // Gain is nearest / distance between the two limits: with nearest 2, a sound 8 metres away has
    // a quarter. Beyond farthest it gets no softer.
    alSourcef(source, AL_REFERENCE_DISTANCE, nearest);
    alSourcef(source, AL_MAX_DISTANCE, farthest);
  }
}
void SoundSource::SetEverywhere() {
  if (!gContext) return;
  for (const unsigned source : mPlayer.sources) {
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSource3f(source, AL_POSITION, 0, 0, 0);
  }
}
