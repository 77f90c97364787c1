// The goods that a shop announces.
#include "ui/common/rewards/CommonGetGoodsUILogic.h"

#include "messages/PROTO_SHOP.h"
using PROTO_SHOP::TSM_SHOP_SHOW_ITEM;

const TemplateOf<CommonGetGoodsUILogic> kTemplate{"CommonGetGoodsFrame"};

// One cell is filled for each entry of the notice's lottery list, in its order; a parameter of any
// other type leaves the grid untouched.
void CommonGetGoodsUILogic::OnOpen(const Any& param) {
  const auto* notice = param.TryGet<Ref<TSM_SHOP_SHOW_ITEM>>();
  if (!notice) return;
  const auto& goods = (*notice)->lottery;
  mGoodGrid.Fill(goods.size(), [&](Common2023Item& cell, int i) {
    cell.UpdateData(goods[i]->item_id, ToText(goods[i]->item_count));
  });
}
