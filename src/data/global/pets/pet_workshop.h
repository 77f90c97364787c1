// How a pet gets better properties. Refitting draws others, refining draws other values for those that were refitted. A
// draw counts only when it replaces what the pet has.
#pragma once
#include "core/text/colours.h"
#include "data/global/items/cost.h"
#include "data/global/pets/pet_sheet.h"

struct StdPokemonItem;
namespace PROTO_POKEMON {
enum EnPropType : std::int32_t;
}
namespace PROTO_WARSHIP {
enum EFIGHT_CAPACITY_DETAIL : std::int32_t;
}

inline namespace GlobalDatas {
struct PetRoll {       // what is different between the two
  const char* texts;   // ID_PetAttr_{texts}_…
  PROTO_POKEMON::EnPropType result;
  PROTO_WARSHIP::EFIGHT_CAPACITY_DETAIL score;
  std::int32_t StdPokemonItem::* mostLocks;
  std::int32_t StdPokemonItem::* mostDrawn;
  std::int32_t StdPokemonItem::* costs;
};
extern const PetRoll kPetRefit, kPetRefinery;

Row<StdPokemonItem> PetCardOf(const PROTO_POKEMON::TPokemonData& pet);
Cost CostOfPetRoll(const PetRoll& roll, const PROTO_POKEMON::TPokemonData& pet, int locks);   // more with each lock

struct PetLine {
  std::string name, value, score;   // score: only in the book
  float share = 1;                  // of the best that it could be
  bool isRare = false;
  Colour4 colour;   // by how good it is
};
PetLine PetLineOf(const PROTO_POKEMON::TPropInfo& prop);
List<PetLine> PetLineBook(const PROTO_POKEMON::TPokemonData& pet);   // all that may be drawn, as ranges
}
