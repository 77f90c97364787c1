// The sound device: clips, and sources that play them. Until it is opened, and without one, all of this does nothing.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

void OpenSoundDevice();   // may fail: then the client is silent
void CloseSoundDevice();
void SetMasterVolume(float volume);   // of everything, 0 to 1

struct Recording;
class MusicStream;

class SoundClip {
 public:
  explicit SoundClip(const std::string& name);   // "ui_click", or a piece of music: "bgm1"
  explicit SoundClip(const Recording& recording);
  ~SoundClip();
  SoundClip(const SoundClip&) = delete;
  explicit operator bool() const { return mSeconds > 0; }   // false: there is no such sound
  float Seconds() const { return mSeconds; }

 private:
  friend class SoundSource;
  void Load(const std::int16_t* samples, std::size_t count, int perSecond) const;
  unsigned NextBuffer() const;   // a sound's variants take turns, each made when it is due

  std::string mName;
  float mSeconds = 0;
  mutable std::vector<unsigned> mBuffers;
  mutable int mTurn = 0;
  std::unique_ptr<MusicStream> mMusic;
};

struct SoundPlace {
  float x = 0, y = 0, z = 0;
};
void PlaceListener(SoundPlace place, SoundPlace ahead, SoundPlace up);

// What is heard: a source of OpenAL, or of a piece of music one for each layer, the fierce one last.
struct MusicPlayer {
  std::vector<unsigned> sources;
  bool isPaused = false;
};

class SoundSource {
 public:
  SoundSource() = default;
  ~SoundSource() { Stop(); }
  SoundSource(const SoundSource&) = delete;
  void Play(std::shared_ptr<const SoundClip> clip, bool loop);   // from its begin
  void Pause() { SetPaused(true); }
  void Resume() { SetPaused(false); }
  void Stop();
  void SetVolume(float volume);
  void SetHeat(float heat);   // from 0 to 1: how much of a piece's fierce layer is heard
  // Heard from there, and softer with the distance: whole up to `nearest` metres.
  void SetPlace(SoundPlace place, float nearest, float farthest);
  void SetEverywhere();   // the same for both ears, wherever the listener is

 private:
  void SetPaused(bool isPaused);

  std::shared_ptr<const SoundClip> mClip;   // lives as long as it is played
  MusicPlayer mPlayer;                      // without sources: silent
  float mVolume = 1, mHeat = 0;
};
