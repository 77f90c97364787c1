// The sound device: clips, and sources that play them. Until it is opened, and without one, all of this does nothing.
#pragma once
#include <cstdint>
#include <memory>
#include <string>

void OpenSoundDevice();   // may fail: then the client is silent
void CloseSoundDevice();

struct Recording;

class SoundClip {
 public:
  explicit SoundClip(const std::string& name);   // "ui_click"
  explicit SoundClip(const Recording& recording);
  ~SoundClip();
  SoundClip(const SoundClip&) = delete;
  explicit operator bool() const { return mSeconds > 0; }   // false: there is no such sound
  float Seconds() const { return mSeconds; }

 private:
  friend class SoundSource;
  void Load(const std::int16_t* samples, std::size_t count, int perSecond);
  unsigned mBuffer = 0;
  float mSeconds = 0;
};

struct SoundPlace {
  float x = 0, y = 0, z = 0;
};
void PlaceListener(SoundPlace place, SoundPlace ahead, SoundPlace up);

class SoundSource {
 public:
  SoundSource() = default;
  ~SoundSource() { Stop(); }
  SoundSource(const SoundSource&) = delete;
  void Play(std::shared_ptr<const SoundClip> clip, bool loop);   // from its begin
  void Pause();
  void Resume();
  void Stop();
  void SetVolume(float volume);
  // Heard from there, and softer with the distance: whole up to `nearest` metres.
  void SetPlace(SoundPlace place, float nearest, float farthest);
  void SetEverywhere();   // the same for both ears, wherever the listener is

 private:
  std::shared_ptr<const SoundClip> mClip;   // lives as long as it is played
  unsigned mSource = 0;                     // 0: silent
};
