// Levels of a keepsake: the next one, or all up to one that the player chooses.
#pragma once
#include "ships/keepsakes/KeepsakeStep.h"

// Keeps the one piece of state that the level page adds to KeepsakeStep: the level aimed at. Draw
// and Changed are its hooks into the base, while clicks on the buttons and on the option cells end
// in Aim or in a request to the server.
class ExclusiveLevelSubUILogic : public KeepsakeStep {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;

 private:
  struct PrefabOneKeyLevelBase : GUIGridCell {
    // Passes the cell's own target, which hides the page's member of the same name in here. Aim
    // then redraws and so moves the flag.
    void OnClickItem() { Owner<ExclusiveLevelSubUILogic>().Aim(mTarget); }
    Child<Label> lblTitle{this, "lblTitle"};
    Node sprSelectFlag{this, "sprSelectFlag"};
    Click mTouch{this, ".", &PrefabOneKeyLevelBase::OnClickItem};
    // Written by ShowButtons at each fill, so a reused cell doesn't keep an old level.
    int mTarget = 0;
  };
  void Draw(const TKeepsake& keepsake) override;
  void Changed(const TKeepsake& before, const TKeepsake& now) override;
  void ShowButtons(const TKeepsake& keepsake);
  void Aim(int target);   // 0: only at the next level
  void OnUp();
  void OnOneKeyUp();
  void OnConfirm();
  // Leaves the choice of levels without sending anything.
  void OnCannel() { Aim(0); }

  Child<Label> lblCurLevel{this, "lblCurLevel"}, lblNextLevel{this, "lblNextLevel"},
      lblLevelInfoUpTitle1{this, "lblLevelInfoUpTitle1", "ID_ExclusiveStar_UpLevelTo"},
      lblLevelInfoMaxLevelTips{this, "lblLevelInfoMaxLevelTips", "ID_ExclusiveLevel_MaxLevel"},
      lblCurLevelPropTitle{this, "lblCurLevelPropTitle", "ID_Keepsake_LevelPropTitle"},
      lblCurLevelPropName{this, "lblCurLevelPropName"}, lblCurLevelPropValue{this, "lblCurLevelPropValue"},
      lblNextLevelPropTitle{this, "lblNextLevelPropTitle", "ID_Keepsake_LevelNextPropTitle"},
      lblNextLevelPropName{this, "lblNextLevelPropName"}, lblNextLevelPropValue{this, "lblNextLevelPropValue"},
      lblUpLevelCostTitle{this, "lblUpLevelCostTitle", "ID_ExclusiveStar_CostTitlel"};
  // goRisen is switched off by ShowUI and used by Changed when the level went up.
  Node goNextLevelProperty{this, "goNextLevelProperty"}, goCost{this, "goCost"}, goRisen{this, "goRisen"};
  GUIGrid<PrefabOneKeyLevelBase> grdOneKeyLevelOption{this, "grdOneKeyLevelOption", "prefabOneKeyLevelBase"};
  Click btnUp{this, "btnUp", &ExclusiveLevelSubUILogic::OnUp, "ID_KeepsakeStronger_BtnUpLevel"},
      btnOneKeyUp{this, "btnOneKeyUp", &ExclusiveLevelSubUILogic::OnOneKeyUp, "ID_SpecialDevices_Btn_OneKeyUpLevel"},
      btnConfirm{this, "btnConfirm", &ExclusiveLevelSubUILogic::OnConfirm, "ID_OK"},
      btnCannelOnKeyUp{this, "btnCannelOnKeyUp", &ExclusiveLevelSubUILogic::OnCannel, "ID_Keepsake_CannelOneKeyUp"};
  int mTarget = 0;   // a level; 0: the next one
};
