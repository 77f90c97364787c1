// How far a guild is with its level, or with a science: a bar with five marks. Fragment `GuildExpBar`.
//   Slot<GuildExpBar> mExp{this, "Exp"};   mExp->Show(guild.exp, guild.max_exp);
#pragma once
#include "engine/widgets/controls.h"
#include "engine/world/particle_effect.h"
#include "ui/framework/gui_grid.h"

class ExpNumber : public GUIGridCell {   // a mark, in percent
 public:
  void SetIsLight(float percent);      // lit when the bar has reached it
  void PlayAnimation(float percent);   // if that lights it

 private:
  float Threshold() const;
  Child<Label> mLabel{this, "Label"};
  Node mSpriteLight{this, "SpriteLight"};
  Child<ParticleEffect> mExpNumberAnimation{this, "ExpNumberAnimation"};
};

class GuildExpBar : public GUIGridCell {
 public:
  void Show(std::int64_t exp, std::int64_t needed);       // needed below 1: there is no higher level
  void ShowGain(std::int64_t exp, std::int64_t needed);   // the bar runs up, and new marks light up one after another
  void ShowLevelUp();

 private:
  void GoTo(float part, bool runs);
  void SetPart(float part);
  void SweepLight(float part);
  Child<ProgressBar> mExpProgressBar{this, "ExpProgressBar"};
  Slot<ExpNumber> mMarks[5]{{this, "Exp30"}, {this, "Exp50"}, {this, "Exp60"}, {this, "Exp80"}, {this, "Exp100"}};
  Node mGuangTiao{this, "GuangTiao"}, mLevelUpLabel{this, "LevelUpLabel"};
  Child<ParticleEffect> mLevelUpAnimation{this, "LevelUpAnimation"};
  float mGoal = -1;   // the part that it shows, or runs up to
};
