// Keeps the records of each event apart.
#include "handlers/activities/daily_events.h"

#include "data/global/activities/seven_days.h"
#include "handlers/activities/activities.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "net/codec/handlers.h"
#include "tables/StdTaskManage.h"
#include "tables/StdThe7dayActivityShop.h"
#include "tables/StdThe7dayProgressReward.h"
using namespace PROTO_THE7DAYACTIVITY;

// Events of seven days are kept in one map by their source number, and a record is made when a
// source is first mentioned. Tasks, points and days arrive for one event at a time, while
// purchases and chests arrive for all together and are sorted into their events by Store. Handlers
// that change something raise the same OnDailyEventUpdate, which doesn't say which event it was,
// so listeners must read the store again.
static auto& EventOf(std::uint32_t source) { return Datas<SevenDays>().events[source]; }

// They come for all events at once; an empty list says nothing.
template <class Record>
static void Store(const List<Ref<Record>>& records, List<Ref<Record>> SevenDays::Records::* list) {
  if (records.empty()) return;
  // The chosen list, purchases or chests, is emptied in all events before it is filled. If records
  // come for sources 3, 3 and 5, event 3 ends with two, event 5 with one, and an event 8 with
  // none. Without this step, records would double with each message.
  for (auto& [source, event] : Datas<SevenDays>().events) (event.*list).clear();
  for (const auto& record : records) (EventOf(record->src).*list).push_back(record);
  OnDailyEventUpdate();
}

inline namespace NetDataReceiver_Depot {
static void OnReceive7DayCreateRoleDayTime(const TSM_CREATE_ROLE_DAYTIME& msg) {
  // This message names no source, so its day belongs to the fixed FirstWeeks event.
  EventOf(SevenDays::FirstWeeks).day = msg.daytime;
  OnDailyEventUpdate();
}
static void OnReceive7DayBuyedInfo(const TSM_BUYED_INFO& msg) { Store(msg.records, &SevenDays::Records::purchases); }
static void OnReceive7DayProgressRewardList(const TSM_PROGRESSREWARDRECORD& msg) {
  Store(msg.records, &SevenDays::Records::chests);
}
static void OnReceive7DayTaskList(const TSM_TASKLIST& msg) {
  // Replaces the tasks of one event. Unlike in Store, an empty list counts here and clears them.
  EventOf(msg.src).tasks = msg.list;
  OnDailyEventUpdate();
}
static void OnReceive7DayActivityProgress(const TSM_ACTIVITYPROGRESS& msg) {
  EventOf(msg.src).points = msg.progress;
  OnDailyEventUpdate();
}
static void OnReceive7DayCarnivalNewInfo(const TSM_ACTIVITY_INFO& msg) {
  // Returning before the next line also keeps The7DayActivitySrcNew from pointing at either of
  // these two.
  if (msg.src == SevenDays::FirstWeeks || msg.src == SevenDays::Homecoming)
    return;   // these tell their days themselves
  Datas<SevenDays>().The7DayActivitySrcNew = msg.src;
  EventOf(msg.src).day = msg.daytime;
  OnDailyEventUpdate();
  // The list of activities is asked for again only if both source and day are set; a 0 in either
  // updates the store and no more.
  if (msg.src && msg.daytime) SendToServerHeadActivityList();
}
static void OnReceiveRegressionCarnivalInfo(const TSM_OLDPLAYERSRETURN_INFO& msg) {
  auto& days = Datas<SevenDays>();
  days.mIsRegression = msg.isreturn != 0;
  days.mRegressionActivityId = int(msg.returnactivityid);
  days.mRegeressionVip = int(msg.returnvip);
  days.mRegressionTime = msg.returntime;
  // The flags above are kept once for the player, but the day goes into the Homecoming event,
  // where it is read like that of the others.
  EventOf(SevenDays::Homecoming).day = msg.daytime;
  OnDailyEventUpdate();
}

void SendToServer7DayShopBuy(const StdThe7dayActivityShop& bargain) {
  Send(CM_SHOP_BUY, {.id = std::uint32_t(bargain.id)});
}
// Tasks and chests are claimed with the same message, and their ids come from different tables.
// The kind, 1 for a task and 2 for a chest, tells the server which is meant.
enum RewardKind : std::uint32_t { OfTask = 1, OfChest };
void SendToServer7DayTaskReward(const StdTaskManage& task) {
  Send(PROTO_THE7DAYACTIVITY::CM_TASK_REWARD, {.id = std::uint32_t(task.protoID), .opt = OfTask});
}
void SendToServer7DayProgressReward(const StdThe7dayProgressReward& chest) {
  Send(PROTO_THE7DAYACTIVITY::CM_TASK_REWARD, {.id = std::uint32_t(chest.id), .opt = OfChest});
}

const Handlers kDailyEvents{{SM_CREATE_ROLE_DAYTIME, OnReceive7DayCreateRoleDayTime},
                            {SM_BUYED_INFO, OnReceive7DayBuyedInfo},
                            {SM_TASKLIST, OnReceive7DayTaskList},
                            {SM_PROGRESSREWARDRECORD, OnReceive7DayProgressRewardList},
                            {SM_ACTIVITYPROGRESS, OnReceive7DayActivityProgress},
                            {SM_ACTIVITY_INFO, OnReceive7DayCarnivalNewInfo},
                            {SM_OLDPLAYERSRETURN_INFO, OnReceiveRegressionCarnivalInfo}};
}
