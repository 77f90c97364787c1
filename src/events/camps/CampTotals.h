// How both camps stand. Fragment `CampScores`.
#pragma once
#include "engine/widgets/label.h"
#include "ui/framework/gui_grid.h"

class CampTotals : public GUIGridCell {
 public:
  void ShowScores();
  void ShowResult();   // which has won; until then, the scores

 private:
  Child<Label> mNames[2]{{this, "BlueCampLabel"}, {this, "RedCampLabel"}};
  Child<Label> mScores[2]{{this, "BlueScoreLabel"}, {this, "RedScoreLabel"}};
};
