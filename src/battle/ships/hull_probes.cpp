// Lines round the hull feel for land and ships before each step and turn. What she rams is told to the server.
#include <array>

#include "battle/control/MapSetter.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/control/masks.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/skill_ids.h"
#include "battle/weapons/traverse.h"
#include "core/scenes/layers.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"

// Decides whether the ship can take a step, and how she gets free when she can't. CanMove casts
// three lines, tests hull against hulls and land, and records the outcome in mObstacle, mInHerWay
// and mIsHeldAstern. HeldBy, FindWayOut and HaulOffLand read that record, so CanMove has to run
// before them. Steps and turns measure land alike, through HasRoom and LandInHull. Rams are told
// from within the probing, before the step is granted or refused.
constexpr int kBullCrash = 52;   // StdSkill.type

std::uint32_t PlayerShipController::HullMask() const { return IsShipDivingDown() ? kDivedHullMask : kHullMask; }

// Land stops her wherever it lies on the line, also behind a ship that doesn't.
static bool HasLand(glm::vec3 from, glm::vec3 to) { return bool(LineCast(Flat(from), Flat(to), kLandMask)); }

static bool IsIntangible(const ShipController& ship) { return ship.IsGhostState() || ship.IsSuperDeepDivingState(); }

// Two boxes overlap if their shadows do on both axes of each hull; a gap on one axis parts them. A
// hull reaches half her length along the keel, but a third of her width abeam. Two parallel hulls
// 10 long and 3 wide reach 5 and 1 each: they overlap when less than 10 apart lengthwise and less
// than 2 sideways.
static bool Overlap(const ShipController& one, const ShipController& other) {
  const glm::vec3 between = other.GetCenterPos() - one.GetCenterPos();
  const auto reach = [](const ShipController& ship, glm::vec3 axis) {
    const glm::vec3 keel = Ahead(ship.GetBodyRotation().y), abeam{keel.z, 0, -keel.x};
    return std::abs(glm::dot(keel, axis)) * ship.GetBodySize() / 2 +
           std::abs(glm::dot(abeam, axis)) * ship.MeshComponent()->GetBodyWidth() / 3;
  };
  const float heading = one.GetBodyRotation().y, another = other.GetBodyRotation().y;
  return std::ranges::all_of(std::array{heading, heading + 90, another, another + 90}, [&](float way) {
    return std::abs(glm::dot(between, Ahead(way))) < reach(one, Ahead(way)) + reach(other, Ahead(way));
  });
}

bool PlayerShipController::CanMove(glm::vec3 offset) {
  Probe probe;
  // The three lines share one Probe, whose told flags keep the same ram from being sent once for
  // each line.
  for (int caster = 0; caster < 3; ++caster) Look(probe, caster, offset);
  WarnOfObstacles(offset);
  if (const auto other = probe.obstacle == Obstacle::None ? EnteredBy(offset) : nullptr) probe.Meet(*other);
  if (probe.obstacle == Obstacle::None && !HasRoom(GetPosition() + offset, GetBodyRotation().y))
    probe.obstacle = Obstacle::Land;
  mObstacle = probe.obstacle;
  mInHerWay = probe.ship;
  mIsHeldAstern = MoveSign() < 0;
  return mObstacle == Obstacle::None;
}

Obstacle PlayerShipController::HeldBy() const {   // a ship may have gone her way meanwhile
  if (IsDie()) return Obstacle::None;
  if (mObstacle != Obstacle::Ship) return mObstacle;
  const auto isNear = [this](const ShipController& other) {
    // Hulls 10 and 20 long lying end to end have their middles 15 apart; anything under 18 still
    // counts as near.
    return glm::distance(other.GetCenterPos(), GetCenterPos()) < (GetBodySize() + other.GetBodySize()) * 0.6f;
  };
  return mInHerWay && !mInHerWay->IsDie() && isNear(*mInHerWay) ? Obstacle::Ship : Obstacle::None;
}

float PlayerShipController::RoomBeyond(float sign) const {
  const glm::vec3 way = AheadOf(*GetActorBody()) * GetBodySize() * sign;
  if (EnteredBy(way)) return 0;
  float room = GetBodySize();
  for (int caster = 0; caster < 3; ++caster) {
    const glm::vec3 place = Flat(MeshComponent()->GetRayCaster(caster)->WorldPosition());
    // Room is counted from half a length off the caster. For a hull of 10 the line begins 1 out,
    // so an obstacle 8 away is hit at 7, and 7 - 4 leaves 3. The line's far end gives 14 - 4, just
    // the full length that room starts with.
    const RayHit hit = LineCast(place + way * 0.1f, place + way * 1.5f, HullMask());
    auto* other = dynamic_cast<ShipController*>(ActorOf(hit.object).Get());
    if (hit && !(other && MayPass(*other))) room = std::min(room, std::max(hit.distance - GetBodySize() * 0.4f, 0.f));
  }
  return room;
}

// Between two obstacles she would only go to and fro: there she turns on the spot.
WayOut PlayerShipController::FindWayOut() const {
  const Obstacle held = HeldBy();
  if (held == Obstacle::None) return WayOut::None;
  const WayOut on = mIsHeldAstern ? WayOut::Astern : WayOut::Ahead,
               back = mIsHeldAstern ? WayOut::Ahead : WayOut::Astern;
  const float sign = mIsHeldAstern ? -1 : 1;
  if (held == Obstacle::Edge)   // she may have turned since
    return MapSetter::CheckIsMapEdge(GetPosition() + AheadOf(*GetActorBody()) * sign) ? back : on;
  const float room = RoomBeyond(sign), roomBack = RoomBeyond(-sign);
  // With a hull of 10, rooms of 2 and 3 make 5, which is less than 6: the rudder is what remains.
  if (room + roomBack < GetBodySize() * 0.6f) return WayOut::Rudder;
  const bool hasTurned =
      room > roomBack && HasRoom(GetPosition() + AheadOf(*GetActorBody()) * sign, GetBodyRotation().y);
  // With a hull of 10, room for 8 before her and 0.5 behind sends her on, if the first step is
  // free; 8 and 4 send her back.
  return hasTurned && roomBack < GetBodySize() * 0.1f ? on : back;
}

void PlayerShipController::Look(Probe& probe, int caster, glm::vec3 offset) {
  const glm::vec3 place = MeshComponent()->GetRayCaster(caster)->WorldPosition(),
                  length = AheadOf(*GetActorBody()) * GetBodySize() * MoveSign();
  const glm::vec3 from = Flat(place + length * 0.1f), to = Flat(place + offset + length * 0.55f);
  // The flag is touched only once land is found, so a line that finds none doesn't use up the one
  // message.
  if (HasLand(from, to) && !std::exchange(probe.toldLand, true)) TellLandRam();
  if (LineCast(from, to, kDivedHullMask)) probe.obstacle = Obstacle::Land;
  // Land was dealt with above and is taken out of the mask. Dived, her own part of it comes to
  // nothing, and just the torpedo layer is left.
  const RayHit hit = LineCast(from, to, (HullMask() & ~kDivedHullMask) | MaskOf(LAYER_PLAYER_OPEN_SKY_TORPEDO));
  const auto actor = ActorOf(hit.object);
  if (actor && actor->IsOpenSkyTorpedo()) {
    if (!IsIntangible(*this) && !std::exchange(probe.toldRam, true))
      Send(PROTO_ARENA_LOGIC::CM_TORPEDO_TRIGGER, {.TorpedoUnitIndex = std::uint32_t(actor->RemoteIndex)});
    // No ship is noted with a torpedo. If no line met one either, HeldBy finds mInHerWay empty and
    // doesn't count her as held.
    probe.obstacle = Obstacle::Ship;
  }
  auto* other = dynamic_cast<ShipController*>(actor.Get());
  if (!other) return;
  const bool isFelt = !IsIntangible(*other) && !IsIntangible(*this);
  if (isFelt && !other->IsTeam() && !std::exchange(probe.toldRam, true)) TellRam(*other);
  // A hull that she already overlaps is left to EnteredBy, which looks at the direction of the
  // step; stopping her here would keep her from backing out.
  if (!MayPass(*other) && !Overlap(*this, *other)) probe.Meet(*other);
}

bool PlayerShipController::MayPass(ShipController& other) const {
  // Stands before the other tests, so that an enemy decoy stops her even while she is a ghost
  // herself.
  if (other.IsConfuseActor() && !other.IsTeam()) return false;   // a decoy gives itself away
  return other.IsShipDivingDown() || IsIntangible(other) || IsIntangible(*this);
}

// Lines don't feel a hull that they begin in: there each step has to lead away from its middle.
Weak<ShipController> PlayerShipController::EnteredBy(glm::vec3 offset) const {
  if (IsShipDivingDown()) return nullptr;
  // The sign of the dot product tells nearing from leaving. With the other's middle 3 ahead, a
  // step of 0.2 ahead gives 0.6 and is refused; the same step astern gives -0.6 and is free.
  for (auto& other : Battle().GetAllShips())
    if (other.get() != this && !other->IsDie() && !MayPass(*other) && Overlap(*this, *other) &&
        glm::dot(offset, other->GetCenterPos() - GetCenterPos()) > 0)
      return &*other;
  return nullptr;
}

void PlayerShipController::TellRam(ShipController& other) {
  using namespace PROTO_ARENA_SKILL;
  const float now = float(gClock.seconds);
  if (other.IsConfuseActor())
    return Send(PROTO_ARENA_LOGIC::CM_CRASH_FAKEBODY,
                {.CltTime = now, .TargetIndex = std::uint32_t(other.RemoteIndex)});
  // Hundredths of a unit, cut off: 3.257 becomes 325. The way through int matters, as C++ doesn't
  // define turning a negative float straight into an unsigned number.
  const auto speed = std::uint32_t(int(GetShipMoveSpeed() * 100));
  // Both messages go out if both flags are on, the pet's first; with neither, nothing is sent.
  for (const bool ofPet : {true, false})
    if (NetFlagEnable(ofPet ? kPetRam : kRam))
      Send(CM_SKILL_CRASH,
           {.CltTime = now, .skill_stdid = CrashSkill(ofPet), .dest_index = other.RemoteIndex, .speed = speed});
}
void PlayerShipController::TellLandRam() {
  using namespace PROTO_ARENA_SKILL;
  if (!NetFlagEnable(kPetRam)) return;
  Send(CM_SKILL_CRASH, {.CltTime = float(gClock.seconds),
                        .skill_stdid = CrashSkill(true),
                        .dest_index = -1,
                        .speed = std::uint32_t(int(GetShipMoveSpeed() * 100))});
}

std::uint32_t PlayerShipController::CrashSkill(bool ofPet) const {
  for (auto& skill : Player().NetInfo->Warship->Skills) {
    // A skill without a table row can still match by its id, but not for the pet, which goes by
    // type alone.
    const auto row = GetMetaData<StdSkill>(skill->StdSkillID);
    if ((row && row->type == kBullCrash) || (!ofPet && std::ranges::count(SkillId::kRams, int(skill->StdSkillID))))
      return skill->StdSkillID;
  }
  return 0;
}

// Room for her hull. Where land reaches into it all the same, the server has put her there: each step has to lead out.

// How much of a line lies in land, or between two shores that it ends in.
static float LandWithin(glm::vec3 from, glm::vec3 to) {
  const auto open = [](glm::vec3 start, glm::vec3 end) {   // up to the shore
    // A line doesn't feel the shore that it begins in, so a start within land has to be found by
    // touch.
    if (CheckSphere(start, 0.01f, kDivedHullMask)) return 0.f;
    const RayHit shore = LineCast(start, end, kDivedHullMask);
    return shore ? shore.distance : glm::distance(start, end);
  };
  // Measured from both ends: on a line of 10 with shores 3 from one end and 5 from the other, 2
  // lie in land. Without land both ends see the whole line, 10 - 10 - 10, and the floor makes that
  // 0.
  return std::max(glm::distance(from, to) - open(from, to) - open(to, from), 0.f);
}

float PlayerShipController::LandInHull(glm::vec3 place, float heading) const {
  // Her middle may lie off her position along the keel. That distance is taken on the present
  // heading and laid out again on the one asked for.
  const glm::vec3 bow = Ahead(GetBodyRotation().y), ahead = Ahead(heading), starboard{ahead.z, 0, -ahead.x},
                  middle = Flat(place) + ahead * glm::dot(GetCenterPos() - GetPosition(), bow);
  float land = 0;
  for (const float side : {-1.f, 0.f, 1.f}) {
    const glm::vec3 keel = middle + starboard * side * MeshComponent()->GetBodyWidth() / 3.f;
    land += LandWithin(keel - ahead * GetBodySize() / 2.f, keel + ahead * GetBodySize() / 2.f);
  }
  return land;
}
bool PlayerShipController::HasRoom(glm::vec3 place, float heading) const {
  const float land = LandInHull(place, heading);
  // Already aground with 4 in land, she may go where it is 3.5, but not where it is 4 again.
  // Afloat, any land refuses the place.
  return land == 0 || land < LandInHull(GetPosition(), GetBodyRotation().y);
}
bool PlayerShipController::CanMoveR(glm::vec3 offset) { return HasRoom(GetPosition() + offset, GetBodyRotation().y); }

// Land stops her ahead and astern, as in a hollow of the shore or along it where she has turned: she is hauled off
// sideways, until there is room to turn again.
bool PlayerShipController::HaulOffLand() {
  constexpr float kPace = 1.5f, kFeels = 4, kNearStern = 0.8f;   // units a second, units, lengths
  const glm::vec3 keel = AheadOf(*GetActorBody()), way = keel * GetBodySize() * MoveSign(),
                  starboard{keel.z, 0, -keel.x};
  const float heading = GetBodyRotation().y;
  // A hundredth of a length back the way she came is enough to show whether retreat is barred.
  bool isShutIn = !HasRoom(GetPosition() - way * 0.01f, heading);
  for (int caster = 0; caster < 3; ++caster)
    if (const glm::vec3 place = MeshComponent()->GetRayCaster(caster)->WorldPosition();
        HasLand(place, place - way * kNearStern))
      isShutIn = true;
  if (mObstacle != Obstacle::Land || !isShutIn) return false;
  const auto landAt = [&](float aside) { return LandInHull(GetPosition() + starboard * aside, heading); };
  // On a tie she goes to port. With 5 in land here, 2 to starboard and 6 to port, side is 1 and
  // there is 2.
  const float side = landAt(kFeels) < landAt(-kFeels) ? 1 : -1, there = landAt(kFeels * side);
  const glm::vec3 step = starboard * side * kPace * gClock.delta;
  // Land at the far place is accepted if it is less than here, so she can work herself out by
  // degrees.
  if ((there > 0 && there >= landAt(0)) || EnteredBy(step)) return false;
  SetPosition(GetPosition() + step);
  return true;
}

// Round her middle, or where a shore is in the way, round the end that touches it.
std::optional<glm::vec3> PlayerShipController::PlaceAfterTurn(float heading) const {
  // The shift that keeps her bow in place while she turns; its negative keeps the stern. Bow from
  // (0, 5) to (5, 0) gives (-5, 5), and the new bow lies at (0, 5) again.
  const glm::vec3 swing = (Ahead(GetBodyRotation().y) - Ahead(heading)) * GetBodySize() / 2.f;
  for (const float end : {0.f, 1.f, -1.f})
    if (const glm::vec3 place = GetPosition() + swing * end; HasRoom(place, heading)) return place;
  return std::nullopt;
}

void PlayerShipController::WarnOfObstacles(glm::vec3 offset) {
  // Runs down by a frame's time with each CanMove, and so stands still while nobody asks for a
  // step.
  mRayUpdateTime -= gClock.delta;
  if (mRayUpdateTime >= 0) return;
  mRayUpdateTime = 0.5f;
  const glm::vec3 up(0, 0.1f, 0), from = Flat(GetCenterPos()) + up,
                                  way = offset + AheadOf(*GetActorBody()) * GetBodySize() * 3.f * MoveSign();
  if (LineCast(from, from + Flat(way), HullMask())) AddLocEffectNotify(kLandAheadNotice);
}
