// What two partners can buy with the intimacy that they have gained. They can also give some to each other, and read
// who did what.
#pragma once
#include "handlers/social/companions.h"
#include "shop/goods/ShopStuffUILogic.h"
#include "social/friends/bonds/BuyLogDialog.h"
#include "social/friends/bonds/DonateDialog.h"
#include "social/friends/bonds/PartnerCard.h"

class PartnerExchangeUI : public ShopStuffUILogic {
 public:
  bool IsHidePreUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override { UIBase::OnClose(); }   // the window closes as a whole

 private:
  void MyReload();
  void OnReceiveCompanionUpdate();
  void OnClickBackButton();
  void OnClickPrivilegeButton();
  void OnClickSendButton();
  void OnClickReceiveButton();
  void OnClickLogButton();

  Slot<Closeness> mCloseness{this, "."};
  Click mBackButton{this, "BackButton", &PartnerExchangeUI::OnClickBackButton};
  Click mPrivilegeButton{this, "PrivilegeButton", &PartnerExchangeUI::OnClickPrivilegeButton};
  Click mSendButton{this, "SendButton", &PartnerExchangeUI::OnClickSendButton, "ID_Friend_Handsel"};
  Click mReceiveButton{this, "ReceiveButton", &PartnerExchangeUI::OnClickReceiveButton, "ID_Receive"};
  Click mLogButton{this, "LogButton", &PartnerExchangeUI::OnClickLogButton, "ID_Friend_Partner_BuyLog"};
  Node mReceiveEffect{this, "YRLA_ui_zhanyou_tubiao"};
  Part<DonateDialog> mDonateDialog{this, "DonateDialogPanel"};
  Part<BuyLogDialog> mBuyLogDialog{this, "BuyLogDialogPanel"};
  WhileShown mBondChanges{this, &PartnerExchangeUI::OnReceiveCompanionUpdate, OnDelegateReceiveCompanionList};
  Ref<FriendItemData> mPartnerData;
};
