// The report for who looked on: both sides next to each other.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_ROOM_WATCH {
struct TReportPlayer;
}

class BattleWatchReportUILogic : public Screen {
 public:
  // The parameter defaults to null, so a caller may open the screen without passing it anything.
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;
  void ReloadDatas() override;
  // Doubles as the click handler of mCloseButton, so a change here alters the button as well.
  void OnClose() override;

 private:
  struct WatchReportPlayerItem : GUIGridCell {
    void UpdateInfo(const Ref<PROTO_ROOM_WATCH::TReportPlayer>& player);   // none: this side has fewer
    Child<Label> mName{this, "Name"}, mKillCounter{this, "KillCounter"}, mDamageNumber{this, "Damage"},
        mTeamName{this, "TeamName"}, mShipName{this, "ShipName"}, mHelpCount{this, "HelpCount"},
        mLightCount{this, "LightCount"};
    Child<Sprite> mShipType{this, "ShipType"};
    Node mMvp{this, "Mvp"};
  };
  // Each row carries one player of either side. Both slots use the same cell type, so a change to
  // WatchReportPlayerItem shows on the left and on the right alike.
  struct WatchReportItem : GUIGridCell {
    Slot<WatchReportPlayerItem> mPlayerA{this, "PlayerA"}, mPlayerB{this, "PlayerB"};
    Node mGround{this, "BG"};
  };
  GUIGrid<WatchReportItem> mRows{this, "Grid", "Info"};
  Child<Label> mRecordLabel{this, "RecordLabel"}, mTeamScore{this, "TeamScore"}, mEnemyScore{this, "EnemyScore"};
  Click mCloseButton{this, "CloseButton", &BattleWatchReportUILogic::OnClose};
};
