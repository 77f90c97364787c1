// The first ship of each side is its flagship: who loses her has lost.
#include "battle/control/fight_flags.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
class Flagships : public Part {
 public:
  using Part::Part;
  void TellState(const SeaCaptain& captain) override;
  int Winner(bool isTimeUp) override;

 private:
  List<const Ship*> All() const;   // empty where they don't matter
};
const Joins<Flagships> kFlagships;
}

List<const Ship*> Flagships::All() const {
  List<const Ship*> all;
  for (const int camp : {1, 2})
    if (const auto first = std::ranges::find(mSea.ships, camp, &Ship::camp);
        mBattle.wishes.mode == WARSHIP::emBattleType_Head && first != mSea.ships.end())
      all.push_back(&*first);
  return all;
}

void Flagships::TellState(const SeaCaptain& captain) {   // each reads his own side's in blue
  for (const Ship* flagship : All())
    mBattle.TellOne(captain, SM_PROP_CHANGE,
                    {.UnitIndex = flagship->index,
                     .flags = {TFightFlag{
                         .id = std::uint32_t(flagship->camp == mBattle.CampOf(captain) ? kBossMarkBlue : kBossMarkRed),
                         .value = 1}}});
}

int Flagships::Winner(bool) {
  for (const Ship* flagship : All())
    if (!flagship->IsAfloat()) return 3 - flagship->camp;
  return 0;
}
}
