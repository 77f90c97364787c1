// Runes: the player chooses a skill at the left, and puts runes into its slot, raises the slot, or breaks runes up.
#pragma once
#include "ships/runes/RunesSkillDecomposeUILogic.h"
#include "ships/runes/RunesSkillRepositoryUILogic.h"
#include "ships/runes/RunesSkillStarUpUILogic.h"
#include "ui/framework/screen.h"

class RunesSkillUILogic : public Screen {
 public:
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // the id of a skill; none: the one that was chosen last
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  enum { kTypes = 5, kTapes = 2 };
  enum Work { Repository, StarUp, Decompose, kWorks };
  struct PrefabSkillItem : GUIGridCell {
    void Init() override;
    void Reflesh(int skillId, bool isChosen);
    void ClickSkill() { Owner<RunesSkillUILogic>().ChangeChooseSkill(mSkillId); }
    void OnPressSkillItem(SceneObject& pressed, bool isPressed) { ExplainSkill(mSkillId, pressed, isPressed); }
    Child<Label> mName{this, "lblName"};
    Child<Texture> mIcon{this, "texSkillIcon"};
    Child<Sprite> mIconBG{this, "sprSkillIconBG"};
    Node mChoose{this, "goChoose"}, mGoPar{this, "goPar"};
    GUIGrid<SlotStar> mStars{this, "grdStar"};
    Click mSelf{this, ".", &PrefabSkillItem::ClickSkill};
    int mSkillId = 0, mRune = 0;   // as it was drawn last; StdRunes
  };
  struct TypeTab : GUIGridCell {
    void OnChange();
    Child<Toggle> mToggle{this, ".", &TypeTab::OnChange};
    int mType = 0;
  };

  void Set(int skillId);
  void ChangeChooseSkill(int skillId);
  void ChooseList(int shipType, int tape);   // with its first skill that takes runes
  void ShowWork();
  template <class Panel>
  void ShowPanel(Slot<Panel>& panel, int work);
  void OnTape();
  void OnWork();
  void ReFleshUI();
  void ClickHelp();

  Child<Label> mLblTitle{this, "lblTitle", "ID_RunesSkill_1"};
  Slot<TypeTab> mTypes[kTypes]{
      {this, "btnXunYang"}, {this, "btnQuZhu"}, {this, "btnZhanLie"}, {this, "btnHangMu"}, {this, "btnQianTing"}};
  Child<Toggle> mTapes[kTapes]{{this, "btnSkillTape1", &RunesSkillUILogic::OnTape},
                               {this, "btnSkillTape2", &RunesSkillUILogic::OnTape}};
  GUIGrid<PrefabSkillItem> mSkills{this, "listGrdSkill"};
  Node mWorkTabs{this, "grdFun"};
  Child<Toggle> mWorks[kWorks]{{this, "btnRepository", &RunesSkillUILogic::OnWork, "ID_RunesSkill_3"},
                               {this, "btnStarUp", &RunesSkillUILogic::OnWork, "ID_RunesSkill_2"},
                               {this, "btnDecompose", &RunesSkillUILogic::OnWork, "ID_RunesSkill_4"}};
  Slot<RunesSkillRepositoryUILogic> mRepository{this, "RunesSkillRepositoryFrame"};
  Slot<RunesSkillStarUpUILogic> mStarUp{this, "RunesSkillStarUpFrame"};
  Slot<RunesSkillDecomposeUILogic> mDecompose{this, "RunesSkillDecomposeFrame"};
  Click mBtnHelp{this, "btnHelp", &RunesSkillUILogic::ClickHelp};
  Click mBtnClose{this, "btnClose", &RunesSkillUILogic::Close};
  WhileShown mInfos{this, &RunesSkillUILogic::ReloadDatas, OnReceiveSKILL_RUNES_INFO};
  WhileShown mChanges{this, &RunesSkillUILogic::ReFleshUI, OnReceiveSKILL_RUNES_INLAY, OnReceiveSKILL_RUNES_DOWN,
                      OnReceiveSKILL_RUNES_SOLT_STAR_UP};

  int mSkillId = 0, mShipType = 1, mTape = 1;   // StdSkill; its apply_warshiptype and skill_team
  int mWork = Repository, mShownWork = -1;      // -1: the skill was just chosen, and its panel begins anew
};
