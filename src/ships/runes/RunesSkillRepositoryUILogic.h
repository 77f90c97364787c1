// The runes that fit a skill: the player puts one into its slot, or takes it out.
#pragma once
#include "handlers/ships/skill_runes.h"
#include "ships/runes/rune_cells.h"

class RunesSkillRepositoryUILogic : public GUIGridCell {
 public:
  void Set(int skillId);   // with the first rune: the one in the slot, if there is one
  void Reflesh();

 private:
  struct PrefabItem : RuneCell {
    Click mSelf{this, ".", &PrefabItem::ClickGo};
    void ClickGo() { Owner<RunesSkillRepositoryUILogic>().ClickRunes(mRuneId); }
  };
  void ShowRune(PrefabItem& cell, int row);
  void ClickRunes(const std::string& runeId);
  void ClickEquip();
  void ClickDown();
  void ReceiveINLAY();
  void ReceiveDOWN();
  void ShowFitted();

  Child<Label> mLblNo{this, "lblNo", "ID_RunesSkill_8"}, mLblBottom{this, "lblBottom", "ID_RunesSkill_18"};
  GUIGrid<PrefabItem> mItems{this, "grdItems", &RunesSkillRepositoryUILogic::ShowRune};
  Slot<RuneDetails> mDetails{this, "Details"};
  Click mBtnEquip{this, "btnEquip", &RunesSkillRepositoryUILogic::ClickEquip, "ID_RunesSkill_5"};
  Click mBtnDown{this, "btnDown", &RunesSkillRepositoryUILogic::ClickDown, "ID_RunesSkill_6"};
  WhileShown mInlays{this, &RunesSkillRepositoryUILogic::ReceiveINLAY, OnReceiveSKILL_RUNES_INLAY};
  WhileShown mDowns{this, &RunesSkillRepositoryUILogic::ReceiveDOWN, OnReceiveSKILL_RUNES_DOWN};
  WhileShown mLocks{this, &RunesSkillRepositoryUILogic::Reflesh, OnReceiveSKILL_RUNES_LOCK};

  int mSkillId = 0;
  List<Ref<PROTO_SKILL_RUNES::TRunesInfo>> mRunes;
  std::string mCurRunes;    // RunesSID of the one that is explained
  bool mIsChange = false;   // one was taken out to make room for another
};
