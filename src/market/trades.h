// What players do on the market: while it is open for that, after their second password, and how it ended.
#pragma once
#include <functional>

#include "data/global/market/BourseGoodsInfo.h"
#include "data/global/market/bourse.h"
#include "engine/lang/ref.h"

namespace PROTO_BOURSE {
struct TSCM_BOURSE_RESULT;
}

enum class MarketWindow { Buying = 6602, Selling, Withdrawing };   // activities
bool IsMarketOpen(MarketWindow window);                            // else the player has been told
void AfterPassword(std::function<void()> trade);

void BuyGoods(const Ref<BourseGoodsInfo>& goods);
void BidFor(const Ref<BourseGoodsInfo>& goods, std::uint32_t price);
void Withdraw(const Ref<BourseGoodsInfo>& goods);
void AskAboutTraded(BourseSubUIType tab);   // how those goods are listed now, once the gateway knows
void AskAboutLot(const std::string& goodsNo, BourseSubUIType tab);   // the same of any
Ref<BourseGoodsInfo> LastTraded();   // what he bought, bid for or withdrew last; none: nothing yet

bool TellOutcome(const PROTO_BOURSE::TSCM_BOURSE_RESULT& result);   // true: it went well; the player is told either way
