// Finds the sprites of a leaf.
#include "ui/cells/RankLeaf.h"

#include "core/lookups/ship_grades.h"

// The ground sprite decides: if its name is empty this rank has no leaf, and the cell hides before
// anything else is written.
void RankLeaf::Show(int rank, int stars) {
  const std::string bottom = PlayerShipHelper::GetRankStageName(rank, stars);
  SetRootActive(!bottom.empty());
  if (bottom.empty()) return;
  mBottom->spriteName = bottom;
  mSign->spriteName = PlayerShipHelper::GetRankStageAddName(rank, stars);
  mText->text = Format("+{0}", PlayerShipHelper::GetYeZiLevel(rank, stars));
}
