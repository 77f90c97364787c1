// Its flight, and the lights round it.
#include "battle/projectiles/PlaneDropManager.h"

#include <cmath>

#include "battle/control/angles.h"
#include "core/assets/resources.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/view/buoy.h"
#include "engine/world/light_ring.h"
#include "engine/world/model.h"

namespace {
// Bombs fly in a straight line from a fixed height to the water and then call back; rings mark
// places until their time is up or their unit is ended. The manager owns the objects of both and
// holds weak pointers to them. Update destroys what is over and then drops the entries whose
// pointers have gone empty.
struct Bobbing : Component {
  void Update() override {
    constexpr float kHeight = 0.25f, kPace = 1.2f;
    // Runs from -0.5 to 0, so the box dips below its resting height and does not rise above it.
    Object().position.y = kHeight * (std::sin(float(gClock.seconds) * kPace) - 1);
  }
};
}
void FloatBox(SceneObject& circle, glm::vec4 colour) {
  constexpr float kScale = 0.05f;   // its picture has metres
  SceneObject& box = circle.NewChild("Box");
  box.scale = glm::vec3(kScale);
  box.Add<ModelRenderer>().model = view::Buoy(glm::vec3(colour));
  box.Add<Bobbing>();
}

PlaneDropManager& PlaneDropManager::Manager() {
  static Weak<PlaneDropManager> manager;
  if (!manager) manager = &Scene().NewObject("_PlaneDropManager_").Add<PlaneDropManager>();
  return *manager;
}

void PlaneDropManager::StartDrop(float speed, glm::vec3 from, glm::vec3 to, Callback landed) {
  constexpr float kHeight = 5;
  auto bomb = ResourceManagerSubsystem::LoadResourceInstance("Models/Items/FlySkill/FlyBom20105");
  // Without a model the call still comes, at once, so that whoever waits for it goes on.
  if (!bomb) return landed();
  from.y = kHeight;
  to.y = 0;
  bomb->position = from;
  // The heights always differ by 5, so there is a direction even when both places are the same.
  // With 12 units to go and a speed of 26, the way is 24 along and 10 down a second: it lands
  // after half a second.
  mPlaneDrops.push_back(
      {&Object().Adopt(std::move(bomb)), Normalized(to - from) * std::max(speed, 1.f), std::move(landed)});
}

void PlaneDropManager::ShowCircle(const Circle& circle) {
  // A unit has one circle at most; a second call replaces the first.
  EndShowCircle(circle.unit);
  SceneObject& object = Object().NewChild("DropCircle");
  object.position = circle.place;
  LightRing& ring = object.Add<LightRing>();
  ring.radius = circle.radius;
  ring.colour = circle.colour;
  if (circle.hasBox) FloatBox(object, circle.colour);
  mPlaneDropCircles.push_back({circle, &object, circle.seconds > 0 ? gClock.seconds + circle.seconds : 0});
}
void PlaneDropManager::EndShowCircle(int unit) {
  for (Shown& shown : mPlaneDropCircles)
    if (shown.circle.unit == unit) Destroy(shown.object);
  std::erase_if(mPlaneDropCircles, [](const Shown& shown) { return !shown.object; });
}

void PlaneDropManager::Update() {
  // Collected first and called at the very end: a call that starts another drop adds to
  // mPlaneDrops, which must not happen while the loop walks it.
  List<Callback> landed;
  for (Drop& drop : mPlaneDrops) {
    drop.bomb->position += drop.way * gClock.delta;
    if (drop.bomb->position.y < 0) {
      landed.push_back(drop.landed);
      Destroy(drop.bomb);
    }
  }
  std::erase_if(mPlaneDrops, [](const Drop& drop) { return !drop.bomb; });
  for (Shown& shown : mPlaneDropCircles)
    if (shown.end > 0 && gClock.seconds > shown.end) Destroy(shown.object);
  std::erase_if(mPlaneDropCircles, [](const Shown& shown) { return !shown.object; });
  for (const Callback& call : landed) call();   // they may drop the next one
}
