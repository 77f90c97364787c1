// The store for real money: what he pays for arrives, unless a scenario says "store refused".
#pragma once
#include "tools/standin/servers/world/room.h"

namespace PROTO_RECHARGE {
struct TItemInfo;
}

namespace standin {
struct Store {   // shared by all captains
  // "refused", "cancelled", "twice": each payment is told two times, "silent": orders get no number, "lost": nobody
  // hears the first answer to an order, or "mute": nor any other
  std::string outcome = "paid";
  std::string lastOrder;
  std::int64_t orderedAt = 0;   // what is being delivered; 0: nobody knows
};
bool IsSparedOffers(Room& room);      // a captain's first seven days: no offer for money comes to him by itself
std::int64_t OrderedAt(Room& room);   // what is being delivered: he is promised what was on offer then
std::string NewOrder(Room& room);     // a number that none has had, in earlier runs neither
// What the client posts, and reads. An order's number pays for nobody but him who got it. Empty: the store doesn't
// know, and may be asked again.
std::string TakePayment(Room& anyone, const std::string& order);

// What a paid product brings beside super diamonds, in the file of its feature: `const Paid kPacks{SellPack};`. It
// looks whether the product is one of its own.
struct Paid {
  explicit Paid(void (*deliver)(Room&, const PROTO_RECHARGE::TItemInfo& product));
};
struct PaymentSeen {   // for whoever counts payments, but brings nothing for them
  explicit PaymentSeen(void (*see)(Room&, const PROTO_RECHARGE::TItemInfo& product));
};

// Many offers share one product for each price. An order pays for what he was allowed before it.
enum class Offer { None, NewcomerGift, ChainPack, TimedGift, DailyPack, Advert, Pass, Mall };
void Allow(Room& room, Offer offer, std::uint32_t id);
std::uint32_t Allowed(Room& room, Offer offer);   // 0: he was allowed something else
// What he chose for it. It goes with the order, so that a later choice changes nothing of what is on its way.
std::int64_t& ChosenInOffer(Room& room, int place);
bool HasChosenInOffer(Room& room);   // false: an earlier version took the order, and kept his choices elsewhere
// He has paid for what is his already, or has ended meanwhile: he gets super diamonds of the same worth.
void GiveWorthOf(Room& room, const PROTO_RECHARGE::TItemInfo& product);
}
