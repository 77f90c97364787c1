// Tries one place after the other, from the middle outwards.
#include "ui/common/toasts/free_place.h"

#include <cmath>
#include <optional>

#include "engine/widgets/arrangement.h"
#include "engine/widgets/controls.h"

// Gathers the bounds of what is drawn, then tests places on a grid against them. WhatIsInView
// builds the list anew for each search, so nothing is remembered between calls and the result
// holds only for the moment. Places are measured from the middle of the interface, which is why
// the limits are half its size less half the sign. StandBeside moves and scales the sign itself;
// the other two searches only return a place.
constexpr float kHalf = 56;      // of the sign's width
constexpr float kStep = 40;      // units between two places
constexpr float kGround = 150;   // wider and higher ones are what others lie on

// The box holds its low corner in x and y, its high one in z and w. All four corners are placed,
// so the bounds still enclose a box that gets turned on the way.
static Bounds PlaceOf(const PlacedThing& thing, const glm::vec4& box) {
  Bounds bounds;
  for (const glm::vec2 corner : {glm::vec2(box.x, box.y), {box.z, box.y}, {box.x, box.w}, {box.z, box.w}})
    bounds.Include(thing.place(corner));
  return bounds;
}
namespace {
struct Seen {
  Bounds place;
  bool isGround;   // one may lie on it, but not across its edge
};
}

// A sprite of 200 by 160 is ground, one of 200 by 100 isn't, unless it spans the whole interface.
// Texts and textures are never ground, whatever their size, so the sign keeps off them entirely.
static bool IsGround(const PlacedThing& thing, glm::vec2 size) {
  if (dynamic_cast<const Label*>(thing.widget) || dynamic_cast<const Texture*>(thing.widget)) return false;
  return (size.x > kGround && size.y > kGround) || size.x >= InterfaceSize().width;
}
// A widget that is neither label, texture nor sprite counts as not blank and is avoided.
static bool IsBlank(const Widget& widget) {
  if (const auto* label = dynamic_cast<const Label*>(&widget)) return label->text.empty();
  if (const auto* picture = dynamic_cast<const Texture*>(&widget)) return picture->path.empty();
  const auto* sprite = dynamic_cast<const Sprite*>(&widget);
  return sprite && (sprite->spriteName.empty() || sprite->spriteName == "none");
}

// A thing without a widget must have a collider.
static glm::vec4 BoxOf(const PlacedThing& thing) {
  if (const auto* label = dynamic_cast<const Label*>(thing.widget)) return label->PrintedBounds();
  return thing.widget ? thing.widget->LocalBounds() : thing.collider->LocalBounds();
}
static List<Seen> WhatIsInView(const SceneObject& sign) {
  List<Seen> seen;
  for (const PlacedPanel& panel : Arrange())
    for (const PlacedThing& thing : panel.things) {
      // The sign lies below its parent too; without this it would flee from its own place.
      if (thing.object->IsBelow(*sign.Parent())) continue;
      const Bounds place = PlaceOf(thing, BoxOf(thing));
      const glm::vec2 size = place.Size();
      // What came earlier in the list is taken as covered, so this relies on Arrange going from
      // back to front. A bare collider of that size clears the list as well, and the cover itself
      // isn't added.
      if (size.x >= InterfaceSize().width && size.y >= InterfaceSize().height)
        seen.clear();   // a dialog's dark ground
      else if (thing.widget && !IsBlank(*thing.widget) && panel.Shows(place.Centre()))
        seen.push_back({place, IsGround(thing, size)});
    }
  return seen;
}

static bool IsFree(glm::vec2 place, glm::vec2 half, const List<Seen>& seen) {
  const glm::vec2 low = place - half, high = place + half;
  return std::none_of(seen.begin(), seen.end(), [&](const Seen& one) {
    const Bounds& area = one.place;
    // A sign from -56 to 56 may lie on a ground from -100 to 100, but not on one from 0 to 200,
    // whose edge it would cross. Merely sharing an edge isn't touching.
    const bool isOn = area.left <= low.x && high.x <= area.right && area.bottom <= low.y && high.y <= area.top;
    const bool touches = area.left < high.x && low.x < area.right && area.bottom < high.y && low.y < area.top;
    return touches && !(one.isGround && isOn);
  });
}

static std::optional<glm::vec2> FreePlace(glm::vec2 wanted, glm::vec2 half, const List<Seen>& seen) {
  const glm::vec2 edge = glm::vec2(InterfaceSize().width, InterfaceSize().height) / 2.f - half;
  // Shifts the grid so that the wanted place is one of its points. With a width of 1280 and a half
  // of 56 the edge is 584; for a wanted 0 the columns start at -560, and the fifteenth is 0.
  const glm::vec2 first = wanted - glm::floor((edge + wanted) / kStep) * kStep;
  std::optional<glm::vec2> best;
  for (float x = first.x; x <= edge.x; x += kStep)
    for (float y = first.y; y <= edge.y; y += kStep) {
      // The distance is compared first, which spares the walk through the list for places that
      // couldn't win. Of two equally near ones the first found stays: the one further left, then
      // the lower.
      const bool isNearer = !best || glm::distance({x, y}, wanted) < glm::distance(*best, wanted);
      if (isNearer && IsFree({x, y}, half, seen)) best = {x, y};
    }
  return best;
}

void StandBeside(SceneObject& sign) {
  const List<Seen> seen = WhatIsInView(sign);
  // If even the small sign finds no room, it keeps the position and scale it had.
  for (const float scale : {1.f, 0.4f}) {
    const auto place = FreePlace({0, 0}, glm::vec2(kHalf * scale), seen);
    if (!place) continue;
    sign.position = {*place, sign.position.z};
    sign.scale = glm::vec3(scale);
    return;
  }
}
glm::vec2 FreePlaceNear(glm::vec2 wanted, const SceneObject& sign, glm::vec2 halfOfIt) {
  return FreePlace(wanted, halfOfIt, WhatIsInView(sign)).value_or(wanted);
}
glm::vec2 FreePlaceInRow(glm::vec2 wanted, const SceneObject& sign, glm::vec2 halfOfIt) {
  constexpr float kSmallStep = 4;
  List<Seen> seen = WhatIsInView(sign);
  std::erase_if(seen, [](const Seen& one) { return one.isGround; });
  const float edge = InterfaceSize().width / 2 - halfOfIt.x;
  // Goes outwards with the left side first: from 100 it tries 96, then 104. Twice the edge is
  // enough to get from one side of the interface to the other.
  for (float aside = 0; aside < 2 * edge; aside += kSmallStep)
    for (const float x : {wanted.x - aside, wanted.x + aside})
      if (std::abs(x) <= edge && IsFree({x, wanted.y}, halfOfIt, seen)) return {x, wanted.y};
  return wanted;
}
