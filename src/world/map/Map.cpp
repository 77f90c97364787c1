/*
 * Keeps the sea chart's data: a square of grids with depths, owners and marks, and the colours of
 * the countries. The constructor sets the depths and shares the chart with the sheet in the scene,
 * so later changes need no handing over. Owners are stored as tones, which ToneOf gives out, and 0
 * stands for no colour. Update moves the pulse on and carries each falling grid to its new colour.
 */
#include "world/map/Map.h"

#include <cmath>

#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/view/sea_chart.h"
#include "engine/world/model.h"
#include "tables/StdSLGClientWarMap.h"
#include "tables/StdSLGWarMap.h"
#include "world/map/war_places.h"
using view::SeaChart;

constexpr int kSide = kMapSide + 2;   // open sea all round it

static const float* HeightOf(const std::string& ground) {   // none: it stands on the ground
  // Static, so that the pointer handed back stays valid after the call.
  static const Dict<std::string, float> heights{{"deep_1", -0.62f},  {"deep_2", -0.52f}, {"reef", -0.16f},
                                                {"shallows", -0.2f}, {"shore", 0.36f},   {"ice", 0.4f},
                                                {"sand", 0.34f}};
  return heights.TryGet(ground);
}
static std::size_t PlaceOf(Cell cell) {
  if (!IsGridInMap(cell)) throw GameError("a grid outside the map");
  // The grids lie row after row: cell {3, 2} is at 2 * kSide + 3. Callers that may hold a cell
  // outside the map check it first, as this throws.
  return std::size_t(cell.y) * kSide + cell.x;
}

Map::Map(SceneObject& sheet) : mChart(std::make_shared<SeaChart>()) {
  mChart->side = kSide;
  // The depth for grids that the table leaves out or whose ground has no height of its own.
  mChart->heights.assign(kSide * kSide, -0.6f);
  mChart->grids.resize(kSide * kSide);
  for (const auto& [id, row] : GetMetaDataMap<StdSLGClientWarMap>())
    if (const float* height = HeightOf(row->Res); height && IsGridInMap({row->X, row->Y}))
      mChart->heights[PlaceOf({row->X, row->Y})] = *height;
  sheet.Add<ChartSheet>().chart = mChart;
}

int Map::ToneOf(int country) {
  const view::Colour colour = ColourOfCountry(country);
  if (!colour) return 0;
  const auto known = std::ranges::find(mCountries, country);
  // Tones start at 1, since 0 means none. With countries 7 and 3 known, 3 gives 2 and a newcomer
  // gets 3.
  if (known != mCountries.end()) return int(known - mCountries.begin()) + 1;
  // Once the colours are used up, each further country shares the last one and isn't remembered.
  if (mCountries.size() == SeaChart::kMostColours) return int(mCountries.size());
  // Both lists grow together, so that a place in one is the same place in the other.
  mCountries.push_back(country);
  mChart->colours.push_back(colour);
  return int(mCountries.size());
}
void Map::SetOwn(int country) { mChart->own = ToneOf(country); }

int Map::EighthTowards(Cell cell, int tone) const {
  constexpr Cell kAround[] = {{1, 0}, {1, 1}, {0, 1}, {-1, 1}, {-1, 0}, {-1, -1}, {0, -1}, {1, -1}};
  // Finds the first neighbour that already has the tone, counting in eighths of a turn from +x:
  // one at {-1, 0} gives 4. Without such a neighbour the result is 0, the same as for +x.
  for (int i = 0; i < 8; ++i) {
    const Cell next{cell.x + kAround[i].x, cell.y + kAround[i].y};
    if (IsGridInMap(next) && mChart->grids[PlaceOf(next)].owner == tone) return i;
  }
  return 0;
}

void Map::SetCountry(int gridId, int country, bool isFalling) {
  const Cell cell = SLGWarMapDataIdToPos(gridId);
  if (!IsGridInMap(cell)) return;   // a capital at the border reaches over it, and some countries have none
  SeaChart::Grid& grid = mChart->grids[PlaceOf(cell)];
  const int tone = ToneOf(country);
  // News that changes nothing must not start the wave again.
  if (grid.owner == tone) return;
  grid.before = grid.owner;
  grid.owner = std::uint8_t(tone);
  // 255 means that the change is complete, so the new colour is there at once.
  if (!isFalling) return void(grid.taken = 255);
  grid.taken = 0;
  // The low four bits keep the marks and the upper four take the direction: marks 5 and direction
  // 4 give 69.
  grid.marks = std::uint8_t((grid.marks & 15) | EighthTowards(cell, tone) << 4);
  mFalling.push_back(gridId);
}

static void SetMark(SeaChart::Grid& grid, SeaChart::Mark mark, bool isSet) {
  grid.marks = std::uint8_t(isSet ? grid.marks | mark : grid.marks & ~mark);
}
void Map::SetMapTitleBreach(int gridId, bool hasRoom) {
  const Cell cell = SLGWarMapDataIdToPos(gridId);
  if (IsGridInMap(cell)) SetMark(mChart->grids[PlaceOf(cell)], SeaChart::HasRoom, hasRoom);
}
void Map::Choose(const List<int>& grids) {
  // All grids are cleared first, so the list replaces the former choice instead of adding to it.
  for (SeaChart::Grid& grid : mChart->grids) SetMark(grid, SeaChart::Chosen, false);
  for (const int id : grids)
    if (const Cell cell = SLGWarMapDataIdToPos(id); IsGridInMap(cell))
      SetMark(mChart->grids[PlaceOf(cell)], SeaChart::Chosen, true);
}

void Map::CreateFog() {
  for (SeaChart::Grid& grid : mChart->grids) SetMark(grid, SeaChart::Hidden, true);
}
// Takes a cell rather than an id, and one outside the map throws here instead of being passed
// over.
void Map::AddMaskPoint(Cell cell) { SetMark(mChart->grids[PlaceOf(cell)], SeaChart::Hidden, false); }
void Map::RemoveMaskPoint(Cell cell) { SetMark(mChart->grids[PlaceOf(cell)], SeaChart::Hidden, true); }

void Map::Update() {
  constexpr float kFall = 0.5f, kPulse = 3.2f, kFaintest = 0.2f;   // seconds, seconds, strength
  mPulseTime = std::fmod(mPulseTime + gClock.delta, kPulse);
  // Falls and rises in a straight line: 1 at the start, 0.6 after 0.8 seconds, 0.2 after 1.6, and
  // back to 1 at 3.2.
  mChart->pulse = kFaintest + (1 - kFaintest) * std::abs(1 - 2 * mPulseTime / kPulse);
  std::erase_if(mFalling, [&](int id) {
    SeaChart::Grid& grid = mChart->grids[PlaceOf(SLGWarMapDataIdToPos(id))];
    // The byte drops fractions, so a very short frame would add nothing; hence the step of at
    // least 1. A frame of 1/60 second adds 8.5, which takes 0 to 8. The cap keeps the byte from
    // running over.
    grid.taken = std::uint8_t(std::min(grid.taken + std::max(255 * gClock.delta / kFall, 1.f), 255.f));
    return grid.taken == 255;
  });
}
