// Ships that the shipyard can raise to six stars, by type; the chosen one at the right. It lies over the shipyard.
#pragma once
#include "handlers/items/items.h"
#include "handlers/port/port_buildings.h"
#include "handlers/ships/warships.h"
#include "port/main/PortGroup.h"
#include "port/six_stars/SixStarPanel.h"
#include "ui/common/PopUp.h"

class NavalPortShipyardUpgradeUILogic : public PopUp {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct Ship : GUIGridCell {
    void Show(const SixStarStep& step);
    void OnClick() { Owner<NavalPortShipyardUpgradeUILogic>().OnShipItemClick(mId); }
    Child<Label> mName{this, "ChildNameLabel"}, mState{this, "CanUpgrade"};
    Node mSelect{this, "ChildSelect"}, mWorking{this, "YRLA_ui_tupo_tupozhong"};
    Click mTouch{this, ".", &Ship::OnClick};
    int mId = 0;
  };
  struct Type : PortGroup<Ship> {};

  void ShowTree();
  void ShowChosen();
  void OnShipItemClick(int promotion);
  void OnGetShip();
  void ChooseSource();
  void OnHelpButtonClick();

  Child<Label> mTitle{this, "UpgradeTitle", "ID_SixShipUpgrade_Title"};
  TreeUIManager<Type> mTree{this, "TagTable", "TreeGroupButton"};
  Slot<SixStarPanel> mPanel{this, "Panel"};
  Click mHelpButton{this, "HelpButton", &NavalPortShipyardUpgradeUILogic::OnHelpButtonClick};
  Click mCloseButton{this, "UpgradeCloseButton", &NavalPortShipyardUpgradeUILogic::Close};
  WhileShown mChanges{this, &NavalPortShipyardUpgradeUILogic::ReloadDatas, OnPortWorksChanged, OnReceiveStorageUpdate};
  WhileShown mNewShip{this, &NavalPortShipyardUpgradeUILogic::OnGetShip, OnDelegateReceiveGetSixShip};
  List<int> mTypes;          // as the tree shows them
  int mChosen = 0;           // of StdNPWarshipPromote; 0: none yet
  Dict<int, int> mSources;   // the ship chosen for each
};
