// A bounty on each head: it rises with each ship that he sinks.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr int kBounty = 100;

namespace {
class Bounties : public Part {
 public:
  using Part::Part;
  void Show(const SeaCaptain& captain) override;
  void OnSunk(Ship& victim, Ship* by) override;
  int Winner(bool isTimeUp) override;

 private:
  bool ArePaid() const { return mBattle.wishes.mode == WARSHIP::emBattleType_Bounty; }
  // Not const, because reading mRaised adds a 0 for a ship that isn't there yet; her bounty is
  // then the plain 100.
  TSM_BOUNTY On(const Ship& ship) {
    return {.Index = ship.index,
            .ContinuousKill = std::uint32_t(ship.unbroken),
            .BountyValue = std::uint32_t(kBounty + mRaised[ship.index])};
  }
  std::map<std::uint32_t, int> mRaised;   // by ship
};
const Joins<Bounties> kBounties;
}

void Bounties::Show(const SeaCaptain& captain) {
  for (const Ship& ship : mSea.ships)
    if (ArePaid()) mBattle.TellOne(captain, SM_BOUNTY, On(ship));
}

void Bounties::OnSunk(Ship& victim, Ship* by) {
  if (!by || !ArePaid()) return;
  // A victim who had sunk two ships brings 100 + 200 = 300 to the camp of who sank her. Her raise
  // goes back to 0 in the same step, so the message below already shows her at 100 again.
  mSea.bounties[by->camp] += kBounty + std::exchange(mRaised[victim.index], 0);
  mRaised[by->index] += kBounty;
  for (const Ship* ship : {&victim, by}) Tell(SM_BOUNTY, On(*ship));
}

// 0 means that nobody has won yet. Camp 1 is looked at first, and also wins a tie when the time is
// up.
int Bounties::Winner(bool isTimeUp) {
  for (const int camp : {1, 2})
    if (mSea.bounties[camp] >= kBountyToWin) return camp;
  if (!isTimeUp || !ArePaid()) return 0;
  return mSea.bounties[1] >= mSea.bounties[2] ? 1 : 2;
}
}
