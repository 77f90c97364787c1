// A ship for one of the player's three places in the cup: each of another type, and none of a type that he has lost.
#pragma once
#include "ships/select/SelectShipBase.h"

class TerritorialWar2SelectShipFrame : public SelectShipBase {
 public:
  static void ChooseFor(int place);

 private:
  Stars LimitShipStarOrType() override;
  bool IsLimitType(int type) const override;
  bool IsLimitShip(const AWarship& ship) const override;
  void OnClickSureOk() override;
  int mPlace = 0;
};
