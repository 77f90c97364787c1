// What cards and pages say of one of the player's pets.
#pragma once
#include "data/gains/pets.h"
#include "data/global/crew/growth.h"
#include "data/tables/meta_data.h"

struct StdSkill;
namespace PROTO_POKEMON {
struct TPokemonData;
struct TPropInfo;
}

inline namespace GlobalDatas {
std::string PetNameOf(const PROTO_POKEMON::TPokemonData& pet);   // its own, or that of its kind
std::string PetKindName(int kind);
Growth GrowthOf(const PROTO_POKEMON::TPokemonData& pet);

// Those aboard come first, and the pinned one before all. Kind 0: of every kind.
List<Ref<PROTO_POKEMON::TPokemonData>> PetsInOrder(std::uint32_t kind = 0);
std::uint32_t PinnedPet();   // pokemon_uid; 0: none
void PinPet(std::uint32_t uid);

std::string PetBaseValues(const PROTO_POKEMON::TPokemonData& pet);   // what it adds to the rewards of battles

// Why a pet has no use for more once it has eaten so much: all its stars, or its level. Empty: it has.
std::string WhyNoMoreStarExp(const PROTO_POKEMON::TPokemonData& pet, std::int64_t eaten);

struct PetPropText {
  std::string name, value;
  float share = 1;   // of the best that it could be
  bool isRare = false;
};
PetPropText PetPropTextOf(const PROTO_POKEMON::TPropInfo& prop);
// All that a pet of that kind and sex may be found with, as ranges.
List<PetPropText> PetPropRanges(int kind, int sex);
}
