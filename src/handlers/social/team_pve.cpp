// Before a team sails each member is asked, and only for so long.
#include "handlers/social/team_pve.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/player/player.h"
#include "data/global/social/social_team.h"
#include "engine/lang/localise.h"
#include "engine/widgets/touch_count.h"
#include "handlers/social/social_team.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVE.h"
#include "net/codec/handlers.h"
using namespace PROTO_GLOBAL_PVE;
using namespace PROTO_SOCIAL_TEAM_PVE;

// Holds the player's side of team battles against the computer: server messages are written to
// Datas<SocialTeam>(), and listeners are then told to read it again. The question before a battle
// has its own state in Call: OnReceiveBattleConfirm sets the team and opens the dialog, Answer
// clears it and replies, and a cancellation clears it without a reply. The functions that send
// only ask; what comes of it arrives through the handlers listed in kTeamPve.
inline namespace NetDataReceiver_Depot {
namespace {
// Shared through Datas<Call>(), because the dialog's actions and IsAwaited take no arguments and
// must find the open question by themselves.
struct Call : Facet {
  std::string team;   // that awaits his answer; empty: none does
};
}
// SocialTeamInfo is null while the player has no team; the empty text returned then is also what
// Call uses for no question.
static std::string OwnTeam() {
  const auto& info = Datas<SocialTeam>().SocialTeamInfo;
  return info ? ToText(info->Team->TeamID) : "";
}
// Both halves are needed: without a team OwnTeam() is empty too and would equal an empty call. The
// comparison also drops a question from a former team: asked for team 7 but now in team 9, the
// player isn't awaited.
static bool IsAwaited() { return !Datas<Call>().team.empty() && Datas<Call>().team == OwnTeam(); }
// The reply is a template argument, so that Answer<true> and Answer<false> are functions without
// parameters, fit to be the actions of the two buttons.
template <bool isReady>
static void Answer() {
  Datas<Call>().team.clear();
  gWasUnread = gWasUnchosen = false;   // this was the question
  // The team may be gone by the time a button is pressed; then nothing is sent.
  if (Datas<SocialTeam>().SocialTeamInfo) Send(CSM_TEAMPVE_BATTLECONFIRM, {.isready = isReady});
}
static void OnReceiveBattleConfirm(const TSCM_TEAMPVE_BATTLECONFIRM&) {
  constexpr int kPatience = 30, kCall = 106;   // seconds; of StdUiSound
  SocialTeam& team = Datas<SocialTeam>();
  // Emptied before the captain's early return, so that his table too starts the round without the
  // answers of the last one.
  team.SocialPVETeamCofirmDic = {};
  if (team.SocialTeamIsCaptain(Datas<Player>().RoleId())) return ShowToast(Localise("ID_CaptainBattleConfirmTips"));
  UISoundPlayer::PlayUISound(kCall);
  // A repeated request for the same team plays the sound again but opens no second dialog.
  if (IsAwaited()) return;
  // Must come before the dialog is shown: IsAwaited is handed over with it and would be false
  // while the call is still empty.
  Datas<Call>().team = OwnTeam();
  ShowUntilAnswered(DialogData(Localise("ID_SocialTeamPVEBattleConfirmDesc"), Localise("ID_OK"), Answer<true>,
                               Localise("ID_Cancel"), Answer<false>, "", 4, true, kPatience),
                    IsAwaited);
}
static void OnReceiveBattleConfirmInfo(const TSCM_TEAMPVE_BATTLECONFIRMINFO& msg) {
  SocialTeam& team = Datas<SocialTeam>();
  team.SocialPVETeamCofirmDic[ToText(msg.roleid)] = msg.isready;
  const auto member = team.GetSocialTeamMemberInfo(msg.roleid);
  // Only a refusal is announced, and only if the member is still found in the team; the table
  // above takes his answer in either case.
  if (!msg.isready && member) ShowToast(Localise("ID_TeamPveBattleConfirmCancel", ToText(member->Role->RoleName)));
  OnDelegateReceiveSocialTeamChange();
}
// With the team cleared IsAwaited() turns false, and no reply goes to the server.
static void OnReceiveBattleConfirmCancl() {   // whoever hasn't answered needn't any more
  Datas<SocialTeam>().SocialPVETeamCofirmDic = {};
  Datas<Call>().team.clear();
  OnDelegateReceiveSocialTeamChange();
}
static void OnReceiveSearchNum(const TSCM_TEAMPVE_SEARCH_NUM& msg) {
  Datas<SocialTeam>().SocialTeamPveSearchNum[msg.InstanceStdID] = msg;
  OnDelegateReceiveSocialTeamPVESearchNum();
}
static void OnReceiveTeamError(const TSCM_TEAMPVE_ERROR& msg) { ShowErrorMsg(msg.Error); }

// Replaces both tables whole, so an instance or group that the message leaves out is gone
// afterwards. The two handlers below change single entries.
static void OnReceiveGlobalPveInfo(const TSM_PVE_INFO& msg) {
  SocialTeam& datas = Datas<SocialTeam>();
  datas.SocialPveInfoDic = {};
  datas.SocialPveChallent = {};
  for (const auto& instance : msg.instance_list) datas.SocialPveInfoDic[instance->InstanceStdID] = instance;
  for (const auto& count : msg.challenge_count) datas.SocialPveChallent[count->group] = count;
  OnDelegateReceiveGlobalPveInfo();
}
static void OnReceiveUpdateChallenge(const TSM_UPDATE_CHALLENGE& msg) {
  Datas<SocialTeam>().SocialPveChallent[msg.challenge_count->group] = msg.challenge_count;
  OnDelegateReceiveGlobalPveInfo();
}
// An unknown instance isn't added, but the notification is raised all the same.
static void OnReceiveUpdatePveStatus(const TSM_UPDATE_PVE_STATUS& msg) {   // of those that the list had
  if (auto* known = Datas<SocialTeam>().SocialPveInfoDic.TryGet(msg.instance_list->InstanceStdID))
    *known = msg.instance_list;
  OnDelegateReceiveGlobalPveInfo();
}
static void OnReceivePveError(const TSM_PVE_ERROR& msg) { ShowErrorMsg(msg.errorid); }
static void IgnoreAnswer() {}   // other messages tell what came of it

void SendToServerSocialTeamPVECreate(std::uint32_t instance) { Send(CSM_TEAMPVE_CREATE, {.InstanceStdID = instance}); }
void SendToServerSocialTeamPVESearchNum(std::uint32_t instance) {
  Send(CSM_TEAMPVE_SEARCH_NUM, {.instancestdid = instance});
}
void SendToServerSocialTeamPveSearchTeam(std::uint32_t ship, std::uint32_t instance, std::uint32_t replaceShipType) {
  Send(CSM_TEAMPVE_SEARCH_TEAM, {.WarshipStdID = ship, .InstanceStdID = instance, .ReplaceShipType = replaceShipType});
}
void SendToServerSocialTeamPVEBattleEnter(std::uint32_t instance) {
  Send(CSM_TEAMPVE_BATTLEENTER, {.InstanceStdID = instance});
}
void SendToServerGlobalPveChallenge(std::uint32_t group) { Send(CM_ASK_BUY_CHALLENGE, {.group = group}); }

const Handlers kTeamPve{{SCM_TEAMPVE_SEARCH_NUM, OnReceiveSearchNum},
                        {SCM_TEAMPVE_BATTLECONFIRM, OnReceiveBattleConfirm},
                        {SCM_TEAMPVE_BATTLECONFIRMINFO, OnReceiveBattleConfirmInfo},
                        {SCM_TEAMPVE_BATTLECONFIRMCANCL, OnReceiveBattleConfirmCancl},
                        {SCM_TEAMPVE_SEARCH_TEAM, IgnoreAnswer},
                        {SCM_TEAMPVE_ERROR, OnReceiveTeamError},
                        {SM_PVE_INFO, OnReceiveGlobalPveInfo},
                        {SM_UPDATE_CHALLENGE, OnReceiveUpdateChallenge},
                        {SM_UPDATE_PVE_STATUS, OnReceiveUpdatePveStatus},
                        {SM_UPDATE_JOIN_PVE, IgnoreAnswer},
                        {SM_PVE_ERROR, OnReceivePveError}};
}
