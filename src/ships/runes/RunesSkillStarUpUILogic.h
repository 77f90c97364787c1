// The stars of a skill's slot: more of them let more of a rune's properties count.
#pragma once
#include "handlers/items/items.h"
#include "handlers/player/currencies.h"
#include "handlers/ships/skill_runes.h"
#include "ships/runes/rune_cells.h"
#include "ships/skills/SkillItem.h"
#include "ui/cells/CostCell.h"

// The panel in which a slot gains stars: it shows the present stars, the cost of the next and the
// rune in the slot. The owner calls Set() for a new skill and Reflesh() when only the data has
// changed.
class RunesSkillStarUpUILogic : public GUIGridCell {
 public:
  void Set(int skillId);
  void Reflesh();

 private:
  void ClickUp();
  void Send();
  void ReceiveStar();

  Child<Texture> mIcon{this, "texSkillIconBig"};
  GUIGrid<SlotStar> mStars{this, "listGrdStar"};
  GUIGrid<CostCell> mCosts{this, "listGrdCost"};
  Child<Label> mDesc{this, "lblDesc", "ID_RunesSkill_10"}, mMaxLv{this, "lblMaxLv", "ID_shengxingyimanxing"};
  Slot<RuneDetails> mDetails{this, "Details"};
  Node mGoParStarUp{this, "goParStarUp"};
  Click mBtnUp{this, "btnUp", &RunesSkillStarUpUILogic::ClickUp, "ID_RunesSkill_2"};
  WhileShown mRises{this, &RunesSkillStarUpUILogic::ReceiveStar, OnReceiveSKILL_RUNES_SOLT_STAR_UP};
  // These go to Reflesh() and not to ReceiveStar(), so a lock or a change in storage redraws the
  // cost and the details without sound and leaves mGoParStarUp as it is.
  WhileShown mChanges{this, &RunesSkillStarUpUILogic::Reflesh, OnReceiveSKILL_RUNES_LOCK, OnReceiveStorageUpdate};
  int mSkillId = 0;
};
