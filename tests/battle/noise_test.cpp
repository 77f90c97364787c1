// A server gone mad: any message at any time, with units that exist and that don't, and with numbers of all kinds. The
// battle goes on. FRAMES=100000 in the environment makes it a long run, best on a build with sanitizers.
#include <cstdlib>
#include <limits>
#include <random>

#include "tests/fixtures/sea_battle.h"
#include "tests/fixtures/filled.h"

namespace {
class Noise {
 public:
  std::string Body(const Schema& schema, int depth = 0) {
    std::string out;
    for (const Field& field : schema.fields) {
      const int count = field.rule == Rule::Repeated ? Dice(4) : field.kind == Kind::Record ? Dice(30) != 0 : 1;
      for (int i = 0; i < count; ++i) Put(out, field, depth);
    }
    return out;
  }
  int Dice(int sides) { return int(mRandom() % std::uint32_t(sides)); }

 private:
  void Put(std::string& out, const Field& field, int depth) {
    if (field.kind == Kind::Record)
      return PutCounted(out, field.Number(), depth < 4 ? Body(*field.record, depth + 1) : "");
    if (field.kind == Kind::Text)
      return PutCounted(out, field.Number(), Dice(3) ? Format("r{0}", Dice(12)) : "[ff0000]");
    PutVarint(out, field.key);
    if (field.kind != Kind::Float) return PutVarint(out, Number());
    static constexpr float odd[] = {std::numeric_limits<float>::quiet_NaN(), std::numeric_limits<float>::infinity(),
                                    1e30f, -1};
    const float value = Dice(40) == 0 ? odd[Dice(4)] : float(Dice(600) - 300);
    out.append(reinterpret_cast<const char*>(&value), sizeof value);
  }
  std::uint64_t Number() {   // mostly a unit, else a row of the rules or anything
    static constexpr std::uint32_t rows[] = {11012, 12010, 1000, 1003, 20101, 70131, 1015, 115, 101};
    const int kind = Dice(40);
    return kind == 0   ? mRandom()
           : kind == 1 ? 0xffffffff
           : kind < 8  ? rows[Dice(std::size(rows))]
                       : std::uint32_t(Dice(13));
  }
  std::mt19937 mRandom{20261223};
};

struct BattleNoise : SeaBattle, testing::Test {
  void FightAgain() {   // some messages end the battle, or take the player's ship away
    Receive(TSM_SELF_HERO{.SelfRoleIndex = 1});
    AddShip(1, 1, "me", 11012, {0, 0, 0}), AddShip(2, 2, "foe", 12010, {-60, 0, 30}),
        AddShip(3, 1, "r3", 14010, {40, 0, 0});
    Receive(TSM_START{.DurationTime = 600});
    for (std::uint32_t unit = 1; unit <= 3; ++unit)
      Receive(TSM_RELIVE{.Index = unit}), Receive(TSM_SHIP_APPEAR{.Index = unit});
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
    if (frame % 100 == 0) ForgetFaults(), ForgetSent();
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
