// How loud each kind of sound is. While one kind plays, the less important ones are lowered. Whoever starts a source
// registers it here; one that has ended is forgotten.
#pragma once
#include <array>

#include "core/console.h"
#include "engine/world/audio_source.h"

enum class SoundType { BattleRecord, BattleRecord2, BattleSound, BattleOther, BGM, UISound, Timeline, TypeCount };

class SoundControlSubSystem : public ISubsystem {
 public:
  void AddSoundBlendSource(SoundType type, Weak<AudioSource> source);
  void RemoveSoundBlendSource(SoundType type, Weak<AudioSource> source);
  void SetBlendAudioVolume(SoundType type, float volume);
  float GetBlendSoundVolume(SoundType type) const;

  void Init() override;
  void Clear() override;
  void Update() override;
  void LateUpdate() override { PlaceListenerAtCamera(); }

 private:
  struct Kind {
    bool isPlaying = false;
    float volume = 1;
    List<Weak<AudioSource>> sources;
  };
  Kind& Of(SoundType type) { return mKinds.at(std::size_t(type)); }
  void OnConsoleCallback(const std::string& command, ConsoleSubSystem& console);
  bool IsRegistered(Weak<AudioSource> source) const;
  void ForgetEnded();
  void ApplyVolumes();

  std::array<Kind, std::size_t(SoundType::TypeCount)> mKinds;   // the most important first
  float mVolumeBlendScale = 0.4f;                               // what is left of a lowered volume
  bool mVolumeUpdate = false;
  float mUpdateTime = 0.1f;
};
