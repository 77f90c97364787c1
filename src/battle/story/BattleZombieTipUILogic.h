// Banners of the night with ghost ships: one with a countdown or a picture, and a small line that runs beside it.
#pragma once
#include "engine/scene/routine.h"
#include "ui/framework/screen.h"

struct StdPveDialog;

class BattleZombieTipUILogic : public GUIGridCell {
 public:
  void Init() override;
  // Over when it has gone, or a newer one took its place. `left`: seconds to count down, in place of the row's own.
  Routine Show(Row<StdPveDialog> row, float left);

 private:
  enum Place { Banner, Line, Places };
  void Write(const StdPveDialog& row);
  void HideTip();
  void HideMinTip() { mMiniTips.SetActive(false); }

  Node mBannerFace{this, "TopZombieTips"}, mTipSprite2{this, "TipSprite2"};
  Child<Label> mTips{this, "Tips"}, mTipNumer{this, "TipNumer"}, mMiniTips{this, "MiniTips"};
  Child<Sprite> mTipSprite{this, "TipSprite"};
  int mShown[Places] = {};
};
