// Gives the partner some of the intimacy that the player has, in hundreds, with a few words.
#pragma once
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

// Is opened through Offer, which names the partner, takes the total from the bond and starts the
// amount at 0. From then on the amount changes through Choose alone, so the labels, the slider and
// the number that is sent agree. Sending needs an amount above 0 and closes the dialog; otherwise
// a toast is shown and it stays open.
inline namespace GlobalDatas {
struct FriendItemData;
}

class DonateDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Offer(const Ref<FriendItemData>& partner);   // opens it
  void ReloadDatas() override;

 private:
  void Choose(int count);
  void OnAddUpdata();
  void OnSubUpdata();
  void OnProgressChange();
  void OnClickSendButton();

  Child<Label> mTitle{this, "Title", "ID_Partner_Donate_Title"};
  Child<Label> mCurCount{this, "CurCount"}, mTotalCount{this, "TotalCount"};
  Child<Slider> mProgressBar{this, "ProgressBar", &DonateDialog::OnProgressChange};
  HeldButton mAddButton{this, "AddButton", &DonateDialog::OnAddUpdata};
  HeldButton mMimusButton{this, "MimusButton", &DonateDialog::OnSubUpdata};
  Child<InputField> mMessageInput{this, "MessageInput"};
  Click mSendButton{this, "SendButton", &DonateDialog::OnClickSendButton, "ID_Chat_SendButton"};
  Click mCloseButton{this, "CloseButton", &DonateDialog::Close};
  Ref<FriendItemData> mPartner;
  // mnNeedCount stays between 0 and mTotalCountValue. The total is taken in Offer and holds until
  // the next Offer.
  int mTotalCountValue = 0, mnNeedCount = 0;
};
