// Of all against all: every two minutes an aircraft leaves a crate with a better skill.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/parts/crates.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr double kBetween = 120, kFlight = 20;   // seconds

namespace {
class Supplies : public Part {
 public:
  using Part::Part;
  void Begin() override { mNext = mSea.now + kBetween; }
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;

 private:
  void Send();
  TSM_INIT_AIRDROP mFlight{};   // the last one
  double mNext = 0, mLands = 0;
};
const Joins<Supplies> kSupplies;
}

void Supplies::Send() {   // over the edge, to where ships still sail
  const Circle& refuge = mSea.refuge;
  const glm::vec2 way = Ahead2(mSea.Random(0, 360)), from = -way * (1.3f * mSea.waters.Size()),
                  aim = refuge.centre + Ahead2(mSea.Random(0, 360)) * mSea.Random(0, 0.7f * refuge.radius),
                  to = mSea.waters.NearestFree(aim, 5);   // no crate comes down on land
  const auto now = std::uint32_t(mBattle.unixTime());
  mFlight = {.unitindex = mFlight.unitindex + 1,
             .time_begin = now,
             .position_x_begin = from.x,
             .position_z_begin = from.y,
             .position_x_end = to.x,
             .position_z_end = to.y,
             .time_end = now + std::uint32_t(kFlight)};
  mNext += kBetween;
  mLands = mSea.now + kFlight;
  Tell(SM_INIT_AIRDROP, mFlight);
}
void Supplies::TellState(const SeaCaptain& captain) {
  if (mLands) mBattle.TellOne(captain, SM_INIT_AIRDROP, mFlight);
}

void Supplies::EachSecond() {
  if (mBattle.wishes.mode != WARSHIP::emBattleType_DiamondBattle) return;
  if (mLands && mSea.now >= mLands) {
    mBattle.The<Crates>().Lay({mFlight.position_x_end, mFlight.position_z_end}, 2);
    mLands = 0;
  }
  if (mSea.now >= mNext) Send();
}
}
