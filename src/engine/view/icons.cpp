#include "engine/view/icons.h"

#include <vector>

#include "engine/view/art/adjutant.h"
#include "engine/view/art/animals.h"
#include "engine/view/art/icon_kit.h"
#include "engine/view/art/portrait.h"
#include "engine/view/art/soft_painter.h"

namespace view {

// Pictures with drawings of their own.
static constexpr struct {
  bool (*has)(std::string_view name);
  Image (*draw)(std::string_view name, int edge);
} kKinds[] = {{HasFace, DrawFace}, {HasAdjutant, DrawAdjutant}, {HasAnimal, [](std::string_view name, int edge) {
                                                                   return DrawAnimal(name, edge);
                                                                 }}};

static bool HasArrow(std::string_view name) { return name.ends_with('+') || name.ends_with('-'); }

static std::vector<const char*> Layers(std::string_view name) {
  const auto art = kIconArt.find(name);
  if (art != kIconArt.end()) return art->second;
  static const char* const grounds[] = {"navy R 8 8 84 84 18", "violet R 8 8 84 84 18", "green R 8 8 84 84 18",
                                        "crimson R 8 8 84 84 18"};
  std::uint32_t sum = 0;
  for (const char c : name) sum = sum * 31 + static_cast<unsigned char>(c);
  return {grounds[sum / 7 % 4], "white M 18 56 H 82 L 72 74 H 28 Z M 38 56 V 42 H 62 V 56 Z M 47 42 V 26 H 53 V 42 Z"};
}

bool HasIcon(std::string_view name) {
  for (const auto& kind : kKinds)
    if (kind.has(name)) return true;
  if (HasArrow(name)) name.remove_suffix(1);
  return kIconArt.contains(name);
}

Image DrawIcon(std::string_view name, int edge) {
  for (const auto& kind : kKinds)
    if (kind.has(name)) return kind.draw(name, edge);
  SoftPainter painter{ivec2(edge)};
  for (const char* layer : Layers(HasArrow(name) ? name.substr(0, name.size() - 1) : name)) painter.Add(layer);
  if (name.ends_with('+')) painter.Add("lime T 0 M 76 50 L 99 76 H 86 V 99 H 66 V 76 H 53 Z");
  if (name.ends_with('-')) painter.Add("red T 0 M 76 99 L 99 73 H 86 V 50 H 66 V 73 H 53 Z");
  return painter.Finish();
}

}
