// Those special skills that the server tells more of than their clock.
#pragma once
#include "battle/skills/CycleSkill.h"

// She lies still behind her armour until she is told to go on.
class WaterFortressSkill : public CycleSkill {
 public:
  std::uint32_t SkillState = 0;   // not 0: it is on

 protected:
  void Fire() override;
};
