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
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/activities/voyage_events.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/ships/raises.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::period {
using namespace PROTO_PERIODACTIVITY;

// A task moves one way through these states: Count turns Open into Done, PayTask turns Done into
// Rewarded. Both look at the state first, so a finished task stops counting and is paid once.
enum : std::uint32_t { Open, Done, Rewarded };
constexpr std::uint32_t kNewCaptains = 1, kPoints = 2118;   // of StdPeriod; of StdItem_Stuff
constexpr int kSteps = 5;
// What happens at each lighthouse, one after the other: actions of events
static const List<std::uint32_t> kEvents[kSteps] = {{EVENT_SelWarShip},
                                                    {EVENT_SelSkill, EVENT_SkillUp},
                                                    {EVENT_WeaponUp_Warship, EVENT_WeaponUp},
                                                    {EVENT_MemberUp, EVENT_CommonderUp},
                                                    {EVENT_GetCommonder, EVENT_WarshipUp}};

static Row<StdPeriod> Rules() { return GetMetaData<StdPeriod>(int(kNewCaptains)); }
static void RefuseVoyage(Room& room, std::uint32_t error = PROTO_ERROR::eError_Task_CannotGetReward) {
  room.Send(SM_PERIODACTIVITY_ERROR, {.error = error});
}
static void Reach(TPeriodInfo& voyage) {   // the next lighthouse
  // Lighthouses are added one at a time and numbered from 1 by their position: with two in the
  // list the next is 3, and its tasks come from column 3 of taskGroupID. So the last entry is the
  // current one and the size of the list is its number; OpenChest, NextEvent and EndEvent rely on
  // that.
  const int step = int(voyage.mileageinfo.size()) + 1;
  Ref<TMileageInfo> next = TMileageInfo{.mileageid = std::uint32_t(step)};
  for (const auto& row : RowsWhere(&StdTaskManage::Taskgroup, NumberedColumn(Rules(), "taskGroupID", step)))
    if (row->src == PROTO_TASKMANAGE::Src_Period)
      next->tasklist.push_back(
          TTask{.taskid = Format("voyage-{0}", row->protoID), .taskstdid = std::uint32_t(row->protoID)});
  voyage.mileageinfo.push_back(next);
}
// Starts the voyage on first use and gives it a lighthouse, so callers may take back() of
// mileageinfo without asking whether it is empty. What they change through the Ref goes out with
// the next Tell of SM_SENDACTIVITYINFO.
static Ref<TPeriodInfo> VoyageOf(Room& room) {
  auto& voyages = room.Kept(SM_SENDACTIVITYINFO).periodinfo;
  if (voyages.empty()) {
    // The time limit runs from this first use. specialgroupidstatus starts as true, and as long as
    // it is true ChangeShip refuses.
    voyages.push_back(TPeriodInfo{
        .stdid = kNewCaptains, .timeout = std::uint32_t(room.time() + Rules()->time), .specialgroupidstatus = true});
    Reach(*voyages[0]);
  }
  return voyages[0];
}
const NumberName kSailingPoints{"sailing points"};
static void AddPoints(Room& room, int points) {
  // Points add up over the whole voyage and aren't spent on a lighthouse, so IsReached compares
  // the full total with a step's threshold. The captain is sent that total as well, not the gain.
  room.Number(kSailingPoints) += points;
  room.Send(SM_SAIL_SCORE, {.sail_score = std::uint32_t(room.Number(kSailingPoints))});
}
static void TellVoyage(Room& room) {
  // Called for its effect: it puts a voyage into the kept message before that message is told.
  VoyageOf(room);
  room.Tell(SM_SENDACTIVITYINFO);
  room.Send(SM_SAIL_SCORE, {.sail_score = std::uint32_t(room.Number(kSailingPoints))});
}

static bool PayTask(Room& room, TTask& task) {   // false: it isn't done, or paid
  if (task.status != Done) return false;
  // Marked before the points are added; a second request finds the task no longer Done and gets
  // false.
  task.status = Rewarded;
  const auto row = GetMetaData<StdTaskManage>(int(task.taskstdid));
  if (row->unLvReward1 == int(kPoints)) AddPoints(room, row->unLvRewardNum1);
  return true;
}
static bool IsReached(Room& room, int step) {
  return room.Number(kSailingPoints) >= NumberedColumn(Rules(), "integral", step);
}
// A chest joins the items of two award groups. A group without a row in StdPeriodAward adds
// nothing, so the list may come back empty.
static PrizeItems InChest(int step) {
  PrizeItems all;
  for (const char* group : {"awardGroup", "otherAwardGroup"})
    if (const auto award = FindMetaData<StdPeriodAward>(NumberedColumn(Rules(), group, step)))
      for (const auto& item : ItemsIn(award, "itemid{0}", "num{0}")) all.push_back(item);
  return all;
}

// When its time is over nothing more is earned. The chests that he has reached follow him.
static void SendChests(Room& room, const TPeriodInfo& voyage) {
  // Finished tasks are paid first, because their points may reach one more lighthouse: with 90
  // points, a threshold of 100 and an unpaid task worth 10, the loop below would otherwise miss
  // that chest.
  for (const auto& step : voyage.mileageinfo)
    for (const auto& task : step->tasklist) PayTask(room, *task);
  PrizeItems left;
  // An opened chest adds 1, so it isn't sent again: at the third lighthouse the search starts at 3
  // if its chest is closed and at 4 if it is open. It may run past the lighthouses in the list, up
  // to the first one that his points don't reach. With the fifth chest open it starts at 6 and
  // finds nothing.
  const int first = int(voyage.mileageinfo.size()) + voyage.mileageinfo.back()->isgetawards;
  for (int step = first; step <= kSteps && IsReached(room, step); ++step)
    for (const auto& item : InChest(step)) left.push_back(item);
  SendAfter(room, Summed(left));
}
static void EndVoyage(Room& room) {
  // Reads the kept list itself rather than through VoyageOf, which would start a voyage for a
  // captain who has none.
  const auto& voyages = room.Kept(SM_SENDACTIVITYINFO).periodinfo;
  // A timeout of 0 means that the voyage doesn't end. The isend check lets the chests go out once,
  // although this runs each second and before requests too.
  if (voyages.empty() || voyages[0]->isend || !voyages[0]->timeout || room.time() < voyages[0]->timeout) return;
  voyages[0]->isend = true;
  SendChests(room, *voyages[0]);
  room.Tell(SM_SENDACTIVITYINFO);
}
static bool IsUnderWay(Room& room) {   // no: he was told
  // The time may have run out since the last tick, so the end is settled before a request is
  // judged. Callers just return on false, as the refusal has been sent.
  EndVoyage(room);
  if (!VoyageOf(room)->isend) return true;
  RefuseVoyage(room, PROTO_ERROR::eError_Activity_Closed);
  return false;
}

static void Count(Room& room, Goal goal, std::uint32_t count) {
  if (VoyageOf(room)->isend) return;
  // A battle brings 10 points whatever the count is and whether or not a task asks for battles.
  if (goal == Goal::BATTLES) AddPoints(room, 10);
  bool hasMoved = false;
  // Goes through the earlier lighthouses as well, so their open tasks can still be finished after
  // he has moved on.
  for (const auto& step : VoyageOf(room)->mileageinfo)
    for (const auto& task : step->tasklist) {
      const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
      if (!row || row->completeCondition != int(goal) || task->status != Open) continue;
      task->progress = CountOn(goal, task->progress, count, std::uint32_t(row->ConditionP1));
      if (int(task->progress) >= row->ConditionP1) task->status = Done;
      hasMoved = true;
    }
  // One message covers all the tasks that moved, so it waits until the loops are over.
  if (hasMoved) room.Tell(SM_SENDACTIVITYINFO);
}
const Deeds kVoyageDeeds{Count};

static void PayTasks(Room& room, const TCM_GETTASKAWARDS& ask) {
  if (!IsUnderWay(room)) return;
  // An unknown lighthouse gives an empty task list, and then no answer is sent, just as when
  // nothing is ready to be paid.
  const auto step = FindBy(VoyageOf(room)->mileageinfo, &TMileageInfo::mileageid, ask.mileageid);
  TSM_GETTASKAWARDS answer{.stdid = ask.stdid, .mileageid = ask.mileageid};
  for (const auto& task : step ? step->tasklist : List<Ref<TTask>>()) {
    if (PayTask(room, *task)) answer.tasklist.push_back(task);
  }
  if (!answer.tasklist.empty()) room.Send(SM_GETTASKAWARDS, answer);
}

const NumberName kVoyageEvent{"voyage event"};       // which of the step's is next
// The action comes from the current lighthouse and the event counter; the first row with that
// action that fits any ship (shipID 0) or the chosen one wins. After the last event of the fifth
// lighthouse the counter stays at 2, past the end of its actions, and the result is none.
static Row<StdPeriodEvent> NextEvent(Room& room) {   // none: the step has no more
  const auto voyage = VoyageOf(room);
  const auto& actions = kEvents[voyage->mileageinfo.size() - 1];
  const auto next = std::size_t(room.Number(kVoyageEvent));
  for (const auto& event : next < actions.size() ? RowsWhere(&StdPeriodEvent::eventAction1, int(actions[next]))
                                                 : List<Row<StdPeriodEvent>>())
    if (event->shipID == 0 || event->shipID == int(voyage->selwarshipid)) return event;
  return Row<StdPeriodEvent>();
}
// Leaves the counter alone, so asking again brings the same event until EndEvent accepts it.
static void BeginEvent(Room& room) {
  const auto event = NextEvent(room);
  if (!event) return;
  if (event->eventAction1 == EVENT_SkillUp) LearnFirstSkills(room, event->value1_1, int(VoyageOf(room)->selskill));
  room.Send(SM_STARTEVENT, {.stdid = kNewCaptains, .eventid = std::uint32_t(event->eventID)});
}
static void OpenChest(Room& room, const TCM_GETAWARDS& ask) {
  if (!IsUnderWay(room)) return;
  const auto step = VoyageOf(room)->mileageinfo.back();
  if (ask.mileageid != step->mileageid || step->isgetawards || !IsReached(room, int(step->mileageid)))
    return RefuseVoyage(room);
  // This flag bars a second opening, and AskForEvent and EndEvent refuse until it is set.
  step->isgetawards = true;
  for (const auto& item : InChest(int(step->mileageid))) Give(room, item->stdId, item->num);
  room.Send(SM_GETAWARDS, {.stdid = ask.stdid, .mileageid = ask.mileageid});
  BeginEvent(room);
}
static void AskForEvent(Room& room, const TCM_NOTHAVEAWARDEVENT& ask) {
  if (!IsUnderWay(room)) return;
  const auto step = VoyageOf(room)->mileageinfo.back();
  if (ask.mileageid != step->mileageid || !step->isgetawards) return RefuseVoyage(room);
  BeginEvent(room);
}

static bool IsOffered(const StdPeriodEvent& event, std::uint32_t choice) {
  const int wanted = int(choice);
  // A skill is chosen from the second and third values alone, and 0 counts if a column holds it.
  // For other events 0 is refused below, so an unfilled column can't pass for a choice.
  if (event.eventAction1 == EVENT_SelSkill) return wanted == event.value1_2 || wanted == event.value1_3;
  return wanted && (wanted == event.value1_1 || wanted == event.value1_2 || wanted == event.value1_3);
}
static void ChangeShip(Room& room, TPeriodInfo& voyage, const TCM_EVENT& ask) {   // once, for money
  const auto row = GetMetaData<StdPeriodEvent>(EVENT_WarshipChange);
  if (voyage.specialgroupidstatus || !IsOffered(*row, ask.sel)) return RefuseVoyage(room);
  // Paid after the checks and before any change: a refused choice costs nothing, and a failed
  // payment leaves the ship and the flag as they were.
  if (!Pay(room, WARSHIP::ECurrencyType_SuperDiamond, std::uint32_t(row->value1_4))) return;
  voyage.selwarshipid = ask.sel;
  voyage.specialgroupidstatus = true;
  const PaidPack pack(room, WARSHIP::ECurrencyType_SuperDiamond, std::uint32_t(row->value1_4));
  GiveShip(room, ask.sel);
  room.Tell(SM_SENDACTIVITYINFO);
  room.Send(SM_EVENTCOMPLETE, {.stdid = ask.stdid, .eventid = ask.eventid, .isSuccess = true});
}
static void EndEvent(Room& room, const TCM_EVENT& ask) {
  if (!IsUnderWay(room)) return;
  const auto voyage = VoyageOf(room);
  // The change of ship is not among the actions in kEvents, so it branches off before the request
  // is compared with the next event.
  if (ask.eventid == EVENT_WarshipChange) return ChangeShip(room, *voyage, ask);
  const auto event = NextEvent(room);
  const bool isChoice = event && (event->eventAction1 == EVENT_SelWarShip || event->eventAction1 == EVENT_SelSkill);
  if (!event || event->eventID != int(ask.eventid) || !voyage->mileageinfo.back()->isgetawards ||
      (isChoice && !IsOffered(*event, ask.sel)))
    return RefuseVoyage(room);
  BringAbout(room, *voyage, *event, ask.sel);
  const std::size_t step = voyage->mileageinfo.size();
  // At the second lighthouse, with two events, the first end makes the counter 1 and he stays; the
  // second makes it 2, so the third is added and the counter returns to 0. The fifth has no
  // successor, so its counter isn't reset.
  if (std::size_t(++room.Number(kVoyageEvent)) == kEvents[step - 1].size() && step < kSteps) {
    Reach(*voyage);
    room.Number(kVoyageEvent) = 0;
  }
  room.Tell(SM_SENDACTIVITYINFO);
  room.Send(SM_EVENTCOMPLETE, {.stdid = ask.stdid, .eventid = ask.eventid, .isSuccess = true});
}

const Answers kVoyage{{CM_GETACTIVITYINFO, TellVoyage},
                      {CM_GETAWARDS, OpenChest},
                      {CM_EVENT, EndEvent},
                      {CM_NOTHAVEAWARDEVENT, AskForEvent},
                      {CM_GETTASKAWARDS, PayTasks}};
const Events kVoyageTimes{{EachLogin, TellVoyage}, {EachSecond, EndVoyage}};
}
