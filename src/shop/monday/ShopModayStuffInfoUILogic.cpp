// The price waits for the show that makes it fall.
#include "shop/monday/ShopModayStuffInfoUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "data/global/ships/property_texts.h"
#include "data/global/shops/monday_shop.h"
#include "data/prices/shops.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "handlers/shops/monday_shop.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "shop/monday/ShopMondayUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMondayShopGoods.h"
#include "ui/cells/prices.h"

// Shows the chosen goods, how many to buy and the total, and sends the purchase. Offer sets the
// goods and a count of 0, which Choose raises to one pack; the buttons then move it by a pack.
// Tenths feeds Price, and Price feeds both the label and the check before buying, so the two
// agree.
void ShopModayStuffInfoUILogic::Offer(Row<StdMondayShopGoods> goods) {
  mCurBuyNum = 0;
  mSelectedGoods = goods;
  ShowUI();
}
void ShopModayStuffInfoUILogic::ReloadDatas() {
  const auto item = mSelectedGoods ? GetMetaData<StdItem_Stuff>(mSelectedGoods->ItemId) : Row<StdItem_Stuff>();
  // Before any goods are offered there is no row, and the methods below would read through an
  // empty one.
  if (!item) return;
  mFace->Show(*item);
  mDiscount->text = RebateText(Tenths());
  mItemDesc->text = GameUtil::GetItemDesc(item);
  mMoneyIcon->spriteName = GameUtil::GetCurrencyIcon(mSelectedGoods->MoneyType);
  // Choosing the same count again fits it to the limit as it now stands and redraws the price.
  Choose(mCurBuyNum);
}

// How many, for how much

int ShopModayStuffInfoUILogic::Tenths() const {
  // While the reveal runs its step isn't 0, so this panel keeps the old rebate until the goods'
  // cell has finished.
  const bool isCheaper = IsCheaperByAnswer(*mSelectedGoods) && Owner<ShopMondayUILogic>().RevealStep() == 0;
  return isCheaper ? mSelectedGoods->AnswerRebate : mSelectedGoods->Rebate;
}
int ShopModayStuffInfoUILogic::Price() const { return MondayPrice(*mSelectedGoods, mCurBuyNum, Tenths()); }
void ShopModayStuffInfoUILogic::Choose(int count) {
  const auto known = Datas<MondayShop>().GetMondayShopGoodsInfo(std::uint32_t(mSelectedGoods->Id));
  const int left = mSelectedGoods->GoodsLimit - (known ? int(known->goodsnum) : 0);
  // With packs of 5, a limit of 20 and 10 bought, 10 are left: asking for 15 gives 10, asking for
  // 0 gives 5. The lower bound is applied last, so the count never drops below a pack.
  mCurBuyNum = std::max(std::min(count, left), mSelectedGoods->Num);
  mBuyNumber->text = ToText(mCurBuyNum);
  ShowMondayPrice(Price(), mSelectedGoods->MoneyType, *mMoneyNumber);
}
void ShopModayStuffInfoUILogic::OnClickAddBuyNum() { Choose(mCurBuyNum + mSelectedGoods->Num); }
void ShopModayStuffInfoUILogic::OnClickSubBuyNum() { Choose(mCurBuyNum - mSelectedGoods->Num); }

void ShopModayStuffInfoUILogic::OnClickBuyStuff() {
  const int price = Price();
  // What costs nothing is bought without a question.
  if (price < 1) return Buy();
  // The lambda holds the price that was shown and works it out anew on confirmation; if they
  // differ, an error appears and nothing is sent.
  const Callback buy{this, [=, this] {   // a new day may have begun since he was asked
                       price == Price() ? Buy() : ShowErrorMsg(PROTO_ERROR::eError_Shop_PriceError);
                     }};
  ShowDialog(DialogData(PurchaseQuestion(Format(" [00ff00]{0}[-] ", price), mSelectedGoods->MoneyType,
                                         {{mSelectedGoods->ItemId, mCurBuyNum}}),
                        Localise("ID_OK"), buy, Localise("ID_Cancel")));
}
void ShopModayStuffInfoUILogic::Buy() { SendModayShopBuyRequest(mSelectedGoods->Id, mCurBuyNum); }
