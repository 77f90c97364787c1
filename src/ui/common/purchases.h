// Quick ways to get and to use what is missing, over the screen that is open.
#pragma once
#include <functional>

#include "data/global/items/cost.h"

namespace PROTO_ITEM {
struct TSM_ITEM_USE_REQ;
}

namespace Converter {   // StdCurrencyConver: what comes out
enum { Diamonds = 1, Gold, CapsuleCoins };
}
// One currency for another; `count` of the first is chosen to begin with.
void ShowQuickExchangeGoldDialog(int count, int converterID = Converter::Diamonds);

using QuickBuyParam = CostItem;                              // as Cost::Lacking gives them
void ShowSkipShopUI(const List<QuickBuyParam>& materials);   // what of them is missing, to be bought at once

void ShowEngeryTipsUI();   // not enough fuel for a battle: use some, or buy it
void ShowItemUseConfirmDialog(const PROTO_ITEM::TSM_ITEM_USE_REQ& data);   // the server asks before it uses an item

struct SelectData {   // how many of the item to use, at most mCount
  int mId = 0, mCount = 0;
  std::function<void(int count)> mOkCallback;
};
void ShowSelect(const SelectData& data);
