// Dresses the ship at the quay in a paint that she may not wear yet.
#pragma once
#include "data/tables/meta_data.h"

class AWarship;
struct StdPainting;

Ref<AWarship> WearerOf(const StdPainting& paint);    // the player's ship that would wear it; none: he lacks her
bool IsWorn(const StdPainting& paint);               // by that ship
Row<StdPainting> LookOf(const StdPainting& paint);   // another one, if the player has changed how it looks

// Over what she wears; none: only that, seen as this kind is. costumeShip: on which of its ships a costume is tried.
void TryOn(const Row<StdPainting>& paint, int kind, int costumeShip = 0);
void ShowDamage(bool isDamaged);   // as after a hard battle
void TakeOffTried(int kind);       // the chosen ship again, as she is
bool CanDemonstrate(int kind);     // she has weapons that show it
void Demonstrate(const StdPainting& paint);
