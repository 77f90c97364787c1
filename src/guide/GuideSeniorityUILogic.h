// Asks whether the player knows games of this kind. The answer changes nothing yet: he is thanked for it.
#pragma once
#include "ui/framework/screen.h"

class GuideSeniorityUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }

 private:
  void OnbtnQualifiedClick();
  void OnbtnNoviceClick();
  Child<Label> mTitle{this, "lblTitle", "ID_Seniority_Title"}, mQuestion{this, "lblCosplay", "ID_Seniority_Question"};
  Click mQualified{this, "btnQualified", &GuideSeniorityUILogic::OnbtnQualifiedClick, "ID_Seniority_Qualified"};
  Click mNovice{this, "btnNovice", &GuideSeniorityUILogic::OnbtnNoviceClick, "ID_Seniority_Novice"};
  Click mClose{this, "btnClose", &GuideSeniorityUILogic::Close};
};
