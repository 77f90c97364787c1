// How ships fire: captains when they like, the computer's as gunners.cpp says.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"
#include "tools/standin/servers/battle/parts/missiles.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
// Shots take two ways. Step serves ships without a captain, whose salvos are worked out here, and
// orders the secondary guns of the others; what captains' clients fire comes in through OnAttack.
// Both ways count the shots and tell clients with the same message.
class Guns : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kFires;
  void Step(float) override;
  void OnAttack(Ship& ship, const TCM_ATTACK& attack);

 private:
  void OrderSecondaryGuns(Ship& ship);
  void FireAtWill(Ship& ship);
};
const Words kGuns{{CM_ATTACK, &Guns::OnAttack}};
}

void Guns::Step(float) {
  for (Ship& ship : mSea.ships)
    if (ship.IsAfloat()) ship.isSailed ? OrderSecondaryGuns(ship) : FireAtWill(ship);
}

// A captain's client fires them when it is told to.
void Guns::OrderSecondaryGuns(Ship& ship) {
  // With this flag no orders go out, and the guns' loading times stay untouched.
  if (ship.flags.contains(kAimsSecondaryGuns)) return;
  for (const Weapon& weapon : ship.figures.weapons) {
    if (weapon.kind != kSecondaryGun || mSea.now < ship.loaded[weapon.slot]) continue;
    const List<Ship*> enemies = mSea.EnemiesOf(ship, ship.figures.secondaryRange);
    const auto target = std::ranges::find_if(enemies, [&](const Ship* enemy) {
      return mSea.IsSeen(*enemy) && !mSea.waters.IsHidden(ship.place, enemy->place);
    });
    // The search doesn't depend on the gun, so when one finds no target the rest would find none
    // either.
    if (target == enemies.end()) return;
    // Loading starts with the order, not with the shots that the client sends for it; otherwise
    // the order would be repeated at every step until they arrive.
    ship.loaded[weapon.slot] = mSea.now + weapon.reload;
    Tell(SM_AUTO_FIRE,
         {.UnitIndex = ship.index, .EquipSlot = std::uint32_t(weapon.slot), .TargetIndex = (*target)->index});
  }
}

void Guns::FireAtWill(Ship& ship) {
  if (mBattle.IsTruce()) return;
  mBattle.The<Missiles>().LaunchAtWill(ship);
  const Salvo salvo = Fire(mSea, ship);
  // No weapon means that nothing was fired, so there is nothing to count or tell.
  if (!salvo.weapon) return;
  ship.deeds[LinesOf(salvo.weapon->kind).shots] += int(salvo.shells.size());
  TSM_ATTACK attack{.UnitIndex = ship.index,
                    .EquipSlot = std::uint32_t(salvo.weapon->slot),
                    .Speed = salvo.weapon->speed,
                    .time = Now()};
  for (const std::uint32_t id : salvo.shells) {
    // Torpedoes of a salvo share one aim, while each shell of other guns has its own, read from
    // the sea's record of it.
    const glm::vec2 aim = salvo.weapon->kind == kTorpedo ? salvo.aim : mSea.shells[id].aim;
    attack.Shells.push_back(
        ShellInfo{.UID = id, .StartPosition = Place{ship.place, 0.5f}, .AttackPosition = Place{aim}});
  }
  Tell(SM_ATTACK, attack);
}

// The shooter hears of it too: his torpedoes wait for that.
void Guns::OnAttack(Ship& ship, const TCM_ATTACK& attack) {
  constexpr double kShellLasts = 120;
  // The captain's own time becomes the moment of firing, but how long the shell is kept counts
  // from the server's present.
  const double time = mBattle.OnTime(ship.index, attack.CltTime);
  // A copy, so that the loop holds even if something called in it changes the ship's weapons.
  for (const Weapon& weapon : List<Weapon>(ship.figures.weapons)) {
    if (weapon.slot != int(attack.EquipSlot)) continue;
    if (weapon.kind == kMissile) {
      // Missiles are left to their own part altogether: this method neither counts them, shows
      // them to the other parts nor tells of them.
      for (const Ref<ShellInfo>& missile : attack.Shells)
        mBattle.The<Missiles>().Launch(ship, weapon, *missile, attack.TargetIndex);
      return;
    }
    Volley volley{ship, weapon, attack.Shells, weapon.damage};
    // Parts may change the volley before it counts. Magazines, for one, clears its shells while
    // guns are being reloaded; then no shots are counted and no shells recorded. That is why the
    // lines below read the volley and not the captain's message.
    for (Part* part : mBattle.Parts()) part->OnFire(volley);
    ship.deeds[LinesOf(weapon.kind).shots] += int(volley.shells.size());
    // A torpedo from a plane is recorded as an ordinary torpedo, and isDropped alone still tells
    // the two apart.
    for (const Ref<ShellInfo>& shell : volley.shells)
      mSea.shells[shell->UID] = {.shooter = ship.index,
                                 .kind = weapon.kind == kTorpedoPlane ? int(kTorpedo) : weapon.kind,
                                 .damage = volley.damage,
                                 .pierces = weapon.pierces,
                                 .from = ship.place,
                                 .fired = time,
                                 .ends = mSea.now + kShellLasts,
                                 .isDropped = weapon.kind == kTorpedoPlane};
    Tell(SM_ATTACK, {.UnitIndex = ship.index,
                     .EquipSlot = attack.EquipSlot,
                     .stdItem = attack.stdItem,
                     .Shells = volley.shells,
                     .Speed = weapon.speed,
                     .time = float(time),
                     .TargetIndex = attack.TargetIndex});
  }
}
}
