// Before goods are sold they are shown for a while; some can be bid for in that time.
#include "market/GoodsCell.h"

#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/market/market_queries.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/controls.h"
#include "market/trades.h"
#include "messages/PROTO_BOURSE.h"
#include "tables/StdBourseItem.h"
#include "ui/framework/touch.h"

// Works out from server time where a listing stands between notice, sale and end, and draws one
// goods cell to match. UpdateInfo keeps a copy of the goods and the tab, fills face and price,
// then hands over to RefreshState, which can later run alone because it reads just those kept
// values and the clock. A lot therefore passes from notice to sale on screen without a new list.
// RefreshAuctionState runs last and overrides what the earlier steps wrote. The rules for buying
// and bidding rest on the same StateOf, so buttons and cells agree.
ListingState StateOf(const BourseGoodsInfo& goods) {
  constexpr int kExpired = 5;
  const std::int64_t now = CurServerTime();
  // Selling out is tested before the clock, so a lot with GoodsNum 0 reads Selled even after its
  // shelf time has run out.
  if (goods.GoodsNum == 0) return ListingState::Selled;
  // Some gateways mean the time before the sale.
  const bool isShown = goods.ShowEndTime <= goods.SellStartTime || goods.ShowEndTime > now;
  // With SellStartTime 1000, a ShowEndTime of 900 never makes the lot overdue, whereas a
  // ShowEndTime of 1200 makes it Overdue from 1200 on, even if its shelf time is longer.
  if (goods.GooodsStatus == kExpired || goods.OffShelfTime() <= now || !isShown) return ListingState::Overdue;
  // At the very second of SellStartTime the lot already counts as Selling.
  return goods.SellStartTime > now ? ListingState::Noticeing : ListingState::Selling;
}
constexpr int kOnOffer = 3;   // GooodsStatus
bool MayBuy(const BourseGoodsInfo& goods) {
  return goods.GooodsStatus == kOnOffer && StateOf(goods) == ListingState::Selling;
}
// Needs an item row marked for auction and a lot still in its notice. MayBuy needs Selling
// instead, so no lot is open to both at once.
bool MayBidFor(const BourseOpenWinData& goods) {
  const auto offer = OfferOf(goods);
  return goods.Goods && offer && offer->IsAuction == 1 && goods.Goods->GooodsStatus == kOnOffer &&
         StateOf(*goods.Goods) == ListingState::Noticeing;
}
void ShowStars(const Child<Sprite>& sprite, int stars) {
  constexpr int kStar = 20, kMost = 5;   // pixels
  constexpr Colour4 kGold{0.925f, 0.737f, 0.392f, 1}, kOrange{0.933f, 0.471f, 0.165f, 1};
  sprite.SetActive(stars > 0);
  // The width sets how many stars show: 3 give 60 pixels in gold, while 7 are cut to 100 pixels
  // and turn orange.
  sprite->width = float(kStar * std::min(stars, kMost));
  sprite->color = stars > kMost ? kOrange : kGold;
}

void GoodsCell::Init() { AddPressCallback(mRoot, {this, &GoodsCell::OnPress}); }
void GoodsCell::UpdateInfo(const BourseOpenWinData& goods, BourseSubUIType tab, bool isSelected) {
  mGoods = goods;
  mTab = tab;
  const auto view = InitBourseGoodsPropertyBase(goods);
  SetRootActive(bool(view));
  if (!view) return;
  ShowFace(*view);
  ShowPrice();
  // Has to follow ShowPrice, since it may replace that price with 0 for an overdue lot or with the
  // opening price for one that has a bid.
  RefreshState();
  mSelected.SetActive(isSelected);
  mInterest.SetActive(goods.Goods && Datas<Bourse>().CheckBourseGoodsIsInterested(goods.Goods->GooodsId));
}
void GoodsCell::ShowFace(const GoodsView& view) {
  mName->text = view.name;
  mName->color = view.colour;
  mIcon->path = view.icon;
  mFrame->spriteName = view.frame;
  if (view.bookSkill) GameUtil::GetTacticalBookIcon(&*mIcon, int(mGoods.ItemId), view.bookSkill);
  mProp->text = view.note;
  // A stack shows its count in place of the level, so a single piece is the one case where the
  // level appears.
  mLevel->text = view.num > 1 ? Format("×{0}", view.num) : view.level;
  ShowStars(mStars, view.star);
  ShowStars(mMostStars, view.mostStars);
  mRank.SetActive(!view.rankSign.empty());
  mRank->spriteName = view.rankSign;
  mShipType.SetActive(view.shipType > 0);
  mShipType->spriteName = GameUtil::GetUIShipType_Bourse(4, view.shipType);
  // Without a ship type the row stays empty, which hides the mark and skips the sprite name below.
  const auto offer = view.shipType > 0 ? OfferOf(mGoods) : Row<StdBourseItem>();   // only weapons have a mark
  mItemType.SetActive(offer && !offer->SmallIcon.empty());
  if (offer) mItemType->spriteName = Replace(offer->SmallIcon, "biaoshi1", "biaoshi3");
}
void GoodsCell::ShowPrice() {
  const auto& listing = mGoods.Goods;
  mCost.SetActive(bool(listing));
  if (!listing) return;
  mPrice->text = view::GroupedNumber(ParseOrZero<std::int64_t>(listing->GoodsPrice));
  if (const auto offer = OfferOf(mGoods)) GameUtil::SetCurrency(&*mMoney, offer->CurrencyType);
}

std::string GoodsCell::TimeText() const {
  const std::int64_t now = CurServerTime();
  if (const auto& listing = mGoods.Goods) {
    const ListingState state = StateOf(*listing);
    const bool isOwn = mTab == BourseSubUIType::Selling, isNotice = state == ListingState::Noticeing;
    if (isNotice && !isOwn)
      return Localise("ID_Bourse_GoodsInPublicityPeriod", GameUtil::FormatTimerString(listing->SellStartTime - now));
    // Lots in notice have already returned above, save the player's own, so this blanks the clock
    // of a lot whose bidding has closed.
    const bool wasBidFor = mTab == BourseSubUIType::Notice && !listing->AuctionPlayerID.empty();
    if (mTab == BourseSubUIType::Auction || wasBidFor) return "";
    // The player's own lot counts down to leaving the shelf even during its notice. Selled and
    // Overdue lots format 0, so a negative time is never passed on.
    return GameUtil::FormatTimerString(state == ListingState::Selling || isNotice ? listing->OffShelfTime() - now : 0);
  }
  const auto offer = OfferOf(mGoods);   // what was bought lately has to rest
  const std::string id = mGoods.Uid ? ToText(mGoods.Uid) : mGoods.Sid;
  const auto bought = offer && offer->IsOnShelfCD == 1 ? Datas<Bourse>().GetBourseShelfCDGoods(id, mGoods.ItemId)
                                                       : Ref<PROTO_BOURSE::TGoodsCD>();
  // Bought at 1000 with a ResaleTime of 600, the thing shows 400 left at 1200 and no text from
  // 1600 on.
  const std::int64_t left = bought ? std::int64_t(bought->BuyTime) + GetMarketParam(ResaleTime) - now : 0;
  return left > 0 ? Localise("ID_eError_Bourse_ShowCD", GameUtil::FormatTimerString(left)) : "";
}
void GoodsCell::RefreshState() {
  // Indexed by ListingState, so the order here must follow that enum.
  constexpr const char* kStates[] = {"Noticeing", "Selling", "Selled", "Overdue"};
  if (!GetGameObject() || !GetGameObject()->IsActive()) return;
  const std::string time = TimeText();
  mTime->text = time;
  mTimepiece.SetActive(!time.empty());
  const bool hasState = mGoods.Goods && (mTab == BourseSubUIType::Interest || mTab == BourseSubUIType::Auction);
  mState.SetActive(hasState);
  mStateBG.SetActive(hasState);
  if (mGoods.Goods) {
    const ListingState state = StateOf(*mGoods.Goods);
    const bool isWaiting = state == ListingState::Noticeing && mTab != BourseSubUIType::Selling;
    mTimepiece->spriteName = isWaiting ? "jys_spr_icon_biao2" : "jys_spr_icon_biao";
    mState->text = Localise(std::string("ID_BourseSellingUI_State_") + kStates[int(state)]);
    // Outside the Buy tab, a lot with a bid gets its opening price written over this 0 in
    // RefreshAuctionState.
    if (state == ListingState::Overdue) mPrice->text = "0";
  }
  RefreshAuctionState();
}
void GoodsCell::RefreshAuctionState() {
  const auto& listing = mGoods.Goods;
  const bool hasBid = listing && !listing->AuctionPlayerID.empty() && mTab != BourseSubUIType::Buy;
  const bool isRunning = hasBid && listing->SellStartTime > CurServerTime();
  // Once the sale begins, the bidder named in the listing counts as the winner, so this comparison
  // picks between the success and fail marks.
  const bool isOwn = hasBid && listing->AuctionPlayerID == Datas<Player>().RoleId();
  // While bids are open the lot's number is remembered. The first refresh after SellStartTime
  // finds it, clears it and asks the gateway once; later refreshes find it empty. Comparing
  // numbers keeps a cell that has been given another lot from asking about the wrong one.
  if (isRunning)
    mRunning = listing->GooodsId;
  else if (hasBid && std::exchange(mRunning, "") == listing->GooodsId)
    AskAboutLot(listing->GooodsId, mTab);   // a rival may have won meanwhile
  mAuctionTag.SetActive(isRunning);
  mAuctionSuccess.SetActive(hasBid && !isRunning && isOwn);
  mAuctionFail.SetActive(hasBid && !isRunning && !isOwn);
  mPriceLine.SetActive(hasBid);
  mBid.SetActive(hasBid);
  if (!hasBid) return;
  if (!isRunning) {
    // RefreshState has just switched these on for the Interest and Auction tabs, so they must be
    // hidden after it, on each refresh.
    mState.SetActive(false);
    mStateBG.SetActive(false);
  }   // won or lost
  mBid->text = Localise(isOwn ? "ID_Bourse_jingpai012" : "ID_Bourse_jingpai013",
                        view::GroupedNumber(ParseOrZero<std::int64_t>(listing->GoodsPrice)));
  // With a bid, GoodsPrice holds the current offer and moves to mBid, while this label goes back
  // to the opening price. The line's width is measured after the text is set, or it would fit the
  // former price.
  mPrice->text = view::GroupedNumber(ParseOrZero<std::int64_t>(listing->InitPrice));
  mPriceLine->width = mPrice->PrintedSize().x;
}

void GoodsCell::OnPress(SceneObject& pressed, bool isPressed) { isPressed ? ShowGoodsTip(mGoods, pressed) : HideTip(); }
static std::string GradesOf(const GoodsView& view) {
  std::string grades = view.level;
  // Puts the gap before a grade only if something precedes it, so a thing without a level does not
  // start with spaces.
  const auto add = [&](const std::string& grade) { grades += (grades.empty() ? "" : "   ") + grade; };
  if (view.star) add(Localise("ID_LevelStar", view.star));
  if (view.rank) add(Format("{0} {1}", Localise("ID_Bourse_Button_Description015"), view.rank));
  return grades;
}
void ShowGoodsTip(const BourseOpenWinData& goods, SceneObject& pressed) {
  const auto view = InitBourseGoodsPropertyBase(goods);
  if (!view) return;
  TipData tip;
  tip.Tex = view->icon;
  tip.Name = view->name;
  tip.mType = Tip_Auto;
  const std::string grades = GradesOf(*view);
  tip.Desc = grades.empty() ? view->about : grades + "\n" + view->about;
  if (!view->wearer.empty()) tip.Desc += "\n" + Localise("ID_Bourse_Des_EquipedAt", view->wearer);
  ShowTip(tip, &pressed);
}
