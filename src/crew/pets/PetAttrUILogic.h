// What a pet can do: its skills and the stars that open them, its bond with its ship, and what it adds.
#pragma once
#include "crew/pets/PetRandomAttrItem.h"
#include "crew/pets/PetSkillItem.h"
#include "engine/widgets/label.h"
#include "handlers/crew/pets.h"
#include "ui/framework/screen.h"

class PetAttrUILogic : public Screen, public PetSkillChooser {
 public:
  void Show(const PROTO_POKEMON::TPokemonData& pet);
  void OnClickPetSkillItem(int skill) override;
  bool mShowsUnearned = true;   // also the extra property that the pet doesn't have yet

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
