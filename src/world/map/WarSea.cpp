/*
 * Draws the living part of the war's chart in layers: creatures of the open sea, then capitals and
 * other sites, then marches with their ships on top. Draw makes a Painter for each picture, which
 * holds the middle of the widget, the view and the scale. Positions go from grid to cell to chart
 * to screen, and what lies outside is skipped. Movement comes from the clocks alone, with no state
 * kept between pictures; only the sorted list of grids stays in the widget.
 */
#include "world/map/WarSea.h"

#include <cmath>

#include "art/places.h"
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_marches.h"
#include "data/tables/queries.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/view/pictures.h"
#include "engine/view/theme.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tables/StdSLGWarBuilding.h"
#include "tables/StdSLGWarCountry.h"
#include "tables/StdSLGWarMap.h"
#include "world/map/SLGMapSubSystem.h"
#include "world/map/war_places.h"
using PROTO_SOCIAL_SLG_WAR::TMovingTeamDetail;
using view::Canvas, view::Colour, view::Rect, glm::vec2;

namespace {

struct Site {
  int grid;
  std::string art;   // "fishery_3"
  float edge;        // of its picture, when the view is nearest
};

// From the upper border of the chart down, so that each building stands before those behind it.
List<int> AllGrids() {
  List<int> grids;
  for (const auto& row : EveryRow<StdSLGWarMap>()) grids.push_back(row->ID);
  // At turns the y axis over, so a larger y on the chart is higher on the screen and must be drawn
  // earlier.
  Sort(grids,
       [](int a, int b) { return CellToWorld(SLGWarMapDataIdToPos(a)).y > CellToWorld(SLGWarMapDataIdToPos(b)).y; });
  return grids;
}

// The offsets name the grids a building covers, seen from its own. A list of just 0 means one
// grid; 0 and 1 mean two, and the site gets the larger picture.
bool CoversSeveralGrids(int building) {
  const auto offsets = GetPropertyList<std::int32_t>(GetMetaData<StdSLGWarBuilding>(building), "AreaGridID");
  return AnyOf(offsets, [](int offset) { return offset != 0; });
}

// At the nearest zoom mScale is 1. When the view's zoom value is twice kNearest it is 0.5, and
// pictures shrink to half.
class Painter {
 public:
  Painter(Canvas& canvas, const Rect& screen, SLGMapManager& view)
      : mCanvas(canvas), mMiddle(screen.Centre()), mView(view), mScale(SLGMapManager::kNearest / view.GetZoom()) {}

  void DrawSites(const List<int>& grids) {
    constexpr float kLarge = 270, kSmall = 200;
    DrawCapitals();
    List<int> capitals;   // buildings
    for (const auto& country : EveryRow<StdSLGWarCountry>()) capitals.push_back(country->CenterGridID);
    for (const int grid : grids) {
      // Tested before the building is looked up, so the size isn't known yet and the larger one is
      // assumed.
      if (!IsSeen(At(CellCenterToPos(SLGWarMapDataIdToPos(grid))), kLarge)) continue;
      const int building = BuildingOfPlace(grid);
      // DrawCapitals has already drawn these buildings; without this test they would appear twice.
      if (!building || capitals.Contains(building)) continue;
      const auto known = Datas<WarMap>().GetMapGridInfo(grid);
      DrawSite({grid, PictureOfPlace(grid), CoversSeveralGrids(building) ? kLarge : kSmall},
               known ? ColourOfCountry(int(known->CountryID)) : 0);
    }
  }
  void DrawCapitals() {
    for (const auto& country : Datas<WarMap>().SLGMapCountryInfos)
      if (const auto row = FindMetaData<StdSLGWarCountry>(country->ID)) {
        const std::string told = row->CountryPicture;
        // If the picture in the table doesn't exist, country 3 falls back to "capital_3".
        const std::string picture = view::HasPlace(told) ? told : Format("capital_{0}", country->ID);
        DrawSite({int(country->MainCityGridID), picture, 330}, ColourOfCountry(row->ID));
      }
  }

  // Where nothing is worth taking, the sea has inhabitants of its own.
  void DrawCreatures() {
    constexpr int kBlock = 8, kEdge = 120;
    static const char* const creatures[] = {"chart_whale", "chart_current", "chart_serpent", "chart_wind",
                                            "chart_kraken"};
    for (int block = 0; block < kMapSide; ++block) {
      // The place and kind follow from the block's number, so creatures don't jump between
      // pictures. Block 10 gives 370 % 64 = 50, x = 16 and y = 8, hence cell 19,15 and creature 0,
      // the whale. As 37 is odd, the first 64 blocks get different values of dice.
      const int dice = block * 37 % 64, x = block % 8 * kBlock, y = block / 8 * kBlock;
      const Cell cell{x + 1 + dice % kBlock, y + 1 + dice / kBlock};
      const vec2 at = At(CellCenterToPos(cell));
      if (dice % 3 == 0 || !IsSeen(at, kEdge) || !IsOpenSea(cell)) continue;
      // The dice shifts the phase, so that the creatures don't all bob together.
      const float rise = 3 * std::sin(float(gClock.seconds) * 0.8f + dice);
      const view::Pushed pushed(mCanvas,
                                {.move = at + vec2(0, rise), .scale = vec2(mScale), .alpha = 0.5f, .moving = true});
      mCanvas.Icon(Rect::Around({0, 0}, kEdge), creatures[dice % 5]);
    }
  }

  void DrawMarch(const TMovingTeamDetail& march) {
    const Colour colour = ToneOf(march);
    const vec2 from = At(CellCenterToPos(SLGWarMapDataIdToPos(march.SourceGridID))),
               to = At(CellCenterToPos(SLGWarMapDataIdToPos(march.TargetGridID))), ship = At(PlaceOfMarch(march));
    DrawWay(from, ship, to, colour);
    DrawWake(from, ship, to);
    DrawShip(ship, to - from, colour);
  }

 private:
  // Looks at the 5 by 5 cells around. A cell without a row in the table also fails, which keeps
  // creatures away from the chart's edge.
  static bool IsOpenSea(Cell cell) {
    for (int x = -2; x <= 2; ++x)
      for (int y = -2; y <= 2; ++y) {
        const int grid = SLGWarMapPosToDataId({cell.x + x, cell.y + y});
        if (!FindMetaData<StdSLGWarMap>(grid) || BuildingOfPlace(grid)) return false;
      }
    return true;
  }
  vec2 At(vec2 point) const { return mMiddle + mView.PointToScreen(point) * vec2(1, -1); }
  // The reach widens the screen on all sides, so a picture isn't dropped while part of it still
  // shows. With a half width of 960 and a reach of 92, it counts as seen up to 1052 from the
  // middle.
  bool IsSeen(vec2 at, float reach) const {
    const vec2 off = glm::abs(at - mMiddle), half = mCanvas.Size() / 2.f;
    return off.x < half.x + reach && off.y < half.y + reach;
  }

  void DrawSite(const Site& site, Colour owner) {
    constexpr float kFoot = 0.23f;   // its ground stands below the picture's middle
    const vec2 at = At(CellCenterToPos(SLGWarMapDataIdToPos(site.grid)));
    if (!IsSeen(at, site.edge)) return;
    // The drawing inside uses sizes for the nearest view; the pushed scale fits them to the zoom.
    // An edge of 200 is lifted by 46 before scaling.
    const view::Pushed pushed(mCanvas, {.move = at, .scale = vec2(mScale), .moving = true});
    view::DrawPlace(mCanvas, Rect::Around({0, -kFoot * site.edge}, site.edge), site.art, gClock.seconds, owner);
  }

  static Colour ToneOf(const TMovingTeamDetail& march) {
    // Indexed by the march's type, so the order must stay that of the enumeration.
    constexpr Colour tones[] = {view::theme::GOLD, view::theme::ALLY, view::theme::ENEMY};
    return tones[int(GetMapMoveTeamType(march))];
  }

  // Dashes that run towards the goal; those behind the ship are faint.
  void DrawWay(vec2 from, vec2 ship, vec2 to, Colour colour) {
    constexpr float kDash = 22;
    const float length = glm::distance(from, to), done = glm::distance(from, ship);
    // Source and goal on nearly the same point have no direction, and the division below would
    // fail.
    if (length < 1) return;
    const vec2 way = (to - from) / length;
    const float flow = float(std::fmod(gClock.seconds * 16, kDash));
    // Starts one step early, so that a dash can slide in at the source. After 1 second flow is 16:
    // the first dash runs from -6 to 6.1 and is cut to 0 to 6.1, the next begins at 16.
    for (float start = flow - kDash; start < length; start += kDash) {
      const float a = std::max(start, 0.f), b = std::min(start + kDash * 0.55f, length);
      if (b <= a || !IsSeen(from + way * a, kDash)) continue;
      // A wider dark line goes below the coloured one, so the dash stands out from the sea.
      mCanvas.Line(from + way * a, from + way * b, 7, 0x050c1680);
      mCanvas.Line(from + way * a, from + way * b, 4, view::Fade(colour, b < done ? 0.35f : 1));
    }
  }

  void DrawWake(vec2 from, vec2 ship, vec2 to) {
    const float done = glm::distance(from, ship), length = glm::distance(from, to);
    // A ship at its goal leaves no wake.
    if (length < 1 || done >= length) return;
    const vec2 way = (to - from) / length, side(-way.y, way.x);
    // Pairs of soft spots behind the ship, which spread, shrink and fade: the first has size 12
    // and alpha 0.495, the ninth size 4 and alpha 0.055. The loop ends early where the wake would
    // reach back beyond the source.
    for (int i = 1; i <= 9; ++i) {
      const float back = 14.f * mScale * i;
      if (back > done) break;
      const float wide = (5 + 2.4f * i) * mScale, drift = 1.5f * std::sin(float(gClock.seconds) * 3 + i);
      for (const float hand : {-1.f, 1.f}) {
        const vec2 at = ship - way * back + side * (hand * wide + drift);
        mCanvas.Draw({.rect = Rect::Around(at, (13 - i) * mScale),
                      .radius = 8,
                      .soft = 3,
                      .fill = view::Fade(0xe8f6ffff, 0.55f * (1 - i / 10.f))});
      }
    }
  }

  // Four pictures for all ways: two are drawn, the others mirrored.
  void DrawShip(vec2 at, vec2 way, Colour colour) {
    constexpr int kEdge = 92;
    if (!IsSeen(at, kEdge)) return;
    // These are screen directions, where y grows downwards. Unmirrored, the first picture serves
    // ships heading right, the second those heading left.
    const bool comesCloser = way.y > 0, isMirrored = comesCloser ? way.x < 0 : way.x > 0;
    const std::string art = comesCloser ? "war_fleet_1" : "war_fleet_2";
    const int pixels = int(kEdge * mCanvas.PixelsPerUnit());
    const view::PictureId picture = view::DrawnPicture(Format("march {0} {1}", art, colour), glm::ivec2(pixels),
                                                       [=] { return view::DrawPlace(art, pixels, colour); });
    // Ships shrink less than the sites, so they can still be made out from afar: at a scale of 0.5
    // the size is 62.1, not 46.
    const float size = kEdge * (0.35f + 0.65f * mScale),
                bob = 1.6f * std::sin(float(gClock.seconds) * 2 + at.x * 0.01f);
    // To mirror, the part starts at the right border and has a negative width.
    mCanvas.Draw({.rect = Rect::Around(at + vec2(0, bob - size * 0.14f), size),
                  .picture = picture,
                  .part = {isMirrored ? 1.f : 0.f, 0, isMirrored ? -1.f : 1.f, 1}});
  }

  Canvas& mCanvas;
  vec2 mMiddle;
  SLGMapManager& mView;
  float mScale;   // 1: nearest
};

}

// The way is covered evenly in time: start 100, arrival 300 and now 150 give a quarter. Before the
// start the march stays at its source, after arrival at its goal, and one without a duration is
// already there.
glm::vec2 PlaceOfMarch(const TMovingTeamDetail& march) {
  const double time = double(march.ArriveTime) - march.StartTime;
  const float part = time > 0 ? float(std::clamp((ServerSeconds() - march.StartTime) / time, 0., 1.)) : 1;
  return glm::mix(CellCenterToPos(SLGWarMapDataIdToPos(march.SourceGridID)),
                  CellCenterToPos(SLGWarMapDataIdToPos(march.TargetGridID)), part);
}

void WarSea::Draw(Canvas& canvas, const Rect& place) {
  const Weak<SLGMapSubSystem> map = SLGMapSubSystem::Current();
  if (!map) return;
  // Sorted once and kept, since the order depends on the table alone.
  if (mGrids.empty()) mGrids = AllGrids();
  Painter painter(canvas, place, map->View());
  painter.DrawCreatures();
  painter.DrawSites(mGrids);
  for (const std::string& team : map->MoveLines())
    if (const auto march = Datas<WarMarches>().GetMapMoveTeam(team)) painter.DrawMarch(*march);
}
void WarSea::AddLook(Fingerprint& look) const { look.Add(gClock.seconds); }

static const ComponentWord kWord{"WarSea", AddPlain<WarSea>};
