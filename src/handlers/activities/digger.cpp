// Keeps the digger's board.
#include "handlers/activities/digger.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/activities/digger.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_SUDOKU.h"
#include "net/codec/handlers.h"
using namespace PROTO_SUDOKU;

// The digger's cells, tasks and award are kept in Datas<Digger>(), and each change is followed by
// its own notification. A full info replaces cells and tasks, whereas progress and finds are
// merged by methods of the store. Finds are also shown as toasts from here, so that they appear
// without a screen of the digger being open.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleSudokuInfo(const TSM_SUDOKU_INFO& msg) {
  auto& cells = Datas<Digger>().SudokuProgressInfo;
  cells = msg.sudokuPro;
  // Puts the stored cells in order of their ids, whatever order the server used: 7, 2, 5 becomes
  // 2, 5, 7. The message keeps its own order, and its entries must not be null because the
  // comparison reads through them.
  std::sort(cells.begin(), cells.end(),
            [](const Ref<TSudokuProgress>& a, const Ref<TSudokuProgress>& b) { return a->sudokuid < b->sudokuid; });
  Datas<Digger>().DigTaskList = msg.tasklist;
  OnReceiveSudoInfo();
}
static void OnReceiveHandleSudokuAwardID(const TSM_SUDOKU_AWARDID& msg) {
  Datas<Digger>().DigCompletedAward = msg;
  OnReceiveSudoAwardID();
}
// Does nothing on purpose, but gives SM_TASK_UPDATE a handler in the table.
static void OnReceiveHandleUpdateDigTask() {}   // the list of tasks tells it too
static void OnReceiveHandleSudokuProgress(const TSM_SUDOKUPRO_UPDATE& msg) {
  Datas<Digger>().ReceiveUpdateSudokuProgress(msg.sudokupro);
  // Listeners get the cell as the server sent it, after the store has taken it in.
  OnReceiveUpdateSudokuProgress(msg.sudokupro);
}
static void TellFinds(const TSM_SUDOKU_GETAWARD& msg) {   // they come by battles and tasks, wherever he is
  // One toast for each item, so an empty list shows none.
  for (const auto& item : msg.itemList)
    ForceToast({.mDesc = Localise("ID_DiggerGame_Found", GameUtil::GetItemName(int(item->itemid)), item->itemnum),
                .mMsgType = Positive,
                .mTime = kToastToRead});
}
static void OnReceiveHandleDiggerDrop(const TSM_SUDOKU_GETAWARD& msg) {
  TellFinds(msg);
  Datas<Digger>().OnReceiveHandleDiggerDrop(msg);
  OnReceiveDiggerDrop();
}
static void OnReceiveHandleDiggerError(const TSM_SUDOKU_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerSudokuInfo() { Send(CM_SUDOKU_INFO); }
void SendToServerSudokuAWardID(std::uint32_t item) { Send(CM_SUDOKU_AWARDID, {.itemid = item}); }
void SendToServerSudokuShowEffect(const List<std::uint32_t>& cells) {
  Send(CM_SUDOKU_SHOWEFFCT, {.sudokuidlist = cells});
}

const Handlers kDigger{
    {SM_SUDOKU_INFO, OnReceiveHandleSudokuInfo},          {SM_TASK_UPDATE, OnReceiveHandleUpdateDigTask},
    {SM_SUDOKUPRO_UPDATE, OnReceiveHandleSudokuProgress}, {SM_SUDOKU_AWARDID, OnReceiveHandleSudokuAwardID},
    {SM_SUDOKU_GETAWARD, OnReceiveHandleDiggerDrop},      {SM_SUDOKU_ERROR, OnReceiveHandleDiggerError, HideWaiting},
};
}
