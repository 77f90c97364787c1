// Three motions: the flight, a damped glide, and a straight second to a door and back. Each ends by its time.
#include "port/place/NavalPortController.h"

#include <cmath>

#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/scenes/CloudFadeEffect.h"
#include "core/scenes/geometry.h"
#include "core/sound/sound_player.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_view.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "port/guide/GuideManager.h"
#include "port/main/NavalPortMainUILogic.h"
#include "port/place/NavalPortTransitions.h"
#include "port/place/enter_building.h"
#include "tables/StdNPSkinBuild.h"
#include "ui/framework/ui_manager.h"

// In the world; the port lies a thousand units below the lobby. One arrives from the open sea, along x.
constexpr glm::vec3 kFlightStart{-202, -985, 24}, kFlightEnd{-113, -913, 0};
// The flight starts by looking at the first point and drifts to the second, where the view rests
// on arrival.
constexpr glm::vec3 kFirstLook{0, -1000, 0}, kLook{2, -1000, 0};
constexpr float kFlightSpeed = 50, kStep = 50;   // units a second; how much closer a zoom is, and a door's view
// The nearer range lies further along x and is wider along z, because a zoom moves the eye
// forward. ClampBounds picks between them by mZoomed.
constexpr glm::vec4 kRange{-124, -88, -26, 26}, kNearRange{-92, -22, -46, 46};   // of x, then of z; zoomed in
constexpr glm::vec2 kGain{0.12f, 0.15f};   // units for a unit of the finger: sideways, up and down

// LocateNavalBuildings makes a building for every number between first and last, so both runs have
// to be without gaps.
static constexpr int kFirst = NavalPortHelper::YI_SHI_TING, kLast = NavalPortHelper::HUA_GONG_CHANG;
static constexpr int kFirstOrnament = 3001, kLastOrnament = 3008;

NavalPortController& NavalPortController::GetController() {
  static NavalPortController controller;
  return controller;
}

SceneObject& NavalPortController::Eye() const { return NavalPortTransitions::GetCachedCamera(); }
// Forward is +z here, which fits the left-handed rotation made in Look.
glm::vec3 NavalPortController::Ahead() const { return Eye().rotation * glm::vec3(0, 0, 1); }
bool NavalPortController::IsPlayerNavalPort() { return GetUI<NavalPortMainUILogic>().GetIsPlayerNavalPort(); }

bool NavalPortController::GetCameraStateFree() const { return watchState == GLIDING && !CloudFadeEffect::IsLeaving(); }
// True while a door is open or approached, a skin is tried on, or the camera or the clouds are
// leaving.
bool NavalPortController::IsBusy() const { return buildType || mTries || mLeaves || CloudFadeEffect::IsLeaving(); }
// Also forgets a building that was waiting. Fly sets bEnterNaval directly instead, because Settle
// still needs mNext after the landing.
void NavalPortController::SetEnterNaval(bool hasEntered) {
  bEnterNaval = hasEntered;
  mNext = 0;
}
void NavalPortController::OnUpdate() {
  const bool isOwn = IsPlayerNavalPort();
  mInputController.OnUpdate(isOwn && !CloudFadeEffect::InProgress());
  // One motion at most runs in a frame. While waiting for the flight (NONE) or standing at a door
  // or a skin (GAZING) the camera isn't moved.
  switch (watchState) {
    case INIT: Fly(); break;
    case FADING:
    case ZOOMING: MoveStraight(); break;
    case GLIDING: Glide(); break;
    default: break;
  }
  HammerNowAndThen();
}

// Sets eye, look and rotation together, so that they agree. The two points must differ, or there
// is no direction to normalise.
void NavalPortController::Look(const View& view) {
  Eye().position = view.eye;
  lookAtPositon = view.look;
  Eye().rotation = glm::quatLookAtLH(glm::normalize(view.look - view.eye), {0, 1, 0});
}

void NavalPortController::FadeInTarget() {
  // NONE holds the camera at the start until BeginFlight has waited its half second.
  watchState = NONE;
  mZoomed = false;
  mFlown = 0;
  velocity = glm::vec3(0);
  Look({kFlightStart, kFirstLook});
  BeginFlight();
}
void NavalPortController::FadeOutTarget() {
  // Tells Settle, at the end of this motion, to close the port instead of letting the camera
  // glide.
  mLeaves = true;
  Begin(FADING, {kFlightStart, kFirstLook});
}
Routine NavalPortController::BeginFlight() {
  co_await Seconds(0.5f);
  // If another motion has taken the camera during the wait, the flight doesn't start over it.
  if (watchState == NONE) watchState = INIT;
}

void NavalPortController::Fly() {
  const float step = std::min(gClock.delta, 1.f);
  // Long frames count for more than their time: a step of 0.1 adds 0.104, a step of 0.5 adds 1.
  // The cap above keeps one long pause from adding more than 5.
  mFlown += step * (1 + 4 * step * step);
  const glm::vec3 way = glm::normalize(kFlightEnd - kFlightStart);
  // The middle point is pushed sideways, at right angles to the way, which bends the path.
  const glm::vec3 half = (kFlightStart + kFlightEnd) / 2.f + 5.f * glm::cross(way, {0, 1, 0});
  // The way is about 117 units long, so at 50 units a second the flight is over when mFlown
  // reaches about 2.34.
  const float part = std::min(mFlown * kFlightSpeed / glm::distance(kFlightStart, kFlightEnd), 1.f);
  Look({GameUtil::Bezier(kFlightStart, half, kFlightEnd, part), glm::mix(lookAtPositon, kLook, step)});
  if (part < 1) return;
  bEnterNaval = true;
  buildType = 0;
  // The eye has arrived, but the look has merely drawn nearer to kLook. This last motion brings it
  // there exactly, and its end calls Settle.
  Begin(FADING, {kFlightEnd, kLook});
}

void NavalPortController::Begin(WATCH_CAMERA_STATE state, const View& to) {
  watchState = state;
  // Starts from wherever the camera is now, so a motion can replace an unfinished one without a
  // jump.
  mFrom = {Eye().position, lookAtPositon};
  mTo = to;
  moveTime = 0;
}
// Takes one second whatever the distance, starting and ending softly: after a quarter of a second
// about 0.16 of the way is done, after half a second exactly half.
void NavalPortController::MoveStraight() {
  moveTime = std::min(moveTime + gClock.delta, 1.f);
  const float part = glm::smoothstep(0.f, 1.f, moveTime);
  Look({glm::mix(mFrom.eye, mTo.eye, part), glm::mix(mFrom.look, mTo.look, part)});
  if (moveTime >= 1) Settle();
}
void NavalPortController::Settle() {
  // Leaving comes first, since neither a door nor a waiting building matters any more. The flag is
  // cleared in the same step.
  if (std::exchange(mLeaves, false)) {
    watchState = NONE;
    return GameManager::UIManager().PopUIPlugin();
  }
  watchState = buildType || mTries ? GAZING : GLIDING;
  // Without this the glide would pull the camera back to a target from before the motion.
  slideTargetPosition = Eye().position;
  velocity = glm::vec3(0);
  if (buildType)
    PortDoor::Of(buildType)();
  else if (mNext)
    EnterBuilding(std::exchange(mNext, 0));
}

// Critically damped: it follows without swinging.
void NavalPortController::Glide() {
  constexpr float kSmoothTime = 0.3f;
  // With a frame of 0.03 seconds x is 0.2 and slowing about 0.82. From rest, 10 units away, 9.8
  // are left after that frame: it starts gently and gathers speed.
  const float omega = 2 / kSmoothTime, x = omega * gClock.delta,
              slowing = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const glm::vec3 before = Eye().position, away = before - slideTargetPosition,
                  pull = (velocity + omega * away) * gClock.delta;
  velocity = (velocity - omega * pull) * slowing;
  Eye().position = slideTargetPosition + (away + pull) * slowing;
  // The look moves by as much as the eye, so the rotation stays right without being set, and the
  // next motion starts from a true pair.
  lookAtPositon += Eye().position - before;
}

// Height is left alone. The place x -130, z 30 becomes -124, 26 in the wide view, but -92, 30 when
// zoomed in.
glm::vec3 NavalPortController::ClampBounds(glm::vec3 place) const {
  const glm::vec4 range = mZoomed ? kNearRange : kRange;
  return {glm::clamp(place.x, range.x, range.y), place.y, glm::clamp(place.z, range.z, range.w)};
}
void NavalPortController::MoveWatchTarget(glm::vec2 finger) {
  if (watchState != GLIDING) return;
  // The finger's up and down moves along x, its sideways along z: (10, 20) shifts the target by -3
  // in x and 1.2 in z. Just the target moves here; Glide brings the eye after it.
  slideTargetPosition = ClampBounds(slideTargetPosition + glm::vec3(-finger.y * kGain.y, 0, finger.x * kGain.x));
}

void NavalPortController::ZoomIn() {
  if (watchState != GLIDING || mZoomed) return;
  mZoomed = true;
  // The eye comes closer while the look stays, so the direction doesn't change.
  Begin(ZOOMING, {Eye().position + Ahead() * kStep, lookAtPositon});
}
void NavalPortController::ZoomOut() {
  if (watchState != GLIDING || !mZoomed) return;
  // Cleared before ClampBounds is called, so that the wide range applies to the place behind.
  mZoomed = false;
  const glm::vec3 eye = ClampBounds(Eye().position - Ahead() * kStep);
  // Keeps the old offset from eye to look and adds the step again, so the view has the same
  // direction and the depth it had before zooming in, even if the eye was moved by the range.
  Begin(ZOOMING, {eye, eye + (lookAtPositon - Eye().position) + Ahead() * kStep});
}

// A locked building is explained by a toast. An unlocked one without a door is refused without a
// word.
static bool IsOpenToHim(int building) {
  const bool isUnlocked = Datas<PortBuildings>().GetIsBuildingUnlocked(std::uint32_t(building));
  if (!isUnlocked) ShowToast(Localise("ID_Navalport_Building_Not_Unlocked"));
  return isUnlocked && PortDoor::Of(building);
}
void NavalPortController::EnterBuilding(int building) {
  if (watchState != GLIDING || !IsOpenToHim(building)) return;
  const auto shown = GetBuilding(building);
  if (!shown) return;
  // Kept for ExitBuilding. All refusals come before this line, so a refused touch changes nothing.
  mBefore = {Eye().position, lookAtPositon};
  buildType = building;
  const glm::vec3 door = shown->GetPosition();
  // The eye stops one step short of the building along the present direction, so the camera slides
  // there without turning. Settle then opens the door, for which buildType must already be set.
  Begin(FADING, {door - Ahead() * kStep, door});
  GuideManager::OnEnterBuilding();
}
// A page over the bay gives way to the next door at once, and a free camera drives there.
// Otherwise the number waits in mNext: for the end of a running motion in the port, or for the
// landing after the clouds when he comes from outside.
void NavalPortController::GoToBuilding(int building) {
  const bool isInPort = NavalPortTransitions::IsNavalPort();
  if (isInPort && !GetUI<NavalPortMainUILogic>().IsVisible()) return GoNextDoor(building);
  if (isInPort && watchState == GLIDING) return EnterBuilding(building);
  if (isInPort ? IsBusy() : CloudFadeEffect::InProgress()) return;   // it would wait until he comes another time
  mNext = building;
  if (!isInPort) CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL);
}
void NavalPortController::GoNextDoor(int building) {   // a page covers the bay, and waits for him
  if (!IsOpenToHim(building)) return;
  PortDoor::Of(building)();
  GuideManager::OnEnterBuilding();
}
void NavalPortController::ExitBuilding() {
  if (!buildType) return;
  // Cleared before the motion, otherwise Settle would open the same door again on arriving.
  buildType = 0;
  Begin(FADING, mBefore);
}

void NavalPortController::ForgetPort() {
  mBuildings.clear();
  watchState = NONE;
  bEnterNaval = mLeaves = false;
  buildType = mTries = 0;
}
void NavalPortController::LocateNavalBuildings() {
  // The old buildings take their objects out of the scene before new ones are made. If the town
  // isn't found the list stays empty, and lookups give none.
  mBuildings.clear();
  const Weak<SceneObject> town = Scene().Find("NavalPort");
  if (!town) return;
  const PortView port = OwnPort();
  const auto place = [&](int first, int last) {
    for (int id = first; id <= last; ++id) {
      const PortView::Marks marks = port.MarksOf(id);
      mBuildings[id] = std::make_unique<BuildingController>(*town, id, marks.level, marks.skin);
    }
  };
  place(kFirst, kLast);
  place(kFirstOrnament, kLastOrnament);
}
Weak<BuildingController> NavalPortController::GetBuilding(int id) const {
  const auto found = mBuildings.find(id);
  return found == mBuildings.end() ? nullptr : found->second.get();
}
int NavalPortController::GetBuildingType(Weak<SceneObject> body) const {
  // The body is tested because a building without a model has none either, and a touch on nothing
  // would match it. A building without a door, though hit, gives 0.
  for (const auto& [id, building] : mBuildings)
    if (body && building->GetBodyTransform() == body) return PortDoor::Of(id) ? id : 0;
  return 0;
}

void NavalPortController::Show(const PortView& port) {
  // The building that is being tried on is passed over, or news from the server would take the
  // tried skin off again.
  for (const auto& [id, building] : mBuildings)
    if (id != mTries) Show(port, id);
}
void NavalPortController::Show(const PortView& port, int id) {
  const auto building = GetBuilding(id);
  if (!building) return;
  const PortView::Marks marks = port.MarksOf(id);
  // Level and skin go first, as the signs after them choose their effects by the level set here.
  building->ResetBuildingModel(marks.level, marks.skin);
  building->SetIsLevelUp(marks.isLevelUp);
  building->SetIsScienceUp(marks.isScienceUp);
  building->SetIsProducing(marks.isProducing);
  building->SetIsHarvest(marks.isHarvest);
}

// Skins tell the camera's place in units of the screen, which lies as high as the lobby.
void NavalPortController::TryOn(const StdNPSkinBuild& skin) {
  constexpr float kUnits = 360, kAhead = 50;
  const auto building = GetBuilding(skin.functionID);
  if (!building) return;
  // Remembered for the first skin alone. Going on from one skin to the next must not replace the
  // place to return to with a view of a skin.
  if (!mTries) mBefore = {Eye().position, lookAtPositon};
  building->ResetBuildingModel(OwnPort().MarksOf(skin.functionID).level, std::uint32_t(skin.id));
  const bool isNext = std::exchange(mTries, skin.functionID) == skin.functionID;
  const std::string from = Format("{0} {1}", skin.SkinCamera, skin.SkinCameraRole);
  // For the same building seen from the same place the model has changed and the camera can stay.
  // The exchange stands first, so the new viewpoint is noted in any case.
  if (std::exchange(mTriedFrom, from) == from && isNext) return;
  const glm::vec3 eye = GameUtil::StringToVector(',', skin.SkinCamera) / kUnits,
                  angles = glm::radians(GameUtil::StringToVector(',', skin.SkinCameraRole));
  GetUI<NavalPortMainUILogic>().ShowControls(false);
  Begin(FADING, {eye, eye + glm::quat(angles) * glm::vec3(0, 0, kAhead)});
}
void NavalPortController::EndTrying() {
  if (!mTries) return;
  // mTries becomes 0 as its old value is passed on, so the building gets its real skin back and
  // Settle will let the camera glide again.
  Show(OwnPort(), std::exchange(mTries, 0));
  GetUI<NavalPortMainUILogic>().ShowControls(true);
  Begin(FADING, mBefore);
}

// Quiet, and from where something is built.
void NavalPortController::HammerNowAndThen() {
  constexpr float kPause = 5;   // seconds
  mHammerTime += gClock.delta;
  if (mHammerTime < kPause) return;
  // The pause starts anew even when nothing is being built. If several are, the first one found
  // sounds and the loop ends, so there is one blow at a time.
  mHammerTime = 0;
  for (const auto& [id, building] : mBuildings)
    if (building->IsLevelUp())
      return void(SoundPlayer::PlayAudioSource(PathManager::GetSoundPath("hammering"), building->GetPosition(), 0.35f,
                                               50, SoundType::BattleSound));
}

bool NavalPortController::BuildQueueCanLikeInGuide() { return GetUI<NavalPortMainUILogic>().CanLikeInGuide(); }
