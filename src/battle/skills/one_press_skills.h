// Those special skills that the server tells more of than their clock.
#pragma once
#include "battle/skills/CycleSkill.h"

namespace PROTO_ARENA_SKILL {
struct TSM_SKILL_MISSILE_ATTACK;
}

// Calls a missile down on the ship that is aimed at. It flies once the server has told everyone.
class XunYangMissileAttackSkill : public CycleSkill {
 public:
  XunYangMissileAttackSkill() : CycleSkill({.fireFirst = true, .askOwner = false}) {}
  void DoSkill(const PROTO_ARENA_SKILL::TSM_SKILL_MISSILE_ATTACK& Attack);

 protected:
  bool Allowed() const override;
  void Fire() override;
};

// She lies still behind her armour until she is told to go on.
class WaterFortressSkill : public CycleSkill {
 public:
  std::uint32_t SkillState = 0;   // not 0: it is on

 protected:
  void Fire() override;
};
