/*
 * Brings the enemies of a mission into the sea battle in waves and times the next one. Prepare
 * works out the plan from the wishes and, except in a trial, sends the first wave at once; Begin
 * then starts the clock. From there EachSecond sends and announces waves until mNumber, the count
 * of those sent, reaches the number planned. mNext is the sea time when the next is due, or 0
 * while it waits for the present one to be sunk.
 */
#include "tools/standin/servers/battle/parts/waves.h"

#include "data/tables/queries.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVERoundAward.h"
#include "tables/StdPVE.h"
#include "tables/StdTowerShip.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/world/chance.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

namespace standin {
// Both a count and a mark: EachSecond stops at it as at any number, while Send and Announce
// compare with it to tell endless missions apart.
constexpr int kEndless = 1000;
constexpr double kRest = 6, kByClock = 45, kAtMost = 90, kBelowStairs = 20;   // seconds between two waves
constexpr int kLongTime = 1800, kNight = 720, kRaidLasts = 900;               // seconds: a boss takes five minutes

const Joins<Waves> kWaves;

static int StoreysOf(int trial) {   // as many as it pays for
  const auto battle = FindMetaData<StdGlobalPVE>(trial);
  const int group = battle ? battle->RoundAwardGroupId : 0;
  return std::max(int(RowsWhere(&StdGlobalPVERoundAward::group, group).size()), 1);
}
int Waves::LeaderOf(int storey) { return InTurn(EveryRow<StdTowerShip>(), std::size_t(storey - 1))->id; }
auto Waves::RaidOf(const Wishes& wishes) -> Raid {
  constexpr int kEndlessRoute = 2, kOfFleetInWaves = 2;   // PVEType of either table
  const int id = int(wishes.map);
  // The modes go first, since a trial's id is looked up in StdGlobalPVE too and would otherwise
  // pass for a raid.
  if (wishes.mode == emBattleType_ClimbingTower) return {.waves = StoreysOf(id), .isTrial = true};
  if (wishes.mode == emBattleType_MobaPVE) return {.waves = kEndless, .isByClock = true};
  if (const auto raid = FindMetaData<StdGlobalPVE>(id))
    return {.waves = raid->PVEType == kEndlessRoute ? kEndless : 3, .boss = raid->LoadingBossId};
  if (const auto raid = FindMetaData<StdPVE>(id))
    return {.waves = raid->PVEType == kOfFleetInWaves ? kEndless : 3, .boss = raid->LoadingBossId};
  return {};
}

void Waves::Prepare() {
  Wishes& wishes = mBattle.wishes;
  const bool hasEnemies = std::ranges::any_of(mSea.ships, [](const Ship& ship) { return ship.camp == 2; });
  // Leaving here keeps mRaid at 0 waves, so that EachSecond sends nothing.
  if (!mBattle.IsMission() || hasEnemies) return;   // they are all there
  mRaid = RaidOf(wishes);
  if (wishes.seconds == kUsualSeconds && mRaid.waves)
    wishes.seconds = mRaid.isByClock ? kNight : mRaid.waves == kEndless || mRaid.isTrial ? kLongTime : kRaidLasts;
  for (Ship& ship : mSea.ships)   // who waits for them is sunk one by one
    if (ship.order == kFreeHand) ship.order = kSkirmishes;
  // The first storey of a trial comes from EachSecond, once the rest set in Begin is over.
  if (!mRaid.isTrial) Send();
}

// The first ones lie opposite, and so do all before towers. The others come from any side, out of sight.
SeaBattle::Berth Waves::BerthOf(int place) {
  constexpr float kOff = 190, kBetween = 12;   // units; degrees
  glm::vec2 middle{0};
  int team = 0;
  for (const Ship& ship : mSea.ships)
    if (ship.camp == 1 && ship.IsAfloat()) {
      middle += ship.place;
      ++team;
    }
  // Neighbours lie 12 degrees apart, about 40 units at this distance, until NearestFree moves
  // them.
  const float bearing = mBearing + kBetween * float(place);
  const glm::vec2 berth = mSea.waters.NearestFree(middle / float(std::max(team, 1)) + Ahead2(bearing) * kOff, 20);
  return {berth, mSea.waters.OpenHeading(berth, bearing + 180)};
}
void Waves::Add(int ship, float strength, int place) {
  constexpr float kWide = 3, kNearer = 0.15f;   // how they aim at first, and how much better each wave does
  // A smaller aim is a better one: 2.85 in wave 1, 1.5 in wave 10, and 0.9 from wave 14 on.
  const Sailor sailor{.name = ToText(GetMetaData<StdWarship>(ship)->name),
                      .ship = ship,
                      .level = LevelFor(StarsOf(ship)),
                      .temper = {.aim = std::max(kWide - kNearer * float(mNumber), 0.9f)},
                      .strength = strength};
  const int rank = mSea.ships[0].figures.rank;
  const bool isOpposite = mNumber == 1 || mRaid.isByClock;
  Ship& enemy = isOpposite ? mBattle.AddShip(2, sailor, rank) : mBattle.AddShip(2, sailor, rank, BerthOf(place));
  enemy.isHunter = true;
}

// A raid brings as many as there are captains, and its boss takes two places. Where many waves come they are smaller.
void Waves::Send() {
  // Raised first, because Add, the boss and the strength all go by the number of the wave now
  // coming.
  ++mNumber;
  mBearing = mSea.Random(0, 360);
  int team = 0, stars = 0;
  for (const Ship& ship : mSea.ships)
    if (ship.camp == 1 && !ship.IsTower()) {
      ++team;
      stars += StarsOf(ship.figures.id);
    }
  const bool isRaid = mRaid.waves < kEndless && !mRaid.isTrial,
             hasBoss = isRaid && mNumber == mRaid.waves && mRaid.boss;
  // With five captains a raid brings five ships, but three beside its boss in the last wave; other
  // missions bring three.
  const int others = isRaid ? std::max(team - 2 * hasBoss, 0) : (team + 1) / 2;
  const float strength = isRaid ? 0.3f + 0.1f * float(mNumber - 1) : 0.25f + 0.05f * float(mNumber - 1);
  int place = 0;
  for (const Pair& pair : Muster(mSea.random, List<int>(std::size_t(others)), stars / team))
    Add(pair.sailors[1].ship, strength, place++);
  if (hasBoss) Add(mRaid.boss, 0.4f * float(team), place);
  if (mRaid.isTrial) Add(LeaderOf(mNumber), 2 * strength, place);
}

void Waves::Begin() {
  if (mRaid.isTrial) mNext = mSea.now + kBelowStairs;
  if (mNumber) Announce();
}
void Waves::Announce() {
  // The clock is asked first, as missions by the clock are endless too and would wait 90 seconds
  // instead of 45.
  mNext = mRaid.isByClock ? mSea.now + kByClock : mRaid.waves == kEndless ? mSea.now + kAtMost : 0;
  for (const auto& time : Times()) Tell(SM_ADJUST_ENV_VALUE, time);
}
List<TSM_ADJUST_ENV_VALUE> Waves::Times() const {
  if (!mNumber) return {};
  List<TSM_ADJUST_ENV_VALUE> times{{.type = EnemyRound, .id = std::uint32_t(mNumber)}};
  if (mRaid.isByClock && mNext) {
    times.push_back({.type = NextEnemyTime, .id = std::uint32_t(std::max(mNext - mSea.now, 0.))});
    times.push_back({.type = DefenTime, .id = std::uint32_t(mBattle.Lasted())});
  }
  return times;
}
void Waves::TellState(const SeaCaptain& captain) {
  for (const auto& time : Times()) mBattle.TellOne(captain, SM_ADJUST_ENV_VALUE, time);
}

bool Waves::AreSunk() const {
  return std::ranges::none_of(mSea.ships, [](const Ship& ship) { return ship.camp == 2 && ship.IsAfloat(); });
}
void Waves::EachSecond() {
  if (mNumber >= mRaid.waves) return;
  const double rest = mRaid.isTrial ? kBelowStairs : kRest;
  // This runs again each second while no enemy is afloat, so the earlier time has to win: sunk at
  // 100 with 130 due gives 106, and at 101 it stays 106 rather than 107.
  if (AreSunk()) mNext = mNext ? std::min(mNext, mSea.now + rest) : mSea.now + rest;
  if (mNext && mSea.now >= mNext) {
    Send();
    Announce();
  }
}

int Waves::Winner(bool isTimeUp) { return mRaid.isByClock && isTimeUp ? 1 : 0; }   // they have held out
}
