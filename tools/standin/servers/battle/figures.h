// What a ship can do by the rules, with her weapons and with what her captain has made of her.
#pragma once
#include <functional>
#include <map>

#include "engine/lang.h"

struct ShipGain;
struct StdWeapon;
namespace PROTO_ARENA_LOGIC {
struct TSM_INIT_WARSHIP;
struct TSM_PROP_CHANGE;
}

namespace standin {
using Props = std::map<int, int>;   // as messages carry them: hundredths and thousandths
constexpr float kWhole = 10000;     // of which rules give shares

enum WeaponKind {   // StdWeapon.Type
  kMainGun = 1,
  kSecondaryGun,
  kTorpedo,
  kFlakGun,
  kFlak,
  kTorpedoPlane,
  kBomber,
  kFighter,
  kMine,
  kMissile = 11,
  kBurns,
  kLeaks,   // no weapons, but they harm as well
  kRing = 107,
  kLavaBurns
};

struct Weapon {
  int slot = 0, kind = 0, id = 0, side = 0;   // side: EShipWeaponSide
  int rank = 1, level = 1;
  int barrels = 1;
  Props props;
  float reload = 10, speed = 50, damage = 0, pierces = 0;   // seconds, units a second, hit points, millimetres
  bool Bears(float offBow) const;                           // degrees, to starboard above 0
  void ReadProps();
};

struct Figures {
  int id = 0, rank = 1, type = 0;
  Props props;
  List<Weapon> weapons;
  List<std::uint32_t> skins;                        // that she wears, as they look
  float length = 20, beam = 2, height = 3;          // units of ten metres
  float hitPoints = 1, armour = 0;                  // millimetres
  float speed = 6, gathersWay = 0.25f, turn = 15;   // units, shares, degrees a second
  float sight = 150, reports = 120;                 // units; how far off friends hear of whom she sees
  float sonar = 0;                                  // units; finds who has dived
  float gunRange = 200, secondaryRange = 100, torpedoRange = 100, spread = 4;   // units
  float missileRange = 0;
  void ReadProps();
};
float TorpedoOf(const Figures& ship);   // the damage of her best one; 0: she has none
Figures Changed(const Figures& ship, const std::map<int, float>& changes);   // shares that properties gain or lose
void OpenRules();                                                            // if they aren't yet

struct Mounted {
  int weapon = 0, rank = 1, level = 1;
};
using Arms = std::function<Mounted(int slot, const StdWeapon& yards)>;   // what stands in place of the yard's
Figures FiguresOf(int ship, int rank, const Arms& arms = nullptr);       // an unknown ship borrows another's
// Writes in what her captain has made of her. What she has no figure for comes back: shares of properties.
std::map<int, float> Improve(Figures& ship, const List<ShipGain>& gains);

PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP MessageOf(const Figures& ship, std::uint32_t unit);
PROTO_ARENA_LOGIC::TSM_PROP_CHANGE ChangeOf(const Figures& ship, std::uint32_t unit);
}
