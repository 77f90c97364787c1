// The next rank of the ship: what it costs, what it brings, and the button.
#pragma once
#include "handlers/items/items.h"
#include "handlers/ships/warships.h"
#include "ships/page/RankGains.h"
#include "ships/page/SixStarGains.h"
#include "ui/cells/CostCell.h"
#include "ui/cells/ShipFace.h"
#include "ui/framework/screen.h"

// Control runs in a loop: ReloadDatas draws the offer, the button asks for the rise, and the
// notice of the new rank draws everything again and celebrates.
class ShipResearchUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;   // back to the page

 private:
  void OnClickWarshipLevelUp();
  void OnReceiveWarShipRankUp();

  Slot<ShipFace> mFace{this, "Plate"};
  // The path "." binds the gains to this screen's own node instead of a child.
  Slot<RankGains> mGains{this, "."};
  Node mShipWeaponUnlockPanel{this, "ShipWeaponUnlockPanel"}, mMax{this, "Max"}, mEffects{this, "ShipResearchContent"};
  Slot<SixStarGains> mSixStarGains{this, "SixStarShipSkillUnlockPanel"};
  Node mMaterials{this, "Materials"};
  GUIGrid<CostCell> mNeeded{this, "NeededGrid", "Needed"};
  Child<Label> mGoldValue{this, "ShipResearchGoldValueLabel"};
  Child<Sprite> mGold{this, "ShipResearchGold"};
  Click mButton{this, "ShipResearchButton", &ShipResearchUILogic::OnClickWarshipLevelUp};
  Node mGlow{this, "ShipResearchButton/YRLA_fx_ui_yanfa"};
  // Storage is listened to as well as the ship, because the price, the button's look and the glow
  // depend on what the player owns.
  WhileShown mChanges{this, &ShipResearchUILogic::ReloadDatas, OnDelegateReceiveWarShipUpdate, OnReceiveStorageUpdate};
  // Kept apart from mChanges so that ordinary updates redraw without sound or effects.
  WhileShown mRankUps{this, &ShipResearchUILogic::OnReceiveWarShipRankUp, OnDelegateReceiveWarShipRankUp};
};
