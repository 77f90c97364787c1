// "local": an account with a name and a password, or this device's guest. Its store is the launcher, which takes the
// payment and tells the game's servers. It has no window of its own, so the player reads here what he really pays.
#include <nlohmann/json.hpp>

#include "core/device/http.h"
#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "data/global/player/login_account.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_RECHARGE.h"
#include "platform/connector.h"
#include "platform/device_account.h"
#include "platform/launcher_url.h"
using nlohmann::ordered_json;

static void HearStore(const std::string& answer) {
  const auto result = ParseOrderedJson(answer);
  if (!result.is_object() || result.value("state", "") == "refused")
    OnPaymentFailed("the store refused");   // "paid", "cancelled": he knows
}

namespace {
class LocalConnector : public SDKConnectorBase {
 public:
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
      return {{"account", SDKConnectorManager::GetDeviceInfo()}, {"secret", SDKConnectorManager::GuestSecret()}};
    return {{"username", account.UserId()}, {"password", account.Password()}};
  }
  void Pay(const Purchase& purchase) override {
    const ordered_json order{{"orderId", purchase.orderId},
                             {"itemId", purchase.itemId},
                             {"amount", std::lround(purchase.amount * 100)},   // in cents
                             {"roleId", purchase.role.roleId},
                             {"notifyUrl", Datas<Recharge>().mRechargeCallbackUrl}};
    const auto pay = [order = JsonText(order)] {
      OrvelWebRequestUtil::GetHttpContent({.url = LauncherUrl() + "/pay", .args = order, .isPost = true}, HearStore,
                                          [](const auto& failure) { OnPaymentFailed(failure.error); });
    };
    const auto product = LastOrdered();
    ShowDialog(DialogData(BuyQuestion(Localise(ToText(product->ItemName)), PriceText(*product)), Localise("ID_OK"), pay,
                          Localise("ID_Cancel")));
  }
};
}
const Channel kLocal{"local", []() -> std::unique_ptr<SDKConnectorBase> { return std::make_unique<LocalConnector>(); }};
