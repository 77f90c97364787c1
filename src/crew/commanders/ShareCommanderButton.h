// Shows a commander to others in the chat, at most once in ten seconds.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ShareCommanderButton : public GUIGridCell {
 public:
  void Show(int stdId) { mStdId = stdId; }
  void Update();   // in each frame: the pause after a share

 private:
  float PauseLeft() const;
  void OnClickShareButton();

  Child<Sprite> mPause{this, "CD"};
  Child<Label> mSecondsLeft{this, "Label"};
  Click mClick{this, ".", &ShareCommanderButton::OnClickShareButton};
  int mStdId = 0;
};
