// What is in one box. Who has it waiting opens it here.
#pragma once
#include "guild/GuildDialog.h"
#include "handlers/guild/guild_boss.h"
#include "ui/cells/SimpleItemBase.h"

// A dialog for a single box with two tabs. A tab's click sets mCurSelectType and calls
// ReloadDatas(), which rebuilds the view from that, mCurDateId and the award last received. News
// of the award takes the same path through mChanges.
class GuildBossAwardReceiveUILogic : public GuildDialog {
 public:
  void OnOpen(const Any& param) override;   // the box, of StdFleetBossLayerAward
  void ReloadDatas() override;

 private:
  enum Tab { Personal, Fleet };
  // A prize cell with a mark on top; ReloadDatas() switches the marks of all cells together.
  struct GuildBossAwardPItem : SimpleItemBase {
    Node mIsAward{this, "IsAward"};
  };
  // The request carries no box id. Nothing changes here until OnDelegateReceiveBossAwardInfo
  // brings the new state.
  void OnClickReceiveButton();
  void OnClickPersonalItem() {
    mCurSelectType = Personal;
    ReloadDatas();
  }
  void OnClickFleetItem() {
    mCurSelectType = Fleet;
    ReloadDatas();
  }

  Child<Label> mBoxName{this, "BoxName"}, mReceiveDesc{this, "ReceiveDesc"};
  GUIGrid<GuildBossAwardPItem> mAward{this, "PRewardGrid", "PRewardItem"};
  Click mPersonalItem{this, "PersonalItem", &GuildBossAwardReceiveUILogic::OnClickPersonalItem};
  Click mFleetItem{this, "FleetItem", &GuildBossAwardReceiveUILogic::OnClickFleetItem};
  Node mPersonalChoose{this, "PersonalItem/Choose"}, mFleetChoose{this, "FleetItem/Choose"};
  Click mReceiveButton{this, "ReceiveButton", &GuildBossAwardReceiveUILogic::OnClickReceiveButton};
  Click mCloseButton{this, "CloseButton", &GuildBossAwardReceiveUILogic::OnClose};
  WhileShown mChanges{this, &GuildBossAwardReceiveUILogic::ReloadDatas, OnDelegateReceiveBossAwardInfo};
  Tab mCurSelectType = Personal;
  int mCurDateId = 0;
};
