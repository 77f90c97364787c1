// Trials: before each storey captains rest, read who waits above, and say when they are ready. Who was sunk may buy his
// way back then.
#include "tools/standin/servers/battle/parts/storeys.h"

#include "data/global/battle/battle_state.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBuffer.h"
#include "tables/StdTowerBuyChallege.h"
#include "tables/StdTowerboss.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/parts/waves.h"
#include "tools/standin/servers/battle/taken.h"
using namespace PROTO_ARENA_LOGIC;
using PROTO_ARENA_SKILL::SM_SKILL_FIRE;

namespace standin {
// Runs the rest before each wave of a trial. mStorey is the switch: the storey that is waited for,
// or 0 during the fight. EachSecond follows the waves: Rest begins once a next wave is due, the
// countdown is told near its end, and Climb ends it when that wave has come. OnStand can shorten
// the rest, and BuyReturn works only during it. All this counts on the waves having had their turn
// first.
constexpr double kCountdown = 5;   // seconds

const Words kStoreys{{CM_TOWER_CLIMBIN_STAND, &Storeys::OnStand}};

// A skill's id is looked up among the buffs: one without a row there, or with a bad one, is
// dropped.
static List<SeaSkill> SkillsOf(int leader) {   // that strengthen her
  constexpr std::size_t kMost = 2;
  auto skills = UsualSkills(leader);
  std::erase_if(skills, [](const SeaSkill& skill) {
    const auto buff = FindMetaData<StdBuffer>(int(skill.id));
    return !buff || buff->bad;
  });
  // Cut only after the others are dropped, so that unfit skills don't take up the two places.
  if (skills.size() > kMost) skills.resize(kMost);
  return skills;
}

void Storeys::EachSecond() {
  const Waves& waves = mBattle.The<Waves>();
  if (!waves.IsTrial()) return;
  const double next = waves.Next();
  if (!mStorey) UseSkills();
  // Returns, so that a new rest can't begin in the same call as the climb.
  if (mStorey && waves.Number() == mStorey) return Climb();
  // After wave 3, with another one due, this rests before storey 4.
  if (!mStorey && next) Rest(waves.Number() + 1);
  // Not an else: a rest that has just begun may already be within the last five seconds. At 100, a
  // wave due at 104 is counted at once. mIsCounted keeps it to one message for each rest.
  if (mStorey && !mIsCounted && next <= mSea.now + kCountdown) {
    mIsCounted = true;
    Tell(SM_READY, {.Waittime = std::uint32_t(kCountdown)});
  }
}

void Storeys::Rest(int storey) {
  mStorey = storey;
  mIsCounted = false;
  mReady.clear();
  // Ships of camp 1 that nobody sails can't answer, so they count as ready from the start.
  for (const Ship& ship : mSea.ships)
    if (ship.camp == 1 && !ship.isSailed && ship.IsAfloat()) mReady.insert(ship.index);
  for (const SeaCaptain& captain : mBattle.Captains()) TellRest(captain);
}
void Storeys::TellRest(const SeaCaptain& captain) {
  const int leader = Waves::LeaderOf(mStorey);
  // LastTime leaves out the countdown: 30 seconds before the wave it tells 25. It stops at 0,
  // because a negative number doesn't fit the unsigned field.
  TSM_TOWER_CLIMBING_DATA above{
      .WarshipID = std::uint32_t(leader),
      .Stage = std::uint32_t(mStorey),
      .LastTime = std::uint32_t(std::max(mBattle.The<Waves>().Next() - mSea.now - kCountdown, 0.)),
      .MapId = mBattle.wishes.map};
  for (const SeaSkill& skill : SkillsOf(leader)) above.SkillId.push_back(skill.id);
  for (const auto& [ship, count] : mReturns) above.Revive.push_back(TTOWERPlayerRevive{ship, std::uint32_t(count)});
  mBattle.TellOne(captain, SM_TOWER_CLIMBING_DATA, above);
  mBattle.TellOne(captain, SM_TOWER_CLIMBING_BATTLE_STATE, {.state = BattleSceneStatus_FightReady});
  TellReady();
}
void Storeys::TellReady() {
  TSM_TOWER_CLIMBING_PLAYER_STATE states;
  for (const std::uint32_t ship : mReady) states.state.push_back(TTOWERPlayerState{ship, 1});
  Tell(SM_TOWER_CLIMBING_PLAYER_STATE, states);
}
void Storeys::TellState(const SeaCaptain& captain) {
  if (mStorey) TellRest(captain);
}

void Storeys::Climb() {
  // Takes the last ship in the list for the leader, so the waves must have added her after the
  // others.
  mLeader = mSea.ships.back().index;
  // Before mStorey is cleared, since it says whose skills these are.
  mSkills = SkillsOf(Waves::LeaderOf(mStorey));
  mStorey = 0;
  Tell(SM_TOWER_CLIMBING_BATTLE_STATE, {.state = BattleSceneStatus_Fighting});
}

// Does nothing while there is no leader afloat. Several skills that are ready go off in the same
// call.
void Storeys::UseSkills() {   // the leader's
  Ship* leader = mBattle.AfloatShip(mLeader);
  for (SeaSkill& skill : mSkills) {
    if (!leader || mSea.now < skill.ready) continue;
    // The clock is set here, because these skills are kept in mSkills and no captain presses them.
    skill.ready = mSea.now + skill.Takes();
    Tell(SM_SKILL_FIRE, {.skill_stdid = skill.id, .UnitIndex = leader->index});
    mBattle.The<Skills>().Apply(*leader, skill);
  }
}

// Nobody has to wait when all are ready.
void Storeys::OnStand(std::uint32_t index, const TCM_TOWER_CLIMBIN_STAND&) {
  if (!mStorey || !mSea.Find(index)) return;
  mReady.insert(index);
  TellReady();
  // Sunk ships and those that nobody sails hold up no one.
  const bool areReady = std::ranges::all_of(mSea.ships, [&](const Ship& ship) {
    return ship.camp != 1 || !ship.isSailed || !ship.IsAfloat() || mReady.contains(ship.index);
  });
  // Leaves the five seconds of the countdown.
  if (areReady) mBattle.The<Waves>().Hurry(kCountdown);
}

bool Storeys::BuyReturn(SeaCaptain& captain) {
  const auto trial = FindMetaData<StdTowerboss>(int(mBattle.wishes.map));
  int& used = mReturns[captain.index];
  // Rows are read downwards: with 3 returns allowed, the first costs row 4, then 3, then 2, and a
  // fourth is refused.
  const auto price = trial && used < trial->ResurrectionNub
                         ? FindMetaData<StdTowerBuyChallege>(trial->ResurrectionNub + 1 - used)
                         : Row<StdTowerBuyChallege>();
  // Payment comes last, so that nothing is taken when another condition fails. The count rises
  // only after it.
  if (!mStorey || !price || !captain.home ||
      !PayAtSea(mBattle, *captain.home, std::uint32_t(price->CurrencyType), std::uint32_t(price->CurrencyNum)))
    return false;
  ++used;
  return true;
}
}
