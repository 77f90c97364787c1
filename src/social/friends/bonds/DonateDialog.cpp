// All of it may be given, whether it makes whole hundreds or not.
#include "social/friends/bonds/DonateDialog.h"

#include "core/doors/toasts.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "handlers/social/companions.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"

// Lets the player choose an amount and sends it to the partner. The two buttons and the slider all
// end in Choose, which keeps the amount between 0 and the total and draws the numbers and the bar
// from it. Offer has to come first, as it sets the partner and the total.
constexpr int kStep = 100;

void DonateDialog::Offer(const Ref<FriendItemData>& partner) {
  mPartner = partner;
  mTotalCountValue = int(partner->Companion->unIntimacy);
  mnNeedCount = 0;
  GetOwner()->PushUIBase(this);
  mMessageInput->SetQuietly("");
}
void DonateDialog::ReloadDatas() { Choose(mnNeedCount); }

void DonateDialog::Choose(int count) {
  mnNeedCount = std::clamp(count, 0, mTotalCountValue);
  mCurCount->text = ToText(mnNeedCount);
  mTotalCount->text = Format("/ {0}", mTotalCountValue);
  // Set quietly, since a notice from the bar would lead through OnProgressChange back into here.
  // With a total of 0 the bar is full, and nothing is divided by zero.
  mProgressBar->SetQuietly(mTotalCountValue ? float(mnNeedCount) / float(mTotalCountValue) : 1);
}
void DonateDialog::OnAddUpdata() { Choose(mnNeedCount + kStep); }
void DonateDialog::OnSubUpdata() {
  // From 250 the first step takes off 50 and the next 100, which gives 200 and then 100.
  const int odd = mnNeedCount % kStep;   // only all of it can be odd
  Choose(mnNeedCount - (odd ? odd : kStep));
}
void DonateDialog::OnProgressChange() {
  const float part = mProgressBar->Value();
  const int count = int(part * float(mTotalCountValue));
  // Of 250, half is 125 and becomes 100, while the very end gives 250. With 280, a count of 266
  // rounds to 300, and Choose brings it back to 280.
  Choose(part >= 1 ? mTotalCountValue : (count + kStep / 2) / kStep * kStep);
}

void DonateDialog::OnClickSendButton() {
  if (mnNeedCount <= 0) return ShowToast(Localise("ID_Partner_Donate_LessZero"));
  SendToServerCompanionSendIntimacy(mPartner->Data->role_id, std::uint32_t(mnNeedCount), mMessageInput->Value());
  Close();
}
