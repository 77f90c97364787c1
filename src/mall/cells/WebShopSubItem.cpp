// Names what it leads to, and marks what is new there.
#include "mall/cells/WebShopSubItem.h"

#include "data/global/shops/mall_goods.h"
#include "data/global/shops/web_shop.h"
#include "engine/widgets/label.h"

void WebShopSubItem::Selected(bool isChosen) { mHighlight.SetActive(isChosen); }
void WebShopSubItem::Show(const webShopUnit& shop) {
  mSubName->text = shop.name;
  mRedpoint.SetActive(shop.isNew);
}
void WebShopSubItem::Show(const webShopGoodsUnit& gift) {
  mSubName->text = gift.title;
  mRedpoint.SetActive(gift.isNew);
}
