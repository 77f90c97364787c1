// What makes a commander gain levels: books; and what the next level brings. On his page, and on his information.
#pragma once
#include "crew/FeedCell.h"
#include "crew/commanders/CommanderSkillCell.h"
#include "ui/lists/TabPage.h"

struct Growth;
namespace PROTO_MEMBER {
struct TMemberProp;
}

class CommanderExpItemCell : public FeedCell {
 private:
  int HeldOn(int count) override;
  void Give(int count) override;
  void LetGo() override;
};

class CommanderSubLevelUILogic : public TabPage {
 public:
  void Set(const Ref<PROTO_MEMBER::TMemberProp>& member);
  void SetPreview(bool isShown) { mShowsPreview = isShown; }   // of what books would do while one is held
  void ReloadDatas() override;
  void PretendUseExp(std::int64_t exp);
  const Ref<PROTO_MEMBER::TMemberProp>& Member() const { return mMember; }

 private:
  void Show(const Growth& growth);
  void ReloadLevelUpSkill(int level);

  Child<Label> mExpTitle{this, "ExpTitleLabel", "ID_Commander_LevelExp"},
      mGoalTitle{this, "LevelUpGogleTitleLabel", "ID_Commander_UpgradeGoal"};
  Child<Label> mExpValueTitle{this, "ExpValueTitle", "ID_Guild_EXP"}, mExpValue{this, "ExpValueLabel"},
      mSurplus{this, "UpLvSurplusExpValue"}, mMaxLevel{this, "MaxLevel", "ID_CommanderMaxLevel"};
  Node mCanLevelUp{this, "CanLevelUp"};
  Child<ProgressBar> mExpProgressBar{this, "ExpProgressBar"};
  GUIGrid<CommanderSkillCell> mSkills{this, "LevelUpSkillGrid"};
  GUIGrid<CommanderExpItemCell> mExpItems{this, "ExpItemGrid"};
  Ref<PROTO_MEMBER::TMemberProp> mMember;
  bool mShowsPreview = false;
};
