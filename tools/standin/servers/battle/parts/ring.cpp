// Of all against all: the waters shrink, circle by circle, and whoever stays outside loses strength. By the end of the
// battle nothing is left.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

namespace standin {
// Shares of the battle's time: when the first circle is told, how long each is only told, and how long it closes.
constexpr double kQuiet = 0.1, kTold = 0.09, kClosing = 0.08;
constexpr float kRadii[] = {0.62f, 0.42f, 0.26f, 0.12f, 0};   // of the sea
constexpr float kHarm = 0.02f;                                // of a ship's strength, each second and circle

namespace {
class Ring : public Part {
 public:
  using Part::Part;
  void Prepare() override;
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;

 private:
  enum State { kNone, kSoon, kCloses, kOver };   // as the client numbers them
  double Share(double part) const { return part * mBattle.wishes.seconds; }
  void Announce();
  void Enter(State state, double seconds);
  void Close();
  TSM_DRUGCIRCLE Circles() const;
  List<TSM_ADJUST_ENV_VALUE> Times() const;
  State mState = kNone;
  std::size_t mNumber = 0;   // of circles that were told
  Circle mFrom, mNow, mNext;
  double mLasts = 0, mUntil = 0;   // seconds: this state, and by the battle's time
};
const Joins<Ring> kRoyaleRing;
}

void Ring::Prepare() {
  if (mBattle.wishes.mode != emBattleType_DiamondBattle) return;
  constexpr float kCorners = 1.42f;
  mNow = mNext = {{0, 0}, kCorners * mSea.waters.Size()};
  mSea.refuge = {{0, 0}, mSea.waters.Size()};
  mUntil = Share(kQuiet);
}

TSM_DRUGCIRCLE Ring::Circles() const {
  return {.range_drug = std::uint32_t(mNow.radius * 100),
          .position_x_drug = mNow.centre.x,
          .position_z_drug = mNow.centre.y,
          .range_safe = mNext.radius * 100,
          .position_x_safe = mNext.centre.x,
          .position_z_safe = mNext.centre.y};
}
List<TSM_ADJUST_ENV_VALUE> Ring::Times() const {
  return {{.type = PubgCircleTime, .id = std::uint32_t(mLasts)},
          {.type = PubgStateTime, .id = std::uint32_t(mUntil)},
          {.type = PubgState, .id = std::uint32_t(mState)}};
}
void Ring::TellState(const SeaCaptain& captain) {
  if (mState == kNone) return;
  mBattle.TellOne(captain, SM_DRUGCIRCLE, Circles());
  for (const auto& time : Times()) mBattle.TellOne(captain, SM_ADJUST_ENV_VALUE, time);
}

void Ring::Enter(State state, double seconds) {
  mState = state;
  mLasts = seconds;
  mUntil += seconds;
  Tell(SM_DRUGCIRCLE, Circles());
  for (const auto& time : Times()) Tell(SM_ADJUST_ENV_VALUE, time);
}
void Ring::Announce() {          // inside the last one
  constexpr float kLeast = 12;   // units, that captains aim for
  mFrom = mNow;
  const float radius = kRadii[mNumber++] * mSea.waters.Size(),
              room = std::min(mNow.radius, mSea.waters.Size()) - radius;
  mNext = {mNow.centre + Ahead2(mSea.Random(0, 360)) * (mSea.Random(0, 0.7f) * room), radius};
  mSea.refuge = {mNext.centre, std::max(radius, kLeast)};
  Enter(kSoon, Share(kTold));
}
void Ring::Close() {
  const float part = std::min(float(1 - (mUntil - mBattle.Lasted()) / mLasts), 1.f);
  mNow = {glm::mix(mFrom.centre, mNext.centre, part), glm::mix(mFrom.radius, mNext.radius, part)};
  Tell(SM_DRUGCIRCLE, Circles());
}

void Ring::EachSecond() {
  if (!mUntil) return;
  if (mState == kCloses) Close();
  if (mBattle.Lasted() >= mUntil && mState != kOver) {
    if (mState == kSoon)
      Enter(kCloses, Share(kClosing));
    else if (mNumber < std::size(kRadii))
      Announce();
    else
      Enter(kOver, 0);
  }
  for (Ship& ship : mSea.ships)
    if (ship.IsAfloat() && !mNow.Holds(ship.place))
      mBattle.Harm({.victim = ship,
                    .damage = kHarm * float(mNumber) * ship.figures.hitPoints,
                    .kind = kRing,
                    .effects = emDamageEffect_Ring});
}
}
