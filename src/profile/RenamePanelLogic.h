// The player gives himself another name, for a price.
#pragma once
#include "handlers/player/role.h"
#include "ui/framework/screen.h"

// A small panel over the page it was opened from, which stays visible. Its buttons lead to the
// private handlers, while two WhileShown members bring in the server's answers: a proposed name
// for the input field, and the news that the renaming went through. The cost is shown either with
// the item's texture or with the currency sprite, never both.
class RenamePanelLogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void LoadResource() override;
  void ReloadDatas() override;   // the price

 private:
  void OnClickRandomButton();
  void OnClickmOkButton();
  void OnSubmitInputValue();
  void OnReciveGetRoleName(const std::string& name);
  void UpdateRoleReult();

  Child<InputField> mUserNameInput{this, "UserNameInput"};
  // Compared with the field when a proposal arrives; if the two differ, the proposal is dropped.
  std::string mBeforeProposal;   // what stood there when a name was asked for
  Click mRandomButton{this, "RandomButton", &RenamePanelLogic::OnClickRandomButton, "ID_Random"};
  Click mOkButton{this, "OkButton", &RenamePanelLogic::OnClickmOkButton, "ID_OK"};
  Click mRenameCloseButton{this, "RenameCloseButton", &RenamePanelLogic::Close};
  Child<Label> mRenameHint1{this, "RenameHint1"}, mRenameHint2{this, "RenameHint2", "ID_UserInfo_RenameHint_2"};
  Child<Label> mDiamondNum{this, "DiamondNum"};
  Child<Texture> mRenameItemTexture{this, "RenameItemTexture"};
  Child<Sprite> mDiamondSprite{this, "DiamondSprite"};
  WhileShown mProposals{this, &RenamePanelLogic::OnReciveGetRoleName, OnReceiveGetRoleName};
  WhileShown mRenamed{this, &RenamePanelLogic::UpdateRoleReult, OnReceiveUpdateRoleReult};
};
