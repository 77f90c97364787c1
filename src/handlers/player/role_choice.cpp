// Leads from the account to one of its roles.
#include "handlers/player/role_choice.h"

#include "core/doors/login.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/stages/depot_stage.h"
#include "core/stages/run_flags.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/server_settings.h"
#include "handlers/send_and_wait.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ROLE.h"
#include "net/codec/handlers.h"
using namespace PROTO_ROLE;

// Brings the player from his account to a role. The server either says that there is none, which
// opens the making of one, or sends the list, from which one is chosen. The chosen id in
// Datas<LobbyState>().SelectRoleId outlives a lost connection, so a repeated list is answered
// without asking the player. Failures go through Refuse, which shows the error and then tells the
// listeners.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleReceiveNoRole() {
  if (Datas<LobbyState>().EnterXinshouScene) {   // he is at it already
    gRunFlags.ShowAutoUI = true;
    return;
  }
  // Both flags are set before the page opens; the first makes a repeated message take the short
  // way above.
  Datas<LobbyState>().EnterXinshouScene = Datas<LobbyFlags>().NewRole = true;
  ShowCreateActorUI();
}

// After a reconnection the server asks again: the player stays who he is.
static void OnReceiveHandleRoleList(const TSM_ROLE_LIST& msg) {
  const std::string& chosen = Datas<LobbyState>().SelectRoleId;
  if (!chosen.empty()) return SendToServerSelectRole(chosen, false);
  // With nobody chosen but the lobby already up, the list is ignored and no selection opens over
  // it.
  if (DepotStage::DepotReady) return;
  // The page is opened first, so that it can be there when the list is handed out.
  OpenRoleSelection();
  OnDelegateReceiveRoleList(msg);
}

static void OnReceiveHandleRoleSuccess() { Datas<LobbyState>().ReceiveroleSucces = true; }
static void Refuse(std::uint32_t error) {
  ForceErrorMsg(error);
  OnReceiveRoleRefused();
}
static void OnReceiveHandleRoleFail() {
  // Otherwise the next role list would ask for the same lost role again.
  Datas<LobbyState>().SelectRoleId.clear();
  // A selection with hide had forbidden hiding, so this has to be allowed again before the next
  // call can work.
  IsCanHideWaitingUI(true);
  HideWaitingUI();
  Refuse(PROTO_ERROR::eError_RoleSummary_NotFind);
}

static void OnReceiveHandleRoleResult(const TSM_CREATE_ROLE& msg) { Refuse(msg.Error); }
static void OnReceiveHandleRoleSucceed(const TSM_CREATE_ROLE_SUCCEED&) {}   // the role itself follows
static void OnReceiveHandleRoleError(const TSM_ROLE_ERROR& msg) { Refuse(msg.error); }
static void OnReceiveHandleDeleteRole(const TSM_DELETE_ROLE& msg) { OnDelegateReceiveDeleteRole(msg); }

void SendToServerCreateRole(const std::string& name, std::uint32_t headIcon) {
  Send(CM_CREATE_ROLE, {.RoleName = name, .HeadIcon = headIcon});
}
void SendToServerSelectRole(const std::string& role, bool hide) {
  // Forbidden before sending, so that no quick answer takes the waiting screen away before the
  // lobby is there.
  if (hide) IsCanHideWaitingUI(false);
  SendAndWait(CM_SELECT_ROLE, {.RoleID = role});
}
void SendToServerDeleteRole(const std::string& role) { SendAndWait(CM_DELETE_ROLE, {.RoleID = role}); }

// SM_SELECT_ROLE_LOST goes without HideWaiting, because its handler first has to lift the ban on
// hiding and then hides the screen itself.
const Handlers kRoleChoice{
    {SM_NO_ROLE, OnReceiveHandleReceiveNoRole, HideWaiting},
    {SM_ROLE_LIST, OnReceiveHandleRoleList},
    {SM_SELECT_ROLE_SUCCESS, OnReceiveHandleRoleSuccess},
    {SM_SELECT_ROLE_LOST, OnReceiveHandleRoleFail},
    {SM_CREATE_ROLE, OnReceiveHandleRoleResult},
    {SM_CREATE_ROLE_SUCCEED, OnReceiveHandleRoleSucceed},
    {SM_ROLE_ERROR, OnReceiveHandleRoleError, HideWaiting},
    {SM_DELETE_ROLE, OnReceiveHandleDeleteRole, HideWaiting},
};
}
