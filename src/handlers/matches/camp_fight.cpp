// Keeps what the server tells of the camps, and opens their screen for a player who asked.
#include "handlers/matches/camp_fight.h"

#include "core/doors/toasts.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/matches/camp_fight.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "handlers/activities/activities.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "net/codec/handlers.h"
#include "tables/StdTaskManage.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/screen.h"
using namespace PROTO_CAMP_FIGHT;

static bool sCampFightZhuDong = false;   // the player waits for the screen

void SendToServerCampBaseData() {
  Send(CM_ASK_CAMP_BASE_DATA);
  sCampFightZhuDong = true;
}
static const QuickUI::Jump kJump{QuiickUI_JueZhan, [](const Any&) { SendToServerCampBaseData(); }};

// Where a task is listed; none: it is no task of the camps.
static List<Ref<Task>>* ListOf(CampFight& fight, const Row<StdTaskManage>& row) {
  enum { kCampFight = 2 };             // src
  enum { kInBattle = 1, kOthers };     // page
  if (!row || row->src != kCampFight) return nullptr;
  const bool isRed = row->camp == ECampType_Red;
  if (!isRed && row->camp != ECampType_Blue) return nullptr;
  if (row->page == kInBattle) return isRed ? &fight.CampFightTaskListBattleRed : &fight.CampFightTaskListBattleBlue;
  if (row->page == kOthers) return isRed ? &fight.CampFightTaskListTaskRed : &fight.CampFightTaskListTaskBlue;
  return nullptr;
}
static Ref<TCampData> CampOf(std::uint32_t id) {
  const auto data = Datas<CampFight>().mCampBaseData;
  return data ? FindBy(data->CampData, &TCampData::campId, id) : nullptr;
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveCampFightTaskList(const TSM_TAST_LIST& msg) {
  if (!Datas<Player>().HaveArriveDepotSence) return;
  auto& fight = Datas<CampFight>();
  for (auto* tasks : {&fight.CampFightTaskListBattleBlue, &fight.CampFightTaskListTaskBlue,
                      &fight.CampFightTaskListBattleRed, &fight.CampFightTaskListTaskRed})
    tasks->clear();
  for (const Ref<Task>& task : msg.list)
    if (auto* tasks = ListOf(fight, GetMetaData<StdTaskManage>(task->taskstdid))) tasks->push_back(task);
  fight.SortAllCampFightTaskData();
}

static void OnReceiveCampFightCampBaseData(const TSM_CAMP_BASE_DATA& msg) {
  Datas<CampFight>().mCampBaseData = msg;
  if (std::exchange(sCampFightZhuDong, false)) OpenByName("CampFightUILogic");
}
static void OnReceiveCampFightUpdateJoinStatus(const TSM_UPDATE_JOIN_STATUS& msg) {
  if (const auto data = Datas<CampFight>().mCampBaseData) data->IsJoin = msg.IsJoin, data->JoincampId = msg.campId;
}
static void OnReceiveCampFightUpdateLikes(const TSM_UPDATE_LIKES& msg) {
  const auto camp = CampOf(msg.campId);
  if (const auto liked = camp ? FindBy(camp->LikesList, &TLikesNode::roleId, msg.Likes->roleId) : nullptr)
    *liked = *msg.Likes;
}
static void OnReceiveCampFightUpdateCampScore(const TSM_UPDATE_CAMP_SCORE& msg) {
  if (const auto camp = CampOf(msg.campId)) camp->score = msg.score;
}
static void OnReceiveCampFightUpdatePlayerCount(const TSM_UPDATE_PLAYER_COUNT& msg) {
  if (const auto camp = CampOf(msg.campId)) camp->join_Count = msg.player_count;
}
static void OnReceiveCampFightUpdateOwnScore(const TSM_UPDATE_OWN_SCORE& msg) {
  auto& fight = Datas<CampFight>();
  fight.CampOwnScore = msg.score;
  const auto own = fight.mCampBaseData && fight.mCampBaseData->IsJoin ? CampOf(fight.mCampBaseData->JoincampId) : nullptr;
  if (const auto me = own ? FindBy(own->LikesList, &TLikesNode::roleId, Datas<Player>().RoleId()) : nullptr)
    me->score = msg.score;
}
static void OnReceiveCampFightOpen() { SendToServerHeadActivityList(); }
static void OnReceiveCampFightError(const TSM_ERROR& msg) { ShowErrorMsg(msg.code, true); }

const Handlers kCampFight{
    {SM_TAST_LIST, OnReceiveCampFightTaskList},
    {SM_CAMP_BASE_DATA, OnReceiveCampFightCampBaseData},
    {SM_UPDATE_JOIN_STATUS, OnReceiveCampFightUpdateJoinStatus},
    {SM_UPDATE_LIKES, OnReceiveCampFightUpdateLikes},
    {SM_UPDATE_CAMP_SCORE, OnReceiveCampFightUpdateCampScore},
    {SM_UPDATE_PLAYER_COUNT, OnReceiveCampFightUpdatePlayerCount},
    {SM_UPDATE_OWN_SCORE, OnReceiveCampFightUpdateOwnScore},
    {SM_OPEN_CAMP_FIGHT, OnReceiveCampFightOpen},
    {SM_ERROR, OnReceiveCampFightError},
};
}
