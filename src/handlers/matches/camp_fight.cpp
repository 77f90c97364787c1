// Keeps what the server tells of the camps, and opens their screen for a player who asked.
#include "handlers/matches/camp_fight.h"

#include "core/doors/toasts.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/matches/camp_fight.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "handlers/activities/activities.h"
#include "handlers/screen_on_answer.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "net/codec/handlers.h"
#include "tables/StdTaskManage.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_CAMP_FIGHT;

// Keeps the standing of the camps, the player's membership and the camps' tasks in
// Datas<CampFight>(), and sends what the player does there. A request for the base data is noted
// in gCamps, so that the answer opens the screen; an error cancels this. The base data is the
// record that later messages on joining, likes, scores and numbers change in place; without it
// they only notify. Tasks come separately and are sorted into four lists, by camp and by page.
static ScreenOnAnswer<TSM_CAMP_BASE_DATA> gCamps{"CampFightUILogic"};

void SendToServerCampBaseData() {
  // Noted before the request leaves, so the wait is in place whenever the answer comes.
  gCamps.Await();
  Send(CM_ASK_CAMP_BASE_DATA);
}
void SendToServerCampAskJoinCamp(std::uint32_t camp) { Send(CM_ASK_JOIN_CAMP, {.campId = camp}); }
void SendToServerCampAskLikes(const std::string& role, std::uint32_t camp) {
  Send(CM_ASK_LIKES, {.recv_roleId = role, .recv_campId = camp});
}
void SendToServerCampAskTaskReward(int task) { Send(CM_ASK_TAST_REWARDS, {.tastId = std::uint32_t(task)}); }
void SendToServerCampOpenUI() { Send(CM_OPEN_UI); }
void SendToServerCampCloseUI() { Send(CM_CLOSE_UI); }
// A jump to this place asks for the data and leaves the opening to the answer, so the screen
// doesn't start without it.
static const QuickUI::Jump kJump{QuiickUI_JueZhan, [](const Any&) { SendToServerCampBaseData(); }};

// Where a task is listed; none: it is no task of the camps.
static List<Ref<Task>>* ListOf(CampFight& fight, const Row<StdTaskManage>& row) {
  enum { kCampFight = 2 };           // src
  enum { kInBattle = 1, kOthers };   // page
  // Also covers a task whose id has no row in the table.
  if (!row || row->src != kCampFight) return nullptr;
  const bool isRed = row->camp == ECampType_Red;
  // A camp that is neither red nor blue ends here, so below "not red" means blue.
  if (!isRed && row->camp != ECampType_Blue) return nullptr;
  // For example, page 1 with the red camp gives CampFightTaskListBattleRed, page 2 with the blue
  // one CampFightTaskListTaskBlue, and page 3 no list.
  if (row->page == kInBattle) return isRed ? &fight.CampFightTaskListBattleRed : &fight.CampFightTaskListBattleBlue;
  if (row->page == kOthers) return isRed ? &fight.CampFightTaskListTaskRed : &fight.CampFightTaskListTaskBlue;
  return nullptr;
}
// Null both before the base data has come and for an unknown camp, so callers have one thing to
// check.
static Ref<TCampData> CampOf(std::uint32_t id) {
  const auto data = Datas<CampFight>().mCampBaseData;
  return data ? FindBy(data->CampData, &TCampData::campId, id) : nullptr;
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveCampFightTaskList(const TSM_TAST_LIST& msg) {
  // Until the player has arrived in the depot, the message is dropped whole: nothing is stored and
  // no one is told.
  if (!Datas<Player>().HaveArriveDepotSence) return;
  auto& fight = Datas<CampFight>();
  // The message brings the full set, so all four lists are emptied, even those that get nothing
  // new.
  for (auto* tasks : {&fight.CampFightTaskListBattleBlue, &fight.CampFightTaskListTaskBlue,
                      &fight.CampFightTaskListBattleRed, &fight.CampFightTaskListTaskRed})
    tasks->clear();
  for (const Ref<Task>& task : msg.list)
    if (auto* tasks = ListOf(fight, GetMetaData<StdTaskManage>(task->taskstdid))) tasks->push_back(task);
  // Sorted once after filling and before listeners draw the lists.
  fight.SortAllCampFightTaskData();
  OnCampFightChange();
}

// The data is stored before either announcement, so whoever reacts to one finds it in place.
static void OnReceiveCampFightCampBaseData(const TSM_CAMP_BASE_DATA& msg) {
  Datas<CampFight>().mCampBaseData = msg;
  OnCampFightChange();
  TypeEvent<TSM_CAMP_BASE_DATA>()(msg);
}
static void OnReceiveCampFightUpdateJoinStatus(const TSM_UPDATE_JOIN_STATUS& msg) {
  if (const auto data = Datas<CampFight>().mCampBaseData) {
    data->IsJoin = msg.IsJoin;
    data->JoincampId = msg.campId;
  }
  OnCampJoined(msg.IsJoin);
  OnCampFightChange();
}
// Replaces the entry of the role that was liked and notes its place, which is counted from 1:
// index 2 gives place 3. It stays 1 when the role isn't in the camp's list.
static void OnReceiveCampFightUpdateLikes(const TSM_UPDATE_LIKES& msg) {
  const auto camp = CampOf(msg.campId);
  std::uint32_t place = 1;
  for (std::size_t i = 0; camp && i < camp->LikesList.size(); ++i)
    if (camp->LikesList[i]->roleId == msg.Likes->roleId) {
      *camp->LikesList[i] = *msg.Likes;
      place = std::uint32_t(i) + 1;
    }
  OnCampFightChange();
  // Everyone's likes arrive here, but OnCampLike is for those the player gave himself.
  if (ToText(msg.op_roleId) == Datas<Player>().RoleId()) OnCampLike(msg.campId, place);
}
static void OnReceiveCampFightUpdateCampScore(const TSM_UPDATE_CAMP_SCORE& msg) {
  if (const auto camp = CampOf(msg.campId)) camp->score = msg.score;
  OnCampFightChange();
}
static void OnReceiveCampFightUpdatePlayerCount(const TSM_UPDATE_PLAYER_COUNT& msg) {
  if (const auto camp = CampOf(msg.campId)) camp->join_Count = msg.player_count;
  OnCampFightChange();
}
static void OnReceiveCampFightUpdateOwnScore(const TSM_UPDATE_OWN_SCORE& msg) {
  auto& fight = Datas<CampFight>();
  fight.CampOwnScore = msg.score;
  // JoincampId is looked at only once IsJoin says that he belongs to a camp.
  const auto own =
      fight.mCampBaseData && fight.mCampBaseData->IsJoin ? CampOf(fight.mCampBaseData->JoincampId) : nullptr;
  // His score stands in two places, on its own and in his entry in the camp's list, if he has one;
  // both have to agree.
  if (const auto me = own ? FindBy(own->LikesList, &TLikesNode::roleId, Datas<Player>().RoleId()) : nullptr)
    me->score = msg.score;
  OnCampFightChange();
}
// The opening changes which activities there are, so their list is asked for again.
static void OnReceiveCampFightOpen() { SendToServerHeadActivityList(); }
static void OnReceiveCampFightError(const PROTO_CAMP_FIGHT::TSM_ERROR& msg) {
  // After an error the awaited screen is given up; otherwise base data coming later for another
  // reason could still open it.
  gCamps.Forget();
  ForceErrorMsg(msg.code);
}

const Handlers kCampFight{
    {SM_TAST_LIST, OnReceiveCampFightTaskList},
    {SM_CAMP_BASE_DATA, OnReceiveCampFightCampBaseData},
    {SM_UPDATE_JOIN_STATUS, OnReceiveCampFightUpdateJoinStatus},
    {SM_UPDATE_LIKES, OnReceiveCampFightUpdateLikes},
    {SM_UPDATE_CAMP_SCORE, OnReceiveCampFightUpdateCampScore},
    {SM_UPDATE_PLAYER_COUNT, OnReceiveCampFightUpdatePlayerCount},
    {SM_UPDATE_OWN_SCORE, OnReceiveCampFightUpdateOwnScore},
    {SM_OPEN_CAMP_FIGHT, OnReceiveCampFightOpen},
    {PROTO_CAMP_FIGHT::SM_ERROR, OnReceiveCampFightError},
};
}
