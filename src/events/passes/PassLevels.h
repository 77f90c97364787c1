// A column for each level of a pass, a line for each of its tracks, and what is worth waiting for beside them.
#pragma once
#include "events/passes/pass.h"
#include "ui/framework/screen.h"

class PassLevels : public Screen {   // a part of a pass's frame
 public:
  void ShowPass(int group);   // at the first level that can be claimed, or the player's own
  void ReloadDatas() override;
  int FirstLevel() const;   // that is in view

 private:
  struct Level : GUIGridCell {
    Child<Label> mLabel{this, "Label"};
    Node mReached{this, "Reached"};
    GUIGrid<PassStep> mSteps{this, "Steps", "Step"};
  };
  void ShowLevel(Level& cell, int row);
  void ShowNext();
  void ShowWhatComesBack();
  void ScrollTo(int level);
  void OnScroll();
  void OnRange();
  std::string RangeOf(int level) const;   // "6-10", grey when nothing waits there
  bool IsAtEnd() const;
  float HiddenLength() const;   // of the levels, beyond what can be seen at once
  void LoadResource() override;

  int mGroup = 0, mTop = 0, mFirst = 0;
  int mStartLevel = 1;     // where he begins to read
  int mDueRange = 0;       // the first one with something to claim, from 1 on
  bool mIsTold = false;    // the server has said how far the player is
  bool mGoesOn = false;    // prizes come back behind the top level
  bool mRepeats = false;   // and the player is there
  float mStart = 0;        // where the levels stand before they are moved
  List<Row<StdInvitation>> mTracks;
  Child<PopupList> mRanges{this, "CountPop", &PassLevels::OnRange};
  GUIGrid<PeaksCombatPackItem> mPacks{this, "PackGrid", "Pack"};
  GUIGrid<Level> mLevels{this, "Levels", &PassLevels::ShowLevel, "LevelItem"};
  Child<Label> mNextLevel{this, "NextLevel"};
  GUIGrid<PassStep> mNext{this, "ShowRewardGrid", "Step"};
};
