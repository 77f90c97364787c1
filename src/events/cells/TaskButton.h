// The button of a task: it takes what the task has earned, or leads to where the task is done. It stands on the
// button's own node: `Slot<TaskButton> mButton{this, "GoToButton"};`
#pragma once
#include "data/global/activities/prize.h"
#include "ui/framework/screen.h"

class TaskButton : public GUIGridCell {
 public:
  void Show(Prize state, int jump = 0);   // QuickUIType; 0: it leads nowhere
  void Close();                           // the activity isn't on
  void Say(const char* key) const;        // in place of its usual caption
  std::function<void()> onTake;           // its prize waits, and the player touches it

 private:
  void OnClick();
  Click mButton{this, ".", &TaskButton::OnClick};
  Child<Sprite> mFace{this, "Background?"};
  Node mGlow{this, "goPar?"};
  Prize mState = Prize::NotYet;
  int mJump = 0;
};
