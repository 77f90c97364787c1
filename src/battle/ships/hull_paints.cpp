// The colours of hull paints and flags, by the names of their pictures in StdPainting.resource.
#include "battle/ships/ship_model.h"
#include "tables/StdPainting.h"

namespace {
struct HullPaint {
  std::string_view resource;
  glm::vec3 hull, band;   // the band runs round the funnels
  bool dazzle = false;
};
constexpr HullPaint kPaints[] = {
    {"hull_1001", {0.37f, 0.41f, 0.44f}, {0.20f, 0.23f, 0.26f}},         // navy grey
    {"hull_1002", {0.72f, 0.76f, 0.79f}, {0.40f, 0.47f, 0.54f}, true},   // winter camouflage
    {"hull_1003", {0.36f, 0.42f, 0.24f}, {0.50f, 0.42f, 0.22f}, true},   // tropical camouflage
    {"hull_1004", {0.55f, 0.57f, 0.58f}, {0.08f, 0.09f, 0.11f}, true},   // dazzle stripes
    {"hull_1005", {0.07f, 0.11f, 0.24f}, {0.50f, 0.55f, 0.66f}},         // midnight blue
    {"hull_1006", {0.52f, 0.26f, 0.13f}, {0.95f, 0.62f, 0.16f}},         // sunset orange
    {"hull_1007", {0.19f, 0.38f, 0.40f}, {0.86f, 0.34f, 0.28f}},         // coral sea
    {"hull_1008", {0.045f, 0.045f, 0.055f}, {0.30f, 0.05f, 0.05f}},      // obsidian
    {"hull_1009", {0.74f, 0.46f, 0.52f}, {0.90f, 0.80f, 0.80f}},         // blossom rain
    {"hull_1010", {0.10f, 0.08f, 0.26f}, {0.78f, 0.68f, 0.28f}, true},   // starry night
    {"hull_1011", {0.16f, 0.30f, 0.42f}, {0.70f, 0.78f, 0.82f}},         // whale song
    {"hull_1012", {0.22f, 0.06f, 0.16f}, {0.95f, 0.42f, 0.12f}, true},   // fireworks over the sea
    {"hull_1013", {0.24f, 0.41f, 0.38f}, {0.58f, 0.24f, 0.62f}, true},   // rainbow scales
    {"hull_1401", {0.80f, 0.78f, 0.72f}, {0.78f, 0.54f, 0.14f}},         // Dawnsea: white and gold
    {"hull_1402", {0.17f, 0.19f, 0.27f}, {0.62f, 0.66f, 0.80f}},         // Polaris: deep-space grey
    {"hull_1403", {0.40f, 0.13f, 0.10f}, {0.86f, 0.72f, 0.50f}},         // Redsail: vermilion
    {"hull_1404", {0.21f, 0.35f, 0.27f}, {0.72f, 0.78f, 0.58f}},         // Greenbay: jade ripple
    {"hull_1405", {0.78f, 0.85f, 0.90f}, {0.24f, 0.46f, 0.66f}},         // Frostmark: cracked ice
    {"hull_1406", {0.60f, 0.48f, 0.29f}, {0.40f, 0.14f, 0.08f}},         // Goldsands: burning sand
    {"hull_1501", {0.10f, 0.13f, 0.34f}, {0.86f, 0.66f, 0.20f}},         // royal review
    {"hull_1502", {0.06f, 0.08f, 0.16f}, {0.44f, 0.74f, 0.92f}, true},   // meteor night
    {"hull_1503", {0.46f, 0.19f, 0.11f}, {0.96f, 0.70f, 0.18f}, true},   // feather of rebirth
    {"hull_1504", {0.76f, 0.80f, 0.76f}, {0.92f, 0.74f, 0.30f}},         // wings of midsummer
    {"hull_1505", {0.60f, 0.64f, 0.70f}, {0.30f, 0.48f, 0.60f}},         // pearl of the deep
    {"hull_1506", {0.52f, 0.40f, 0.19f}, {0.30f, 0.10f, 0.05f}},         // lion's roar
    {"hull_1507", {0.12f, 0.15f, 0.25f}, {0.84f, 0.86f, 0.95f}},         // fixed star
    {"hull_1508", {0.62f, 0.70f, 0.76f}, {0.18f, 0.26f, 0.36f}},         // cloud chaser
};
}

// A ship that was bought has a metal finish (StdShipGoldType).
view::ShipSpec Polished(view::ShipSpec look, int finish) {
  static constexpr glm::vec3 metals[] = {
      {0.86f, 0.64f, 0.20f}, {0.88f, 0.76f, 0.48f}, {0.50f, 0.36f, 0.12f}, {0.86f, 0.56f, 0.46f}, {0.80f, 0.83f, 0.86f},
      {0.38f, 0.41f, 0.45f}, {0.50f, 0.74f, 0.90f}, {0.12f, 0.20f, 0.42f}, {0.60f, 0.55f, 0.86f}, {0.90f, 0.62f, 0.62f},
      {0.66f, 0.08f, 0.14f}, {0.24f, 0.27f, 0.33f}, {0.55f, 0.36f, 0.62f}, {0.93f, 0.91f, 0.82f}, {0.62f, 0.82f, 0.92f},
      {0.46f, 0.45f, 0.44f}, {0.74f, 0.56f, 0.28f}, {0.88f, 0.88f, 0.88f}};
  if (finish < 1 || finish > int(std::size(metals))) return look;
  look.band = metals[finish - 1], look.paint = glm::mix(look.paint, look.band, 0.18f);
  return look;
}

// A flag has the colours of the hull paint that it belongs to: "flag_2401" those of "hull_1401".
static std::string HullOf(std::string_view flag) {
  return "hull_1" + std::string(flag.substr(std::size("flag_2") - 1));
}

view::ShipSpec Painted(view::ShipSpec look, const StdPainting& painting) {
  const bool isFlag = painting.resource.starts_with("flag_2");
  const std::string wanted = isFlag ? HullOf(painting.resource) : std::string(painting.resource);
  for (const HullPaint& paint : kPaints) {
    if (paint.resource != wanted) continue;
    if (isFlag)
      look.flag = paint.band, look.stripe = paint.hull * 1.3f;
    else
      look.paint = paint.hull, look.band = paint.band, look.dazzle = paint.dazzle;
  }
  return look;
}
