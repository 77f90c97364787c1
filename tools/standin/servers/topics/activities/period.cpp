// The long voyage: battles and tasks bring sailing points; a lighthouse that is reached has a chest, then events, then
// the way to the next one is open.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_PERIODACTIVITY.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/WARSHIP.h"
#include "tables/StdPeriod.h"
#include "tables/StdPeriodAward.h"
#include "tables/StdPeriodEvent.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::period {
using namespace PROTO_PERIODACTIVITY;

enum : std::uint32_t { Open, Done, Rewarded };
constexpr std::uint32_t kNewCaptains = 1, kPoints = 2118;   // of StdPeriod; of StdItem_Stuff
constexpr int kSteps = 5;
// What happens at each lighthouse, one after the other
static const List<std::uint32_t> kEvents[kSteps] = {{EVENT_SelWarShip},
                                                    {EVENT_SelSkill, EVENT_SkillUp},
                                                    {EVENT_WeaponUp_Warship, EVENT_WeaponUp},
                                                    {EVENT_MemberUp, EVENT_CommonderUp},
                                                    {EVENT_GetCommonder, EVENT_WarshipUp}};

static Row<StdPeriod> Rules() { return GetMetaData<StdPeriod>(int(kNewCaptains)); }
static void RefuseVoyage(Room& room) {
  room.Send(SM_PERIODACTIVITY_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
}
static void Reach(TPeriodInfo& voyage) {   // the next lighthouse
  const int step = int(voyage.mileageinfo.size()) + 1;
  Ref<TMileageInfo> next = TMileageInfo{.mileageid = std::uint32_t(step)};
  for (const auto& row : RowsWhere(&StdTaskManage::Taskgroup, NumberedColumn(Rules(), "taskGroupID", step)))
    if (row->src == PROTO_TASKMANAGE::Src_Period)
      next->tasklist.push_back(
          TTask{.taskid = Format("voyage-{0}", row->protoID), .taskstdid = std::uint32_t(row->protoID)});
  voyage.mileageinfo.push_back(next);
}
static Ref<TPeriodInfo> VoyageOf(Room& room) {
  auto& voyages = room.Kept(SM_SENDACTIVITYINFO).periodinfo;
  if (voyages.empty()) {
    voyages.push_back(TPeriodInfo{
        .stdid = kNewCaptains, .timeout = std::uint32_t(room.time() + Rules()->time), .specialgroupidstatus = true});
    Reach(*voyages[0]);
  }
  return voyages[0];
}
const NumberName kSailingPoints{"sailing points"};
static void AddPoints(Room& room, int points) {
  room.Number(kSailingPoints) += points;
  room.Send(SM_SAIL_SCORE, {.sail_score = std::uint32_t(room.Number(kSailingPoints))});
}
static void TellVoyage(Room& room) {
  VoyageOf(room);
  room.Tell(SM_SENDACTIVITYINFO);
  room.Send(SM_SAIL_SCORE, {.sail_score = std::uint32_t(room.Number(kSailingPoints))});
}

static void Count(Room& room, Goal goal, std::uint32_t count) {
  if (goal == Goal::BATTLES) AddPoints(room, 10);
  bool hasMoved = false;
  for (const auto& step : VoyageOf(room)->mileageinfo)
    for (const auto& task : step->tasklist) {
      const auto row = GetMetaData<StdTaskManage>(int(task->taskstdid), false);
      if (!row || row->completeCondition != int(goal) || task->status != Open) continue;
      task->progress = CountOn(goal, task->progress, count, std::uint32_t(row->ConditionP1));
      if (int(task->progress) >= row->ConditionP1) task->status = Done;
      hasMoved = true;
    }
  if (hasMoved) room.Tell(SM_SENDACTIVITYINFO);
}
const Deeds kVoyageDeeds{Count};

static void PayTasks(Room& room, const TCM_GETTASKAWARDS& ask) {
  const auto step = FindBy(VoyageOf(room)->mileageinfo, &TMileageInfo::mileageid, ask.mileageid);
  TSM_GETTASKAWARDS answer{.stdid = ask.stdid, .mileageid = ask.mileageid};
  for (const auto& task : step ? step->tasklist : List<Ref<TTask>>()) {
    if (task->status != Done) continue;
    task->status = Rewarded;
    const auto row = GetMetaData<StdTaskManage>(int(task->taskstdid));
    if (row->unLvReward1 == int(kPoints)) AddPoints(room, row->unLvRewardNum1);
    answer.tasklist.push_back(task);
  }
  if (!answer.tasklist.empty()) room.Send(SM_GETTASKAWARDS, answer);
}

const NumberName kVoyageEvent{"voyage event"};   // which of the step's is next
static void BeginEvent(Room& room) {
  const auto& events = kEvents[VoyageOf(room)->mileageinfo.size() - 1];
  if (room.Number(kVoyageEvent) < std::int64_t(events.size()))
    room.Send(SM_STARTEVENT, {.stdid = kNewCaptains, .eventid = events[std::size_t(room.Number(kVoyageEvent))]});
}
static void OpenChest(Room& room, const TCM_GETAWARDS& ask) {
  const auto step = VoyageOf(room)->mileageinfo.back();
  const int needed = NumberedColumn(Rules(), "integral", int(step->mileageid));
  if (ask.mileageid != step->mileageid || step->isgetawards || room.Number(kSailingPoints) < needed)
    return RefuseVoyage(room);
  step->isgetawards = true;
  GiveAll(room, GetMetaData<StdPeriodAward>(NumberedColumn(Rules(), "awardGroup", int(step->mileageid))), "itemid",
          "num");
  room.Send(SM_GETAWARDS, {.stdid = ask.stdid, .mileageid = ask.mileageid});
  BeginEvent(room);
}
static void AskForEvent(Room& room, const TCM_NOTHAVEAWARDEVENT& ask) {
  const auto step = VoyageOf(room)->mileageinfo.back();
  if (ask.mileageid != step->mileageid || !step->isgetawards) return RefuseVoyage(room);
  BeginEvent(room);
}
static void ChangeShip(Room& room, TPeriodInfo& voyage, const TCM_EVENT& ask) {   // once, for money
  const auto row = GetMetaData<StdPeriodEvent>(EVENT_WarshipChange);
  if (voyage.specialgroupidstatus) return RefuseVoyage(room);
  if (!Pay(room, WARSHIP::ECurrencyType_SuperDiamond, std::uint32_t(row->value1_4))) return;
  voyage.selwarshipid = ask.sel, voyage.specialgroupidstatus = true;
  GiveShip(room, ask.sel);
  room.Tell(SM_SENDACTIVITYINFO);
  room.Send(SM_EVENTCOMPLETE, {.stdid = ask.stdid, .eventid = ask.eventid, .isSuccess = true});
}
static void EndEvent(Room& room, const TCM_EVENT& ask) {
  const auto voyage = VoyageOf(room);
  if (ask.eventid == EVENT_WarshipChange) return ChangeShip(room, *voyage, ask);
  const std::size_t step = voyage->mileageinfo.size();
  const auto& events = kEvents[step - 1];
  const auto now = std::size_t(room.Number(kVoyageEvent));
  if (!voyage->mileageinfo.back()->isgetawards || now >= events.size() || events[now] != ask.eventid)
    return RefuseVoyage(room);
  if (ask.eventid == EVENT_SelWarShip) {
    voyage->selwarshipid = ask.sel;
    voyage->specialgroupid = EVENT_WarshipChange, voyage->specialgroupidstatus = false;
    GiveShip(room, ask.sel);
  }
  if (ask.eventid == EVENT_SelSkill) voyage->selskill = ask.sel;
  if (std::size_t(++room.Number(kVoyageEvent)) == events.size() && step < kSteps)
    Reach(*voyage), room.Number(kVoyageEvent) = 0;
  room.Tell(SM_SENDACTIVITYINFO);
  room.Send(SM_EVENTCOMPLETE, {.stdid = ask.stdid, .eventid = ask.eventid, .isSuccess = true});
}

const Answers kVoyage{{CM_GETACTIVITYINFO, TellVoyage},
                      {CM_GETAWARDS, OpenChest},
                      {CM_EVENT, EndEvent},
                      {CM_NOTHAVEAWARDEVENT, AskForEvent},
                      {CM_GETTASKAWARDS, PayTasks}};
const Events kVoyageLogin{{EachLogin, TellVoyage}};
}
