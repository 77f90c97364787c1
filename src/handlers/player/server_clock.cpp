// Small services of the lobby server: its clock, its bans for idling, and lines for the client's log.
#include "core/doors/dialogs.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "engine/lang.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_LOG.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "net/codec/handlers.h"

inline namespace NetDataReceiver_Depot {

static void OnReceiveHandleServerTime(const PROTO_COMMON::TSM_SERVER_TIME& msg) { SetServerTime(msg.ServerTime); }

// Each mode of battle may have its own words.
static std::string BanText(std::uint32_t battle) {
  const std::string key = Format("ID_HookMoreNotChallenge{0}", battle);
  return HasLocalText(key) ? key : "ID_eError_PVE_HookMoreNotChallenge";
}
static void OnReceiveHookTips(const PROTO_SOCIAL_TEAM::TSCM_TEAM_HOOK_TIPS& msg) {
  const std::int64_t seconds = std::int64_t(msg.HookInfo->ForbidTime) - CurServerTime();
  if (seconds < 0) return;
  ShowUntilRead({.text = Localise(BanText(msg.HookInfo->BattleType), seconds / 60 + 1)});
}

static void OnReciveTSCM_LOG(const PROTO_LOG::TSCM_LOG& msg) {
  const std::string time = ToText(LocalTime(msg.time), "yyyy/MM/dd HH:mm:ss");
  LogWarn(Net, "the server: [{0}  {1}]{2}", msg.log_lv, time, msg.log);
}

const Handlers kServerClock{
    {PROTO_COMMON::SM_SERVER_TIME, OnReceiveHandleServerTime},
    {PROTO_SOCIAL_TEAM::SCM_TEAM_HOOK_TIPS, OnReceiveHookTips},
    {PROTO_LOG::SCM_LOG, OnReciveTSCM_LOG},
};
}
