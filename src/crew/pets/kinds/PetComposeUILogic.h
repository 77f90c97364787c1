// A kind of pet: what it can do, and how many tokens bring one. Opened with its id in StdPokemonSpe.
#pragma once
#include "crew/pets/PetSkillItem.h"
#include "engine/widgets/effect_picture.h"
#include "ui/framework/screen.h"

class PetComposeUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void OnClickComposeButton();
  void OnClickAttrPre();

  Child<Label> mTitle{this, "PetComposeTitle", "ID_PetComposeTitle"}, mPetName{this, "PetName"},
      mBaseAttrValue{this, "BaseAttrValue"}, mPetItemCout{this, "PetItemCout"};
  Child<Texture> mToken{this, "Token"};
  Node mPetCanCompos{this, "PetCanCompos"};
  Child<SkeletalFigure> mPetIcon{this, "PetIcon"};
  GUIGrid<PetSkillItem> mPetSkillItems{this, "SkillGrid", "SkillItem"};
  Click mComposeButton{this, "ComposeButton", &PetComposeUILogic::OnClickComposeButton};
  Click mAttrPre{this, "AttrPre", &PetComposeUILogic::OnClickAttrPre};
  Click mCloseButton{this, "CloseButton", &PetComposeUILogic::Close};
  int mId = 0;
  bool mCanCompose = false;
};
