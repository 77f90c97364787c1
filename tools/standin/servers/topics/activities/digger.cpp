// Treasure Island: what a captain does in battles and for his tasks digs its stones away.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SUDOKU.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdSudoku.h"
#include "tables/StdSudokuAward.h"
#include "tables/StdSudokuLimit.h"
#include "tables/StdSudokuTask.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::digger {
using namespace PROTO_SUDOKU;

// Turns a captain's deeds into digging on the island. Count moves on the tasks that ask for a deed
// and calls Dig for tasks just finished and for battles; Dig deepens one random closed cell, and
// Find gives what lies there. Once all cells are dug up and Shown has marked them, Choose gives
// one last prize. The state lives in the kept SM_SUDOKU_INFO and SM_SUDOKU_AWARDID, which NextDay
// and BeginAnew clear; missing cells and tasks are added again when next asked for.
static TSudokuProgress& Cell(Room& room, const StdSudoku& row) {
  return FindOrAdd(room.Kept(SM_SUDOKU_INFO).sudokuPro, &TSudokuProgress::sudokuid,
                   {.sudokuid = std::uint32_t(row.id)});
}
static TTask& TaskOf(Room& room, const StdSudokuTask& row) {
  return FindOrAdd(room.Kept(SM_SUDOKU_INFO).tasklist, &TTask::taskstdid,
                   {.taskid = Format("dig-{0}", row.id), .taskstdid = std::uint32_t(row.id)});
}
constexpr std::uint32_t kIsland = 2030;
// False too while no role info is kept or the activity isn't listed. The stop time itself is
// already outside: an island shown from 100 to 200 is on at 199 but not at 200.
static bool IsOn(Room& room) {   // who can't see it yet finds nothing there
  const auto limit = GetMetaData<StdSudokuLimit>(1);
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  if (!role || int(role->MilitaryRank) < limit->rank) return false;
  const auto island = FindBy(room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys, &PROTO_ACTIVITY::TActivity::id, kIsland);
  return island && island->ShowStartTime <= room.time() && room.time() < island->ShowStopTime;
}
static void TellIsland(Room& room) {
  // Asking for each cell and task adds the missing ones, so the client gets a full list even after
  // a reset has emptied it.
  for (const auto& row : EveryRow<StdSudoku>()) Cell(room, *row);
  for (const auto& row : EveryRow<StdSudokuTask>()) TaskOf(room, *row);
  room.Tell(SM_SUDOKU_INFO);
  room.Tell(SM_SUDOKU_AWARDID);
}

// Picks one row of the award group, each as likely as the others. A group without rows sends and
// gives nothing.
static void Find(Room& room, const StdSudoku& cell, int group, EAwardType type) {
  const auto awards = RowsWhere(&StdSudokuAward::GroupID, group);
  if (awards.empty()) return;
  const auto& award = awards[std::uniform_int_distribution<std::size_t>(0, awards.size() - 1)(gChance)];
  room.Send(SM_SUDOKU_GETAWARD,
            {.itemList = {TITem{std::uint32_t(award->itemID), std::uint32_t(award->itemNum), std::uint32_t(cell.id)}},
             .getType = std::uint32_t(type)});
  Give(room, std::uint32_t(award->itemID), std::uint32_t(award->itemNum));
}
static void Dig(Room& room, std::uint32_t depth) {   // somewhere
  const auto closed =
      RowsWhere<StdSudoku>([&](auto& row) { return int(Cell(room, row).sudokuProgress) < row.progress; });
  if (closed.empty()) return;
  const auto& row = closed[std::uniform_int_distribution<std::size_t>(0, closed.size() - 1)(gChance)];
  TSudokuProgress& cell = Cell(room, *row);
  // Depth beyond the cell's need is lost, not carried to another cell: at 90 of 100, a dig of 15
  // adds 10. The subtraction can't wrap below zero, since closed holds just cells short of their
  // row's progress.
  cell.sudokuAddProgress = std::min(depth, std::uint32_t(row->progress) - cell.sudokuProgress);
  cell.sudokuProgress += cell.sudokuAddProgress;
  room.Send(SM_SUDOKUPRO_UPDATE, {.sudokupro = cell});
  const bool isOpen = int(cell.sudokuProgress) >= row->progress;
  Find(room, *row, isOpen ? row->awardGroup : row->dropAwardGroup, isOpen ? EAwardType_normal : EAwardType_drop);
}
// Battles dig once per call whatever the count, and after the tasks have had their digs.
static void Count(Room& room, Goal goal, std::uint32_t count) {
  constexpr std::uint32_t kBattle = 15, kTask = 20;   // how deep they dig
  if (!IsOn(room)) return;
  int place = 0;
  for (const auto& row : EveryRow<StdSudokuTask>()) {
    const auto task = GetMetaData<StdTaskManage>(row->id);
    // Counted before the goal is compared, so it is the row's position in the whole table:
    // finishing the third task digs 20 * 3 = 60 deep, whatever the first two ask for. Reordering
    // the rows changes the depths.
    ++place;
    if (task->completeCondition != int(goal)) continue;
    TTask& mine = TaskOf(room, *row);
    const std::uint32_t before = mine.progress, needed = std::uint32_t(task->ConditionP1);
    mine.progress = CountOn(goal, before, count, needed);
    // Progress that stood still sends nothing and doesn't dig again for a task that was already
    // done.
    if (mine.progress == before) continue;
    room.Send(PROTO_TASKMANAGE::SM_UPDATE,
              {.taskid = mine.taskid, .taskstdid = mine.taskstdid, .progress = mine.progress});
    if (mine.progress == needed) Dig(room, kTask * std::uint32_t(place));
  }
  if (goal == Goal::BATTLES) Dig(room, kBattle);
}
const Deeds kDigs{Count};

static void Shown(Room& room, const TCM_SUDOKU_SHOWEFFECT& ask) {
  for (const auto& row : EveryRow<StdSudoku>()) {
    TSudokuProgress& cell = Cell(room, *row);
    // Cells still closed are passed over even if the client names them. Choose relies on this, as
    // it looks at the flags alone.
    if (!ask.sudokuidlist.Contains(cell.sudokuid) || int(cell.sudokuProgress) < row->progress) continue;
    cell.showEffectFlag = 1;
    cell.sudokuAddProgress = 0;
    room.Send(SM_SUDOKUPRO_UPDATE, {.sudokupro = cell});
  }
}
static void Choose(Room& room, const TCM_SUDOKU_AWARDID& ask) {
  const bool isOpen =
      std::ranges::all_of(EveryRow<StdSudoku>(), [&](auto& row) { return Cell(room, *row).showEffectFlag; });
  const auto award =
      FirstRow<StdSudokuAward>([&](auto& row) { return row.type == EAwardType_end && row.itemID == int(ask.itemid); });
  auto& chosen = room.Kept(SM_SUDOKU_AWARDID);
  // One error answers three cases: a cell not yet shown open, an item that is no end prize, and a
  // prize already chosen, which a nonzero itemid marks.
  if (!isOpen || !award || chosen.itemid)
    return room.Send(SM_SUDOKU_ERROR, {.error = PROTO_ERROR::eError_Sudoku_NotAllEnoughScore});
  chosen = {.itemid = ask.itemid, .isget = 1};
  Give(room, ask.itemid, std::uint32_t(award->itemNum));
  room.Tell(SM_SUDOKU_AWARDID);
}
static void NextDay(Room& room) {   // daily tasks begin anew, and the island after its last prize
  auto& island = room.Kept(SM_SUDOKU_INFO);
  for (const auto& row : EveryRow<StdSudokuTask>())
    if (row->refreshType == 0) TaskOf(room, *row).progress = 0;
  // Cells go only once the last prize is taken, so a half-dug island keeps its progress overnight.
  // Emptying the choice as well lets Choose give again after the next full dig.
  if (room.Kept(SM_SUDOKU_AWARDID).itemid) {
    island.sudokuPro.clear();
    room.Kept(SM_SUDOKU_AWARDID) = {};
  }
}

static void BeginAnew(Room& room, std::uint32_t activity) {
  if (activity != kIsland) return;
  // Must be worked out before the records are emptied below. It goes by progress and not by
  // showEffectFlag, so cells that were dug up but never shown count as well.
  const bool isDugUp = std::ranges::all_of(
      EveryRow<StdSudoku>(), [&](auto& row) { return int(Cell(room, *row).sudokuProgress) >= row->progress; });
  if (isDugUp && !room.Kept(SM_SUDOKU_AWARDID).itemid)   // he hasn't chosen his last prize
    if (const auto award = FirstRow(&StdSudokuAward::type, int(EAwardType_end)))
      SendAfter(room, {{std::uint32_t(award->itemID), std::uint32_t(award->itemNum)}});
  room.Kept(SM_SUDOKU_INFO) = {};
  room.Kept(SM_SUDOKU_AWARDID) = {};
  TellIsland(room);
}
const Rounds kIslandRounds{BeginAnew};

const Answers kIslandAnswers{{CM_SUDOKU_INFO, TellIsland}, {CM_SUDOKU_SHOWEFFCT, Shown}, {CM_SUDOKU_AWARDID, Choose}};
const Events kIslandDays{{EachMorning, NextDay}};
}
