// The ship that the player takes on a raid: only those that it admits.
#pragma once
#include "ships/select/SelectShipBase.h"

class GuildDuplicateSelectShipUILogic : public SelectShipBase {
 public:
  void OnOpen(const Any& param) override;   // the raid

 private:
  Stars LimitShipStarOrType() override;
  List<Ref<AWarship>> ShipsOf(const ShipFilterTabs& chosen) const override;
  bool IsLimitShip(const AWarship& ship) const override;
  void OnClickSureOk() override;
  std::uint32_t mRaid = 0;
};
