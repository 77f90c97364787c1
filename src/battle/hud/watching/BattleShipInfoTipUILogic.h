// Beside the ship that an onlooker holds down: what she can do, and, for who may know, what she carries and wears.
#pragma once
#include "ui/common/tips/TipUILogic.h"

struct BattleShipInfoData {
  std::string mName, Desc, mOtherDesc;   // the last: for some onlookers only; lines
  TipsType mType = Tip_Right;
};

class BattleShipInfoTipUILogic : public AnyTip {
 public:
  BattleShipInfoTipUILogic() : AnyTip("ShipInfoBG") {}
  void Show(const BattleShipInfoData& data, Weak<SceneObject> owner);   // after 0.1 s, if it is still held
  void ReloadDatas() override;

 private:
  Child<Label> mShipName{this, "ShipName"}, mShipInfo{this, "ShipInfo"}, mOtherInfo{this, "OtherInfo"};
  Node mOtherInfoBase{this, "OtherInfoBase"};
  BattleShipInfoData mData;
};
