// "local": an account with a name and a password, or this device's guest. Its store is the launcher, which takes the
// payment and tells the game's servers. It has no window of its own, so the player reads here what he really pays.
#include <nlohmann/json.hpp>

#include "core/device/http.h"
#include "core/doors/account.h"
#include "core/doors/payments.h"
#include "core/doors/toasts.h"
#include "data/global/player/login_account.h"
#include "data/global/shops/recharge.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_RECHARGE.h"
#include "platform/connector.h"
#include "platform/device_account.h"
#include "platform/launcher_url.h"
#include "platform/unheard_orders.h"
using nlohmann::ordered_json;

// A store takes a number once, so that an order whose answer is lost can be sent again as it was.
namespace {
struct StoreOrder {
  std::string store, text;
  Purchase purchase;
  int sent = 0;         // so often
  int deliveries = 0;   // that had come before it
};
using OpenOrder = std::shared_ptr<StoreOrder>;   // held by what waits for its answer
}

static void Post(const OpenOrder& order);
// Also when a battle has begun by then: a timer would be dropped.
static Routine PostLater(OpenOrder order) {
  constexpr float kPause = 2;   // seconds
  co_await RealSeconds(kPause);
  Post(order);
}
// Servers may hear from the store later than he does. He reads that he needn't pay again.
static int sDeliveries = 0;
static Routine TellOfLateGoods(int before) {
  constexpr float kUsual = 3;   // seconds
  co_await RealSeconds(kUsual);
  if (sDeliveries == before) ShowToast(Localise("ID_Pay_GoodsLate"), Positive);
}
static void GiveUp(const OpenOrder& order, const std::string& why) {
  gOpenOrder.reset();
  OnPaymentUnknown(order->purchase, why);
}
static void PostAgain(const OpenOrder& order, const std::string& why) {
  constexpr int kMost = 4;
  if (order->sent == kMost) return GiveUp(order, why);
  ShowToast(Localise("ID_Pay_Due"));
  PostLater(order);
}
static void HearStore(const OpenOrder& order, const std::string& answer) {
  const auto result = ParseOrderedJson(answer);
  const auto state = result.is_object() ? result.value("state", ordered_json()) : ordered_json();
  if (state != "paid" && state != "cancelled" && state != "refused") return PostAgain(order, "no clear answer");
  if (state == "refused" && order->sent > 1)
    return GiveUp(order, "the store refuses a number that it may have taken before");
  gOpenOrder.reset();
  ForgetOrder(order->purchase);
  if (state == "refused") OnPaymentFailed("the store refused");
  if (state == "paid") TellOfLateGoods(order->deliveries);
}
static void Post(const OpenOrder& order) {
  ++order->sent;
  OrvelWebRequestUtil::GetHttpContent(
      {.url = order->store, .args = order->text, .isPost = true, .timeout = 10},
      [=](const std::string& answer) { HearStore(order, answer); },
      [=](const auto& failure) { PostAgain(order, failure.error); });
}
static void Begin(const StoreOrder& order) {
  if (!gOpenOrder.expired()) return ShowToast(Localise("ID_Pay_Due"));
  if (!KeepOrder(order.purchase)) {   // if the game ended now, nobody would warn him of it
    ForgetOrder(order.purchase);
    return ShowToast(Localise("ID_Pay_NoRoom"));
  }
  const auto open = std::make_shared<StoreOrder>(order);
  open->deliveries = sDeliveries;
  gOpenOrder = open;
  Post(open);
}

namespace {
class LocalConnector : public SDKConnectorBase, public Tracked {
 public:
  LocalConnector() { OnReceiveRechargeSuccess += {this, &LocalConnector::OnDelivered}; }
  void Login(E_LoginChannel) override {
    if (!IsVisitorLogin() || SDKConnectorManager::KeepGuest()) OnLoginSuccess();
  }
  void Logout() override { ReceiveSDKCallback("2|"); }
  bool IsVisitorLogin() const override { return Datas<LoginAccount>().UserId().empty(); }
  std::string ChannelName() const override { return "local"; }
  std::string GetChannelCode() const override { return "local"; }
  LoginParameters GetLoginParamter() override {
    const auto& account = Datas<LoginAccount>();
    if (IsVisitorLogin())
      return {{"account", SDKConnectorManager::GuestAccount()}, {"secret", SDKConnectorManager::GuestSecret()}};
    return {{"username", account.UserId()}, {"password", account.Password()}};
  }
  bool IsStoreSafe() const override { return gLauncherUrl.empty() || IsTrustedUrl(gLauncherUrl); }
  void Pay(const Purchase& purchase) override {
    const ordered_json order{{"orderId", purchase.orderId},    {"itemId", purchase.itemId},
                             {"amount", purchase.cents},       {"currency", purchase.currency},
                             {"roleId", purchase.role.roleId}, {"notifyUrl", Datas<Recharge>().mRechargeCallbackUrl}};
    const auto product = LastOrdered();
    AskToPay(
        Localise(ToText(product->ItemName)), MoneyText(purchase.currency, purchase.cents),
        [order = StoreOrder{LauncherUrl() + "/pay", JsonText(order), purchase}] { Begin(order); },
        [product] { LetPayAgain(*product); });
  }

 private:
  void OnDelivered() { ++sDeliveries; }
};
}
const Channel kLocal{"local", []() -> std::unique_ptr<SDKConnectorBase> { return std::make_unique<LocalConnector>(); }};
