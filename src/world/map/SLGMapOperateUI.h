// The panel beside the grid that was touched: what it is, whose, how long it is protected, and what the player may do.
#pragma once
#include "ui/framework/screen.h"
#include "world/orders/ArmyGroupStationedUILogic.h"

namespace PROTO_SOCIAL_SLG_WAR {
struct TSCM_SLGWAR_MAPTEAM_INFO;
}

// Holds little of its own: the grid's id, the time of the last share and a countdown. Owner,
// protection and rules are read from the shared data whenever they are needed, so the panel can't
// keep a stale copy of them.
class SLGMapOperateUI : public Screen {
 public:
  SLGMapOperateUI();
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;   // the grid's id
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  void ShowActions();
  void RefGridTips();
  // Answers what ShowActions asked; it writes the number of teams and leaves the buttons alone.
  void ReceiveSLGMapTeamInfo(const PROTO_SOCIAL_SLG_WAR::TSCM_SLGWAR_MAPTEAM_INFO& info);
  std::int64_t ProtectedFor() const;   // seconds; 0: anybody may attack it
  bool IsFree();                       // tells the player when it is protected
  // The common end of stationing, attack and group fight: closes the panel, then opens the choice
  // of teams for this grid with the given type.
  void Order(ArmyGroupStationedUILogic::UILogicType type);
  void StationGrid();
  void AttackToGrid();
  void ClickGroupFight();
  void ClickGroupDef();
  void ClickDestroyBtn();
  void ClickDetials();
  void ClickShare();
  // 0 is for the country, 1 for the fleet, as ClickGroupDef passes them.
  void Defend(int type);

  Node mMenu{this, "Menu"};
  Child<Label> mGridNameLabel{this, "GridName"}, mPosLabel{this, "Name/GridPos"}, mTeamsCutLabel{this, "TeamsCut"},
      mYield{this, "Yield"};
  Node mTips{this, "GridBtnTips"};
  Child<Label> mTipsLabel{this, "GridTips"};
  Node mActionGrid{this, "WarGrid"}, mOperateGrid{this, "OperateGrid"};
  Click mAttackBtn{this, "GridWarAttack", &SLGMapOperateUI::AttackToGrid},
      mGroupFightBtn{this, "GridWarGroup", &SLGMapOperateUI::ClickGroupFight},
      mStationBtn{this, "GridWarStation", &SLGMapOperateUI::StationGrid},
      mGroupDefBtn{this, "GridWarDefGroup", &SLGMapOperateUI::ClickGroupDef},
      mDestroyBtn{this, "GridWarDestroy", &SLGMapOperateUI::ClickDestroyBtn},
      mDetialsBtn{this, "GridBtnDetials", &SLGMapOperateUI::ClickDetials},
      mShareBtn{this, "GridBtnShare", &SLGMapOperateUI::ClickShare};
  // One caption for each button above, in the same order; a new button needs its line here and a
  // larger count.
  Child<Label> mCaptions[7]{{this, "GridWarAttack/GridPos", "ID_SLGWAR_TeamAttack"},
                            {this, "GridWarGroup/GridPos", "ID_SLGWAR_SendTeamGroupFight"},
                            {this, "GridWarStation/GridPos", "ID_StdSLGWarjiemianmiaoshu020"},
                            {this, "GridWarDefGroup/GridPos", "ID_SLGWAR_SendTeamGroupDef"},
                            {this, "GridWarDestroy/GridPos", "ID_StdSLGWarLatticeDestroy"},
                            {this, "GridBtnDetials/GridPos", "ID_SLGWar_Info_2"},
                            {this, "GridBtnShare/GridPos", "ID_Share"}};
  WhileShown mTeamInfo, mGridNews;
  // Set by OnOpen; the other methods rely on it.
  int mGrid = 0;
  // Far enough below zero that the first share passes even when the clock has just started: 0 -
  // (-999) is more than the pause of 300.
  double mShareTime = -999;   // when the last share was sent
  // Seconds until the protection is shown anew; at 0 the first OnUpdate does it at once.
  float mRefTime = 0;
};
