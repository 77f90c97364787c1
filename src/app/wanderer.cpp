// Touches at random.
#include "app/wanderer.h"

#include "app/keys.h"
#include "battle/control/controller_manager.h"
#include "core/game_manager.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/stage_manager.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

// Plays at random, a little in each frame. Step leaves the frame to Fight during a battle;
// otherwise it goes back or touches the least touched of some random points. GoHome takes over at
// the end and presses its way to the lobby. They share the pace that mNext sets, and the counts
// that Touch writes into mTouched steer LeastTouched.
constexpr double kPause = 0.6;   // seconds: listeners drop a second click within 0.5

static StageType Stage() { return GameManager::StageManager().GetCurStageType(); }
static void GoBack() {
  const Weak<UIBase> screen = GameManager::UIManager().GetTopUI();
  LogInfo(App, "touches the back key on {0}{1}", screen ? screen->GetUIID() : "nothing", screen && !screen->IsVisible() ? ", which isn't shown" : "");
  PressKey(SDLK_ESCAPE), ReleaseKey(SDLK_ESCAPE);
}

bool Wanderer::IsFighting() { return GameManager::Exists() && (Stage() == StageType_Arena || Stage() == StageType_Guide); }

// Asking takes the turn: a yes puts the next one off by kPause.
bool Wanderer::IsDue() {
  if (gClock.seconds < mNext) return false;
  mNext = gClock.seconds + kPause;
  return true;
}

void Wanderer::Step() {
  if (IsFighting()) return Fight();
  mPilot.reset();
  if (!IsDue()) return;
  NoteScreen();
  if (Dice(12) == 0 && GameManager::UIManager().GetCurrentUICount() > 1)   // in the lobby it would leave the game
    GoBack();
  else
    Touch(LeastTouched());
}

void Wanderer::Fight() {
  constexpr double kPatience = 90;   // then he looks for a way out
  // Step drops the pilot outside of battles, so an empty mPilot means that a new battle has begun.
  if (!mPilot) mPilot.emplace(), mBattleStart = gClock.seconds, ++mBattles;
  const bool isLong = gClock.seconds - mBattleStart > kPatience;
  if (Battle().IsGameStart() && !isLong) return mPilot->Step();
  mPilot->Release();
  if (IsDue() && (Battle().IsGameEnd() || isLong)) Dice(4) ? Touch(LeastTouched()) : GoBack();
}

// What stands at some points of the screen. Rows of a list count each for itself, by what stands above them.
Wanderer::Aim Wanderer::LeastTouched() {
  constexpr int kLooks = 24;
  Aim least;
  int fewest = 0;
  for (int i = 0; i < kLooks; ++i) {
    const auto width = int(InterfaceSize().width);
    // At a width of 1280, x runs from -640 to 639; y runs from -360 to 359.
    const glm::vec2 point(Dice(width) - width / 2, Dice(720) - 360);
    std::string name;
    // Climbs from the object that was hit and puts each name in front: "PlayButton/" becomes
    // "MainFrame/PlayButton/". The root has no parent and is left out. Where nothing is hit, the
    // empty name is counted like any other.
    for (Weak<SceneObject> at = ObjectAt(point); at && at->Parent(); at = at->Parent()) name = at->name + "/" + name;
    const int* touched = mTouched.TryGet(name);
    const int times = touched ? *touched : 0;
    if (i == 0 || times < fewest) least = {point, name}, fewest = times;
  }
  return least;
}

void Wanderer::Touch(const Aim& aim) {
  ++mTouches, ++mTouched[aim.name];
  LogInfo(App, "touches {0} at {1:0} {2:0}", aim.name, aim.point.x, aim.point.y);
  // One touch in eight becomes a drag, of up to 300 in each direction.
  const glm::vec2 by = Dice(8) ? glm::vec2(0) : glm::vec2(Dice(600) - 300, Dice(600) - 300);
  PointerDown(0, aim.point);
  if (by != glm::vec2(0)) PointerMoved(0, aim.point + by / 2.f), PointerMoved(0, aim.point + by);
  PointerUp(0, aim.point + by);
  if (InputField::Selected()) TextTyped(Dice(2) ? "7" : "Ann");
}

void Wanderer::NoteScreen() {
  const Weak<UIBase> screen = GameManager::UIManager().GetTopUI();
  if (screen && ++mScreens[screen->GetUIID()] == 1) LogInfo(App, "first sees {0}", screen->GetUIID());
}

bool Wanderer::GoHome() {
  if (IsFighting()) return Fight(), false;
  const Weak<SceneObject> play = Scene().Find("MainFrame/PlayButton"), login = Scene().Find("QuickLoginButton"),
                          port = Scene().Find("QuiteButton");   // the back key doesn't leave it
  // Stands before IsDue, so that the arrival is noticed without waiting for a turn.
  if (play && ClickPoint(*play)) return true;
  if (!IsDue()) return false;
  // Without a login or port button that can be clicked, the back key closes what lies over the
  // lobby, one press a turn.
  if (const auto way = login ? ClickPoint(*login) : port ? ClickPoint(*port) : std::nullopt)
    PointerDown(0, *way), PointerUp(0, *way);
  else
    GoBack();
  return false;
}

std::string Wanderer::Report() const {
  return Format("{0} touches of {1} things on {2} screens, {3} battles", mTouches, mTouched.Count(), mScreens.Count(), mBattles);
}
