// Draws the islands of the scene on the sea chart.
#include "battle/control/MapSetter.h"
#include "battle/surroundings/RaidSite.h"
#include "engine/assets/templates.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/ground.h"
#include "engine/view/canvas.h"
#include "engine/widgets/widget.h"

namespace {
// Draws islands as sandy-edged green patches, and raid sites as discs with an icon, over the chart
// it lies on. FindShores turns world places into fractions of the chart, and Draw scales those to
// whatever rectangle it gets, so the lists hold for the small and the large chart alike. Update
// gathers them anew every two seconds; without a map they stay empty until a later try.
struct ChartLand : Widget {
  ChartLand() { takesRoom = false; }
  void Start() override;
  void Update() override;
  void FindShores();
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  List<view::Rect> mShores;                  // as parts of the chart
  List<std::pair<glm::vec2, bool>> mSites;   // what raids strike: where, and whether they have
  float mWait = 0;
};

void ChartLand::Start() {
  if (const auto below = Object().Parent()->Get<Widget>()) depth = below->depth;   // of the chart that it lies on
  FindShores();
}
void ChartLand::Update() {   // raids change them
  mWait -= gClock.delta;
  if (mWait < 0) {
    mWait = 2;
    FindShores();
  }
}

void ChartLand::FindShores() {
  mShores.clear();
  mSites.clear();
  const auto map = MapSetter::Instance();
  if (!map || map->MapSize <= 0) return;
  // Only obstacles count as land.
  for (const Weak<Ground>& ground : Scene().Top().GetBelow<Ground>()) {
    if (ground->area != GroundPiece::kObstacle) continue;
    // The lengths of the matrix columns give the scale, however the ground is turned.
    const glm::mat4 pose = ground->Object().WorldMatrix();
    const glm::vec2 size(ground->size.x * glm::length(glm::vec3(pose[0])),
                         ground->size.z * glm::length(glm::vec3(pose[2])));
    // MapSize is half the width of the sea: with 1000, ground 200 wide at x 500, z 500 becomes 0.1
    // of the chart around (0.75, 0.25). Its y runs down, hence the minus before z.
    const glm::vec2 part = size / (2 * map->MapSize);
    mShores.push_back(view::Rect::Around({0.5f + pose[3].x / (2 * map->MapSize), 0.5f - pose[3].z / (2 * map->MapSize)},
                                         part.x, part.y));
  }
  for (const Weak<RaidSite>& site : Scene().Top().GetBelow<RaidSite>()) {
    const glm::vec3 place = site->Object().WorldPosition() / (2 * map->MapSize);
    mSites.push_back({{0.5f + place.x, 0.5f - place.z}, site->isRuined});
  }
}

void ChartLand::Draw(view::Canvas& canvas, const view::Rect& place) {
  canvas.Clip(place);
  // All the sand comes first, so that the green of one strip covers the sand of its neighbour
  // where they touch.
  for (const bool isBeach : {true, false})
    for (const view::Rect& shore : mShores) {
      const view::Rect land{place.x + shore.x * place.w, place.y + shore.y * place.h, shore.w * place.w,
                            shore.h * place.h};
      const view::Rect part = land.Inset(isBeach ? -1.5f : -0.3f);   // strips of one island are one piece
      canvas.Draw({.rect = part, .radius = isBeach ? 1.5f : 0, .fill = isBeach ? 0xd8cfa0ff : 0x6f8a62ff});
    }
  for (const auto& [at, isRuined] : mSites) {
    const glm::vec2 middle(place.x + at.x * place.w, place.y + at.y * place.h);
    const float size = place.w * 0.055f;
    canvas.Draw(
        {.rect = view::Rect::Around(middle, size), .radius = size / 2, .fill = isRuined ? 0x4a4038ff : 0x8c9a70ff});
    canvas.Icon(view::Rect::Around(middle, size * 0.9f), isRuined ? "fire" : "tower",
                isRuined ? 0xffffffff : 0xf3f7fbff);
  }
  canvas.Unclip();
}
}
const ComponentWord kWord{"ChartLand", AddPlain<ChartLand>};
