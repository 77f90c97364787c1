// What a draw of the supply office brought: cards that turn up one after another. A ship that he had already has become
// something else, which her card says.
#pragma once
#include "data/global/items/cost.h"
#include "engine/scene/routine.h"
#include "ui/cells/Common2025UIShip.h"
#include "ui/cells/GainedItem.h"
#include "ui/cells/PrizeCell.h"
#include "ui/common/PopUp.h"

struct DrawnPrize {
  int item = 0, count = 1;
  bool isGreat = false;
  List<CostItem> insteadOf;   // what a ship became that he had
};

class LotteryShipRewardShowUILogic : public PopUp {
 public:
  struct Result {
    List<DrawnPrize> prizes;
    std::string also;   // key of a line for what came besides; {0} is filled
    List<CostItem> extras;
  };
  void OnOpen(const Any& param) override;   // a Result
  void HideUI() override;
  void OnClose() override;   // the first time all cards turn up

 private:
  struct Card : GUIGridCell {   // a ship, or something else
    void Show(const DrawnPrize& prize);
    Node mFront{this, "Front"}, mShipNode{this, "Ship"}, mItemNode{this, "Item"}, mGlow{this, "Glow"};
    Slot<Common2025UILotteryShip> mShip{this, "Ship"};
    Slot<GainedItem<PrizeCell>> mItem{this, "Item"};
  };
  Routine TurnUp();
  void ShowAll();
  Result mResult;
  std::optional<Routine> mTurn;
  Child<Label> mTitle{this, "Title", "ID_Period_Congratulations"}, mAlso{this, "Also"};
  Node mTable{this, "Cards"};
  GUIGrid<Card> mCards{this, "Cards", "Card"};
  GUIGrid<GainedItem<PrizeCell>> mExtras{this, "Extras", "Extra"};
  Click mTouch{this, "Ground", &LotteryShipRewardShowUILogic::OnClose};
  Click mOK{this, "OKButton", &LotteryShipRewardShowUILogic::OnClose, "ID_OK"};
};
