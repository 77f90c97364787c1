// Sounds in the scene.
#include "engine/world/audio_source.h"

#include <cmath>

#include "engine/scene/clock.h"
#include "engine/world/camera.h"

static SoundPlace At(glm::vec3 place) { return {place.x, place.y, place.z}; }

// mSource and the clock marks are left out on purpose: with mStart at -1 a copy of a playing
// source doesn't count as playing.
AudioSource::AudioSource(const AudioSource& original)
    : Component(original),
      clip(original.clip),
      loop(original.loop),
      playOnAwake(original.playOnAwake),
      isEverywhere(original.isEverywhere),
      minDistance(original.minDistance),
      maxDistance(original.maxDistance),
      mVolume(original.mVolume),
      mShare(original.mShare) {}

void AudioSource::Play() {
  // Taking the mark also clears it. If it was 3 and the clock stands at 100, mStart becomes 97, so
  // that Seconds goes on from 3.
  const double from = std::exchange(mPaused, -1);
  if (from >= 0) {
    mStart = gClock.seconds - from;
    return mSource.Resume();
  }
  Stop();
  if (!clip || !*clip) return;
  mStart = gClock.seconds;
  mSource.Play(clip, loop);
  mSource.SetVolume(Loudness());
  Place();
}
void AudioSource::Pause() {
  if (!IsPlaying()) return;
  mPaused = gClock.seconds - mStart;
  mStart = -1;
  mSource.Pause();
}
void AudioSource::Stop() {
  mStart = mPaused = -1;
  mSource.Stop();
}

// A paused source isn't playing, since Pause sets mStart to -1. A loop has no end by the clock.
bool AudioSource::IsPlaying() const {
  return mStart >= 0 && clip && (loop || gClock.seconds < mStart + clip->Seconds());
}
float AudioSource::Seconds() const {
  if (mPaused >= 0) return float(mPaused);
  return IsPlaying() ? std::fmod(float(gClock.seconds - mStart), clip->Seconds()) : 0;
}

// The new value is stored in any case; the device hears of it only if it differs from the old one.
void AudioSource::SetVolume(float volume) {
  if (volume != std::exchange(mVolume, volume)) mSource.SetVolume(Loudness());
}
void AudioSource::SetShare(float share) {
  if (share != std::exchange(mShare, share)) mSource.SetVolume(Loudness());
}

void AudioSource::OnEnable() {
  if (playOnAwake) Play();
}
void AudioSource::Update() {
  if (mStart < 0) return;
  // Stop puts mStart back to -1, so later updates return at once.
  if (!IsPlaying()) return Stop();
  if (!isEverywhere) Place();
  // Rises from 0 to 1 in two seconds and falls back in about six.
  mHeat = std::clamp(mHeat + gClock.delta * (gClock.seconds < mHotUntil ? 0.5f : -0.17f), 0.f, 1.f);
  mSource.SetHeat(mHeat);
}
void AudioSource::Place() {
  isEverywhere ? mSource.SetEverywhere() : mSource.SetPlace(At(Object().WorldPosition()), minDistance, maxDistance);
}

void PlaceListenerAtCamera() {
  const Weak<Camera> camera = Camera::Main();
  if (!camera) return;
  const glm::mat4 view = camera->Object().WorldMatrix();
  // The columns of the matrix: 3 is the place, 2 the z axis ahead, 1 the y axis up.
  PlaceListener(At(view[3]), At(view[2]), At(view[1]));
}
