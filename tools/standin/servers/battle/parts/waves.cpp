#include "tools/standin/servers/battle/parts/waves.h"

#include "data/tables/meta_data.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdPVE.h"
#include "tables/StdWarship.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

namespace standin {
constexpr int kEndless = 1000;
constexpr double kRest = 6, kByClock = 45;                        // seconds between two waves
constexpr float kFirst = 0.4f, kStronger = 0.1f;                  // shares of an equal ship's strength
constexpr int kUsualTime = 600, kLongTime = 1800, kNight = 720;   // seconds

const Joins<Waves> kWaves;

auto Waves::RaidOf(const Wishes& wishes) -> Raid {
  constexpr int kEndlessRoute = 2, kOfFleetInWaves = 2;   // PVEType of either table
  const int id = int(wishes.map);
  if (wishes.mode == emBattleType_MobaPVE) return {.waves = kEndless, .isByClock = true};
  if (const auto raid = GetMetaData<StdGlobalPVE>(id, false))
    return {.waves = raid->PVEType == kEndlessRoute ? kEndless : 3, .boss = raid->LoadingBossId};
  if (const auto raid = GetMetaData<StdPVE>(id, false))
    return {.waves = raid->PVEType == kOfFleetInWaves ? kEndless : 3, .boss = raid->LoadingBossId};
  return {};
}

void Waves::Prepare() {
  Wishes& wishes = mBattle.wishes;
  if (!mBattle.IsMission() || (wishes.mode != emBattleType_PVE && wishes.mode != emBattleType_MobaPVE)) return;
  mRaid = RaidOf(wishes);
  if (wishes.seconds == kUsualTime && mRaid.waves == kEndless) wishes.seconds = mRaid.isByClock ? kNight : kLongTime;
  Send();
}

void Waves::Add(int ship, float strength) {
  constexpr float kWide = 2.2f, kNearer = 0.12f;   // how they aim at first, and how much better each wave does
  mBattle.AddShip(2,
                  {.name = ToText(GetMetaData<StdWarship>(ship)->name),
                   .ship = ship,
                   .level = LevelFor(StarsOf(ship)),
                   .temper = {.aim = std::max(kWide - kNearer * float(mNumber), 0.9f)},
                   .strength = strength},
                  mSea.ships[0].figures.rank);
}

// As many as there are captains. The last wave's boss takes two places.
void Waves::Send() {
  ++mNumber;
  const bool hasBoss = mNumber == mRaid.waves && mRaid.boss;
  const auto team = std::size_t(
      std::ranges::count_if(mSea.ships, [](const Ship& ship) { return ship.camp == 1 && !ship.IsTower(); }));
  const float strength = kFirst + kStronger * float(mNumber - 1);
  const std::size_t others = hasBoss ? team - std::min<std::size_t>(team, 2) : team;
  for (const Pair& pair : Muster(mSea.random, List<int>(others), StarsOf(mSea.ships[0].figures.id)))
    Add(pair.sailors[1].ship, strength);
  if (hasBoss) Add(mRaid.boss, float(team) / 2);
}

void Waves::Begin() {
  if (mNumber) Announce();
}
void Waves::Announce() {
  mNext = mRaid.isByClock ? mSea.now + kByClock : 0;
  for (const auto& time : Times()) Tell(SM_ADJUST_ENV_VALUE, time);
}
List<TSM_ADJUST_ENV_VALUE> Waves::Times() const {
  if (!mNumber) return {};
  List<TSM_ADJUST_ENV_VALUE> times{{.type = EnemyRound, .id = std::uint32_t(mNumber)}};
  if (mRaid.isByClock && mNext)
    times.push_back({.type = NextEnemyTime, .id = std::uint32_t(std::max(mNext - mSea.now, 0.))}),
        times.push_back({.type = DefenTime, .id = std::uint32_t(mBattle.Lasted())});
  return times;
}
void Waves::TellState(const SeaCaptain& captain) {
  for (const auto& time : Times()) mBattle.TellOne(captain, SM_ADJUST_ENV_VALUE, time);
}

bool Waves::AreSunk() const {
  return std::ranges::none_of(mSea.ships, [](const Ship& ship) { return ship.camp == 2 && ship.IsAfloat(); });
}
void Waves::EachSecond() {
  if (!mNumber || mNumber == mRaid.waves) return;
  if (AreSunk()) mNext = mNext ? std::min(mNext, mSea.now + kRest) : mSea.now + kRest;
  if (mNext && mSea.now >= mNext) Send(), Announce();
}

int Waves::Winner(bool isTimeUp) { return mRaid.isByClock && isTimeUp ? 1 : 0; }   // they have held out
}
