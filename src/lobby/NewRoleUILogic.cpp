// From the welcome to the first role.
#include "lobby/NewRoleUILogic.h"

#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/stages/run_flags.h"
#include "core/text/role_names.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/server_settings.h"
#include "engine/lang/letters.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/role_choice.h"
#include "ui/common/toasts.h"
#include "ui/common/waiting.h"
#include "ui/doors.h"
#include "ui/framework/ui_manager.h"

const TemplateOf<NewRoleUILogic> kTemplate{"NewRoleFrame"};

void ShowCreateActorUI() {
  Open<NewRoleUILogic>();
  GameManager::UIManager().CloseLoadingUI();
}

void NewRoleUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mStartUI.SetActive(true), mMain.SetActive(false);
  TellStory();
}

Routine NewRoleUILogic::TellStory() {
  mNextButton.SetActive(false);
  const std::string story = Localise("ID_NewRoleDesc");
  for (std::size_t end = 0; end < story.size();) {
    NextLetter(story, end);
    mStartDesc->text = story.substr(0, end);
    co_await Seconds(0.05f);
  }
  mNextButton.SetActive(true);
}

void NewRoleUILogic::OnClickNextButton() {
  mStartUI.SetActive(false), mMain.SetActive(true);
  OnClickRandomButton();
}
void NewRoleUILogic::OnClickRandomButton() {
  constexpr int kOwnNames = 65;   // of the rules' variables; 0: the server proposes them
  if (GameUtil::GetStdGlobalVariablesInt(kOwnNames) > 0) mInput->Set(CharacterData::RankRoleName());
  else SendToServerGetRoleName();
}
void NewRoleUILogic::OnReciveGetRoleName(const std::string& name) { mInput->Set(name); }

void NewRoleUILogic::OnClickSure() {
  const std::string name = mInput->Value();
  if (name.empty()) return ShowToast(Localise("ID_NameCanNotNull"));
  if (NameManager::GetStringLength(name, false) > NameManager::GetNameLengthLimit)
    return ShowToast(Format(Localise("ID_Name_MaxLength"), NameManager::GetNameLengthLimit));
  constexpr double kPatience = 5;   // seconds
  if (gClock.seconds - mAskedAt < kPatience) return;
  mAskedAt = gClock.seconds;
  SendToServerCreateRole(name, 0);
}

// The rest of the player's data follows; the lobby opens when all are there, and closes this screen.
void NewRoleUILogic::ReceivedNewRoleInfo() {
  gRunFlags.ShowAutoUI = Datas<LobbyState>().ReceiveCreateRoleSucces = true;
  IsCanHideWaitingUI(false);
  ShowWaitingUI();
}

void NewRoleUILogic::HideUI() {
  Screen::HideUI();
  Datas<LobbyState>().EnterXinshouScene = Datas<LobbyFlags>().NewRole = false;
}
