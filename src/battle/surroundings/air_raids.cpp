// A raid that belongs to a map's story: a bomber flies its route, and what stands there is in ruins, bomb by bomb.
#include "battle/control/angles.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/surroundings/RaidSite.h"
#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/doors/battle.h"
#include "core/random.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "data/tables/meta_data.h"
#include "engine/assets/templates.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/land.h"
#include "engine/world/audio_source.h"
#include "engine/world/model.h"
#include "tables/StdSceneChange.h"

constexpr float kDropsFrom = 10, kBetweenBombs = 0.5f, kStays = 5;   // units, seconds

namespace {
// The parts of a place by name: those that stand whole, and one state of ruin after another. Parts
// that can't be found stay in the lists as null, so the index of a state still matches its bomb.
struct Ruins {
  explicit Ruins(const StdSceneChange& row) : place(Scene().Find(row.rootbase_res)) {
    whole = Parts(GetPropertyList<std::string>(row, "first_res"));
    states = Parts(GetPropertyList<std::string>(row, "change_res"));
  }
  List<Weak<SceneObject>> Parts(const List<std::string>& names) const {   // up to the first without a name
    List<Weak<SceneObject>> parts;
    for (std::size_t i = 0; i < names.size() && !names[i].empty(); ++i) parts.push_back(Part(names[i]));
    return parts;
  }
  Weak<SceneObject> Part(const std::string& name) const {
    return place && !name.empty() ? GameUtil::FindSubGameObject(place, name) : nullptr;
  }
  void Show(int state) const {   // beyond the last it stays as it is
    // Even when the state is beyond the last, the whole building goes.
    HideWhole();
    for (int i = 0; state < int(states.size()) && i < int(states.size()); ++i)
      if (states[i]) states[i]->SetActive(i == state);
  }
  // With 3 bombs and 6 states, those at 2 and 5 are shown, the last of each place. With 0 bombs
  // none is shown, and the remainder is never taken.
  void ShowEnd(int bombs) const {   // more states than bombs belong to several places: each shows its last one
    HideWhole();
    for (int i = 0; i < int(states.size()); ++i)
      if (states[i]) states[i]->SetActive(bombs > 0 && i % bombs == bombs - 1);
  }
  void HideWhole() const {
    for (auto& part : whole)
      if (part) part->SetActive(false);
  }
  void ShowOnChart(const StdSceneChange& row) const {
    // Only a place with a RaidSite can be marked; others change in the scene alone.
    const auto site = place && row.change_map_mini > 0 ? place->Get<RaidSite>() : nullptr;
    if (site) site->isRuined = true;
  }
  Weak<SceneObject> place;
  List<Weak<SceneObject>> whole, states;
};

class AirRaid : public Component {
 public:
  // Has to run before the first Update, which uses the row and the plane without asking. The place
  // must exist too, as the alarm sounds there when there is no siren; ChangeBattleScene sees to
  // both.
  void Begin(Row<StdSceneChange> row) {
    static int raids = 0;
    mRow = row;
    // Keeps the marks of several raids on the chart apart. The bomber uses the negative number,
    // its target and explosions the positive one.
    mNumber = ++raids;
    mRuins.emplace(*row);
    const int bombs = std::max(row->pelt, 0);   // what has a later number may be another raid's
    // With 4 bombs and 8 states, the first 4 are this raid's.
    if (int(mRuins->states.size()) > bombs) mRuins->states.resize(bombs);
    mTarget = {row->pelt_place_x, 0, row->pelt_place_z};
    const glm::vec3 from{row->fiy_first_x, row->fiy_first_y, row->fiy_first_z};
    // Level, so the plane keeps the height it starts at.
    mWay = Normalized(Flat(mTarget - from));
    if (auto model = ResourceManagerSubsystem::LoadResourceInstance(row->planeModle))
      mPlane = &Object().Adopt(std::move(model));
    // Without a model an empty object flies the route, and the bombs still fall.
    if (!mPlane) mPlane = &Object().NewChild("Bomber");
    mPlane->position = from;
    mPlane->SetAngles({0, HeadingOf(mWay), 0});
    const auto siren = mRuins->Part(row->sound_pos_res);
    mAlarm = &SoundPlayer::CreateAudioSource(PathManager::GetSoundPath(row->raid_sound), true, 0.5f,
                                             siren ? *siren : *mRuins->place, 50);
    SoundPlayer::Start(mAlarm, SoundType::BattleSound);
    Chart().ShowMark(ChartMark::BombTarget, mNumber, {.place = mTarget});
  }
  // Three phases: it flies until it is within 10 units of the target, drops a bomb every half
  // second, then flies on for 5 seconds and leaves. With 3 bombs they fall at 0, 0.5 and 1 second
  // after it gets there, and it is gone at 6.
  void Update() override {
    const glm::vec3 place = mPlane->position += mWay * (mRow->fiy_speed * gClock.delta);
    Chart().ShowMark(ChartMark::Bomber, -mNumber, {.place = place, .heading = HeadingOf(mWay)});
    // Once there, the distance no longer counts, or the plane would stop bombing as it flies past.
    if (!mIsThere && glm::distance(Flat(place), mTarget) > kDropsFrom) return;
    // The target's mark goes once, on the first frame there.
    if (!std::exchange(mIsThere, true)) Chart().HideMark(ChartMark::BombTarget, mNumber);
    mWait -= gClock.delta;
    if (mWait > 0) return;
    if (mIsOver) return Leave();
    if (mDropped < mRow->pelt) Drop(Flat(place));
    // In the same frame as the last bomb, so the longer wait of End replaces that between bombs. A
    // raid without bombs ends as soon as it arrives.
    if (mDropped >= mRow->pelt) End();
  }

 private:
  static BattleMapController& Chart() { return BattleMapController::MapInstance(); }
  void Drop(glm::vec3 place) {
    Chart().ShowMark(ChartMark::Explosion, mNumber, {.place = place});
    ParticleManager::Spawn(RandomRange(0, 2) ? mRow->res_bigduang : mRow->res_smallduang,
                           place + glm::vec3(0, 0.1f, 0));
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(mRow->duang_sound), place, 1, 50, SoundType::BattleSound);
    // Counted up after use: the first bomb shows state 0.
    mRuins->Show(mDropped++);
    mWait = kBetweenBombs;
  }
  void End() {   // it flies on for a while
    mIsOver = true;
    mWait = kStays;
    if (mAlarm) mAlarm->Stop();
    // Only now, so the chart shows the place as ruined after the last bomb, not the first.
    mRuins->ShowOnChart(*mRow);
  }
  void Leave() {
    Chart().HideMark(ChartMark::Bomber, -mNumber);
    Chart().HideMark(ChartMark::Explosion, mNumber);
    // The raid has an object to itself, which goes with it; nothing of it may be used after this.
    Destroy(Weak<SceneObject>(&Object()));
  }

  Row<StdSceneChange> mRow;
  std::optional<Ruins> mRuins;
  int mNumber = 0, mDropped = 0;
  bool mIsThere = false, mIsOver = false;
  float mWait = 0;   // seconds until the next bomb, or the end
  glm::vec3 mTarget{0}, mWay{0};
  Weak<SceneObject> mPlane;
  Weak<AudioSource> mAlarm;
};
}

void ChangeBattleScene(int change, bool isPlayed) {
  const auto row = FindMetaData<StdSceneChange>(change);
  if (!row || !Scene().Find(row->rootbase_res)) return;   // that map hasn't the place
  // Played, the raid runs its course over time. Otherwise only its result is put in place at once,
  // without plane or sound.
  if (isPlayed) return Scene().NewObject("_BombForRoadManager_").Add<AirRaid>().Begin(row);
  const Ruins ruins(*row);
  ruins.ShowEnd(row->pelt);
  ruins.ShowOnChart(*row);
}

// `RaidTarget(place=-900,400 bombs=4)`: a lighthouse on its rock, and what each bomb leaves of it.
static const ComponentWord kTarget{
    "RaidTarget", [](SceneObject& object, const TemplateSettings& settings) {
      constexpr float kMetresPerUnit = 10, kTower = 46, kFoot = 8;   // metres
      const auto place = Split(settings.Text("place"), ",");
      const int bombs = int(settings.Number("bombs", 4));
      // The parts below are in metres, and the scale turns them into units. The place is in metres
      // too: "-900,400" lies at -90 and 40.
      object.scale = glm::vec3(1 / kMetresPerUnit);
      object.position = glm::vec3(ParseStrict<float>(place[0]), 0, ParseStrict<float>(place[1])) / kMetresPerUnit;
      // ShowOnChart looks for this on the place itself, not on its parts.
      object.Add<RaidSite>();
      object.NewChild("Siren").position.y = kTower;
      object.NewChild("Rock").Add<ModelRenderer>().model = view::BuildIsland({91, {130, 110}, kFoot + 4});
      for (int state = 0; state <= bombs; ++state) {   // it sinks into its rubble
        SceneObject& tower = object.NewChild(state ? Format("Damage{0}", state) : "Whole");
        tower.Add<ModelRenderer>().model = view::BuildLighthouse();
        // With 4 bombs each state lies 10.35 metres lower: the whole tower at 8, the first damage
        // at -2.35, the last at -33.4.
        tower.position.y = kFoot - kTower * 0.9f * float(state) / float(bombs);
        // Only the whole tower is seen at first; Ruins switches between the others.
        tower.SetActive(state == 0);
      }
    }};
