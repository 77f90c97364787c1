// How torpedoes fan out, and which ones are in the tubes.
#include "battle/skills/torpedo_skills.h"

#include "battle/control/angles.h"
#include "battle/control/fight_flags.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/projectiles/TorpedoBullet.h"
#include "battle/projectiles/shells.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipTorpedo.h"
#include "core/scenes/geometry.h"
#include "core/stages/where.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBullet.h"
using namespace PROTO_ARENA_LOGIC;

// Works out where the torpedoes of a salvo start and which way they run, and loads special ones
// for a single launch. OnFire takes the places from Starts and sends them as a list of shells.
// Replay turns such a list into running torpedoes, giving each its heading and handing it to
// Launch, and then unloads the special torpedo that LoadSpecial had put in.
constexpr int kLeaking = 1115, kQuick = 1100, kWide = 1122;   // StdBullet
constexpr int kLeakFlag = 2010, kWideFlag = 2072;

// The cast is to a reference, so an owner that is no ShipTorpedo makes it throw; this skill can
// serve no other weapon.
ShipTorpedo& TorpedoSkill::Tubes() const { return dynamic_cast<ShipTorpedo&>(*Owner()); }
int TorpedoSkill::GetCompValue() const { return Tubes().TorpedoSide(); }
bool TorpedoSkill::IsReady() const { return Numberator() <= 0 && Tubes().CanFire(); }
Row<StdBullet> TorpedoSkill::GetReplaceSkinBatteryBulletInfo() const {
  // SkillOwner is set when a weapon group collects this skill; without it an empty row is
  // returned.
  return SkillOwner ? OwnerShip()->PaintedBullet(Ship_Weapon_Torpedo) : Row<StdBullet>();
}
void TorpedoSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  WeaponSkill::Init(info, owner, count);
  PrepareShells(BulletInfo());
}

// A special torpedo serves for one launch. Those that leak come before quick ones, and these before wide ones.
void TorpedoSkill::LoadSpecial() {
  const ShipController& ship = *OwnerShip();
  const bool leaks = Owner()->NetFlagEnable(kLeakFlag);
  // The flag's coming up loads the torpedo, not the flag itself. After Replay has unloaded it,
  // mLeaks is still true while the flag stays up, so a second one is loaded only after a call has
  // found the flag down.
  if (leaks && !mLeaks) {
    SetReplaceBulletInfo(GetMetaData<StdBullet>(kLeaking));
    SetBulletUIEffect("YRLA_ui_MissileBullet_yulei");
  }
  mLeaks = leaks;
  if (!leaks) {
    // This choice is made anew at each call, so quick or wide torpedoes are loaded again after a
    // launch for as long as their condition holds. A choice of 0 puts in an empty row, which takes
    // out what was there.
    const int special = Owner()->TorpedoQuickLoading()                   ? kQuick
                        : !ship.IsDie() && ship.NetFlagEnable(kWideFlag) ? kWide
                                                                         : 0;
    SetReplaceBulletInfo(special ? GetMetaData<StdBullet>(special) : Row<StdBullet>());
  }
  if (!leaks || ship.IsDie()) SetBulletUIEffect("");
}

// With more than one row of tubes, two run side by side from each barrel.
List<glm::vec3> TorpedoSkill::Starts(glm::vec3 ahead) const {
  const ShipController& ship = *OwnerShip();
  // The side is level and at right angles to the course. With ahead (0, 0, 1) it is (1, 0, 0); for
  // a distance of 4, a barrel at x = 10 then gives starts at 12 and 8, in that order.
  const glm::vec3 side = Normalized({ahead.z, 0, -ahead.x});
  const float half = ship.TorpedoTubeCount > 1 ? ship.TorpedoTubeDistance / 2 : 0;
  List<glm::vec3> starts;
  for (int i = 0; i < Tubes().GetCachedFirePosCount(); ++i) {
    const glm::vec3 barrel = Tubes().GetCachedFirePos(i)->WorldPosition();
    starts.push_back(barrel + side * half);
    if (ship.TorpedoTubeCount > 1) starts.push_back(barrel - side * half);
  }
  return starts;
}

void TorpedoSkill::OnFire() {
  const glm::vec3 ahead = Tubes().GetTorpedoDirection();
  List<Ref<ShellInfo>> shells;
  // The targets lie straight ahead of their starts, so the courses sent are parallel. The fan is
  // made in Replay, which reads the target of the first shell alone.
  for (const glm::vec3 start : Starts(ahead))
    shells.push_back(ShellInfo{.UID = BulletBase::NewBulletGUID(),
                               .StartPosition = GameUtil::ToServerVec3(start),
                               .AttackPosition = GameUtil::ToServerVec3(start + ahead * Tubes().TorpedoMaxRadius())});
  SendFire(shells);
  const bool isAlone = PlayerShipController::sPlayMode == PlayMode_Offline || IsInLesson();
  // In other battles the salvo runs when the server's word comes back; running it here as well
  // would launch it twice.
  if (isAlone) Replay(shells);
}

void TorpedoSkill::Replay(const List<Ref<ShellInfo>>& shells) {
  // The first shell is read below, so an empty list must stop here.
  if (shells.empty()) return;
  ShipController& ship = *OwnerShip();
  const glm::vec3 aim = GameUtil::ToEngineVec3(*shells[0]->AttackPosition);
  const float heading = HeadingOf(aim - Tubes().GetPosition());
  const int barrels = Tubes().GetCachedFirePosCount();
  // The fan is counted from the middle barrel. With one row of 3 barrels and an angle of 5, middle
  // is 3 / 2 = 1, and the three torpedoes run at heading + 5, heading and heading - 5.
  const float middle = ship.TorpedoTubeCount > 1 ? barrels * 0.5f : float(barrels / 2);
  for (int i = 0; i < int(shells.size()); ++i)
    Launch(*shells[i], heading - (i - middle) * Tubes().TorpedoAngle(), i == 0);
  if (const auto tube = Tubes().GetCachedFirePos(barrels / 2); tube && ship.IsVisible())
    ParticleManager::Spawn(BulletInfo()->res_flame_particle, tube->WorldPosition());
  SetReplaceBulletInfo(Row<StdBullet>());
  SetBulletUIEffect("");
}

void TorpedoSkill::Launch(const ShellInfo& shell, float heading, bool isFirst) {
  const ShipTorpedo& tubes = Tubes();
  const auto torpedo = BulletManager::Spawn(BulletInfo(), int(shell.UID));
  if (!torpedo) return;
  torpedo->mSlotID = tubes.RemoteIndex;
  torpedo->bRemote = IsRemote();
  torpedo->mRemoteTime = mRemoteTime;
  // One torpedo sounds for the whole salvo: Replay passes true for the first.
  torpedo->bEnableAudio = isFirst;
  torpedo->mMaxRadius = tubes.TorpedoMaxRadius();
  if (const auto wide = dynamic_cast<TorpedoBullet*>(torpedo.Get()))
    wide->WidthCheck = OwnerShip()->NetFlagEnable(kWideFlag);
  const glm::vec3 from = GameUtil::ToEngineVec3(*shell.StartPosition);
  // The end of the run follows from this torpedo's own heading. Taking it from
  // shell.AttackPosition would undo the fan.
  torpedo->Fire(OwnerShip(), tubes.TorpedoSpeed(), from, from + Ahead(heading) * torpedo->mMaxRadius);
}

const SkillKind kTorpedo{ST_TorpedoSkill, &NewSkill<TorpedoSkill>};
