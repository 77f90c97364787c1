// What stays on the sea after it was fired, or is steered: mines and missiles. Whoever fired one moves it; the others
// hear of its way.
#include "battle/handlers/units.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/SeaMine.h"
#include "battle/projectiles/TrackingMissileBullet.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/missile_skills.h"
#include "battle/weapons/ShipMissile.h"
#include "battle/weapons/ShipWaterBomb.h"
#include "battle/weapons/mine_types.h"
#include "core/game_manager.h"
#include "core/scenes/geometry.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;

// Mines

static Weak<SeaMine> SpawnMine(ShipController& ship, const TSM_INIT_MINE& msg) {
  constexpr int kUsualMine = 1004;   // StdBullet
  // The ship's own skill names the bullet. If she does not have that skill, its row in the table
  // does, and without either there is no mine.
  const auto skill = ship.ASkillManager().GetSkillByID(int(msg.skill_id));
  const auto row = FindMetaData<StdSkill>(int(msg.skill_id));
  if (!skill && !row) return nullptr;
  Row<StdBullet> bullet = skill ? skill->BulletInfo() : FindMetaData<StdBullet>(row->bullet_id);
  auto mine = dynamic_cast<SeaMine*>(bullet ? BulletManager::Spawn(bullet, -1).Get() : nullptr);
  // Reached when there is no bullet row or when what was spawned is no SeaMine. The usual mine
  // then takes its place.
  if (!mine) mine = dynamic_cast<SeaMine*>(BulletManager::Spawn(GetMetaData<StdBullet>(kUsualMine), -1).Get());
  return mine;
}
static Weak<SeaMine> LayMine(ShipController& ship, const TSM_INIT_MINE& msg) {
  const FightProps props = NetPropertyHelper::GetProperyMapping(msg.props);
  // Properties may be missing from the message; 10 then stands in, here for the radius and below
  // for the speed.
  const float radius = ReadProp(props, AtSea::DepthChargeRange).value_or(10);
  // The caller has made sure of Shell_info.
  const glm::vec3 from = GameUtil::ToEngineVec3(*msg.Shell_info->StartPosition);
  // These three types come from the ship's depth charge rack. The others are spawned and fired
  // below.
  if (msg.type == eBulletMineUntold || msg.type == eBulletMineNormal || msg.type == eBulletMineDrawn) {
    // The first rack is used below, so an empty list has to end here.
    if (ship.WaterBombs().empty()) return nullptr;
    // A cast to a reference throws if the first rack is of another class, where a cast to a
    // pointer would give null.
    auto& rack = dynamic_cast<ShipWaterBomb&>(*ship.WaterBombs()[0]);
    // The speed belongs to the rack and is not handed over with the call, so it is set first. It
    // stays there afterwards.
    rack.WaterBombSpeed = ReadProp(props, AtSea::DepthChargeSpeed).value_or(10);
    return rack.CreateWaterBombBullet(radius, from,
                                      msg.type == eBulletMineDrawn ? ShipWaterBomb::Drawn : ShipWaterBomb::Floating);
  }
  const auto mine = SpawnMine(ship, msg);
  if (!mine) return nullptr;
  mine->bRemote = ship.IsRemote();
  mine->mCircle = radius;
  // Set before the mine is fired. The caller sets the same number again, which is what mines from
  // the rack need.
  mine->mSlotID = int(msg.UnitIndex);
  // Only the moving type has a place to go to. The others get their starting point as their
  // target.
  mine->Fire(&ship, msg.speed, from,
             msg.type == eBulletMineMove ? GameUtil::ToEngineVec3(*msg.Shell_info->AttackPosition) : from);
  // A mine may have stopped before this client hears of it, so the state is taken over at once.
  if (const auto sailing = dynamic_cast<MoveWaterBombBullet*>(mine.Get())) sailing->SetMoveStop(msg.isstop);
  return mine;
}
static void Forget(SeaMine& mine) {   // with its mark on the chart
  mine.DisapperaBullet();
  mine.Destroy();
}
static void CreateWaterBomb(const TSM_INIT_MINE& msg) {
  const auto ship = Battle().GetShipController(int(msg.ShipIndex));
  if (!ship || !msg.Shell_info) return;
  // A number may be told again. The old mine goes first, so that later messages find the new one
  // under it.
  if (const auto old = SeaMine::Of(int(msg.UnitIndex))) Forget(*old);
  if (const auto mine = LayMine(*ship, msg)) mine->mSlotID = int(msg.UnitIndex);
  // Takes effect even if no mine could be laid.
  if (const auto skill = ship->ASkillManager().GetSkillByID(int(msg.skill_id))) skill->ApplyServerSkillEffect();
}
static void DestoryWaterBomb(std::uint32_t unit) {
  if (const auto mine = SeaMine::Of(int(unit))) mine->DestroyBullet();
}

static void ForgetMines() {
  // Collected first and removed afterwards, because destroying bullets inside ForEach could change
  // what it is walking through.
  List<Weak<SeaMine>> mines;
  BulletManager::ForEach([&](BulletBase& bullet) {
    if (const auto mine = dynamic_cast<SeaMine*>(&bullet)) mines.push_back(mine);
  });
  for (const auto& mine : mines) Forget(*mine);
}

// A client moves its own mines: of what comes back only a stop counts. Nobody else's are told where to go.
static void WaterBombSkillMove(const TSM_MINE_MOVE& msg) {
  const auto mine = SeaMine::Of(int(msg.UnitIndex));
  const auto own = IsOwnShip(msg.WarshipIndex) ? dynamic_cast<MoveWaterBombBullet*>(mine.Get()) : nullptr;
  // A false isstop is not passed on, so a late report cannot set a stopped mine going again.
  if (own && msg.isstop) own->SetMoveStop(true);
  if (const auto sailing = dynamic_cast<SailingMine*>(mine.Get()); sailing && !IsOwnShip(msg.WarshipIndex))
    sailing->RemoteUpdatePosition({msg.current_x, msg.current_y, msg.current_z},
                                  {msg.position_x, msg.position_y, msg.position_z}, msg.Speed, msg.isstop);
}
static void AdsorbWaterBomb(const TSM_MINE_MOVE_ORSTOP_AUTO& msg) {
  // Mines of other ships give null here, and the message does nothing for them.
  const auto mine = IsOwnShip(msg.WarshipIndex) ? SeaMine::Of(int(msg.UnitIndex)) : nullptr;
  if (const auto drawn = dynamic_cast<AdsorbWaterBombBullet*>(mine.Get()))
    drawn->SetTargetController(Battle().GetShipController(int(msg.TargetIndex)), msg.isstop);
}

// Missiles

static Weak<ShipMissile> LauncherOf(std::uint32_t unit, std::uint32_t slot) {
  const auto ship = Battle().GetShipController(int(unit));
  const auto weapon = ship ? ship->GetWeaponBySlot(int(slot)) : nullptr;
  // Null if the ship is not there, if the slot has no weapon, or if the weapon is no missile
  // launcher. Callers need only one test.
  return dynamic_cast<ShipMissile*>(weapon.Get());
}
static void MissileInit(const TSM_MISSILE_INIT& msg) {
  const auto launcher = LauncherOf(msg.RoleIndex, msg.EquipSlot);
  const auto skill = launcher ? dynamic_cast<TrackingMissileSkill*>(launcher->GetSkillBase().Get()) : nullptr;
  if (skill) return skill->DoFire(msg);
  // No launcher here can fire this missile. If it is meant for the player's own ship, its number
  // is remembered, so that the threat is known without the missile.
  if (IsOwnShip(std::uint32_t(msg.TargetIndex))) TrackingMissileBullet::SetFromAfar(int(msg.UnitIndex), true);
}
static void MissielChangeTarget(const TSM_MISSILE_CHANGE_TARGET& msg) {
  const auto missile = TrackingMissileBullet::Of(int(msg.UnitIndex));
  const auto target = msg.IsHaveTarget ? Battle().GetShipController(msg.TargetIndex) : nullptr;
  // For a missile that does not fly here, only one thing is kept: whether it is now after the
  // player's ship. A change to another target, or to none, clears that.
  if (!missile) return TrackingMissileBullet::SetFromAfar(int(msg.UnitIndex), target && target->IsMainActor());
  // A target that was announced but is not found leaves the missile as it was. Below, a null
  // target means that the message named none.
  if (msg.IsHaveTarget && !target) return;
  missile->SetTargetController(target);
  // EndPosition is read only when there is no target, and the message must bring it then.
  if (!target) missile->SetFireTargetPos(GameUtil::ToEngineVec3(*msg.EndPosition));
}
static void RemoveMissile(std::uint32_t unit) {
  // Cleared in any case, since the number may be remembered without a missile flying here.
  TrackingMissileBullet::SetFromAfar(int(unit), false);
  if (const auto missile = TrackingMissileBullet::Of(int(unit))) missile->Remove();
}

inline namespace NetDataReceiver_Arena {
// SM_INIT_BEGIN stands here twice, once for mines and once for the missiles remembered from afar.
const Handlers kArenaOrdnance{
    {SM_INIT_BEGIN, ForgetMines},   // those that still lie there are told anew
    {SM_INIT_BEGIN, TrackingMissileBullet::ForgetFromAfar},
    {SM_INIT_MINE, CreateWaterBomb},
    {SM_UNINIT_MINE, [](const TSM_UNINIT_MINE& msg) { DestoryWaterBomb(msg.UnitIndex); }},
    {SM_SETOFF_MINE, [](const TSM_SETOFF_MINE& msg) { DestoryWaterBomb(msg.UnitIndex); }},
    {SM_MINE_MOVE, WaterBombSkillMove},
    {SM_MINE_MOVE_ORSTOP_AUTO, AdsorbWaterBomb},
    {SM_APPEAR,
     [](const TSM_APPEAR& msg) {
       const auto mine = SeaMine::Of(int(msg.Index));
       if (mine)
         mine->AppearBullet(msg.Position ? GameUtil::ToEngineVec3(*msg.Position) : mine->GetGameObject()->position);
     }},
    {SM_DISAPPEAR,
     [](const TSM_DISAPPEAR& msg) {
       // The mine is only hidden. It keeps its number, by which SM_APPEAR finds it again.
       if (const auto mine = SeaMine::Of(int(msg.Index))) mine->DisapperaBullet();
     }},

    {SM_MISSILE_INIT, MissileInit},
    {SM_MISSILE_CHANGE_TARGET, MissielChangeTarget},
    {SM_UNINIT_MISSILE, [](const TSM_UNINIT_MISSILE& msg) { RemoveMissile(msg.UnitIndex); }},
    {SM_MISSILE_DIE, [](const TSM_MISSILE_DIE& msg) { RemoveMissile(msg.UnitIndex); }},
    {SM_MISSILE_WEAPON,
     [](const TSM_MISSILE_WEAPON& msg) {
       if (const auto launcher = LauncherOf(msg.UnitIndex, msg.EquipSlot)) launcher->SetFireIndex(int(msg.Fire_Index));
     }},
    {SM_WEAPON_CD,
     [](const TSM_WEAPON_CD& msg) {
       const auto launcher = LauncherOf(msg.UnitIndex, msg.EquipSlot);
       // Only missile launchers get their pause here, because LauncherOf gives null for other
       // weapons.
       if (launcher && launcher->GetSkillBase()) launcher->GetSkillBase()->SetCommonCD(float(msg.Cd));
     }},

    // Every client flies torpedoes and missiles by itself: their way and hit points say nothing new.
    {SM_INIT_TORPEDO, Nothing},
    {SM_MISSILE_CHANGE, Nothing},
    {SM_MISSILE_DAMAGE, Nothing},
    {SM_MISSILE_INC_HP, Nothing},
    {SM_MISSILE_MOVE, Nothing},
    {SM_MISSILE_UPDATE_ALLOCED, Nothing},
};
}
