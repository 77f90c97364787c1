// What the donations shall go to: the guild's level, or one of its sciences.
#pragma once
#include "guild/GuildDialog.h"
#include "ui/cells/DropDown.h"

class GuildChangeDonateTypeUILogic : public GuildDialog {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnOKButtonClick();
  Slot<DropDown> mType{this, "TypeGroupButton"};
  Click mChangeButton{this, "ChangeButton", &GuildChangeDonateTypeUILogic::OnOKButtonClick, "ID_OK"};
  Click mCancelButton{this, "CancelButton", &GuildChangeDonateTypeUILogic::OnClose, "ID_Cancel"};
  Click mCloseButton{this, "CloseButton", &GuildChangeDonateTypeUILogic::OnClose};
  int mChosen = 0;   // a science; 0: the guild's level
};
