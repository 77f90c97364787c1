// The ship at the quay by name, and the way to the next one. Her power leads to the comparison of ships.
#pragma once
#include "handlers/ships/fight_capacity.h"
#include "handlers/ships/warships.h"
#include "ui/framework/gui_grid.h"

class Label;
class Sprite;

class ChosenShip : public GUIGridCell {
 public:
  void ReloadDatas();
  void AskForPower();           // unless the server has told it
  void Cover(bool isCovered);   // the strip of ships lies there

 private:
  bool mIsCovered = false;
  void OnClickNext();
  void OnClickPrevious();
  void OnClickBtnShipAdviser();

  Child<Label> mName{this, "ShipName"}, mClass{this, "ShipClass"}, mPower{this, "ShipPower"};
  Child<Sprite> mStars{this, "ShipStars"};
  Click mNext{this, "NextShipButton", &ChosenShip::OnClickNext};
  Click mPrevious{this, "PreviousShipButton", &ChosenShip::OnClickPrevious};
  Click mShipAdviser{this, "BtnShipAdviser", &ChosenShip::OnClickBtnShipAdviser};
  WhileShown mPowers{this, &ChosenShip::ReloadDatas, OnDelegateReceiveShipCapacity,
                     OnDelegateReceiveShipPublicCapacity};
  WhileShown mShips{this, &ChosenShip::ReloadDatas, OnDelegateReceiveWarShipUpdate, OnDelegateReceiveWarShipDelete};
};
