// Touches at random.
#include "app/robots/wanderer.h"

#include "app/keys.h"
#include "battle/control/controller_manager.h"
#include "core/game_manager.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/where.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/interface.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"

// Plays at random, one action at a time, to see as many screens as it can. On land Step waits for
// its turn and for the top screen to settle, then touches what was touched least, or goes back
// when little is new. At sea Fight hands over to a pilot. The counts in mTouched steer the choice
// and last as long as the object does. GoHome takes over when the time is up and is called until
// it says true.
constexpr double kPause = 0.6;   // seconds: listeners drop a second click within 0.5
constexpr double kHastyPause = 0.1;

static void GoBack() {
  const Weak<UIBase> screen = GameManager::UIManager().GetTopUI();
  // Logged before the key is pressed, as the key may close the very screen that is named.
  LogInfo(App, "touches the back key on {0}{1}", screen ? screen->GetUIID() : "nothing",
          screen && !screen->IsVisible() ? ", which isn't shown" : "");
  PressKey(SDLK_ESCAPE);
  ReleaseKey(SDLK_ESCAPE);
}

bool Wanderer::IsServersTurn() {
  // The manager is asked for first, so that nothing behind it is reached without one.
  return GameManager::Exists() && (IsAtSea() || GameManager::UIManager().GetStackUI("LandClassicLogic"));
}

// The servers have time to answer: a player sees what the next step costs.
bool Wanderer::IsDue() {
  using Clock = std::chrono::steady_clock;
  // Two clocks must agree: the game's, which may run fast, and the real one, by which servers
  // answer. A true also books the next turn, so a caller that asks and then does nothing has lost
  // this one.
  if (gClock.seconds < mNext || (!isHasty && Clock::now() < mAnswered)) return false;
  mNext = gClock.seconds + (isHasty ? kHastyPause : kPause);
  mAnswered = Clock::now() + answerTime;
  return true;
}

void Wanderer::Step() {
  if (IsAtSea()) return Fight();
  // On land the old pilot goes, so that Fight knows the next battle as a new one and counts it.
  mPilot.reset();
  if (!IsDue() || WaitsForTop()) return;
  NoteScreen();
  const Aim aim = LeastTouched();
  constexpr int kTries = 3;   // some screens have another way out
  // Bored when even the least touched thing was touched more than once, or now and then by chance.
  // After three times back in a row it must touch something, which sets the count to 0.
  const bool isBored = (aim.times > 1 || Dice(20) == 0) && mBacks < kTries;
  if (isBored && GameManager::UIManager().GetCurrentUICount() > 1)   // in the lobby the back key would leave the game
  {
    GoBack();
    ++mBacks;
  } else {
    Touch(aim);
    mBacks = 0;
  }
}

// Some news goes by itself, and some screens take a moment to come.
bool Wanderer::WaitsForTop() {
  constexpr double kPatience = 5;   // seconds
  const std::string trouble = mTop.Look();
  if (trouble.empty()) {
    mStuck = -1;
    return false;
  }
  // The time when the trouble was first seen; -1 when there is none.
  if (mStuck < 0) mStuck = gClock.seconds;
  // True makes Step wait. After 5 seconds the trouble is logged and the play goes on; if it lasts,
  // it is logged again after another 5.
  if (gClock.seconds < mStuck + kPatience) return true;
  LogError(App, "{0}", trouble);
  mStuck = -1;
  return false;
}

// The pilot steers while the battle runs and isn't too long. Otherwise he lets go, and touches
// begin only at the end or after 90 seconds; before the start he just waits.
void Wanderer::Fight() {
  constexpr double kPatience = 90;   // then he looks for a way out
  if (!mPilot) {
    mPilot.emplace();
    mBattleStart = gClock.seconds;
    ++mBattles;
  }
  const bool isLong = gClock.seconds - mBattleStart > kPatience;
  if (Battle().IsGameStart() && !isLong) return mPilot->Step();
  mPilot->Release();
  if (IsDue() && (Battle().IsGameEnd() || isLong)) Dice(4) ? Touch(LeastTouched()) : GoBack();
}

// By its place in the scene and what is written there, without numbers, which change.
static std::string NameOf(const SceneObject& object) {
  std::string name;
  for (const auto& label : object.GetBelow<Label>())
    if (name.empty() && label->Object().IsActiveInHierarchy()) name = label->text;
  // "Level 12" becomes "Level", so a changing number doesn't look like a new thing. The letter is
  // unsigned because isdigit and isspace aren't defined for negative values, which bytes of UTF-8
  // can give.
  std::erase_if(name, [](unsigned char letter) { return std::isdigit(letter) || std::isspace(letter); });
  return name;
}
static std::string PathOf(const SceneObject& object) {
  std::string path = object.name;
  for (auto above = object.Parent(); above && above->Parent(); above = above->Parent()) path = above->name + "/" + path;
  return path;
}

// Each row of a list is something new, but not for ever.
int Wanderer::TimesTouched(const std::string& path, const std::string& text) const {
  // For a list touched 20 times and a row touched once this is 1 + 20 / 8 = 3. A new row of that
  // list gets 2, so a control that was never touched goes before it.
  const int *all = mTouched.TryGet(path), *one = mTouched.TryGet(path + " " + text);
  return (one ? *one : 0) + (all ? *all : 0) / 8;
}

Wanderer::Aim Wanderer::LeastTouched() {
  struct Candidate {
    int order;
    const SceneObject* object;
    std::string path, text;
  };
  const auto width = int(InterfaceSize().width);
  const Aim anywhere{glm::vec2(Dice(width) - width / 2, Dice(720) - 360), "", "", 0};
  if (Dice(6) == 0) return anywhere;   // also what stands in the world behind
  List<Candidate> candidates;
  Scene().Top().Walk([&](const SceneObject& object) {
    if (!object.IsActive()) return false;
    if (!object.Get<Touchable>()) return true;
    const std::string path = PathOf(object), text = NameOf(object);
    // The thousands hold the count and the rest is chance, which mixes things touched equally
    // often. A count of 3 may give 3417, and dividing by 1000 gives the 3 back.
    candidates.push_back({TimesTouched(path, text) * 1000 + Dice(1000), &object, path, text});
    return true;
  });
  Sort(candidates, [](const Candidate& one, const Candidate& other) { return one.order < other.order; });
  // Goes on to the next when one can't be clicked, as it may be covered. If none can, any point
  // will do.
  for (const Candidate& candidate : candidates)
    if (const auto point = ClickPoint(*candidate.object))
      return {*point, candidate.path, candidate.text, candidate.order / 1000};
  return anywhere;
}

void Wanderer::Touch(const Aim& aim) {
  ++mTouches;
  ++mTouched[aim.path];
  // Two counts for each touch, one for the place and one for the place with its text; TimesTouched
  // reads both.
  ++mTouched[aim.path + " " + aim.text];
  LogInfo(App, "touches {0} {1} at {2:0} {3:0}", aim.path, aim.text, aim.point.x, aim.point.y);
  // Before the finger goes down, while the scene is still the one that the point was chosen in.
  mTop.Press(aim.point);
  if (!isHasty) mPrices.Press(aim.path + " " + aim.text);
  // Mostly a plain touch, sometimes a drag of up to 300 each way, with a stop halfway.
  const glm::vec2 by = Dice(8) ? glm::vec2(0) : glm::vec2(Dice(600) - 300, Dice(600) - 300);
  PointerDown(0, aim.point);
  if (by != glm::vec2(0)) {
    PointerMoved(0, aim.point + by / 2.f);
    PointerMoved(0, aim.point + by);
  }
  PointerUp(0, aim.point + by);
  // Digits or letters, since a field may take only one kind.
  if (InputField::Selected()) TextTyped(Dice(2) ? "7" : "Ann");
}

void Wanderer::NoteScreen() {
  const Weak<UIBase> screen = GameManager::UIManager().GetTopUI();
  // Counts each visit, but logs only the first.
  if (screen && ++mScreens[screen->GetUIID()] == 1) LogInfo(App, "first sees {0}", screen->GetUIID());
}

static std::optional<glm::vec2> PlaceOf(const char* name) {
  const Weak<SceneObject> object = Scene().Find(name);
  return object ? ClickPoint(*object) : std::nullopt;
}

// Makes one step towards the lobby at a time. It is there when the play button can be clicked, not
// merely when it exists, so a window in front of it must go first.
bool Wanderer::GoHome() {
  if (IsAtSea()) {
    Fight();
    return false;
  }
  if (PlaceOf("MainFrame/PlayButton")) return true;
  if (!IsDue()) return false;
  // The first way that can be clicked is taken: login, then an exit, then the yes of a dialog.
  auto way = PlaceOf("QuickLoginButton");
  for (const char* exit : {"QuiteButton", "LayoutCloseButton"})   // the back key leaves neither the port nor the layout
    if (!way) way = PlaceOf(exit);
  const bool isInLobby = GameManager::UIManager().GetCurrentUICount() <= 2;   // there a yes may leave the game
  if (!way && !isInLobby) way = PlaceOf("DialogFrame/OKButton");
  if (way) {
    // Not by Touch, which might turn this into a drag and would add to the counts.
    PointerDown(0, *way);
    PointerUp(0, *way);
  } else if (Dice(4) == 0)
    Touch(LeastTouched());
  else
    GoBack();
  return false;
}

std::string Wanderer::Report() const {
  return Format("{0} touches of {1} things on {2} screens, {3} battles", mTouches, mTouched.Count() / 2,
                mScreens.Count(), mBattles);
}
