// Talks, presses, waits, jumps, hints, points and drags: the kinds of steps that a tour has.
#include "guide/tours/Tour.h"

#include "core/doors/publisher.h"
#include "core/game_manager.h"
#include "data/global/player/player.h"
#include "data/global/player/player_setting.h"
#include "data/global/player/server_settings.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/drag.h"
#include "engine/widgets/interface.h"
#include "guide/GuideConversationUILogic.h"
#include "handlers/player/guide_progress.h"
#include "tables/StdSteps.h"
#include "ui/common/QuickUI.h"
#include "ui/framework/ui_manager.h"

namespace {
enum Kind { kTalk = 1, kPress, kWait, kJump, kHint, kPoint, kDrag };   // Type
}   // namespace
constexpr float kPatience = 1.2f;   // seconds that a control may be missing

Tour::Tour(int process, List<Row<StdSteps>> steps) : mProcess(process), mSteps(std::move(steps)) {
  EventListener::onGuidClickCallback += {this, &Tour::OnClicked};
  Toggle::onTurnedByHand += {this, &Tour::OnTurned};
  DragDropItem::onDropped += {this, &Tour::OnDropped};
  Run();
}

Routine Tour::Run() {
  for (std::size_t i = 0; i < mSteps.size() && !mHasFailed; ++i) {
    co_await NextFrame();
    const Routine step = Do(mSteps[i]);
    co_await step;
    if (mHasFailed) break;
    Complete(*mSteps[i]);
    const bool isPressNext = i + 1 < mSteps.size() && mSteps[i + 1]->Type == kPress;
    if (isPressNext)
      mFocus.emplace(mFinger);
    else
      mFocus.reset();
  }
  if (!mIsOver) End(mHasFailed ? Failed : Done);
}

void Tour::End(Outcome outcome) {
  if (std::exchange(mIsOver, true)) return;
  LogInfo(Ui, "End Guide Progress:{0}{1}", mProcess, outcome == Done ? "" : " err 1");
  mHasFailed = outcome == Failed;
  mFocus.reset();
  mFinger.Hide();
  LocalDeviceDataManager::CompletedGuideProcess(mProcess);
}

void Tour::Complete(const StdSteps& step) {
  List<int> done{step.StepsID};
  if (step.RepeatGroup > 0)
    for (const auto& other : RowsWhere(&StdSteps::RepeatGroup, step.RepeatGroup))
      if (other->StepsID != step.StepsID) done.push_back(other->StepsID);
  LocalDeviceDataManager::CompletedGuideID(done);
  Publisher::TrackGuide(step.StepsType, step.StepsID, step.Type);
}

Routine Tour::Do(Row<StdSteps> step) {
  switch (step->Type) {
    case kTalk: return Talk(step);
    case kPress: return Press(step);
    case kWait: return WaitFor(step);
    case kJump: return Jump(step);
    case kHint: return Hint(step);
    case kPoint: return Point(step);
    case kDrag: return Drag(step);
    default: return Skip(step);
  }
}

Routine Tour::Skip(Row<StdSteps> step) {
  LogWarn(Ui, "step {0} of a tour is of an unknown kind", step->StepsID);
  co_return;
}

static UIManagerSubsystem& Screens() { return GameManager::UIManager(); }
static bool IsOnTop(const std::string& root) {
  const auto top = Screens().GetTopUI();
  return top && top->GetRootName() == root && top->IsVisible();
}
static bool IsTimeUp(const StdSteps& step, double since) {
  return step.Timeout > 0 && gClock.seconds - since > step.Timeout;
}

// Words. When a change of scene takes their screen away, they count as read, and also when the player touches what they
// are about.

static bool IsCovered() {   // he has opened something over her words
  return IsOpenByName("GuideConversationUILogic") && Screens().GetTopUI().Get() != &GetUI<GuideConversationUILogic>();
}
Routine Tour::Talk(Row<StdSteps> step) {
  constexpr double kOpens = 2;   // seconds, at most
  GetUI<GuideConversationUILogic>().Expect(mSpokenOf);
  Open<GuideConversationUILogic>(step);
  const double begin = gClock.seconds;
  mIsClicked = false;
  mTarget = mSpokenOf;
  co_await Until([this, step, begin] {
    if (mSpokenOf) IsCovered() ? mFinger.Hide() : mFinger.Light(mSpokenOf);
    const bool isGone = gClock.seconds - begin > kOpens && !IsOpenByName("GuideConversationUILogic");
    return isGone || mIsClicked || GetUI<GuideConversationUILogic>().IsOver() || IsTimeUp(*step, begin);
  });
  mTarget = nullptr;
  mWentAhead = mIsClicked;
  if (IsOpenByName("GuideConversationUILogic")) GetUI<GuideConversationUILogic>().OnClickNext();
  if (std::exchange(mSpokenOf, nullptr)) mFinger.Hide();
}
Routine Tour::Point(Row<StdSteps> step) {
  mSpokenOf = Scene().Find(step->Parameter1);
  if (mSpokenOf) mFinger.Light(mSpokenOf);   // a hand would ask for a touch
  co_return;
}

// One thing to press, and nothing else. It is looked for again when it goes away; what can't be pressed ends the tour.

void Tour::OnClicked(EventListener& listener) {
  if (mTarget && listener.Object().IsBelow(*mTarget)) mIsClicked = true;
}
void Tour::OnTurned(Toggle& toggle) {
  if (mTarget && toggle.Object().IsBelow(*mTarget)) mIsClicked = true;
}

static bool IsScreenMoving() {
  const auto top = Screens().GetTopUI();
  return Screens().GetPopUI() || Screens().GetLoadingUI() || !top || !top->AnimationFinished();
}
static void PressForHim(const SceneObject& target) {   // as a finger does: a tab turns, too
  for (const auto& hearer : target.GetAll<Touchable>())
    if (hearer) hearer->HearClick();
}

Routine Tour::Press(Row<StdSteps> step) {
  const double begin = gClock.seconds;
  double seen = begin;
  bool wasThere = false;
  const bool wentAhead = std::exchange(mWentAhead, false);
  if (!mFocus) mFocus.emplace(mFinger);
  for (mIsClicked = false; !mIsClicked;) {
    mTarget = Scene().Find(step->Parameter1);
    mFinger.PointAt(mTarget, GuideFinger::Rest::Dark);
    co_await NextFrame();
    const bool isThere = mTarget && mTarget->IsActiveInHierarchy() && (ClickPoint(*mTarget) || mFinger.IsWaiting());
    if (isThere || IsScreenMoving()) seen = gClock.seconds;
    wasThere |= isThere;
    const bool isMissing = gClock.seconds - seen > kPatience;
    if (isMissing && (wentAhead || Datas<ServerSettings>().GetMainTaskGuide_CompletedGuideID().Contains(step->StepsID)))
      break;   // pressed while she spoke, or before the game was closed
    if (isMissing) {
      if (!wasThere) LogError(Ui, "Can't find UI {0}", step->Parameter1);   // else he has left its screen
      mHasFailed = true;
      break;
    }
    if (mTarget && IsTimeUp(*step, begin)) {
      PressForHim(*mTarget);
      mIsClicked = true;
    }
  }
  mTarget = nullptr;
  mFocus.reset();
  mFinger.Hide();
}

// A screen to be on top. The main screen waits for what is celebrated first.

Routine Tour::WaitFor(Row<StdSteps> step) {
  mIsWaiting = true;
  co_await Until([step] {
    const auto& player = Datas<Player>();
    const bool isMain = step->Parameter1 == "MainFrame";
    if (isMain && (player.NavalPortsLevelUp || player.MMilitaryRankLevelUp)) return false;
    return IsOnTop(step->Parameter1) && !IsScreenMoving();
  });
  mIsWaiting = false;
}

Routine Tour::Jump(Row<StdSteps> step) {   // where that leads nowhere, the player gets there by himself
  QuickUI::ShowQuickUI(step->Parameter1);
  co_return;
}

// Something that may be pressed; so may all the rest. Elsewhere others may need the finger.

Routine Tour::Hint(Row<StdSteps> step) {
  const bool hasFinger = step->Parameter3 != "Hide";
  for (mIsClicked = false, mTarget = nullptr; !mIsClicked;) {
    mIsWaiting = !IsOnTop(step->Parameter2);
    mTarget = mIsWaiting ? nullptr : Scene().Find(step->Parameter1);
    if (hasFinger) mFinger.PointAt(mTarget);
    co_await NextFrame();
  }
  mTarget = nullptr;
  mIsWaiting = false;
  mFinger.Hide();
}

// Something to be dragged to its place. Who closes the screen has left the tour.

void Tour::OnDropped(SceneObject& item) {
  if (!mDropAt) return;
  if (BoundsOnScreen(*mDropAt).Has(PlaceOnScreen(item))) mIsClicked = true;
}
Routine Tour::Drag(Row<StdSteps> step) {
  double seen = gClock.seconds;
  for (mIsClicked = false; !mIsClicked && !mHasFailed;) {
    const auto item = Scene().Find(step->Parameter1);
    mDropAt = Scene().Find(step->Parameter2);
    const bool isThere = item && mDropAt;
    isThere ? mFinger.Drag(item, mDropAt) : mFinger.Hide();
    if (isThere || IsScreenMoving()) seen = gClock.seconds;
    mHasFailed = gClock.seconds - seen > kPatience;
    co_await NextFrame();
  }
  mDropAt = nullptr;
  mFinger.Hide();
}
