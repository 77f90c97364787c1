// The training map on show, and all that it gives the ships.
#pragma once
#include "engine/widgets/layout.h"
#include "ui/framework/screen.h"

// Shows the map that the owning laboratory screen holds and keeps no copy of it, so each
// ReloadDatas reads it afresh. Its own state is isShowPro alone, which the click on the handle
// flips. ShowEffects is the part of ReloadDatas that needs a map.
class TrainingMapUILogic : public Screen {
 public:
  void ReloadDatas() override;

 private:
  struct EffectLine : GUIGridCell {
    Child<Label> mText{this, "proLabel"};
    void Show(const std::string& text, bool isActive);   // pale, until it is learnt
  };
  void ShowEffects();
  void OnSelectClick();
  void OnBagClick();
  void OnTrainingMapClick();
  void OnProShowClick();

  Child<Label> mName{this, "NameLabel"}, mRank{this, "RankLabel"}, mTitle{this, "ProTitle", "ID_TrainingMapProTitle"};
  Child<Texture> mPicture{this, "Picture"};
  // This one and mChange share a handler, and ReloadDatas shows just one of them: this without a
  // map, the other with one.
  Click mAdd{this, "AddButton", &TrainingMapUILogic::OnSelectClick, "ID_TrainingMapAdd"},
      mChange{this, "ChangeButton", &TrainingMapUILogic::OnSelectClick, "ID_NavalPortOC_SupportShipChange"},
      mBag{this, "BagButton", &TrainingMapUILogic::OnBagClick, "ID_TrainingMapbagSetTitle"},
      mLevel{this, "LevelButton", &TrainingMapUILogic::OnTrainingMapClick, "ID_TrainingMapBagLevel"};
  Node mNews{this, "LevelButton/RedPoint"};

  Click mHandle{this, "ProButton", &TrainingMapUILogic::OnProShowClick};
  Node mArrow{this, "ProButton/Arrow"}, mList{this, "ProScrollView"};
  Child<Table> mTable{this, "ProTable"};
  GUIGrid<EffectLine> mProperties{this, "ProGrid", "TrainingMapItemPro"};
  Child<Label> mSkillTitle{this, "SkillTitle", "ID_TrainingMapProTitle1"};
  Slot<EffectLine> mSkill{this, "Skill"};
  Child<Label> mPassiveTitle{this, "PassiveTitle", "ID_TrainingMapProTitle3"};
  GUIGrid<EffectLine> mPassives{this, "PassiveGrid", "TrainingMapItempassSkill"};
  // ReloadDatas doesn't reset it, so it outlasts a change of map.
  bool isShowPro = false;   // the list covers the picture
};

std::string PictureOf(const struct StdLaboratoryTrainingChart& map);
