// Answers what is on.
#include "data/global/activities/activity_entries.h"

#include "core/text/server_time.h"
#include "data/global/activities/jackpots.h"
#include "data/global/activities/seven_days.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_RECHARGE_LOGIN.h"
#include "messages/PROTO_ROLE.h"
#include "tables/StdLuckyShootingActivity.h"
using namespace PROTO_ACTIVITY;

// Looks up the server's activities and decides which of them are on for this player. The lookups
// of Activities scan the entries by type, id or TypeEx, and the free functions compare the times
// of what they find with the server's clock. Some of these look at the first entry of a type only,
// others at all of them. They also differ in whether the first and last moment count, and in
// whether status, rank and VIP level matter, so one can't simply replace another.
Ref<TActivity> Activities::GetActivityEntryByIndex(int index) const { return ValueAt(mActivityEntry, index); }

static List<Ref<TActivity>> EntriesWhere(const Activities& activities, auto keep) {
  return Where(activities.GetAllActivityList(), [&](auto& entry) { return keep(*entry); });
}
static Ref<TActivity> FirstOf(const List<Ref<TActivity>>& entries) { return entries.empty() ? nullptr : entries[0]; }

// The order of this list is that of the dictionary, and it decides which entry counts as the first
// in the lookups below.
List<Ref<TActivity>> Activities::GetAllActivityList() const {
  List<Ref<TActivity>> all;
  for (const auto& [place, entry] : mActivityEntry) all.push_back(entry);
  return all;
}
// The dictionary's key is the place in the server's list, not the activity's id, hence the search.
Ref<TActivity> Activities::GetActivityEntryByActivityId(int id) const {
  return FindBy(GetAllActivityList(), &TActivity::id, id);
}
List<Ref<TActivity>> Activities::GetActivityByActivityTypeList(int type) const {
  return EntriesWhere(*this, [=](auto& entry) { return int(entry.type) == type; });
}
Ref<TActivity> Activities::GetActivityByActivityType(int type) const {
  return FirstOf(GetActivityByActivityTypeList(type));
}
Ref<TActivity> Activities::GetActivityByActivityTypeAndId(int type, int id) const {
  return FindBy(GetActivityByActivityTypeList(type), &TActivity::id, id);
}
Ref<TActivity> Activities::GetActivityByActivityTypeAndTypeEx(int type, int typeEx) const {
  return FindBy(GetActivityByActivityTypeList(type), &TActivity::TypeEx, typeEx);
}
// Should two entries share an id, the later one replaces the earlier.
Dict<std::uint32_t, Ref<TActivity>> Activities::GetCarnivalInvationTActivity() const {
  Dict<std::uint32_t, Ref<TActivity>> carnivals;
  for (const auto& entry : GetActivityByActivityTypeList(ID_Temp1)) carnivals[entry->id] = entry;
  return carnivals;
}

void Activities::SetRechargeLoginInfo(const PROTO_RECHARGE_LOGIN::TSM_RECHARGE_LOGIN_INFO& msg) {
  LoginRechargeInfo = msg;
}
void Activities::UpdateRechargeLoginInfo(const Ref<PROTO_RECHARGE_LOGIN::TRewardStatus>& day) {
  // An update that comes before the full info is dropped, as there is no list to put it into.
  if (LoginRechargeInfo)
    PutBy(LoginRechargeInfo->RewardStatus, day, &PROTO_RECHARGE_LOGIN::TRewardStatus::RechargeLoginStdID);
}

// Prompt holds function ids split by semicolons: "12;40" closes 12 and 40. Pieces that are not
// numbers are skipped. Times and status are not looked at, so being listed is enough.
bool GlobalDatas::IsServerCloseFunction(int functionId) {
  for (const auto& entry : Datas<Activities>().GetActivityByActivityTypeList(ID_FunctionCloseList))
    for (const std::string& piece : Split(entry->Prompt.Get(), ";"))
      if (int closed = 0; TryParse(piece, closed) && closed == functionId) return true;
  return false;
}

bool GlobalDatas::IsActivityOpen(const TActivity& activity) {
  // One reading of the clock serves both comparisons. Both ends of the show time count here.
  const std::int64_t now = CurServerTime();
  return activity.ShowStartTime <= now && now <= activity.ShowStopTime && activity.Status == EActivityStatus_Open &&
         Datas<Player>().MilitaryRank() >= int(activity.NeedLevel) &&
         Datas<Player>().PlayerVIPLevel >= int(activity.NeedVipLv);
}
static bool AnyOfType(int type, auto isOpen) {
  const auto entries = Datas<Activities>().GetActivityByActivityTypeList(type);
  // Without entries of the type this is false.
  return std::any_of(entries.begin(), entries.end(), [&](auto& entry) { return isOpen(*entry); });
}
bool GlobalDatas::IsActivityOpen(int type) {
  return AnyOfType(type, [](const TActivity& entry) { return IsActivityOpen(entry); });
}

// Strictly between; false without an entry.
static bool IsBetween(const Ref<TActivity>& entry, std::uint32_t TActivity::* from, std::uint32_t TActivity::* to) {
  // The entry is checked before the member pointers, which pick the two times to compare, are
  // applied to it.
  return entry && (*entry).*from < CurServerTime() && CurServerTime() < (*entry).*to;
}
static bool IsShown(const Ref<TActivity>& entry) {
  return IsBetween(entry, &TActivity::ShowStartTime, &TActivity::ShowStopTime);
}
static Ref<TActivity> FirstOfType(int type) { return Datas<Activities>().GetActivityByActivityType(type); }

bool GlobalDatas::GetCampFightOpen() { return IsShown(FirstOfType(ID_CampFight)); }
bool GlobalDatas::GetCampFightInActiveState() {
  return IsBetween(FirstOfType(ID_CampFight), &TActivity::StartTime, &TActivity::StopTime);
}
// Begins after StopTime, where the active state ends. With a StopTime of 1000 neither state holds
// at 1000 itself, and this one starts at 1001.
bool GlobalDatas::GetCampFightInExchangeState() {
  return IsBetween(FirstOfType(ID_CampFight), &TActivity::StopTime, &TActivity::ShowStopTime);
}
bool GlobalDatas::GetCarnivalOpen() { return IsShown(FirstOfType(ID_Carnival)); }
bool GlobalDatas::GetCarnivalInvationOpen() { return IsShown(FirstOfType(ID_Temp1)); }
bool GlobalDatas::GetRegressionOpen() {
  const auto& days = Datas<SevenDays>();
  // The id picks the player's own entry, since another of the same type may be listed before it.
  return days.mIsRegression &&
         IsShown(Datas<Activities>().GetActivityByActivityTypeAndId(ID_Regression, days.mRegressionActivityId));
}

static bool IsRunning(const TActivity& entry) {
  // The start counts and the stop doesn't: from 100 to 200 it runs at 100 but no longer at 200.
  // Status, rank and VIP level play no part.
  return entry.StartTime <= CurServerTime() && CurServerTime() < entry.StopTime;
}
bool GlobalDatas::GetJiangChiOpen() {
  const auto& jackpots = Datas<JackPots>().JackPotActivityList;
  // Only the first jackpot decides. The list is checked for being empty before its first id is
  // read.
  const auto entry = jackpots.empty() ? nullptr : Datas<Activities>().GetActivityEntryByActivityId(jackpots[0]);
  return entry && IsRunning(*entry);
}
bool GlobalDatas::GetChainPackOpen() { return AnyOfType(ID_ChainPack, IsRunning); }
bool GlobalDatas::GetYaoJiangOpen() {
  const auto role = Datas<Player>().PlayerInfo;
  // Each entry has its own row, found by its id, with the least VIP level and role level. Without
  // the row or the player's role the entry doesn't count.
  return AnyOfType(ID_YaoJiang, [&](const TActivity& entry) {
    const auto row = GetMetaData<StdLuckyShootingActivity>(entry.id);
    return row && role && Datas<Player>().PlayerVIPLevel >= row->showvipswitch &&
           int(role->Level) >= row->showLevelSwitch && IsRunning(entry);
  });
}

// Both ends count.
bool IsInShowTime(const Ref<PROTO_ACTIVITY::TActivity>& activity) {
  return activity && activity->ShowStartTime <= CurServerTime() && CurServerTime() <= activity->ShowStopTime;
}
// Asks only the first entry of the type: a later one that is in its show time doesn't help.
// IsActivityOpen with a type looks at all of them.
bool IsInShowTime(int type) { return IsInShowTime(Datas<Activities>().GetActivityByActivityType(type)); }
