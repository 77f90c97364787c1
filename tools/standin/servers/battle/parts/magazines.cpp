// Guns against aircraft that their captain aims himself: each burst empties their magazines, which then are changed.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr std::uint32_t kBursts = 20;
constexpr double kChanges = 8;   // seconds

namespace {
// Guns reports each shot through OnFire, where a burst is counted or refused. The magazines are
// kept per gun, but run out together: the first empty one sends all her guns against aircraft into
// the change.
class Magazines : public Part {
 public:
  using Part::Part;
  void TellState(const SeaCaptain& captain) override;
  void OnFire(Volley& volley) override;

 private:
  TAirDefenseWeapon NewsOf(const Ship& ship, const Weapon& gun);
  struct Magazine {
    std::uint32_t left = kBursts;
    double ready = 0;
  };
  std::map<std::pair<std::uint32_t, int>, Magazine> mMagazines;   // by ship and slot
};
const Joins<Magazines> kMagazines;
}

static bool IsAgainstAircraft(const Weapon& weapon) { return weapon.kind == kFlakGun || weapon.kind == kFlak; }

TAirDefenseWeapon Magazines::NewsOf(const Ship& ship, const Weapon& gun) {
  // A gun that hasn't fired yet gets its entry here, with a full magazine of 20.
  return {.EquipSlot = std::uint32_t(gun.slot),
          .StdWeaponID = std::uint32_t(gun.id),
          .BulletCount = mMagazines[{ship.index, gun.slot}].left,
          .BulletMaxCount = kBursts};
}
void Magazines::TellState(const SeaCaptain& captain) {
  const Ship* ship = mSea.Find(captain.index);
  for (const Weapon& weapon : ship ? ship->figures.weapons : List<Weapon>())
    if (IsAgainstAircraft(weapon))
      mBattle.TellOne(captain, SM_UPDATE_AIRDEFENSE_BULLETS,
                      {.UnitIndex = ship->index, .Weapon = NewsOf(*ship, weapon)});
}

void Magazines::OnFire(Volley& volley) {
  if (!IsAgainstAircraft(volley.weapon)) return;
  Ship& ship = volley.ship;
  Magazine& magazine = mMagazines[{ship.index, volley.weapon.slot}];
  // Still changing: without shells the volley comes to nothing in Guns::OnAttack.
  if (mSea.now < magazine.ready) return volley.shells.clear();
  // The first 19 bursts end here with the new count. The twentieth brings it to 0 and starts the
  // change, but its own shells still fly.
  if (--magazine.left)
    return Tell(SM_UPDATE_AIRDEFENSE_BULLETS, {.UnitIndex = ship.index, .Weapon = NewsOf(ship, volley.weapon)});
  TSM_UPDATE_AIRDEFENSE_INFO change{.UnitIndex = ship.index, .Cd = std::uint32_t(kChanges * 1000)};   // of all her guns
  for (const Weapon& weapon : ship.figures.weapons) {
    if (!IsAgainstAircraft(weapon)) continue;
    // Set to 0 just for the message, even where bursts were left. The line after it puts in a full
    // magazine at once, which can't be used for 8 seconds; so nothing needs to be done when the
    // change is over, and the count is never lowered from 0.
    mMagazines[{ship.index, weapon.slot}].left = 0;
    change.Weapon.push_back(NewsOf(ship, weapon));
    mMagazines[{ship.index, weapon.slot}] = {.ready = mSea.now + kChanges};
  }
  Tell(SM_UPDATE_AIRDEFENSE_INFO, change);
}
}
