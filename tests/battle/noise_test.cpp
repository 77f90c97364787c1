// A server gone mad: any message at any time, with units that exist and that don't, and with numbers of all kinds. The
// battle goes on. FRAMES=100000 in the environment makes it a long run, best on a build with sanitizers.
#include <cstdlib>

#include "tests/fixtures/noise.h"
#include "tests/fixtures/sea_battle.h"

namespace {
struct BattleNoise : SeaBattle, testing::Test {
  void FightAgain() {   // some messages end the battle, or take the player's ship away
    Receive(TSM_SELF_HERO{.SelfRoleIndex = 1});
    AddShip(1, 1, "me", 11012, {0, 0, 0});
    AddShip(2, 2, "foe", 12010, {-60, 0, 30});
    AddShip(3, 1, "r3", 14010, {40, 0, 0});
    Receive(TSM_START{.DurationTime = 600});
    for (std::uint32_t unit = 1; unit <= 3; ++unit) {
      Receive(TSM_RELIVE{.Index = unit});
      Receive(TSM_SHIP_APPEAR{.Index = unit});
    }
  }
};
}   // namespace

static List<const CommandEntry*> MessagesOfBattles() {
  List<const CommandEntry*> messages;
  for (const CommandEntry* entry : AllCommands())
    if (entry->direction == Direction::FromServer && entry->command.module >= 152 && entry->command.module <= 155)
      messages.push_back(entry);
  return messages;
}

TEST_F(BattleNoise, NoMessageEndsTheBattle) {
  const char* wanted = std::getenv("FRAMES");
  const int frames = wanted ? std::atoi(wanted) : 600;
  const auto messages = MessagesOfBattles();
  Noise noise;
  for (int frame = 0; frame < frames; ++frame) {
    if (frame % 100 == 0) FightAgain();
    for (int i = 0; i < 3; ++i) {
      const CommandEntry& entry = *messages[noise.Dice(int(messages.size()))];
      Dispatch(entry.command, entry.body ? noise.Body(*entry.body) : "");
    }
    Pass(1 / 30.f);
    if (frame % 100 == 0) {
      ForgetFaults();
      ForgetSent();
    }
    if (frame % 5000 == 4999) std::printf("%d frames, %zu ships\n", frame + 1, Battle().GetAllShips().size());
  }
  ForgetFaults();

  constexpr int kLate = 4000;   // who comes now is steered as ever
  Receive(TSM_START{.DurationTime = 600});
  AddShip(kLate, 1, "late", 11010, {-50, 0, -50});
  Receive(
      TSM_MOVE{.Index = kLate, .position_x = -50, .position_z = -40, .Speed = 6, .current_x = -50, .current_z = -46});
  Pass(2);
  ASSERT_TRUE(Ship(kLate));
  EXPECT_GT(Ship(kLate)->GetPosition().z, -49);
  ForgetFaults();
}
