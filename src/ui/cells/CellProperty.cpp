// Shows what leaps give.
#include "ui/cells/CellProperty.h"

#include "core/text/numbers.h"
#include "data/global/ships/property_texts.h"
#include "engine/lang/figures.h"
#include "tables/StdPropShow.h"
#include "ui/framework/objects.h"

// Lights the levels reached, and shows a property with its value, what the next level adds and two
// bars. Reload writes the texts through TextOf, which picks their form by Mode, and then hands the
// same data to FleshProgressBar. Flesh hides the effect that PlayParEffect replays, so the effect
// has to be played after the row is filled.
void CellJumpLv::Flesh(int index, std::uint32_t level) {
  sprLv.SetActive(index < int(level));
  goPar.SetActive(false);
}
void CellJumpLv::PlayParEffect() { Replay(goPar); }

static std::string TextOf(const PropertyData& data, float value) {
  enum { Percent = 2, AsShown = 3 };   // Mode; others have no value
  switch (data.Mode) {
    // The value counts in hundredths of a percent: 1250 becomes 12.5.
    case Percent: return ToText(GameUtil::Round(value * 0.01f, 2)) + "%";
    case AsShown: return AsMeasure(ToText(GameUtil::PropShownValue(data.ID, value))) + GameUtil::PropUnit(data.ID);
    default: return "0";
  }
}

void CellProperty::Reload(const PropertyData& data) {
  const auto show = FindMetaData<StdPropShow>(data.ID);
  // An unknown property leaves the whole cell as it was, bars included.
  if (!show) return;
  lblProperty->text = ToText(show->Name);
  lblValue->text = TextOf(data, data.Value);
  lblAddValue->text = TextOf(data, data.AddValue);
  for (const NodeMember* node : std::initializer_list<const NodeMember*>{&sprAdd, &lblAddValue, &goEmpty})
    node->SetActive(data.AddValue > 0);
  FleshProgressBar(data);
}

void CellProperty::FleshProgressBar(const PropertyData& data) {
  // The bars may be absent, and are used only as a pair.
  if (!sldPropertyValue || !sldPropertyNextValue) return;
  const float full = GameUtil::FullBarOf(data.ID);
  sldPropertyValue.SetActive(full > 0);
  sldPropertyNextValue.SetActive(full > 0);
  if (full <= 0) return;
  sldPropertyValue->Set(data.Value / full);
  // Holds the present value too: of a full 200, a value of 50 with 30 more sets the bars to 0.25
  // and 0.4.
  sldPropertyNextValue->Set((data.Value + data.AddValue) / full);
}
