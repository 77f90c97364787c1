// The first minute of a new player: a letter greets him, and he signs it with his name.
#pragma once
#include "engine/world/particle_effect.h"
#include "handlers/role.h"
#include "ui/common/widgets/small_widgets.h"
#include "ui/framework/screen.h"

class NewRoleUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnClose() override {}   // there is no way back without a role
  void ShowUI(const Any& Param = nullptr) override;
  void OnUpdate() override;

 private:
  void OnClickNextButton();
  void OnClickRandomButton();
  void OnReciveGetRoleName(const std::string& name) { mInput->Set(name); }
  void OnSubmitInputValue();
  void OnClickSure();
  void ReceivedNewRoleInfo();

  Node mStartUI{this, "Start"}, mMain{this, "Main"}, mChuoSystme{this, "Stamp"};
  Child<TypewriterEffectEx> mStartDesc{this, "Start/Description"};
  Click mNextButton{this, "Start/NextButton", &NewRoleUILogic::OnClickNextButton, "ID_Continue"};
  Child<InputField> mInput{this, "UserNameInput"};
  Click mRankdomButton{this, "RandomButton", &NewRoleUILogic::OnClickRandomButton, "ID_RandomSix"};
  Click mOkButton{this, "OKButton", &NewRoleUILogic::OnClickSure, "ID_OKSix"};
  WhileShown mRole{this, &NewRoleUILogic::ReceivedNewRoleInfo, OnDelegateReceiveNewRole};
  WhileShown mName{this, &NewRoleUILogic::OnReciveGetRoleName, OnReceiveGetRoleName};
  float mWaitsForAnswer = 0;   // seconds; until then no second role is asked for
};
