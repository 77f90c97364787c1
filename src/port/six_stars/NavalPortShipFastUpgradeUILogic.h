// Raises one ship to six stars, from her own page; ShowSixStarUpgrade (core/doors/port.h) opens it.
#pragma once
#include "handlers/items/items.h"
#include "handlers/port/factories.h"
#include "handlers/port/port_buildings.h"
#include "port/six_stars/SixStarPanel.h"
#include "ui/common/PopUp.h"

class NavalPortShipFastUpgradeUILogic : public PopUp {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  bool CheckProduceItemDoing() const;   // false: another ship is in the yard, and the player was asked about her
  void OnHelpButtonClick();
  void OnReceiveGetSixShip(const PROTO_NAVALPORT_SHIPYARD::TSM_GET_6STAR_WARSHIP& msg);
  Child<Label> mTitle{this, "UpgradeTitle", "ID_SixShipUpgrade_Title"};
  Slot<SixStarPanel> mPanel{this, "Panel"};
  Click mHelpButton{this, "HelpButton", &NavalPortShipFastUpgradeUILogic::OnHelpButtonClick};
  Click mCloseButton{this, "UpgradeCloseButton", &NavalPortShipFastUpgradeUILogic::Close};
  WhileShown mChanges{this, &NavalPortShipFastUpgradeUILogic::ReloadDatas, OnPortWorksChanged, OnReceiveStorageUpdate};
  WhileShown mNewShip{this, &NavalPortShipFastUpgradeUILogic::OnReceiveGetSixShip, OnDelegateReceiveGetSixShipUpdate};
  int mCurSelectShipID = 0;
};
