// Unseen torpedoes: a charge each, at the nearest enemy.
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/bombs.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr std::uint32_t kHunterCharges = 3;
constexpr double kHunterTakes = 20;   // seconds

namespace {
class Hunters : public Part {
 public:
  using Part::Part;
  void OnHunt(Ship& ship, const TCM_SKILL_GHOST_HUNTER& ask);
  void OnAsked(std::uint32_t index, const TCM_SKILL_GHOST_HUNTER_INFO& ask) { TellCharges(index, ask.skill_stdid); }
  void EachSecond() override;

 private:
  void TellCharges(std::uint32_t index, std::uint32_t skill);
  struct Hunter {
    std::uint32_t skill = 0, charges = kHunterCharges;
    double charged = 0;   // when the next one is
  };
  std::map<std::uint32_t, Hunter> mHunters;   // by ship
};
const Words kHunters{{CM_SKILL_GHOST_HUNTER, &Hunters::OnHunt}, {CM_SKILL_GHOST_HUNTER_INFO, &Hunters::OnAsked}};
}

void Hunters::TellCharges(std::uint32_t index, std::uint32_t skill) {
  Hunter& hunter = mHunters[index];
  hunter.skill = skill;
  const double left = hunter.charges < kHunterCharges ? std::max(hunter.charged - mSea.now, 0.) : 0;
  Tell(SM_SKILL_GHOST_HUNTER_INFO, {.time = Now(),
                                    .skill_stdid = skill,
                                    .unCurBeans = hunter.charges,
                                    .unMaxBeans = kHunterCharges,
                                    .unAddBeansCD = std::uint32_t(left * 1000),
                                    .UnitIndex = index});
}

void Hunters::OnHunt(Ship& ship, const TCM_SKILL_GHOST_HUNTER& ask) {
  constexpr double kRuns = 3;   // seconds
  Hunter& hunter = mHunters[ship.index];
  if (!hunter.charges) return;
  if (hunter.charges-- == kHunterCharges) hunter.charged = mSea.now + kHunterTakes;
  if (const auto enemies = mSea.EnemiesOf(ship); !enemies.empty())
    mBattle.The<Bombs>().Drop({ship.index, enemies[0]->place + enemies[0]->Way() * float(kRuns), {8, 8}}, kRuns);
  Tell(SM_SKILL_GHOST_HUNTER, {.time = Now(), .skill_stdid = ask.skill_stdid, .state = 1, .UnitIndex = ship.index});
  TellCharges(ship.index, ask.skill_stdid);
}

void Hunters::EachSecond() {
  for (auto& [index, hunter] : mHunters)
    if (hunter.charges < kHunterCharges && mSea.now >= hunter.charged)
      ++hunter.charges, hunter.charged = mSea.now + kHunterTakes, TellCharges(index, hunter.skill);
}
}
