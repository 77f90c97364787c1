// Draws his shelves from the store.
#include "shop/dealer/ArmsDealerUILogic.h"

#include "core/doors/toasts.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/market/munition_store.h"
#include "data/global/shops/shelves.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/WARSHIP.h"
#include "shop/dealer/ArmsDealerSelectUILogic.h"
#include "tables/StdGoods.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMunitionStore.h"
#include "ui/cells/prices.h"
#include "ui/common/help.h"

// Shows the goods and the number of boxes from the store's MunitionStoreInfo. ShowUI asks the
// server for it, and the receiver in the header then runs ReloadDatas, which rebuilds the list,
// fills the grid and updates the box counter. A touch on goods hands them to the buy dialog, and a
// touch on the boxes opens ArmsDealerSelectUILogic if there is one to open.
const TemplateOf<ArmsDealerUILogic> kTemplate{"ArmsDealerFrame"};

// Can be null until the server has answered, so callers outside the goods cards test it first.
static auto& Info() { return Datas<MunitionStore>().MunitionStoreInfo; }

void ArmsDealerUILogic::ShowUI(const Any& Param) {
  using namespace WARSHIP;
  Screen::ShowUI(Param);
  mPlayerGoldDiamond->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  SendMunitionStoreGetInfo();
}
void ArmsDealerUILogic::ReloadDatas() {
  // Has to be renewed before Fill, because the cells take their goods from mGoods by index.
  mGoods = ArmsDealerGoods();
  mShopItems.Fill(mGoods.size());
  UpdateLotteryDraw();
}

// Goods

void ArmsDealerUILogic::OnUpdateItems(ArmsDealerShopItem& card, int index) {
  if (index < int(mGoods.size())) card.UpdateItem(mGoods[index]);
}
void ArmsDealerUILogic::ArmsDealerShopItem::UpdateItem(const ArmsShopItemData& goods) {
  mShopItemData = goods;
  Show(*goods.Stuff);
  // The price of one purchase, which may hold several pieces; mPieces shows how many.
  ShowPrice(goods.Price(1), *mItemPrice, *mItemPriceIcon);
  mPieces->text = goods.ShopItemData->Quantity > 1 ? Format("×{0}", goods.ShopItemData->Quantity) : "";
  const std::int64_t left = goods.PurchasesLeft();
  // Needs a filled Info(); ArmsDealerGoods returns no goods without one.
  const std::string wait = GameUtil::FormatVavUzTimerString(std::int64_t(Info()->refresh_time) - CurServerTime());
  // With 3 left it shows the number and the wait. Goods without a limit show nothing here, and
  // sold out goods show the covers below instead.
  mLimitTimes->text = left == 0 || left == kNoLimit ? "" : Localise("ID_StdMunitionStore_Left", left, wait);
  mSoldOutBG.SetActive(left == 0);
  mTimeBG.SetActive(left == 0);
  mRestTime->text = Localise("ID_Shop_MoreIn", wait);
}
void ArmsDealerUILogic::ArmsDealerShopItem::OnClickItem() {
  Owner<ArmsDealerUILogic>().mShopBuyPanel->Offer(mShopItemData);
}

// Boxes

void ArmsDealerUILogic::UpdateLotteryDraw() {
  const auto rules = GetMetaData<StdMunitionStore>(1);
  // Without the rules the labels stay as they were.
  if (!rules) return;
  const std::uint32_t held = Info() ? Info()->boxnum_total : 0, today = Info() ? Info()->boxnum_totay : 0;
  mLotteryDrawLabel->text = Format("{0}/{1}", held, rules->Maxlimit);
  // With a limit of 5 and 2 boxes counted today, it shows 3.
  mTodayLeftTime->text = Localise("ID_StdMunitionStore_TodayLeft", rules->limit - int(today));
  mEffectBullet.SetActive(held > 0);
}
void ArmsDealerUILogic::ClickLotteryDraw() {
  // Before the first answer the number of boxes isn't known, so the touch is ignored without an
  // error message.
  if (!Info()) return;
  if (Info()->boxnum_total == 0) return ShowMessageError("ID_eError_MunitionStore_BoxCntNotEnough");
  Open<ArmsDealerSelectUILogic>();
}

void ArmsDealerUILogic::ClickHelp() { ShowHelp("ID_StdMunitionStore_miaoshu002"); }
