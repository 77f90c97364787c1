// The sources in the explanation of an item: up to five places, each with a button that leads there. A part of a
// screen: `Slot<ItemGainUILogic> mGain{this, "GainLoader"};`
#pragma once
#include "ui/common/jumps/item_sources.h"
#include "ui/framework/gui_grid.h"

class ItemGainUILogic : public GUIGridCell {
 public:
  int InitItems(int itemId);   // how many are shown; without any it hides itself

 private:
  struct PrefabItemGain : GUIGridCell {
    void SetGain(const ItemSource& source, bool isEnd);
    void OnClickGain();
    Child<Label> mText{this, "lbl_gain"};
    Click mGo{this, "btn_gain", &PrefabItemGain::OnClickGain, "ID_Member_GoTo"};
    Node mLine{this, "Line"};
    ItemSource mSource;
  };
  GUIGrid<PrefabItemGain> mGains{this, "grd_ItemGain", "prefabItemGain"};
};
