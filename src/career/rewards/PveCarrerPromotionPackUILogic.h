// A pack that the server offers to somebody who is stuck in the career, for a while.
#pragma once
#include "handlers/career/career.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/common/PopUp.h"

namespace PROTO_MYCAREER_PACK {
struct TPack;
}

class PveCarrerPromotionPackUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override;

 private:
  void OnClickBuyButton();
  Child<Label> mTitle{this, "TitleLabel"}, mSmallTitle{this, "SmallTitleLabel"}, mMessage{this, "MessageLabel"},
      mGifts{this, "FuZengLabel", "ID_Rank_PromotionPack_FuZeng"},
      mSale{this, "XSQGLabel", "ID_Rank_PromotionPack_XSQG"},
      mTimeCaption{this, "HJSLabel", "ID_Rank_PromotionPack_HJS"}, mTime{this, "TimeLabel"},
      mDiscount{this, "RMBZKLabel"}, mBefore{this, "YuanJiaLabel"}, mPrice{this, "XianJiaLabel"};
  Slot<TaskItemContentItem> mBigItem{this, "BigItem"};
  GUIGrid<TaskItemContentItem> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  Click mBuy{this, "BuyButton", &PveCarrerPromotionPackUILogic::OnClickBuyButton, "ID_Shop_BuyTitle"};
  Node mSoldOut{this, "UnBuyButton"};
  Child<Label> mSoldOutLabel{this, "UnBuyButton/Label", "ID_Shop_CanNotBuy"};
  Click mClose{this, "CloseButton", &PveCarrerPromotionPackUILogic::OnClose};
  WhileShown mNews{this, &PveCarrerPromotionPackUILogic::ReloadDatas, OnDelegateRecivePVECarrerPackUpdate};
  Ref<PROTO_MYCAREER_PACK::TPack> mData;
};
