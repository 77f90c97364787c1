// In the server's order; there is neither a count nor a dialog of its own.
#include "shop/goods/ShopRecommendUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/shops/quote.h"
#include "data/global/shops/shelves.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_SHOP.h"
#include "shop/shop_pages.h"
#include "tables/StdShopIcon.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
using namespace PROTO_SHOP;

// Shows a shop's picks as a row of cards, each with one offer or a grid of them, and sells them
// after a question. ShowUI requests the list, and ReloadDatas fills the cards from what the shop
// data holds, now and after each refresh. Every Offer keeps its item and goods for the later
// touch, and takes the shop's id from the screen that owns it.
const TemplateOf<ShopRecommendUILogic> kTemplate{"ShopFrameSub/Recommend"};
const ShopPage kPage{EShopShowType_Recommend, typeid(ShopRecommendUILogic)};

void ShopRecommendUILogic::ShowUI(const Any& Param) {
  // Without an id in the parameter the last shop stays. It is set before the base call and the
  // request, which then both find the new one.
  if (const int* shop = Param.TryGet<int>()) mShopId = std::uint32_t(*shop);
  Screen::ShowUI(Param);
  SendToServerShopGetItemList(mShopId);
}
void ShopRecommendUILogic::ReloadDatas() {
  const auto shop = Datas<Shops>().GetShopData(mShopId);
  List<Ref<TShopItem>> items;
  // Without a shop or its list the grid is filled with nothing. Items without goods are dropped,
  // as they would make a card with no offer on it.
  if (shop && shop->itemList)
    for (const auto& item : shop->itemList->items)
      if (!item->ShopGoods.empty()) items.push_back(item);
  mRecommends.Fill(items.size(), [&](RecommendItem& cell, int i) { cell.UpdataInfo(items[i]); });
}

void ShopRecommendUILogic::OnUpdate() {
  constexpr float kBit = 2;   // pixels that don't count
  const auto scroll = mRecommends.GetParentScrollView();
  const Bounds packs = scroll->ContentBounds();
  const glm::vec4 view = scroll->GetPanel().FinalClipRegion();   // its middle and its size
  // With its middle at 0 and a width of 800, the view begins at -400, and the left arrow appears
  // once the packs reach beyond -402.
  mLeft.SetActive(!packs.isEmpty && packs.left < view.x - view.z / 2 - kBit);
  mRight.SetActive(!packs.isEmpty && packs.right > view.x + view.z / 2 + kBit);
}

void ShopRecommendUILogic::RecommendItem::UpdataInfo(const Ref<TShopItem>& item) {
  const auto& goods = item->ShopGoods;
  const bool isOne = goods.size() == 1;
  mBG->path = Format("Gui/Textures/pick_{0}", item->BackImage);
  mTitleName->text = Localise(ToText(item->GoodsName));
  mDesc->text = Localise(ToText(item->Text));
  mOne.SetActive(isOne);
  mMany.SetActive(!isOne);
  // A single offer has its own layout, and the grid isn't filled, since its node has just been
  // hidden.
  if (isOne) return mOneOffer->UpdateInfo(item, goods[0]);
  mManyOffers.Fill(goods.size(), [&](Offer& offer, int i) { offer.UpdateInfo(item, goods[i]); });
}

static List<CostItem> ContentsOf(const TShopGoods& goods) {
  const auto contents = FindMetaData<StdShopIcon>(int(goods.ItemStdID));
  // Goods with a row of their own list what that row holds. Others stand for themselves, and a
  // BuyCount of 0 counts as one piece.
  return contents ? ItemsIn(*contents, "item", "quantity")
                  : List<CostItem>{{int(goods.ItemStdID), std::max(int(goods.BuyCount), 1)}};
}
void ShopRecommendUILogic::Offer::UpdateInfo(const Ref<TShopItem>& item, const Ref<TShopGoods>& goods) {
  mItem = item;
  mGoods = goods;
  ShowPrizes(mContents, ContentsOf(*goods));
  ShowPrice(Quote(Sale::Pick, Owner<ShopRecommendUILogic>().mShopId, *item, *goods), 1, *mPrice, *mMoneyIcon);
  // A Discount of 10 means the full price, so 8 shows the badge and 10 doesn't.
  mDiscountBG.SetActive(goods->Discount < 10);
  mDiscount->text = DiscountText("ID_Shop_Rebate", goods->Discount);
  const bool isLeft = IsLeft();
  mBuyBtn->SetState(isLeft ? Button::State::Normal : Button::State::Disabled, true);   // a grey one tells why
  mMoneyIcon.SetActive(isLeft);
  // Has to come after ShowPrice, whose text it replaces.
  if (!isLeft) mPrice->text = Localise("ID_Shop_SoldOutText");
}
bool ShopRecommendUILogic::Offer::IsLeft() const {   // a limit of 0 allows no purchase at all
  return PurchasesMade(*mGoods) < mGoods->MaxBuyCount;
}
void ShopRecommendUILogic::Offer::OnClickBuyBtn() {
  constexpr int kBought = 8;   // of StdUiSound
  // Checked again at the touch, because a greyed button still answers.
  if (!IsLeft()) return ShowToast(Localise("ID_eError_ShopItem_Lack"));
  const Quote quote(Sale::Pick, Owner<ShopRecommendUILogic>().mShopId, *mItem, *mGoods);
  // The request is copied into the callback, so what is sent is what was quoted when the question
  // was asked, even if the cell is refilled meanwhile.
  const Callback buy{&Owner<ShopRecommendUILogic>(), [request = quote.Request()] {
                       SendToServerShopBuy(request);
                       UISoundPlayer::PlayUISound(kBought);
                     }};
  // Reads the cell whenever it is called instead of keeping a copy, so a new item, price or
  // currency gives another text, as does selling out.
  const auto offer = [this] { return Format("{0} {1} {2}", mItem->ShopItemID, mPrice->text, mMoneyIcon->spriteName); };
  ShowDialog(DialogData(PurchaseQuestion(Format(" {0} ", quote.price), quote.currency, ContentsOf(*mGoods)),
                        Localise("ID_OK"), AtPrice(offer, buy), Localise("ID_Cancel")));
}
