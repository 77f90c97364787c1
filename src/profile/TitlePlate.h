// A title as it is worn: its name on up to three pictures, with their effects. `Slot<TitlePlate> mTitle{this,
// "RoleTitleBG"};`. Fragment `RoleTitle`.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class TitlePlate : public GUIGridCell {
 public:
  void Show(std::uint32_t titleId);   // of StdRoleTitle; 0: none
  void ShowNews(bool hasNews) { mRedPoint.SetActive(hasNews); }

 private:
  Child<Label> mName{this, "RoleTitleName"};
  Child<Texture> mPictures[3]{{this, "TitleLeftBG"}, {this, "TitleCenterBG"}, {this, "TitleRightBG"}};
  Node mEffects[3]{{this, "ParticleRoot_L"}, {this, "ParticleRoot_C"}, {this, "ParticleRoot_R"}};
  Node mRedPoint{this, "RedPoint?"};
};
