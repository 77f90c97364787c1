// Which ship the player brings against the computer: only those that the battle takes. Opened with its id.
#pragma once
#include "social/teams/SocialPVPTeamSelectShipFrame.h"

struct StdGlobalPVEShipLimit;

class SocialPveTeamSelectShipFrame : public SocialPVPTeamSelectShipFrame {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 protected:
  bool IsLimitShip(const AWarship& ship) const override;
  void OnClickSureOk() override;
  std::uint32_t mPveId = 0;
  Row<StdGlobalPVEShipLimit> mStdGlobalPVEShipLimit;

 private:
  Stars LimitShipStarOrType() override;
};
