// Until a sale begins, some goods go to who bids most.
#include "market/BourseGoodsInfoTips.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/view/controls.h"
#include "market/GoodsCell.h"
#include "market/trades.h"
#include "tables/StdBourseItem.h"
#include "ui/framework/touch.h"

// Shows a listing and either buys it at its price or bids for it. Which of the two applies hangs
// on MayBid, which is asked anew at each step because the answer can change while the dialog is
// open. ShowUI must put a listing into mGoods first, as the other methods rely on it. Newer lists
// replace that listing and redraw everything.
const TemplateOf<BourseGoodsInfoTips> kTemplate{"BourseGoodsInfoTips"};

static std::int64_t PriceOf(const BourseGoodsInfo& goods) { return ParseOrZero<std::int64_t>(goods.GoodsPrice); }

void BourseGoodsInfoTips::OnOpen(const Any&) {
  mInput->validation = InputField::Accept::Integer;
  mInput->defaultText = Localise("ID_Bourse_jingpai001");
  // The field starts at the current price, which is too low for a bid: ToSendBuyGoods wants more
  // than that.
  mInput->Set(ToText(PriceOf(*mGoods.Goods)));
}
void BourseGoodsInfoTips::ShowUI(const Any& param) {
  if (const auto* goods = param.TryGet<BourseOpenWinData>()) mGoods = *goods;
  if (!mGoods.Goods) {
    ShowToast(Localise("ID_Bourse_jingpai009"));
    return Close();
  }
  // Set before the dialog shows, so OnUpdate has an answer to compare with.
  mWasBid = MayBid();
  PopUp::ShowUI(param);
}
bool BourseGoodsInfoTips::MayBid() const { return MayBidFor(mGoods); }
void BourseGoodsInfoTips::ReloadDatas() {
  ShowFace();
  ShowTrade();
}
void BourseGoodsInfoTips::ShowFace() {
  const auto view = InitBourseGoodsPropertyBase(mGoods);
  if (!view) return Close();
  mItemName->text = view->name;
  mIcon->path = view->icon;
  mStage->spriteName = view->frame;
  // Replaces the icon path set above, for goods that have a bookSkill.
  if (view->bookSkill) GameUtil::GetTacticalBookIcon(&*mIcon, int(mGoods.ItemId), view->bookSkill);
  mItemNum->text = view->num > 1 ? Format("×{0}", view->num) : "";
  mLevel->text = view->level;
  ShowStars(mStars, view->star);
  mRank.SetActive(!view->rankSign.empty());
  mRank->spriteName = view->rankSign;
  mSex.SetActive(view->sex > 0);
  mSex->spriteName = view->sex == 1 ? "性别男" : "性别女";
  mAbout->text = view->about;
}
void BourseGoodsInfoTips::ShowTrade() {
  const auto offer = OfferOf(mGoods);
  const std::int64_t price = PriceOf(*mGoods.Goods);
  const int currency = offer ? offer->CurrencyType : 0;
  const bool mayBid = MayBid(), isOnSale = MayBuy(*mGoods.Goods);
  for (const auto* icon : {&mPriceIcon, &mMoneyIcon}) GameUtil::SetCurrency(&**icon, currency);
  mPriceTitle->text =
      Localise(mGoods.Goods->AuctionPlayerID.empty() ? "ID_Bourse_Button_Description013" : "ID_Bourse_jingpai006");
  mPrice->text = view::GroupedNumber(price);
  mAuction.SetActive(mayBid);
  // One button serves both trades, and is hidden when neither is open.
  mBuy.SetActive(mayBid || isOnSale);
  mBuy.SetText(Localise(mayBid ? "ID_Bourse_jingpai007" : "ID_Bourse_Button_Description016"));
  StandsFor(mBuy.Object(), mayBid ? "a bid" : "a purchase");
  mBuyDes->text = isOnSale ? Localise("ID_Bourse_Button_Description018", view::GroupedNumber(price),
                                      GameUtil::GetCurrencyText(currency))
                           : "";
  if (offer) {
    const std::int64_t count = mGoods.Goods->GoodsNum;
    // The offer's limits are for one piece, but a listing's price is for all of them: 10 pieces at
    // 5 to 8 each give a range of 50 to 80.
    mRange->text = Localise("ID_Bourse_Button_Description012", view::GroupedNumber(offer->PriceMin * count),
                            view::GroupedNumber(offer->PriceMax * count));
    mStep->text = "+" + view::GroupedNumber(offer->MinMarkUp);
  }
}
void BourseGoodsInfoTips::OnGoodsList(BourseSubUIType tab) {   // somebody may have bid more meanwhile
  // A list without this listing changes nothing. Otherwise only Goods is swapped, and the rest of
  // mGoods stays as it was opened.
  const auto goods = Datas<Bourse>().ByGoodsNo(mGoods.Goods->GooodsId, tab);
  if (!goods) return;
  mGoods.Goods = goods;
  ReloadDatas();
}
void BourseGoodsInfoTips::OnUpdate() {
  const auto& goods = *mGoods.Goods;
  if (StateOf(goods) >= ListingState::Selled) return Close();   // it is over
  // Counts down to the start of the sale, then to the end of the listing. At 100 with a start at
  // 160, 60 are left; from 160 on OffShelfTime() is the goal.
  const std::int64_t now = CurServerTime(),
                     until = goods.SellStartTime > now ? goods.SellStartTime : goods.OffShelfTime();
  mTime->text =
      until > now ? Localise("ID_Bourse_Button_Description017", GameUtil::FormatTimerString(until - now)) : "";
  // Redraws the trade part only when the answer differs from the last one, not in each frame.
  if (std::exchange(mWasBid, MayBid()) != MayBid()) ShowTrade();
}

// Buying and bidding

std::uint32_t BourseGoodsInfoTips::Price() const { return ParseOrZero<std::uint32_t>(mInput->Value()); }
void BourseGoodsInfoTips::StepPrice(int way) {
  const auto offer = OfferOf(mGoods);
  const std::int64_t count = mGoods.Goods->GoodsNum, price = std::int64_t(Price()) + way * offer->MinMarkUp;
  // Three pieces at 10 to 20 each keep the bid between 30 and 60, so a step of 5 from 58 stops at
  // 60.
  mInput->Set(ToText(std::clamp(price, count * offer->PriceMin, count * offer->PriceMax)));
}
void BourseGoodsInfoTips::OnBuy() {
  // Remembers what the player agreed to before the password, so that a bid can't turn into a
  // purchase or the reverse.
  AfterPassword([this, wasBid = MayBid()] {
    if (wasBid == MayBid()) ToSendBuyGoods();   // the sale may begin while he types
  });
}
void BourseGoodsInfoTips::ToSendBuyGoods() {
  const auto& goods = mGoods.Goods;
  if (!MayBid()) {
    BuyGoods(goods);
    return Close();
  }
  const std::int64_t bid = ParseOrZero<std::int64_t>(mInput->Value());
  // The limit is the top price for all pieces, but no more than 32 bits hold, since BidFor gets
  // the bid in that width: 100 pieces at 50,000,000 would make 5,000,000,000 and are cut to
  // 4,294,967,295.
  const std::int64_t most = std::min<std::int64_t>(std::int64_t(goods->GoodsNum) * OfferOf(mGoods)->PriceMax,
                                                   std::numeric_limits<std::uint32_t>::max());
  // An equal bid is refused too: at a price of 500, 501 is the least that passes here. A refusal
  // leaves the dialog open.
  if (bid <= PriceOf(*goods)) return ShowToast(Localise("ID_Bourse_jingpai003"));
  if (bid > most) return ShowToast(Localise("ID_Bourse_jingpai004"));
  BidFor(goods, std::uint32_t(bid));
  Close();
}
