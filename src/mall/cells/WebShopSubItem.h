// Tabs of the mall: a shop within a shop, and a gift in the list of gifts. Fragments `MallAisle` and `GiftShopTab`.
#pragma once
#include "ui/lists/TagUI.h"

inline namespace GlobalDatas {
struct webShopGoodsUnit;
struct webShopUnit;
}

class WebShopSubItem : public TagItem {
 public:
  void Selected(bool isChosen) override;
  void Show(const webShopUnit& shop);
  void Show(const webShopGoodsUnit& gift);

 private:
  Child<Label> mSubName{this, "subTypeName"};
  Node mHighlight{this, "Highlight"}, mRedpoint{this, "redpoint"};
};
