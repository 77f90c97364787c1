// Reads ships and weapons off the rules' tables.
#include "tools/standin/servers/battle/figures.h"

#include <cmath>

#include "data/gains/gains.h"
#include "data/tables/meta_data.h"
#include "data/tables/property_ids.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdFightProp.h"
#include "tables/StdPropShow.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// Turns rows of the rules' tables into ships and weapons a battle can reckon with, and those into
// messages. FiguresOf gathers whole-number properties for the ship and for the weapon in each open
// slot, and Read divides them into plain figures. The properties are the source: Improve and
// Changed alter them first and call ReadProps afterwards, or the figures would lag behind.
// MessageOf and ChangeOf send the properties undivided.
constexpr int kUsualShip = 11001, kMostSlots = 30, kMostProps = 30;

// A level's values, each times what the ship or weapon makes of it.
template <class T>
static Props PropsOf(const T& row, int level) {
  // Groups are numbered columns: the first value stands in param1, the second in param21, the
  // third in param31. The first missing propid column ends the search. Without a row for this
  // level the result is empty.
  Props props;
  const auto gains = FindMetaData<StdFightProp>(level);
  const auto ids = GetPropertyList<int>(row, "fight_prop_id");
  const auto factors = GetPropertyList<float>(row, "param");
  for (int group = 1; gains && group <= kMostProps; ++group) {
    const std::string id = Format("propid{0}", group), value = group == 1 ? "param1" : Format("param{0}1", group);
    if (!HasProperty(StdFightProp::kRecord, id)) break;
    const int prop = GetProperty(gains, id).Get<int>();
    // Ids and factors belong together by position, so the shorter list sets the limit. A gain of
    // 1200 with a factor of 1.5 becomes 1800; fractions are cut off.
    for (std::size_t i = 0; prop > 0 && i < std::min(ids.size(), factors.size()); ++i)
      if (ids[i] == prop) props[prop] = int(float(GetProperty(gains, value).Get<int>()) * factors[i]);
  }
  return props;
}

static void Read(const Props& props, const SeaProperty& property, float& into) {
  // A missing property leaves the default in place rather than writing 0.
  if (const auto found = props.find(property); found != props.end()) into = float(found->second) / property.divisor;
}

static Weapon WeaponOf(const StdWarshipEquipSlot& slot, int number, const StdWeapon& row, const Mounted& mounted) {
  Weapon weapon{.slot = number,
                .kind = row.Type,
                .id = row.weapon_id,
                .side = slot.direction,
                .rank = mounted.rank,
                .level = mounted.level};
  weapon.barrels = int(Split(slot.equip_slot, "|").size()) * std::max(row.tube_count, 1);
  // Rank and level are packed into the key: with a levelup id of 12, rank 3 and level 5 give
  // 120305.
  weapon.props = PropsOf(row, row.levelup_std_fight_prop_id * 10000 + mounted.rank * 100 + mounted.level);
  weapon.ReadProps();
  return weapon;
}

void Weapon::ReadProps() {
  struct Kind {
    SeaProperty damage, pierces, reload, speed;
  };
  // In the order of kinds 1 to 3, since kind - 1 is the index; the return before the lookup keeps
  // other kinds out.
  constexpr Kind kinds[] = {
      {AtSea::GunDamage, AtSea::Penetration, AtSea::GunReload, AtSea::ShellSpeed},
      {AtSea::SecondaryDamage, AtSea::Penetration, AtSea::SecondaryReload, AtSea::SecondaryShellSpeed},
      {AtSea::TorpedoDamage, {}, AtSea::TorpedoReload, AtSea::TorpedoSpeed}};
  if (kind == kTorpedoPlane) Read(props, AtSea::TorpedoDamage, damage);
  if (kind == kBomber) Read(props, AtSea::BombDamage, damage);
  if (kind == kMine) Read(props, AtSea::DepthChargeDamage, damage);
  if (kind == kMissile) {
    Read(props, AtSea::MissileDamage, damage);
    Read(props, AtSea::MissileReload, reload);
    Read(props, AtSea::MissileSpeed, speed);
  }
  if (kind == kBomber || kind == kMissile) pierces = 1000;   // from above, through the deck
  if (kind < kMainGun || kind > kTorpedo) return;
  const Kind& own = kinds[kind - 1];
  Read(props, own.damage, damage);
  Read(props, own.pierces, pierces);
  Read(props, own.reload, reload);
  Read(props, own.speed, speed);
}

// The arcs of src/battle/weapons/traverse.cpp, a little narrower: nobody waits for a gun at its stop.
bool Weapon::Bears(float offBow) const {
  // Expects -180 to 180. Sides 7 and 8 need the sign, the others only the distance from the bow:
  // at -90 sides 7 and 9 bear and 8 doesn't. Missiles are settled before the side is asked.
  const float off = std::abs(offBow);
  if (kind == kMissile) return off > 35 && off < 145;
  switch (side) {
    case 1: return kind == kTorpedo ? off < 10 : off < 130;
    case 4: return kind == kTorpedo ? off > 170 : off > 50;
    case 7: return offBow > -130 && offBow < -50;
    case 8: return offBow > 50 && offBow < 130;
    case 9: return off > 50 && off < 130;
    default: return true;
  }
}

void OpenRules() {
  // The usual ship serves as the probe: once it can be found, further calls do nothing.
  if (!FindMetaData<StdWarship>(kUsualShip)) OpenMetaData();
}

Figures FiguresOf(int id, int rank, const Arms& arms) {
  OpenRules();
  auto row = FindMetaData<StdWarship>(id);
  // The id changes along with the row, because slots are looked up by it below and MessageOf sends
  // it.
  if (!row) row = GetMetaData<StdWarship>(id = kUsualShip);
  Figures ship{.id = id, .rank = std::clamp(rank, 1, std::max(row->rank_max, 1)), .type = row->type};
  ship.length = row->ShipL / 10;
  ship.beam = row->ShipW / 10;
  ship.height = row->ShipH / 40;
  // Ships have 99 where weapons have their rank: a levelup id of 12 at rank 3 gives 129903.
  ship.props = PropsOf(*row, row->levelup_std_fight_prop_id * 10000 + 9900 + ship.rank);
  if (ship.type == 4)   // how its aircraft turn, and fly home; how far bombs reach, also in the other formation
    ship.props.insert({{AtSea::AircraftTurning, 3500},
                       {AtSea::HomewardSpeed, 3500},
                       {AtSea::BombSpread, 1500},
                       {AtSea::BombSpreadAcross, 900},
                       {AtSea::BombSpreadAlong, 2500}});
  ship.ReadProps();
  for (int number = 1; number <= kMostSlots; ++number) {
    // Slot 3 of ship 11001 is row 1100103. A missing slot is passed over and doesn't end the
    // search. The yard's weapon must exist even where arms puts another in its place, and an
    // unknown replacement leaves the slot empty.
    const auto slot = FindMetaData<StdWarshipEquipSlot>(id * 100 + number);
    const auto yards = slot ? FindMetaData<StdWeapon>(slot->init_weapon_id) : Row<StdWeapon>();
    if (!yards || slot->unlock_rank > ship.rank) continue;
    const Mounted mounted = arms ? arms(number, *yards) : Mounted{yards->weapon_id};
    if (const auto weapon = FindMetaData<StdWeapon>(mounted.weapon))
      ship.weapons.push_back(WeaponOf(*slot, number, *weapon, mounted));
  }
  return ship;
}

void Figures::ReadProps() {
  Read(props, AtSea::Hull, hitPoints);
  Read(props, AtSea::Armour, armour);
  Read(props, AtSea::Speed, speed);
  Read(props, AtSea::Acceleration, gathersWay);
  Read(props, AtSea::Turning, turn);
  Read(props, AtSea::Sight, sight);
  Read(props, AtSea::SharedSight, reports);
  Read(props, AtSea::UnderwaterSight, sonar);
  Read(props, AtSea::GunRange, gunRange);
  Read(props, AtSea::SecondaryRange, secondaryRange);
  Read(props, AtSea::TorpedoRange, torpedoRange);
  Read(props, AtSea::GunSpread, spread);
  Read(props, AtSea::MissileRange, missileRange);
}

std::map<int, float> Improve(Figures& ship, const List<ShipGain>& gains) {
  constexpr int kInPerCent = 1;   // AttrFormat: stored in hundredths of it
  std::map<int, float> amounts, shares;
  for (const ShipGain& gain : gains)
    if (const auto shown = FindMetaData<StdPropShow>(gain.property)) {
      // Percentages become shares, 5 turning into 0.05, unless the property itself is kept in
      // hundredths of a percent; then they add up with the amounts. A Conversion of 0 counts as 1.
      const bool isShare = gain.isRate || (gain.unit == "%" && shown->AttrFormat != kInPerCent);
      (isShare ? shares : amounts)[gain.property] += gain.value / (isShare             ? 100
                                                                   : shown->Conversion ? shown->Conversion
                                                                                       : 1);
    }
  for (const auto& [id, amount] : amounts) {
    bool isFigure = false;
    const auto add = [&](Props& props) {
      if (const auto prop = props.find(id); prop != props.end()) {
        prop->second += int(std::round(amount));
        isFigure = true;
      }
    };
    add(ship.props);
    for (Weapon& weapon : ship.weapons) add(weapon.props);
    // Neither ship nor weapons have it: an amount in hundredths of a percent comes back as a
    // share, 500 as 0.05, and any other is dropped. The row exists, since the first loop let in
    // only properties that have one.
    if (!isFigure && GetMetaData<StdPropShow>(id)->AttrFormat == kInPerCent) shares[id] += amount / kWhole;
  }
  ship.ReadProps();
  for (Weapon& weapon : ship.weapons) weapon.ReadProps();
  return shares;
}

float TorpedoOf(const Figures& ship) {
  float most = 0;
  for (const Weapon& weapon : ship.weapons)
    if (weapon.kind == kTorpedo) most = std::max(most, weapon.damage);
  return most;
}

// Touches only properties that are there already. At least a tenth remains: 4000 with a share of
// 0.25 becomes 5000, with -0.95 it becomes 400.
static void Change(Props& props, const std::map<int, float>& changes) {
  for (const auto& [id, share] : changes)
    if (const auto prop = props.find(id); prop != props.end())
      prop->second = int(float(prop->second) * std::max(1 + share, 0.1f));
}
// Works on a copy, so the ship passed in can serve as the base again without changes piling up.
Figures Changed(const Figures& ship, const std::map<int, float>& changes) {
  Figures changed = ship;
  Change(changed.props, changes);
  changed.ReadProps();
  for (Weapon& weapon : changed.weapons) {
    Change(weapon.props, changes);
    weapon.ReadProps();
  }
  return changed;
}

static List<Ref<TFightProp>> ListOf(const Props& props) {
  List<Ref<TFightProp>> list;
  for (const auto& [id, value] : props) list.push_back(TFightProp{.id = std::uint32_t(id), .value = value});
  return list;
}

// Hit points are the full ones from the figures, not what damage has left.
TSM_INIT_WARSHIP MessageOf(const Figures& ship, std::uint32_t unit) {
  TSM_INIT_WARSHIP message{
      .RoleIndex = unit,
      .UnitIndex = unit,
      .Warship = TWarship{.StdWarShipID = std::uint32_t(ship.id), .Rank = std::uint32_t(ship.rank)},
      .props = ListOf(ship.props),
      .hp = std::uint32_t(ship.hitPoints)};
  for (const std::uint32_t skin : ship.skins) message.Skins.push_back(skin);
  for (const Weapon& weapon : ship.weapons)
    message.Weapons.push_back(TWarshipWeapon{.StdWeaponID = std::uint32_t(weapon.id),
                                             .Rank = std::uint32_t(weapon.rank),
                                             .Level = std::uint32_t(weapon.level),
                                             .EquipSlot = std::uint32_t(weapon.slot),
                                             .props = ListOf(weapon.props)});
  return message;
}

// Ships know how long their weapons and aircraft take to be ready again.
TSM_PROP_CHANGE ChangeOf(const Figures& ship, std::uint32_t unit) {
  Props props = ship.props;
  // insert keeps what is there: the ship's own value goes first, then that of the first weapon
  // that has the property; later weapons with another reload don't count.
  for (const Weapon& weapon : ship.weapons)
    for (const int reload : {AtSea::GunReload, AtSea::TorpedoReload, AtSea::SecondaryReload, AtSea::TorpedoPlaneReload,
                             AtSea::BomberReload, AtSea::DepthChargeReload, AtSea::MissileReload})
      if (const auto prop = weapon.props.find(reload); prop != weapon.props.end()) props.insert(*prop);
  return {.UnitIndex = unit, .props = ListOf(props)};
}
}
