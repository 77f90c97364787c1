// Greets a player who has no role on this server yet, and asks for its name. It stays until the lobby is there.
#pragma once
#include "engine/scene/routine.h"
#include "engine/widgets/effect_picture.h"
#include "engine/world/audio_source.h"
#include "handlers/player/role.h"
#include "handlers/player/role_choice.h"
#include "ui/framework/screen.h"

class NewRoleUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override;   // back to the title, as long as no role is being made

 private:
  Routine TellStory();   // letter by letter
  Routine Stamp();       // the seal falls on the letter, which shakes
  void OnClickNextButton();
  void OnClickRandomButton();
  void OnClickSure();
  void OnReciveGetRoleName(const std::string& name);
  void Propose(const std::string& name);
  void OnTouchName();
  void ReceivedNewRoleInfo();
  void Refused() { mAskedAt = kLongAgo; }

  Node mStartUI{this, "Start"}, mMain{this, "Main"};
  Child<Label> mStartDesc{this, "Description"};
  Child<SkeletalFigure> mGuide{this, "GuideGirlTexture"};
  Node mLetter{this, "MainBg"}, mChuo{this, "Chuo"};
  Click mReturnButton{this, "ReturnButton", &NewRoleUILogic::OnClose};
  Click mNextButton{this, "NextButton", &NewRoleUILogic::OnClickNextButton, "ID_Continue"};
  Child<InputField> mInput{this, "UserNameInput"};
  std::string mBeforeProposal;   // what stood there when a name was asked for
  Node mPadTip{this, "PadTip"};
  Click mNameTouch{this, "UserNameInput", &NewRoleUILogic::OnTouchName};
  bool mIsProposed = false;   // nobody has touched the name yet
  Click mRankdomButton{this, "RandomButton", &NewRoleUILogic::OnClickRandomButton, "ID_RandomSix"};
  Click mOkButton{this, "OKButton", &NewRoleUILogic::OnClickSure, "ID_OKSix"};
  WhileShown mNames{this, &NewRoleUILogic::OnReciveGetRoleName, OnReceiveGetRoleName};
  Weak<AudioSource> mAudioSource;
  static constexpr double kLongAgo = -100;
  double mAskedAt = kLongAgo;   // by the clock: a second request waits for the answer to the first
  WhileShown mRefusals{this, &NewRoleUILogic::Refused, OnReceiveRoleRefused};
  WhileShown mRole{this, &NewRoleUILogic::ReceivedNewRoleInfo, OnDelegateReceiveNewRole};
};
