// What battles against the computer pay, by their AwardType. All of it stands in the captain's report, which pays it.
#include "core/lookups/report_fields.h"
#include "data/tables/queries.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "tables/StdGlobalPVEAward.h"
#include "tables/StdGlobalPVEHelpAward.h"
#include "tables/StdGlobalPVEHotspotTime.h"
#include "tables/StdGlobalPVERoundAward.h"
#include "tools/standin/servers/topics/matches/coop.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/world/attempts.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
using PROTO_MATCH::TReportPlayer;

namespace standin {
namespace {
// Works out what a battle against the computer pays one captain and writes it into his report.
// PaySortie is the way in: it asks HasPrize whether he still has an attempt, lets AddPrize fill
// the items by AwardType, and uses the attempt only if that brought something. Prizes for helping
// a newcomer are counted apart from attempts. Sorties that began before the morning are set
// against what was left of the day before.
enum AwardType { kByResult = 1, kByWaves, kByTime, kByStoreys, kFirstAndLater = 6, kByOpening };
}

static bool IsHot(std::int64_t time) {   // hours that pay more
  const int day = WeekdayOf(time), seconds = SecondsOfDay(time);
  // Weekday 0 is looked up as row 7. Without a row for the day no hour is hot.
  const auto hours = FindMetaData<StdGlobalPVEHotspotTime>(day ? day : 7);
  // Up to three spans a day, each with its beginning and without its end: from 3600 to 7200,
  // second 3600 is hot and 7200 isn't.
  for (int n = 1; hours && n <= 3; ++n)
    if (seconds >= NumberedColumn(hours, "HotSpotBeginTime", n) && seconds < NumberedColumn(hours, "HotSpotEndTime", n))
      return true;
  return false;
}

static PrizeItems HotOf(const Row<StdGlobalPVEAward>& award, bool isHot) {
  return isHot ? ItemsIn(award, "HotAwardId{0}", "HotAwardCount{0}") : PrizeItems();
}
static PrizeItems SureOf(const Row<StdGlobalPVEAward>& award) {
  return ItemsIn(award, "MustAwardId_{0}", "MustAwardCount_{0}");
}
static void Add(PrizeItems& items, const PrizeItems& more) { items.insert(items.end(), more.begin(), more.end()); }

// Prizes of the occasions

static int ReachedIn(const TReportPlayer& entry, int awardType) {   // waves survived, seconds held, storeys
  if (awardType == kByTime) return int(EnvironmentIn(entry, WARSHIP::DefenTime));
  if (awardType == kByStoreys) return int(DeedIn(entry, EReportField_Climbing_CompleteLayer));
  // EnemyRound counts the wave being fought, which isn't survived yet: 8 means 7. The maximum
  // keeps a battle without waves at 0.
  return std::max(int(EnvironmentIn(entry, WARSHIP::EnemyRound)) - 1, 0);
}
static void AddStep(TReportPlayer& entry, const StdGlobalPVE& battle, bool isHot) {   // the highest that was reached
  const int reached = ReachedIn(entry, battle.AwardType);
  Row<StdGlobalPVERoundAward> best;
  // The rows may come in any order, so the highest one within reach is kept: of steps 5, 10 and 15
  // a result of 12 gets 10. Lower steps aren't added to it, and below the first there is nothing.
  for (const auto& step : RowsWhere(&StdGlobalPVERoundAward::group, battle.RoundAwardGroupId))
    if (step->PVERoundAward <= reached && (!best || step->PVERoundAward > best->PVERoundAward)) best = step;
  if (!best) return;
  entry.PVEAwardItems = ItemsIn(best, "Personal{0}Reward", "Personal{0}RewardNum");
  if (isHot) entry.PVE_HotItems = ItemsIn(best, "HotRewardId{0}", "HotRewardCount{0}");
}
static void AddVictory(Room& captain, TReportPlayer& entry, const StdGlobalPVE& battle, bool isHot) {
  auto& standing = StandingIn(captain, battle);
  // Reads the mark and sets it in one go, so the first victory counts as used even if no prize is
  // found for it.
  entry.isFirstPass = !std::exchange(standing.IsGetedFirstWinAwards, true);
  const auto award =
      FindMetaData<StdGlobalPVEAward>(entry.isFirstPass ? battle.FirstWinAwardPropId : battle.AwardWinPropId);
  if (!award) return;
  entry.PVEAwardItems = SureOf(award);
  entry.PVE_HotItems = HotOf(award, isHot);
  // By result, lucky items go into a list of their own; for first and later victories they join
  // the sure ones. This has to follow the assignments above, which would overwrite them.
  Add(battle.AwardType == kByResult ? entry.PVE_RandItems : entry.PVEAwardItems, LuckyIn(award, isHot));
}
// The extra for holding out to the end. It has its own fields because AddStep has already filled
// PVEAwardItems for the time held.
static void AddGuarded(TReportPlayer& entry, const StdGlobalPVE& battle, bool isHot) {
  const auto award = FindMetaData<StdGlobalPVEAward>(battle.AwardWinPropId);
  if (!award) return;
  entry.PVE_GuardPassItems = SureOf(award);
  entry.PVE_GuardHotItems = HotOf(award, isHot);
  Add(entry.PVE_GuardPassItems, LuckyIn(award, isHot));
}
// Adds to the lists instead of replacing them, as one report may carry both the prize for the
// opening and that for the victory.
static void AddChart(TReportPlayer& entry, int award) {   // part of it is luck, at any hour
  const auto row = FindMetaData<StdGlobalPVEAward>(award);
  if (row) {
    Add(entry.PVE_GuardPassItems, SureOf(row));
    Add(entry.PVE_GuardHotItems, HotOf(row, gChance() % 2));
  }
}
static void AddHelp(Room& captain, TReportPlayer& entry, const Sortie& sortie, bool isHot) {
  const StdGlobalPVE& battle = *sortie.battle;
  auto& left = StandingIn(captain, battle).HelpAwardTimes;
  entry.isUseHelpTimes = true;
  // Help rows belong to a prize by their number without the last two digits: 1203 and 1207 both
  // belong to 12, and the first match is taken.
  const auto award = FirstRow<StdGlobalPVEHelpAward>(
      [&](const StdGlobalPVEHelpAward& row) { return row.Id / 100 == battle.AwardWinPropId; });
  if (!left || !award) return;
  // A sortie from before the morning is first set against what was left then; only otherwise does
  // today's number go down. It is unsigned, so the test for 0 above must come first.
  if (!TakesFromBefore(captain, sortie.began, captain.Number(kHelpsBefore, battle.Id))) --left;
  entry.PVE_HelpItems = ItemsIn(award, "AwardId{0}", "Count{0}");
  if (isHot) entry.PVE_HotHelpItems = ItemsIn(award, "HotAwardId{0}", "HotCount{0}");
}

// Attempts

const NumberName kOpeningPaid{"chart {0} has paid for its opening"};
// Asked at departure, to tell who may win something, and again when the report is paid. For charts
// it is enough to have opened it or to have helps left.
bool HasPrize(Room& captain, const StdGlobalPVE& battle) {
  if (battle.PVEType == kWeekly) return HasWeeklyPrize(captain, std::uint32_t(battle.Id));
  const auto& attempts = AttemptsAt(captain, battle.PVEType);
  if (battle.PVEType == kCharts) return HasChart(captain, battle) || attempts.help_count;
  return attempts.count;
}
static void UseAttempt(Room& captain, const Sortie& sortie) {
  const int kind = sortie.battle->PVEType;
  if (kind == kWeekly) return;   // its victory is noted
  if (kind == kCharts && HasChart(captain, *sortie.battle)) return;
  // A battle that began before the morning uses up one of the free attempts noted then, and
  // today's stay whole.
  if (TakesFromBefore(captain, sortie.began, captain.Number(kFreeBefore, kind))) return;
  auto& attempts = AttemptsAt(captain, kind);
  std::int64_t& paid = captain.Number(kPaidAttempts, kind);
  // A sortie from the day before that found no free attempt left has spent a paid one which
  // RenewAttempts carried over, so it goes from both counters. For today's sorties the next
  // morning sorts out which were paid.
  if (kind != kCharts && paid && sortie.began < MorningOf(captain.time())) --paid;
  --(kind == kCharts ? attempts.help_count : attempts.count);
  captain.Send(PROTO_GLOBAL_PVE::SM_UPDATE_CHALLENGE, {.challenge_count = attempts});
}

static void AddPrize(Room& captain, TReportPlayer& entry, const StdGlobalPVE& battle, bool hasWon, bool isHot) {
  if (battle.AwardType == kByWaves || battle.AwardType == kByTime || battle.AwardType == kByStoreys)
    AddStep(entry, battle, isHot);
  if (battle.AwardType == kByTime && hasWon) AddGuarded(entry, battle, isHot);
  if ((battle.AwardType == kByResult || battle.AwardType == kFirstAndLater) && hasWon)
    AddVictory(captain, entry, battle, isHot);
  if (battle.AwardType != kByOpening) return;
  std::int64_t& isOpeningPaid = captain.Number(kOpeningPaid, battle.Id);
  // The opening pays once, even after a defeat. The mark stays until a victory clears it below, so
  // further defeats on the same chart bring nothing and the next opening pays again.
  if (HasChart(captain, battle) && !std::exchange(isOpeningPaid, 1)) AddChart(entry, battle.OpenAwardGroupId);
  if (hasWon) {
    AddChart(entry, battle.AwardWinPropId);
    isOpeningPaid = 0;
  }
}

// The steps depend on their order: HasPrize before anything is used up, then the items, then the
// attempt. Somebody who comes along without an attempt can still earn the help prize, provided
// that he isn't new here himself and another newcomer took part.
void PaySortie(Room& captain, const Sortie& sortie, TReportPlayer& entry, bool hasWon) {
  const StdGlobalPVE& battle = *sortie.battle;
  const bool isHot = IsHot(captain.time()), isNew = sortie.newcomers.Contains(captain.role),
             hasHelped = std::ranges::any_of(sortie.newcomers, [&](auto& one) { return one != captain.role; });
  if (HasPrize(captain, battle)) AddPrize(captain, entry, battle, hasWon, isHot);
  // A defeat that brought no items costs no attempt.
  entry.isUseChallageTimes = !entry.PVEAwardItems.empty() || !entry.PVE_GuardPassItems.empty();
  if (entry.isUseChallageTimes) UseAttempt(captain, sortie);
  if (hasWon && !isNew && hasHelped && battle.HelpTimes > 0) AddHelp(captain, entry, sortie, isHot);
}
}
