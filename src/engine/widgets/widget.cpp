// Rectangles and colours of widgets.
#include "engine/widgets/widget.h"

#include "engine/widgets/arrangement.h"
#include "engine/widgets/tween.h"

// Relies on the order of Pivot, three to a row from the top left: Right is 5, so column 2 and row
// 1 give {1, 0.5}.
glm::vec2 OffsetOf(Pivot pivot) {
  const int place = static_cast<int>(pivot);
  return {place % 3 / 2.f, 1 - place / 3 / 2.f};
}

Colour4 operator*(const Colour4& a, const Colour4& b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

Colour4 Mix(const Colour4& from, const Colour4& to, float part) {
  const auto mix = [part](float a, float b) { return a + (b - a) * part; };
  return {mix(from.r, to.r), mix(from.g, to.g), mix(from.b, to.b), mix(from.a, to.a)};
}

// Red ends in the highest byte. Parts are clamped because an overshooting curve can push a colour
// past its range, which would spill into the neighbouring bytes. Adding 0.5 rounds: 0.5 becomes
// 128.
std::uint32_t Packed(const Colour4& colour) {
  std::uint32_t packed = 0;
  for (const float part : {colour.r, colour.g, colour.b, colour.a})
    packed = packed << 8 | std::uint32_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f);
  return packed;
}

void Bounds::Include(glm::vec2 point) {
  // The first point replaces the zeros; otherwise every box would reach to the origin.
  if (isEmpty) {
    left = right = point.x;
    bottom = top = point.y;
  }
  isEmpty = false;
  left = std::min(left, point.x);
  right = std::max(right, point.x);
  bottom = std::min(bottom, point.y);
  top = std::max(top, point.y);
}

// With 100 by 40 and TopLeft the offset is {0, 1}, so the box runs from 0 to 100 and from -40 to
// 0.
glm::vec4 Widget::LocalBounds() const {
  const glm::vec2 offset = OffsetOf(pivot);
  return {-offset.x * width, -offset.y * height, (1 - offset.x) * width, (1 - offset.y) * height};
}

void Widget::AddLook(Fingerprint& look) const {
  look.Add(width, height, depth, pivot, color.r, color.g, color.b, color.a);
}

bool Widget::IsVisible() const {
  if (!IsRunning()) return false;
  const Weak<Panel> panel = Object().GetInParents<Panel>();
  return !panel || panel->IsVisible(*this);
}

// While a TweenScale is enabled its end scale is used, so that what opens from a small size is
// measured as it will stand.
static glm::vec3 LastScale(const SceneObject& object) {   // what pops up has its room before
  const Weak<TweenScale> tween = object.scale == glm::vec3(1) ? nullptr : object.Get<TweenScale>();
  return tween && tween->IsEnabled() ? tween->to : object.scale;
}
static void Include(Bounds& bounds, const SceneObject& object, const FlatPlace& place, bool inactiveToo) {
  for (auto& component : object.Components())
    if (auto* widget = dynamic_cast<Widget*>(component.get());
        widget && widget->takesRoom && (inactiveToo || widget->IsEnabled())) {
      // Fit may change width and height, so it comes before the box is taken.
      widget->Fit();
      const glm::vec4 box = widget->LocalBounds();
      for (const glm::vec2 corner : {glm::vec2(box.x, box.y), {box.z, box.y}, {box.x, box.w}, {box.z, box.w}})
        bounds.Include(place(corner));
    }
  for (auto& child : object.Children())
    if (inactiveToo || child->IsActive()) Include(bounds, *child, place.Below(*child, LastScale(*child)), inactiveToo);
}

// Builds the place from `seenFrom` downwards, leaving out that object's own place. If it isn't
// among the parents, the topmost object takes its role.
static FlatPlace PlaceSeenFrom(const SceneObject& object, const SceneObject& seenFrom) {
  if (&object == &seenFrom || !object.Parent()) return {};
  return PlaceSeenFrom(*object.Parent(), seenFrom).Below(object);
}

// Stays empty when no widget counts, so callers should look at isEmpty before they use the sides.
Bounds BoundsOf(const SceneObject& object, const SceneObject& seenFrom, bool inactiveToo) {
  Bounds bounds;
  Include(bounds, object, PlaceSeenFrom(object, seenFrom), inactiveToo);
  return bounds;
}
