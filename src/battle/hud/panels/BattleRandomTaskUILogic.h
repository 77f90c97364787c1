// A task that all players of a battle have: a line that tells how far they are, and a card that explains it at first.
#pragma once
#include "battle/hud/Hears.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

class BattleRandomTaskUILogic : public Screen {
 public:
  ~BattleRandomTaskUILogic() override;
  void OnClose() override { OnClickClose(); }   // the back key
  void ReloadDatas() override;
  void ShowRandomTaskDialog();
  bool RandomTaskDialogIsShow() const { return mRandomTaskDialog.IsActive(); }
  bool IsBaseUI() const override { return true; }

 private:
  void OnClickClose() { mRandomTaskDialog.SetActive(false); }
  struct Star : GUIGridCell {};
  Child<Label> mTaskInfo{this, "TaskInfo"};
  Node mRandomTaskDialog{this, "TaskDialog"};
  Child<Label> mTitleLabel{this, "Title", "ID_BattleRandomTask_Title"}, mDescription{this, "Description"};
  Child<Label> mGongxunLabel{this, "GongxunLabel", "ID_GongJi"}, mGongxunValue{this, "GongxunValue"};
  Node mRewardCurrency{this, "RewardCurrency"};
  Child<Label> mCurrencyValue{this, "CurrencyValue"};
  Child<Sprite> mCurrencySp{this, "CurrencySp"};
  GUIGrid<SimpleItemBase> mRewards{this, "RewardGrid", "RewardItem"};
  GUIGrid<Star> mStars{this, "StarsGrid", "StarItem"};
  Click mClose{this, "CloseButton", &BattleRandomTaskUILogic::OnClickClose};
  WhileShown mProgress[2]{{this, &BattleRandomTaskUILogic::ReloadDatas, MsgType_Arena, MsgCmd_BattleRandomTaskUpdate},
                          {this, &BattleRandomTaskUILogic::ReloadDatas, MsgType_Arena, MsgCmd_BattleRandomTaskReLogin}};
};
