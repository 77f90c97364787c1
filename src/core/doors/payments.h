// The platform's store, where the player pays with real money.
#pragma once
#include <memory>
#include <string>

namespace PROTO_RECHARGE {
struct TItemInfo;
}

// The game's servers gave the order its number; they hear from the store, and send the goods.
// `token`: what some stores want to see with it.
void PayInStore(const std::string& orderId, const PROTO_RECHARGE::TItemInfo& product, const std::string& token = "");
bool IsStoreSafe();   // else somebody on the way to it could change who gets what is paid; the player has read so
inline std::weak_ptr<const void> gOpenOrder;       // that the store hasn't answered: until then nothing else is bought
inline std::shared_ptr<const void> HoldOrder() {   // it is open until the last copy of this has gone
  const std::shared_ptr<const void> open = std::make_shared<int>();
  gOpenOrder = open;
  return open;
}
