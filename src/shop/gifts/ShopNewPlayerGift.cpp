// Draws the groups that the server has opened.
#include "shop/gifts/ShopNewPlayerGift.h"

#include "data/global/items/item_columns.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/shops.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_SHOP.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "shop/shop_pages.h"
#include "tables/StdGiftGroup.h"
#include "tables/StdGiftItemGroup.h"
#include "tables/StdNewPlayGift.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
#include "ui/framework/touch.h"
using PROTO_NEW_PLAYER_GIFT::TGiftGroup;

const TemplateOf<ShopNewPlayerGift> kTemplate{"ShopFrameSub/NewPlayerGift"};
const ShopPage kPage{PROTO_SHOP::EShopShowType_Target1, typeid(ShopNewPlayerGift)};
const GiftPage kPresentPage{GiftKind::NewPlayerGifts, typeid(ShopNewPlayerGift)};

void ShopNewPlayerGift::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  SendNewGifInfo();
}
// The red status is cleared on leaving and not on opening, so this page leaves it alone while it
// is in view.
void ShopNewPlayerGift::HideUI() {
  Datas<Shops>().NewPlayerGiftRedStatus = false;
  Screen::HideUI();
}
void ShopNewPlayerGift::ReloadDatas() {
  const auto groups = GiftGroupsOnOffer();
  mGifts.Fill(groups.size(), [&](NewPlayerGiftItemCell& cell, int i) { cell.ReloadData(groups[i]); });
}
// Runs in each frame but works once a second: a refresh at 10.4 sets the next to 11.4, and frames
// before that return at once. Only the time texts change here; the cells are not filled again.
void ShopNewPlayerGift::OnUpdate() {
  if (gClock.seconds < mTickAt) return;
  mTickAt = gClock.seconds + 1;
  for (int i = 0; i < mGifts.Size(); ++i) mGifts[i].RefreshMinuts();
}

// An id of 0 gives an empty list without a lookup. Callers take an empty list to mean that there
// is nothing to show: ShowLastGift opens no window, and ReloadData hides the highlights.
static List<CostItem> ItemsOfGroup(int id) {   // 0: none
  const auto row = id ? GetMetaData<StdGiftItemGroup>(id) : Row<StdGiftItemGroup>();
  return row ? WithItem(ItemColumns(*row, "Itemid", "Num")) : List<CostItem>();
}
void ShopNewPlayerGift::ShowLastGift(const StdNewPlayGift& gift) {
  List<SimpleItemData> items;
  for (const CostItem& item : ItemsOfGroup(gift.FutureShow)) items.push_back({item.itemId, item.mCount});
  if (items.empty()) return;
  mNext->InitDatas(items, ToText(gift.FutureName), "");
  PushUIBase(&*mNext);
}

// A group

void ShowPrice(const StdNewPlayGift& gift, Label& amount, Sprite& icon) {
  enum { Money = 1, Coins };   // GiftType
  // Set before the branches, so that a cell filled again with a gift of another type does not keep
  // the old icon.
  icon.Object().SetActive(gift.GiftType == Coins);
  if (gift.GiftType == Coins) return ShowPrice(Cost(gift.CurrencyType, gift.CurrencyCount), amount, icon);
  const auto product = ProductOf(gift);
  // Any type other than Money and Coins shows a fixed text in place of a price.
  amount.text = gift.GiftType == Money ? PriceText(product) : Localise("ID_StdNewplayinggift_08");
  // The label is used again for other gifts, so a colour left from an earlier price must not stay.
  amount.color = Colour4();
}

// The colour goes into the text as markup: with ResourceMapDown 3, "A" becomes "[fefb9b]A[-]", and
// with 2 it gets e8aee8. Other values leave the name as it is.
static std::string InItsColour(const StdGiftGroup& group, const std::string& name) {
  enum { Holiday = 2, Lifetime };   // ResourceMapDown
  if (group.ResourceMapDown == Lifetime) return Format("[fefb9b]{0}[-]", name);
  return group.ResourceMapDown == Holiday ? Format("[e8aee8]{0}[-]", name) : name;
}
void ShopNewPlayerGift::NewPlayerGiftItemCell::ReloadData(const Ref<TGiftGroup>& group) {
  mGroup = group;
  StandsFor(*mRoot, group->CurGiftID);   // the question names no gift
  const auto row = GetMetaData<StdGiftGroup>(int(group->GiftGroupID));
  const auto gift = GetMetaData<StdNewPlayGift>(int(group->CurGiftID));
  // A group that lacks either row hides its whole cell, and the return below keeps the rest from
  // reading an empty row. The same call brings the cell back when it is later filled with a
  // complete group.
  SetRootActive(row && gift);
  if (!row || !gift) return;
  const bool canBuy = group->IsGrey;   // despite its name
  mPicture->path = Format("Gui/NewPlayerGiftBj/gifttypebj/{0}", row->ResourceMap);
  mBadge->text = BadgeOf(*row);
  mKind->text = KindOf(*row);
  mItemName->text = InItsColour(*row, ToText(gift->listname));
  mDescript->text = ToText(gift->EmphasisName);
  mWorth->text = ToText(gift->Valuename);
  ShowPrizes(mGoods, WithItem(ItemColumns(*gift, "reward", "rewardnum")));
  // Two columns look ahead: EmphasisShow gives the items drawn in the cell itself, while
  // FutureShow gives those of the preview window behind the look button.
  const List<CostItem> next = ItemsOfGroup(gift->EmphasisShow);
  mHighlights.SetActive(!next.empty());   // the last gift has none after it
  ShowPrizes(mHighlights, next);
  mGray.SetActive(!canBuy);
  mBuyButton->isEnabled = canBuy;
  mLookButton.SetActive(canBuy && gift->FutureShow != 0);
  ShowPrice(*gift, *mForFree, *mMoneyIcon);
  RefreshMinuts();
}
// Called by ReloadData and then by the page each second. It works from the stored group, and a
// cell that has not been given one shows no time.
void ShopNewPlayerGift::NewPlayerGiftItemCell::RefreshMinuts() {
  constexpr GiftClock kClock{"ID_StdNewplayinggift_11", "ID_StdNewplayinggift_12", 30};
  mTime->text = mGroup ? TimeLeftText(*mGroup, kClock) : "";
}
void ShopNewPlayerGift::NewPlayerGiftItemCell::OnclickBuy() {
  BuyNewGift(*GetMetaData<StdNewPlayGift>(int(mGroup->CurGiftID)));
}
void ShopNewPlayerGift::NewPlayerGiftItemCell::OnclickLookButon() {
  Owner<ShopNewPlayerGift>().ShowLastGift(*GetMetaData<StdNewPlayGift>(int(mGroup->CurGiftID)));
}
