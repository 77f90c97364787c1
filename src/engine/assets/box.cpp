// Measures boxes from the inside out, then hands out the room from the outside in.
#include "engine/assets/box.h"

using view::Rect, view::vec2;

// Axis 0 is x and 1 is y, so one piece of code serves rows and columns. Both helpers return
// references, through which ArrangeLine also writes.
static float& Length(Rect& rect, int axis) { return axis ? rect.h : rect.w; }
static float& Start(Rect& rect, int axis) { return axis ? rect.y : rect.x; }

static bool Flows(const Box& box) { return box.place == Box::Place::InFlow; }

// Something without size, such as the place of an effect, costs no gap either.
bool Box::TakesRoom() const { return Flows(*this) && (Needed() != vec2(0) || weight != vec2(0)); }

// An axis without a given length takes that of the first child: a cell of 100 by 0 whose first
// child needs 80 by 40 becomes 100 by 40.
vec2 Box::CellNeeded() const {
  vec2 needed = cell;
  for (int axis : {0, 1})
    if (needed[axis] <= 0 && !children.empty()) needed[axis] = children.front().Needed()[axis];
  return needed;
}

// Measures the whole tree below on every call; nothing is kept. The order matters: content,
// padding, the least size, then a fixed size that overrules them all, and last the room below.
vec2 Box::Needed() const {
  vec2 needed{0};
  if (flow == Flow::Grid) {
    needed = CellNeeded();
    // Three columns of 100 with a gap of 10 need 320. Without a fixed number only one cell's width
    // counts, as ColumnsIn can tell the number only once the width is known.
    if (columns > 0) needed.x = needed.x * columns + gap * (columns - 1);
    needed.y = needed.y * rows + gap * (rows - 1);
  } else {
    const int axis = flow == Flow::Column;
    int count = 0;
    for (const Box& child : children) {
      if (!child.TakesRoom()) continue;
      const vec2 one = child.Needed();
      const bool sums = flow != Flow::Stack;
      needed[axis] = sums ? needed[axis] + one[axis] : glm::max(needed[axis], one[axis]);
      needed[1 - axis] = glm::max(needed[1 - axis], one[1 - axis]);
      ++count;
    }
    // Three children have two gaps between them. In a stack they lie over each other and need
    // none.
    if (flow != Flow::Stack && count > 1) needed[axis] += gap * (count - 1);
  }
  needed = glm::max(needed + vec2(padLeft + padRight, padTop + padBottom), least);
  for (int axis : {0, 1})
    if (size[axis] > 0) needed[axis] = size[axis];
  // Added even to a fixed size, and taken off again by Arrange: a height of 50 with 8 below asks
  // for 58 and ends up with 50.
  needed.y += below;
  return needed;
}

// Counts from the given area, so it is right only once Arrange has set that. Padding wider than
// the box leaves zero, not a negative length.
Rect Box::Inner() const {
  return {given.x + padLeft, given.y + padTop, glm::max(0.f, given.w - padLeft - padRight),
          glm::max(0.f, given.h - padTop - padBottom)};
}

// The area has to be stored first: Inner and ArrangeOver work from it. Children outside the flow
// are placed against the whole box, padding included.
void Box::Arrange(const Rect& area) {
  given = area;
  given.h -= below;
  for (Box& child : children)
    if (!Flows(child)) ArrangeOver(child);
  if (flow == Flow::Grid) return ArrangeCells();
  if (flow != Flow::Stack) return ArrangeLine(flow == Flow::Column);
  for (Box& child : children) {
    if (!Flows(child)) continue;
    const Rect inner = Inner();
    const vec2 needed = child.Needed();
    // In a stack, stretch is a share: 0.5 of an inner width of 200 gives 100. Without it a child
    // gets what it needs, but no more than there is.
    const vec2 taken{child.stretch.x > 0 ? inner.w * child.stretch.x : glm::min(inner.w, needed.x),
                     child.stretch.y > 0 ? inner.h * child.stretch.y : glm::min(inner.h, needed.y)};
    child.Arrange(Rect::Around(inner.Centre(), taken.x, taken.y));
  }
}

void Box::ArrangeOver(Box& child) {
  // Here the offset holds the insets from left and right: {20, 30} in a width of 300 starts at 20
  // and is 250 wide.
  if (child.place == Place::Cover) {
    return child.Arrange({given.x + child.offset.x, given.y, given.w - child.offset.x - child.offset.y, given.h});
  }
  const vec2 needed = child.Needed();
  if (child.place == Place::Offset) {
    // Offsets count upwards while a Rect's y grows downwards, hence the minus.
    return child.Arrange(Rect::Around(given.Centre() + vec2(child.offset.x, -child.offset.y), needed.x, needed.y));
  }
  const vec2 taken{child.stretch.x > 0 ? given.w - 2 * glm::abs(child.offset.x) : needed.x, needed.y};
  // Turns the offset inwards from the chosen side: the factor is 1 at side 0, -1 at side 1 and 0
  // in the middle. A child of 50 in a width of 200, at side 1 with an offset of 10, starts at 150
  // - 10 = 140 and so ends 10 before the edge.
  vec2 inwards = child.offset * (vec2(1) - 2.f * child.side);
  // In the middle that factor wipes out the offset; a shifted child gets it back, with y upwards
  // again.
  if (child.isShifted && child.side.x == 0.5f && child.stretch.x <= 0) inwards.x = child.offset.x;
  if (child.isShifted && child.side.y == 0.5f) inwards.y = -child.offset.y;
  child.Arrange({given.x + (given.w - taken.x) * child.side.x + inwards.x,
                 given.y + (given.h - taken.y) * child.side.y + inwards.y, taken.x, taken.y});
}

// Who wants more gets a share of what is left; when there is too little, all give way alike.
void Box::ArrangeLine(int axis) {
  List<Box*> line;
  // Two rounds put the children for the end behind the others and keep the order within each
  // group.
  for (bool end : {false, true})
    for (Box& child : children)
      if (child.TakesRoom() && child.atEnd == end) line.push_back(&child);
  // These still get a place, an empty one in the middle, so that whatever hangs on them is
  // arranged too.
  for (Box& child : children)
    if (Flows(child) && !child.TakesRoom()) child.Arrange(Rect::Around(Inner().Centre(), 0));
  if (line.empty()) return;

  Rect inner = Inner();
  float used = gap * (line.size() - 1), weights = 0;
  for (const Box* child : line) {
    used += child->Needed()[axis];
    weights += child->weight[axis];
  }
  const float rest = Length(inner, axis) - used, content = used - gap * (line.size() - 1);
  // Only the children shrink, not the gaps. Two of 120 with a gap of 10 in 190: rest is -60,
  // content 240, so each shrinks by 0.75 to 90, and 90 + 10 + 90 fits. An endless line keeps its
  // sizes and runs over.
  const float shrink = rest < 0 && !endless && content > 0 ? glm::max(0.f, 1 + rest / content) : 1;

  float at = Start(inner, axis);
  const bool parted = line.back()->atEnd;
  // Spare room goes to one place only: to the weights if there are any, else before the first
  // child for the end, else before the line by the share start: 60 spare at 0.5 moves it by 30.
  if (rest > 0 && weights <= 0 && !parted) at += rest * start;
  bool open = rest > 0 && weights <= 0 && parted;
  for (Box* child : line) {
    if (open && child->atEnd) {
      at += rest;
      open = false;
    }
    const vec2 needed = child->Needed();
    float length = needed[axis] * shrink;
    // With 90 to spare, weights of 1 and 2 add 30 and 60.
    if (rest > 0 && weights > 0) length += rest * child->weight[axis] / weights;
    Rect area = inner;
    Start(area, axis) = at;
    Length(area, axis) = length;
    // Across the line any positive stretch takes the full length; it is no share here, unlike in a
    // stack.
    if (child->stretch[1 - axis] <= 0) {
      const float narrow = glm::min(Length(inner, 1 - axis), needed[1 - axis]);
      Start(area, 1 - axis) += (Length(inner, 1 - axis) - narrow) * across;
      Length(area, 1 - axis) = narrow;
    }
    child->isFrame ? child->ArrangeFrame(area) : child->Arrange(area);
    at += length + gap;
  }
}

// Something too large is arranged at its full size around the area's centre, and shownAt tells how
// much smaller to show it: 400 by 200 in an area of 200 by 150 gives 0.5. It never exceeds 1; in a
// larger area the box is given all of it.
void Box::ArrangeFrame(const Rect& area) {
  const vec2 needed = Needed();
  shownAt = glm::min(1.f, glm::min(area.w / needed.x, area.h / needed.y));
  Arrange(shownAt < 1 ? Rect::Around(area.Centre(), needed.x, needed.y) : area);
}

int Box::ColumnsIn(float width) const {
  if (columns > 0) return columns;
  const float needed = CellNeeded().x;
  // The last cell has no gap behind it, so one gap is added to the width: 320 with cells of 100
  // and a gap of 10 is 330 / 110 = 3. At least one, because ArrangeCells divides by it.
  return needed > 0 ? glm::max(1, int((width + gap) / (needed + gap))) : 1;
}

// The cells of one grid are alike. They take the whole width unless their own is given.
void Box::ArrangeCells() {
  const Rect inner = Inner();
  const int perLine = ColumnsIn(inner.w);
  const float room = (inner.w - gap * (perLine - 1)) / perLine;
  const vec2 needed = CellNeeded();
  cell = {needed.x > 0 ? glm::min(needed.x, room) : room, needed.y};
  // The first child decides for all of them.
  if (!children.empty() && children.front().stretch.x > 0) cell.x = room;
  int index = 0;
  for (Box& child : children) {
    // Skipped before the index grows, so a child outside the flow leaves no empty cell. With three
    // to a line, index 4 lands in the second column of the second line.
    if (!Flows(child)) continue;
    child.Arrange(
        {inner.x + index % perLine * (cell.x + gap), inner.y + index / perLine * (cell.y + gap), cell.x, cell.y});
    ++index;
  }
}
