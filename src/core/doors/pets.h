// The pets' screens beside those of the pets at home. `pet` is a pokemon_uid.
#pragma once
#include <cstdint>

void ShowPetShop();
void ShowPetRelease();
void ShowPetPackage();
void ShowPetHandBook(int kind = 0);   // a row of StdPokemonSpe: begins there
void ShowPetFoster(std::uint32_t pet);
void ShowPetInherit(std::uint32_t pet);
void ShowPetAddIntimacy(std::uint32_t pet);
