// Keeps the state of the tournament.
#include "handlers/matches/battle_peaks.h"

#include "core/device/later_notices.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/text/server_time.h"
#include "core/text/text_filter.h"
#include "core/timers.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "net/codec/handlers.h"
using namespace PROTO_INDIVIDUAL_RACE;

// Turns the tournament's messages into the state held by Datas<BattlePeaksData>() and sends the
// player's requests. A handler stores first and notifies afterwards, so that screens drawing on
// the notification find the new state. Full messages fill BASEDATA, TEAMDATA and RANKDATA, and the
// smaller updates change parts of these in place; the full one therefore has to come before its
// updates. Team chat goes to the lobby's chat instead, and voice is handed on without being kept.
inline namespace NetDataReceiver_Depot {
static BattlePeaksData& Peaks() { return Datas<BattlePeaksData>(); }

static void OnReceiveBattlePeaks_CREDIT_VALUE(const TSM_CREDIT_VALUE& msg) {
  Peaks().CREDITVALUE = msg;
  OnDelegateReceiveBattlePeaks_CreditChange();
}
// Replaces the whole record, with the race's status and the player's own. The two update handlers
// below each exchange one of these halves.
static void OnReceiveBattlePeaks_INDIVIDUAL_RACE(const TSM_INDIVIDUAL_RACE& msg) {
  Peaks().BASEDATA = msg;
  OnDelegateReceiveBattlePeaks_INDIVIDUAL();
}
static void OnReceiveBattlePeaks_UPDATE_RACE_STATUS(const TSM_UPDATE_RACE_STATUS& msg) {
  Peaks().BASEDATA->game_status = msg.game_status;
  OnDelegateReceiveBattlePeaks_INDIVIDUAL();
}
static void PlanNotice() {   // of the race's next part, to whoever has signed up
  constexpr int kNotice = 10001;
  const auto& race = *Peaks().BASEDATA;
  // The subtraction is done in a signed type, so a time already past gives a negative number and
  // no wrapped, huge one. With an end at 1000 and the clock at 400, 600 are left; at 1400 it is
  // -400 and no notice is set. A race without a status counts as 0, with the same result.
  const std::int64_t left = race.game_status ? std::int64_t(race.game_status->end_time) - CurServerTime() : 0;
  if (race.player_status && race.player_status->status == EPlayerIRStatus_EnterSucc && left > 0)
    SetLaterNotice({kNotice, Localise("ID_Activity_BattlePeaks_PushNotification"), left});
}
// The status is stored before PlanNotice runs, since that reads BASEDATA and not the message.
static void OnReceiveBattlePeaks_UPDATE_PLAYER_STATUS(const TSM_UPDATE_PLAYER_STATUS& msg) {
  Peaks().BASEDATA->player_status = msg.player_status;
  OnDelegateReceiveBattlePeaks_INDIVIDUAL();
  PlanNotice();
}
// The invitation is kept as well as shown. The player's answer goes out through
// SendToBattlePeaksJieShouYaoQing or SendToBattlePeaksJuJueYaoQing.
static void OnReceiveBattlePeaks_IR_FIGHT_INVITE(const TSM_IR_FIGHT_INVITE& msg) {
  Peaks().FIGHT_YAOQINGDATA = msg;
  ShowBattlePeaksReadyDialog(msg);
}
static void OnReceiveBattlePeaks_OPEN_INDIVIDUAL_RACE() {}   // the lobby looks at the clock

// The team of a fight
static void OnReceiveBattlePeaks_IR_MATCH_TEAM_INFO(const TSM_IR_MATCH_TEAM_INFO& msg) {
  Peaks().TEAMDATA = msg;
  // The player's own entry is picked out by role id. If the message has none for him, MY_TEAMDATA
  // is left alone.
  if (const auto own = FindBy(msg.member, &PROTO_INDIVIDUAL_RACE::TMember::RoleId, Datas<Player>().RoleId()))
    Peaks().MY_TEAMDATA = own;
  OnDelegateReceiveBattlePeaks_TEAM_INFO();
  // Listeners hear of the team at once, while the room itself is opened a little later by a timer.
  GameManager::TimeManager().RegisteTime(0.2f, ShowRaceRoom);
}
static void OnReceiveBattlePeaks_ADD_IRM_TEAM_MEMBER(const TSM_ADD_IRM_TEAM_MEMBER& msg) {
  // Members go by their role id, the same key by which the other handlers find them.
  PutBy(Peaks().TEAMDATA->member, msg.member, &PROTO_INDIVIDUAL_RACE::TMember::RoleId);
  OnDelegateReceiveBattlePeaks_TEAMROLE_UPDATE();
}
static void OnReceiveBattlePeaks_UPDATE_IRM_TEAM_STATUS(const TSM_UPDATE_IRM_TEAM_STATUS& msg) {
  // The status and the time of its change belong together, so both are set before listeners are
  // told.
  Peaks().TEAMDATA->status = msg.status;
  Peaks().TEAMDATA->status_modify_time = msg.status_modify_time;
  OnDelegateReceiveBattlePeaks_TEAMROLE_UPDATE();
}
static void OnReceiveBattlePeaks_UPDATE_IRF_WARSHIP(const TSM_UPDATE_IRF_WARSHIP& msg) {
  const auto member = FindBy(Peaks().TEAMDATA->member, &PROTO_INDIVIDUAL_RACE::TMember::RoleId, msg.RoleId);
  // A role that isn't in the team changes nothing, and no one is notified.
  if (!member) return;
  // Writes into the member found, which is the team's own entry, so TEAMDATA needs no further
  // update.
  member->SkillGroupId = msg.SkillGroupId;
  member->WarshipId = msg.WarshipId;
  OnDelegateReceiveBattlePeaks_TEAMROLE_UPDATE();
}
static void OnReceiveBattlePeaks_REMOVE_IR_MATCH_TEAM() {}
static void OnReceiveBattlePeaks_IRM_TEAM_CHAT(const TSM_IRM_TEAM_CHAT& msg) {
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_IRM_TEAM_CHAT>(msg));
}
// Listeners must take what they need from the clip during the call, as it isn't stored here.
static void OnReceiveBattlePeaks_IRM_TEAM_VOICE(const TSM_IRM_TEAM_VOICE& msg) {
  OnDelegateReceiveBattlePeaks_IRM_TEAM_VOICE(msg);
}

// Ranks, and what happened
static void OnReceiveBattlePeaks_UPDATE_RANK_LIST(const TSM_UPDATE_RANK_LIST& msg) {
  Peaks().RANKDATA = msg;
  OnDelegateReceiveBattlePeaks_RANKUPDATE();
}
static void OnReceiveBattlePeaks_ADD_RACE_RANK_NODE(const TSM_ADD_RACE_RANK_NODE& msg) {
  // A new node goes to the end of the list; no sorting is done here. An empty message adds
  // nothing, though listeners are still told.
  if (msg.rank_node) Peaks().RANKDATA->rank_list.push_back(msg.rank_node);
  OnDelegateReceiveBattlePeaks_RANKUPDATE();
}
static void OnReceiveBattlePeaks_ADD_LOG(const TSM_ADD_LOG& msg) {
  Peaks().AddRiZhiData(*msg.log);
  OnDelegateReceiveBattlePeaks_UpdateLogList();
}
static void OnReceiveBattlePeaks_LOG_LIST(const TSM_LOG_LIST& msg) {
  // The message brings the whole list, so the old entries go first; otherwise those known already
  // would be there twice.
  Peaks().ClearRiZhiList();
  // Goes through the same call as a single new entry, so both ways treat an entry alike.
  for (const auto& log : msg.log_list) Peaks().AddRiZhiData(*log);
  OnDelegateReceiveBattlePeaks_UpdateLogList();
}
static void OnReceiveBattlePeaks_ERROR(const PROTO_INDIVIDUAL_RACE::TSM_ERROR& msg) { ForceErrorMsg(msg.Error); }

// The requests change no state here. What comes of them is stored when the server's messages reach
// the handlers above.
void SendToBattlePeaksCreditValue() { Send(CM_ASK_CREDIT_VALUE); }
void SendToBattlePeaksGetInfo() { Send(CM_ASK_INDIVIDUAL_RACE); }
void SendToBattlePeaksJOIN_IRACE() { Send(CM_ASK_JOIN_IRACE); }
void SendToBattlePeaksJieShouYaoQing() { Send(CM_ACCEPT_IRF_INVITE); }
void SendToBattlePeaksJuJueYaoQing() { Send(CM_REFUSE_IRF_INVITE); }
void SendToBattlePeaksChuanAndSkill(std::uint32_t warship, std::uint32_t skillGroup) {
  Send(CM_SELECT_IRF_WARSHIP, {.WarshipId = warship, .SkillGroupId = skillGroup});
}
void SendToBattlePeaksChat(const std::string& text) {
  // The filter is applied before sending, so the server gets the text with its replacements
  // already made.
  Send(CM_IRM_TEAM_CHAT, {.Chat_Text = TextContentFilter::Instance().Replace(text)});
}
void SendToBattlePeaksVoice(const std::string& clip) { Send(CM_IRM_TEAM_VOICE, {.DataStream = clip}); }
void SendToBattlePeaksOpen() { Send(CM_OPEN_IR_UI); }
void SendToBattlePeaksClose() { Send(CM_CLOSE_IR_UI); }

// A handler takes effect through its row here; a new message needs both. SM_ERROR needs its
// namespace, as other protocols have one too.
const Handlers kBattlePeaks{
    {SM_CREDIT_VALUE, OnReceiveBattlePeaks_CREDIT_VALUE},
    {SM_INDIVIDUAL_RACE, OnReceiveBattlePeaks_INDIVIDUAL_RACE},
    {SM_UPDATE_RACE_STATUS, OnReceiveBattlePeaks_UPDATE_RACE_STATUS},
    {SM_UPDATE_PLAYER_STATUS, OnReceiveBattlePeaks_UPDATE_PLAYER_STATUS},
    {SM_IR_FIGHT_INVITE, OnReceiveBattlePeaks_IR_FIGHT_INVITE},
    {SM_IR_MATCH_TEAM_INFO, OnReceiveBattlePeaks_IR_MATCH_TEAM_INFO},
    {SM_ADD_IRM_TEAM_MEMBER, OnReceiveBattlePeaks_ADD_IRM_TEAM_MEMBER},
    {SM_UPDATE_IRM_TEAM_STATUS, OnReceiveBattlePeaks_UPDATE_IRM_TEAM_STATUS},
    {SM_REMOVE_IR_MATCH_TEAM, OnReceiveBattlePeaks_REMOVE_IR_MATCH_TEAM},
    {SM_UPDATE_IRF_WARSHIP, OnReceiveBattlePeaks_UPDATE_IRF_WARSHIP},
    {SM_IRM_TEAM_CHAT, OnReceiveBattlePeaks_IRM_TEAM_CHAT},
    {SM_IRM_TEAM_VOICE, OnReceiveBattlePeaks_IRM_TEAM_VOICE},
    {SM_UPDATE_RANK_LIST, OnReceiveBattlePeaks_UPDATE_RANK_LIST},
    {SM_ADD_RACE_RANK_NODE, OnReceiveBattlePeaks_ADD_RACE_RANK_NODE},
    {SM_ADD_LOG, OnReceiveBattlePeaks_ADD_LOG},
    {SM_LOG_LIST, OnReceiveBattlePeaks_LOG_LIST},
    {SM_OPEN_INDIVIDUAL_RACE, OnReceiveBattlePeaks_OPEN_INDIVIDUAL_RACE},
    {PROTO_INDIVIDUAL_RACE::SM_ERROR, OnReceiveBattlePeaks_ERROR},
};
}
