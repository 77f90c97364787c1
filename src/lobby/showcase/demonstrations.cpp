// The ship on show turns her guns and fires, so that players see what paint does to her shells and torpedoes. She fires
// to starboard, for the quay lies to port: the angles that screens ask for count from there.
#include <cmath>
#include <ranges>

#include <glm/gtc/random.hpp>

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/control/angles.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/SeaMine.h"
#include "battle/projectiles/shells.h"
#include "battle/weapons/ShipTorpedo.h"
#include "battle/weapons/traverse.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/geometry.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/AWeapon.h"
#include "engine/scene/clock.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DepotShipController.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdBullet.h"
#include "tables/StdWarshipEquipSlot.h"

// Turns the mounts of the ship on show and fires her weapons for the lobby's screens. A screen
// sets the angles of a kind of weapon, then DoFire sends a bullet's row to guns, tubes, planes or
// a mine; both arm her first if she has no weapons. Guns that don't stand abeam stay silent, so
// the turn must come before the fire. Mine, air attack and film are routines that run on over many
// frames, and mMine and mIsFilmed tell them and later calls how things stand.
constexpr glm::vec3 kAim{157, 0.75f, 70}, kUp{0, 1, 0};

static bool IsAbeam(const ShipBattery& gun) {
  // The remainder lies between -180 and 180, so full turns don't matter: -270 differs from 90 by
  // -360, which becomes 0 and passes. 89.5 passes too, 91 no longer does.
  return std::abs(std::remainder(gun.GetTransform()->Angles().y - 90, 360.f)) < 1;
}

// Her own weapons, or those that she leaves the yard with.
void DepotShipController::ArmForShow() {
  if (!GetAllWeapons().empty()) return;
  PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP ship;
  const auto mount = [&](std::uint32_t slot, std::uint32_t weapon) {
    ship.Weapons.push_back(PROTO_ARENA_LOGIC::TWarshipWeapon{.StdWeaponID = weapon, .EquipSlot = slot});
  };
  if (mAWarship->Rank() > 0)
    for (const auto& weapon : mAWarship->GetInstalledWeapons())
      if (weapon) mount(weapon->Weapon->EquipedSlot, weapon->StdWeaponID());
  // Also reached by a ship with a rank whose slots are all empty. Slots count from 1, and one
  // without a row stays bare.
  if (ship.Weapons.empty())
    for (std::uint32_t slot = 1; slot <= AWarship::MAX_SLOT_NUMBER; ++slot)
      if (const auto row = mAWarship->GetStdWarshipEquipSlotByWeaponSlotID(slot, false))
        mount(slot, std::uint32_t(row->init_weapon_id));
  NetPlayerInfo info;
  info.Warship = std::move(ship);
  CreateWeapons(info, true);
  if (IsHangMu()) RefleshPainting();   // without painted planes on deck
}

void DepotShipController::Turn(const List<Ref<ShipBattery>>& weapons, std::initializer_list<int> sides,
                               glm::vec3 angles, bool back) {
  for (auto& weapon : weapons) {
    SceneObject& mount = *weapon->GetTransform();
    // Only the first turn stores a mount's angles, under its name; later turns leave them alone,
    // so that going back always leads to where it stood at first. Going back ignores both sides
    // and angles.
    const glm::vec3* before = mAnglesBefore.TryGet(mount.name);
    if (back && before) {
      mount.SetAngles(*before);
      mAnglesBefore.Remove(mount.name);
    } else if (!back && std::find(sides.begin(), sides.end(), weapon->BatterySide()) != sides.end()) {
      if (!before) mAnglesBefore[mount.name] = mount.Angles();
      // The sign changes between the screens' angles and the mount's: -90 from a screen becomes 90
      // here, which is what IsAbeam looks for.
      mount.SetAngles({angles.x, -angles.y, angles.z});
    }
  }
}
void DepotShipController::SetBatteryAngle(glm::vec3 angles, bool back) {
  ArmForShow();
  Turn(MainBatterys(),
       {ShipWeaponSide_Front, ShipWeaponSide_RightFront, ShipWeaponSide_Back, ShipWeaponSide_LeftBack,
        ShipWeaponSide_Left, ShipWeaponSide_Left_Right, ShipWeaponSide_360, ShipWeaponSide_Left_Right_Front,
        ShipWeaponSide_Front270Rotate360},
       angles, back);
}
void DepotShipController::SetTorpedAngle(glm::vec3 angles, bool back) {
  ArmForShow();
  Turn(Torpedos(),
       {ShipWeaponSide_Front, ShipWeaponSide_RightFront, ShipWeaponSide_Back, ShipWeaponSide_LeftBack,
        ShipWeaponSide_Left, ShipWeaponSide_Left_Right, ShipWeaponSide_360, ShipWeaponSide_Left_Right_Front},
       angles, back);
}
// Fewer sides turn here than for the main guns: mounts marked RightFront, Back, Left_Right or 360
// keep their angles, and FireGuns passes over them unless they are abeam anyway.
void DepotShipController::SetViceBatteryAngle(glm::vec3 angles, bool back) {
  ArmForShow();
  Turn(ViceBatterys(),
       {ShipWeaponSide_Front, ShipWeaponSide_LeftBack, ShipWeaponSide_Left, ShipWeaponSide_Left_Right_Front}, angles,
       back);
}

// An unknown bullet id does nothing, not even arm her. Arming comes before the lists of weapons
// are read, or the first shot of an unarmed ship would find none.
void DepotShipController::DoFire(int id, int weaponType) {
  const auto bullet = GetMetaData<StdBullet>(id);
  if (!bullet) return;
  ArmForShow();
  if (weaponType == Ship_Weapon_MainWeapon) FireGuns(bullet, MainBatterys(), true);
  if (weaponType == Ship_Weapon_ViceWeapon) FireGuns(bullet, ViceBatterys(), false);
  if (weaponType == Ship_Weapon_Torpedo && IsHangMu()) AttackByAir(bullet);
  if (weaponType == Ship_Weapon_Torpedo && !IsHangMu()) LaunchTorpedoes(bullet);
  if (weaponType == Ship_Weapon_WaterBomb && !WaterBombs().empty()) LayMine(bullet);
}

void DepotShipController::FireGuns(Row<StdBullet> bullet, const List<Ref<ShipBattery>>& guns, bool withFlash) {
  for (int i = 0; i < int(guns.size()); ++i) {
    const ShipBattery& gun = *guns[i];
    const int barrels = gun.GetCachedFirePosCount();
    // A mount without barrels must be left out here, for the flash below takes one of them by its
    // index.
    if (!IsAbeam(gun) || barrels == 0) continue;
    const float spread = (i - barrels / 2) * 5.f;
    for (int barrel = 0; barrel < barrels; ++barrel) {
      const glm::vec3 from = gun.GetCachedFirePos(barrel)->WorldPosition();
      // Each barrel aims from its own muzzle at the common point, and strays by up to half a
      // degree to either side, so that no two salvos look quite alike.
      const glm::vec3 way = GameUtil::RotateAroundAxis(kAim - from, spread + glm::linearRand(-0.5f, 0.5f), kUp);
      FireShell({.bullet = bullet,
                 .owner = this,
                 .slot = gun.RemoteIndex,
                 .from = from,
                 .aim = from + way,
                 .speed = gun.BulletSpeed(),
                 .isRemote = true,
                 .hasSound = barrel == 0,
                 .time = float(gClock.seconds)});
    }
    // One flash for the whole mount, at its middle barrel: index 1 of three, and also 1 of two.
    if (withFlash) ShowMuzzleFlash(bullet, *this, *gun.GetCachedFirePos(barrels / 2));
    mCameraFollow->EnableShootEffect();
  }
}

// The first mount's; submarines use those in the bow.
void DepotShipController::LaunchTorpedoes(Row<StdBullet> bullet) {
  constexpr float kSpeed = 9, kRange = 200;
  for (const auto& mount : Torpedos()) {
    if (IsQianTing() && mount->BatterySide() != ShipTorpedoSide_Front) continue;
    const auto& tubes = static_cast<const ShipTorpedo&>(*mount);
    const int count = tubes.GetCachedFirePosCount();
    for (int tube = 0; tube < count; ++tube) {
      const auto torpedo = BulletManager::Spawn(bullet, -1);
      if (!torpedo) return;
      torpedo->mSlotID = tubes.RemoteIndex;
      torpedo->bRemote = true;
      torpedo->mRemoteTime = float(gClock.seconds);
      torpedo->bEnableAudio = tube == 0;
      torpedo->mMaxRadius = kRange;
      const glm::vec3 from = tubes.GetCachedFirePos(tube)->WorldPosition();
      // The fan opens round a fixed direction, whatever way the mount points. With three tubes and
      // a TorpedoAngle of 4 they go at 4, 0 and -4 degrees; with four tubes at 8, 4, 0 and -4,
      // since count / 2 is then 2.
      const glm::vec3 way =
          GameUtil::RotateAroundAxis({13, 0, 0.9f}, -tubes.TorpedoAngle() * float(tube - count / 2), kUp);
      torpedo->Fire(this, kSpeed, from, from + way);
    }
    return;
  }
}

// It floats astern for a moment.
Routine DepotShipController::LayMine(Row<StdBullet> bullet) {
  // While one mine floats, further calls do nothing.
  if (mMine) co_return;
  const glm::vec3 ahead = AheadOf(*GetTransform()), place = GetPosition() - ahead * (GetBodySize() / 2 + 1.5f);
  mMine = dynamic_cast<SeaMine*>(BulletManager::Spawn(bullet, -1, BT_WaterBombBullet).Get());
  if (!mMine) co_return;
  mMine->bRemote = true;
  mMine->mCircle = 1;
  // No speed, and an aim equal to the start: it stays where it was laid.
  mMine->Fire(this, 0, place, place);
  mMine->AppearBullet(place);
  co_await Seconds(3);
  // Three seconds have passed, so the mine is tested again before it is destroyed. Clearing mMine
  // lets the next call lay another.
  if (mMine) mMine->Destroy();
  mMine = nullptr;
}

// Reports lead the group, as those of other players' do.
static void Lead(ShipAirforceManager& group, glm::vec3 to, float speed) {
  ShipMoveRemoteData report;
  report.CurPosition = group.GetPosition();
  report.TargetPosition = to;
  report.MoveSpeed = speed;
  report.SetBodyRotation({0, HeadingOf(to - report.CurPosition), 0, 10});
  group.RemoteUpdateAirforcePosition(report);
}
static bool HaveClimbed(const ShipAirforceManager& group) {
  constexpr float kHeight = 10;
  // all_of is true for an empty range, so the count of live planes is asked as well. Planes that
  // aren't flying don't hold up the others.
  return group.GetLiveAirforceCount() > 0 && std::ranges::all_of(group.Planes(), [](auto& plane) {
           return !plane->IsFlying() || plane->GetPosition().y >= kHeight;
         });
}

// They take off, climb, drop their torpedoes and fly home.
Routine DepotShipController::AttackByAir(Row<StdBullet> bullet) {
  constexpr float kOut = 20, kHome = 30, kHeight = 12.5f, kGap = 0.3f;   // units, seconds
  const Weak<ShipAirforceManager> group = GetAirforceManager(TorpedoAirforce);
  if (!group || !group->IsInShip()) co_return;
  group->TriggerAirforce();
  if (group->IsInShip()) co_return;   // none is ready
  // Set before the climb, so that EndFilm can call the film off while the planes are still on
  // their way; FilmTorpedo then leaves the camera alone.
  mIsFilmed = true;
  while (!HaveClimbed(*group)) {
    Lead(*group, {kAim.x, kHeight, kAim.z}, kOut);
    co_await Seconds(kGap);
  }
  // Not awaited: the planes turn for home while the camera follows the torpedo.
  FilmTorpedo(DropTorpedoes(bullet, *group), AheadOf(*group->GetTransform()));
  group->AirforceGoBackToShip(false);
  // 30 units a second times 0.3 seconds is 9 units, the way between two reports. Nearer than that
  // they would be past the ship before the next one.
  while (glm::distance(Flat(group->GetPosition()), Flat(GetPosition())) > kHome * kGap) {
    Lead(*group, GetPosition() + glm::vec3(0, 2, 0), kHome);
    co_await Seconds(kGap);
  }
  group->AirforceGoBackToShip(true);
}

// Once it is on its way, the camera goes along, and looks back at it.
Routine DepotShipController::FilmTorpedo(Weak<SceneObject> torpedo, glm::vec3 way) {
  co_await Seconds(0.5f);
  if (!mIsFilmed) co_return;
  mCameraFollow->SetBulletTracker(torpedo, 20, -way, 20, 10);
  co_await Seconds(3.5f);
  EndFilm();
}
void DepotShipController::EndFilm() {
  // The flag is cleared as it is read, so a film that was ended early isn't ended a second time
  // when FilmTorpedo's wait is over.
  if (!std::exchange(mIsFilmed, false)) return;
  mCameraFollow->SetBulletTracker(nullptr, 0, glm::vec3(0), 0, 0);
  mCameraFollow->RetCameraPosition();
}

Weak<SceneObject> DepotShipController::DropTorpedoes(Row<StdBullet> bullet, ShipAirforceManager& group) {
  Weak<SceneObject> last;
  group.AirforceTriggerFire({});
  for (auto& plane : group.Planes()) {
    // A plane that isn't flying, or gets no torpedo, is passed over and the rest still drop
    // theirs. The last one dropped is the one to be filmed; with none, the result is empty.
    const auto torpedo = plane->IsFlying() ? BulletManager::Spawn(bullet, -1) : nullptr;
    if (!torpedo) continue;
    torpedo->bRemote = true;
    torpedo->mMaxRadius = plane->TorpedoMaxRadius;
    torpedo->mSlotID = plane->RemoteIndex;
    const glm::vec3 from = plane->GetPosition();
    torpedo->Fire(this, plane->TorpedoSpeed, from, from + plane->GetFireDirection());
    last = torpedo->GetGameObject();
  }
  return last;
}
