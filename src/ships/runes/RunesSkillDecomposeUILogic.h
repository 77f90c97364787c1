// Breaks up runes that the player ticks. Locked ones and the one in the skill's slot are safe.
#pragma once
#include "handlers/ships/skill_runes.h"
#include "ships/runes/rune_cells.h"
#include "ships/storage/GainCell.h"

class RunesSkillDecomposeUILogic : public GUIGridCell {
 public:
  void Set(int skillId);   // with nothing ticked
  void Reflesh();

 private:
  struct PrefabItem : RuneCell {
    Node mDecomposeFlag{this, "sprDecomposeFlag"};
    Click mSelf{this, ".", &PrefabItem::ClickGo};
    void ClickGo() { Owner<RunesSkillDecomposeUILogic>().ClickRunes(mRuneId); }
  };
  void ListRunes();
  void ShowRune(PrefabItem& cell, int row);
  void ClickRunes(const std::string& runeId);
  bool MayGo(const PROTO_SKILL_RUNES::TRunesInfo& rune);   // or says why not
  void ClickDecompose();
  void Send();

  Child<Label> mLblNo{this, "lblNo", "ID_RunesSkill_8"}, mLblBottom{this, "lblBottom"},
      mLblItemdesc{this, "lblItemdesc", "ID_RunesSkill_14"};
  GUIGrid<PrefabItem> mItems{this, "grdItems", &RunesSkillDecomposeUILogic::ShowRune};
  Slot<RuneDetails> mDetails{this, "Details"};
  GUIGrid<GainCell> mGetItems{this, "listGrdGetItem"};
  Click mBtnDecompose{this, "btnDecompose", &RunesSkillDecomposeUILogic::ClickDecompose, "ID_RunesSkill_4"};

  int mSkillId = 0;
  List<Ref<PROTO_SKILL_RUNES::TRunesInfo>> mRunes;
  List<std::string> mChosen;   // RunesSID, in the order in which they were ticked
  std::string mCurRunes;       // the one that was touched last
};
