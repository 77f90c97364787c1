// One invitation by itself. What an answer does is up to whoever shows it.
#pragma once
#include "core/callback.h"
#include "ui/framework/screen.h"

inline namespace GlobalDatas {
struct TeamInviteData;
}

// Travels as the opening parameter of the dialog, which keeps its own copy of the struct; the
// invitation itself is shared through the Ref.
struct InviteData {
  // Must be set: if it is empty, the dialog closes as soon as it loads its data.
  Ref<TeamInviteData> mDateInfo;
  Callback mOKCallback, mCancelCallback;
};
void ShowInviteDialog(const InviteData& invitation);   // in the lobby; elsewhere nothing

class InviteDialogUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnClickOKButton() { Answer(mData.mOKCallback); }
  void OnClickCancelButton() { Answer(mData.mCancelCallback); }
  void Answer(const Callback& answer);
  InviteData mData;

  Child<Label> mRoleName{this, "RoleName"}, mModeName{this, "ModeName"}, mRoomDesc{this, "RoomDesc"};
  Child<Sprite> mStar{this, "Star"};
  Click mCancelButton{this, "NoButton", &InviteDialogUILogic::OnClickCancelButton, "ID_Guild_Reject"};
  Click mOKButton{this, "YesButton", &InviteDialogUILogic::OnClickOKButton, "ID_Guild_Agree"};
  // Goes to OnClose and not through Answer, so it calls neither callback itself: closing is not
  // refusing.
  Click mCloseButton{this, "CloseButton", &InviteDialogUILogic::OnClose};
};
