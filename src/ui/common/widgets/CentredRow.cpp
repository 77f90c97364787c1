// What a row shows stands in its middle, however short the texts are that the code sets; templates write CentredRow.
// CentredRow(gap=6) also moves it together, to so much room between two of them.
#include "engine/assets/templates.h"
#include "engine/widgets/label.h"

namespace {
struct CentredRow : Component {
  std::optional<float> gap;
  void LateUpdate() override {
    if (gap) MoveTogether();
    float left = HUGE_VALF, right = -HUGE_VALF;
    for (const auto& child : Object().Children()) {
      const auto widget = child->IsActive() ? child->Get<Widget>() : nullptr;
      const auto [from, to] = widget ? Shown(*widget) : std::pair(0.f, 0.f);
      if (from < to) {
        left = std::min(left, child->position.x + from);
        right = std::max(right, child->position.x + to);
      }
    }
    const float shift = left < right ? std::round((left + right) / 2) : 0;
    for (const auto& child : Object().Children()) child->position.x -= shift;
  }
  void MoveTogether() {
    float next = 0;
    for (const auto& child : Object().Children()) {
      const auto widget = child->IsActive() ? child->Get<Widget>() : nullptr;
      const auto [from, to] = widget ? Shown(*widget) : std::pair(0.f, 0.f);
      if (from < to) {
        child->position.x = next - from;
        next += to - from + *gap;
      }
    }
  }
  static std::pair<float, float> Shown(const Widget& widget) {   // without the room that a text leaves free
    const glm::vec4 box = widget.LocalBounds();
    const auto* words = dynamic_cast<const Label*>(&widget);
    if (!words) return {box.x, box.z};
    using enum Label::Align;
    const float before = words->alignment == Left ? 0 : words->alignment == Right ? 1 : 0.5f;
    const float length = words->PrintedSize().x, start = box.x + (words->width - length) * before;
    return {start, start + length};
  }
};
const ComponentWord kWord{"CentredRow", [](SceneObject& object, const TemplateSettings& settings) {
                            CentredRow& row = object.Add<CentredRow>();
                            if (settings.Has("gap")) row.gap = settings.Number("gap");
                          }};
}
