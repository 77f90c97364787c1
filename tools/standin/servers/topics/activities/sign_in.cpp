// The daily roll call: each day one more of a calendar, which begins anew once it is full, and prizes for many days of
// a month.
#include <ctime>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SIGN_IN.h"
#include "tables/StdMonthsign.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::sign_in {
using namespace PROTO_SIGN_IN;
using PROTO_SIGN_IN::SM_ERROR;

// Keeps a calendar and a tally for the month in the captain's room and pays out both. SignIn marks
// the first open day of the calendar, raises the tally and gives that day's prize; RewardMonth
// gives the prizes for reaching a number of days. Both records are made or renewed when Calendar
// and Month are called, so go through these two rather than reading the kept messages directly.
// NewDay opens the next day each morning, and Is_SignIn bars a second sign-in until then.
static void RefuseSignIn(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.error_code = error}); }

// The result is copied at once because localtime returns a buffer of its own that a later call may
// overwrite.
static std::tm DayOf(Room& room) {
  const std::time_t morning = MorningOf(room.time());
  return *std::localtime(&morning);
}
static std::uint32_t MonthOf(Room& room) { return std::uint32_t(DayOf(room).tm_mon) + 1; }
static int DaysInMonth(Room& room) {
  std::tm last = DayOf(room);
  ++last.tm_mon;
  // mktime turns day 0 into a real date. In February tm_mon goes from 1 to 2, and day 0 of March
  // becomes the 28th or 29th; in December month 12 rolls into the next year and gives 31.
  last.tm_mday = 0;   // the day before the next month
  std::mktime(&last);
  return last.tm_mday;
}
// Prizes of the same item are added up into one entry. A record alone doesn't mean that a prize
// was taken, only its bAward does, and a place that needs 0 days is skipped.
static void SendPrizesOf(Room& room, const TMonthSign& month) {   // that he has earned and not taken
  const auto row = FindMetaData<StdMonthsign>(int(month.Cur_Month));
  std::map<std::uint32_t, std::uint32_t> left;
  for (int place = 1; row && place <= 4; ++place) {
    const auto needed = std::uint32_t(NumberedColumn(row, "SignCount", place));
    const auto record = FindBy(month.MonthSignRecord, &TMonthRecord::SignCount, needed);
    if (needed && month.MonthSignCount >= needed && !(record && record->bAward))
      left[std::uint32_t(NumberedColumn(row, "ItemId", place))] += std::uint32_t(NumberedColumn(row, "num", place));
  }
  SendAfter(room, left);
}
// Replaces the tally at the first call in another month. The old one must be paid out before it is
// overwritten, since its count and records are gone afterwards.
static TMonthSign& Month(Room& room) {
  auto& month = room.Kept(SM_UPDATE_MONTH_SIGN).MonthSign;
  if (month && month->Cur_Month != MonthOf(room)) SendPrizesOf(room, *month);
  if (!month || month->Cur_Month != MonthOf(room)) month = TMonthSign{.Cur_Month = MonthOf(room)};
  return *month;
}
static TSignInInfo& Calendar(Room& room) {   // a scenario may have a shorter one
  auto& calendars = room.Kept(SM_SIGNIN_INFO).SignInData;
  if (calendars.empty()) {
    TSignInInfo fresh{.RoleStatus = ERoleStatus_Common, .MaxDayCout = DaysInMonth(room)};
    // Rows past the end of the month are left out: with 30 days, one whose CurDay is 31 isn't
    // added.
    for (const ServerRow& row : ServerList("shops/server/sign_in"))
      if (int(row.Number("CurDay")) <= fresh.MaxDayCout) fresh.Data.push_back(row.As<TSignInData>());
    calendars.push_back(fresh);
  }
  return *calendars[0];
}
// Reads Is_SignIn from the calendar, so callers change that flag before they call this.
static void TellDay(Room& room, const Ref<TSignInData>& day) {
  room.Send(SM_UPDATE_SIGNIN, {.Data = day, .Is_SignIn = Calendar(room).Is_SignIn});
}
static void TellNextDay(Room& room) {
  const auto& calendar = Calendar(room);
  const auto next = FindBy(calendar.Data, &TSignInData::bSignIn, false);
  if (!next) return;
  // If the first day is the open one, none before it is signed, and the whole calendar is sent
  // instead of a single day.
  if (next != calendar.Data[0]) return TellDay(room, next);
  for (const auto& day : calendar.Data) TellDay(room, day);   // the calendar began anew
}
static void TellAll(Room& room) {
  // These two calls are made for what they leave behind: they create or renew the records that are
  // told below.
  Calendar(room);
  Month(room);
  room.Tell(SM_SIGNIN_INFO);
  room.Tell(SM_UPDATE_MONTH_SIGN);
}
static void Greet(Room& room) {
  TellAll(room);
  if (!Calendar(room).Is_SignIn) TellNextDay(room);   // whoever was away at midnight keeps yesterday's calendar
}

static void SignIn(Room& room) {
  auto& calendar = Calendar(room);
  const auto day = FindBy(calendar.Data, &TSignInData::bSignIn, false);
  if (calendar.Is_SignIn || !day) return RefuseSignIn(room, PROTO_ERROR::eError_Task_CannotGetReward);
  calendar.Is_SignIn = day->bSignIn = true;
  // Month may start a new tally here, so the first sign-in of a month counts as 1 in the new one.
  ++Month(room).MonthSignCount;
  Give(room, day->id, day->num);
  TellDay(room, day);
  room.Tell(SM_UPDATE_MONTH_SIGN);
}
static void RewardMonth(Room& room, const TCM_MONTH_GET& ask) {
  auto& month = Month(room);
  const auto row = GetMetaData<StdMonthsign>(int(month.Cur_Month));
  // Ends at 5 if none of the four places asks for this number of days, which is refused below.
  int place = 1;
  while (place <= 4 && NumberedColumn(row, "SignCount", place) != int(ask.SignCount)) ++place;
  auto& record = FindOrAdd(month.MonthSignRecord, &TMonthRecord::SignCount, {.SignCount = ask.SignCount});
  if (place > 4 || month.MonthSignCount < ask.SignCount || record.bAward)
    return RefuseSignIn(room, PROTO_ERROR::eError_Task_CannotGetReward);
  record.bAward = true;
  Give(room, std::uint32_t(NumberedColumn(row, "ItemId", place)), std::uint32_t(NumberedColumn(row, "num", place)));
  room.Tell(SM_UPDATE_MONTH_SIGN);
}

static void NewDay(Room& room) {
  auto& calendar = Calendar(room);
  calendar.Is_SignIn = false;
  // Only a full calendar is wiped. If a day is still open, the captain goes on there, however many
  // mornings he has missed.
  if (!FindBy(calendar.Data, &TSignInData::bSignIn, false))
    for (const auto& day : calendar.Data) day->bSignIn = false;
  TellNextDay(room);
  room.Send(SM_UPDATE_MONTH_SIGN, {.MonthSign = Month(room)});   // it may be another one
}

const Answers kSignIn{{CM_SIGNIN, SignIn}, {CM_MONTH_GET, RewardMonth}, {CM_ASK_SIGNIN_DATA, TellAll}};
const Events kDays{{EachLogin, Greet}, {EachMorning, NewDay}};
}
