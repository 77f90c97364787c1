// The server checks all passwords and codes; here only their length is known. What was typed is forgotten with its
// step.
#include "profile/security/SecondPasswordUILogic.h"

#include "core/doors/toasts.h"
#include "core/text/durations.h"
#include "core/text/role_names.h"
#include "data/global/player/second_password.h"
#include "engine/lang/localise.h"
#include "ui/framework/gui_timer.h"
using namespace PROTO_SECOND_PASSWORD;

const TemplateOf<SecondPasswordUILogic> kTemplate{"SecondPassword/SecondPasswordFrame"};

// The length must match exactly, so a longer text fails like a shorter one. The complaint is shown
// here, which lets callers chain checks with &&: the first that fails stops the rest, and the
// player sees one toast, not several.
static bool HasLength(const Child<InputField>& field, int length, const char* complaint) {
  const bool fits = NameManager::GetStringLength(field->Value(), false) == length;
  if (!fits) ShowToast(Localise(complaint));
  return fits;
}
static bool CheckPwdFormat(const Child<InputField>& field) { return HasLength(field, 6, "ID_SecondPwd_PwdFormatErr"); }
static bool CheckCodeFormat(const Child<InputField>& field) {
  return HasLength(field, 6, "ID_SecondPwd_CodeFormatErr");
}
static bool CheckPhoneFormat(const Child<InputField>& field) { return HasLength(field, 11, "ID_SecondPwd_15"); }
static bool AreSame(const Child<InputField>& one, const Child<InputField>& other) {
  const bool isSame = one->Value() == other->Value();
  if (!isSame) ShowToast(Localise("ID_SecondPwd_NotOnePwd"));
  return isSame;
}

// The callback is stored before the sheet opens, because Begin reads mVerified to choose between
// asking for the password and changing it. A call without an argument stores an empty callback, so
// an action left from an earlier call can't run.
void SecondPasswordUILogic::AutoOpen(Callback verified) {
  GetUI<SecondPasswordUILogic>().mVerified = std::move(verified);
  Open<SecondPasswordUILogic>();
}
// None makes the ShowUI that follows start afresh. A sheet that is merely shown again after being
// covered keeps its step, and ShowUI leaves it alone.
void SecondPasswordUILogic::OnOpen(const Any&) { mStep = Step::None; }
void SecondPasswordUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (mStep == Step::None) Begin();
}
void SecondPasswordUILogic::HideUI() {
  Screen::HideUI();
  if (!IsOpenByName(GetUIID())) ForgetInputs();   // closed, not covered
}

// No password leads to Create, even if an action is waiting. With a password, a waiting action
// leads to Verify, and none to ChangePwd.
void SecondPasswordUILogic::Begin() {
  const auto& known = Datas<SecondPassword>();
  if (!known.IsKnown()) {   // the answer goes on
    // Hides all pages and puts mStep back to None, also when Begin was called in the middle of a
    // step. ReceivePASSWORD_INFO goes on from None only, so without this the answer would be
    // ignored.
    OpenSubUI(Step::None);
    return SendQERUEST_DATE();
  }
  StartWorkflow(!known.IshaveSecondPassword() ? Way::Create : mVerified ? Way::Verify : Way::ChangePwd);
}
// Information that comes while a page is open must not throw the player back to the first step.
void SecondPasswordUILogic::ReceivePASSWORD_INFO() {
  if (mStep == Step::None) Begin();
}

// mWay has to be set before OpenSubUI, which picks its texts by it. ChangePhone and Forget begin
// alike, with a code to the bound phone; they part in ReceiveERROR_NUMBER, when that code is
// accepted.
void SecondPasswordUILogic::StartWorkflow(Way way) {
  mWay = way;
  switch (way) {
    case Way::Create: return OpenSubUI(Step::VerifyPhone);
    case Way::ChangePhone:
    case Way::Forget: return OpenSubUI(Step::VerifyCode);
    case Way::ChangePwd: return OpenSubUI(Step::Change);
    case Way::Verify: return OpenSubUI(Step::Verify);
  }
}

// The phone numbers are left out on purpose: PhoneCode::Show decides on them, as a number must
// stay while the wait for its code runs.
void SecondPasswordUILogic::ForgetInputs() {
  for (const auto* field : {&mCreate->mPwd, &mCreate->mPwdSure, &mVerify->mPwd, &mChange->mPwd, &mChange->mNewPwd,
                            &mChange->mPwdSure, &mVerifyPhone->mCode, &mVerifyCode->mCode, &mChangePhone->mCode})
    (*field)->Set("");
}

// Turns to the page of the step and hides the others; None hides them all. It reads mWay for the
// texts, so the way must be settled first.
void SecondPasswordUILogic::OpenSubUI(Step step) {
  // The order must follow the enum Way. Forget, for example, is number 3 and gets ID_SecondPwd_2,
  // the same text as the button that leads there.
  static constexpr const char* kTitles[] = {"ID_SecondPwd_12", "ID_SecondPwd_ChangePhone", "ID_SecondPwd_5",
                                            "ID_SecondPwd_2", "ID_SecondPwd_27"};   // by way
  // In the order of Way as well. ChangePwd and Forget share a text, since both end with a new
  // password. Verify has none, because it ends in Verified and not on the Done page.
  static constexpr const char* kResults[] = {"ID_SecondPwd_CreatePwdSuc", "ID_SecondPwd_ChangePhoneSuc",
                                             "ID_SecondPwd_6", "ID_SecondPwd_6", ""};
  mStep = step;
  mTitle->text = step == Step::None ? "" : Localise(kTitles[int(mWay)]);
  mPage->text = Localise(mWay == Way::Create ? "ID_SecondPwd_WhatFor" : "ID_SecondPwd_1");
  mDone->mTitle1->text = Localise(kResults[int(mWay)]);
  for (const auto* field : {&mCreate->mPwd, &mCreate->mPwdSure, &mChange->mPwd, &mChange->mNewPwd, &mChange->mPwdSure})
    (*field)->defaultText = Localise("ID_SecondPwd_InputTip");
  mVerify->mEveryTime->Set(false);
  mCreate->SetRootActive(step == Step::Create);
  mVerify->SetRootActive(step == Step::Verify);
  mChange->SetRootActive(step == Step::Change);
  mDone->SetRootActive(step == Step::Done);
  // The three pages are one class, and the step passed to Show tells the page which part it plays.
  // Hidden pages are not refreshed.
  for (const auto& [page, shown] : {std::pair(&*mVerifyPhone, Step::VerifyPhone),
                                    {&*mVerifyCode, Step::VerifyCode},
                                    {&*mChangePhone, Step::ChangePhone}}) {
    page->SetRootActive(step == shown);
    if (step == shown) page->Show(step);
  }
  ForgetInputs();   // empty ones say what belongs there
}

// Passwords

void SecondPasswordUILogic::CreatePwd::OnSure() {
  // The page does not turn here; that waits for ECode_Set_Success. This page also ends the way
  // Forget, so it serves a first password and a replaced one.
  if (CheckPwdFormat(mPwd) && CheckPwdFormat(mPwdSure) && AreSame(mPwd, mPwdSure)) SendPASSWORD_SET(mPwd->Value());
}
void SecondPasswordUILogic::VerifyPwd::OnSure() {
  if (!CheckPwdFormat(mPwd)) return;
  // The format is checked before this, so a password of the wrong length gets that complaint even
  // during the wait. While time is left nothing is sent, and the toast tells how long.
  const std::int64_t wait = Datas<SecondPassword>().GetInputPwdRemaindTime();
  if (wait > 0)
    return ShowToast(Localise("ID_Bourse_Button_Description054", GameUtil::FormatTimeToStr(wait, TimeFormat::Auto)));
  // The toggle is sent reversed: unticked, as OpenSubUI leaves it, it sends true.
  SendPASSWORD_VERIFY(mPwd->Value(), !mEveryTime->Value());
}
void SecondPasswordUILogic::ChangePwd::OnSure() {
  // The old password is checked here for its length alone; whether it is right is known from the
  // answer, which is ECode_Modify_Success or ECode_Modify_Failed.
  if (CheckPwdFormat(mPwd) && CheckPwdFormat(mNewPwd) && CheckPwdFormat(mPwdSure) && AreSame(mNewPwd, mPwdSure))
    SendPASSWORD_MODIFY(mPwd->Value(), mNewPwd->Value());
}

// Phones and codes

bool SecondPasswordUILogic::PhoneCode::IsWaiting() const { return mTimer && mTimer->Running(); }
// Sets the page up for its part. The step is copied first, because OnGetCode and OnSure later
// choose their messages by it.
void SecondPasswordUILogic::PhoneCode::Show(Step step) {
  const bool isBound = step == Step::VerifyCode, isNew = step == Step::ChangePhone;
  mStep = step;
  mTitle3->text = Localise(isBound ? "ID_SecondPwd_Phone"
                           : isNew ? "ID_SecondPwd_NewPhone"
                                   : "ID_SecondPwd_VerifyPhone");
  mSure.SetText(Localise(isNew ? "ID_SecondPwd_ChangePhoneBtn" : "ID_Function_Preview_NextStep"));
  mCountry->text = "+86";
  mBoundPhone.Set(&Label::text, Datas<SecondPassword>().GetPhone());
  mPhone->defaultText = Localise("ID_SecondPwd_PhoneInputTip");
  mCode->defaultText = Localise("ID_SecondPwd_InputCodeTip");
  // While the countdown runs, the typed number and the countdown stay, so leaving the page and
  // coming back does not bring the button back early. The typed code is emptied all the same, by
  // ForgetInputs.
  if (IsWaiting()) return;
  mPhone->Set("");
  ShowGetCode();
}
// The button and the countdown stand in for each other. This is called when the page opens without
// a wait, and by the timer when it ends.
void SecondPasswordUILogic::PhoneCode::ShowGetCode() {
  mGetCode.SetActive(true);
  mTime.SetActive(false);
}

// There is no timer until a code has been asked for on this page.
void SecondPasswordUILogic::PhoneCode::Accept() {
  if (mTimer) mTimer->ReSetTimeCount(0);
}

void SecondPasswordUILogic::PhoneCode::OnGetCode() {
  constexpr int kSeconds = 60;
  auto& screen = Owner<SecondPasswordUILogic>();
  // With the bound phone no number is typed, so there is none to check.
  if (mStep != Step::VerifyCode && !CheckPhoneFormat(mPhone)) return;
  if (mStep == Step::VerifyPhone)
    SendQERUEST_CODE(mPhone->Value(), EQuest_Set);
  else if (mStep == Step::ChangePhone)
    SendQERUEST_NEWPHONE_CODE(mPhone->Value());
  else
    SendQERUEST_CODE("", screen.mWay == Way::Forget ? EQuest_Forget : EQuest_Phone_Modify);
  // The timer is made on the first request and then reused, so its end is hooked up once. Every
  // request sets it back to 60 seconds and starts it; the wait begins with the request, not with
  // the server's answer.
  if (!mTimer) {
    mTimer = screen.AddTimeCounterDown(&*mTime, kSeconds, Localise("ID_SecondPwd_11"), 1, TimeFormat::Auto);
    mTimer->OnEnd = {this, &PhoneCode::ShowGetCode};
  }
  mTimer->ReSetTimeCount(kSeconds);
  mTimer->StartCount();
  mGetCode.SetActive(false);
  mTime.SetActive(true);
}
void SecondPasswordUILogic::PhoneCode::OnSure() {
  // The purpose sent with the code must be the one that OnGetCode asked with, so both choose it by
  // the same step and way.
  if (!CheckCodeFormat(mCode)) return;
  if (mStep == Step::VerifyPhone) return SendCODE(mCode->Value(), EQuest_Set);
  if (mStep == Step::VerifyCode)
    return SendCODE(mCode->Value(),
                    Owner<SecondPasswordUILogic>().mWay == Way::Forget ? EQuest_Forget : EQuest_Phone_Modify);
  // The new number goes along with its code and is checked again, as the field may have been
  // edited since the code was asked for.
  if (CheckPhoneFormat(mPhone)) SendQERUEST_CHANGEPHONE_VERIFY(mPhone->Value(), mCode->Value());
}

// Answers

static const char* TextOf(int code) {
  // Codes without a text give an empty string, never null, since the caller reads the first
  // character to decide whether to show a toast.
  switch (code) {
    case ECode_Set_Success: return "ID_SecondPwd_18";
    case ECode_Set_Failed: return "ID_SecondPwd_19";
    case ECode_Verify_Password_Success: return "ID_SecondPwd_20";
    case ECode_Verify_Password_Failed: return "ID_SecondPwd_21";
    case ECode_Verify_Code_Success:
    case ECode_Phone_Modify_Code_Success:
    case ECode_Forget_Code_Success: return "ID_SecondPwd_22";
    case ECode_Verify_Code_Failed: return "ID_SecondPwd_23";
    case ECode_Verify_Code_TimeOut: return "ID_SecondPwd_24";
    case ECode_Modify_Success: return "ID_SecondPwd_25";
    case ECode_Modify_Failed: return "ID_SecondPwd_26";
    case ECode_Phone_Error: return "ID_SecondPwd_Phone_Error";
    case ECode_Phone_Modify_Code_Failed: return "ID_SecondPwd_Phone_Modify_Code_Failed";
    case ECode_New_Phone_Code_Failed: return "ID_SecondPwd_New_Phone_Code_Failed";
    case ECode_Phone_Modify_Success: return "ID_SecondPwd_Phone_Modify_Success";
    case ECode_Forget_Code_Failed: return "ID_SecondPwd_28";
    case ECode_Same_Phone: return "ID_SecondPwd_Phone_Same";
    default: return "";
  }
}
// Tells the player the result, ends the wait of a phone page whose code was right, and then turns
// to the next page. The toast comes even when the answer no longer fits the page that is open.
void SecondPasswordUILogic::ReceiveERROR_NUMBER(const TSM_CODE_NUMBER& answer) {
  const int code = answer.code;
  if (const char* text = TextOf(code); *text) ShowToast(Localise(text));
  if (code == ECode_Verify_Code_Success) mVerifyPhone->Accept();
  if (code == ECode_Phone_Modify_Success) mChangePhone->Accept();
  // An answer may arrive after the player has turned to something else. It then moves nothing.
  const auto goOn = [&](bool isExpected, Step step) {
    if (isExpected) OpenSubUI(step);
  };
  switch (code) {
    // Tested by step and not by way, because Create and Forget both set the password on this page.
    case ECode_Set_Success: return goOn(mStep == Step::Create, Step::Done);
    case ECode_Modify_Success: return goOn(mStep == Step::Change, Step::Done);
    case ECode_Phone_Modify_Success: return goOn(mWay == Way::ChangePhone, Step::Done);
    // mWay stays Forget on the Create page, so the title and the closing text remain those of a
    // recovered password.
    case ECode_Forget_Code_Success: return goOn(mWay == Way::Forget, Step::Create);
    case ECode_Phone_Modify_Code_Success: return goOn(mWay == Way::ChangePhone, Step::ChangePhone);
    // One code serves two ways: under Create it leads to the Create page, under ChangePhone to the
    // ChangePhone page. Under any other way the sheet stays where it is.
    case ECode_Verify_Code_Success:
      return goOn(mWay == Way::Create || mWay == Way::ChangePhone,
                  mWay == Way::Create ? Step::Create : Step::ChangePhone);
    case ECode_Verify_Password_Success: return Verified();
    default: return;
  }
}
void SecondPasswordUILogic::Verified() {
  // If the player has meanwhile gone on to Forget, a late success must not run the action.
  if (mWay != Way::Verify) return;
  const Callback action = std::exchange(mVerified, {});   // it may ask for the password again
  // Closing comes before the action, for the action may open this same sheet again, and a later
  // Close would shut it.
  Close();
  action();
}
