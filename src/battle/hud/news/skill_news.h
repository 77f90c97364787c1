// Says once in a battle what something does that the player has used, found or been given, in the words of its page;
// and whenever he touches a sign, or what can't be used now.
#pragma once
#include <set>

#include "engine/widgets/controls.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class SkillNews : public GUIGridCell {
 public:
  void Init() override;
  void Update(bool isSunk);   // every tenth of a second

 private:
  struct Text {
    std::string name, says;
    float waits = 0;   // seconds
  };
  void OnExplained(const std::string& name, const std::string& says);
  void Show(const std::string& name, const std::string& says);
  void FitCard();
  Child<Sprite> mCard{this, "SkillNews"}, mVictory{this, "VictoryBG"};   // they share a place
  Child<Label> mName{this, "SkillNews/Name"}, mSays{this, "SkillNews/Says"};
  std::set<std::string> mTold;
  List<Text> mWaiting;
  float mStays = 0;   // seconds
};
