// Their way, and the end of it.
#include "battle/aircraft/KamikazePlanes.h"

#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "battle/surroundings/CameraBattleEffect.h"
#include "battle/weapons/traverse.h"
#include "core/assets/resources.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

// Flies numbered aircraft from the server's orders and keeps one entry for each in a map. A move
// order creates the aircraft or gives it a new goal, an attack order turns cruising into a dive,
// and the frame update steers, moves and marks them all. Those that reach the water are burst
// after that loop. The player's warning is worked out again from the remaining entries when one is
// added, redirected or removed. The single instance is held weakly, so it is created again once
// its scene object has gone.
KamikazePlanes& KamikazePlanes::Here() {
  static Weak<KamikazePlanes> all;
  if (!all) all = &Scene().NewObject("_KamikazePlanes_").Add<KamikazePlanes>();
  return *all;
}

void KamikazePlanes::WarnPlayer() {   // as long as any comes for him
  const bool isWarned = !AtPlayer().empty();
  // A message is sent only when the answer changes, so calling this repeatedly doesn't show the
  // warning again.
  if (std::exchange(mIsWarned, isWarned) != isWarned)
    GameManager::HandleMessage(MsgType_Arena, isWarned ? MsgCmd_ZSXJTips : MsgCmd_HIdeZSXJTips);
}

void KamikazePlanes::FlyMove(int number, int target, glm::vec3 from, glm::vec3 to) {
  Plane& plane = mPlanes[number];
  const auto ship = Battle().GetShipController(target);
  plane.target = target;
  plane.goal = to;
  plane.isDiving = false;
  plane.isAtPlayer = ship && ship->IsMainActor();
  // An aircraft that is already up stays where it is and just takes the new goal; the starting
  // place is ignored.
  if (plane.model) return WarnPlayer();
  auto model = ResourceManagerSubsystem::LoadResourceInstance("Models/Items/FlySkill/FlySkill20105");
  // The entry made above must not stay without a model, since Update dereferences the model of
  // each one.
  if (!model) return void(mPlanes.erase(number));
  plane.model = &Object().Adopt(std::move(model));
  plane.model->position = from;
  plane.model->SetAngles({0, HeadingOf(to - from), 0});
  WarnPlayer();
}
void KamikazePlanes::FlyAttack(int number, int target) {
  const auto plane = mPlanes.find(number);
  if (plane != mPlanes.end()) {
    plane->second.target = target;
    plane->second.goal = Flat(plane->second.goal);   // should she have gone
    plane->second.isDiving = true;
  }
}
void KamikazePlanes::Forget() {
  for (auto& [number, plane] : mPlanes) {
    BattleMapController::MapInstance().HideMark(ChartMark::Bomber, number);
    Destroy(plane.model);
  }
  mPlanes.clear();
  WarnPlayer();
}

List<glm::vec3> KamikazePlanes::AtPlayer() const {
  List<glm::vec3> places;
  for (const auto& [number, plane] : mPlanes)
    if (plane.isAtPlayer && plane.model) places.push_back(plane.model->position);
  return places;
}

void KamikazePlanes::Update() {
  constexpr float kCruise = 0.3f, kDive = 150;   // of the way that is left, and units, a second
  List<int> down;
  for (auto& [number, plane] : mPlanes) {
    SceneObject& model = *plane.model;
    // A diving aircraft follows its target in each frame. If the ship is no longer found, the last
    // goal stands.
    if (const auto ship = plane.isDiving ? Battle().GetShipController(plane.target) : nullptr)
      plane.goal = Flat(ship->GetPosition());
    const glm::vec3 way = Normalized(plane.goal - model.position);
    const float pitch = -glm::degrees(std::asin(glm::clamp(way.y, -1.f, 1.f)));
    const glm::vec3 angles = model.Angles();
    const float turn = plane.isDiving ? 1 : std::min(5 * gClock.delta, 1.f);
    model.SetAngles({EaseAngle(Near(angles.x, 0), pitch, turn), EaseAngle(angles.y, HeadingOf(way), turn), 0});
    // The dive's step is cut to the distance left: at 0.02 seconds it is 3 units, but with 2 to go
    // it is 2, so it cannot shoot past the goal. Cruising takes a share of the way instead and
    // slows as it gets near.
    model.position = plane.isDiving ? model.position + way * std::min(kDive * gClock.delta,
                                                                      glm::distance(model.position, plane.goal))
                                    : Ease(model.position, plane.goal, kCruise * gClock.delta);
    BattleMapController::MapInstance().ShowMark(ChartMark::Bomber, number,
                                                {.place = model.position, .heading = model.Angles().y});
    // Burst erases from the map, which would break the loop that is running over it, so numbers
    // are collected first.
    if (plane.isDiving && model.position.y <= 0.1f) down.push_back(number);
  }
  for (const int number : down) Burst(number);
}
void KamikazePlanes::Burst(int number) {
  constexpr float kShake = 0.05f;
  // A copy, because the entry is erased before its goal, model and target flag are used. Erasing
  // first also lets WarnPlayer count only those that are left.
  const Plane plane = mPlanes[number];
  mPlanes.erase(number);
  BattleMapController::MapInstance().HideMark(ChartMark::Bomber, number);
  ParticleManager::Spawn("YRLA_fx_feijibaozha_chuan", plane.goal);
  Destroy(plane.model);
  WarnPlayer();
  if (!plane.isAtPlayer) return;
  CameraBattleEffect::ShowBrokenFullScreen();
  if (const auto camera = CameraSmoothFollow::Running()) camera->EnableShakeEffect(kShake);
}
