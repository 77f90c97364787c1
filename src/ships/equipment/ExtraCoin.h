// What is taken where a roll's material is short: `Slot<ExtraCoin> mInstead{this, "go_ExteraCoin"};`
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/cells/prices.h"
#include "ui/framework/gui_grid.h"

struct ExtraCoin : GUIGridCell {
  void Show(const Cost& cost) {   // unknown: nothing
    SetRootActive(bool(cost));
    if (cost) ShowPrice(cost, *mAmount, *mIcon);
  }
  Child<Texture> mIcon{this, "tex_ExteraCoin"};
  Child<Label> mAmount{this, "lbl_ExteraCoin"};
};
