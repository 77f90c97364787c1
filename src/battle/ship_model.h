// The models of ships. They are built at a tenth of a unit a metre; the bow points along z, y = 0 is the waterline.
#pragma once
#include <memory>

#include "engine/scene/scene_object.h"
#include "engine/view/ships.h"

struct StdPainting;
struct StdWarship;

constexpr float kMetresPerUnit = 10;

view::ShipSpec LookOf(const StdWarship& ship);                              // as she leaves the yard
view::ShipSpec Painted(view::ShipSpec look, const StdPainting& painting);   // wearing a hull paint
std::unique_ptr<SceneObject> NewShipModel(const StdWarship& ship, const view::ShipSpec& look);
void ShowLook(SceneObject& shipBody, const view::ShipSpec& look);
