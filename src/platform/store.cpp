// The store of the channel "local" is the launcher: it takes the payment and tells the game's servers.
#include <nlohmann/json.hpp>

#include "core/device/http.h"
#include "core/doors/payments.h"
#include "core/doors/toasts.h"
#include "data/global/player/player.h"
#include "data/global/shops/recharge.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_RECHARGE.h"
#include "platform/connect_info.h"
using nlohmann::ordered_json;

// Sends an order to the launcher and speaks up only when it fails. PayInStore posts the order;
// HearStore reads the answer when it comes. A refusal, an answer that isn't a JSON object and a
// failed request all end in the same message. A payment that went through changes nothing here.
static void TellFailure() { ShowErrorMsg(PROTO_ERROR::eError_GMDPShop_Pay); }
static void HearStore(const std::string& answer) {
  // The false makes bad JSON a discarded value instead of an exception, and is_object then turns
  // it down.
  const auto result = ordered_json::parse(answer, nullptr, false);
  if (!result.is_object() || result.value("state", "") == "refused") TellFailure();   // "paid", "cancelled": he knows
}

void PayInStore(const std::string& orderId, const PROTO_RECHARGE::TItemInfo& product) {
  const ordered_json order{{"orderId", orderId},
                           {"itemId", ToText(product.ItemID)},
                           {"amount", product.Price},   // in cents
                           {"roleId", Datas<Player>().RoleId()},
                           {"notifyUrl", Datas<Recharge>().mRechargeCallbackUrl}};
  OrvelWebRequestUtil::GetHttpContent({.url = LauncherUrl() + "/pay", .args = order.dump(), .isPost = true}, HearStore,
                                      [](const auto&) { TellFailure(); });
}
