// The computer's captains use the skills that the rules give their ships; some are a boss's own.
#include "battle/skills/skill_types.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdWarshipAI.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/parts/zones.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
// kBombardment is also the lowest number that IsBoss takes for a boss's own skill, so a smaller
// one added here would not count as such.
constexpr std::uint32_t kBombardment = 70301, kTorpedoStorm = 70302, kGuards = 70303, kFrenzy = 70305,
                        kFrozenSea = 70306, kSelfRepair = 70308, kWhirlpool = 70309, kDoomsdayGun = 70312;

namespace {
// Prepare gives each ship of the computer her skills, and EachSecond tries them by chance through
// Skills, as a captain's press would. What is special to some of them is added in OnUsed once a
// skill has really been used. Grasp and Pulse are called for their own types of skill.
class ComputersSkills : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kReports;   // all ships are there by then
  void Prepare() override;
  void EachSecond() override;
  void OnUsed(Ship& ship, const SeaSkill& skill) override;
  void OnStruck(Ship& victim, Ship& by, int kind) override;
  void Grasp(Ship& ship, SeaSkill& skill);
  void Pulse(Ship& ship, SeaSkill& skill);

 private:
  void Learn(Ship& ship);
  void CallGuards(Ship& ship);
  void FireDoomsdayGun(Ship& ship);
  // Ships before this place in mSea.ships have been seen to, so each learns once. This counts on
  // new ships being added at the end and on none being removed or moved.
  std::size_t mLearnt = 0;                    // ships
  std::map<std::uint32_t, int> mGuards;       // called so far, by ship
  std::map<std::uint32_t, double> mCharged;   // when the doomsday gun is, by ship
  std::set<std::uint32_t> mInFrenzy;          // ships
  Skills& mSkills = mBattle.The<Skills>();
};
const SkillRows kComputersSkills{{ST_OctopusAttackSkill, OnPress(&ComputersSkills::Grasp)},
                                 {ST_EMPBossAttackSkill, OnPress(&ComputersSkills::Pulse)}};
}

void ComputersSkills::Prepare() {
  for (; mLearnt < mSea.ships.size(); ++mLearnt) Learn(mSea.ships[mLearnt]);
}

static bool IsBoss(const Row<StdWarshipAI>& setup) {
  return std::ranges::any_of(GetPropertyList<int>(setup, "skillID"), [](int id) { return id >= int(kBombardment); });
}

// As a ship of her rank knows them. Battles between captains are even: nobody sails a boss there.
void ComputersSkills::Learn(Ship& ship) {
  constexpr std::uint32_t kStorms = 3;   // in a battle
  if (mBattle.CaptainOf(ship.index)) return;
  // Takes the row with the highest rank that isn't above hers: with rows for 3, 6 and 9, a ship of
  // rank 7 gets the one for 6. Outside missions a boss's rows are passed over, so a lower plain
  // row can win.
  Row<StdWarshipAI> known;
  for (const auto& row : RowsWhere(&StdWarshipAI::warshipID, ship.figures.id))
    if (row->rank <= ship.figures.rank && (!known || row->rank > known->rank) && (mBattle.IsMission() || !IsBoss(row)))
      known = row;
  if (!known) return;
  const auto ids = GetPropertyList<int>(known, "skillID"), ranks = GetPropertyList<int>(known, "skillRank"),
             levels = GetPropertyList<int>(known, "skillLevel");
  // The three lists belong together by position, and the first id of 0 or less ends them.
  for (std::size_t i = 0; i < ids.size() && ids[i] > 0; ++i) {
    SeaSkill skill{.id = std::uint32_t(ids[i]), .rank = std::uint32_t(ranks[i]), .level = std::uint32_t(levels[i])};
    if (skill.id == kTorpedoStorm) skill.left = kStorms;
    // What is fired, and the frenzy, is kept for EachSecond to set off. Other skills work from the
    // start, so they change her at once.
    if (skill.IsFired() || skill.id == kFrenzy)
      mSkills.Of(ship).push_back(skill);
    else
      mBattle.Change(ship, skill);
  }
}

void ComputersSkills::EachSecond() {
  constexpr float kPresses = 0.1f, kFurious = 1 / 3.f;   // chance in a second; share of her strength
  Prepare();                                             // some came later
  // Goes through a copy, since the loop erases from mCharged. The entry is gone before the gun
  // fires, so one charge gives one shot.
  for (const auto& [index, when] : std::map(mCharged))
    if (mSea.now >= when && mCharged.erase(index)) FireDoomsdayGun(*mSea.Find(index));
  for (Ship& ship : mSea.ships) {
    if (!ship.IsAfloat() || !ship.mind.target || mBattle.CaptainOf(ship.index)) continue;
    // A press comes about once in 10 seconds for each skill, and Skills decides whether it counts.
    // The frenzy instead begins by itself below a third of her strength: of 9000 hit points, under
    // 3000. The insert stands last, so she is marked only when it really begins, and it begins
    // once.
    for (SeaSkill& skill : mSkills.Of(ship))
      if (skill.id != kFrenzy && mSea.Random(0, 1) < kPresses)
        mSkills.OnFire(ship, {.skill_stdid = skill.id});
      else if (skill.id == kFrenzy && ship.hitPoints < kFurious * ship.figures.hitPoints &&
               mInFrenzy.insert(ship.index).second)
        mBattle.Change(ship, skill);
  }
}

void ComputersSkills::OnUsed(Ship& ship, const SeaSkill& skill) {
  if (skill.id == kGuards) CallGuards(ship);
  if (skill.id == kBombardment || skill.id == kTorpedoStorm) ship.loaded.clear();   // all that she has fires at once
  if (skill.id == kFrozenSea || skill.id == kWhirlpool)
    for (Ship* enemy : mSea.EnemiesOf(ship, kNearby)) Give(*enemy, skill, ship);
  constexpr double kCharges = 10;   // seconds, to get behind an island
  if (skill.id == kDoomsdayGun) mCharged[ship.index] = mSea.now + kCharges;
}
void ComputersSkills::OnStruck(Ship& victim, Ship&, int) {
  constexpr float kInterrupts = 0.15f;   // chance of each hit
  // The chance adds up over hits: after four, the repair has ended in 1 - 0.85^4, or about 48 of
  // 100 cases.
  if (victim.buffs.contains(kSelfRepair) && mSea.Random(0, 1) < kInterrupts) mBattle.Take(victim, {kSelfRepair});
}

void ComputersSkills::FireDoomsdayGun(Ship& ship) {   // at the nearest whom no island covers
  constexpr float kShare = 0.3f;                      // of a fresh ship's strength
  const List<Ship*> enemies = mSea.EnemiesOf(ship, ship.figures.gunRange);
  const auto isOpen = [&](const Ship* enemy) { return !mSea.waters.IsHidden(ship.place, enemy->place); };
  // Takes the first open one, so the nearest is hit only as long as EnemiesOf lists the nearest
  // first. If she has sunk while charging, or islands cover all in range, the charge is lost. The
  // harm goes by the victim's full strength: 3000 of 10000 hit points, however few she has left.
  const auto victim = std::ranges::find_if(enemies, isOpen);
  if (ship.IsAfloat() && victim != enemies.end())
    mBattle.Harm({**victim, &ship, (*victim)->figures.hitPoints * kShare});
}

void ComputersSkills::CallGuards(Ship& ship) {
  constexpr int kMost = 2;
  constexpr float kStrength = 0.2f, kBeside = 40;   // units
  // Counts guards called, not guards afloat, so those that sink are not replaced.
  if (mGuards[ship.index] == kMost) return;
  Pair guards = Muster(mSea.random, {0}, StarsOf(mSea.ships[0].figures.id))[0];
  for (Sailor& guard : guards.sailors) {
    ++mGuards[ship.index];
    guard.strength = kStrength;
    // The count is already raised, so the first guard gets 1 and goes to +90 degrees, the second
    // gets 2 and goes to -90: one on each side, 40 units off or at the nearest free place. Their
    // rank comes from the first ship of the battle, not from the caller.
    const float side = mGuards[ship.index] % 2 ? 90 : -90;
    const glm::vec2 place = mSea.waters.NearestFree(ship.place + Ahead2(ship.heading + side) * kBeside, 20);
    mBattle.AddShip(ship.camp, guard, mSea.ships[0].figures.rank, {place, ship.heading});
  }
}

// Arms out of the deep strike the nearest.
constexpr std::size_t kVictims = 3;
constexpr float kReaches = 200;   // units
void ComputersSkills::Grasp(Ship& ship, SeaSkill& skill) {
  constexpr float kShare = 0.03f;   // of a fresh ship's strength
  List<Ship*> victims = mSea.EnemiesOf(ship, kReaches);
  // The min only lets the list shrink: five enemies become three, but one stays one. Growing it
  // would add null pointers, which the loops below would follow.
  victims.resize(std::min(victims.size(), kVictims));
  TSM_SKILL_GENERAL_ATTACK_INFO attack{.time = Now(), .skill_stdid = skill.id, .unitindex = ship.index};
  for (const Ship* victim : victims) attack.targetindex.push_back(victim->index);
  Tell(SM_SKILL_GENERAL_ATTACK_INFO, attack);
  // Each loses 3 in 100 of her full strength, so 300 of 10000 hit points, even when she is nearly
  // sunk.
  for (Ship* victim : victims) mBattle.Harm({*victim, &ship, victim->figures.hitPoints * kShare, kMissile});
}

// Shells come down where the nearest are, and trouble who stays there.
void ComputersSkills::Pulse(Ship& ship, SeaSkill& skill) {
  constexpr float kSpeed = 40, kLasts = 2, kRadius = 12;   // units a second, seconds, units
  List<Ship*> victims = mSea.EnemiesOf(ship, kReaches);
  victims.resize(std::min(victims.size(), kVictims));
  for (const Ship* victim : victims) {
    Tell(SM_SKILL_EMP_ATTACK, {.UnitIndex = ship.index,
                               .Shells = PROTO_ARENA_SKILL::ShellInfo{.StartPosition = Place{ship.place},
                                                                      .AttackPosition = Place{victim->place}},
                               .Speed = kSpeed,
                               .time = Now(),
                               .skill_stdid = skill.id});
    // The centre is where the victim was at the press and doesn't follow her, so she gets out by
    // sailing more than 12 units from it. Each victim has a zone of her own, and where they
    // overlap a ship is in several.
    mBattle.The<Zones>().Add(
        {.lasts = kLasts, .by = ship.index, .centre = victim->place, .radius = kRadius, .buff = skill, .helps = false});
  }
}
}
