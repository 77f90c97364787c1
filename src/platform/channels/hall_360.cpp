// 360: the publisher's gateway answers with a page for the payment, which the browser opens.
#include <nlohmann/json.hpp>

#include "core/device/files.h"
#include "core/device/services.h"
#include "core/doors/links.h"
#include "core/doors/payments.h"
#include "core/game_manager.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "platform/channels/game_halls.h"
#include "platform/channels/hall_library.h"
using nlohmann::json;

// Signs an order, posts it to the gateway and opens the page that comes back. Login first asks the
// hall's library whether the player may go on, then leaves the rest to the base class. Pay goes
// through OpenPayPage, so Order runs once no earlier page stands in the way or the player has
// agreed to another. Signed builds the body, PageIn reads the reply, and by it Order decides
// whether the page's stamp stays.
static const GameHall kHall{"PC360", "1901", "com.ostel.yrla.pc.360", "PC360", {"auth_key", "uid", "extraInfo"}};

// The fields by name, each followed by "&", then the secret: MD5 in large letters. What is signed is plain, what is
// sent encoded.
static std::string Signed(FormFields fields, const std::string& secret) {
  // Fields b=2 and a=1 with the secret s are hashed as "a=1&b=2&s" and sent as "a=1&b=2&sign=…".
  // The sort works on a copy, so callers may list the fields in whatever order they like.
  std::ranges::sort(fields);
  std::string text;
  for (const auto& [name, value] : fields) text += name + "=" + value + "&";
  std::string sign = GameUtil::GetMd5Hash(text + secret);
  for (char& digit : sign) digit = char(std::toupper(static_cast<unsigned char>(digit)));
  return EncodeForm(fields) + "&sign=" + sign;
}
static std::optional<std::string> PageIn(const WebReply& reply) {   // empty: it refuses; none: it hasn't answered
  const json answer = ParseJson(reply.body);
  int status = 0;   // a number, or a text
  // is_object has to come before value(), which throws on anything but an object.
  if (!reply || !answer.is_object() || !TryParse(PlainText(answer.value("statusCode", json())), status))
    return std::nullopt;
  if (status != 1) return "";
  // A success without a text for the page counts as no answer, so the payment ends as unknown and
  // not as refused.
  return answer.contains("data") && answer["data"].is_string() ? std::optional(answer["data"]) : std::nullopt;
}

namespace {
class PC360SDKConnector : public PCSDKConnectorBase {
 public:
  PC360SDKConnector() : PCSDKConnectorBase(kHall) {}
  void Login(E_LoginChannel channel) override {   // the hall's library knows whether he may play now
    enum { Refused = 0, TooYoung = 3 };
    const HallLibrary library("360GameLauncher");
    // Without the library the answer is -1, which is neither of the two refusals, so the login
    // goes on with the launcher's words.
    const std::int32_t answer = library ? library.Call<std::int32_t>("UserAuthentic", static_cast<void*>(nullptr)) : -1;
    answer == Refused || answer == TooYoung ? GameManager::QuiteGame() : PCSDKConnectorBase::Login(channel);
  }
  void Pay(const Purchase& purchase) override {   // nobody hears of a page that was closed
    OpenPayPage([=, this] { Order(purchase); });
  }

 private:
  void Order(const Purchase& purchase) {
    const std::string address = Services::Address("360.pay", "/api/360/doPay");
    if (address.empty()) return OnPaymentFailed("360.pay isn't named");
    const FormFields order{{"goodsId", purchase.itemId},
                           {"goodsName", purchase.itemName},
                           {"goodsPrice", ShortNumber(purchase.amount)},
                           {"transactionId", purchase.orderId},
                           {"payNotifyUrl", Services::Value("360.notify")},
                           {"userId", Value("uid")},
                           {"extra", PayExtra(purchase) + "," + ShortNumber(purchase.amount)},
                           {"appkey", Services::Value("360.key")}};
    Request({.url = address,
             .body = Signed(order, Services::Value("360.secret")),
             .headers = {"Content-Type: application/x-www-form-urlencoded"}},
            [=, this, held = HoldOrder()](const WebReply& reply) {
              // Once the browser has the page the stamp stays, and a further order within its time
              // asks first. In the other two cases no page was opened, so the stamp goes.
              const auto page = PageIn(reply);
              if (page && !page->empty()) return OpenInBrowser(*page);
              ForgetPage();
              page ? OnPaymentFailed("the gateway refused")
                   : OnPaymentUnknown(purchase, "the gateway's answer is lost");
            });
  }
};
}
const Channel kChannel{"PC360",
                       []() -> std::unique_ptr<SDKConnectorBase> { return std::make_unique<PC360SDKConnector>(); }};
