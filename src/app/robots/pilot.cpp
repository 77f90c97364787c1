// Keys and drags of a beginner.
#include "app/robots/pilot.h"

#include "app/keys.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"

// PointerDown, PointerMoved and PointerUp must all get this same number, or the drag falls apart.
constexpr int kFinger = 2000;
constexpr float kOnTarget = 2, kRangeOff = 6;   // degrees, units
constexpr float kOffCourse = 8;                 // degrees
constexpr double kStuck = 4, kGoesAstern = 7;   // seconds

static void Hold(SDL_Keycode key, bool isHeld) { isHeld ? PressKey(key) : ReleaseKey(key); }

static Weak<ShipController> NearestEnemy(const ShipController& ship) {
  Weak<ShipController> nearest;
  float least = 1e9f;
  for (const auto& enemy : Battle().GetEnemyControllers()) {
    const float distance = glm::distance(enemy->GetPosition(), ship.GetPosition());
    // Sunk ships are passed over. With none afloat the result stays empty, and Step lets
    // everything go.
    if (!enemy->IsDie() && distance < least) {
      nearest = enemy;
      least = distance;
    }
  }
  return nearest;
}

void Pilot::Step() {
  // Below zero means not yet begun: the report counts from the first Step, not from when the pilot
  // was made.
  if (mStart < 0) mStart = gClock.seconds;
  ++mFrames;
  WatchSteps();
  if (const auto me = Battle().GetNetPlayerInfo(Battle().GetMainPlayerIndex())) mKills = me->GetPlayerKillCount();
  if (mKills > 0 && mFirstKill == 0) mFirstKill = gClock.seconds - mStart;
  const auto ship = PlayerShipController::GetMainPlayerController();
  const bool isSunk = ship && ship->IsDie();
  // Counts the moment of sinking, not the frames spent sunk. The line below sets the mark back
  // once she is afloat, so the next loss counts again.
  if (isSunk && !std::exchange(mWasSunk, true)) ++mSunk;
  mWasSunk = isSunk;
  const auto enemy = ship && !isSunk && Battle().IsGameStart() ? NearestEnemy(*ship) : nullptr;
  // Without this, keys held in the last frame would stay down after a loss or the battle's end.
  if (!enemy) return Release();
  Steer(*ship);
  // Aim stands first because it also moves the finger: the sights follow an enemy that can't be
  // seen, but the guns wait.
  Hold(SDLK_SPACE, Aim(*ship, *enemy) && enemy->IsVisible());
}

void Pilot::Release() {
  for (const SDL_Keycode key : {SDLK_w, SDLK_s, SDLK_a, SDLK_d, SDLK_SPACE}) Hold(key, false);
  if (std::exchange(mIsDown, false)) PointerUp(kFinger, mFinger);
}

// She goes where he looks. Aground, she backs away for a moment, then tries further to port.
void Pilot::Steer(PlayerShipController& ship) {
  const double now = gClock.seconds;
  if (ship.GetShipMoveSpeed() > 0.3f || mBlocked < 0) mBlocked = now;
  // mBlocked is the last moment she made way. Stopped at 100 s, she goes astern just after 104 s
  // for 7 s, then ahead with the helm to port for 7 more, unless she sticks again.
  if (now - mBlocked > kStuck) mAstern = mBlocked = now;
  const bool isAstern = mAstern >= 0 && now - mAstern < kGoesAstern,
             isWary = !isAstern && mAstern >= 0 && now - mAstern < 2 * kGoesAstern;
  // Angles wrap: with the bow at 350 and the view at 10 the turn should be 20, not -340, hence
  // Near before the subtraction. Within 8 degrees she holds her course.
  const float bow = ship.GetBodyRotation().y, turn = Near(ship.GetViewRotation().y, bow) - bow;
  Hold(SDLK_s, isAstern);
  Hold(SDLK_w, !isAstern);
  Hold(SDLK_a, isWary || (!isAstern && turn < -kOffCourse));
  Hold(SDLK_d, !isWary && !isAstern && turn > kOffCourse);
}

bool Pilot::Aim(PlayerShipController& ship, const ShipController& enemy) {
  const glm::vec3 way = Flat(enemy.GetPosition() - ship.GetCenterPos());
  const float distance = glm::length(way), view = ship.GetViewRotation().y, turn = Near(HeadingOf(way), view) - view;
  const ShipPlayer& guns = ship.Player();
  // How much the range must grow, or shrink if negative. An enemy at 900 with guns that reach 700
  // and now stand at 650 gives 50.
  const float further =
      std::min(std::max(distance, guns.mMinFiringRange), guns.MaxFiringRange()) - guns.CurFiringRange();
  // One thing at a time: the range is set only once the view is within a degree. Ten degrees make
  // a drag of 60.
  if (std::abs(turn) > 1)
    Drag({turn * 6, 0});
  else
    Drag({0, further});
  const float aimed = ship.GetFireRotation().y;
  // Judged by where the guns point, which may lag behind the view. The distance is tested by
  // itself, because further can be near 0 at full range with the enemy still beyond it.
  return distance < guns.MaxFiringRange() && std::abs(Near(HeadingOf(way), aimed) - aimed) < kOnTarget &&
         std::abs(further) < kRangeOff;
}

// Near the screen's side he lifts the finger, and puts it down in the middle again.
void Pilot::Drag(glm::vec2 by) {
  constexpr float kReach = 250, kMost = 80;
  if (mIsDown && std::max(std::abs(mFinger.x), std::abs(mFinger.y)) > kReach) {
    PointerUp(kFinger, mFinger);
    return void(mIsDown = false);
  }
  // The frame that puts the finger down drops its movement. Aim works it out anew in the next one,
  // so nothing is lost.
  if (!std::exchange(mIsDown, true)) {
    mFinger = {0, 60};
    return PointerDown(kFinger, mFinger);
  }
  mFinger += glm::clamp(by, -kMost, kMost);
  PointerMoved(kFinger, mFinger);
}

void Pilot::WatchSteps() {
  for (const auto& ship : Battle().GetAllShips()) {
    const Seen now{ship->GetPosition(), !ship->IsDie()};
    const Seen* before = mSeen.TryGet(ship->RemoteIndex);
    const float allowed = ship->Player().mShipMoveSpeed * mLastDelta;
    // Both looks must find her afloat, so a return at another place isn't taken for a step. At
    // speed 10 and 0.02 s she may go 0.2; if she went 0.3, the step is 1.5.
    if (before && before->isAfloat && now.isAfloat && allowed > 0)
      mLongestStep = std::max(mLongestStep, glm::length(Flat(now.place - before->place)) / allowed);
    mSeen[ship->RemoteIndex] = now;
  }
  // Set after the loop, which thus measures with the time of the Step before. In the first one it
  // is 0, and nothing is measured.
  mLastDelta = std::max(gClock.delta, gClock.smoothDelta);   // by which the player's own ship moves
}

std::string Pilot::Report() const {
  const double seconds = gClock.seconds - mStart;
  const std::string first = Kills() > 0 ? Format(" (the first after {0:0} s)", mFirstKill) : "";
  return Format("sank {0}{1}, was sunk {2} times, in {3:0} s; {4:0.0} ms a frame; longest step {5:0.00}", Kills(),
                first, mSunk, seconds, seconds * 1000 / std::max(mFrames, 1), mLongestStep);
}
