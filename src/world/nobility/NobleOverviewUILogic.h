// All tiers of nobility at once, and the grade that the player has reached in his own.
#pragma once
#include "ui/common/PopUp.h"

class NobleOverviewUILogic : public PopUp {
 public:
  void ReloadDatas() override;

 private:
  struct Tier : GUIGridCell {
    void OnTouch();   // the nobility's screen shows it
    Child<Sprite> mIcon{this, "Icon"};
    Child<Label> mName{this, "Name"}, mLimit{this, "ExpLimit"};
    Node mSelect{this, "Select"};
    Click mTouch{this, ".", &Tier::OnTouch, nullptr, "SLGClick"};
    int mIndex = 0;
  };
  struct Grade : GUIGridCell {
    Child<Label> mNumber{this, "LevelNum"};
    Node mOwn{this, "Own"}, mReached{this, "Reached"};
  };

  Child<Label> mTitle{this, "Title", "ID_NobilityRankzonglan"}, mLevelLabel{this, "LevelLabel"};
  GUIGrid<Tier> mTiers{this, "Grid", "member"};
  GUIGrid<Grade> mGrades{this, "LevelGrid", "LevelBox"};
  Click mClose{this, "CloseButton", &NobleOverviewUILogic::OnClose, nullptr, "SLGClick"};
};
