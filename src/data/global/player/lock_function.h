// From which level on a locked feature is open. -1: the rules don't say.
#pragma once

enum LockedFunc {
  LockPaint = 1,
  LockSkill,
  LockZuDui,   // teams
  LockMember,
  LockZhanDui,
  LockLimitChallenge,
  LockOilLottery,
  LockTianTi,   // the ladder
  LockBattleRoom,
  LockDiamondBattle,
  LockPveCarrer,
  LockEsports,
  LockSecretary
};

namespace LockFunction {
int GetLockdFunLevel(LockedFunc func);   // of the player's military rank
int GetLockdFunVIPLevel(LockedFunc func);
}
