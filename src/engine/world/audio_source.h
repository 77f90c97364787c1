// Plays a sound where its object stands. It ends by the clock, also without a sound device.
#pragma once
#include "engine/device/sound.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_object.h"

class AudioSource : public Component {
 public:
  AudioSource() = default;
  AudioSource(const AudioSource& original);   // silent at first

  std::shared_ptr<const SoundClip> clip;
  bool loop = false, playOnAwake = false;
  bool isEverywhere = true;                   // false: softer with the distance, and from its side
  float minDistance = 1, maxDistance = 500;   // metres

  void Play();   // from its begin, or from where it was paused
  void Pause();
  void Stop();
  bool IsPlaying() const;
  float Seconds() const;   // since its begin
  float Volume() const { return mVolume; }
  float Share() const { return mShare; }   // of the volume: how loud it is among its kind
  float Loudness() const { return mVolume * mShare; }
  void SetVolume(float volume);
  void SetShare(float share);
  void Heat(float seconds) { mHotUntil = gClock.seconds + seconds; }   // so long is a piece's fierce layer heard

  void OnEnable() override;
  void OnDisable() override { Stop(); }
  void Update() override;

 private:
  void Place();
  SoundSource mSource;
  float mVolume = 1, mShare = 1;
  double mStart = -1;    // by the clock; below 0: it doesn't play
  double mPaused = -1;   // where it was paused, in seconds from its begin
  double mHotUntil = -1;
  float mHeat = 0;   // comes in a bar, goes in three
};

void PlaceListenerAtCamera();   // once a frame
