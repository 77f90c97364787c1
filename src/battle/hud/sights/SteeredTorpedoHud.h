// While the camera is with a torpedo that the player steers: its hit points, how long it still runs, and the way back.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/screen.h"

class SteeredTorpedoHud : public Screen {
 public:
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  struct Pip : GUIGridCell {
    Child<Sprite> mFull{this, "Full"};
  };
  void OnClickKaiTianView();
  GUIGrid<Pip> mPips{this, "Hps", "Hp"};
  Child<Sprite> mTime{this, "KTTime"};
  Child<Label> mSeconds{this, "Seconds"};
  Click mBack{this, "KaiTianView", &SteeredTorpedoHud::OnClickKaiTianView};
};
