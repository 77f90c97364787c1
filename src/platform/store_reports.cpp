// What the phone's own store reports: its prices, which stand in place of the game's, and what was bought. Publishers
// abroad hear of that.
#include <nlohmann/json.hpp>

#include "core/device/edition.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_RECHARGE.h"
#include "platform/connector.h"
#include "platform/milestones.h"
#include "platform/native_class.h"
#include "platform/platform_messages.h"
#include "platform/tracking.h"
using nlohmann::json;

// Keeps the store's prices and tells the trackers of purchases. Prices fill sPrices, which
// CountPurchase reads later, so a purchase reported before them counts with price 0. The two
// purchase receivers feed TrackPurchase and CountPurchase, which both look up LastOrdered.
// PurchaseCounter works apart from them, on OnPaid. TextOf reads the fields: missing, null or
// nested ones, and records that aren't objects, give an empty text.
static std::string TextOf(const json& record, const char* name) {
  const json value = record.is_object() ? record.value(name, json()) : json();
  return value.is_null() || value.is_structured() ? "" : PlainText(value);
}

struct StorePrice {
  std::string currency;
  float price = 0;
};
static Dict<std::string, StorePrice> sPrices;   // by the game's own ids

// {"diamonds_6": {"CurrencyCode": "JPY", "Price": "120"}, …}
static void OnReceiveRavelundPurchaseInfo(const std::string& text) {
  const json products = ParseJson(text);
  if (!products.is_object()) return;
  // A price that isn't a number above 0 is passed over, and an earlier entry for that id stays.
  for (const auto& [id, product] : products.items())
    if (float price = 0; TryParse(TextOf(product, "Price"), price) && price > 0) {
      sPrices[id] = {TextOf(product, "CurrencyCode"), price};
      // The entry above keeps the price as a number for counting; this one is text, such as "JPY
      // 120".
      gStorePrices[id] = Format("{0} {1}", TextOf(product, "CurrencyCode"), TextOf(product, "Price"));
    }
  // Comes after the loop, so that the new prices are all in place by then.
  OnReceiveRechargeItems();
}

static void CountPurchase(const std::string& product) {
  const auto bought = LastOrdered();
  const StorePrice* asked = bought ? sPrices.TryGet(ToText(bought->ItemID)) : nullptr;
  ReachPurchase(product, asked ? asked->price : 0, asked ? asked->currency : "");
}
static void TrackPurchase(const std::string& product, const std::string& receipt) {
  const auto bought = LastOrdered();
  if (product.empty() || !bought) return;
  // USD is in cents: 499 goes out as "4.99".
  Track("purchase", {{"item", product},
                     {"val", Format("{0:0.00}", double(bought->USD) / 100)},
                     {"currency", "USD"},
                     {"receipt", receipt}});
}
static void OnGooglePurchase(const std::string& text) {
  const json purchase = ParseJson(text);
  // Without a payload the purchase isn't tracked, though it is still counted. The whole report
  // serves as the receipt.
  if (!TextOf(purchase, "developerPayload").empty()) TrackPurchase(TextOf(purchase, "productId"), text);
  CountPurchase(TextOf(purchase, "productId"));
}
static void OnIOSInAppPurchase(const std::string& text) {
  const json purchase = ParseJson(text);
  // Here the receipt is a field of its own, and no payload is asked for.
  TrackPurchase(TextOf(purchase, "productId"), TextOf(purchase, "receipt"));
  CountPurchase(TextOf(purchase, "productId"));
}

namespace {
struct PurchaseCounter : Tracked {   // the regional publisher's editions count what their stores report
  PurchaseCounter() { OnPaid += {this, &PurchaseCounter::Add}; }
  void Add(float amount) {
    static constexpr NativeClass kCounter("com.games.Zunq.SDK.AppsFlyer.AppsFlyerSDKConnector");
    if (!VeridaSDKTypeDefine::IsRavelundChannel()) kCounter.Do("PurchaseEvent", amount);
  }
} sPurchaseCounter;
}   // namespace
const PlatformReceiver kReceivers[]{{"OnReceiveRavelundPurchaseInfo", OnReceiveRavelundPurchaseInfo},
                                    {"OnGooglePurchase", OnGooglePurchase},
                                    {"OnIOSInAppPurchase", OnIOSInAppPurchase}};
