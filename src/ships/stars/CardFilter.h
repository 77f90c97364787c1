// Which star cards a list shows: values of one kind are alternatives, and so are the three kinds of stars together;
// suit, quality and state must all hold.
#pragma once
#include "data/global/ships/star_cards.h"

class CardFilter {
 public:
  enum StarMapCard { Poker = 1, MainStar, AuxiliaryStar, ScatteredStar, Quality, State };
  enum StarMapCardState { Equipped = 1, NotEquipped };

  void AddFilterConditions(StarMapCard kind, int value);
  void RemoveFilterConditions(StarMapCard kind, int value);
  bool IsHaveFilterConditions(StarMapCard kind, int value) const;
  void Clear() { mFilterConditions.Clear(); }
  bool Passes(const StarCard& card, bool isEquipped) const;

 private:
  bool FilterConditions(StarMapCard kind, int value,
                        bool noFiltering) const;   // noFiltering: the answer without values
  Dict<int, List<int>> mFilterConditions;
};
