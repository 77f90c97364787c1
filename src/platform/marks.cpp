// Marks on the player's way that follow from what client and servers say to each other (core/event_points.h), and what
// becomes of all marks: the maker's program on a phone gets them, else the service "events".
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/event_points.h"
#include "core/text/StringMessageLoc.h"
#include "core/versions.h"
#include "data/global/player/login_account.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_JACKPOT.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "messages/PROTO_WARSHIPTASK.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "net/session/message_object.h"
#include "net/session/net_hooks.h"
#include "platform/connector.h"
#include "platform/heard.h"
#include "platform/native_class.h"
#include "platform/phone_extras.h"
#include "platform/start.h"

// What is sent: prizes that the player takes, by their number

template <class Body, class Field>
static Requested Prize(ToServer<Body> command, Field Body::* id) {
  // Requests pass by as encoded bytes, so the body is decoded here to read the one field that the
  // member pointer names. Prize 12 becomes "12|1".
  return {command, [id](std::string_view body) { PointEvent("奖励领取点击", ToText(Decode<Body>(body).*id) + "|1"); }};
}
// Building these objects registers them for TellRequested, so a new prize needs just a line here.
// The last entry marks that a role was asked for, as "1|"; TellRole adds "2|" once it is there.
const Requested kSent[]{
    Prize(PROTO_TASK::CM_REWARDS, &PROTO_TASK::TCM_REWARDS::taskid),
    Prize(PROTO_ACTIVITY_TASK::CM_REWARDS, &PROTO_ACTIVITY_TASK::TCM_REWARDS::TaskID),
    Prize(PROTO_COMPANION_TASK::CM_TASK_REWARDS, &PROTO_COMPANION_TASK::TCM_TASK_REWARDS::taskid),
    Prize(PROTO_FUNDTASK::CM_TASK_REWARD, &PROTO_FUNDTASK::TCM_TASK_REWARD::fundTaskID),
    Prize(PROTO_THE7DAYACTIVITY::CM_TASK_REWARD, &PROTO_THE7DAYACTIVITY::TCM_TASK_REWARD::id),
    Prize(PROTO_THE7DAYACTIVITY::CM_8DAY_REWARD, &PROTO_THE7DAYACTIVITY::TCM_8DAY_REWARD::id),
    Prize(PROTO_TASKMANAGE::CM_GET_TASK_AWARD, &PROTO_TASKMANAGE::TCM_GET_TASK_AWARD::taskstdid),
    Prize(PROTO_JACKPOT::CM_JACKPOT_GET_REWARDEX, &PROTO_JACKPOT::TCM_JACKPOT_GET_REWARDEX::ActivityID),
    Prize(PROTO_CAMP_FIGHT::CM_ASK_TAST_REWARDS, &PROTO_CAMP_FIGHT::TCM_ASK_TAST_REWARDS::tastId),
    Prize(PROTO_NAVALPORT_TASK::CM_NP_TASK_REWARD, &PROTO_NAVALPORT_TASK::TCM_NP_TASK_REWARD::NPTaskID),
    Prize(PROTO_WARSHIPTASK::CM_WARSHIPTASK_REWARD, &PROTO_WARSHIPTASK::TCM_WARSHIPTASK_REWARD::taskid),
    {PROTO_ROLE::CM_CREATE_ROLE, [](std::string_view) { PointEvent("角色创建", "1|"); }}};

// What is heard: the queue for a battle, and who plays. Stores want to know that too.

template <int state>
static void MarkQueue() {
  // State 1 is the entry into the queue; 2 is its end, whether he left or the battle starts.
  // Without a known lobby the server is 0, as in "0|1".
  const auto lobby = Datas<Servers>().ServerVersionInfo;
  PointEvent("排队状态", Format("{0}|{1}", lobby ? lobby->serverid : 0, state));
}
namespace {
// Bridges two messages: SM_CREATE_ROLE_SUCCEED sets it, and the next SM_DATA_END uses it up.
struct RoleMaking : Facet {
  bool isDone = false;   // and the role hasn't entered yet
};
}
static void MarkNewRole() { Datas<RoleMaking>().isDone = true; }
static void TellRole() {
  // Read and cleared in one step, so only the first entry after the making is reported as
  // RoleMade; later ones are RoleEntered.
  const bool isNew = std::exchange(Datas<RoleMaking>().isDone, false);
  Connector().Report(isNew ? SDKConnectorBase::RoleMade : SDKConnectorBase::RoleEntered, WhoPlays());
  if (isNew) PointEvent("角色创建", "2|");   // now it is there
  PointEvent("角色登陆", "1|");
}
static void MarkPurse() {   // who comes in, and what he has
  const Player& player = Datas<Player>();
  // The names here are not the game's own: "gold" carries ECurrencyType_Diamond and "silver"
  // ECurrencyType_Gold. The ordered type keeps the fields as written.
  const nlohmann::ordered_json purse{{"diamond", ToText(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_SuperDiamond))},
                                     {"gold", ToText(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Diamond))},
                                     {"silver", ToText(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold))}};
  // What hasn't arrived yet is sent as an empty name or as stamina 0, so the number of fields
  // stays the same.
  PointEvent("用户信息上报", Format("{0}|{1}|{2}|{3}|{4}", player.PlayerInfo ? ToText(player.PlayerInfo->Name) : "",
                                    player.MilitaryRank(), player.PlayerVIPLevel,
                                    player.PlayerStaminaInfo ? player.PlayerStaminaInfo->Value : 0, JsonText(purse)));
}
static void MarkCardTable() { PointEvent(LandGameARENA_SVR_ENTER); }
static void TellChange() { Connector().Report(SDKConnectorBase::RoleChanged, WhoPlays()); }
// SM_DATA_END has two steps. Equal keys in a multimap keep the order of insertion, so TellRole
// runs before MarkPurse.
const Heard kHeard{{PROTO_MATCH::SM_ROOM_MATCH_ENTER, MarkQueue<1>},
                   {PROTO_MATCH::SM_ROOM_MATCH_LEAVE, MarkQueue<2>},
                   {PROTO_MATCH::SM_ROOM_MATCH_START, MarkQueue<2>},
                   {PROTO_ROLE::SM_CREATE_ROLE_SUCCEED, MarkNewRole},
                   {PROTO_ROOM_MAIN::SM_DATA_END, TellRole},
                   {PROTO_ROOM_MAIN::SM_DATA_END, MarkPurse},
                   {PROTO_SOCIAL_DDZ::SCM_DDZ_ARENA_SVR_ENTER, MarkCardTable},
                   {PROTO_ROLE::SM_LEVEL, TellChange},
                   {PROTO_ROLE::SM_ROLE_NAME, TellChange}};

// Where they go

static constexpr NativeClass kReports("com.games.Zunq.SDK.BDCSDK.BDCSDKConnector");
// Each part that isn't known yet is sent as "0", so marks from before the login have the same
// fields.
static PointTable Common() {   // of the player, as far as he is known
  const auto role = Datas<Player>().PlayerInfo;
  const auto server = Datas<Servers>().DepotServerInfo;
  const auto login = Datas<Account>().SvrListLoginData;
  return {{"role_id", role ? ToText(role->RoleNumID) : "0"}, {"server_id", server ? ToText(server->id) : "0"},
          {"user_id", login ? ToText(login->UserID) : "0"},  {"role_key", role ? ToText(role->Id) : "0"},
          {"app_channel_id", Connector().GetAppChannelID()}, {"img_channel_id", Connector().GetImgChannelId()}};
}
// One after the other: their order is what they tell.
static List<std::string> sMarks;
// The front mark stays in the list while it is on its way and is erased with the answer, whatever
// that says; a failed one isn't repeated. If the address is gone by then, all that wait are
// dropped.
static void SendMark() {
  const std::string address = Services::Address("events");
  if (address.empty()) return sMarks.clear();
  Request({.url = address, .body = sMarks.front(), .headers = {"Content-Type: application/json"}}, [](const WebReply&) {
    sMarks.erase(sMarks.begin());
    if (!sMarks.empty()) SendMark();
  });
}
static void RecordAction(const std::string& name, const std::string& id, const PointTable& fields) {
  nlohmann::ordered_json record;
  for (const auto& [key, value] : fields) record[key] = value;
  // Comes second, so the player's facts replace fields of the same name that the caller gave.
  for (const auto& [key, value] : Common()) record[key] = value;
  // Called twice on a growing record: the platform's program gets the fields so far, the service's
  // copy also has device, version, channel and event.
  const auto text = [&] { return JsonText(record); };
  kReports.Do("RecordAction", name, id, text());
  if (Services::Address("events").empty()) return;
  record["device_id"] = SDKConnectorManager::GetDeviceInfo();
  record["client_os"] = "PC";
  record["client_version"] = VERSION;
  record["channel_id"] = SDKConnectorManager::GetChannelCode();
  record["event_name"] = name;
  record["event_id"] = id;
  constexpr std::size_t kMost = 500;   // that wait for an address which never answers
  // With 500 waiting, the newest mark is dropped and the older ones keep their places.
  if (sMarks.size() == kMost) return;
  sMarks.push_back(text());
  // A single entry means that nothing was on its way, so sending starts here. With more, the
  // answer to the front one sends the next, and a second start would break the order.
  if (sMarks.size() == 1) SendMark();
}

static void MarkFault(const std::string& fault) {
  WriteLog({App, LogLevel::Exception, fault});
  PointEvent("异常信息", Format("GameV:[{0}] RoleId:[{1}] -> {2}", VERSION, Datas<Player>().RoleId(), fault));
}

// A local static, since Heard objects of other files fill it during static initialisation. A
// multimap, since several steps may follow one command.
static std::multimap<Command, void (*)()>& Steps() {
  static std::multimap<Command, void (*)()> steps;
  return steps;
}
Heard::Heard(std::initializer_list<std::pair<Command, void (*)()>> steps) {
  Steps().insert(steps.begin(), steps.end());
}
void TellHeard(Command command) {
  const auto [first, last] = Steps().equal_range(command);
  for (auto step = first; step != last; ++step) Guard("what the platform is told", step->second);
}

static std::multimap<Command, std::function<void(std::string_view)>>& Requests() {
  static std::multimap<Command, std::function<void(std::string_view)>> requests;
  return requests;
}
Requested::Requested(Command command, std::function<void(std::string_view body)> tell) {
  Requests().emplace(command, std::move(tell));
}
void TellRequested(Command command, std::string_view body) {
  const auto [first, last] = Requests().equal_range(command);
  for (auto request = first; request != last; ++request) Guard("a mark", [&] { request->second(body); });
}

void StartPlatform() {
  ConnectPlatform();
  GreetPhone();
  StringMessageLoc::ChooseTextVariants();   // the title has some, too
  gRecordAction = RecordAction;
  gNetHooks.executionEvent = [](NetEvent event, const std::string& text) { PointEvent(int(event), text); };
  // The game's own handlers go first, because steps such as TellRole and MarkPurse read the data
  // that those have stored.
  gNetHooks.handleMessage = [](const MessageObject& message) {
    Dispatch(message.mCmd, message.mObj);
    TellHeard(message.mCmd);
  };
  // The old function is captured before the new one takes its place, so the inner send doesn't
  // call itself. A second StartPlatform() would wrap it again and mark each request twice.
  gLink.send = [send = gLink.send](Command command, const std::string& body) {
    TellRequested(command, body);
    send(command, body);
  };
  // A handler that is already set stays in charge.
  if (!gOnFault) gOnFault = MarkFault;
  // Comes last, so that this first mark already finds RecordAction in place.
  PointEvent("打开游戏");
}
