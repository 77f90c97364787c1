// The regional publisher's editions tell him how the player gets on: the service "tracking". "badge" takes back the
// number on the client's icon.
#include "core/device/edition.h"
#include "core/device/machine.h"
#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/game_manager.h"
#include "core/text/durations.h"
#include "core/timers.h"
#include "core/versions.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "engine/device/web_requests.h"
#include "engine/lang.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "platform/heard.h"

static void PostForm(const std::string& address, const FormFields& fields) {
  if (address.empty()) return;
  Request({.url = address, .body = EncodeForm(fields), .headers = {"Content-Type: application/x-www-form-urlencoded"}},
          [](const WebReply& reply) {
            if (!reply) LogInfo(Net, "the publisher wasn't told: {0}", reply.error);
          });
}
static void Track(const char* event, const FormFields& more = {}) {
  if (!VeridaSDKTypeDefine::IsRavelundChannel()) return;
  FormFields fields{{"v", "1"},
                    {"appid", Services::Value("tracking.app")},
                    {"app_version", VERSION},
                    {"ts", ToText(GameUtil::GetTimestamp())},
                    {"t", "android"},
                    {"mac", ""},
                    {"udid", ""},
                    {"vid", ""},
                    {"gudid", Datas<Player>().RoleId()},
                    {"event", event}};
  fields.insert(fields.end(), more.begin(), more.end());
  PostForm(Services::Address("tracking", "/trk/rest.php"), fields);
}

static void TrackLevel() { Track("level", {{"level_user", ToText(Datas<Player>().MilitaryRank())}}); }
static void TrackCurrency() {
  const auto diamonds = Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond);
  if (diamonds >= 0) Track("currency", {{"currency_balance_1", ToText(diamonds)}});
}
static void TrackLife() {
  if (const auto fuel = Datas<Player>().PlayerStaminaInfo) Track("life", {{"life_balance_1", ToText(fuel->Value)}});
}
static void TrackHeartBeat() {
  constexpr float kSeconds = 120;
  static bool isBeating = false;
  if (std::exchange(isBeating, true)) return;
  GameManager::TimeManager().RegisteTime(kSeconds, [] {
    isBeating = false;
    Track("heartbeat", {{"int", "120"}});
    TrackHeartBeat();
  });
}
static void TrackAccess() {
  Track("access"), TrackLevel();
  if (VeridaSDKTypeDefine::IsRavelundChannel()) TrackHeartBeat();
  PostForm(Services::Address("badge", "/reset_badge.php"),
           {{"appid", Services::Value("tracking.app")}, {"gudid", Datas<Player>().RoleId()}});
}
const Heard kTracked{{PROTO_ROOM_MAIN::SM_DATA_END, TrackAccess},
                     {PROTO_ROLE::SM_UPDATE_MILITARY_RANK, TrackLevel},
                     {PROTO_DIAMOND::SM_DIAMOND, TrackCurrency},
                     {PROTO_STAMINA::SM_STAMINA, TrackLife}};
