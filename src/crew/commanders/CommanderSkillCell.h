// One of a commander's skills, and from when on it helps. Fragment `CommanderSkill`.
#pragma once
#include "engine/widgets/label.h"
#include "ui/framework/gui_grid.h"

struct CommanderSkillInfo;

std::string UnlockText(const CommanderSkillInfo& info, int stage, int level);   // what it still takes

class CommanderSkillCell : public GUIGridCell {
 public:
  void ReloadData(const CommanderSkillInfo& info, int stage, int level);   // of the commander now

 private:
  Child<Label> mTitle{this, "TitleLabel"}, mName{this, "InfoLabel"}, mUnlock{this, "LevelLabel"},
      mDesc{this, "DescLabel"};
};
