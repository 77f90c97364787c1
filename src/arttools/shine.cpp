// Sliders for the surface of what the ship wears: how smooth it is, how much of a metal, and how dark its outline.
#include "arttools/stage_ship.h"
#include "battle/ships/ShipController.h"
#include "core/console_command.h"
#include "engine/widgets/controls.h"
#include "engine/world/model.h"

namespace {
class ShineSliders : public Component {
 public:
  void Update() override {
    static constexpr const char* kProperties[] = {"_Glossiness", "_Metallic", "_Outline"};
    const auto ship = StageShip();
    const auto sliders = Object().GetBelow<Slider>();
    for (const auto& surface : ship ? ship->GetActorBody()->GetBelow<ModelRenderer>() : List<Weak<ModelRenderer>>())
      for (std::size_t i = 0; i < sliders.size(); ++i)
        surface->material.Own()->numbers[kProperties[i]] = sliders[i]->Value();
  }
};
}
const ConsoleCommand kShine{"Shine", "Sliders for the shine of what the ship wears; once more: hides them.",
                            [](const List<std::string>&) {
                              const auto window = ToggleWindow("ShineSliders");
                              if (!window) return;
                              const auto sliders = window->GetBelow<Slider>();
                              sliders[0]->SetQuietly(0.4f);   // as painted steel
                              window->Add<ShineSliders>();
                            }};
