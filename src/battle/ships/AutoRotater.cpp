/*
 * Finds the turning parts of a model once, by name, through the whole tree below it, and then adds
 * to their angles in each Update. The step grows with the frame's time: 200 degrees a second over
 * 0.02 seconds gives 4 degrees.
 */
#include "battle/ships/AutoRotater.h"

#include "engine/scene/clock.h"

AutoRotater::AutoRotater(SceneObject& model, float speed) : mSpeed(speed) {
  const auto collect = [this](const auto& self, SceneObject& part) -> void {
    if (part.name.ends_with("_r")) mRotateObjs.push_back(&part);
    if (part.name.starts_with("Rotate_LEFT")) mPropellers[0].push_back(&part);
    if (part.name.starts_with("Rotate_RIGHT")) mPropellers[1].push_back(&part);
    for (auto& child : part.Children()) self(self, *child);
  };
  collect(collect, model);
}

static void Turn(const List<Weak<SceneObject>>& parts, glm::vec3 degrees) {
  // A part that is gone is skipped, and an inactive one keeps its angle.
  for (auto& part : parts)
    if (part && part->IsActive()) part->SetAngles(part->Angles() + degrees);
}
void AutoRotater::Update() {
  const float turn = mSpeed * gClock.delta;
  Turn(mRotateObjs, {0, turn, 0});
  Turn(mPropellers[0], {0, 0, turn});
  Turn(mPropellers[1], {0, 0, -turn});
}
