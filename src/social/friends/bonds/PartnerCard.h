// The player and his partner, side by side, and how close they are. Fragment `PartnerCard`.
#pragma once
#include "ui/cells/PersonCard.h"

class ProgressBar;
namespace PROTO_COMPANION {
struct CompanionUnit;
}

// How far two have come. What they gain while it is shown runs through the bar, once round for each level.
class Closeness : public GUIGridCell {
 public:
  void Show(const Ref<PROTO_COMPANION::CompanionUnit>& companion);
  void Run();      // in every frame
  void Arrive();   // at once

 private:
  void ShowTexts();
  Child<Label> mLevel{this, "PartnerLevel"}, mLevelName{this, "PartnerLevelTitle|PartnerLevelName"};
  Child<Label> mIntimacy{this, "CohesionValue"};
  Child<ProgressBar> mBar{this, "CohesionProgressBar"};
  Ref<PROTO_COMPANION::CompanionUnit> mCompanion;
  std::string mWhose;
  double mReached = 0, mGoal = 0;   // level, and the part of the next one
};

class PartnerCard : public GUIGridCell {
 public:
  void Show(const Ref<FriendItemData>& partner);   // none: hidden
  void Run() { mCloseness->Run(); }
  void Arrive() { mCloseness->Arrive(); }

 private:
  Child<Texture> mMyIcon{this, "MyIcon"}, mPartnerIcon{this, "PartnerIcon"};
  Child<Label> mMyName{this, "MyName"}, mPartnerName{this, "PartnerName"};
  Child<Sprite> mKind{this, "PartnerTypeIcon"};
  Slot<RoleTitleBanner> mMyTitle{this, "MyRoleTitleObj"}, mPartnerTitle{this, "PartnerRoleTitleObj"};
  Slot<Closeness> mCloseness{this, "."};
};
