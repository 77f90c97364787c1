// The digger: a board of cells where digging gives items. What came is written down, for each role on this device.
#pragma once
#include "data/global/store.h"

namespace PROTO_ACTIVITY {
struct TActivity;
}
namespace PROTO_SUDOKU {
struct TSM_SUDOKU_AWARDID;
struct TSM_SUDOKU_GETAWARD;
struct TSudokuProgress;
struct TTask;
}

inline namespace GlobalDatas {
struct Digger : Facet {
  using Cell = PROTO_SUDOKU::TSudokuProgress;
  using Task = PROTO_SUDOKU::TTask;

  List<Ref<Cell>> SudokuProgressInfo;   // by sudokuid
  List<Ref<Task>> DigTaskList;
  Ref<PROTO_SUDOKU::TSM_SUDOKU_AWARDID> DigCompletedAward;   // chosen for the whole board; none: not yet

  Ref<Cell> GetSudokuInfoById(int sudokuId) const;
  void UpdateSudokuInfo(const Ref<Cell>& data);              // of a known cell
  void ReceiveUpdateSudokuProgress(const Ref<Cell>& data);   // writes it down too
  Ref<Task> GetDigTaskById(const std::string& taskId) const;
  void UpdateDigTaskInfo(const Ref<Task>& data);
  void OnReceiveHandleDiggerDrop(const PROTO_SUDOKU::TSM_SUDOKU_GETAWARD& drop) const;

  bool CheckDiggerHasCompleteAndHasNotReceive() const;   // the lobby points at it
};

int DugPercent(std::uint32_t dug, int whole);         // of a cell
Ref<PROTO_ACTIVITY::TActivity> DiggerAcitityData();   // none: it isn't on
std::int64_t DiggerSudokuActivityEndTime();           // 0: it isn't on
bool IsShowDiggerFrame();                             // true once a day, which begins at four

// The record, remembered between runs
List<std::string> ReadDigRecord();   // the last 50 lines, oldest first
void UpdateDigRecord(const std::string& record);
bool GetRecordRedPointState();   // there are new lines
void SetRecordRedPointState(bool isNew);
}
