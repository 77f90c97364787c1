// A prize of a small game. Fragment `GamePrize`.
#pragma once
#include "ui/cells/ItemCell.h"
#include "ui/framework/screen.h"

class RichManGameEstateItem : public ItemCell {
 public:
  RichManGameEstateItem() : ItemCell({"Icon", "Name", "Number", "Star", "LimitTime", "LimitTimeValue"}) {}
  void UpdateData(std::uint32_t id, const std::string& count);   // an unknown item hides the cell

 private:
  Child<Sprite> mBG{this, "ItemBackground"};
};
