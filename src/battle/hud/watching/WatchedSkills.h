// What the ship that somebody looks at can do: her own skills, what helps her, then all else. Fragment `WatchedSkills`.
#pragma once
#include "battle/hud/skills/BattleSkillButton.h"

class ShipController;

class WatchedSkills : public GUIGridCell {
 public:
  void Update(bool isCoop);   // in each frame; against the computer other skills are hidden

 private:
  GUIGrid<BattleSkillButton> mSkills{this, "SkillGrid", "Skill"};
  List<Weak<SkillBase>> mShown;
};
