// For trying the publisher's wrapper without the game around it: a button for each thing that it is asked, and a log of
// what it says.
#include <nlohmann/json.hpp>

#include "engine/lang.h"
#include "engine/widgets/scroll_view.h"
#include "platform/quno/QunoUSDK.h"
#include "ui/framework/screen.h"
using namespace qunousdk;

// Shows a trial screen whose buttons call the wrapper and whose label collects what comes back.
// Some buttons only note a start, others call QunoUSDK; the answers arrive through
// QunoUSDKListener at the handlers bound below, which write them by showResult and showLog. The
// first showing initialises by itself. A successful start goes on to ask for the protocol and a
// successful login saves the demo role, so the log also gets entries for which no button was
// pressed.
static constexpr const char* kStart = "---------> start <-----------";
// The same made-up role is saved whichever account logs in.
static const QunoUsdkRoleReport kDemoRole{"123", "KKKKK", "456", "dddddd", "1", "1", "1", "1", "1"};

namespace {
class EventHandle : public Screen {
 public:
  // The empty label is the mark that nothing was started yet. onInit writes to it at once and
  // nothing here clears it, so showing the same screen again doesn't initialise twice.
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    if (messageText->text.empty()) onInit();
  }

 private:
  using Text = const std::string&;
  void showLog(Text title, Text message);
  // Whatever isn't a success gets the failed title, a cancel too. Handlers that tell a cancel
  // apart have to do so before they call this.
  void showResult(QunoUSDKResult result, const char* done, const char* failed, Text message) {
    showLog(result == QunoUSDKResultSuccess ? done : failed, "msg: " + message);
  }

  // The empty project is on purpose enough: QunoUSDK::Project fills missing fields from the
  // services. The call itself only stores it, and the result comes later to OnInitialised.
  void onInit() {
    showLog("initWithQunoUSDK", kStart);
    QunoUSDK::initWithQunoUSDK({});
  }
  void onLogin() { showLog("onLogin", kStart); }   // it begins on the platform's side, as a payment does
  void onPay() { showLog("onPay", kStart); }
  void CheckOwnedPurchases() { showLog("CheckOwnedPurchases", kStart); }
  void SavelocalRole();
  void Switch() { showLog("switchAccount", kStart); }

  void OnInitialised(QunoUSDKResult result, Text message);
  void OnAgreed(QunoUSDKResult result, Text message) {
    showResult(result, "usdk_onAgreeSuccessCallBack", "usdk_onAgreeFailCallBack", message);
  }
  void OnLogin(QunoUSDKResult result, const UserInfo& user, Text message);
  void OnPaid(QunoUSDKResult result, const QunoUPaymentOrder& order, Text message);
  void OnKickedOff(QunoUSDKResult result, Text message);
  void OnLoggedOut(QunoUSDKResult result, Text message) {
    showResult(result, "usdkLogoutCallBackSuccess", "usdkLogoutCallBackBackfail", message);
  }
  void OnLoggedOutThere(QunoUSDKResult result, Text message) {
    showResult(result, "usdkLogoutOffCallBackSuccess", "usdkLogoutOffCallBackfail", message);
  }
  void OnProtocol(QunoUSDKResult, Text message) { showLog("usdk_GetProtocolResult", "msg: " + message); }
  void OnUnbound(QunoUSDKResult, Text message) { showLog("usdk_UnbindCall", "msg: " + message); }
  void OnBrowser(QunoUSDKResult, Text message) { showLog("UsdkOpenBrowserCall", "msg: " + message); }

  Node mLogView{this, "LogView"};
  Child<Label> messageText{this, "messageText"};
  Click mClose{this, "CloseButton", &EventHandle::Close};
  // Logout, unbind and browser go straight to QunoUSDK and write no start line, so the first entry
  // for them is the answer.
  Click mInit{this, "InitButton", &EventHandle::onInit}, mLogin{this, "LoginButton", &EventHandle::onLogin},
      mPay{this, "PayButton", &EventHandle::onPay}, mOwned{this, "OwnedButton", &EventHandle::CheckOwnedPurchases},
      mSave{this, "SaveButton", &EventHandle::SavelocalRole}, mLogout{this, "LogoutButton", QunoUSDK::LogOut},
      mSwitch{this, "SwitchButton", &EventHandle::Switch}, mUnbind{this, "UnbindButton", QunoUSDK::Unbind},
      mBrowser{this, "BrowserButton", [] { QunoUSDK::OpenBrowser("00"); }};

  // A handler's parameters have to match its notification: most carry a result and a message,
  // while login and payment have a record between the two.
  WhileShown mInitialised{this, &EventHandle::OnInitialised, QunoUSDKListener::usdk_onInitCallBack};
  WhileShown mAgreed{this, &EventHandle::OnAgreed, QunoUSDKListener::usdk_onAgreeCallBack};
  WhileShown mLoggedIn{this, &EventHandle::OnLogin, QunoUSDKListener::usdk_onLoginCallBack};
  WhileShown mPaid{this, &EventHandle::OnPaid, QunoUSDKListener::usdk_onPayCallBack};
  WhileShown mKickedOff{this, &EventHandle::OnKickedOff, QunoUSDKListener::Usdk_KickOffCallBack};
  WhileShown mLoggedOut{this, &EventHandle::OnLoggedOut, QunoUSDKListener::usdk_logoutcallback};
  WhileShown mLoggedOutThere{this, &EventHandle::OnLoggedOutThere, QunoUSDKListener::usdkLogoutOffCallBack};
  WhileShown mProtocol{this, &EventHandle::OnProtocol, QunoUSDKListener::usdk_GetProtocolResult};
  WhileShown mUnbound{this, &EventHandle::OnUnbound, QunoUSDKListener::usdkunBindCallBack};
  WhileShown mBrowsed{this, &EventHandle::OnBrowser, QunoUSDKListener::usdkOpenBrowser};
};
}
const TemplateOf<EventHandle> kTemplate{"EventHandle"};

void EventHandle::showLog(Text title, Text message) {   // the client's log hears no more than the title
  LogInfo(App, "title: {0}", title);
  messageText->text = Format("{0}title: {1}, message: {2} \n\n", messageText->text, title, message);
  // The label has to grow to its new text before the view is moved, or the lower end would be that
  // of the old height.
  messageText->overflow = Label::Overflow::ResizeHeight;
  messageText->Fit();
  mLogView->Get<ScrollView>()->SetDragAmount(0, 1);
}

void EventHandle::SavelocalRole() {
  // The reply is kept beyond this call and may come when the screen is gone, hence the weak
  // pointer and the test on it.
  QunoUSDK::SavePlayerInfo(kDemoRole,
                           [screen = Weak<EventHandle>(this)](const std::string&, const std::string&, Text data) {
                             // Only the third text is looked at, for "Success" in just this
                             // spelling; any other answer leaves no entry.
                             if (screen && data.find("Success") != data.npos)
                               screen->showLog("saveplayerinfo", "保存角色成功");
                           });
}

void EventHandle::OnInitialised(QunoUSDKResult result, Text message) {
  showResult(result, "onQunoUsdkInitSuccess", "onQunoUsdkInitFailed", message);
  // The answer to this arrives in OnProtocol.
  if (result == QunoUSDKResultSuccess) QunoUSDK::GetProtocolResult();
}
void EventHandle::OnLogin(QunoUSDKResult result, const UserInfo& user, Text message) {
  // Cancel and failure leave before the user is read, as the record is empty then; the unbind
  // button keeps its state and no role is saved.
  if (result == QunoUSDKResultCancel) return showLog("onQunoUsdkLoginCancel", "msg: " + message);
  if (result == QunoUSDKResultFailed) return showLog("onQunoUsdkLoginFailed", "msg: " + message);
  mUnbind.SetActive(user.bindHarmony == 1);
  // Added to the label directly and not by showLog, so the account's id and name stay out of the
  // client's log. The label is fitted to it at the next showLog.
  messageText->text += Format("title: sdkuserid :{0}\ntitle: userName :{1}\n\n", user.sdkUserId, user.userName);
  SavelocalRole();
}
void EventHandle::OnPaid(QunoUSDKResult result, const QunoUPaymentOrder& order, Text message) {
  // Has to come before showResult, which would call a cancel a failure.
  if (result == QunoUSDKResultCancel) return showLog("onQunoUsdkPayCancel", "msg: " + message);
  showResult(result, "onQunoUsdkPaySuccess  ", "onQunoUsdkPayFailed", message);
  if (result != QunoUSDKResultSuccess) return;
  showLog("orderId: " + order.orderId, "");
  showLog("orderAmount: " + order.orderAmount, "");
}
void EventHandle::OnKickedOff(QunoUSDKResult result, Text message) {
  showResult(result, "usdk_KickOffCallBackSuccess", "usdk_KickOffCallBackfail", message);
  // The platform's own text is handed back to it unchanged. HearKickOff reports each kick-off as a
  // success, so those all get here.
  if (result == QunoUSDKResultSuccess) QunoUSDK::UsdkKickOff(message);
}
