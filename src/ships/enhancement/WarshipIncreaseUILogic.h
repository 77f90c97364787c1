// Enhancement on a screen of its own, with the ship in view: `OpenByName("WarshipIncreaseUILogic", shipId)`.
#pragma once
#include "ships/enhancement/EnhancementScreen.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/currency_bars.h"

class WarshipIncreaseUILogic : public EnhancementScreen {
 public:
  void OnOpen(const Any& param) override;   // the ship's id; none: the one before
  void ShowUI(const Any& param) override;

 private:
  std::uint32_t ShipId() const override { return mCurWarshipId; }
  Slot<TopBarUI> mTopBar{this, "goprefabTopBar"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  std::uint32_t mCurWarshipId = 0;
};
