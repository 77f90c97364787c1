// The second password, which guards trades: it is set, asked for, changed and recovered on one sheet, step by step.
#pragma once
#include "core/type_events.h"
#include "handlers/player/second_password.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "ui/framework/screen.h"

class GUITimer;

// Two values steer the sheet: mWay is what the player wants, mStep the page that is open. Buttons
// send messages and leave the page as it is; the answers in ReceiveERROR_NUMBER turn it. Only the
// links for a forgotten password and a changed phone start another way at once.
class SecondPasswordUILogic : public Screen {
 public:
  // Asks for the password, then calls; without a call it offers to change it. Who has none is led to a new one.
  static void AutoOpen(Callback verified = {});

  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  // A new AutoOpen has replaced mVerified by now, so the way is chosen afresh and the step in
  // progress is given up.
  void OnPushedAgain(const Any&) override { Begin(); }

 private:
  // The values index kTitles and kResults in OpenSubUI. A new one needs its place in both tables
  // and a case in StartWorkflow.
  enum class Way { Create, ChangePhone, ChangePwd, Forget, Verify };
  // None means that no way has begun yet. Create runs VerifyPhone, Create, Done; ChangePhone runs
  // VerifyCode, ChangePhone, Done; Forget runs VerifyCode, Create, Done; ChangePwd runs Change,
  // Done; Verify has its one page and then closes.
  enum class Step { None, Create, Verify, Change, VerifyPhone, VerifyCode, ChangePhone, Done };

  struct CreatePwd : GUIGridCell {
    void OnSure();
    Child<Label> mTitle1{this, "lblTitle1", "ID_SecondPwd_7"}, mTitle2{this, "lblTitle2", "ID_SecondPwd_8"};
    Child<InputField> mPwd{this, "inpPwd"}, mPwdSure{this, "inpPwdSure"};
    Click mSure{this, "btnSure", &CreatePwd::OnSure, "ID_OK"};
  };
  struct VerifyPwd : GUIGridCell {
    void OnSure();
    // This leaves the way Verify, so the waiting action does not run once the password is
    // replaced.
    void OnForgotten() { Owner<SecondPasswordUILogic>().StartWorkflow(Way::Forget); }
    Child<Label> mTitle1{this, "lblTitle1", "ID_SecondPwd_3"}, mTitle2{this, "lblTitle2", "ID_SecondPwd_4"};
    Child<InputField> mPwd{this, "inpPwd"};
    Child<Toggle> mEveryTime{this, "toggleMy"};
    Click mForgotten{this, "btnFogetPwd", &VerifyPwd::OnForgotten, "ID_SecondPwd_2"};
    Click mSure{this, "btnSure", &VerifyPwd::OnSure, "ID_OK"};
  };
  // Besides the change itself, this page is the way in to ChangePhone, and one of two to Forget.
  struct ChangePwd : GUIGridCell {
    void OnSure();
    void OnForgotten() { Owner<SecondPasswordUILogic>().StartWorkflow(Way::Forget); }
    void OnChangePhone() { Owner<SecondPasswordUILogic>().StartWorkflow(Way::ChangePhone); }
    Child<Label> mTitle1{this, "lblTitle1", "ID_SecondPwd_7"}, mTitle2{this, "lblTitle2", "ID_SecondPwd_8"},
        mTitle3{this, "lblTitle3", "ID_SecondPwd_OldPwd"};
    Child<InputField> mPwd{this, "inpPwd"}, mNewPwd{this, "inpNewPwd"}, mPwdSure{this, "inpPwdSure"};
    Click mForgotten{this, "btnForgetPwd", &ChangePwd::OnForgotten, "ID_SecondPwd_2"};
    Click mChangePhone{this, "btnChangePhone", &ChangePwd::OnChangePhone, "ID_SecondPwd_ChangePhone"};
    Click mSure{this, "btnSure", &ChangePwd::OnSure, "ID_OK"};
  };
  // mTitle1 has no text of its own here, because OpenSubUI fills it by way.
  struct Done : GUIGridCell {
    Child<Label> mTitle1{this, "lblTitle1"}, mTitle2{this, "lblTitle2", "ID_SecondPwd_13"};
  };
  struct PhoneCode : GUIGridCell {   // a code comes to a phone: a first one, the one that is bound, or its successor
    void Show(Step step);
    void Accept();   // the code was right: another one may be asked for at once
    void OnGetCode();
    void OnSure();
    void ShowGetCode();
    bool IsWaiting() const;
    Child<Label> mTitle3{this, "lblTitle3"}, mTitle4{this, "lblTitle4", "ID_SecondPwd_10"};
    Child<Label> mCountry{this, "lblPhoneNum"}, mBoundPhone{this, "lblPhnne?"}, mTime{this, "lblTime"};
    Child<InputField> mPhone{this, "inpPhone"}, mCode{this, "inpVerfiy"};
    Click mGetCode{this, "btnGetCode", &PhoneCode::OnGetCode, "ID_SecondPwd_GetCode"};
    Click mSure{this, "btnSure", &PhoneCode::OnSure};
    // The part that this page plays, set by Show. It is apart from the screen's mStep and keeps
    // its value while the page is hidden.
    Step mStep = Step::None;
    // Null until the first request. Each of the three pages has its own, so a wait on one does not
    // hold up another.
    Ref<GUITimer> mTimer;
  };

  void Begin();
  void StartWorkflow(Way way);
  void OpenSubUI(Step step);
  void ForgetInputs();
  void ReceivePASSWORD_INFO();
  void ReceiveERROR_NUMBER(const PROTO_SECOND_PASSWORD::TSM_CODE_NUMBER& answer);
  void Verified();

  Child<Label> mPage{this, "lblPage", "ID_SecondPwd_1"}, mTitle{this, "lblTitle"};
  Click mClose{this, "btnClose", &SecondPasswordUILogic::Close};
  Slot<CreatePwd> mCreate{this, "winCreatePwd"};
  Slot<VerifyPwd> mVerify{this, "winVerifyPwd"};
  Slot<ChangePwd> mChange{this, "winChangePwd"};
  Slot<Done> mDone{this, "winChangePwdDesc"};
  Slot<PhoneCode> mVerifyPhone{this, "winVerifyPhone"}, mVerifyCode{this, "winVerifyCode"},
      mChangePhone{this, "winChangePhone"};
  WhileShown mInfo{this, &SecondPasswordUILogic::ReceivePASSWORD_INFO,
                   TypeEvent<PROTO_SECOND_PASSWORD::TSM_PASSWORD_INFO>()};
  WhileShown mAnswers{this, &SecondPasswordUILogic::ReceiveERROR_NUMBER,
                      TypeEvent<PROTO_SECOND_PASSWORD::TSM_CODE_NUMBER>()};

  Way mWay = Way::Create;
  Step mStep = Step::None;
  // Empty means that the sheet offers a change instead. AutoOpen replaces it, and Verified empties
  // it before the call.
  Callback mVerified;   // what the password is asked for
};
