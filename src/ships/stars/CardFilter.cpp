// Compares a card with what the player has ticked.
#include "ships/stars/CardFilter.h"

#include "data/global/store.h"

// Keeps a list of ticked values for each kind and tests cards against them. Adding skips a value
// already there, so one removal is enough to untick it. Passes combines the kinds through
// FilterConditions.
void CardFilter::AddFilterConditions(StarMapCard kind, int value) {
  if (!IsHaveFilterConditions(kind, value)) mFilterConditions[kind].push_back(value);
}
void CardFilter::RemoveFilterConditions(StarMapCard kind, int value) { std::erase(mFilterConditions[kind], value); }
bool CardFilter::IsHaveFilterConditions(StarMapCard kind, int value) const {
  return FilterConditions(kind, value, false);
}
// A kind without values gives noFiltering: true lets every card through, false means no match.
bool CardFilter::FilterConditions(StarMapCard kind, int value, bool noFiltering) const {
  const List<int>* values = mFilterConditions.TryGet(kind);
  return values && !values->empty() ? values->Contains(value) : noFiltering;
}

bool CardFilter::Passes(const StarCard& card, bool isEquipped) const {
  const auto isFree = [&](StarMapCard kind) {
    const List<int>* values = mFilterConditions.TryGet(kind);
    return !values || values->empty();
  };
  // With map 3 and element 2 ticked, a card of map 3 passes whatever its element. For scattered
  // stars the comparison gives 1 or 0, so the ticked value must be 1.
  const bool fitsStars = (isFree(MainStar) && isFree(AuxiliaryStar) && isFree(ScatteredStar)) ||
                         FilterConditions(MainStar, card.map, false) ||
                         FilterConditions(AuxiliaryStar, card.element, false) ||
                         FilterConditions(ScatteredStar, card.kind == StarCard::Scattered, false);
  return FilterConditions(Poker, card.suit, true) && fitsStars && FilterConditions(Quality, card.quality, true) &&
         FilterConditions(State, isEquipped ? Equipped : NotEquipped, true);
}
