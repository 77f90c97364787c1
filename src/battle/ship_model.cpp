// From a ship's row in the rules to what stands in the scene.
#include "battle/ship_model.h"

#include "battle/ShipMeshVisualComponent.h"
#include "core/lookups/ship_names.h"
#include "engine/world/model.h"
#include "tables/StdWarship.h"

// Turns a ship's table row into a scene object with a built model. LookOf picks the look from
// type, state and id, with cruiser for types not listed; NewShipModel hangs it below a new root
// and sizes it, and ShowLook can later change the look of the same body.
static view::ShipClass ClassOf(int type) {
  switch (type) {
    case Ship_Type_QuZhuJian: return view::ShipClass::Destroyer;
    case Ship_Type_ZhanLieJian: return view::ShipClass::Battleship;
    case Ship_Type_HangMu: return view::ShipClass::Carrier;
    case Ship_Type_QianTing: return view::ShipClass::Submarine;
    default: return view::ShipClass::Cruiser;
  }
}

view::ShipSpec LookOf(const StdWarship& ship) { return view::ShipById(ClassOf(ship.type), ship.State, ship.id); }

void ShowLook(SceneObject& shipBody, const view::ShipSpec& look) {
  // Uses the renderer that is there already, so a new look replaces the old one.
  shipBody.GetOrAdd<ModelRenderer>().Show(view::BuildShip(look));
}

std::unique_ptr<SceneObject> NewShipModel(const StdWarship& ship, const view::ShipSpec& look) {
  auto model = std::make_unique<SceneObject>(ship.res_id);
  SceneObject& body = model->NewChild(ShipMeshVisualComponent::SHIP_BODY);
  // Fits the built model to the length in the table: 200 m for a look of 250 gives 0.8, and a
  // tenth of that, 0.08, in units. Without a length the look keeps its own size. The root stays
  // unscaled.
  body.scale = glm::vec3((ship.ShipL > 0 ? ship.ShipL / look.length : 1) / kMetresPerUnit);
  ShowLook(body, look);
  return model;
}
