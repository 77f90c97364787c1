// A star card by itself.
#include "../opener.h"
#include "data/global/ships/star_cards.h"
#include "messages/PROTO_STARMAP.h"
#include "ships/stars/StarMapPackageCardInfoUILogic.h"

// Shows one card built on the spot, with its type, quality and suit given here, so none is needed
// in the store.
const Opener kOpeners[] = {
    {"StarMapPackageCardInfoUILogic",
     [] {
       StarMapPackageCardInfoUILogic::Show(
           PROTO_STARMAP::TStarCardData{.StarCardSId = "1", .CardType = 1, .CardQuality = 3, .CardSuit = 1});
     }},
};
