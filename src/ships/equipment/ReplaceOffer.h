// A weapon or an extra part in a list of those that could take another one's place. The one that stands there now is
// shown in the same way, above or beside the list.
#pragma once
#include "engine/widgets/controls.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct TweenRotation;
struct TweenScale;

class ReplaceOffer : public GUIGridCell {
 public:
  void PlayEffect();   // it has just changed

 protected:
  struct Looks {
    std::string name, icon;
    int rank = 0, stars = 0, highestRank = 0;
    bool isMounted = false, isSuitable = true;
  };
  void ShowThing(const Looks& looks);
  void ShowNothing();
  bool IsSuitable() const { return !mMask.IsActive(); }

  Child<Sprite> mStage{this, "WeaponStage"}, mRank{this, "WeaponRank"}, mStar{this, "Star"},
      mMaxRankSign{this, "WeaponMaxRankSprite"};
  Child<Texture> mIcon{this, "WeaponIcon"};
  Child<Label> mName{this, "WeaponName"}, mCurrent{this, "WeaponCurrent"}, mMaxRank{this, "WeaponMaxRank"},
      mOwnLabel{this, "OwnLabel"};
  Node mOwn{this, "Own"}, mMask{this, "Mask"}, mChangeAnimation{this, "ChangeButton/Animation"};
};
