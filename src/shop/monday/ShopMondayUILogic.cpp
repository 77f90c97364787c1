// Prices fall in three steps: the note, the rebate, the price itself.
#include "shop/monday/ShopMondayUILogic.h"

#include "data/global/player/money.h"
#include "data/global/shops/monday_shop.h"
#include "data/prices/shops.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMondayShopGoods.h"
#include "ui/cells/prices.h"

// Runs the Monday shop's screen: it fills the columns of goods, keeps which one is chosen, and
// passes the choice to the question and purchase panels. Select is the one place that changes the
// choice. A right answer starts a routine that moves mQuestAnimatingStep from 1 to 3 and redraws
// at each step; the cells and the purchase panel read that step to decide which rebate to show.
const TemplateOf<ShopMondayUILogic> kTemplate{"MondayShopFrame"};

std::string RebateText(int tenths) {
  return tenths ? DiscountText("ID_Shop_Rebate", tenths) : Localise("ID_Shop_free");
}
void ShowMondayPrice(int price, int currency, Label& label) {
  label.text = price < 1 ? Localise("ID_Shop_free") : GameUtil::SpiltMoney(std::uint32_t(price));
  label.color = GameUtil::GetPriceColor(price, currency);
}

// Opening begins with nothing chosen, as if the mask had been touched.
void ShopMondayUILogic::OnOpen(const Any&) { ClickMask(); }
void ShopMondayUILogic::ShowUI(const Any& Param) {
  using namespace WARSHIP;
  Screen::ShowUI(Param);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  mGoods->movement = ScrollView::Movement::Unrestricted;   // more columns, and more goods in one
  SendRequestModayShopList();
}
void ShopMondayUILogic::HideUI() {
  // The routine is stopped and its step cleared together. A step left above 0 would keep the
  // purchase panel on the old rebate when the screen is shown again.
  if (mReveal) mReveal->Stop();
  mReveal.reset();
  mQuestAnimatingStep = 0;
  Screen::HideUI();
}

void ShopMondayUILogic::ReloadDatas() {
  const auto groups = MondayGoods();
  mColumns.Fill(groups.size(), [&](ShopModayStuffGridItem& column, int i) {
    column.mShopItems.Fill(groups[i].size(),
                           [&](ShopMondayItem& cell, int place) { cell.UpdateShopItem(groups[i][place]); });
  });
  if (mCurSelectdId) {
    mQuest->ShowUI();
    mStuffInfo->ReloadDatas();
  }
}

void ShopMondayUILogic::Select(Row<StdMondayShopGoods> goods) {
  // The id is set first, because the redraw below marks the cell whose goods match it and shows
  // the panels only if it isn't 0.
  mCurSelectdId = goods ? goods->Id : 0;
  mWelcome.SetActive(!goods);
  if (goods)
    mStuffInfo->Offer(goods);
  else {
    mStuffInfo->HideUI();
    mQuest->HideUI();
  }
  ReloadDatas();
}
void ShopMondayUILogic::ClickMask() { Select(Row<StdMondayShopGoods>()); }

// A right answer

void ShopMondayUILogic::OnShopModayAnswerd() {
  const MondayShop& shop = Datas<MondayShop>();
  // Answer 1 is the right one. A wrong answer, or one tied to no goods, only needs a redraw.
  if (shop.ShopModaySelGoodId == 0 || shop.ShopModayQuestAnswerId != 1) return ReloadDatas();
  // A reveal still running would change the same step counter as the new one.
  if (mReveal) mReveal->Stop();
  mReveal = StartAskQuestRight();
}
// Takes 3 × 0.8 = 2.4 seconds in all. Step 0 must be set before the last redraw, since only then
// does the purchase panel take the answer's rebate; its particles follow the new price.
Routine ShopMondayUILogic::StartAskQuestRight() {
  constexpr int kSteps = 3;
  constexpr float kStep = 0.8f;   // seconds
  for (int step = 1; step <= kSteps; ++step) {
    mQuestAnimatingStep = step;
    ReloadDatas();
    co_await Seconds(kStep);
  }
  mQuestAnimatingStep = 0;
  ReloadDatas();
  mStuffInfo->PlayCheaper();
}

// Goods

void ShopMondayUILogic::ShopMondayItem::UpdateShopItem(Row<StdMondayShopGoods> goods) {
  const auto item = GetMetaData<StdItem_Stuff>(goods->ItemId);
  // A cell whose item isn't in the table is hidden, and the rest is skipped.
  SetActive(bool(item));
  if (!item) return;
  mItemData = goods;
  Show(*item);
  mCount->text = Format("×{0}", goods->Num);

  const auto& shop = Owner<ShopMondayUILogic>();
  const bool isCheaper = IsCheaperByAnswer(*goods);
  const int step = isCheaper ? shop.RevealStep() : 0;
  // With a Rebate of 8 and an AnswerRebate of 5, step 1 shows 8 and charges 8, step 2 shows 5 and
  // still charges 8, and steps 3 and 0 use 5 for both. Goods that the answer doesn't touch stay at
  // 8 throughout.
  const int shown = isCheaper && step != 1 ? goods->AnswerRebate : goods->Rebate;
  const int charged = isCheaper && step != 1 && step != 2 ? goods->AnswerRebate : goods->Rebate;
  mMoneyIcon->spriteName = mMoneyIconNow->spriteName = GameUtil::GetCurrencyIcon(goods->MoneyType);
  // Ten tenths give the full price, which is struck through beside the current one.
  mPriceNumber->text = Format("[s]{0}[/s]", GameUtil::SpiltMoney(std::uint32_t(MondayPrice(*goods, goods->Num, 10))));
  ShowMondayPrice(MondayPrice(*goods, goods->Num, charged), goods->MoneyType, *mPriceNumberNow);
  mDiscountLabel->text = (shown == goods->Rebate ? "" : "[ffff00]") + RebateText(shown);
  mDiscount->spriteName = shown == goods->Rebate ? "huangbiao" : "hongbiao";
  mDisCountTips.SetActive(isCheaper);
  for (int i = 0; i < int(std::size(mFlashes)); ++i) mFlashes[i].SetActive(step == i + 1);

  const auto known = Datas<MondayShop>().GetMondayShopGoodsInfo(std::uint32_t(goods->Id));
  mLimitLabel->text =
      Format("{0}{1}/{2}", Localise("ID_ShopMondayLimit"), known ? known->goodsnum : 0, goods->GoodsLimit);
  mSelected.SetActive(goods->Id == shop.GetCurSelectedItemId());
}
void ShopMondayUILogic::ShopMondayItem::OnClickItem() {
  auto& shop = Owner<ShopMondayUILogic>();
  // Selecting the same goods again would go through Offer and set the count back to one pack.
  if (mItemData->Id != shop.GetCurSelectedItemId()) shop.Select(mItemData);
}
