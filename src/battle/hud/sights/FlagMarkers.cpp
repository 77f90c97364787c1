// Markers keep clear of the controls, of panels and of ships' bars.
#include "battle/hud/sights/FlagMarkers.h"

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/hud_places.h"
#include "battle/hud/room.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "ui/framework/objects.h"

// Each frame, gives every battle flag a marker where it is seen on the screen, moves it clear of
// panels and other floating things, and fills in name, colours, progress and distance. If PlaceOf
// finds none in view, NextFlag picks one to be told at an edge. The markers share one list of
// taken places, so each gives way to those handled before it. Places count from the middle of the
// screen.
constexpr float kOverWater = 3, kUnitsPerKilometre = 20;
constexpr glm::vec2 kOverBuoy{0, 40}, kHalf{34, 30};
constexpr float kContention = 12;   // the line over a contested one
constexpr float kFarthest = 150;    // from where it belongs: one that finds no room leaves
constexpr float kTouches = 4;       // so near others still is beside them
constexpr float kFromLeft = 240, kUnderPanels = 154;
constexpr Colour4 kNobody{0.85f, 0.89f, 0.93f, 1}, kOurs{0.36f, 0.78f, 1, 1}, kTheirs{1, 0.42f, 0.33f, 1};

Colour4 FlagColour(int camp) {
  return camp == 0 ? kNobody : std::uint32_t(camp) == Datas<Arena>().GetMyLoadingCamp() ? kOurs : kTheirs;
}

FlagMarkers::~FlagMarkers() = default;
void FlagMarkers::LoadResource() {
  if (bInitUI) return;
  Screen::LoadResource();
  mTemplate.SetActive(false);
}

static float Widest() {   // from the middle; who looks on has lists of both fleets at the sides
  return Datas<Arena>().IsGameWatch ? gScreenSize.x / 2 - kFromLeft : gScreenSize.x * 0.46f;
}
static float Highest() { return gScreenSize.y / 2 - kUnderPanels; }
static std::optional<glm::vec2> PlaceOf(const CampFlag& flag) {   // none: out of view
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec3 top = flag.Position() + glm::vec3(0, kOverWater, 0), part = camera.WorldToViewport(top);
  const glm::vec2 seen = (glm::vec2(part) - 0.5f) * gScreenSize;
  // A point behind the camera can still fall within the limits, hence the test of z. Height is
  // tested before the lift of 40 and the cap: on a screen 720 high, a flag seen at 200 would go to
  // 240 but stops at 206.
  const bool isInView = part.z > 0 && std::abs(seen.x) < Widest() && std::abs(seen.y) < gScreenSize.y / 2;
  if (!isInView) return std::nullopt;
  return glm::vec2(seen.x, std::min(seen.y + kOverBuoy.y, Highest()));
}

// With none in view the nearest that isn't ours is told at the side where it lies.
static const CampFlag* NextFlag(const List<Ref<CampFlag>>& flags) {
  const auto eyes = PlayerShipController::GetActivePlayerController();
  if (!eyes || std::ranges::any_of(flags, [](auto& flag) { return bool(PlaceOf(*flag)); })) return nullptr;
  // False sorts before true, so a far flag that isn't ours beats a near one of ours. If all are
  // ours, the nearest is taken.
  const auto cost = [&](const Ref<CampFlag>& flag) {
    const bool isOurs = std::uint32_t(flag->Owner()) == Datas<Arena>().GetMyLoadingCamp();
    return std::pair(isOurs, glm::distance(flag->Position(), eyes->GetDectectionPostion()));
  };
  return flags.empty() ? nullptr : &**std::ranges::min_element(flags, {}, cost);
}
// Seen from above, without height: looking along (0, 0, 1), a flag at x = -5 gives -5 < 0, to
// port. One dead ahead gives 0 < 0 and goes to the right.
static bool IsToPort(const CampFlag& flag) {
  const SceneObject& eyes = ActorController::GetCachedCamera().Object();
  const glm::vec3 ahead = AheadOf(eyes), off = flag.Position() - eyes.WorldPosition();
  return ahead.z * off.x < ahead.x * off.z;
}

void FlagMarkers::OnUpdate() {
  const auto& flags = Battle().GetArenaFlag().GetAllFlags();
  while (mMarkers.size() < flags.size()) {
    mMarkers.push_back(std::make_unique<Marker>());
    mMarkers.back()->Bind(*this, &NewUIObjectInstance(mTemplate));
  }
  HudPlaces& places = HudPlaces::Around(*GetGameObject());
  List<Bounds> taken = places.TakenFor(Floating::Flags);
  const std::size_t others = taken.size();
  const CampFlag* next = NextFlag(flags);
  for (std::size_t i = 0; i < mMarkers.size(); ++i) {
    auto place = i < flags.size() ? PlaceOf(*flags[i]) : std::nullopt;
    if (i < flags.size() && &*flags[i] == next) place = {IsToPort(*next) ? -Widest() : Widest(), Highest()};
    mMarkers[i]->SetRootActive(bool(place));
    // Spare markers, beyond the number of flags, never get a place, so flags[i] is within range
    // here.
    if (place) mMarkers[i]->Show(*flags[i], *place, places.Panels(), taken);
  }
  places.Float(Floating::Flags, {taken.begin() + others, taken.end()});
}

void FlagMarkers::Marker::Show(const CampFlag& flag, glm::vec2 place, const List<Bounds>& panels, List<Bounds>& taken) {
  const bool isContested = flag.CampID() != 0 && flag.IsSuspended();
  const glm::vec2 low = place - kHalf, high = place + kHalf + glm::vec2(0, isContested ? kContention : 0);
  const Bounds room{low.x, low.y, high.x, high.y, false};
  // A copy, so that a marker that gives up below leaves the shared list as it was. OnUpdate shows
  // it again in the next frame and it tries anew.
  List<Bounds> others = taken;
  const float moved = FindRoom(room, panels, others);
  if (std::abs(moved) > kFarthest) return SetRootActive(false);
  mMoved = Ease(mMoved, moved, gClock.delta * 8);
  const Bounds now = Raised({low.x, low.y + kTouches, high.x, high.y - kTouches, false}, mMoved);
  // Must be asked before the list is replaced: until then it lacks this marker's own place.
  const bool isOverOther = std::ranges::any_of(taken, [&](const Bounds& other) { return Overlap(other, now); });
  if (isOverOther) mMoved = moved;   // it jumps over them
  taken = std::move(others);
  GetGameObject()->position = {place.x, place.y + mMoved, 0};
  mName->text = flag.FlagIcon();
  mFace->color = FlagColour(flag.Owner());
  mFill->color = FlagColour(flag.CampID());
  mFill->fillAmount = flag.Progress();
  mContention.SetActive(isContested);
  mContention->SetAlpha(0.6f + 0.4f * std::sin(float(gClock.seconds) * 6));
  const auto eyes = PlayerShipController::GetActivePlayerController();
  const float units = eyes ? glm::distance(Flat(eyes->GetDectectionPostion()), Flat(flag.Position())) : 0;
  const std::string distance = Localise("ID_FireDistance", Format("{0:F1}", units / kUnitsPerKilometre));
  // PlaceOf lets only places strictly between the two limits through, so one that equals a limit
  // is the flag told at the side.
  mDistance->text = place.x <= -Widest() ? "< " + distance : place.x >= Widest() ? distance + " >" : distance;
}
