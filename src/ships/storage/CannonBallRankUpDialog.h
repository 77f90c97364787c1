// Makes better ammunition out of several pieces, for a price.
#pragma once
#include "handlers/items/cannon_balls.h"
#include "ships/storage/cannon_balls_shown.h"

// Holds the chosen source and how often to rank it up, and draws the rest from these two, the
// tables and the player's stock. Cells of the item grid set the source, the type choice clears it,
// and the input and its two buttons move the count. Changes in the ammunition come back through
// the delegates at the end.
class CannonBallRankUpDialog : public Screen {
 public:
  CannonBallRankUpDialog();
  void SetBallId(std::uint32_t ballId);
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 private:
  struct ItemCell : CannonBallCell {
    Click mSelf{this, ".", &ItemCell::OnClickCell};
    // Goes through the same door as callers from outside, so a click also puts the count back to
    // 1.
    void OnClickCell() { Owner<CannonBallRankUpDialog>().SetBallId(BallId()); }
  };

  void OnType();
  void ReloadSourceTarget();
  void ReloadRankUpCount();
  void OnClickAdd();
  void OnClickDis();
  void OnInputChange();
  void OnClickHelp();
  void OnClickRankUpButton();
  void Send();
  void OnRankedUp();

  GUIGrid<ItemCell> mItemGrid{this, "ItemGrid"};
  Slot<CannonBallCell> mSourceItem{this, "SourceItem"}, mTargetItem{this, "TargetItem"};
  CannonBallProperties mSourcePropertysGrid{this, "SourcePropertysGrid"},
      mTargetPropertysGrid{this, "TargetPropertysGrid"};
  Slot<CannonBallTypeChoice> mBallType{this, "."};
  Node mEffect{this, "YRLA_ui_StorageFrame_gaizao?"};
  Child<Label> mRankUpCountLabel{this, "RankUpCountLabel", "ID_CallonBall_RankUp_ChooseNum"};
  Child<Label> mRankUpCountTipsLabel{this, "RankUpCountTipsLabel"}, mCurrencyNum{this, "CurrencyNum"};
  Child<Sprite> mCurrencyIcon{this, "CurrencyIcon"};
  Child<InputField> mInput{this, "Input", &CannonBallRankUpDialog::OnInputChange};
  Click mAddButton{this, "AddButton", &CannonBallRankUpDialog::OnClickAdd};
  Click mDisButton{this, "DisButton", &CannonBallRankUpDialog::OnClickDis};
  Click mHelpButton{this, "HelpButton", &CannonBallRankUpDialog::OnClickHelp};
  // Leaves just as the close button does, forgetting the source.
  Click mDetailButton{this, "DetailButton", &CannonBallRankUpDialog::OnClose, "ID_Storage_CannonBall_Info"};
  Click mRankUpButton{this, "RankUpButton", &CannonBallRankUpDialog::OnClickRankUpButton, "ID_CannonBall_RankUp"};
  Click mCloseButton{this, "CloseRankUpButton", &CannonBallRankUpDialog::OnClose};
  // Has to stay below mBallType: members are initialised in the order they are declared, and this
  // one reads its onChange.
  WhileShown mTypes{this, &CannonBallRankUpDialog::OnType, mBallType->onChange};
  // An update is taken as a finished rank-up and lights the effect; entries added or deleted only
  // cause a redraw.
  WhileShown mChanges{this, &CannonBallRankUpDialog::OnRankedUp, OnDelegateOnReceiveCannonBallUpdate};
  WhileShown mOthers{this, &CannonBallRankUpDialog::ReloadDatas, OnDelegateOnReceiveCannonBallAppend,
                     OnDelegateOnReceiveCannonBallDelete};
  std::uint32_t mBallId = 0;   // 0: none chosen yet
  // Counts target pieces, not source pieces: 2 at a remakeNum of 5 uses up 10.
  int mCount = 1;
};
