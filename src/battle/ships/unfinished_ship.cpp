// Parts the picture of her hull into what is done and what isn't.
#include "battle/ships/unfinished_ship.h"

#include "battle/ships/ShipController.h"
#include "core/scenes/scene_objects.h"

// Splits a freshly built model of the ship into two meshes by asking of each corner whether its
// part is done. HullPartAt names parts of the hull by height, surface and place along her length,
// while guns go by the name of their mount. The done parts replace the hull's own mesh, and the
// rest of the hull goes to a child that later calls use again.
static bool IsOfHull(view::Surface surface) {
  return surface == view::Surface::Hull || surface == view::Surface::Planks || surface == view::Surface::FlightDeck;
}

static std::string HullPartAt(const view::ShipModel& ship, view::Surface surface, glm::vec3 place) {
  // With a length of 100, z = 20 gives 0.7, the foremost third.
  const float along = place.z / ship.spec.length + 0.5f, above = place.y - ship.deck;   // 0: her stern
  if (place.y < ship.deck * 0.4f) return "ShipBody";
  if (IsOfHull(surface) || above < 0.5f)
    return along > 0.66f ? "ShipBody_CT01" : along > 0.33f ? "ShipBody_CT02" : "ShipBody_CT03";
  if (above > ship.spec.tower * 0.75f) return "ShipBody_LD";   // masts and radars
  return along > 0.53f ? "ShipBody_JQ" : "ShipBody_DL";        // bridge, engines with their funnels
}

void SetSuperShipStatus(const ShipController& ship, const List<std::string>& done, glm::vec4 colour) {
  constexpr float kAlpha = 0.5f;
  const view::ShipModel whole = view::BuildShip(ship.PlainLook());
  SceneObject& body = *ship.GetActorBody();
  ModelRenderer& hull = *body.Get<ModelRenderer>();
  // Mounts count from 1 and radars come last: of 5 mounts with 1 radar, 1 to 4 are guns, and the
  // radar is judged as part of the hull.
  const std::size_t guns = whole.mounts.size() - std::size_t(whole.radars);
  const auto isGun = [&](const view::Vertex& corner) { return corner.mount > 0 && corner.mount <= guns; };
  const auto isDone = [&](const view::Vertex& corner, glm::vec3 middle) {
    if (!isGun(corner)) return done.Contains(HullPartAt(whole, corner.surface, middle));
    const std::size_t gun = corner.mount - 1;
    return gun < hull.turrets.size() && hull.turrets[gun] && done.Contains(hull.turrets[gun]->name);
  };
  hull.model = view::Selected(*whole.mesh, isDone);

  Weak<SceneObject> rest = GameUtil::FindSubGameObject(&body, "Unfinished");
  if (!rest) rest = &body.NewChild("Unfinished");
  rest->layer = body.layer;
  ModelRenderer& shape = rest->GetOrAdd<ModelRenderer>();
  shape.Show(whole);
  shape.model = view::Selected(*whole.mesh, [&](const view::Vertex& corner, glm::vec3 middle) {
    return !isGun(corner) && !isDone(corner, middle);
  });
  shape.castsShadows = false;
  shape.material.Own()->numbers["_Alpha"] = kAlpha;
  shape.material.Own()->colours["_LineColor"] = colour;
}
