// A support officer as he looks now: in his skin, with the effect of his stars. Fragment `OfficerPortrait`.
#pragma once
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct StdSupportOfficer;

class OfficerPortrait : public GUIGridCell {
 public:
  void Init() override;                               // he breathes
  void Show(const Row<StdSupportOfficer>& officer);   // none: nobody stands there

 private:
  Child<Texture> mStill{this, "texIcon"};
  Node mMoving{this, "goGif"}, mEffect{this, "goSpecialEffect"};
};

// One of a row of stars; the first one that he has isn't lit. Fragment `OfficerStar`.
struct OfficerStar : GUIGridCell {
  Child<Sprite> mStar{this, "sprStar"};
  void Show(int stars) { mStar.SetActive(Index() < stars - 1); }
};
constexpr int kStarPlaces = 5;
