// A tab of the festival's windows.
#pragma once
#include "ui/lists/TagUI.h"

struct FestivalTab : TagItem {
  void Selected(bool isChosen) override { mLight.SetActive(isChosen); }
  Child<Label> mLabel{this, "Label1"};
  Node mLight{this, "Background2"};
};
