// Seaplanes circle where their captain sends them: whoever hides below is seen through smoke and water.
#include "battle/control/fight_flags.h"
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Sends a captain's seaplane out, lights up enemies below it for his camp, and calls it back. Send
// starts the flight through Skills and Flights, or turns one that is already up. EachSecond then
// compares who is inside the circle with what was told last, and orders the landing when its time
// is over. OnFlightOver starts the skill's clock. mScouts holds the circle and the time by ship,
// and Flights knows whether the plane is still up.
constexpr std::uint32_t kScoutSees = 5000;   // hundredths of a unit, round its circle's centre

namespace {
class Scouts : public Part {
 public:
  using Part::Part;
  void Send(Ship& ship, SeaSkill& skill, const TCM_SKILL_DETECTWARPLANE_OPER& ask);
  void TellSent(Ship& ship, SeaSkill& skill);
  void OnFlightOver(Ship& ship, std::uint32_t group) override;
  void EachSecond() override;

 private:
  void ShowBelow(const Ship& ship, std::optional<glm::vec2> centre);
  struct Scout {
    double until = 0;   // then it is called back
    glm::vec2 centre{0};
    std::uint32_t sent = 0;
  };
  std::map<std::uint32_t, Scout> mScouts;                           // by ship
  std::map<std::pair<std::uint32_t, std::uint32_t>, bool> mBelow;   // by the scout's ship, and who is there
};
const SkillRows kScouts{{ST_WaterAirforceSkill, OnPress(), AtStart(&Scouts::TellSent)}};
const SkillWords kScoutWords{{CM_SKILL_DETECTWARPLANE_OPER, &Scouts::Send}};
}

void Scouts::Send(Ship& ship, SeaSkill& skill, const TCM_SKILL_DETECTWARPLANE_OPER& ask) {
  constexpr double kStays = 45;   // seconds
  constexpr float kHeight = 12.5f;
  // Both places come from the client and are used only after this test.
  if (!IsPlace(ask.StartPosition) || !IsPlace(ask.TargetPosition)) return;
  const Place from{At(ask.StartPosition), ask.StartPosition->py}, to{At(ask.TargetPosition), kHeight};
  const Group group{ship.index, WaterAirforce};
  const bool wasUp = mBattle.The<Flights>().IsUp(group);
  // Only a start uses the skill. If Skills refuses, nothing has been changed yet.
  if (!wasUp && !mBattle.The<Skills>().Use(ship, skill)) return;   // up there it goes where it is sent
  Scout& scout = mScouts[ship.index];
  // A new flight forgets the last one's circle and count. Sending it elsewhere leaves until alone:
  // up at 100 s, it is called back at 145 even if turned at 130.
  if (!wasUp) scout = {.until = mSea.now + kStays};
  const glm::vec2 way = to.at - from.at;
  // The circle's centre lies 25 units short of the target, half of its radius of 50: from (0, 0)
  // to (100, 0) it is (75, 0). The least length avoids dividing by zero if both places are the
  // same; the centre is then the target.
  scout.centre = to.at - way / std::max(glm::length(way), 0.01f) * (kScoutSees / 200.f);
  ++scout.sent;
  mBattle.The<Flights>().Of(group).target = to.at;
  if (wasUp)
    Tell(SM_WARPLANE_CHANGE, {.Index = ship.index,
                              .StartPosition = from,
                              .TargetPosition = to,
                              .GroupIndex = WaterAirforce,
                              .UnitIndex = UnitOf(group)});
  else
    mBattle.The<Flights>().SendOne(group, skill.id, from, to);
  TellSent(ship, skill);
}

// Runs at the start too, when the lookup makes an empty entry, so that 0 is told.
void Scouts::TellSent(Ship& ship, SeaSkill& skill) {
  constexpr std::uint32_t kOften = 4;
  Tell(SM_SKILL_DETECTWARPLANE_INFO, {.time = Now(),
                                      .skill_stdid = skill.id,
                                      .Radius = kScoutSees,
                                      .UnitIndex = ship.index,
                                      .select_max = kOften,
                                      .select_cur = mScouts[ship.index].sent});
}

void Scouts::OnFlightOver(Ship& ship, std::uint32_t group) {
  if (group != WaterAirforce) return;
  // Set back before TellSent, which reads it.
  mScouts[ship.index].sent = 0;
  SeaSkill* skill = mBattle.The<Skills>().Find(ship, mBattle.The<Flights>().Of({ship.index, WaterAirforce}).skill);
  if (!skill) return;
  TellSent(ship, *skill);
  // The wait counts from the end of the flight, so a long one doesn't eat it up.
  skill->ready = mSea.now + skill->Takes();   // its clock begins now
  Tell(SM_SKILL_USE_STATE, {.UnitIndex = ship.index, .SkillId = skill->id});
}

void Scouts::EachSecond() {
  for (auto& [index, scout] : mScouts) {
    const Group group{index, WaterAirforce};
    const bool isUp = mBattle.The<Flights>().IsUp(group);
    // Called without a centre as well: once the plane is gone, those it had lit must be hidden
    // again.
    ShowBelow(*mSea.Find(index), isUp ? std::optional(scout.centre) : std::nullopt);
    if (!isUp || mSea.now < scout.until) continue;
    // Moves the time on so that the landing isn't ordered anew each second while the plane flies
    // home.
    scout.until = mSea.now + 60;   // it is on its way
    Tell(SM_WARPLANE_LAND, {.Index = index, .GroupIndex = WaterAirforce, .UnitIndex = UnitOf(group), .state = true});
  }
}

void Scouts::ShowBelow(const Ship& ship, std::optional<glm::vec2> centre) {
  List<std::uint32_t> seen;
  for (const Ship& other : mSea.ships) {
    if (other.camp == ship.camp) continue;
    // Without a centre nobody is below, and flags that were set are taken back.
    const bool isBelow = centre && other.IsAfloat() && glm::distance(other.place, *centre) < kScoutSees / 100.f;
    if (isBelow) seen.push_back(other.index);
    bool& wasBelow = mBelow[{ship.index, other.index}];
    // Only a change is told, and only for the scout's camp.
    if (std::exchange(wasBelow, isBelow) != isBelow)
      Tell(SM_PROP_CHANGE, {.UnitIndex = other.index, .flags = {TFightFlag{.id = kSharedSight, .value = isBelow}}}, 0,
           ship.camp);
  }
  // While the plane is up the whole list goes out each second, even if it is empty.
  if (centre || !seen.empty()) Tell(SM_SMOKE_VISIBLE_LIST, {.index = ship.index, .visible_list = seen}, 0, ship.camp);
}
}
