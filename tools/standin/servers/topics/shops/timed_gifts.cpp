// Gifts that are on offer for a while. The first is nearly over when he comes, the others begin anew each day.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdMysteryRecharge.h"
#include "tables/StdMysteryReward.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::timed_gifts {
using namespace PROTO_MYSTERY_GIFT;

// Keeps four gifts in the list under SCM_MYSTERY_GIFT_LIST, each with its own end. Begin fills the
// list, and DropEnded prunes it before it is told or a gift is sold. Sell settles a purchase in
// game currency at once. A purchase for money takes two steps: Sell notes the gift with Allow, and
// SellForMoney delivers it when the payment comes in.
constexpr std::uint32_t kLives[] = {5 * 60, 60 * 60, 3 * 60 * 60, 24 * 60 * 60};   // seconds; a gift for each
// One ship of the reward that he has for good is enough to drop the whole gift.
static bool HasShipOf(Room& room, std::uint32_t gift) {
  return AnyOf(GetPropertyList<std::int32_t>(GetMetaData<StdMysteryReward>(int(gift)), "Reward"),
               [&](int kind) { return HasForGood(room, std::uint32_t(kind)); });
}
static void DropEnded(Room& room) {   // he may have got the ship elsewhere
  std::erase_if(room.Kept(SCM_MYSTERY_GIFT_LIST).GiftInfo,
                [&](auto& gift) { return gift->EndTime <= room.time() || HasShipOf(room, gift->GiftID); });
}
static void Begin(Room& room) {
  auto& gifts = room.Kept(SCM_MYSTERY_GIFT_LIST).GiftInfo;
  gifts.clear();
  const auto now = std::uint32_t(room.time());
  // Gift ids go up by threes: the second pass makes gift 6, which ends 3600 seconds from now.
  for (std::uint32_t id = 1; id <= std::size(kLives); ++id)
    gifts.push_back(TGiftInfo{.GiftID = 3 * id, .BeginTime = now, .EndTime = now + kLives[id - 1]});
  DropEnded(room);
}
static void TellAll(Room& room) {
  DropEnded(room);
  room.Tell(SCM_MYSTERY_GIFT_LIST);
}

static void Deliver(Room& room, std::uint32_t gift) {
  GiveAll(room, GetMetaData<StdMysteryReward>(int(gift)), "Reward", "Rewardnum");
  // Once off the list, the gift is no longer on offer until Begin fills the list anew.
  RemoveBy(room.Kept(SCM_MYSTERY_GIFT_LIST).GiftInfo, &TGiftInfo::GiftID, gift);
  room.Send(SCM_MYSTERY_GIFT_BUY_SUCCESS, {.GiftID = gift});
}
static Row<StdMysteryReward> OnOffer(Room& room, std::uint32_t id) {   // none: not, or no longer
  DropEnded(room);
  const auto gift = FindBy(room.Kept(SCM_MYSTERY_GIFT_LIST).GiftInfo, &TGiftInfo::GiftID, id);
  return gift ? FindMetaData<StdMysteryReward>(int(id)) : Row<StdMysteryReward>();
}
static void Sell(Room& room, const TCSM_MYSTERY_GIFT_BUY& ask) {
  enum { Money = 1 };   // BuyType
  const auto gift = OnOffer(room, ask.GiftID);
  if (gift && gift->BuyType != Money) {
    if (Pay(room, std::uint32_t(gift->MoneyType), std::uint32_t(gift->MoneyAmount))) Deliver(room, ask.GiftID);
    return;
  }
  // A gift that isn't on offer gets this far too: it earns no permission, and the answer says
  // IsCanBuy false.
  if (gift) Allow(room, Offer::TimedGift, ask.GiftID);
  room.Send(SCM_MYSTERY_GIFT_BUY, {.GiftID = ask.GiftID, .RechargeID = ask.RechargeID, .IsCanBuy = bool(gift)});
}
static void SellForMoney(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const std::uint32_t gift = Allowed(room, Offer::TimedGift);
  // The gift's own row must name the product that was paid for; a payment for anything else is
  // left alone here.
  const auto row = FindMetaData<StdMysteryRecharge>(int(gift));
  if (row && row->Recharge == product.Type_ID)
    Deliver(room, gift);   // he was allowed in time, however long he has read
}

const Answers kTimedGifts{{CSM_MYSTERY_GIFT_LIST, TellAll}, {CSM_MYSTERY_GIFT_BUY, Sell}};
const Paid kForMoney{SellForMoney};
const Events kOffers{{FirstLogin, Begin}, {EachMorning, Begin}, {EachLogin, TellAll}};
}
