// Watched goods come all at once and are paged here, the others by the gateway.
#include "market/BourseSellingUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/market/market_queries.h"
#include "data/global/player/currencies.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/layout.h"
#include "market/BourseGoodsInfoTips.h"
#include "market/BourseMainUILogic.h"
#include "market/trades.h"
#include "messages/PROTO_BOURSE.h"
#include "messages/WARSHIP.h"
#include "tables/StdBourseItem.h"

// One page for three tabs: watched goods, the player's own listings and his bids. RequestData asks
// the gateway, the answer fills a list in Datas<Bourse> and comes back through OnGoodsList, and
// ReloadDatas then draws from that list. Own listings and bids arrive a page at a time, while
// watched goods arrive together and are cut into pages by SetShopList. The selection is kept as a
// goods number, and the buttons are worked out from it after each redraw and once a second.
const TemplateOf<BourseSellingUILogic> kTemplate{"Bourse/BourseSellingFrame"};

static std::int64_t BlackGold() { return Datas<Currencies>().GetAmount(WARSHIP::ECurrencyType_BlackGold); }

void BourseSellingUILogic::LoadResource() {
  if (IsInitUI()) return;
  TabPage::LoadResource();
  mPager->onTurn = [this] { RequestData(); };
  mPager->Hear(*mArea);
  // The filter works on goods already in hand, so a choice redraws and asks the gateway nothing.
  mStateSearch->onChosen = [this](int i) {
    mState = i;
    ReloadDatas();
  };
}
// The page is reused between tabs, so whatever belongs to the last one is reset here, before
// ShowUI sends the first request for the new tab.
void BourseSellingUILogic::OnOpen(const Any&) {
  mTab = Owner<BourseMainUILogic>().CurBourseSubUIType();
  mSelected.clear();
  mState = 0;
  mInterestAction = MarketAction::OnSale;
  mIsKnown = false;
  // Starts from what he has now, or the first tick would take the difference from an old amount
  // for a sale.
  mMoney = BlackGold();
  // The details go, but the followed numbers in BourseInterestGoodsList stay, as RequestData asks
  // for details by them.
  if (mTab == BourseSubUIType::Interest) Datas<Bourse>().BourseInterestGoodsInfoList.clear();
  mPager->Restart();
}
void BourseSellingUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  RequestData();
}

// Also runs when the pager turns. For watched goods just page 1 asks the gateway, and for all of
// them at once; later pages are cut from what came then.
void BourseSellingUILogic::RequestData() {
  const auto& followed = Datas<Bourse>().BourseInterestGoodsList;
  if (mTab == BourseSubUIType::Auction) return RequestBourseGoodsList(AuctionQuery(mPager->Page()), mTab);
  if (mTab == BourseSubUIType::Selling) return RequestBourseGoodsList(SellingQuery(mPager->Page()), mTab);
  if (!followed.empty() && mPager->Page() == 1)
    return RequestBourseGoodsList(InterestQuery(followed, mInterestAction), mTab, false);
  // No answer will come on this path, so it counts as known right here; otherwise an empty list
  // would never show its tip.
  mIsKnown = true;
  ReloadDatas();
}
// Watched goods may take two rounds. If details are lacking for some followed number after the
// OnSale query, the same request goes out once more with OnceMore.
void BourseSellingUILogic::OnGoodsList(BourseSubUIType tab) {
  // An answer for a tab he has left meanwhile must not mark this one as known.
  if (tab != mTab) return;
  const auto& market = Datas<Bourse>();
  const bool isLacking = mTab == BourseSubUIType::Interest &&
                         std::ranges::any_of(market.BourseInterestGoodsList, [&](const std::string& goodsNo) {
                           return !market.BourseInterestGoodsInfoList.ByGoodsNo(goodsNo);
                         });
  mIsKnown = true;
  ReloadDatas();
  // The exchange happens only if something is lacking, and hands back the old action. Say 5 are
  // followed and 3 come: OnSale is returned and a second request goes. If one is still lacking
  // after that, OnceMore is returned and it ends, so it can't go round for ever.
  if (isLacking && std::exchange(mInterestAction, MarketAction::OnceMore) == MarketAction::OnSale) RequestData();
}
// The followed numbers have changed, so a page or a selection from before may no longer fit. This
// redraws from what is in hand without a new request.
void BourseSellingUILogic::ReceiveourseBourseFollowGoods() {
  if (mTab == BourseSubUIType::Interest) {
    mPager->Restart();
    mSelected.clear();
  }
  ReloadDatas();
}

// What is shown

void BourseSellingUILogic::ReloadDatas() {
  const auto all = Localise("ID_ALL");
  // A text's place is the mState it stands for: 0 is all, and the others are a ListingState plus
  // 1. Keep the order in step with that enum.
  const List<std::string> states{all, Localise("ID_BourseSellingUI_State_Noticeing"),
                                 Localise("ID_BourseSellingUI_State_Selling"),
                                 Localise("ID_BourseSellingUI_State_Selled")};
  mStateSearch->Show(states[mState], states, mState);
  mDes->text = mTab == BourseSubUIType::Interest  ? Localise("ID_Bourse_Interest_Description")
               : mTab == BourseSubUIType::Auction ? Localise("ID_Bourse_Auction_Description")
                                                  : "";
  mClearDisable.SetActive(mTab == BourseSubUIType::Interest && !Datas<Bourse>().BourseInterestGoodsList.empty());
  SetShopList();
  ShowCounts();
}
// Picks the list of the current tab, cuts and filters it into mGoods, then fills the cells. A
// cell's index is a place in mGoods, so both have to be refilled together.
void BourseSellingUILogic::SetShopList() {
  const Bourse& market = Datas<Bourse>();
  const bool isWatched = mTab == BourseSubUIType::Interest;
  const List<Ref<BourseGoodsInfo>>& all = isWatched                          ? market.BourseInterestGoodsInfoList
                                          : mTab == BourseSubUIType::Selling ? market.BourseOnShelfedGoodsInfoList
                                                                             : market.BourseAuctionGoodsInfoList;
  // Watched goods are all in hand and can be counted; the other two lists hold one page, so their
  // totals come from the gateway.
  const int total = isWatched                          ? int(all.size())
                    : mTab == BourseSubUIType::Selling ? market.BourseGoodsOnShelfedTotal
                                                       : market.BourseGoodsAuctionTotal;
  if (mIsKnown) mPager->Show(total, kOwnGoodsPage);
  mGoods.clear();
  // A list from the gateway is already the right page and starts at 0. Watched goods start further
  // on: if a page held 10, page 3 would begin at 20.
  const int first = isWatched ? (mPager->Page() - 1) * kOwnGoodsPage : 0;
  for (int i = first; i < std::min(int(all.size()), first + kOwnGoodsPage); ++i) {
    const ListingState state = StateOf(*all[i]);
    // Overdue goods are shown under the same choice as sold ones. With mState = 3 the group has to
    // be 2.
    const int group = state == ListingState::Overdue ? int(ListingState::Selled) : int(state);   // over, either way
    if (mState == 0 || group == mState - 1) mGoods.push_back(all[i]);
  }
  mItems.Fill(mGoods.size(), [&](PrefabItem& cell, int i) {
    cell.UpdateInfo(ListedGoods(mGoods[i]), mTab, mGoods[i]->GooodsId == mSelected);
  });
  // Until the first answer an empty list means nothing, so the tip waits for mIsKnown.
  Owner<BourseMainUILogic>().ShowNoInfoTips(mIsKnown && mGoods.empty());
  RefreshButtons();
}
// Bids have no count. For his own listings the text is left as it was while BourseInfo hasn't
// come.
void BourseSellingUILogic::ShowCounts() {
  const auto info = Datas<Bourse>().BourseInfo;
  mCounts.SetActive(mTab != BourseSubUIType::Auction);
  if (mTab == BourseSubUIType::Interest)
    mCounts->text =
        Localise("ID_Bourse_InterestNum", Datas<Bourse>().BourseInterestGoodsList.size(), GetMarketParam(MostFollowed));
  else if (info)
    mCounts->text =
        Localise("ID_Bourse_TodayCanSellNum", Datas<Bourse>().BourseGoodsOnShelfedTotal, info->MaxOnShelfNum);
}
void BourseSellingUILogic::OnUpdate() {
  TabPage::OnUpdate();
  // Everything below runs about once a second, not once a frame.
  if (gClock.seconds < mNextTick) return;
  mNextTick = gClock.seconds + 1;
  // Stores the new amount and hands back the old one: 500 before and 620 now count as a sale.
  // Whatever else adds black gold also brings a fresh list, which does no more than ask once
  // again.
  const std::int64_t before = std::exchange(mMoney, BlackGold());
  const bool hasSold = mMoney > before;
  if (mTab == BourseSubUIType::Selling && hasSold) RequestData();
  // Goes over a copy, since ReloadDatas refills mGoods. It returns after the first one removed, so
  // three that ran out together take three ticks to go.
  if (mTab == BourseSubUIType::Selling)   // what is over goes back to him
    for (const auto& goods : List<Ref<BourseGoodsInfo>>(mGoods))
      if (StateOf(*goods) == ListingState::Overdue) {
        Datas<Bourse>().BourseOnShelfedGoodsInfoList.Remove(goods->GooodsId);
        return ReloadDatas();
      }
  for (int i = 0; i < mItems.Size(); ++i) mItems[i].RefreshState();
  RefreshButtons();
}

// What he does

Ref<BourseGoodsInfo> BourseSellingUILogic::Selected() const {
  const auto goods = std::ranges::find_if(mGoods, [&](auto& one) { return one->GooodsId == mSelected; });
  return goods == mGoods.end() ? nullptr : *goods;
}
void BourseSellingUILogic::RefreshSelectedItem(int index) {
  mSelected = mGoods[index]->GooodsId;
  // Drawing the list again moves the mark to the new cell and sets the buttons.
  SetShopList();
}
void BourseSellingUILogic::RefreshButtons() {
  const auto goods = Selected();
  const bool isOwn = mTab == BourseSubUIType::Selling, isWatched = mTab == BourseSubUIType::Interest;
  // Something of his own can be taken back only while nobody has bid on it.
  mShelfDown.SetActive(goods && isOwn && goods->AuctionPlayerID.empty());
  mDisInterest.SetActive(goods && isWatched);
  // The test of goods has to stand first, as MayBuy gets the object itself.
  mSure.SetActive(goods && isWatched && MayBuy(*goods));
  mAuction.SetActive(goods && !isOwn && MayBidFor(ListedGoods(goods)));
  // Buttons that were hidden or shown change the row, so it is laid out again.
  mButtons->Get<Grid>()->Reposition();
}
void BourseSellingUILogic::OnbtnShelfDownClick() {
  // The goods are taken at the click and held by the callback, so another selection made while he
  // types his password doesn't change what is withdrawn.
  if (IsMarketOpen(MarketWindow::Withdrawing)) AfterPassword([goods = Selected()] { Withdraw(goods); });
}
// Doesn't test for null: it counts on RefreshButtons showing this button just while something is
// selected.
void BourseSellingUILogic::OnbtnDisInterestClick() { SendToServerBourseDisFollowGoods({Selected()->JsonData}); }
void BourseSellingUILogic::OnbtnClearDisableClick() {
  List<std::string> over;
  // Looks at all watched goods, not just this page. The comparison takes in Selled and whatever
  // ListingState puts after it, so the order of that enum matters here.
  for (const auto& goods : Datas<Bourse>().BourseInterestGoodsInfoList)
    if (StateOf(*goods) >= ListingState::Selled) over.push_back(goods->JsonData);
  if (over.empty()) return ShowToast(Localise("ID_Bourse_DontHaveClearDisAbleGoods"));
  SendToServerBourseDisFollowGoods(over);
}
void BourseSellingUILogic::OnbtnSureClick() {
  const BourseOpenWinData goods = ListedGoods(Selected());
  if (!IsMarketOpen(MarketWindow::Buying)) return;
  // Goods without a row on offer get a message instead of the window.
  if (!OfferOf(goods)) return ShowToast(Localise("ID_eError_Bourse_StdBourseItem"));
  Open<BourseGoodsInfoTips>(goods);
}
void BourseSellingUILogic::OnbtnAuctionClick() { Open<BourseGoodsInfoTips>(ListedGoods(Selected())); }

// What he has bought needs no watching any more, so it is unfollowed. A bid changes one listing,
// which is asked about alone; other trades fetch the page again.
void BourseSellingUILogic::OnTraded(PROTO_BOURSE::EBourseType what) {
  const auto traded = LastTraded();
  if (what == PROTO_BOURSE::EBuy && traded) SendToServerBourseDisFollowGoods({traded->JsonData});
  mSelected.clear();
  RefreshButtons();
  what == PROTO_BOURSE::EAuction ? AskAboutTraded(mTab) : RequestData();
}
