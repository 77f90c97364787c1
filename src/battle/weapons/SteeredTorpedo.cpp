// Its run, and what ends it.
#include "battle/weapons/SteeredTorpedo.h"

#include "battle/control/LookRound.h"
#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/projectiles/TorpedoBullet.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/weapons/traverse.h"
#include "core/assets/resources.h"
#include "core/device/path_manager.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "data/tables/property_ids.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/collider.h"
#include "engine/sim/ray_cast.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
using namespace PROTO_ARENA_LOGIC;

// Runs the torpedo that a player steers, from launch until End. One list in the scene holds a
// torpedo for each ship that was asked for one, and steps them in each frame. On the pilot's own
// client Step moves it by the rudder, sends reports and looks ahead for something to strike;
// elsewhere it follows the curve made from reports. A strike only halts the run and tells the
// server: End closes it, GoOn lets it run on. The hull outlasts the run by a moment, and the same
// object serves the ship's next launch.
constexpr float kDepth = -0.1f, kStraight = 2;   // units; seconds after the launch
constexpr double kWatched = 1.5;                 // seconds

namespace {
struct Torpedoes : Component {   // all of the battle
  List<Ref<SteeredTorpedo>> all;
  static Torpedoes& Here() {
    // Weak, so that once the object is gone the next call makes a new one with an empty list.
    static Weak<Torpedoes> torpedoes;
    if (!torpedoes) torpedoes = &Scene().NewObject("_SteeredTorpedoes_").Add<Torpedoes>();
    return *torpedoes;
  }
  void Update() override {
    // Comes before the steps, since UpdateVisible uses mShip without a test.
    std::erase_if(all, [](auto& torpedo) { return !torpedo->Ship(); });
    // Walks a copy: a step that leads to Of would add to the list and upset a loop over it. The
    // copy's Refs also keep each torpedo alive until the loop is over.
    for (const auto& torpedo : List<Ref<SteeredTorpedo>>(all)) Guard("a steered torpedo", [&] { torpedo->Step(); });
  }
};
}
SteeredTorpedo& SteeredTorpedo::Of(ShipController& ship) {
  Torpedoes& here = Torpedoes::Here();
  for (auto& torpedo : here.all)
    if (torpedo->Ship().Get() == &ship) return *torpedo;
  here.all.push_back(New<SteeredTorpedo>(ship));
  return *here.all.back();
}
Weak<SteeredTorpedo> SteeredTorpedo::Find(int unit) {
  for (auto& torpedo : Torpedoes::Here().all)
    if (torpedo->IsRunning() && torpedo->RemoteIndex == unit) return &*torpedo;
  return nullptr;
}
List<Weak<SteeredTorpedo>> SteeredTorpedo::AllRunning() {
  List<Weak<SteeredTorpedo>> running;
  for (auto& torpedo : Torpedoes::Here().all)
    if (torpedo->IsRunning()) running.push_back(&*torpedo);
  return running;
}

SteeredTorpedo::SteeredTorpedo(ShipController& ship) : mShip(&ship) {
  mHull = &Torpedoes::Here().Object().NewChild("_OpenSkyTorpedoTarget_");
  mHull->Add<ActorVisualComponent>().Init(*this);
  mCameraTarget = &mHull->NewChild("_OpenSkyTorpedoCamTarget_");
  mCameraTarget->Add<LookRound>();
  mShell = &mHull->NewChild("ShipCollision");
  mShell->layer = LAYER_PLAYER_OPEN_SKY_TORPEDO;
  mShell->Add<Collider>().size = {0.3f, 1, 1.2f};
  mHull->SetActive(false);
  SetReady(true);
}
SteeredTorpedo::~SteeredTorpedo() { Destroy(mHull); }
bool SteeredTorpedo::IsMainActor() const { return mShip && mShip->IsMainActor(); }
bool SteeredTorpedo::IsTeam() const { return mShip && mShip->IsTeam(); }

void SteeredTorpedo::UpdateNetPropertys(const FightProps& props) {
  using T = SteeredTorpedo;
  static constexpr PropRow<T> kStats[] = {
      {AtSea::TorpedoSpeed, &T::mSpeed}, {AtSea::Turning, &T::mTurns}, {AtSea::Sight, &T::Sight}};
  ReadProps<T>(props, kStats, *this);
  // A new hull value also fills the hit points up again, whatever was lost before.
  if (const auto most = ReadProp(props, AtSea::Hull)) HitPoints = MaxHitPoints = int(*most);
}

glm::vec3 SteeredTorpedo::StartPlace() const {
  constexpr float kBeside = 2;   // units to port
  const glm::vec3 ahead = Ahead(mShip->GetBodyRotation().y);
  return mShip->GetPosition() - glm::vec3(ahead.z, 0, -ahead.x) * kBeside;
}
glm::vec3 SteeredTorpedo::AimPlace() const { return StartPlace() + Ahead(mShip->GetBodyRotation().y) * 2.5f; }

void SteeredTorpedo::BuildBody(const StdBullet& look) {
  constexpr glm::vec4 kOutline{0.4f, 0.59f, 0.63f, 0.75f};   // it shows through the water
  mBody = &mHull->NewChild("ShipBody");
  // Each part is lifted by 0.1, so that it floats at height 0 while the hull runs at -0.1. One
  // that fails to load is left out.
  for (const std::string& part : {look.bullet_res, std::string("Models/Torpedoes/Steered")})   // its foam, and itself
    if (auto loaded = ResourceManagerSubsystem::LoadResourceInstance(part))
      mBody->Adopt(std::move(loaded)).position.y = -kDepth;
  for (auto& renderer : mBody->GetBelow<ModelRenderer>(true))
    renderer->material.Own()->colours["_LineColor"] = kOutline;
  mIcon = GameUtil::FindSubGameObject(mBody, "Icon");
}
void SteeredTorpedo::Launch(glm::vec3 from, glm::vec3 to, Row<StdBullet> look) {
  // The body is built once and kept, so a later launch with another look changes the sounds and
  // the explosion but not the model.
  if (!mBody && look) BuildBody(*look);
  if (mIcon) ShowSide(*mIcon, *mShip);
  mLook = look;
  mHull->position = {from.x, kDepth, from.z};
  mHull->SetAngles({0, HeadingOf(to - from), 0});
  mHull->SetActive(true);
  mShell->SetActive(true);
  mRudder = mTurn = mRanFor = 0;
  mIsRunning = true;
  // With the old report forgotten, Replay leaves the torpedo at its launch place until a new one
  // comes, instead of going on along the last run's curve.
  mHasStruck = mHasReport = false;
  BattleMapController::MapInstance().FollowMark(ChartMark::OpenSkyTorpedo, *this, true);
  if (look && IsInPlayerView(from))
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(look->fire_sound), from, 1, 50, SoundType::BattleSound);
}
void SteeredTorpedo::End() {
  // A second call does nothing, so a run has one explosion and mEnded keeps the first time.
  if (!std::exchange(mIsRunning, false)) return;
  mEnded = gClock.seconds;
  mShell->SetActive(false);
  if (IsInPlayerView(GetPosition())) ParticleManager::Spawn("YRLA_fx_zhanji_baozha", Flat(GetPosition()));
  BattleMapController::MapInstance().FollowMark(ChartMark::OpenSkyTorpedo, *this, false);
  // Only the body goes at once. The hull carries the camera target, and Step switches it off when
  // kWatched has passed: a run that ends at 100 keeps its hull until 101.5.
  if (mBody) mBody->SetActive(false);
}
bool SteeredTorpedo::IsToBeWatched() const { return mIsRunning || gClock.seconds - mEnded < kWatched; }

// In each frame

void SteeredTorpedo::Step() {
  if (!mIsRunning) {
    if (mHull->IsActive() && !IsToBeWatched()) mHull->SetActive(false);
    return;
  }
  // Brings back a body that End switched off; UpdateVisible may hide it again in the same frame.
  if (mBody && !mBody->IsActive()) mBody->SetActive(true);
  IsMainActor() ? Run(gClock.delta) : Replay(gClock.smoothDelta);
  UpdateVisible();
}

void SteeredTorpedo::Run(float seconds) {
  if (mHasStruck) return;   // it waits for the server
  mRanFor += seconds;
  // Steer sets mInputs to 2, so one call counts for two frames, and then the rudder is 0 unless it
  // is called again. The count also runs down during the straight start.
  const float rudder = mInputs-- > 0 && mRanFor > kStraight ? mRudder : 0;
  mTurn = glm::clamp(mTurn + (std::abs(rudder) > 0.01f ? seconds : -seconds), 0.f, 1.f);
  const glm::vec3 angles = mHull->Angles();
  // Headings grow to starboard, so a rudder to port, above 0, lowers this one. With full rudder,
  // mTurns at 10 and mTurn at 0.5, half a second into the turn, it changes by 5 degrees a second.
  const float heading = angles.y - rudder * mTurns * mTurn * seconds;
  mHull->SetAngles({0, heading, Ease(Near(angles.z, 0), 10 * rudder, 2.5f * seconds)});
  const glm::vec3 place = mHull->position + Ahead(heading) * (mSpeed * seconds);
  // Nothing else was struck, so it gives its own number. The hull keeps its last place inside the
  // map.
  if (MapSetter::CheckIsMapEdge(place)) return StrikeAt(mHull->position, std::uint32_t(RemoteIndex));
  mHull->position = place;
  if (gClock.seconds - mLastReport > (std::abs(rudder) > 0.25f ? 0.1f : 0.2f)) Report();
  LookAhead();
}
void SteeredTorpedo::Report() {
  constexpr float kSoon = 2.5f;   // seconds
  mLastReport = gClock.seconds;
  // The place it would reach in 2.5 seconds on this heading, 25 units on at a speed of 10, held to
  // the map by CheckMapEdge. Both this and the present place are sent.
  const glm::vec3 place = mHull->position, angles = mHull->Angles(),
                  soon = MapSetter::CheckMapEdge(place + Ahead(angles.y) * (mSpeed * kSoon));
  Send(CM_OPENAIR_TORPEDO_MOVE,
       {.position_x = soon.x,
        .position_y = soon.y,
        .position_z = soon.z,
        .Orientation = ShipMoveRemoteData::CompressRotate({angles.x, angles.y, angles.z, mRudder + 10}),
        .CltTime = float(gClock.seconds),
        .Speed = mSpeed,
        .current_x = place.x,
        .current_y = place.y,
        .current_z = place.z});
}

// Ships, decoys and other torpedoes are named by their number; land and the map's edge end it alone.
void SteeredTorpedo::LookAhead() {
  constexpr float kAhead = 2.5f;   // units
  const glm::vec3 from = Flat(mHull->position), way = Ahead(HeadingOf(*mHull));
  const RayHit hit = LineCast(
      from, from + way * kAhead,
      (kShellMask & ~MaskOf(LAYER_GROUND)) | MaskOf(LAYER_BUNKER_NO_REFLECTION, LAYER_PLAYER_OPEN_SKY_TORPEDO));
  const auto actor = ActorOf(hit.object);
  // The shell's own layer is in the mask, so the line may meet this very torpedo. Neither that nor
  // the ship that launched it counts as a strike.
  if (!hit || actor.Get() == this || (actor && actor.Get() == static_cast<ActorController*>(mShip.Get()))) return;
  // The vector way has length 1, so the explosion is shown one unit short of what was hit.
  StrikeAt(hit.point - way, std::uint32_t(actor ? actor->RemoteIndex : RemoteIndex));
}
void SteeredTorpedo::StrikeAt(glm::vec3 place, std::uint32_t unit) {
  // Run stands still from here until GoOn or a new launch clears this.
  mHasStruck = true;
  Send(CM_OPENAIR_TORPEDO_DASH, {.CltTime = float(gClock.seconds), .index = unit});
  if (!mLook || !IsInPlayerView(place)) return;
  ParticleManager::Spawn(mLook->res_explode_particle, Flat(place));
  SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(mLook->hit_sound), place, 1, 50, SoundType::BattleSound);
}

void SteeredTorpedo::Follow(const ShipMoveRemoteData& report) {
  if (IsMainActor()) return;
  // The curve starts from the present place and heading, not from those of the last report, so
  // that the torpedo bends towards the new one without a jump.
  mCurve.Join(report, mHull->position, Ahead(HeadingOf(*mHull)));
  mHasReport = true;
}
void SteeredTorpedo::Replay(float seconds) {
  if (!mHasReport) return;
  const glm::vec3 before = mHull->position;
  glm::vec3 place = before;
  mCurve.GoOn(place, mReplaySpeed, seconds);
  place = MapSetter::CheckMapEdge(place);
  place.y = kDepth;
  // Without a move there is no direction to take a heading from, so the old one stays. The height
  // was set before this, so it doesn't count as a move.
  if (place != before) mHull->SetAngles({0, EaseAngle(HeadingOf(*mHull), HeadingOf(place - before), 5 * seconds), 0});
  mHull->position = place;
}

// Who plays sees all of them; who looks on, those near the ship that he follows.
void SteeredTorpedo::UpdateVisible() {
  const auto eyes = PlayerShipController::GetActivePlayerController();
  if (!eyes || !mBody) return;
  const float far = glm::distance(GetPosition(), eyes->GetDectectionPostion());
  const bool isSeen = eyes->IsMainActor() || (IsVisibleOnMap() && far <= eyes->Player().UnderWaterDetectionRange());
  SetUnderDetection(isSeen);
  if (mBody->IsActive() != isSeen) mBody->SetActive(isSeen);
  if (mIcon) mIcon->SetActive(!IsMainActor() || mShip->IsCameraLookAtShip());   // the pilot knows whose it is
}
