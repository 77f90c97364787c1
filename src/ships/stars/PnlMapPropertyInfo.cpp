// Words the sums.
#include "ships/stars/PnlMapPropertyInfo.h"

#include "core/text/numbers.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/star_cards.h"
#include "engine/lang/localise.h"
#include "ships/stars/StarAtlasUILogic.h"
#include "tables/StdPropShow.h"

// Lists what the cards of the current star map give, grouped under a title for each kind of star.
// Showing and hiding both tell the owner through OnSidePanel, after the base class has done its
// part.
void PnlMapPropertyInfo::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  Owner<StarAtlasUILogic>().OnSidePanel();
}
void PnlMapPropertyInfo::HideUI() {
  Screen::HideUI();
  Owner<StarAtlasUILogic>().OnSidePanel();
}

void PnlMapPropertyInfo::ReloadDatas() {
  constexpr std::pair<int, const char*> kKinds[]{{StarCard::Main, "ID_StarAtlasPray_MainCardProp"},
                                                 {StarCard::Auxiliary, "ID_StarAtlasPray_SupCardProp"},
                                                 {StarCard::Scattered, "ID_StarAtlasPray_ScattCardPorp"}};
  const List<StarMapGain> gains = GainsOfStarMap(Owner<StarAtlasUILogic>().StarAtlasId());
  List<std::string> lines;
  for (const auto& [kind, title] : kKinds) {
    const std::size_t before = lines.size();
    // A gain whose property has no row in StdPropShow is left out.
    for (const StarMapGain& gain : gains)
      if (const auto property = FindMetaData<StdPropShow>(gain.property); gain.kind == kind && property)
        lines.push_back(Localise(gain.value > 0 ? "ID_StarAtlas_ScardPropertyAdd" : "ID_StarAtlas_ScardProperty",
                                 property->Name, GameUtil::Round(gain.value, 2), property->Display));
    // The title goes in afterwards, so a kind without lines gets none. Two main lines and their
    // title fill 0 to 2; with no auxiliary lines, the scattered title lands at 3.
    if (lines.size() > before)
      lines.insert(lines.begin() + std::ptrdiff_t(before), Format("[b4c6d6]{0}[-]", Localise(title)));
  }
  mPropList.Fill(lines.size(), [&](StarMapPropItem& cell, int i) { cell.mLblProp->text = lines[i]; });
}
