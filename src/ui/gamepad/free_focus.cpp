// Finds the nearest button on that side.
#include "ui/gamepad/free_focus.h"

#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/touch_count.h"

constexpr int kFocusFinger = -3;   // the keyboard's mark is -2

static bool IsControl(const SceneObject& object) {
  const Weak<EventListener> listener = object.Get<EventListener>();
  return object.Get<Button>() || object.Get<Toggle>() || object.Get<InputField>() || object.Get<PopupList>() ||
         (listener && listener->onClick.Count() > 0);
}

// Grounds that close a window when they are touched are no goal.
static bool IsWide(const BoxCollider& collider) {
  const glm::vec4 box = collider.LocalBounds();
  return box.z - box.x > InterfaceSize().width / 2 && box.w - box.y > InterfaceSize().height / 2;
}

static List<glm::vec2> Buttons() {
  List<glm::vec2> points;
  for (const Weak<BoxCollider>& collider : Scene().Top().GetBelow<BoxCollider>()) {
    if (!IsControl(collider->Object()) || IsWide(*collider)) continue;
    if (const auto point = ClickPoint(collider->Object())) points.push_back(*point);
  }
  return points;
}

static std::optional<glm::vec2> Lit() {
  const Weak<SceneObject> object = HoveredObject();
  return object && IsControl(*object) ? ClickPoint(*object) : std::nullopt;
}

bool IsLitByKeys() { return gKeyFocus && gKeyFocus == HoveredObject(); }

void MoveToNextButton(glm::vec2 direction) {
  const glm::vec2 start = Lit().value_or(glm::vec2(0));
  float best = 1e9f;
  glm::vec2 next = start;
  for (const glm::vec2 button : Buttons()) {
    const glm::vec2 way = button - start;
    const float ahead = glm::dot(way, direction), aside = glm::length(way - ahead * direction);
    const float cost = ahead + 2 * aside;
    if (ahead > 5 && cost < best) best = cost, next = button;
  }
  if (next != start) PointerMoved(kFocusFinger, next), gKeyFocus = HoveredObject();
}

static void PressAt(glm::vec2 point) { PointerDown(kFocusFinger, point), PointerUp(kFocusFinger, point); }

bool PressGround() {
  const auto ground = ObjectAt({0, 0});
  const auto collider = ground ? ground->Get<BoxCollider>() : nullptr;
  const bool leadsOn = collider && IsControl(*ground) && IsWide(*collider);
  if (leadsOn) PressAt({0, 0});
  return leadsOn;
}

bool PressLitButton() {
  const auto point = Lit();
  if (!point) return ++gTouches, false;
  PressAt(*point);
  return true;
}
