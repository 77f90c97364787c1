// The show of new results is one routine, which ends with the screen.
#include "shop/gold/GoldExchangeUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "data/global/player/money.h"
#include "data/global/shops/gold_exchange.h"
#include "data/global/shops/recharge.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/WARSHIP.h"
#include "tables/StdGoldShow.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/ranking_kinds.h"
#include "ui/framework/touch.h"
using namespace WARSHIP;

// Draws the gold exchange from GoldExchangeRecords and asks the server for trades. ShowUI draws a
// page of past results and requests fresh info; ReloadDatas redraws prices, limits and the party's
// progress, but leaves the cards alone. Exchange only sends a request: its results reach the cards
// through OnExchangeGoldTypeInfo, which starts Reveal to lay them out one by one. While that
// routine runs, exchanges and page turns are ignored, since Turn and Reveal both go through
// ShowPage and would fight over mPage.
const TemplateOf<GoldExchangeUILogic> kTemplate{"GoldExchangeFrame"};

constexpr int kPageSize = 10;
static const auto& Results() { return Datas<GoldExchangeRecords>().TExchangeDataItems; }
// Pages count from 0: 20 results give 19 / 10 = 1, and 21 give 2. The max keeps an empty list on
// page 0.
static int LastPage(int results) { return std::max(results - 1, 0) / kPageSize; }

void GoldExchangeUILogic::OnOpen(const Any&) { mPage = LastPage(int(Results().size())); }
void GoldExchangeUILogic::ShowUI(const Any& Param) {
  // With the old count forgotten, the next reading of the party is a mere baseline, and turns won
  // before this show don't play mNewTurn.
  mTurns.reset();
  Screen::ShowUI(Param);
  mNewTurn.SetActive(false);
  mMoney->SetAllCurrency({ECurrencyType_SuperDiamond, ECurrencyType_Diamond, ECurrencyType_Gold});
  mDesc->text = Localise("ID_GoldExchangeDesc", GameUtil::GetVipName(int(Datas<Recharge>().CurVIPLV)));
  // The page may be left from an earlier show, hence the min. All results count as shown, so a
  // reveal cut short by HideUI is complete here.
  ShowPage(std::min(mPage, LastPage(int(Results().size()))), int(Results().size()));
  SendServerExchangeGold();
}
void GoldExchangeUILogic::HideUI() {
  if (mReveal) mReveal->Stop();
  mReveal.reset();
  Screen::HideUI();
}

void GoldExchangeUILogic::ReloadDatas() {
  const auto info = Datas<GoldExchangeRecords>().Info;
  mCanBuyNumber->text = info ? Localise("ID_GoldExchange_CanBuyTimes", info->times) : "";
  mHaveExchangeNum->text =
      info ? Localise("ID_GoldExchange_HaveExchangeNum", GameUtil::SpiltMoney(info->silver_cnt)) : "";
  const GoldExchangeOffer offer = NextGoldExchanges(1), ten = NextGoldExchanges(10);
  ShowPrice(Cost(offer.from, offer.price), *mFromPrice, *mFromMoneyIcon);
  if (offer.price == 0) mFromPrice->text = Localise("ID_Shop_free");
  StandsFor(mOneBuyButton.Object(), !info ? "" : offer.price ? mFromPrice->text : kFreeNow);
  ShowPrice(Cost(ten.from, ten.price), *mTenPrice, *mTenMoneyIcon);
  mToMoneyIcon->spriteName = GameUtil::GetCurrencyIcon(offer.to);
  mToPrice->text = GameUtil::SpiltMoney(std::uint32_t(offer.amount));
  // A rate of 10000 is the full price; 8000 shows the badge with 8000 / 1000 = 8. A free exchange
  // has no badge, whatever its rate.
  mDiscount.SetActive(offer.rate < 10000 && offer.price != 0);
  mDiscountNumber->text = DiscountText("ID_GoldExchange_Discount", offer.rate / 1000);

  const auto party = Datas<GoldExchangeRecords>().Party;
  const std::uint32_t done = party ? party->exchange_cnt : 0;
  mTurntableCount->text = Localise("ID_GoldExchangePartyProgess", done, GoldPartyNeeds());
  mTurntableTimes->text = party && party->dial_times ? ToText(party->dial_times) : "";
  mTurntableProgess->Set(std::min(float(done) / float(GoldPartyNeeds()), 1.0f));
  if (!party) return;
  // Compared before mTurns is overwritten: 2 then 3 plays the effect, while 3 then 2 only lowers
  // the mark, so that the next gain counts again.
  const bool hasWonTurn = mTurns && party->dial_times > *mTurns;
  mTurns = party->dial_times;
  if (!hasWonTurn) return;
  mNewTurn.SetActive(false);   // it begins anew
  mNewTurn.SetActive(true);
}

void GoldExchangeUILogic::Exchange(int times) {
  if (IsRevealing()) return;
  if (!MayExchangeGold(times)) return ShowToast(Localise("ID_GoldExchange_Max50"), Refusal);
  SendServerExchangeGoldType(times);
}

// Results

void GoldExchangeUILogic::ShowPage(int page, int shown) {
  mPage = page;
  const int first = page * kPageSize, last = LastPage(int(Results().size()));
  // shown counts from the very first result, not from the top of the page: page 1 with 14 shown
  // fills 14 - 10 = 4 cards.
  mRewards.Fill(std::size_t(std::clamp(shown - first, 0, kPageSize)),
                [&](GoldExchangRewardItem& card, int i) { card.UpdateInfo(first + i); });
  mNoCards.SetActive(shown == 0);
  mCurPage.SetActive(shown > 0);
  mCurPage->text = Format("- {0} -", page + 1);
  mLeftButton.SetActive(page > 0);
  mRightButton.SetActive(page < last);
}
void GoldExchangeUILogic::Turn(int pages) {
  // There is no range check here; the arrows that ShowPage hides at either end keep the page
  // within bounds.
  if (!IsRevealing()) ShowPage(mPage + pages, int(Results().size()));
}
void GoldExchangeUILogic::OnExchangeGoldTypeInfo(int count) {
  if (mReveal) mReveal->Stop();
  // The new results must already stand at the end of the list: with 28 in it and a count of 10,
  // the reveal starts at index 18.
  mReveal = Reveal(int(Results().size()) - count);
}
Routine GoldExchangeUILogic::Reveal(int first) {
  constexpr float kBetween = 0.05f, kFullPage = 0.4f;   // seconds
  for (int i = first; i < int(Results().size()); ++i) {
    // From 18 on, the wait comes before 20, when page 1 is full and about to be replaced. A reveal
    // that starts at 20 has nothing new on the page before, so it doesn't wait.
    if (i > first && i % kPageSize == 0) co_await Seconds(kFullPage);   // time to look at it
    ShowPage(i / kPageSize, i + 1);
    // Has to follow ShowPage, because UpdateInfo switches both effects off on the cards it fills.
    mRewards[i % kPageSize].PlayShow();
    co_await Seconds(kBetween);
  }
}

void GoldExchangeUILogic::GoldExchangRewardItem::UpdateInfo(int place) {
  const auto& result = *Results()[place];
  // The key joins both values: type 3 with multiple 5 looks up 30005. Without a row the card still
  // shows its amount, but no icon and no ground for the multiple.
  const auto look = FindMetaData<StdGoldShow>(int(result.currency_type * 10000 + result.multiple_cnt));
  mItemIcon.SetActive(bool(look));
  mItemIcon->path = look ? PathManager::GetItemIconPath(look->currencyIcon) : "";
  mItemNum->text = GameUtil::SpiltMoney(result.currency_cnt);
  mMultipleBG.SetActive(look && !look->tag.empty());
  mIsGreat = look && !look->effect.empty();
  mMultipleNum->text = Localise("ID_GoldExchangeMultiple", result.multiple_cnt);
  mEffect.SetActive(false);
  mGreatEffect.SetActive(false);
}
void GoldExchangeUILogic::GoldExchangRewardItem::PlayShow() {
  mEffect.SetActive(!mIsGreat);
  mGreatEffect.SetActive(mIsGreat);
}

void GoldExchangeUILogic::OnClickHelpButton() { ShowHelp("ID_GoldExchangeHelpDesc"); }
void GoldExchangeUILogic::OnClickRankButton() { QuickUI::ShowQuickUI(QuickUI_FenLei, RankCommon::T_GoldExChange); }
