// What runs out first in each live shop: three lines on a card.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "handlers/shops/live_shops.h"
#include "ui/framework/gui_grid.h"

struct LiveLine {          // an entry of a shop
  std::int64_t rank = 0;   // the least comes first
  std::string name, count;
  const char* countName = "";    // what is counted
  int currency = 0, price = 0;   // in place of the count
};
std::string LotName(int item, int count);   // "Ship Draw Order ×50"
List<LiveLine> FirstLinesOf(LiveShop shop);
bool IsLiveShopOpen(LiveShop shop);   // to this player, and with something to see

void OpenLiveShops();   // for a screen that shows cards of all three
void CloseLiveShops();

struct LiveLineCell : GUIGridCell {   // fragment `HeartLine`
  void Show(const LiveLine& line);

 private:
  Child<Label> mName{this, "NameLabel"}, mCount{this, "CountLabel"}, mPrice{this, "CurrencyLabel"};
  Child<Label> mCountName{this, "CountName"};
  Child<Sprite> mCurrency{this, "CurrencyIcon"};
  Node mCountNode{this, "CountNode"}, mPriceNode{this, "CurrencyNode"};
};
