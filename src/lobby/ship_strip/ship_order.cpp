// Orders ships by what the rules say of them.
#include "lobby/ship_strip/ship_order.h"

#include <tuple>

#include "data/global/ships/AWarship.h"
#include "tables/StdWarship.h"

// Sorts by tuples, in which the first field that differs decides; the id comes last to settle
// ties.
void SortForBeginners(List<Ref<AWarship>>& ships) {
  const auto key = [](const Ref<AWarship>& ship) {
    const auto row = ship->GetStdWarship();
    return std::tuple(row->level, row->type, row->id);
  };
  Sort(ships, [&](auto& a, auto& b) { return key(a) < key(b); });
}
void SortByStrength(List<Ref<AWarship>>& ships, int first) {
  const auto key = [=](const Ref<AWarship>& ship) {
    const auto row = ship->GetStdWarship();
    // False sorts before true, which puts `first` at the head. The minus turns the order round:
    // levels 8 and 5 become -8 and -5, so 8 leads.
    return std::tuple(row->id != first, -row->level, -int(ship->Rank()), row->type, row->id);
  };
  Sort(ships, [&](auto& a, auto& b) { return key(a) < key(b); });
}
