// A costume on trial: whole or after a hard battle, and on which of the ships that it was made for.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct StdPainting;

class CostumeViews : public GUIGridCell {
 public:
  void Show(const Row<StdPainting>& costume);   // none: it isn't one
  int CosplaySelectShipId() const { return mShip; }
  bool IsDamaged() const { return mIsDamaged; }

 private:
  struct CosplayPaintItem : GUIGridCell {
    void OnClick();
    int mId = 0;
    Child<Label> mName{this, "Label"};
    Child<Sprite> mGround{this, "BG"};
    Click mSelf{this, ".", &CosplayPaintItem::OnClick};
  };
  void OnClickCosplayNomalBt() { View(false); }
  void OnClickCosplayDamageBt() { View(true); }
  void View(bool isDamaged);
  void ShowChosen();

  Click mNomal{this, "CosplayNomalBt", &CostumeViews::OnClickCosplayNomalBt, "ID_ShipCosplayNomalButton"},
      mDamage{this, "CosplayDamageBt", &CostumeViews::OnClickCosplayDamageBt, "ID_ShipCosplayDamageButton"};
  GUIGrid<CosplayPaintItem> mShips{this, "CosPlayTable", "CosShipItem"};
  int mPaint = 0, mShip = 0;
  bool mIsDamaged = false;
};
