// The ships on a stage's panel: enemies, and the player's line-up.
#pragma once
#include "data/global/career/career.h"
#include "ui/cells/MapCareerShipItem.h"

// What the page of a ship that the computer sails is opened with.
struct PveCarrerOpenShipParam {
  enum OpenType { Enemy = 1, Friend };

  Row<StdWarshipAI> data;
  Row<StdWarshipAIObject> dataObj;
  OpenType openType = Enemy;
  Weak<SceneObject> openItem;   // the cell that was touched
};

// An escort, or one who makes the others stronger.
class StageMark : public GUIGridCell {
 public:
  void Show(int aiGroup, int warshipId);   // of StdCampaignAIGroup; nothing for all others

 private:
  Child<Sprite> mSign{this, "."};
  Child<Label> mWord{this, "StatgeLable"};
};

class MapCarrerEnemyItem : public GUIGridCell {
 public:
  void UpdateItem(const PVECarrerAIShipData& ships, int aiGroup);

 private:
  void ClickOpenShipInfo();
  Slot<MapCareerShipItem> mShip{this, "ShipItem"};
  Child<Sprite> mDiffType{this, "DiffType"};
  Node mInfoGrid{this, "InfoGrid"};
  Slot<StageMark> mMark{this, "StatgeSp"};
  Node mShipNum{this, "ShipNumSp"};
  Child<Label> mShipNumLabel{this, "ShipNumSp/Label"};
  Click mTouch{this, "ShipItem", &MapCarrerEnemyItem::ClickOpenShipInfo};
  PVECarrerAIShipData mShips;
};

class MapCareerAddShipItem : public GUIGridCell {
 public:
  void UpdateItem(const ShipAddData& place);
  void Update() { mShip->Update(); }

 private:
  void ClickShip();
  Slot<MapCareerShipItem> mShip{this, "ShipItem"};
  Node mEmpty{this, "ZShipItem_New"}, mRole{this, "Role"}, mAssit{this, "Assit"}, mLock{this, "Lock"};
  Child<Label> mEmptyLabel{this, "ZShipItem_New/Label"};
  Slot<StageMark> mMark{this, "StatgeSp"};
  Click mTouchShip{this, "ShipItem", &MapCareerAddShipItem::ClickShip},
      mTouchEmpty{this, "ZShipItem_New", &MapCareerAddShipItem::ClickShip};
  ShipAddData mPlace;
};

class MapShipTypeItem : public GUIGridCell {   // how many ships of a type
 public:
  void UpdateItem(int type, int num);
  void UpdateItem(int type, int num, int limitNum);   // red when there are too many

 private:
  Child<Sprite> mSign{this, "ShipTypeSp"};
  Child<Label> mLabel{this, "Label"};
};
// The types that a stage takes.
void ShowTypeLimits(GUIGrid<MapShipTypeItem>& counters, const StdCampaignCheckPoint& stage,
                    const Dict<int, int>& types);
