// Points and deeds, as everybody reads them during the battle.
#include "core/lookups/report_fields.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

namespace standin {
// Keeps count of who sank, helped and found whom, and tells it to everybody. OnSunk hands out
// assists, streaks and camp points as it happens, but only marks ships with hasNews; EachSecond
// adds the points of flags and then sends what has changed. TellState gives one captain the whole
// picture at once. Sinkings and flags add to the same mSea.points, from which Winner decides.
constexpr double kAssist = 30, kStreak = 20, kForgets = 5;   // seconds; the last: until who is out of sight is hidden
constexpr std::uint32_t kFirstBlood = 999991;
constexpr int kPointsForSinking = 25, kUnbroken = 3;   // sinkings from which on a streak has a name

namespace {
class Score : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kReports;
  void OnSunk(Ship& victim, Ship* by) override;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;
  int Winner(bool isTimeUp) override;
  void OnAsk(std::uint32_t, const TCM_CAMP_REPORT&) { TellCamps(); }

 private:
  void TellCamps();
  void CountStreak(Ship& by);
  void EndStreak(Ship& victim, const Ship* by);
  void CountSighting(Ship& ship);
  bool mHasBlood = false;
};
const Words kScore{{CM_CAMP_REPORT, &Score::OnAsk}};
}

void Score::OnSunk(Ship& victim, Ship* by) {
  // Emptying the list keeps old hits from counting again if she is raised and sunk once more. A
  // hit at 100 s earns an assist if she sinks at 125, but no longer at 130.
  for (const auto& [index, when] : std::exchange(victim.hitters, {}))
    if (Ship* helper = mSea.Find(index); helper && helper != by && mSea.now - when < kAssist) {
      ++helper->deeds[EReportField_Assist];
      helper->hasNews = true;
      Note(*helper, HitNews::Assist);
    }
  // Comes before the test of by: her own streak ends also when nobody sank her.
  EndStreak(victim, by);
  if (!by) return;
  ++by->deeds[EReportField_AtkKill];
  by->hasNews = true;
  mSea.points[by->camp] += kPointsForSinking;
  CountStreak(*by);
}
// Two counts run side by side: streak needs less than 20 seconds from one sinking to the next,
// unbroken lasts until she is sunk herself. After one at 100 s, one at 115 makes streak 2, and one
// at 140 starts again at 1.
void Score::CountStreak(Ship& by) {
  by.streak = mSea.now - std::exchange(by.lastKill, mSea.now) < kStreak ? by.streak + 1 : 1;
  const bool isFirst = !std::exchange(mHasBlood, true);
  by.deeds[EReportField_KillFirst] += isFirst;
  // Relies on the fields for 3 to 7 being numbered in a row: the fifth sinking counts in the field
  // two after KillUntilDie3. From the eighth on there is no field, though unbroken still grows.
  if (++by.unbroken >= kUnbroken && by.unbroken <= 7) ++by.deeds[EReportField_KillUntilDie3 + by.unbroken - kUnbroken];
  by.deeds[EReportField_KillDouble] += by.streak == 2;
  by.deeds[EReportField_KillThird] += by.streak == 3;
  // First blood goes before a streak and takes the number itself; two in a row take the next one,
  // three or more the one after.
  if (isFirst || by.streak > 1)
    Tell(SM_NOTICE, {.TemplateId = kFirstBlood + (isFirst ? 0 : std::min(by.streak, 3) - 1), .UnitIndex = by.index});
  if (by.unbroken >= kUnbroken)
    Tell(SM_NOTICEMOBA, {.type = NOTICETYPE_KillNoDie,
                         .Param = std::uint32_t(by.unbroken),
                         .Params = {by.name},
                         .UnitIndex = by.index});
}
void Score::EndStreak(Ship& victim, const Ship* by) {
  const int sunk = std::exchange(victim.unbroken, 0);
  if (by && sunk >= kUnbroken)
    Tell(SM_NOTICEMOBA, {.type = NOTICETYPE_Final,
                         .Param = std::uint32_t(sunk),
                         .Params = {by->name, victim.name},
                         .UnitIndex = by->index});
}

static TSM_REPORT_UPDATE DeedsOf(Ship& ship) {
  TSM_REPORT_UPDATE report{.RoleIndex = ship.index};
  for (const int field : {EReportField_AtkKill, EReportField_AtkOut, EReportField_Assist})
    report.Report.push_back(TReportField{.ID = std::uint32_t(field), .Value = ship.deeds[field]});
  return report;
}
void Score::TellState(const SeaCaptain& captain) {
  // A captain who comes later has missed the changes, so he gets the deeds of all ships, and the
  // sight of those that were seen before.
  for (Ship& ship : mSea.ships) {
    mBattle.TellOne(captain, SM_REPORT_UPDATE, DeedsOf(ship));
    if (ship.seen > 0) mBattle.TellOne(captain, SM_VISIBLE_CHANGE, {.state = ship.isKnown, .Index = ship.index});
  }
}
void Score::TellCamps() {
  const bool hasPoints = IsWonByPoints(mBattle.wishes.mode);
  for (const int camp : {1, 2}) {
    TSM_CAMP_REPORT_UPDATE report{.CampID = std::uint32_t(camp),
                                  .Report = {TReportField{.ID = EReportField_Bounty, .Value = mSea.bounties[camp]}}};
    // The points shown stop at kPointsToWin, while mSea.points itself may run past it.
    if (hasPoints)
      report.Report.push_back(
          TReportField{.ID = EReportField_DeathModeValue, .Value = std::min(mSea.points[camp], kPointsToWin)});
    Tell(SM_CAMP_REPORT_UPDATE, report);
  }
}
void Score::EachSecond() {
  // Paid before TellCamps, so captains read this second's points at once. One flag brings its
  // owner 60 in a minute.
  for (const FlagZone& flag : mSea.flags)
    if (flag.owner) ++mSea.points[flag.owner];
  TellCamps();
  for (Ship& ship : mSea.ships) {
    CountSighting(ship);
    // Clearing the mark here makes one message of several deeds in the same second.
    if (std::exchange(ship.hasNews, false)) Tell(SM_REPORT_UPDATE, DeedsOf(ship));
  }
}

// Who is nearest has found her. Her captain hears of it, and when she is out of sight again.
void Score::CountSighting(Ship& ship) {
  // seen must be renewed before isKnown is worked out. Last seen at 60 s, she counts as known
  // until 65; sunk, she is unknown at once.
  if (ship.IsAfloat() && mSea.IsSeen(ship)) ship.seen = mSea.now;
  const bool isKnown = ship.IsAfloat() && mSea.now < ship.seen + kForgets;
  if (std::exchange(ship.isKnown, isKnown) == isKnown) return;
  Tell(SM_VISIBLE_CHANGE, {.state = isKnown, .Index = ship.index});
  // The credit goes to enemies[0], so it hangs on the order in which EnemiesOf lists them. hasNews
  // isn't set, since DeedsOf doesn't send this field.
  if (const auto enemies = mSea.EnemiesOf(ship); isKnown && !enemies.empty()) {
    ++enemies[0]->deeds[EReportField_Lighting];
    Note(*enemies[0], HitNews::Spotted);
  }
}

static float StrengthLeft(const Sea& sea, int camp) {
  float strength = 0;
  for (const Ship& ship : sea.ships)
    if (ship.camp == camp) strength += ship.hitPoints;
  return strength;
}
int Score::Winner(bool isTimeUp) {
  const auto& points = mSea.points;
  const std::uint32_t mode = mBattle.wishes.mode;
  if (mBattle.IsToTheEnd()) return 0;
  // Both camps can pass the mark in the same second: then the one with more points wins, and camp
  // 1 if they are equal.
  for (const int camp : {1, 2})
    if (IsWonByPoints(mode) && points[camp] >= kPointsToWin && points[camp] >= points[3 - camp]) return camp;
  if (!isTimeUp || mode == emBattleType_FlagDefine) return 0;   // who attacks has lost
  // Pairs compare points first and strength only if those are equal: at 300 points each, 5000
  // strength beats 4200. If both are equal the battle is marked as drawn, and 1 is returned all
  // the same.
  const auto worth = [&](int camp) { return std::pair(points[camp], StrengthLeft(mSea, camp)); };
  mSea.isDrawn = worth(1) == worth(2);
  return worth(1) >= worth(2) ? 1 : 2;
}
}
