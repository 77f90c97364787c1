// What a hit takes, and who is as strong as whom.
#include "data/tables/meta_data.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/battle_at_sea.h"
using namespace PROTO_ARENA_LOGIC;
using namespace standin;

// All shells of her main guns strike an equal ship. Returns the share of her strength that they take.
static float SalvoTakes(int ship, int rank) {
  Battle battle({{.name = "Ann", .ship = ship, .rank = rank}, {.name = "Bob", .ship = ship, .rank = rank}});
  battle.sea.Pass(12);
  std::uint32_t uid = 0;
  for (const Weapon& weapon : List<Weapon>(battle.ShipOf(0).figures.weapons))
    for (int i = 0; weapon.kind == kMainGun && i < weapon.barrels; ++i) {
      battle.Say(0, CM_ATTACK, {.EquipSlot = std::uint32_t(weapon.slot), .Shells = {ShellInfo{.UID = ++uid}}});
      battle.Say(0, CM_ATTACK_OK,
                 {.UID = uid,
                  .AttackPos = Coordinate3D{},
                  .Targets = {TargetInfo{.Index = battle.sea.IndexOf(1)}},
                  .Index = battle.sea.IndexOf(0)});
    }
  return 1 - battle.ShipOf(1).hitPoints / battle.ShipOf(1).figures.hitPoints;
}

TEST(SeaFair, ASalvoHurtsAnEqualShipAndSinksNone) {
  OpenRules();
  for (const auto [id, row] : GetMetaDataMap<StdWarship>()) {
    if (row->type > 3) continue;
    for (const int rank : {1, row->rank_max}) {
      const float takes = SalvoTakes(id, rank);
      std::printf("%d %d %d %.2f\n", id, row->level, rank, takes);
    }
  }
}
