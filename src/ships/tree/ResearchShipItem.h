// A ship in the research tree: whether she is the player's, what can be done for her, or what keeps him from her. A
// touch opens her page. Fragment `ResearchShip`.
#pragma once
#include "ui/cells/ShipFace.h"

class ResearchShipItem : public GUIGridCell {
 public:
  static bool CanBeResearched(const AWarship& ship);   // now: she isn't his yet, and his rank is high enough
  void SetData(const Ref<AWarship>& shipData);

 private:
  void ShowGround(const StdWarship& row, bool isLocked);
  void ShowHints(const StdWarship& row, bool isLocked);
  void OnClickShipItem();

  Slot<ShipFace> mFace{this, "."};
  Child<Sprite> mBackground{this, "Background"}, mLock{this, "Lock"}, mStageBg{this, "StageBg"},
      mType{this, "ShipType"};
  Child<Sprite> mMoneyType{this, "MoneyType"};
  Child<Label> mShipName{this, "ShipNameLabel"}, mMoneyNum{this, "MoneyNum"}, mFrom{this, "From"},
      mRank{this, "RankText"};
  Child<Label> mHaveLabel{this, "HaveLabel", "ID_Shop_Have"}, mNewLabel{this, "New/Label", "ID_ShipPaintText"};
  Child<Label> mCanDoLockLabel{this, "CanDoLockLabel"},
      mCanDevelopLabel{this, "CanDevelopLabel", "ID_Ship_CanResearched"};
  Node mHave{this, "Have"}, mGoldOb{this, "Gold"}, mCommonOb{this, "Common"}, mPromoteStatus{this, "PromoteStatus"};
  Node mNew{this, "New"}, mCanDevelop{this, "CanDevelop"}, mCanDoLock{this, "CanDoLock"},
      mRedPointObj{this, "RedPoint"};
  Click mTouch{this, ".", &ResearchShipItem::OnClickShipItem};
  Ref<AWarship> mShipData;
};
