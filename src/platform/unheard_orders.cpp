// Kept by their captains: the next one on this machine has nothing to do with them.
#include "platform/unheard_orders.h"

#include <nlohmann/json.hpp>
#include <set>

#include "core/device/game_prefs.h"
#include "core/doors/dialogs.h"
#include "core/doors/payments.h"
#include "data/global/player/player.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "platform/connector.h"
#include "platform/heard.h"
using Numbers = std::set<std::string>;

static std::string KeyOf(const std::string& role) { return "UnheardOrders " + role; }
static Numbers OrdersOf(const std::string& role) {
  const auto kept = ParseJson(GamePrefs::GetString(KeyOf(role)));
  return kept.is_array() ? kept.get<Numbers>() : Numbers();
}
static void Keep(const std::string& role, const Numbers& orders) {
  orders.empty() ? GamePrefs::Remove(KeyOf(role)) : GamePrefs::SetString(KeyOf(role), JsonText(nlohmann::json(orders)));
  GamePrefs::SaveGamePrefs();
}
static void Forget(const std::string& role, const Numbers& known) {
  Numbers orders = OrdersOf(role);
  if (std::erase_if(orders, [&](auto& order) { return known.contains(order); }) > 0) Keep(role, orders);
}

static void TellCaptain() {
  const std::string role = Datas<Player>().RoleId();
  const Numbers orders = OrdersOf(role);
  if (orders.empty()) return;
  const auto isDue = [=] {
    return Datas<Player>().RoleId() == role &&
           std::ranges::any_of(OrdersOf(role), [&](auto& order) { return orders.contains(order); });
  };
  ShowUntilRead({.text = Localise("ID_Pay_Unknown"), .read = [=] { Forget(role, orders); }, .isDue = isDue});
}
static void TellWhoEnters() {
  if (gOpenOrder.expired()) TellCaptain();   // else its answer may still come
}
const Heard kEntered{{PROTO_ROOM_MAIN::SM_DATA_END, TellWhoEnters}};

void KeepOrder(const Purchase& purchase) {
  Numbers orders = OrdersOf(purchase.role.roleId);
  if (orders.insert(purchase.orderId).second) Keep(purchase.role.roleId, orders);
}
void ForgetOrder(const Purchase& purchase) {
  Forget(purchase.role.roleId, {purchase.orderId});
  TellCaptain();   // of an earlier one
}
void OnPaymentUnknown(const Purchase& purchase, const std::string& why) {
  LogWarn(App, "nobody knows whether {0} was paid: {1}", purchase.orderId, why);
  KeepOrder(purchase);
  TellCaptain();
}
