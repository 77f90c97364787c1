// The card of a ship while a match is looked for: the one that waits, or one that is offered. Fragment `MatchShip`.
#pragma once
#include "ui/cells/PlayerFrame.h"
#include "ui/cells/PlayerShipJiaCheng.h"
#include "ui/cells/ShipFace.h"

enum PushPlace { PushPlace_Any, PushPlace_Left, PushPlace_Centre, PushPlace_Right };

class PushShipItem : public GUIGridCell {
 public:
  void UpdateShipData(int ship, std::uint32_t rank);   // an offer, as the rules have her
  void UpdateShipData(const AWarship& ship);           // the player's own
  void ShowShipPosition(PushPlace place);              // what stands at the right is only offered: it has no glow

 private:
  void Show(const AWarship& ship, const std::string& title);

  Slot<ShipFace> mFace{this, "."};
  Slot<PlayerFrame> mFrame{this, "Frame"};
  GUIGrid<PlayerShipJiaCheng> mBonuses{this, "JiaChengGrid", "JiaChengItem"};
  Node mLimitTimeBase{this, "LimitTime"}, mGlow{this, "YRLA_fx_ui_pipei_chixu_1"},
      mSparkles{this, "YRLA_fx_ui_pipei_gaoliang_2"};
  Child<Label> mLimitTime{this, "LimitTimeValue"}, mShipTitle{this, "ShipTitle"};
};

void PlacePushCard(SceneObject& card, PushPlace place);
