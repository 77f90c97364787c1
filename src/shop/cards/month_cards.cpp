// Two screens sell them.
#include "shop/cards/month_cards.h"

#include "data/global/shops/cards.h"
#include "data/global/shops/gift_tabs.h"
#include "data/global/shops/welfare_tabs.h"
#include "ui/framework/screen.h"

// Decides whether month cards may be offered, and opens them on one of two screens. The screen
// follows MonthCardOpenFrom; with Anywhere, the welfare screen is taken if IsFuliOpen() holds,
// otherwise the gifts' screen.
bool MayOfferMonthCards() {
  constexpr int kCards = 2;
  return IsMonthCardOpend() && GetMonthCardBuyedNum() < kCards && (IsFuliOpen() || IsLiBaoMonthCardOpen());
}
void OpenMonthCards() {
  enum From { Anywhere = -1, Gifts = 0, Welfare = 1 };
  Cards& cards = Datas<Cards>();
  cards.MonthCardShopJump = true;
  const bool isWelfare = cards.MonthCardOpenFrom == Welfare || (cards.MonthCardOpenFrom == Anywhere && IsFuliOpen());
  isWelfare ? OpenByName("WelfareUILogic", WelfarePage{MONTHCARD})
            : OpenByName("NewAllWelfareUILogic", GiftPath{GiftKind::MonthCards});
}
