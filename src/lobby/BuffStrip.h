// The items that help the player for a while, each with the time that it has left.
#pragma once
#include "data/global/player/buff_items.h"
#include "ui/framework/gui_grid.h"

class Label;
class Texture;
struct StdItem_Buff;

class BuffStrip : public GUIGridCell {
 public:
  void SetBuffInfo();   // again each second, for their times

 private:
  struct BuffItem : GUIGridCell {
    void Init() override;
    void Show(int itemId, Row<StdItem_Buff> buff, float endTime);
    void OnPressBuffItem(SceneObject& item, bool isPressed);
    Child<Texture> mBuffSprite{this, "Sprite"};
    Child<Label> mBuffCD{this, "Label"};
    Row<StdItem_Buff> mBuffItem;
  };
  GUIGrid<BuffItem> mBuffGrid{this, "BuffGrid", "GBF1"};
  WhileShown mChanges{this, &BuffStrip::SetBuffInfo, OnReceiveRateManageItem};
};
