// The VIP levels, one a page: what each of them allows, its free gift, and the one that it lets the player buy.
#pragma once
#include "handlers/player/currencies.h"
#include "handlers/player/role.h"
#include "handlers/shops/vip.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"

// Holds the controls and the state of the VIP screen, which has two halves. One half follows the
// player's own level, the other the level in view, and a details panel lies on top. The arrows
// change mLevel and redraw, while the buttons for the gifts act on whatever level mLevel holds at
// the time.
struct StdVip;

class VIPUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // the level in view; none or 0: the player's own
  void ShowUI(const Any& param) override;
  // Goes through this class's ShowUI, so the currency bar is set up again as well.
  void OnPushedAgain(const Any& Param) override { ShowUI(Param); }
  void ReloadDatas() override;

 private:
  // This and the next two are the parts of ReloadDatas. They rely on its range check and shouldn't
  // be called before it.
  void ShowProgress();
  void ShowLevel(const StdVip& level);
  void ShowButtons();
  void Turn(int pages);
  void OnClickLeftButton() { Turn(-1); }
  void OnClickRightButton() { Turn(1); }
  void OnClickReceiveButton();
  void OnClickBuyButton();
  // Only the visibility changes here, because ShowLevel has already filled the lines.
  void OnClickVipInfoShow() { mDetails.SetActive(true); }
  void OnClickVipInfoClose() { mDetails.SetActive(false); }

  Child<Label> mTitle{this, "Title", "ID_Recharge_Privilege"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Click mCloseButton{this, "CloseButton", &VIPUILogic::Close};

  // The player's own level
  Child<Sprite> mCurVIPLVIcon{this, "CurVIPLVIcon"}, mNextVIPLVIcon{this, "NextVIPLVIcon"}, mBar{this, "ProgressBar"};
  // Hidden once the player has reached the highest level.
  Node mMissing{this, "MaxVIPLV"};
  Child<Label> mPriceTitle{this, "PriceTitle", "ID_VIP_ContinueRecharge"}, mPrice{this, "Price"},
      mLVTitle{this, "LVTitle", "ID_VIP_ToUpgradePrivileges"};
  // The store is opened by its class name as text, so renaming that class means changing this
  // string too.
  Click mRechargeButton{this, "RechargeButton", [] { OpenByName("RechargeUILogic"); }, "ID_Recharge_Title"};

  // The one in view
  Child<Texture> mPicture{this, "TexBackground"};
  Child<Sprite> mEmblem{this, "LTLVBG"};
  Child<Label> mName{this, "SprVipLevel"}, mRechargeDesc{this, "VIPRechargeDesc"};
  // One cell type for two grids, the privileges on the page and those in the details panel.
  struct Line : GUIGridCell {
    Child<Label> mText{this, "."};
  };
  GUIGrid<Line> mPrivileges{this, "PrivilegeGrid", "Privilege"};
  Click mLeftButton{this, "LeftButton", &VIPUILogic::OnClickLeftButton},
      mRightButton{this, "RightButton", &VIPUILogic::OnClickRightButton};
  Click mInfoShow{this, "BtnVipInfoShow", &VIPUILogic::OnClickVipInfoShow, "ID_Commander_DoCheck"};

  Child<Label> mFreeTitle{this, "PrivilegSpreeDescLabel", "ID_VIP_VipPacks"},
      mBuyTitle{this, "LblBuyVipDesc", "ID_VIP_GoldPrivilegeGiftBag"};
  GUIGrid<SimpleItemBase> mFree{this, "RewardGrid", "RewardItem"}, mPackage{this, "BuyGrid", "BuyItem"};
  Click mReceiveButton{this, "ReceiveButton", &VIPUILogic::OnClickReceiveButton};
  Click mBuyButton{this, "BuyButton", &VIPUILogic::OnClickBuyButton};
  Child<Label> mPackagePrice{this, "PackagePrice"}, mSecondPrice{this, "PackagePrice1"};
  Child<Sprite> mPackagePriceIcon{this, "PackagePriceIcon"}, mSecondPriceIcon{this, "PackagePriceIcon1"};
  // Visible only if the level's package has a second price above 0.
  Node mTwoPrice{this, "TwoPrice"};

  Node mDetails{this, "VIPInfo"};
  Child<Label> mDetailsTitle{this, "LblTitle", "ID_VIP_PrivilegesDetails"};
  GUIGrid<Line> mDetailLines{this, "InfoPrivilegeGrid", "InfoPrivilege"};
  Click mInfoClose{this, "BtnClose", &VIPUILogic::OnClickVipInfoClose};

  WhileShown mChanges{this, &VIPUILogic::ReloadDatas, OnReceiveVIPLevel, OnReceiveVipGifts};
  // Starts at 1, the lowest page. It is also the row in the level table and the index into the
  // gift states.
  int mLevel = 1;   // in view
};
