// The talents of a training map as a tree, and the chosen one beside it: what it gives and what its next level costs.
#pragma once
#include "laboratory/amounts.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

inline namespace GlobalDatas {
struct TalentUnit;
struct TrainingMapUnit;
}

class TalentTree : public Screen {
 public:
  void ReloadDatas() override;
  void Select(int index);
  void PlayLevelEffect(int talent);

 private:
  struct talentItem : GUIGridCell {
    void Init(const TalentUnit& talent, const TrainingMapUnit& map);
    void LeadFrom(glm::vec2 place);   // of the talent that opens this one
    Child<Label> mLevel{this, "name"};
    Child<Texture> mIcon{this, "Icon"};
    Node mIsActive{this, "isactive"}, mLine{this, "line"}, mMark{this, "select"}, mEffect{this, "Effect"};
    Child<Sprite> mGround{this, "di"}, mLit{this, "liang"};
    Click mSelf{this, ".", &talentItem::OnSelectTalent};
    void OnSelectTalent() { Owner<TalentTree>().Select(Index()); }
  };
  const TrainingMapUnit& Map() const;
  void UpdateSelectInfo();
  void ShowEffect(const TalentUnit& talent);
  void ShowCost(const TalentUnit& talent);
  void UseUniversal(int count);   // in place of items that are missing
  void AddCommonItem() { UseUniversal(mUniversal + 1); }
  void ReDuceCommonItem() { UseUniversal(mUniversal - 1); }
  void OnSubmit();
  void TalentLvUpButtonClick();
  void LoadResource() override;

  GUIGrid<talentItem> mTalents{this, "Tree", "Talent"};
  Node mDetails{this, "TalentDetails"};   // of the selected one
  Child<Label> mName{this, "TalentName"}, mLevel{this, "TalentLevel"}, mEffectTitle{this, "EffectTitle"},
      mEffect{this, "EffectText"}, mCondition{this, "ConditionText"};
  GUIGrid<AmountCell> mCosts{this, "TalentCostGrid", "Item"};
  Node mUniversalGroup{this, "Universal"};
  HeldButton mMore{this, "AddButton", &TalentTree::AddCommonItem},
      mLess{this, "ReduceButton", &TalentTree::ReDuceCommonItem};
  Child<Label> mUniversalName{this, "UniversalName"};
  Child<InputField> mInput{this, "UniversalInput"};
  Click mLevelUp{this, "TalentUpButton", &TalentTree::TalentLvUpButtonClick};
  int mSelected = 0, mUniversal = 0;
};
