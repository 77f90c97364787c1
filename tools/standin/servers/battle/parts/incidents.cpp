// What happens now and then: bombers come for a lighthouse, and at half time of a ladder battle captains read who is
// likely to win.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

namespace standin {
namespace {
class Incidents : public Part {
 public:
  using Part::Part;
  void Begin() override;
  void Show(const SeaCaptain& captain) override;
  void EachSecond() override;

 private:
  int ChanceOf(int camp) const;   // in hundredths
  double mRaid = 0;               // when it comes; 0: never
  bool mIsHalfOver = false, mIsRaided = false;
};
const Joins<Incidents> kIncidents;
constexpr int kLighthouse = 1;   // StdSceneChange
}

void Incidents::Begin() {   // in one battle of three
  if (mBattle.Scene() == "TwinLantern" && mSea.random() % 3 == 0)
    mRaid = mSea.now + mBattle.wishes.seconds * mSea.Random(0.2f, 0.5f);
}
void Incidents::Show(const SeaCaptain& captain) {   // who comes late sees the ruin
  if (mIsRaided)
    mBattle.TellOne(captain, SM_ENV_VALUE_LIST, {.envvalue = {TENVVALUE{.ID = SceneChange, .Value = kLighthouse}}});
}

int Incidents::ChanceOf(int camp) const {   // by points, and by what is left of the ships
  float sides[3] = {0, 1, 1};
  for (const Ship& ship : mSea.ships)
    if (ship.camp <= 2) sides[ship.camp] += std::max(ship.hitPoints, 0.f) / ship.figures.hitPoints;
  for (const int side : {1, 2}) sides[side] += float(mSea.points[side]) / 50;
  return std::clamp(int(100 * sides[camp] / (sides[1] + sides[2])), 5, 95);
}
void Incidents::EachSecond() {
  if (mRaid && mSea.now >= mRaid && !std::exchange(mIsRaided, true))
    Tell(SM_ADJUST_ENV_VALUE, {.type = SceneChange, .id = kLighthouse});
  const bool isLadder = mBattle.wishes.kind == PROTO_BATTLE_MANAGER::EMatch_Type_Ladder_Match;
  if (!isLadder || mBattle.Lasted() < mBattle.wishes.seconds / 2 || std::exchange(mIsHalfOver, true)) return;
  for (const SeaCaptain& captain : mBattle.Captains())
    if (const int camp = mBattle.CampOf(captain); camp == 1 || camp == 2)
      mBattle.TellOne(captain, SM_SEND_WINGRATE, {.RoleIndex = captain.index, .Rate = std::uint32_t(ChanceOf(camp))});
}
}
