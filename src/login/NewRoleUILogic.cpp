// The making of a role.
#include "login/NewRoleUILogic.h"

#include "core/lookups/global_variables.h"
#include "core/stages/run_flags.h"
#include "core/text/role_names.h"
#include "data/global/player/lobby_state.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/tween.h"
#include "handlers/role_choice.h"
#include "settings/ui_sound_player.h"
#include "ui/common/toasts.h"
#include "ui/common/waiting.h"

// Leads a new player to a role in two steps: a text is typed out, then a form for the name takes
// its place. The update on each frame reveals the button between the two once the text is
// complete, and counts down the pause between two requests. When the role is made, the form stays,
// shaking under the stamp, with the waiting screen shown.
const TemplateOf<NewRoleUILogic> kTemplate{"NewRoleFrame"};

void NewRoleUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mStartUI.SetActive(true), mMain.SetActive(false), mChuoSystme.SetActive(false);
  mNextButton.SetActive(false);
  mStartDesc->Show(Localise("ID_NewRoleDesc"));
}
void NewRoleUILogic::OnUpdate() {
  Screen::OnUpdate();
  if (mStartUI.IsActive() && !mStartDesc->IsShowing()) mNextButton.SetActive(true);
  // It may run far below zero, as only a value above zero holds a request back.
  mWaitsForAnswer -= gClock.delta;
}

void NewRoleUILogic::OnClickNextButton() {
  mStartUI.SetActive(false), mMain.SetActive(true);
  // Gives the player a proposal to start with. One from the server comes later, through
  // OnReciveGetRoleName.
  OnClickRandomButton();
}
void NewRoleUILogic::OnClickRandomButton() {
  constexpr int kOwnNames = 65;   // of the rules' variables: 0: the server proposes them
  if (GameUtil::GetStdGlobalVariablesInt(kOwnNames) > 0) mInput->Set(CharacterData::RankRoleName());
  else SendToServerGetRoleName();
}
void NewRoleUILogic::OnSubmitInputValue() { mInput->Set(NameManager::Cut(mInput->Value())); }

void NewRoleUILogic::OnClickSure() {
  constexpr float kLongestWait = 5;
  const std::string name = mInput->Value();
  if (name.empty()) return ShowToast({.mDesc = Localise("ID_NameCanNotNull")}, true);
  if (NameManager::GetStringLength(name, false) > NameManager::GetNameLengthLimit)
    return ShowToast({.mDesc = Format(Localise("ID_Name_MaxLength"), NameManager::GetNameLengthLimit)}, true);
  if (mWaitsForAnswer > 0) return;
  // Only time clears this, so after a refusal the button works again within five seconds. A name
  // that fails the checks above costs no wait.
  mWaitsForAnswer = kLongestWait;
  SendToServerCreateRole(name, 0);
}

// The letter is stamped. The lobby closes it once its data are there.
void NewRoleUILogic::ReceivedNewRoleInfo() {
  gRunFlags.ShowAutoUI = true;
  Datas<LobbyState>().ReceiveCreateRoleSucces = true;
  UISoundPlayer::PlayUISound(7);
  // Comes before the waiting screen is shown; whoever ends the wait has to allow hiding again
  // first.
  IsCanHideWaitingUI(false);
  ShowWaitingUI();
  mChuoSystme.SetActive(true);
  TweenPosition::Begin(*mMain, 0.05f, {6, 0, 0}).style = Tweener::Style::PingPong;
}
