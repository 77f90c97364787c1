#include "guide/tasks/GuidTask.h"

#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "data/global/player/server_settings.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "guide/GuideController.h"
#include "guide/GuideFinger.h"
#include "guide/tasks/UIGuideUILogic.h"

namespace {
struct RunningTask : Facet {   // it ends with the player's state
  ~RunningTask() override {
    if (GameManager::IsQuitting()) (void)task.release();
  }
  std::unique_ptr<GuidTask> task;
};
}   // namespace

void DoGuidTask(int id) {
  auto& running = Datas<RunningTask>().task;
  if (!GetMetaData<StdGuid>(id, false)) return;
  running = nullptr;   // gives all touches back before the next one takes them
  running = std::make_unique<GuidTask>(id);
}

GuidTask::GuidTask(int id)
    : mItems(ReadGuideSteps<StdGuid>(Format("Datas/Guids/{0}.txt", GetMetaData<StdGuid>(id)->guid))) {
  EventListener::onGuidClickCallback += {this, &GuidTask::OnClicked};
  Run();
}
GuidTask::~GuidTask() {
  if (!mIsOver) End();
}
void GuidTask::End() {
  mIsOver = true;
  mFocus.reset();
  GuideFinger::Hide();
  GetUI<UIGuideUILogic>().HideUI();
}

bool GuidTask::IsLearned(const StdGuid& step) {
  const int* reached = Datas<ServerSettings>().GuideSteps.TryGet(step.id / 10000);
  return reached && *reached >= step.id && step.server_hit_end_id != 1;
}

Routine GuidTask::Run() {
  for (std::size_t i = 0; i < mItems.size(); ++i) {
    const Routine step = IsLearned(*mItems[i].step) ? Repeat(mItems[i]) : Teach(mItems[i]);
    co_await step;
    if (mIsOver) co_return;
  }
  End();
}

// Whoever has learned one of the oldest guides' forced steps has learned them all.
Routine GuidTask::Repeat(GuidItem item) {
  constexpr float kPause = 0.7f;   // seconds
  if (item.step->Force == 1 && item.step->id >= 50000 && item.step->id < 70000) {
    GuideController::FinishGuideForDevelop();
    Datas<ServerSettings>().GuideSteps.Clear();
    co_return End();
  }
  co_await RealSeconds(kPause);
  const auto target = Scene().Find(item.target);
  if (target && item.step->server_hit_start_id == 0) EventListener::Get(*target).Click();
}

void GuidTask::OnClicked(EventListener& listener) {
  if (mTarget && listener.Object().IsBelow(*mTarget)) mIsClicked = true;
}

void GuidTask::AimAt(Weak<SceneObject> target, const StdGuid& step) {
  if (mTarget == target) return;
  mTarget = target;
  mFocus.reset();
  if (!target) return GuideFinger::Hide();
  const bool isForced = step.Force == 1;
  if (isForced) mFocus.emplace(List<Weak<SceneObject>>{target});
  GuideFinger::PointAt(target, isForced ? GuideFinger::Rest::Dark : GuideFinger::Rest::Bright);
  if (const std::string hint = ToText(step.tiniTis); !hint.empty()) GetUI<UIGuideUILogic>().Point(hint, *target);
}

Routine GuidTask::Teach(GuidItem item) {
  constexpr float kPause = 0.5f;   // seconds until the next step
  if (const std::string story = ToText(item.step->story1); !story.empty()) {
    GetUI<UIGuideUILogic>().Show(story);
    co_await Until([] { return !GetUI<UIGuideUILogic>().ISVisible(); });
  }
  for (mIsClicked = false; !mIsClicked;) {
    const auto target = Scene().Find(item.target);
    AimAt(target && target->IsActiveInHierarchy() ? target : nullptr, *item.step);
    co_await NextFrame();
  }
  AimAt(nullptr, *item.step);
  GetUI<UIGuideUILogic>().HideUI();
  co_await Seconds(kPause);
}
