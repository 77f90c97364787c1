// Keeps them, and shows them on the sea and on the chart.
#include "battle/skills/buff_circles.h"

#include <map>
#include <memory>

#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/PlaneDropManager.h"
#include "battle/skills/SeaCircle.h"
#include "engine/lang.h"
#include "engine/scene/scene_tree.h"

namespace {
// Remembers the server's circles by unit and draws them as rings on the sea, with a mark on the
// chart for those that aren't the enemy's. Keep only stores a circle, Appear shows a stored one,
// Show does both at once, and End removes it from sea and chart. All of them share one map, which
// lives on a component in the scene.
struct Shown {
  BuffCircles::Circle circle;
  std::shared_ptr<SeaCircle> ring = std::make_shared<SeaCircle>();
};
struct AllCircles : Component {
  std::map<int, Shown> byUnit;
  static std::map<int, Shown>& Here() {   // made anew in each battle's scene
    static Weak<AllCircles> all;
    if (!all) all = &Scene().NewObject("_BuffCircles_").Add<AllCircles>();
    return all->byUnit;
  }
};
}

// A unit that is known already keeps its ring, and only the circle's data change.
void BuffCircles::Keep(int unit, const Circle& circle) { AllCircles::Here()[unit].circle = circle; }
void BuffCircles::Show(int unit, const Circle& circle, float seconds) {
  constexpr glm::vec4 kOurs{0.2f, 0.9f, 0.5f, 1}, kTheirs{1, 0.3f, 0.2f, 1};
  const glm::vec4 colour = circle.ofEnemies ? kTheirs : kOurs;
  Keep(unit, circle);
  SeaCircle& ring = *AllCircles::Here()[unit].ring;
  ring.Show(circle.place, circle.radius, colour, seconds);
  // Showing a circle again reuses its ring, so the check for children prevents a second box.
  if (circle.hasBox && ring.Object().ChildCount() == 0) FloatBox(ring.Object(), colour);
  if (!circle.ofEnemies)
    BattleMapController::MapInstance().ShowMark(ChartMark::BuffCircle, unit, {.place = circle.place});
}
void BuffCircles::Appear(int unit, float seconds) {
  const auto found = AllCircles::Here().find(unit);
  // Show writes into this very entry, so it is handed a copy. A unit that was never kept is
  // ignored.
  if (found != AllCircles::Here().end()) Show(unit, Circle(found->second.circle), seconds);
}
void BuffCircles::End(int unit) {
  AllCircles::Here().erase(unit);
  BattleMapController::MapInstance().HideMark(ChartMark::BuffCircle, unit);
}
