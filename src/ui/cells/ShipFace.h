// How a ship looks on every cell: her name, stars, type, flag, frame, leaf and picture.
//   Slot<ShipFace> mFace{this, "."};   then   mFace->Show(*ship);
// A template leaves out what it doesn't show. Each call writes all of it, so that nothing stays of the ship before.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class AWarship;
struct StdWarship;

class ShipFace : public GUIGridCell {
 public:
  enum Look { Cell, Page };   // two families of frames and stars: lists and panels; the research tree and its pages
  void Show(const AWarship& ship, Look look = Cell);
  void Darken(bool isDark);   // she lies in the dark: she isn't the player's

 private:
  void ShowStars(const StdWarship& ship, Look look);
  void ShowLeaf(int rank, int level, Look look);
  void ShowHonour(int type);

  Child<Label> mName{this, "ShipNameLabel|ShipName?"}, mTypeName{this, "ShipTypeName?"};
  Child<Texture> mPicture{this, "ShipSprite|ShipIcon?"};
  Child<Sprite> mStars{this, "Star|StarLevel|LevelStar?"}, mStarSlot{this, "StarSlotLevel|StarLevelSlot?"};
  Child<Sprite> mType{this, "ShipType|ShipTypeIcon?"}, mFlag{this, "FamilyIcon|Banner?"},
      mElite{this, "ShipElite|JingyingType?"};
  Child<Sprite> mFrame{this, "Quality|StageBg|ShipNameBackgournd?"}, mHonour{this, "HonorType?"};
  Node mLeaf{this, "YeZi?"};
  Child<Sprite> mLeafGround{this, "YeZi/YeZiBottom?"}, mLeafSign{this, "YeZi/AddLvBg?"};
  Child<Label> mLeafText{this, "YeZi/AddLV?"};
};
