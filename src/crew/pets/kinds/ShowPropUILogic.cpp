// Lists sums.
#include "crew/pets/kinds/ShowPropUILogic.h"

#include "data/global/pets/pet_rules.h"
#include "data/global/ships/property_texts.h"

void ShowPropUILogic::ReloadDatas() {
  const auto props = PokemonPropsInForce();
  mGrid.Fill(props.size(), [&](CellPropShow& line, int i) {
    const auto show = [&](const char* format) {
      return GameUtil::GetPropShow(props[i].PropMode, props[i].PropID, props[i].PropValue, format);
    };
    line.mName->text = show("{0}");
    line.mValue->text = show("{1}{2}");
  });
}
