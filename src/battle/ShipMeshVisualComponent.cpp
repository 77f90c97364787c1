// Measures a ship's hull once, when her model comes into the scene.
#include "battle/ShipMeshVisualComponent.h"

#include "engine/world/model.h"

void ShipMeshVisualComponent::Init(ActorController& controller) {
  ActorVisualComponent::Init(controller);
  // The body must be found before the measuring, which reads its mesh and hangs the centre under
  // it.
  mShipBody = controller.GetSubTransform(SHIP_BODY);
  MeasureHull();
}

void ShipMeshVisualComponent::MeasureHull() {
  const ModelRenderer& hull = *mShipBody->Get<ModelRenderer>();
  const glm::vec3 low = hull.model->low, high = hull.model->high, size = (high - low) * glm::vec3(1, 2, 1);
  // The mesh is measured in its own units, so the scales of the body and of the root are both
  // applied.
  mSize = size * mShipBody->scale * Object().scale;
  SceneObject& center = mShipBody->NewChild("_ShipCenter_");
  // A child of the body keeps to the mesh's units: a hull from -40 to 60 has its centre at 10.
  center.position = {0, 0, (low.z + high.z) / 2};
  mCachedShipCenter = &center;
  int index = 0;
  // The order sets the numbers that GetRayCaster takes: with a beam of 18 in the mesh, 0 is at -6,
  // 1 at 6 and 2 in the middle.
  for (const float side : {-1.f, 1.f, 0.f}) {
    SceneObject& caster = center.NewChild(Format("RayCaster{0}", index++));
    caster.position = {side * size.x / 3, 0.1f / mShipBody->scale.y, 0};
    caster.SetAngles({0, 180, 180});
  }
}

Weak<SceneObject> ShipMeshVisualComponent::GetRayCaster(int index) const { return mCachedShipCenter->Child(index); }
