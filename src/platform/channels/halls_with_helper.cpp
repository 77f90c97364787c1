// Tavrin, Lenovo and the publisher's own platforms: his program takes the payment.
#include "core/device/services.h"
#include "core/doors/payments.h"
#include "platform/channels/game_halls.h"
#include "platform/channels/pay_helper.h"

// Takes payments for several halls through the helper program. Pay turns the purchase into named
// fields and starts the helper, and HearPayment sorts its answer into unknown or failed. The halls
// share one connector class and differ in their GameHall, except that PCQuno also picks its
// package name by platform.
static const GameHall kTavrin{
    "Tavrin", "852", "com.ostel.yrla.pc.tavrin", "PCTavrin", {"auth_key", "uid", "extraInfo", "channelId"}},
    kLenovo{"PCLenovo", "1905", "com.ostel.yrla.pc.lenovo", "PCLenovo", {"auth_key", "uid", "extraInfo", "channelId"}},
    kQuno{"qunou", "", "com.ostel.yrla.pc.quno", "PCQuno", {"token", "uid"}};

// Success does nothing here. None and Cancel count as a refusal. A helper that broke down without
// an answer also arrives as DeserializeError, so it ends as unknown and not as failed.
static void HearPayment(const Purchase& purchase, const TesmirOAuthInterface::Message& message) {
  if (message.state == TesmirOAuthInterface::DeserializeError)
    OnPaymentUnknown(purchase, "the helper's answer can't be read");
  else if (message.state != TesmirOAuthInterface::Success)
    OnPaymentFailed("the player or the store refused");
}
namespace {
class HelpedConnector : public PCSDKConnectorBase {
 public:
  using PCSDKConnectorBase::PCSDKConnectorBase;
  std::string GetAppChannelID() const override {
    const std::string told = Value("channelId");
    return told.empty() ? "0" : told;
  }
  void Pay(const Purchase& purchase) override {
    const FormFields order{{"GOODSID", purchase.itemId},
                           {"GOODSNAME", purchase.itemName},
                           {"GOODSNUMBER", "1"},
                           {"GOODSPRICE", ShortNumber(purchase.amount)},
                           {"TRANSACTIONID", purchase.orderId},
                           {"PAYNOTIFYURL", Services::Value("helper.notify")},
                           {"USERID", purchase.role.roleId},
                           {"EXTRA", PayExtra(purchase)},
                           {"CHANNELCODE", GetChannelCode()},
                           {"MEDIACODE", GetAppChannelID()}};
    // The purchase is copied and the order held inside the callback, because the answer comes long
    // after Pay has returned.
    const auto hear = [purchase, held = HoldOrder()](const TesmirOAuthInterface::Message& message) {
      HearPayment(purchase, message);
    };
    // When the start fails the callback is never called, so the failure has to be told here.
    if (!TesmirOAuthInterface().Recharge(order, hear)) OnPaymentFailed("the helper doesn't start");
  }
};
class PCQunoConnector : public HelpedConnector {
 public:
  using HelpedConnector::HelpedConnector;
  std::string PackageName() const override {   // the launcher tells from which of them he comes
    const std::string platform = LauncherWord("PLATFORM");
    // Any other word, also an empty one, keeps the hall's own package name.
    return platform == "2"   ? "com.ostel.yrla.pc.17173"
           : platform == "3" ? "com.ostel.yrla.pc.qunocps"
                             : HelpedConnector::PackageName();
  }
};
}
// The hall is part of the type, so each Make is a plain function without captures. That needs
// halls with static storage, as those above have.
template <const GameHall& hall, class Hall = HelpedConnector>
static std::unique_ptr<SDKConnectorBase> Make() {
  return std::make_unique<Hall>(hall);
}
const Channel kChannels[]{
    {"PCTavrin", Make<kTavrin>}, {"PCLenovo", Make<kLenovo>}, {"PCQuno", Make<kQuno, PCQunoConnector>}};
