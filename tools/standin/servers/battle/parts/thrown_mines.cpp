// Mines that are thrown, from a stock that fills up again.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/mines.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// A throw takes one mine from the ship's stock and remembers where it is headed; when the client
// reports it down, it is handed to Mines to be laid there. EachSecond fills the stock up again.
// TellStock shows clients the count at the start and after each change.
class ThrownMines : public Part {
 public:
  using Part::Part;
  void Throw(Ship& ship, SeaSkill& skill, const TCM_SKILL_DROPMINE_ATTACK& ask);
  void OnDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_DROPMINE_ATTACK_OK& news);
  void TellStock(Ship& ship, SeaSkill& skill);
  void EachSecond() override;

 private:
  struct Stock {
    // Three mines, and 20 seconds to make up for one; TellStock sends that as 20000.
    Charges charges{3, 20};
    std::optional<glm::vec2> flying;   // to there
  };
  std::map<std::uint32_t, Stock> mStocks;   // by ship
};
const SkillRows kThrownMines{
    {ST_DROPMINEATTACK, OnPress(CM_SKILL_DROPMINE_ATTACK, &ThrownMines::Throw), AtStart(&ThrownMines::TellStock)}};
const SkillWords kThrownMineWords{{CM_SKILL_DROPMINE_ATTACK_OK, &ThrownMines::OnDown}};
}

void ThrownMines::TellStock(Ship& ship, SeaSkill& skill) {
  constexpr float kCircle = 15;   // units across
  // The first look at a ship makes her stock, full.
  const Charges& charges = mStocks[ship.index].charges;
  Tell(SM_SKILL_DROPMINE_INFO, {.time = Now(),
                                .skill_stdid = skill.id,
                                .recharge = charges.Count(),
                                .max_recharge = charges.Most(),
                                .recharge_cd = std::uint32_t(charges.Takes() * 1000),
                                .recharge_times = charges.Wait(mSea.now),
                                .unitindex = ship.index,
                                .radii = kCircle});
}

void ThrownMines::Throw(Ship& ship, SeaSkill& skill, const TCM_SKILL_DROPMINE_ATTACK& ask) {
  constexpr float kSpeed = 60;
  Stock& stock = mStocks[ship.index];
  // Spend comes last, so a throw without a proper place costs no mine.
  if (!ask.Shells || !IsPlace(ask.Shells->AttackPosition) || !stock.charges.Spend(mSea.now)) return;
  // Kept from the throw, because OnDown doesn't read the place out of the report.
  stock.flying = At(ask.Shells->AttackPosition);
  Tell(SM_SKILL_DROPMINE_ATTACK,
       {.unitindex = ship.index, .shells = ask.Shells, .speed = kSpeed, .time = Now(), .skill_stdid = skill.id});
  TellStock(ship, skill);
}
void ThrownMines::OnDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_DROPMINE_ATTACK_OK&) {
  // The exchange empties it, so a second report of the same mine lays nothing.
  if (const auto place = std::exchange(mStocks[ship.index].flying, std::nullopt))
    mBattle.The<Mines>().Lay(ship, *place, skill);
}

void ThrownMines::EachSecond() {
  mBattle.The<Skills>().ForEach(ST_DROPMINEATTACK, [&](Ship& ship, SeaSkill& skill) {
    // Clients hear of it only when Refill says that something was added.
    if (mStocks[ship.index].charges.Refill(mSea.now)) TellStock(ship, skill);
  });
}
}
