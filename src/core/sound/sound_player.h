// Sounds that stand somewhere in the world: shots, hits, engines, voices. Sources are used again once they have ended.
//   SoundPlayer::PlayAudioSource(PathManager::GetSoundPath("gun_big"), muzzle, 1, 50, SoundType::BattleSound);
#pragma once
#include "core/sound/sound_control.h"

namespace SoundPlayer {
// Keep what it gives only to stop the sound early.
Weak<AudioSource> PlayAudioSource(const std::string& AudioRes, glm::vec3 place, float Volume, float Distance,
                                  SoundType st);
Weak<AudioSource> PlayVoice(std::shared_ptr<const SoundClip> spoken);   // of another player, from nowhere in the world
// For a sound that moves with its object.
AudioSource& CreateAudioSource(const std::string& AudioRes, bool Loop, float Volume, SceneObject& Owner,
                               float Distance);
void Start(Weak<AudioSource> source, SoundType type);   // its volume follows what else is heard
std::shared_ptr<const SoundClip> GetCachedAudioClip(const std::string& AudioPath);   // none when there is no such sound

void PlayMoveSound(bool Play, bool FadeInOut, float Volume);   // the engine of the player's ship
void SetEngine(const std::string& name);                  // "engine_heavy"
void Desotry();   // forgets clips and sources, when the lobby or a battle ends
}
