// What a purchase in the web shop has brought.
#include "ui/common/rewards/GiftsResultUILogic.h"

#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "ui/common/rewards.h"
using PROTO_SOCIAL_GMDP_SHOP::TItem;

const TemplateOf<GiftsResultUILogic> kTemplate{"WebShop/GiftsResultFrame"};

void ShowGiftsResult(const List<Ref<TItem>>& items) { Open<GiftsResultUILogic>(items); }

void GiftsResultUILogic::OnOpen(const Any& param) {
  const auto* items = param.TryGet<List<Ref<TItem>>>();
  if (!items) return;
  // The lambda reads the list by reference, through param, so it may only be used while OnOpen()
  // runs; the cell's place is also the index into the list.
  grd_ItemRewardList.Fill(items->size(), [&](Common2023Item& cell, int i) {
    cell.UpdateData((*items)[i]->StdID, ToText((*items)[i]->Num));
  });
}
