// Skills that the server carries out: the client asks, cools down and shows. Here stand those that the server tells
// more of than their clock.
#pragma once
#include "battle/skills/CycleSkill.h"

// A press while it cools down asks for other skills to choose from.
class ChooseSkill : public CycleSkill {
 public:
  ChooseSkill() : CycleSkill({.fireFirst = true, .moveButton = false}) {}
  bool OnTriggerSkill(bool all) override;

 protected:
  void Fire() override;
};

class DeepDivingSkill : public CycleSkill {
 public:
  DeepDivingSkill() : CycleSkill({.moveButton = false, .hasEffect = true}) {}
  void SetSkillInfo(std::uint32_t seconds) { OxygenLimit = seconds; }   // of air that it needs

 protected:
  bool Allowed() const override;

 private:
  std::uint32_t OxygenLimit = 0;
};

// Its shells stick in hulls and go off together: how many, of how many, and whether it works.
class DelayFuseSkill : public CycleSkill {
 public:
  std::uint32_t HitNum = 0, MaxHitNum = 0;
  bool Skill_State = false;
};

// A stance that its user takes and leaves.
class DefendInfoSkill : public CycleSkill {
 public:
  bool Status = false;
  std::string SkillName() const override;
  std::string SkillIcon() const override;

 protected:
  void Fire() override;
};
