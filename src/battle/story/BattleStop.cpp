/*
 * Wanted stops share one count: overlapping ones send 1 once, and 0 when the last is gone.
 */
#include "battle/story/BattleStop.h"

#include "battle/handlers/session.h"

BattleStop::BattleStop(bool isWanted) : mIsWanted(isWanted) {
  if (mIsWanted && sCount++ == 0) OnSendToServerBattleSuspend(1);
}
BattleStop::~BattleStop() {
  if (mIsWanted && --sCount == 0) OnSendToServerBattleSuspend(0);
}
