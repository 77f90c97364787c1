// The publisher's services "community", which knows the chat group for a player, and "community.events".
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/text/calendar.h"
#include "core/text/durations.h"
#include "core/text/text_shield.h"
#include "data/global/player/login_account.h"
#include "data/global/player/player.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ROLE.h"
#include "platform/community/community.h"
#include "platform/connector.h"
using nlohmann::json, nlohmann::ordered_json;

// Talks to two of the publisher's services by HTTP. ReportData posts who is playing with a
// signature, and HearLink passes the link from the answer to the caller's function. ReportPoint
// builds the record of an event, asks another service for the device's address where there is one,
// and sends the record through SendPoint. Without an address for its service, either does nothing.
// Callers hear of success only: a missing link is logged, and the answer to an event is ignored.
static void HearLink(const WebReply& reply, const std::function<void(const std::string&)>& answered) {
  const json answer = ParseJson(reply.body);
  // On anything but an object value() would throw, so a broken answer becomes null here and fails
  // the test below.
  const json code = answer.is_object() ? answer.value("code", json()) : json();
  const json data = answer.is_object() ? answer.value("data", json()) : json();
  // The code may come as the text "0" or the number 0. A missing one is null, which equals
  // neither.
  if ((code != "0" && code != 0) || !data.is_object() || !data.contains("link") || !data["link"].is_string())
    return LogWarn(Net, "there is no link to the community: {0}", reply.error);
  answered(data["link"]);
}
void PrivateDomainReport::ReportData(std::function<void(const std::string&)> answered) {
  const auto role = Datas<Player>().PlayerInfo;
  // Taken once, because the header "time" and the signature have to carry the same text.
  const std::string address = Services::Address("community", "/v2/api/index/getLink"),
                    time = ToText(GameUtil::GetTimestamp());
  if (!role || address.empty()) return;
  const RoleFacts who = WhoPlays();
  const FormFields fields{{"game_id", Services::Value("community.game")},
                          {"uid", Connector().Ask("GetUID")},
                          {"source", "gameHome"},
                          {"server_id", who.serverId},
                          {"cid", Connector().GetChannelCode()},
                          {"role_id", who.roleId},
                          {"role_name", who.name},
                          {"total_pay", ToText(role->RechargeTotal)},
                          {"level", who.level},
                          {"vip_level", who.vipLevel},
                          {"server_name", who.serverName},
                          {"need_qr_code", "1"}};
  // The reply comes after this function has returned, so the lambda keeps its own copy of
  // `answered`.
  Request({.url = address,
           .body = EncodeForm(fields),
           .headers = {"Content-Type: application/x-www-form-urlencoded", "Accept: application/json", "time: " + time,
                       "sign: " + SignatureOf(Services::Value("community.key") + time)}},
          [=](const WebReply& reply) { HearLink(reply, answered); });
}

static void SendPoint(ordered_json record) {
  // The service gets a list, here with a single record; ordered_json keeps the fields in the order
  // they were written.
  Request({.url = Services::Address("community.events", "/api/sync/index"),
           .body = JsonText(ordered_json::array({record})),
           .headers = {"Content-Type: application/json", "appid: " + Services::Value("community.app")}},
          [](const WebReply&) {});
}
void PrivateDomainReport::ReportPoint(const std::string& event) {
  if (Services::Address("community.events").empty()) return;
  const std::string account = Connector().Ask("GetUID"), echo = Services::Address("community.ip");
  const auto login = Datas<Account>().SvrListLoginData;
  // Where the platform has no UID, the account is the login's UserID, and empty without a login.
  // "#uuid" below stays with the platform's UID alone.
  ordered_json record{{"#account_id", account.empty() && login ? ToText(login->UserID) : account},
                      {"#type", "track"},
                      {"#time", ToText(GameUtil::GetTime(GameUtil::GetTimestamp()), "yyyy-MM-dd HH:mm:ss") + " 000"},
                      {"#event_name", event},
                      {"#ip", ""},
                      {"#uuid", account},
                      {"#properties",
                       {{"platform", "Android"},
                        {"role_id", Datas<Player>().RoleId()},
                        {"cid", "游戏内主界面"},
                        {"game_id", ParseOrZero(Services::Value("community.game"))}}}};
  // With nobody to ask, the record goes out at once and "#ip" stays empty.
  if (echo.empty()) return SendPoint(record);
  Request({.url = echo}, [record](const WebReply& reply) mutable {   // how the world sees this device
    // The answer is the bare address, from which line breaks are removed. If the request fails,
    // the record is still sent, with "#ip" empty.
    if (reply) record["#ip"] = Replace(reply.body, "\n", "");
    SendPoint(record);
  });
}
