// Something to feed to somebody: a touch gives one, and holding it more and more; let go beside it, nothing is given.
// Fragment `CrewFeed`.
#pragma once
#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

class FeedCell : public GUIGridCell {
 public:
  void Init() override;
  void ShowItem(int itemId, int exp);   // how much one of it gives

 protected:
  int Held() const;
  float SecondsPressed() const;
  int mItemId = 0, mExp = 0;
  Child<Label> mName{this, "Name"};

 private:
  virtual int HeldOn(
      int count) = 0;                 // this press has come to so many; returns what it comes to now, and previews that
  virtual void Give(int count) = 0;   // 0: it was held, and there was no use for any
  virtual void LetGo() = 0;           // beside it: the preview goes
  void OnClickCell();
  void OnPressCell(SceneObject& cell, bool isPressed);
  void OnRepeated();
  Routine DropUnlessClicked();

  Child<Label> mNum{this, "Num"}, mExpLabel{this, "ExpLabel?", "ID_Guild_EXP"}, mExpValue{this, "ExpValue?"};
  Child<Texture> mIcon{this, "Icon"};
  Child<Sprite> mBG{this, "Bg?"}, mLevel{this, "Level?"};
  Click mClick{this, ".", &FeedCell::OnClickCell};
  int mCount = 0;
  bool mIsHeldOn = false;   // it is no touch any more
  double mPressedAt = 0;    // on the clock
};
