// Pets on the market.
#include "data/global/pets/pets.h"
#include "core/lookups/items.h"
#include "data/global/market/goods_views.h"
#include "data/global/pets/pet_rules.h"
#include "data/global/pets/pet_sheet.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdWarship.h"

// Builds the view of a pet from its listing or, for the player's own, from the pet stored under
// its Uid. The name, icon and frame set here replace those taken from the item. Growth supplies
// the level experience, the star steps supply the star experience, and the properties follow as
// coloured lines.
static bool ShowPet(GoodsView& view, const BourseOpenWinData& goods) {
  constexpr const char *kPlain = "[A0E5FF]", *kRare = "[8FF7D3]★";
  const auto* own = goods.Goods ? nullptr : Datas<Pets>().PokemonDataDic.TryGet(goods.Uid);
  const auto pet = goods.Goods ? ListedRecord<PROTO_POKEMON::TPokemonData>(goods) : own ? *own : nullptr;
  if (!pet) return false;
  view.name = PetKindName(int(pet->pokemon_stdid));
  view.icon = GetPokemonHeadIcon(*pet);
  view.frame = pet->pokemon_israre ? "S_orange" : "S_grey";
  view.level = Localise("ID_UtilityLV_1", pet->pokemon_lv);
  view.star = int(pet->pokemon_starlv);
  view.sex = int(pet->pokemon_sex);
  if (const auto ship = FindMetaData<StdWarship>(int(pet->warshipid))) view.wearer = ship->name;
  const Growth growth = GrowthOf(*pet);
  // The cost of a level is asked only while the pet can still grow; the 0 passed otherwise makes
  // TellExp say that it is full.
  view.TellExp(Localise("ID_Bourse_jys_Describe004", pet->pokemon_lv), growth.exp,
               growth.IsFull() ? 0 : growth.need(growth.level));
  // A pet of star 2 looks for the step of star 3. At the highest star none matches and the 0 left
  // here reads as full.
  int starExp = 0;   // to the next one
  for (const PetStarStep& step : PetStarSteps(int(pet->pokemon_stdid)))
    if (step.star == view.star + 1) starExp = step.needExp;
  view.TellExp(Localise("ID_Bourse_jys_Describe002"), pet->pokemon_starexp, starExp);
  view.TellTitle(Localise("ID_Bourse_jys_Describe014"));
  for (const auto& property : PetPropsShown(*pet)) {
    const PetPropText text = PetPropTextOf(*property);
    view.Tell(Format("{0}{1}      {2}[-]", text.isRare ? kRare : kPlain, text.name, text.value));
  }
  return true;
}
const GoodsViewOf kPets{EItemType_Pokemon, ShowPet};
