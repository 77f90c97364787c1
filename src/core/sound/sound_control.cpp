// Finds out ten times a second what plays, and sets the volumes that follow from it.
#include "core/sound/sound_control.h"

#include "core/device/game_quality.h"
#include "core/game_manager.h"
#include "core/sound/ui_sound_player.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "tables/StdGlobalVariables.h"

// Keeps the playing sources sorted by kind and works out one volume for each kind from what else
// plays. Callers add sources or change a kind's volume, which raises a flag; the regular look
// drops ended sources, raises the flag if that changed anything, and passes volumes on only when
// it is up. The place of a kind in the array is its rank, so the order of SoundType decides who
// lowers whom.
static const StartSubsystem<SoundControlSubSystem> kStart{SubSystemType::SoundControlManager};
constexpr float kPause = 0.1f;   // seconds between two looks

// Only for callers who know that the subsystem is there, since the result is used unchecked;
// others ask Find and test it.
SoundControlSubSystem& GameManager::SoundControl() {
  return *Find<SoundControlSubSystem>(SubSystemType::SoundControlManager);
}

void SoundControlSubSystem::Init() {
  // Must come before the volumes are set, as it puts every kind back to volume 1.
  Clear();
  GameManager::RegisterConsoleCallback({this, &SoundControlSubSystem::OnConsoleCallback});
  Of(SoundType::BGM).volume = GameQuality::AudioBGMVolum();
  for (const auto type :
       {SoundType::BattleSound, SoundType::BattleRecord, SoundType::BattleRecord2, SoundType::Timeline})
    Of(type).volume = GameQuality::AudioBattleVolum();
  // The table counts in tenths: 3 gives 0.3. Without the row the scale stays as it is.
  if (const auto row = FindMetaData<StdGlobalVariables>(Variable::SoundsUnderVoice))
    mVolumeBlendScale = row->type_int / 10.f;
}
void SoundControlSubSystem::Clear() { mKinds = {}; }
void SoundControlSubSystem::OnConsoleCallback(const std::string& command, ConsoleSubSystem& console) {
  constexpr std::string_view kPlay = "play ";
  console.RegisterCommandInfo("Play", "Play a sound or a piece of music by its name: play bgm1");
  // "play bgm1" leaves "bgm1"; "play " alone leaves an empty name, which PlayUISound ignores.
  if (command.starts_with(kPlay)) UISoundPlayer::PlayUISound(command.substr(kPlay.size()));
}

// Looks through all kinds, so a source stands in one list at most: registered again under another
// kind, it stays in the first.
bool SoundControlSubSystem::IsRegistered(Weak<AudioSource> source) const {
  return std::any_of(mKinds.begin(), mKinds.end(), [&](const Kind& kind) { return kind.sources.Contains(source); });
}

void SoundControlSubSystem::AddSoundBlendSource(SoundType type, Weak<AudioSource> source) {
  mVolumeUpdate = true;
  if (!source || IsRegistered(source)) return;
  // Sets the volume at once, so that the sound doesn't begin too loud and drop at the next look.
  source->SetVolume(GetBlendSoundVolume(type));
  Of(type).sources.push_back(source);
}
void SoundControlSubSystem::RemoveSoundBlendSource(SoundType type, Weak<AudioSource> source) {
  // Raises no flag: if the kind is left empty, ForgetEnded notices that it no longer plays.
  std::erase(Of(type).sources, source);
}
void SoundControlSubSystem::SetBlendAudioVolume(SoundType type, float volume) {
  Of(type).volume = volume;
  mVolumeUpdate = true;
}

// The most important kind that plays decides alone. Battles don't lower the music, and a mute kind lowers nothing.
float SoundControlSubSystem::GetBlendSoundVolume(SoundType type) const {
  const float own = mKinds.at(std::size_t(type)).volume;
  for (std::size_t i = 0; i < std::size_t(type); ++i) {
    if (!mKinds[i].isPlaying) continue;
    const bool isMusicInBattle = type == SoundType::BGM && SoundType(i) == SoundType::BattleSound;
    // With music at 0.8 and a scale of 0.4, a BattleRecord that plays leaves 0.32 of it. If
    // BattleSound is the first that plays, the music stays at 0.8, whatever BattleOther does.
    return isMusicInBattle || mKinds[i].volume <= 0 ? own : own * mVolumeBlendScale;
  }
  return own;
}

void SoundControlSubSystem::Update() {
  mUpdateTime -= gClock.delta;
  if (mUpdateTime > 0) return;
  mUpdateTime = kPause;
  // Goes first, because ApplyVolumes relies on the isPlaying it renews and on the flag it may
  // raise.
  ForgetEnded();
  if (mVolumeUpdate) ApplyVolumes();
}

void SoundControlSubSystem::ForgetEnded() {
  for (Kind& kind : mKinds) {
    const auto ended = [](const Weak<AudioSource>& source) { return !source || !source->IsPlaying(); };
    if (std::erase_if(kind.sources, ended) > 0) mVolumeUpdate = true;
    // Compares with the state of the last look, so it must stand before the next line overwrites
    // that. This also catches a kind that has just begun.
    mVolumeUpdate |= kind.isPlaying != !kind.sources.empty();
    kind.isPlaying = !kind.sources.empty();
  }
}

void SoundControlSubSystem::ApplyVolumes() {
  mVolumeUpdate = false;
  for (std::size_t i = 0; i < mKinds.size(); ++i)
    for (const auto& source : mKinds[i].sources) source->SetVolume(GetBlendSoundVolume(SoundType(i)));
}
