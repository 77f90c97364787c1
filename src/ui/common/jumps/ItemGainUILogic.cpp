// The sources in the explanation of an item.
#include "ui/common/jumps/ItemGainUILogic.h"

#include "core/doors/guide.h"
#include "core/doors/tips.h"
#include "engine/widgets/controls.h"

int ItemGainUILogic::InitItems(int itemId) {
  List<ItemSource> sources = SourcesOf(itemId);
  const int all = int(sources.size()), shown = std::min(all, 5);
  SetRootActive(shown > 0);
  // A line below the fifth tells that there are more.
  mGains.Fill(shown, [&](PrefabItemGain& cell, int i) { cell.SetGain(sources[i], i + 1 == all); });
  return shown;
}

void ItemGainUILogic::PrefabItemGain::SetGain(const ItemSource& source, bool isEnd) {
  mSource = source;
  mText->text = source.Name();
  mGo->isEnabled = source.IsOpen();
  mLine.SetActive(!isEnd);
}

void ItemGainUILogic::PrefabItemGain::OnClickGain() {
  if (IsMainTaskGuiding()) return;
  mSource.Go();
  HideTip(true);
}
