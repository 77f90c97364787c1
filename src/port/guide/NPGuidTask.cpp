// Goes through the steps. It rests while the player is elsewhere.
#include "port/guide/NPGuidTask.h"

#include "core/game_manager.h"
#include "data/global/matches/team.h"
#include "data/global/player/lobby_state.h"
#include "data/global/social/friends.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/collider.h"
#include "engine/widgets/interface.h"
#include "messages/PROTO_FRIEND.h"
#include "port/guide/NPGuideUILogic.h"
#include "port/main/NavalPortMainUILogic.h"
#include "port/people/NavalPortBuildingFriendsUILogic.h"
#include "port/place/NavalPortController.h"
#include "port/place/NavalPortTransitions.h"
#include "ui/framework/ui_manager.h"

// Stage 7 reads row 107000, and its steps are numbered from there, as kVisit and kLike show.
static std::string FileOf(NpGuide stage) {
  const auto task = GetMetaData<StdNPGuid>(100'000 + stage * 1000);
  return Format("Datas/NPGuids/{0}.txt", task ? task->guid : "");
}
// Run comes last, as it needs the steps that were read and the click handler.
NPGuidTask::NPGuidTask(NpGuide stage) : mStage(stage), mGuids(ReadGuideSteps<StdNPGuid>(FileOf(stage))) {
  EventListener::onGuidClickCallback += {this, &NPGuidTask::OnClicked};
  Run();
}
// A task taken away halfway clears its marks but isn't noted as seen, so its stage can come again.
NPGuidTask::~NPGuidTask() {
  if (!mIsOver) Rest();
}
void NPGuidTask::FinishTask() {
  // Only the first call counts. Run calls this at its end even when a step or GuideManager has
  // already finished the task.
  if (std::exchange(mIsOver, true)) return;
  Rest();
  GuideManager::SaveCurrentGuide(mStage);
}
void NPGuidTask::Rest() {
  mFinger.Hide();
  mTarget = nullptr;
  GetUI<NPGuideUILogic>().HideUI();
}

// The refresh may delete the task whose Run is still on its way out, hence the wait for a frame.
// This routine is no member of the task and touches nothing of it.
static Routine GoOn() {   // once the task that has ended may be taken away
  co_await NextFrame();
  GuideManager::ReFreshGuideNaval();
}
Routine NPGuidTask::Run() {
  co_await Until([] { return NavalPortController::GetController().GetEnterNaval(); });
  for (std::size_t i = 0; i < mGuids.size(); ++i) {
    // FinishTask may have been called during the last step, and the remaining steps are then
    // dropped.
    if (mIsOver) break;
    const Routine step = Teach(mGuids[i]);
    co_await step;
  }
  FinishTask();
  GoOn();
}

constexpr int kVisit = 107002, kLike = 107003;

static bool HasFriend() { return !Datas<Friends>().GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND).empty(); }
// The step to another captain's port ends when he leaves the list; nobody waits for what he doesn't visit.
static bool IsMissed(int step, double since) {
  constexpr double kClouds = 10;   // seconds until the other port is shown
  // Of all steps, only these two can be missed; the others wait until they are touched or the task
  // is over.
  if (step == kVisit) return !GetUI<NavalPortBuildingFriendsUILogic>().IsVisible();
  if (step != kLike) return false;
  const bool isVisiting = NavalPortTransitions::IsNavalPort() && !NavalPortController::IsPlayerNavalPort();
  // Before the other port is shown, the step waits up to ten seconds: begun at 100, it still waits
  // at 109 and is given up after 110. Once there, it lasts as long as there is something in the
  // build queue to like.
  return isVisiting ? !NavalPortController::BuildQueueCanLikeInGuide() : gClock.seconds > since + kClouds;
}

static bool IsBayFree() {   // the port is shown, and nothing is celebrated there
  const auto& lobby = Datas<LobbyState>();
  return NavalPortTransitions::IsNavalPort() && !lobby.GiftShowUI && !lobby.RankGuidShowUI &&
         !Datas<MatchSearch>().MatchPushShow;
}
static bool IsBayOnTop() {   // what introduces the port comes first
  const auto& screens = GameManager::UIManager();
  return IsBayFree() && !screens.GetPopUI() && dynamic_cast<NavalPortMainUILogic*>(screens.GetTopUI().Get());
}

// mTarget is null while a building is pointed at, so for those steps it is OnEnterBuilding that
// sets mIsClicked.
void NPGuidTask::OnClicked(EventListener& listener) {
  if (mTarget && listener.Object().IsBelow(*mTarget)) mIsClicked = true;
}

static GuideFinger::Marks MarksOf(const StdNPGuid& step) {
  return {.hasHand = !ToText(step.cartoon).empty(), .hasFrame = !ToText(step.specialHigh).empty()};
}
static glm::vec3 MiddleOf(const SceneObject& building) {   // of what a finger hits
  const List<Weak<Collider>> walls = building.GetBelow<Collider>();
  if (walls.empty()) return building.WorldPosition();
  // The first collider stands for the whole building: a box from (0, 0, 0) to (4, 2, 6) gives (2,
  // 1, 3).
  const WorldBox bounds = walls[0]->WorldBounds();
  return (bounds.low + bounds.high) / 2.f;
}
// Called each frame by Teach, because the target may appear, vanish or be covered at any moment. A
// building is pointed at anew each time; a control is marked again only when it has changed.
void NPGuidTask::PointAt(const GuideStep<StdNPGuid>& item) {
  if (mIsAtBuilding) {
    const auto building = Scene().Find(item.target);
    const bool isSeen = building && IsBayOnTop() && NavalPortController::GetController().GetCameraStateFree();
    return isSeen ? mFinger.PointAtSea(MiddleOf(*building), MarksOf(*item.step)) : mFinger.Hide();
  }
  const auto target = IsBayFree() ? ShownControl(item.target) : nullptr;
  if (mTarget == target) return;
  mTarget = target;
  // Rest also hides the hint, which would otherwise stay with no control to belong to.
  if (!target) return Rest();
  mFinger.Mark(target, MarksOf(*item.step));
  if (const std::string tip = ToText(item.step->tips); !tip.empty()) GetUI<NPGuideUILogic>().Point(tip, target);
}

// Nothing would show what he is to touch.
static bool AsksForIt(const StdNPGuid& step) {
  const GuideFinger::Marks marks = MarksOf(step);
  return marks.hasHand || marks.hasFrame || !ToText(step.tips).empty();
}
static void Tell(const StdNPGuid& step, const Weak<SceneObject>& spokenOf) {
  auto& guide = GetUI<NPGuideUILogic>();
  const std::string story = Format("{0}|{1}|{2}|{3}", step.NPCname, step.model, step.sound, step.des);
  spokenOf ? guide.Explain(story, spokenOf, AsksForIt(step)) : guide.Show(story);
}

// The item is taken by value, so the routine has its own copy for as long as it waits.
Routine NPGuidTask::Teach(GuideStep<StdNPGuid> item) {
  constexpr float kPause = 0.5f;   // seconds until the next step
  const StdNPGuid& step = *item.step;
  // Without a friend there is no port to visit, so the whole stage ends and is noted as seen, not
  // just this step.
  if (step.id == kVisit && !HasFriend()) co_return FinishTask();
  mIsClicked = false;
  if (!ToText(step.des).empty()) {
    co_await Until([this] { return mIsOver || IsBayOnTop(); });
    if (mIsOver) co_return;
    // Set before the words are shown, so that a touch on the target while they are up counts as a
    // click. The loop below is then skipped.
    mTarget = ShownControl(item.target);
    Tell(step, mTarget);
    co_await Until([] { return !GetUI<NPGuideUILogic>().ISVisible() || !IsBayOnTop(); });   // he may go ahead
    Rest();
  }
  // A step that only speaks ends here, without the pause.
  if (item.target.empty() || !AsksForIt(step) || mIsOver) co_return;
  mIsAtBuilding = item.target.find("NavalPortBuilding/NavalPort/Building") != std::string::npos;
  // Taken after the words, so that reading them doesn't use up the time IsMissed allows.
  const double since = gClock.seconds;
  while (!mIsClicked && !mIsOver && !IsMissed(step.id, since)) {
    PointAt(item);
    co_await NextFrame();
  }
  Rest();
  mIsAtBuilding = false;
  // Reached by steps that pointed at something, whether they were clicked, missed or cut short.
  co_await Seconds(kPause);
}
