// From the welcome to the first role.
#include "lobby/NewRoleUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/login.h"
#include "core/doors/publisher.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/lookups/global_variables.h"
#include "core/sound/sound_player.h"
#include "core/sound/ui_sound_player.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "core/text/role_names.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/server_settings.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/letters.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "ui/framework/singletons.h"
#include "ui/framework/ui_manager.h"
#include "ui/gamepad/light.h"

// Leads a new player from the spoken welcome to the request for a role. The story appears letter
// by letter, then the next button opens the name field with a proposal in it, and OnClickSure
// checks the name and sends it. Once the role is there, the stamp falls and a waiting screen
// bridges the time to the lobby. The name steps share mBeforeProposal, which tells whether the
// field still holds what it held before.
const TemplateOf<NewRoleUILogic> kTemplate{"NewRoleFrame"};

void ShowCreateActorUI() {
  // Opened before the loading screen goes, so that there is no gap between the two.
  Open<NewRoleUILogic>();
  GameManager::UIManager().CloseLoadingUI();
}

void NewRoleUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  mStartUI.SetActive(true);
  mMain.SetActive(false);
  TellStory();
}

Routine NewRoleUILogic::TellStory() {
  mNextButton.SetActive(false);
  mAudioSource =
      SoundPlayer::PlayAudioSource(PathManager::GetSoundPath("xinshouyindao1"), {}, 1, 50, SoundType::BattleSound);
  mGuide->Play("speaks", true);
  const std::string story = Localise("ID_NewRoleDesc");
  // The position grows until the whole story is shown. An empty story skips the loop, and the
  // button comes at once.
  for (std::size_t end = 0; end < story.size();) {
    if (FingersDown().empty())
      NextLetter(story, end);
    else
      end = story.size();   // a touch writes the rest
    mStartDesc->text = story.substr(0, end);
    co_await Seconds(0.05f);
  }
  mGuide->Play("smiles", true);
  mNextButton.SetActive(true);
}

void NewRoleUILogic::OnClickNextButton() {
  mStartUI.SetActive(false);
  mMain.SetActive(true);
  mPadTip.SetActive(gHand == Hand::Pad);
  mInput->SetSelected(true);   // whoever has a keyboard just types
  OnClickRandomButton();
}
void NewRoleUILogic::OnClickRandomButton() {
  mIsProposed = true;
  // Noted before the request, because the player may type while the answer is on its way.
  mBeforeProposal = mInput->Value();
  if (GameUtil::GetStdGlobalVariablesInt(Variable::NamesAreMadeHere) > 0)
    Propose(CharacterData::RankRoleName());
  else
    SendToServerGetRoleName();
}
void NewRoleUILogic::OnReciveGetRoleName(const std::string& name) {
  if (mInput->Value() == mBeforeProposal) Propose(name);   // else he has written one himself meanwhile
}

// Whoever wants another name writes over the proposed one.
void NewRoleUILogic::Propose(const std::string& name) {
  mInput->Set(name);
  // Read back from the field and not taken from the argument, so that later comparisons hold even
  // if the field changes what it is given.
  mBeforeProposal = mInput->Value();
  if (mInput->IsSelected()) mInput->Select(0, int(name.size()));
}
void NewRoleUILogic::OnTouchName() {   // once: then he may change a letter of it
  // The exchange comes first and clears the flag even if the text has changed since, so only the
  // first touch after a proposal can select it all.
  const bool isProposed = std::exchange(mIsProposed, false) && mInput->Value() == mBeforeProposal;
  if (isProposed) mInput->Select(0, int(mInput->Value().size()));
}

static void Tell(const std::string& text) { ForceToast({.mDesc = text}); }   // the lobby isn't there yet
static bool IsPatient(double since) {
  constexpr double kPatience = 5;   // seconds for the answer
  // Asked at 100, the answer is awaited until just before 105, and from then on a new try is
  // allowed.
  return gClock.seconds - since < kPatience;
}

void NewRoleUILogic::OnClickSure() {
  const std::string name = mInput->Value();
  if (name.empty()) return Tell(Localise("ID_NameCanNotNull"));
  if (NameManager::GetStringLength(name, false) > NameManager::GetNameLengthLimit)
    return Tell(Localise("ID_Name_MaxLength", NameManager::GetNameLengthLimit));
  if (!NameManager::IsLegible(name)) return Tell(Localise("eError_NameInvalid"));
  if (IsPatient(mAskedAt)) return;
  // Noted only after the checks, so a refused name doesn't make the player wait.
  mAskedAt = gClock.seconds;
  SendToServerCreateRole(name, 0);
}

// The rest of the player's data follows; the lobby opens when all are there, and closes this screen.
void NewRoleUILogic::ReceivedNewRoleInfo() {
  Publisher::TrackStep("set name");
  Publisher::TrackStep("set role");
  Stamp();
  gRunFlags.ShowAutoUI = Datas<LobbyState>().ReceiveCreateRoleSucces = true;
  IsCanHideWaitingUI(false);
  ShowWaitingUI();
}

Routine NewRoleUILogic::Stamp() {
  constexpr int kStamp = 7;   // of StdUiSound
  constexpr int kShakes = 9;
  UISoundPlayer::PlayUISound(kStamp);
  mChuo.SetActive(true);
  mChuo->scale = glm::vec3(2.4f);
  TweenScale::Begin(*mChuo, 0.12f, glm::vec3(1));
  // A little shorter than the 0.12 of the shrinking, so the letter begins to shake just as the
  // stamp lands.
  co_await Seconds(0.1f);
  const glm::vec3 place = mLetter->position;
  for (int i = 0; i < kShakes; ++i) {
    // Each shift starts from the stored place, so they don't add up. The first four are (-5, 3),
    // (5, -3), (-5, -3) and (5, 3).
    mLetter->position = place + glm::vec3(i % 2 ? 5 : -5, i % 3 ? -3 : 3, 0);
    co_await Seconds(0.033f);
  }
  mLetter->position = place;
}

void NewRoleUILogic::OnClose() {
  // While an answer may still come, closing does nothing, or the role could arrive after the
  // player has gone back to the login.
  if (!IsPatient(mAskedAt)) StageManagerSubsystem::EnterLoginStage();
}

void NewRoleUILogic::HideUI() {
  // The voice may still be speaking if the screen goes early.
  if (mAudioSource) mAudioSource->Stop();
  Screen::HideUI();
  Datas<LobbyState>().EnterXinshouScene = Datas<LobbyFlags>().NewRole = false;
}
