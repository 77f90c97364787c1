// The Flash centre knows the player by a token, and lets him pay by a code that he scans. Once he has left the game,
// the centre's own program comes up: the service "flash.main".
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/device/window.h"
#include "core/doors/payments.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/text/text_shield.h"
#include "engine/device/programs.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "platform/channels/PCWebFlashPayUILogic.h"
#include "platform/channels/game_halls.h"
#include "ui/notices/AsyncImageDownload.h"
using nlohmann::json, nlohmann::ordered_json;

// Logs the player in with the launcher's token and shows a code for him to pay by. Login trades
// the token for a uid at flash.login, and mUid then goes into both the login parameters and the
// orders. Pay signs the order, fetches the picture and opens the client's own panel with it
// instead of going through OpenPayPage. When the window is to close, WantToQuit decides whether to
// ask first, and OnApplicationQuit starts the centre's program.
static const GameHall kHall{"PCFlash", "1906", "com.ostel.yrla.pc.flash", "PCFlash", {"token"}};

namespace {
class PCFlashSDKConnector : public PCSDKConnectorBase {
 public:
  PCFlashSDKConnector() : PCSDKConnectorBase(kHall) {
    // The hook holds this object, so the destructor must clear it, or closing the window would
    // call into a dead connector.
    gMayClose = [this] { return WantToQuit(); };
  }
  ~PCFlashSDKConnector() override { gMayClose = nullptr; }

  void Login(E_LoginChannel) override {
    if (!HasLogin()) {
      // Nothing can be played now, so the window may close without the question.
      mOpenFlag = false;
      ReportLogin(false);
      return TellStartFailure(Localise("ID_PCFlash_StartThere"));
    }
    const FormFields who{{"gkey", Services::Value("flash.game")}, {"token", Value("token")}, {"source", "FC"}};
    Ask("flash.login", "/client/fc-token-login", who, [this](const WebReply& reply) {
      const json answer = ParseJson(reply.body);
      const json data = answer.is_object() ? answer.value("data", json()) : json();
      const json status = answer.is_object() ? answer.value("status", json()) : json();
      // The status may be a number or a text, and without a uid in data the login fails even at
      // 200.
      const bool isIn = (status == 200 || status == "200") && data.is_object() && data.contains("uid");
      ReportLogin(isIn);
      // If a reply came, the token is to blame; if none did, the request's own error is told.
      if (!isIn) return OnLoginError(reply ? "the token isn't known" : reply.error);
      mUid = PlainText(data["uid"]);
      OnLoginSuccess();
    });
  }
  LoginParameters GetLoginParamter() override { return {{"token", Value("token")}, {"uid", mUid}}; }

  void Pay(const Purchase& purchase) override {
    const std::string money = ShortNumber(purchase.amount);
    const ordered_json extra{{"roleid", purchase.role.roleId},
                             {"itemid", purchase.itemId},
                             {"channel", PackageName()},
                             {"orderid", purchase.orderId}};
    FormFields order{{"gkey", Services::Value("flash.game")},
                     {"server_id", purchase.role.serverId},
                     {"uid", mUid},
                     {"money", money},
                     {"product_name", purchase.itemName},
                     {"type", "1"},
                     {"size", "150"},
                     {"ext", JsonText(extra)}};
    std::string text;   // is signed plainly, and sent encoded; the picture isn't signed
    // Signed in the order listed, with the key put straight after:
    // "gkey=g&server_id=1&uid=7&money=6&ext={…}" and then the key. Moving a signed field in the
    // list changes the signature.
    for (const auto& [name, value] : order)
      if (name != "product_name" && name != "type" && name != "size")
        text += (text.empty() ? "" : "&") + name + "=" + value;
    // Added after the loop, so the signature doesn't cover itself.
    order.push_back({"sign", SignatureOf(text + Services::Value("flash.key"))});
    const std::string address = Services::Address("flash.pay", "/order/qrcode?" + EncodeForm(order));
    if (address.empty()) return OnPaymentFailed("flash.pay isn't named");
    const std::string price = "¥ " + money, goods = purchase.itemName;
    FetchPicture(
        address,
        [=, held = HoldOrder()](const RemotePicture& picture) {
          Open<PCWebFlashPayUILogic>(PayCode{picture.path, picture.width, picture.height, goods, price});
        },
        OnPaymentFailed);
  }

  void OnApplicationQuit() override {
    const std::string program = Services::Value("flash.main");
    // An empty name is tested first and leaves the flag alone. Then exchange sets it, so a second
    // call does nothing, even if the start failed.
    if (program.empty() || std::exchange(mIsOpenFlashGame, true)) return;
    if (!StartProgram({program, R"({"type":1})"})) LogWarn(App, "the centre's program doesn't start");
  }

 private:
  bool WantToQuit() {   // asks first; a second try takes the question away
    // True lets the window close at once: after a login without a token, or while no stage is up.
    if (!mOpenFlag || GameManager::StageManager().GetCurStageType() == StageType_None) return true;
    AskToQuit();
    return false;
  }
  static void Ask(const char* service, const char* path, const FormFields& fields,
                  std::function<void(const WebReply&)> answered) {
    const std::string address = Services::Address(service, path);
    address.empty() ? OnLoginError(Format("{0} isn't named", service))
                    : Request({.url = address + "?" + EncodeForm(fields)}, answered);
  }
  // Empty until flash.login has accepted the token.
  std::string mUid;
  bool mOpenFlag = true;           // while it can be played: whoever closes the window is asked
  bool mIsOpenFlashGame = false;   // the centre's program was started
};
}
const Channel kChannel{"PCFlash",
                       []() -> std::unique_ptr<SDKConnectorBase> { return std::make_unique<PCFlashSDKConnector>(); }};
