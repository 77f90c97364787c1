// Founds a guild.
#pragma once
#include "handlers/guild/guild.h"
#include "ui/cells/DropDown.h"
#include "ui/common/PopUp.h"

// A pop-up for naming a new guild and setting the level it asks of those who join, 3 until
// something changes it. The create and close buttons call their methods directly, while OnNews
// hears guild news only as long as the window is shown.
class GuildCreateUILogic : public PopUp {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnSubmitInputValue();
  void OnClickCreateButton();
  void OnNews();

  Child<InputField> mCreateInput{this, "CreateInput"};
  Slot<DropDown> mLimit{this, "LimitButton"};
  Child<Sprite> mDiamondIcon{this, "DiamondIcon"};
  Child<Label> mDiamondNumber{this, "DiamondNumber"};
  Click mCreateButton{this, "CreateButton", &GuildCreateUILogic::OnClickCreateButton, "ID_Guild_Create"};
  Click mCloseButton{this, "CloseButton", &GuildCreateUILogic::OnClose};
  WhileShown mNews{this, &GuildCreateUILogic::OnNews, DelegateOnReceiveGuildRefreshUI};
  int mJoinLimit = 3;   // the least level of who joins
};
