// Sounds that stand somewhere in the world: shots, hits, engines, voices. Sources are used again once they have ended.
//   SoundPlayer::PlayAudioSource(PathManager::GetSoundPath("gun_big"), muzzle, 1, 50, SoundType::BattleSound);
#pragma once
#include "core/sound/sound_control.h"

namespace SoundPlayer {
// Keep what it gives only to stop the sound early. `volume` is how loud it is among its kind; `distance` changes
// nothing: all are heard equally far.
Weak<AudioSource> PlayAudioSource(const std::string& audioRes, glm::vec3 place, float volume, float distance,
                                  SoundType st);
Weak<AudioSource> PlayVoice(std::shared_ptr<const SoundClip> spoken);   // of another player, from nowhere in the world
// For a sound that moves with its object.
AudioSource& CreateAudioSource(const std::string& audioRes, bool loop, float volume, SceneObject& owner,
                               float distance);
void Start(Weak<AudioSource> source, SoundType type);   // its volume follows what else is heard
std::shared_ptr<const SoundClip> GetCachedAudioClip(const std::string& audioPath);   // none when there is no such sound

void PlayMoveSound(bool play, bool fadeInOut, float volume);   // the engine of the player's ship
void SetEngine(const std::string& name);                       // "engine_heavy"
void Desotry();   // forgets clips and sources, when the lobby or a battle ends
}
