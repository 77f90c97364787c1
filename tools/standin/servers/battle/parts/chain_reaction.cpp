// Where aircraft of some carriers strike, one of them flies on into the ship, and small torpedoes burst from it.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;
using PROTO_ARENA_LOGIC::SM_SKILL_USE_STATE;

namespace standin {
namespace {
// OnStruck queues a dive and tells of it, Step waits until the dive is due, and Burst turns it
// into torpedoes among the shells of the sea. The damage is theirs to do: the dive itself harms
// nobody here.
class ChainReaction : public Part {
 public:
  using Part::Part;
  void OnStruck(Ship& victim, Ship& by, int kind) override;
  void Step(float) override;

 private:
  struct Dive {
    double hits = 0;
    std::uint32_t plane = 0, by = 0, target = 0;
    // A copy, so the burst uses the skill's figures as they were when the strike hit.
    SeaSkill skill;
  };
  void Burst(const Dive& dive);
  List<Dive> mDives;
  // The last number given to a plane; the messages for the dive and for its hit carry the same
  // one.
  std::uint32_t mPlanes = 0;
};
const SkillRows kChainReaction{{ST_ZSXISkill, OnPress()}};
const Joins<ChainReaction> kJoinsChainReaction;
}

void ChainReaction::OnStruck(Ship& victim, Ship& by, int kind) {
  constexpr float kHeight = 25, kOff = 60, kDives = 2;   // units; seconds
  if (kind != kTorpedoPlane && kind != kBomber) return;
  for (SeaSkill& skill : mBattle.The<Skills>().Of(by)) {
    // The strike itself sets the skill off, without a press, so the wait is checked and set anew
    // right here. Hits that come before skill.ready send no further plane.
    if (skill.Type() != ST_ZSXISkill || mSea.now < skill.ready) continue;
    skill.ready = mSea.now + skill.Takes();
    Tell(SM_SKILL_USE_STATE, {.UnitIndex = by.index, .SkillId = skill.id});
    // Points from the victim towards the carrier. The small offset keeps the vector from being
    // zero when both are at the same place, which normalize can't handle. The plane starts 60
    // units out on that side and takes 2 seconds, so it flies 30 units a second.
    const glm::vec2 way = glm::normalize(by.place - victim.place + glm::vec2(0, 0.01f));
    mDives.push_back({mSea.now + kDives, ++mPlanes, by.index, victim.index, skill});
    Tell(SM_SKILL_PLANE_KAMIKAZE_MOVE, {.time = Now(),
                                        .ownerindex = by.index,
                                        .skill_stdid = skill.id,
                                        .flyinfo = {TFlyInfo{.UID = mPlanes,
                                                             .tarindex = victim.index,
                                                             .curpos = Place{victim.place + way * kOff, kHeight},
                                                             .tarpos = Place{victim.place, kHeight},
                                                             .flytime = std::uint32_t(kDives * 1000)}}});
  }
}
void ChainReaction::Step(float) {
  const auto isDue = [&](const Dive& dive) { return mSea.now >= dive.hits; };
  for (const Dive& dive : List<Dive>(mDives))
    if (isDue(dive)) Burst(dive);
  // Uses the same test as the loop above, so just the dives that have burst are removed; left in,
  // they would burst again at the next step.
  std::erase_if(mDives, isDue);
}

void ChainReaction::Burst(const Dive& dive) {
  constexpr int kTorpedoes = 6;
  constexpr float kSpeed = 20, kFrom = 14, kRuns = 60;   // units a second, units
  const Ship &target = *mSea.Find(dive.target), &by = *mSea.Find(dive.by);
  TSM_SKILL_PLANE_KAMIKAZE_HIT hit{.time = Now(),
                                   .ownerindex = dive.by,
                                   .skill_stdid = dive.skill.id,
                                   .UID = dive.plane,
                                   .tarindex = dive.target,
                                   .speed = kSpeed * 100};
  for (int i = 0; i < kTorpedoes; ++i) {
    // The six leave 60 degrees apart, at 30, 90, 150, 210, 270 and 330 from the target's heading,
    // so none runs straight ahead or astern. Each starts 14 units from her centre and ends 74
    // units from it.
    const glm::vec2 way = Ahead2(360.f / kTorpedoes * float(i) + target.heading + 30),
                    from = target.place + way * kFrom, to = from + way * kRuns;
    hit.Shells.push_back(PROTO_ARENA_SKILL::ShellInfo{
        .UID = ++mSea.lastShell, .StartPosition = Place{from}, .AttackPosition = Place{to}});
    // Kept under the number that was just told as its UID, so clients and server mean the same
    // torpedo. It runs 60 units at 20 a second and so ends after 3 seconds.
    mSea.shells[mSea.lastShell] = {.shooter = dive.by,
                                   .kind = kTorpedo,
                                   .damage = dive.skill.Figure(),
                                   .from = from,
                                   .aim = to,
                                   .speed = kSpeed,
                                   .fired = mSea.now,
                                   .ends = mSea.now + kRuns / kSpeed,
                                   .isJudged = !by.isSailed};
  }
  Tell(SM_SKILL_PLANE_KAMIKAZE_HIT, hit);
}
}
