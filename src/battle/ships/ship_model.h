// The models of ships. They are built at a tenth of a unit a metre; the bow points along z, y = 0 is the waterline.
#pragma once
#include <memory>

#include "art/ships.h"
#include "engine/scene/scene_object.h"

class AWarship;
struct StdPainting;
struct StdWarship;
struct StdWeapon;

constexpr float kMetresPerUnit = 10;

Row<StdWarship> RowToShow(const AWarship& warship);   // a ship that the rules don't know yet borrows a model
view::ShipSpec LookOf(const StdWarship& ship);        // as she leaves the yard
view::ShipSpec Remodelled(const view::ShipSpec& look, const std::string& model);   // by the name of another model
view::ShipSpec Rearmed(view::ShipSpec look, const std::string& guns);   // by their model's name; empty: her own
view::ShipSpec Armed(view::ShipSpec look, const StdWeapon& mainGun);    // as many barrels in a turret as it has
view::ShipSpec Polished(view::ShipSpec look, int finish);
view::ShipSpec Painted(view::ShipSpec look, const StdPainting& painting);   // wearing it
std::uint32_t NumberFor(const std::string& name);   // always the same: for looks that follow from names

// A model with every part that code looks for by name (ShipMeshVisualComponent.h), and a mount for each weapon slot.
std::unique_ptr<SceneObject> NewShipModel(const StdWarship& ship, const view::ShipSpec& look);
void ShowLook(SceneObject& shipBody, const view::ShipSpec& look);

// On a mount: what stands there on the picture of the hull.
class WeaponMount : public Component {
 public:
  float reach = 3;   // metres from its pivot to the muzzles
  float height = 1.5f;
};
// A barrel "Guan01" with a "FirePos…" for each tube. The hull's picture shows the weapon itself.
std::unique_ptr<SceneObject> NewWeaponModel(const StdWeapon& weapon, const SceneObject& mount);
