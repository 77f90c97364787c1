// A ship of a stage of the career: one of the player's with what she brings home, or one that the computer sails.
// Fragment `CareerShip`.
#pragma once
#include "ui/cells/PlayerShipJiaCheng.h"
#include "ui/cells/ShipFace.h"

struct StdWarshipAI;
struct StdWarshipAIObject;

class MapCareerShipItem : public GUIGridCell {
 public:
  void SetData(const AWarship& own);
  void SetData(const StdWarshipAI& sailedByComputer, const Row<StdWarshipAIObject>& person);   // person: her own name
  void SetData(int ship, int rank);                                                            // any ship, as a prize
  void Update();   // once a second, for ships on loan

 private:
  Slot<ShipFace> mFace{this, "."};
  Child<Label> mName{this, "ShipNameLabel"};
  Node mQuality{this, "Quality"}, mStar{this, "Star"}, mStarSlot{this, "StarSlotLevel"}, mLeaf{this, "YeZi"},
      mLimit{this, "LimitTime"};
  Child<Label> mLimitValue{this, "LimitTimeValue"};
  GUIGrid<PlayerShipJiaCheng> mBonuses{this, "JiaChengGrid", "JiaChengItem"};
  int mLoanedShip = 0;   // 0: she isn't the player's
};
