// A skill that can be used a second time soon after the first.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Lets a skill work twice for one wait. The first press applies it and opens a stage of eight
// seconds in mOpen; a second press in that time applies it again and closes the stage. If none
// comes, Step closes it and puts the rest of the wait back.
constexpr double kSecondStage = 8;   // seconds

namespace {
class SecondWind : public Part {
 public:
  using Part::Part;
  void Press(Ship& ship, SeaSkill& skill);
  void TellStage(Ship& ship, SeaSkill& skill);
  void Step(float) override;

 private:
  std::map<std::uint32_t, double> mOpen;   // until when, by ship
};
const SkillRows kSecondWind{{ST_SecondStageSkill, OnPress(&SecondWind::Press), AtStart(&SecondWind::TellStage)}};
}

void SecondWind::Press(Ship& ship, SeaSkill& skill) {
  // erase returns how many it removed, so this both asks for an open stage and closes it.
  const bool isSecond = mOpen.erase(ship.index);
  if (!isSecond) {
    mOpen[ship.index] = mSea.now + kSecondStage;
    // Ready at once, or the second press would have to wait.
    mBattle.The<Skills>().SetReady(ship, skill, 0);
  }
  mBattle.The<Skills>().Apply(ship, skill);
  TellStage(ship, skill);
}
void SecondWind::Step(float) {
  mBattle.The<Skills>().ForEach(ST_SecondStageSkill, [&](Ship& ship, SeaSkill& skill) {
    const auto open = mOpen.find(ship.index);
    if (open == mOpen.end() || mSea.now < open->second) return;
    // Erased before TellStage, which reads mOpen and so tells that the stage is closed.
    mOpen.erase(open);
    // The stage is taken off the wait: of 60 seconds 52 are left.
    mBattle.The<Skills>().SetReady(ship, skill, skill.Takes() - kSecondStage);
    TellStage(ship, skill);
  });
}
void SecondWind::TellStage(Ship& ship, SeaSkill& skill) {
  const auto open = mOpen.find(ship.index);
  const double left = open == mOpen.end() ? 0 : open->second - mSea.now;
  Tell(SM_SKILL_SECONDSTAGE_INFO, {.time = Now(),
                                   .skill_stdid = skill.id,
                                   .unitindex = ship.index,
                                   .stage_state = open != mOpen.end(),
                                   .stage_time = std::uint32_t(kSecondStage * 1000),
                                   .stage_end_time = std::uint32_t(mBattle.unixTime() + std::lround(left))});
}
}
