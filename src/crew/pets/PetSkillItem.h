// A skill of a pet; held down, it explains itself. Fragment `PetSkill`.
#pragma once
#include "data/global/pets/pet_sheet.h"
#include "ui/framework/gui_grid.h"

class Label;
class Texture;

class PetSkillChooser {   // a screen that describes the skill that is touched
 public:
  virtual void OnClickPetSkillItem(int skill) = 0;

 protected:
  ~PetSkillChooser() = default;
};

class PetSkillItem : public GUIGridCell {
 public:
  void Init() override;
  void Init(const PetSkillUnLockData& skill, int petStar);
  void UpdateUnLockSkill(int petStar);   // celebrates it, if that opens it
  void Select(int skill) { mSelect.SetActive(skill == mSkill); }

 private:
  void ShowLock(bool isUnlocked);
  void OnClick();
  void OnPress(SceneObject& pressed, bool isPressed);
  Child<Texture> mSkillIcon{this, "Sprite"};
  Child<Label> mName{this, "Name"};
  Node mLock{this, "Lock"}, mSelect{this, "Select"}, mPetBg{this, "SkillPetBg"},
      mUnlockEffect{this, "YRLA_fx_ui_PetFosterWnd_jiesuo"};
  Click mClick{this, ".", &PetSkillItem::OnClick};
  int mSkill = 0, mUnlockStar = 0;
  bool mIsUnlocked = false;
  std::string mDesc;
};
