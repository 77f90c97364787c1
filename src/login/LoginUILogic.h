// The title screen: the chosen server, and the button that starts the game.
#pragma once
#include "handlers/player/login.h"
#include "login/LoginSideButtons.h"
#include "login/LoginUI_LoginUserPassword.h"
#include "login/connect_info.h"
#include "ui/framework/screen.h"

// Runs the title screen as two nested screens: an outer one that owns three panels, and the
// quick-login panel that deals with the chosen server. Whenever the outer screen reloads, it shows
// the quick-login panel and the side buttons; requests to show the notice or to close are handed
// down to a panel. The account panel stays out of this and is pushed on top only on demand. The
// quick-login panel is driven by its buttons and by events for server lists, connection infos,
// login results and agreements.
class LoginUI_LoginQuick : public Screen {
 public:
  void Init(Weak<UIBase> owner, Weak<SceneObject> uIObj) override;
  void OnDestory() override;
  void LoadResource() override;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;   // the notice first, then the question whether to quit
  void OnClickShowNotice() { mNoticeObj.SetActive(true); }

 protected:
  // The button below holds a pointer to this member. A call through such a pointer still reaches
  // an override, so a derived panel can change the login without binding the button again.
  virtual void OnClickLogin();
  // Reads the toggle itself, so there is no second copy of the answer that could get out of step.
  bool HasAgreed() const { return mProtocalToggle->Value(); }

 private:
  void OnClickShowServerList();
  void OnReceiveServerNewLoginResult(const PROTO_SVRLIST::TSM_LOGIN2& msg);
  void ShowCurServer();
  void OnReceiveServerListCallback();
  void PollServerList();

  void OnReceiveServerLoginNotice(const Any& message);
  // Shared by the close button and the mask, so a touch on either one closes the notice.
  void OnClickCloseNotice() { mNoticeObj.SetActive(false); }
  void LoadProtocalInfo();
  void OnProtocalToggleChange();
  void OnTouchCancelGuide(SceneObject& place, bool isPressed);   // five taps in five seconds

  Click mCurServer{this, "NewCurServer", &LoginUI_LoginQuick::OnClickShowServerList};
  Child<Label> mServerName{this, "ServerName"}, mServerStatusStr{this, "ServerType"}, mStatusType{this, "StatusType"};
  Child<Sprite> mServerStatus{this, "StatusSprite"};
  Node mHaveRoleSprite{this, "HaveRoleSprite"};
  Click mQuickLoginButton{this, "QuickLoginButton", &LoginUI_LoginQuick::OnClickLogin, "ID_Login_QuickLogin"};
  Child<Label> mVersion{this, "Version"}, mNewestVersion{this, "NewestVersion"};
  Child<Label> mNMBGDZJ{this, "DescLabel"};   // advice on healthy play
  Child<Toggle> mProtocalToggle{this, "PortocalToggle", &LoginUI_LoginQuick::OnProtocalToggleChange};
  Child<Label> mProtocalLabel{this, "PortocalToggleLabel"};
  Node mCancleGuide{this, "CancleGuide"};
  Node mNoticeObj{this, "LoginNotice"};
  Child<Label> mNoticeTitle{this, "LoginNotice/NoticeTitle", "ID_Notice"}, mNoticeMsg{this, "LoginNotice/NoticeMsg"};
  Click mCloseNotice{this, "LoginNotice/CloseButton", &LoginUI_LoginQuick::OnClickCloseNotice};
  Click mNoticeMask{this, "LoginNotice/Mask", &LoginUI_LoginQuick::OnClickCloseNotice};
  WhileShown mLists{this, &LoginUI_LoginQuick::OnReceiveServerListCallback,
                    NetDataReceiver_Login::OnReceiveServerListCallback};
  // The reload doubles as the handler: new infos redraw the panel in the same way as any other
  // reload.
  WhileShown mInfos{this, &LoginUI_LoginQuick::ReloadDatas, OnConnectInfoDone};
  WhileShown mLogins{this, &LoginUI_LoginQuick::OnReceiveServerNewLoginResult, OnReceiveServerLoginResult};
  WhileShown mAgreements{this, &LoginUI_LoginQuick::LoadProtocalInfo, SDKConnectorManager::OnAgreed};

  float mUpdateServerListTime = 2;   // seconds to the next question for the server list
  void EnterIfAwaited();
  bool mIsEntryAwaited = false;   // the player was faster than the servers
  int nGetIndex = 0;              // how often it was asked
  int mTouchCount = 0;            // of the hidden place
  double mTouchTime = 0;          // of its first tap
};

void ShowAgeRating();
class LoginUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override {
    mQuickLoginUI->ShowUI();
    mSideButtons->ShowUI();
  }
  // The account panel lies on top, so it is closed first. Only when it is gone does closing reach
  // the quick-login panel.
  void OnClose() override { mUserLoginUI->IsVisible() ? mUserLoginUI->OnClose() : mQuickLoginUI->OnClose(); }
  void ShowNotice() { mQuickLoginUI->OnClickShowNotice(); }
  // Pushed, not shown in place like the other two parts; its visibility is what OnClose goes by
  // afterwards.
  void ShowAccount() { PushUIBase(&*mUserLoginUI); }

 private:
  Part<LoginUI_LoginQuick> mQuickLoginUI{this, "QuickLoginPanel"};
  Part<LoginSideButtons> mSideButtons{this, "VerticalGrid"};
  Part<LoginUI_LoginUserPassword> mUserLoginUI{this, "LoginPanel"};
  Click m16Button{this, "16Button", ShowAgeRating, "ID_age_limit_title_16"};
};
