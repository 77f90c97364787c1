// What a commander does for the friends near his ship, too.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Gives a commander's skill to friends near the ship as well. Call reaches all of them at once.
// Cover picks one, and its effect travels as a relay in mRelays: Step hands it over when it lands,
// either when a client tells so through OnRelayed or when the longest time is over.
class SharedSkills : public Part {
 public:
  using Part::Part;
  void Call(Ship& ship, SeaSkill& skill);    // all of them
  void Cover(Ship& ship, SeaSkill& skill);   // the weakest one
  void OnRelayed(std::uint32_t, const TCM_SKILL_TRANSFER_EFFECT& news);
  void Step(float) override;

 private:
  struct Relay {   // a light that carries the cover over
    std::uint32_t from, to;
    // A copy, so the relay doesn't hang on the ship's own skill while it is under way.
    SeaSkill skill;
    double lands;
  };
  List<Relay> mRelays;
};
const SkillRows kSharedSkills{{ST_CatelinaSkill, OnPress(&SharedSkills::Call)},
                              {ST_DallowmereBSkill, OnPress(&SharedSkills::Cover)}};
const Words kRelays{{CM_SKILL_TRANSFER_EFFECT, &SharedSkills::OnRelayed}};
}

void SharedSkills::Call(Ship& ship, SeaSkill& skill) {
  Give(ship, skill, ship);
  for (Ship* mate : mSea.FriendsOf(ship, kNearby)) Give(*mate, skill, ship);
}
void SharedSkills::Cover(Ship& ship, SeaSkill& skill) {
  Give(ship, skill, ship);
  const List<Ship*> mates = mSea.FriendsOf(ship, kNearby);
  // Weakest by hit points left, not by share: an unhurt ship with 8000 goes before one with 20000
  // of 60000. Without friends near, only the ship herself is covered.
  const auto weakest = std::ranges::min_element(mates, {}, &Ship::hitPoints);
  if (weakest == mates.end()) return;
  constexpr double kLongest = 3;           // seconds, should no client tell of it
  constexpr std::uint32_t kLight = 1032;   // StdBullet
  mRelays.push_back({ship.index, (*weakest)->index, skill, mSea.now + kLongest});
  Tell(SM_SKILL_TRANSFER_EFFECT, {.time = Now(),
                                  .skill_stdid = skill.id,
                                  .unitindex = ship.index,
                                  .form_index = ship.index,
                                  .to_index = (*weakest)->index,
                                  .shell_id = kLight});
}
void SharedSkills::OnRelayed(std::uint32_t, const TCM_SKILL_TRANSFER_EFFECT& news) {   // all who see it say so
  for (Relay& relay : mRelays)
    if (relay.from == news.form_index && relay.to == news.to_index && relay.skill.id == news.skill_stdid)
      relay.lands = mSea.now;
}
void SharedSkills::Step(float) {
  for (const Relay& relay : mRelays)
    if (Ship* mate = mSea.now >= relay.lands ? mBattle.AfloatShip(relay.to) : nullptr)
      Give(*mate, relay.skill, *mSea.Find(relay.from));
  // Must follow the loop above: it drops by the same test what was just handed over.
  std::erase_if(mRelays, [&](const Relay& relay) { return mSea.now >= relay.lands; });
}
}
