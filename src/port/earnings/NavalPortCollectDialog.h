// What a building has earned: digits roll in, then it flies to where it is counted.
//   Open<NavalPortCollectDialog>(Earnings{buildingId, count, {this, &Screen::OnTaken}});
#pragma once
#include "core/callback.h"
#include "engine/widgets/tween.h"
#include "ui/common/PopUp.h"

struct Earnings {
  int buildingId = 0;
  std::uint32_t count = 0;
  Callback taken;   // when the dialog is gone
};

class NavalPortCollectDialog : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  struct CollectItem : GUIGridCell {
    Child<Label> mNowValue{this, "NowValue"};
    Node mGuoGuang_fangAni{this, "YRLA_ui_guoguang_fang"};
  };
  void Leave();

  Child<Label> mDesLabel{this, "Description"};
  Child<Texture> mMainTexture{this, "MainTexture"};
  GUIGrid<CollectItem> mCollectGrid{this, "CollectGrid", "Item"};
  Child<TweenPosition> mTuoWeiTween{this, "YRLA_jungang_jianzhu_yinbi_tuowei"};
  Click mOKButton{this, "OKButton", &NavalPortCollectDialog::OnClose, "ID_OK"};
  Click mMask{this, "Mask", &NavalPortCollectDialog::OnClose};
  Earnings mData;
  double mShown = 0;       // by the clock
  bool bCloseUI = false;   // it flies
};
