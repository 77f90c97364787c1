// What a lottery holds, the best first, and how likely each group is.
#pragma once
#include "ui/cells/Common2023Item.h"
#include "ui/common/PopUp.h"

class LotteryShipJackpotPreviewUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // of StdLotteryCore

 private:
  struct Group : GUIGridCell {
    Child<Label> mTitle{this, "Title"};
    GUIGrid<Common2023Item> mItems{this, "Items", "Item"};
  };
  Child<Label> mTitle{this, "Title", "ID_LotteryShop_zuozhanshi002"};
  GUIGrid<Group> mGroups{this, "Groups", "Group"};
  Click mCloseButton{this, "CloseButton", &LotteryShipJackpotPreviewUILogic::Close};
};
