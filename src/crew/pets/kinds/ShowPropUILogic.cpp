// Lists sums.
#include "crew/pets/kinds/ShowPropUILogic.h"

#include "data/global/pets/pet_rules.h"

void ShowPropUILogic::ReloadDatas() {
  const auto props = PokemonPropsInForce();
  mGrid.Fill(props.size(), [&](CellPropShow& line, int i) {
    line.mName->text = TextOf(props[i], "{0}");
    line.mValue->text = TextOf(props[i], "{1}{2}");
  });
}
