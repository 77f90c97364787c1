// Waits a moment after each click, for it may become a double click.
#include "ui/hud/SmallMapZoom.h"

#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "ui/framework/lookup.h"

// Tells single clicks on the minimap from double ones, and switches the map between its two sizes.
// A click only notes what it would mean; Update carries it out after the waiting time, unless a
// double click has cleared it. On the large map it goes to mCallback, on the small one to
// DoOnZoomClick, where a listener or the tutorial may take it instead of the zoom. ZoomIn stores
// what ZoomOut puts back, so the two must alternate, which bZoom ensures.
constexpr float kDoubleClick = 0.2f, kLarge = 2.5f, kLargeBox = 250;   // seconds, times its size, units
const ComponentWord kWord{"SmallMapZoom", [](SceneObject& object, const TemplateSettings& settings) {
                            SmallMapZoom& zoom = object.Add<SmallMapZoom>();
                            zoom.TargetA = settings.Node("map");
                            zoom.TargetB = settings.Node("large");
                          }};

void SmallMapZoom::Start() { sSmallMapZoom = this; }

void SmallMapZoom::SetMapBGEventListener(SceneObject& background) {
  EventListener& listener = EventListener::Get(background);
  listener.onClick += {this, &SmallMapZoom::OnZoomClick};
  listener.onDoubleClick += {this, &SmallMapZoom::OnZoomDoubleClick};
}

void SmallMapZoom::OnZoomClick() {
  mLastClickTime = gClock.seconds;
  mPending = bZoom ? Pending::MapClick : Pending::Zoom;
  // Kept from now, because by the time Update acts the last hit point may be another.
  mOnClickPos = LastHitPoint();
}

void SmallMapZoom::OnZoomDoubleClick() {
  mPending = Pending::Nothing;
  if (bZoom) mDoubleCallback(LastHitPoint());
}

void SmallMapZoom::Update() {
  if (mPending == Pending::Nothing || gClock.seconds - mLastClickTime <= kDoubleClick) return;
  // Cleared as it is read, so that one click is carried out once and not again in the next frame.
  if (std::exchange(mPending, Pending::Nothing) == Pending::MapClick)
    mCallback(mOnClickPos);
  else
    DoOnZoomClick(true);
}

Weak<SceneObject> SmallMapZoom::MapNode() const { return GetUIGameObject(Object(), "SmallMapNode"); }
static Weak<BoxCollider> BoxAround(const Weak<SceneObject>& node) {
  return node && node->Parent() ? node->Parent()->Get<BoxCollider>() : nullptr;
}

void SmallMapZoom::DoOnZoomClick(bool Notify) {
  if (mSmallMapClick.Count() && IsWatchedFromAbove && IsWatchedFromAbove()) return mSmallMapClick(LastHitPoint());
  if (onDeleteGuideStep && onDeleteGuideStep()) return;
  bZoom ? ZoomOut() : ZoomIn();
  bZoom = !bZoom;
  // Comes after the flip, so listeners hear the new state: true for large.
  if (Notify) mClickCallback(bZoom);
}

void SmallMapZoom::ZoomIn() {
  mHome = TargetA->position;
  TargetA->SetWorldPosition(TargetB->WorldPosition());
  TargetA->scale = glm::vec3(kLarge);
  const Weak<SceneObject> node = MapNode();
  if (!node) return;
  mNodeHome = std::exchange(node->position, glm::vec3(0));
  mNodeScale = std::exchange(node->scale, glm::vec3(1));
  if (const auto box = BoxAround(node)) {
    mBoxCenter = std::exchange(box->center, glm::vec3(0));
    mBoxSize = std::exchange(box->size, glm::vec3(kLargeBox));
  }
}

void SmallMapZoom::ZoomOut() {
  TargetA->position = mHome;
  TargetA->scale = glm::vec3(1);
  const Weak<SceneObject> node = MapNode();
  if (!node) return;
  node->position = mNodeHome;
  node->scale = mNodeScale;
  if (const auto box = BoxAround(node)) {
    box->center = mBoxCenter;
    box->size = mBoxSize;
  }
}
