// A card with a hint, in the middle of a course's battle. A touch takes it away, or it goes by itself.
#pragma once
#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

struct StdPvePicture;

class GuideStepTipsUILogic : public Screen {
 public:
  Routine Show(Row<StdPvePicture> card);   // over when it has gone
  void OnClose() override { mIsTouched = true; }

 private:
  Child<Texture> mPicture{this, "texBG"};
  Click mTap{this, "texBG", &GuideStepTipsUILogic::OnClose};
  Node mTapSign{this, "TapSign"}, mEffect{this, "goEffect"};
  Child<Label> mTitle{this, "lblTitle"}, mDescription{this, "lblDescription"};
  bool mIsTouched = false;
  int mShown = 0;   // cards so far: an earlier one notices that it is over
};
