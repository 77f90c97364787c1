// Adapt: each layer buys the choice of one of three plans. Layers come back one by one.
#include "battle/skills/skill_types.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr double kLayerTakes = 25;   // seconds

namespace {
// A press goes through Offer, which opens a time to choose but costs nothing. Choose then spends
// the layer and gives the plan, and EachSecond brings layers back.
class Plans : public Part {
 public:
  using Part::Part;
  void Offer(Ship& ship, SeaSkill& skill);
  void Choose(Ship& ship, SeaSkill& skill, const TCM_SKILL_SELECT_ID& ask);
  void TellLayers(Ship& ship, SeaSkill& skill);
  void EachSecond() override;

 private:
  // Created on first use by whichever method asks for the ship, with three charges, no plan chosen
  // and no time to choose.
  struct Layers {
    Charges charges{3, kLayerTakes};
    std::uint32_t chosen = 0;
    double until = 0;   // he may choose
  };
  std::map<std::uint32_t, Layers> mLayers;   // by ship
};
const SkillRows kPlans{{ST_StageSelectOneFromMultipleSkill, OnPress(&Plans::Offer), AtStart(&Plans::TellLayers)}};
const SkillWords kPlanWords{{CM_SKILL_SELECT_ID, &Plans::Choose}};
}

// Offer and Choose both ask here, so a choice is accepted only from the same rows that were
// offered.
static List<std::uint32_t> AllPlans() {
  constexpr int kPlan = 26;   // Skill_Source
  List<std::uint32_t> plans;
  for (const auto& plan : RowsWhere(&StdSkill::Skill_Source, kPlan)) plans.push_back(std::uint32_t(plan->id));
  return plans;
}

void Plans::TellLayers(Ship& ship, SeaSkill& skill) {
  const Layers& layers = mLayers[ship.index];
  const Charges& charges = layers.charges;
  constexpr auto kTakes = std::uint32_t(kLayerTakes * 1000);
  // How much of the next layer has come back, in milliseconds. With 1 of 3 layers and 10 seconds
  // to wait it is 25000 - 10000 = 15000, and recover_last_time becomes 25000 + 15000 = 40000. With
  // all layers there nothing is under way, and the total is 75000.
  const std::uint32_t passed = charges.Count() < charges.Most() ? kTakes - charges.Wait(mSea.now) : 0;
  Tell(SM_SKILL_SELECT_INFO, {.time = Now(),
                              .skill_stdid = skill.id,
                              .unitindex = ship.index,
                              .select_id = layers.chosen,
                              .skill_layer = charges.Count(),
                              .skill_layer_max = charges.Most(),
                              .recover_layer_times = List<std::uint32_t>(charges.Most(), kTakes),
                              .recover_last_time = charges.Count() * kTakes + passed});
}

void Plans::Offer(Ship& ship, SeaSkill& skill) {
  constexpr double kChooses = 10;
  Layers& layers = mLayers[ship.index];
  // Without a layer no list is sent and an earlier time to choose isn't extended.
  if (!layers.charges.Count()) return;
  layers.until = mSea.now + kChooses;
  Tell(SM_SKILL_SELECT_LIST, {.time = Now(),
                              .skill_stdid = skill.id,
                              .unitindex = ship.index,
                              .skill_ids = AllPlans(),
                              .select_endtime = std::uint32_t(kChooses * 1000)});
}
void Plans::Choose(Ship& ship, SeaSkill& skill, const TCM_SKILL_SELECT_ID& ask) {
  constexpr double kLate = 1;   // the network
  Layers& layers = mLayers[ship.index];
  // Spend stands last because it takes a layer when it succeeds: a choice that is late or not on
  // the list ends the test before it and costs nothing. With the second for the network, a choice
  // counts until 11 seconds after the offer.
  if (mSea.now > layers.until + kLate || !AllPlans().Contains(ask.select_id) || !layers.charges.Spend(mSea.now)) return;
  // Closes the offer, so that one press can't buy a second plan with the layers left.
  layers.until = 0;
  layers.chosen = ask.select_id;
  // The plan is given as a skill of its own number, but with the rank and level of the skill that
  // offered it.
  Give(ship, SeaSkill{.id = ask.select_id, .rank = skill.rank, .level = skill.level}, ship);
  TellLayers(ship, skill);
}

void Plans::EachSecond() {
  mBattle.The<Skills>().ForEach(ST_StageSelectOneFromMultipleSkill, [&](Ship& ship, SeaSkill& skill) {
    // Refill is asked every second, but clients hear of the layers only when it says that
    // something changed.
    if (mLayers[ship.index].charges.Refill(mSea.now)) TellLayers(ship, skill);
  });
}
}
