// The one source of the screens' sounds, and the clicks of buttons.
#include "core/sound/ui_sound_player.h"

#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/sound/sound_player.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"
#include "tables/StdUiSound.h"

// Holds one source each for screen sounds, clicks and answers, so that these three don't cut each
// other off. A source is made at its first use and taken again while its object lives; Play then
// swaps its clip, which ends the sound before. A voice uses the screen source too, but is also
// registered with the sound control, which lowers less important kinds meanwhile.
static Weak<AudioSource> gUISound, gClickSound, gAnswerSound;

// It goes with the camera's scene, and is made anew in the next one.
static AudioSource& SourceAtCamera(Weak<AudioSource>& source, const char* name) {
  if (source) return *source;
  const Weak<Camera> camera = Camera::Main();
  SceneObject& object = camera ? camera->Object().NewChild(name) : Scene().NewObject(name);
  source = &object.Add<AudioSource>();
  return *source;
}

static void Play(AudioSource& source, const std::string& name, float volume) {
  if (!GameQuality::SoundSwitch()) return;
  source.Stop();
  source.clip = SoundPlayer::GetCachedAudioClip(PathManager::GetSoundPath(name));
  // Set for each sound, as the sound control may have changed this source's volume while it spoke.
  source.SetVolume(volume);
  source.Play();
}

static std::string SoundOf(int id) {
  const auto row = FindMetaData<StdUiSound>(id);
  // An empty name stands for no sound; the callers test for it before they make a source.
  return row ? row->sound : "";
}
void UISoundPlayer::PlayUISound(int id) { PlayUISound(SoundOf(id)); }
void UISoundPlayer::PlayUISound(const std::string& name) {
  if (!name.empty()) Play(SourceAtCamera(gUISound, "_UISound_"), name, GameQuality::AudioUIVolum());
}

void UISoundPlayer::PlayClick(const std::string& name, float volume) {
  // The caller's volume scales the battle volume: 0.5 of 0.6 gives 0.3.
  if (!name.empty()) Play(SourceAtCamera(gClickSound, "_ClickSound_"), name, volume * GameQuality::AudioBattleVolum());
}
void UISoundPlayer::PlayAnswer(Answer answer) {
  const std::string name = SoundOf(answer);
  if (!name.empty()) Play(SourceAtCamera(gAnswerSound, "_AnswerSound_"), name, GameQuality::AudioUIVolum());
}

static Weak<SoundControlSubSystem> Blender() {
  return GameManager::Find<SoundControlSubSystem>(SubSystemType::SoundControlManager);
}
void UISoundPlayer::PlayUISoundBlend(const std::string& name) {
  PlayUISound(name);
  // Comes after the play, which makes the source if need be, and because the control forgets
  // sources that aren't playing. From here on the volume is that of BattleRecord2, not that of the
  // screens.
  if (gUISound && Blender()) Blender()->AddSoundBlendSource(SoundType::BattleRecord2, gUISound);
}
void UISoundPlayer::Stop() {
  if (gUISound) gUISound->Stop();
}
void UISoundPlayer::StopSoundBlend() {
  Stop();
  // Taken out by hand: a screen sound started on this source before the control's next look would
  // otherwise still count as a voice.
  if (gUISound && Blender()) Blender()->RemoveSoundBlendSource(SoundType::BattleRecord2, gUISound);
}
float UISoundPlayer::GetSoundTime() { return gUISound ? gUISound->Seconds() : -1; }
