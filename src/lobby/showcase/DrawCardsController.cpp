// Reads where the lottery's ships lie, and moves the camera among them.
#include "lobby/showcase/DrawCardsController.h"

#include <cmath>

#include "core/doors/lobby.h"
#include "core/scenes/geometry.h"
#include "core/text/numbers.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/queries.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "lobby/showcase/DepotCameraFollow.h"
#include "lobby/showcase/DepotShipController.h"
#include "tables/StdLotteryUpShipShow.h"

// Shows the ships on offer in the lottery and takes over the camera of the ship on show while the
// player is there. Instance reads the table into pages, each with ships, a place for the eye and a
// centre; InitCardModel then builds the ships. SwitchCameraView sets the goal and turns on
// mIsPlayerDrawCards, and from then on the depot ship's frame calls OnUpdateCamera here instead of
// her own camera's update. That flies to the goal first and lets a finger swing the view
// afterwards. Revert hides the ships and gives the camera back.
constexpr const char* kRoot = "CardModel";

// Along an arc round the middle of the scene.
static glm::vec3 Slerp(glm::vec3 from, glm::vec3 to, float part) {
  part = glm::clamp(part, 0.f, 1.f);
  const float a = glm::length(from), b = glm::length(to);
  const float angle = a * b > 0 ? std::acos(glm::clamp(glm::dot(from, to) / (a * b), -1.f, 1.f)) : 0;
  // Near 0 and half a turn the sine below nears zero and the division fails, so it goes straight.
  // A place at the origin has no direction and ends here too, with angle 0.
  if (angle < 0.001f || angle > 3.14f) return glm::mix(from, to, part);
  // Direction and distance are blended apart: halfway from (10, 0, 0) to (0, 0, 20) is about
  // (10.6, 0, 10.6), 15 from the middle, where a straight line would pass at 11.2.
  const glm::vec3 way = (from / a * std::sin((1 - part) * angle) + to / b * std::sin(part * angle)) / std::sin(angle);
  return way * glm::mix(a, b, part);
}
// The shortest way round: 350 becomes -10, and 190 becomes -170.
static float Within180(float degrees) { return std::remainder(degrees, 360.f); }

DrawCardsController& DrawCardsController::Instance() {
  static Weak<DrawCardsController> instance;
  if (instance) return *instance;
  const Weak<SceneObject> root = Scene().Find(kRoot);
  instance = &(root ? *root : Scene().NewObject(kRoot)).Add<DrawCardsController>();
  instance->InitLotterUpShipData();
  return *instance;
}
// Unlike Instance it creates nothing, so it can be asked in each frame.
Weak<DrawCardsController> DrawCardsController::Shown() {
  const Weak<SceneObject> root = Scene().Find(kRoot);
  const Weak<DrawCardsController> draws = root ? root->Get<DrawCardsController>() : nullptr;
  return draws && draws->mIsPlayerDrawCards ? draws : nullptr;
}

void DrawCardsController::InitLotterUpShipData() {
  for (const auto& row : EveryRow<StdLotteryUpShipShow>()) {
    if (row->Isvalid != 1) continue;
    Page page;
    page.eye = GameUtil::StringToVector('|', row->UpCameraPosition);
    page.eyeAngles = GameUtil::StringToVector('|', row->UpCameraRoation);
    const int ships[] = {row->UpShipid1, row->UpShipid2, row->UpShipid3, row->UpShipid4};
    const std::string* places[] = {&row->UpShipPosition1, &row->UpShipPosition2, &row->UpShipPosition3,
                                   &row->UpShipPosition4};
    const std::string* angles[] = {&row->UpShipRoation1, &row->UpShipRoation2, &row->UpShipRoation3,
                                   &row->UpShipRoation4};
    const float scales[] = {row->Scale1, row->Scale2, row->Scale3, row->Scale4};
    // The first id that isn't above 0 ends the list: 5, 0, 7, 9 offers ship 5 alone.
    for (int i = 0; i < 4 && ships[i] > 0; ++i)
      page.offered.push_back(
          {ships[i], GameUtil::StringToVector('|', *places[i]), GameUtil::StringToVector('|', *angles[i]), scales[i]});
    List<glm::vec3> points;
    for (const UpShip& ship : page.offered) points.push_back(ship.place);
    page.centre = GameUtil::CalculateCenter(points);
    page.excluded = GameUtil::StringToIntList('|', row->MutualExclusion);
    mPages[row->LotteryShopPage] = std::move(page);
  }
}

static bool IsOpen(int page) { return !DrawCardsController::sIsPageOpen || DrawCardsController::sIsPageOpen(page); }
// Exclusion works one way: if page 1 lists page 2, the ships of 2 vanish while 1 is shown, but
// those of 1 stay while 2 is shown unless 2 lists it as well.
bool DrawCardsController::IsSeen(int page) const {
  const auto shown = mPages.find(mPage);
  return mIsPlayerDrawCards && IsOpen(page) && (shown == mPages.end() || !shown->second.excluded.Contains(page));
}

Routine DrawCardsController::InitCardModel() {
  // Set at the start, so a second call ends at once even while the first still waits between
  // ships. The loops hold references into mPages across these waits, so pages must not be removed
  // or replaced meanwhile.
  if (std::exchange(mIsCreated, true)) co_return;
  for (auto& [id, page] : mPages) {
    for (const UpShip& offered : page.offered) {
      const auto ship =
          CreateSimpleWarship(Format("draw{0}_{1}", id, page.ships.size()),
                              AWarship::CreateDefaultWarship(std::uint32_t(offered.id), true, 10), &Object());
      if (!ship) continue;
      ship->SetPostionAndRoation(offered.place, offered.angles);
      ship->SetScele(offered.scale);
      // Asked for each ship anew, as the page may have changed during a wait.
      ship->SetActive(IsSeen(id));
      page.ships.push_back(ship);
      co_await NextFrame();
    }
  }
}

void DrawCardsController::Show(const Page& page, bool isShown) {
  for (auto& ship : page.ships)
    if (ship) ship->SetActive(isShown);
}
void DrawCardsController::InitUpShipActive() {
  for (auto& [id, page] : mPages)
    if (!IsOpen(id)) Show(page, false);
}
void DrawCardsController::SetLotteryUpShipActive(int page, bool isShown) {
  if (const auto found = mPages.find(page); found != mPages.end()) Show(found->second, isShown);
}
void DrawCardsController::UpdateUpShipActive(int shown) {
  if (!mPages.contains(shown)) return;
  // Has to come first, since IsSeen reads the exclusions of mPage.
  mPage = shown;
  for (auto& [id, page] : mPages) Show(page, IsSeen(id));
}

void DrawCardsController::SwitchCameraView(int id, bool atOnce) {
  const auto showcase = DepotShipController::GetDepotShipController();
  if (!showcase) return;
  mDrag = 0;
  // Only entering the lottery refreshes which ships are seen; later switches just move the camera.
  // The flag is set first because IsSeen needs it.
  if (!std::exchange(mIsPlayerDrawCards, true)) UpdateUpShipActive(id);
  const auto found = mPages.find(id);
  if (found == mPages.end()) return;
  const Page& page = found->second;
  SceneObject& eye = showcase->GetCameraFollow().Tram();
  mTargetPosition = page.eye;
  mTargetRotation = page.eyeAngles;
  mPivot = page.centre;
  mIsFlying = !atOnce;
  mWay = glm::distance(eye.position, mTargetPosition);
  if (atOnce) {
    eye.position = mTargetPosition;
    eye.SetAngles(mTargetRotation);
  }
  mMiddle = mTargetRotation.y;
}

void DrawCardsController::Revert() {
  if (const auto draws = Shown()) {
    draws->mIsPlayerDrawCards = draws->mIsFlying = false;
    for (auto& [id, page] : draws->mPages) Show(page, false);
  }
  if (const auto showcase = DepotShipController::GetDepotShipController())
    showcase->GetCameraFollow().RetCameraPosition();
}

void DrawCardsController::OnUpdateCamera(DepotCameraFollow& camera) {
  constexpr float kPush = 0.09f;   // degrees a second, for each pixel
  const float drag = camera.GetTouchMoveFactor().x;
  if (mIsFlying) return Fly(camera.Tram());
  // A resting finger stops the swing at once. At 10 pixels a frame and 0.02 seconds the speed is
  // 0.9 degrees a second, then 0.9 * 0.98 + 0.9 = 1.782.
  mDrag = drag == 0 ? 0 : glm::mix(mDrag, 0.f, std::min(gClock.delta, 1.f)) + drag * kPush;
  Swing(camera.Tram(), gClock.delta * mDrag);
}

// The last third goes faster.
void DrawCardsController::Fly(SceneObject& eye) {
  constexpr float kSpeed = 1.6f, kLastSpeed = 3, kTurn = 3, kLastPart = 0.33f;
  const float left = mWay > 0 ? glm::distance(eye.position, mTargetPosition) / mWay : 0;
  // Speed is the share of the remaining way covered per second: 1.6 until 0.33 of the flight is
  // left, 2.3 at 0.165, nearly 3 at the end.
  const float speed = glm::mix(kSpeed, kLastSpeed, glm::clamp(1 - left / kLastPart, 0.f, 1.f));
  eye.position = Slerp(eye.position, mTargetPosition, speed * gClock.delta);
  const glm::quat before = eye.rotation;
  eye.SetAngles(mTargetRotation);
  eye.rotation = glm::slerp(before, eye.rotation, std::min(kTurn * gClock.delta, 1.f));
  // Shares of what remains hardly ever reach the goal exactly, so a hundredth counts as there. The
  // turn may be unfinished then, which is why the swing's middle is taken from the eye itself.
  if (glm::distance(eye.position, mTargetPosition) >= 0.01f) return;
  mIsFlying = false;
  mMiddle = eye.Angles().y;
}

void DrawCardsController::Swing(SceneObject& eye, float degrees) {
  constexpr float kMost = 10;   // to either side
  // A step that would reach 10 degrees is dropped whole, not shortened. Wrapping keeps this right
  // across the half turn: from a middle of 175, an eye at -179 is 6 away.
  if (degrees == 0 || std::abs(Within180(eye.Angles().y + degrees - mMiddle)) >= kMost) return;
  const glm::quat round = glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0));
  // Place and view turn by the same angle, so the centre of the ships stays where it was in the
  // picture.
  eye.position = mPivot + round * (eye.position - mPivot);
  eye.rotation = round * eye.rotation;
}

void DrawCardsController::LateUpdate() {
  for (auto& [id, page] : mPages)
    for (auto& ship : page.ships)
      if (ship && ship->Actvie()) ship->OnLateUpdateWave();
}

void RevertDrawCards() { DrawCardsController::Revert(); }
