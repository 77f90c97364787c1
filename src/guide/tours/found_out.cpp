// Notes what he presses of all that tours name, and looks up where he has been.
#include "guide/tours/found_out.h"

#include <algorithm>

#include "data/global/player/feature_unlocks.h"
#include "data/global/player/server_settings.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/events.h"
#include "guide/tours/MainTaskGuideManager.h"
#include "handlers/player/guide_progress.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdSteps.h"

enum { kHePresses = 2, kHeGoes = 4, kHeDrags = 7 };   // Type, of those steps in which he does something

static bool HasDone(int step) { return Datas<ServerSettings>().GetMainTaskGuide_CompletedGuideID().Contains(step); }

namespace {
// Hears clicks outside of tours, so that what he presses by himself counts before a tour asks for
// it. While a tour runs, Tour completes its own steps.
struct PressesWatcher : Tracked {
  PressesWatcher() { EventListener::onGuidClickCallback += {this, &PressesWatcher::OnClicked}; }
  void OnClicked(EventListener& listener) {
    if (MainTaskGuideManager::IsGuiding() || !MainTaskGuideManager::IsOpenGuide()) return;
    List<int> pressed;
    for (const auto& step : RowsWhere(&StdSteps::Type, int(kHePresses))) {
      // Steps already done aren't looked for in the scene. Several steps may name the same
      // control, so one click can complete more than one of them.
      const auto control = HasDone(step->StepsID) ? nullptr : Scene().Find(step->Parameter1);
      if (control && listener.Object().IsBelow(*control)) pressed.push_back(step->StepsID);
    }
    if (!pressed.empty()) LocalDeviceDataManager::CompletedGuideID(pressed);
  }
} sPresses;
}   // namespace

// A jump that matches no feature counts as a place where he hasn't been, so its stretch is kept.
// Of several features, one is enough.
static bool HasBeenAt(const std::string& jump) {
  const auto features = RowsWhere(&StdFunctionUnlock::guideId, ParseOrZero<std::int32_t>(jump));
  return std::ranges::any_of(features, [](auto& one) { return FunctionPreviewHelper::GetEnterState(one->ID); });
}
// One jump or deed still open makes the stretch news. A stretch of mere talk asks for nothing and
// is news as well; otherwise it would be dropped though he never heard it.
static bool HoldsNews(std::span<const Row<StdSteps>> stretch) {
  bool asksForSomething = false;
  for (const auto& step : stretch) {
    if (step->Type != kHePresses && step->Type != kHeGoes && step->Type != kHeDrags) continue;
    asksForSomething = true;
    if (step->Type == kHeGoes ? !HasBeenAt(step->Parameter1) : !HasDone(step->StepsID)) return true;
  }
  return !asksForSomething;
}

List<Row<StdSteps>> WithoutFoundOut(const List<Row<StdSteps>>& steps) {
  List<Row<StdSteps>> left;
  const auto isStart = [](auto& step) { return step->Step_Order == 0 && step->Parameter1 == "MainFrame"; };
  for (auto start = steps.begin(); start != steps.end();) {
    // The search begins behind `start`, or it would find the same wait again and never get on.
    // With wait, press, wait, talk the stretches are 0 to 1 and 2 to 3; if the press is done, only
    // the second is left.
    const auto end = std::find_if(start + 1, steps.end(), isStart);
    if (HoldsNews({start, end})) left.insert(left.end(), start, end);
    start = end;
  }
  return left;
}
