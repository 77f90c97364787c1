// The ship that the player brings to his team's hunt: only those that the boss's rules take.
#pragma once
#include "ships/select/SelectShipBase.h"

class GuildBossTeamSelectShipFrame : public SelectShipBase {
 private:
  Stars LimitShipStarOrType() override;
  void OtherUpdate() override;
  void OnClickSureOk() override;
};
