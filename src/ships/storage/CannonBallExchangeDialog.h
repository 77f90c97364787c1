// Turns ammunition into another type of the same stars, level and fit, for a price.
#pragma once
#include "handlers/items/cannon_balls.h"
#include "ships/storage/cannon_balls_shown.h"

// Holds the chosen source, target and count together with the widgets that show them. The source
// must be set before the dialog is shown, because ShowUI derives the candidates from it. Clicks
// change the state and redraw; messages about ammunition redraw through the three WhileShown
// members.
class CannonBallExchangeDialog : public Screen {
 public:
  CannonBallExchangeDialog();
  void SetSourceBallId(std::uint32_t ballId);
  void SetTargetBallId(std::uint32_t ballId);
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // The target's picture is a button as well: it opens and closes the list of candidates.
  struct TargetCell : CannonBallCell {
    Click mSelf{this, ".", &TargetCell::OnClickCell};
    void OnClickCell() { Owner<CannonBallExchangeDialog>().ChooseBallTypeSwitch(); }
  };
  // One candidate in that list. ReloadBallType fills it, and a click makes its ball the target.
  struct BallTypeCell : GUIGridCell {
    Child<Label> mBallTypeLabel{this, "BallTypeLabel"};
    Node mLine{this, "Line"};
    Click mSelf{this, ".", &BallTypeCell::OnClickCell};
    void OnClickCell();
    int mBallId = 0;
  };

  void CalcExchangeType();
  void ChooseBallTypeSwitch();
  void ReloadBallType();
  void ReloadTargetCannonBall();
  void ReloadExchageCount();
  void ReloadCurrency();
  // Asks the stock each time, so a redraw after a message shows the new number.
  std::uint32_t Held() const;
  void OnClickAdd();
  void OnClickDis();
  void OnInputChange();
  void OnClickExchangeButton();
  void Send();
  void OnExchanged();
  void OnDeleted(const PROTO_CANNONBALL::TSM_CANNONBALL_DELETE& msg);

  Slot<CannonBallSummary> mSource{this, "InfoBase"};
  CannonBallProperties mSourcePropteryGrid{this, "SourceGrid"}, mTargetPropertyGrid{this, "TargetGrid"};
  Node mBallTypeNode{this, "BallTypeNode"}, mAddSprite{this, "AddSprite"};
  Node mExchangeEffect{this, "YRLA_ui_shengjiliuugang?"};
  GUIGrid<BallTypeCell> mBallTypeGrid{this, "BallTypeGrid"};
  Slot<TargetCell> mTargetItem{this, "TargetItem"};
  Child<Label> mHaveLabel{this, "HaveLabel", "ID_Shop_Have"}, mItemCounter{this, "ItemCounter"};
  Child<Label> mCurrencyCount{this, "CurrencyCount"};
  Child<Sprite> mCurrencyIcon{this, "CurrencyIcon"};
  Child<InputField> mInput{this, "Input", &CannonBallExchangeDialog::OnInputChange};
  Click mAddButton{this, "AddButton", &CannonBallExchangeDialog::OnClickAdd};
  Click mDisButton{this, "DisButton", &CannonBallExchangeDialog::OnClickDis};
  // Details need no opening of their own: this button just closes the dialog, like the close
  // button.
  Click mDetailButton{this, "DetailButton", &CannonBallExchangeDialog::Close, "ID_Storage_CannonBall_Info"};
  Click mExchangeButton{this, "ExchangeButton", &CannonBallExchangeDialog::OnClickExchangeButton,
                        "ID_Storage_CannonBall_Exchange"};
  Click mCloseButton{this, "CloseExchangeButton", &CannonBallExchangeDialog::Close};
  // An update counts as a finished exchange and plays the effect; an addition merely redraws.
  WhileShown mChanges{this, &CannonBallExchangeDialog::OnExchanged, OnDelegateOnReceiveCannonBallUpdate};
  WhileShown mAdditions{this, &CannonBallExchangeDialog::ReloadDatas, OnDelegateOnReceiveCannonBallAppend};
  WhileShown mDeletions{this, &CannonBallExchangeDialog::OnDeleted, OnDelegateOnReceiveCannonBallDelete};

  std::uint32_t mSourceBallId = 0, mTargetBallId = 0;   // target 0: none chosen yet
  // Starts at 1 with each opening. The buttons do not take it below 1, but typing can make it 0.
  int mCount = 1;
  // Filled by CalcExchangeType in ShowUI; ReloadDatas draws it without working it out again.
  List<int> mExchangeBalls;   // what the source may become
};
