// A fact about a commander: what it is, and how it is with him.
#pragma once
#include "engine/widgets/label.h"
#include "ui/framework/gui_grid.h"

class CommanderInfoCell : public GUIGridCell {
 public:
  void ReloadData(const std::string& title, const std::string& info) {
    mTitle->text = title;
    mInfo->text = info;
  }

 private:
  Child<Label> mTitle{this, "TitleLabel"}, mInfo{this, "InfoLabel"};
};
using CommanderFact = std::pair<std::string, std::string>;
