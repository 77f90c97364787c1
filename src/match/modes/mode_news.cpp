// Hours are those of the player's zone.
#include "match/modes/mode_news.h"

#include "core/text/dates.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/player/battle_totals.h"
#include "data/global/social/social_team.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_LADDER.h"
#include "tables/StdDiamondBattle.h"

static DateTime ServerNow() { return LocalTime(CurServerTime()); }

std::string OpenHours(const MatchModeData& mode) {
  const int hour = ServerNow().hour;
  const bool hasBegun = mode.OpenTime < hour, isBeforeEnd = hour < mode.EndTime;
  // An EndTime below OpenTime means that the hours run past midnight, so one of the two conditions
  // is enough. With 20 to 2, hour 23 passes by hasBegun, hour 1 by isBeforeEnd, and hour 12 by
  // neither. Within one day both must hold.
  const bool isOpen = mode.EndTime < mode.OpenTime ? hasBegun || isBeforeEnd : hasBegun && isBeforeEnd;
  // An OpenTime of -1 gives an empty text at any hour.
  return isOpen || mode.OpenTime == -1 ? "" : Localise("ID_Match_OpenTime", mode.OpenTime, mode.EndTime);
}

std::string HotHours() {
  const DateTime now = ServerNow();
  const int second = now.SecondOfDay(), day = now.DayOfWeek();
  int begin = -1;   // of the next
  // The table counts days from 1 to 7, so a day of 0 is asked for as 7.
  for (const HotspotTimeData& hours : GetSocialPveHotspotTimeByWeek(day == 0 ? 7 : day)) {
    if (second >= hours.HotSpotBeginTime && second <= hours.HotSpotEndTime)
      return Localise("ID_SocialPveHotTimeSurplusEnd", GameUtil::FormatTimerStringClock(hours.HotSpotEndTime - second));
    // Keeps the earliest start still ahead, so the ranges may come in any order. At second 40000,
    // starts at 72000 and 43200 leave 43200, and the text counts down 3200 seconds.
    if (hours.HotSpotBeginTime > second && (begin < 0 || hours.HotSpotBeginTime < begin))
      begin = hours.HotSpotBeginTime;
  }
  return begin < 0 ? Localise("ID_SocialPveHotTimeEnd")
                   : Localise("ID_SocialPveHotTimeSurplusBegin", GameUtil::FormatTimerStringClock(begin - second));
}

Cost DiamondBattlePrice() {
  // An id of 0 means that none is running; the price is then that of the battle
  // GetDiamondBattleRecentOpenedId names.
  const std::uint32_t running = GetDiamondBattleCurOpenedId();
  const auto battle = FindMetaData<StdDiamondBattle>(int(running ? running : GetDiamondBattleRecentOpenedId()));
  return battle ? Cost(battle->TicketCurrencyType, battle->TicketCurrencyNum) : Cost();
}
std::string DiamondBattleNews() {
  const std::uint32_t running = GetDiamondBattleCurOpenedId(),
                      id = running ? running : GetDiamondBattleRecentOpenedId();
  const auto battle = FindMetaData<StdDiamondBattle>(int(id));
  // Counts down to the close of a running battle, otherwise to the opening of the other one. A
  // moment already past, like an unknown id, gives the closed text below.
  const std::int64_t left = GetDiamondBattleTime(id, running ? EACStatus_Close : EACStatus_Open) - CurServerTime();
  if (!battle || left <= 0) return Localise("ID_eError_Activity_Closed");
  return Localise(running ? "ID_DiamondBattle_WasGoing" : "ID_DiamondBattle_WillOpen", battle->Title) + "\n" +
         Localise(running ? "ID_DiamondBattle_EndTime" : "ID_DiamondBattle_StartTime") +
         GameUtil::FormatTimerString(left);
}

std::string LadderNews() {
  const std::string today = Localise("ID_TodayPVPRankNum", Datas<BattleTotals>().GetPVPRankNum());
  const auto season = Datas<Season>().LadderFightCount;
  if (!season) return today;
  // Signed, so that a surplus goes below zero: 10 asked for and 12 fought gives -2, which takes
  // the full text. Outside the season this number isn't used.
  const int missing = int(season->totalCount) - int(season->ladderFightCount_MiniSeason);
  const std::string fights = !season->IsInCurSeason ? Localise("ID_LadderFightCount2")
                             : missing > 0          ? Localise("ID_LadderFightCount", missing)
                                                    : Localise("ID_LadderFightCountFull");
  return fights + "\n" + today;
}
