// One skill, above the list: the player learns it, and raises its level with money and its rank with materials.
#pragma once
#include "data/global/items/cost.h"
#include "handlers/ships/skill_runes.h"
#include "handlers/ships/skills.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

// Declares the panel for one skill, with separate groups of widgets for learning, for raising
// level and rank, and for the commander and runes. ReloadDatas fills the groups and switches them
// on or off. The buttons lead to the private handlers, and the two WhileShown members bring the
// server's answers back while the panel is open.
struct PlayerSkill;

class SkillUpUILogic : public Screen {
 public:
  // The list underneath stays visible, as this panel lies over it.
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // its id; none: the one that was open
  void ReloadDatas() override;

 private:
  // Serves three prices: of a level, of a rank and of learning. Show keeps the item's id so that a
  // later press can explain it.
  struct SkillPrice : GUIGridCell {
    void Init() override;
    void Show(const Cost& cost);   // of its money, or of its first item
    void OnPress(SceneObject& pressed, bool isPressed);
    Child<Sprite> mFrame{this, "Sprite"};
    Child<Texture> mIcon{this, "Icon"};
    Child<Label> mName{this, "Name"}, mCount{this, "Count"};
    int mItemId = 0;
  };
  void ShowSkill(const PlayerSkill& skill);
  void ShowSteps(const PlayerSkill& skill);
  void ShowLearning(const PlayerSkill& skill);
  void ShowCommander(const PlayerSkill& skill);
  void ShowRunes(const PlayerSkill& skill);
  void Celebrate(const PlayerSkill& skill);
  bool CanPay(const Cost& cost);   // or tells what is lacking
  void OnLevelUp();
  void OnRankUp();
  void OnLearn();
  void Buy();
  void OnClickRunes();   // opens the slot, or what is done with it
  void ClickSeeRunesSkill();
  void OnSlotOpened(std::uint32_t runesSkill);

  Child<Label> mTitle{this, "SkillTitleLabel"}, mName{this, "SkillName"}, mTips{this, "SkillTips"};
  Child<Label> mKind{this, "SkillType"}, mCooldown{this, "SkillCD"}, mLevelLabel{this, "SkillLevel"};
  Child<Texture> mIcon{this, "SkillIcon"};
  Child<Sprite> mIconBG{this, "SkillIconBG"}, mRankSprite{this, "SkillRank"};
  GUIGrid<GUIGridCell> mStars{this, "StarGrid", "Star"};
  Node mCanLearn{this, "LearnStatus"};

  Node mSteps{this, "Improve"};
  HeldButton mLevelUp{this, "ShengJiButton", &SkillUpUILogic::OnLevelUp, [](int step) {
                        // The hold quickens: step 6 still gets 0.5, step 7 gets 0.3 and step 12
                        // gets 0.1. Ranks stay at 0.5.
                        return step <= 6 ? 0.5f : step <= 11 ? 0.3f : 0.1f;
                      }};
  HeldButton mRankUp{this, "ShengJieButton", &SkillUpUILogic::OnRankUp, [](int) { return 0.5f; }};
  Child<Label> mNextLevel{this, "ShengJiButton/NextValue"}, mNextRank{this, "ShengJieButton/NextValue"};
  // By its path the rank's price lies under its button and vanishes with it at the highest rank.
  // The level's price lies outside, so hiding mLevelUp does not hide it.
  Slot<SkillPrice> mLevelPrice{this, "ShengJiConsumeGood"}, mRankPrice{this, "ShengJieButton/ShengJieConsumeGood"};
  Child<Label> mMaxLevel{this, "ShengJiInfo/MaxSign", "ID_Skill_MaxLevel"},
      mMaxRank{this, "ShengJieInfo/MaxSign", "ID_Skill_MaxRank"};

  Node mLearning{this, "LearInfo"};
  Child<Label> mLearnDesc{this, "SkillDesc"};
  Click mLearnButton{this, "LearnButton", &SkillUpUILogic::OnLearn};
  Slot<SkillPrice> mLearnPrice{this, "LearnButton/ShengJieConsumeGood"};

  Node mCommander{this, "Commonder"};
  Child<Texture> mCommanderIcon{this, "Commonder/Icon"};
  Child<Sprite> mCommanderFrame{this, "Commonder/QualitySprite"}, mCommanderType{this, "Commonder/TypeSprite"},
      mCommanderRank{this, "Commonder/LevelSprite"};
  Child<Label> mCommanderName{this, "CommanderName"};

  Click mRunesButton{this, "btnRunesSkill", &SkillUpUILogic::OnClickRunes},
      mSeeRunesButton{this, "btnSeeRunesSkill", &SkillUpUILogic::ClickSeeRunesSkill, "ID_chakanjinengfuwen"};
  Node mRunesGlow{this, "YRLA_ui_SkillFrame_huxi_2"}, mSlotOpened{this, "YRLA_fx_ui_SkillFrame_dakaifuwen"};
  // Both pairs begin with the same node and differ in the second, so Celebrate plays one pair and
  // never both.
  Node mLevelEffects[2]{{this, "YRLA_ui_jineng_shengji"}, {this, "YRLA_ui_jineng_shengji1"}},
      mRankEffects[2]{{this, "YRLA_ui_jineng_shengji"}, {this, "YRLA_ui_jineng_jinjie1"}};
  Click mCloseButton{this, "LearnCloseButton", &SkillUpUILogic::Close};
  // The panel redraws whichever skill the update names; an unchanged level and rank celebrate
  // nothing.
  WhileShown mChanges{this, &SkillUpUILogic::ReloadDatas, OnReceiveSkillUpdate};
  WhileShown mOpens{this, &SkillUpUILogic::OnSlotOpened, OnReceiveSKILL_RUNES_OPEN};

  // Kept when the panel opens without an id.
  int mSkillId = 0;
  int mLevel = 0, mRank = 0;   // as they were drawn last; 0: it wasn't learnt
};
