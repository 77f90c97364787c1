// After a won raid its loot is rolled for, one thing after the other: the highest points win it.
#include "data/global/battle/battle_state.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGlobalPVERollAward.h"
#include "tools/standin/servers/battle/parts/waves.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
// Holds a won raid open until its loot is dealt out. Prepare lists the things, and EachSecond
// waits until camp 2 has no ship afloat and Waves has nothing more to send, then leads through the
// rounds. Open draws points for computer's ships, OnRoll takes the captains' answers until time is
// up, and End hands the thing over. mRound, mUntil and mPoints tell which round runs, how long,
// and who has rolled. GoesOn keeps the battle from ending while a round is left.
class Rolls : public Part {
 public:
  using Part::Part;
  void Prepare() override;
  void EachSecond() override;
  // Without loot both numbers are 0, so nothing is held up.
  bool GoesOn(int last) override { return last == 1 && mRound < mLoot.size(); }
  // mUntil stays 0 until the first round opens, so an empty sea decides nothing before that.
  int Winner(bool) override {   // the raid is won, also if all have lost their lines over its loot
    constexpr double kWaits = 50;
    return mUntil && mSea.now > mLastSeen + kWaits ? 1 : 0;
  }
  void OnRoll(Ship& ship, const TCM_ROLL_REWARD& ask);

 private:
  Ref<TRollReward> Round(std::uint32_t type) const;   // as captains read it
  void Open();
  void End();
  void Report(EmRollReportFromType news, std::uint32_t ship = 0, std::uint32_t points = 0);
  List<THaveItem> mLoot;
  std::size_t mRound = 0;                           // that is open, or comes next
  double mSeconds = 0, mUntil = 0;                  // for each; 0: they haven't begun
  double mLastSeen = 0;                             // when a captain was there
  std::map<std::uint32_t, std::uint32_t> mPoints;   // by ship, 0: she gave up
};
const Words kRolls{{CM_ROLL_REWARD, &Rolls::OnRoll}};
}

void Rolls::Prepare() {
  const auto raid = FindMetaData<StdGlobalPVE>(int(mBattle.wishes.map));
  const auto loot =
      raid && raid->RollSwitch ? FindMetaData<StdGlobalPVERollAward>(raid->RollAward) : Row<StdGlobalPVERollAward>();
  // An empty mLoot is what switches this part off: EachSecond then returns at its first test.
  if (!mBattle.IsMission() || !loot) return;
  mSeconds = loot->RollTime;
  // Numbers run from 1 to the first id that isn't above 0, so a gap hides what stands behind it.
  // All of "Must" come before "Roll", and that is the order of the rounds.
  for (const std::string kind : {"Must", "Roll"})
    for (int n = 1, item; (item = NumberedColumn(loot, kind + "AwardId_", n)) > 0; ++n)
      mLoot.push_back({std::uint32_t(item), std::uint32_t(NumberedColumn(loot, kind + "AwardCount_", n))});
}

// Reads mLoot[mRound], so mRound must be below its size. Captains count from 1: mRound 0 goes out
// as Round 1.
Ref<TRollReward> Rolls::Round(std::uint32_t type) const {
  return TRollReward{.Round = std::uint32_t(mRound + 1),
                     .Reward = mLoot[mRound],
                     .RollType = EmRollReportFromType(type),
                     .RollTime = std::uint32_t(mSeconds)};
}
// Told one by one, because the role id is worked out for the captain who reads it. Ship 0 is
// nobody and leaves it empty.
void Rolls::Report(EmRollReportFromType news, std::uint32_t ship, std::uint32_t points) {
  for (const SeaCaptain& captain : mBattle.Captains())
    if (captain.hasLoaded)
      mBattle.TellOne(captain, SM_ROLL_REPORTFROM,
                      {.Round = std::uint32_t(mRound + 1),
                       .RollCnt = points,
                       .ReportFromType = news,
                       .RoleId = ship ? mBattle.RoleFor(captain, ship) : ""});
}

void Rolls::EachSecond() {
  if (!mBattle.IsEmpty()) mLastSeen = mSea.now;
  // Also true between two waves, which is why Waves is asked as well.
  const bool isWon =
      std::ranges::none_of(mSea.ships, [](const Ship& ship) { return ship.camp == 2 && ship.IsAfloat(); });
  if (mRound == mLoot.size() || !isWon || mBattle.The<Waves>().GoesOn(1)) return;
  if (!mUntil) {
    TSM_ROLL_REWARD_LIST all;
    // Round() describes the thing at mRound, so mRound itself walks through the list and is set
    // back before the first round opens.
    for (; mRound < mLoot.size(); ++mRound) all.RewardList.push_back(Round(ReportFromType_Null));
    mRound = 0;
    Tell(SM_UPDATE_BATTLE_STATUS, {.BattleStatus = BattleSceneStatus_RollReward});
    Tell(SM_ROLL_REWARD_LIST, all);
    Open();
  } else if (mSea.now >= mUntil) {
    End();
    // End must come first, as it still needs the old mRound. With three things the third End
    // leaves mRound at 3: no round opens, GoesOn turns false and OnRoll refuses.
    if (++mRound < mLoot.size()) return Open();
    Tell(SM_UPDATE_BATTLE_STATUS, {.BattleStatus = BattleSceneStatus_Fighting});
  }
}
void Rolls::Open() {
  mUntil = mSea.now + mSeconds;
  mPoints.clear();
  Tell(SM_ROLL_UPDATE_REWARD, {.Reward = Round(ReportFromType_Start)});
  Report(ReportFromType_Start);
  for (const Ship& ship : mSea.ships) {   // the computer's captains want everything
    const SeaCaptain* captain = mBattle.CaptainOf(ship.index);
    const bool mayWin = !captain || (captain->mayWin && !captain->hasLeft);
    // Points run from 1 to 100, so 0 is left to mean that somebody gave up.
    if (ship.camp == 1 && !ship.isSailed && !ship.IsTower() && mayWin)
      Report(ReportFromType_Point, ship.index, mPoints[ship.index] = 1 + mSea.random() % 100);
  }
}

void Rolls::OnRoll(Ship& ship, const TCM_ROLL_REWARD& ask) {
  // Refuses what comes before the first round, after the last, for another round, or a second
  // time. Giving up leaves an entry too, so nobody can change his mind.
  if (!mUntil || mRound == mLoot.size() || ask.Round != mRound + 1 || mPoints.contains(ship.index)) return;
  SeaCaptain& captain = *mBattle.CaptainOf(ship.index);
  // Who may not win gets 0 whatever he asks; the others read that his daily limit is the reason.
  const bool wants = ask.RollType == EmRollType_Start && captain.mayWin;
  const std::uint32_t points = mPoints[ship.index] = wants ? 1 + mSea.random() % 100 : 0;
  const EmRollReportFromType news = wants ? ReportFromType_Point : ReportFromType_GiveUp;
  mBattle.TellOne(captain, SM_ROLL_UPDATE_REWARD, {.Reward = Round(news)});
  Report(captain.mayWin ? news : ReportFromType_DailyCntLimit, ship.index, points);
}

void Rolls::End() {
  // Of equal rolls the first in the map wins, that is the lowest ship index: if 3 and 7 both have
  // 88, it is 3. Nobody wins if there are no rolls or the best is 0.
  const auto best = std::ranges::max_element(mPoints, {}, [](const auto& roll) { return roll.second; });
  const std::uint32_t winner = best == mPoints.end() || !best->second ? 0 : best->first;
  const THaveItem& loot = mLoot[mRound];
  // A computer's ship can win as well; then the thing goes to no purse.
  if (SeaCaptain* captain = mBattle.CaptainOf(winner); captain && captain->home)
    standin::Give(*captain->home, loot.Item_id, loot.Item_count);
  for (const SeaCaptain& captain : mBattle.Captains()) {
    const auto over = Round(ReportFromType_Over);
    if (winner) over->RoleID = mBattle.RoleFor(captain, winner);
    if (captain.hasLoaded) mBattle.TellOne(captain, SM_ROLL_UPDATE_REWARD, {.Reward = over});
  }
  Report(ReportFromType_Over, winner, winner ? best->second : 0);
}
}
