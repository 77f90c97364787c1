/*
 * Draws sea charts centred on the rect, with icons for landmarks or capitals on top. The name
 * picks the chart: a numbered sea, the world with its capitals, or the war sea without sites.
 * Offsets are not scaled, so a smaller rect crops the map.
 */
#include "art/sea_maps.h"

#include <algorithm>

#include "art/chart.h"
#include "engine/view/pictures.h"
#include "engine/view/theme.h"

namespace view {

namespace {

constexpr vec2 LANDMARK{540, -214};   // from the middle, downwards: above the last stage

struct Capital {
  vec2 place;
  int country;
};
constexpr Capital CAPITALS[] = {{{52, -78}, 1},   {{-234, -247}, 2}, {{429, -195}, 3}, {{325, 195}, 4},
                                {{-507, -52}, 5}, {{-299, 221}, 6}};   // where the rules have them, times 1.3

// One digit from 1 to 8 is accepted; "sea_9" and "sea_10" both give 0, which callers read as no
// numbered sea.
int SeaNumber(std::string_view name) {
  return name.size() == 5 && name.starts_with("sea_") && name[4] >= '1' && name[4] <= '8' ? name[4] - '0' : 0;
}

Chart ChartOf(std::string_view name) {
  if (const int sea = SeaNumber(name)) {
    Chart chart{.tones = SeaTones(sea), .seed = sea * 5.3f + 2, .dry = -0.16f, .monsters = false};
    chart.sites.push_back({LANDMARK + vec2(0, 34), 96});
    return chart;
  }
  Chart chart{.seed = 3, .rose = {560, -190}};
  if (name == "war_sea") return chart;
  for (const Capital& capital : CAPITALS)
    chart.sites.push_back({capital.place + vec2(0, 14), 84, theme::COUNTRY[capital.country - 1] >> 8, 236});
  return chart;
}

}

bool HasSeaMap(std::string_view name) { return name == "world_sea" || name == "war_sea" || SeaNumber(name); }

void DrawSeaMap(Canvas& canvas, const Rect& rect, const std::string& name) {
  if (rect.w <= 0 || rect.h <= 0) return;
  // The origin passed on below is about minus half the size in steps of 4: 1000 gives -500, and so
  // does 1003. That keeps the chart's zero near the middle, where the icons count from.
  const ivec2 size = glm::max(ivec2(rect.w, rect.h), 8);
  canvas.Picture(rect, DrawnPicture("sea map " + name, size,
                                    [=] { return PaintChart(ChartOf(name), vec2(-size / 8 * 4), size); }));
  const vec2 middle = rect.Centre();
  canvas.Clip(rect);
  if (const int sea = SeaNumber(name))
    canvas.Icon(Rect::Around(middle + LANDMARK, 190), "career_sea_" + std::to_string(sea));
  else if (name == "world_sea")
    for (const Capital& capital : CAPITALS)
      canvas.Icon(Rect::Around(middle + capital.place, 150), "capital_" + std::to_string(capital.country));
  canvas.Unclip();
}

}
