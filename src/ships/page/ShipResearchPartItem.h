// A part of the ship on its place: one of the four that every ship has, or one that was put in besides.
#pragma once
#include "ui/cells/RankLeaf.h"

class AWarship;

class ShipResearchPartItem : public GUIGridCell {
 public:
  void Init() override;

 protected:
  void ShowRank(int rank, int stars);
  void ShowEmpty();
  virtual void OnClickPartUpdate() = 0;

  Child<Sprite> mGround{this, "Sprite"}, mStage{this, "Stage"}, mIconGround{this, "PartIconBg"};
  Child<Texture> mIcon{this, "PartIcon"};
  Child<Label> mName{this, "PartName"}, mLevel{this, "PartLv"};
  Child<Sprite> mStars{this, "LevelStar"};
  Child<Sprite> mAdd{this, "Add"};
  Node mStatus{this, "Status"}, mRemouldBg{this, "RemouldBg"}, mRedPoint{this, "RedPoint"};
  Slot<RankLeaf> mLeaf{this, "YeZi"};
  std::string mDescription;   // what is shown while it is held; none: nothing is there

 private:
  void OnPressPart(SceneObject& pressed, bool isPressed);
};

class MainPartItem : public ShipResearchPartItem {
 public:
  void UpdatePart(const AWarship& ship, int part, bool isAnothers);   // EWarshipPartIndex

 private:
  virtual bool IsMarked(const AWarship& ship, int part) const;   // to be raised
  void OnClickPartUpdate() override;
  int mPart = 0;
};

class ExtraPartItem : public ShipResearchPartItem {
 public:
  void UpdateSubPart(const AWarship& ship, int type, bool isAnothers);

 private:
  template <class Part>
  void ShowPart(const Part& part);
  void OnClickPartUpdate() override;
  int mType = 0;
};

std::string NameOfPart(int part, bool isRemoulded = false);
bool CanBeRemoulded(const AWarship& ship, int part);   // at her rank; only ships of six stars
