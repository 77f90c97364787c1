// The player's way through the ranks: what he has, what he needs, and the ranks that stand along it.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_ROLE {
struct TcltRoleInfo;
}

class RankStrip : public GUIGridCell {
 public:
  void Show(const PROTO_ROLE::TcltRoleInfo& role);

 private:
  struct RankCell : GUIGridCell {
    Child<Texture> mMRIcon{this, "MRIcon"};
    Child<Label> mMRLabel{this, "MRLabel"}, mMREXPLabel{this, "MREXPLabel"};
  };
  void ShowSteps(int rank, int levelBegin, int levelLength);

  Child<Label> mHeading{this, "MilitarRankLabel", "ID_UserInfo_MilitaryRankText"};
  Child<Label> mWithinRank{this, "JunGangExp"}, mExp{this, "dangqian"}, mLevelLength{this, "zuidazhi"};
  Child<ProgressBar> mProgress{this, "ProgressBar"};
  Node mCursor{this, "Cursor"};
  Child<Texture> mRankIcon{this, "MilitaryRankCursor"};
  Child<Label> mMaxTips{this, "MilitaryRankMaxTips"};
  GUIGrid<RankCell> mSteps{this, "RankGrid"};
};
