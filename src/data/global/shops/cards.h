// Cards that the player subscribes to: for a week, a month or for good.
#pragma once
#include "data/global/items/cost.h"
#include "data/global/store.h"

struct StdCardReward;
namespace PROTO_DIAMOND {
enum ECardId : std::int32_t;
struct TCard;
struct TItem;
struct TSM_FIRST_RECHARGE;
}
namespace PROTO_RECHARGE {
struct TItemInfo;
}

inline namespace GlobalDatas {
struct Cards : Facet {
  List<Ref<PROTO_DIAMOND::TCard>> ListCard;
  Ref<PROTO_DIAMOND::TSM_FIRST_RECHARGE> mFirstRecharge;   // whether its reward waits; none: not told yet
  // Offers whose page the player hasn't seen since the login.
  bool Card98RedPointFirshSignState = true, Card128RedPointFirshSignState = true, Card218RedPointFirshSignState = true;

  // How the player came to the page of month cards.
  bool MonthCardShopJump = false;
  int MonthCardOpenFrom = -1;

  Ref<PROTO_DIAMOND::TCard> GetCard(PROTO_DIAMOND::ECardId cardID) const;
  Ref<PROTO_DIAMOND::TCard> GetCard(int type) const;   // ECardType
};

Ref<PROTO_DIAMOND::TCard> CardOfActivity(std::uint32_t activityType);   // none: the player hasn't got it
Row<StdCardReward> GetCardDataByCardType(int type);
Row<StdCardReward> MonthCardRow(PROTO_DIAMOND::ECardId card);   // none: not for this player's rank, or no month card
bool IsCardOpen(const StdCardReward& row, PROTO_DIAMOND::ECardId card);   // by his rank, or since it runs: he has paid
List<CostItem> ItemsOf(const List<Ref<PROTO_DIAMOND::TItem>>& items);

struct MonthCardPrice {
  bool isFirst = false, isDiamonds = false;   // for the first time it is cheaper; super diamonds, or real money
  int diamonds = 0, usualDiamonds = 0;
  Ref<PROTO_RECHARGE::TItemInfo> product, usualProduct;   // none: the store hasn't got it
};
MonthCardPrice PriceOf(const PROTO_DIAMOND::TCard& card, const StdCardReward& row);
bool IsMonthCardOpend();
bool IsMonthCardShopCanBuy();   // despite its name: one is running
int GetMonthCardBuyedNum();     // 0 to 2 are running
bool GetMonthCardRedPointState();
void ClearMonthCardRedPointState();   // seen, for today
bool IsRedPointWeekCard1();
bool IsRedPointWeekCard2();
}

// For the lobby's button, and whoever else asks
std::string WeekCardTime();
bool IsFirstRewardWaiting();   // the first recharge has brought it
bool HasWelfareNews();
