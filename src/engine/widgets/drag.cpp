// Objects that follow the finger.
#include "engine/widgets/drag.h"

#include <cmath>

#include "engine/scene/clock.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/tween.h"

// A way on screen, as seen from the object above.
static glm::vec2 WayFor(const SceneObject& object, glm::vec2 by) {
  const Weak<SceneObject> parent = object.Parent();
  const FlatPlace around = parent ? PlaceOf(*parent) : FlatPlace();
  // Adding the parent's move before the inverse cancels it again, so that only its scale counts:
  // 10 on screen below a parent of scale 2 is a way of 5.
  return around.Inverse(around.move + by);
}

void DragObject::HearDrag(glm::vec2 by) {
  SceneObject& moved = target ? *target : Object();
  moved.position += glm::vec3(WayFor(moved, by) * scale, 0);
  const Weak<Panel> panel = moved.GetInParents<Panel>();
  if (!restrictWithinPanel || !panel) return;
  const Bounds seen = BoundsOf(moved, panel->Object());
  const glm::vec3 back = panel->CalculateConstrainOffset({seen.left, seen.bottom}, {seen.right, seen.top});
  moved.position += back;
}

static Weak<DragDropRoot>& RootInUse() {
  static Weak<DragDropRoot> root;
  return root;
}
Weak<SceneObject> DragDropRoot::Current() { return RootInUse() ? &RootInUse()->Object() : nullptr; }
void DragDropRoot::OnEnable() { RootInUse() = this; }

bool DragDropItem::KeepsDrag(glm::vec2 way) const {
  if (!interactable) return false;
  switch (restriction) {
    // Strictly more, so a drag of equal parts, such as (3, 3), takes up neither a horizontal nor a
    // vertical item.
    case Restriction::Horizontal: return std::abs(way.x) > std::abs(way.y);
    case Restriction::Vertical: return std::abs(way.y) > std::abs(way.x);
    case Restriction::PressAndHold: return gClock.seconds - mPressedAt >= pressAndHoldDelay;
    default: return true;
  }
}

void DragDropItem::HearPress(bool pressed) {
  if (pressed) mPressedAt = gClock.seconds;
}

void DragDropItem::HearDragStart() { mMayStart = true; }

// The first movement tells the direction, and with it whether the item or the list round it moves.
void DragDropItem::HearDrag(glm::vec2 by) {
  // The exchange lets just the first movement after HearDragStart decide here; later ones can
  // still take the item up by leaving the list.
  if (std::exchange(mMayStart, false) && KeepsDrag(by)) {
    StartDragging();
  } else if (!mIsDragged && HasLeftList()) {
    // The finger is away from the item by now. OnDragDropStart adds this distance, which already
    // holds the present movement, so the return skips OnDragDropMove.
    mCatchUp = LastHitPoint() - PlaceOnScreen(Object());
    return StartDragging();
  }
  if (mIsDragged) OnDragDropMove(by);
}

bool DragDropItem::HasLeftList() const {   // across the way in which it moves
  const bool isVertical = restriction == Restriction::Vertical, isLevel = restriction == Restriction::Horizontal;
  const Weak<ScrollView> list = isVertical || isLevel ? Object().GetInParents<ScrollView>() : nullptr;
  if (!list) return false;
  const glm::vec4 view = list->GetPanel().FinalClipRegion();
  // The region holds a centre and a size, so the distance from the centre is held against half the
  // size: a view 400 high is left beyond 200.
  const glm::vec2 off = glm::abs(PointIn(list->Object(), LastHitPoint()) - glm::vec2(view));
  return isVertical ? off.y > view.w / 2 : off.x > view.z / 2;
}

void DragDropItem::StartDragging() {
  if (!interactable || mIsDragged) return;
  if (cloneOnDrag) return DragCopy();
  mIsDragged = true;
  OnDragDropStart();
}

// The finger holds the copy from now on.
void DragDropItem::DragCopy() {
  const Weak<SceneObject> parent = Object().Parent();
  SceneObject& copy = parent->Adopt(Object().Copy());
  DragDropItem& item = *copy.Get<DragDropItem>();
  item.mIsCopy = item.mIsDragged = true;
  // This item's own OnDragDropStart doesn't run when a copy goes, so the distance would otherwise
  // stay and shift a later drag.
  mCatchUp = glm::vec2(0);
  Prepare(item);
  PassTouchOn(Object(), copy);
  // The touch now belongs to the copy, so the hearers here are told that press and hover are over,
  // or they would stay pressed.
  for (const Weak<Touchable>& hearer : Object().GetAll<Touchable>()) {
    hearer->HearPress(false);
    hearer->HearHover(false);
  }
  item.OnDragDropStart();
}

void DragDropItem::ReactToTouches(bool reacts) {
  if (const Weak<BoxCollider> collider = Object().Get<BoxCollider>()) collider->SetEnabled(reacts);
}

static void LayOutAgain(const Weak<SceneObject>& list, bool grids) {
  if (!list) return;
  if (const Weak<Table> table = list->Get<Table>()) table->Reposition();
  if (const Weak<Grid> grid = list->Get<Grid>(); grid && grids) grid->Reposition();
}

void DragDropItem::OnDragDropStart() {
  ReactToTouches(false);   // so that the finger reaches what lies below
  // Home and place are noted before SetParent, which changes both; Return needs them.
  mHome = Object().Parent();
  mPlace = Object().SiblingIndex();
  // A running tween or spring would go on setting the position against the finger.
  for (const Weak<TweenPosition>& tween : Object().GetAll<TweenPosition>()) tween->SetEnabled(false);
  for (const Weak<SpringPosition>& spring : Object().GetAll<SpringPosition>()) spring->SetEnabled(false);
  if (const Weak<SceneObject> root = DragDropRoot::Current()) {
    const glm::vec3 place = Object().WorldPosition();
    Object().SetParent(root);
    Object().SetWorldPosition(place);
    Object().position.z = 0;
  }
  // Comes after the change of parent, as WayFor reckons in the scale of the parent at this moment.
  Object().position += glm::vec3(WayFor(Object(), std::exchange(mCatchUp, glm::vec2(0))), 0);
  LayOutAgain(mHome, closesGap && !mIsCopy);
}

void DragDropItem::OnDragDropMove(glm::vec2 by) { Object().position += glm::vec3(WayFor(Object(), by), 0); }

void DragDropItem::HearDragEnd() {
  if (!std::exchange(mIsDragged, false)) return;
  // A listener or an override may destroy the item, so the last step asks the weak link first.
  const Weak<DragDropItem> self = this;
  onDropped(Object());
  OnDragDropRelease(ObjectAt(LastHitPoint()));
  if (self) OnDragDropEnd();
}

void DragDropItem::OnDragDropRelease(Weak<SceneObject> surface) {
  if (!mIsCopy) Return(surface);
}

void DragDropItem::Return(Weak<SceneObject> surface) {
  const Weak<DragDropContainer> container = surface ? surface->GetInParents<DragDropContainer>() : nullptr;
  Weak<SceneObject> home = mHome;
  if (container) home = container->reparentTarget ? container->reparentTarget : &container->Object();
  // Stands before the check of the home, so that an item whose home is gone can still be touched.
  ReactToTouches(true);
  if (!home) return;
  const glm::vec3 place = Object().WorldPosition();
  Object().SetParent(home);
  Object().SetWorldPosition(place);
  // The noted place counts only in the old home; in a new one the item stays where SetParent puts
  // it among the children.
  if (home == mHome) Object().SetSiblingIndex(mPlace);
  LayOutAgain(home, true);
  if (home != mHome) LayOutAgain(mHome, true);
}

void DragDropItem::OnDragDropEnd() {
  // A copy skips Return, so it ends here wherever it was let go.
  if (mIsCopy) Destroy(Weak(&Object()));
}
