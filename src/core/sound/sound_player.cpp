// Clips by path, and the sources that play them.
#include "core/sound/sound_player.h"

#include "core/device/game_quality.h"
#include "core/game_manager.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/camera.h"

// Loads clips once for each path and keeps, also for each path, a list of sources to use again. A
// shot or hit takes a free source, gets its share and place, and goes through Start, which
// registers it with the sound control before it plays. The voice and the ship's engine each have
// one source of their own outside these lists. The sources are held weakly, since they belong to
// objects of the scene and may vanish with them.
constexpr float kNearest = 25, kFarthest = 200;   // metres: whole up to there, no softer from there on

static std::map<std::string, std::shared_ptr<const SoundClip>> gClips;
static std::map<std::string, List<Weak<AudioSource>>> gSources;
static Weak<AudioSource> gMovementSound;

// Only clips that were found are kept, so a missing sound is searched for, and warned about, at
// each call.
std::shared_ptr<const SoundClip> SoundPlayer::GetCachedAudioClip(const std::string& path) {
  if (path.empty()) return nullptr;
  if (const auto known = gClips.find(path); known != gClips.end()) return known->second;
  constexpr std::string_view kFolder = "Sounds/";
  auto clip = std::make_shared<const SoundClip>(path.starts_with(kFolder) ? path.substr(kFolder.size()) : path);
  // Second try with the bare file name: "Sounds/guns/big" is looked for as "guns/big", then as
  // "big". In a path without a slash, rfind gives npos, and adding 1 wraps to 0, which leaves the
  // whole path.
  if (!*clip) clip = std::make_shared<const SoundClip>(path.substr(path.rfind('/') + 1));
  if (!*clip) {
    LogWarn(Sound, "there is no sound {0}", path);
    return nullptr;
  }
  return gClips[path] = std::move(clip);
}

AudioSource& SoundPlayer::CreateAudioSource(const std::string& path, bool loop, float volume, SceneObject& owner,
                                            float) {
  AudioSource& source = owner.Add<AudioSource>();
  source.clip = GetCachedAudioClip(path);
  source.loop = loop;
  source.isEverywhere = false;
  source.minDistance = kNearest;
  source.maxDistance = kFarthest;
  // The share is this sound's part within its kind. The volume below belongs to the kind, and the
  // sound control replaces it once the source is registered.
  source.SetShare(volume);
  source.SetVolume(GameQuality::AudioBattleVolum());
  return source;
}

// Looked up by name at each use instead of being remembered, so a new pool is made when the old
// one went with its scene.
static SceneObject& SoundPool() {
  const Weak<SceneObject> pool = Scene().Find("_AudioSounds_");
  return pool ? *pool : Scene().NewObject("_AudioSounds_");
}

// The one that has been idle for longest, else a new one.
static Weak<AudioSource> FreeSource(const std::string& path, float volume, float distance) {
  List<Weak<AudioSource>>& sources = gSources[path];
  // Sources that vanished must go first, as the search below uses each one without a test.
  std::erase_if(sources, [](const Weak<AudioSource>& source) { return !source; });
  const auto idle = std::find_if(sources.begin(), sources.end(), [](auto& source) { return !source->IsPlaying(); });
  if (idle == sources.end())
    sources.push_back(
        &SoundPlayer::CreateAudioSource(path, false, volume, SoundPool().NewChild("_AudioObj_"), distance));
  else
    std::rotate(idle, idle + 1, sources.end());
  // Either way the chosen source is now the last. From busy A, idle B and idle C, B is taken and
  // the order becomes A, C, B, so the first idle one found is the one started longest ago.
  return sources.back();
}

void SoundPlayer::Start(Weak<AudioSource> source, SoundType type) {
  // Registering before playing gives the source its blended volume from its first moment. Without
  // the subsystem it still plays, at the volume it has.
  if (const auto control = GameManager::Find<SoundControlSubSystem>(SubSystemType::SoundControlManager))
    control->AddSoundBlendSource(type, source);
  source->Play();
}

// Thirty shells that strike at once would press down all else: after the first, each only adds a little.
static bool HasJustBegun(const std::string& path, glm::vec3 place) {
  constexpr float kAtOnce = 0.05f, kNear = 100;   // seconds, metres
  return std::ranges::any_of(gSources[path], [=](const Weak<AudioSource>& source) {
    return source->IsPlaying() && source->Seconds() < kAtOnce &&
           glm::distance(source->Object().WorldPosition(), place) < kNear;
  });
}

Weak<AudioSource> SoundPlayer::PlayAudioSource(const std::string& path, glm::vec3 place, float volume, float distance,
                                               SoundType type) {
  const Weak<AudioSource> source = FreeSource(path, volume, distance);
  // Set each time, because a source used again still has its former share. The chosen source is
  // idle and so can't count as its own forerunner. Thirty equal shells at volume 1 add up to 1 +
  // 29 * 0.2 = 6.8 instead of 30.
  source->SetShare(HasJustBegun(path, place) ? volume / 5 : volume);
  source->Object().SetWorldPosition(place);
  Start(source, type);
  return source;
}

Weak<AudioSource> SoundPlayer::PlayVoice(std::shared_ptr<const SoundClip> spoken) {
  static Weak<AudioSource> mouth;   // they speak one after the other
  // The object goes with its scene, so the next voice after that makes a new one.
  if (!mouth) mouth = &SoundPool().NewChild("_Voice_").Add<AudioSource>();
  mouth->Stop();
  mouth->clip = std::move(spoken);
  Start(mouth, SoundType::BattleSound);
  return mouth;
}

static std::string gEngine = "engine_medium";
void SoundPlayer::SetEngine(const std::string& name) {
  gEngine = name;
  if (gMovementSound) {
    // Stopping is enough: the next FadeIn finds the source silent and starts it with the new clip.
    // Without a source yet, the remembered name is used when one is made.
    gMovementSound->Stop();
    gMovementSound->clip = GetCachedAudioClip("Sounds/" + gEngine);
  }
}

// How loud a battle is, the sound control says: the ship fades her engine's share alone.
static void FadeIn(float share, bool slowly) {
  if (!gMovementSound) {
    const Weak<Camera> camera = Camera::Main();
    // The engine's source hangs on the camera; without one nothing happens, and the next call
    // tries again.
    if (!camera) return;
    gMovementSound = &SoundPlayer::CreateAudioSource("Sounds/" + gEngine, true, 0, camera->Object(), 50);
  }
  // Slowly means at most 0.1 louder for each call, so 0 to 0.5 takes about five. A lower share is
  // taken over at once.
  gMovementSound->SetShare(slowly ? std::min(share, gMovementSound->Share() + 0.1f) : share);
  if (!gMovementSound->IsPlaying() && GameQuality::SoundSwitch())
    SoundPlayer::Start(gMovementSound, SoundType::BattleSound);
}
static void FadeOut(bool slowly) {
  if (!gMovementSound) return;
  // From 0.6 a slow fade goes to 0.4, 0.2 and 0, and stops the source at the third call. A quick
  // one stops it at the first.
  gMovementSound->SetShare(slowly ? std::max(gMovementSound->Share() - 0.2f, 0.f) : 0);
  if (gMovementSound->Share() < 0.1f) gMovementSound->Stop();
}
void SoundPlayer::PlayMoveSound(bool play, bool fade, float volume) { play ? FadeIn(volume, fade) : FadeOut(fade); }

void SoundPlayer::Desotry() {
  // The engine's name outlives this, so the next engine source starts with the one set last.
  gClips.clear();
  gSources.clear();
  gMovementSound = nullptr;
}
