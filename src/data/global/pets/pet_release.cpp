// Adds up what pets give back.
#include "data/global/pets/pet_release.h"

#include "data/global/items/item_columns.h"
#include "data/global/pets/pets.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdPokemonGlobel.h"
#include "tables/StdPokemonLvlExper.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdPokemonStarlvl.h"
#include "tables/StdPokemonUpLevelItem.h"
using PROTO_POKEMON::TPokemonData;

// Gathers what a list of pets gives back into one list with a single entry for each item. A pet
// can yield an item for its star experience, food for its level experience, and the fixed items of
// its kind. The first two are cut to a percentage from the global rules, or kept whole without
// them. Counts below 1 are dropped here, so callers needn't check.
static void Add(List<CostItem>& items, int id, int count) {
  if (count < 1) return;
  for (CostItem& item : items)
    if (item.itemId == id) return void(item.mCount += count);
  items.push_back({id, count});
}

static std::int64_t StarExpOf(const TPokemonData& pet) {
  const auto steps = FindMetaData<StdPokemonStarlvl>(int(pet.pokemon_stdid));
  if (!steps) return 0;
  // Adds the steps already climbed to the progress on the current one: 2 stars with needs of 100
  // and 200, and 30 beyond, make 330. A negative need ends the sum.
  std::int64_t exp = pet.pokemon_starexp;
  for (int star = 1, need; star <= int(pet.pokemon_starlv) && (need = NumberedColumn(steps, "needexper", star)) >= 0;
       ++star)
    exp += need;
  return exp;
}
static void AddFood(List<CostItem>& items, const TPokemonData& pet, int share) {   // the most filling first
  const auto level = FindMetaData<StdPokemonLvlExper>(int(pet.pokemon_lv));
  std::int64_t exp = level ? (std::int64_t(level->TotalExper) + pet.pokemon_exp) * share / 100 : 0;
  auto food = EveryRow<StdPokemonUpLevelItem>();
  // The division below needs this order: 840 with foods of 500 and 100 gives one large and three
  // small, and the last 40 are lost.
  Sort(food, [](auto& a, auto& b) { return a->exper > b->exper; });
  for (const auto& row : food)
    if (row->exper > 0) {
      Add(items, row->Id, int(exp / row->exper));
      exp %= row->exper;
    }
}

List<CostItem> GlobalDatas::GetDecomposeAllItem(const List<std::uint32_t>& pets) {
  const auto rules = FindMetaData<StdPokemonGlobel>(1);
  const int foodShare = rules ? rules->FreeExpItemCoe : 100, starShare = rules ? rules->FreeStarItemCoe : 100;
  List<CostItem> items;
  for (const std::uint32_t uid : pets) {
    const auto pet = ValueAt(Datas<Pets>().PokemonDataDic, uid);
    if (!pet) continue;
    const auto kind = FindMetaData<StdPokemonSpe>(int(pet->pokemon_stdid));
    // The check also guards the division. Each pet is rounded down by itself: two with 150 each,
    // at 100 an item, give 2 and not 3.
    if (kind && kind->ResolveGetItemExp > 0)
      Add(items, kind->ResolveGetItemID, int(StarExpOf(*pet) * starShare / 100 / kind->ResolveGetItemExp));
    AddFood(items, *pet, foodShare);
    if (kind)
      for (const CostItem& item : UntilGap(ItemColumns(*kind, "decomgetitem", "decomgetitemnum")))
        Add(items, item.itemId, item.mCount);
  }
  return items;
}
