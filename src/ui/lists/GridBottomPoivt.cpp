// A grid that grows upwards from a pivot at the bottom, for lists that fill from the foot of their area. Templates
// write GridBottomPoivt beside `grid`'s words: `Lines grid GridBottomPoivt`.
#include "engine/assets/templates.h"
#include "engine/widgets/layout.h"

namespace {
// Places a grid's children line by line around its pivot: upwards for pivots from BottomLeft on,
// downwards for those before. The component word below puts it in the place of the plain Grid and
// hands over that one's settings.
class GridBottomPoivt : public Grid {
 protected:
  void ResetPosition(const List<Weak<SceneObject>>& children) override {
    const bool isBottom = pivot >= Pivot::BottomLeft, isHorizontal = arrangement == Arrangement::Horizontal;
    const int perLine = maxPerLine < 1 ? std::max(int(children.size()), 1) : maxPerLine;
    const int longest = std::min(int(children.size()), perLine) - 1, lines = (int(children.size()) - 1) / perLine;
    const glm::vec2 last = isHorizontal ? glm::vec2(longest, lines) : glm::vec2(lines, longest);
    const glm::vec2 part = OffsetOf(pivot);
    // With part.x 0.5, last.x 2 and cells 100 wide, the shift is 100 and the columns stand at
    // -100, 0 and 100. At the bottom y isn't shifted, so the first line stays at the pivot however
    // many follow.
    const glm::vec2 shift(part.x * last.x * cellWidth, isBottom ? 0 : -(1 - part.y) * last.y * cellHeight);
    for (int i = 0; i < int(children.size()); ++i) {
      const int across = isHorizontal ? i % perLine : i / perLine, down = isHorizontal ? i / perLine : i % perLine;
      const glm::vec2 place =
          glm::vec2(cellWidth * float(across), (isBottom ? 1 : -1) * cellHeight * float(down)) - shift;
      const glm::vec3 target(place, children[i]->position.z);
      if (animateSmoothly)
        SpringPosition::Begin(*children[i], target, 15);
      else
        children[i]->position = target;
    }
  }
};

const ComponentWord kWord{"GridBottomPoivt", [](SceneObject& object, const TemplateSettings&) {
                            // Fetched before the new grid is added, since that is a Grid too.
                            const Weak<Grid> plain = object.Get<Grid>();   // holds what the template says
                            Grid& grid = object.Add<GridBottomPoivt>();
                            grid.arrangement = plain->arrangement;
                            grid.pivot = plain->pivot;
                            grid.maxPerLine = plain->maxPerLine;
                            grid.cellWidth = plain->cellWidth;
                            grid.cellHeight = plain->cellHeight;
                            Destroy(Weak<Component>(plain.Get()));
                          }};
}
