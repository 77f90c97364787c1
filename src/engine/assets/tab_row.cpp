// Lays out tabs from the left edge of their pill.
#include "engine/assets/tab_row.h"

void TabRow::Update() {
  if (GetChildList().size() != mShown) Reposition();
}
void TabRow::ResetPosition(const List<Weak<SceneObject>>& tabs) {
  mShown = tabs.size();
  const Weak<Widget> pill = Object().Get<Widget>();
  if (!pill || tabs.empty()) return;
  const float edge = (pill->height - tabs[0]->Get<Widget>()->height) / 2;
  float length = edge;
  for (const Weak<SceneObject>& tab : tabs) length += tab->Get<Widget>()->width + edge;
  Object().position.x += (length - pill->width) / 2 * Object().scale.x;
  pill->width = length;
  float at = edge - length / 2;
  for (const Weak<SceneObject>& tab : tabs) {
    const float width = tab->Get<Widget>()->width;
    tab->position.x = at + width / 2;
    at += width + edge;
  }
}
