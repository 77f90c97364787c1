// Keeps each display over its aircraft.
#include "battle/hud/sights/AircraftHud.h"

#include "battle/aircraft/AirUnit.h"
#include "battle/aircraft/KamikazePlanes.h"
#include "battle/control/fight_flags.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/modes.h"
#include "battle/hud/room.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/PlayerShipController.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/view/controls.h"
#include "engine/world/camera.h"
#include "ui/framework/objects.h"
#include "ui/hud/HUDContent.h"

// In each frame a flying unit gets a display, if need be one whose former unit is gone; then the
// displays place themselves and fill in icon, strength and distance. They share one list of
// occupied bounds: a display rises until it covers nothing in it and adds its own, so those
// earlier in mHuds get their places first. HudPlaces is told at the end what they added. Labels
// for diving planes come from a second pool, matched to positions by index alone.
constexpr float kUnitsPerKilometre = 20, kOverPlanes = 1.2f, kLowest = 10;   // units; below that it leaves a deck
constexpr Colour4 kTeam{0.36f, 0.78f, 1, 1}, kEnemy{1, 0.42f, 0.33f, 1}, kLost{0.35f, 0.4f, 0.45f, 0.8f};
constexpr Colour4 kInRange{1, 0.59f, 0.2f, 1}, kWhite{1, 1, 1, 1};

constexpr glm::vec3 kIconOnThem{64, -4, 0};
static bool AreDots(const AirUnit& unit) {   // the player's, from high above
  const auto own = PlayerShipController::GetMainPlayerController();
  return unit.IsMainActor() && own && own->GetCamFollow() && own->GetCamFollow()->CameraTopViewMode();
}
// Leans on the order of the enumerators: a type put before TorpedoAirforce counts as a group and
// follows a group's rules for being seen.
static bool IsGroup(const AirUnit& unit) {
  return unit.GetAirforceType() <= TorpedoAirforce || unit.GetAirforceType() == Fighter;
}

void AircraftHud::Follow(AirUnit& unit) { mUnit = &unit; }
bool AircraftHud::IsToBeSeen() const {
  if (!mUnit || !mUnit->IsUp() || !mUnit->IsUnderDetection() || mUnit->GetPosition().y < kLowest) return false;
  // Single aircraft leave here, so they stay visible even if their ship is gone or IsGameWatch is
  // set; groups need a living ship.
  if (!IsGroup(*mUnit)) return true;
  const auto ship = mUnit->Ship();
  return (!mUnit->IsMainActor() || AreDots(*mUnit)) && !Datas<Arena>().IsGameWatch && ship && !ship->IsDie();
}

void AircraftHud::Update(List<Bounds>& taken) {
  SceneObject& root = *GetGameObject();
  const bool isSeen = IsToBeSeen() && IsVisableInCamera(mUnit->GetPosition());
  root.SetActive(isSeen);
  if (!isSeen) return;
  constexpr float kHighest = 250;   // the clock and the flags are above
  root.position = PlaceInView(ActorController::GetCachedCamera(), mUnit->GetPosition() + glm::vec3(0, kOverPlanes, 0));
  if (AreDots(*mUnit)) root.position += kIconOnThem;
  // The cap comes before the search for room, so at the top only a display that needn't rise is
  // left. Of two at 250 with the same x, the first covers 235 to 278; the second would rise by 43
  // to 293 and is hidden.
  root.position.y = std::min(root.position.y, kHighest);
  const glm::vec2 at = root.position;
  // A copy, because RoomAbove adds the bounds even if the display turns out too high; a hidden one
  // must not keep room from the next.
  List<Bounds> all = taken;
  root.position.y += RoomAbove({at.x - 75, at.y - 15, at.x + 75, at.y + 28, false}, all);
  if (root.position.y > kHighest) return root.SetActive(false);
  taken = std::move(all);
  ShowKind();
  ShowStrength();
  ShowDistance();
}

void AircraftHud::ShowKind() {
  constexpr int kShowsReload = 2061, kSpecialTorpedoes = 2068, kSpecialBombs = 2067;   // flags of the ship
  const EAirforceType type = mUnit->GetAirforceType();
  const char* icon = type == TorpedoAirforce  ? "torpedo"
                     : type == BomberAirforce ? "strike"
                     : type == Fighter        ? "attack"
                                              : "sight";
  const auto ship = mUnit->Ship();
  mTypeIcon->spriteName = mReload->spriteName = icon;
  mTypeIcon->fillAmount = ship && ship->NetFlagEnable(kShowsReload) ? mUnit->Loaded() : 1;
  const bool isSpecial = ship && ((type == TorpedoAirforce && ship->NetFlagEnable(kSpecialTorpedoes)) ||
                                  (type == BomberAirforce && ship->NetFlagEnable(kSpecialBombs)));
  mShells.SetActive(isSpecial);
}

void AircraftHud::ShowStrength() {
  const List<float> planes = mUnit->Strength();
  const Colour4 colour = mUnit->IsTeam() ? kTeam : kEnemy;
  const int most = mUnit->MaxHitPoints();
  mPlanes.Fill(most ? 0 : planes.size(), [&](Plane& plane, int i) {
    // A mark filled to 0 would show nothing, so a lost plane gets a full grey one: strengths 1,
    // 0.5 and 0 give a full, a half and a full grey mark.
    plane.mLife->fillAmount = planes[i] > 0 ? planes[i] : 1;
    plane.mLife->color = planes[i] > 0 ? colour : kLost;
  });
  mHealthBar.SetActive(most > 0);
  mHealthBar->fillAmount = planes.empty() ? 0 : planes[0];
  mHealthBar->spriteName = mUnit->IsTeam() ? "hullbar/ally" : "hullbar/enemy";
  mHealth->text = most && mUnit->HitPoints() ? Format("{0}/{1}", mUnit->HitPoints(), most) : "";
}

static std::string InKilometres(float units) {
  // Cut, not rounded: 259 units are 129.5 tenths and read 12.9.
  const int tenths = int(units / kUnitsPerKilometre * 10);
  return Localise("ID_FireDistance", Format("{0}.{1}", tenths / 10, tenths % 10));
}
void AircraftHud::ShowDistance() {
  // Starts at 0, so a new display gets its text in the first frame in which time passes, then
  // about four times a second while it is seen.
  mUpdateDistanceTime -= gClock.delta;
  if (mUpdateDistanceTime >= 0) return;
  mUpdateDistanceTime = 0.25f;
  const auto eyes = PlayerShipController::GetActivePlayerController();
  if (!eyes || AreDots(*mUnit)) return void(mDistance->text = "");
  const float units = glm::distance(eyes->GetDectectionPostion(), mUnit->GetPosition());
  mDistance->text = InKilometres(units);
  mDistance->color = !mUnit->IsTeam() && units <= eyes->Player().MaxFiringRange() ? kInRange : kWhite;
}

// All of them

AircraftHuds::~AircraftHuds() = default;

void AircraftHuds::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  mTemplate.SetActive(false);
  mDiverTemplate.SetActive(false);
}
AircraftHud& AircraftHuds::HudOf(AirUnit& unit) {
  auto hud = std::find_if(mHuds.begin(), mHuds.end(), [&](auto& one) { return one->Unit().Get() == &unit; });
  // Comes second, or a unit that has a display already could get another. A unit that is merely
  // not up keeps its display; only one that no longer exists gives it free.
  if (hud == mHuds.end()) hud = std::find_if(mHuds.begin(), mHuds.end(), [](auto& one) { return !one->Unit(); });
  if (hud == mHuds.end()) {
    mHuds.push_back(std::make_unique<AircraftHud>());
    hud = mHuds.end() - 1;
    (*hud)->Bind(*this, &NewUIObjectInstance(mTemplate));
  }
  (*hud)->Follow(unit);
  return **hud;
}
void AircraftHuds::OnUpdate() {
  for (AirUnit* unit : AirUnit::All())
    if (unit->IsUp()) HudOf(*unit);
  HudPlaces& places = HudPlaces::Around(*GetGameObject());
  List<Bounds> taken = places.TakenFor(Floating::Aircraft);
  // Update may only append to the list: what stands from this index on is passed to Float as the
  // aircraft's own.
  const std::size_t others = taken.size();
  for (auto& hud : mHuds) Guard("an aircraft's display", [&] { hud->Update(taken); });
  places.Float(Floating::Aircraft, {taken.begin() + others, taken.end()});
  ShowDivers();
}
void AircraftHuds::ShowDivers() {
  const auto eyes = PlayerShipController::GetActivePlayerController();
  const List<glm::vec3> places = eyes ? KamikazePlanes::Here().AtPlayer() : List<glm::vec3>();
  while (mDivers.size() < places.size()) {
    mDivers.push_back(std::make_unique<Diver>());
    mDivers.back()->Bind(*this, &NewUIObjectInstance(mDiverTemplate));
  }
  for (std::size_t i = 0; i < mDivers.size(); ++i) {
    const bool isSeen = i < places.size() && IsVisableInCamera(places[i]);
    mDivers[i]->SetRootActive(isSeen);
    if (!isSeen) continue;
    mDivers[i]->GetGameObject()->position = PlaceInView(ActorController::GetCachedCamera(), places[i]);
    // eyes can't be null here: without them places is empty and isSeen is false.
    mDivers[i]->mDistance->text = InKilometres(glm::distance(eyes->GetPosition(), places[i]));
  }
}
