// Markers of flags out of view stand at the side, lower ones for flags behind; clear of the controls.
#include "battle/hud/FlagMarkers.h"

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/room.h"
#include "battle/ships/PlayerShipController.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "ui/framework/lookup.h"
#include "ui/framework/objects.h"

// Puts a marker on the screen for each flag, in every frame. OnUpdate makes markers until there
// are enough and gathers what the sight covers; each marker then takes its place from PlaceOf and
// is shifted by what RoomFor finds among those bounds. Places are counted from the middle of the
// screen, upwards and to the right.
constexpr float kOverWater = 3, kUnitsPerKilometre = 20;
constexpr glm::vec2 kOverBuoy{0, 40}, kHalf{34, 30};
constexpr float kFromLeft = 240, kFromRight = 320, kUnderPanels = 154;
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

void FlagMarkers::OnUpdate() {
  const auto& flags = Battle().GetArenaFlag().GetAllFlags();
  // Markers are only added: marker i belongs to flag i, and those beyond the last flag are hidden
  // below.
  while (mMarkers.size() < flags.size()) {
    mMarkers.push_back(std::make_unique<Marker>());
    mMarkers.back()->Bind(*this, &NewUIObjectInstance(mTemplate));
  }
  List<Bounds> taken;   // by the sight
  const SceneObject& screen = *GetGameObject()->Parent();
  for (const char* name : {"CamViewCollimation", "CollimationUI/Distance"})
    if (const auto node = GetUIGameObject(screen, name); node && node->IsActiveInHierarchy())
      if (const Bounds place = BoundsOf(*node, screen); !place.isEmpty) taken.push_back(place);
  for (std::size_t i = 0; i < mMarkers.size(); ++i) {
    mMarkers[i]->SetRootActive(i < flags.size());
    if (i < flags.size()) mMarkers[i]->Show(*flags[i], taken);
  }
}

// On a screen 1280 wide an onlooker has 640 - 240 = 400 to each side, a player 588.8.
static float Widest() {   // from the middle; who looks on has lists of both fleets at the sides
  return Datas<Arena>().IsGameWatch ? gScreenSize.x / 2 - kFromLeft : gScreenSize.x * 0.46f;
}
static float Highest() { return gScreenSize.y / 2 - kUnderPanels; }
static glm::vec2 PlaceOf(const CampFlag& flag) {
  const Camera& camera = ActorController::GetCachedCamera();
  const glm::vec3 top = flag.Position() + glm::vec3(0, kOverWater, 0), part = camera.WorldToViewport(top);
  const glm::vec2 seen = (glm::vec2(part) - 0.5f) * gScreenSize;
  // A point behind the camera can fall within the viewport too, so its depth must be positive.
  const bool isInView = part.z > 0 && std::abs(seen.x) < Widest() && std::abs(seen.y) < gScreenSize.y / 2;
  if (isInView) return {seen.x, std::min(seen.y + kOverBuoy.y, Highest())};
  // Only the sine and cosine are used, so the difference of the headings needs no wrapping at 360
  // degrees.
  const float turn = glm::radians(HeadingOf(top - camera.Object().WorldPosition()) - camera.Object().Angles().y);
  const float side = std::sin(turn) < 0 ? kFromLeft - gScreenSize.x / 2 : gScreenSize.x / 2 - kFromRight;
  // Height tells how far to turn: 70 for a flag straight ahead, 10 abeam, -50 right behind.
  return {side, 10 + 60 * std::cos(turn)};
}

void FlagMarkers::Marker::Show(const CampFlag& flag, List<Bounds>& taken) {
  const glm::vec2 place = PlaceOf(flag), low = place - kHalf, high = place + kHalf;
  const bool isAtTop = place.y + 2 * kHalf.y > Highest();
  const float moved = RoomFor({low.x, low.y, high.x, high.y, false}, taken, isAtTop);
  // Only the shift is eased: the marker follows its flag without lag, yet glides aside from
  // others.
  mMoved = Ease(mMoved, moved, gClock.delta * 8);
  GetGameObject()->position = {place.x, place.y + mMoved, 0};
  mName->text = flag.FlagIcon();
  mFace->color = FlagColour(flag.Owner()), mFill->color = FlagColour(flag.CampID());
  mFill->fillAmount = flag.Progress();
  // A flag that no camp is taking can't be contested, even if it is suspended.
  const bool isContested = flag.CampID() != 0 && flag.IsSuspended();
  mContention.SetActive(isContested);
  // Swings between 0.2 and 1, about once a second.
  mContention->SetAlpha(0.6f + 0.4f * std::sin(float(gClock.seconds) * 6));
  const auto eyes = PlayerShipController::GetActivePlayerController();
  // Without a ship to look from it reads 0; otherwise 250 units read 12.5.
  const float units = eyes ? glm::distance(eyes->GetPosition(), flag.Position()) : 0;
  mDistance->text = Localise("ID_FireDistance", Format("{0:F1}", units / kUnitsPerKilometre));
}
