// A skill that one press uses: it cools down, may be spent, and the server learns of it. Most skills are nothing else;
// a class of their own says where they differ.
#pragma once
#include "battle/skills/SkillBase.h"

struct Cycle {              // where kinds differ
  bool fireFirst = false;   // before the use is spent: a class may look at what is left
  bool moveButton = true;   // a new one's button then goes to its place
  bool askOwner = true;     // only while its owner is ready: alive, and the battle runs
  bool hasEffect = false;   // shows and sounds at once, without waiting for the server
  bool hasClock = true;     // else the server starts it
};

class CycleSkill : public SkillBase {
 public:
  explicit CycleSkill(Cycle cycle = {}) : mCycle(cycle) {}
  void UpdateSkill() override { UpdateClocks(); }   // silence doesn't hold it back
  bool IsReady() const override;
  bool CanTrigger() const override;
  bool OnTriggerSkill(bool all) override;
  void ResetSkill() override;
  std::string WhatIsMissing() const override;

 protected:
  virtual bool Allowed() const { return true; }     // what else a class asks for
  virtual std::string Hint() const { return ""; }   // for the player, while it isn't allowed
  virtual void Fire();                              // tells the server

 private:
  const Cycle mCycle;
};

// For kinds that need no class: `const SkillKind kCommon{ST_CommonSkill, &NewCycleSkill<Cycle{.hasEffect = true}>};`.
template <Cycle cycle>
Ref<SkillBase> NewCycleSkill() {
  return New<CycleSkill>(cycle);
}
