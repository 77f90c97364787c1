// While the camera is with a torpedo that the player steers: its hit points, how long it still runs, cracks where it
// was hit, to which side the player looks, and the way back.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/screen.h"

class SteeredTorpedo;

class SteeredTorpedoHud : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  struct Pip : GUIGridCell {
    Child<Sprite> mFull{this, "Full"};
  };
  void ShowStrength(const SteeredTorpedo& torpedo);
  void ShowCracks(int most);
  void ShowTime(float left, float whole);
  void OnClickKaiTianView();
  GUIGrid<Pip> mPips{this, "Hps", "Hp"};
  Child<Sprite> mTime{this, "KTTime"}, mCracks{this, "Liewn"};
  Child<Label> mSeconds{this, "Seconds"};
  Node mLeftflag{this, "Leftflag"}, mRightflag{this, "Rightflag"};
  Click mBack{this, "KaiTianView", &SteeredTorpedoHud::OnClickKaiTianView};
  int mCurHp = 0;        // that are shown
  float mLossTime = 0;   // seconds until a loss dims its mark; 0: there is none
  bool mIsRunning = false;
};
