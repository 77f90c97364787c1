// Another ship for the battle that is being prepared: only those that its mode takes.
#pragma once
#include "ui/cells/Common2025UIShip.h"
#include "ui/framework/screen.h"

class GamePlayerBattleSelectShipFrame : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void SetMode(int Ship, int Mode) { SelectShipId = Ship, modeType = Mode; }   // MATCH_MODE
  void ReloadDatas() override;

 private:
  struct ShipItem : GUIGridCell {
    void OnClick();
    int mShip = 0;
    Slot<Common2025UIShip> mCard{this, "Card"};
    Node mHighlight{this, "HighlightSprite"};
    Click mTouch{this, "Touch", &ShipItem::OnClick};   // over the card, which would open her screen
  };
  void ShowShip(ShipItem& item, int row);
  bool IsLimitShip(const AWarship& ship) const;
  void OnClickSureOk();
  int SelectShipId = 0, modeType = 0;
  List<Ref<AWarship>> mShips;

  GUIGrid<ShipItem> mGrid{this, "ShipGrid", &GamePlayerBattleSelectShipFrame::ShowShip, "ShipItem"};
  Child<Label> mLimits{this, "Limits", "ID_zhanqianzhengbei_SelectAthleticsDesc"};
  Click mClose{this, "CloseButton", &GamePlayerBattleSelectShipFrame::OnClose};
  Click mSure{this, "SureButton", &GamePlayerBattleSelectShipFrame::OnClickSureOk, "ID_OK"};
};
