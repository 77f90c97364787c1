// What cards are called: by sprites, by the recorder of played cards, and by whoever calls out a play.
#pragma once
#include <string>

#include "data/cards/land_game_logic.h"

namespace Game::Land {
std::string CardSpriteName(int card);
std::string SmallCardSpriteName(int card);
std::string CardValueToLetter(int card);
std::string PlaySound(const Cards& play);   // a voice; empty: nobody says a word
}
