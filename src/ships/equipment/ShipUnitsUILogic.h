// The extra parts of a ship, one place at a time: `Open<ShipUnitsUILogic>(PartPlace{shipId, type})`. In its middle take
// turns what can be done with the part there, and others that could take its place.
#pragma once
#include "data/global/items/part_places.h"
#include "ships/equipment/ShipUnitsChangeSubUILogic.h"
#include "ships/equipment/ShipUnitsRankSubUILogic.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

class ShipUnitsUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // a PartPlace
  void ShowUI(const Any& param) override;
  void OnClose() override;

  const PartPlace& Place() const { return mPlace; }
  void Choose(const PartPlace& place);   // work on the part there; an empty one gets offers
  void ShowOffers();

 private:
  void OnTab();
  struct Tab : GUIGridCell {
    void OnChange() { Owner<ShipUnitsUILogic>().OnTab(); }
    Child<Toggle> mToggle{this, ".", &Tab::OnChange};
  };

  Node mPlayerShips{this, "PlayerShips"};
  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Slot<Tab> mTabs[3]{{this, "OpJinJieButton"}, {this, "OpGaiZaoButton"}, {this, "OpJingLianButton"}};   // as SelectTab
  Page<ShipUnitsRankSubUILogic> mWork{this, "CenterAnchor"};
  Part<ShipUnitsChangeSubUILogic> mOffers{this, "ShipSubPartsReplaceSub"};
  Click mCloseButton{this, "CloseButton", &ShipUnitsUILogic::OnClose};
  PartPlace mPlace;
};
