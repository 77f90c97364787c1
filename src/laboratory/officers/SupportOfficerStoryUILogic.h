// A support officer's story: a page for each step of intimacy that tells one. Opened with his row.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/screen.h"

struct StdSupportOfficer;

class SupportOfficerStoryUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;

 private:
  void FleshUI();
  void Turn(int by);
  void OnClickL() { Turn(-1); }
  void OnClickR() { Turn(1); }

  Child<Label> mTitle{this, "lblTitle", "ID_SupportOfficer_Story"}, mName{this, "lblName"}, mIndex{this, "lblIndex"},
      mStory{this, "lblStory"};
  Click mLeft{this, "btnL", &SupportOfficerStoryUILogic::OnClickL},
      mRight{this, "btnR", &SupportOfficerStoryUILogic::OnClickR},
      mClose{this, "btnClose", &SupportOfficerStoryUILogic::Close};
  List<std::string> mPages;   // those that are still closed say so
  int mPage = 0;
};
