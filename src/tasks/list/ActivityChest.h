// A chest that opens when the player has done enough in a day.
#pragma once
#include "ui/framework/screen.h"

struct StdLiveness;

class ActivityChest : public GUIGridCell {
 public:
  void UpdataInfo(const Row<StdLiveness>& chest);

 private:
  void OnClickItem();
  Child<Sprite> mBox{this, "Sprite"}, mStar{this, "ActiveIcon"};
  Child<Label> mPoints{this, "Box1Label"};
  Node mGlow{this, "YRLA_fx_ui_qrkhbx_1"}, mSparkles{this, "YRLA_fx_ui_huoyuedu_2"};
  Click mOpen{this, ".", &ActivityChest::OnClickItem};
  Row<StdLiveness> mChest;
};
