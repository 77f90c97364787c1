// Stars of a keepsake: each makes the skill better that it gives to its ship.
#pragma once
#include "ships/keepsakes/KeepsakeStep.h"

// Page on which a keepsake gains stars, built on KeepsakeStep. The base class calls Draw with the
// current record on each reload, and before that Changed if the record has been replaced. The
// success panel is part of this page and is closed by a click on its mask.
class ExclusiveStarSubUILogic : public KeepsakeStep {
 public:
  void ShowUI(const Any& param) override;

 private:
  void Draw(const TKeepsake& keepsake) override;
  void Changed(const TKeepsake& before, const TKeepsake& now) override;
  void OnUp();
  // Goes through EndSuccess, not just SetActive, because the panel holds back toasts while it is
  // open.
  void CloseSuccess() { EndSuccess(prefabPnlUpStarSuccess); }

  Child<Sprite> sprStarCur{this, "sprStarCur"}, sprStarNext{this, "sprStarNext"};
  // Labels without an ID get their text from Draw. The first two exclude each other: one shows
  // while a star can be gained, the other at the top.
  Child<Label> lblStarInfoUpTitle1{this, "lblStarInfoUpTitle1", "ID_ExclusiveStar_UpStarTo"},
      lblStarInfoMaxStatTips{this, "lblStarInfoMaxStatTips", "ID_ExclusiveStar_MaxLevel"},
      lblCurSkillDesTitle{this, "lblCurSkillDesTitle", "ID_ExclusiveStar_MSkillDesTitle"},
      lblCurSkillDes{this, "lblCurSkillDes"},
      lblStarUnlockTitle{this, "lblStarUnlockTitle", "ID_Keepsake_StarUnlockTitle"},
      lblStarUnlockLv{this, "lblStarUnlockLv"}, lblStarUnlockDesc{this, "lblStarUnlockDesc"},
      lblUpStarCostTitle{this, "lblUpStarCostTitle", "ID_ExclusiveStar_CostTitlel"};
  Node goStarUnlock{this, "goStarUnlock"}, goCost{this, "goCost"};
  Click btnUp{this, "btnUp", &ExclusiveStarSubUILogic::OnUp, "ID_ExclusiveStar_btnUp"};

  Node prefabPnlUpStarSuccess{this, "prefabPnlUpStarSuccess"};
  Click goMask{this, "prefabPnlUpStarSuccess/goMask", &ExclusiveStarSubUILogic::CloseSuccess};
  // Lies inside the panel. Changed fills it before the panel opens.
  Child<Label> mGain{this, "prefabPnlUpStarSuccess/lblDes"};
};
