// Offers on large pictures, once after the login. A touch buys what a picture shows.
#pragma once
#include "handlers/shops/recharge_ads.h"
#include "ui/cells/CiclePage.h"
#include "ui/common/PopUp.h"

namespace PROTO_RECHARGE_IMAGE {
struct TImageInfo;
}

class RechargeAdUILogic : public PopUp {
 public:
  using Closed = void (*)(int);
  void OnOpen(const Any& param) override;   // a Closed: what comes next
  void ReloadDatas() override;
  void OnClose() override;

 private:
  struct TextDate : GUIGridCell {
    void SetText(int place, const std::string& text);   // two lines; even places stand in the lower one
    Child<Label> mLabel{this, "."};
  };
  struct AdTextureItem : GUIGridCell {
    void ReloadDatas(const Ref<PROTO_RECHARGE_IMAGE::TImageInfo>& advert);
    void OnTextureClick();
    Child<Texture> mTexture{this, "MaxAdTexture"};
    GUIGrid<TextDate> mTextList{this, "Texts", "textLabel"};
    Click mTouch{this, ".", &AdTextureItem::OnTextureClick};
    Ref<PROTO_RECHARGE_IMAGE::TImageInfo> mData;
  };
  void Move(int pages);
  void MoveLeft() { Move(-1); }
  void MoveRight() { Move(1); }

  Slot<CiclePage> mCircle{this, "ADObj"};
  GUIGrid<AdTextureItem> mAdTextureList{this, "ZhouQiScrollView/Grid", "AdTextureItem"};
  Click mLeft{this, "LeftBG", &RechargeAdUILogic::MoveLeft}, mRight{this, "RightBG", &RechargeAdUILogic::MoveRight};
  Click mCloseButton{this, "CloseButton", &RechargeAdUILogic::OnClose};
  WhileShown mChanges{this, &RechargeAdUILogic::ReloadDatas, OnDelegateOnReceiveRechargeAdInfo};
  List<Ref<PROTO_RECHARGE_IMAGE::TImageInfo>> mAdverts;   // also those seen for the last time today
  Closed mClosed = nullptr;
};
