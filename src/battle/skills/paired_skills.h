// Marks, and skills that stand in each other's place.
#pragma once
#include "battle/skills/CycleSkill.h"

// Of two on a ship only the one that the server names can be used.
class PairedSkill : public CycleSkill {
 public:
  using CycleSkill::CycleSkill;
  void SetSkillInfo(int chosen) { mCurChooseSkillId = chosen; }

 protected:
  bool Allowed() const override { return mCurChooseSkillId == Id(); }

 private:
  int mCurChooseSkillId = 0;
};

// Marks one enemy for the whole team. On the marked ship it takes the mark away.
class RallyInfoSkill : public CycleSkill {
 public:
  RallyInfoSkill() : CycleSkill({.askOwner = false}) {}
  void SetMark(int index, bool status);   // for everyone of the team
  int Index() const { return mIndex; }    // below 0: nobody is marked

 protected:
  bool Allowed() const override;
  std::string Hint() const override;
  void Fire() override;

 private:
  int mIndex = -1;
};
