// The guild's powers, and who holds them. Changes wait here until the player saves them all.
#pragma once
#include "guild/GuildDialog.h"
#include "guild/powers/power_choices.h"
#include "handlers/guild/guild_recruiting.h"

// A panel whose rows are powers and whose changes gather in mChoices. The dialog that picks
// holders writes there through Choices() and then calls ReloadDatas here, so it depends on this
// panel. The close button goes through OnClose and not straight to Close, so that waiting changes
// can be asked about.
struct StdPowerContent;

class GuildAuthorityUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;   // asks, if something would be lost
  PowerChoices& Choices() { return mChoices; }

 private:
  struct GuildAuthortyItem : GUIGridCell {
    void Show(const StdPowerContent& power, const std::string& holders);
    void OnClickAdd();
    Click mRow{this, ".", &GuildAuthortyItem::OnClickAdd};
    Child<Label> mLblName{this, "LblName"}, mLblDes{this, "LblDes"}, mHolders{this, "Holders"};
    Node mBtnAdd{this, "BtnAdd"};
    // Which power the row shows, 0 until Show has run; a touch passes it on as the dialog's
    // parameter.
    int mPower = 0;
  };
  void ShowPower(GuildAuthortyItem& cell, int row);
  void OnReceivePermissions();
  void OnHelpClick();
  void OnClickSaveBtn();

  GUIGrid<GuildAuthortyItem> mPowers{this, "AuthorityGrid", &GuildAuthorityUILogic::ShowPower, "Templet"};
  Click mHelpButton{this, "HelpButton", &GuildAuthorityUILogic::OnHelpClick};
  Click mBtnSave{this, "BtnSave", &GuildAuthorityUILogic::OnClickSaveBtn, "ID_Guild_BtnSaveTxt_Save"};
  Click mCloseButton{this, "CloseButton", &GuildAuthorityUILogic::OnClose};
  WhileShown mTold{this, &GuildAuthorityUILogic::OnReceivePermissions, DelegateOnReceiveGuildFleetPermission};
  PowerChoices mChoices;
  // The ids of the powers on show, rebuilt by ReloadDatas. A row number is an index into this
  // list, not into the table, as hidden powers are skipped.
  List<int> mRows;
};
