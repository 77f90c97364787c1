// The things in a package, as many as its card has room for. Fragment `MallThings`.
#pragma once
#include "data/global/shops/mall_goods.h"
#include "ui/cells/Common2023Item.h"

class InnerItemPn : public GUIGridCell {
 public:
  void Show(const List<itemVo>& things, std::size_t most = 6);

 private:
  GUIGrid<Common2025Item> mThings{this, "grd_ItemSv", "ItemObj"};
  Child<Label> mMore{this, "lbl_MoreLb"};
};
