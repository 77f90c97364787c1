// The chosen stage: who waits there, whom the player sends, what he wins, and the buttons that begin the fight.
#pragma once
#include "career/stage/CarrerRwardTypeItem.h"
#include "career/stage/stage_ships.h"
#include "ui/framework/screen.h"

// Binds the page of one stage to the nodes of its template and draws it all from mStage. SetStage
// is the way in; after that ReloadDatas redraws everything, and UpdateMine just the line-up with
// its type counts. OnUpdate passes each frame on to the line-up's cells.
class MapCareerInfo : public Screen {
 public:
  void SetStage(const Row<StdCampaignCheckPoint>& stage);
  void ReloadDatas() override;
  void OnUpdate() override;
  void UpdateMine();   // the line-up has changed

 private:
  void ShowEnemies();
  void ShowButtons();
  void StartBattle();
  void StartWipeOut();
  void ClickLeft() { Page(-1); }
  void ClickRight() { Page(1); }
  // Counts in visible widths of the enemy row; negative goes left.
  void Page(int pages);

  Child<Label> mTitle{this, "Title"}, mFightCount{this, "FightCount"}, mLimitDesc{this, "LimitDesc"},
      mLimitLabel{this, "LimitLabel", "ID_PVECarrer_LimitInfo"};
  Child<Label> mEnemyLabel{this, "EnemyLabel", "ID_PVECarrer_EnemyInfo"},
      mMineLabel{this, "MineLabel", "ID_PVECarrer_MineInfo"},
      mRewardLabel{this, "RewardLabel", "ID_PVECarrer_RewardInfo"};
  // The same cell serves both: enemies get a bare number, the player's ships a number against the
  // stage's limit.
  GUIGrid<MapShipTypeItem> mEnemyTypes{this, "EnemyGrid", "ShipType"}, mMineTypes{this, "MineGrid", "ShipType"};
  GUIGrid<MapCarrerEnemyItem> mEnemies{this, "EnemyScroview/Grid", "EnemyShipItem"};
  GUIGrid<MapCareerAddShipItem> mMine{this, "ShipSelectdScroview/Grid", "AddShipItem"};
  GUIGrid<CarrerRwardTypeItem> mRewards{this, "RewardGrid", "RewardItem"};
  Click mLeft{this, "Left", &MapCareerInfo::ClickLeft}, mRight{this, "Right", &MapCareerInfo::ClickRight};
  Click mBattle{this, "BattleBtn", &MapCareerInfo::StartBattle},
      mWipeOut{this, "WipeoutBtn", &MapCareerInfo::StartWipeOut};
  // The cost is written on the button itself, so it is hidden along with it; the wipe-out's does
  // the same.
  Child<Label> mBattleLabel{this, "BattleBtn/Label", "ID_PVECarrer_StartBattle"}, mFuel{this, "BattleBtn/Num"};
  Child<Label> mWipeOutLabel{this, "WipeoutBtn/Label", "ID_PVECarrer_WipeOut"}, mItems{this, "WipeoutBtn/FightNum"};
  Child<Texture> mItemIcon{this, "WipeoutBtn/Icons"};
  Row<StdCampaignCheckPoint> mStage;
};
