// One button for each outside account that a regional publisher accepts, before the title screen's own controls.
#pragma once
#include "core/device/login_channels.h"
#include "core/doors/account.h"
#include "handlers/player/login.h"
#include "ui/framework/screen.h"

// Ties the nodes of a login screen to their handlers: channel buttons, logout, clearing of the
// guest account, and user rules to agree to or refuse. Two panels take turns, one to choose a
// channel and one for an account that is in, and SetLoginPanelActive switches them together. A
// login result or a logout that arrives while the screen is shown updates them.
class RavelundLoginUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;
  void OnClose() override;

 private:
  struct ChannelButton : GUIGridCell {
    void OnClick();
    Click mButton{this, ".", &ChannelButton::OnClick};
    // Holds until ReloadDatas gives the cell its channel, which OnClick then reads.
    E_LoginChannel mChannel = E_LoginChannel::Guest;
  };
  void SetLoginPanelActive(bool active);   // false: the account is in
  void OnLogin(const PROTO_SVRLIST::TSM_LOGIN2& msg);
  void OnClickClearAccountButton();
  void ShowUserRulePanel() { mUserRulePanel.SetActive(true); }
  void HideUserRulePanel() { mUserRulePanel.SetActive(false); }
  void OnClickDisagreeButton();   // leaves the game

  Node mChannelLoginPanel{this, "ChannelLoginPanel"}, mBottomPanel{this, "BottomPanel"};
  GUIGrid<ChannelButton> mChannels{this, "ChannelGrid"};
  Click mLoutButton{this, "LogoutButton", SDKConnectorManager::Logout, "ID_Login_Logout"};
  Click mClearAccountButton{this, "ClearAccountButton", &RavelundLoginUILogic::OnClickClearAccountButton};
  Node mUserRulePanel{this, "UserRulesPanel"};
  Child<Label> mUserRuleTitle{this, "UserRuleTitleLabel", "ID_RavelundJapaneseUserRuleTitle"},
      mTextList{this, "UserRuleTestList", "ID_RavelundJapaneseUserRuleText"};
  Click mUserRules{this, "UserRulesButton", &RavelundLoginUILogic::ShowUserRulePanel,
                   "ID_RavelundJapaneseUserRuleTitle"},
      mAgree{this, "AgreeButton", &RavelundLoginUILogic::HideUserRulePanel, "ID_RavelundJapaneseUserRule_Agree"},
      mDisagree{this, "DisagreeButton", &RavelundLoginUILogic::OnClickDisagreeButton,
                "ID_RavelundJapaneseUserRule_Disagree"};
  // Failed results arrive here too; OnLogin sorts them out by their Error.
  WhileShown mLogins{this, &RavelundLoginUILogic::OnLogin, OnReceiveServerLoginResult};
  // ReloadDatas asks the connector again whether somebody is in, so the panel follows its answer
  // and not the event itself.
  WhileShown mLogouts{this, &RavelundLoginUILogic::ReloadDatas, OnLoggedOut};
};
