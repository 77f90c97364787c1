// Keeps the buildings of the home port and their works.
#include "handlers/port/port_buildings.h"

#include "core/doors/dialogs.h"
#include "core/doors/port.h"
#include "core/doors/toasts.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_messages.h"
#include "data/global/port/port_tasks.h"
#include "data/global/port/port_view.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/port/port_notices.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "net/codec/handlers.h"
#include "tables/StdNPBuildingFunction.h"
using namespace PROTO_NAVALPORTBUILDING;
using namespace PROTO_NAVALPORTROLE;
using Building = PROTO_NAVALPORTBUILDING::NPBuildingData;
using Work = PROTO_NAVALPORTBUILDING::NPWorkData;

// Mirrors the server's buildings, works, effects and queues in PortBuildings and PortWorks, and
// keeps the device's timed notices in step with the works. Handlers store first and notify
// afterwards, so listeners can read the new state at once. Full lists clear what was kept; add,
// update and delete messages touch one entry by its id. Answers about visits are mostly passed
// straight on to listeners, and the senders only ask, without changing any building or work.
inline namespace NetDataReceiver_Depot {
static void OnReceiveNavalPortBuildingInfo(const TSM_NP_BUILDING_INFO& msg) {
  auto& buildings = Datas<PortBuildings>().NavalBuildDataDic;
  // Cleared first, so that a building missing from the new list does not linger. Listeners are not
  // told of this list.
  buildings.Clear();
  Datas<MoneyBuildings>().Collecting.Clear();   // answers that were lost with the connection
  for (const Ref<Building>& building : msg.buildings) buildings[building->buildingid] = building;
}
static void OnReceiveNavalPortBuildingUpdate(const TSM_NP_BUILDING_UPDATE& msg) {
  const std::uint32_t id = msg.building->buildingid;
  // Must be read before the entry is overwritten, or the new skin would be compared with itself.
  // It is null for a building not known so far, and then no skin change is told.
  const Ref<Building> old = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(id);
  Datas<PortBuildings>().NavalBuildDataDic[id] = msg.building;
  SortAndScreenAllTaskList(BuildingTaskData::e_ZhiXianTask);   // some wait for its level
  if (old && old->skin != msg.building->skin) OnDelegateReceiveNavalPortBuildingSkinChange(id);
  OnDelegateReceiveNavalPortBuildingUpdate(id);
}
// Changes the stored building in place. For an unknown building there is no toast and no sorting
// of tasks, but the notification still goes out with the id.
static void OnReceiveNavalPortBuildingUnlock(const TSM_NP_BUILDING_UNLOCK& msg) {
  if (const auto building = Datas<PortBuildings>().GetNavalBuildingDataBybuildId(msg.buildingid)) {
    building->unlockstatus = 1;
    SortAndScreenAllTaskList(BuildingTaskData::e_ZhiXianTask);
    // A building without a row in the table is unlocked all the same, only without a toast.
    if (const auto row = GetMetaData<StdNPBuildingFunction>(int(msg.buildingid)))
      ShowToast(Localise("ID_NavalPort_Building_Unlock_Info", ToText(row->FunctionName)));
  }
  OnDelegateReceiveNavalPortBuildingUnlock(msg.buildingid);
}
static void OnReceiveNavalPortEffectList(const TSM_NP_EFFECT_LIST& msg) {
  Datas<PortBuildings>().NavalPortEffectList = msg.effacts;
  OnDelegateReceiveNavalPortEffectList();
}
static void OnReceiveNavalPortRoleEffectList() {}   // the effects themselves follow
static void OnReceiveNavalPortWorkRewardBufferList(const TSM_NP_REWARDBUFF_LIST& msg) {
  Datas<PortBuildings>().SetNavalPortBufferList(msg.buffs);
}
// Unlike the full list above, a single added reward notifies listeners.
static void OnReceiveNavalPortWorkRewardBufferAdd(const TSM_NP_REWARDBUFF_ADD& msg) {
  Datas<PortBuildings>().AddNavalPortBuffer(msg.buff);
  OnDelegateReceiveNavalPortWorkRewardBufferAdd();
}

// Works: the next level, science, or something that is made
using OfBuilding = Notification<std::uint32_t>;
// The caller passes the pair for the start or the end of a work, and the work's type picks one of
// them. Works of other types fire neither; their listeners depend on OnPortWorksChanged.
static void Tell(const Work& work, const OfBuilding& level, const OfBuilding& science) {
  if (work.worktype == WorkType_01) level(work.buildingid);
  if (work.worktype == WorkType_02) science(work.buildingid);
}
static void TellLater(const Work& work) {   // when it will be over
  // Removed even if no new one follows, so a work that was sped up and is already due leaves no
  // notice with its old time. The key is building and type, not the work's id.
  RemovePushMessage(int(work.buildingid), int(work.worktype));
  if (const WorkClock clock(work); !clock.IsDue()) PushMessage(int(work.buildingid), int(work.worktype), clock.Left());
}
// The full list fires OnPortWorksListed before OnPortWorksChanged, so listeners can drop claims
// that got no answer before they look at the works again. Both come after the loop, when the
// dictionary is complete.
static void OnReceiveNavalPortWorkInfo(const TSM_NP_WORK_INFO& msg) {
  auto& works = Datas<PortWorks>().NavalWrokDic;
  works.Clear();
  for (const Ref<Work>& work : msg.works) {
    works[work->workid] = work;
    TellLater(*work);
  }
  OnPortWorksListed();
  OnPortWorksChanged();   // after a lost line, some may have ended meanwhile
}
// The work is stored before anyone is told, so a listener to the start of a level or science work
// already finds it in PortWorks.
static void OnReceiveNavalPortWorkAdd(const TSM_NP_WORK_ADD& msg) {
  Datas<PortWorks>().NavalWrokDic[msg.work->workid] = msg.work;
  TellLater(*msg.work);
  OnPortWorksChanged();
  Tell(*msg.work, OnDelegateReceiveNavalPortStartLevelUp, OnDelegateReceiveNavalPortStartScienceUp);
}
// Replaces the whole work under its id and sets its notice anew, since the time left may have
// changed. Start and end are not told here, only the update and the general change.
static void OnReceiveNavalPortWorkUpdate(const TSM_NP_WORK_UPDATE& msg) {
  Datas<PortWorks>().NavalWrokDic[msg.work->workid] = msg.work;
  TellLater(*msg.work);
  OnDelegateReceiveNavalPortWorkUpdate(msg.work);
  OnPortWorksChanged();
}
static void OnReceiveNavalPortWorkDel(const TSM_NP_WORK_DEL& msg) {
  // Fetched before the removal, because its building and type are still needed for the notice and
  // the notifications, and listeners receive the work itself. A work that is not known ends here
  // in silence.
  const Ref<Work> work = Datas<PortWorks>().GetNavalWorkInfoByWorkId(ToText(msg.workid));
  if (!work) return;
  Datas<PortWorks>().NavalWrokDic.Remove(ToText(msg.workid));
  RemovePushMessage(int(work->buildingid), int(work->worktype));
  Tell(*work, OnDelegateReceiveNavalPortEndLevelUp, OnDelegateReceiveNavalPortEndScienceUp);
  OnDelegateReceiveNavalPortWorkDel(work);
  OnPortWorksChanged();
}
static void OnReceiveNavalPortWorkQueneInfo(const TSM_NP_WORKQUEUE_INFO& msg) {
  Datas<PortWorks>().workQuenuInfo = msg;
  OnDelegateReceiveNavalPortWorkQueneList();
}
// The server answers with a price first, and only the OK button sends the unlock request. Cancel
// sends nothing.
static void OnReceiveNavalPortWorkQueneUnlock(const TSM_NP_WORKQUEUE_UNLOCK& msg) {
  // Copied out because the button runs long after this handler has returned, when a reference to
  // the message would no longer hold.
  const std::uint32_t queue = msg.queueindex;
  ShowNavalPortDialog(DialogData(
      Localise("ID_Navalport_QueueFull_Ask_Info", msg.goldnum), Localise("ID_OK"),
      [queue] { SendToServerNavalPortWorkQueueUnlock(queue); }, Localise("ID_Cancel")));
}
static void OnReceiveNavalPortBuildingError(const TSM_NP_BUILDING_ERROR& msg) { ShowErrorMsg(msg.error); }

// Visits
static void OnReceiveNavalPortRoleInfo(const TSM_NP_NAVALPORT_INFO& msg) { OnDelegateReceiveNavalPortRoleInfo(msg); }
// Passed on without being kept. Listeners get a reference to the message and must copy what they
// want to use later.
static void OnReceiveNavalPortRequestAccelerate(const TSM_NP_REQUEST_ACCELERATE& msg) {
  OnDelegateReceiveNavalRequestAccelerate(msg);
}
static void OnReceiveNavalPortRequestFriendSurvey(const TSM_NP_REQUEST_FRIENDSURVEY& msg) {
  OnDelegateReceiveNavalRequestFriendBuffer(msg);
}
// Likes are kept in PortMessages, beside the news of the port, and not with the buildings.
static void OnReceiveNavalPortWorkLikeCount(const TSM_NP_WORKLIKE_COUNT& msg) {
  Datas<PortMessages>().WorkLikeCount = msg.worklikescount;
  OnDelegateReceiveNavalWorkLikeCount();
}
static void OnReceiveNavalPortWorkLikeInfo(const TSM_NP_WORKLIKE_INFO& msg) {
  Datas<PortMessages>().WorkLikeInfo = msg;
  OnDelegateReceiveNavalWorkLikeInfo();
}
// The toast is for success only, but listeners hear of the result either way and must look at
// is_success themselves.
static void OnReceiveNavalPortWorkLikeResult(const TSM_NP_WORKLIKE_RESULT& msg) {
  if (msg.is_success) ShowToast(Localise("ID_NavalPort_LikeFriend_Success_Info"));
  OnDelegateReceiveNavalWorkLikeResult(msg);
}
static void OnReceiveNavalPortRoleError(const TSM_NP_ROLE_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerNavalPortBuildingLevelUp(std::uint32_t building) {
  Send(CM_NP_BUILDING_LEVELUP, {.buildingid = building});
}
void SendToServerNavalPortScienceLevelUp(std::uint32_t building) {
  Send(CM_NP_SCIENCE_LEVELUP, {.buildingid = building});
}
void SendToServerNavalPortWorkQueueUnlock(std::uint32_t queue) { Send(CM_NP_WORKQUEUE_UNLOCK, {.queueindex = queue}); }
void SendToServerNavalPortRoleRequestAccelerate(const std::string& work) {
  Send(CM_NP_REQUEST_ACCELERATE, {.workid = work});
}
void SendToServerNavalPortRoleGoldAccelerate(const std::string& work) { Send(CM_NP_GOLD_ACCELERATE, {.workid = work}); }
// Item and count are converted to unsigned, so they must not be negative: a count of -1 would go
// out as 4294967295.
void SendToServerNavalPortRoleItemAccelerate(const std::string& work, int item, int count) {
  Send(CM_NP_ITEM_ACCELERATE, {.workid = work, .itemid = std::uint32_t(item), .itemnum = std::uint32_t(count)});
}
void SendToServerNavalPortRoleCheckInfo(const std::string& role, bool isFriend) {
  // Set before the request, as the handler of the answer passes the message on without this flag.
  // There is one flag for all visits, so the latest call decides what listeners read.
  sPlayerToFriend = isFriend;
  SendAndWait(CM_NP_NAVALPORT_SEE, {.roleid = role});
}
void SendToServerNavalPortRoleWorkLike(const std::string& role, const std::string& work) {
  Send(CM_NP_WORK_LIKES, {.roleid = role, .workid = work});
}
void SendToServerNavalPortRequestFriendBuffer(const std::string& role) {
  Send(CM_NP_REQUEST_FRIENDSURVEY, {.friendid = role});
}

// HideWaiting stands only at the port's info and the role error, the two answers that can end the
// wait begun by SendToServerNavalPortRoleCheckInfo. Another request sent with SendAndWait needs it
// at its own answers too.
const Handlers kPortBuildings{
    {SM_NP_NAVALPORT_INFO, OnReceiveNavalPortRoleInfo, HideWaiting},
    {SM_NP_REQUEST_ACCELERATE, OnReceiveNavalPortRequestAccelerate},
    {SM_NP_REQUEST_FRIENDSURVEY, OnReceiveNavalPortRequestFriendSurvey},
    {SM_NP_WORKLIKE_COUNT, OnReceiveNavalPortWorkLikeCount},
    {SM_NP_WORKLIKE_INFO, OnReceiveNavalPortWorkLikeInfo},
    {SM_NP_WORKLIKE_RESULT, OnReceiveNavalPortWorkLikeResult},
    {SM_NP_ROLE_ERROR, OnReceiveNavalPortRoleError, HideWaiting},
    {SM_NP_BUILDING_INFO, OnReceiveNavalPortBuildingInfo},
    {SM_NP_BUILDING_UPDATE, OnReceiveNavalPortBuildingUpdate},
    {SM_NP_BUILDING_UNLOCK, OnReceiveNavalPortBuildingUnlock},
    {SM_NP_WORK_INFO, OnReceiveNavalPortWorkInfo},
    {SM_NP_WORK_ADD, OnReceiveNavalPortWorkAdd},
    {SM_NP_WORK_UPDATE, OnReceiveNavalPortWorkUpdate},
    {SM_NP_WORK_DEL, OnReceiveNavalPortWorkDel},
    {SM_NP_REWARDBUFF_LIST, OnReceiveNavalPortWorkRewardBufferList},
    {SM_NP_REWARDBUFF_ADD, OnReceiveNavalPortWorkRewardBufferAdd},
    {SM_NP_WORKQUEUE_INFO, OnReceiveNavalPortWorkQueneInfo},
    {SM_NP_WORKQUEUE_UNLOCK, OnReceiveNavalPortWorkQueneUnlock},
    {SM_NP_EFFECT_LIST, OnReceiveNavalPortEffectList},
    {SM_NP_ROLEEFFECT_LIST, OnReceiveNavalPortRoleEffectList},
    {SM_NP_BUILDING_ERROR, OnReceiveNavalPortBuildingError},
};
}
