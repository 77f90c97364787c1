// Asks the store for each tab.
#include "data/global/shops/welfare_tabs.h"

#include "core/lookups/feature_switches.h"
#include "core/text/server_time.h"
#include "data/global/activities/funds.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/player.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/daily_recharge.h"
#include "data/tables/card_reward_ids.h"
#include "data/tables/meta_data.h"
#include "data/tables/switch_ids.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SUBSCRIBE.h"
#include "tables/StdCardReward.h"
#include "tables/StdFirstRechargeParam.h"
using namespace PROTO_DIAMOND;

// Decides which welfare tabs are offered, in which order, and which of them have news. Nothing is
// remembered here: each call reads the store, the tables and the switches afresh, so a screen has
// to ask again after a change. Two lists supply the tabs, one for offers and one for cards, and
// HasWelfareTabNews answers for tabs of both. The first recharge is offered to roles made before
// the time in its table row, and to nobody while the row or the player's data is absent.
bool GlobalDatas::HasFirstRechargeOffer() {
  constexpr int kEndsFor = 3;   // roles that are made later have other offers
  const auto until = GetMetaData<StdFirstRechargeParam>(kEndsFor);
  const auto role = Datas<Player>().PlayerInfo;
  return until && role && int(role->CreateTime) < until->Param;
}

// The feature must be visible to the player, the offer due and its switch active, all at once.
bool GlobalDatas::IsDailyRechargeOpen() {
  return FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::MeiRiChongZhi) && IsDailyRechargeDue() &&
         GameUtil::IsFunctionActive(FunctionSwitch::DailyTopUp);
}

List<int> GlobalDatas::WelfareTabs() {
  const auto first = Datas<Cards>().mFirstRecharge;
  // Until the state of the first recharge has come, both values are false and its tab appears
  // nowhere.
  const bool hasFirst = first && HasFirstRechargeOffer(), isTaken = first && first->status == ERewardStatus_finish;
  List<int> tabs;
  // The first recharge leads until its reward is taken and then moves to the end. With everything
  // open the order is first, daily, month card, fund; afterwards it is daily, month card, fund,
  // first. The two conditions exclude each other, so the tab never appears twice.
  if (hasFirst && !isTaken) tabs.push_back(FIRSTRECHARGE);
  if (IsDailyRechargeOpen()) tabs.push_back(DAILYRECHARGE);
  if (IsMonthCardOpend()) tabs.push_back(MONTHCARD);
  if (GameUtil::IsFunctionFinished(FunctionSwitch::Funds)) tabs.push_back(FUND);
  if (hasFirst && isTaken) tabs.push_back(FIRSTRECHARGE);
  return tabs;
}

static bool IsUnlocked(int rule, ECardId card) {   // of StdCardReward
  // A card whose rule is absent counts as locked.
  const auto row = GetMetaData<StdCardReward>(rule);
  return row && IsCardOpen(*row, card);
}
List<int> GlobalDatas::WelfareCardTabs() {
  List<int> tabs;
  // This tab goes by the week card, in its rule here as well as in CardOf. It and the next one
  // also need a switch, while the member card needs only its rule.
  if (IsUnlocked(CardReward::WeekCard, ECardId_Week) && GameUtil::IsFunctionActive(FunctionSwitch::ForeverCard))
    tabs.push_back(FOREVERCARD);
  if (IsUnlocked(CardReward::NewCaptainsCard, ECardId_NewPlayer) &&
      GameUtil::IsFunctionActive(FunctionSwitch::NewCaptainCard))
    tabs.push_back(NEWWELFARE);
  if (IsUnlocked(CardReward::MemberCard, ECardId_Member)) tabs.push_back(NEWWELFARE1);
  return tabs;
}

static Ref<TCard> CardOf(int tab) {
  // Every other tab falls through to the member card, so callers must pass one of the three card
  // tabs.
  const ECardId id = tab == FOREVERCARD ? ECardId_Week : tab == NEWWELFARE ? ECardId_NewPlayer : ECardId_Member;
  return Datas<Cards>().GetCard(id);
}
static bool IsBargain(int tab) {
  const auto card = CardOf(tab);
  // Only the week card can be a bargain: nothing of it remains, and its time limit lies ahead.
  // With a limit of 2000 it holds at 1999 and no longer at 2000.
  return tab == FOREVERCARD && card && card->Remain == 0 && CurServerTime() < std::int64_t(card->LimitTime);
}
bool GlobalDatas::IsWelfareCardRunning(int tab) {
  const auto card = CardOf(tab);
  // A bargain counts as running although nothing of the card remains. Any other value of Remain
  // than 0 counts too.
  return (card && card->Remain != 0) || IsBargain(tab);
}

bool GlobalDatas::HasWelfareTabNews(int tab) {
  const auto first = Datas<Cards>().mFirstRecharge;
  const Funds& funds = Datas<Funds>();
  switch (tab) {
    // The offer is checked again because a waiting reward alone would give news to a tab that
    // WelfareTabs leaves out.
    case FIRSTRECHARGE: return first && first->status == ERewardStatus_waitReward && HasFirstRechargeOffer();
    case DAILYRECHARGE: return HasDailyRechargeNews();
    case MONTHCARD: return GetMonthCardRedPointState();
    case SUBCRIPTION:
      // The reward may not have come yet, so it is tested before its status is read.
      return funds.mSubcriptionStatus == 1 && funds.mSubcriptionReward && funds.mSubcriptionReward->status == 0;
    case FUND: return funds.FundTaskHasBeenCompleted() || HasNewFund();
    case FOREVERCARD:
    case NEWWELFARE:
    case NEWWELFARE1: {
      const auto card = CardOf(tab);
      // A card has news while it runs and has something to collect, or, for the week card, while
      // the bargain lasts. Remain is tested as well, so CanGet on a card that has run out doesn't
      // count.
      return (card && card->Remain != 0 && card->CanGet) || IsBargain(tab);
    }
    default: return false;
  }
}
