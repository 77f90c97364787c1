// Dialogs with one purpose each.
#include "ui/common/dialogs/small_dialogs.h"

#include <cmath>

#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/touch_count.h"
#include "ui/common/reminders.h"

const TemplateOf<EnsureDialogUI> kEnsure{"EnsureDialogFrame"};
const TemplateOf<PayDialogUI> kPay{"PayDialogFrame"};
const TemplateOf<MustReadDialogUI> kMustRead{"PayDialogFrame"};
const TemplateOf<ConfirmDialogUILogic> kConfirm{"ConfirmDialogFrame"};
const TemplateOf<TipsNotTodayDialogUILogic> kNotToday{"TipsNotTodayDialogFrame"};
const TemplateOf<MessageBoxLogic> kMessageBox{"messageBox"};

// A late OK

void EnsureDialogUI::Ask() {
  AnyDialog::Ask();
  mShownAt = gClock.seconds;
  mOKButton->isEnabled = false;   // from its first frame on
}
float EnsureDialogUI::Remaining() const { return std::max(0.f, mLockSeconds - float(gClock.seconds - mShownAt)); }

void EnsureDialogUI::OnUpdate() {
  AnyDialog::OnUpdate();
  const float remaining = std::ceil(Remaining());   // changes once a second, but for a ring that has only one
  mConfirmCDValue->text = remaining > 0 ? Localise("ID_Ship_Break_CD", remaining) : "";
  mConfirmBg->fillAmount = (mLockSeconds > 1 ? remaining : Remaining()) / mLockSeconds;
  mOKButton->isEnabled = remaining <= 0;
}
void EnsureDialogUI::OnClickOKButton() {
  if (Remaining() > 0) return;
  const auto data = mData;   // another question may lie below
  Close();
  data->mOKCallback();
}
void EnsureDialogUI::PlaceButtons() {
  if (HasTwoButtons())
    AnyDialog::PlaceButtons({120, -124}, {-120, -124});
  else
    mOKButton.Object().position = {0, -124, 0};
}

void PayDialogUI::OnUpdate() {
  const bool isTouched = std::exchange(mTouches, gTouches) != gTouches || !FingersDown().empty(),
             isAnswered = mOKButton->isEnabled && IsPressed(mOKButton.Object());
  if (isTouched && !isAnswered) mShownAt = gClock.seconds;
  EnsureDialogUI::OnUpdate();
}
void PayDialogUI::OnClose() {
  const auto data = mData;
  Close();
  data->mCancelCallback();
}
void MustReadDialogUI::OnClose() {
  if (mData && HasTwoButtons()) PayDialogUI::OnClose();
}

// A plain confirmation

void ConfirmDialogUILogic::OnOpen(const Any& param) {
  if (!param) return;   // opened by its name alone
  mQuestion = param.Get<Question>();
  mDesc->text = mQuestion.text;
  mConfirmButton.SetActive(mQuestion.type == 0);
  mConfirmCloseButton.SetActive(mQuestion.type == 0);
}
void ConfirmDialogUILogic::OnClickConfirm() {
  mQuestion.confirmed();
  Close();
}
void ConfirmDialogUILogic::OnClickOtherClose() {
  if (mQuestion.type != 0) Close();
}

// Not again today

void TipsNotTodayDialogUILogic::OnOpen(const Any& param) {
  if (!param) return;   // opened by its name alone
  mQuestion = param.Get<Question>();
  mTipsDesc->text = mQuestion.text;
  mMark.SetActive(false);
}

// Kept at once, whatever the answer will be.
void TipsNotTodayDialogUILogic::OnClickCheckBox() {
  mMark.SetActive(!mMark.IsActive());
  if (!mQuestion.sign.empty()) SetOffToday(mQuestion.sign, mMark.IsActive());
}
void TipsNotTodayDialogUILogic::OnClickOKButton() {
  Close();
  mQuestion.ok();
}

// A line of text

void MessageBoxLogic::Show(const std::string& text) {
  ShowUI();
  mDescLabel->text = text;
}
