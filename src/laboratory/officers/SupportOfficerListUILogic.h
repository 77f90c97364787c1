// The handbook of support officers: everybody there is. A touch leads to him.
#pragma once
#include "laboratory/officers/OfficerPortrait.h"
#include "ui/framework/screen.h"

// Shows the officers as a grid of touchable cells under a title. ReloadDatas hands each cell its
// row, and the cell keeps that row so that a later touch knows which officer to lead to. The
// screen has no state of its own besides its widgets, so refilling the grid is enough to refresh
// it.
class SupportOfficerListUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct PrefabSupportOfficer : GUIGridCell {
    void Update(const Row<StdSupportOfficer>& officer);
    void OnClick();
    Child<Sprite> mBg{this, "sprBg"};
    GUIGrid<OfficerStar> mStars{this, "listGrdStar", "goprefabStar"};
    Node mLock{this, "sprLock"};
    Child<Label> mName{this, "lblName"};
    Child<Texture> mPicture{this, "texSkin"}, mSkill{this, "texSkill"};
    Click mTouch{this, ".", &PrefabSupportOfficer::OnClick};
    Row<StdSupportOfficer> mOfficer;
  };
  Child<Label> mTitle{this, "lblTitle", "ID_SupportOfficer_BookTitle"};
  GUIGrid<PrefabSupportOfficer> mOfficers{this, "listGrdSupportOfficer", "prefabSupportOfficer"};
  Click mClose{this, "btnClose", &SupportOfficerListUILogic::Close};
};
