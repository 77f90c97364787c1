// The rest between two storeys of a trial. Its waves are what waits there: waves.h
#pragma once
#include <set>

#include "tools/standin/servers/battle/part.h"

namespace PROTO_ARENA_LOGIC {
struct TCM_TOWER_CLIMBIN_STAND;
}

namespace standin {
class Storeys : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kReports;   // after the waves
  void EachSecond() override;
  void TellState(const SeaCaptain& captain) override;
  void OnStand(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_TOWER_CLIMBIN_STAND&);
  bool BuyReturn(SeaCaptain& captain);   // false: there is none now, or he can't pay

 private:
  void Rest(int storey);
  void TellRest(const SeaCaptain& captain);
  void TellReady();
  void Climb();
  void UseSkills();
  int mStorey = 0;   // that they rest before; 0: they fight
  bool mIsCounted = false;
  std::uint32_t mLeader = 0;               // of the storey where they fight
  List<SeaSkill> mSkills;                  // hers
  std::set<std::uint32_t> mReady;          // ships
  std::map<std::uint32_t, int> mReturns;   // that captains have bought, by ship
};
}
