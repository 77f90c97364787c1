// Prizes in a row stand in its middle, whether their names take one line or two; templates write CentredCells.
#include "engine/assets/templates.h"
#include "engine/widgets/label.h"

namespace {
struct CentredCells : Component {   // on a grid with one row
  void LateUpdate() override {
    const auto& cells = Object().Children();
    float low = HUGE_VALF, high = -HUGE_VALF;
    for (const auto& cell : cells)
      if (cell->IsActive()) Include(*cell, low, high);
    if (low >= high) return;
    const auto& first = *cells.begin();
    if (first->position.y != mPlace) mMiddle = first->position.y;   // the grid has put them there
    mPlace = mMiddle - std::round((low + high) / 2);
    for (const auto& cell : cells) cell->position.y = mPlace;
  }
  static void Include(const SceneObject& cell, float& low, float& high) {
    for (const auto& part : cell.Children()) {
      const auto widget = part->IsActive() ? part->Get<Widget>() : nullptr;
      const auto [from, to] = widget ? Shown(*widget) : std::pair(0.f, 0.f);
      if (from >= to) continue;
      low = std::min(low, cell.scale.y * (part->position.y + from));
      high = std::max(high, cell.scale.y * (part->position.y + to));
    }
  }
  static std::pair<float, float> Shown(const Widget& widget) {   // without the room that a text leaves free
    const glm::vec4 box = widget.LocalBounds();
    const auto* words = dynamic_cast<const Label*>(&widget);
    if (!words) return {box.y, box.w};
    const float height = std::min(words->PrintedSize().y, box.w - box.y);
    const float start = box.y + (box.w - box.y - height) * OffsetOf(words->pivot).y;
    return {start, start + height};
  }
  float mMiddle = 0, mPlace = HUGE_VALF;
};
const ComponentWord kWord{"CentredCells",
                          [](SceneObject& object, const TemplateSettings&) { object.Add<CentredCells>(); }};
}
