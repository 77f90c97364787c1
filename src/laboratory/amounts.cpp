// Compares amounts with what the player has.
#include "laboratory/amounts.h"

#include "data/global/laboratory/training_maps.h"
#include "data/global/player/money.h"

// Turns lines of the rules into amounts, adds them up by id and compares them with what the player
// owns. Has is the one test behind both HasAll and the colour in ShowCost, so the two agree on
// each amount.
Amounts AmountsOf(const List<TalentPro>& lines) {
  Amounts amounts;
  for (const TalentPro& line : lines) amounts.push_back({line.id, line.value});
  return amounts;
}
void AddTo(Amounts& sum, const Amount& amount) {
  const auto same = std::ranges::find(sum, amount.id, &Amount::id);
  // A known id grows in place: {5, 2} and {5, 3} become {5, 5}. The cast gives both branches the
  // type void.
  same == sum.end() ? sum.push_back(amount) : void(same->count += amount.count);
}
static bool Has(const Amount& cost) { return GameUtil::GetCurrencyOrItemNum(cost.id) >= cost.count; }
bool HasAll(const Amounts& costs) { return std::ranges::all_of(costs, Has); }
List<int> CurrenciesIn(const Amounts& amounts) {
  List<int> ids;
  for (const Amount& amount : amounts) ids.push_back(amount.id);
  return ids;
}

void AmountCell::ShowCost(const Amount& cost) {
  UpdateData(std::uint32_t(GameUtil::GetCurrencyItemID(cost.id)),
             Format("[{0}]{1}[-]", Has(cost) ? "FFFFFF" : "FF0000", GameUtil::SpiltMoney(std::uint32_t(cost.count))));
}
void AmountCell::ShowGain(const Amount& gain) {
  UpdateData(std::uint32_t(GameUtil::GetCurrencyItemID(gain.id)), GameUtil::SpiltMoney(std::uint32_t(gain.count)));
}
