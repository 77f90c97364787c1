// The weapons behind a button, one small disc each: which are loaded, which reload, and with what.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class SkillBase;

class CommonSkillState : public GUIGridCell {
 public:
  void BindSkill(Weak<SkillBase> group, const char* icon);          // none: nothing is shown
  void BindAddtionSkill(Weak<SkillBase> group, const char* icon);   // behind those that are there
  void Update();                                                    // in each frame

 private:
  struct SkillState : GUIGridCell {
    SkillState();
    ~SkillState() override;
    void Update();
    Weak<SkillBase> Skill;
    const char* usualIcon = "";
    Child<Sprite> mFace{this, "Face"}, mIcon{this, "StateSprite"}, mCD{this, "CD"}, mBroken{this, "Broken"};
    Child<Label> mCDLabel{this, "CDLabel"};
    GUIGrid<GUIGridCell> mCells{this, "Cells", "Cell"};   // of a missile launcher: those that are full
  };
  GUIGrid<SkillState> mStates{this, "Grid", "SkillState"};
  struct Weapon {
    Weak<SkillBase> skill;
    const char* icon;
  };
  List<Weapon> mWeapons;
  int mLastReadySkillCount = 0;
  float mUpdateTime = 0;   // seconds until the next refresh
};
