// Bodies of what floats and flies in a battle, and is seen for longer than a moment. Templates name them:
// `Ordnance(mine)`. Metres, y is up, z ahead. They are larger than life, so that players see them in time.
#include <cmath>

#include "engine/assets/template_making.h"
#include "engine/assets/templates.h"
#include "engine/view/mesh.h"
#include "engine/world/model.h"
using namespace view;

// Builds the meshes of mines, crates, missiles, aircraft and the like in code, from tubes, boxes,
// prisms and balls. A template's "Ordnance" word leads to ModelNamed, which finds the builder by
// name, runs it once for each colour and keeps the result. Brush sets the colour of what is added
// after it, so the template's colour shows just on parts that come before a builder's own first
// Brush.
constexpr vec3 kIron{0.13f, 0.15f, 0.17f}, kHorn{0.55f, 0.2f, 0.12f}, kWood{0.5f, 0.36f, 0.2f},
    kWhite{0.8f, 0.8f, 0.78f}, kRed{0.7f, 0.13f, 0.1f}, kGrey{0.42f, 0.47f, 0.5f}, kFlesh{0.42f, 0.16f, 0.24f};

// Bends a sheet into a sphere: `along` goes once round the y axis, while `down` leads from the top
// pole at 0 past the equator at 0.5 to the bottom pole at 1.
static void Ball(MeshBuilder& m, vec3 centre, float radius) {
  m.Sheet(14, 8, [&](float along, float down) {
    const float turn = along * 6.2832f, rise = (0.5f - down) * 3.1416f;
    return centre + radius * vec3(std::cos(turn) * std::cos(rise), std::sin(rise), std::sin(turn) * std::cos(rise));
  });
}
static void Mine(MeshBuilder& m) {   // its hull has the colour that the template names
  constexpr float kRadius = 4.5f;
  Ball(m, {0, 1, 0}, kRadius);
  m.Brush(kHorn);
  for (int i = 0; i < 8; ++i) {
    // Eight horns an eighth of a turn apart, by turns steep (0.95 rad, about 54 degrees) and low
    // (0.35 rad, about 20 degrees).
    const float turn = float(i) * 0.7854f, rise = i % 2 ? 0.35f : 0.95f;
    const vec3 out{std::cos(turn) * std::cos(rise), std::sin(rise), std::sin(turn) * std::cos(rise)};
    // Starts inside the hull at 0.95 of its radius, so that no gap shows at the root, and ends at
    // 1.32 of it: from 4.3 to 5.9 m from the centre.
    m.Tube(vec3(0, 1, 0) + out * kRadius * 0.95f, vec3(0, 1, 0) + out * kRadius * 1.32f, 0.55f, 0.4f, 6);
  }
}
static void Crate(MeshBuilder& m) {
  m.Brush(kWood);
  m.Box({0, -1.5f, 0}, {7, 6, 7});
  m.Brush(kWood * 0.6f);
  // The bands are 7.4 wide around a box of 7, so they stand out from its sides instead of lying in
  // the same plane.
  for (const float height : {-1.2f, 3.4f}) m.Box({0, height, 0}, {7.4f, 0.9f, 7.4f});
}
static void Float(MeshBuilder& m) {
  m.Brush(kRed);
  Ball(m, {0, 1, 0}, 3.5f);
  m.Brush(kWhite);
  m.Prism(Ellipse(7.4f, 7.4f, 14), {0, 0.4f, 0}, 1.2f);
  // The mast's foot at 4 is below the top of the ball (1 + 3.5 = 4.5), and its head at 10 is
  // inside the small ball above, so both joints are hidden.
  m.Tube({0, 4, 0}, {0, 10, 0}, 0.35f, 0.25f, 6);
  Ball(m, {0, 10.5f, 0}, 0.9f);
}
static void Missile(MeshBuilder& m) {
  m.Brush(kWhite);
  m.Tube({0, 0, -5}, {0, 0, 4}, 0.7f, 0.7f, 10);
  m.Brush(kRed);
  // Begins with the radius at which the body ends, as the tubes must meet without a step. The same
  // holds for the noses of the bomber, the bomb and the torpedo.
  m.Tube({0, 0, 4}, {0, 0, 6.5f}, 0.7f, 0.05f, 10);
  m.Brush(kGrey);
  m.Box({0, -0.1f, -4}, {5, 0.2f, 1.8f});
  m.Box({0, -2.5f, -4}, {0.2f, 5, 1.8f});
}
static void Bomber(MeshBuilder& m) {
  m.Brush(kGrey);
  m.Tube({0, 0, -12}, {0, 0, 9}, 0.7f, 1.6f, 10);
  m.Tube({0, 0, 9}, {0, 0, 12}, 1.6f, 0.5f, 10);
  m.Prism(Block(32, 5, 1.5f), {0, 0.2f, 2}, 0.5f);
  m.Prism(Block(11, 3, 1), {0, 0.6f, -11}, 0.35f);
  m.Box({0, 0.6f, -11.5f}, {0.4f, 4, 3});
  m.Brush(kIron);
  for (const float side : {-7.f, 7.f}) m.Tube({side, 0, 0}, {side, 0, 6.5f}, 1, 1.1f, 8);
}
static void Bomb(MeshBuilder& m) {
  m.Brush(kIron);
  m.Tube({0, 0, -2.5f}, {0, 0, 2}, 0.9f, 1, 8);
  m.Tube({0, 0, 2}, {0, 0, 3.2f}, 1, 0.1f, 8);
}
static void Torpedo(MeshBuilder& m) {   // one that is looked at from behind
  m.Brush(kGrey * 0.7f);
  m.Tube({0, 0, -4}, {0, 0, 4}, 0.55f, 0.6f, 12);
  m.Tube({0, 0, -6}, {0, 0, -4}, 0.15f, 0.55f, 12);
  m.Brush(kRed);
  m.Tube({0, 0, 4}, {0, 0, 5.4f}, 0.6f, 0.15f, 12);
  m.Brush(kIron);
  m.Box({0, 0, -5}, {2.4f, 0.1f, 0.9f});
  m.Box({0, -1.2f, -5}, {0.1f, 2.4f, 0.9f});
}
static void Debris(MeshBuilder& m) {   // of an aircraft
  m.Brush(kGrey * 0.6f);
  m.Prism(Block(7, 2.6f, 1.2f), {0, 0.1f, 0}, 0.35f);
  m.Tube({2, 0.2f, 0}, {-1, 1.4f, 2.4f}, 0.5f, 0.7f, 7);
  m.Brush(kRed);
  m.Disc({-1.8f, 0.5f, 0}, {0, 1, 0}, 0.8f, 9);
}
// A chain of twelve tubes, each 9 m long, that starts 10 m under the surface. The lean grows with
// the square of the part done: 0.55 rad halfway, 2.2 at the end. That is more than a quarter turn,
// so the last two pieces point down again.
static void Tentacle(MeshBuilder& m) {   // rises from the sea and bends ahead
  m.Brush(kFlesh);
  vec3 from{0, -10, 0};
  for (int i = 1; i <= 12; ++i) {
    const float part = float(i) / 12, bend = part * part * 2.2f;
    const vec3 to = from + 9.f * vec3(0, std::cos(bend), std::sin(bend));
    // Each piece ends with the radius at which the next begins: the first goes from 6.7 to 6.2.
    // The added 1.2 keeps the tip above zero, where the last piece goes from 1.2 to 0.7.
    m.Tube(from, to, 6 * (1 - part) + 1.2f, 6 * (1 - part - 1 / 12.f) + 1.2f, 10);
    from = to;
  }
}

// Takes the first name in the list that the settings have, so a template should give one. An
// unknown name throws.
static view::Model ModelNamed(const TemplateSettings& settings) {
  static const std::pair<const char*, void (*)(MeshBuilder&)> kBodies[] = {
      {"mine", Mine}, {"crate", Crate},       {"float", Float},   {"missile", Missile}, {"bomber", Bomber},
      {"bomb", Bomb}, {"tentacle", Tentacle}, {"debris", Debris}, {"torpedo", Torpedo}};
  static std::map<std::string, view::Model> made;
  for (const auto& [name, build] : kBodies) {
    if (!settings.Has(name)) continue;
    // The key joins name and colour text, so a mine in two colours gives two models, while equal
    // templates share one. A new key starts with an empty model, which is the sign to build it.
    view::Model& model = made[name + settings.Text("color")];
    if (!model) {
      MeshBuilder mesh;
      // Has to come before the builder runs; iron is the colour when the template names none.
      mesh.Brush(ColourIn(settings, vec4(kIron, 1)));
      build(mesh);
      model = Finish(mesh);
    }
    return model;
  }
  throw GameError("no such ordnance");
}
static const ComponentWord kBody{"Ordnance", [](SceneObject& object, const TemplateSettings& settings) {
                                   constexpr float kScale = 0.1f;   // units have ten metres
                                   SceneObject& body = object.NewChild("Mesh");
                                   // Scales a child and leaves the object's own scale alone. The
                                   // bomber's span of 32 m becomes 3.2 units.
                                   body.scale = glm::vec3(kScale);
                                   body.Add<ModelRenderer>().model = ModelNamed(settings);
                                 }};
