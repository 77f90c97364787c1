// One of the player's two ships for the war. They are of different types, and each sea has its own limits.
#pragma once
#include "ships/select/SelectShipBase.h"

class TerritorialWarSelectShipFrame : public SelectShipBase {
 public:
  static void ChooseFor(bool isMain);

 private:
  Stars LimitShipStarOrType() override;
  bool IsLimitType(int type) const override;
  bool IsLimitShip(const AWarship& ship) const override;
  void OtherUpdate() override;
  void OnClickSureOk() override;
  bool mIsMain = true;
};
