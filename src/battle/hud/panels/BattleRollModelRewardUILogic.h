// What a battle has left is rolled for, round by round: this one and the next, and what everybody has thrown so far.
#pragma once
#include "battle/handlers/rolls.h"
#include "battle/hud/news/BattleChatUILogic.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

namespace PROTO_ARENA_LOGIC {
struct TRollReward;
struct TSM_ROLL_REPORTFROM;
}

class BattleRollModelRewardUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void OnClose() override {}   // it goes with the rounds
  bool IsHidePreUI() const override { return false; }

 private:
  struct PrefabRoundInfo : GUIGridCell {
    void Show(const Ref<PROTO_ARENA_LOGIC::TRollReward>& reward);   // none: hidden
    void SetCountDown();
    void Answer(bool wantsIt);
    void OnbtnSieveClick() { Answer(true); }
    void OnbtnGiveUpClick() { Answer(false); }
    Slot<SimpleItemBase> mItem{this, "Item"};
    Child<Label> mRound{this, "lblRound"}, mCountDown{this, "lblCountDown"}, mWinner{this, "lblWinner"};
    Child<ProgressBar> mTime{this, "sldTime"};
    Node mChoice{this, "Choice"};
    Click mSieve{this, "btnSieve", &PrefabRoundInfo::OnbtnSieveClick, "ID_RichManChance"};
    Click mGiveUp{this, "btnGiveUp", &PrefabRoundInfo::OnbtnGiveUpClick, "ID_BatleSupplies_BtnClose"};
    Ref<PROTO_ARENA_LOGIC::TRollReward> reward;
    std::uint32_t round = 0;
    double mBegan = 0;
    bool mIsRunning = false;     // else it is over, or waits for the one before
    bool mHasAnswered = false;   // the server hasn't replied yet
  };
  struct PrefabReportFromItem : GUIGridCell {
    Child<Label> mText{this, "lblReportFromItem"};
  };
  void ShowReports();
  Part<BattleChatUILogic> mChat{this, "BattleChat"};   // beside it: what they say while they roll
  Slot<PrefabRoundInfo> mRounds[2]{{this, "prefabRoundInfo"}, {this, "goprefabRoundInfo"}};   // odd ones, even ones
  GUIGrid<PrefabReportFromItem> mReports{this, "ReportGrid", "prefabReportFromItem"};
  Child<Label> mTitle{this, "lblTitle", "ID_BattleRoll_Title"}, mDes{this, "lblDes"};
  WhileShown mRewards{this, &BattleRollModelRewardUILogic::ReloadDatas, OnRollRewardsChanged};
  WhileShown mNews{this, &BattleRollModelRewardUILogic::ShowReports, OnUpdateRollReportFrom};
};
