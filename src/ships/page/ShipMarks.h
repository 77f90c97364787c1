// What stands beside the ship: how far she is, what is special about her, her skills, how far she has leapt, and what
// she brings home in plenty.
#pragma once
#include "ships/page/ShipStatus.h"
#include "ui/cells/CellProperty.h"
#include "ui/cells/PlayerShipJiaCheng.h"
#include "ui/cells/ShipFlage.h"
#include "ui/cells/ShipUpgradeSKillItem.h"

class ShipMarks : public GUIGridCell {
 public:
  void Show(const AWarship& ship, bool isAnothers);

 private:
  void ShowTags(const AWarship& ship);
  void ShowSkills(const AWarship& ship);
  void FleshJumpLv(const AWarship& ship, bool isAnothers);

  Slot<ShipStatus> mShipStatus{this, "ShipStatus"};
  Node mShipFlageBase{this, "ShipFlage"};
  std::unique_ptr<ShipFlage> warshipFlage;   // made when a ship has tags
  Node mSkillPanel{this, "SixStarShipSkill"};
  GUIGrid<ShipUpgradeSKillItem> mSkillList{this, "SixStarShipSkillGrid", "SixStarShipSkillItem"};
  Node goShipZoom{this, "goShipZoom"}, goParZoom{this, "goParZoom"}, sprZoom{this, "sprZoom"};
  GUIGrid<CellJumpLv> _guiGridJumpLv{this, "grdJumpLv", "goprefabJumpLv"};
  Node mJiaChengBase{this, "JiaCheng"};
  GUIGrid<PlayerShipJiaCheng> mJiaChengList{this, "JiaChengGrid", "JiaChengItem"};
};
