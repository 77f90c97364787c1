/*
 * Keeps the areas that the server announces, by unit index, and draws them. Resize and Move only
 * store where an area is bound; Update carries it there frame by frame, then refreshes its effect
 * and the chart. Position and radius live in area.seen, which the drawing, the chart and the tests
 * on places all read, so a torpedo is tested against the area as it stands at that moment.
 */
#include "battle/surroundings/GrassAreas.h"

#include "battle/control/angles.h"
#include "core/assets/resources.h"
#include "core/scenes/scene_objects.h"
#include "data/global/matches/arena.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBattleCircleEffects.h"
using namespace PROTO_ARENA_LOGIC;

constexpr std::uint32_t kCircle = 0, kRectangle = 1;   // shapes
constexpr std::uint32_t kEndsTorpedoes = 1;            // a use
constexpr std::uint32_t kLastStraightWay = 1;          // types 0 and 1 are straight; round ones don't tell where to

GrassAreas& GrassAreas::Here() {
  // Held weakly: if the object is destroyed, the next call makes a new one, which has no areas
  // yet.
  static Weak<GrassAreas> here;
  if (!here) here = &Scene().NewObject("_GrassManager_").Add<GrassAreas>();
  return *here;
}

static Weak<SceneObject> NewEffect(SceneObject& parent, const RoyaleArea& area) {
  // Without a row, a name or a resource there is no picture, but the area still counts in the
  // tests on places.
  const auto row = FindMetaData<StdBattleCircleEffects>(area.ParticleType);
  if (!row || row->Effects.empty()) return nullptr;
  auto effect = ResourceManagerSubsystem::LoadResourceInstance(Format("Particles/ParticlesCommon/{0}", row->Effects));
  if (!effect) return nullptr;
  const bool isOurs = area.Camp == Datas<Arena>().GetMyLoadingCamp();
  // With Is_Camp 1 the effect has a part for each side, and the one that does not fit is switched
  // off.
  if (row->Is_Camp == 1)
    for (const auto& [name, isShown] : {std::pair(row->MyCamp, isOurs), std::pair(row->EnemyCamp, !isOurs)})
      if (const auto part = GameUtil::FindSubGameObject(effect.get(), name)) part->SetActive(isShown);
  return &parent.Adopt(std::move(effect));
}

void GrassAreas::Add(const TSM_INIT_GRASS& told) {   // once more: what it is at goes on
  const auto known = mAreas.find(told.unitindex);
  // A copy, because Remove erases the entry it is taken from.
  const Area before = known == mAreas.end() ? Area{} : known->second;
  Remove(told.unitindex);
  Area& area = mAreas[told.unitindex];
  area.way = before.way;
  area.growth = before.growth;
  // The range is told in hundredths: 2500 becomes 25.
  area.seen = {.UintIndex = int(told.unitindex),
               .ParticleType = int(told.type),
               .Camp = told.owercampid,
               .Postion = {told.position_x, 0, told.position_z},
               .Range = told.range / 100};
  // Half of each side, as Holds measures from the centre: a fWight of 80000 is 40 units across and
  // gives 20.
  area.half = glm::vec2(told.fWight, told.fHight) / 2.f / 2000.f;   // told in 2000ths of a unit
  area.heading = told.fAngle;
  area.shape = told.circlerange_type;
  area.skill = told.skillparam;
  area.use = told.use_type;
  area.effect = NewEffect(Object(), area.seen);
  Place(area);
  ShowOnChart(area);
  // A way that is still under way is kept; the told one would start it again from its own
  // StartTime.
  if (area.way.moves <= 0) Move(told.unitindex, told.move_info);
}
void GrassAreas::Remove(std::uint32_t unit) {
  const auto area = mAreas.find(unit);
  if (area == mAreas.end()) return;
  if (area->second.effect) Destroy(area->second.effect);
  // Needs area.seen, so it comes before the erase.
  UpdateFogArean(area->second.seen, false);
  mAreas.erase(area);
}
void GrassAreas::RemoveAll() {
  while (!mAreas.empty()) Remove(mAreas.begin()->first);
}

void GrassAreas::Resize(const TSM_CHANGE_GRASS& change) {
  const auto found = mAreas.find(change.unitindex);
  if (found == mAreas.end()) return;
  Area& area = found->second;
  // Update blends between the two: from 1000 to 2000 with an interval of 4000, the radius goes
  // from 10 to 20 and is 12.5 after one second.
  area.growth.from = change.old_range / 100;
  area.growth.to = change.range / 100;
  area.growth.since = gClock.seconds;
  // Above 0 even for an interval of 0, because Update divides by it and takes 0 to mean that
  // nothing is changing.
  area.growth.seconds = std::max(float(change.interval) / 1000, 0.001f);
}
void GrassAreas::Move(std::uint32_t unit, const Ref<TMoveInfo>& way) {
  const auto found = mAreas.find(unit);
  if (found == mAreas.end() || !way || way->Type > kLastStraightWay || !way->Straight) return;
  const TStraightMove& straight = *way->Straight;
  Area& area = found->second;
  area.way.from = {straight.StartPos->px, straight.StartPos->py, straight.StartPos->pz};
  area.way.to = {straight.EndPos->px, straight.EndPos->py, straight.EndPos->pz};
  // StartTime counts as time already spent: 3 out of a TotalTime of 10 puts the area at 30 percent
  // of its way.
  area.way.moved = float(straight.StartTime);
  area.way.moves = std::max(float(straight.TotalTime), 0.001f);
}

void GrassAreas::Place(Area& area) {
  constexpr float kPictured = 40;   // units across, of the effects
  if (!area.effect) return;
  area.effect->position = area.seen.Postion;
  area.effect->scale =
      area.shape == kCircle ? glm::vec3(area.seen.Range / kPictured) : glm::vec3(area.half.x, 1, area.half.y);
  if (area.shape != kCircle) area.effect->SetAngles({0, area.heading, 0});
}

void GrassAreas::ShowOnChart(const Area& area) {   // which draws circles only
  if (area.shape == kCircle) UpdateFogArean(area.seen, true);
}

void GrassAreas::Update() {
  for (auto& [unit, area] : mAreas) {
    // Noted before the steps below, which set these times to 0 at the end: the last step still has
    // to be drawn.
    const bool isMoving = area.way.moves > 0, isChanging = area.growth.seconds > 0;
    if (isMoving) {
      // Held to the full time, so the area stops exactly at its goal however long the frame was.
      area.way.moved = std::min(area.way.moved + gClock.delta, area.way.moves);
      area.seen.Postion = glm::mix(area.way.from, area.way.to, area.way.moved / area.way.moves);
      if (area.way.moved >= area.way.moves) area.way.moves = 0;
    }
    if (isChanging) {
      const float part = std::min(float(gClock.seconds - area.growth.since) / area.growth.seconds, 1.f);
      area.seen.Range = glm::mix(area.growth.from, area.growth.to, part);
      if (part >= 1) area.growth.seconds = 0;
    }
    if (!isMoving && !isChanging) continue;
    Place(area);
    ShowOnChart(area);
  }
}

// Where it is drawn

bool GrassAreas::Holds(const Area& area, glm::vec3 place) const {
  // Height plays no part; off.y is the distance in z.
  const glm::vec2 off{place.x - area.seen.Postion.x, place.z - area.seen.Postion.z};
  if (area.shape == kCircle) return glm::length(off) <= area.seen.Range;
  if (area.shape != kRectangle) return false;
  const glm::vec3 ahead = Ahead(area.heading);   // as its effect lies
  // Turns the offset into the rectangle's own axes: with ahead at (0, 0, 1), across is off.x and
  // along is off.y.
  const float across = off.x * ahead.z - off.y * ahead.x, along = off.x * ahead.x + off.y * ahead.z;
  // A point right on the edge is outside here, but inside for a circle.
  return std::abs(across) < area.half.x && std::abs(along) < area.half.y;
}
bool GrassAreas::EndsTorpedo(glm::vec3 place, std::uint32_t camp) const {
  return std::ranges::any_of(mAreas, [&](auto& entry) {
    const Area& area = entry.second;
    // An area lets the torpedoes of its own camp pass.
    return area.use == kEndsTorpedoes && area.seen.Camp != camp && Holds(area, place);
  });
}
GrassAreas::Zone GrassAreas::ZoneAt(glm::vec3 place) const {
  // Where zones overlap, the first in the map's order wins; areas without a skill are passed over.
  for (const auto& [unit, area] : mAreas)
    if (area.skill && Holds(area, place)) return {unit, area.skill};
  return {};
}
