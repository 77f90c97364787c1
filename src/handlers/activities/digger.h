// The digger: cells that are dug for items.
#pragma once
#include "engine/lang.h"

namespace PROTO_SUDOKU {
struct TSudokuProgress;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Digger>(); these say what has changed.
inline Notification<> OnReceiveSudoInfo, OnReceiveSudoAwardID, OnReceiveDiggerDrop;
inline Notification<const Ref<PROTO_SUDOKU::TSudokuProgress>&> OnReceiveUpdateSudokuProgress;

void SendToServerSudokuInfo();
void SendToServerSudokuAWardID(std::uint32_t item);                    // chosen for the whole board
void SendToServerSudokuShowEffect(const List<std::uint32_t>& cells);   // these were shown
}
