// The skills of a type of ship, in two teams. The player learns and raises them, and chooses the team for his battles.
#pragma once
#include "handlers/ships/skills.h"
#include "ships/runes/SkillShowCanChangeRunesUILogic.h"
#include "ships/skills/SkillItem.h"
#include "ships/skills/SkillUpUILogic.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/framework/screen.h"

class SkillUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;   // an EWarShipType; none: the one that was open last
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OpenSkill(int skillId);
  void ShowSkillRunesUI(int skillId) { PushUIBase(&*mSkillRunes, skillId); }

 private:
  enum { kTypes = 6, kTeams = 2 };
  struct TypeTab : GUIGridCell {
    void OnChange();
    Child<Toggle> mToggle{this, ".", &TypeTab::OnChange};
    Node mRedPoint{this, "RedPoint"};
    int type = 0;
  };
  struct SkillTape : GUIGridCell {
    void Show(int index, int shipType);
    void OnChoose();
    Click mButton{this, "SkillTapeButton", &SkillTape::OnChoose};
    Child<Label> mName{this, "TeamName"};
    GUIGrid<SkillItem> mSkills{this, "SkillGrid", "SkillItem"};
    Node mNone{this, "SkillNoneDesc"}, mMask{this, "MaskPanel"};
    Node mGlow{this, "YRLA_ui_jineng_kuang_gaoliang_da"};
    int team = 0;   // from 0
  };
  void SelectType(int type);
  void ChooseTeam(int team);
  void OnUpdated(const Ref<PROTO_SKILL::TSkillData>& skill);
  void OnClickPreview();
  void OnClickRunes();

  Slot<PlayerGoldDimaondUI> mPlayerGoldDiamond{this, "RoleCommon"};
  Slot<TypeTab> mTabs[kTypes]{{this, "XunYangButton"}, {this, "QuZhuButton"},    {this, "ZhanLieButton"},
                              {this, "HangMuButton"},  {this, "QianTingButton"}, {this, "SpecialButton"}};
  Slot<SkillTape> mTapes[kTeams]{{this, "SkillTapeTop"}, {this, "SkillTapeBottom"}};
  Part<SkillUpUILogic> mSkillUp{this, "SkillUp"};
  Part<SkillShowCanChangeRunesUILogic> mSkillRunes{this, "pnlSkillRunes"};
  Click mPreviewButton{this, "PreviewButton", &SkillUILogic::OnClickPreview};
  Click mDecomposeButton{this, "DecomposeButton", &SkillUILogic::OnClickRunes, "ID_RunesSkill_Decompose"};
  Click mCloseButton{this, "CloseButton", &SkillUILogic::Close};
  WhileShown mChanges{this, &SkillUILogic::OnUpdated, OnReceiveSkillUpdate};
  inline static int mCurrentWarShip = 1;   // battles end the screen, but not the choice
  bool mHasChosen = false;                 // a team: it lights up when the server agrees
};
