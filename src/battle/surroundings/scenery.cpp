// Hands out points, and lets struck things fall.
#include "battle/surroundings/scenery.h"

#include <glm/gtc/quaternion.hpp>

#include "core/random.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/collider.h"
#include "engine/world/model.h"

// Hands out points that still have room, sets the parts of a mine, and topples or hides what was
// struck. GetRandomNode starts at a random point and goes round the list once, so an empty or full
// map gives null; it has already counted the taker, who must call DecalWeight in the end.
// AddFalldownObj adds an ObjFalldown, which tips its object a little in each frame until it lies.
Weak<PathNode> PathNode::GetRandomNode() {
  constexpr int kMost = 3;
  const auto nodes = Scene().Top().GetBelow<PathNode>();
  const int count = int(nodes.size()), start = count > 1 ? RandomRange(0, count - 1) : 0;
  for (int i = 0; i < count; ++i) {
    const Weak<PathNode> node = nodes[(start + i) % count];
    if (node->Weight() < kMost) {
      node->AddWeight();
      return node;
    }
  }
  return nullptr;
}

void Mine::SetRadius(float radius) {
  for (auto& child : Object().Children())
    if (child->name == "Radius") child->scale = {radius, 0, radius};
}
void Mine::SetVisible(bool isVisible) {
  for (auto& renderer : Object().GetBelow<ModelRenderer>()) renderer->SetEnabled(isVisible);
}

namespace {
class ObjFalldown : public Component {
 public:
  glm::vec3 mFallDirection{0, 0, 1};   // level

  void Update() override {
    // Each frame covers a share of what is left, so the fall slows down: at 0.1 seconds a frame,
    // 22.5 degrees and then about 16.9. The cap of 1 keeps a long frame from going past 90.
    const float step = (90 - mFallen) * std::min(gClock.delta * 2.5f, 1.f);   // degrees
    const glm::vec3 axis = glm::cross(glm::vec3(0, 1, 0), mFallDirection);
    // The turn is multiplied from the left, so it follows mFallDirection whatever way the object
    // itself faces.
    Object().rotation = glm::angleAxis(glm::radians(step), axis) * Object().rotation;
    mFallen += step;
    // The steps shrink and would hardly reach 90, so it ends past 85. Only the component goes; the
    // object stays lying.
    if (mFallen > 85) Destroy(Weak<Component>(this));
  }

 private:
  float mFallen = 0;
};
}   // namespace

void ObjManager::AddFalldownObj(Collider& struck, const SceneObject& hit) {
  const glm::vec3 way = (struck.Object().WorldPosition() - hit.WorldPosition()) * glm::vec3(1, 0, 1);
  struck.SetEnabled(false);
  ObjFalldown& fall = struck.Object().Add<ObjFalldown>();
  // With both at the same spot, normalising would divide by zero; the default direction stays
  // then.
  if (glm::length(way) > 0.00001f) fall.mFallDirection = glm::normalize(way);
}
void ObjManager::AddDestoryObj(Collider& struck) { struck.Object().SetActive(false); }
