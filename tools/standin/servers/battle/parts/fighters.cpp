// Fighters: full magazines when they leave; once they are back, one after the other is repaired, and then all are
// loaded.
#include "battle/skills/fighter_skills.h"
#include "battle/skills/skill_types.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;
using PROTO_ARENA_LOGIC::SM_WARPLANE_AUTO_FIRE;

namespace standin {
namespace {
// Keeps no state of its own: the skill, the planes and their hit points are in the Flights entry
// of each ship's fighter group. Taking off and coming back set off reports to clients, and
// EachSecond makes those in the air fight.
class Fighters : public Part {
 public:
  using Part::Part;
  void OnSkill(std::uint32_t index, const TCM_SKILL_PLANE_FIGHT_EQUIPSLOT& ask);
  void OnState(std::uint32_t index, const TCM_SKILL_PLANE_FIGHT_CHANGE_STATE& news);
  void OnFlightBegun(Ship& ship, std::uint32_t group) override;
  void OnFlightOver(Ship& ship, std::uint32_t group) override;
  void EachSecond() override;

 private:
  void TellAll(std::uint32_t index, int state);   // FighterState
  void Attack(Group group, const Flight& fighters);
};
const SkillRows kFighterSkill{{ST_FighterSkillControl, OnPress()}};
const Words kFighterWords{{CM_SKILL_PLANE_FIGHT_EQUIPSLOT, &Fighters::OnSkill},
                          {CM_SKILL_PLANE_FIGHT_CHANGE_STATE, &Fighters::OnState}};
}

void Fighters::OnSkill(std::uint32_t index, const TCM_SKILL_PLANE_FIGHT_EQUIPSLOT& ask) {
  // Remembered with the flight, because TellAll has to name the skill in its messages and is
  // called from events that do not carry it.
  mBattle.The<Flights>().Of({index, Fighter}).skill = ask.skill_stdid;
}
void Fighters::OnFlightBegun(Ship& ship, std::uint32_t group) {
  if (group == Fighter) TellAll(ship.index, Fighter_Fly);
}
void Fighters::OnFlightOver(Ship& ship, std::uint32_t group) {
  if (group == Fighter) TellAll(ship.index, Fighter_Repair);
}

// Sends two messages, both at the start and at the end of a flight: the state of every plane, then
// a full magazine of 8 out of 8.
void Fighters::TellAll(std::uint32_t index, int state) {
  constexpr std::uint32_t kRepair = 3000, kLoad = 6000, kShells = 8;   // ms
  const Flight& flight = mBattle.The<Flights>().Of({index, Fighter});
  TSM_SKILL_PLANE_FIGHT_WEAPON_INFO news{.time = Now(),
                                         .skill_stdid = flight.skill,
                                         .unitindex = index,
                                         .state = std::uint32_t(state),
                                         .relode_time = kLoad,
                                         .relive_index = 1,
                                         .relode_cd = kLoad};
  // Planes are numbered from 1 in the order of their slots. A lost one takes kNewFighterTakes, a
  // damaged one 3000 ms and a whole one 1000 ms.
  for (const auto& [slot, plane] : flight.planes)
    news.weapon.push_back(TPLANE_FIGHT_WEAPON{.index = std::uint32_t(news.weapon.size() + 1),
                                              .equipslot = slot,
                                              .hp = std::uint32_t(plane.hitPoints),
                                              .relive_time = plane.hitPoints <= 0 ? kNewFighterTakes
                                                             : plane.IsHurt()     ? kRepair
                                                                                  : 1000u});
  Tell(SM_SKILL_PLANE_FIGHT_WEAPON_INFO, news);
  Tell(SM_SKILL_PLANE_FIGHT_INIT_SHELL,
       {.time = Now(), .skill_stdid = flight.skill, .unitindex = index, .shell_init = kShells, .shell_count = kShells});
}

void Fighters::OnState(std::uint32_t index, const TCM_SKILL_PLANE_FIGHT_CHANGE_STATE& news) {
  constexpr std::uint32_t kState = 2, kCount = 4;
  // The client's message carries one value, and its type says what that is: with 4 the shells
  // left, with 2 the state of the plane. Other types are passed over.
  if (news.type == kCount)
    Tell(SM_SKILL_PLANE_FIGHT_UPDATE_SHELL,
         {.time = Now(), .skill_stdid = news.skill_stdid, .unitindex = index, .shell_count = news.value});
  if (news.type == kState)
    Tell(SM_SKILL_PLANE_FIGHT_INFO,
         {.time = Now(), .skill_stdid = news.skill_stdid, .unitindex = index, .plane_state = news.value}, index);
}

void Fighters::EachSecond() {   // they attack what flies near them, by themselves
  // Just fighter groups in the air attack, but what they attack may be a group of any kind.
  for (const auto& [group, flight] : mBattle.The<Flights>().All())
    if (group.second == Fighter && flight.isUp) Attack(group, flight);
}
void Fighters::Attack(Group group, const Flight& fighters) {
  constexpr float kReach = 40, kHits = 0.4f, kRounds = 2;   // units; chance a second; that strike together
  // There is no break, so one flight of fighters fires at each enemy flight within reach in the
  // same second.
  for (auto& [other, prey] : mBattle.The<Flights>().All()) {
    // The test of camps also keeps a flight from finding itself, as it has its own ship's camp.
    const bool isNear = prey.isUp && mSea.Find(other.first)->camp != mSea.Find(group.first)->camp &&
                        glm::distance(prey.place, fighters.place) < kReach;
    const auto alive = [](auto& entry) { return entry.second.hitPoints > 0; };
    // The first plane with hit points left is the target each time, so the hits gather on one
    // until it is down and then pass to the next. The shooter is chosen the same way.
    const auto victim = std::ranges::find_if(prey.planes, alive);
    const auto shooter = std::ranges::find_if(fighters.planes, alive);
    // Nobody fires if either side has no plane left, so both iterators are valid from here on.
    if (!isNear || victim == prey.planes.end() || shooter == fighters.planes.end()) continue;
    // Sent before the chance is drawn, so clients see the shooting even when it misses.
    Tell(SM_WARPLANE_AUTO_FIRE, {.UnitIndex = group.first,
                                 .WarplaneIndex = UnitOf(group),
                                 .TargetIndex = other.first,
                                 .TargetIndex2 = UnitOf(other),
                                 .sourceWarplaneGroup = Fighter,
                                 .sourceEquipSlot = shooter->first,
                                 .targetEquipSlot = victim->first});
    // Four seconds in ten bring a hit on average, about one every 2.5 seconds. Each hit counts as
    // two rounds of the dogfight damage reckoned for the fighters' own ship.
    if (mSea.Random(0, 1) < kHits)
      mBattle.The<Flights>().Hit(other, victim->first, group.first,
                                 kRounds * Flights::Flak(*mSea.Find(group.first), AtSea::DogfightDamage), false);
  }
}
}
