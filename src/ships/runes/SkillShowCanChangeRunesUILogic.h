// What runes can make of a skill, before the player has any: the best rune of each kind that fits.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/screen.h"

// A screen that previews a skill's runes, one RunesSkillInfo cell for each. The skill's id comes
// in through OnOpen() and stays in mSkillId, from which ReloadDatas() builds the cells and both
// lower buttons find their target.
struct StdRunes;

class SkillShowCanChangeRunesUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct PropertyCountItem : GUIGridCell {
    Child<Label> mLabel{this, "PropertyLabel"};
  };
  struct RunesSkillInfo : GUIGridCell {
    // The number goes into the title and is not the cell's index: it may skip values where a kind
    // has no rune to show.
    void InitSkill(const StdRunes& rune, int number);
    Child<Label> mTitle{this, "lblSkillTitleIndex"}, mName{this, "SkillName"}, mTips{this, "SkillTips"},
        mCD{this, "SkillCD"}, mType{this, "SkillType"};
    Child<Texture> mIcon{this, "SkillIcon"};
    Child<Sprite> mUbscript{this, "sprUbscript"};
    GUIGrid<PropertyCountItem> mPropertys{this, "PropertysGrid", "PropertyCountItem"};
  };
  void OnBtnBackSkillClick();
  void OnBtnPropertyClick();

  Child<Label> mSkillTitle{this, "SkillTitleLabel", "ID_RunesSkill_Title_UpSkill"},
      mLockTips{this, "lblLockTips", "ID_RunesSkill_LockTips_SeeMaxRanAndMaxLevelProperty"};
  GUIGrid<RunesSkillInfo> mSkills{this, "SkillGrid", "SkillItemMember"};
  Click mBtnBackSkill{this, "btnBackSkill", &SkillShowCanChangeRunesUILogic::OnBtnBackSkillClick,
                      "ID_RunesSkill_BackUpSkill"};
  Click mBtnPropertys{this, "btnPropertys", &SkillShowCanChangeRunesUILogic::OnBtnPropertyClick,
                      "ID_ExclusiveRank_PropertyShow"};
  Click mBtnClose{this, "btnCloseButton", &SkillShowCanChangeRunesUILogic::Close};
  // Kept from the last time if the screen is opened without an id.
  int mSkillId = 0;
};
