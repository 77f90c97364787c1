// Where there is nothing to choose, it is chosen already.
#include "mall/gifts/WebShopSelfSelectGiftUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "shop/gifts/NewAllWelfareUILogic.h"

// Lets the player fill each package of a gift with one of its things, then confirm and buy.
// mSelectData holds one choice for each package in the same order, and mPlace is the package being
// filled. Each touch changes these two and redraws through ReloadDatas, which leads to ShowGift.
// When no place is open, the choices go to the confirming window, which turns them into picks for
// the server.
const TemplateOf<WebShopSelfSelectGiftUILogic> kTemplate{"WebShop/WebShopSelfSelectGiftFrame"};
const GiftPage kPage{GiftKind::SelfChosen, typeid(WebShopSelfSelectGiftUILogic)};

// A package with a single thing gets it at once; the others start with null, which marks an open
// place.
static List<GiftChoice> FirstChoices(const webShopGoodsUnit& gift) {
  List<GiftChoice> choices;
  for (const ItemPkgvo& package : gift.itemPkgs)
    choices.push_back(
        {package.pkgSortNo, package.innerItems.size() == 1 ? Ref<itemVo>(package.innerItems[0]) : nullptr});
  return choices;
}
// Packages must agree in number, order and pkgSortNo, and each chosen thing must still be there
// with the same ids and amount. Open places do not matter. Choices for two packages thus fail
// against a gift that now has three.
static bool IsStillOffered(const List<GiftChoice>& choices, const webShopGoodsUnit& gift) {
  const auto isIn = [](const ItemPkgvo& package, const itemVo& chosen) {
    return AnyOf(package.innerItems, [&](auto& one) {
      return one.itemBizId == chosen.itemBizId && one.itemId == chosen.itemId && one.itemAmount == chosen.itemAmount;
    });
  };
  return std::ranges::equal(choices, gift.itemPkgs, [&](auto& choice, auto& package) {
    return choice.pkgSortNo == package.pkgSortNo && (!choice.thing || isIn(package, *choice.thing));
  });
}
// Gives the lowest open place, or the caller's value when all are filled: 0 or the present place
// to stay in range, -1 to learn that none is open.
static int FirstOpen(const List<GiftChoice>& choices, int otherwise) {
  for (std::size_t i = 0; i < choices.size(); ++i)
    if (!choices[i].thing) return int(i);
  return otherwise;
}

void WebShopSelfSelectGiftUILogic::ShowGift(const webShopGoodsUnit& gift) {
  const bool isTold = !gift.itemPkgs.empty();   // lists may lack packages
  // Without isTold, a list that lacks the packages would wipe out what the player had chosen.
  if (isTold && !IsStillOffered(mSelectData, gift)) {
    mSelectData = FirstChoices(gift);
    mPlace = FirstOpen(mSelectData, 0);
  }
  mPlaces.Fill(mSelectData.size(), [&](SelectItem& cell, int i) {
    const auto& thing = mSelectData[i].thing;
    cell.mAddBtn.SetActive(!thing);
    cell.mThing->SetActive(bool(thing));
    if (thing) cell.mThing->UpdateData(std::uint32_t(thing->itemId), Format("x{0}", thing->itemAmount));
    cell.mSelectState.SetActive(i == mPlace);
  });
  // With no packages there are no things either, so mSelectData is not indexed below even if it is
  // empty.
  const List<itemVo> things = gift.itemPkgs.empty() ? List<itemVo>() : gift.itemPkgs[mPlace].innerItems;
  mThings.Fill(things.size(), [&](ChildRewardItem& cell, int i) {
    cell.mVo = things[i];
    cell.UpdateData(std::uint32_t(things[i].itemId), Format("x{0}", things[i].itemAmount));
    const auto& chosen = mSelectData[mPlace].thing;
    cell.mSelectState.SetActive(chosen && chosen->itemBizId == things[i].itemBizId);
  });
  mLastBuyTime->text = gift.limitSellEnable ? Localise("ID_webShop005", gift.cycleRemainBuyCount) : "";
  mPrice->Show(gift);
  // Stays off until the packages are known, as there is nothing to choose from before.
  mBuyButton->isEnabled = !gift.IsSoldOut() && !gift.itemPkgs.empty();
}

void WebShopSelfSelectGiftUILogic::OnBought(const PROTO_SOCIAL_GMDP_SHOP::TSCM_GMDP_SHOP_BUY_RESULT& result) {
  if (result.IsSuccess) BeginAnew();
}
void WebShopSelfSelectGiftUILogic::BeginAnew() {
  ForgetChoices();
  ReloadDatas();
}

void WebShopSelfSelectGiftUILogic::SelectItem::OnClickItem() {
  Owner<WebShopSelfSelectGiftUILogic>().mPlace = Index();
  Owner<WebShopSelfSelectGiftUILogic>().ReloadDatas();
}
void WebShopSelfSelectGiftUILogic::ChildRewardItem::OnClickChild() { Owner<WebShopSelfSelectGiftUILogic>().AddTo(mVo); }
void WebShopSelfSelectGiftUILogic::AddTo(const itemVo& thing) {   // and on to the next place
  // A thing already chosen for this place is replaced. With places 0 and 2 open, filling 0 leads
  // on to 2, and filling 2 then stays there.
  mSelectData[mPlace].thing = thing;
  mPlace = FirstOpen(mSelectData, mPlace);
  ReloadDatas();
}

void WebShopSelfSelectGiftUILogic::Onbtn_BuyButtonClick() {
  const auto gift = Gift();
  if (!gift || !gift->IsCanBuy(true)) return;
  // Every place needs a thing before Offer, which reads each one without a check for null.
  if (FirstOpen(mSelectData, -1) >= 0) return ShowToast(Localise("ID_WebShopNotSelectAllItem"), Refusal);
  mSureWindow->Offer(gift, mSelectData);
}

void ShowRewardUILogic::Offer(const Ref<webShopGoodsUnit>& gift, const List<GiftChoice>& choices) {
  mGift = webShopGoodsUnit(*gift);   // as he sees it: the server refuses an old price
  mChoices = choices;
  GetOwner()->PushUIBase(this);
  mTitle->text = gift->title;
  mHelpDesc->text = gift->node;
  mPrice->Show(*gift);
  mRewards.Fill(choices.size(), [&](Common2023Item& cell, int i) {
    cell.UpdateData(std::uint32_t(choices[i].thing->itemId), ToText(choices[i].thing->itemAmount));
  });
}
void ShowRewardUILogic::OnClickSure() {
  List<MallPick> picks;
  // The server is told of each package by its pkgSortNo and of the thing in it by its itemBizId;
  // amounts are not sent in the picks.
  for (const GiftChoice& choice : mChoices) picks.push_back({choice.pkgSortNo, choice.thing->itemBizId});
  if (SendWebShopGoodBuy(*mGift, 1, picks)) Close();
}
