// A row of ships to take into battle, and the choice that leads there. Nobody opens them yet.
#pragma once
#include "ui/framework/screen.h"

// The members bind themselves to the nodes of the frame by name as the screen is constructed, so a
// string here and the name in the frame must change together.
class BattleChangeShipUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }

 private:
  // One cell of listGrdFront. The odd spelling in sprShipNameBackgournd is part of the name that
  // is looked up; correcting it on one side alone breaks the link.
  struct PrefabAddShip : GUIGridCell {
    Node goHave{this, "goHave"}, goPart{this, "goPart"}, goNo{this, "goNo"}, goLock{this, "goLock"};
    Child<Sprite> sprBg{this, "sprBg"}, sprBanner{this, "sprBanner"}, sprShipTypeIcon{this, "sprShipTypeIcon"},
        sprShipElite{this, "sprShipElite"}, sprShipNameBackgournd{this, "sprShipNameBackgournd"},
        sprStar{this, "sprStar"}, sprPartBottom{this, "sprPartBottom"}, sprPartLvBg{this, "sprPartLvBg"},
        sprPositionsIcon{this, "sprPositionsIcon"};
    Child<Texture> texShipIcon{this, "texShipIcon"};
    Child<Label> lblShipName{this, "lblShipName"}, lblPartLV{this, "lblPartLV"},
        lblSelectEffect{this, "lblSelectEffect"}, lblLock{this, "lblLock"};
  };
  GUIGrid<PrefabAddShip> listGrdFront{this, "listGrdFront", "prefabAddShip"};
  Child<Label> lblTip{this, "lblTip"};
  Node btnClear{this, "btnClear"}, btnSave{this, "btnSave"};
  Click btnClose{this, "btnClose", &BattleChangeShipUILogic::Close};
};

// Independent of the screen above: neither refers to the other, and each has a template of its
// own.
class ChangeShipChooseUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }

 private:
  Node btnNormal{this, "btnNormal"}, btnChangeShip{this, "btnChangeShip"};
  Click btnClose{this, "btnClose", &ChangeShipChooseUILogic::Close};
};
