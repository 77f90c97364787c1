// Against the computer, for who looks on: the next friend's ship, or the one before, and what she can do.
#pragma once
#include "battle/hud/watching/WatchViews.h"
#include "battle/hud/watching/WatchedSkills.h"
#include "ui/framework/screen.h"

class BattlePveWatchLogic : public Screen {
 public:
  void OnUpdate() override {
    mSkills->Update(true);
    mViews->Update();
  }
  bool IsBaseUI() const override { return true; }

 private:
  void Follow(int step);
  void OnClickWatchLeftButton() { Follow(-1); }
  void OnClickWatchRightButton() { Follow(1); }
  Click mWatchLeft{this, "WatchLeft", &BattlePveWatchLogic::OnClickWatchLeftButton};
  Click mWatchRight{this, "WatchRight", &BattlePveWatchLogic::OnClickWatchRightButton};
  Slot<WatchedSkills> mSkills{this, "Skills"};
  Slot<WatchViews> mViews{this, "Views"};
};
