/*
 * Plays a guide, whose steps come from a text file, one after another in a coroutine. DoGuidTask
 * keeps a single task in the player's state and replaces it when another guide starts. Run repeats
 * a learned step by clicking for the player, and teaches any other. While a step is taught,
 * OnClicked and Pass merely set mIsDone, which Ask looks at every frame.
 */
#include "guide/tasks/GuidTask.h"

#include "core/doors/guide.h"
#include "core/game_manager.h"
#include "core/lookups/ship_names.h"
#include "data/global/player/server_settings.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "engine/lang/localise.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "guide/GuideController.h"
#include "guide/tasks/UIGuideUILogic.h"
#include "tables/StdWarship.h"
#include "ui/framework/ui_manager.h"

namespace {
struct RunningTask : Facet {   // it ends with the player's state
  ~RunningTask() override {
    // On quitting, the task is leaked on purpose: its destructor would call End, which still needs
    // the UI.
    if (GameManager::IsQuitting()) (void)task.release();
  }
  std::unique_ptr<GuidTask> task;
};
}   // namespace

// An id that StdGuid doesn't have leaves the running guide as it is.
void DoGuidTask(int id) {
  auto& running = Datas<RunningTask>().task;
  if (!FindMetaData<StdGuid>(id)) return;
  running = nullptr;   // gives all touches back before the next one takes them
  running = std::make_unique<GuidTask>(id);
}

// Also 0 while a task exists but teaches nothing: during a repeated step, in the pause after a
// step, and once the guide is over.
int GuidTask::Current() {
  const auto& task = Datas<RunningTask>().task;
  return task ? task->mStep : 0;
}
void GuidTask::Pass(int step) {
  // Step 0 must be kept out, because Current() is 0 without a task too, and the pointer would then
  // be null.
  if (step && Current() == step) Datas<RunningTask>().task->mIsDone = true;
}

GuidTask::GuidTask(int id)
    : mItems(ReadGuideSteps<StdGuid>(Format("Datas/Guids/{0}.txt", GetMetaData<StdGuid>(id)->guid))) {
  for (GuidItem& item : mItems)
    if (item.target.find("PlayButton") != std::string::npos)
      item.target = "MainFrame/PlayButton";   // however it's named
  EventListener::onGuidClickCallback += {this, &GuidTask::OnClicked};
  Run();
}
GuidTask::~GuidTask() {
  // A finished task stays in RunningTask until it is replaced. Without this test its late end
  // would hide the UI a second time.
  if (!mIsOver) End();
}
void GuidTask::End() {
  mIsOver = true;
  mStep = 0;
  mFocus.reset();
  mFinger.Hide();
  GetUI<UIGuideUILogic>().HideUI();
}

bool GuidTask::IsLearned(const StdGuid& step) {
  // The map holds the furthest step for each ten thousand ids. With 60002 stored under 6, steps
  // 60001 and 60002 are learned and 60003 isn't. A step whose server_hit_end_id is 1 is taught
  // every time.
  const int* reached = Datas<ServerSettings>().GuideSteps.TryGet(step.id / 10000);
  return reached && *reached >= step.id && step.server_hit_end_id != 1;
}

Routine GuidTask::Run() {
  for (std::size_t i = 0; i < mItems.size(); ++i) {
    const Routine step = IsLearned(*mItems[i].step) ? Repeat(mItems[i]) : Teach(mItems[i]);
    co_await step;
    // Repeat may have ended the whole guide, not just its step.
    if (mIsOver) co_return;
  }
  End();
}

// The last words before the next battle fit the ship that the player steers, or else the first one that they are about.
static const char* WordsOn(const AWarship& ship) {
  constexpr int kTrainingShip = 11001;
  const auto row = ship.GetStdWarship();
  if (!row || row->id == kTrainingShip) return "";
  switch (row->type) {
    case Ship_Type_XunYangJian: return "ID_Sundrel_Guid_60002juqing";
    case Ship_Type_QuZhuJian: return "ID_Sundrel_Guid_60003juqing";
    case Ship_Type_ZhanLieJian: return "ID_Sundrel_Guid_60001juqing";
    default: return "";
  }
}
static std::string WordsOnShip() {
  // A selected ship decides alone, even if WordsOn has nothing for it. The list is searched only
  // when none is selected.
  if (const auto ship = Datas<Warships>().SelectPlayerShip()) return Localise(WordsOn(*ship));
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    if (const std::string words = ship ? WordsOn(*ship) : ""; !words.empty()) return Localise(words);
  return "";
}
static std::string StoryOf(const StdGuid& step) {
  constexpr int kSecondFight = 60002;
  return step.id == kSecondFight ? WordsOnShip() : ToText(step.story1);
}

// Whoever has learned one of the oldest guides' forced steps has learned them all.
Routine GuidTask::Repeat(GuidItem item) {
  constexpr float kPause = 0.7f;   // seconds
  // Covers ids 50000 to 69999. End sets mIsOver, so Run stops after this step.
  if (item.step->Force == 1 && item.step->id >= 50000 && item.step->id < 70000) {
    GuideController::FinishGuideForDevelop();
    Datas<ServerSettings>().GuideSteps.Clear();
    co_return End();
  }
  co_await RealSeconds(kPause);
  const auto target = Scene().Find(item.target);
  // A target that can't be found is passed over, not waited for.
  if (target && item.step->server_hit_start_id == 0) EventListener::Get(*target).Click();
}

void GuidTask::OnClicked(EventListener& listener) {
  if (mTarget && listener.Object().IsBelow(*mTarget)) mIsDone = true;
}

void GuidTask::AimAt(Weak<SceneObject> target, const StdGuid& step) {
  // Ask calls this every frame, so finger and focus are set up only when the target changes.
  if (mTarget == target) return;
  mTarget = target;
  mFocus.reset();
  if (!target) {
    mFinger.Hide();
    return GetUI<UIGuideUILogic>().HideUI();
  }
  const bool isForced = step.Force == 1;
  const std::string hint = ToText(step.tiniTis);
  mFinger.PointAt(target, isForced && hint.empty() ? GuideFinger::Rest::Dark : GuideFinger::Rest::Bright,
                  {float(step.FingerAngle), {step.OffsetX, step.OffsetY}});
  // Only a forced step takes the touches; otherwise the finger just points.
  if (isForced) mFocus.emplace(mFinger);
  if (!hint.empty()) GetUI<UIGuideUILogic>().Point(hint, target);
}

// Null while another screen is on top, so the finger hides and comes back by itself.
Weak<SceneObject> ShownControl(const std::string& control) {
  const auto object = control.empty() ? nullptr : Scene().Find(control);
  const auto top = GameManager::UIManager().GetTopUI();
  return object && top && object->IsBelow(*top->GetGameObject()) ? object : nullptr;
}

Routine GuidTask::Teach(GuidItem item) {
  constexpr float kPause = 0.5f;   // seconds until the next step
  mStep = item.step->id;
  mIsDone = false;
  const Routine lesson = item.step->specialHigh.empty() ? Ask(item) : Explain(item);
  co_await lesson;
  // From here on, a late Pass for this step has no effect.
  mStep = 0;
  co_await Seconds(kPause);
}

Routine GuidTask::Explain(GuidItem item) {
  while (!ShownControl(item.target)) co_await NextFrame();
  GetUI<UIGuideUILogic>().Explain(StoryOf(*item.step), ShownControl(item.target));
  // Only closing the explanation ends this step; mIsDone isn't looked at.
  co_await Until([] { return !GetUI<UIGuideUILogic>().ISVisible(); });
}

Routine GuidTask::Ask(GuidItem item) {
  if (const std::string story = StoryOf(*item.step); !story.empty()) {
    GetUI<UIGuideUILogic>().Show(story);
    co_await Until([] { return !GetUI<UIGuideUILogic>().ISVisible(); });
  }
  // Pass may have come while the story was showing; then nothing is pointed at.
  while (!mIsDone) {
    AimAt(ShownControl(item.target), *item.step);
    co_await NextFrame();
  }
  // Forgets the target, or a next step with the same one would return early in AimAt and get no
  // finger.
  AimAt(nullptr, *item.step);
}
