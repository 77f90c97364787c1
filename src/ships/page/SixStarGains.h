// What the ranks of a six-star ship bring: the skills and special parts that she has, and if the template has room for
// it, the next one that she learns, and what it takes.
#pragma once
#include "data/global/items/cost.h"
#include "data/global/ships/six_star_skills.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/ShipUpgradeSKillItem.h"
#include "ui/common/six_star_tips.h"

class SixStarGains : public GUIGridCell {
 public:
  void Init() override;
  void Show(const AWarship& ship, const Cost& cost);
  void Celebrate();   // what is new since Remember
  void Remember() {
    mOldSkills = mSkills;
    mOldParts = mParts;
  }

 private:
  struct SpecialPart {
    Row<StdAmendParts> row;
    bool isUnlocked = false;
  };
  struct MaterialItem : ItemCell {
    MaterialItem() : ItemCell({"texIcon", "Name", "Count", "Star?", "Limit?", "LimitValue?"}) {}
    void Show(const CostItem& item);
  };
  static List<SpecialPart> PartsOf(const AWarship& ship);
  void ShowNextSkill(const AWarship& ship);
  void OnPressNextUnlockSkill(SceneObject& pressed, bool isPressed);

  GUIGrid<ShipUpgradeSKillItem> mSkillList{this, "CurSkillGrid", "SkillItem"};
  GUIGrid<ShipUpgradePartItem> mPartList{this, "CurPartGrid", "PartItem"};
  GUIGrid<MaterialItem> mMaterialList{this, "MaterialGrid?", "MaterialItem"};
  Node mUnlockSkill{this, "UnlockSkill?"};
  Child<Label> mLockSkillLabel{this, "LockSkillLabel?"}, mSkillDes{this, "UnlockSkill/SkillDes?"},
      mSkillLevel{this, "UnlockSkill/SkillLevel?"};
  Child<Texture> mSkillIcon{this, "UnlockSkill/SkillIcon?"};
  List<SixStarSkill> mSkills, mOldSkills;
  List<SpecialPart> mParts, mOldParts;
  SkillTipData mNextSkillData;   // none: she has learned all of them
};
