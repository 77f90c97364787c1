// A line that names one bonus of a team, behind a colour or a number. Fragment `TeamBonus`.
#pragma once
#include "engine/widgets/label.h"
#include "ui/framework/gui_grid.h"

inline namespace GlobalDatas {
struct EscortProperty;
}

class EscortPropertyItem : public GUIGridCell {
 public:
  void UpdatePrpoerty(const EscortProperty& bonus, const std::string& tip = "[8D9096]");
  static std::string GetPrpoerty(const EscortProperty& bonus, const std::string& tip);

 private:
  Child<Label> mDesc{this, "PropertyDesc"};
};
