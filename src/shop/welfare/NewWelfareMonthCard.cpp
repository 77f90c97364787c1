// Remembers for the cards' shop where the player came from, so that it leads back there.
#include "shop/welfare/NewWelfareMonthCard.h"

#include "data/global/shops/cards.h"
#include "data/global/shops/shops.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_DIAMOND.h"
#include "shop/ShopUILogic.h"
#include "shop/gifts/NewAllWelfareUILogic.h"
#include "shop/welfare/WelfareHub.h"
#include "ui/common/QuickUI.h"

// Shows the two month cards and a way into their shop. The same class is registered twice, as a
// welfare tab and as a gift page, so it can stand under different owners. ClickMonthCardShop looks
// at the owner to tell the shop which of the two it was opened from.
const TemplateOf<NewWelfareMonthCard> kTemplate{"WelfareFrameSub/NewMonthCard"};
const WelfareTab kTab{MONTHCARD, "ID_FuLi_TAG3", typeid(NewWelfareMonthCard)};
const GiftPage kGiftPage{GiftKind::MonthCards, typeid(NewWelfareMonthCard)};

constexpr int kShop = 14;

void NewWelfareMonthCard::ShowUI(const Any& Param) {
  ClearMonthCardRedPointState();
  Screen::ShowUI(Param);
}
void NewWelfareMonthCard::ReloadDatas() {
  mWelfareCard1->UpdateItem(PROTO_DIAMOND::ECardId_Month);
  mWelfareCard2->UpdateItem(PROTO_DIAMOND::ECardId_SeniorMonth);
  // The button needs the shop's data to be present and MonthCardShopJump to be unset.
  mMonthCardShop.SetActive(Datas<Shops>().GetShopData(kShop) && !Datas<Cards>().MonthCardShopJump);
}
void NewWelfareMonthCard::ShowReward(const List<CostItem>& items, const char* why) {
  List<SimpleItemData> shown;
  for (const CostItem& item : items) shown.push_back({item.itemId, item.mCount});
  // The panel gets its items before it is pushed, so it opens with them.
  mCardMonthPanel->InitDatas(shown, Localise("ID_MonthCard_BuyRewardDesc"), Localise(why));
  PushUIBase(&*mCardMonthPanel);
}
void NewWelfareMonthCard::ClickMonthCardShop() {
  enum { Gifts, Welfare };
  // The cast gives null for an owner that isn't a WelfareHub, and the origin is then Gifts.
  const bool isWelfare = dynamic_cast<WelfareHub*>(GetOwner().Get());
  QuickUI::ShowQuickUI(QuickUI_MonthCardShop,
                       ShopUIOpenParam{.openShopId = kShop, .openFrom = isWelfare ? Welfare : Gifts});
}
