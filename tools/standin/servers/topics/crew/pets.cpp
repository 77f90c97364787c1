// The captain's pets at home: what they eat, wear and are called.
#include "tools/standin/servers/topics/crew/pets.h"

#include "data/gains/gains.h"
#include "data/gains/pets.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPokemonLvlExper.h"
#include "tables/StdPokemonRanProp.h"
#include "tables/StdPokemonRanPropLib.h"
#include "tables/StdPokemonSkinBase.h"
#include "tables/StdPokemonSpe.h"
#include "tables/StdPokemonUpLevelItem.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/ships/equipment.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/new_id.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_POKEMON;
using namespace PROTO_ERROR;

namespace standin {
// Answers the client's requests about pets through the table kPets, and makes pets and skins out
// of cards through kPetGoods. Both are kept in the room, in SM_POKEMON_LIST and
// SM_POKEMON_SKIN_LIST, and handlers change the kept pet in place before telling the client.
// Looking up a pet that isn't there sends the refusal at once, so handlers only need to return on
// null. The last part reads the same list at sea, adding the gains of the ship's pet and of the
// whole collection to the captain.
Ref<TPokemonData> Pet(Room& room, std::uint32_t uid) {
  for (const auto& pet : room.Kept(SM_POKEMON_LIST).pokemon_list)
    if (pet->pokemon_uid == uid) return pet;
  room.Send(SM_POKEMON_ERROR, {.error = eError_Pokemon_NotExist});
  return nullptr;
}
void RefusePet(Room& room, std::uint32_t error) { room.Send(SM_POKEMON_ERROR, {.error = error}); }
// Every kind is checked before any is taken, so a shortage of one leaves the rest untouched and
// the client hears the pet error the caller chose.
bool TakeForPet(Room& room, const std::map<std::uint32_t, std::uint32_t>& items, std::uint32_t error) {
  for (const auto& [kind, count] : items)
    if (const auto item = ItemOfKind(room, kind); !item || item->Count < count) {
      RefusePet(room, error);
      return false;
    }
  return TakeAll(room, items);
}

// Each comes with one to four properties of its kind.
static void FindProperties(TPokemonData& pet) {
  // The row's key joins kind and sex: kind 7 with sex 2 is row 702. A pet that has properties
  // keeps them, so calling this again does no harm.
  const auto library = FindMetaData<StdPokemonRanProp>(int(pet.pokemon_stdid * 100 + pet.pokemon_sex));
  if (!library || !pet.pokemon_prop.empty()) return;
  const auto rows = RowsWhere(&StdPokemonRanPropLib::propgroupID, library->RanPropLibId);
  // All is reckoned from the uid, not drawn by chance, so a pet gets the same properties whenever
  // this runs. Uid 6 gets 1 + 2 = 3 of them, picked with the numbers 30, 33 and 36.
  for (std::size_t i = 0; i < 1 + pet.pokemon_uid % 4 && !rows.empty(); ++i) {
    const auto& row = InTurn(rows, pet.pokemon_uid * 5 + i * 3);
    // How far between min and max the value lies. For uid 6 the first share is 222 % 100, or 0.22,
    // which between 10 and 20 gives 12.2.
    const float share = float((pet.pokemon_uid * 37 + i * 29) % 100) / 100;
    pet.pokemon_prop.push_back(TPropInfo{.propid = std::uint32_t(row->Id),
                                         .propvalue2 = row->min + (row->max - row->min) * share,
                                         .proptype = EnPropType_None});
  }
}
// Makes the pet and keeps it, but tells the client nothing; that is left to the caller. Sex is 1
// or 2 by chance, or 0 when the kind has no row or a negative IsGenderclass. It must be set before
// FindProperties, whose key depends on it.
Ref<TPokemonData> FindPet(Room& room, std::uint32_t kind) {
  constexpr std::uint32_t kOneInTwenty = 20;
  const auto row = GetMetaData<StdPokemonSpe>(int(kind));
  auto& pets = room.Kept(SM_POKEMON_LIST).pokemon_list;
  const std::uint32_t uid = NewId(room, "pets", pets, &TPokemonData::pokemon_uid);
  const bool hasSex = row && row->IsGenderclass >= 0;
  pets.push_back(TPokemonData{.pokemon_uid = uid,
                              .pokemon_stdid = kind,
                              .pokemon_sex = EPokemonSex(hasSex ? 1 + gChance() % 2 : 0),
                              .pokemon_lv = 1,
                              .pokemon_israre = gChance() % kOneInTwenty == 0});
  FindProperties(*pets.back());
  return pets.back();
}
// Each pet of the count is made and told on its own.
static bool AddPet(Room& room, const StdItem_Stuff& card, std::uint32_t count) {
  for (std::uint32_t i = 0; i < count; ++i)
    room.Send(SM_POKEMON_APPEND, {.pokemon_data = {FindPet(room, std::uint32_t(card.item_to_xxx_param1))}});
  return true;
}
static bool HasPetSkin(Room& room, const StdItem_Stuff& card) {
  return room.Kept(SM_POKEMON_SKIN_LIST).skin_list.Contains(std::uint32_t(card.item_to_xxx_param1));
}
// A skin is owned once, so the count is not used, and false says that nothing was added.
static bool AddPetSkin(Room& room, const StdItem_Stuff& card, std::uint32_t) {
  if (HasPetSkin(room, card)) return false;
  room.Kept(SM_POKEMON_SKIN_LIST).skin_list.push_back(std::uint32_t(card.item_to_xxx_param1));
  room.Tell(SM_POKEMON_SKIN_LIST);
  return true;
}
constexpr int kPetCards = 39, kPetSkins = 79;   // item_type
const Goods kPetGoods[]{{kPetCards, AddPet}, {kPetSkins, AddPetSkin, HasPetSkin}};

static void TellPets(Room& room) {
  auto& list = room.Kept(SM_POKEMON_LIST);
  // Pets kept without properties get them here, before the list goes out.
  for (const auto& pet : list.pokemon_list) FindProperties(*pet);
  room.Send(SM_POKEMON_LIST, list);
}

// A level takes more than its need, not just as much.
static void Grow(TPokemonData& pet, int highest, std::int64_t exp) {
  exp += pet.pokemon_exp;
  while (int(pet.pokemon_lv) < highest) {
    const auto level = FindMetaData<StdPokemonLvlExper>(int(pet.pokemon_lv));
    // With a need of 100, a pet holding exactly 100 stays, and one holding 101 rises and keeps 1.
    // A level without a row also ends the climb.
    if (!level || exp <= level->needexper) break;
    exp -= level->needexper;
    ++pet.pokemon_lv;
  }
  // At the highest level nothing is carried over.
  pet.pokemon_exp = int(pet.pokemon_lv) < highest ? std::uint32_t(exp) : 0;
}
static void Eat(Room& room, const TCM_POKEMON_EAT& ask) {
  const auto pet = Pet(room, ask.pokemon_uid);
  const auto kind = pet ? FindMetaData<StdPokemonSpe>(int(pet->pokemon_stdid)) : Row<StdPokemonSpe>();
  if (!kind) return;
  // Asked before the meal is counted, so a full-grown pet costs the captain no food.
  if (int(pet->pokemon_lv) >= kind->UpLimitLevel) return RefusePet(room, eError_Pokemon_MaxLv);
  std::int64_t exp = 0;
  std::map<std::uint32_t, std::uint32_t> meal;
  for (const auto& food : ask.itemlist) {
    const auto row = FindMetaData<StdPokemonUpLevelItem>(int(food->ItemID));
    // The same food named twice is added up under one key, so that TakeForPet compares the whole
    // amount with the stock: two entries of 3 need 6.
    std::uint32_t& count = meal[food->ItemID];
    // Unknown food and a count of 0 spoil the whole meal, as does a sum that would pass 32 bits.
    if (!row || !food->Count || food->Count > ~0u - count) return RefusePet(room, eError_Pokemon_EatItemError);
    count += food->Count;
    exp += std::int64_t(row->exper) * food->Count;
  }
  // Nothing can refuse the meal after this, so the pet grows only on food that has been paid for.
  if (!TakeForPet(room, meal, eError_Pokemon_EatItemError)) return;
  Grow(*pet, kind->UpLimitLevel, exp);
  room.Send(SM_POKEMON_LV_UPDATE,
            {.pokemon_uid = pet->pokemon_uid, .pokemon_lv = pet->pokemon_lv, .pokemon_exp = pet->pokemon_exp});
  Did(room, Goal::PET);
}

static void Lock(Room& room, const TCM_POKEMON_LOCK& ask) {
  const auto pet = Pet(room, ask.pokemon_uid);
  if (!pet) return;
  // The request is only a switch, so the reply carries the state that came of it.
  pet->IsLock = !pet->IsLock;
  room.Send(SM_POKEMON_LOCK_UPDATE, {.pokemon_uid = pet->pokemon_uid, .is_lock = pet->IsLock});
}
static void Rename(Room& room, const TCM_POKEMON_CHANGE_NAME& ask) {
  const auto pet = Pet(room, ask.pokemon_uid);
  if (!pet) return;
  pet->pokemon_name = ask.pokemon_name;
  room.Send(SM_POKEMON_NAME_UPDATE, {.pokemon_uid = pet->pokemon_uid, .pokemon_name = pet->pokemon_name});
}
static void Dress(Room& room, const TCM_POKEMON_SKIN& ask) {
  const auto pet = Pet(room, ask.pokemon_uid);
  if (!pet) return;
  const auto skin = FindMetaData<StdPokemonSkinBase>(int(ask.pokemon_skin_stdid));
  // The skin must be made for this kind of pet and be among those the captain owns.
  const bool fits = skin && skin->Group == int(pet->pokemon_stdid) &&
                    room.Kept(SM_POKEMON_SKIN_LIST).skin_list.Contains(ask.pokemon_skin_stdid);
  // Skin 0 passes unchecked and leaves the pet with none.
  if (ask.pokemon_skin_stdid && !fits) return RefusePet(room, eError_Pokemon_DataError);
  pet->pokemon_skinid = ask.pokemon_skin_stdid;
  room.Send(SM_POKEMON_SKIN, {.pokemon_uid = pet->pokemon_uid, .pokemon_skin_stdid = pet->pokemon_skinid});
}
static void Rewards(Room& room) { room.Tell(SM_POKEMON_GOT_AWARD_INFO); }

const Answers kPets{{CM_POKEMON_LIST, TellPets},      {CM_POKEMON_EAT, Eat},    {CM_POKEMON_LOCK, Lock},
                    {CM_POKEMON_CHANGE_NAME, Rename}, {CM_POKEMON_SKIN, Dress}, {CM_POKEMON_GOT_AWARD_INFO, Rewards}};

// At sea: what the ship's pet can do, and what the collection gives all ships

static Ref<TPokemonData> PetAboard(Boarding& boarding) {   // or who was chosen for the battle
  const auto& pets = boarding.room.Kept(SM_POKEMON_LIST).pokemon_list;
  const auto chosen = ChosenFor(boarding.room, boarding.match);
  // A choice made for the battle wins outright: if its pet isn't in the list, the one assigned to
  // the ship doesn't step in.
  return chosen ? FindBy(pets, &TPokemonData::pokemon_uid, chosen->pet)
                : FindBy(pets, &TPokemonData::warshipid, std::uint32_t(boarding.ship.id));
}
static void AddPet(Boarding& boarding) {
  constexpr std::uint32_t kSeagull = 4, kReports = 70033;   // StdPokemonSpe, StdSkill: from the highest mast
  ShipGains& gains = boarding.captain.gains;
  if (const auto pet = PetAboard(boarding)) {
    // A gain that names a skill is added as a skill with its level; one without goes in as a plain
    // property and value.
    for (const auto& [property, value, skill, level] : GainsOfPet(*pet))
      skill ? AddSkill(gains, skill, level, 1) : gains.AddStored(ShipGain::Unlisted, property, value);
    if (pet->pokemon_stdid == kSeagull) boarding.captain.skills.push_back({.id = kReports});
  }
  // The best star level among pets of one kind, or 0 if there is none, so several of a kind count
  // no more than the best of them.
  const auto starsOf = [&](int kind) {
    std::uint32_t most = 0;
    for (const auto& pet : boarding.room.Kept(SM_POKEMON_LIST).pokemon_list)
      if (int(pet->pokemon_stdid) == kind) most = std::max(most, pet->pokemon_starlv);
    return int(most);
  };
  // Stands outside the test for a pet aboard: the collection helps ships that sail without one.
  for (const PetCollectProp& bonus : PetGroupPropsInForce(starsOf))
    gains.AddStored(ShipGain::Unlisted, bonus.PropID, float(bonus.PropValue));
}
const Aboard kPetAboard{AddPet, PROTO_WARSHIP::EFIGHT_CAPACITY_Pokemon};

// Goes by the pet assigned to the ship and doesn't ask who was chosen for a battle. The first
// entry for the reward counts; no pet or no entry gives 0.
float PetsShare(Room& room, int ship, int reward) {
  const auto pet = FindBy(room.Kept(SM_POKEMON_LIST).pokemon_list, &TPokemonData::warshipid, ship);
  for (const auto& [kind, percent] : pet ? PetRewardsOf(*pet) : List<PetReward>())
    if (kind == reward) return percent;
  return 0;
}
}
