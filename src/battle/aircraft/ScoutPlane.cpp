// Out, round and home.
#include "battle/aircraft/ScoutPlane.h"

#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/control/masks.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/weapons/traverse.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/sound_player.h"
#include "data/tables/property_ids.h"
#include "engine/lang/rounding.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/ray_cast.h"
#include "engine/view/mesh.h"
#include "engine/world/audio_source.h"
#include "engine/world/model.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

// Flies single scouting aircraft out to a point, round a circle and home again. One scene
// component, Scouts, owns them, steps them in each frame and drops those that are gone. FlyTo lays
// out the target, the circle and the starting angle; Fly then moves the aircraft along them until
// ReturnToShip and Land, or OnDie and Fall, end the flight. Whether it is up is read from mState,
// so changes of state go through SetState, which keeps the chart mark and the engine sound in
// step. Messages to the server go out only where IsMainActor holds.
constexpr float kHeight = 12.5f, kNear = 1, kLanding = 10;   // units
constexpr float kSubmarineCircle = 10;

// All of the battle

namespace {
struct Scouts : Component {
  List<Ref<ScoutPlane>> planes;
  static Scouts& Here() {
    // The weak pointer empties when its scene object is destroyed, so the next call builds a new
    // owner instead of using a dead one.
    static Weak<Scouts> all;
    if (!all) all = &Scene().NewObject("_Scouts_").Add<Scouts>();
    return *all;
  }
  void Update() override {
    // A copy is walked, so a step that makes Take add an aircraft can't upset the loop. Those that
    // are gone are erased only afterwards.
    for (const auto& plane : List<Ref<ScoutPlane>>(planes))
      if (!plane->IsGone()) Guard("a scout", [&] { plane->Step(); });
    std::erase_if(planes, [](auto& plane) { return plane->IsGone(); });
  }
  // Finds the ship's aircraft of this kind or makes it; a negative unit matches whatever number it
  // has. The reference stays good when the list grows, as the list holds Refs, but not once Update
  // has erased the aircraft.
  ScoutPlane& Take(ShipController& ship, EAirforceType type, int unit) {
    for (auto& plane : planes)
      if (plane->Ship().Get() == &ship && plane->GetAirforceType() == type && (unit < 0 || plane->RemoteIndex == unit))
        return *plane;
    planes.push_back(New<ScoutPlane>(ship, type));
    if (unit >= 0) planes.back()->RemoteIndex = unit;
    return *planes.back();
  }
};
}
ScoutPlane& ScoutPlane::SeaplaneOf(ShipController& ship) { return Scouts::Here().Take(ship, WaterAirforce, -1); }
ScoutPlane& ScoutPlane::SubmarineAircraft(ShipController& ship, int unit) {
  return Scouts::Here().Take(ship, SubmarineAirforce, unit);
}
// The cast turns another kind of air unit with this number into null, so callers must check the
// result.
Weak<ScoutPlane> ScoutPlane::Of(int unit) { return dynamic_cast<ScoutPlane*>(AirUnit::Find(unit).Get()); }

// One

bool ScoutPlane::Body::IsTeam() const { return Owner() && Owner()->IsTeam(); }
bool ScoutPlane::Body::IsMainActor() const { return Owner() && Owner()->IsMainActor(); }

static void AddFloats(SceneObject& plane) {   // it comes down on the water
  // The mesh is built once, at the first call, and serves later aircraft too. Each strut ends at
  // half the float's distance from the middle: 0.95 for a float at 1.9.
  static const view::Model floats = [] {
    view::MeshBuilder mesh;
    mesh.Brush({0.62f, 0.65f, 0.66f});
    for (const float side : {-1.9f, 1.9f}) {
      mesh.Tube({side, -0.4f, -2.6f}, {side, -0.5f, 2.6f}, 0.25f, 0.55f, 8);
      mesh.Tube({side, -0.5f, 2.6f}, {side, -0.2f, 4.2f}, 0.55f, 0.1f, 8);
      mesh.Wire({side, -0.2f, 1.2f}, {side * 0.5f, 1.6f, 1}, 0.1f);
    }
    return view::Finish(mesh);
  }();
  const auto body = GameUtil::FindSubGameObject(&plane, AirForceMeshVisualComponent::PLANE_BODY);
  body->NewChild("Floats").Add<ModelRenderer>().model = floats;
}
ScoutPlane::ScoutPlane(ShipController& ship, EAirforceType type) : mShip(&ship), mType(type), mPlane(New<Body>()) {
  // The model hangs under Scouts and not under the ship, so it doesn't move or turn with her while
  // it flies.
  SceneObject& model = Scouts::Here().Object().Adopt(NewPlaneModel("Scout"));
  AddFloats(model);
  mPlane->type = type;
  mPlane->RemoteIndex = 0;
  mPlane->Init(mShip, &model, "Scout");
  model.SetActive(false);
  SetReady(true);
}
ScoutPlane::~ScoutPlane() {
  // If it is still up, this takes its mark off the chart and stops the engine while the model is
  // still there.
  SetState(AirforceState_InShip);
  mPlane->DestroyController();
}
bool ScoutPlane::IsMainActor() const { return mShip && mShip->IsMainActor(); }
bool ScoutPlane::IsTeam() const { return mShip && mShip->IsTeam(); }

void ScoutPlane::UpdateNetPropertys(const FightProps& props) {
  using S = ScoutPlane;
  static constexpr PropRow<S> kStats[] = {{AtSea::AircraftSpeed, &S::mSpeed},
                                          {AtSea::HomewardSpeed, &S::mSpeedHome},
                                          {{AtSea::MoreAircraftSight, 50}, &S::mScouts}};
  ReadProps<S>(props, kStats, *this);
  // Sets the most and the current hit points together, so a hull figure also makes a damaged
  // aircraft whole.
  if (const auto most = ReadProp(props, AtSea::AircraftHull)) mPlane->SetWhole(*most);
}
void ScoutPlane::UpdateHP(Weak<ActorController> hitter, float hp, bool isAimed) {
  // Must be taken before UpdateHP overwrites the old value: 80 after 100 gives -20. Only losses
  // are shown, and only to the player who aimed the shot.
  const int change = WholePart(hp - mPlane->CurHp());
  mPlane->UpdateHP(hp);
  if (change < 0 && isAimed && hitter && hitter->IsMainActor()) OnDamageShown(*mPlane, 0, change);
}
void ScoutPlane::SetVisible(bool visible, bool) {
  // The warning is for enemies on their way out or circling; one that is already flying home
  // raises none.
  if (visible && !IsTeam() && mState == AirforceState_Fly)
    GameManager::HandleMessage(MsgType_Arena, MsgCmd_EnimyAirforceFound, 1);
  if (IsUp()) mPlane->SetAirforceVisible(visible);
}

void ScoutPlane::SetState(EAirforceState state) {
  const bool wasUp = IsUp();
  mState = state;
  // From Fly to Back it stays up, so neither the mark nor the sound starts anew.
  if (wasUp == IsUp()) return;
  const ChartMark mark = mType == WaterAirforce ? ChartMark::Seaplane : ChartMark::SubmarineAircraft;
  BattleMapController::MapInstance().FollowMark(mark, *this, IsUp());
  if (IsUp()) {
    if (!mEngine)
      mEngine = &SoundPlayer::CreateAudioSource(PathManager::GetSoundPath("fly"), true, 0.5f, *GetTransform(), 50);
    SoundPlayer::Start(mEngine, SoundType::BattleSound);
  } else if (mEngine) {
    mEngine->Stop();
  }
}

// Orders

glm::vec3 ScoutPlane::StartPlace() const {   // from her bow
  // A ship of size 10 lets it go 4 units ahead of her centre. Aboard, this needs a ship that still
  // exists.
  return IsUp() ? GetPosition()
                : mShip->GetCenterPos() + Ahead(mShip->GetBodyRotation().y) * mShip->GetBodySize() * 0.4f;
}
// Puts the point a quarter of `scouts` beyond the aim. With the aim 100 units off and scouts 40 it
// lies at 110; FlyTo then takes 10 as the radius and steps back by it, so a seaplane's circle has
// its centre on the aim.
glm::vec3 ScoutPlane::WayPoint(glm::vec3 aim, float scouts) const {   // the circle passes through it
  const glm::vec3 place = Flat(aim + Normalized(Flat(aim - StartPlace())) * (scouts / 4));
  return {place.x, kHeight, place.z};
}
// Starts a flight or redirects one. An aircraft that is already up keeps its place, heading and
// hit points, and `from` then gives only the direction of the way.
void ScoutPlane::FlyTo(glm::vec3 from, glm::vec3 wayPoint, float scouts, bool isWhole) {
  if (!IsUp()) {
    if (isWhole) mPlane->UpdateHP(mPlane->MaxHp());
    GetTransform()->position = from;
    GetTransform()->SetAngles({0, mShip->GetBodyRotation().y, 0});
  }
  if (mType == SubmarineAirforce) mPlane->RemoteIndex = RemoteIndex;   // a ship may have several: guns name it so
  const glm::vec3 way = Normalized(Flat(wayPoint - from));
  mTarget = {wayPoint.x, kHeight, wayPoint.z};
  mRadius = mType == WaterAirforce ? scouts / 4 : kSubmarineCircle;
  mCentre = mType == WaterAirforce ? mTarget - way * mRadius : mTarget;
  // The angle at which the way meets the circle. OnCircle takes x from the cosine and z from the
  // sine, so a seaplane begins its round just where it arrives.
  mAngle = std::atan2(way.z, way.x);
  mScouts = scouts;
  // Whatever the last flight left behind would spoil this one: mHasToldLand would silence the
  // report of land, and mIsSpent would have Scouts erase the aircraft.
  mCircles = mHasPassed = mHasToldLand = mIsFalling = mIsSpent = IsHeld = false;
  mReported.reset();
  mSmoke.Hide();
  SetState(AirforceState_Fly);
  GetTransform()->SetActive(true);
}
void ScoutPlane::ReturnToShip() {   // of submarines' aircraft the server hears nothing: it lands them itself
  if (!IsUp() || mIsFalling) return;
  // The state is still the old one here, so a second call on the way home sends nothing.
  if (IsMainActor() && mType == WaterAirforce && mState != AirforceState_Back)
    Send(CM_WARPLANE_RETURN, {.Equipslots = {0}, .GroupIndex = std::uint32_t(mType)});
  SetState(AirforceState_Back);
}
void ScoutPlane::Land() {
  if (!IsUp()) return;
  SetState(AirforceState_InShip);
  mZone.Hide();
  GetTransform()->SetActive(false);
  // A spent aircraft counts as gone, and Scouts drops it; a seaplane is kept for its next flight.
  mIsSpent = mType == SubmarineAirforce;   // it comes anew
  if (IsMainActor() && mType == WaterAirforce)
    Send(CM_WARPLANE_LAND, {.CltTime = float(gClock.seconds), .GroupIndex = std::uint32_t(mType)});
}

// In each frame

void ScoutPlane::Step() {
  const float seconds = gClock.smoothDelta;
  // Comes before the test of IsUp, because OnDie has already set the state to InShip and the fall
  // would otherwise never be played.
  if (mIsFalling) return Fall();
  if (!IsUp()) return;
  if (!IsHeld) Fly(seconds);
  UpdateVisible();
  mPlane->MeshComponent()->Update();
  mPlane->Magnify();
  // Fly may just have landed it, so IsUp is asked again before anything is reported.
  if (!IsMainActor() || !IsUp()) return;
  ShowZone();
  Report();
  LookForLand();
}

glm::vec3 ScoutPlane::OnCircle(float angle) const {
  return {mCentre.x + std::cos(angle) * mRadius, GetPosition().y, mCentre.z + std::sin(angle) * mRadius};
}
void ScoutPlane::Fly(float seconds) {
  constexpr float kClosesUp = 1.5f;   // times its speed, on its way to the circle
  SceneObject& model = *GetTransform();
  const bool returns = mState == AirforceState_Back;
  const glm::vec3 before = model.position, home = Flat(mShip->GetPosition() - before);
  // It must have climbed to 12 of its 12.5 units before it counts as arrived. The reach is at
  // least one frame's way, so a fast aircraft can't leap over the point: at speed 100 and 0.02
  // seconds it is 2 units, not 1.
  if (!returns && !mCircles && before.y >= 12 &&
      glm::distance(Flat(before), Flat(mTarget)) < std::max(kNear, mSpeed * seconds)) {
    mCircles = true;
    if (IsMainActor() && mType == SubmarineAirforce)
      Send(CM_WARPLANE_ARRIVED, {.CltTime = float(gClock.seconds),
                                 .GroupIndex = std::uint32_t(mType),
                                 .UnitIndex = std::uint32_t(RemoteIndex)});
  }
  glm::vec3 place, way;
  if (mCircles && !returns) {
    mAngle += Pace() * seconds;
    const glm::vec3 step = OnCircle(mAngle) - before;
    // The point on the circle moves on by the clock and the aircraft chases it, at most at one and
    // a half times its speed. A submarine's aircraft begins at the centre and gets out to its
    // circle this way.
    const float most = kClosesUp * mSpeed * seconds;
    way = step;
    place = before + (glm::length(step) > most ? Normalized(step) * most : step);
  } else {
    way = returns ? home : Flat(mTarget - before);
    const float heading = EaseAngle(HeadingOf(model), HeadingOf(way), (returns ? 7.5f : 5) * seconds);
    // It moves where its nose points, not straight at the goal, so it flies a curve while the
    // heading is still coming round.
    place = before + Ahead(heading) * ((returns ? mSpeedHome : mSpeed) * seconds);
    const float size = std::max(mShip->GetBodySize(), 1.f);
    // Comes down within two ship sizes of home: for a size of 10 it aims at 12.5 units from 20
    // away and at 6.25 from 10 away. The floor of 1 for the size keeps the division from zero.
    place.y = Ease(before.y, returns ? kHeight * std::min(glm::length(home) / (2 * size), 1.f) : kHeight, seconds);
  }
  // Pulls towards the reported place in each frame until the next report replaces or clears it.
  if (mReported) place = Ease(place, *mReported, seconds);   // it isn't far
  // The model still has its old heading here, so the difference is this frame's turn. A turn of
  // 0.5 gives a bank of 10 on the circle and 5 elsewhere; from 1 on it grows no more.
  const float turned = EaseAngle(HeadingOf(model), HeadingOf(way), 5 * seconds),
              bank = glm::clamp(HeadingOf(model) - turned, -1.f, 1.f) * (mCircles ? 20.f : 10.f);
  model.SetAngles({0, turned, EaseAngle(Near(model.Angles().z, 0), bank, seconds)});
  model.position = MapSetter::CheckMapEdge(place);
  // The distance is the one from before this step. At a homeward speed of 100 the 10 units decide
  // unless a frame lasts longer than 0.1 seconds.
  if (returns && glm::length(home) < std::max(kLanding, mSpeedHome * seconds)) Land();
}
void ScoutPlane::CorrectPlace(glm::vec3 reported) {
  constexpr float kFar = 5;   // units: nearer it may go on by itself
  // Cleared first, so that a report close by ends an earlier correction.
  mReported.reset();
  if (!IsMainActor() && glm::distance(GetPosition(), reported) > kFar) mReported = reported;
}

void ScoutPlane::ShowZone() {   // it goes along until the aim is reached
  constexpr glm::vec4 kBlue{0.35f, 0.75f, 1, 1};
  if (mType != WaterAirforce) return;
  // Once set it stays set for the flight, so the zone rests on the centre and doesn't jump back to
  // the aircraft.
  mHasPassed |= mCircles || glm::distance(Flat(GetPosition()), Flat(mCentre)) < kNear;
  mZone.Show(mHasPassed ? mCentre : GetPosition(), mScouts / 2, kBlue);
}
void ScoutPlane::Report() {
  constexpr float kGap = 0.2f;   // seconds
  if (gClock.seconds - mLastReport <= kGap) return;
  mLastReport = gClock.seconds;
  const bool circles = mCircles && mState == AirforceState_Fly;
  // On the circle this is the place one second ahead, since Pace is the angle for a second;
  // otherwise it is where the aircraft is now.
  const glm::vec3 place = GetPosition(), soon = MapSetter::CheckMapEdge(circles ? OnCircle(mAngle + Pace()) : place);
  Send(CM_WARPLANE_MOVE, {.position_x = soon.x,
                          .position_y = soon.y,
                          .position_z = soon.z,
                          .CltTime = float(gClock.seconds),
                          .Speed = circles && mType == SubmarineAirforce ? mSpeed / 10 : mSpeed,
                          .current_x = place.x,
                          .current_y = place.y,
                          .current_z = place.z,
                          .GroupIndex = std::uint32_t(mType),
                          .WarplaneIndex = std::uint32_t(mType == SubmarineAirforce ? RemoteIndex : 0)});
}
void ScoutPlane::LookForLand() {
  constexpr float kAhead = 2.5f;   // units
  // Told once in a flight, and not on the way home; FlyTo allows it again.
  if (mHasToldLand || mState != AirforceState_Fly) return;
  if (!LineCast(GetPosition(), GetPosition() + AheadOf(*GetTransform()) * kAhead, kLandMask)) return;
  mHasToldLand = true;
  if (mType == SubmarineAirforce)
    Send(CM_WARPLANE_DASH, {.GroupIndex = SubmarineAirforce, .WarplaneIndex = std::uint32_t(RemoteIndex)});
  else
    Send(CM_WARPLANE_DASH, {.Equipslots = {0}, .GroupIndex = std::uint32_t(mType)});
}

// Shot down

void ScoutPlane::OnDie() {
  // The flag is exchanged only if it is up, so a second call does nothing and one aboard never
  // starts to fall.
  if (!IsUp() || std::exchange(mIsFalling, true)) return;
  mPlane->UpdateHP(0);
  SetState(AirforceState_InShip);
  mZone.Hide();
  // Though spent, it isn't gone while it falls: IsGone waits for mIsFalling, which Fall clears
  // below the water's surface.
  mIsSpent = mType == SubmarineAirforce;
  mPlane->StartDieDrop(AheadOf(*GetTransform()));
  if (!IsInPlayerView(GetPosition())) return;
  ParticleManager::Spawn("YRLA_fx_feijibeiji", GetPosition());
  mSmoke.Show("YRLA_fx_feijituowei", *GetTransform());
}
void ScoutPlane::Fall() {
  mPlane->DieDropUpdate();
  if (GetPosition().y >= 0) return;
  mIsFalling = false;
  if (IsInPlayerView(GetPosition())) ParticleManager::Spawn("YRLA_fx_feijiluoshui", GetPosition());
  mSmoke.Hide();
  GetTransform()->SetActive(false);
}
