// All skills that books may teach, by quality, with their first and their highest level.
#pragma once
#include "data/tables/meta_data.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

// Declares a screen in which one choice leads to the next: a quality tab sets the list of skills,
// and a skill tab sets the two descriptions. The lists behind both rows are kept between reloads,
// so a reload does not disturb what he is looking at.
struct StdLaboratorySkill;

class TacticalBookIillustratedUILogic : public Screen {
 public:
  void LoadResource() override;
  void ReloadDatas() override;
  bool IsHidePreUI() const override { return false; }

 private:
  void SetTag(int index);
  void OnSkill(int index);

  Child<Label> mTitle{this, "lbl_Title", "ID_TacticalBookIillustratedTitle"},
      mFirstTitle{this, "lbl_CurT", "ID_TacticalBookIillustratedCur"},
      mHighestTitle{this, "lbl_NextT", "ID_TacticalBookIillustratedNext"};
  Child<Label> mFirst{this, "lbl_CurSkill"}, mHighest{this, "lbl_NextSkill"};
  Click mClose{this, "btn_Close", &TacticalBookIillustratedUILogic::Close};
  TagUI<LabelledTag> mQualityTags{this, "Tags", &TacticalBookIillustratedUILogic::SetTag, "btn_Tag"};
  TagUI<LabelledTag> mSkillTags{this, "grd", &TacticalBookIillustratedUILogic::OnSkill, "goprefabSearchItem"};
  // This list and mSkills stand in the order of their tabs, so a tab's index is used directly as
  // the position here.
  List<int> mQualities;
  List<Row<StdLaboratorySkill>> mSkills;
};
