// From the slots in a ship's message to the weapons on her mounts.
#include "battle/aircraft/ScoutPlane.h"
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/NetPlayerInfo.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/ships/ship_model.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/ShipMissile.h"
#include "battle/weapons/ShipTorpedo.h"
#include "battle/weapons/ShipWaterBomb.h"
#include "core/game_manager.h"
#include "core/lookups/ship_names.h"
#include "core/lookups/theme_paintings.h"
#include "core/scenes/layers.h"
#include "core/scenes/scene_objects.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdAntiGunPosition.h"
#include "tables/StdBullet.h"
#include "tables/StdPainting.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
using namespace PROTO_ARENA_LOGIC;

// Turns the weapons of a ship's message into actors on her mounts and keeps them turned towards
// the aim. CreateWeapons takes them in order of their slots; for each, CreateWeapon finds the rows
// and mounts, NewWeapon makes the actor and files it by kind, and the flags and props follow.
// Actors are in mWeapons as well as in the list of their kind, so both must be filled and cleared
// together. UpdateShipWeapons later works through the lists by kind.
constexpr int kFighterSlot = 1400001;   // for fighters in a slot that the rules don't know
constexpr int kFlakBullet = 1015;       // StdBullet

// Everything here is added to the lists, so building her anew needs ClearWeapons first. The
// weapons are sorted in a copy, which leaves the message in its own order.
void ShipController::CreateWeapons(const NetPlayerInfo& info, bool remote) {
  List<Ref<TWarshipWeapon>> weapons = info.Warship->Weapons;
  Sort(weapons, [](auto& one, auto& other) { return one->EquipSlot < other->EquipSlot; });
  for (auto& weapon : weapons) CreateWeapon(*info.Warship, *weapon, remote);
  UpdateNetFlags(NetPropertyHelper::GetFlagMapping(info.Warship->flags));
  UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(info.Warship->props));
  if (!info.Warship->Device.empty()) {   // it carries her seaplane
    const TWarshipDevice& device = *info.Warship->Device[0];
    ScoutPlane::SeaplaneOf(*this).UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(device.props));
    ScoutPlane::SeaplaneOf(*this).UpdateNetFlags(NetPropertyHelper::GetFlagMapping(device.flags));
  }
  // This must come after the loop above: a mount counts as unused while no weapon model hangs on
  // it.
  if (mPlayer->NetInfo) RemoveUnusedMounts();   // on show she may get others
}

void ShipController::ClearWeapons() {
  // The mounts stay and only their children go, so new weapons can stand there. The loop relies on
  // Destroy taking the child off at once. Batteries that share a mount are no trouble, as the
  // second finds it bare.
  const auto bare = [](auto& weapons) {
    for (auto& weapon : weapons)
      for (const auto mount = weapon->GetTransform(); mount && mount->ChildCount();) Destroy(mount->Child(0));
    weapons.clear();
  };
  for (auto* guns : {&mMainBatterys, &mViceBatterys, &mViceMainBatterys, &mAntiaircraftGuns, &mAntiaircraftCannons,
                     &mTorpedos, &mWaterBombs, &mMissiles})
    bare(*guns);
  for (auto& group : mAirGroups) {
    group->DestroyController();
    Destroy(group->GetCachedAirforceRoot());
  }
  mAirGroups.clear();
  // Without this, GetWeaponBySlot would go on finding the old actors.
  mWeapons.clear();
}

// Mounts without a weapon go, but for the one that the anti-aircraft camera stands on.
void ShipController::RemoveUnusedMounts() {
  const std::string kept = mPlayer->AntiGunPosition ? mPlayer->AntiGunPosition->Camera_Point : "";
  for (auto& mount : GameUtil::FindSubGameObjects(GetActorBody(), ShipMeshVisualComponent::SHIP_BATTERY_PEX))
    if (mount->ChildCount() == 0 && mount->name != kept) Destroy(mount);
}

// Of several names split by "|" only the first counts. If she has no such part, the name is tried
// with "0" for "_": A_1 becomes A01.
Weak<SceneObject> ShipController::GetSlotObj(const std::string& name) const {
  const std::string first = Split(name, "|")[0];
  const auto mount = GetSubTransform(first);
  return mount ? mount : GetSubTransform(Replace(first, "_", "0"));
}

static Row<StdWarshipEquipSlot> SlotOf(int ship, const TWarshipWeapon& weapon, int type) {
  // Ship 1234 and slot 5 give row 123405, so slot numbers have to stay below 100 or they would
  // reach the rows of another ship.
  const auto slot = GetMetaData<StdWarshipEquipSlot>(ship * 100 + int(weapon.EquipSlot));
  return slot || type != Ship_Weapon_BattleFly ? slot : GetMetaData<StdWarshipEquipSlot>(kFighterSlot);
}
// Expects one of the four weapon types in the table. The row stays empty without NetInfo or when
// no painting of that kind is worn.
Row<StdBullet> ShipController::PaintedBullet(int weaponType) const {
  static const Dict<int, int> paints{{Ship_Weapon_MainWeapon, Paint_Battery},
                                     {Ship_Weapon_Torpedo, Paint_Torped},
                                     {Ship_Weapon_WaterBomb, Paint_Mine},
                                     {Ship_Weapon_ViceWeapon, Paint_Vice}};
  Row<StdBullet> painted;   // the last of a kind counts
  if (mPlayer->NetInfo)
    for (const std::uint32_t skin : mPlayer->NetInfo->Warship->Skins)
      if (const auto paint = GetMetaData<StdPainting>(skin); paint && paint->type == paints.At(weaponType))
        painted = GetMetaData<StdBullet>(paint->battery_id);
  return painted;
}

// Puts a weapon's model on the slot's mount; small guns stand on several. The first one may stand elsewhere.
static List<Weak<SceneObject>> Mount(const ShipController& ship, const StdWarshipEquipSlot& slot,
                                     const StdWeapon& weapon) {
  List<Weak<SceneObject>> mounts;
  const auto add = [&](const std::string& name) {
    const Weak<SceneObject> mount = name.empty() ? nullptr : ship.GetSlotObj(name);
    // A name that leads nowhere is passed over, and one that leads to a mount already taken
    // doesn't put a second model on it.
    if (!mount || mounts.Contains(mount)) return;
    // The mount's own scale is reset so that the slot's scale alone sets the model's size against
    // the hull.
    mount->scale = glm::vec3(1);
    SceneObject& model = mount->Adopt(NewWeaponModel(weapon, *mount));
    model.scale = glm::vec3(slot.scale);
    GameUtil::SetLayer(&model, LAYER_PLAYER_ADDTION);
    mounts.push_back(mount);
  };
  // Added first, this mount becomes mounts[0], which NewWeapon hands to the gun apart from the
  // full list.
  if (weapon.Type == Ship_Weapon_AircraftMachineGun) add(slot.Anti_Gun_point);
  const bool isSmall = weapon.Type == Ship_Weapon_ViceWeapon || weapon.Type == Ship_Weapon_AircraftMachineGun ||
                       weapon.Type == Ship_Weapon_AircraftGun;
  for (const std::string& name : Split(Trim(slot.equip_slot), "|"))
    if (isSmall || mounts.empty()) add(name);
  return mounts;
}

// Carriers have one, and special ships with aircraft that strike.
static bool HasHangar(int type, const TSM_INIT_WARSHIP& ship) {
  const auto strikes = [](const auto& weapon) {
    const auto row = GetMetaData<StdWeapon>(weapon->StdWeaponID);
    return row && (row->Type == Ship_Weapon_TorpedoFly || row->Type == Ship_Weapon_BomberFly);
  };
  // A special ship with nothing but fighters has no hangar, and CreateWeapon then skips her
  // planes.
  return type == Ship_Type_HangMu || (type == Ship_Type_Special && std::ranges::any_of(ship.Weapons, strikes));
}

// A weapon is left out when its row, slot or mount is missing, or when it is a plane on a ship
// without a hangar. Nothing has been added to the lists of actors by then.
void ShipController::CreateWeapon(const TSM_INIT_WARSHIP& ship, const TWarshipWeapon& weapon, bool remote) {
  const auto row = GetMetaData<StdWeapon>(weapon.StdWeaponID);
  const auto slot = row ? SlotOf(ShipData()->id, weapon, row->Type) : Row<StdWarshipEquipSlot>();
  if (!slot) return;
  if (Trim(slot->equip_slot).empty()) return LogError(App, ">>>> Slot.equip_slot is NULL In Slot [{0}]", slot->id);
  // This rests on the order of the enum: the types of planes have to stay together between these
  // two.
  const bool isPlane = row->Type >= Ship_Weapon_TorpedoFly && row->Type <= Ship_Weapon_BattleFly;
  if (isPlane && !HasHangar(GetShipType(), ship)) return;
  // Planes get their mount as it is; only Mount hangs a weapon model on it.
  const List<Weak<SceneObject>> mounts =
      isPlane ? List<Weak<SceneObject>>{GetSlotObj(slot->equip_slot)} : Mount(*this, *slot, *row);
  if (mounts.empty() || !mounts[0]) return;

  const FightFlags flags = NetPropertyHelper::GetFlagMapping(weapon.flags);
  const FightProps shipProps = NetPropertyHelper::GetProperyMapping(ship.props),
                   weaponProps = NetPropertyHelper::GetProperyMapping(weapon.props);
  const auto setUp = [&](ActorController& actor) {
    actor.RemoteIndex = int(weapon.EquipSlot);
    actor.WeaponType = row->Type;                       // a slot may take several
    if (row->Type == Ship_Weapon_AircraftGun) return;   // the server aims flak, and counts for it
    actor.UpdateNetFlags(flags);
    actor.UpdateNetPropertys(shipProps);
    // The ship's props go in before the weapon's own; keep that order for the group's manager
    // below as well.
    if (row->Type != Ship_Weapon_WaterBomb) actor.UpdateNetPropertys(weaponProps);   // racks go by their ship's
  };
  const Ref<ActorController> actor = NewWeapon(row, slot->direction, mounts, remote);
  if (!actor) return;
  if (const auto launcher = actor.As<ShipMissile>()) launcher->SetFireIndex(int(weapon.param));
  // NewWeapon made two actors but returns only the one for use as main guns. The other was just
  // pushed, so it is the last in its list; it doesn't enter mWeapons and is found through
  // GetViceWeaponBySlot.
  if (row->Type == Ship_Weapon_ViceWeapon) setUp(*mViceBatterys.back());
  setUp(*actor);
  mWeapons.push_back(actor);
  if (const auto plane = actor.As<PlayerAirForceController>())
    for (const FightProps& props : {shipProps, weaponProps})
      GetAirforceManager(plane->GetAirforceType())->UpdateNetPropertys(props);
  mHaveMissileWeapon |= row->Type == Ship_Weapon_Missile && GetShipType() == Ship_Type_Special;
}

// Makes the actor for a weapon's type and files batteries in the list of their kind. Null tells
// CreateWeapon to drop the weapon, while an unknown type gets a plain actor that still holds its
// slot in mWeapons. The mounts must not be empty, since mounts[0] is read unchecked.
Ref<ActorController> ShipController::NewWeapon(Row<StdWeapon> row, int side, const List<Weak<SceneObject>>& mounts,
                                               bool remote) {
  const auto add = [](List<Ref<ShipBattery>>& kind, const Ref<ShipBattery>& battery) {
    kind.push_back(battery);
    return battery;
  };
  switch (row->Type) {
    case Ship_Weapon_MainWeapon: return add(mMainBatterys, New<PlayerShipMainBattery>(side, *this, mounts[0], remote));
    case Ship_Weapon_ViceWeapon:   // two actors over the same mounts: on their own, and as main guns
      add(mViceBatterys, New<PlayerShipViceBattery>(side, *this, mounts, remote, PaintedBullet(row->Type)));
      return add(mViceMainBatterys, New<PlayerShipViceMainBattery>(side, *this, mounts, remote));
    case Ship_Weapon_AircraftMachineGun:
      return add(mAntiaircraftGuns,
                 New<PlayerShipAntiAircraftGun>(*this, List<Weak<SceneObject>>{mounts[0]}, remote, mounts));
    case Ship_Weapon_AircraftGun:
      return add(mAntiaircraftCannons, New<PlayerShipAirforceWeapon>(*this, mounts, remote, kFlakBullet));
    case Ship_Weapon_Torpedo: return add(mTorpedos, New<ShipTorpedo>(side, *this, mounts[0], remote));
    case Ship_Weapon_TorpedoFly:
    case Ship_Weapon_BomberFly:
    case Ship_Weapon_BattleFly: {
      const auto plane = CreatePlane(row->Type, *mounts[0], row->resource, remote);
      if (plane) plane->stdWeapon = row;
      return plane;
    }
    case Ship_Weapon_WaterBomb: return add(mWaterBombs, New<ShipWaterBomb>(*this, mounts[0], remote));
    case Ship_Weapon_Missile: return add(mMissiles, New<ShipMissile>(*this, mounts[0], remote));
    case Ship_Weapon_DeepBomb: return nullptr;
    default: return New<ActorController>();
  }
}

// The first match wins, so if several weapons share a slot the others aren't found this way. Null
// when the slot has none.
static Weak<ActorController> InSlot(auto& weapons, int slot) {
  for (auto& weapon : weapons)
    if (weapon->RemoteIndex == slot) return &*weapon;
  return nullptr;
}
Weak<ActorController> ShipController::GetWeaponBySlot(int slot) const { return InSlot(mWeapons, slot); }
Weak<ActorController> ShipController::GetViceWeaponBySlot(int slot) const { return InSlot(mViceBatterys, slot); }

void ShipController::UpdateShipWeapons() {
  const glm::vec3 place = GetPosition();
  const float most = glm::distance(GetMaxFireTargetPos(), place);
  // The factor is the aimed distance as a share of the greatest: 60 of 80 gives 0.75, and 120 of
  // 80 is cut to 1. With a greatest distance of 0 the last factor stays, which avoids dividing by
  // zero.
  if (most > 0) mBatteryPitchFactor = std::min(glm::distance(GetFireTargetPos(false), place) / most, 1.f);
  const auto turnTowardsAim = [&](const List<Ref<ShipBattery>>& guns) {
    for (auto& gun : guns) {
      gun->UpdateBatteryPitchAngle(mBatteryPitchFactor);
      gun->UpdateBatteryRotation();
    }
  };
  const auto turn = [](const List<Ref<ShipBattery>>& guns) {
    for (auto& gun : guns) gun->UpdateBatteryRotation();
  };
  turnTowardsAim(mMainBatterys);
  // The two kinds of actors stand over the same mounts, so only one of them may turn the guns at a
  // time. As main guns they also take the pitch of the aim.
  if (mPlayer->ChangeMainVice)
    turnTowardsAim(mViceMainBatterys);
  else
    turn(mViceBatterys);
  turn(mTorpedos);
  turn(mWaterBombs);
  turn(mMissiles);
  turn(mAntiaircraftGuns);
  turn(mAntiaircraftCannons);
}

// Both limits count as in range; without mPlayer she never is.
bool ShipController::InBatteryRange() const {
  const float range = mPlayer ? mPlayer->CurFiringRange() : -1;
  return mPlayer && range >= mPlayer->mMinFiringRange && range <= mPlayer->MaxFiringRange();
}
Weak<SceneObject> ShipController::GetCacheAntiAircraftGun() const {
  return mMeshComponent ? mMeshComponent->GetCacheAntiAircraftGun(mPlayer->AntiGunPosition) : nullptr;
}

void ShipController::RemoveWeaponBuffLayer(int slot, int buff) {
  int& layers = mWeaponBuffLayers[slot][buff];
  // Removing more layers than there are leaves 0, so a later one counts from there and not from a
  // debt.
  layers = std::max(layers - 1, 0);
}
// Looks up without adding entries; an unknown slot or buff counts as 0 layers.
int ShipController::GetWeaponBuffLayer(int slot, int buff) const {
  const auto* layers = mWeaponBuffLayers.TryGet(slot);
  const int* count = layers ? layers->TryGet(buff) : nullptr;
  return count ? *count : 0;
}
