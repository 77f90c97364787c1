// What something in the laboratory costs or gives: items and money, which the rules mix.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/cells/Common2023Item.h"

inline namespace GlobalDatas {
struct TalentPro;
}

struct Amount {
  int id = 0, count = 0;   // an item, or a currency
};
using Amounts = List<Amount>;
Amounts AmountsOf(const List<TalentPro>& lines);
void AddTo(Amounts& sum, const Amount& amount);
bool HasAll(const Amounts& costs);
List<int> CurrenciesIn(const Amounts& amounts);   // for the bar above

struct AmountCell : Common2023Item {
  void ShowCost(const Amount& cost);   // red when the player has less
  void ShowGain(const Amount& gain);
};
