// How the sunk come back: by themselves after a while, or when their captain asks. In wars each return takes one of his
// supports, before towers and against the world's boss sooner ones cost money.
#pragma once
#include "data/prices/boss_returns.h"
#include "tables/StdClanWarsArea.h"
#include "tools/standin/servers/battle/part.h"

namespace PROTO_ARENA_LOGIC {
struct TCM_RELIVE;
struct TCM_RELIVE_WORLDBOSS;
}

namespace standin {
bool BuySupport(Room& captain, const Row<StdClanWarsArea>& area);   // false: there is none, or he has been told

class Returns : public Part {
 public:
  using Part::Part;
  void TellState(const SeaCaptain& captain) override;
  void Step(float) override;
  void OnSunk(Ship& victim, Ship*) override;
  void OnRaised(Ship& ship) override;
  void OnCall(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_RELIVE&);
  void OnBossCall(std::uint32_t index, const PROTO_ARENA_LOGIC::TCM_RELIVE_WORLDBOSS& ask);

 private:
  struct Wait {
    double back = 0, called = 0;   // by herself; when her captain may ask
  };
  bool IsWar() const;
  bool IsOfTowers() const;
  double SecondsFor(const Ship& ship);
  std::uint32_t Left(const Ship& ship) const;   // seconds
  void Offer(const SeaCaptain& captain, const Ship& ship);
  void OfferSupport(const SeaCaptain& captain, const Ship& ship);
  void OfferAtTowers(const SeaCaptain& captain, const Ship& ship);
  void OfferAgainstBoss(const SeaCaptain& captain, const Ship& ship);
  bool Pay(SeaCaptain& captain, const Ship& ship);   // to be back now
  BossReturns Helpers(std::uint32_t captain);
  BossReturns OwnShip(const Ship& ship);

  std::map<std::uint32_t, Wait> mWaits;   // by ship that is sunk
  std::map<std::uint32_t, int> mBought;   // by captain's ship
  std::map<std::uint32_t, int> mHelpersBought;
};
}
