// For who looks on: all ships of both sides, and a touch on one follows her.
#pragma once
#include "ui/framework/screen.h"

class ShipController;

class BattleWatchUILogic : public Screen {
 public:
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }
  bool IsHidePreUI() const override { return false; }

 private:
  struct BattleWatchTeamItem : GUIGridCell {
    void Init() override { mName->supportEncoding = false; }
    void UpdateInfos(Weak<ShipController> ship);
    void OnClickWatchTeamItem();
    Click mSelf{this, ".", &BattleWatchTeamItem::OnClickWatchTeamItem};
    Child<Label> mName{this, "RoleName"}, mHpLabel{this, "HpLabel"};
    Child<Sprite> mShipType{this, "ShipIcon"}, mHp{this, "Hp"};
    Node mSelect{this, "Select"}, mShouJi{this, "ShouJi"};
    Weak<ShipController> mController;
    int LastShipHp = 0;
    float mHitTime = 0;   // seconds that the hit still shows
  };
  void ShowTeam(GUIGrid<BattleWatchTeamItem>& grid, const List<Weak<ShipController>>& ships);
  void OnClickQuiteWatchGame();
  void OnClickCameraZoom();
  void OnClickTopView();
  GUIGrid<BattleWatchTeamItem> mMyTeam{this, "MyTeamGrid", "TeamItem"}, mEnemyTeam{this, "EnemeyTeamGrid", "TeamItem"};
  Child<Label> mWatched{this, "Watched"};
  Click mCamZoom{this, "WatchZoom", &BattleWatchUILogic::OnClickCameraZoom};
  Click mTopView{this, "WatchFromAbove", &BattleWatchUILogic::OnClickTopView};
  Click mQuiteWatchGame{this, "QuiteButton", &BattleWatchUILogic::OnClickQuiteWatchGame, "ID_BattleLeave"};
};
