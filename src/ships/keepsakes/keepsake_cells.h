// A keepsake as its pages show it. Fragments of the same names.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

namespace PROTO_KEEPSAKE {
struct TKeepsake;
struct TSubProp;
}
struct StdKeepsake;
struct StdKeepsakeProp;
struct StdKeepsakeStar;
struct StdSkill;

// Properties as two texts; without a row of the rules there is nothing to show.
void SetSubProp(const PROTO_KEEPSAKE::TSubProp& property, Weak<Label> name, Weak<Label> value);
void SetMainPropValue(Row<StdKeepsakeProp> property, Weak<Label> name, Weak<Label> value, int level);   // no sign

// Rare ones come first; of equal ones the highest, or where a keepsake is worn or chosen, the lowest id.
enum class Ids { Down, Up };
List<Ref<PROTO_KEEPSAKE::TSubProp>> InOrder(const PROTO_KEEPSAKE::TKeepsake& keepsake, Ids ids);

void ShowRank(const Child<Sprite>& badge, std::uint32_t rank);   // 0: none
void ShowStars(const Child<Sprite>& strip, std::uint32_t stars);

// One property: its flag and colours tell whether it is rare.
class KeepsakeLine : public GUIGridCell {
 public:
  void Show(const PROTO_KEEPSAKE::TSubProp& property);

 protected:
  void ShowRarity(Row<StdKeepsakeProp> property);
  Child<Sprite> sprPropFlag{this, "sprPropFlag"};
  Child<Label> lblRankPropName{this, "lblRankPropName"}, lblRankPropValue{this, "lblRankPropValue"};
};

// The same after a step: what is new, or has grown.
enum class Gain { None, New, Raised };
Ref<PROTO_KEEPSAKE::TSubProp> SameIn(const PROTO_KEEPSAKE::TKeepsake& keepsake,
                                     const PROTO_KEEPSAKE::TSubProp& property);
Gain GainOf(const PROTO_KEEPSAKE::TSubProp& property, const PROTO_KEEPSAKE::TKeepsake& before);
class GrownLine : public KeepsakeLine {
 public:
  void Show(const PROTO_KEEPSAKE::TSubProp& property, Gain gain, const Ref<PROTO_KEEPSAKE::TSubProp>& old = nullptr);

 private:
  Child<Label> lblOldRankPropValue{this, "lblOldRankPropValue"},
      lblRankPropNew{this, "lblRankPropNew", "ID_PaintingInlay_LblNewProFlag"};
  Node lblCommon1{this, "lblCommon1"}, sprFlag{this, "sprFlag"};
};

// Picture, name, stars, rank, level; its lock is a button.
class KeepsakeFace : public GUIGridCell {
 public:
  void UpdateInfo(const PROTO_KEEPSAKE::TKeepsake& keepsake);
  void ShowKind(const StdKeepsake& kind);   // one that the player hasn't got

 private:
  void ClickLock();
  Child<Texture> texWeaponIcon{this, "texWeaponIcon"};
  Child<Label> lblName{this, "lblName"}, lblLevel{this, "lblLevel"}, lblDes{this, "lblDes?"};
  Child<Sprite> mGround{this, "Ground"}, sprStar{this, "sprStar"}, sprRank{this, "sprRank"},
      mLockSign{this, "btnLock/Sign"};
  Click btnLock{this, "btnLock", &KeepsakeFace::ClickLock};
  std::string mKeepsakeId;
  bool mIsLock = false;
};

// With all that it gives.
class KeepsakeDetails : public KeepsakeFace {
 public:
  void Show(const PROTO_KEEPSAKE::TKeepsake& keepsake, Ids ids);   // Up: its main property has a sign, too

 private:
  Child<Label> lblMainPropName{this, "lblMainPropName"}, lblMainPropValue{this, "lblMainPropValue"};
  GUIGrid<KeepsakeLine> grdProp{this, "grdProp", "prefabProp"};
};

// One of many.
class KeepsakeCell : public GUIGridCell {
 public:
  void Show(const PROTO_KEEPSAKE::TKeepsake& keepsake, bool isChosen);

 private:
  Child<Label> lblItemName{this, "lblItemName"}, lblItemLevel{this, "lblItemLevel"};
  Child<Texture> texItemIcon{this, "texItemIcon"};
  Child<Sprite> sprBg{this, "sprBg"}, sprStar{this, "sprStar"}, sprRank{this, "sprRank"};
  Node goChoosed{this, "goChoosed"};
};
// Those that a ship can take: free ones first, then the best.
List<Ref<PROTO_KEEPSAKE::TKeepsake>> KeepsakesFor(std::uint32_t ship);

// The skill of the ship that her keepsake replaces, and what each star makes of it.
class KeepsakeSkills : public GUIGridCell {
 public:
  void Init() override;
  void Show(const StdKeepsake& kind, std::uint32_t stars, bool isOwned);
  void ShowActive(bool isActive);   // the new one is in use

 private:
  struct PrefabStarUnLock : GUIGridCell {
    Child<Label> lblStarUnlockLv{this, "lblStarUnlockLv"}, lblStarUnlockDesc{this, "lblStarUnlockDesc"};
  };
  void PressCur(SceneObject& pressed, bool isPressed);
  void PressChange(SceneObject& pressed, bool isPressed);

  Child<Label> lblSkillTitle{this, "lblSkillTitle", "ID_Exclusive_Desc_5"},
      lblStarUnlockTitle{this, "lblStarUnlockTitle", "ID_Keepsake_StarUnlockTitle"},
      lblChangeSkillDesc{this, "lblChangeSkillDesc"}, lblSkillDesc{this, "lblSkillDesc"};
  Child<Texture> texSkillCur{this, "texSkillCur"}, texSkillChange{this, "texSkillChange"};
  Node sprSkillLockCur{this, "sprSkillLockCur"}, sprSkillLockChange{this, "sprSkillLockChange"};
  GUIGrid<PrefabStarUnLock> grdStarUnlock{this, "grdStarUnlock", "prefabStarUnLock"};
  Row<StdSkill> stdSkillCur, stdSkillChange;
};
std::string SkillText(int skill);   // what it does
std::string StarGain(int skill);    // the same in short
