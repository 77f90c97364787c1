// Colliders, and the listener through which screens hear of touches.
#include "engine/widgets/events.h"

#include "engine/scene/clock.h"
#include "engine/widgets/rest.h"
#include "engine/widgets/widget.h"

// Finds the box that a touch can hit, from the collider's own size or, at size 0, from the widget
// beside it, and hands clicks to their listeners no faster than the rest allows. The box is
// enlarged round its middle: at 1.5, 0 to 100 becomes -25 to 125.
glm::vec4 BoxCollider::LocalBounds() const {
  glm::vec4 box(center.x - size.x / 2, center.y - size.y / 2, center.x + size.x / 2, center.y + size.y / 2);
  if (size == glm::vec3(0))
    if (const Weak<Widget> widget = Object().Get<Widget>()) box = widget->LocalBounds();
  const glm::vec2 middle((box.x + box.z) / 2, (box.y + box.w) / 2);
  const glm::vec2 half = glm::vec2(box.z - box.x, box.w - box.y) / 2.f * enlarged;
  return {middle - half, middle + half};
}

EventListener& EventListener::Get(SceneObject& object) { return object.GetOrAdd<EventListener>(); }

bool EventListener::IsReady() const { return gClock.seconds - mClickTime > kRest; }

void EventListener::Click() {
  if (!onClick.Count() || !IsReady()) return;
  // Noted before the hooks run, so that a click which they swallow starts the rest too; one
  // without a subscriber doesn't.
  mClickTime = gClock.seconds;
  onGuidClickCallback(*this);
  if (onGuidArenaClickCallback && onGuidArenaClickCallback(*this)) return;
  if (onOnDepotMainClickCallback) onOnDepotMainClickCallback(*this);
  onClick(Object());
}

void EventListener::HearKey(int key) {
  onKey(Object(), key);
  if (key == '\r') onSubmit(Object());
}
