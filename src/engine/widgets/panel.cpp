// Panels and their clip regions; anchors to the sides of the screen; springs.
#include <cmath>

#include "engine/scene/clock.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/tween.h"

// Works out which region a panel shows, which widgets reach into it and how far content must move
// to fit; keeps anchored objects at their side of the screen; and moves objects to a target by a
// spring. The other Panel methods build on FinalClipRegion, which is in the panel's own units and
// falls back to the interface's size without clipping. Anchor::Follow runs on enabling and on each
// resize, SpringPosition::Update until the object has arrived.
glm::vec4 Panel::FinalClipRegion() const {
  if (clipping)
    return {baseClipRegion.x + clipOffset.x, baseClipRegion.y + clipOffset.y, baseClipRegion.z, baseClipRegion.w};
  return {0, 0, InterfaceSize().width, InterfaceSize().height};
}

List<glm::vec3> Panel::WorldCorners() const {
  const glm::vec4 region = FinalClipRegion();
  const glm::vec2 half(region.z / 2, region.w / 2);
  const glm::mat4 world = Object().WorldMatrix();
  List<glm::vec3> corners;
  for (const glm::vec2 side : {glm::vec2(-1, -1), {-1, 1}, {1, 1}, {1, -1}})
    corners.push_back(world * glm::vec4(glm::vec2(region) + half * side, 0, 1));
  return corners;
}

bool Panel::IsVisible(const Widget& widget) const {
  if (!clipping) return true;
  const FlatPlace panel = PlaceOf(Object()), place = PlaceOf(widget.Object());
  const glm::vec4 box = widget.LocalBounds(), region = FinalClipRegion();
  Bounds seen;
  // The corners go out of the widget's space and into the panel's. All four are needed, since a
  // turned widget can have any of them outermost.
  for (const glm::vec2 corner : {glm::vec2(box.x, box.y), {box.z, box.y}, {box.x, box.w}, {box.z, box.w}})
    seen.Include(panel.Inverse(place(corner)));
  // A widget that merely touches an edge counts as outside.
  return seen.right > region.x - region.z / 2 && seen.left < region.x + region.z / 2 &&
         seen.top > region.y - region.w / 2 && seen.bottom < region.y + region.w / 2;
}

glm::vec3 Panel::CalculateConstrainOffset(glm::vec2 low, glm::vec2 high) const {
  const glm::vec4 region = FinalClipRegion();
  const glm::vec2 softness = clipping ? clipSoftness : glm::vec2(0);
  const glm::vec2 half = glm::vec2(region.z, region.w) / 2.f - softness;
  glm::vec2 from = glm::vec2(region) - half, to = glm::vec2(region) + half;
  // Content larger than the region may overhang by the excess. In a region from -50 to 50, content
  // from 0 to 300 has 200 too many, so the limits become -250 and 250 and it moves by -50, to lie
  // from -50 to 250.
  const glm::vec2 more = glm::max(high - low - (to - from), glm::vec2(0));   // of content than region
  from -= more;
  to += more;
  return {glm::max(from - low, glm::vec2(0)) - glm::max(high - to, glm::vec2(0)), 0};
}

void Anchor::OnEnable() {
  OnScreenResized += {this, &Anchor::Follow};
  // Catches up with changes of the screen while this was disabled.
  Follow();
}
void Anchor::OnDisable() { OnScreenResized -= {this, &Anchor::Follow}; }

void Anchor::Grow(float wider) {
  if (const Weak<Widget> widget = Object().Get<Widget>()) widget->width += wider;
  if (const Weak<Panel> panel = Object().Get<Panel>()) panel->baseClipRegion.z += wider;
  if (const Weak<BoxCollider> collider = Object().Get<BoxCollider>(); collider && collider->size.x > 0)
    collider->size.x += wider;
}

float Anchor::Inwards() const {
  const float part = OffsetOf(side).x;
  // Cover on the right pushes to the left, hence the minus; what is anchored to the middle ignores
  // both.
  return part == 0 ? ScreenCover().left : part == 1 ? -ScreenCover().right : 0;
}

// Moves by what the screen has changed: what code did to the place meanwhile stays.
void Anchor::Follow() {
  // The exchange stores the new width as it reads the old one, so a second call without a change
  // moves nothing.
  const float wider = InterfaceSize().width - std::exchange(mScreenWidth, InterfaceSize().width);
  const bool isScreen = Object().Parent() && Object().Parent()->Get<UICamera>();
  const float unit = fills || !isScreen ? ScreenScale(Object()) : 1;   // a screen's own place isn't scaled
  if (fills) return Grow(wider / unit);
  const float inwards = Inwards(), further = inwards - std::exchange(mInwards, inwards);
  // From 1280 to 1480 units, an object at the right moves by 100, one at the left by -100 and one
  // in the middle not at all, each divided by the scale.
  const float by = ((OffsetOf(side).x - 0.5f) * wider + further) / unit;
  Object().position.x += by;
  // Both ends of a tween move along, or it would carry the object back to its old place.
  for (const Weak<TweenPosition>& tween : Object().GetAll<TweenPosition>()) {
    tween->from.x += by;
    tween->to.x += by;
  }
}

SpringPosition& SpringPosition::Begin(SceneObject& object, glm::vec3 target, float strength) {
  // An object has one spring: beginning again gives it a new target, while its other settings
  // stay.
  SpringPosition& spring = object.GetOrAdd<SpringPosition>();
  spring.target = target;
  spring.strength = strength;
  spring.SetEnabled(true);
  return spring;
}

void SpringPosition::Update() {
  const float seconds = ignoreTimeScale ? gClock.unscaledDelta : gClock.delta;
  glm::vec3& place = Object().position;
  // The share of the way depends on time, not on the number of frames: strength 10 covers 63% in
  // 0.1 seconds, in one step or in two.
  place = glm::mix(place, target, 1 - std::exp(-strength * seconds));
  const bool arrived = glm::distance(place, target) < 0.1f;
  if (arrived) place = target;
  if (updateScrollView)
    if (const Weak<ScrollView> scroll = Object().GetInParents<ScrollView>()) scroll->ContentChanged();
  if (!arrived) return;
  // Disabled before the notification, so a listener may begin the next movement without it being
  // stopped here.
  SetEnabled(false);
  onFinished();
}
