// Shows whether a pet has the stars for a skill.
#include "crew/pets/PetSkillItem.h"

#include "core/device/path_manager.h"
#include "data/global/ships/ASkillProperty.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "tables/StdSkill.h"
#include "ui/common/six_star_tips.h"
#include "ui/framework/touch.h"

// Shows a skill as open or locked by comparing the pet's stars with unlockStar. Init without
// parameters attaches the press handler, the other Init fills the cell, and UpdateUnLockSkill can
// open it later without a refill. A touch goes to the PetSkillChooser that owns the cell, if there
// is one.
void PetSkillItem::Init() { AddPressCallback(mRoot, {this, &PetSkillItem::OnPress}); }
void PetSkillItem::Init(const PetSkillUnLockData& skill, int petStar) {
  mSkill = skill.skill->id;
  mUnlockStar = skill.unlockStar;
  mName->text = skill.skill->name;
  mSkillIcon->path = PathManager::GetSkillIconPath(skill.skill->icon);
  // The tip describes the skill at its max_level, not at the level the pet has.
  mDesc = Localise("ID_PetDescribe_begin2") + ASkill::GetSkillDesc(mSkill, skill.skill->max_level, 1, 0);
  mUnlockEffect.SetActive(false);
  ShowLock(petStar >= mUnlockStar);
  // Needs ShowLock first, which sets mIsUnlocked for this skill.
  mPetBg.SetActive(skill.isHighlit && mIsUnlocked);
}
void PetSkillItem::ShowLock(bool isUnlocked) {
  mIsUnlocked = isUnlocked;
  mSkillIcon->color = isUnlocked ? Colour4() : Colour4{0, 0, 0, 1};
  mLock.SetActive(!isUnlocked);
}
void PetSkillItem::UpdateUnLockSkill(int petStar) {
  // Lets the effect start once: with mUnlockStar 3, a call with 2 does nothing, the first with 3
  // opens the skill, and the next returns here.
  if (mIsUnlocked || petStar < mUnlockStar) return;
  ShowLock(true);
  mUnlockEffect.SetActive(true);
}

void PetSkillItem::OnClick() {
  if (auto* screen = FindOwner<PetSkillChooser>()) screen->OnClickPetSkillItem(mSkill);
}
void PetSkillItem::OnPress(SceneObject& pressed, bool isPressed) {
  const std::string opens = mIsUnlocked ? "" : "\n" + Localise("ID_PetFosterSkillUnlockLevel", mUnlockStar);
  if (isPressed) ShowSixStarShipSkillTip({.Title = mName->text, .Desc = mDesc + opens, .mType = Tip_Auto}, &pressed);
}
