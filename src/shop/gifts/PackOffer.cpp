// The store's own item is what is paid.
#include "shop/gifts/PackOffer.h"

#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/localise.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_RECHARGE.h"
#include "ui/cells/prices.h"

// Keeps copies of both arguments, because ShowTime and OnClickBuyButton read them long after this
// call. The rewards must hold at least one entry, which PackTermsOf ensures by putting the main
// one first.
void PackOffer::Show(const PackTerms& terms, const PackState& state) {
  mTerms = terms;
  mState = state;
  mTitle->text = terms.heading;
  mSmallTitle->text = terms.text;
  mMessage->text = terms.reward;
  // Only 1 to 9 count as a discount; with 0 or 10 the label is hidden.
  mDiscount.SetActive(terms.discount > 0 && terms.discount < 10);
  mDiscount->text = DiscountText("ID_Rank_PromotionPack_ZheKou", terms.discount);
  mBefore->text = Format("[s]{0}[/s]", terms.before);
  mPrice->text = terms.price;
  const auto [count, item] = terms.rewards[0];
  mBigItem.SetActive(item > 0);
  if (item > 0) mBigItem->ReloadDatas(count, item);
  // The main reward has its own slot, so three rewards fill two cells, and cell 0 takes
  // rewards[1].
  mRewards.Fill(terms.rewards.size() - 1, [&](TaskItemContentItem& cell, int i) {
    cell.ReloadDatas(terms.rewards[i + 1].first, terms.rewards[i + 1].second);
  });
  ShowTime();
}
void PackOffer::ShowTime() {
  const std::int64_t left = mState.ends - CurServerTime();
  mTime->text = GameUtil::FormatTimerStringClock(left);
  mSoldOut.SetActive(mState.isSold);
  // A pack that ran out unsold shows neither the button nor the sold-out mark.
  mBuy.SetActive(!mState.isSold && left > 0);
}
void PackOffer::OnClickBuyButton() {
  const auto& products = Datas<Recharge>().RechargeBuyItems;
  const auto product = mState.item.empty() ? FindBy(products, &PROTO_RECHARGE::TItemInfo::Type_ID, mTerms.product)
                                           : FindBy(products, &PROTO_RECHARGE::TItemInfo::ItemID, mState.item);
  if (product) Pay(product);
}
