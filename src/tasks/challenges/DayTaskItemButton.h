// A challenge on its card. Its button takes the prize, or another challenge in its place: then the card turns over.
#pragma once
#include "engine/scene/routine.h"
#include "engine/world/particle_effect.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"

struct StdDayTask;
namespace PROTO_SPECIALTASK {
struct stSpecialTask;
}

class DayTaskItemButton : public GUIGridCell {
 public:
  using Task = PROTO_SPECIALTASK::stSpecialTask;
  void ReloadData(const Ref<Task>& task);
  bool Shows(const Task& task) const;   // that challenge, whatever its progress
  Routine PlayFreshCardEffect(Ref<Task> next);
  bool IsTurning() const { return mIsTurning; }

 private:
  void ShowLevel(int level);
  void ShowPrizes(const Row<StdDayTask>& row);
  void ShowOrHideFreshBtn();
  void OnClickFreshBtn();
  void AskForAnother();

  Child<Texture> mTexIcon{this, "TexIcon"};
  Child<Sprite> mSprQuality{this, "SprQuality"}, mNameBg{this, "TaskNameBg"}, mCostIcon{this, "CostIcon"};
  Child<Label> mNameLabel{this, "TaskNameLabel"}, mProgressLabel{this, "Progress"}, mDesLabel{this, "Description"};
  Child<Label> mFreeLabel{this, "FreeLabel"}, mCostLabel{this, "CostLabel"}, mWhatOpens{this, "WhatOpens"};
  GUIGrid<TaskItemContentItem> mGrid{this, "RewardGrid"};
  Click mFreshBtn{this, "FreshBtn", &DayTaskItemButton::OnClickFreshBtn};
  Node mCard{this, "Card"}, mFree{this, "Free"}, mCost{this, "Cost"}, mReceive{this, "Receive"};
  Node mRewarded{this, "Rewarded"}, mMaskBtn{this, "MaskBtn"};
  Child<ParticleEffect> mGlow{this, "Glow"}, mSparkles{this, "Sparkles"};   // in the colour of its level

  Ref<Task> mTask;
  bool mIsTurning = false;
};
