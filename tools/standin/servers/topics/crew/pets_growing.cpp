// How the captain's pets grow: aboard a ship, by treats and gifts, and by what another one hands over.
#include "data/tables/queries.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPokemonIntimacy.h"
#include "tables/StdPokemonStarExper.h"
#include "tables/StdPokemonStarlvl.h"
#include "tools/standin/servers/topics/crew/pets.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::pets_growing {
using namespace PROTO_POKEMON;
using namespace PROTO_ERROR;

// Ship 0 means ashore. The pet's intimacy goes into the message as it stands, since a move does
// not change it.
static void Move(Room& room, TPokemonData& pet, std::uint32_t ship) {
  pet.warshipid = ship;
  room.Send(SM_POKEMON_CHANGE,
            {.warshipid = ship, .pokemon_uid = pet.pokemon_uid, .warship_intimacy = pet.warship_intimacy});
}
static void Board(Room& room, const TCM_POKEMON_CHANGE& ask) {
  const auto pet = Pet(room, ask.pokemon_uid);
  if (!pet) return;
  // Going ashore is answered before the checks on the ship, because such a request needs no ship.
  if (ask.isdown) return Move(room, *pet, 0);
  if (!ask.warshipid) return RefusePet(room, eError_Pokemon_WarshipError);
  // A pet that is aboard anywhere must go ashore first, even if it is to change to another ship.
  if (pet->warshipid) return RefusePet(room, eError_Pokemon_IsEquip);
  // Whoever holds the place on that ship goes ashore first, so that the ship ends up with one pet.
  // The client gets one message for that pet and one for the newcomer.
  for (const auto& other : room.Kept(SM_POKEMON_LIST).pokemon_list)
    if (other->warshipid == ask.warshipid) Move(room, *other, 0);
  Move(room, *pet, ask.warshipid);
}

// The caller must give a real ship as the first one, for 0 would match the pets that are ashore.
// With 0 as the second, the pets of that ship go ashore.
static void FollowShip(Room& room, std::uint32_t from, std::uint32_t to) {
  for (const auto& pet : room.Kept(SM_POKEMON_LIST).pokemon_list)
    if (pet->warshipid == from) Move(room, *pet, to);
}
const Belongings kAboard{FollowShip};

// Stars

static int ExpOf(const Row<StdPokemonStarExper>& food, std::uint32_t item) {   // 0: she won't eat it
  // The foods lie in numbered pairs of columns, itemID1 with exper1 and so on. A negative value
  // from NumberedColumn ends the search.
  for (int n = 1, id; food && (id = NumberedColumn(food, "itemID", n)) >= 0; ++n)
    if (std::uint32_t(id) == item) return NumberedColumn(food, "exper", n);
  return 0;
}
static void GainStars(TPokemonData& pet, std::uint32_t exp) {
  const auto steps = GetMetaData<StdPokemonStarlvl>(int(pet.pokemon_stdid));
  pet.pokemon_starexp += exp;
  // The saved experience counts towards the next star alone, and each star takes its price out of
  // it. With 50 saved, 120 gained and prices of 100 and 200, 170 buys the first star and 70 stays.
  // The star is counted up only after the body, so both columns are read for the star to come.
  for (int need; (need = NumberedColumn(steps, "needexper", int(pet.pokemon_starlv) + 1)) > 0; ++pet.pokemon_starlv) {
    const int level = NumberedColumn(steps, "needlevel", int(pet.pokemon_starlv) + 1);
    // A pet whose level is too low keeps its experience, and the star can follow at a later treat.
    if (int(pet.pokemon_lv) < level || int(pet.pokemon_starexp) < need) return;
    pet.pokemon_starexp -= std::uint32_t(need);
  }
  // No further star has a price here, so what is left over is dropped.
  pet.pokemon_starexp = 0;
}
static void Foster(Room& room, const TCM_POKEMON_UPSTART& ask) {
  const auto pet = Pet(room, ask.pokemon_uid);
  if (!pet) return;
  const auto steps = GetMetaData<StdPokemonStarlvl>(int(pet->pokemon_stdid));
  // This comes before anything is taken, as GainStars would throw the experience away at the last
  // star.
  if (NumberedColumn(steps, "needexper", int(pet->pokemon_starlv) + 1) < 1)
    return RefusePet(room, eError_Pokemon_MaxStar);
  const auto food = GetMetaData<StdPokemonStarExper>(int(pet->pokemon_stdid));
  std::uint32_t exp = 0;
  for (const auto& item : ask.itemlist) {
    const int each = ExpOf(food, item->ItemID);
    // One thing that the pet won't eat refuses the whole meal, and nothing has been taken yet.
    if (each <= 0) return RefusePet(room, eError_Pokemon_UpStarItemNotExist);
    exp += std::uint32_t(each) * item->Count;
  }
  if (!exp) return RefusePet(room, eError_Pokemon_UpStarItemNotExist);
  // CountsOf adds up entries of the same item, so two entries of 3 are asked for as 6.
  if (!TakeForPet(room, CountsOf(ask.itemlist), eError_Pokemon_UpStarItemNotEnough)) return;
  GainStars(*pet, exp);
  room.Send(
      SM_POKEMON_STAR_UPDATE,
      {.pokemon_uid = pet->pokemon_uid, .pokemon_star = pet->pokemon_starlv, .pokemon_starexp = pet->pokemon_starexp});
}

static void GivePresents(Room& room, const TCM_POKEMON_INTIMACY_ITEM_USE& ask) {
  const auto pet = Pet(room, ask.pokemonUid);
  const auto rules = GetMetaData<StdPokemonIntimacy>(1);
  if (!pet || !rules) return;
  const auto most = std::uint32_t(rules->limithigh);
  if (!pet->warshipid) return RefusePet(room, eError_Pokemon_NotHaveWarship);
  // At the limit gifts would bring nothing, so they are refused before they are taken.
  if (pet->warship_intimacy >= most) return RefusePet(room, eError_Pokemon_IntimacyMax);
  std::uint32_t gain = 0;
  const auto gifts = GetPropertyList<int>(rules, "IntimacyItem");
  for (const auto& item : ask.itemlist) {
    const auto row = FindMetaData<StdItem_Stuff>(int(item->ItemID));
    if (!row || !gifts.Contains(row->id)) return RefusePet(room, eError_Pokemon_IntimacyItemNotEnough);
    gain += std::uint32_t(row->item_to_xxx_param1) * item->Count;
  }
  if (!gain) return RefusePet(room, eError_Pokemon_IntimacyItemNotEnough);
  if (!TakeForPet(room, CountsOf(ask.itemlist), eError_Pokemon_IntimacyItemNotEnough)) return;
  // Gain beyond the limit is lost, though the gifts are taken in full: at 950 of 1000, gifts worth
  // 80 lead to 1000.
  pet->warship_intimacy = std::min(most, pet->warship_intimacy + gain);
  room.Send(SM_POKEMON_INTIMACY_UPDATE,
            {.pokemon_uid = pet->pokemon_uid, .warshipid = pet->warshipid, .warship_intimacy = pet->warship_intimacy});
}

// The giver begins anew, with the other one's properties.
static void Inherit(Room& room, const TCM_POKEMON_INHERIT& ask) {
  const auto from = Pet(room, ask.from_pokemon_uid), to = Pet(room, ask.to_pokemon_uid);
  if (!from || !to) return;
  if (from == to || from->pokemon_stdid != to->pokemon_stdid) return RefusePet(room, eError_Pokemon_TypeDifferent);
  if (from->pokemon_sex != to->pokemon_sex) return RefusePet(room, eError_Pokemon_SexDifferent);
  // It is enough that the giver is ahead in level or in stars.
  if (from->pokemon_lv <= to->pokemon_lv && from->pokemon_starlv <= to->pokemon_starlv)   // as after the first time
    return RefusePet(room, eError_Pokemon_CanntInherit);
  // What the receiver had grown is overwritten, not added to, while the giver falls back to level
  // 1 without experience or stars.
  to->pokemon_lv = std::exchange(from->pokemon_lv, 1);
  to->pokemon_exp = std::exchange(from->pokemon_exp, 0);
  to->pokemon_starlv = std::exchange(from->pokemon_starlv, 0);
  to->pokemon_starexp = std::exchange(from->pokemon_starexp, 0);
  // The properties change places, so that no line belongs to both pets.
  std::swap(to->pokemon_prop, from->pokemon_prop);
  room.Send(SM_POKEMON_INHERIT, {.to_pokemon_data = to});
  room.Send(SM_POKEMON_INFO, {.pokemon_data = from});
}

const Answers kPetsGrowing{{CM_POKEMON_CHANGE, Board},
                           {CM_POKEMON_UPSTART, Foster},
                           {CM_POKEMON_INTIMACY_ITEM_USE, GivePresents},
                           {CM_POKEMON_INHERIT, Inherit}};
}
