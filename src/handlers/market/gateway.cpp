// A page is read whole before it replaces another. Of two queries for a tab only the newer one counts.
#include "handlers/market/gateway.h"

#include <nlohmann/json.hpp>

#include "core/doors/account.h"
#include "core/doors/toasts.h"
#include "core/switches.h"
#include "data/global/market/BourseGoodsInfo.h"
#include "data/global/player/login_account.h"
#include "data/global/player/player.h"
#include "engine/device/secrets.h"
#include "engine/device/web_requests.h"
#include "engine/lang/base64.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SVRLIST.h"
using nlohmann::json;

// Queries so far that replace a tab's goods. Notice and Buy show the same list.
static int& Newest(BourseSubUIType tab) {
  // A tab not asked for yet starts at 0. References into a std::map stay valid when other tabs are
  // added, so callers may count through the one returned.
  static std::map<BourseSubUIType, int> numbers;
  return numbers[tab == BourseSubUIType::Notice ? BourseSubUIType::Buy : tab];
}

// Encrypted bytes can't stand in a header line, so the result is turned into Base64 text.
std::string GetBourseSign(const std::string& roleId) {
  const SignedService& service = gSwitches.Market;
  return ToBase64(EncryptCbc(service.key, service.game, roleId));
}
// A role without a channel sends "0", and one without login data sends "user", so no header goes
// out empty for lack of these.
static List<std::string> HeadersFor(const PROTO_ROLE::TcltRoleInfo& role) {
  const std::string channel = SDKConnectorManager::gChannelCode;
  const auto login = Datas<Account>().SvrListLoginData;
  return {"Content-Type: application/json; charset=UTF-8",
          "sign: " + GetBourseSign(role.Id),
          Format("serverKey: {0}", role.SvrID),
          "channelKey: " + (channel.empty() ? "0" : channel),
          "platform: Android",
          "roleKey: " + ToText(role.Id),
          "userId: " + (login ? ToText(login->UserID) : "user"),
          Format("roleId: {0}", role.RoleNumID)};
}

// Compares without regard to case, so both true and "True" match; `word` itself must be in lower
// case. A missing key makes at() throw.
static bool Says(const json& answer, const char* key, const char* word) {
  std::string text = PlainText(answer.at(key));
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return char(std::tolower(letter)); });
  return text == word;
}
bool TakeBourseGoods(const std::string& text, BourseSubUIType tab, bool isDataClear) {
  const json answer = ParseJson(text);
  if (!Says(answer, "success", "true") || !Says(answer, "msg", "ok")) {
    ShowToast(Localise("ID_Bourse_RequestDataError") + PlainText(answer.at("code")) + PlainText(answer.at("msg")));
    return false;
  }
  if (!answer.contains("data") || !answer["data"].contains("data") || !answer["data"]["data"].contains("data"))
    return false;
  const json& page = answer["data"]["data"];
  // From here on damage throws, and nothing has been stored yet: the tab keeps its old goods.
  const int total = ParseStrict<int>(PlainText(page.at("total")));
  List<Ref<BourseGoodsInfo>> goods;
  for (const json& entry : page.at("data")) {
    for (const char* part : {"bill", "goods", "item"})
      if (!entry.at(part).is_array() || entry.at(part).empty())
        throw GameError(Format("a listing without its {0}", part));
    goods.push_back(New<BourseGoodsInfo>(entry));
  }
  Bourse& market = Datas<Bourse>();
  // Only a replacing page sets the total. A page that continues a list leaves it as it was.
  if (isDataClear) {
    market.BourseGoodsInfoTotal(total, tab);
    market.BourseGoodsInfoClear(tab);
  }
  for (const auto& one : goods) market.BourseGoodsInfoAppend(one, tab);
  return true;
}

// Runs for answers that still count. Whatever goes wrong, both notifications are sent, first
// whether the page came and then that the tab may be drawn.
static void OnAnswer(const WebReply& reply, BourseSubUIType tab, bool isDataClear) {
  bool hasCome = false;
  if (!reply) ShowToast(Localise("ID_Bourse_RequestDataURLError") + reply.error);
  try {
    // A failed reply stops here, so its body isn't parsed and the player gets no second message.
    hasCome = reply && TakeBourseGoods(reply.body, tab, isDataClear);
  } catch (const std::exception& damage) {
    LogWarn(Net, "the market's gateway: {0}", damage.what());
    ShowToast(Localise("ID_Bourse_NoAnswer"));
  }
  OnMarketAnswered(hasCome);
  OnDelegateBourseGoodsList(tab);
}
void RequestBourseGoodsList(const std::string& query, BourseSubUIType tab, bool isDataClear) {
  constexpr float kPatience = 10;   // seconds
  const std::string& url = Datas<Bourse>().BourseGateWayURL;
  const auto role = Datas<Player>().PlayerInfo;
  if (!role || !IsTrustedUrl(url)) {
    ShowToast(Localise("ID_Bourse_NoAnswer"));
    return OnDelegateBourseGoodsList(tab);
  }
  // A replacing query takes a new number, a continuing one shares the present one. Say a search
  // gets 1 and its next page also 1; a new search gets 2, and whatever still arrives with 1 is
  // dropped.
  const int number = isDataClear ? ++Newest(tab) : Newest(tab);
  Request({.url = url + "/get_goods_list", .body = query, .headers = HeadersFor(*role), .timeout = kPatience},
          [=, player = ToText(role->Id)](const WebReply& reply) {
            // The answer comes later, so the values are captured by copy. If the player has
            // changed role meanwhile, it is dropped without a notification.
            if (Newest(tab) == number && Datas<Player>().RoleId() == player) OnAnswer(reply, tab, isDataClear);
          });
}
