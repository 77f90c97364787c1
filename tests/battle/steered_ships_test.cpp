// Ships of the computer that the server lets this client sail.
#include <ranges>

#include "battle/control/angles.h"
#include "tests/fixtures/sea_battle.h"

// Hands ship 2 to this client and follows her as she sails. TSM_AI_CONTROL has to come before
// TSM_AI_ALLOC: an order for a ship that a player sails is ignored. From then on the client moves
// her and reports it with TCM_MOVE, until TSM_AI_ALLOC_DELETE takes her back.
TEST(SteeredShips, AreSailedRoundIslandsAndReportedUntilTheyAreTakenBack) {
  SeaBattle battle;
  const TSM_AI_ALLOC order{.alloc_index = 2, .index = 1, .position_x = -100, .position_z = 120};
  battle.Receive(order);
  EXPECT_FALSE(battle.Ship(2)->Controll);   // a player sails her
  battle.Receive(TSM_AI_CONTROL{.RoleIndex = 2, .flag = true});
  battle.Receive(order);
  ASSERT_TRUE(battle.Ship(2)->Controll);
  battle.ForgetSent();
  battle.Pass(10);
  const auto reports = battle.Sent<TCM_MOVE>();
  // Counted by index, as reports of the player's own ship may be among them.
  const auto ofHer = std::ranges::count(reports, 2u, [](auto& report) { return std::uint32_t(report.Index); });
  EXPECT_GT(ofHer, 20);
  EXPECT_GT(battle.Ship(2)->GetPosition().z, 20);
  // Obeyed, this would put her at x = 300; her goal lies at -100, so a negative x shows that it
  // was ignored.
  battle.Receive(TSM_MOVE{.Index = 2, .position_x = 300, .current_x = 300});   // only this client knows better
  battle.Pass(0.5f);
  EXPECT_LT(battle.Ship(2)->GetPosition().x, 0);

  battle.Receive(TSM_AI_ALLOC_DELETE{.alloc_index = 2, .index = 1});
  battle.ForgetSent();
  battle.Pass(2);
  EXPECT_FALSE(battle.Ship(2)->IsAIControl());
  for (auto& report : battle.Sent<TCM_MOVE>()) EXPECT_NE(report.Index, 2u);
}

TEST(SteeredShips, SailRoundIslandsAndMooredShipsAndKeepTheirCourseOnceTheyAreThere) {
  SeaBattle battle;   // the player's cruiser lies at 0, the island beyond her
  battle.Receive(TSM_AI_CONTROL{.RoleIndex = 2, .flag = true});
  battle.Receive(TSM_AI_ALLOC{.alloc_index = 2, .index = 1, .position_x = 300, .position_z = 0});
  ShipController& ship = *battle.Ship(2);
  float nearest = 1000, best = 1000;
  // At most 200 seconds, and no longer than until she is within 6 of her goal.
  for (int i = 0; i < 200 && best > 6; ++i) {
    battle.Pass(1);
    nearest = std::min(nearest, glm::distance(ship.GetPosition(), battle.Own().GetPosition()));
    best = std::min(best, glm::distance(ship.GetPosition(), glm::vec3(300, 0, 0)));
  }
  EXPECT_LT(best, 6);
  EXPECT_GT(nearest, battle.Own().GetBodySize() / 8);
  battle.Pass(1);
  battle.ForgetSent();
  const float heading = ship.GetBodyRotation().y;
  battle.Pass(3);
  // Near keeps a heading that crosses the full circle comparable. With the speed below it shows
  // that she sails on instead of turning back to her goal.
  EXPECT_NEAR(Near(ship.GetBodyRotation().y, heading), heading, 3);
  EXPECT_GT(ship.GetShipMoveSpeed(), 1);
}
