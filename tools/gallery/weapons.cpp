// All weapons as large as the storage shows them: whoever doesn't know the game must tell them apart.
#include "art/kits.h"
#include "tools/gallery/parts.h"

namespace gallery {

namespace {

class WeaponSheet : public Sample {
  void Draw(Stage& stage, float) override {
    constexpr float kCell = 104, kIcon = 92;
    Canvas& canvas = stage.canvas;
    const Rect page = canvas.Whole();
    canvas.Draw({.rect = page, .fill = {0x16304aff, 0x081420ff}});
    vec2 at(MARGIN, 6);
    for (const auto& [name, drawing] : kWeapons) {
      const Rect cell{at.x, at.y, kCell, kCell + 14};
      canvas.Icon({cell.x + 6, cell.y + 4, kIcon, kIcon}, std::string(name) + ":red");
      canvas.Text({cell.x, cell.y + kIcon + 4, cell.w, 18}, std::string(name), CAPTION.At(Align::Centre));
      at.x += kCell;
      if (at.x + kCell > page.w) at = {MARGIN, at.y + kCell + 14};
    }
  }
};

}

std::unique_ptr<Sample> MakeWeapons() { return std::make_unique<WeaponSheet>(); }

}
