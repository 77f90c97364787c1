// Keeps one cutscene in the scene.
#include "lobby/new_ships/timelines.h"

#include "battle/ships/ship_model.h"
#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/scenes/CutsceneCamera.h"
#include "core/sound/sound_player.h"
#include "data/tables/meta_data.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/animation.h"
#include "lobby/showcase/DepotShipController.h"
#include "tables/StdWarship.h"

// Loads, places and starts one cutscene at a time. PlayTimeLine stops the one before, sets up the
// new scene for a draw or for the quay, hands it to the scene tree and passes its cues on to
// OnSignal. The weak gPlaying doesn't keep a scene alive: once it is gone, IsPlaying is false and
// StopTimeline has nothing to do. gType keeps the last type asked for, even after a stop.
static Weak<Cutscene> gPlaying;
static TimelineSwitcher::shipTimeline gType = TimelineSwitcher::invalid;

namespace {
// Gives onCue an object and a method to bind; the single static one in PlayTimeLine serves all
// cutscenes.
struct Teller : Tracked {
  void Tell(const std::string& cue) { TimelineSwitcher::OnSignal(cue); }
};
}   // namespace

// Side by side on the open sea, their bows to the camera.
static void PlaceShips(SceneObject& scene, const List<int>& ships) {
  constexpr int kMost = 10;
  constexpr float kBerth = 5;   // between two keels
  const int count = std::min(int(ships.size()), kMost);
  scene.position = {0, 0, 260};
  for (int i = 0; i < count; ++i) {
    const auto row = FindMetaData<StdWarship>(ships[i]);
    // An unknown ship leaves her berth empty; the others keep theirs, since place and name go by
    // i.
    if (!row) continue;
    SceneObject& ship = scene.NewChild(Format("C{0:00}", i + 1));
    // Centres the row on zero: three ships lie at -5, 0 and 5, two at -2.5 and 2.5.
    ship.position.x = (float(i) - float(count - 1) / 2) * kBerth;
    ship.scale = glm::vec3(1 / kMetresPerUnit);
    ShowLook(ship, LookOf(*row));
  }
}

// Shots are written for a ship of 200 metres, whose bow points along z.
static void PlaceAtQuay(SceneObject& scene, const List<int>& ships) {
  constexpr float kLength = 200;
  const auto row = FindMetaData<StdWarship>(ships.empty() ? 0 : ships[0]);
  if (!row) return;
  const SceneObject& target = DepotShipController::GetCamTarget();
  // Takes x and z from the target and puts the scene at height zero.
  scene.position = target.WorldPosition() * glm::vec3(1, 0, 1);
  scene.rotation = target.rotation;
  // A ship of length 100 gives a scale of 0.5, so the shots close in to fit her.
  scene.scale = glm::vec3(LookOf(*row).length / kLength);
}

static void PlayHorn(SceneObject& scene) {
  AudioSource& horn = SoundPlayer::CreateAudioSource(PathManager::GetSoundPath("horn_long"), false, 1, scene, 50);
  horn.isEverywhere = true;
  SoundPlayer::Start(&horn, SoundType::Timeline);
}

void TimelineSwitcher::PlayTimeLine(shipTimeline type, const List<int>& ships) {
  const bool isDraw = type == Singledraw || type == Tendraws;
  // Indexed by the type, so the order must follow shipTimeline, and invalid must not be passed in.
  static constexpr const char* names[] = {"CJTimeLineP01", "CJTimeLineP02", "TL_Show", "TL_End"};
  static Teller teller;
  StopTimeline();
  gType = type;
  auto made = ResourceManagerSubsystem::LoadResourceInstance(std::string("TimeLineAssets/") + names[type]);
  const Weak<Cutscene> scene = made ? made->Get<Cutscene>() : nullptr;
  if (!scene) return;
  isDraw ? PlaceShips(*made, ships) : PlaceAtQuay(*made, ships);
  made->Add<CutsceneCamera>();
  // Ownership goes to the scene here and made is empty afterwards, which is why the rest works
  // through the weak reference.
  ResourceManagerSubsystem::AddSceneTmpObject(&Scene().Adopt(std::move(made)));
  gPlaying = scene;
  if (isDraw) PlayHorn(scene->Object());
  // Bound before Play, so that a cue at the very start is not lost.
  scene->onCue += {&teller, &Teller::Tell};
  scene->Play();
}

void TimelineSwitcher::StopTimeline() {
  if (gPlaying) Destroy(Weak<SceneObject>(&gPlaying->Object()));
}
TimelineSwitcher::shipTimeline TimelineSwitcher::CurPlayTimeLineType() { return gType; }
bool TimelineSwitcher::IsPlaying() { return gPlaying && gPlaying->IsPlaying(); }
