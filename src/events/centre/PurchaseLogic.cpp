// Goods of the activity's own shop, cheaper than usual and each only so many times.
#include "core/doors/dialogs.h"
#include "core/lookups/ship_names.h"
#include "core/text/enumeration.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "handlers/shops/shops.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/prices.h"
#include "ui/framework/touch.h"
#include "ui/lists/ActivityPage.h"
using PROTO_SHOP::TShopGoods, PROTO_SHOP::TShopItem;

// Lists the goods of the shop that belongs to the activity and sends the purchases. Ask requests
// the shop's items, and Draw filters and sorts them and hands each to a row. The row's Show works
// out price and limit and stores a ready request in mRequest. A touch copies that to mAsked, which
// OnSendPurchase sends, either at once or after the player agrees in a dialog.
class PurchaseLogic : public ActivityPage {
  struct PurchaseTaskItem : GUIGridCell {
    void Show(std::uint32_t shop, const TShopItem& item, bool isOpen);
    void OnClickOkButton();
    void OnSendPurchase() { SendToServerShopBuy(mAsked); }
    Child<Label> mOldPrice{this, "OldPriceValue"}, mNewPrice{this, "NewPriceValue"}, mFreeCount{this, "FreeCount"};
    Child<Sprite> mCurrency{this, "Currency/Sprite"}, mCard{this, "Card"};
    Node mMask{this, "BGSpriteMask"};
    Slot<NewSimpleItemBase> mItem{this, "TaskContentItem"};
    Click mOkButton{this, "OKButton", &PurchaseTaskItem::OnClickOkButton};
    PROTO_SHOP::TCM_SHOP_BUY mRequest;   // what is shown
    PROTO_SHOP::TCM_SHOP_BUY mAsked;     // what was touched; the offer may change while he is asked
    int mCurrencyType = 0;
  };
  void Ask() override;
  void Draw() override;
  GUIGrid<PurchaseTaskItem> mRows{this, "Grid", "Item"};
  WhileShown mChanges{this, &PurchaseLogic::ReloadDatas, OnReceiveShopRefresh};
};
const TemplateOf<PurchaseLogic> kTemplate{"ActivityFrameSub/PurchasePanel"};
const ActivityPageOf<PurchaseLogic> kPage{PROTO_ACTIVITY::ID_Recharge};

void PurchaseLogic::Ask() { SendToServerShopGetItemList(Activity().ShopID); }
void PurchaseLogic::Draw() {
  const std::uint32_t shop = Activity().ShopID;
  const auto data = Datas<Shops>().GetShopData(shop);
  // A list of its own, so the removal and sorting below don't disturb the list in the shop's data.
  // It stays empty until that data is there.
  List<Ref<TShopItem>> items = data && data->itemList ? data->itemList->items : List<Ref<TShopItem>>();
  // Show reads ShopGoods[0] without a check, so items without goods must go first.
  std::erase_if(items, [](auto& item) { return item->ShopGoods.empty(); });
  Sort(items, [](auto& a, auto& b) { return a->ShopItemID < b->ShopItemID; });
  // Both ends are exclusive: at StartTime or StopTime itself the shop counts as closed.
  const bool isOpen = Activity().StartTime < CurServerTime() && CurServerTime() < Activity().StopTime;
  mRows.Fill(items.size(), [&](PurchaseTaskItem& row, int i) { row.Show(shop, *items[std::size_t(i)], isOpen); });
}
void PurchaseLogic::PurchaseTaskItem::Show(std::uint32_t shop, const TShopItem& item, bool isOpen) {
  const TShopGoods& goods = *item.ShopGoods[0];
  // A BuyCount of 0 counts as one piece, which also keeps the divisions below from dividing by 0.
  const std::uint32_t pieces = std::max(goods.BuyCount, 1u);
  // Discount is in tenths of the full price: 100 each for 5 pieces makes 500, and a Discount of 8
  // leaves 400. The division rounds down, and the 64-bit product keeps large prices from
  // overflowing.
  const std::uint64_t full = std::uint64_t(goods.Price) * pieces, price = full * goods.Discount / 10;
  StandsFor(*mRoot, Format("{0} {1} {2} {3}", goods.ItemStdID, pieces, goods.CurrencyType, price));
  mRequest = {.ShopID = shop,
              .ShopItemID = item.ShopItemID,
              .ItemID = goods.ItemStdID,
              .BuyCount = goods.BuyCount,
              .Price = std::uint32_t(price)};
  mCurrencyType = int(goods.CurrencyType);
  mCurrency->spriteName = GameUtil::GetCurrencyIcon(mCurrencyType);
  const auto stuff = FindMetaData<StdItem_Stuff>(int(goods.ItemStdID));
  mCard->spriteName = GameUtil::GetUIWeaponStage(stuff ? stuff->item_quality : 1);
  mOldPrice->text = Format("[s]{0}[/s]", full);
  // With a Discount of 10 both prices are equal, and the struck-out one is hidden.
  mOldPrice.SetActive(full != price);
  mNewPrice->text = ToText(price);
  mItem->UpdateData(goods.ItemStdID, Localise("ID_Activity_BuyCount", pieces));
  mFreeCount.SetActive(goods.MaxBuyCount != 0);
  // Purchases and limit are stored in pieces but shown in lots: 15 of 50 pieces, sold 5 at a time,
  // read 3/10.
  mFreeCount->text = Labelled(Localise("ID_Activity_QuotaCount"),
                              Format("{0}/{1}", PurchasesMade(goods) / pieces, goods.MaxBuyCount / pieces));
  // A MaxBuyCount of 0 means no limit, so such goods can't sell out.
  const bool isSoldOut = goods.MaxBuyCount != 0 && PurchasesMade(goods) >= goods.MaxBuyCount;
  // Closed comes before sold out, so goods that are both show the first text.
  mOkButton.SetText(Localise(!isOpen     ? "ID_Activity_NotStarted"
                             : isSoldOut ? "ID_Shop_CanNotBuy"
                                         : "ID_Shop_BuyTitle"));
  mOkButton->isEnabled = isOpen && !isSoldOut;
  mMask.SetActive(!isOpen || isSoldOut);
}
void PurchaseLogic::PurchaseTaskItem::OnClickOkButton() {
  mAsked = mRequest;
  const bool costsDiamonds =
      mCurrencyType == WARSHIP::ECurrencyType_Diamond || mCurrencyType == WARSHIP::ECurrencyType_SuperDiamond;
  // Only a diamond price above 0 is worth a question; goods that are free or cost another currency
  // are ordered at once.
  if (!costsDiamonds || !mRequest.Price) return OnSendPurchase();
  ShowDialog(DialogData(PurchaseQuestion(Format(" [00ff00]{0}[-] ", mRequest.Price), mCurrencyType,
                                         {{int(mRequest.ItemID), int(mRequest.BuyCount)}}),
                        Localise("ID_OK"), {this, &PurchaseTaskItem::OnSendPurchase}, Localise("ID_Cancel")));
}
