// Alone against the guild's boss: the player's ship, and those that sail with her.
#pragma once
#include "ships/select/SelectFleetBase.h"

class GuildBossPersonalSelectShipUILogic : public SelectFleetBase {
 public:
  void OnOpen(const Any& param) override;

 private:
  Stars LimitShipStarOrType() override;
  void OnClickSureOkButton() override;
};
