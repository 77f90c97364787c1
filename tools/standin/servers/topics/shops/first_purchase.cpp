// Gifts on the days from the first purchase on.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_FIRST_RECHARGE.h"
#include "tables/StdFirstRechargeTop.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::first_purchase {
using namespace PROTO_FIRST_RECHARGE;

// Remembers when he first bought something and hands out one gift for each day since then.
// NotePurchase sets BuyTime once, and GiveGift measures the days from it and notes each gift taken
// in GetInfo.
static auto& GiftsOf(Room& room) { return room.Kept(SCM_FIRST_RECHARGE_INFO); }
static void TellGifts(Room& room) { room.Tell(SCM_FIRST_RECHARGE_INFO); }

static void NotePurchase(Room& room, const PROTO_RECHARGE::TItemInfo&) {
  if (GiftsOf(room).BuyTime) return;
  GiftsOf(room).BuyTime = std::uint32_t(room.time());
  // A copy, so that PopBox goes out with this message only and is not kept.
  auto news = GiftsOf(room);
  news.PopBox = true;
  room.Send(SCM_FIRST_RECHARGE_INFO, news);
}
static void GiveGift(Room& room, const TCSM_FIRST_RECHARGE_GET_AWARD& ask) {
  auto& gifts = GiftsOf(room);
  const auto row = FirstRow<StdFirstRechargeTop>(&StdFirstRechargeTop::Day, int(ask.GetDay));
  // The day of purchase is day 1. Two nights later it is day 3, and days 1 to 3 can be taken, so a
  // missed day is not lost.
  const int day = NightsBetween(gifts.BuyTime, room.time()) + 1;
  const auto taken = FindBy(gifts.GetInfo, &GetAwardInfo::GetDay, ask.GetDay);
  if (!row || !gifts.BuyTime || std::cmp_greater(ask.GetDay, day) || (taken && taken->Status == EmAwardStatus_Geted))
    return room.Send(SCM_FIRST_RECHARGE_ERROR, {.Error = PROTO_ERROR::eError_Task_CannotGetReward});
  const Ref<GetAwardInfo> now = GetAwardInfo{.GetDay = ask.GetDay, .Status = EmAwardStatus_Geted};
  // Noted before the items are given; a second request for that day is refused.
  PutBy(gifts.GetInfo, now, &GetAwardInfo::GetDay);
  GiveAll(room, row, "item_id_", "item_num_");
  room.Send(SCM_FIRST_RECHARGE_GET_AWARD, {.GetAward = now});
}

const Answers kGifts{{CSM_FIRST_RECHARGE_INFO, TellGifts}, {CSM_FIRST_RECHARGE_GET_AWARD, GiveGift}};
const PaymentSeen kFirstPurchase{NotePurchase};
}
