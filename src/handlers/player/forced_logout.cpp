// Ends the sessions for good, and leads back to the login.
#include "handlers/player/forced_logout.h"

#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/handlers.h"
#include "net/session/net_data_processor.h"
using namespace PROTO_ROLE;

// Shows the player why he must leave and takes him to the login stage when he answers. SendAway
// forbids reconnecting, keeps the reason in gRunFlags.DepotLoginError, ends the three sessions,
// and shows the notice at once only in the stages that IsToldHere lists. As the reason stays in
// gRunFlags, TellWhySentAway can show it after a change of stage. The server's handlers supply the
// reasons.
void LeadToLogin(const std::string& why) {
  DialogData data(why, Localise("ID_OK"), StageManagerSubsystem::EnterLoginStage);
  data.mCanBackOneByOne = false;
  data.ResponseAtOnce = true;
  ShowDialog(data);
}

static bool IsToldHere() {
  const StageType stage = GameManager::StageManager().GetCurStageType();
  // In any other stage SendAway shows nothing, and the kept reason waits for TellWhySentAway.
  return stage == StageType_Login || stage == StageType_Depot || stage == StageType_Arena || stage == StageType_SLG;
}

void SendAway(const std::string& reason) {
  gRunFlags.AutoConnect = false;   // before the sessions end: none is made again
  gRunFlags.DepotLoginError = reason;
  for (const ServerType server : {CON_Poker, CON_Arena, CON_Depot})
    NetDataProcessor::DisConnect(server, gRunFlags.DepotLoginError);
  if (IsToldHere()) LeadToLogin(gRunFlags.DepotLoginError);
}
void TellWhySentAway() {
  // Taken out as it is read, so a second call finds an empty text and shows nothing.
  const std::string reason = std::exchange(gRunFlags.DepotLoginError, "");
  if (!reason.empty()) LeadToLogin(reason);
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleKickOut() { SendAway(Localise("ID_Login_KickOut_Error")); }
static void OnReceiveHandleReloginOther(const PROTO_ROOM_MAIN::TSM_ERROR& msg) {
  // Other error codes in this message have no effect here.
  if (msg.error == PROTO_ERROR::eError_Relogin) SendAway(Localise("ID_Login_Other_Error"));
}
static void OnReceiveHandleFreezeRole(const TSM_FREEZE_ROLE& msg) {
  const auto role = Datas<Player>().PlayerInfo;
  // With no role loaded, or with the id of another role, the sessions stay as they are.
  if (role && msg.RoleID == role->Id) SendAway(Localise("ID_Login_UnregisterRole_Error"));
}
static void OnReceiveHandleUnFreezeRole() { ShowDialog(DialogData(Localise("ID_Unfreeze_Role"), Localise("ID_OK"))); }

void SendToServerFreezeRole(const std::string& role) { SendAndWait(CM_FREEZE_ROLE, {.RoleID = role}); }

const Handlers kForcedLogout{
    {SM_KICKOUT, OnReceiveHandleKickOut},
    {PROTO_ROOM_MAIN::SM_ERROR, OnReceiveHandleReloginOther},
    {SM_FREEZE_ROLE, OnReceiveHandleFreezeRole},
    {SM_UNFREEZE_ROLE, OnReceiveHandleUnFreezeRole},
};
}
