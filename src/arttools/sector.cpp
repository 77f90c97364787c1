/*
 * Turns a radius, two angles and a number of segments into a flat fan, and lays it round the ship
 * on a console command. The words of the command fill a Sector, its corners become triangles, and
 * a new scene object shows them. That object is found again by its name, so each call first clears
 * away the last fan.
 */
#include "arttools/sector.h"

#include "arttools/stage_ship.h"
#include "battle/ships/ShipController.h"
#include "core/console_command.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"
#include "engine/world/model.h"

view::Outline Sector::Corners() const {
  view::Outline corners{{0, 0}};
  // At least one segment, as the angle below is divided by the count. The loop takes both ends, so
  // 10 segments give 11 points on the rim.
  const int count = std::max(segments, 1);
  for (int i = 0; i <= count; ++i) {
    // Runs backwards: start 0 and angle 100 with 10 segments give 100, 90 and so on down to 0
    // degrees.
    const float angle = glm::radians(startAngleDegree + angleDegree - angleDegree * float(i) / float(count));
    corners.push_back(glm::vec2(std::cos(angle), std::sin(angle)) * radius);
  }
  return corners;
}
view::Model CreateMesh(const Sector& sector) {
  constexpr glm::vec3 kUp{0, 1, 0};
  const view::Outline corners = sector.Corners();
  const auto at = [&](std::size_t i) { return glm::vec3(corners[i].x, 0, corners[i].y); };
  view::MeshBuilder mesh;
  mesh.Brush({0.15f, 0.85f, 0.35f});
  // Each pair of neighbours on the rim forms a triangle with the middle: 12 corners make 10 of
  // them.
  for (std::size_t i = 1; i + 1 < corners.size(); ++i) {
    mesh.Triangle(at(0), at(i), at(i + 1), kUp, kUp, kUp);
    // The same triangle wound the other way shows from the other side. Its normals still point up,
    // so both sides are lit alike.
    mesh.Triangle(at(0), at(i + 1), at(i), kUp, kUp, kUp);
  }
  return view::Finish(mesh);
}

static void Lay(const List<std::string>& words) {
  constexpr const char* kName = "TestCreateFanShaped";
  constexpr float kOverWater = 0.3f;
  if (const auto last = Scene().Find(kName)) Destroy(last);
  const auto ship = StageShip();
  if (words.empty() || !ship) return;
  const auto number = [&](std::size_t i, float usual) {
    return i < words.size() ? ParseStrict<float>(words[i]) : usual;
  };
  SceneObject& object = Scene().NewObject(kName);
  // The place is taken once, so the fan stays where it was laid when the ship moves on.
  object.position = ship->GetPosition() + glm::vec3(0, kOverWater, 0);
  ModelRenderer& shown = object.Add<ModelRenderer>();
  shown.model = CreateMesh({number(0, 0), number(1, 0), number(2, 100), std::min(int(number(3, 10)), 360)});
  shown.castsShadows = false;
}
const ConsoleCommand kSector{
    "Sector", "Lay a part of a disc round the ship: sector RADIUS START ANGLE SEGMENTS; alone: takes it away", Lay};
