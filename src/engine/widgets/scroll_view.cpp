// Scrolling: dragged by a finger, moved by the wheel, carried on by momentum, pulled back by springs.
#include "engine/widgets/scroll_view.h"

#include <cmath>

#include "engine/scene/clock.h"
#include "engine/widgets/arrangement.h"

// Slides content under a fixed region by moving the panel's object and its clip offset in opposite
// directions, which needs a Panel on the same object. Drags, wheel, bars, springs and momentum all
// end in MoveRelative, which also updates the bars and tells the panel's listeners. The pointer
// calls Hold, then Drag, then Release; meanwhile LateUpdate turns the distance of each frame into
// momentum, and afterwards it plays the spring or the momentum. Excess measures how far the
// content is out of place, and RestrictWithinBounds jumps or springs back by that much.
Panel& ScrollView::GetPanel() const { return *Object().Get<Panel>(); }

bool ScrollView::CanMoveHorizontally() const {
  return movement == Movement::Horizontal || movement == Movement::Unrestricted ||
         (movement == Movement::Custom && customMovement.x != 0);
}
bool ScrollView::CanMoveVertically() const {
  return movement == Movement::Vertical || movement == Movement::Unrestricted ||
         (movement == Movement::Custom && customMovement.y != 0);
}

glm::vec2 ScrollView::Allowed(glm::vec2 by) const {
  // Here the factors alone decide: 0 locks an axis, 0.5 lets it follow at half the distance.
  if (movement == Movement::Custom) return by * customMovement;
  return {CanMoveHorizontally() ? by.x : 0, CanMoveVertically() ? by.y : 0};
}

Bounds ScrollView::ContentBounds() const {
  Bounds bounds;
  for (auto& child : Object().Children()) {
    // Hidden children don't count, so the ends of the scroll follow what is active now.
    if (!child->IsActive()) continue;
    const Bounds part = BoundsOf(*child, Object());
    if (!part.isEmpty) {
      bounds.Include({part.left, part.bottom});
      bounds.Include({part.right, part.top});
    }
  }
  return bounds;
}

void ScrollView::MoveRelative(glm::vec3 by) {
  if (by.x == 0 && by.y == 0) return;
  Panel& panel = GetPanel();
  Object().position += by;
  panel.clipOffset -= glm::vec2(by);
  ShowInBars();
  panel.onClipMove();
}

// Content that is smaller than the region rests at the side of its pivot.
glm::vec2 ScrollView::Excess(const Bounds& content) const {
  if (content.isEmpty) return {0, 0};
  const Panel& panel = GetPanel();
  const glm::vec4 region = panel.FinalClipRegion();
  const glm::vec2 low(content.left, content.bottom), high(content.right, content.top), side = OffsetOf(contentPivot);
  // The soft edge is taken off on both sides: a region 200 wide with a softness of 10 leaves a
  // half of 90.
  const glm::vec2 half = glm::vec2(region.z, region.w) / 2.f - panel.clipSoftness;
  glm::vec2 excess = panel.CalculateConstrainOffset(low, high);
  // An axis with room to spare is aligned instead of constrained. With the region's middle at 0, a
  // half of 50 and content 60 wide, 40 are free: side 0 brings its low edge to -50, side 1 to -10.
  for (int axis = 0; axis < 2; ++axis)
    if (high[axis] - low[axis] <= half[axis] * 2)
      excess[axis] = region[axis] - half[axis] + (half[axis] * 2 - (high - low)[axis]) * side[axis] - low[axis];
  return Allowed(excess);
}

bool ScrollView::RestrictWithinBounds(bool instant) {
  const glm::vec2 excess = Excess(ContentBounds());
  // Less than a tenth of a unit counts as in place, so that rounding doesn't set off another
  // correction.
  if (glm::length(excess) < 0.1f) return false;
  if (instant || dragEffect != DragEffect::MomentumAndSpring) {
    StopMoving();
    MoveRelative({excess, 0});
  } else
    SpringTo(Object().position + glm::vec3(excess, 0));
  return true;
}

void ScrollView::ResetPosition() {
  MoveRelative(glm::vec3(GetPanel().clipOffset, 0));   // long lists have their first cells only there
  SetDragAmount(0, 0);
}

void ScrollView::SetDragAmount(float x, float y) {
  StopMoving();
  const Bounds content = ContentBounds();
  if (content.isEmpty) return;
  const Panel& panel = GetPanel();
  const glm::vec4 region = panel.FinalClipRegion();
  // y counts from the top but coordinates rise, hence 1 - y. Content 300 high in a region of 100
  // around 0 has 200 free: y = 0 puts its low edge at -250 and its top at 50, the region's top.
  const glm::vec2 half = glm::vec2(region.z, region.w) / 2.f - panel.clipSoftness, part(x, 1 - y);
  const glm::vec2 low(content.left, content.bottom), size = content.Size(), free = size - half * 2.f;
  MoveRelative({Allowed(glm::vec2(region) - half - free * part - low), 0});
  RestrictWithinBounds(true);
}

void ScrollView::SpringTo(glm::vec3 position, float strength) {
  mTarget = position;
  mStrength = strength;
  mMomentum = {0, 0};
  mIsSpringing = true;
}

void ScrollView::StopMoving() {
  mMomentum = {0, 0};
  mIsSpringing = false;
}

void ScrollView::ContentChanged() {
  if (restrictWithinPanel && !mIsHeld) RestrictWithinBounds(true);
}

void ScrollView::Hold() {
  StopMoving();
  mIsHeld = true;
}

// Beyond its ends the content follows at half the speed.
void ScrollView::Drag(glm::vec2 by) {
  const Bounds content = ContentBounds();
  const Panel& panel = GetPanel();
  const glm::vec4 region = panel.FinalClipRegion();
  // Returning before mIsDragged is set makes Release treat this as a touch without a drag.
  const bool fits = content.Size().x <= region.z && content.Size().y <= region.w;
  if (disableDragIfFits && fits) return;
  mIsDragged = true;
  const Weak<SceneObject> parent = Object().Parent();
  const FlatPlace around = parent ? PlaceOf(*parent) : FlatPlace();
  // Adding the parent's own move before the inverse cancels its shift, so only scale and turn act
  // on the distance: under a parent scaled by 2, 10 become 5.
  glm::vec2 way = Allowed(around.Inverse(around.move + by));
  const glm::vec2 excess = restrictWithinPanel ? Excess(content) : glm::vec2(0);
  // A way against the excess leads farther out and is halved; the way back keeps its full speed.
  for (int axis = 0; axis < 2; ++axis)
    if (excess[axis] * way[axis] < 0) way[axis] /= 2;
  MoveRelative({way, 0});
  mDragged += way;
}

void ScrollView::TellPull() {
  const Bounds content = ContentBounds();
  const glm::vec4 region = GetPanel().FinalClipRegion();
  if (content.isEmpty || !CanMoveVertically()) return;
  // Both are gaps inside the region, positive once the content's end has come in: with the
  // region's top at 200 and the content's at 150, `top` is 50.
  const float top = region.y + region.w / 2 - content.top, bottom = content.bottom - (region.y - region.w / 2);
  if (top > pullThreshold)
    onPulledPastTop();
  else if (bottom > pullThreshold && content.Size().y > region.w)
    onPulledPastBottom();
}

void ScrollView::Release() {
  mIsHeld = false;
  if (!std::exchange(mIsDragged, false)) {
    if (restrictWithinPanel) RestrictWithinBounds(false);   // a finger had stopped it on its way back
    return;
  }
  if (dragEffect == DragEffect::None) mMomentum = {0, 0};
  // Has to come before the content is put back, since a jump would close the gap that is measured
  // here.
  TellPull();
  if (restrictWithinPanel && RestrictWithinBounds(false)) mMomentum = {0, 0};
  onDragFinished();
}

void ScrollView::Scroll(float steps) {
  const glm::vec2 way = CanMoveVertically() ? glm::vec2(0, -steps) : glm::vec2(steps, 0);
  StopMoving();
  MoveRelative({Allowed(way * scrollWheelFactor), 0});
  if (restrictWithinPanel) RestrictWithinBounds(true);
}

void ScrollView::Start() {
  for (const Weak<ScrollBar>& bar : {horizontalScrollBar, verticalScrollBar})
    if (bar) bar->onChange += {this, &ScrollView::FollowBars};
  ShowInBars();
}

void ScrollView::FollowBars() {
  // While ShowInBars writes to the bars their changes are ignored; SetDragAmount would stop the
  // momentum or spring that is moving the content.
  if (mSetsBars) return;
  SetDragAmount(horizontalScrollBar ? horizontalScrollBar->Value() : 0,
                verticalScrollBar ? verticalScrollBar->Value() : 0);
}

void ScrollView::ShowInBars() {
  if (!horizontalScrollBar && !verticalScrollBar) return;
  const Bounds content = ContentBounds();
  const glm::vec4 region = GetPanel().FinalClipRegion();
  const auto show = [](ScrollBar& bar, float before, float seen, float whole) {
    // With 100 seen of 400 the bar takes a quarter; 150 hidden before the region give 150 / 300 =
    // 0.5. Content that fits gets 0, which also avoids dividing by zero.
    bar.barSize = whole > 0 ? std::min(seen / whole, 1.f) : 1;
    bar.Set(whole > seen ? before / (whole - seen) : 0);
    bar.Show();
  };
  mSetsBars = true;
  if (horizontalScrollBar)
    show(*horizontalScrollBar, region.x - region.z / 2 - content.left, region.z, content.Size().x);
  if (verticalScrollBar) show(*verticalScrollBar, content.top - region.y - region.w / 2, region.w, content.Size().y);
  mSetsBars = false;
}

// The swing is measured over whole frames: a finger that rests loses it, one that moves and lifts at once has none.
void ScrollView::LateUpdate() {
  const glm::vec2 dragged = std::exchange(mDragged, {0, 0});
  // Each held frame keeps 40% of the old speed and adds 60% of the new: a steady 500 units a
  // second gives 300, then 420.
  if (mIsHeld)
    mMomentum = glm::mix(mMomentum, dragged / std::max(gClock.unscaledDelta, 0.001f), 0.6f);
  else if (mIsSpringing)
    Spring();
  else if (mMomentum != glm::vec2(0))
    RunOn();
}

void ScrollView::Spring() {
  // The exponential makes the way independent of the frame rate: at strength 13 and 60 frames a
  // second about a fifth of what is left goes in each frame.
  const float part = 1 - std::exp(-mStrength * gClock.unscaledDelta);
  const glm::vec3 left = mTarget - Object().position;
  const bool arrived = glm::length(left) < 0.5f;
  if (arrived) mIsSpringing = false;
  MoveRelative(arrived ? left : left * part);
}

void ScrollView::RunOn() {
  constexpr float kBrake = 3.5f, kStands = 15;   // of its speed, each second; units a second that nobody sees
  const float seconds = gClock.unscaledDelta;
  MoveRelative({mMomentum * seconds, 0});
  mMomentum *= std::exp(-kBrake * seconds);
  // Out of bounds, the jump or the spring has already cleared the momentum.
  if (restrictWithinPanel && RestrictWithinBounds(false)) return;
  if (glm::length(mMomentum) <= kStands) mMomentum = {0, 0};
}
