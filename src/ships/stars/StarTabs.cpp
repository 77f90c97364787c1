// Marks the page that is open, and tells of new cards.
#include "ships/stars/StarTabs.h"

#include "data/global/ships/star_maps.h"
#include "engine/widgets/controls.h"
#include "ships/stars/StarMapUILogic.h"

// Marks the open page and passes clicks on to StarMapUILogic, whose OnSelected swaps the pages.
// The array here must keep the order of Tab, as its index is compared with the enum value; the red
// point follows NewCardSign.
void StarTabs::Show(Tab current) {
  const Click* tabs[]{&mStarMap, &mPray, &mPackage};
  for (int i = 0; i < int(std::size(tabs)); ++i) (*tabs[i])->normalSprite = i == current ? "tabOn" : "tab";
  ShowNews();
}
void StarTabs::ShowOnlyMap() {
  mPray.SetActive(false);
  mPackage.SetActive(false);
}
void StarTabs::ShowNews() { mRedPoint.SetActive(!Datas<StarMaps>().NewCardSign.empty()); }

void StarTabs::OnStarMap() { GetUI<StarMapUILogic>().OnSelected(StarMap); }
void StarTabs::OnPray() { GetUI<StarMapUILogic>().OnSelected(Pray); }
void StarTabs::OnPackage() { GetUI<StarMapUILogic>().OnSelected(Package); }
