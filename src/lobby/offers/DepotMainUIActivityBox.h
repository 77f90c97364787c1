// Invites the player to the chests of an event.
#pragma once
#include "ui/framework/gui_grid.h"

class DepotMainUIActivityBox : public GUIGridCell {
 public:
  void UpdateActivityBoxPrompting();   // comes up while the event is on
  void Cover(bool isCovered) { mTouch.SetActive(!isCovered); }

 private:
  void OnClick();
  Child<Label> mWords{this, "ActovotyBoxLabel1", "ID_jiemianmiaoshu_linglongbaoxiang"};
  Child<Label> mWay{this, "ActovotyBoxLabel2", "ID_dianjiqianwang_linglongbaoxiang"};
  Click mTouch{this, "ActovotyBoxBtn", &DepotMainUIActivityBox::OnClick};
};
