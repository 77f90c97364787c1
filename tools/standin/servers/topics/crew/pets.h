// The captain's pets, as all answers about them share them.
#pragma once
#include <map>

#include "messages/PROTO_POKEMON.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
using PROTO_POKEMON::TPokemonData;

Ref<TPokemonData> Pet(Room& room, std::uint32_t uid);   // none: he was told
void RefusePet(Room& room, std::uint32_t error);
bool TakeForPet(Room& room, const std::map<std::uint32_t, std::uint32_t>& items, std::uint32_t error);   // or refuses
template <class Items>
std::map<std::uint32_t, std::uint32_t> CountsOf(const Items& items) {
  std::map<std::uint32_t, std::uint32_t> counts;
  for (const auto& item : items) counts[item->ItemID] += item->Count;
  return counts;
}

Ref<TPokemonData> FindPet(Room& room, std::uint32_t kind);   // a new one, his already; tell his client
void TellPetScores(Room& room, std::uint32_t uid);           // what its properties are worth
float PetsShare(Room& room, int ship, int reward);           // per cent that the one aboard adds: PetReward::Gold …
}
