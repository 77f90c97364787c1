// Shows one kind of ammunition; leads to rank-up and exchange.
#pragma once
#include "handlers/items/cannon_balls.h"
#include "ships/storage/cannon_balls_shown.h"

// Keeps one ammunition id and draws the rest from it. It redraws when the id changes while the
// dialog is visible, and when the ammunition delegates fire while it is shown.
class CannonBallInfoDialog : public Screen {
 public:
  CannonBallInfoDialog();
  bool IsHidePreUI() const override { return false; }
  void SetBallId(std::uint32_t ballId);
  void ReloadDatas() override;   // draws everything from the store; may run at any time

 private:
  void OnClickRankUpButton();
  void OnClickExchangeButton();

  Slot<CannonBallSummary> mBall{this, "InfoBase"};
  CannonBallProperties mPropGrid{this, "PropertyGrid"};
  Child<Label> mHaveLabel{this, "HaveLabel", "ID_Shop_Have"}, mItemCounter{this, "ItemCounter"};
  Click mExchangeButton{this, "ExchangeButton", &CannonBallInfoDialog::OnClickExchangeButton,
                        "ID_Storage_CannonBall_Exchange"};
  Click mRankUpButton{this, "RankUpButton", &CannonBallInfoDialog::OnClickRankUpButton, "ID_Storage_CannonBall_RankUp"};
  Click mCloseButton{this, "CloseInfoButton", &CannonBallInfoDialog::Close};
  // The three kinds of change lead to the same full redraw, so it doesn't matter which id they
  // touched.
  WhileShown mChanges{this, &CannonBallInfoDialog::ReloadDatas, OnDelegateOnReceiveCannonBallUpdate,
                      OnDelegateOnReceiveCannonBallAppend, OnDelegateOnReceiveCannonBallDelete};
  // The row is looked up again at each redraw, so only the id has to be kept.
  std::uint32_t mBallId = 0;
};
