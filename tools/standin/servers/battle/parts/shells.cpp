// Whom shells strike: captains' clients tell what strikes their ships, and what their own shells strike.
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
// Turns hits into damage, fires, floods and wrecked parts. Step works out what strikes ships that
// no captain sails, and OnHit takes the clients' word for the rest; both end in Strike. Strike
// takes the shell out of mSea.shells, so that it counts once, then weighs armour and chance, does
// the harm and lets the other parts know.
class Shells : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kStrikes;
  void Step(float seconds) override;
  void OnHit(std::uint32_t index, const TCM_ATTACK_OK& hit);

 private:
  void Strike(Ship& victim, std::uint32_t shell);
  bool GoesThrough(const Ship& victim, float pierces);
  void Wreck(Ship& victim, Ship& by);
};
const Words kShells{{CM_ATTACK_OK, &Shells::OnHit}};
}

void Shells::Step(float seconds) {   // the computer's among each other
  constexpr double kLateNews = 3;
  // Gathered first, because Strike erases from mSea.shells while the loop is still walking through
  // it.
  List<std::pair<std::uint32_t, Ship*>> struck;
  for (auto& [id, shell] : mSea.shells) {
    // Torpedoes can strike anywhere on their way and are tested at every step, other shells only
    // once they come down.
    const bool isTested = shell.isJudged && (shell.kind == kTorpedo || mSea.now >= shell.ends);
    if (!isTested) continue;
    // The shell itself stays for kLateNews more, so that a client's late word still finds it.
    if (mSea.now >= shell.ends) shell.isJudged = false;   // for the last time
    for (Ship& ship : mSea.ships) {
      // Ships that captains sail are left out: their hits come through OnHit.
      const bool isTarget = ship.camp != mSea.Find(shell.shooter)->camp && !ship.isSailed && ship.IsAfloat();
      if (!isTarget || !Strikes(mSea, shell, ship, seconds)) continue;
      struck.push_back({id, &ship});
      break;
    }
  }
  for (const auto& [id, ship] : struck) Strike(*ship, id);
  std::erase_if(mSea.shells, [&](const auto& entry) { return mSea.now > entry.second.ends + kLateNews; });
}

// Two clients may tell of the same one: the first counts.
void Shells::OnHit(std::uint32_t index, const TCM_ATTACK_OK& hit) {
  mBattle.OnTime(index, hit.CltTime);
  if (hit.active) {                // a gun that the player aimed at aircraft
    constexpr float kRounds = 2;   // that strike together
    const Ship* by = mSea.Find(hit.Index);
    const float damage = by ? kRounds * Flights::Flak(*by, AtSea::FlakDamage) : 0;
    for (const Ref<TargetInfo>& target : hit.Targets) {
      // The slot is part of what is hit; for these aircraft it is set to 0, whatever the client
      // sent.
      const std::uint32_t slot = target->HitPoint == SubmarineAirforce ? 0 : target->EquipSlot;   // a unit of its own
      mBattle.The<Flights>().Hit({target->Index, target->HitPoint}, slot, hit.Index, damage, true);
    }
    return;
  }
  const auto shell = mSea.shells.find(hit.UID);
  // A shell that has struck already is gone from the map, so second news of it ends here.
  if (shell == mSea.shells.end() || !hit.AttackPos) return;
  Tell(SM_ATTACK_OK,
       {.time = Now(),
        .EquipSlot = hit.EquipSlot,
        .UID = hit.UID,
        .AttackPos = hit.AttackPos,
        .Targets = hit.Targets,
        .Index = hit.Index},
       index);
  // Strike erases the entry, so a copy must outlive it.
  const Shell struck = shell->second;
  for (const Ref<TargetInfo>& target : hit.Targets) {   // a bomb strikes all that are near
    Ship* ship = mSea.Find(target->Index);
    if (!ship)
      for (Part* part : mBattle.Parts()) part->OnUnitStruck(target->Index, *mSea.Find(struck.shooter));
    // Only the captain who fired or the one who was struck is believed: word from ship 4 that a
    // shell of ship 2 struck ship 7 is passed over.
    if (!ship || (struck.shooter != index && target->Index != index)) continue;
    // Put back for each target, since Strike took it out for the one before. Anything but a bomb
    // stops after its first ship.
    mSea.shells[hit.UID] = struck;
    Strike(*ship, hit.UID);
    if (struck.kind != kBomber) return;
  }
}

// What counts of a shell's figure: many barrels are as good as four, and guns that fire by themselves decide nothing.
static float CountsFor(const Ship& by, int kind) {
  constexpr float kBarrels = 4, kByItself = 0.25f;
  if (kind != kMainGun) return kind == kSecondaryGun && !by.flags.contains(kAimsSecondaryGuns) ? kByItself : 1;
  int barrels = 0;
  for (const Weapon& weapon : by.figures.weapons) barrels += weapon.kind == kMainGun ? weapon.barrels : 0;
  // With 12 barrels a shell counts a third, so a full salvo is worth four shells. Four barrels or
  // fewer count in full.
  return std::min(kBarrels / float(barrels), 1.f);
}

// A thin hull stops few great shells: they burst behind it.
bool Shells::GoesThrough(const Ship& victim, float pierces) {
  constexpr float kThin = 4, kOften = 0.2f;
  // Against armour of 20 it takes more than 80, and then it happens one time in five.
  return pierces > kThin * victim.figures.armour && mSea.Random(0, 1) < kOften;
}

// One of four: the magazine burns by itself, the others fail for a while.
void Shells::Wreck(Ship& victim, Ship& by) {
  struct Inside {
    HitNews news, wound;
    std::uint32_t buff;   // StdBuffer
  };
  constexpr Inside kInside[] = {{HitNews::Magazine, HitNews::OwnMagazine, 0},
                                {HitNews::Engine, HitNews::OwnEngine, 3},
                                {HitNews::Rudder, HitNews::OwnRudder, 4},
                                {HitNews::Turret, HitNews::OwnTurret, 5}};
  const auto [news, wound, buff] = kInside[mSea.random() % std::size(kInside)];
  Note(by, news);
  Note(victim, wound);
  // Buff 0 stands for none: the magazine brings only the news.
  if (buff) Give(victim, buff, by);
}

// Of what her weapons of that kind start: as their page says, else as usual.
static float ChanceOf(const Ship& by, int kind, int property, float usual) {
  // The first weapon of that kind with a figure of its own decides, and usual is then left aside.
  for (const Weapon& weapon : by.figures.weapons)
    if (const auto own = weapon.props.find(property); weapon.kind == kind && own != weapon.props.end())
      return float(own->second) / kWhole;
  return usual;
}

void Shells::Strike(Ship& victim, std::uint32_t id) {
  const Shell shell = mSea.shells[id];
  // Erased before the tests below, so a shell is spent even on a ship that is protected or already
  // sunk.
  mSea.shells.erase(id);
  Ship& by = *mSea.Find(shell.shooter);
  if (victim.camp == by.camp || !victim.IsAfloat() || victim.Gain(AtSea::Protection) >= 1) return;
  int effects = 0;
  float damage = shell.damage * CountsFor(by, shell.kind) * mSea.Random(0.85f, 1.15f);
  // Armour of 100 stops a shell somewhere between 50 and 120: one with 45 doesn't pierce, one with
  // 125 does, and between them chance decides. Torpedoes pierce without a test.
  const bool pierces = shell.kind == kTorpedo || shell.pierces > victim.figures.armour * mSea.Random(0.5f, 1.2f);
  // A figure of 3000 from a ship with 12 barrels is about 1000 here: 250 if it glances off, 500 if
  // it goes through, 1600 as a plain critical hit.
  if (!pierces) damage /= 4;
  if (pierces && shell.kind == kMainGun && GoesThrough(victim, shell.pierces)) {
    damage /= 2;
    Note(by, HitNews::OverPenetration);
  }
  if (shell.kind == kTorpedo) damage *= 1 - victim.Gain(AtSea::TorpedoProtection);
  if (pierces && mSea.Random(0, 1) < 0.08f + by.Gain(AtSea::CriticalChance)) {
    damage *= 1.6f + by.Gain(AtSea::CriticalDamage);
    effects = emDamageEffect_CRITICALSTRIKE;
  }
  // A torpedo from a plane counts among the planes' deeds and chances, while shell.kind still
  // makes it flood instead of burn.
  const int weapon = shell.isDropped ? int(kTorpedoPlane) : shell.kind;
  ++by.deeds[LinesOf(weapon).hits];
  by.deeds[EReportField_Scabbing] += pierces;
  by.deeds[EReportField_Crit] += effects != 0;
  if (const SeaCaptain* captain = mBattle.CaptainOf(by.index); captain && pierces)
    mBattle.TellOne(*captain, SM_BEATTACK, {.BulletType = std::uint32_t(shell.kind)});
  if (!pierces) {
    Note(by, HitNews::Ricochet);
    for (const std::uint32_t index : {by.index, victim.index})   // both hear it glance off
      if (const SeaCaptain* captain = mBattle.CaptainOf(index))
        mBattle.TellOne(*captain, SM_ATTACK_MISS, {.UnitIndex = victim.index, .miss_index = by.index});
  }
  mBattle.Harm({victim, &by, damage, weapon, id, effects});
  // A ship sunk by this blow gets no wreck, fire or flood, and the parts don't hear OnStruck for
  // it.
  if (!victim.IsAfloat()) return;
  if (effects) Wreck(victim, by);
  // The usual figures hold only where the weapon has none; the shooter's gain for fire raises just
  // the usual one.
  const float floods = ChanceOf(by, weapon, AtSea::FloodChance, 0.25f),
              burns = ChanceOf(by, weapon, AtSea::FireChance, 0.04f * (1 + by.Gain(AtSea::FireChance)));
  // A chance of 0.25 against a resistance of 0.4 leaves 0.15.
  if (shell.kind == kTorpedo && mSea.Random(0, 1) < floods * (1 - victim.Gain(AtSea::FloodResistance))) {
    Give(victim, kLeak, by);
    ++by.deeds[EReportField_BuffWater];
    Note(by, HitNews::Flooding);
    Note(victim, HitNews::OwnFlooding);
  }
  // Piercing isn't asked for here, so a shell that glanced off can still start a fire.
  if (shell.kind != kTorpedo && mSea.Random(0, 1) < burns * (1 - victim.Gain(AtSea::FireResistance))) {
    Give(victim, kFire, by);
    ++by.deeds[EReportField_BuffFire];
    Note(by, HitNews::Fire);
    Note(victim, HitNews::OwnFire);
  }
  for (Part* part : mBattle.Parts()) part->OnStruck(victim, by, weapon);
}
}
