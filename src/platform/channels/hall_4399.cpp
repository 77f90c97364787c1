// 4399: its library shows windows of its own for logins and payments.
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/main_thread.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "platform/channels/game_halls.h"
#include "platform/channels/hall_library.h"

// Passes logins and payments to the hall's library and takes its answers back as text. The
// constructor starts the library before a login or payment is asked of it, and OnApplicationQuit
// shuts it down. The library's callbacks are plain functions without an object, so they queue a
// task that hands ReceiveSDKCallback a prefixed text, "1|" for a login and "4|" for a payment.
// OnLogin keeps what it read in mLogin, from which GetLoginParamter takes its five values.
static const GameHall kHall{"PC4399", "850", "com.ostel.yrla.pc.4399", "PC4399", {"token"}};
static const HallLibrary& GameBox() {
  static const HallLibrary library("PC4399SDK");
  return library;
}

namespace {
// The library reads this memory directly, so order and types must stay. In a 64-bit build money at
// offset 8 is followed by four bytes of padding, and server lies at 16.
struct MGPayInfo {   // as the library lays it out
  const char16_t* goodsName;
  std::int32_t money;
  const char16_t *server, *mark;
};
class PC4399SDKConnector : public PCSDKConnectorBase {
 public:
  PC4399SDKConnector() : PCSDKConnectorBase(kHall) {
    GameBox().Call<std::int32_t>("InitZzMGSDK", Services::Value("4399.key").c_str());
  }
  void OnApplicationQuit() override { GameBox().Call<void>("ShutdownMGSDK"); }
  void Login(E_LoginChannel) override {
    GameBox().Call<void>(
        "DoMGLogin", +[](const char* user) {
          UIRunTaskManager::AddTask([text = std::string(user ? user : "")] { ReceiveSDKCallback("1|" + text); });
        });
  }
  void OnLogin(const std::string& user) override {   // "uid=…&username=…"; the last of a repeated key wins
    std::map<std::string, std::string> told;
    // Splitting first gives PairsIn one item at a time, so "uid=1&uid=2" ends as 2, where the
    // whole text at once would give 1.
    for (const std::string& item : Split(user, "&"))
      for (const auto& [name, value] : PairsIn(item, "&")) told[name] = value;
    // Only a missing name fails, an empty value passes. mLogin stays as it was until all five are
    // there.
    for (const char* name : {"uid", "username", "time", "fcm", "token"})
      if (!told.contains(name)) {
        ReportLogin(false);
        return OnLoginError(Format("no {0}", name));
      }
    ReportLogin(true);
    told["fcm"] = ToText(ParseOrZero(told["fcm"]));   // whether he is under age
    mLogin = told;
    OnLoginSuccess();
  }
  LoginParameters GetLoginParamter() override {
    LoginParameters parameters;
    for (const char* name : {"uid", "username", "time", "fcm", "token"}) parameters[name] = mLogin[name];
    return parameters;
  }
  void Pay(const Purchase& purchase) override {
    if (purchase.cents % 100) return OnPaymentFailed("the hall takes whole yuan");   // and the servers all of the price
    const nlohmann::ordered_json mark{
        {"roleid", purchase.role.roleId}, {"itemid", purchase.itemId}, {"orderid", purchase.orderId}};
    if (!GameBox()) return OnPaymentFailed("the hall's library isn't there");
    // The callback owns the wide strings, because the player may answer the question later and the
    // order only points into them.
    OpenPayPage([goods = ToWide(purchase.itemName), server = ToWide(purchase.role.serverId),
                 more = ToWide(JsonText(mark)), yuan = std::int32_t(purchase.amount)] {
      MGPayInfo order{goods.c_str(), yuan, server.c_str(), more.c_str()};
      GameBox().Call<void>(
          "DoMGPay", &order,
          +[](std::int32_t code) { UIRunTaskManager::AddTask([=] { ReceiveSDKCallback("4|" + ToText(code)); }); });
    });
  }
  void OnPay(const std::string& code) override {   // its window has gone
    ForgetPage();
    if (code != "90001" && code != "90002") OnPaymentFailed("code " + code);   // paid, closed
  }

 private:
  LoginParameters mLogin;
};
}
const Channel kChannel{"PC4399",
                       []() -> std::unique_ptr<SDKConnectorBase> { return std::make_unique<PC4399SDKConnector>(); }};
