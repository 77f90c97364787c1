/*
 * Keeps what the server lays on the sea and brings it up to date each frame. Messages fill the two
 * maps of crates and air drops, and Update then moves the planes, shows or hides crates by the own
 * ship's sight and picks the nearest crate in reach. ShowCrate compares what should be seen with
 * the model that stands, so whoever changes a crate must clear its old model first or call
 * ShowCrate afterwards. The HUD hears of changes by messages and reads the skills back through
 * SkillsInReach.
 */
#include "battle/surroundings/RoyaleSea.h"

#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/ships/PlayerShipController.h"
#include "core/assets/resources.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/global_variables.h"
#include "core/text/server_time.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdDiamondBattleSkill.h"
#include "tables/StdDiamondBattleSkillPackge.h"
using namespace PROTO_ARENA_LOGIC;

static void Tell(MsgCommand event) { GameManager::HandleMessage(MsgType_Arena, event); }
// Height is left out, so a dived ship is as near to a crate as one on the surface above it.
static float Apart(glm::vec3 one, glm::vec3 other) {
  return glm::distance(glm::vec2(one.x, one.z), {other.x, other.z});
}

RoyaleSea& RoyaleSea::Here() {
  // Weak, so that it turns empty when the scene takes the object along; the next call then makes a
  // new one.
  static Weak<RoyaleSea> here;
  if (!here) here = &Scene().NewObject("_RoyaleSea_").Add<RoyaleSea>();
  return *here;
}

// Crates

void RoyaleSea::LayCrate(const TSM_INIT_SKILLBAG& told) {
  // A unit told of again reuses its entry. Its model and circle must go, or ShowCrate would find a
  // model standing and leave it at the old place.
  Crate& crate = mCrates[told.unitindex];
  if (crate.model) Destroy(std::exchange(crate.model, nullptr));   // it may lie elsewhere now
  crate.circle.reset();
  crate.row = int(told.id);
  crate.place = {told.position_x, 0, told.position_z};
  crate.radius = told.range / 100;
  // Last, since it shows the crate by the row, place and radius set above.
  FillCrate(told.unitindex, told.skill_id);
}
void RoyaleSea::FillCrate(std::uint32_t unit, const List<std::uint32_t>& skills) {
  const auto crate = mCrates.find(unit);
  if (crate == mCrates.end()) return LogWarn(App, "nobody has told of crate {0}", unit);
  crate->second.skills = skills;
  ShowCrate(unit, crate->second);
  Tell(MsgCmd_SkillPackageUpdate);
}
void RoyaleSea::RemoveCrates() {
  for (auto& [unit, crate] : mCrates) {
    // ShowCrate takes a crate without skills off the chart and destroys its model. Clearing the
    // map alone would leave both behind.
    crate.skills.clear();
    ShowCrate(unit, crate);
  }
  mCrates.clear();
}

void RoyaleSea::ShowCrate(std::uint32_t unit, Crate& crate) {
  constexpr int kFromAfar = 2;   // ViewRange
  const auto row = FindMetaData<StdDiamondBattleSkillPackge>(crate.row);
  const auto own = PlayerShipController::GetMainPlayerController();
  // Without an own ship the sight is 0, and only crates seen from afar are shown.
  const float sight = !own                      ? 0
                      : own->IsShipDivingDown() ? own->Player().UnderWaterDetectionRange()
                                                : own->Player().ShareDetectionRange();
  const bool isSeen =
      row && !crate.skills.empty() &&
      (row->ViewRange == kFromAfar || (own && Apart(own->GetDectectionPostion(), crate.place) <= sight));
  // Called before the early return below, so the chart hears of the crate each time, not just when
  // the model comes or goes.
  UpdateSkillPackages(int(unit), crate.row, crate.place, isSeen);
  if (isSeen == bool(crate.model)) return;
  if (!isSeen) {
    Destroy(std::exchange(crate.model, nullptr));
    return crate.circle.reset();
  }
  const glm::vec4 colour = row->Type == 1   ? glm::vec4(0.8f, 0.8f, 0.8f, 1)
                           : row->Type == 3 ? glm::vec4(0.25f, 0.8f, 0.3f, 1)
                                            : glm::vec4(1, 0.62f, 0.1f, 1);
  if (auto model = ResourceManagerSubsystem::LoadResourceInstance(Format("Models/prop/{0}/{0}", row->Modal))) {
    model->position = crate.place;
    crate.model = &Object().Adopt(std::move(model));
  }
  if (crate.radius <= 0) return;
  crate.circle = std::make_shared<SeaCircle>();
  crate.circle->Show(crate.place, crate.radius, colour);
}

List<std::uint32_t> RoyaleSea::SkillsInReach() const {
  constexpr int kToUse = 2;   // InitiativePassive
  List<std::uint32_t> toUse, others;
  // The crate in reach may have been removed since the last Update, which gives an empty list.
  const auto crate = mCrates.find(mInReach);
  if (crate == mCrates.end()) return toUse;
  for (const std::uint32_t id : crate->second.skills)
    if (const auto row = FindMetaData<StdDiamondBattleSkill>(int(id)))
      (row->InitiativePassive == kToUse ? toUse : others).push_back(id);
  // Both groups keep the server's order: of skills 7, 8, 9 with only 8 to be used, the list is 8,
  // 7, 9. Ids without a row were dropped.
  toUse.insert(toUse.end(), others.begin(), others.end());
  return toUse;
}

// Supplies from the air: the plane reaches the place as long before the crate is down as that takes to fall.

static glm::vec3 OverSea(float x, float z) {
  const float height = GameUtil::GetStdGlobalVariablesFloat(Variable::SupplyPlaneHeight, 0);
  return {x, height > 0 ? height : 12.6f, z};
}
static int FallTime() {
  const int seconds = GameUtil::GetStdGlobalVariablesInt(Variable::SupplyCrateFall);
  // At least 1, because Fly divides by the fall time less 0.1 seconds.
  return seconds >= 1 ? seconds : 2;
}

void RoyaleSea::StartAirDrop(const TSM_INIT_AIRDROP& told) {
  AirDrop& drop = mAirDrops[told.unitindex];
  // A drop told of again starts over; its old parts must go before the assignment below forgets
  // them.
  for (auto* part : {&drop.plane, &drop.crate})
    if (*part) Destroy(*part);
  // Server times become times of the game's clock: with now 1000, a begin at 1030 and the clock at
  // 50, it begins at 80. The signed type lets a begin already past come out before the present.
  const auto now = std::int64_t(CurServerTime());
  drop = {.from = OverSea(told.position_x_begin, told.position_z_begin),
          .to = OverSea(told.position_x_end, told.position_z_end),
          .begins = gClock.seconds + double(std::int64_t(told.time_begin) - now),
          .lands = gClock.seconds + double(std::int64_t(told.time_end) - now)};
  drop.arrives = drop.lands - FallTime();
  if (auto plane = ResourceManagerSubsystem::LoadResourceInstance("Models/Items/FlySkill/FlySkill20105"))
    drop.plane = &Object().Adopt(std::move(plane));
  constexpr double kLeast = 2, kWarns = 6;   // seconds
  // No warning when the plane arrives within 2 seconds, and a second plane does not lengthen one
  // that still stands.
  if (drop.arrives - kLeast > gClock.seconds && !HasAirWarning()) mWarnsUntil = gClock.seconds + kWarns;
}
bool RoyaleSea::HasAirWarning() const { return gClock.seconds < mWarnsUntil; }

bool RoyaleSea::Fly(std::uint32_t unit, AirDrop& drop) {
  constexpr float kAway = 100;   // units a second
  const double flight = drop.arrives - drop.begins, now = gClock.seconds;
  // A flight without length counts as done, which also avoids dividing by zero.
  const float part = flight > 0 ? float(glm::clamp((now - drop.begins) / flight, 0., 1.)) : 1;
  const glm::vec3 way = drop.to - drop.from, ahead = Normalized(way);
  glm::vec3 place = drop.from + way * part;
  // Past the target it flies on along its course: half a second after arriving it is 50 units
  // beyond.
  if (now > drop.arrives) place += ahead * (kAway * float(now - drop.arrives));
  const bool isInMap = MapSetter::IsInMap(place);
  // The route may begin outside the map. The plane is kept until it has been inside once, and goes
  // when it leaves again; one that never enters goes when the crate lands.
  drop.hasEntered |= isInMap;
  const bool flies = drop.plane && (isInMap || (!drop.hasEntered && now < drop.lands));
  if (drop.plane) {
    drop.plane->position = place;
    drop.plane->SetAngles({0, HeadingOf(way), 0});
  }
  if (drop.plane && !flies) Destroy(std::exchange(drop.plane, nullptr));
  UpdateDiamondBattleAir(int(unit), place, HeadingOf(way), flies);

  const bool falls = now >= drop.arrives && now <= drop.lands;
  if (falls && !drop.crate)
    if (auto crate = ResourceManagerSubsystem::LoadResourceInstance("Models/prop/SupplyCrate03/SupplyCrate03"))
      drop.crate = &Object().Adopt(std::move(crate));
  // The 0.1 brings the crate down just before it is removed. With a fall of 2 seconds, 1 second
  // after arrival it has fallen 1 / 1.9, about 0.53 of the height.
  const float fallen = float(glm::clamp((now - drop.arrives) / (drop.lands - drop.arrives - 0.1), 0., 1.));
  if (drop.crate) drop.crate->position = {drop.to.x, drop.to.y * (1 - fallen), drop.to.z};
  if (drop.crate && !falls) Destroy(std::exchange(drop.crate, nullptr));
  return flies || now <= drop.lands;
}

void RoyaleSea::SetRing(const TSM_DRUGCIRCLE& told) {
  const RoyaleRing ring{.mDrugRing = {told.position_x_drug, 0, told.position_z_drug},
                        .mSafeRing = {told.position_x_safe, 0, told.position_z_safe},
                        .mDrugRange = float(told.range_drug) / 100,
                        .mSafeRange = told.range_safe / 100};
  mRing->Show(ring.mDrugRing, ring.mDrugRange, {0.8f, 0.25f, 1, 1});
  mSafe->Show(ring.mSafeRing, ring.mSafeRange, {0.9f, 1, 1, 0.6f});
  UpdateDrugCricle(&ring);
}

void RoyaleSea::Update() {
  // Before the check for an own ship, so that planes fly on without one.
  for (auto drop = mAirDrops.begin(); drop != mAirDrops.end();)
    drop = Fly(drop->first, drop->second) ? std::next(drop) : mAirDrops.erase(drop);
  const auto own = PlayerShipController::GetMainPlayerController();
  if (!own) return;
  std::uint32_t found = 0;
  float nearest = std::numeric_limits<float>::max();
  for (auto& [unit, crate] : mCrates) {
    // Each frame, as the own ship's sight moves with it.
    ShowCrate(unit, crate);
    const float far = Apart(own->GetPosition(), crate.place);
    const bool isInReach = !crate.skills.empty() && far < crate.radius && !own->IsDie() && own->IsReady();
    if (isInReach && far < nearest) {
      nearest = far;
      found = unit;
    }
  }
  // Told only on a change: sailing from crate 5 straight into 7 gives one message, staying in 7
  // gives none.
  if (std::exchange(mInReach, found) != found) Tell(MsgCmd_SkillPackageEnter);
}
