// When missiles may leave, and where they begin.
#include "battle/skills/missile_skills.h"

#include "battle/control/controller_manager.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/TrackingMissileBullet.h"
#include "battle/projectiles/shells.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/AimedSkill.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipMissile.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
using namespace PROTO_ARENA_LOGIC;

// Asks the server for one missile at a trigger and shows those that the server reports.
// LoadSpecial picks the bullet from the launcher's flags, OnTriggerSkill checks and sends, and
// DoFire later builds the missile from the server's message. Meanwhile UpdateSkill keeps the ring
// on the sea and the mark on the chart in step with readiness. The two flagAOE fields join these
// parts: LoadSpecial writes them, and IsReady and ShowArea read them.
ShipMissile& TrackingMissileSkill::Launcher() const { return dynamic_cast<ShipMissile&>(*Owner()); }
int TrackingMissileSkill::GetFireIndex() const { return Launcher().GetFireIndex(); }
// None while it cools down. Otherwise eight cells with the index at 3 leave 5, and an index past
// the end gives 0, not a negative count.
int TrackingMissileSkill::CellsLeft() const {
  return Numberator() > 0 ? 0 : std::max(Launcher().GetCachedFirePosCount() - GetFireIndex(), 0);
}

void TrackingMissileSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  WeaponSkill::Init(info, owner, count);
  PrepareShells(BulletInfo());
}

void TrackingMissileSkill::LoadSpecial() {
  constexpr int kAtShip = 2225, kAtSea = 2226;               // flags of the launcher
  constexpr int kAtShipBullet = 1602, kAtSeaBullet = 1603;   // StdBullet
  const bool atShip = Owner()->NetFlagEnable(kAtShip), atSea = Owner()->NetFlagEnable(kAtSea);
  const auto load = [&](int bullet, const char* effect) {
    SetReplaceBulletInfo(bullet ? GetMetaData<StdBullet>(bullet) : Row<StdBullet>());
    SetBulletUIEffect(effect);
  };
  // Loads only when a flag has risen since the last look, so the fields must be updated after
  // these tests. If both rise at once, the one at sea is loaded last and stays.
  if (atShip && !flagAOEWithTarget) load(kAtShipBullet, "YRLA_ui_MissileBullet_102");
  if (atSea && !flagAOEWithoutTarget) load(kAtSeaBullet, "YRLA_ui_MissileBullet_102_2");
  if (!atShip && !atSea) load(0, "");
  flagAOEWithTarget = atShip;
  flagAOEWithoutTarget = atSea;
}
bool TrackingMissileSkill::IsReady() const {
  // A missile at the sea needs no locked ship; every other one does.
  return !LimitFire() && Numberator() <= 0 && (flagAOEWithoutTarget || OwnerShip()->GetTarget()) &&
         Launcher().CanFire() && OwnerShip()->Player().IsMissileRange();
}

void TrackingMissileSkill::UpdateSkill() {
  WeaponSkill::UpdateSkill();
  // Other players' launchers give no aiming marks on this screen.
  if (!IsRemote()) ShowArea();
}
void TrackingMissileSkill::ShowArea() {
  constexpr float kUnit = 40, kLeastOnChart = 5, kCross = 6;
  const bool isReady = IsReady();
  const ShipController& ship = *OwnerShip();
  const float radius = Launcher().MissileAOERange;
  // The ring stands where she aims, and only for the missile that needs no target. It is asked for
  // at each update, so it follows the aim.
  if (isReady && flagAOEWithoutTarget)
    mArea.Show(ship.GetFireTargetPos(false), radius * kUnit, kAimYellow);
  else
    mArea.Hide();
  const bool isMarked = isReady && (flagAOEWithTarget || flagAOEWithoutTarget);
  // Stores the new state and compares it with the old one, so the chart is touched only when the
  // mark appears or goes.
  if (isMarked == std::exchange(isShowBattleMapAim, isMarked)) return;
  BattleMapController& chart = BattleMapController::MapInstance();
  // The cross has a fixed size. The circle is as wide as the blast, but no less than 5: a radius
  // of 2 would give 4 and is raised, a radius of 4 gives 8.
  if (isMarked) chart.SetAimTargetSize(ship, flagAOEWithTarget ? kCross : std::max(radius * 2, kLeastOnChart));
  if (isMarked && !flagAOEWithTarget)
    chart.SetAimCircleVisable(ship, true);
  else
    chart.SetAimCrossVisable(ship, isMarked);
}

// The server says when the next one is loaded.
bool TrackingMissileSkill::OnTriggerSkill(bool) {
  // Comes before the check, so that readiness is judged by the flags of this moment and the right
  // bullet is loaded.
  LoadSpecial();
  if (!CanTrigger()) return false;
  OnFire();
  return true;
}
void TrackingMissileSkill::OnFire() {
  const auto cell = Launcher().GetCurFirePos();
  // Without a cell to leave from there is nothing to ask for.
  if (IsRemote() || !cell) return;
  const auto target = OwnerShip()->GetTarget();
  // Without a target the index is -1, and the attack position alone says where it goes.
  Send(CM_ATTACK,
       {.CltTime = float(gClock.seconds),
        .EquipSlot = std::uint32_t(Owner()->RemoteIndex),
        .Shells = {ShellInfo{.UID = BulletBase::NewBulletGUID(),
                             .StartPosition = GameUtil::ToServerVec3(cell->WorldPosition()),
                             .AttackPosition = GameUtil::ToServerVec3(OwnerShip()->GetFireTargetPos(false))}},
        .TargetIndex = target ? target->RemoteIndex : -1});
}

void TrackingMissileSkill::DoFire(const TSM_MISSILE_INIT& msg) {
  constexpr std::uint32_t kIsLaunched = 1;   // state
  const ShipMissile& launcher = Launcher();
  // Spawned under the server's id, so that both sides mean the same missile.
  const auto bullet = BulletManager::Spawn(BulletInfo(), int(msg.UID));
  const auto missile = dynamic_cast<TrackingMissileBullet*>(bullet.Get());
  if (!missile) {
    // A bullet of another kind has been spawned by now and must be taken away again before giving
    // up.
    if (bullet) bullet->Destroy();
    return LogError(App, "PROTO_ARENA_LOGIC.TSM_MISSILE_INIT BulletBase error BulletInfo {0}", BulletInfo()->id);
  }
  const auto target = Battle().GetShipController(msg.TargetIndex);
  const auto cell = launcher.LastFirePos();   // the server has counted it already
  missile->bRemote = IsRemote();
  missile->mRemoteTime = mRemoteTime;
  missile->mSlotID = int(msg.EquipSlot);
  missile->mUnitIndex = int(msg.UnitIndex);
  missile->mMissileFlightSpeed = launcher.MissileFlightSpeed;
  missile->mAccFactorH = launcher.MissileAddSpeed;
  missile->mAccFactorV = launcher.MissileUpAddSpeed;
  // Stays empty unless the message brings a first position.
  missile->mOrigin.reset();
  if (msg.InitPosition) missile->mOrigin = GameUtil::ToEngineVec3(*msg.InitPosition);
  missile->SetTargetController(target);
  // A missile just launched leaves from its cell. In any other state, or without a cell, it begins
  // where the message says. Without a ship to follow it heads for the position in the message, so
  // that must be there.
  missile->Fire(OwnerShip(), launcher.MissileFlightSpeed,
                msg.state == kIsLaunched && cell ? cell->WorldPosition() : GameUtil::ToEngineVec3(*msg.Position),
                target ? target->GetPosition() : GameUtil::ToEngineVec3(*msg.TargetPosition));
  OwnerShip()->BindFiredBullet(missile->GetGameObject());
  if (cell) ShowMuzzleFlash(BulletInfo(), *OwnerShip(), *cell);
}

// Ties the type to the function that makes its skill.
const SkillKind kMissile{ST_TrackingMissileSkill, &NewSkill<TrackingMissileSkill>};
