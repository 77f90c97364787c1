// Lines round the hull feel for land and ships before each step and turn. What she rams is told to the server.
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"

constexpr int kBullCrash = 52;   // StdSkill.type

std::uint32_t PlayerShipController::HullMask() const { return IsShipDivingDown() ? kDivedHullMask : kHullMask; }

// Land stops her wherever it lies on the line, also behind a ship that doesn't.
static bool HasLand(glm::vec3 from, glm::vec3 to) { return bool(LineCast(Flat(from), Flat(to), kLandMask)); }

static bool IsIntangible(const ShipController& ship) { return ship.IsGhostState() || ship.IsSuperDeepDivingState(); }

bool PlayerShipController::CanMove(glm::vec3 offset) {
  Probe probe;
  for (int caster = 0; caster < 3; ++caster) Look(probe, caster, offset);
  WarnOfObstacles(offset);
  return probe.isFree && IsHullFree();
}

void PlayerShipController::Look(Probe& probe, int caster, glm::vec3 offset) {
  const glm::vec3 place = MeshComponent()->GetRayCaster(caster)->WorldPosition(),
                  length = AheadOf(*GetActorBody()) * GetBodySize() * MoveSign();
  const glm::vec3 from = Flat(place + length * 0.1f), to = Flat(place + offset + length * 0.55f);
  if (HasLand(from, to) && !std::exchange(probe.toldLand, true)) TellLandRam();
  if (LineCast(from, to, kDivedHullMask)) probe.isFree = false;
  const RayHit hit = LineCast(from, to, (HullMask() & ~kDivedHullMask) | MaskOf(LAYER_PLAYER_OPEN_SKY_TORPEDO));
  const auto actor = ActorOf(hit.object);
  if (actor && actor->IsOpenSkyTorpedo()) {
    if (!IsIntangible(*this) && !std::exchange(probe.toldRam, true))
      Send(PROTO_ARENA_LOGIC::CM_TORPEDO_TRIGGER, {.TorpedoUnitIndex = std::uint32_t(actor->RemoteIndex)});
    probe.isFree = false;
  }
  auto* other = dynamic_cast<ShipController*>(actor.Get());
  if (!other) return;
  const bool isFelt = !IsIntangible(*other) && !IsIntangible(*this);
  if (isFelt && !other->IsTeam() && !std::exchange(probe.toldRam, true)) TellRam(*other);
  if (!MayPass(*other)) probe.isFree = false;
}

bool PlayerShipController::MayPass(ShipController& other) const {
  if (other.IsConfuseActor() && !other.IsTeam()) return false;   // a decoy gives itself away
  return other.IsShipDivingDown() || IsIntangible(other) || IsIntangible(*this);
}

void PlayerShipController::TellRam(ShipController& other) {
  using namespace PROTO_ARENA_SKILL;
  const float now = float(gClock.seconds);
  if (other.IsConfuseActor())
    return Send(PROTO_ARENA_LOGIC::CM_CRASH_FAKEBODY,
                {.CltTime = now, .TargetIndex = std::uint32_t(other.RemoteIndex)});
  const auto speed = std::uint32_t(int(GetShipMoveSpeed() * 100));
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
  static const List<std::uint32_t> rams{70107, 70110, 70249, 75007};
  for (auto& skill : Player().NetInfo->Warship->Skills) {
    const auto row = GetMetaData<StdSkill>(skill->StdSkillID);
    if ((row && row->type == kBullCrash) || (!ofPet && rams.Contains(skill->StdSkillID))) return skill->StdSkillID;
  }
  return 0;
}

// Land within her hull from the end that leads to the other; from the other side too, she may leave it.
bool PlayerShipController::IsHullFree() const {
  const glm::vec3 half = AheadOf(*GetActorBody()) * GetBodySize() / 2.f * MoveSign(), middle = GetCenterPos();
  return !HasLand(middle - half, middle + half) || HasLand(middle + half, middle - half);
}

// Her bow sweeps to the one side, her stern to the other.
bool PlayerShipController::CanMoveR(glm::vec3 offset) {
  const float turn = mMovStrategy.GetRotateDir();
  const glm::vec3 ahead = AheadOf(*GetActorBody()), half = ahead * GetBodySize() / 2.f, middle = GetCenterPos(),
                  starboard{ahead.z, 0, -ahead.x};
  constexpr std::pair<float, float> kPlaces[] = {
      {0.05f, 3}, {0.3f, 3}, {0.55f, 2.5f}, {0.8f, 2}};   // of half her length
  for (const auto& [part, reach] : kPlaces) {
    const glm::vec3 sweep = starboard * reach * turn, bow = middle + half * part, stern = middle - half * part;
    if (turn != 0 && (HasLand(bow, bow + offset + sweep) || HasLand(stern, stern + offset - sweep))) return false;
  }
  return IsHullFree();
}

void PlayerShipController::WarnOfObstacles(glm::vec3 offset) {
  mRayUpdateTime -= gClock.delta;
  if (mRayUpdateTime >= 0) return;
  mRayUpdateTime = 0.5f;
  const glm::vec3 up(0, 0.1f, 0), from = Flat(GetCenterPos()) + up,
                                  way = offset + AheadOf(*GetActorBody()) * GetBodySize() * 3.f * MoveSign();
  if (LineCast(from, from + Flat(way), HullMask())) AddLocEffectNotify(kLandAheadNotice);
}
