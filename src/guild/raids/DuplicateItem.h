// A raid in the list: how it stands, who is there, and how long the player still rests. A touch chooses it, and offers
// what it needs.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

inline namespace GlobalDatas {
struct PveInfo;
}

class DuplicateItem : public GUIGridCell {
 public:
  void UpdatePveInfo(const Ref<PveInfo>& raid, bool isChosen);
  void UpdatePveCd();   // each frame

 private:
  void UpdatePveState();
  void ShowDifficulty(int kind);
  void OnClickItem();
  void OnShowDuplicateInfo();

  Click mTouch{this, ".", &DuplicateItem::OnClickItem};
  Child<Sprite> mBg{this, "Bg"}, mDifficultyBg{this, "DifficultyBg"};
  Child<Texture> mTheme{this, "Theme"};
  Child<Label> mDuplicateName{this, "DuplicateName"}, mPlayerCount{this, "PlayerCount"}, mCDLabel{this, "CDLabel"};
  Child<Label> mNoPassLabel{this, "NoPassLabel"}, mDifficulty{this, "Difficulty"};
  Node mCD{this, "CD"}, mNoPass{this, "NoPass"}, mSelect{this, "Select"};
  Ref<PveInfo> mPveinfo;
};
