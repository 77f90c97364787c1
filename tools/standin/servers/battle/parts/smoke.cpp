// Smoke hides everyone within it.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr std::uint32_t kSmokeLasts = 15000, kSmokeReach = 2500;   // ms; hundredths of a unit

namespace {
class Smoke : public Part {
 public:
  using Part::Part;
  void Lay(Ship& ship, SeaSkill& skill, const TCM_SKILL_FOG& ask);
  void EachSecond() override;

 private:
  struct Cloud {
    double until = 0;
    glm::vec2 centre{0};
  };
  std::map<std::uint32_t, Cloud> mClouds;   // by unit
  std::uint32_t mNext = 9000;
};
const SkillRows kSmoke{{ST_QuZhuShipVeilSkill, OnPress(CM_SKILL_FOG, &Smoke::Lay)}};
}

void Smoke::Lay(Ship& ship, SeaSkill& skill, const TCM_SKILL_FOG& ask) {
  if (!IsPlace(ask.AttackPos)) return;
  mClouds[mNext] = {mSea.now + kSmokeLasts / 1000., At(ask.AttackPos)};
  Tell(SM_SKILL_FOG, {.time = Now(),
                      .AttackPos = ask.AttackPos,
                      .skill_stdid = skill.id,
                      .ShipIndex = ship.index,
                      .UnitIndex = mNext++,
                      .R = kSmokeReach,
                      .LifeTime = kSmokeLasts});
}

void Smoke::EachSecond() {
  constexpr std::uint32_t kInSmoke = 13;   // StdBuffer
  for (const auto& [unit, cloud] : mClouds) {
    for (Ship& ship : mSea.ships)
      if (glm::distance(ship.place, cloud.centre) < kSmokeReach / 100.f && !ship.buffs.contains(kInSmoke))
        Give(ship, kInSmoke, ship);
    if (mSea.now >= cloud.until) Tell(SM_SKILL_FOG_DISAPPEAR, {.UnitIndex = unit});
  }
  std::erase_if(mClouds, [&](const auto& entry) { return mSea.now >= entry.second.until; });
}
}
