// All against all: how many are left and when the ring closes; and the skills that lie in reach, beside those that help
// by themselves.
#pragma once
#include "battle/hud/Hears.h"
#include "ui/framework/screen.h"

class BattleDiamondInfoLogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  void ShowRing();
  void LeaveOnceSunk();
  Child<Label> mRemainLabel{this, "RemaindValue"}, mRemainDesc{this, "RemaindDesc", "ID_PlayerRemainCount"};
  Child<Label> mRoundLabel{this, "StageValue"}, mStageDesc{this, "StageDesc", "ID_PlayerStage"};
  Child<Label> mMyRewardDesc{this, "RewardDesc"}, mMyRewardNum{this, "RewardValue"};
  Child<Texture> mMyRewardTexture{this, "Icon"};
  Child<ProgressBar> mProgress{this, "ThunderProgress"};
  Node mAirWarning{this, "AirWarning"};
  Child<Label> mAirLabel{this, "AirLabelWarning", "ID_DiamondBattle_AirWarning"};
  Child<Label> mProgressLabel{this, "ThunderProgressLabel"};
  bool mIsLeaving = false;
};
int KillScoreOf(int battle, int kills);   // StdDiamondBattle: what that many sunk ships are worth

class DiamondBattleSkillLogic : public Screen {
 public:
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  struct DBPassiveSkillButton : GUIGridCell {
    void Init() override;
    void Bind(int skill);   // 0: it is free
    void ClickSelf();
    void ClickDeleteSkill();
    void HearPress(SceneObject& slot, bool press);
    Click mSelf{this, ".", &DBPassiveSkillButton::ClickSelf};
    Child<Sprite> mBg{this, "BackgroundPassive"};
    Child<Texture> mIcon{this, "Icon"};
    Click mDelete{this, "DeleteSkill", &DBPassiveSkillButton::ClickDeleteSkill};
    int skill = 0;
  };
  struct SkillPickUpItem : GUIGridCell {
    void Init() override;
    void ClickPick();
    void HearPress(SceneObject& cell, bool press);
    Click mSelf{this, ".", &SkillPickUpItem::ClickPick};
    Child<Sprite> mBg{this, "SkillBg"};
    Child<Texture> mIcon{this, "SkillIcon"};
    Child<Label> mName{this, "SkillName"};
    std::uint32_t skill = 0;
  };
  void OnEnter();   // another crate, or none
  void OnContents();
  void Ask(std::uint32_t skill);
  void ShowUnions();
  void Explain(SceneObject& place, int skill, bool press);
  void AutoPick();
  void ClickClose();
  Slot<DBPassiveSkillButton> mPassiveButtons[4]{{this, "PassiveSkillFire1"},
                                                {this, "PassiveSkillFire2"},
                                                {this, "PassiveSkillFire3"},
                                                {this, "PassiveSkillFire4"}};
  Node mSkillPool{this, "SKillConnects"}, mSkillPackageBg{this, "SkillPackageBg"};
  GUIGrid<SkillPickUpItem> mPickUpItems{this, "SKillPoolGrid", "SkillPickItem"};
  Click mSkillPoolClose{this, "SkillPoolClose", &DiamondBattleSkillLogic::ClickClose};
  Hears mEnters{this, MsgCmd_SkillPackageEnter, &DiamondBattleSkillLogic::OnEnter},
      mFills{this, MsgCmd_SkillPackageUpdate, &DiamondBattleSkillLogic::OnContents};
  Node mSpark{this, "Spark"};            // flies from the list to where two skills become one
  List<std::uint32_t> mHasPickRequest;   // since the crate is in reach
  bool mPicksByItself = false;
  struct Union {
    int result = 0;
    glm::vec3 from{0};
  };
  List<Union> mUnions;   // that the server has been asked for
  Ref<GUITimer> mHold;
};
