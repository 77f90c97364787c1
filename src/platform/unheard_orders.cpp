// Kept by their captains: the next one on this machine has nothing to do with them. Several clients may share the
// folder, so each order is an entry of its own, and what the others have written is read each time.
#include "platform/unheard_orders.h"

#include <nlohmann/json.hpp>
#include <set>

#include "core/device/account_secrets.h"
#include "core/device/game_prefs.h"
#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/payments.h"
#include "data/global/player/player.h"
#include "engine/device/preferences.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "platform/connector.h"
#include "platform/heard.h"
using Numbers = std::set<std::string>;

static Preferences& Orders() {
  static Preferences orders;
  static std::string opened;
  const std::string file = PathManager::GetPersistentPath() + "unheard_orders.json";
  std::exchange(opened, file) == file ? orders.ReadAgain() : orders.Open(file);
  return orders;
}
// Other launchers' captains may have the same numbers.
static std::string KeyOf(const std::string& role, const std::string& order = "") {
  return AtThisLauncher(role) + " " + order;
}
static Numbers OrdersOf(const std::string& role) {
  Numbers numbers;
  for (const std::string& name : Orders().NamesFrom(KeyOf(role))) numbers.insert(name.substr(KeyOf(role).size()));
  return numbers;
}
static void Forget(const std::string& role, const Numbers& known) {
  Preferences& orders = Orders();
  for (const std::string& order : known) orders.Remove(KeyOf(role, order));
  orders.Save();
}
static void TakeOver(const std::string& role) {   // from earlier versions, which had one setting for all of them
  const std::string setting = "UnheardOrders " + role;
  const auto kept = ParseJson(GamePrefs::GetString(setting));
  if (!kept.is_array()) return;
  Preferences& orders = Orders();
  for (const std::string& order : kept.get<Numbers>()) orders.Set(KeyOf(role, order), std::int64_t(1));
  if (orders.Save()) {
    GamePrefs::Remove(setting);
    GamePrefs::SaveGamePrefs();
  }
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
  TakeOver(Datas<Player>().RoleId());
  if (gOpenOrder.expired()) TellCaptain();   // else its answer may still come
}
const Heard kEntered{{PROTO_ROOM_MAIN::SM_DATA_END, TellWhoEnters}};

bool KeepOrder(const Purchase& purchase) {
  Preferences& orders = Orders();
  orders.Set(KeyOf(purchase.role.roleId, purchase.orderId), std::int64_t(1));
  return orders.Save();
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
