// Where the shells of a salvo go, and which ones they are.
#include "battle/skills/gun_skills.h"

#include <cmath>

#include "battle/control/fight_flags.h"
#include "battle/hud/BattleUILogic.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/shells.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/ShipBattery.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBullet.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_ARENA_LOGIC;

// Turns a trigger into a salvo. OnFire picks an aim point for each barrel, DoFire spawns the
// shells and returns what it spawned, and SendFire passes that list on. Salvos of other clients
// enter through Replay, which uses the same DoFire with the points and ids it was told, so they
// are not scattered a second time. Special shells are set as a replacement bullet beforehand and
// taken back after the salvo, or when their flag falls.
const ShipBattery& GunSkill::Gun() const { return dynamic_cast<const ShipBattery&>(*Owner()); }
int GunSkill::GetCompValue() const { return Gun().BatterySide(); }

void GunSkill::Init(Row<StdSkill> info, ActorController& owner, int count) {
  WeaponSkill::Init(info, owner, count);
  PrepareShells(BulletInfo());
}

// The x offset counts in z too, which shears the circle: an offset of (3, 2) moves the point by 3
// in x and by 5 in z. Height stays that of the aim.
static glm::vec3 Scattered(glm::vec3 aim, float spread) {   // over a slanting ellipse
  const glm::vec2 off = RandomInCircle() * spread;
  return {aim.x + off.x, aim.y, aim.z + off.x + off.y};
}

void GunSkill::OnFire() {
  const ShipController& ship = *OwnerShip();
  const glm::vec3 aim = Gun().GetFireTargetPos(true);
  // The factor is held at 0.5 or more, so even the best aim scatters: with a range of 10, a factor
  // of 0.2 still gives a spread of 5.
  const float spread = std::max(ship.GetFireTargetRandomFactor(), 0.5f) * ship.Player().mBatteryFiringTargetRange;
  List<Aimed> shells;
  // Each barrel draws its own point. The guid stays at -1, which asks for a new id.
  for (int i = 0; i < Gun().GetCachedFirePosCount(); ++i) shells.push_back({Scattered(aim, spread)});
  SendFire(DoFire(shells));
}

void GunSkill::Replay(const List<Ref<ShellInfo>>& shells) {
  List<Aimed> aimed;
  for (const Ref<ShellInfo>& shell : shells)
    aimed.push_back({GameUtil::ToEngineVec3(*shell->AttackPosition), int(shell->UID)});
  DoFire(aimed);
  ResetSkill();
}

List<Ref<ShellInfo>> GunSkill::DoFire(const List<Aimed>& shells) {
  const ShipBattery& gun = Gun();
  ShipController& ship = *OwnerShip();
  const Row<StdBullet> bullet = BulletInfo();
  List<Ref<ShellInfo>> fired;
  // The shorter of the two lists decides: three barrels here and four shells in a replayed salvo
  // give three shots, and the fourth shell is dropped.
  for (int i = 0; i < std::min(gun.GetCachedFirePosCount(), int(shells.size())); ++i) {
    const glm::vec3 from = gun.GetCachedFirePos(i)->WorldPosition();
    // Only the first barrel has a sound, so a salvo is heard once. The id that comes back goes
    // into the list, as the one asked for may have been -1.
    const auto id = FireShell({.bullet = bullet,
                               .owner = &ship,
                               .slot = gun.RemoteIndex,
                               .from = from,
                               .aim = shells[i].at,
                               .speed = gun.BulletSpeed(),
                               .isRemote = IsRemote(),
                               .hasSound = i == 0,
                               .guid = shells[i].guid,
                               .time = mRemoteTime});
    fired.push_back(ShellInfo{.UID = id,
                              .StartPosition = GameUtil::ToServerVec3(from),
                              .AttackPosition = GameUtil::ToServerVec3(shells[i].at)});
  }
  // One flash for the whole salvo, at the middle barrel: index 1 of three, 2 of four. Without a
  // position there is none.
  if (const auto muzzle = gun.GetCachedFirePos(gun.GetCachedFirePosCount() / 2)) ShowMuzzleFlash(bullet, ship, *muzzle);
  // Virtual, so that guns against aircraft can put their own effect here while they share the
  // rest.
  ShakeShip();
  return fired;
}
void GunSkill::ShakeShip() { OwnerShip()->OnFireEffect(); }

// Main guns. The server's flags load special shells for one salvo; the last one stays until its flag falls.

static constexpr struct SpecialShell {
  int flag, bullet;     // FightFlag; of StdBullet
  const char* effect;   // round the button
} kSpecialShells[] = {{kIncendiaryShells, 1011, "YRLA_ui_MissileBullet_2"},
                      {kArmourBreakingShells, 1013, "YRLA_ui_MissileBullet_4"},
                      {kFreezingShells, 1012, "YRLA_ui_MissileBullet_3"},
                      {kPenetratingShells, 1010, "YRLA_ui_MissileBullet_1"},
                      {kFreezingBreakingShells, 1040, "YRLA_ui_MissileBullet_3"},
                      {kWaterFortress, 1123, nullptr},
                      {kLastingShells, 1955, "YRLA_ui_MissileBullet_8"}};
// Index of the last row, 6 of seven. The lasting shells must stay at the end of the table: a row
// added after them would become the one that outlives a salvo.
constexpr int kStays = std::size(kSpecialShells) - 1;

// Works on changes of the flags, not on their state: mSeen holds what the last look found, and a
// shell is loaded only when its flag has risen since.
void MissileSkill::LoadSpecial() {
  mSeen.resize(std::size(kSpecialShells));
  // Must be read before the loop, which overwrites mSeen with the new state.
  const bool stayed = mSeen[kStays];
  for (std::size_t i = 0; i < mSeen.size(); ++i) {
    const SpecialShell& shell = kSpecialShells[i];
    const bool isLoaded =
        shell.flag == kWaterFortress ? OwnerShip()->WaterFortressActive() : Owner()->NetFlagEnable(shell.flag);
    // A flag that is still up after its salvo doesn't load again; it has to fall and rise first.
    // If two rise between looks, the later row wins. A row without an effect leaves the ring round
    // the button as it was.
    if (isLoaded && !mSeen[i]) {
      SetReplaceBulletInfo(GetMetaData<StdBullet>(shell.bullet));
      if (shell.effect) SetBulletUIEffect(shell.effect);
    }
    mSeen[i] = isLoaded;
  }
  // Back to ordinary shells when the lasting flag was up at the last look and is down now, or when
  // no flag is up at all.
  if ((stayed && !mSeen[kStays]) || !mSeen.Contains(true)) {
    SetReplaceBulletInfo(Row<StdBullet>());
    SetBulletUIEffect("");
  }
  if (OwnerShip()->IsDie()) SetBulletUIEffect("");
}
// Fires first and unloads afterwards, so that the salvo itself still has the special shell.
// LoadSpecial must have run before, since it gives mSeen its size.
void MissileSkill::OnFire() {
  GunSkill::OnFire();
  if (!mSeen[kStays]) {
    SetReplaceBulletInfo(Row<StdBullet>());
    SetBulletUIEffect("");
  }
}

// Carriers' guns wait while the player flies, a submarine's while her hull is under.
bool MissileSkill::IsReady() const {
  const ShipController& ship = *OwnerShip();
  if (!ship.InBatteryRange() || Numberator() > 0) return false;
  if ((ship.IsHangMu() && ship.IsCameraAirforceView()) || (ship.IsQianTing() && ship.GetIsRealDivingDown()))
    return false;
  return Gun().CanFire();
}
// Before the skill has an owner there is no ship to ask for her paint, so the row is empty.
Row<StdBullet> MissileSkill::GetReplaceSkinBatteryBulletInfo() const {
  return SkillOwner ? OwnerShip()->PaintedBullet(Ship_Weapon_MainWeapon) : Row<StdBullet>();
}

// Secondary guns

bool MissileViceSkill::IsReady() const {
  const ShipPlayer& player = OwnerShip()->Player();
  return !LimitFire() && Numberator() <= 0 && SetUpCCD() <= 0 &&
         player.CurFiringRange() <= player.mMaxViceFiringRange && Gun().CanFire();
}
// The evolved attack takes the place of the salvo, and the answer is false although something was
// fired: a caller can't read false as "nothing happened".
bool MissileViceSkill::OnTriggerSkill(bool all) {
  if (!IsAngerFull()) return false;
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  return GunSkill::OnTriggerSkill(all);
}
Row<StdBullet> MissileViceSkill::GetReplaceSkinBatteryBulletInfo() const {
  return SkillOwner ? OwnerShip()->PaintedBullet(Ship_Weapon_ViceWeapon) : Row<StdBullet>();
}

// Against aircraft

void AntiAircraftGunSkill::UpdateSkill() {   // the server changes magazines, silenced or not
  UpdateClocks();
  // With rounds left and no change of magazine under way there is nothing to count.
  if (Count > 0 && Numberator() <= 0) return;
  SetNumerator(float(gClock.seconds - mTriggerSkillTime));
  // Moved on at each look, so that the next one passes on only the time since this: looks at 10.0
  // and 10.5 seconds pass on 0.5.
  mTriggerSkillTime = gClock.seconds;
  // The change is over, and the magazine is full again whatever was left in it.
  if (Numberator() <= 0) Count = maxCount;
}
void AntiAircraftGunSkill::ReplaySalvo(const TSM_ATTACK& msg) {   // a shot doesn't empty the magazine
  // Set before Replay, because DoFire hands this time to each shell.
  mRemoteTime = msg.time;
  ClearSkillCD();
  Replay(msg.Shells);
}
bool AntiAircraftGunSkill::IsReady() const { return !LimitFire() && Numberator() <= 0 && Gun().CanFire(); }
bool AntiAircraftGunSkill::CanTrigger() const {
  // Another client's shot has been decided there, so none of the local conditions may hold it
  // back.
  return IsRemote() || (Owner()->IsReady() && IsReady() && maxCount > 0 && Count > 0 && CurCD() >= SkillCD());
}
bool AntiAircraftGunSkill::OnTriggerSkill(bool) {
  if (!CanTrigger()) return false;
  Restart();
  OnFire();
  return true;
}
float AntiAircraftGunSkill::NumeratorPercent() const {
  // Three rounds of five show 0.6, and more rounds than the magazine holds still show 1. At no
  // rounds, or with no size to divide by, it shows the clock of the base instead.
  return Count > 0 && maxCount > 0 ? std::min(float(Count) / maxCount, 1.f) : GunSkill::NumeratorPercent();
}
void AntiAircraftGunSkill::OnFire() {   // all barrels at one point
  const glm::vec3 aim = Gun().GetFireTargetPos(true);
  // A list of equal points, one for each barrel and without scatter: four barrels give four shells
  // at the same spot.
  SendFire(DoFire(List<Aimed>(Gun().GetCachedFirePosCount(), Aimed{aim})));
  // Any replacement lasts for one salvo here; there is no lasting kind as with the main guns.
  SetReplaceBulletInfo(Row<StdBullet>());
  SetBulletUIEffect("");
  const auto hud = GameManager::UIManager().GetStackUI<BattleUILogic>();
  const auto muzzle = Gun().GetCachedFirePos(0);
  if (hud && muzzle) hud->GetBattleSkillLogic().FireAntiAircraftGunUIEffect(muzzle->WorldPosition(), aim);
}
void AntiAircraftGunSkill::ShakeShip() { OwnerShip()->OnAntiAircraftFireEffect(); }

// Ties each skill type to the function that makes its class.
const SkillKind kGun{ST_MissileSkill, &NewSkill<MissileSkill>},
    kViceGun{ST_MissileViceSkill, &NewSkill<MissileViceSkill>},
    kFlak{ST_AntiAircraftGunSkill, &NewSkill<AntiAircraftGunSkill>};
