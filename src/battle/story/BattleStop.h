// While one lives, the battle's server lets nothing go on: the player reads.
#pragma once

class BattleStop {
 public:
  explicit BattleStop(bool isWanted);
  BattleStop(const BattleStop&) = delete;
  ~BattleStop();

 private:
  const bool mIsWanted;
  static inline int sCount = 0;   // the server hears of the first and of the last
};
