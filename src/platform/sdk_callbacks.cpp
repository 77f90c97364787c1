// What a platform's login service reports: "type|content". Minors and real names are the platform's affair; the game
// only passes on what follows from them.
#include "core/doors/dialogs.h"
#include "core/game_manager.h"
#include "core/stages/depot_stage.h"
#include "core/stages/stage_manager.h"
#include "data/global/player/login_account.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/routine.h"
#include "handlers/matches/reports.h"
#include "platform/platform_messages.h"

namespace {
// Turns a platform's report into a step of the game. ReceiveSDKCallback splits the text and picks
// a handler by these numbers, which must match what the platform sends. Logout, quitting, binding
// and a change of account act at once; a proved name and a minor's time limit start routines that
// wait for the lobby first.
enum SDKEventType {
  SDKLogout = 2,
  ShowUIGameQuit = 7,
  SDKBindAccount = 19,
  SDKInvialdSucess = 21,   // a real name was proved
  SDKChangeAccount = 23,
  SDKCpKickOff = 24,   // a minor has played for long enough
};
}   // namespace

static bool IsInLobby() {   // never in the middle of a battle
  return GameManager::StageManager().GetCurStageType() == StageType_Depot && DepotStage::DepotReady;
}
static Routine ShowInvialdLogin() {
  // Waits until both the stage and DepotReady agree, so a report that comes during a battle is
  // held until the player is back.
  co_await Until(IsInLobby);
  ShowDialog(DialogData(Localise("ID_Prevent_Addiction"), Localise("ID_OK"), StageManagerSubsystem::EnterLoginStage));
}
static Routine CheckCertification() {
  co_await Until(IsInLobby);
  SendServerCertification();
}

static void OnLogout() {
  // The server list goes in any case; the login stage is entered only from elsewhere, so a logout
  // there doesn't start it again.
  Datas<Account>().SvrListLoginData = nullptr;
  if (GameManager::StageManager().GetCurStageType() != StageType_Login) StageManagerSubsystem::EnterLoginStage();
}

static void OnBound(bool isBound) {
  if (isBound) GameManager::HandleMessage(MsgType_Logic, MsgCmd_SDKBindAccount);
  ShowDialog(DialogData(Localise(isBound ? "ID_BindAccount_Success" : "ID_BindAccount_BindError"), Localise("ID_OK")));
}

static void AskToQuit() {
  DialogData question(Localise("ID_Setting_QuitGameDefine"), Localise("ID_OK"), GameManager::QuiteGame, Localise("ID_Cancel"));
  question.mTitle = Localise("ID_Setting_QuitGame");
  ShowQuitConfirmDialog(question);
}

static void ReceiveSDKCallback(const std::string& text) {
  const std::size_t bar = text.find('|');
  int type = 0;
  // " 19 |1" is read as 19, while "19" without a bar is refused.
  if (bar == text.npos || !TryParse(std::string(Trim(std::string_view(text).substr(0, bar))), type))
    return LogWarn(App, "a platform's report without a type");
  // Only the first bar divides; later ones belong to the content.
  const std::string content = text.substr(bar + 1);
  // A number that has no case is passed over without a word.
  switch (type) {
    case SDKLogout: return OnLogout();
    case ShowUIGameQuit: return AskToQuit();
    case SDKBindAccount: return OnBound(ParseOrZero(content) == 1);
    case SDKInvialdSucess: return void(CheckCertification());
    case SDKChangeAccount: return StageManagerSubsystem::EnterLoginStage();
    case SDKCpKickOff: return void(ShowInvialdLogin());
  }
}
const PlatformReceiver kReceiver{"SDKCallbackReceiver", ReceiveSDKCallback};
