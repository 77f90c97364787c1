// Where mines are asked for.
#include "battle/skills/mine_skills.h"

#include "battle/control/angles.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/projectiles/shells.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipWaterBomb.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"

// Asks the server for mines and lays none itself. Each skill puts a start, an end and the clock
// into a message of its own kind. Racks, crates and buoys give the stern as both ends, so those
// mines have no way to go, while MoveWaterBombSkill gives a course. Copies of another client's
// skill send nothing, or one mine would be asked for several times.
static glm::vec3 Stern(const SkillBase& skill) {
  return skill.OwnerShip()->MeshComponent()->GetCachedWaterBombPos()->WorldPosition();
}
static PROTO_ARENA_SKILL::ShellInfo ShellFor(glm::vec3 from, glm::vec3 to, std::uint32_t id) {
  return {
      .UID = id, .StartPosition = GameUtil::ToServerSkillVec3(from), .AttackPosition = GameUtil::ToServerSkillVec3(to)};
}

// Racks

void WaterBombSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  WeaponSkill::Init(info, owner, count);
  // Comes after the base has taken the row and the owner, since BulletInfo is asked here.
  PrepareShells(BulletInfo());
}
bool WaterBombSkill::IsReady() const {
  // Neither target nor range matters to a rack. The owner must be a ShipWaterBomb: the cast to a
  // reference throws on anything else.
  return Numberator() <= 0 && dynamic_cast<const ShipWaterBomb&>(*Owner()).CanFire();
}
Row<StdBullet> WaterBombSkill::GetReplaceSkinBatteryBulletInfo() const {
  return SkillOwner ? OwnerShip()->PaintedBullet(Ship_Weapon_WaterBomb) : Row<StdBullet>();
}
void WaterBombSkill::OnFire() {
  if (IsRemote()) return;
  const auto stern = GameUtil::ToServerVec3(Stern(*this));
  // The slot tells the server which rack it was; the single skills below send their skill id
  // instead.
  Send(PROTO_ARENA_LOGIC::CM_MINE_ATTACK,
       {.CltTime = float(gClock.seconds),
        .EquipSlot = std::uint32_t(Owner()->RemoteIndex),
        .Shells = {PROTO_ARENA_LOGIC::ShellInfo{
            .UID = BulletBase::NewBulletGUID(), .StartPosition = stern, .AttackPosition = stern}}});
}

// Of single skills

void MoveWaterBombSkill::Fire() {
  if (IsRemote()) return;
  const glm::vec3 from = Flat(OwnerShip()->GetPosition());
  // The course follows the heading of the aimed ship head, not that of the hull, and both ends lie
  // flat on the sea.
  const glm::vec3 way = Ahead(OwnerShip()->MeshComponent()->GetCachedAimedShipHead()->Angles().y);
  // SetValue has divided the server's range by 100, so 3000 becomes 30 units: from (10, 0, 5) on a
  // course of (0, 0, 1) the mine is sent to (10, 0, 35).
  Send(PROTO_ARENA_SKILL::CM_SKILL_DETECTIVE_MINE_ATTACK,
       {.CltTime = float(gClock.seconds),
        .Shells = {ShellFor(from, from + way * mfRange, BulletBase::NewBulletGUID())},
        .skill_stdid = std::uint32_t(Id())});
}

namespace {
class CamouflageWaterBombSkill : public CycleSkill {
 public:
  CamouflageWaterBombSkill() : CycleSkill({.fireFirst = true}) {}

 protected:
  void Fire() override {
    // Sends 0 as the id, where the other mines bring a new one of their own.
    if (!IsRemote())
      Send(PROTO_ARENA_SKILL::CM_SKILL_PRETEND_MINE, {.CltTime = float(gClock.seconds),
                                                      .Shells = {ShellFor(Stern(*this), Stern(*this), 0)},
                                                      .skill_stdid = std::uint32_t(Id())});
  }
};
class JNSDZSkill : public CycleSkill {   // a buoy that listens
 protected:
  void Fire() override {
    if (!IsRemote())
      Send(PROTO_ARENA_SKILL::CM_SKILL_BUOY_MINE,
           {.CltTime = float(gClock.seconds),
            .Shells = {ShellFor(Stern(*this), Stern(*this), BulletBase::NewBulletGUID())},
            .skill_stdid = std::uint32_t(Id())});
  }
};
}   // namespace

// Ties each type to the function that makes its skill.
const SkillKind kRack{ST_WaterBombSkill, &NewSkill<WaterBombSkill>},
    kSailing{ST_MoveWaterBombSkill, &NewSkill<MoveWaterBombSkill>},
    kCrate{ST_CamouflageWaterBombSkill, &NewSkill<CamouflageWaterBombSkill>},
    kBuoy{ST_JNSDZSkill, &NewSkill<JNSDZSkill>};
