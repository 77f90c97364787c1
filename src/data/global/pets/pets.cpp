// Keeps the pets as messages change them.
#include "data/global/pets/pets.h"

#include "data/global/records.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_WARSHIP.h"
using namespace PROTO_POKEMON;

// Applies messages to the pets held by uid and answers lookups on them. Messages about one pet
// change its record in place, while those that carry a whole list replace what was kept. The lock
// and property updates pass over an unknown uid without a word. Lookups by ship or kind walk
// through all pets, as the dictionary is keyed by uid alone, and those on draws, rewards and
// capacity also answer before their messages have come.
void Pets::UpdatePOKEMON_Lock(const TSM_POKEMON_LOCK_UPDATE& msg) {
  if (const auto pet = ValueAt(PokemonDataDic, msg.pokemon_uid)) pet->IsLock = msg.is_lock;
}
// Replaces the whole list, so a skin that the message lacks no longer counts as owned.
void Pets::UpdatePOKEMON_SKIN_LIST(const TSM_POKEMON_SKIN_LIST& msg) { mSkins = msg.skin_list; }
void Pets::UpdatePokemonSkin(const TSM_POKEMON_SKIN& msg) {
  const auto pet = ValueAt(PokemonDataDic, msg.pokemon_uid);
  if (!pet) return LogError(Data, "UpdatePokemonSkin No UID:{0}", msg.pokemon_uid);
  pet->pokemon_skinid = msg.pokemon_skin_stdid;
}
void Pets::UpdatePOKEMON_GOT_AWARD_INFO(const TSM_POKEMON_GOT_AWARD_INFO& msg) { PokemonGotAwardInfo = msg; }
void Pets::UpdatePOKEMON_GET_AWARD(const TSM_POKEMON_GET_AWARD& msg) {
  // A claim can arrive before the full list of claims. It then starts an empty one, as the next
  // line needs an object to refer to. A later full list replaces it.
  if (!PokemonGotAwardInfo) PokemonGotAwardInfo = TSM_POKEMON_GOT_AWARD_INFO{};
  auto& kinds = PokemonGotAwardInfo->pokemonstdid;
  // A repeated message for the same kind adds nothing, so each claim made here stands once.
  if (!kinds.Contains(msg.pokemon_stdid)) kinds.push_back(msg.pokemon_stdid);
}
void Pets::UpdatePOKEMON_UPDATE_CHANGE_PROP(const TSM_POKEMON_UPDATE_CHANGE_PROP& msg) {
  // The message's list takes the place of all the pet's properties; nothing is merged.
  if (const auto pet = ValueAt(PokemonDataDic, msg.pokemon_uid)) pet->pokemon_prop = msg.Props;
}
// Merges by uid: pets that the list doesn't name keep the capacity they had.
void Pets::UpdatePokemonCapatity(const List<Ref<PROTO_WARSHIP::TPokemonCapatity>>& pets) {
  for (const auto& pet : pets) PokemonCapatity[pet->PokemonUID] = pet;
}

// Free pets have ship 0, so asking for ship 0 finds one of those instead of nothing.
Ref<TPokemonData> Pets::GetPokemonByShipId(std::uint32_t ship) const {
  for (const auto& [uid, pet] : PokemonDataDic)
    if (pet->warshipid == ship) return pet;
  return nullptr;
}
List<std::uint32_t> Pets::GetHavePetStdIdList() const {
  List<std::uint32_t> kinds;
  for (const auto& [uid, pet] : PokemonDataDic)
    if (!kinds.Contains(pet->pokemon_stdid)) kinds.push_back(pet->pokemon_stdid);
  return kinds;
}
bool Pets::HavePetByStdId(std::uint32_t kind) const { return GetHavePetStdIdList().Contains(kind); }
int Pets::GetPetMaxStar(int kind) const {
  std::uint32_t stars = 0;
  for (const auto& [uid, pet] : PokemonDataDic)
    if (int(pet->pokemon_stdid) == kind) stars = std::max(stars, pet->pokemon_starlv);
  return int(stars);
}
bool Pets::PokemonClaimedReward(std::uint32_t kind) const {
  // Until a list or a claim has arrived, no kind counts as claimed.
  return PokemonGotAwardInfo && PokemonGotAwardInfo->pokemonstdid.Contains(kind);
}
Ref<TLotteryInfo> Pets::GetPokemonLotteryInfoByWay(ELotteryWay way) const {
  return PokemonShop ? FindBy(PokemonShop->lottery_list, &TLotteryInfo::lottery_way, way) : nullptr;
}
// Finds the pet's capacity first and then the part of that type. If either is missing the answer
// is 0, so a caller can't tell an unknown pet from one that adds nothing.
int Pets::GetPokemonPropCapatity(std::uint32_t uid, PROTO_WARSHIP::EFIGHT_CAPACITY_DETAIL type) const {
  const auto pet = ValueAt(PokemonCapatity, uid);
  const auto detail = pet ? FindBy(pet->CapacityDetails, &PROTO_WARSHIP::TCapacityDetail::Type, type) : nullptr;
  return detail ? int(detail->FightCapacity) : 0;
}
