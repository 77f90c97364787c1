// Where the materials of a list come from.
#include "ui/common/jumps/ItemGainJumpUILogic.h"

const TemplateOf<ItemGainJumpUILogic> kTemplate{"Cultivate/ItemGainJumpFrame"};

void ItemGainJumpUILogic::Open(const List<int>& itemIds) {
  // The leading :: is needed, as this class's own Open hides the global one.
  if (!itemIds.empty()) ::Open<ItemGainJumpUILogic>(itemIds);
}

namespace {
struct Place {
  ItemSource source;
  List<int> items;
};
}
// Turns sources by item into items by source, in the order in which the sources first appear. If
// items 1 and 2 share a source, it becomes one place with both.
static List<Place> PlacesOf(const List<int>& itemIds) {
  List<Place> places;
  for (const int item : itemIds)
    for (const ItemSource& source : SourcesOf(item)) {
      auto place = std::find_if(places.begin(), places.end(), [&](auto& one) { return one.source == source; });
      // Inserting may move the list's contents, so `place` takes the new position.
      if (place == places.end()) place = places.insert(place, {source, {}});
      // An item that is listed twice appears only once.
      if (!place->items.Contains(item)) place->items.push_back(item);
    }
  return places;
}

void ItemGainJumpUILogic::OnOpen(const Any& param) {
  const auto* itemIds = param.TryGet<List<int>>();
  if (!itemIds) return;
  const List<Place> places = PlacesOf(*itemIds);
  listGrd_JumpGrid.Fill(places.size(),
                        [&](PrefabItemGain& cell, int i) { cell.Init(places[i].source, places[i].items); });
}

void ItemGainJumpUILogic::PrefabItemGain::Init(const ItemSource& source, const List<int>& items) {
  // Kept as a copy, because the list of places is gone once OnOpen returns and the button is
  // pressed later.
  mSource = source;
  lbl_JumpTitle->text = source.Name();
  btn_JumpBtn->isEnabled = source.IsOpen();
  grd_ItemList.Fill(items.size(), [&](Common2023Item& cell, int i) { cell.UpdateData(items[i], ""); });
}
void ItemGainJumpUILogic::PrefabItemGain::OnClickGain() { mSource.Go(); }
