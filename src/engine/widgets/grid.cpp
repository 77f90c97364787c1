// Lays out children in cells of one size, or in rows of their own sizes.
#include <cmath>

#include "engine/widgets/arrangement.h"

// Gives the children of an object their places, in a grid of equal cells or in a table whose
// columns and rows fit their contents. Both gather the children, without the hidden ones on
// request, then turn each index into a column and a row and set the positions round the pivot. A
// scroll view above is told last, since it has to reckon with the finished places. Start lays out
// once by itself; later changes need a call of Reposition.
static List<Weak<SceneObject>> ChildrenOf(const SceneObject& object, bool activeOnly) {
  List<Weak<SceneObject>> children;
  for (auto& child : object.Children())
    if (!activeOnly || child->IsActive()) children.push_back(child.get());
  return children;
}

List<Weak<SceneObject>> Grid::GetChildList() const {
  List<Weak<SceneObject>> children = ChildrenOf(Object(), hideInactive);
  // Snapped children find their cell from their own position, so their order doesn't matter.
  if (sorting == Sorting::None || arrangement == Arrangement::CellSnap) return children;
  Sort(children, [this](const Weak<SceneObject>& a, const Weak<SceneObject>& b) {
    switch (sorting) {
      case Sorting::Horizontal: return a->position.x < b->position.x;
      case Sorting::Vertical: return a->position.y > b->position.y;
      case Sorting::Custom: return onCustomSort && onCustomSort(*a, *b) < 0;
      default: return a->name < b->name;
    }
  });
  return children;
}

void Grid::Start() {
  // The first layout is set at once; the animation is put back for later ones.
  const bool animates = std::exchange(animateSmoothly, false);
  Reposition();
  animateSmoothly = animates;
}

void Grid::Reposition() {
  ResetPosition(GetChildList());
  if (keepWithinPanel) ConstrainWithinPanel();
}

void Grid::ConstrainWithinPanel() {
  if (const Weak<ScrollView> scroll = Object().GetInParents<ScrollView>()) scroll->RestrictWithinBounds(true);
}

static void Place(const Grid& grid, SceneObject& child, glm::vec3 place) {
  constexpr float kStrength = 15;   // nearly there after a fifth of a second
  if (!grid.animateSmoothly) {
    // A spring still under way would carry the child off its new place.
    if (const Weak<SpringPosition> spring = child.Get<SpringPosition>()) spring->SetEnabled(false);
    child.position = place;
    return;
  }
  SpringPosition& spring = SpringPosition::Begin(child, place, kStrength);
  spring.updateScrollView = spring.ignoreTimeScale = true;
}

void Grid::ResetPosition(const List<Weak<SceneObject>>& children) {
  const bool sideways = arrangement != Arrangement::Vertical;
  // At least 1, as it divides below even when there are no children.
  const int perLine = maxPerLine > 0 ? maxPerLine : std::max(int(children.size()), 1);
  // Both are indices of the last cell, not counts: 7 children at 3 per line give 2 and 2.
  const int longest = std::min(int(children.size()), perLine) - 1, lines = (int(children.size()) - 1) / perLine;
  const glm::vec2 last = children.empty() ? glm::vec2(0)
                         : sideways       ? glm::vec2(longest, lines)
                                          : glm::vec2(lines, longest);
  const glm::vec2 offset =
      OffsetOf(pivot) * glm::vec2(1, -1) + glm::vec2(0, 1);   // of the first cell, from left and top
  for (int i = 0; i < int(children.size()); ++i) {
    SceneObject& child = *children[i];
    glm::vec2 cell = sideways ? glm::vec2(i % perLine, i / perLine) : glm::vec2(i / perLine, i % perLine);
    // Three cells 100 wide in a row, with the pivot in the middle, stand at -100, 0 and 100.
    glm::vec2 place = (cell - last * offset) * glm::vec2(cellWidth, -cellHeight) + 0.f;   // no -0
    if (arrangement == Arrangement::CellSnap) {
      const glm::vec2 size(std::max(cellWidth, 1.f), std::max(cellHeight, 1.f));
      // A child at 260 with cells of 100 goes to 300; the least size of 1 avoids a division by 0.
      place = glm::round(glm::vec2(child.position) / size) * size;
    }
    Place(*this, child, {place, child.position.z});
  }
  if (!resetScrollPosition) return;
  if (const Weak<ScrollView> scroll = Object().GetInParents<ScrollView>()) scroll->ResetPosition();
}

List<Weak<SceneObject>> Table::GetChildList() const { return ChildrenOf(Object(), hideInactive); }

void Table::Start() { Reposition(); }

// Columns are as wide, and rows as high, as their largest child; a child that shows nothing takes no room.
void Table::Reposition() {
  const List<Weak<SceneObject>> children = GetChildList();
  const int perLine = columns > 0 ? columns : std::max(int(children.size()), 1);
  List<Bounds> sizes;
  // Rows are rounded up: 7 children in 3 columns need (7 + 2) / 3 = 3.
  List<float> widths(std::min(perLine, int(children.size()))), heights((children.size() + perLine - 1) / perLine);
  for (int i = 0; i < int(children.size()); ++i) {
    // Measured in the child's own space, so its scale has to be applied by hand.
    Bounds size = BoundsOf(*children[i], *children[i], !hideInactive);
    const glm::vec2 scale = children[i]->scale;
    size.left *= scale.x;
    size.right *= scale.x;
    size.bottom *= scale.y;
    size.top *= scale.y;
    sizes.push_back(size);
    widths[i % perLine] = std::max(widths[i % perLine], size.Size().x);
    heights[i / perLine] = std::max(heights[i / perLine], size.Size().y);
  }

  glm::vec2 whole(0);
  for (const float width : widths) whole.x += width + 2 * padding.x;
  for (const float height : heights) whole.y += height + 2 * padding.y;
  const glm::vec2 side = OffsetOf(pivot), align = OffsetOf(cellAlignment);
  const float left = -side.x * whole.x, up = side.y == 0.5f ? -whole.y / 2 : 0;   // rows that run up start at the place
  // Downwards, y begins at the table's upper edge: 0 with the pivot at the top, half the height
  // with it in the middle.
  float x = left, y = downwards ? (1 - side.y) * whole.y : up;
  for (int i = 0; i < int(children.size()); ++i) {
    const int column = i % perLine, row = i / perLine;
    if (column == 0) x = left;
    const Bounds& size = sizes[i];
    const float cellTop = downwards ? y - padding.y : y + padding.y + heights[row];
    // Subtracting size.left turns an edge into the child's place. With x at 0, padding 5, a column
    // of 100 and a centred child from -20 to 20, it is 0 + 5 + 30 + 20 = 55, the middle of the 110
    // in all.
    children[i]->position.x = x + padding.x + (widths[column] - size.Size().x) * align.x - size.left;
    children[i]->position.y = cellTop - (heights[row] - size.Size().y) * (1 - align.y) - size.top;
    x += widths[column] + 2 * padding.x;
    // Moves on after the last column only, as the children of a row share one y.
    if (column == perLine - 1) y += (downwards ? -1 : 1) * (heights[row] + 2 * padding.y);
  }
  if (keepWithinPanel)
    if (const Weak<ScrollView> scroll = Object().GetInParents<ScrollView>()) scroll->RestrictWithinBounds(true);
}
