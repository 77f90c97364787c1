// The player's ships against the boss of the whole server.
#pragma once
#include "ships/select/SelectFleetBase.h"

class WorldBossSelectShipUILogic : public SelectFleetBase {
 public:
  void OnOpen(const Any& param) override;

 private:
  Stars LimitShipStarOrType() override;
  void SetWarShipOtherData() override;
  void OnClickSureOkButton() override;
  List<std::uint32_t> mShown;   // who is on board, as far as warnings went
};
