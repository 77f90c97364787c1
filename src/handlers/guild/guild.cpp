// Keeps what the guild is and can do. Who belongs to it: guild_members.cpp.
#include "handlers/guild/guild.h"

#include "core/doors/guild.h"
#include "core/sound/ui_sound_player.h"
#include "core/stages/where.h"
#include "core/text/text_filter.h"
#include "data/global/guild/guild.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/server_settings.h"
#include "engine/lang/localise.h"
#include "engine/lang/written.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "net/codec/handlers.h"
#include "ui/framework/screen.h"
using namespace PROTO_CLIENT_FLEET;

// Receives what the server says of the player's guild, keeps it in Datas<Guild>() and passes it on
// to the screens through notifications; some messages are only kept and others only passed on. The
// functions that send leave the store untouched, so a new name or setting shows up once the
// server's update arrives. Requests made with SendAndWait count on an answer to end the wait,
// which is what HideWaiting does in the table at the end. Handlers that write through Own() need
// GuildInfo to be set.
inline namespace NetDataReceiver_Depot {
// Gives a reference into the stored guild, so what a handler assigns through it is kept at once.
// When it throws, the rest of the handler is skipped, its notification included.
static TSM_FLEET_INFO& Own() { return *Datas<Guild>().GuildInfo; }   // throws for those without a guild

static void OnReceiveGuildUpdateNotice(const TSM_UPDATE_NOTICE& msg) {
  constexpr int kNotice = 26, kManifesto = 27;   // of StdUiSound
  const std::string text = AsWritten(msg.text.Get());
  // Only these two types are stored and heard. The refresh at the end goes out for other types as
  // well.
  if (msg.type == ENoticeType_Notice) {
    Own().notice = text;
    UISoundPlayer::PlayUISound(kNotice);
  }
  if (msg.type == ENoticeType_Manifesto) {
    Own().manifesto = text;
    UISoundPlayer::PlayUISound(kManifesto);
  }
  // The second argument is an empty Any, as a change of text has no gain to report.
  DelegateOnReceiveGuildRefreshUI(ERefreshUI::R_Notice_ID, {});
}
static void OnReceiveGuildUpdateLevelInfo(const TSM_UPDATE_LEVEL_INFO& msg) {
  TSM_FLEET_INFO& guild = Own();
  // Has to be worked out before guild.exp is overwritten below, or old and new would be equal.
  // From 900 to 950 it holds "AddEXP"; with the same or a lower number it stays empty.
  const Any gain = msg.exp > guild.exp ? Any("AddEXP") : Any();
  guild.level = msg.level;
  guild.exp = msg.exp;
  guild.max_exp = msg.max_exp;
  guild.max_member = msg.max_member;
  // Both parts of the screen show these numbers, so both are told, with the same gain.
  for (const ERefreshUI part : {ERefreshUI::R_Home_ID, ERefreshUI::R_Donate_ID})
    DelegateOnReceiveGuildRefreshUI(part, gain);
}
static void OnReceiveGuildChangeName(const TSM_UPDATE_FLEET_NAME& msg) {
  // The name is stored first because the notification carries nothing and its listeners have to
  // look it up.
  Own().name = msg.name;
  DelegateOnReceiveGuildChangeName();
}
static void OnReceiveGuildUpdateSetting(const TSM_UPDATE_SETTING& msg) {
  // No notification follows the two limits, so a screen sees them when it next reads the guild.
  Own().join_limit = msg.join_limit;
  Own().join_vip_limit = msg.join_vip_limit;
}
static void OnReceiveGuildAutoApplyHandle(const TSM_UPDATE_AUTO_APPLY_HANDLE& msg) {
  // As with the limits, the flag is only stored. The switch set by
  // OnSendToServerGuildAutoApplyHandle takes effect here, not when it is sent.
  Own().is_auto_handle_apply = msg.is_auto_handle;
}
static void OnReceiveGuildBaseConfig(const TSM_BASE_CONFIG& msg) { Datas<Guild>().GuildBaseConfig = msg; }
static void OnReceiveGuildUpdateRank(const TSM_UPDATE_FLEET_RANK& msg) {
  // Kept for later readers and also handed over whole, so that a listener need not search the
  // stored ranks for the one that came.
  Datas<Guild>().AddGuildRank(msg);
  DelegateOnReceiveGuildRank(msg);
}
// This one goes to LobbyState and not to Guild, so it does not depend on GuildInfo.
static void OnReceiveGuildRecommend(const TSM_PUSH_FLEET_RECOMMEND& msg) { Datas<LobbyState>().GuildRecommend = msg; }
static void OnReceiveGuildInvitationTime(const TSM_UPDATE_INVITER_TIME& msg) {
  Datas<Guild>().GuildInvitationTime = msg;
  DelegateOnReceiveGuildInvitationTime();
}

static void OnReceiveGuildDayRecord(const TSM_DAY_RECORD& msg) { DelegateOnReceiveGuildDayRecord(msg); }
static void OnReceiveGuildAddDayRecord(const TSM_ADD_DAY_RECORD& msg) { DelegateOnReceiveGuildAddDayRecord(msg); }
static void OnReciveFleetVoice(const TSM_VOICE& msg) { DelegateOnReceiveFleetVoice(msg); }
static void OnReceiveAskJoinSucceed() {   // the player is in: his guild opens, if he is in the lobby
  // Outside the lobby nothing is opened, and if the guild's screen is already up, neither it nor
  // the chat state below is touched.
  if (!IsInLobby() || IsOpenByName("GuildMainUILogic")) return;
  OpenGuild();
  int& chat = Datas<LobbyFlags>().MemberInfoDetialState;
  // Only state 1 moves on to 2; other values stay as they are.
  if (chat == 1) chat = 2;
}

// Items that members share, and what the draw gave
static void OnReceiveGuildUpdateDrawItem(const TSM_UPDATE_DRAW_ITEM& msg) {
  // Stored before the notification, which has no arguments, so listeners find the drawn item in
  // Datas<Guild>().
  Datas<Guild>().GuildLotteryItem = int(msg.draw_item);
  OnReceiveGuildDrawItem();
}
// The whole pool is replaced, so items that are not in the message are gone afterwards. Later
// changes come one item at a time through OnReceiveGuildUpdateShareItem.
static void OnReceiveGuildSharePool(const TSM_SHARE_POOL& msg) { Datas<Guild>().GuildSharePool = msg.share_items; }
static void OnReceiveGuildUpdateShareItem(const TSM_UPDATE_SHARE_ITEM& msg) {
  // The message holds the new total and not a difference: with 5 in the pool and 3 in the message,
  // 3 remain. An item that the pool does not have yet is added at its end, so an id stands there
  // once as long as the pool came without doubles.
  if (const auto known = Datas<Guild>().GetGuildShareItem(msg.share_item->unStdId))
    known->llCount = msg.share_item->llCount;
  else
    Datas<Guild>().GuildSharePool.push_back(msg.share_item);
  DelegateOnReceiveGuildUpdateShareItem();
}
static void OnReciveFleetRedPackageInfo(const TSM_FLEET_REDPACKAGE_INFO& msg) {
  // Sets the red packages as a whole, while OnReciveFleetRedPackage below updates them from a
  // single message and also hands that message on.
  Datas<Guild>().SetRedPackageInfo(msg);
  DelegateOnReceiveFleetRedPackageInfo();
}
static void OnReciveFleetRedPackage(const TSM_FLEET_REDPACKAGE& msg) {
  Datas<Guild>().UpdateRedPackageInfo(msg);
  DelegateOnUpdateFleetRedPackageInfo(msg);
}

static void OnReceiveGuildAddScience(const TSM_ADD_SCIENCE& msg) {
  // Without a guild the message is dropped quietly, where Own() would throw. The update below
  // keeps the same rule.
  if (!Datas<Guild>().GuildInfo) return;
  Datas<Guild>().AddGuildScience(msg);
  DelegateOnReceiveGuildUpdateScience();
}
static void OnReceiveGuildUpdateScience(const TSM_UPDATE_SCIENCE& msg) {
  if (Datas<Guild>().GuildInfo) {
    // Store and notification stand under the same condition, so listeners are never told of a
    // science that was not stored.
    Datas<Guild>().UpdataGuildScience(msg);
    DelegateOnReceiveGuildUpdateScience();
  }
}

// These only go on to the screen that asked.
static void OnReceiveGuildDynamic(const TSM_DYNAMIC& msg) { DelegateOnReceiveGuildDynamic(msg); }
static void OnReceiveGuildAddDynamic(const TSM_ADD_DYNAMIC& msg) {
  // The mark is set before the notification, so a listener that reads it sees it already raised.
  Datas<Guild>().HasNewDynamic = true;
  DelegateOnReceiveAddDynamic(msg);
}
static void OnReceiveGuildFindResult(const TSM_FIND_FLEET_RESULT& msg) { DelegateOnReceiveGuildFindResult(msg); }
static void OnReceiveGuildRecommendResult(const TSM_FLEET_RECOMMEND_RESULT& msg) {
  DelegateOnReceiveGuildRecommendResult(msg);
}
static void OnReceiveGuildLevelUp(const TSM_LEVEL_UP& msg) { DelegateOnReceiveGuildLevelUp(msg); }
static void OnReceiveGuildDonateChangeType(const TSM_UPDATE_DONATECHANGE& msg) {
  // Unlike its neighbours this handler also stores, and through Own(), so it needs a guild.
  Own().DonateChangeID = msg.ScienceID;
  DelegateOnReceiveGuildDonateChange(msg);
}

void OnSendToServerCreateGuild(const std::string& name, int joinLimit) {
  // The first of two ways to found a guild, with one level as the limit. The manifesto is sent as
  // text already put into the player's language, and the notice starts out empty.
  Send(CM_CREATE_TEAM, {.name = name,
                        .Join_Limit = std::uint32_t(joinLimit),
                        .Def_Manifesto = Localise("ID_Guild_Manifesto"),
                        .Def_Notice = ""});
}
// This overload sends a list of limits and therefore goes out as another message,
// CM_CREATE_TEAM_2. The opening texts are the same as above, so a change to them belongs in both.
void OnSendToServerCreateGuild(const std::string& name, const List<Ref<TJoinLimit>>& limits) {
  Send(CM_CREATE_TEAM_2,
       {.name = name, .Def_Manifesto = Localise("ID_Guild_Manifesto"), .Def_Notice = "", .Join_Limits = limits});
}
void OnSendToServerApplyJoinGuild(const std::string& guild) { Send(CM_APPLY_JOIN, {.fleetid = guild}); }
void OnSendToServerGuildApplyHandle(bool isAgree, const List<std::string>& roles) {
  // One answer holds for all the roles in the list. The ids are copied element by element, since
  // the message keeps them in a list type of its own.
  Send(CM_APPLY_HANDLE, {.is_agree = isAgree, .roleid = {roles.begin(), roles.end()}});
}
void OnSendToServerGuildAutoApplyHandle(bool isAuto) {
  SendAndWait(CM_SET_AUTO_APPLY_HANDLE, {.is_auto_handle = isAuto});
}
void OnSendToServerGuildAppointJob(int job, const std::string& role) {
  Send(CM_APPOINT_JOB, {.roleid = role, .job = EFleetJob(job)});
}
void OnSendToServerGuildKick(const std::string& role) { Send(PROTO_CLIENT_FLEET::CM_KICK, {.roleid = role}); }
void OnSendToServerGuildQuit() { Send(CM_QUIT_FLEET); }
// Sending this does not clear the stored guild.
void OnSendToServerGuildDisband() { SendAndWait(CM_ASK_DISBAND); }

void OnSendToServerGuildChangeName(const std::string& name) { SendAndWait(CM_ASK_CHANGE_NAME, {.name = name}); }
void OnSendToServerGuildChangeNotice(int type, const std::string& text) {
  // Nothing is written to the guild here. The text comes back through OnReceiveGuildUpdateNotice,
  // which stores it and plays the sound.
  Send(CM_CHANGE_NOTICE, {.type = ENoticeType(type), .text = text});
}
void OnSendToServerGuildChangeSetting(int playerLevel, int vipLevel) {
  // Both limits travel together, so a caller who changes one has to pass the current value of the
  // other.
  SendAndWait(CM_ASK_CHANGE_SETTING,
              {.join_limit = std::uint32_t(playerLevel), .join_vip_limit = std::uint32_t(vipLevel)});
}
void OnSendToServerGuildChat(const std::string& content) {
  Send(CM_CHAT, {.Chat_Text = TextContentFilter::Instance().Replace(content)});
}
void OnSendServerFleetVoice(const std::string& clip) { Send(CM_VOICE, {.DataStream = clip, .chat_sys = 1}); }

void OnSendToServerGuildInfo() { SendAndWait(CM_ASK_FLEET_INFO); }
void OnSendToServerGuildAskDynamic(int start, int count) {
  // Asks for a stretch of the list: start 20 and count 10 ask for ten entries from index 20. Both
  // numbers become unsigned, so a negative start would turn into a huge index. The other questions
  // with start and count work alike.
  SendAndWait(CM_ASK_DYNAMIC, {.start_index = std::uint32_t(start), .ask_count = std::uint32_t(count)});
}
void OnSendToServerGuildAskRankList(int start, int count) {
  SendAndWait(CM_ASK_RANK_LIST, {.start_index = std::uint32_t(start), .ask_count = std::uint32_t(count)});
}
void OnSendToServerGuildASKRecommendFleet(int start, int count) {
  SendAndWait(CM_ASK_RECOMMEND_FLEET, {.start_index = std::uint32_t(start), .ask_count = std::uint32_t(count)});
}
void OnSendToServerGuildFind(const std::string& name) { Send(CM_FIND_FLEET, {.name = name}); }
// The ranks come as SM_UPDATE_FLEET_RANK, if the server sends them, and are then stored and passed
// on.
void OnSendToServerGuildRank(int type) { Send(CM_ASK_FLEET_RANK, {.type = RankType(type)}); }

void OnSendToServerGuildDonate(int id, int count) {
  Send(CM_DONATE, {.id = std::uint32_t(id), .num = std::uint32_t(count)});
}
void OnSendToServerGuildDonateChangeType(std::uint32_t science) {
  Send(CM_DONATE_CHANGESCIENCE, {.ScienceID = science});
}
void OnSendToServerFleetScienceAddExp(std::uint32_t science, std::uint32_t what, int count, std::uint32_t type,
                                      std::uint32_t list) {
  // The meaning of DonateTypeValue depends on DonateType, so the two have to be chosen together.
  Send(CM_FleetScience_AddExp, {.ScienceID = science,
                                .DonateTypeValue = what,
                                .DonateNum = std::uint32_t(count),
                                .DonateType = type,
                                .DonateList = list});
}
void OnSendToServerGuildShareItem(std::uint32_t item, std::uint64_t count, const std::string& role) {
  // The pool is not lowered here. The new count arrives with SM_UPDATE_SHARE_ITEM, so the item is
  // not taken off twice.
  SendAndWait(CM_ASK_DISPATCH_SHARE_ITEM, {.unStdId = item, .llCount = count, .tar_RoleId = role});
}
void OnSendServerFleetRedPackageInfo() { Send(CM_FLEET_ASKREDPACKAGE); }
void OnSendServerFleetReciveRedPackage(std::uint32_t id) { Send(CM_FLEET_REDPACKAGE, {.redpackageID = id}); }

void OnSendToServerGuildAskDayRecord(int type, int start, int count) {
  SendAndWait(CM_ASK_DAY_RECORD,
              {.type = EDynamicType(type), .start_index = std::uint32_t(start), .ask_count = std::uint32_t(count)});
}

// A row with HideWaiting also ends the wait that SendAndWait began, for example SM_DYNAMIC after
// CM_ASK_DYNAMIC. Each handler takes the message type that belongs to its id, and
// OnReceiveAskJoinSucceed takes none because it reads nothing from the message.
const Handlers kGuild{
    {SM_ASK_JOIN_SUCCEED, OnReceiveAskJoinSucceed},
    {SM_DAY_RECORD, OnReceiveGuildDayRecord, HideWaiting},
    {SM_ADD_DAY_RECORD, OnReceiveGuildAddDayRecord, HideWaiting},
    {SM_VOICE, OnReciveFleetVoice},
    {SM_UPDATE_NOTICE, OnReceiveGuildUpdateNotice, HideWaiting},
    {SM_UPDATE_LEVEL_INFO, OnReceiveGuildUpdateLevelInfo},
    {SM_UPDATE_FLEET_NAME, OnReceiveGuildChangeName, HideWaiting},
    {SM_UPDATE_SETTING, OnReceiveGuildUpdateSetting, HideWaiting},
    {SM_UPDATE_AUTO_APPLY_HANDLE, OnReceiveGuildAutoApplyHandle, HideWaiting},
    {SM_BASE_CONFIG, OnReceiveGuildBaseConfig},
    {SM_UPDATE_FLEET_RANK, OnReceiveGuildUpdateRank},
    {SM_PUSH_FLEET_RECOMMEND, OnReceiveGuildRecommend},
    {SM_UPDATE_INVITER_TIME, OnReceiveGuildInvitationTime},
    {SM_UPDATE_DRAW_ITEM, OnReceiveGuildUpdateDrawItem, HideWaiting},
    {SM_SHARE_POOL, OnReceiveGuildSharePool},
    {SM_UPDATE_SHARE_ITEM, OnReceiveGuildUpdateShareItem, HideWaiting},
    {SM_FLEET_REDPACKAGE_INFO, OnReciveFleetRedPackageInfo},
    {SM_FLEET_REDPACKAGE, OnReciveFleetRedPackage},
    {SM_ADD_SCIENCE, OnReceiveGuildAddScience},
    {SM_UPDATE_SCIENCE, OnReceiveGuildUpdateScience},
    {SM_DYNAMIC, OnReceiveGuildDynamic, HideWaiting},
    {SM_ADD_DYNAMIC, OnReceiveGuildAddDynamic, HideWaiting},
    {SM_FIND_FLEET_RESULT, OnReceiveGuildFindResult, HideWaiting},
    {SM_FLEET_RECOMMEND_RESULT, OnReceiveGuildRecommendResult, HideWaiting},
    {SM_LEVEL_UP, OnReceiveGuildLevelUp},
    {SM_UPDATE_DONATECHANGE, OnReceiveGuildDonateChangeType},
};
}
