// Keeps who belongs to the guild, and who wants to.
#include <ranges>

#include "core/doors/territorial_war.h"
#include "core/doors/toasts.h"
#include "core/lookups/ship_names.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/server_time.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/global/social/social_team.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/guild/guild.h"
#include "handlers/guild/guild_boss.h"
#include "handlers/guild/guild_cup.h"
#include "handlers/player/lobby_entry.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "net/codec/handlers.h"
using namespace PROTO_CLIENT_FLEET;

// Applies the guild's messages to Datas<Guild>() and tells the screens which parts to redraw
// through one notification, DelegateOnReceiveGuildRefreshUI. TSM_FLEET_INFO brings the guild
// whole, and the member messages then edit it; one that finds no guild or no such member is
// dropped. Applications are a list apart, merged and sorted as they come. Leaving the guild also
// clears what hangs on it: the cup, PVE, the boss and the chat. The error handler serves for
// refusals and for some successes.
inline namespace NetDataReceiver_Depot {
static void Refresh(std::initializer_list<ERefreshUI> parts) {
  // Parts are told in the order given, with an empty second argument. OnReceiveGuildRemoveMember
  // calls the delegate directly because it has a place to pass there.
  for (const ERefreshUI part : parts) DelegateOnReceiveGuildRefreshUI(part, {});
}

// Applications that another officer answered while the line was lost are in no message.
static void ForgetOldApplications() {
  // Static, so that OnReceiveGuildInfo and OnReceiveGuildApplyInfo share one memory of what has
  // begun, whichever of them comes first.
  static NewData newData;
  // The exchange empties the list and hands back the old one, so screens are refreshed only if
  // something was really forgotten. While HasBegun is false, the list isn't touched.
  if (newData.HasBegun() && !std::exchange(Datas<Guild>().GuildApply, {}).empty())
    Refresh({ERefreshUI::R_Approval_ID, ERefreshUI::R_RedPoint_ID});
}

static void OnReceiveGuildInfo(const TSM_FLEET_INFO& msg) {
  ForgetOldApplications();
  Datas<Guild>().GuildInfo = msg;
  // A rank of 0 means no place: rank 0 is stored as EResult_NotJoinRank, rank 3 as EResult_Sucess.
  // The season's entry below needs no such rule, as its status comes in the message.
  Datas<Guild>().AddGuildRank({.fleet_score_rank = msg.rank,
                               .score = msg.battle_score,
                               .type = RankType_Score,
                               .result = msg.rank == 0 ? EResult_NotJoinRank : EResult_Sucess});
  Datas<Guild>().AddGuildRank({.fleet_score_rank = msg.cur_season_rank,
                               .score = msg.cur_season_score,
                               .type = RankType_CurSeason,
                               .result = msg.cur_season_status});
  Refresh({ERefreshUI::R_GuildInfo, ERefreshUI::R_Member_ID});
  // The boss's state is asked for anew with each guild info, so a repeated TSM_FLEET_INFO repeats
  // both requests.
  Send(PROTO_FLEET_BOSS::CM_BOSS_INFO);
  Send(PROTO_FLEET_BOSS::CM_BOSS_UPDATE_HP);
}

// Applications: the best player first.
static bool IsBetter(const Ref<TApply>& one, const Ref<TApply>& other) {
  // A score of 500 at level 10 goes before 400 at level 60; at 500 each, the higher level goes
  // first. Equal pairs give false both ways, which a sort's comparison must do.
  return one->score != other->score ? one->score > other->score : one->level > other->level;
}
static void OnReceiveGuildApplyInfo(const TSM_APPLY_INFO& msg) {
  // Has to come before the merge, or it would throw away the applications this very message
  // brings. It is needed because the loop below only adds to the list: an old application that the
  // message doesn't name would stay.
  ForgetOldApplications();
  auto& all = Datas<Guild>().GuildApply;
  for (const auto& apply : msg.applyInfo) PutBy(all, apply, &TApply::roleid);
  Sort(all, IsBetter);
  Refresh({ERefreshUI::R_Approval_ID, ERefreshUI::R_RedPoint_ID});
}
static void OnReceiveGuildAddApply(const TSM_ADD_APPLY& msg) {
  auto& all = Datas<Guild>().GuildApply;
  PutBy(all, msg.applyInfo, &TApply::roleid);
  Sort(all, IsBetter);
  Refresh({ERefreshUI::R_Approval_ID, ERefreshUI::R_RedPoint_ID});
}
static void OnReceiveGuildDelApply(const TSM_DEL_APPLY& msg) {
  // An application that is no longer held, perhaps forgotten already, causes no redraw.
  if (!RemoveBy(Datas<Guild>().GuildApply, &TApply::roleid, msg.roleId)) return;
  Refresh({ERefreshUI::R_Approval_ID, ERefreshUI::R_RedPoint_ID});
}

// A team of players shows of which guild they are.
static void AskWhoHeIs(const Text& role) {
  // Asked for one who joins and for one who leaves, as both change the guild shown beside him. It
  // is enough that the player has a team; whether the other is in it isn't checked.
  const bool isOther = ToText(role) != Datas<Player>().RoleId();
  if (isOther && Datas<SocialTeam>().SocialTeamInfo) Send(PROTO_COMMON::CM_QUERY_ROLE_INFO_BAT, {.RoleID = {role}});
}
static void OnReceiveGuildAddMember(const TSM_ADD_MEMBER& msg) {
  if (!Datas<Guild>().GuildInfo) return;
  Datas<Guild>().GuildInsertMember(msg.member);
  AskWhoHeIs(msg.member->role_id);
  Refresh({ERefreshUI::R_Home_ID, ERefreshUI::R_Donate_ID, ERefreshUI::R_Member_ID});
}
static void OnReceiveGuildRemoveMember(const TSM_REMOVE_MEMBER& msg) {
  if (!Datas<Guild>().GuildInfo) return;
  // Comes before the search, so he is asked about even when the member list doesn't hold him.
  AskWhoHeIs(msg.roleid);
  auto& members = Datas<Guild>().GuildInfo->member;
  const auto found = std::ranges::find_if(members, [&](const auto& member) { return member->role_id == msg.roleid; });
  if (found == members.end()) return;
  // Taken before the erase, which invalidates `found`. It is the place he had in the list:
  // removing the third member tells 2, so the member list can drop that one row.
  const int place = int(found - members.begin());
  members.erase(found);
  Refresh({ERefreshUI::R_Home_ID, ERefreshUI::R_Donate_ID});
  DelegateOnReceiveGuildRefreshUI(ERefreshUI::R_Member_ID, place);
}

static void OnReceiveGuildQuit() {
  // The cup's listeners are told in here, while Datas<Guild>() still holds the guild. R_Quit goes
  // out last, when everything below has been cleared, so its listeners find no remains.
  ForgetCupTeam();
  Datas<ClanWarCup>().CwCupRank = nullptr;
  LeaveCupRoom();   // he may have listened there without being in the team
  Datas<Guild>().Leave();
  Datas<GuildPve>() = GuildPve();
  ForgetHunt();
  Datas<LobbyChat>().ForgetGuild();
  Refresh({ERefreshUI::R_Quit, ERefreshUI::R_RedPoint_ID});
}

static void OnReceiveGuildOnline(const TSM_ONLINE& msg) {
  const auto member = Datas<Guild>().GetGuildMember(msg.roleId);
  if (!member) return;
  member->is_online = msg.is_onlie;
  // The time of leaving is when this message is handled, by the server's clock. Coming online
  // leaves the old value as it is.
  if (!msg.is_onlie) member->last_login = std::uint32_t(CurServerTime());
  // The member goes in again after his fields have changed, so GuildInsertMember works with the
  // new values. OnReceiveGuildUpdateJob keeps the same order.
  Datas<Guild>().GuildInsertMember(member);
  Refresh({ERefreshUI::R_Member_ID});
}
static void OnReceiveGuildUpdateJob(const TSM_UPDATE_JOB& msg) {
  constexpr int kPromoted = 35;   // of StdUiSound
  const auto member = Datas<Guild>().GetGuildMember(msg.roleid);
  if (!member) return;
  member->job = msg.new_job;
  Datas<Guild>().GuildInsertMember(member);
  // Decided by the new job alone, and for any member of the guild, not just the player.
  if (msg.new_job != EFleetJob_Member) UISoundPlayer::PlayUISound(kPromoted);
  Refresh({ERefreshUI::R_Home_ID, ERefreshUI::R_Member_ID});
}
// This and the fight state are stored without a Refresh. Screens show them when they next read the
// member.
static void OnReceiveGuildUpdateContribute(const TSM_UPDATE_CONTRIBUTE& msg) {
  if (const auto member = Datas<Guild>().GetGuildMember(msg.mem_roleId)) member->contribute = msg.contribute;
}
static void OnReceiveGuildUpdateFightState(const TSM_UPDATE_FIGHT_STATE& msg) {
  if (const auto member = Datas<Guild>().GetGuildMember(msg.role_id)) member->isFighting = msg.isFighting;
}

// Errors whose texts have places for what the server adds.
struct DetailedError {
  std::uint32_t code;
  const char* text;
  // How many params the message must bring at least. It must be 1 or more, since Tell reads
  // param[0] once this check has passed, and Tell hands no more than two on to the text.
  std::size_t details;
  std::string (*nameOfFirst)(const std::string& detail) = nullptr;   // none: as it is
  bool hasOwnText = false;                                           // shown where the server adds nothing
};
static std::string CurrencyName(const std::string& type) { return Localise(type == "1" ? "ID_Diamond" : "ID_Gold"); }
static std::string ShipTypeName(const std::string& type) { return GameUtil::GetShipTypeName(ParseStrict(type)); }
// Searched from the top, and the first row with the code wins. nameOfFirst applies only to the
// first param; the second is shown as sent.
static constexpr DetailedError kDetailed[] = {
    {PROTO_ERROR::eError_Fleet_NotEnough_Money, "ID_Error_Guild_NotEnoughMoney", 2, CurrencyName},
    {PROTO_ERROR::eError_Fleet_In_Other_Fleet, "ID_Error_Guild_InOther", 1},
    {PROTO_ERROR::eError_Fleet_Target_NotExist, "ID_Error_Guild_TargetNotExist", 1},
    {PROTO_ERROR::eError_Fleet_ManyDaysLeaveTooMuch, "ID_Error_Guild_ManyDaysLeaveTooMuch", 2},
    {PROTO_ERROR::eError_Fleet_SameTeamIntervalLock, "ID_Error_Guild_SameTeamIntervalLock", 1},
    {PROTO_ERROR::eError_Fleet_Tar_Join_Sucess, "ID_Error_Guild_JoinSuccess", 1},
    {PROTO_ERROR::eError_Team_NotSelectShip, "ID_Error_Guild_MateHasNoShip", 1, nullptr, true},
    {PROTO_ERROR::eError_PVE_NotSelectWarship, "ID_Error_Guild_MateHasNoShip", 1, nullptr, true},
    {PROTO_ERROR::eError_Team_Somebody_NotReady, "ID_Error_Guild_MateNotReady", 1, nullptr, true},
    {PROTO_ERROR::eError_PVE_WarshipType_TooMuch, "ID_eError_PVE_WarshipType_TooMuch", 2, ShipTypeName},
    {PROTO_ERROR::eError_PVE_WarshipType_TooLack, "ID_eError_PVE_WarshipType_TooLack", 2, ShipTypeName},
};
static void Tell(const DetailedError& error, const PROTO_CLIENT_FLEET::TSM_ERROR& msg) {
  // With a single param, eError_Fleet_NotEnough_Money, which needs 2, shows nothing, while
  // eError_Team_NotSelectShip without any falls back to the plain text of its code.
  if (msg.param.size() < error.details) {
    if (error.hasOwnText) ForceErrorMsg(msg.error_code);
    return;
  }
  // For eError_Fleet_NotEnough_Money with the params "1" and "50", `first` becomes the text of
  // ID_Diamond and `second` stays "50". With one param, `second` is empty.
  const std::string first = error.nameOfFirst ? error.nameOfFirst(msg.param[0]) : msg.param[0].Get();
  const std::string second = msg.param.size() > 1 ? msg.param[1].Get() : "";
  ForceToast({.mDesc = Localise(error.text, first, second)});
}

// Some of these are good news.
static void OnReceiveGuildError(const PROTO_CLIENT_FLEET::TSM_ERROR& msg) {
  constexpr int kFounded = 25, kDonated = 32;   // of StdUiSound
  // A code from the table ends here: neither the plain message nor OnReceiveGuildRefusal below
  // follows it.
  for (const DetailedError& error : kDetailed)
    if (error.code == msg.error_code) return Tell(error, msg);
  // The successes don't return. They go on to ForceErrorMsg and OnReceiveGuildRefusal like the
  // failures, so the latter must expect such codes too.
  if (msg.error_code == PROTO_ERROR::eError_Fleet_Donate_Success) {
    // Set before the refresh, so that whoever redraws the red point reads the new value.
    Datas<Guild>().IsGuildHasDonate = true;
    UISoundPlayer::PlayUISound(kDonated);
    Refresh({ERefreshUI::R_RedPoint_ID});
  }
  if (msg.error_code == PROTO_ERROR::eError_Fleet_Create_Success) UISoundPlayer::PlayUISound(kFounded);
  if (msg.error_code == PROTO_ERROR::eError_Fleet_Disband_Success) Refresh({ERefreshUI::R_Disband});
  ForceErrorMsg(msg.error_code);
  OnReceiveGuildRefusal(msg.error_code);
}

// HideWaiting on the error's row lets a refused request end its wait as an answered one does. The
// rows without it leave a wait in progress alone.
const Handlers kGuildMembers{
    {SM_FLEET_INFO, OnReceiveGuildInfo, HideWaiting},
    {SM_APPLY_INFO, OnReceiveGuildApplyInfo},
    {SM_ADD_APPLY, OnReceiveGuildAddApply, HideWaiting},
    {SM_DEL_APPLY, OnReceiveGuildDelApply},
    {SM_ADD_MEMBER, OnReceiveGuildAddMember, HideWaiting},
    {SM_REMOVE_MEMBER, OnReceiveGuildRemoveMember, HideWaiting},
    {SM_QUIT_FLEET, OnReceiveGuildQuit, HideWaiting},
    {SM_ONLINE, OnReceiveGuildOnline},
    {SM_UPDATE_JOB, OnReceiveGuildUpdateJob},
    {SM_UPDATE_CONTRIBUTE, OnReceiveGuildUpdateContribute},
    {SM_UPDATE_FIGHT_STATE, OnReceiveGuildUpdateFightState},
    {PROTO_CLIENT_FLEET::SM_ERROR, OnReceiveGuildError, HideWaiting},
};
}
