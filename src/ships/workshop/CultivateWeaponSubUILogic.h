// The workshop's page of weapons: all places aboard, and the one that the player looks at, in her figures and on the
// ship.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/lobby_entry.h"
#include "ships/equipment/ShipWeaponRankUpLogic.h"
#include "ships/page/ShipResearchWeaponController.h"
#include "ships/page/weapon_exchange.h"
#include "ships/workshop/workshop_pages.h"

// Holds the two parts of the page, its buttons and the answers that it listens to while it is
// shown. Data updates redraw the page; a mounted weapon also redraws it and is reported to the
// exchange. An exchange begins at one of the two change buttons, and ends when the page hides or
// when an error or the depot's end arrives.
class CultivateWeaponSubUILogic : public TabPage {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void OnClose() override { GetSubTopUI() ? PopUIBase() : TabPage::OnClose(); }   // the weapon first
  void ReloadDatas() override;

 private:
  Ref<AWarship> Ship() const;
  void ChooseWeapon(std::uint32_t slot);
  void ChooseWeaponFor(std::uint32_t slot);
  void Replace(const WeaponPlace& place);
  void OnWeaponLeft();
  // The flag is what tells the two exchanges apart: true here, false for the low button.
  void OnClickChangeHighWeaponButton() { mExchange.Begin(*Ship(), true); }
  void OnClickChangeLowWeaponButton() { mExchange.Begin(*Ship(), false); }
  void OnClickBtnWeaponSuit() { OpenByName("WeaponSuitUILogic", Ship()); }
  void AddWeaponResult(const Ref<AWeapon>& weapon);
  void EndExchange() { mExchange.End(); }

  Slot<ShipResearchWeaponController> mWeapons{this, "Weapons"};
  Part<ShipWeaponRankUpLogic> mWeapon{this, "winWeaponRankUp"};
  Click mHigh{this, "ChangeHighWeaponButton", &CultivateWeaponSubUILogic::OnClickChangeHighWeaponButton,
              "ID_ChangeAllWeapon_HighLevel"},
      mLow{this, "ChangeLowWeaponButton", &CultivateWeaponSubUILogic::OnClickChangeLowWeaponButton},
      mSuit{this, "btnWeaponSuit", &CultivateWeaponSubUILogic::OnClickBtnWeaponSuit, "ID_WeaponSuit_SuitTitle"};
  // A slot number, 0 for none. HideUI writes it, ShowUI reads it and OnOpen clears it: a page
  // covered with slot 3 open comes back with slot 3, while a newly opened one starts without a
  // panel.
  std::uint32_t mLeftAt = 0;   // the weapon that was open
  Node mCommands{this, "ChangeAllWeaponObj"};
  WhileShown mChanges{this,
                      &CultivateWeaponSubUILogic::ReloadDatas,
                      OnDelegateReceiveWeaponListUpdate,
                      OnDelegateReceiveWeaponUp,
                      OnDelegateReceiveWarShipUpdate,
                      OnReceiveHandleWeaponChangeCannonBallDelegate,
                      OnReceiveHandleWeaponSlotOpenDelegate,
                      OnReceiveStorageUpdate};
  // Kept apart from mChanges because its handler needs the weapon that was mounted.
  WhileShown mMounted{this, &CultivateWeaponSubUILogic::AddWeaponResult, OnDelegateReceiveEquipSlotAddWeaponResult};
  WhileShown mUnanswered{this, &CultivateWeaponSubUILogic::EndExchange, OnDelegateReceiveWarShipError,
                         OnReceiveDepotServerEndNext};
  WeaponExchange mExchange;
};
