// The workshop's page of ranks: what the next one brings and costs, and the button.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/warships.h"
#include "ships/page/RankGains.h"
#include "ships/page/ShipStatus.h"
#include "ships/page/SixStarGains.h"
#include "ships/workshop/workshop_pages.h"
#include "ui/cells/CostCell.h"

// Binds the rank page to its prefab and to the events that can change what it shows. ReloadDatas
// fills the slots and nodes, and two WhileShown members call back into the page: one for data
// behind the figures and the price, one for a completed rise.
class CultivateAdvancedSubUILogic : public TabPage {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  Ref<AWarship> Ship() const;
  void OnClickWarshipLevelUp();
  void OnReceiveWarShipRankUp();

  // The path "." binds the gains to the page's own root instead of a child.
  Slot<RankGains> mGains{this, "."};
  Slot<ShipStatus> mStatus{this, "ShipStatus"};
  Node mWeapons{this, "ShipWeaponUnlockPanel"}, mMax{this, "goMaxLv"};
  Slot<SixStarGains> mSixStarGains{this, "SixStarShipSkillUnlockPanel"};
  GUIGrid<CostCell> mCosts{this, "listGrdItems", "prefabItem"};
  Click mButton{this, "ShipResearchButton", &CultivateAdvancedSubUILogic::OnClickWarshipLevelUp};
  Node mGlow{this, "ShipResearchButton/YRLA_fx_ui_yanfa"};
  // Storage and currency belong here because the price and the glow of the button depend on what
  // the player holds.
  WhileShown mChanges{this,
                      &CultivateAdvancedSubUILogic::ReloadDatas,
                      OnDelegateReceiveWarShipUpdate,
                      OnDelegateReceivePartUpdate,
                      OnReceiveStorageUpdate,
                      OnDelegateReceiveUpdateCurrencyInfo};
  // Kept apart from mChanges, since a rise also plays a sound and the celebration, which a plain
  // refresh must not do.
  WhileShown mRankUps{this, &CultivateAdvancedSubUILogic::OnReceiveWarShipRankUp, OnDelegateReceiveWarShipRankUp};
};
