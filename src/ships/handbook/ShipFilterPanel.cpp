// Values of a group are alternatives; both groups must hold.
#include "ships/handbook/ShipFilterPanel.h"

#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "tables/StdWarship.h"

void ShipFilterPanel::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  constexpr int kValues[]{0, 1, 2, 0, 4, 3, 2, 1};
  for (int i = 0; i < int(std::size(kValues)); ++i) {
    mOptions[i]->group = i < 3 ? &mTickedOwned : &mTickedQualities;
    mOptions[i]->value = kValues[i];
    mOptions[i]->mLabel->text = Localise(Format("ID_collection_{0}_system", 34 + i));
  }
  mTickedOwned = mOwned, mTickedQualities = mQualities;
  ShowTicks();
}

void ShipFilterPanel::ShowTicks() {
  for (const auto& option : mOptions)
    option->mTick.SetActive(option->value ? option->group->Contains(option->value) : option->group->empty());
}
void ShipFilterPanel::Tick(const Option& option) {
  if (option.value == 0)
    option.group->clear();
  else if (option.group->Contains(option.value))
    std::erase(*option.group, option.value);
  else
    option.group->push_back(option.value);
  ShowTicks();
}

void ShipFilterPanel::OnReset() {
  mTickedOwned.clear(), mTickedQualities.clear();
  ShowTicks();
}
void ShipFilterPanel::OnConfirm() {
  mOwned = mTickedOwned, mQualities = mTickedQualities;
  HideUI();
  if (onConfirmed) onConfirmed();
}

bool ShipFilterPanel::Passes(const AWarship& ship) const {
  return (mOwned.empty() || mOwned.Contains(ship.Rank() ? 1 : 2)) &&
         (mQualities.empty() || mQualities.Contains(ship.GetStdWarship()->Ship_Quality));
}
