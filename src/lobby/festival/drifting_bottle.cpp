// The bottle that drifts by the quay at festivals, on the swell.
#include "battle/ships/Swell.h"
#include "core/scenes/layers.h"
#include "engine/assets/templates.h"
#include "engine/sim/collider.h"
#include "engine/view/mesh.h"
#include "engine/world/model.h"

static view::Model Bottle() {
  view::MeshBuilder bottle;
  const auto ring = [&](float radius, float from, float to, float end) {
    bottle.Tube({0, 0, from}, {0, 0, to}, radius, end, 14);
  };
  bottle.Brush({0.16f, 0.62f, 0.5f}, view::Surface::Glass);
  bottle.Disc({0, 0, -0.5f}, {0, 0, -1}, 0.24f, 14);
  ring(0.24f, -0.5f, 0.18f, 0.24f);
  ring(0.24f, 0.18f, 0.4f, 0.08f);
  ring(0.08f, 0.4f, 0.62f, 0.08f);
  bottle.Brush({0.72f, 0.5f, 0.28f});
  ring(0.07f, 0.6f, 0.74f, 0.075f);
  bottle.Brush({0.95f, 0.88f, 0.7f});
  ring(0.245f, -0.28f, 0.08f, 0.245f);   // its label
  return view::Finish(bottle);
}

namespace {
class DriftingBottle : public Component {
  void Awake() override {
    Collider& body = Object().Add<Collider>();
    body.size = glm::vec3(1.2f);
    Object().layer = LAYER_ColorEGG;
  }
  void Update() override { mSwell.Move(Object(), 0.12f, 0.2f); }
  Swell mSwell;
};
class FullBottle : public Component {   // what drifts there while there is something in it
  void Awake() override { Object().Add<ModelRenderer>().model = Bottle(); }
};
}   // namespace
static const ComponentWord kWord{"DriftingBottle", AddPlain<DriftingBottle>}, kFull{"FullBottle", AddPlain<FullBottle>};
