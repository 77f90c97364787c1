// Shows a pet in person.
#include "crew/pets/PetFace.h"

#include "core/lookups/player_names.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pet_sheet.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_POKEMON.h"
using namespace PROTO_POKEMON;

// Writes a pet's data into whatever parts the template has. Children whose path ends in "?" may be
// absent, so they are written through Set or tested first, while the others are used directly.
void PetFace::Show(const TPokemonData& pet) {
  mName->text = PetNameOf(pet);
  mLevel.Set(&Label::text, Localise("ID_UtilityLV_1", pet.pokemon_lv));
  mStar.SetActive(pet.pokemon_starlv > 0);
  mStar.Set(&Sprite::spriteName, GameUtil::GetLevelStarSprint(int(pet.pokemon_starlv), false));
  mRare.SetActive(pet.pokemon_israre);
  mSex.SetActive(pet.pokemon_sex != EPokemonSex_null);
  // EPokemonSex_null gets the male sprite too, which doesn't show because the line above hides the
  // node.
  mSex->spriteName = pet.pokemon_sex == EPokemonSex_girl ? "性别女" : "性别男";
  if (mFigure)
    mFigure->figure =
        GetPokemonBigPic(pet.pokemon_stdid, pet.pokemon_sex, pet.pokemon_israre, pet.pokemon_skinid).ResName;
  // Leaves before the properties are even gathered if the template has no grid for them.
  if (!mPropertys) return;
  const auto props = PetPropsShown(pet);
  mPropertys.Fill(props.size(), [&](PetRandomAttrItem& cell, int i) { cell.UpdateInfo(*props[i]); });
}
