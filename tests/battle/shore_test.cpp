// Land and other ships: a hull never enters them, and always finds a way out.
#include <random>

#include "battle/control/angles.h"
#include "engine/device/keyboard.h"
#include "tests/fixtures/sea_battle.h"

namespace {
// Steers the player's ship against land and other hulls and checks that she neither enters them
// nor gets stuck. A Helm holds keys down in the global key set, which outlives a battle, and so
// releases them when it ends. Lie puts her somewhere by a server message, Press and Pass let her
// sail, and LandwardEnd tells how far she is from the beach or in it. The limits come in pairs in
// places, so that a ship that stays far off doesn't pass.
struct Helm : SeaBattle {
  ~Helm() override { Press({0, 0}); }
  // Each call sets the state of all four keys: {1, 1} holds W and D and lets go of S and A, and
  // {0, 0} releases everything.
  void Press(glm::vec2 way) {   // as W, S, A and D say it
    for (const auto& [key, isDown] : {std::pair('w', way.y > 0), {'s', way.y < 0}, {'a', way.x < 0}, {'d', way.x > 0}})
      if (isDown)
        gHeldKeys.insert(key);
      else
        gHeldKeys.erase(key);
  }
  void Lie(glm::vec3 place, int heading) {
    Receive(TSM_RESET_POSITION{
        .Index = 1, .position_x = place.x, .position_z = place.z, .Orientation = std::uint32_t(heading)});
  }
  float LandwardEnd() {   // how deep one of her ends is in the island of SeaBattle; below 0: in the open
    float deepest = -1000;
    // Five points from stern to bow stand for the hull, since her middle may be clear while an end
    // is ashore.
    for (const float end : {-0.5f, -0.25f, 0.f, 0.25f, 0.5f}) {
      const glm::vec3 part = Own().GetCenterPos() + Ahead(Own().GetBodyRotation().y) * Own().GetBodySize() * end,
                      off = glm::abs(Flat(part) - glm::vec3(200, 0, 0));
      // The island is a square around x = 200 that reaches 30 each way. A point at x = 165 is 35
      // off and gives -5, and one at x = 170 is on the beach and gives 0.
      deepest = std::max(deepest, 30 - std::max(off.x, off.z));
    }
    return deepest;
  }
};
}

// By the keys, and by the stick with the view anywhere. Every half minute she lies close to the beach again.
TEST(Shore, WhoeverSteersAtRandomBesideItNeverEntersItAndIsNeverHeld) {
  for (const float frame : {1 / 10.f, 1 / 60.f}) {
    Helm battle;
    // A fixed seed makes a failure repeatable and gives both frame rates the same orders.
    std::mt19937 random(7);
    const auto way = [&] { return float(int(random() % 3) - 1); };
    float deepest = -1000, held = 0, longest = 0, bow = 0;
    glm::vec3 place{0};
    for (int second = 0; second < 600; ++second) {
      if (second % 30 == 0)
        battle.Lie(glm::vec3(200, 0, 0) + Ahead(float(random() % 4 * 90)) * (31 + battle.Own().GetBodySize() / 2),
                   int(random() % 360));
      if (second % 3 == 0) {
        const glm::vec2 stick{way(), way()};
        const bool isByKeys = random() % 2;
        battle.Press(isByKeys ? stick : glm::vec2(0));
        // Without a direction the stick is let go, because normalising a zero vector gives no
        // number.
        isByKeys || stick == glm::vec2(0) ? battle.LetGo() : battle.Steer(glm::normalize(stick));
        battle.Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, float(random() % 360), 0});
      }
      battle.Pass(1, frame);
      deepest = std::max(deepest, battle.LandwardEnd());
      const glm::vec3 before = std::exchange(place, battle.Own().GetPosition());
      const float turned = Near(std::exchange(bow, battle.Own().GetBodyRotation().y), bow) - bow;
      // A or D alone by the keys asks for no way ahead or astern, so lying still then isn't being
      // held.
      const bool isAsked = Joystick::IsHeld() && (Joystick::GetPosition.y != 0 || !Joystick::IsByKeys());
      // Counts the seconds in a row in which she is asked to move but neither shifts nor turns.
      // Any progress, or a pause in the orders, starts the count again.
      held = isAsked && glm::distance(place, before) < 0.1f && std::abs(turned) < 0.5f ? held + 1 : 0;
      longest = std::max(longest, held);
    }
    EXPECT_LT(deepest, 0.1f) << frame;
    EXPECT_GT(deepest, -3) << "she has to come near it";
    EXPECT_LE(longest, 5) << frame;
  }
}

TEST(Shore, ASternSheStopsAtTheBeachAsWell) {
  Helm battle;
  // Heading 270 points away from the island, so going astern brings her to the beach, 40 units
  // from her middle.
  battle.Lie({130, 0, 0}, 270);
  battle.Press({0, -1});
  battle.Pass(60);
  EXPECT_LT(battle.LandwardEnd(), 0.1f);
  EXPECT_GT(battle.LandwardEnd(), -5);
  battle.Press({0, 1});
  battle.Pass(15);
  EXPECT_LT(battle.LandwardEnd(), -15) << "and leaves it";
}

// Two shores meet there, and she touches both with bow and stern.
TEST(Shore, NoHollowOfItHoldsAShip) {
  for (const float off : {0.2f, 0.6f, 1.f, 1.5f, 2.f}) {
    Helm battle;
    battle.AddLand({140, 0, 60}, {60, 20, 60});   // its corner lies at x = 170, z = 30
    // At heading 135 she lies aslant, and half her length reaches √½ of itself along each axis.
    // With a length of 20 and off at 1 that is 7.07 + 1 = 8.07, so bow and stern each end one unit
    // from a shore.
    const float reach = battle.Own().GetBodySize() / 2 * std::sqrt(0.5f) + off;
    const glm::vec3 hollow(170 - reach, 0, 30 - reach);
    battle.Lie(hollow, 135);
    float left = 0;
    for (int turn = 0; turn < 6; ++turn) {   // as one leaves a narrow berth
      // Even turns go astern with A held, odd ones ahead with D.
      const float way = turn % 2 ? 1 : -1;
      battle.Press({way, way});
      battle.Pass(8);
      left = std::max(left, glm::distance(battle.Own().GetPosition(), hollow));
      EXPECT_LT(battle.LandwardEnd(), 0.1f) << off;
    }
    EXPECT_GT(left, 10) << off;
  }
}

TEST(Shore, AnOrderThatIsNewerThanThePushOfAKeyStands) {
  Helm battle;
  battle.Press({0, 1});
  battle.Pass(5);
  // Given while W is still down. Letting go of the key afterwards must not cancel the newer order.
  battle.Own().SetAutoMoveDirectionBack();
  battle.Pass(0.1f);
  battle.Press({0, 0});
  battle.Pass(1);
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_MoveBack);
  battle.Press({0, 1});
  battle.Pass(0.5f);
  EXPECT_EQ(battle.Own().AutoMoveType(), AutoMove_None) << "a new push ends it";
}

TEST(Shore, KeysSteerAlongTheHullWhereverThePlayerLooks) {
  for (const float view : {0.f, 90.f, 180.f}) {
    Helm battle;
    const auto sail = [&](glm::vec2 keys, float seconds) {
      battle.Lie({0, 0, 0}, 0);
      // Each trial starts from the same place, heading and rest, or the speed of the last one
      // would spoil it.
      battle.Own().SetManualMoveStopNow();
      battle.Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, view, 0});
      battle.Press(keys);
      battle.Pass(seconds);
      return battle.Own().GetPosition();
    };
    const glm::vec3 ahead = sail({0, 1}, 10), astern = sail({0, -1}, 10);
    EXPECT_GT(ahead.z, 10);
    EXPECT_NEAR(ahead.x, 0, 0.1f);
    EXPECT_LT(astern.z, -5);
    EXPECT_NEAR(astern.x, 0, 0.1f);
    EXPECT_GT(sail({1, 1}, 10).x, 3) << "D: to starboard";
    EXPECT_LT(sail({-1, 1}, 10).x, -3);
    // D alone gives no way, so she first gathers speed and then has something to turn with.
    sail({0, 1}, 10);
    const float bow = battle.Own().GetBodyRotation().y;
    battle.Press({1, 0});
    battle.Pass(3);
    // Near takes the turn closest to the old heading: from 358 to 10 counts as 370, twelve degrees
    // to starboard.
    EXPECT_GT(Near(battle.Own().GetBodyRotation().y, bow), bow + 5) << "she turns while she has way";
  }
}

// However others have run into her: astern, ahead or round, one of them leads out.
TEST(Shore, ShipsThatTouchPart) {
  for (int heading = 0; heading < 360; heading += 30)
    for (const glm::vec3 off : {glm::vec3(0, 0, 12), {0, 0, 5}, {0, 0, -12}, {2, 0, 0}, {-2, 0, 8}, {3, 0, -6}}) {
      Helm battle;
      battle.AddShip(3, 1, "friend", 11010, off, heading);
      float best = 0;
      // Tries astern and ahead from the same overlap. One of them has to bring her more than 2
      // units along, and the other may be blocked.
      for (const float way : {-1.f, 1.f}) {
        battle.Lie({0, 0, 0}, 0);
        battle.Own().SetManualMoveStopNow();
        battle.Press({0, way});
        battle.Pass(5);
        best = std::max(best, std::abs(battle.Own().GetPosition().z));
      }
      EXPECT_GT(best, 2) << heading << " " << off.x << " " << off.z;
    }
}

TEST(Shore, WhoeverIsInAnothersHullNeverPassesThrough) {
  for (const int heading : {0, 45, 90})
    for (const float side : {0.f, 1.f}) {
      Helm battle;
      battle.AddShip(3, 1, "friend", 11010, {side, 0, 6}, heading);
      battle.Press({0, 1});
      battle.Pass(20);
      // The friend's middle is at z = 6, so staying short of it means she hasn't pushed through.
      EXPECT_LT(battle.Own().GetPosition().z, 6) << heading << " " << side;
      battle.Press({0, -1});
      battle.Pass(20);
      EXPECT_LT(battle.Own().GetPosition().z, -15) << "astern is the way out";
      // The same hull stops counting once its ship is a ghost. She starts from below -15 and must
      // get beyond 20, straight through the place that held her.
      battle.Ship(3)->UpdateNetFlags({{kGhost, true}});
      battle.Press({0, 1});
      battle.Pass(40);
      EXPECT_GT(battle.Own().GetPosition().z, 20) << "ghosts are no obstacle";
    }
}
