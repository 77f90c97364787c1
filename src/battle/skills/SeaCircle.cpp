// Rings that end by themselves.
#include "battle/skills/SeaCircle.h"

#include "battle/control/angles.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

namespace {
// Lays one ring on the sea and switches it on and off instead of making a new one each time. Show
// creates it at the first call and sets the time at which HideLater turns it off; the destructor
// destroys it.
struct HideLater : Component {
  double at = 0;   // by the clock; 0: never
  void Update() override {
    if (at > 0 && gClock.seconds >= at) Object().SetActive(false);
  }
};
}

void SeaCircle::Show(glm::vec3 place, float radius, glm::vec4 colour, float seconds) {
  if (!mRing) {
    SceneObject& object = Scene().NewObject("_SeaCircle_");
    mRing = &object.Add<LightRing>();
    object.Add<HideLater>();
  }
  mRing->radius = radius;
  mRing->colour = colour;
  mRing->Object().position = Flat(place);
  // Each call replaces the earlier end: 3 seconds asked for at 100 end at 103, and 0 cancels it.
  mRing->Object().Get<HideLater>()->at = seconds > 0 ? gClock.seconds + seconds : 0;
  mRing->Object().SetActive(true);
}
void SeaCircle::Hide() {
  if (mRing) mRing->Object().SetActive(false);
}
SeaCircle::~SeaCircle() {
  if (mRing) Destroy(Weak<SceneObject>(&mRing->Object()));
}
