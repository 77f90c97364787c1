// The fight of two camps. All captains see the same totals, which grow by themselves; each has tasks of his own camp.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdCampFightJoin.h"
#include "tables/StdCampFightLike.h"
#include "tables/StdCampFightWinAward.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/room.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"

namespace standin::camps {
using namespace PROTO_CAMP_FIGHT;
using PROTO_CAMP_FIGHT::SM_ERROR;

// Runs a fight between a red and a blue camp. The totals of both, and the fighters who can be
// liked, are kept once, in the room named here; a captain's own room holds his camp, his points
// and, afterwards, the winner. Task rewards bring points to him and his camp through Score, while
// PassTime lets the totals grow as long as he looks on. At the end Decide puts a copy of the camps
// into his room, and BeginAnew clears it for the next round.
constexpr const char* kEverybody = "camps";
constexpr std::uint32_t kFight = 2017;   // of the activity

static void RefuseCamp(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.code = error}); }

static List<Ref<TCampData>>& CampsOf(Room& room) {
  auto& camps = room.To(kEverybody).Kept(SM_CAMP_BASE_DATA).CampData;
  if (!camps.empty()) return camps;
  for (const auto& [id, members, score] :
       {std::tuple(std::uint32_t(ECampType_Red), 2310u, 184'200u), {std::uint32_t(ECampType_Blue), 2287u, 181'950u}}) {
    TCampData camp{.campId = id, .join_Count = members, .score = score};
    for (std::uint32_t place = 1; place <= 8; ++place) {
      // The step of 40 for each camp id keeps the eight strangers of one camp apart from those of
      // the other.
      const auto he = Stranger(500 + 40 * id + place);
      // Scores fall with the place: the first has 4200 / 2 + 17 = 2117, the eighth 4200 / 9 + 136
      // = 602, in whole numbers.
      camp.LikesList.push_back(TLikesNode{.roleId = he.role_id,
                                          .roleName = he.name,
                                          .svrName = place % 3 ? "S1" : "S2",
                                          .rank = place,
                                          .score = 4200 / (place + 1) + 17 * place,
                                          .level = he.role_level,
                                          .head_icon = he.head_icon,
                                          .country = he.country,
                                          .fleet_name = NameOfFleet(place),
                                          .Military_Rank = RankOf(he),
                                          .likes_count = 90 / place});
    }
    camps.push_back(camp);
  }
  return camps;
}
// The id must be that of a camp. 0, which OwnCamp gives before he has joined, finds nothing to
// return, so callers check it first.
static TCampData& CampOf(Room& room, std::uint32_t id) { return *FindBy(CampsOf(room), &TCampData::campId, id); }
static std::uint32_t OwnCamp(Room& room) { return room.Kept(SM_CAMP_BASE_DATA).JoincampId; }   // 0: none yet
// Answered for this captain alone: the winner is noted in his own room, so the fight can be over
// for him while others still score.
static bool IsOver(Room& room) { return room.Kept(SM_CAMP_BASE_DATA).WinCampId != 0; }
static List<Ref<TCampData>>& CampsSeenBy(Room& room) {   // afterwards, as they stood at the end
  return IsOver(room) ? room.Kept(SM_CAMP_BASE_DATA).CampData : CampsOf(room);
}
static void TellCamps(Room& room) {
  room.Send(SM_CAMP_BASE_DATA, {.IsJoin = OwnCamp(room) != 0,
                                .JoincampId = OwnCamp(room),
                                .CampData = CampsSeenBy(room),
                                .WinCampId = room.Kept(SM_CAMP_BASE_DATA).WinCampId});
}
static void Decide(Room& room) {
  auto& his = room.Kept(SM_CAMP_BASE_DATA);
  his.CampData.clear();
  // Copies the totals as they stand now, because the common ones may still change through other
  // captains.
  for (const auto& camp : CampsOf(room)) his.CampData.push_back(TCampData(*camp));
  // A tie goes to blue, since red has to be strictly ahead.
  const bool hasRedWon = CampOf(room, ECampType_Red).score > CampOf(room, ECampType_Blue).score;
  his.WinCampId = hasRedWon ? ECampType_Red : ECampType_Blue;
  TellCamps(room);
  // Who never joined sees the result but gets no letter.
  if (!his.IsJoin) return;
  constexpr std::uint32_t kVictory = 47, kThanks = 48;   // StdMailTemplate
  const bool hasWon = his.WinCampId == his.JoincampId;
  const auto prizes = GetMetaData<StdCampFightWinAward>(1);
  hasWon ? WriteLetter(room, kVictory, {}, Summed(ItemsIn(prizes, "awardIdWin{0}", "awardCountWin{0}")))
         : WriteLetter(room, kThanks, {}, Summed(ItemsIn(prizes, "awardIdLose{0}", "awardCountLose{0}")));
}

static void TellTasks(Room& room) {
  auto& all = room.Kept(PROTO_TASKMANAGE::SM_LIST).task_list;   // with those of other features, which count them
  TSM_TAST_LIST answer;
  for (const auto& row : RowsWhere(&StdTaskManage::src, PROTO_TASKMANAGE::Src_FactionBattle)) {
    // A task that is in the list already keeps its status and progress; only a missing one is
    // added. Tasks of both camps go in, which is why Reward has to compare the camp.
    const auto& task = FindOrAdd(all, &PROTO_TASKMANAGE::TaskInfo::taskstdid,
                                 {.taskid = Format("camp-{0}", row->protoID),
                                  .taskstdid = std::uint32_t(row->protoID),
                                  .src = PROTO_TASKMANAGE::Src_FactionBattle});
    answer.list.push_back(Task{task.taskid, task.taskstdid, std::uint32_t(task.status), task.progress});
  }
  room.Send(SM_TAST_LIST, answer);
}

// He must have joined, since his camp is looked up without a check; Reward sees to that. His own
// points go to him alone, the new total of the camp to all roles.
static void Score(Room& room, std::uint32_t points) {
  if (IsOver(room)) return;
  auto& own = room.Kept(SM_UPDATE_OWN_SCORE);
  own.score += points;
  auto& camp = CampOf(room, OwnCamp(room));
  camp.score += points;
  room.Send(SM_UPDATE_OWN_SCORE, own);
  room.SendAll(room.roles(), SM_UPDATE_CAMP_SCORE, {.campId = camp.campId, .score = camp.score});
}
static void Reward(Room& room, const TCM_ASK_TAST_REWARDS& ask) {
  using namespace PROTO_TASKMANAGE;
  const auto task = FindBy(room.Kept(SM_LIST).task_list, &TaskInfo::taskstdid, ask.tastId);
  const auto row = FindMetaData<StdTaskManage>(int(ask.tastId));
  // The list holds tasks of the other camp and of other features, too, so the row's camp must be
  // his. A task already paid has left ETaskStatus_complete and is refused here.
  if (!task || !row || !OwnCamp(room) || row->camp != int(OwnCamp(room)) || task->status != ETaskStatus_complete)
    return RefuseCamp(room, PROTO_ERROR::eError_Task_CannotGetReward);
  task->status = ETaskStatus_getaward;
  GiveAll(room, row, "unLvReward", "unLvRewardNum");
  room.Send(SM_UPDATE, {.taskid = task->taskid,
                        .taskstdid = task->taskstdid,
                        .status = task->status,
                        .progress = task->progress,
                        .src = task->src});
  // The count of the first reward serves as his points: a row with 30 there adds 30 to him and 30
  // to his camp. Once the fight is over the reward is still paid, but Score adds nothing.
  Score(room, std::uint32_t(row->unLvRewardNum1));
}

static void Join(Room& room, const TCM_ASK_JOIN_CAMP& ask) {
  if (IsOver(room)) return RefuseCamp(room, PROTO_ERROR::eError_Activity_Closed);
  if (OwnCamp(room) || (ask.campId != ECampType_Red && ask.campId != ECampType_Blue))
    return RefuseCamp(room, PROTO_ERROR::eError_Task_CannotGetReward);
  auto& camp = CampOf(room, ask.campId);
  // The two camp ids add up to 3, so 3 - campId is the other one. Both counts become int before
  // the subtraction, as unsigned ones would wrap: 2287 - 2310 must give -23, hence a difference of
  // 23. He himself isn't counted yet.
  const int others = int(CampOf(room, 3 - ask.campId).join_Count), difference = std::abs(int(camp.join_Count) - others);
  // Camps of equal size pay the award for the larger one.
  const bool isSmaller = int(camp.join_Count) < others;
  // The first row whose range holds the difference pays, both ends included, and the break keeps a
  // second one from paying as well.
  for (const auto& row : EveryRow<StdCampFightJoin>())
    if (row->min <= difference && difference <= row->max) {
      GiveAll(room, row, isSmaller ? "awardIdLess" : "awardIdMore", isSmaller ? "awardCountLess" : "awardCountMore");
      break;
    }
  // Both fields have to be set together: Decide asks IsJoin before it writes a letter, the rest
  // goes by JoincampId.
  room.Kept(SM_CAMP_BASE_DATA).IsJoin = true;
  room.Kept(SM_CAMP_BASE_DATA).JoincampId = ask.campId;
  ++camp.join_Count;
  room.Send(SM_UPDATE_JOIN_STATUS, {.IsJoin = true, .campId = ask.campId});
  room.SendAll(room.roles(), SM_UPDATE_PLAYER_COUNT, {.campId = ask.campId, .player_count = camp.join_Count});
}
static void Like(Room& room, const TCM_ASK_LIKES& ask) {
  // After the end he likes somebody in his own copy of the camps, not in the common list.
  const auto camp = FindBy(CampsSeenBy(room), &TCampData::campId, ask.recv_campId);
  const auto he = camp ? FindBy(camp->LikesList, &TLikesNode::roleId, ask.recv_roleId) : nullptr;
  const auto rules = GetMetaData<StdCampFightLike>(1);
  // Has to stand before the payment, so that a like for somebody unknown costs nothing.
  if (!he) return RefuseCamp(room, PROTO_ERROR::eError_Task_CannotGetReward);
  // Whoever holds enough of the item pays with it; money is asked only from the others.
  const bool hasPennant = HeldOf(room, std::uint32_t(rules->propId)) >= std::uint32_t(rules->propCount);
  Bill bill;
  if (hasPennant)
    bill.items[std::uint32_t(rules->propId)] = std::uint32_t(rules->propCount);
  else
    bill.money[std::uint32_t(rules->currencyType)] = std::uint32_t(rules->currencyCount);
  if (!PayBill(room, bill, RefuseCamp)) return;
  GiveAll(room, rules, "awardItmeId", "awardItmeCount");
  ++he->likes_count;
  // This raises the score of the liked fighter in the list, not the total of the camp.
  he->score += std::uint32_t(rules->score);
  room.SendAll(room.roles(), SM_UPDATE_LIKES, {.campId = camp->campId, .Likes = he, .op_roleId = room.role});
}

const NumberName kLooksAtCamps{"looks at the camps"};
// While somebody looks, the others go on.
static void OpenCamps(Room& room) {
  room.Number(kLooksAtCamps) = 1;
  TellTasks(room);
}
static void CloseCamps(Room& room) { room.Number(kLooksAtCamps) = 0; }
const NumberName kNextCampNews{"next news of the camps"};
static void PassTime(Room& room) {
  constexpr std::int64_t kPause = 5;   // seconds
  // A reference, so that the new time set below is kept for the next second.
  std::int64_t& next = room.Number(kNextCampNews);
  if (!room.Number(kLooksAtCamps) || !room.isThere() || IsOver(room) || room.time() < next) return;
  next = room.time() + kPause;
  for (const auto& camp : CampsOf(room)) {
    // Adds 0 to 89 points, and in about one of three cases a member. The totals are the common
    // ones, so each captain who looks on moves them for all, though the news itself goes only to
    // him.
    camp->score += gChance() % 90;
    if (gChance() % 3 == 0) ++camp->join_Count;
    room.Send(SM_UPDATE_CAMP_SCORE, {.campId = camp->campId, .score = camp->score});
    room.Send(SM_UPDATE_PLAYER_COUNT, {.campId = camp->campId, .player_count = camp->join_Count});
  }
}
static void NewDay(Room& room) {   // other tasks begin anew
  constexpr int kOthers = 2;       // page
  if (!EndOfActivity(room, kFight)) return;
  const auto isDaily = [](const auto& task) {
    const auto row = FindMetaData<StdTaskManage>(int(task.taskstdid));
    return row && row->src == PROTO_TASKMANAGE::Src_FactionBattle && row->page == kOthers;
  };
  // Has to run before EndTasks, which pays what is done: tasks of the other camp leave the list
  // first, so they bring him nothing. TellTasks then adds them again without progress. The row
  // needs no check here, because isDaily has found it.
  std::erase_if(room.Kept(PROTO_TASKMANAGE::SM_LIST).task_list, [&](auto& task) {   // those of the others
    return isDaily(*task) && GetMetaData<StdTaskManage>(int(task->taskstdid))->camp != int(OwnCamp(room));
  });
  EndTasks(room, isDaily);
  TellTasks(room);
}

static void BeginAnew(Room& room, std::uint32_t activity) {   // all of them together, once nobody fights any more
  if (activity != kFight) return;
  // Needs his camp, so it must come before the reset of SM_CAMP_BASE_DATA. As in NewDay, the other
  // camp's tasks go before the payment.
  std::erase_if(room.Kept(PROTO_TASKMANAGE::SM_LIST).task_list, [&](auto& task) {   // those of the others
    const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
    return row && task->src == PROTO_TASKMANAGE::Src_FactionBattle && row->camp != int(OwnCamp(room));
  });
  EndTasksOf(room, PROTO_TASKMANAGE::Src_FactionBattle);
  room.Kept(SM_CAMP_BASE_DATA) = {};
  room.Kept(SM_UPDATE_OWN_SCORE) = {};
  const auto isOn = [&](const std::string& role) {
    Room his = room.To(role);
    return OwnCamp(his) && !IsOver(his);
  };
  // The common totals are dropped only when no role is still in an unfinished fight; he himself no
  // longer counts, as his camp was cleared above. CampsOf then fills in the starting numbers
  // again.
  if (std::ranges::none_of(room.roles(), isOn)) room.To(kEverybody).Kept(SM_CAMP_BASE_DATA) = {};
  TellCamps(room);
  TellTasks(room);
}
const Rounds kCampRounds{BeginAnew};

const Answers kCamps{{CM_ASK_CAMP_BASE_DATA, TellCamps}, {CM_ASK_TAST_LIST, TellTasks}, {CM_ASK_TAST_REWARDS, Reward},
                     {CM_ASK_JOIN_CAMP, Join},           {CM_ASK_LIKES, Like},          {CM_OPEN_UI, OpenCamps},
                     {CM_CLOSE_UI, CloseCamps}};
// The ranking reads the points that Score has added up, and gets Decide as what follows the end.
const Contests kCampFighters{
    {.type = PROTO_RANKING::eRankingType_CampFightScore,
     .deed = [](Room& room, std::uint32_t) { return std::uint64_t(room.Kept(SM_UPDATE_OWN_SCORE).score); },
     .best = 2900,
     .activity = kFight,
     .letter = 37,
     .whenOver = Decide}};
const Works kNews{[](Room& room, const Sooner& sooner) { sooner(room.Number(kNextCampNews)); }};
// TellTasks runs at login as well, because it puts the tasks into the shared list, and progress
// can only be noted for those that are there.
const Events kCampDays{{EachLogin, TellTasks}, {EachSecond, PassTime}, {EachMorning, NewDay}};
}
