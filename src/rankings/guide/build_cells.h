// How the best captains fit out a ship: what is told of her crew, weapons, parts and paints.
#pragma once
#include "data/global/guides/winning_rate.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/cells/RankLeaf.h"
#include "ui/framework/gui_grid.h"

// A property, a skill or a rating; one that the build doesn't reach tells what it needs.
class WinningRatePropertyItem : public GUIGridCell {
 public:
  bool Show(const WinningRatePropertyData& line,
            bool withSource = false);   // whether it says something else now   // the source: what gives it

 private:
  void OnClickItem();
  Child<Label> mName{this, "Name"}, mDesc{this, "Desc"};
  Node mLock{this, "LockBG"};
  Child<Sprite> mLockRank{this, "LockLV"};
  Click mTouch{this, ".", &WinningRatePropertyItem::OnClickItem};
  std::string mMeaning;   // of a part's property: told at a touch
};
using BuildLines = GUIGrid<WinningRatePropertyItem>;
void ShowLines(BuildLines& grid, const WinningRateLines& lines, bool withSource = false);

// One thing of a build, as a tile.
struct BuildTile {
  std::string icon, name, frame;
  int stars = 0, level = 0, rank = 0;   // 0: it has none
  std::string sign;                     // of a sailor's post
  std::string note;                     // whom a paint is made for
};
class BuildItem : public GUIGridCell {
 public:
  void Show(const BuildTile& tile, bool isChosen);

 private:
  void OnClickItem();
  Child<Texture> mIcon{this, "Icon"};
  Child<Sprite> mFrame{this, "Frame"}, mStars{this, "Stars?"}, mSign{this, "Sign?"};
  Child<Label> mName{this, "Name"}, mLevel{this, "Level?"}, mNote{this, "Note?"};
  Slot<RankLeaf> mLeaf{this, "YeZi?"};
  Node mSelectBox{this, "SelectBox"};
  Click mTouch{this, ".", &BuildItem::OnClickItem};
};

// Details
class CrewDetail : public GUIGridCell {
 public:
  void Show(const WinningRateCommander& commander);
  void Show(const WinningRateMember& member);

 private:
  Child<Label> mSkills{this, "CommanderTitle"}, mSkillName{this, "SkillName"}, mSkillDesc{this, "SkillDesc"},
      mProperties{this, "PropertyTitle"};
  BuildLines mLines{this, "MemberGrid", "MemberItem"};
};
class WeaponDetail : public GUIGridCell {
 public:
  void Show(const WinningRateWeaponInfo& weapon);

 private:
  struct Buff : GUIGridCell {
    void Show(const WinningRateWeaponBuff* buff, int quality);   // none: the place is free
    Child<Texture> mIcon{this, "BuffIcon"};
    Child<Sprite> mGround{this, "IconBg"}, mLockRank{this, "LockLV"};
    Node mLock{this, "LockBG"};
    Child<Label> mDesc{this, "Desc"};
  };
  Child<Label> mName{this, "WeaponName"}, mLevel{this, "WeaponLevel"};
  Child<Sprite> mStars{this, "WeaponStar"}, mType{this, "WeaponType"};
  Slot<Buff> mBuffs[4]{{this, "BuffItem1"}, {this, "BuffItem2"}, {this, "BuffItem3"}, {this, "BuffItem4"}};
  BuildLines mLines{this, "WeaponGrid", "WeaponItem"};
};
class FittingDetail : public GUIGridCell {
 public:
  void Show(const WinningRateFitting& fitting);

 private:
  Child<Label> mName{this, "ShipFittingName"};
  Child<Sprite> mStars{this, "Stars"};
  BuildLines mLines{this, "FittingGrid", "FittingItem"};
};
