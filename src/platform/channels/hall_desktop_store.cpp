// Vivudez's desktop store: its library shows its windows for logins and payments.
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/doors/dialogs.h"
#include "core/event_points.h"
#include "core/main_thread.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_RECHARGE.h"
#include "net/codec/handlers.h"
#include "platform/channels/game_halls.h"
#include "platform/channels/hall_library.h"
using nlohmann::json;

// Lets the store's library log the player in and take his payment, each in a window that the
// library opens. Its answers arrive at the free functions HearLogin, HearPayment and HearNotice,
// which copy the texts and queue a task for the client. OnLogin keeps the login's fields in
// mLogin. GetLoginParamter sends them on, and Pay takes "pf" from them, so a payment needs a login
// before it. Unlike the base class, this connector reads LOGIN_DATA without decoding it.
static const GameHall kHall{"PCYingYongBao", "1907", "com.ostel.yrla.pc.yingyongbao", "PCYingYongBao", {"uid"}};
static const HallLibrary& Store() {
  static const HallLibrary library("TGBSDK");
  return library;
}
namespace {
// Goes to the library by value, so the order and types of the fields must match what it reads.
struct TGBBrowserOption {   // where the library opens a window
  std::int32_t x = 0, y = 0, width = 900, height = 600;
  void* hWnd = nullptr;
};
}

static void OnReceiveStoreOrder(const PROTO_RECHARGE::TSM_ITEM_BUY_PCYINGYONGBAO& order) {
  PayOrder(order.OrderID, order.url_params);
}
const Handlers kOrders{{PROTO_RECHARGE::SM_ITEM_BUY_PCYINGYONGBAO, OnReceiveStoreOrder}};

// A std::string can't be made from a null pointer, so null becomes empty text.
static std::string Text(const char* text) { return text ? text : ""; }
static void HearLogin(const char* openId, const char* access, const char* refresh, const char* platform, const char* pf,
                      const char* msg, std::int32_t result) {
  // The result is written as text too, since OnLogin reads each field as a string and a number
  // there would throw.
  const json login{{"openId", Text(openId)},
                   {"accesstoken", Text(access)},
                   {"refreshtoken", Text(refresh)},
                   {"platform", Text(platform)},
                   {"pf", Text(pf)},
                   {"msg", Text(msg)},
                   {"result", ToText(result)}};
  UIRunTaskManager::AddTask([text = JsonText(login)] { ReceiveSDKCallback("1|" + text); });
}
static void HearPayment(std::int32_t result, const char* msg) {
  // The space is written even when msg is empty, and OnPay splits there: 5 with "no funds" gives
  // "4|5 no funds".
  UIRunTaskManager::AddTask([=, why = Text(msg)] { ReceiveSDKCallback(Format("4|{0} {1}", result, why)); });
}
static void HearNotice(std::int32_t, const char* title, const char* msg) {   // minors may play for so long
  UIRunTaskManager::AddTask([title = Text(title), text = Text(msg)] {
    DialogData notice(text, Localise("ID_OK"));
    notice.mTitle = title;
    ShowDialog(notice);
  });
}

namespace {
class PCYingYongBaoSDKConnector : public PCSDKConnectorBase {
 public:
  PCYingYongBaoSDKConnector() : PCSDKConnectorBase(kHall) {
    Store().Call<std::int32_t>("TgbAPI_Init");
    Store().Call<std::int32_t>("AntiAddicEvent", HearNotice);
    Store().Call<std::int32_t>("LoginResultEvent", HearLogin);   // before the window opens
  }
  void Login(E_LoginChannel) override {
    // Only tests that there is some text. HasLogin would decode it as base64, and here it is
    // plain.
    if (LoginData().empty()) return TellStartFailure(Localise("ID_PCLogin_Invalid"));
    Store().Call<std::int32_t>("TgbAPI_Login", TGBBrowserOption{});
  }
  void OnLogin(const std::string& content) override {
    const json login = ParseJson(content);
    // An answer that isn't an object gives an empty result, which Refuse reports without a code.
    const std::string result = login.is_object() ? login.value("result", "") : "";
    if (result != "0") return Refuse(result);
    mLogin.clear();
    for (const auto& [name, value] : login.items()) mLogin[name] = value.get<std::string>();
    PointEvent("账号登陆", "登录成功");
    OnLoginSuccess();
  }
  LoginParameters GetLoginParamter() override {
    LoginParameters parameters = mLogin;
    const auto told = PairsIn(LoginData(), ",");   // plain here
    // The store's answer has no uid field, so it is taken from the launcher's words, and is empty
    // if they lack it.
    parameters["uid"] = told.contains("uid") ? told.at("uid") : "";
    return parameters;
  }
  void Pay(const Purchase& purchase) override {   // the token says what for
    const std::string page = Services::Address("desktop.pay", "/syzs/ysdk-desktop/pay.html");
    // Checked before OpenPayPage, so a payment that can't open a window leaves no stamp behind.
    if (page.empty() || !Store()) return OnPaymentFailed("desktop.pay or the store's library is missing");
    const FormFields order{{"appid", Services::Value("desktop.app")},
                           {"pf", mLogin["pf"]},
                           {"business", "syzsysdk"},
                           {"method", "buyGoods"},
                           {"goodstikenurl", purchase.token},
                           {"zoneid", "0"}};
    OpenPayPage([url = page + "?" + EncodeForm(order)] {
      Store().Call<std::int32_t>("PayResultEvent", HearPayment);
      Store().Call<std::int32_t>("TgbAPI_PayCoin", TGBBrowserOption{}, url.c_str());
    });
  }
  void OnPay(const std::string& result) override {   // its window has gone
    ForgetPage();
    // Zero needs no message here. Another number shows the library's reason, and without a reason
    // fails with the bare number.
    if (result.starts_with("0 ")) return;
    const std::string why = result.substr(result.find(' ') + 1);
    if (why.empty()) return OnPaymentFailed(result);
    ShowDialog(DialogData(Localise("ID_Pay_FailedWhy", why), Localise("ID_OK")));
  }

 private:
  static void Refuse(const std::string& result) {
    PointEvent("账号登陆", result.empty() ? "登录失败" : Format("登录失败,错误代码{0}", result));
    OnLoginError("the store refused");
  }
  LoginParameters mLogin;
};
}
const Channel kChannel{"PCYingYongBao", []() -> std::unique_ptr<SDKConnectorBase> {
                         return std::make_unique<PCYingYongBaoSDKConnector>();
                       }};
