// Who a pet is: name, stars, level, sex, how it looks, and its properties if the template has a place for them.
//   Slot<PetFace> mFace{this, "Pet"};   mFace->Show(*pet);
#pragma once
#include "crew/pets/PetRandomAttrItem.h"
#include "engine/widgets/effect_picture.h"

namespace PROTO_POKEMON {
struct TPokemonData;
}

class PetFace : public GUIGridCell {
 public:
  void Show(const PROTO_POKEMON::TPokemonData& pet);

 private:
  Child<Label> mName{this, "PetName|BigPetName"}, mLevel{this, "PetLevelValue?"},
      mRareLabel{this, "RareOrNormalLabel", "ID_Petisrare"};
  Child<Sprite> mStar{this, "PetStar?"}, mSex{this, "PetSex"};
  Node mRare{this, "RareOrNormal"};
  Child<SkeletalFigure> mFigure{this, "PetIcon?"};
  GUIGrid<PetRandomAttrItem> mPropertys{this, "Propertys?", "PropertyItem"};
};
