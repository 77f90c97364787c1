// One request; its answer is told to the player.
#include "handlers/player/account_binding.h"

#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/stages/login_stage.h"
#include "core/stages/where.h"
#include "core/timers.h"
#include "core/versions.h"
#include "data/global/player/login_account.h"
#include "engine/lang/localise.h"
#include "engine/lang/written.h"
#include "engine/scene/clock.h"
#include "engine/scene/routine.h"
#include "messages/PROTO_SVRLIST.h"
#include "net/codec/handlers.h"
#include "net/session/net_data_processor.h"

inline namespace NetDataReceiver_Login {
using namespace PROTO_SVRLIST;

// Once the request is sent this is empty, by which GiveUp tells a server that hasn't answered from
// one that wasn't reached.
static std::string gWaiting;   // login data, until the server listens
static std::string gName;
static Callback gOnBound;
// Goes up with a new request and with an answer. A timer or routine that holds an older number
// knows by it that its time is over.
static int gAttempt = 0;

static void Leave() {
  gWaiting.clear();
  NetDataProcessor::DisConnect(CON_Login, "it doesn't answer");
  HideNetWorkOutageUI();
}
// A server that is slow links them all the same, and he still hears of it.
static Routine AwaitLateAnswer(int attempt) {
  constexpr double kMost = 60;   // seconds
  const double end = gClock.seconds + kMost;
  // After an answer, a new request or a return to the title, the connection is no longer this
  // attempt's to close.
  const auto isOver = [=] { return attempt != gAttempt || IsAtTitle(); };   // it connects anew
  // The 60 seconds start when GiveUp runs, so an answer is taken until about 70 seconds after the
  // request. A lost connection ends the wait early.
  co_await Until([=] { return isOver() || !NetDataProcessor::IsConnected(CON_Login) || gClock.seconds > end; });
  if (!isOver()) Leave();
}
static void GiveUp() {
  // Read before Leave empties gWaiting; afterwards he would be told that the outcome is unknown
  // though nothing was sent.
  const bool isAsked = gWaiting.empty();
  if (isAsked)
    AwaitLateAnswer(gAttempt);
  else
    Leave();
  HideWaitingUI();
  ShowDialog(DialogData(Localise(isAsked ? "ID_BindAccount_Unknown" : "ID_Time_Out"), Localise("ID_OK")));
}
void RegisteBindMsg(const std::string& loginData, Callback onBound, const std::string& name) {
  gWaiting = loginData;
  gOnBound = std::move(onBound);
  gName = name;
  ShowWaitingUI();
  constexpr float kPatience = 10;   // seconds
  // Set before connecting, so the 10 seconds include that. If attempt 2 starts while the timer of
  // attempt 1 runs, that one finds 1 against 2 and does nothing.
  GameManager::TimeManager().RegisteTime(kPatience, [attempt = ++gAttempt] {
    if (attempt == gAttempt) GiveUp();
  });
  LoginStage::ConnectLoginServer();
}

bool SendWaitingAccountBind() {
  const Ref<TSM_LOGIN2> account = Datas<Account>().SvrListLoginData;
  // Taken out and emptied in one step, so a second call finds nothing, returns false and can't
  // send the same request twice.
  const std::string loginData = std::exchange(gWaiting, "");
  if (loginData.empty() || !account) return false;
  List<Ref<PROTO_SVRLIST::TCltParam>> params;
  for (auto& [name, value] : SDKConnectorManager::GetCltParam())
    params.push_back(PROTO_SVRLIST::TCltParam{.name = name, .value = value});
  // logindata is what RegisteBindMsg was given; the bind_ fields come from the login kept in
  // Datas<Account>().
  Send(CM_ACCOUNT_BIND, {.logindata = loginData,
                         .apkname = SDKConnectorManager::GetPackageName(),
                         .version = SERVER_VERSION,
                         .deviceid = SDKConnectorManager::GetDeviceInfo(),
                         .clt_param = params,
                         .bind_userid = account->UserID,
                         .bind_channel = account->channel,
                         .bind_inside_token = account->inside_token,
                         .bind_sign = account->sign_userid});
  return true;
}

static std::string TextOf(const TSM_ACCOUNT_BIND& answer) {
  switch (answer.Error) {
    case EBindError_Sccess:
      return gName.empty() ? Localise("ID_BindAccount_Success")
                           : Localise("ID_BindAccount_SuccessAs", AsWritten(gName));
    case EBindError_Timeout: return Localise("ID_Time_Out");
    case EBindError_PasswdWrong: return Localise("ID_Password_Error");
    case EBindError_TokenInvalid: return Localise("ID_BindAccount_TokenInvalid");
    case EBindError_SignInvalid: return Localise("ID_BindAccount_SignInvalid");
    case EBindError_NewAccountNoEmpty: return Localise("ID_BindAccount_NoEmpty");
    // The server's own words are shown as they come; the other cases are localised here.
    case EBindError_ErrorMsg: return answer.error_message;
    default: return Localise("ID_BindAccount_BindError");
  }
}

static void OnReceiveHandleAccountBind(const TSM_ACCOUNT_BIND& msg) {
  NetDataProcessor::DisConnect(CON_Login, "the account is bound");
  // Without this the timer could still report a failure after the answer, and AwaitLateAnswer
  // could close a later connection.
  ++gAttempt;   // it has answered
  // Moved out before it is called, so it runs once at most, and a callback that starts another
  // request keeps the new one's gOnBound. After a failure it is dropped uncalled.
  const Callback onBound = std::exchange(gOnBound, {});
  if (msg.Error == EBindError_Sccess) {
    onBound();
    OnReceiveServerAccountBind();
  }
  ShowUntilRead({.text = TextOf(msg)});   // he may still read that nobody knows
}

const Handlers kBinding{{SM_ACCOUNT_BIND, OnReceiveHandleAccountBind, HideWaiting}};
}
