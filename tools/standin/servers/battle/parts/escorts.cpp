// Ships under orders see at whom their flagship fires, and those that lie in ambush dive until they are near.
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/part.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
namespace {
class Escorts : public Part {
 public:
  using Part::Part;
  void OnFire(Volley& volley) override;
  void EachSecond() override;

 private:
  std::map<std::uint32_t, double> mMayDive;   // when, by ship
};
const Joins<Escorts> kEscortsJoin;
}

void Escorts::OnFire(Volley& volley) {
  constexpr float kMeant = 60;   // units from where the shells come down
  if (volley.shells.empty() || !IsPlace(volley.shells[0]->AttackPosition)) return;
  const glm::vec2 aim = At(volley.shells[0]->AttackPosition);
  float least = kMeant;
  for (const Ship* enemy : mSea.EnemiesOf(volley.ship))
    if (const float off = glm::distance(enemy->place, aim); off < least) {
      least = off;
      volley.ship.mind.target = enemy->index;
    }
}

void Escorts::EachSecond() {
  constexpr float kSurfaces = 85;   // units from the enemy
  constexpr double kBreathes = 25;
  for (Ship& ship : mSea.ships) {
    if (ship.order != kAmbushes || ship.isSailed || !ship.IsAfloat()) continue;
    const bool isFar = mSea.EnemiesOf(ship, kSurfaces).empty(), dives = isFar && mSea.now >= mMayDive[ship.index];
    if (ship.isDived) mMayDive[ship.index] = mSea.now + kBreathes;
    if (ship.isDived ? isFar : !dives) continue;
    ship.isDived = !ship.isDived;
    Tell(SM_DIVE, {.UnitIndex = ship.index, .Dive = ship.isDived});
  }
}
}
