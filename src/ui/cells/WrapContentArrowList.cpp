/*
 * Bends a list into an arrow: after the base class's own wrapping, each row is moved sideways by
 * half its distance from the middle of what the panel shows.
 */
#include "ui/cells/WrapContentArrowList.h"

#include "engine/assets/templates.h"
#include "engine/widgets/recycling.h"

void WrapContentArrowList::WrapNow() {
  WrapContentEx::WrapNow();
  if (!mPanel) return;
  const float middle = SeenStretch(Object(), *mPanel, 1).Middle();
  // A row 100 above or below the middle gets x = 50, or -50 with "right".
  for (const auto& row : mChildren)
    if (row) row->position.x = std::abs(row->position.y - middle) / (bLeftOrRight ? 2.f : -2.f);
}

static const ComponentWord kWord{"WrapContentArrowList", [](SceneObject& object, const TemplateSettings& settings) {
                                   object.Add<WrapContentArrowList>().bLeftOrRight = !settings.Has("right");
                                 }};
