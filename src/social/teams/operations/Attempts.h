// How often the player may still try a battle against the computer, and a button that buys another attempt:
// `Slot<Attempts> mAttempts{this, "Attempts"};`, fragment `Attempts`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

struct StdGlobalPVE;

class Attempts : public GUIGridCell {
 public:
  void Show(const Row<StdGlobalPVE>& battle);

 private:
  void OnClickAddButton();
  Row<StdGlobalPVE> mStdGlobalPVE;
  Child<Label> mCount{this, "AddButtonLabel"};
  Click mAddButton{this, "AddButton", &Attempts::OnClickAddButton};
};
