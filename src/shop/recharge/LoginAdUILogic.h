// One advert after another, each a notice with its picture; a touch buys what it praises or leads there.
#pragma once
#include "core/callback.h"
#include "engine/widgets/controls.h"
#include "ui/common/PopUp.h"

namespace PROTO_ACTIVITY {
struct TNotice;
}

struct LoginAdData {
  Ref<PROTO_ACTIVITY::TNotice> Notice;
  std::string AdTexture;   // the path of its picture
};
using LoginAds = Ref<List<LoginAdData>>;   // the opener's; whichever is closed leaves it

class LoginAdUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;   // LoginAds that aren't empty
  void ReloadDatas() override;
  void OnClose() override;
  void SetCloseCallback(Callback closed) { mClosed = std::move(closed); }   // for showing the next

 private:
  void OnChangeIsPopupToggle();
  void OnClickGotoButton();
  void Goto();

  Node mTitleBar{this, "TitleBar"};
  Child<Label> mAdName{this, "AdName"};
  Click mWebCloseButton{this, "WebCloseButton", [this] { mTitleBar.SetActive(false); }};
  Child<Texture> mPicture{this, "NoticeTexture"};
  Child<Toggle> mNotToday{this, "IsPopupToggle", &LoginAdUILogic::OnChangeIsPopupToggle, "ID_LoginAD_TodayNoPopup"};
  Click mGotoButton{this, "GotoButton", &LoginAdUILogic::OnClickGotoButton, "ID_Activity_AtOnceGet"};
  Click mCancelButton{this, "CancelButton", &LoginAdUILogic::OnClose, "ID_LoginAD_Know"};
  Click mCloseButton{this, "CloseButton", &LoginAdUILogic::OnClose};
  LoginAds mAds;
  LoginAdData mShown;
  Callback mClosed;
};
