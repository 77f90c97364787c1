// Each side defends a main tower and one on either hand; against waves only the captains have some.
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/battle/part.h"

namespace standin {
namespace {
class Towers : public Part {
 public:
  using Part::Part;
  void Prepare() override;
  int Winner(bool isTimeUp) override;
};
const Joins<Towers> kTowers;
}

void Towers::Prepare() {
  constexpr int kNorth = 13091;
  const std::uint32_t mode = mBattle.wishes.mode;
  const bool isGuarded = mode == WARSHIP::emBattleType_MobaPVE;   // against waves
  if (mode != WARSHIP::emBattleType_Moba && !isGuarded) return;
  const float size = mSea.waters.Size();
  for (const int camp : isGuarded ? List<int>{1} : List<int>{1, 2})
    for (const int place : {-1, 0, 1}) {
      const int model = kNorth + 1 + place;
      const float off = (place ? 0.28f : 0.42f) * size;
      mBattle.AddShip(camp, {.name = ToText(GetMetaData<StdWarship>(model)->name), .ship = model}, 1,
                      {mSea.waters.NearestFree({float(place) * 0.3f * size, camp == 1 ? -off : off}, 25)});
    }
}

int Towers::Winner(bool isTimeUp) {   // at last those whose towers have more strength left
  float left[3]{};
  for (const Ship& ship : mSea.ships) {
    if (ship.IsMainTower() && !ship.IsAfloat()) return 3 - ship.camp;
    if (ship.IsTower()) left[ship.camp] += ship.hitPoints;
  }
  return !isTimeUp || left[1] == left[2] ? 0 : left[1] > left[2] ? 1 : 2;
}
}
