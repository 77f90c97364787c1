// Lists properties with their ranges.
#include "crew/pets/PetAttrPreviewUILogic.h"

#include "data/global/pets/pet_sheet.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonSpe.h"
using namespace PROTO_POKEMON;

// Lists the properties that a kind of pet can have, with their ranges, for one sex at a time.
// OnOpen keeps the id of the kind, ShowUI picks the sex to begin with, and the handlers for male
// and female call Show again, which refills the whole list from PetPropRanges.
const TemplateOf<PetAttrPreviewUILogic> kTemplate{"PetFrameSub/PetAttrPreview"};

void PetAttrPreviewUILogic::OnOpen(const Any& param) {
  if (const int* kind = param.TryGet<int>()) mPetId = *kind;
}
void PetAttrPreviewUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const auto kind = FindMetaData<StdPokemonSpe>(mPetId);
  // An id without a row, or a negative IsGenderclass, means no choice of sex: mGender is hidden
  // and the ranges are asked for with EPokemonSex_null. An IsGenderclass of 0 still counts as
  // having sexes.
  const bool hasSex = kind && kind->IsGenderclass >= 0;
  mGender.SetActive(hasSex);
  Show(hasSex ? EPokemonSex_boy : EPokemonSex_null);
}
void PetAttrPreviewUILogic::OnClickmale() { Show(EPokemonSex_boy); }
void PetAttrPreviewUILogic::OnClickfemale() { Show(EPokemonSex_girl); }

void PetAttrPreviewUILogic::Show(int sex) {
  constexpr Colour4 kNormal{0.627451f, 0.8980392f, 1, 1}, kSpecial{0.56078434f, 0.96862745f, 0.827451f, 1};
  mMaleBg->spriteName = sex == EPokemonSex_boy ? "tabOn" : "none";
  mFemaleBg->spriteName = sex == EPokemonSex_girl ? "tabOn" : "none";
  const auto ranges = PetPropRanges(mPetId, sex);
  mItems.Fill(ranges.size(), [&](PetAttrPreviewItem& item, int i) {
    item.mName->text = ranges[i].name;
    item.mValue->text = ranges[i].value;
    item.mName->color = item.mValue->color = ranges[i].isRare ? kSpecial : kNormal;
  });
}
