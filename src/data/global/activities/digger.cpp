// Keeps the board, and writes down what came.
#include "data/global/activities/digger.h"

#include "core/device/game_prefs.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_SUDOKU.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSudoku.h"
#include "tables/StdSudokuLimit.h"
#include "tables/StdSudokuMassage.h"
using namespace PROTO_SUDOKU;

// Holds the digging board and keeps a written record of what digging brought. Messages update
// cells and tasks, and progress and drops become lines of text through UpdateDigRecord, which
// stores them under a key for each role and raises the red point.
// CheckDiggerHasCompleteAndHasNotReceive joins the board's state with that red point. The
// activity's entry, found through row 1 of StdSudokuLimit, gives the time when it ends.
int GlobalDatas::DugPercent(std::uint32_t dug, int whole) {
  // Widened before multiplying, as 32 bits would overflow from 42949673 on. The rest is cut off: 3
  // of 7 gives 42. A whole of 0 or less gives 0.
  return whole > 0 ? int(std::int64_t(dug) * 100 / whole) : 0;
}

enum { Progressed = 1001, Digged, BoardDone };   // StdSudokuMassage
static std::string PatternOf(int message) {
  const auto row = GetMetaData<StdSudokuMassage>(message);
  return row ? row->des.key : "";
}

Ref<TSudokuProgress> Digger::GetSudokuInfoById(int id) const {
  return FindBy(SudokuProgressInfo, &TSudokuProgress::sudokuid, id);
}
void Digger::UpdateSudokuInfo(const Ref<TSudokuProgress>& cell) {
  ReplaceBy(SudokuProgressInfo, cell, &TSudokuProgress::sudokuid);
}
void Digger::ReceiveUpdateSudokuProgress(const Ref<TSudokuProgress>& cell) {
  const auto row = GetMetaData<StdSudoku>(cell->sudokuid);
  // Updates that add nothing write no line, and neither do cells without a usable row; the cell
  // itself is still passed on below.
  if (cell->sudokuAddProgress && row && row->progress > 0)
    UpdateDigRecord(
        Localise(PatternOf(Progressed), cell->sudokuid, DugPercent(cell->sudokuAddProgress, row->progress)));
  UpdateSudokuInfo(cell);
}
Ref<TTask> Digger::GetDigTaskById(const std::string& id) const { return FindBy(DigTaskList, &TTask::taskid, id); }
void Digger::UpdateDigTaskInfo(const Ref<TTask>& task) { ReplaceBy(DigTaskList, task, &TTask::taskid); }

// A line for each cell that gave something.
void Digger::OnReceiveHandleDiggerDrop(const TSM_SUDOKU_GETAWARD& drop) const {
  Dict<std::uint32_t, std::string> items;
  for (const Ref<TITem>& item : drop.itemList) {
    const auto row = GetMetaData<StdItem_Stuff>(item->itemid);
    // Items of one cell are strung together, so a drop with three items from cell 5 makes one
    // line, not three.
    items[item->usudokuId] += Format("{0} * {1} ", row ? ToText(row->item_name) : "", item->itemnum);
  }
  std::string pattern;
  if (drop.getType == EAwardType_normal) pattern = Replace(Localise(PatternOf(BoardDone)), " ", "");
  if (drop.getType == EAwardType_drop) pattern = Localise(PatternOf(Digged));
  // Other award types leave the pattern empty and write nothing.
  if (pattern.empty()) return;
  for (const auto& [cell, names] : items) UpdateDigRecord(Format(pattern, cell, names));
}

bool Digger::CheckDiggerHasCompleteAndHasNotReceive() const {
  bool isBoardDone = true;
  for (const Ref<TSudokuProgress>& cell : SudokuProgressInfo) {
    const auto row = GetMetaData<StdSudoku>(cell->sudokuid);
    const bool isDone = row && int(cell->sudokuProgress) >= row->progress;
    // One finished cell without its showEffectFlag is enough, whatever the others are like.
    if (isDone && !cell->showEffectFlag) return true;
    // A cell without a row counts as unfinished and so keeps the whole board from being done.
    isBoardDone = isBoardDone && isDone;
  }
  const bool isAwardChosen = DigCompletedAward && (DigCompletedAward->itemid || DigCompletedAward->isget);
  // A finished board calls until an award is chosen or taken; after that, only new lines in the
  // record do.
  return (isBoardDone && !isAwardChosen) || GetRecordRedPointState();
}

Ref<PROTO_ACTIVITY::TActivity> GlobalDatas::DiggerAcitityData() {
  const auto row = GetMetaData<StdSudokuLimit>(1);
  return row ? Datas<Activities>().GetActivityEntryByActivityId(row->activityid) : nullptr;
}
std::int64_t GlobalDatas::DiggerSudokuActivityEndTime() {
  const auto activity = DiggerAcitityData();
  return activity ? activity->ShowStopTime : 0;
}

// What is remembered, for each role
static std::string KeyOf(PrefsType key) { return ToText(key) + Datas<Player>().RoleId(); }

// Asking changes the answer: a true result stores the time, so the next call on the same day
// returns false. Call it only when the frame is really about to be shown.
bool GlobalDatas::IsShowDiggerFrame() {
  constexpr std::int64_t kDayBegin = 4 * 3600;
  // Moving the time back four hours makes the day change at four: 03:59 still belongs to the day
  // before, 04:00 to the new one.
  const auto dayOf = [](std::int64_t time) { return LocalTime(time - kDayBegin).DayNumber(); };
  const std::string key = KeyOf(PrefsType_DiggerElasticFlag);
  std::int64_t last = 0;
  // If nothing readable is stored, the player counts as not having seen it today.
  if (TryParse(GamePrefs::GetString(key), last) && dayOf(last) == dayOf(CurServerTime())) return false;
  GamePrefs::SetString(key, ToText(CurServerTime()));
  return true;
}

constexpr std::size_t kMostLines = 50;
constexpr const char *kBetweenLines = "@", *kEscaped = "&#64;";

List<std::string> GlobalDatas::ReadDigRecord() {
  const std::string text = GamePrefs::GetString(KeyOf(PrefsType_DiggerRecord));
  List<std::string> lines;
  if (!text.empty()) lines = Split(text, kBetweenLines);
  // Drops the oldest lines: of 60, the first 10 go.
  if (lines.size() > kMostLines) lines.erase(lines.begin(), lines.end() - kMostLines);
  // Only after splitting, or a restored @ inside a line would cut it in two.
  for (std::string& line : lines) line = Replace(line, kEscaped, kBetweenLines);
  return lines;
}
void GlobalDatas::UpdateDigRecord(const std::string& record) {
  // The keys contain the role's id, so nothing is written before the player's data is there.
  if (!Datas<Player>().PlayerInfo) return;
  List<std::string> lines = ReadDigRecord();
  if (!record.empty()) AddBounded(lines, kMostLines, record);
  std::string text;
  for (const std::string& line : lines)
    text += (text.empty() ? "" : kBetweenLines) + Replace(line, kBetweenLines, kEscaped);
  GamePrefs::SetString(KeyOf(PrefsType_DiggerRecord), text);
  SetRecordRedPointState(true);
}
bool GlobalDatas::GetRecordRedPointState() {
  const auto limit = GetMetaData<StdSudokuLimit>(1);   // battles dig before he may see it
  // The end time is 0 when the activity isn't there, so the comparison fails and the point stays
  // dark, though the stored flag remains.
  return limit && Datas<Player>().MilitaryRank() >= limit->rank && DiggerSudokuActivityEndTime() >= CurServerTime() &&
         GamePrefs::GetInt(KeyOf(PrefsType_DiggerRecordRedPoint)) == 1;
}
void GlobalDatas::SetRecordRedPointState(bool isNew) {
  GamePrefs::SetInt(KeyOf(PrefsType_DiggerRecordRedPoint), isNew);
}
