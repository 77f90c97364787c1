// Weapons that the fleet can still buy. Officers may pay from her funds.
#pragma once
#include "handlers/matches/clan_wars.h"
#include "ui/common/PopUp.h"

class TerritorialWarWeaponBuyWnd : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  // One offer in the grid. It keeps only the weapon's id; the choice itself belongs to the window.
  struct Offer : GUIGridCell {
    void UpdateInfo(const PROTO_FLEET_CLANWARS::TWeaponShop& offer, bool isChosen);
    void OnClick();
    Child<Texture> mIcon{this, "WeaponIcon"};
    Child<Label> mCount{this, "WeaponCount"}, mName{this, "WeaponName"}, mDesc{this, "Desc"}, mPrice{this, "MoneyNum"};
    Child<Sprite> mMoney{this, "MoneyIcon"};
    Node mSelect{this, "Select"};
    Click mTouch{this, ".", &Offer::OnClick};
    // Set before the table is asked, and handed to the window as its new choice on a click.
    std::uint32_t mWeapon = 0;
  };
  bool IsFleetPaying() const;
  void OnClickOk();

  Child<Label> mTitle{this, "BuyWeaponTitle", "ID_TerritorialWarBuyWeaponTitle"},
      mDesc{this, "BuyWeaponDesc", "ID_TerritorialWarBuyWeaponDesc"},
      mSoldOut{this, "BuyWeaponNull", "ID_TerritorialWar_SoldOut"};
  GUIGrid<Offer> mOffers{this, "WeaponGrid", "WeaponItem"};
  // Read it through IsFleetPaying, since nothing clears its tick when the weapon changes, only
  // when the window opens.
  Child<Toggle> mFleetMoney{this, "IsOtherMoney"};
  Click mClose{this, "CloseButton", &TerritorialWarWeaponBuyWnd::OnClose},
      mOk{this, "OKButton", &TerritorialWarWeaponBuyWnd::OnClickOk, "ID_TerritorialWarOKButton"};
  // A purchase can change the stock, so the offers are filtered and drawn again while the window
  // is up.
  WhileShown mNews{this, &TerritorialWarWeaponBuyWnd::ReloadDatas, OnDelegateOnReceiveClanWarsBuyWeapon};
  std::uint32_t mChosen = 0;   // StdClanWarsWeapon; 0: none
};
