// Plays cues on a ship.
#include "battle/ships/effect_notices.h"

#include "battle/hud/sights/ScreenEffect.h"
#include "battle/ships/ShipController.h"
#include "core/device/path_manager.h"
#include "core/random.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "tables/StdEffectNotify.h"

// Given the id of a row, PlayLocEffectNotify shows its picture on the screen, draws one of its
// sounds and plays it from a source on the ship. GetBufferSource keeps one source per sound name,
// so a repeated cue finds the source that may still be playing.
constexpr float kDistance = 50;

Weak<AudioSource> ShipEffectNotifyManager::GetBufferSource(ShipController& ship, const std::string& name) {
  Weak<AudioSource>& source = mCachedAudioSources[name];
  // A new name starts as an empty entry, which is filled here through the reference.
  if (!source)
    source =
        &SoundPlayer::CreateAudioSource(PathManager::GetSoundPath(name), false, 1, *ship.GetTransform(), kDistance);
  return source;
}

Weak<AudioSource> ShipEffectNotifyManager::PlayLocEffectNotify(ShipController& ship, int id) {
  const auto notice = GetMetaData<StdEffectNotify>(id);
  if (!notice || !ship.GetTransform()) return nullptr;
  if (const auto view = ScreenEffect::Instance(); view && !notice->ui_particle.empty())
    GameUtil::CreateParticle(view->GetGameObject(), notice->ui_particle);
  List<std::string> sounds{notice->sound1, notice->sound2, notice->sound3, notice->sound4};
  // Unused columns must go before the draw, or it could pick silence. With sound1 and sound3
  // filled, each has an even chance.
  std::erase(sounds, "");
  if (sounds.empty()) return nullptr;
  const auto source = GetBufferSource(ship, sounds[RandomRange(0, int(sounds.size()))]);
  // Without replay a running sound is left to finish; the caller still gets its source.
  if (source->IsPlaying() && !notice->replay) return source;
  SoundPlayer::Start(source, SoundType(notice->soundmode));
  return source;
}
