// A new name for the guild, for a card or money.
#pragma once
#include "guild/GuildDialog.h"

// Wires the rename dialog's input, cost display and buttons to named child nodes. Confirming only
// runs the submit path; the dialog closes itself when DelegateOnReceiveGuildChangeName fires while
// it is shown, so an unanswered request leaves it open.
class GuildRenameUILogic : public GuildDialog {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnSubmitInputValue();
  void OnClickmOkButton();
  Child<InputField> mUserNameInput{this, "UserNameInput"};
  Child<Label> mRenameHint1{this, "RenameHint1"}, mDiamondNum{this, "DiamondNum"};
  Child<Sprite> mDiamondSprite{this, "DiamondSprite"};
  Child<Texture> mRenameItemTexture{this, "RenameItemTexture"};
  Click mOkButton{this, "OkButton", &GuildRenameUILogic::OnClickmOkButton, "ID_OK"};
  Click mCloseButton{this, "RenameCloseButton", &GuildRenameUILogic::OnClose};
  WhileShown mRenamed{this, &GuildRenameUILogic::Close, DelegateOnReceiveGuildChangeName};
};
