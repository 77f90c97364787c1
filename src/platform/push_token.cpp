// The store's address for push messages goes to the lobby's server once the player is in.
#include <nlohmann/json.hpp>

#include "engine/lang/json.h"
#include "handlers/matches/reports.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "platform/connector.h"
#include "platform/heard.h"
#include "platform/native_class.h"
using nlohmann::json;

static void ReportPushToken() {
  static constexpr NativeClass reports("com.games.Zunq.SDK.BDCSDK.BDCSDKConnector");
  const std::string text = Connector().Ask("GetChannelMsg");
  const json message = ParseJson(text);
  if (!message.is_object()) return;
  const json token = message.value("push_token", json());
  if (token.is_string() && token != "") SendToServerPushToken("Huawei-Push", token);
  if (message.contains("channel") && message.contains("adid")) reports.Do("RecordAdJson", text);
}
const Heard kTold{{PROTO_ROOM_MAIN::SM_DATA_END, ReportPushToken}};
