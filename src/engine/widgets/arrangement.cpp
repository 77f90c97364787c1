// Passes over the interface's objects and sorts them into panels.
#include "engine/widgets/arrangement.h"

#include <cmath>
#include <ranges>

#include "engine/widgets/backdrop.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/presence.h"
#include "engine/widgets/scaling.h"

// Turns the scene tree into a flat list of panels from back to front, and answers from it what
// lies under a point. A Collector goes through the enabled cameras by depth, opens one entry per
// screen and walks down from it, handing place, scale, alpha and layer to what is below. Sorting
// comes after the walk, because the walk refers to panels by index, and covered screens are
// dropped after sorting. Hit tests read the list from its end, so what is drawn last is met first.
glm::vec2 FlatPlace::Inverse(glm::vec2 point) const {
  const float size = glm::determinant(axes);
  // A place squeezed flat, as by a scale of 0, has no inverse. The far point returned instead lies
  // in no box of ordinary size, so Holds refuses it.
  return std::abs(size) < 1e-12f ? glm::vec2(1e9f) : glm::inverse(axes) * (point - move);
}

FlatPlace FlatPlace::Below(const SceneObject& object) const { return Below(object, object.scale); }
FlatPlace FlatPlace::Below(const SceneObject& object, glm::vec2 scale) const {
  // The position goes through the outer place alone: an object's own turn and scale act on what is
  // in it, not on where it stands.
  FlatPlace below{axes, (*this)(object.position)};
  if (object.rotation != glm::quat(1, 0, 0, 0)) below.axes = axes * glm::mat2(glm::mat3_cast(object.rotation));
  below.axes[0] *= scale.x;
  below.axes[1] *= scale.y;
  return below;
}

FlatPlace PlaceOf(const SceneObject& object) {
  const Weak<SceneObject> parent = object.Parent();
  if (object.Get<UICamera>() || !parent) return {};
  return PlaceOf(*parent).Below(object);
}

bool PlacedPanel::Shows(glm::vec2 point) const {
  return point.x >= region.x && point.y >= region.y && point.x <= region.z && point.y <= region.w;
}

static List<Weak<UICamera>>& AllCameras() {
  static List<Weak<UICamera>> cameras;
  return cameras;
}
void UICamera::OnEnable() { AllCameras().push_back(this); }
void UICamera::OnDisable() { std::erase(AllCameras(), Weak<UICamera>(this)); }

List<Weak<UICamera>> Cameras() {
  // The comparison below dereferences both cameras, so those that are gone must leave the list
  // first.
  std::erase_if(AllCameras(), [](auto& camera) { return !camera; });
  List<Weak<UICamera>> cameras = AllCameras();
  Sort(cameras, [](auto& a, auto& b) { return a->depth < b->depth; });
  return cameras;
}

namespace {

// What the components of one object are to the interface.
struct Parts {
  Widget* widget = nullptr;
  Panel* panel = nullptr;
  BoxCollider* collider = nullptr;
  Grid* grid = nullptr;
  ScrollView* scroll = nullptr;
  Presence* presence = nullptr;
  bool isCamera = false, isPage = false;
};

// What is on its way out stands still, but it is seen.
Parts PartsOf(const SceneObject& object, bool isLeaving) {
  Parts parts;
  for (auto& component : object.Components()) {
    Component* one = component.get();
    if (!(isLeaving ? one->IsEnabled() : one->IsRunning())) continue;
    // The first cast that fits decides, so the order of the casts counts. Of two components of one
    // kind, the later one stays.
    if (auto* widget = dynamic_cast<Widget*>(one))
      parts.widget = widget;
    else if (dynamic_cast<Touchable*>(one))
      continue;
    else if (auto* collider = dynamic_cast<BoxCollider*>(one))
      parts.collider = collider;
    else if (auto* panel = dynamic_cast<Panel*>(one))
      parts.panel = panel;
    else if (auto* grid = dynamic_cast<Grid*>(one))
      parts.grid = grid;
    else if (auto* scroll = dynamic_cast<ScrollView*>(one))
      parts.scroll = scroll;
    else if (dynamic_cast<UICamera*>(one))
      parts.isCamera = true;
    else if (dynamic_cast<Backdrop*>(one))
      parts.isPage = !isLeaving;
    else if (auto* presence = dynamic_cast<Presence*>(one))
      parts.presence = presence;
  }
  return parts;
}

struct Surroundings {   // what an object has from those above it
  FlatPlace place;
  glm::vec2 scale{1};
  float alpha = 1, z = 0;
  int layer = 0;
  // An index, since a pointer would dangle when mPanels grows during the walk.
  std::size_t panel = 0;
  std::size_t parent = 0;   // the first thing of its panel below its parent
  bool isLeaving = false;
};

class Collector {
 public:
  explicit Collector(bool isPicture = false) : mIsPicture(isPicture) {}

  List<PlacedPanel> Collect() {
    const List<Weak<UICamera>> cameras = Cameras();
    for (std::size_t i = 0; i < cameras.size(); ++i) {
      mCamera = cameras[i].Get();
      for (auto& screen : mCamera->Object().Children()) {
        const int layer = screen->layer ? screen->layer : mCamera->Object().layer;
        const bool isLeaving = IsLeaving(*screen);
        if ((!screen->IsActive() && !isLeaving) || !Has(mCamera->cullingMask, layer)) continue;
        const float z = DepthOf(*screen, isLeaving);
        // The size before the insertion is the screen's number: unique, but not consecutive. If
        // the first screen, number 0, adds two panels, the next screen gets 3.
        mPanels.push_back({.camera = int(i),
                           .screen = int(mPanels.size()),
                           .screenDepth = ScreenDepth(*screen),
                           .screenZ = z,
                           .z = z});   // for a screen without a panel
        Visit(*screen, {.layer = layer, .panel = mPanels.size() - 1});
      }
    }
    SortAll();
    // Needs the order that SortAll has just made.
    DropCovered(mPanels);
    return std::move(mPanels);
  }

  List<PlacedPanel> CollectBelow(const SceneObject& object, glm::vec2 scale) {
    static const UICamera all;
    mCamera = &all;
    mPanels.push_back({});
    const Surroundings around{.place = {.axes = {{scale.x, 0}, {0, scale.y}}}, .scale = scale};
    // Starting at the children leaves out the object's own position, turn, scale and alpha.
    VisitChildren(object, {}, around);
    SortAll();
    return std::move(mPanels);
  }

 private:
  // Shifting 32 bits by 32 or more is undefined, so the layer is cut to 0 to 31: layer 33 tests
  // bit 1.
  static bool Has(std::uint32_t mask, int layer) { return mask >> (layer & 31) & 1; }
  bool IsLeaving(const SceneObject& object) const {
    return mIsPicture && !object.IsActive() && Presence::Shows(object);
  }

  // Who closes a screen lays it back at once; in the picture it stays before what it covered.
  float DepthOf(const SceneObject& screen, bool isLeaving) const {
    const Weak<Presence> presence = mIsPicture ? screen.Get<Presence>() : nullptr;
    // While the screen is open, its z is noted with each picture; once it is leaving, the noted z
    // counts instead of its position.
    if (presence && !isLeaving) presence->z = screen.position.z;
    return presence ? presence->z : screen.position.z;
  }

  // First the screens, by the depth of their own panel, then the panels of each: a list never covers a dialog over its
  // screen.
  static bool IsBehind(const PlacedPanel& a, const PlacedPanel& b) {
    // Compared from left to right. A smaller z is nearer, hence the minus: a screen at z 10 sorts
    // before one at -5 and lies behind it. The sorting order comes before the screen, so a panel
    // with a higher one rises above other screens of its camera. The screen's number keeps panels
    // of otherwise equal screens from mixing.
    const auto order = [](const PlacedPanel& panel) {
      const Panel* own = panel.panel;
      return std::tuple(panel.camera, own ? own->sortingOrder : 0, panel.screenDepth, -panel.screenZ, panel.screen,
                        own ? own->depth : panel.screenDepth, -panel.z);
    };
    return order(a) < order(b);
  }

  static void DropCovered(List<PlacedPanel>& panels) {
    const auto page = std::find_if(panels.rbegin(), panels.rend(), [](auto& panel) { return panel.isPage; });
    if (page == panels.rend()) return;
    const auto isBehind = [screen = page->screen](auto& panel) { return panel.screen != screen; };
    // `page.base()` is the place just after the foremost page. Before it, panels of other screens
    // go, whichever camera they have; those of the page's own screen stay. With screens A, B and C
    // in this order and a page in B, A goes and C stays.
    panels.erase(std::remove_if(panels.begin(), page.base(), isBehind), page.base());
  }

  void SortAll() {
    for (PlacedPanel& panel : mPanels) SortByDepth(panel.things);
    Sort(mPanels, IsBehind);
  }

  static void SortByDepth(List<PlacedThing>& things) {
    const auto less = [](auto& a, auto& b) { return a.depth < b.depth; };
    if (!std::is_sorted(things.begin(), things.end(), less)) Sort(things, less);
  }

  void Visit(SceneObject& object, Surroundings around) {
    // `around` is a copy, so changes reach the objects below but not the siblings. What stands
    // below something leaving counts as leaving, too.
    around.isLeaving |= !object.IsActive();
    Parts parts = PartsOf(object, around.isLeaving);
    if (parts.isCamera) return;   // has its own turn
    around.place = around.place.Below(object);
    if (parts.presence && mIsPicture) {
      parts.isPage &= parts.presence->Part() == 1;   // until then it covers nothing
      parts.presence->Apply(around.place, around.alpha);
    }
    around.scale *= glm::vec2(RestScale(object));
    around.z += object.position.z;
    if (parts.panel) around.alpha *= parts.panel->alpha;
    if (parts.widget) around.alpha *= parts.widget->color.a;
    if (object.layer) around.layer = object.layer;
    // Returning here drops the whole branch, colliders included, so what has faded out takes no
    // touches either.
    if (around.alpha < 0.001f || (parts.panel && !Has(mCamera->cullingMask, around.layer))) return;
    if (parts.panel) {
      around.panel = AddPanel(parts, around);
      around.parent = 0;
    }

    // `own` is the index that this object's thing gets, if it adds one; things from below it
    // follow. The children receive it as their `parent`, while this object keeps the former value.
    const std::size_t own = mPanels[around.panel].things.size(), parent = std::exchange(around.parent, own);
    if (parts.widget || parts.collider) Add(object, parts, around);
    if (!parts.widget || !parts.widget->DrawsChildren()) VisitChildren(object, parts, around);
    if (!parts.collider || parts.widget) return;
    // Fetched only now, since a panel added among the children may have moved the elements of
    // mPanels. The collider's depth comes from the children, so they must be in already.
    List<PlacedThing>& things = mPanels[around.panel].things;
    if (parts.panel)
      things[own].depth = INT_MIN;   // below all that is in it
    else
      TakeDepthFromOthers(things, parent, own);
  }

  void Add(SceneObject& object, const Parts& parts, const Surroundings& around) {
    if (parts.widget) parts.widget->Fit();
    // A collider alone starts at depth 0. Touch and sight have separate masks: a layer may be
    // drawn and yet take no touches.
    mPanels[around.panel].things.push_back({&object, parts.widget, parts.collider, around.place, around.scale,
                                            around.alpha, parts.widget ? parts.widget->depth : 0,
                                            Has(mCamera->eventReceiverMask, around.layer)});
  }

  void VisitChildren(const SceneObject& object, const Parts& parts, const Surroundings& around) {
    for (auto& child : object.Children()) {
      if (!child->IsActive() && !IsLeaving(*child)) continue;
      if (!parts.grid || !IsFarOutside(*child, *parts.grid, around)) Visit(*child, around);
    }
  }

  // Cells of a scrolling list that lie more than a cell beyond its panel are passed over, with all below them.
  bool IsFarOutside(const SceneObject& cell, const Grid& grid, const Surroundings& around) const {
    const PlacedPanel& panel = mPanels[around.panel];
    if (!panel.scroll || !panel.clipping) return false;
    const glm::vec2 place = around.place(cell.position);
    // With cells 100 high at scale 1 and a region from -300 to 300, a vertical list leaves out
    // cells whose position is above 450 or below -450.
    const glm::vec2 margin = glm::abs(around.scale) * glm::vec2(grid.cellWidth, grid.cellHeight) * 1.5f;
    return (panel.scroll->CanMoveVertically() && grid.cellHeight > 0 &&
            (place.y > panel.region.w + margin.y || place.y < panel.region.y - margin.y)) ||
           (panel.scroll->CanMoveHorizontally() && grid.cellWidth > 0 &&
            (place.x > panel.region.z + margin.x || place.x < panel.region.x - margin.x));
  }

  std::size_t AddPanel(const Parts& parts, const Surroundings& around) {
    // A reference into mPanels, good until the push_back below: the new panel must be complete by
    // then.
    const PlacedPanel& outer = mPanels[around.panel];
    // Starting from the outer region keeps nested panels within their outer clipping. A page that
    // stands 720 or more above or below the middle hides nothing.
    PlacedPanel panel{.panel = parts.panel,
                      .scroll = parts.scroll,
                      .camera = outer.camera,
                      .screen = outer.screen,
                      .screenDepth = outer.screenDepth,
                      .screenZ = outer.screenZ,
                      .z = around.z,
                      .isPage = parts.isPage && std::abs(around.place.move.y) < 720,
                      .clipping = outer.clipping,
                      .region = outer.region,
                      .softness = outer.softness};
    // A share of the outer width, added on both sides: 0.5 of a width of 400 adds 200 left and 200
    // right.
    const float further = parts.panel->sideways * (outer.region.z - outer.region.x);
    panel.region.x -= further;
    panel.region.z += further;
    if (parts.panel->clipping) Clip(panel, around);
    mPanels.push_back(std::move(panel));
    return mPanels.size() - 1;
  }

  static void Clip(PlacedPanel& panel, const Surroundings& around) {
    const glm::vec4 region = panel.panel->FinalClipRegion();
    const glm::vec2 centre = around.place(region), half(region.z / 2, region.w / 2);
    // Half the size of the upright box around the region, which may be turned. A region of 200 by
    // 100 has halves of 100 and 50; turned by 90 degrees it reaches 50 sideways and 100 up.
    const glm::vec2 reach = glm::abs(around.place.axes[0] * half.x) + glm::abs(around.place.axes[1] * half.y);
    const glm::vec2 softness = panel.panel->clipSoftness * glm::abs(around.scale);
    // The overlap of both regions. If they don't meet, left lies beyond right or bottom beyond
    // top, and Shows refuses every point.
    panel.region = {glm::max(glm::vec2(panel.region), centre - reach),
                    glm::min(glm::vec2(panel.region.z, panel.region.w), centre + reach)};
    panel.softness = std::max(softness.x, softness.y);
    panel.clipping = true;
  }

  // A collider without a widget lies as deep as the lowest widget below its object. With none there, it lies on what
  // comes before it below the same parent.
  static void TakeDepthFromOthers(List<PlacedThing>& things, std::size_t parent, std::size_t own) {
    const auto isEffect = [](const PlacedThing& thing) { return !thing.widget || !thing.widget->takesRoom; };
    int depth = INT_MAX;
    for (std::size_t i = own + 1; i < things.size(); ++i)
      if (!isEffect(things[i])) depth = std::min(depth, things[i].depth);
    // Goes backwards to the first widget that takes room: with `own` 5 and `parent` 2 it looks at
    // 4, 3 and 2. Comparing before lowering keeps the unsigned index from wrapping below 0.
    for (std::size_t i = own; i-- > parent && depth == INT_MAX;)
      if (!isEffect(things[i])) depth = things[i].depth;
    if (depth != INT_MAX) things[own].depth = depth;
  }

  const bool mIsPicture;
  const UICamera* mCamera = nullptr;
  List<PlacedPanel> mPanels;
};

// Works in the object's own coordinates, so turned boxes need no special case. Clipping isn't
// looked at; that takes the panel's Shows.
bool Holds(const PlacedThing& thing, glm::vec2 point) {
  if (!thing.collider) return false;
  const glm::vec4 box = thing.collider->LocalBounds();
  const glm::vec2 local = thing.place.Inverse(point);
  return local.x >= box.x && local.x <= box.z && local.y >= box.y && local.y <= box.w;
}

SceneObject* TopmostIn(const PlacedPanel& panel, glm::vec2 point) {
  if (!panel.Shows(point)) return nullptr;
  for (auto thing = panel.things.rbegin(); thing != panel.things.rend(); ++thing)
    if (thing->canBeTouched && Holds(*thing, point)) return thing->object;
  return nullptr;
}

}

// Each call walks the scene anew. For several questions about one moment, keep the list and pass
// it to HitIn.
List<PlacedPanel> Arrange() { return Collector().Collect(); }
List<PlacedPanel> ArrangePicture() { return Collector(true).Collect(); }
List<PlacedPanel> ArrangeBelow(const SceneObject& object, glm::vec2 scale) {
  return Collector().CollectBelow(object, scale);
}

bool HasControlAt(glm::vec2 point) {
  return std::ranges::any_of(Arrange(), [&](const PlacedPanel& panel) {
    return panel.Shows(point) && std::ranges::any_of(panel.things, [&](auto& thing) { return Holds(thing, point); });
  });
}

Hit HitAt(glm::vec2 point) { return HitIn(Arrange(), point); }

static bool Surrounds(const PlacedThing& outer, const PlacedThing& inner) {
  if (!inner.collider) return false;
  const glm::vec4 box = inner.collider->LocalBounds();
  // Two opposite corners are enough as long as both boxes are turned alike.
  return Holds(outer, inner.place({box.x, box.y})) && Holds(outer, inner.place({box.z, box.w}));
}

// What a list lies on, next to which it stands in its window.
static SceneObject* GroundOf(const SceneObject& scroll, const List<PlacedPanel>& panels) {
  const PlacedThing* list = nullptr;
  // From front to back: until the list itself is met nothing counts, so the ground found lies
  // behind it.
  for (const PlacedPanel& panel : panels | std::views::reverse)
    for (const PlacedThing& thing : panel.things | std::views::reverse)
      if (thing.object == &scroll)
        list = &thing;
      else if (list && thing.canBeTouched && thing.object->Parent() == scroll.Parent() && Surrounds(thing, *list))
        return thing.object;
  return nullptr;
}

// A list moves under a finger, but has no use for a tap beside its rows: "tap anywhere" is meant there, too.
static void PassThroughScroll(Hit& hit, const List<PlacedPanel>& panels) {
  if (!hit.object || !hit.object->Get<ScrollView>() || hit.object->Get<Touchable>()) return;
  SceneObject* ground = GroundOf(*hit.object, panels);
  // Changes the object alone: `hit.scrolls` stays, so a drag can still move the list while a tap
  // goes to the ground.
  if (ground && ground->Get<Touchable>()) hit.object = ground;
}

Hit HitIn(const List<PlacedPanel>& panels, glm::vec2 point) {
  Hit hit;
  for (auto panel = panels.rbegin(); panel != panels.rend() && !hit.object; ++panel) {
    hit.object = TopmostIn(*panel, point);
    // A scrolling panel with nothing to touch at the point is noted on the way, so a drag can
    // start in its empty room.
    if (!hit.object && panel->scroll && panel->Shows(point)) hit.scrolls.push_back(panel->scroll);
  }
  List<Weak<ScrollView>> above;
  for (Weak<SceneObject> object = hit.object; object; object = object->Parent())
    if (auto scroll = object->Get<ScrollView>()) above.push_back(scroll);
  // Lists around the hit object replace those noted on the way. PassThroughScroll must come later:
  // the ground is a sibling of the list, and a climb from there would miss it.
  if (!above.empty()) hit.scrolls = above;
  PassThroughScroll(hit, panels);
  return hit;
}

glm::vec4 WithoutRoomForFingers(const BoxCollider& box) {
  const glm::vec4 all = box.LocalBounds();
  // A side from -60 to 60 with `enlarged` at 1.5 becomes -40 to 40.
  const glm::vec2 middle((all.x + all.z) / 2, (all.y + all.w) / 2),
      half = glm::vec2(all.z - all.x, all.w - all.y) / 2.f / box.enlarged;
  return {middle - half, middle + half};
}

static const SceneObject& ScreenOf(const SceneObject& object) {
  const Weak<SceneObject> above = object.Parent();
  return above && !above->Get<UICamera>() ? ScreenOf(*above) : object;
}

// A control hears its own touches only. Anything else, such as a row or a window, is reached through what stands in it;
// words or a mark where keys begin, through what lies there.
static bool Reaches(const SceneObject& hit, const SceneObject& object) {
  const Weak<BoxCollider> collider = object.Get<BoxCollider>();
  if (!collider && object.Get<PadStart>()) return object.IsActiveInHierarchy() && &ScreenOf(hit) == &ScreenOf(object);
  const bool isControl = collider && collider->IsRunning() && object.Get<Touchable>();
  return isControl ? &hit == &object : hit.IsBelow(object);
}

static glm::vec2 OnScreen(glm::vec2 point) {   // no finger comes further
  // The origin is the middle: 1280 by 720 allows -639 to 639 and -359 to 359.
  const glm::vec2 edge = glm::vec2(InterfaceSize().width, InterfaceSize().height) / 2.f - 1.f;
  return glm::clamp(point, -edge, edge);
}

std::optional<glm::vec2> ReachPoint(const SceneObject& object, const List<PlacedPanel>& panels,
                                    bool (*fits)(const SceneObject&)) {
  const Weak<BoxCollider> collider = object.Get<BoxCollider>();
  const Bounds all = BoundsOf(object, object);
  const glm::vec4 box = collider ? collider->LocalBounds() : glm::vec4(all.left, all.bottom, all.right, all.top);
  const FlatPlace place = PlaceOf(object);
  // The middle, then near the bottom, top, left and right. A box from 0,0 to 100,40 gives 50,20,
  // then 50,4, 50,36, 10,20 and 90,20.
  for (const glm::vec2 part : {glm::vec2(0.5f, 0.5f), {0.5f, 0.1f}, {0.5f, 0.9f}, {0.1f, 0.5f}, {0.9f, 0.5f}}) {
    const glm::vec2 point = OnScreen(place(glm::mix(glm::vec2(box), glm::vec2(box.z, box.w), part)));
    const Weak<SceneObject> hit = HitIn(panels, point).object;
    if (hit && Reaches(*hit, object) && (!fits || fits(*hit))) return point;
  }
  return std::nullopt;
}

Weak<SceneObject> CoverOf(const SceneObject& object, const List<PlacedPanel>& panels) {
  for (const PlacedPanel& panel : panels)
    for (const PlacedThing& thing : panel.things) {
      if (thing.object != &object || !thing.collider) continue;
      const glm::vec4 box = thing.collider->LocalBounds();
      const glm::vec2 middle = thing.place({(box.x + box.z) / 2, (box.y + box.w) / 2});
      const bool isInView = panel.Shows(middle) && Holds(thing, middle);   // not if it has shrunk to nothing
      const Weak<SceneObject> hit = isInView ? HitIn(panels, middle).object : nullptr;
      // The search for another point, up to five more hit tests, runs only if what was hit stands
      // below the object.
      const bool isBesideIt = hit && hit->IsBelow(object) && ReachPoint(object, panels);
      return isBesideIt ? nullptr : hit;
    }
  return nullptr;
}
