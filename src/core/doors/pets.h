// Pets and the ships that they live on. `pet` is a pokemon_uid.
#pragma once
#include <cstdint>

void ShowPetsForShip(std::uint32_t ship);   // one of them goes aboard, or ashore
void ShowPetAddIntimacy(std::uint32_t pet);
