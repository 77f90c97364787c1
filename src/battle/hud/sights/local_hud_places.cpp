// Where bars stand: over their ships' masts, or as near as there is room.
#include "battle/hud/hud_places.h"
#include "battle/hud/modes.h"
#include "battle/hud/room.h"
#include "battle/hud/sights/LocalHud.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "messages/WARSHIP.h"
#include "tables/StdWarship.h"
#include "ui/hud/HUDContent.h"

constexpr float kOverMast = 0.6f;   // of the height that hulls are measured with
constexpr glm::vec3 kOutOfView{0, 99999, 0};
constexpr float kFarAbove = 5000;
constexpr float kOverShip = 16;
constexpr float kNear = 50;                         // units: others' names on her hull would seem to be hers
constexpr Bounds kRoom{-90, -26, 137, 29, false};   // that a bar and its distance take, round the bar's middle
constexpr float kNowhere = 1000;                    // as far as a place that isn't one

static float OverShip(const ShipController& ship) {
  const auto own = PlayerShipController::GetMainPlayerController();
  const bool isZoomed = own && own->GetCamFollow() && own->GetCamFollow()->CameraKickoffMode();
  return kOverShip + (isZoomed ? 36 : 0) + (ship.IsMobaTower() ? isZoomed ? 72 : 18 : 0);
}

// Over her mast, or where only a part of her is in view, over that.
bool LocalHud::FindPlace() {
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec2 edge = gScreenSize / 2.f;
  glm::vec3 mast = mOwner->GetPosition() + glm::vec3(0, mOwner->MeshComponent()->GetBodyHeight() * kOverMast, 0);
  if (const auto row = mOwner->ShipData(); row && row->LimitingHeight) mast.y = float(row->LimitingHeight);
  mDepth = std::max(camera.WorldToViewport(mast).z, 0.1f);
  const glm::vec3 keel = AheadOf(*mOwner->GetActorBody()) * mOwner->GetBodySize();
  for (const float part : {0.f, 0.2f, -0.2f, 0.4f, -0.4f}) {
    const glm::vec3 place = PlaceInView(camera, mast + keel * part);
    const bool isInView = std::abs(place.x) < edge.x && std::abs(place.y) < kFarAbove;
    if (part == 0 || isInView) mPlace = place;
    if (isInView) break;
  }
  if (mPlace.y > kFarAbove || std::abs(mPlace.x) > edge.x + kRoom.right) return false;
  const float top = mPlace.y;
  mPlace.y += OverShip(*mOwner);
  FindHull(top);
  mPlace.x = glm::clamp(mPlace.x, -edge.x - kRoom.left, edge.x - kRoom.right);   // the bar stays whole
  if (mDepth < kNear) mPlace.y = std::min(mPlace.y, edge.y - kRoom.top);         // she rises over the upper edge
  return true;
}

void LocalHud::FindHull(float top) {
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec3 keel = AheadOf(*mOwner->GetActorBody()) * mOwner->GetBodySize() / 2.f,
                  middle = mOwner->GetCenterPos();
  mHull = {};
  for (const float part : {-1.f, -0.5f, 0.f, 0.5f, 1.f})
    if (const glm::vec3 place = PlaceInView(camera, middle + keel * part); place.y < kFarAbove) mHull.Include(place);
  if (mHull.isEmpty) mHull.Include(mPlace);
  mMast = {mPlace.x, std::min(mHull.bottom, top), mPlace.x, mPlace.y - kOverShip, false};
  mHull.top = std::max(mHull.bottom, glm::mix(mHull.bottom, top, 0.6f));
}

static Bounds Moved(Bounds place, glm::vec2 by) {
  place.left += by.x;
  place.right += by.x;
  return Raised(place, by.y);
}
static bool Covers(const Bounds& place, const List<Bounds>& others) {
  return std::ranges::any_of(others, [&](const Bounds& other) { return Overlap(place, other); });
}

float LocalHud::DistanceTo(const Bounds& place) const {
  const auto to = [&](const Bounds& part) {
    const glm::vec2 gap{std::max(part.left - place.right, place.left - part.right),
                        std::max(part.bottom - place.top, place.bottom - part.top)};
    return glm::length(glm::max(gap, 0.f));
  };
  return std::min(to(mHull), to(mMast));
}

Bounds LocalHud::RoomFor(Form form) const {
  const float half = std::max(form == Form::Brief ? mBriefName->PrintedSize().x : 0, mBriefBar->width) / 2;
  const float bounty = BattleMode() == WARSHIP::emBattleType_Bounty ? 44 : 0;   // stands behind the bar
  const Bounds room = form == Form::Whole ? Bounds{kRoom.left, kRoom.bottom, kRoom.right + bounty,
                                                   kRoom.top + mSigns->TitleHeight(), false}
                                          : Bounds{-half, -17, half, form == Form::Brief ? 12.f : -7.f, false};
  return Moved(room, glm::vec2(mPlace));
}

// So that a player takes it for hers. What was given up comes back once there is some room to spare.
bool LocalHud::IsHers(const Bounds& place, Form form, const List<LocalHud*>& ships) const {
  const float middle = place.Centre().x;
  const Bounds seen{middle, place.bottom, middle, place.top, false};
  const float farthest = form == Form::Whole ? 44 : 50, spare = form < mForm ? 12 : 0, mine = DistanceTo(seen) + spare;
  return mine < farthest &&
         std::ranges::all_of(ships, [&](auto* other) { return other == this || other->DistanceTo(seen) > mine; });
}

// Up, or down below her hull; aside where that is much nearer, as for a ship that fills the sight. It would rather stay
// where it is.
LocalHud::Way LocalHud::FindWay(Form form, const List<Bounds>& taken, const List<LocalHud*>& ships) const {
  constexpr float kRatherUp = 40;
  const glm::vec2 edge{InterfaceSize().width / 2, gScreenSize.y / 2};
  const Bounds room = RoomFor(form);
  const float belowHull = mDepth < kNear ? 0 : std::min(mHull.bottom - room.top, 0.f);
  List<Bounds> others = taken;
  Way best;
  for (const float aside : {0.f, 40.f, -40.f, 80.f, -80.f, 160.f, -160.f, 240.f, -240.f})
    for (const bool isBelow : {false, true}) {
      if (best.cost <= std::abs(aside) || (aside != 0 && form != Form::Whole)) return best;
      glm::vec2 by{aside, isBelow ? belowHull : 0};
      by.y += ::RoomFor(Moved(room, by), others, isBelow);
      const Bounds there = others.back();
      others.pop_back();
      const bool isInView = there.left >= -edge.x && there.right <= edge.x && there.bottom >= -edge.y;
      const float cost = glm::length(by) + glm::distance(by, mMoved) / 2 + (isBelow ? kRatherUp : 0) +
                         (isInView ? 0 : 2 * kNowhere) + (IsHers(there, form, ships) ? 0 : kNowhere);
      if (cost < best.cost) best = {by, cost};
    }
  return best;
}

Bounds LocalHud::Stand(const List<Bounds>& taken, const List<LocalHud*>& ships, Form least) {
  if (mIsNew) mMoved = {};
  List<Bounds> takenLater = taken;   // a whole bar leaves room for those that come after it
  for (auto next = std::ranges::find(ships, this) + 1; next < ships.end(); ++next)
    takenLater.push_back((*next)->RoomFor(Form::Bar));
  for (const Form form : {Form::Whole, Form::Brief, Form::Bar}) {
    const List<Bounds>& inTheWay = form == Form::Whole && least != form ? takenLater : taken;
    const Way way = FindWay(form, inTheWay, ships);
    if (way.cost >= kNowhere && form != least) continue;
    const Bounds room = RoomFor(form);
    const float part = mIsNew || form != mForm ? 1 : std::min(gClock.delta * 8, 1.f);
    const glm::vec2 onWay = glm::mix(mMoved, way.by, part);
    const bool jumps = Covers(Moved(room, onWay), inTheWay) || !IsHers(Moved(room, onWay), form, ships);
    mMoved = jumps ? way.by : onWay;
    mIsNew = false;
    Show(form);
    GetGameObject()->position = mPlace + glm::vec3(mMoved, 0);
    if (bAimedAt) PlaceAimFrame();
    return Moved(room, mMoved);
  }
  mIsNew = true;
  mForm = Form::None;
  GetGameObject()->position = kOutOfView;
  return {};
}

void LocalHud::Show(Form form) {
  mForm = form;
  mHudPanel.SetActive(form == Form::Whole);
  mBrief.SetActive(form != Form::Whole);
  mBriefName.SetActive(form == Form::Brief);
  mLight.Object().position.x = form == Form::Whole ? -74 : -46;
}

// Whom the player aims at comes first, then the nearest: these two can always be read, as can a fleet's boss.
void LocalHudManager::PlaceNames() {
  HudPlaces& places = HudPlaces::Around(*GetGameObject());
  List<Bounds> taken = places.TakenFor(Floating::ShipBars), bars;
  taken.insert(taken.end(), places.Panels().begin(), places.Panels().end());
  List<LocalHud*> ships;
  for (auto& hud : sHuds)
    if (hud->IsShown()) ships.push_back(hud.get());
  Sort(ships, [](auto* a, auto* b) { return a->Depth() < b->Depth(); });
  const LocalHud* nearest = ships.empty() ? nullptr : ships.front();
  std::ranges::stable_partition(ships, &LocalHud::IsAimedAt);
  for (LocalHud* ship : ships) {
    const bool isWhole = ship->IsAimedAt() || ship->Ship()->IsGuildBoss();
    const auto least = isWhole ? LocalHud::Form::Whole : ship == nearest ? LocalHud::Form::Brief : LocalHud::Form::None;
    const Bounds bar = ship->Stand(taken, ships, least);
    if (!bar.isEmpty) {
      bars.push_back(bar);
      taken.push_back(bar);
    }
    if (ship->Depth() < kNear) taken.push_back(ship->Hull());
  }
  places.Float(Floating::ShipBars, std::move(bars));
}
