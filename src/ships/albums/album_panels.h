// What opens within the book of albums: one album with its ships, what levels pay, and the badges that they lead to.
#pragma once
#include "data/global/ships/ship_collections.h"
#include "tables/StdShipCollect.h"
#include "ui/cells/Common2023Item.h"
#include "ui/cells/Common2025UIShip.h"
#include "ui/framework/screen.h"

// Three screens that bind their widgets to named nodes and draw them in ReloadDatas. The book is
// opened with an id, which leads to the one album it shows; the other two take no parameter. Their
// rows are grids of cells, and a reward cell handles its own button.
class PrefabCollectingBook : public Screen {
 public:
  void OnOpen(const Any& param) override;   // its id in StdShipCollect
  void ReloadDatas() override;

 private:
  Child<Label> lblTitle{this, "lblTitle"}, lblProperties{this, "lblBookProperties"},
      lblProgressNum{this, "lblProgressNum"};
  Node sprComplete{this, "sprBookComplete"};
  GUIGrid<Common2025UIShip> grdShip{this, "grdShip"};
  Click mClose{this, "btnCloseBook", &PrefabCollectingBook::HideUI};
  // ReloadDatas takes no argument, so the album has to be remembered here between the opening and
  // later redraws.
  Row<StdShipCollect> mCollect;
};

class PrefabReceiveReward : public Screen {
 public:
  void ReloadDatas() override;

 private:
  struct PrefabReward : GUIGridCell {
    // The claim button calls its cell and not the screen, so the cell must carry in tableId what
    // to claim.
    void OnComplete();
    Child<Label> lblLevel{this, "lblLevel"}, lblLevelTips{this, "lblLevelTips"};
    GUIGrid<Common2023Item> mItems{this, "grdRewardItem"};
    Click mReceive{this, "btnReceive", &PrefabReward::OnComplete, "ID_Receive"};
    Node mClaimed{this, "Claimed"};
    int tableId = 0;   // the level that a touch claims
  };
  void ShowReward(PrefabReward& cell, int row);
  GUIGrid<PrefabReward> mRewards{this, "wrapexReward", &PrefabReceiveReward::ShowReward};
  Child<Label> lblTitle{this, "lblRewardTitle", "ID_collection_18_system"};
  Click mClose{this, "btnCloseReward", &PrefabReceiveReward::HideUI};
  List<int> rewardIdUIArray;
};

class PrefabCollectingShipLevel : public Screen {
 public:
  void ReloadDatas() override;

 private:
  // Only lblCurrent gets its text from a key given here; the picture and the levels have to be
  // filled for each row.
  struct Badge : GUIGridCell {
    Child<Texture> mPicture{this, "Picture"};
    Child<Label> mLevels{this, "LevelTips"};
    Node mCurrent{this, "sprCurrent"};
    Child<Label> lblCurrent{this, "lblCurrent", "ID_collection_22_system"};
  };
  GUIGrid<Badge> grdGrid{this, "grdLevel"};
  Child<Label> lblTitle{this, "lblLevelTitle", "ID_collection_21_system"},
      lblLevelHelp{this, "lblLevelHelp", "ID_collection_23_system"};
  Click mClose{this, "btnCloseLevel", &PrefabCollectingShipLevel::HideUI};
};
