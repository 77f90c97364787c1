// The QQ game hall and its hall of small games: a library connects the client with whichever started it.
#include <cstring>
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/device/window.h"
#include "core/doors/dialogs.h"
#include "core/doors/payments.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/main_thread.h"
#include "core/timers.h"
#include "engine/device/web_requests.h"
#include "engine/lang/base64.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_RECHARGE.h"
#include "net/codec/handlers.h"
#include "platform/channels/game_halls.h"
#include "platform/channels/hall_library.h"
#include "platform/launcher.h"
using nlohmann::json, nlohmann::ordered_json;

// Connects the client with the QQ hall that started it, logs in with what the launcher passed on,
// and sends payments to the hall's windows. The connector's constructor gives the library its
// process word and the callbacks, and starts it last. Those callbacks come to the main thread
// through Later, where HearHall splits the bytes into a kind and a payload. What goes out passes
// through Send. The launcher's word is looked up again at each choice between the halls, but the
// library is chosen once and kept.
static const GameHall kHall{"Vivudez", "851", "com.ostel.yrla.pc.qq", "PCQQ", {"Key", "ID", "PROCPARA"}},
    kSmallHall{"Vivudez", "1902", "com.ostel.yrla.pc.qqminigame", "PCQQ", {"Key", "ID", "PROCPARA"}};
enum ToHall : std::uint32_t { PayWithToken = 6, NewProcess = 11, PayPage = 80, VipPage = 81 };
// Names without a number count on from the one before: BringToTop is 4 and Refused is 12.
enum FromHall : std::int32_t { BossKey = 3, BringToTop, Granted = 11, Refused, VipClosed = 81 };

static bool IsSmallHall() { return LauncherWord("LAUNCHER_TYPE") == "qqminigame"; }
static const HallLibrary& Proxy() {
  static const HallLibrary library(IsSmallHall() ? "QQMiniGameProxy" : "QQGameProxy");
  return library;
}
// Call builds the function's signature from the arguments, so the casts here must match what the
// library takes. The text is a copy, which lets data() give a writable pointer.
static void Send(ToHall message, std::string text) {
  Proxy().Call<std::int32_t>("SendMsg", std::uint32_t(message), text.data(), std::int32_t(text.size()));
}
// The hall answers with Granted, which restarts the game, or with Refused, whose dialog offers to
// come back here.
static void AskForNewProcess() { Send(NewProcess, ""); }

// The next process has this one's login, and the hall's word for itself.
static std::string LoginFor(const std::string& process) {
  // A word that isn't Base64 counts as empty text. With ID 7, Key k and process p the new login
  // reads "ID=7,Key=k,PROCPARA=p".
  auto told = PairsIn(FromBase64(LauncherWord("LOGIN_DATA")).value_or(""), ",");
  std::string login = Format("ID={0},Key={1},PROCPARA={2}", told["ID"], told["Key"], process);
  if (IsSmallHall()) login += Format(",PID={0},pfkey={1}", told["PID"], told["pfkey"]);
  return ToBase64(login);
}

static void ShowGame(bool isShown) {
  if (gShowWindow) gShowWindow(isShown);
}
static void HearBossKey(std::string_view data) {   // zero: it hides the game
  std::int32_t released;
  if (data.size() < sizeof released) return;
  // Copied rather than cast, because the text's bytes needn't be aligned for an integer.
  std::memcpy(&released, data.data(), sizeof released);
  ShowGame(released != 0);
}

// What the hall says: four bytes that tell what, four for the length, and as many more. On the main thread.
static void HearHall(const std::string& bytes) {
  std::int32_t head[2];
  if (bytes.size() < sizeof head) return;
  std::memcpy(head, bytes.data(), sizeof head);
  // At least 8 bytes are there by now, so the subtraction can't wrap. Of 20 bytes a length of 12
  // passes and 13 is refused; bytes after the payload are ignored.
  if (head[1] < 0 || std::size_t(head[1]) > bytes.size() - sizeof head)
    return LogWarn(App, "the hall says half of something");
  const std::string data = bytes.substr(sizeof head, std::size_t(head[1]));
  // A kind that matches none of these is dropped without a word.
  if (head[0] == BossKey) HearBossKey(data);
  if (head[0] == BringToTop) ShowGame(true);
  if (head[0] == Granted) return Launcher::Reboot({{"LOGIN_DATA", LoginFor(data)}});
  if (head[0] == Refused)
    ShowDialog(DialogData(Localise("ID_Hall_NoRestart"), Localise("ID_Retry"), AskForNewProcess,
                          Localise("ID_Setting_QuitGame"), GameManager::QuiteGame));
  if (head[0] == VipClosed) OnReceiveRechargeSuccess();   // screens look anew at what the player has
}
static void Later(std::function<void()> step) { UIRunTaskManager::AddTask(std::move(step)); }
static void CloseLaunchersDialog() {
  std::int32_t dialog = 0;
  // Without the window function, or with a word that isn't a number, nothing is closed.
  if (gCloseWindow && TryParse(LauncherWord("PARENT_DIALOG"), dialog)) gCloseWindow(dialog);
}
static void OnConectSucc() { Later(CloseLaunchersDialog); }
static void FailToStart(const std::string& text) {   // the launcher's dialog would lie over the message
  Later(CloseLaunchersDialog);
  TellStartFailure(text);
}
static void OnConectFaild(std::uint32_t code) {
  Later([=] { FailToStart(Localise("ID_Hall_NoConnection", ToText(code))); });
}
static void OnConnectionDestroyed() {
  Later([] { ShowToast(Localise("ID_Hall_Gone")); });
}
static void OnReceiveMsg(std::int32_t length, const char* bytes) {
  // The bytes are copied before the step is queued, so it doesn't matter what the library does
  // with its buffer after the return.
  if (length > 0 && bytes) Later([text = std::string(bytes, std::size_t(length))] { HearHall(text); });
}

static void OnReceiveQQOrder(const PROTO_RECHARGE::TSM_ITEM_BUY_VIVUDEZ& order) {
  PayOrder(order.OrderID, order.url_params);
}
// A const at this level belongs to its file alone, so phone_stores.cpp can have a kOrders too.
const Handlers kOrders{{PROTO_RECHARGE::SM_ITEM_BUY_VIVUDEZ, OnReceiveQQOrder}};

// The hall of small games wants a key and a token first.
namespace {
struct HallAnswer {
  json value;        // none: it isn't what was asked for
  std::string ret;   // the hall's number for what happened; empty: it hasn't answered
};
}
// With the key "pfkey", {"ret":0,"pfkey":"a"} gives "a" and "0", while {"ret":"1002"} gives no
// value and "1002". A ret that isn't a number leaves both parts empty.
static HallAnswer AnswerOf(const WebReply& reply, const char* key) {
  const json answer = ParseJson(reply.body);
  // value() throws on anything but an object, so that is checked first. The default is json and
  // not int, because ret may come as a number or as text.
  const json ret = reply && answer.is_object() ? answer.value("ret", json()) : json();
  int number = 0;
  if (ret.is_structured() || !TryParse(PlainText(ret), number)) return {};
  return {number == 0 ? answer.value(key, json()) : json(), ToText(number)};
}
static void TellUnpaid(const char* text, const std::string& ret) {
  LogWarn(App, "nothing was paid: {0} {1}", text, ret);
  ShowToast(ret.empty() ? Localise(text) : Localise("ID_Hall_PayReason", Localise(text), ret));
}
static void AskForToken(const std::string& order, const std::string& id, const std::string& key,
                        std::function<void(const std::string& token)> pay) {
  const std::string keys = Services::Address("qq.keys", "/wan/box/App/GetPfkeyByOpenid.php"),
                    orders = Services::Address("qq.orders", "/create_vivudez");
  if (keys.empty() || orders.empty()) return OnPaymentFailed("qq.keys or qq.orders isn't named");
  const FormFields who{
      {"openid", id}, {"openkey", key}, {"appid", Services::Value("qq.app")}, {"pf", "qqgame"}, {"sDataType", "api"}};
  // Two requests in a row: the first brings the pfkey that the second must show to get the token.
  // Both callbacks hold what HoldOrder gave, so it lives until the second reply has been dealt
  // with.
  Request({.url = keys + "?" + EncodeForm(who)}, [=, held = HoldOrder()](const WebReply& reply) {
    const auto [pfkey, ret] = AnswerOf(reply, "pfkey");
    if (!pfkey.is_string()) return TellUnpaid("ID_Hall_NoPayKey", ret);
    const ordered_json question{{"request_type", "get_token"}, {"order_id", order}};
    const FormFields fields{
        {"param", JsonText(question)}, {"openid", id}, {"openkey", key}, {"pf", "qqgame"}, {"pfkey", pfkey}};
    Request({.url = orders + "?" + EncodeForm(fields)}, [held, pay](const WebReply& reply) {
      const auto [token, ret] = AnswerOf(reply, "url_params");
      token.is_string() ? pay(token) : TellUnpaid("ID_Hall_NoPayToken", ret);
    });
  });
}

namespace {
class QQGameSDKConnector : public PCSDKConnectorBase {
 public:
  QQGameSDKConnector() : PCSDKConnectorBase(IsSmallHall() ? kSmallHall : kHall) {
    // Without a login it stops before the library is loaded, so no callback can come.
    if (!HasLogin()) {
      FailToStart(Localise("ID_PCLogin_Invalid"));
      return;
    }
    const std::string process = Value("PROCPARA");
    // The two libraries take different arguments: two wide texts for the small hall, one narrow
    // text for the other. The wide ones are temporaries whose pointers hold just for this call.
    if (IsSmallHall())
      Proxy().Call<void>("SetProxyInfo", ToWide(LauncherWord("LAUNCHER_DIR")).c_str(), ToWide(process).c_str());
    else
      Proxy().Call<void>("SetProxyInfo", process.c_str());
    // Set before InitProxy, so that somebody listens when the connection is made or fails.
    Proxy().Call<void>("SetCallback", OnConectSucc, OnConectFaild, OnConnectionDestroyed, OnReceiveMsg);
    // Zero is a failure, and it is also what Call returns when the library or the function is
    // missing, so one message covers both.
    if (!Proxy().Call<std::int32_t>("InitProxy")) FailToStart(Localise("ID_Hall_Missing"));
  }
  LoginParameters GetLoginParamter() override {
    LoginParameters parameters{
        {"openid", Value("ID")}, {"openkey", Value("Key")}, {"pfkey", Value("PfKey")}, {"pf", "qqgame"}};
    if (IsSmallHall()) parameters["PID"] = Value("PID");
    return parameters;
  }
  void StartResourceUpdater() override { AskForNewProcess(); }   // then HearHall
  void Pay(const Purchase& purchase) override {
    // The small hall gets a token that AskForToken fetches first; the other gets the purchase's
    // own token inside the order. The callback keeps a plain pointer to this connector, which must
    // live until both replies are in.
    if (IsSmallHall())
      return AskForToken(purchase.orderId, Value("ID"), Value("Key"), [this](const std::string& token) {
        OpenPayPage([token] {
          ShowToast(Localise("ID_Hall_PayOpens"));
          Send(PayWithToken, token);
        });
      });
    ordered_json order = Question("buy");
    order["goodstokenurl"] = purchase.token;
    order["order_id"] = purchase.orderId;
    OpenPayPage([text = EncodeForm(JsonText(order))] {
      Send(PayPage, text);
      // The same text with the same order number goes out again after 0.15 seconds. The timer has
      // its own copy of it.
      GameManager::TimeManager().RegisteTime(0.15f, [=] { Send(PayPage, text); });   // it may have missed the first
    });
  }
  void Tell(const char* method, const std::string&) override {
    // Made a string, because two char pointers would be compared by address. Other methods are
    // ignored here.
    if (method == std::string("OpenVIP")) Send(VipPage, EncodeForm(JsonText(Question("openVip"))));
  }

 private:
  ordered_json Question(const char* action) const {
    return {
        {"action", action}, {"appid", Services::Value("qq.app")}, {"openid", Value("ID")}, {"openkey", Value("Key")}};
  }
};
}
// The connector is made when this function is called and not while the program loads, which
// matters because its constructor already starts the hall's library.
const Channel kChannel{"Vivudez",
                       []() -> std::unique_ptr<SDKConnectorBase> { return std::make_unique<QQGameSDKConnector>(); }};
