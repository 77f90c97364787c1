// The player's ships for a stage: the places are written into the store once he confirms. Its parameter is the stage.
#pragma once
#include "career/stage/stage_ships.h"
#include "ships/select/SelectFleetBase.h"

class PVECarrerSelectShipUILogic : public SelectFleetBase {
 public:
  void OnOpen(const Any& param) override;
  void OnUpdate() override;

 private:
  Stars LimitShipStarOrType() override;
  bool IsLimitType(int type) const override;
  void SetWarShipOtherData() override;
  void OnClickSureOkButton() override;
  Dict<int, int> Types() const;
  GUIGrid<MapShipTypeItem> mTypeLimitItems{this, "MineGrid", "ShipType"};
  Row<StdCampaignCheckPoint> mMapPoint;
};
