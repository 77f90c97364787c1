// Which of the lobby's buttons are due.
#include <ranges>

#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "core/switches.h"
#include "core/text/calendar.h"
#include "core/text/dates.h"
#include "core/text/durations.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/period.h"
#include "data/global/activities/seven_days.h"
#include "data/global/activities/sign_in.h"
#include "data/global/battle/diamond_battle.h"
#include "data/global/carnival/carnival.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/guides/handbook.h"
#include "data/global/guild/bosses.h"
#include "data/global/guild/guild.h"
#include "data/global/items/storage.h"
#include "data/global/matches/team.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/player/server_time.h"
#include "data/global/port/port_buildings.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/exchange.h"
#include "data/global/shops/gift_tabs.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/web_shop.h"
#include "data/global/worldmap/escorts.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "lobby/entry_rules.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "tables/StdCapsule.h"
#include "tables/StdDailyrecharge.h"
#include "tables/StdDiamondBattle.h"
#include "tables/StdFestivalPVEParam.h"
#include "tables/StdFirstRechargeParam.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdGlobalPVE.h"
#include "tables/StdGroupOpenTimes.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdNew7DayInstall.h"
#include "tables/StdPeriod.h"
#include "tables/StdPeriodActivity.h"
#include "tables/StdRoomMatchMode.h"
#include "tables/StdSLGEscortParam.h"
using FunctionPreviewHelper::GetIsFunctionUnlock, FunctionPreviewHelper::GetIsFunctionVisible;

// Both ends count.
static bool IsInShowTime(const Ref<PROTO_ACTIVITY::TActivity>& activity) {
  // The null test comes first, so a lookup that found nothing can be passed straight in and simply
  // counts as not shown.
  return activity && activity->ShowStartTime <= CurServerTime() && CurServerTime() <= activity->ShowStopTime;
}
// Finds the activity by its type and leaves the times to the overload above.
bool IsInShowTime(int type) { return IsInShowTime(Datas<Activities>().GetActivityByActivityType(type)); }

// Due while the clock lies between the two times of row 1; without that row there is no offer.
bool IsDailyRechargeDue() {
  const auto offer = GetMetaData<StdDailyrecharge>(1);
  return offer && GameUtil::TheTimeSpan(-1, offer->starttime, offer->Endtime, CurServerTime());
}

// The button goes for good reasons of state, not time: it needs the first chapter unlocked, and it
// leaves once the final reward has been taken or while a manual period is open.
bool IsHandBookDue() {
  const auto& book = Datas<Handbook>();
  return book.IsManualChapterUnlock(1) && !CheckManualPeriodOpen() && !book.IsManualFianlRewardRecived();
}

// Gives the id of the first group whose activity is running, or 0 for none, so callers can use the
// result both as an id and as a yes or no.
std::uint32_t OnlyCarnivalGroup() {
  const auto activities = Datas<Activities>().GetCarnivalInvationTActivity();
  // Read once, so that all groups are measured against the same moment.
  const std::int64_t now = CurServerTime();
  for (auto [id, group] : GetMetaDataMap<StdInvitationGroup>()) {
    const auto* activity = activities.TryGet(std::uint32_t(group->ActivityID));
    // Both ends are excluded here, unlike in IsInShowTime: from 100 to 200, only 101 to 199 count.
    // A group whose activity isn't in the map is passed over.
    if (activity && (*activity)->ShowStartTime < now && now < (*activity)->ShowStopTime) return std::uint32_t(id);
  }
  return 0;
}
bool IsCarnivalDue() {
  // A global variable chooses the source: nonzero goes by the tables and activity times, zero by
  // the invitations held in the Carnival data.
  if (GameUtil::GetStdGlobalVariablesInt(172) != 0) return OnlyCarnivalGroup() != 0;
  const auto invitations = Datas<Carnival>().GetCarnivalInviationInfo();
  return invitations && !invitations->InvitationGroups.empty();
}

// Due while at least one day still has the status NotGet. No reward info, or an empty list of
// days, means not due.
bool IsThreeDayRewardDue() {
  const auto since = GetMetaData<StdFirstRechargeParam>(3);   // only for roles made since then
  const auto role = Datas<Player>().PlayerInfo;
  // With a Param of 1000, a role made at 999 is refused and one made at 1000 goes on. If the row
  // or the role is missing, this check is skipped.
  if (since && role && int(role->CreateTime) < since->Param) return false;
  const auto rewards = Datas<FirstRecharge>().ReceiveThreeDayRewardInfo;
  return rewards && std::ranges::any_of(rewards->GetInfo, [](auto& day) {
           return day->Status == PROTO_FIRST_RECHARGE::EmAwardStatus_NotGet;
         });
}

bool IsDiamondBattleDue() {
  const auto role = Datas<Player>().PlayerInfo;
  const auto mode = GetMetaData<StdRoomMatchMode>(2);
  // Without a role nobody is high enough; without the mode's row every level is.
  const bool isHighEnough = role && (!mode || int(role->Level) >= mode->min_level);
  // The last operand is a battle's id used as a condition: 0 means that none is open.
  return isHighEnough && GetIsFunctionUnlock(FunctionPreviewHelper::DiamondBattle) && GetDiamondBattleCurOpenedId();
}

bool IsNewExchangeDue() {
  const auto activity = GetNewExchangeActivity();
  // An open audit hides the exchange even while its activity runs.
  return activity && !AuditIsOpen() && IsActivityOpen(*activity);
}

bool IsAdviserDue() {
  const auto adviser = GetMetaData<StdFunctionUnlock>(FunctionPreviewHelper::BtnAdviser);
  // Reads the row itself instead of asking GetIsFunctionUnlock. isOpen must be exactly 1, and a
  // rank equal to unlockLevel is enough.
  return adviser && adviser->isOpen == 1 && Datas<Player>().MilitaryRank() >= adviser->unlockLevel;
}

bool IsBattleLabDue() {
  // Two features share this button, so either of them keeps it in the lobby.
  return GetIsFunctionVisible(FunctionPreviewHelper::BattleLabMain) ||
         GetIsFunctionVisible(FunctionPreviewHelper::SupportOfficer);
}

bool IsHomePortDue() { return Datas<PortBuildings>().NavalBuildDataDic.Count() > 0; }

bool IsWorldBossDue() {
  const auto times = Datas<WorldBoss>().WorldBossTimeInfo;
  const std::int64_t now = CurServerTime();
  // One running window is enough, and both its ends count: from 10 to 20, the boss is due at 10
  // and at 20.
  return times && std::ranges::any_of(times->worldbosstimeinfo, [=](auto& time) {
           return time->begin_time <= now && now <= time->batting_end_time;
         });
}

bool IsFestivalBattleDue() {
  const auto festival = GetMetaData<StdFestivalPVEParam>(1);
  const std::int64_t now = CurServerTime();
  // The table keeps these times as text, so they are parsed before they are compared; both ends
  // are excluded.
  return festival && ParseOrZero<std::int64_t>(festival->StartTime) < now &&
         now < ParseOrZero<std::int64_t>(festival->EndTime);
}

static bool HasCapsuleMachine() {
  // Only whether a row was found matters here, not which machine it is.
  return bool(FirstRow<StdCapsule>([](const StdCapsule& machine) { return IsGachaMachineOpen(machine.ActivityID); }));
}
bool IsPlayerDrawDue() {
  using namespace FunctionPreviewHelper;
  // Three draws share the button. Each needs its own opening and its own feature together: an open
  // machine whose feature is hidden doesn't count.
  return (HasCapsuleMachine() && GetIsFunctionVisible(GachaMachine)) ||
         (GetJiangChiOpen() && GetIsFunctionVisible(JiangChi)) || (GetYaoJiangOpen() && GetIsFunctionVisible(YaoJiang));
}

bool IsNavigationDue() {
  constexpr int kNavigation = 90000;
  // Looked up by activity id rather than by type, hence the overload that takes the activity
  // itself.
  return IsInShowTime(Datas<Activities>().GetActivityEntryByActivityId(kNavigation)) && !AuditIsOpen();
}

bool IsGuildInvitationDue() {
  const auto invitations = Datas<GuildInvitations>().FleetRecruitInviteList;
  // Invitations matter only to a player without a guild; joining one removes the button even if
  // the list still has entries.
  return !Datas<Guild>().GuildInfo && invitations && !invitations->FleetList.empty();
}

bool IsThe8DayDue() { return !Datas<SignIn>().The8dayIsAllDone(); }
bool IsCastingDue() { return IsInShowTime(PROTO_ACTIVITY::ID_CastingShip); }
bool IsWebShopDue() { return Datas<WebShop>().IsOpenWebshopFunc(WebShopMain); }
// A plain function, so that the table of buttons can point to it as a rule.
bool IsNoReview() { return !gSwitches.IsReView; }

bool IsPeriodDue() {
  const auto record = Datas<PeriodActivity>().GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  // A missing record gives an empty row, which the next step passes on in the same way.
  const auto period = record ? GetMetaData<StdPeriod>(int(record->stdid)) : Row<StdPeriod>();
  const auto limits =
      period ? FirstRow(&StdPeriodActivity::PeriodGroupID, period->periodGroupID) : Row<StdPeriodActivity>();
  // limits can only be set when both record and period were found, so testing it first covers the
  // read of record->isend as well.
  return limits && !record->isend && Datas<Player>().MilitaryRank() >= limits->rank &&
         Datas<Player>().PlayerVIPLevel >= limits->viplv && GetPeriodActivityOpen();
}

std::string PlayButtonTip() {
  constexpr int kGreatBattle = 1, kSunday = 7;   // Type; weekdays begin with 0 for Sunday, which may be 7 too
  const int today = LocalTime(CurServerTime()).DayOfWeek();
  const auto times = FirstRow<StdGroupOpenTimes>([=](const StdGroupOpenTimes& row) {
    // On a Sunday (today is 0), rows with Week 0 and Week 7 both match; on a Wednesday (3), only
    // Week 3 does.
    return row.Type == kGreatBattle && (row.Week == today || (row.Week == kSunday && today == 0));
  });
  // Passes today rather than the row's Week, since the row may say 7 where the clock says 0.
  const bool isOn = times && GameUtil::TheTimeSpan(today, times->ShowOpentime, times->ShowClose, CurServerTime());
  return isOn ? ToText(times->Describe3) : "";
}

static bool IsOneOfFirstDays(std::uint32_t createTime) {
  constexpr int kSince = 4, kSeconds = 5;   // in StdNew7DayInstall
  const auto since = GetMetaData<StdNew7DayInstall>(kSince), seconds = GetMetaData<StdNew7DayInstall>(kSeconds);
  // With values of 1000 and 600, a role made at 1200 is a newcomer until just before 1800, and one
  // made at 999 never is. The sum is widened to 64 bits first, so it can't wrap.
  return since && seconds && int(createTime) >= since->Value &&
         CurServerTime() < std::int64_t(createTime) + seconds->Value;
}
bool IsNewcomer() {
  const auto role = Datas<Player>().PlayerInfo;
  return role && IsOneOfFirstDays(role->CreateTime);
}
bool IsFirstWeekDue() {
  constexpr std::uint32_t kLastDay = 15;   // a second week follows the first
  const std::uint32_t day = Datas<SevenDays>().The7DayActivityDayTime;
  // Day 0 is outside, days 1 to 15 are inside; FirstWeekName changes the caption from day 8.
  return day >= 1 && day <= kLastDay;
}

bool IsTaskChainDue() {
  // A single unfinished task keeps the chain in the lobby; with no tasks at all it isn't due.
  for (const auto& [id, task] : Datas<NoviceGuidance>().MainlineGuidance)
    if (task->status < 2) return true;   // runs, or its reward waits
  return false;
}

bool IsLimitTimeGiftDue() {
  return std::ranges::any_of(GetAllPrimaryStd_ALLGift_Classify(), IsGiftTabOpen);
}

// The older of the two seasons has its own screen; without any, the battle itself has days.
bool IsPeakBattleDue() {
  using namespace FunctionPreviewHelper;
  // This case is settled here either way: while StarRoadNew is visible, the later ones aren't
  // tried.
  if (GetIsFunctionVisible(StarRoadNew))
    return GetIsFunctionVisible(PeaksBattleOld) && GetIsFunctionUnlock(PeaksBattleOld);
  // Both must be visible for the lock to decide; otherwise the activity's own show time does.
  if (GetIsFunctionVisible(StarRoadOld) && GetIsFunctionVisible(PeaksBattle)) return GetIsFunctionUnlock(PeaksBattle);
  return IsInShowTime(PROTO_ACTIVITY::ID_BattlePeaks) && GetIsFunctionVisible(DianFengZhiZhan);
}
bool IsCupSeasonDue() {
  using namespace FunctionPreviewHelper;
  // Either season is enough, but the review switch hides both.
  return IsNoReview() && (GetIsFunctionVisible(StarRoadNew) || GetIsFunctionVisible(PeaksBattle));
}

bool IsEscorting() {
  return AnyOf(Datas<Escorts>().EscrotIngList,
               [](auto& escort) { return escort->Status == PROTO_SOCIAL_SLG_ESCORT::EEscorting; });
}
bool IsEscortTime() {
  const auto rules = GetMetaData<StdSLGEscortParam>(1);
  const auto today = Datas<Escorts>().EscortInfo;
  if (!rules || !today) return false;
  const auto isNow = [](const auto& open, const auto& close) {
    // A window with either end left empty is off, and its text never reaches TheTimeSpan.
    return !open.empty() && !close.empty() && GameUtil::TheTimeSpan(-1, open, close, CurServerTime());
  };
  // Needs one of the two windows open and both counts below their limits: with 3 escorts allowed
  // and 3 made, it is over even if plunders are left.
  return (isNow(rules->DailyOpenTimes1, rules->DailyCloseTimes1) ||
          isNow(rules->DailyOpenTimes2, rules->DailyCloseTimes2)) &&
         int(today->EscortNumToday) < rules->DailyEscortTimes && int(today->PlunderNumToday) < rules->DailyPlunderTimes;
}

static int SuddenBattleItem() {   // 0: the player has none
  constexpr int kSudden = 8;      // PVEType
  // Takes the first battle whose opening item the player holds at least once; further matches are
  // ignored.
  const auto battle = FirstRow<StdGlobalPVE>([](const StdGlobalPVE& row) {
    return row.PVEType == kSudden && Datas<Storage>().IsItemCountEnough(std::uint32_t(row.OpenItemId), 1);
  });
  return battle ? battle->OpenItemId : 0;
}
bool IsSuddenBattleDue() { return SuddenBattleItem() > 0; }

// Time that has run out gives an empty text, which takes the timer off the button instead of
// showing zero or less.
static std::string Clock(std::int64_t seconds) { return seconds > 0 ? GameUtil::FormatTimerStringClock(seconds) : ""; }
std::string SuddenBattleTime() {
  const auto item = Datas<Storage>().GetStuffCountByStdStdID(std::uint32_t(SuddenBattleItem()));
  // An item without a DueTime has no countdown.
  return item && item->DueTime ? Clock(std::int64_t(GameUtil::RealtimeDelayTimer(float(item->DueTime)))) : "";
}
std::string WeekCardTime() {
  constexpr int kShowsTime = 26;   // in StdFunctionSwitch
  const auto card = Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId_Week);
  // The countdown belongs to the offer, so it goes as soon as the card has something remaining.
  const bool isOffer = card && card->Remain == 0 && GameUtil::IsFunctionActive(kShowsTime);
  // Widened before subtracting: a LimitTime of 100 at 130 gives -30, which Clock turns into an
  // empty text, rather than a huge unsigned number.
  return isOffer ? Clock(std::int64_t(card->LimitTime) - CurServerTime()) : "";
}
std::string LimitTimeGiftTime() {
  const auto& gifts = Datas<LimitTimeGifts>().GiftInfo;
  // Goes by the gift at the front, the same one that ForgetEndedGifts looks at.
  return gifts.empty() ? "" : Clock(std::int64_t(gifts[0]->EndTime) - CurServerTime());
}
void ForgetEndedGifts() {
  auto& gifts = Datas<LimitTimeGifts>();
  // Works from the front and stops at the first gift still running. Each round relies on
  // RemoveTGiftInfo taking the front entry out, since nothing else moves the loop on.
  while (!gifts.GiftInfo.empty() && gifts.GiftInfo[0]->EndTime <= CurServerTime())
    gifts.RemoveTGiftInfo(gifts.GiftInfo[0]->GiftID);
}

std::string FirstWeekName() {
  // Day 7 still has the first caption, day 8 the second.
  return Localise(Datas<SevenDays>().The7DayActivityDayTime < 8 ? "ID_KuangHuanText" : "ID_KuangHuan14Text");
}
std::string DiamondBattleName() {
  const auto battle = GetMetaData<StdDiamondBattle>(int(GetDiamondBattleCurOpenedId()));
  return battle ? ToText(battle->Title) : "";
}
std::string StarMapName() {
  const auto feature = GetMetaData<StdFunctionUnlock>(FunctionPreviewHelper::StarMap, false);
  // The table's name comes first; the fixed caption stands in when the row is missing.
  return feature ? ToText(feature->funcName) : Localise("ID_Pet_StarAtlasName");
}
std::string CupSeasonName() {
  return Localise(GetIsFunctionVisible(FunctionPreviewHelper::PeaksBattle) ? "ID_PeaksBattle_MatchTitle"
                                                                           : "ID_CupMatchSeason_MainBtnTxt");
}
std::string PlayButtonName() { return Localise(Datas<Team>().IsTheTeam ? "ID_main_TeamInfo" : "ID_Main_StartBattle"); }
std::string PeriodName() {
  // The same lookup as in IsPeriodDue, but without the limits on rank and VIP level, so a name
  // alone doesn't mean that the button is due.
  const auto record = Datas<PeriodActivity>().GetPeriodInfoById(std::uint32_t(PeriodActivityGroupType::NewPlayer));
  const auto period = record ? GetMetaData<StdPeriod>(int(record->stdid)) : Row<StdPeriod>();
  return period ? ToText(period->openButtonDes) : "";
}
