// The bomber, its bomb, and the circle that warns of it.
#include "battle/projectiles/BomberFlight.h"

#include "battle/control/angles.h"
#include "battle/projectiles/ParticleManager.h"
#include "core/assets/resources.h"
#include "core/random.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/light_ring.h"

// Flies a bomber straight over a place, lets one bomb fall there, and then removes itself.
// FlyBomber builds an object with the models and the ring below it and fills in the component's
// fields; from then on Update does the work in each frame. The state is mLeft: below 0 during the
// approach, then the seconds that remain after the drop.
constexpr float kSpeed = 10, kHeight = 10, kDropsAt = 10, kStays = 5;   // units a second, units; seconds after the drop
constexpr glm::vec4 kYellow{1, 0.92f, 0.016f, 1}, kAlarm{1, 0, 0, 1};

namespace {
class BomberFlight : public Component {
 public:
  glm::vec3 aim{0}, way{0};
  float pace = 1;   // others' fly a little faster
  Weak<SceneObject> bomber, bomb;
  Weak<LightRing> circle;
  void Update() override;

 private:
  void Drop();
  void Fall();
  float mLeft = -1;   // seconds until all of it goes; below 0: it hasn't dropped yet
};
}

void BomberFlight::Update() {
  const float seconds = gClock.delta * pace;
  if (bomber) bomber->position += way * (kSpeed * seconds);
  // Measured on the flat, so height doesn't count. At 10 units a second the drop comes about one
  // second before the bomber is over its aim.
  if (bomber && mLeft < 0 && glm::distance(Flat(bomber->position), aim) < kDropsAt) Drop();
  if (mLeft < 0) return;
  Fall();
  mLeft -= seconds;
  // Models and ring hang below this object and go with it.
  if (mLeft < 0) Destroy(Weak<SceneObject>(&Object()));
}
void BomberFlight::Drop() {
  mLeft = kStays;
  if (circle) circle->colour = kAlarm;
  if (bomb) {
    // The bomber needs no test here, since Update calls this only while there is one.
    bomb->position = bomber->position;
    bomb->SetActive(true);
  }
}
void BomberFlight::Fall() {
  if (!bomb || !bomb->IsActive()) return;
  // Slants towards the aim instead of falling straight. From 10 units up and 10 away it needs
  // about 1.4 seconds, well within kStays.
  bomb->position += Normalized(aim - bomb->position) * (kSpeed * gClock.delta);
  if (bomb->position.y > 0.3f) return;
  // Also marks the bomb as burst: the test at the top then skips it in later frames, so the
  // splashes come once.
  bomb->SetActive(false);
  for (int i = 0; i < 5; ++i)
    ParticleManager::Spawn("YRLA_fx_jishui_zhong",
                           aim + kSpeed * glm::vec3(RandomRange(-1.f, 1.f), 0, RandomRange(-1.f, 1.f)));
}

static Weak<SceneObject> Model(SceneObject& parent, const char* path) {
  auto model = ResourceManagerSubsystem::LoadResourceInstance(path);
  // The parent takes ownership; callers hold a weak pointer, null if the model couldn't be loaded.
  return model ? &parent.Adopt(std::move(model)) : nullptr;
}
void FlyBomber(glm::vec3 caller, glm::vec3 target, float seconds, float diameter, bool isRemote) {
  BomberFlight& flight = Scene().NewObject("_BomberFlight_").Add<BomberFlight>();
  flight.aim = Flat(target);
  flight.pace = isRemote ? 1.1f : 1;
  const glm::vec3 back = Normalized(Flat(caller - target));
  // If the caller stands right on the target there is no direction to take, so a fixed one is
  // used.
  flight.way = back == glm::vec3(0) ? glm::vec3(0, 0, 1) : -back;
  flight.bomber = Model(flight.Object(), "Models/Items/FlySkill/FlySkill20105");
  flight.bomb = Model(flight.Object(), "Models/Items/FlySkill/FlyBom20105");
  if (flight.bomb) flight.bomb->SetActive(false);
  if (flight.bomber) {
    // Set back so that it arrives on time: for 3 seconds it starts 30 units before the aim. With a
    // pace of 1.1 it is there after about 2.7.
    flight.bomber->position = flight.aim - flight.way * (seconds * kSpeed) + glm::vec3(0, kHeight, 0);
    flight.bomber->SetAngles({0, HeadingOf(flight.way), 0});
  }
  if (diameter <= 0) return;
  SceneObject& ring = flight.Object().NewChild("HZTX");
  ring.position = flight.aim;
  flight.circle = &ring.Add<LightRing>();
  flight.circle->radius = diameter / 2;
  flight.circle->colour = kYellow;
}
