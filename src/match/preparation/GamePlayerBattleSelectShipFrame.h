// Another ship for the battle that is being prepared: only those that its mode takes.
#pragma once
#include "ships/select/SelectShipBase.h"

class GamePlayerBattleSelectShipFrame : public SelectShipBase {
 public:
  void SetMode(int ship, int mode);   // MATCH_MODE

 private:
  Stars LimitShipStarOrType() override;
  void OnClickSureOk() override;
  int modeType = 0;
};
