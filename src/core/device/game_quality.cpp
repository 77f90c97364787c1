// Reads and keeps settings, and passes volumes on to what plays.
#include "core/device/game_quality.h"

#include "core/doors/gaming_phone.h"
#include "core/game_manager.h"
#include "core/sound/sound_control.h"
#include "core/sound/sound_player.h"
#include "engine/scene/scene_tree.h"

namespace GameQuality {

// The stored number is the enum's own value, from 0 for Quality_Low to 3 for Quality_Ultra, so the
// order of the levels must stay. The cast checks no range.
EQuality Quality() { return EQuality(GamePrefs::GetIntValue(PrefsType_GameQuality, Quality_Low)); }
// Choosing the present level again does nothing, so switches that the player set by hand survive.
// Otherwise the level must be stored first, because SetQualityOtherChange reads it back through
// Quality(). UsePower counts from 1: Quality_Low gives 1, Quality_Ultra gives 4.
void SetQuality(EQuality level) {
  if (level == Quality()) return;
  GamePrefs::SetIntValue(PrefsType_GameQuality, level);
  GamingPhone::UsePower(level + 1);
  SetQualityOtherChange();
}
// Quality_Middle, for example, gives both fine water switches and the classic sea, but neither
// shadow nor colour effect; Quality_High turns on the latter two and drops the classic sea. A
// switch that changes already notifies by itself, so listeners may run several times here; the
// last call reaches them even when no switch has changed.
void SetQualityOtherChange() {
  const EQuality level = Quality();
  GamePrefs::SetIntValue(PrefsType_GamePostProcess, false);   // kept for those who read it; no level has it
  WaterReflect.Set(level > Quality_Low);
  WaterQualityE.Set(level > Quality_Low);
  EnableShadow.Set(level > Quality_Middle);
  EnableApplyColorEffect.Set(level > Quality_Middle);
  OldWaterConfig.Set(level <= Quality_Middle);
  OnQualityChanged();
}

// The last comparison turns the stored value round for Classic. OldWaterConfig is off at first, so
// its fallback is 1, and 1 reads as off while 0 reads as on.
bool Switch::operator()() const {
  if (kind == OfWater && Quality() <= Quality_Low) return false;
  const bool isOpposite = kind == Classic;   // 0 is kept for a classic sea
  return (GamePrefs::GetIntValue(key, isOnAtFirst != isOpposite) != 0) != isOpposite;
}
// On a low picture, fine water cannot be turned on and the classic sea cannot be turned off. The
// comparison comes after that correction, so a value that stays the same is neither stored nor
// announced. Switches of the kind Kept are stored without a notification.
void Switch::Set(bool isOn) const {
  if (kind == OfWater && isOn && Quality() <= Quality_Low) return;
  if (kind == Classic && Quality() <= Quality_Low) isOn = true;
  if (isOn == (*this)()) return;
  GamePrefs::SetIntValue(key, isOn != (kind == Classic));
  if (kind != Kept) OnQualityChanged();
}

static constexpr const char* kVolleyFire = "VolleyFire";
bool VolleyFire() { return GamePrefs::GetInt(kVolleyFire) != 0; }
void SetVolleyFire(bool isOn) { GamePrefs::SetInt(kVolleyFire, isOn); }

static constexpr const char* kViewSet = "PrefsType_PCViewSet";
// A missing entry reads as 0 and is raised to SmallView; a stored 7 would become FullScreenView.
EPCView PCViewSet() { return EPCView(std::clamp<int>(GamePrefs::GetInt(kViewSet), SmallView, FullScreenView)); }
void SetPCViewSet(EPCView view) {
  GamePrefs::SetInt(kViewSet, view);
  OnPCViewSet();
}

bool SoundSwitch() { return GamePrefs::GetIntValue(PrefsType_SoundSwitch, 1) != 0; }
// Switching sound off only hides the stored volume, so the old one returns with the switch.
static float VolumeOf(PrefsType key, float fallback) {
  return SoundSwitch() ? GamePrefs::GetFloatValue(key, fallback) : 0;
}
float AudioUIVolum() { return VolumeOf(PrefsType_GameAudioUIVolum, 0.3f); }
float AudioBGMVolum() { return VolumeOf(PrefsType_GameAudioBGMVolum, 0.3f); }
float AudioBattleVolum() { return VolumeOf(PrefsType_GameAudioBattleVolum, 1); }

static Weak<SoundControlSubSystem> Control() {
  if (!GameManager::Exists()) return nullptr;
  return GameManager::Find<SoundControlSubSystem>(SubSystemType::SoundControlManager);
}

// What plays just now follows.
static void Apply(float volume, std::initializer_list<SoundType> kinds) {
  if (const auto control = Control())
    for (const SoundType kind : kinds) control->SetBlendAudioVolume(kind, volume);
}
// The scene's source is set directly as well, because a paused one has been taken out of the
// control and would miss the change.
static void ApplyMusic() {
  Apply(AudioBGMVolum(), {SoundType::BGM});
  UpdateAudioBGMVolum();
}
static void ApplyBattle() {
  Apply(AudioBattleVolum(),
        {SoundType::BattleSound, SoundType::BattleRecord, SoundType::BattleRecord2, SoundType::Timeline});
}

// While sound is off the volume reads as 0, and a slider that writes it back must not wipe out the
// stored one.
static void Keep(PrefsType key, float volume) {
  if (SoundSwitch()) GamePrefs::SetFloatValue(key, volume);
}
void SetAudioUIVolum(float volume) {
  Keep(PrefsType_GameAudioUIVolum, volume);
  Apply(AudioUIVolum(), {SoundType::UISound});
}
void SetAudioBGMVolum(float volume) {
  Keep(PrefsType_GameAudioBGMVolum, volume);
  ApplyMusic();
}
void SetAudioBattleVolum(float volume) {
  Keep(PrefsType_GameAudioBattleVolum, volume);
  ApplyBattle();
}

static Weak<AudioSource> Music() {
  const Weak<SceneObject> object = Scene().Find("MainCamera/BGM");
  return object ? object->Get<AudioSource>() : nullptr;
}

void UpdateAudioBGMVolum() {
  if (const auto music = Music()) music->SetVolume(AudioBGMVolum());
}
// Nothing is stored here, so UpdateAudioBGMVolum brings the player's volume back.
void HushAudioBGMusic() {
  constexpr float kHushed = 0.03f;
  if (const auto music = Music()) music->SetVolume(SoundSwitch() ? kHushed : 0);
}
void PauseAudioBGMusic() {
  const auto music = Music();
  if (!music || !music->IsPlaying()) return;
  music->Pause();
  if (const auto control = Control()) control->RemoveSoundBlendSource(SoundType::BGM, music);
}
void ResumeAudioBGMusic() {
  const auto music = Music();
  if (!music) return;
  if (!music->IsPlaying()) music->Play();
  if (const auto control = Control()) control->AddSoundBlendSource(SoundType::BGM, music);
}

static std::shared_ptr<const SoundClip> gOldBgmClip;
// The clip may be a reference to gOldBgmClip itself. The exchange copies it into the source before
// gOldBgmClip is overwritten, and that order must stay. Stop comes first so that
// ResumeAudioBGMusic finds a silent source and starts the new clip. Only one step is remembered:
// after a, b and c, the old clip is b.
static void PlayMusic(const std::shared_ptr<const SoundClip>& clip) {
  const auto music = Music();
  if (!music || music->clip == clip) return;
  music->Stop();
  gOldBgmClip = std::exchange(music->clip, clip);
  music->loop = true;
  ResumeAudioBGMusic();
}
void ChangeAudioBGMMusic(const std::string& name) { PlayMusic(SoundPlayer::GetCachedAudioClip(name)); }
// PlayMusic remembers the clip that it replaces, so the memory is cleared afterwards; a second
// call then does nothing instead of swapping the two back.
void ResumeOldAudioBGMMusic() {
  if (gOldBgmClip) PlayMusic(gOldBgmClip);
  gOldBgmClip = nullptr;
}
void HeatAudioBGMusic() {
  constexpr float kSeconds = 15;   // after the latest shot
  if (const auto music = Music()) music->Heat(kSeconds);
}
// The switch is stored first, since both calls below read their volumes through it.
void SetSoundSwitch(bool isOn) {
  GamePrefs::SetIntValue(PrefsType_SoundSwitch, isOn);
  ApplyMusic();
  ApplyBattle();
}
}
