// A card player of the computer's. He knows his own hand and what was laid open, and helps his partner.
#pragma once
#include "data/cards/land_game_logic.h"

namespace standin {
using Game::Land::Cards;
inline const Game::Land::LandGameLogic kRules;

struct CardView {   // what he sees when it is his turn
  Cards hand;       // highest first
  Cards table;      // to beat; empty: he leads
  bool isLandlord = false;
  bool isPartnersPlay = false;   // on the table
  bool isLandlordNext = false;
  int left[2]{};   // cards in the next hand, and in the one after
  bool isNextPartner = false;
};
int Bid(const Cards& hand, int highest);   // 0 to 3
Cards Choose(const CardView& view);        // none: he passes
float Worth(const Cards& hand);            // more is better: few turns to go, and strong ones
}
