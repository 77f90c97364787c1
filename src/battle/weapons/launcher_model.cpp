// Builds boxes of launch cells.
#include "battle/weapons/launcher_model.h"

#include "battle/ships/ShipMeshVisualComponent.h"
#include "engine/view/mesh.h"
#include "engine/world/model.h"
using namespace view;

// Builds the model of a launcher as one box with a row of cells, then hangs a fire position and a
// lid on it for each cell. AddLaunchCells and Box must place cells by the same sum, or the lids
// wouldn't cover the dark openings.
constexpr float kCell = 1.4f, kLong = 3.2f, kHigh = 2.4f;   // metres
constexpr vec3 kPaint{0.45f, 0.49f, 0.52f}, kRim{0.16f, 0.18f, 0.2f}, kWarning{0.62f, 0.16f, 0.1f};

static Model Box(int cells) {
  const float width = kCell * float(cells);
  MeshBuilder mesh;
  mesh.Brush(kPaint);
  mesh.Box({0, 0, 0}, {width + 0.3f, kHigh, kLong + 0.5f});
  mesh.Brush(kRim);   // what shows under an open lid
  for (int i = 0; i < cells; ++i)
    mesh.Box({(float(i) + 0.5f) * kCell - width / 2, kHigh, 0}, {kCell - 0.3f, 0.05f, kLong - 0.3f});
  return Finish(mesh);
}
static Model Lid() {   // from its hinge forwards
  MeshBuilder mesh;
  mesh.Brush(kPaint * 1.12f);
  mesh.Box({0, 0, kLong / 2}, {kCell - 0.15f, 0.16f, kLong});
  mesh.Brush(kWarning);
  mesh.Box({0, 0.16f, kLong * 0.82f}, {kCell - 0.5f, 0.03f, 0.35f});
  return Finish(mesh);
}

void AddLaunchCells(SceneObject& weapon, int cells) {
  // Built on the first call and shared by the lids of all launchers; the box depends on the number
  // of cells and is made anew.
  static const Model lid = Lid();
  weapon.Add<ModelRenderer>().model = Box(cells);
  for (int i = 0; i < cells; ++i) {
    // Centres the row: two cells lie at -0.7 and 0.7, three at -1.4, 0 and 1.4.
    const float x = (float(i) + 0.5f - float(cells) / 2) * kCell;
    weapon.NewChild(Format("{0}{1}", ShipMeshVisualComponent::SHIP_FIRE_POS_PEX, i + 1)).position = {x, kHigh, 0};
    SceneObject& cover = weapon.NewChild(kLid);
    // The lid's mesh runs forwards from its origin, so putting that at the back edge makes the lid
    // swing about its hinge.
    cover.position = {x, kHigh + 0.06f, -kLong / 2};
    cover.Add<ModelRenderer>().model = lid;
  }
}
