// The ship that an offer brings: who she is, what she can do at her best, and a test drive. Fragment `PrizeShip`.
#pragma once
#include "ui/cells/ShipFace.h"

class PrizeShip : public GUIGridCell {
 public:
  struct Fact {
    int property;   // of hers; 0: just the words
    const char *name = nullptr, *value = nullptr;
  };
  void Show(int itemId, const List<Fact>& facts);   // of the item that stands for her

 private:
  void ShowTestDrive();
  void OnClickTryDriveButton();
  struct Line : GUIGridCell {
    Child<Label> mName{this, "PropertyLabel"}, mValue{this, "ValueLabel"};
  };
  Slot<ShipFace> mFace{this, "Face"};
  GUIGrid<Line> mFacts{this, "PropertyGrid", "Property"};
  Node mTryDrive{this, "TryDriveNode"};
  Child<Label> mDrives{this, "TryDriveLabel"};
  Click mTryDriveButton{this, "TryDriveButton", &PrizeShip::OnClickTryDriveButton, "ID_TryDrive_GoDriving"};
  int mShipId = 0;
};
