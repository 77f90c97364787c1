// The account, the cache, and the way out.
#pragma once
#include "core/doors/account.h"
#include "core/local_messages.h"
#include "engine/widgets/layout.h"
#include "handlers/player/account_binding.h"
#include "handlers/player/settings.h"
#include "settings/BindNetworks.h"
#include "ui/lists/TabPage.h"

// A guest gives his account a name and a password, so that it outlasts this device.
class BindAccount : public Screen {
 public:
  // The settings stay visible behind this form.
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  void OnClickBind();
  // Runs on the server's message, not on the click, so the form stays open until the account is
  // really tied.
  void OnBound();
  // Starts empty, so the first password is always asked for twice. It is kept after a match: if
  // the server refuses the name, the same password goes through at the next click.
  std::string mTyped;   // the password, the last time
  Child<Label> mUIDLabel{this, "UIDLabel"};
  Child<InputField> mUserInput{this, "UserNameInput"}, mPasswordInput{this, "PasswordInput"};
  Click mBindButton{this, "LoginButton", &BindAccount::OnClickBind, "ID_BindAccount_Connectto"};
  Click mCloseButton{this, "CloseButton", &BindAccount::OnClose};
  Click mBindCloseButton{this, "BindCloseButton", &BindAccount::OnClose};   // around it
  WhileShown mBound{this, &BindAccount::OnBound, OnReceiveServerAccountBind};
};

// Draws everything in ReloadDatas, and the messages that matter lead back to it: the saved options
// by way of their own handler, the binding through the SDK directly, and the guest's form through
// its owner. A new button that depends on the account or the options should therefore be decided
// there, or it would keep an old state.
class OtherSettingPanel : public TabPage {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  void OnClickLogoutButton();
  void OnClickQuitButton();
  void OnClickClearCacheButton();
  void OnClickWatchWarButoon();
  void OnClickUnregisterRoleButoon();
  void OnClickMakeRollBindButton();
  void OnClickAccountButton();
  void OnDelegateReceiveSaveSettingOptlist();
  // Part of ReloadDatas; has to run before the grid of buttons is laid out.
  void ShowAccountButtons();
  void ShowAgreements();

  // Each cell carries its own address, so a click does not need the list that filled the grid.
  struct Agreement : GUIGridCell {
    void OnClick();
    Click mButton{this, ".", &Agreement::OnClick};
    std::string mAddress;
  };

  Click mLogoutButton{this, "LogoutButton", &OtherSettingPanel::OnClickLogoutButton, "ID_Setting_LogOut"};
  Click mQuitButton{this, "QuitButton", &OtherSettingPanel::OnClickQuitButton, "ID_Setting_QuitGame"};
  Click mClearCacheButton{this, "ClearCacheButton", &OtherSettingPanel::OnClickClearCacheButton,
                          "ID_Setting_ClearCache"};
  // Has no text here, because ReloadDatas chooses it by the option's present value.
  Click mWatchWarButoon{this, "WatchWarButoon", &OtherSettingPanel::OnClickWatchWarButoon};   // names what it will do
  Click mUnregisterRoleButoon{this, "UnregisterRoleButton", &OtherSettingPanel::OnClickUnregisterRoleButoon,
                              "ID_Setting_UnregisterRole"};
  Click mBindButton{this, "BindButton", &OtherSettingPanel::OnClickMakeRollBindButton, "ID_BindAccount"};
  // Also without a text: what it is called depends on the SDK type.
  Click mAccountButton{this, "AccountButton", &OtherSettingPanel::OnClickAccountButton};
  Click mCustomerServicesButton{this, "CustomerServicesButton", SDKConnectorManager::OpenCustomerServies,
                                "ID_Login_CustomerService"};
  Child<Grid> mButtonsGrid{this, "ButtonsGrid"};
  // Of the two panels a click opens one at most: this one for guests, the next for accounts that
  // belong to networks.
  Part<BindAccount> mBindPanel{this, "BindPanel"};
  Part<BindNetworks> mNetworksPanel{this, "NetworksPanel"};
  GUIGrid<Agreement> mAgreements{this, "AgreementGrid"};
  // Tells the result in a toast as well, which the plain reload of the next member does not.
  WhileShown mOptions{this, &OtherSettingPanel::OnDelegateReceiveSaveSettingOptlist,
                      NetDataReceiver_Depot::OnDelegateReceiveSaveSettingOptlist};
  WhileShown mBound{this, &OtherSettingPanel::ReloadDatas, MsgType_Logic, MsgCmd_SDKBindAccount};
};

// What may go to make room; it can be downloaded again.
class CleanResUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }

 private:
  // Reads the two ticks and decides on the order; the two methods below do the deleting.
  void ClickSure();
  void ClearCache();
  // Refuses while a team is searching or formed; otherwise it ends with leaving the game.
  void ClearRemoteRes();

  Click mClose{this, "btnClose", &CleanResUILogic::OnClose};
  Click mSure{this, "btnSure", &CleanResUILogic::ClickSure, "ID_OK"};
  // Neither has a handler: a tick does nothing until the button for sure is pressed.
  Child<Toggle> tglHotRes{this, "goHotRes"}, tglRemoteRes{this, "goRemotRes"};
};
