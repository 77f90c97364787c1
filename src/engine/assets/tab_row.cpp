// Lays out tabs from the left edge of their pill.
#include "engine/assets/tab_row.h"

#include <cmath>

#include "engine/widgets/events.h"

// Makes a pill as long as the tabs in it need. Both classes remember how many tabs they last saw
// and measure again when Update finds another number: TabRow places its tabs itself in
// ResetPosition, while TabGround works out the pill in Fit and leaves the placing to the one grid
// below it.
void TabRow::Update() {
  if (GetChildList().size() != mShown) Reposition();
}
void TabRow::ResetPosition(const List<Weak<SceneObject>>& tabs) {
  mShown = tabs.size();
  const Weak<Widget> pill = Object().Get<Widget>();
  if (!pill || tabs.empty()) return;
  // The gap above a tab is also the gap beside it: a pill 40 high with tabs of 32 gets 4. Two tabs
  // 100 wide then need 4 + 104 + 104 = 212, with their middles at -52 and 52.
  const float edge = (pill->height - tabs[0]->Get<Widget>()->height) / 2;
  float length = edge;
  for (const Weak<SceneObject>& tab : tabs) length += tab->Get<Widget>()->width + edge;
  // Growing about its middle would push the left edge out by half the difference, so the pill
  // moves right by as much: 30 when it goes from 200 to 260 at scale 1. The old width is needed
  // here, so it is overwritten afterwards.
  Object().position.x += (length - pill->width) / 2 * Object().scale.x;
  pill->width = length;
  float at = edge - length / 2;
  for (const Weak<SceneObject>& tab : tabs) {
    const float width = tab->Get<Widget>()->width;
    tab->position.x = at + width / 2;
    at += width + edge;
  }
}

static glm::vec2 SizeOf(const SceneObject& tab) {   // 0: nobody sees or touches it
  if (const Weak<Widget> face = tab.Get<Widget>()) return {face->width, face->height};
  const Weak<BoxCollider> area = tab.Get<BoxCollider>();
  return area ? glm::vec2(area->size) : glm::vec2(0);
}

void TabGround::Update() {
  const Weak<Grid> grid = Object().ChildCount() == 1 ? Object().Child(0)->Get<Grid>() : nullptr;
  if (!grid) return;
  const List<Weak<SceneObject>> tabs = grid->GetChildList();
  if (tabs.size() == std::exchange(mShown, tabs.size()) || tabs.empty() || SizeOf(*tabs[0]).x <= 0) return;
  Fit(*grid, tabs);
}
// What stands in the middle stays there; anything else keeps its left edge.
void TabGround::Fit(Grid& grid, const List<Weak<SceneObject>>& tabs) {
  Widget& pill = *Object().Get<Widget>();
  const glm::vec2 tab = SizeOf(*tabs[0]);
  const float edge = (pill.height - tab.y) / 2;
  // cellWidth is the step from tab to tab, so the last one adds just its own width: three tabs of
  // 90 with a step of 100 and an edge of 5 need 200 + 90 + 10 = 300.
  const float length = grid.cellWidth * float(tabs.size() - 1) + tab.x + edge * 2;
  const bool isCentred = std::abs(Object().position.x) < 1;
  if (!isCentred) Object().position.x += (length - pill.width) / 2 * Object().scale.x;
  pill.width = length;
  grid.arrangement = Grid::Arrangement::Horizontal;
  grid.maxPerLine = 0;   // one line, however many
  // Unless the pivot is Top, this is the middle of the first tab, seen from the middle of the
  // pill: (90 - 300) / 2 + 5 = -100 for the tabs above.
  grid.Object().position.x = grid.pivot == Pivot::Top ? 0 : (tab.x - length) / 2 + edge;
  grid.Reposition();
}
