// Another ship for the battle that is being prepared: only those that its mode takes, by type and by stars.
#pragma once
#include "ui/cells/Common2025UIShip.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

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
  struct Stars {   // of ships; none when most is 0
    int least = 1, most = 6;
  };
  Stars AllowedStars() const;
  void ShowShip(ShipItem& item, int row);
  void ShowFilters();
  void OnFilter(int);
  void OnClickSureOk();
  int SelectShipId = 0, modeType = 0;
  List<int> mOffered;   // EWarShipType of each tab
  List<Ref<AWarship>> mShips;

  TagUI<LabelledTag> mTypes{this, "ShipFilterGrid", &GamePlayerBattleSelectShipFrame::OnFilter};
  TagUI<LabelledTag> mStars{this, "ShipStarGrid", &GamePlayerBattleSelectShipFrame::OnFilter};
  GUIGrid<ShipItem> mGrid{this, "ShipGrid", &GamePlayerBattleSelectShipFrame::ShowShip, "ShipItem"};
  Child<Label> mLimits{this, "Limits", "ID_zhanqianzhengbei_SelectAthleticsDesc"};
  Child<Label> mNoShip{this, "NoShip", "ID_ShipSelectNotFindRuleShip"};
  Click mClose{this, "CloseButton", &GamePlayerBattleSelectShipFrame::OnClose};
  Click mSure{this, "SureButton", &GamePlayerBattleSelectShipFrame::OnClickSureOk, "ID_OK"};
};
