// How a commander can be had whom the player hasn't engaged yet, and the button that does it.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct StdMemberProp;

class CommanderOffer : public GUIGridCell {
 public:
  void Show(const Row<StdMemberProp>& commander);

 private:
  void OnClickGoButton();

  Node mGetNodeBuy{this, "GetNodeBuy"};
  Child<Sprite> mCurrency{this, "GetNodeBuy/Icon"};
  Child<Label> mPrice{this, "GetNodeBuy/Count"}, mCondition{this, "GetNodeCondition"};
  Click mGoButton{this, "GoButton", &CommanderOffer::OnClickGoButton, "ID_Commander_Obtain"};
  Row<StdMemberProp> mCommander;
};
