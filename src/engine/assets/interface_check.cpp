// Compares the rectangles of widgets and colliders as they lie on screen.
#include "engine/assets/interface_check.h"

#include <cmath>

#include "engine/widgets/arrangement.h"
#include "engine/widgets/label.h"

namespace {
// Measures widgets and colliders where Arrange places them and returns a line of text for each
// fault. CheckLayout runs a Check, which looks at single things first, gathers what can be tapped,
// and then compares those areas in pairs. CheckReach asks whether something covers what can be
// pressed, and CheckCuts whether texts still overflow at their smallest size. They rely on Arrange
// listing things from back to front.
constexpr float kSlack = 1.5f;   // units that nobody sees
// A text in size 20 is tried at 16; one in 18 at 14, as the result is cut to a whole number.
constexpr float kLeastLetters = 0.8f;
constexpr float kSmallestLetters = 11;   // pixels at 720 lines

// Points into the panels that Run holds, so it is of no use once Run has returned.
struct Area {
  const PlacedThing* thing;
  Bounds bounds;
};

std::string PathOf(const SceneObject& object, const SceneObject& root) {
  if (&object == &root || !object.Parent()) return object.name;
  return PathOf(*object.Parent(), root) + "/" + object.name;
}

// Places all four corners, not two, so that the bounds also enclose a box that is turned.
Bounds Corners(const FlatPlace& place, const glm::vec4& box) {
  Bounds bounds;
  for (const glm::vec2 corner : {glm::vec2(box.x, box.y), {box.z, box.y}, {box.x, box.w}, {box.z, box.w}})
    bounds.Include(place(corner));
  return bounds;
}

// Areas must share more than the slack in both directions: if one ends at 100, a neighbour that
// begins at 99 passes, one at 98 doesn't.
bool Overlap(const Bounds& a, const Bounds& b) {
  return a.left + kSlack < b.right && b.left + kSlack < a.right && a.bottom + kSlack < b.top &&
         b.bottom + kSlack < a.top;
}

Bounds AreaOf(const PlacedThing& thing) { return Corners(thing.place, WithoutRoomForFingers(*thing.collider)); }
// Compares sizes alone, not where the area lies.
bool CoversScreen(const Bounds& area) {   // and takes the touches beside what lies on it
  return area.Size().x >= InterfaceSize().width && area.Size().y >= InterfaceSize().height;
}

class Check {
 public:
  explicit Check(const SceneObject& root) : mRoot(root) {}

  List<std::string> Run() {
    const List<PlacedPanel> panels = Arrange();
    for (const PlacedPanel& panel : panels)
      for (const PlacedThing& thing : panel.things)
        if (thing.object->IsBelow(mRoot)) Look(panel, thing);
    for (const Weak<BoxCollider>& area : mRoot.GetBelow<BoxCollider>(true)) CheckRoom(*area);
    // Takes each pair once, with the earlier and therefore lower one first.
    for (std::size_t i = 0; i < mTappable.size(); ++i)
      for (std::size_t j = 0; j < i; ++j) Compare(mTappable[j], mTappable[i]);
    return std::move(mFaults);
  }

 private:
  void Say(const SceneObject& object, const std::string& fault) {
    mFaults.push_back(Format("{0}: {1}", PathOf(object, mRoot), fault));
  }

  void Look(const PlacedPanel& panel, const PlacedThing& thing) {
    if (const auto* label = dynamic_cast<const Label*>(thing.widget)) CheckText(*label);
    // A clipping panel may hold things beyond its visible part, so their place and overlaps aren't
    // judged; their texts are.
    if (!panel.clipping) CheckScreen(thing);
    if (!thing.collider || panel.clipping) return;
    const Bounds bounds = AreaOf(thing);
    // An area as large as the screen would overlap every button on it, so it stays out of the
    // comparison.
    if (!CoversScreen(bounds)) mTappable.push_back({&thing, bounds});
  }

  // Also of what is hidden yet: a card that has no room left for its button looks whole.
  void CheckRoom(const BoxCollider& area) {
    const glm::vec4 box = WithoutRoomForFingers(area);
    const float width = box.z - box.x, height = box.w - box.y;
    if (std::min(width, height) < 1) Say(area.Object(), Format("no finger can touch {0:0} x {1:0}", width, height));
  }

  // Letters may shrink a little to fit; texts that would need more are too long.
  void CheckText(const Label& label) {
    // Depends on the order of the values in Overflow: ResizeFreely and those after it are let
    // through.
    if (label.text.empty() || label.overflow >= Label::Overflow::ResizeFreely) return;
    Label probe(label);   // the same letters, as high as they like
    probe.color = {0, 0, 0, 1};
    probe.overflow = Label::Overflow::ResizeHeight;
    probe.maxLineCount = 0;
    probe.fontSize = int(label.fontSize * kLeastLetters);
    const float needed = probe.PrintedSize().y;
    if (needed > label.height + kSlack)
      Say(label.Object(), Format("too little room for \"{0}\": {1:0} x {2:0}", label.text, label.width, label.height));
  }

  void CheckScreen(const PlacedThing& thing) {
    // A picture that can't be tapped may reach beyond the screen; labels and things with a
    // collider may not.
    if (!thing.widget || (!thing.collider && !dynamic_cast<const Label*>(thing.widget))) return;
    const Bounds bounds = Corners(thing.place, thing.widget->LocalBounds());
    const float x = InterfaceSize().width / 2 + kSlack, y = InterfaceSize().height / 2 + kSlack;
    // Things narrower than the screen must also keep clear of its covered sides. With a width of
    // 1280 and 40 covered at the left, they may begin at 40 - 641.5 = -601.5, as 0 is the middle.
    const CoveredSides cover = bounds.Size().x < InterfaceSize().width ? ScreenCover() : CoveredSides{};
    const bool isInside =
        bounds.left >= cover.left - x && bounds.right <= x - cover.right && bounds.bottom >= -y && bounds.top <= y;
    // A background that reaches past all four edges is no fault.
    const bool coversAll = bounds.left <= -x && bounds.right >= x && bounds.bottom <= -y && bounds.top >= y;
    if (isInside || coversAll || (mOutside && thing.object->IsBelow(*mOutside))) return;
    // Just the latest one is remembered, so things in it stay quiet until another object is
    // reported.
    mOutside = thing.object;   // what is in it needs no word of its own
    Say(*thing.object, "reaches beyond the screen");
  }

  // A button may stand on a card that can be tapped too.
  void Compare(const Area& below, const Area& above) {
    const SceneObject &a = *below.thing->object, &b = *above.thing->object;
    // Things that stand in one another are meant to overlap. Otherwise the upper one is named as
    // the fault.
    if (a.IsBelow(b) || b.IsBelow(a) || !Overlap(below.bounds, above.bounds)) return;
    Say(b, "overlaps " + PathOf(a, mRoot));
  }

  const SceneObject& mRoot;
  List<Area> mTappable;
  const SceneObject* mOutside = nullptr;
  List<std::string> mFaults;
};
}

List<std::string> CheckLayout(const SceneObject& root) { return Check(root).Run(); }

List<std::string> CheckReach(const SceneObject& root) {
  const List<PlacedPanel> panels = Arrange();
  List<const SceneObject*> pressable;
  for (const PlacedPanel& panel : panels)
    for (const PlacedThing& thing : panel.things) {
      if (!thing.collider) continue;
      if (CoversScreen(AreaOf(thing)))
        pressable.clear();   // what lies behind it has to wait
      else if (thing.object->IsBelow(root) && thing.object->Get<Touchable>())
        pressable.push_back(thing.object);
    }
  List<std::string> faults;
  for (const SceneObject* object : pressable)
    if (const Weak<SceneObject> cover = CoverOf(*object, panels))
      faults.push_back(Format("{0}: lies under {1}", PathOf(*object, root), PathOf(*cover, root)));
  return faults;
}

// As small as letters get, and still too high.
static bool IsCut(const Label& label, float scale) {
  if (label.text.empty() || label.width <= 8 || label.overflow != Label::Overflow::Shrink) return false;
  Label probe(label);
  probe.color = {0, 0, 0, 1};
  probe.overflow = Label::Overflow::ResizeHeight;
  probe.maxLineCount = 0;
  // At a scale of 0.5 the smallest size is 11 / 0.5 = 22, so a label in 30 is tried at 22, while
  // one in 18 stays at 18.
  probe.fontSize = std::min(label.fontSize, int(std::ceil(kSmallestLetters / scale)));
  const float lines = probe.PrintedSize().y;
  // The same probe with one letter gives the height of a single line.
  probe.text = "A";
  const float line = probe.PrintedSize().y;
  // Half a line is forgiven: with lines of 20 and a height of 40, two lines pass and a third makes
  // 60, over the limit of 50. A label lower than one line is treated as one line high.
  return lines > std::max(label.height, line) + line / 2 ||
         (label.maxLineCount > 0 && lines > (float(label.maxLineCount) + 0.5f) * line);
}
List<std::string> CheckCuts(const SceneObject& root) {
  List<std::string> faults;
  for (const PlacedPanel& panel : Arrange())
    for (const PlacedThing& thing : panel.things)
      if (const auto* label = dynamic_cast<const Label*>(thing.widget); label && thing.object->IsBelow(root))
        if (thing.alpha > 0 && IsCut(*label, thing.scale.x))
          faults.push_back(Format("{0}: \"{1}\" is cut off", PathOf(*thing.object, root), label->text));
  return faults;
}
