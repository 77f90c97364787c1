// What a pet can do: its skills and the stars that open them, its bond with its ship, and what it adds.
#pragma once
#include "data/global/pets/pet_sheet.h"
#include "handlers/crew/pets.h"
#include "ui/framework/screen.h"

// A skill; held down, it explains itself.
class PetSkillItem : public GUIGridCell {
 public:
  void Init() override;
  void Init(const PetSkillUnLockData& skill, int petStar);
  void Select(int skill) { mSelect.SetActive(skill == mSkill); }

 private:
  void OnClick();
  void OnPress(SceneObject& pressed, bool isPressed);
  Child<Texture> mSkillIcon{this, "Sprite"};
  Child<Label> mName{this, "Name"};
  Node mLock{this, "Lock"}, mSelect{this, "Select"}, mPetBg{this, "SkillPetBg"};
  Click mClick{this, ".", &PetSkillItem::OnClick};
  int mSkill = 0;
  std::string mDesc;
};

// A property that it was found with, or has been refined to.
class PetRandomAttrItem : public GUIGridCell {
 public:
  void UpdateInfo(const PROTO_POKEMON::TPropInfo& prop);

 private:
  Child<Label> mPropertyLabel{this, "PropertyLabel"}, mValueLabel{this, "ValueLabel"};
  Node mIcon{this, "Icon"}, mProgressBar{this, "ProgressBar"};
  Child<Sprite> mAllground{this, "Allground"}, mIconExtra{this, "IconExtra"};
};

class PetAttrUILogic : public Screen {
 public:
  void Show(const PROTO_POKEMON::TPokemonData& pet);
  void OnClickPetSkillItem(int skill);

 private:
  struct PrefabSkinPropertyItem : GUIGridCell {
    Child<Label> mText{this, "lblSkinPropertyValue"};
  };
  void ShowProperties(const PROTO_POKEMON::TPokemonData& pet);
  void OnClickAttrPre();
  void OnClickRefine();

  GUIGrid<PetSkillItem> mPetSkillItems{this, "SkillGrid", "SkillItem"};
  Child<Label> mSkillDesc{this, "SkillDesc"}, mIntimacyValue{this, "IntimacyValue"},
      mBaseAttrValue{this, "BaseAttrValue"};
  GUIGrid<PetRandomAttrItem> mPropertys{this, "Propertys", "PropertyItem"};
  Node mSkinAttr{this, "wdgSkinAttr"};
  GUIGrid<PrefabSkinPropertyItem> mSkinLines{this, "listGrdSkinPropepty", "prefabSkinPropertyItem"};
  Click mAttrPre{this, "AttrPre", &PetAttrUILogic::OnClickAttrPre};
  Click mRefine{this, "goRefine", &PetAttrUILogic::OnClickRefine};
  std::uint32_t mCurSelectPetuId = 0;
  int mCurSelectSkillId = 0;
};
