// Events as forms. "badge" takes back the number on the client's icon.
#include "platform/tracking.h"

#include "core/device/edition.h"
#include "core/device/machine.h"
#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/doors/publisher.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/text/calendar.h"
#include "core/text/durations.h"
#include "core/versions.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/currencies.h"
#include "data/global/player/player.h"
#include "engine/lang.h"
#include "engine/scene/routine.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/WARSHIP.h"
#include "platform/channels/phone_stores.h"
#include "platform/heard.h"
#include "platform/milestones.h"

// Sends and forgets: a failed post is logged and not tried again, and callers learn nothing of it.
// An empty address means that nothing is sent.
static void PostForm(const std::string& address, const FormFields& fields) {
  if (address.empty()) return;
  Request({.url = address, .body = EncodeForm(fields), .headers = {"Content-Type: application/x-www-form-urlencoded"}},
          [](const WebReply& reply) {
            if (!reply) LogInfo(Net, "the publisher wasn't told: {0}", reply.error);
          });
}
namespace {
// Lives beside the player's other data, so that Track can name the account in later events.
struct NetworkAccount : Facet {
  std::string id;   // empty: he hasn't logged in there
};
}
// The common fields come first, then the event's name, then the caller's own fields. Outside the
// channel tested here it returns before reading the player or any service.
void Track(const char* event, const FormFields& more) {
  if (!VeridaSDKTypeDefine::IsRavelundChannel()) return;
  FormFields fields{{"v", "1"},
                    {"appid", Services::Value("tracking.app")},
                    {"app_version", VERSION},
                    {"ts", ToText(GameUtil::GetTimestamp())},
                    {"t", "android"},
                    {"mac", ""},
                    {"udid", ""},
                    {"vid", ""},
                    {"gudid", Datas<Player>().RoleId()}};
  // Left out altogether while it is unknown, rather than sent empty like the fields above.
  if (const std::string& id = Datas<NetworkAccount>().id; !id.empty()) fields.push_back({"fbuid", id});
  fields.push_back({"event", event});
  fields.insert(fields.end(), more.begin(), more.end());
  PostForm(Services::Address("tracking", "/trk/rest.php"), fields);
}

// An empty id leaves the known one in place. The id is stored before Track runs, so this event
// already carries it as "fbuid" as well as "fbid".
void TrackNetworkLogin(const std::string& id) {
  std::string& known = Datas<NetworkAccount>().id;
  if (!id.empty()) known = id;
  Track("fbconnect", {{"fbid", known}});
}
static void TrackLevel() { Track("level", {{"level_user", ToText(Datas<Player>().MilitaryRank())}}); }
static void TrackCurrency() {
  const auto diamonds = Datas<Currencies>().GetCurrencyNum(WARSHIP::ECurrencyType_Diamond);
  // A negative balance isn't reported.
  if (diamonds >= 0) Track("currency", {{"currency_balance_1", ToText(diamonds)}});
}
static void TrackLife() {
  if (const auto fuel = Datas<Player>().PlayerStaminaInfo) Track("life", {{"life_balance_1", ToText(fuel->Value)}});
}
// Waits before it sends, so the first beat comes 120 seconds after the start. Without PlayerInfo a
// beat is skipped and the next try is a whole period later.
static Routine Beat() {   // through battles, and for whoever plays
  // The heartbeat sends this period as the text "120", so the two have to change together.
  constexpr float kSeconds = 120;
  while (true) {
    co_await RealSeconds(kSeconds);
    if (!Datas<Player>().PlayerInfo) continue;
    const DateTime now = GameUtil::GetTime(GameUtil::GetTimestamp());
    Track("heartbeat",
          {{"int", "120"}, {"hh", ToText(now.hour)}, {"mm", ToText(now.minute)}, {"ss", ToText(now.second)}});
  }
}
static void TrackHeartBeat() {
  // Static, so entering again doesn't start a second routine beside the first; a new one begins
  // only when none has run or the last is over.
  static std::optional<Routine> beating;
  if (!beating || beating->IsOver()) beating = Beat();
}
// Goes to PostForm directly, past the channel test in Track; here it is an empty address that
// keeps the request from being sent.
static void ResetBadge() {
  PostForm(Services::Address("badge", "/reset_badge.php"),
           {{"appid", Services::Value("tracking.app")}, {"gudid", Datas<Player>().RoleId()}});
}
// Currency and stamina aren't sent from here: their own messages in kTracked do that.
static void TrackEntry() {
  TrackLevel();
  Track("access");
  ResetBadge();
  if (VeridaSDKTypeDefine::IsRavelundChannel()) TrackHeartBeat();
}
void TrackReturn() {
  // The client may come back before anybody has logged in; then there is nothing to report.
  if (!Datas<Player>().PlayerInfo) return;
  TrackLevel();
  TrackCurrency();
  TrackLife();
  Track("access");
  ResetBadge();
}
const Heard kTracked{{PROTO_ROOM_MAIN::SM_DATA_END, TrackEntry},
                     {PROTO_ROLE::SM_UPDATE_MILITARY_RANK, TrackLevel},
                     {PROTO_DIAMOND::SM_DIAMOND, TrackCurrency},
                     {PROTO_STAMINA::SM_STAMINA, TrackLife}};

// The player's first steps

void Publisher::TrackStep(const std::string& name) {
  if (VeridaSDKTypeDefine::IsMarselChannel()) kNativeStore.Do("TrackEvent", name);
}
void Publisher::TrackGuide(int guide, int step, int kind) {
  PointEvent(UserGride, Format("{0}|{1}", guide, step));
  ReachGuide(guide, kind);
  // Packs two numbers into one: step 3 with kind 2 gives 30040. The step is widened before it is
  // multiplied, because an int would overflow from step 214749 on.
  Track("ftue", {{"step", ToText(std::int64_t(step) * 10000 + kind * 20)}});
}
// Compares the total itself, so a count between the listed ones sends nothing. At 3 both calls are
// made, and each tests its own channel: Track one, TrackStep the other.
void Publisher::TrackReport() {
  static const Dict<std::int64_t, const char*> names{
      {1, "1st report"}, {2, "2nd report"}, {3, "3rd report"}, {5, "5th report"}, {10, "10th report"}};
  const auto battles =
      Datas<BattleTotals>().GetTotal(WARSHIP::E_TOTAL_TYPE_Global, WARSHIP::E_WARSHIP_TOTAL_FightCount);
  if (battles == 3) Track("tutorial", {{"tc", "c"}});
  if (const char* const* name = names.TryGet(battles)) TrackStep(*name);
}
