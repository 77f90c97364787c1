// Says until when goods of the mall are sold, and how often.
#include "core/device/edition.h"
#include "core/text/calendar.h"
#include "core/text/durations.h"
#include "core/text/enumeration.h"
#include "core/text/server_time.h"
#include "data/global/shops/mall_goods.h"

// Times and limits of goods become localised texts. Start, next and end times all pass through
// TimeUntil, which measures them against the servers' clock, while the span of a sale is written
// as dates. GetLimitSellStr picks its text by the kind of limit and then by the kind of cycle,
// with separate texts for the edition abroad. The numbers come from the fields that SetData
// filled.
static std::string DateOf(std::int64_t time) { return ToText(GameUtil::GetTime(time), "yyyy/MM/dd"); }
std::string GlobalDatas::DatesOf(std::int64_t start, std::int64_t end) { return DateOf(start) + "-" + DateOf(end); }

// Up to a day ahead it counts down, then it names the days.
static std::string TimeUntil(std::int64_t time, const char* key) {
  constexpr std::int64_t kDay = 86400;
  const std::int64_t left = time - CurServerTime();
  // With exactly 86400 seconds left it still counts down; one second more and it names days.
  if (left > kDay) return Localise("ID_Timer_OnlyDay", GameUtil::DelayDayTimer(CurServerTime(), time));
  // At least one second is shown, so a moment that has just passed never gives zero or a negative
  // time.
  return Localise(key, GameUtil::FormatTimeToStr(std::max<std::int64_t>(left, 1), TimeFormat::HMS1));
}
std::string webShopGoodsUnit::GetStartTimeStr() const {
  return scheduleSellTimeStamp <= CurServerTime() ? "" : TimeUntil(scheduleSellTimeStamp, "ID_WebShopPreTime");
}
std::string webShopGoodsUnit::GetNextTimeStr() const { return TimeUntil(limitSellTimeStamp, "ID_WebShopPreTime"); }
std::string webShopGoodsUnit::GetEndTimeStr() const { return TimeUntil(scheduleOffTimeStamp, "ID_WebShopOutTime"); }

constexpr std::int64_t kNoStart = 57599;   // so the service writes that goods have always been sold
bool webShopGoodsUnit::IsUnNeedShowTime() const {
  // One such mark at either end is enough, as there is then no full span to show.
  return VeridaSDKTypeDefine::IsVerIdaSDK() || scheduleSellTimeStamp == kNoStart || scheduleOffTimeStamp == kNoStart;
}
std::string webShopGoodsUnit::GetActiveTimeStr() const {
  if (VeridaSDKTypeDefine::IsVerIdaSDK() || scheduleOffSwitch != 1) return "";
  // Has to come before the span is written, or the mark would be printed as a start date at the
  // beginning of 1970.
  if (scheduleSellTimeStamp == kNoStart) return Localise("ID_WebShopActiveTimeNotice", DateOf(scheduleOffTimeStamp));
  return Labelled(Localise("ID_ActivityTime"), DatesOf(scheduleSellTimeStamp, scheduleOffTimeStamp));
}

static std::string WeekDay(int day) {
  // Days outside 1 to 7 give an empty text instead of a key that doesn't exist.
  return day >= 1 && day <= 7 ? Localise(Format("ID_yunying_xingqi_{0}", day)) : "";
}

// ReadLimits stores the service's numbers unchanged and they are compared with these names, so the
// values must stay as they are.
enum { ForEver = 1, EachCycle, WholeServer };   // limitSellType
enum { Days = 1, Weekly, Monthly, OneSpan };    // sellCycleType
bool webShopGoodsUnit::IsOfOneSpan() const { return limitSellType == EachCycle && sellCycleType == OneSpan; }
bool webShopGoodsUnit::ComesBack() const { return limitSellType == EachCycle && sellCycleType != OneSpan; }
std::string webShopGoodsUnit::GetLimitSellStr() const {
  const int left = cycleRemainBuyCount, all = cycleBuyTotalCount;
  const bool isAbroad = VeridaSDKTypeDefine::IsVerIdaSDK();
  // Adding 100 and cutting off the first digit pads the minute to two digits: 5 becomes 105, then
  // "05".
  const std::string days = Format("[ffae00]{0}[-]", sellCycleDay), minute = ToText(100 + sellCycleTimeMinute).substr(1);
  if (limitSellType == WholeServer) return Localise("ID_WebShopLimitallServer", left, all);
  if (limitSellType == ForEver) return Localise("ID_WebShopLimitLongTime", left, all);
  if (limitSellType != EachCycle) return "";
  switch (sellCycleType) {
    case Days:
      // A cycle of one day has its own text, which needs no number of days and names the hour in
      // every edition.
      if (sellCycleDay == 1) return Localise("ID_WebShopLimitDaily", left, all, sellCycleTimeHour, minute);
      return isAbroad ? Localise("ID_WebShopLimitDaySea", left, all, days)
                      : Localise("ID_WebShopLimitDay", left, all, days, sellCycleTimeHour, minute);
    case Weekly:
      return isAbroad ? Localise("ID_WebShopLimitWeekSea", left, all)
                      : Localise("ID_WebShopLimitWeek", left, all, WeekDay(sellCycleWeekNo), sellCycleTimeHour, minute);
    case Monthly:
      return isAbroad ? Localise("ID_WebShopLimitMonthSea", left, all)
                      : Localise("ID_WebShopLimitMonth", left, all, sellCycleMonthDay, sellCycleTimeHour, minute);
    // Nothing is refilled within a single span, so it reads like a limit that lasts for good.
    case OneSpan: return Localise("ID_WebShopLimitLongTime", left, all);
    default: return "";
  }
}
