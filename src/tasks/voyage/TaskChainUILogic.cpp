// Lists the voyage, and keeps up with the server's news.
#include "tasks/voyage/TaskChainUILogic.h"

#include <cmath>
#include <span>

#include "core/lookups/items.h"
#include "core/random.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/activities/beginners.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/tween.h"
#include "guide/tours/MainTaskGuideManager.h"
#include "handlers/activities/task_manager.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "tasks/voyage/NewFunctionUILogic.h"
#include "tasks/voyage/SkippedTasksUILogic.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/tips/ItemPreviewUILogic.h"
#include "ui/lists/WrapContentEx.h"
using namespace MainTasks;

const TemplateOf<TaskChainUILogic> kTemplate{"TaskChainFrame"};

// Opens where there is something to take, or else where the player is.
void TaskChainUILogic::ShowUI(const Any& param) {
  // Cleared on each opening, so that a chapter whose answer never came can be asked for again.
  mAsked.clear();
  // The chain is read here alone. Later refreshes work on the same list and only find the player's
  // place in it anew.
  mChain = Chain();
  mPlace = WhereIs(mChain);
  if (!mPlace.current) SendToServerMainTasks();   // he is quicker than the lobby, which asks after some seconds
  // Without a current stop this is 0, and the strip starts with its chapters folded.
  mOpenChapter = mPlace.current ? mPlace.current->TaskGroup : 0;
  Screen::ShowUI(param);
  mNodes.ShowFromStart();
  // Taken after the strip is put back to its start and before the jump below moves it. GrandPrize
  // measures the scrolled distance from this point and ScrollTo aims from it, so a later reading
  // would shift both.
  mStripStart = mNodes.GetParentScrollView()->Object().position;
  if (const auto first = mPlace.reward ? mPlace.reward : mPlace.current) JumpToTaskPos(first->taskId);
}

// Runs on each server update too, while the screen is shown. The order matters: mPlace feeds the
// request, the cells and the left panel, and ListNodes must refill mShown before
// ShowChapterProgress counts it.
void TaskChainUILogic::ReloadDatas() {
  mPlace = WhereIs(mChain);
  AskForMissing();
  ListNodes();
  ShowCurrent();
  ShowChapterProgress();
  mGuideOn.SetActive(Datas<NoviceGuidance>().IsGuide);
  const auto skipped = SkippedTasksUILogic::Tasks();
  mSkipTask.SetActive(!skipped.empty());
  // The mark means that something can be claimed. Skipped tasks that are merely still to be done
  // show the button without it.
  mSkippedNews.SetActive(AnyOf(skipped, [](auto& node) { return StateOf(*node) == State::Complete; }));
}
void TaskChainUILogic::OnUpdate() {   // the strip may move
  const Stop prize = GrandPrize();
  mGrandPrize.SetActive(bool(prize));
  if (prize) mGrandPrizeIcon->path = PictureOf(*prize);
}

// insert().second is true only for an id that was not in the set, so with 3 and 4 missing and 3
// already asked for, only 4 is sent. Without the set, each refresh would repeat the request while
// the answer is under way.
void TaskChainUILogic::AskForMissing() {
  const auto news = Where(mPlace.missing, [this](std::uint32_t id) { return mAsked.insert(id).second; });
  if (!news.empty()) SendToServerTaskLoad(news);
}

// The strip

void TaskChainUILogic::ListNodes() {
  // Chapter heads stay in the list when folded, so they can be pressed to unfold. Tasks join only
  // while their TaskGroup is the open one.
  mShown =
      Where(mChain, [this](auto& node) { return node->missionsType == Chapter || node->TaskGroup == mOpenChapter; });
  // mShown must be complete before this, as FillNode takes its stops from it by row.
  mNodes.Fill(mShown.size());
}
void TaskChainUILogic::FillNode(VoyageNode& cell, int row) {
  // The last row gets no line onward: of 5 rows, row 4 asks whether 5 < 5.
  const bool leadsOn = row + 1 < int(mShown.size());
  cell.ReloadData(mShown[row], mPlace.current, leadsOn);
}
// Pressing the open chapter sets 0 and folds it; pressing another one swaps them, so at most one
// is open. The reload comes before the jump, because folding tasks away changes the row at which
// the chapter stands.
void TaskChainUILogic::Unfold(const StdTaskMainLine& chapter) {
  mOpenChapter = mOpenChapter == chapter.TaskGroup ? 0 : chapter.TaskGroup;
  ReloadDatas();
  JumpToTaskPos(chapter.taskId);
}

// Gives an empty Stop for an id that is not in the chain; callers test for it.
Stop TaskChainUILogic::Find(int taskId) const {
  const auto found = std::ranges::find_if(mChain, [=](auto& one) { return one->taskId == taskId; });
  return found == mChain.end() ? Stop() : *found;
}
void TaskChainUILogic::JumpToTaskPos(int taskId) {
  const Stop node = Find(taskId);
  if (!node) return;
  // A task of a folded chapter has no row yet, so its chapter is opened and the list rebuilt
  // first. Chapter heads are left out of this: they have a row anyway, and Unfold, which jumps to
  // the head after folding, would see its chapter opened again.
  if (node->missionsType != Chapter && node->TaskGroup != mOpenChapter) {
    mOpenChapter = node->TaskGroup;
    ReloadDatas();
  }
  // The row is sought in mShown and not in mChain, since folded tasks take up no room on the
  // strip.
  const auto at = std::ranges::find_if(mShown, [=](auto& one) { return one->taskId == taskId; });
  ScrollTo(int(at - mShown.begin()));
}

float TaskChainUILogic::Step() const { return mNodes->Get<WrapContentEx>()->itemSize; }
// Serves as a length along x, in the same units as Step.
float TaskChainUILogic::View() const { return mNodes.GetParentScrollView()->GetPanel().FinalClipRegion().z; }

// The next one beyond what is in view. Folded away, it is still to come.
Stop TaskChainUILogic::GrandPrize() const {
  if (!mPlace.current) return {};
  // The strip moves to the left as the player goes on, so the start minus the present position
  // grows with the distance scrolled.
  const float moved = mStripStart.x - mNodes.GetParentScrollView()->Object().position.x;
  // Rounding counts a stop as seen once about half of it shows. With a step of 200 and a view of
  // 900, a strip moved by 150 gives 1050 / 200 = 5.25, hence 5 stops. The clamp below is needed
  // because a strip pulled past either end would ask the span for rows that do not exist.
  const auto end = std::lround((moved + View()) / Step());
  const auto seen = std::span(mShown).first(std::size_t(std::clamp<std::int64_t>(end, 0, std::int64_t(mShown.size()))));
  // Starting at the current stop keeps prizes behind the player from being offered when he scrolls
  // back. Chapter heads do not raise the order, since a folded head in view says nothing of the
  // tasks under it.
  int order = mPlace.current->order;
  for (const Stop& node : seen)
    if (node->missionsType != Chapter) order = std::max(order, node->order);
  Stop prize = NextPrize(mChain, order);
  // As heads are left out of the order, the prize found may be a head already in view. The search
  // then goes on from that prize's own order.
  while (prize && std::ranges::any_of(seen, [&](const Stop& node) { return node->taskId == prize->taskId; }))
    prize = NextPrize(mChain, prize->order);
  return prize;
}

// The one before stays in view, and the strip never ends in an empty place.
void TaskChainUILogic::ScrollTo(int row) {
  ScrollView& strip = *mNodes.GetParentScrollView();
  // With 10 rows of 200 and a view of 900, the strip moves by 1100 at most: row 3 goes to 400, row
  // 9 would want 1600 and stops at 1100, row 0 stays at 0. The lower bound of 0 keeps the clamp's
  // range valid when the rows are shorter than the view.
  const float most = std::max(Step() * float(mShown.size()) - View(), 0.f);
  strip.SpringTo(mStripStart - glm::vec3(std::clamp(Step() * float(row - 1), 0.f, most), 0, 0));
}

// The panel at the left

void TaskChainUILogic::ShowCurrent() {
  const Stop node = mPlace.current;
  // The panel then keeps what it showed before.
  if (!node) return;
  const bool isChapter = node->missionsType == Chapter;
  mLeftHeading->text = Localise(isChapter ? "ID_TaskMainLine_CurrentChapter" : "ID_TaskMainLine_TaskCurrent");
  mLeftName->text = isChapter ? Localise(node->functionsName) : NameOf(*node);
  mLeftIcon->path = PictureOf(*node);
  const auto task = GetMetaData<StdTaskManage>(node->taskId);
  mLeftContent->text = task ? ToText(task->describe) : "";
  ShowProgress(*node, mLeftBar, mLeftProgress);
  mGo.SetActive(!node->jumpTarget.empty() && StateOf(*node) != State::Complete);
}

void TaskChainUILogic::ShowChapterProgress() {
  // mShown holds the tasks of the open chapter alone, so this counts that chapter, and the display
  // is hidden when all are folded.
  const auto tasks = Where(mShown, [](auto& node) { return node->missionsType != Chapter; });
  // Leans on the order in which State is declared: whatever stands after Running counts as done.
  const auto isDone = [](auto& node) { return StateOf(*node) > State::Running; };
  mChapterProgress.SetActive(!tasks.empty());
  mChapterCount->text = Localise("ID_TaskMainLine_TaskSchedule", std::ranges::count_if(tasks, isDone), tasks.size());
}

// News. A prize leads to what it has opened.

void TaskChainUILogic::OnAward(std::uint32_t taskId) {
  const Stop node = Find(int(taskId));
  if (!node) return;
  // The flight finds its stop by the name of the cell's object, and a refill may give that cell to
  // another stop, so it is started ahead of the reload.
  FlyPrize(node->taskId);
  if (node->missionsType == Chapter) {
    // Set directly and not through Unfold, which would fold the chapter if it were open already.
    mOpenChapter = node->TaskGroup;
    ReloadDatas();
    JumpToTaskPos(node->taskId);   // the tasks before it are folded away
  }
  if (node->missionsType == Function) NewFunctionUILogic::Show(node);
  const bool hasTour = node->StdProcessID > 0 && MainTaskGuideManager::IsOpenGuide();
  if (hasTour) MainTaskGuideManager::StartNext(node->StdProcessID);
}

// Buttons

void TaskChainUILogic::OnClickHelp() { ShowHelp("ID_TaskChainFrameHelp"); }
void TaskChainUILogic::OnClickGuide() {
  Datas<NoviceGuidance>().IsGuide ^= true;
  ReloadDatas();
}
void TaskChainUILogic::OnbtnQuickUIClick() {
  if (mPlace.current) QuickUI::ShowQuickUI(mPlace.current->jumpTarget);
}
void TaskChainUILogic::OnbtnGrandPrizeClick() {
  // The prize is worked out anew from the present scroll position, and the jump opens its chapter
  // if need be.
  if (const Stop prize = GrandPrize()) JumpToTaskPos(prize->taskId);
}
void TaskChainUILogic::OnbtnCurrentTaskPosClick() {
  if (mPlace.current) JumpToTaskPos(mPlace.current->taskId);
}
void TaskChainUILogic::OnbtnSkipTaskClick() { Open<SkippedTasksUILogic>(); }

// Ships first, then the finest.
void TaskChainUILogic::OnClickShowReward() {
  // Adds up equal items over the listed stops: 50 and 100 of one item become a single entry of
  // 150. Tasks of folded chapters are not counted.
  Dict<int, int> counts;
  for (const Stop& node : mShown)
    if (const auto task = GetMetaData<StdTaskManage>(node->taskId); task && task->unLvReward1 > 0)
      counts[task->unLvReward1] += task->unLvRewardNum1;
  List<ItemPreviewUILogic::Item> items;
  for (const auto& [item, count] : counts) items.push_back({item, count});
  // The 100 lifts the two favoured types over the rest: a ship of quality 2 ranks 102, another
  // item of quality 5 ranks 5. An item without a row ranks 0. Equal ranks keep their order through
  // the stable sort.
  const auto rank = [](const auto& one) {
    constexpr int kShip = 2, kPopUp = 93;   // item_type
    const auto item = FindMetaData<StdItem_Stuff>(one.itemId);
    return item ? item->item_quality + (item->item_type == kShip || item->item_type == kPopUp ? 100 : 0) : 0;
  };
  std::ranges::stable_sort(items, [&](auto& a, auto& b) { return rank(a) > rank(b); });
  ItemPreviewUILogic::OpenUI(Localise("ID_TaskMainLine_AwardDescription"), items);
}

// The prize leaves its stop and lands on the amount that it adds to, which then counts up.

static std::string PlaceOf(const StdItem_Stuff& item) {
  constexpr int kMoney = 1;   // item_type
  const int currency = item.item_type == kMoney ? item.item_to_xxx_param1 : 0;
  if (currency == WARSHIP::ECurrencyType_Gold) return "UserGold";
  return currency == WARSHIP::ECurrencyType_Diamond ? "UserDiamond" : "btnShowReward";
}
static void CountUp(SceneObject& amount, int currency, int by) {
  const auto label = GetUIComponet<Label>(amount, "Label");
  // The purse is taken to hold the prize already: with 1500 now and a prize of 200, the label runs
  // from 1300 to 1500.
  const int now = GameUtil::GetCurrencyNum(currency);
  if (label)
    TweenValue::Begin(amount).Change(float(now - by), float(now), 0.6f, [label](float value) {
      // Tested again at each step, since the label may be gone before the tween ends.
      if (label) label->text = GameUtil::SpiltMoney(int(std::lround(value)));
    });
}

SceneObject& TaskChainUILogic::NewPiece(const std::string& picture, glm::vec2 from, glm::vec2 to) {
  constexpr float kBurst = 0.2f, kFlight = 0.55f;   // seconds
  SceneObject& piece = GetGameObject()->NewChild("Prize");
  Texture& face = piece.Add<Texture>();
  face.path = picture;
  face.width = face.height = 44;
  face.depth = 500;
  // Both ends come as points on the screen and are turned into this object's own coordinates, in
  // which the piece is placed as its child.
  const auto at = [this](glm::vec2 point) { return glm::vec3(PointIn(*GetGameObject(), point), 0); };
  piece.position = at(from);
  // A short random burst spreads the pieces before they draw together at the target. The piece is
  // not destroyed here; FlyPrize does that.
  TweenValue& way = TweenValue::Begin(piece).Move(piece, at(from + RandomInCircle() * 60.f), kBurst);
  way.Move(piece, at(to), kFlight).Scale(piece, glm::vec3(0.5f), kFlight).With().Fade(piece, 0, 0.1f);
  return piece;
}

Routine TaskChainUILogic::FlyPrize(int taskId) {
  constexpr int kPieces = 7, kSound = 40;   // StdUiSound
  const auto task = GetMetaData<StdTaskManage>(taskId);
  const auto item =
      task && task->unLvReward1 > 0 ? GetMetaData<StdItem_Stuff>(task->unLvReward1) : Row<StdItem_Stuff>();
  // VoyageNode names its object after the task. If no such object is found, there is neither sound
  // nor flight nor counting.
  const auto from = GetUIGameObject(*GetGameObject(), ToText(taskId));
  const auto to = item ? GetUIGameObject(*GetGameObject(), PlaceOf(*item)) : nullptr;
  if (!from || !to) co_return;
  UISoundPlayer::PlayUISound(kSound);
  // Held weakly, because the pieces are children of this screen's object and may go with it during
  // the waits.
  List<Weak<SceneObject>> pieces;
  for (int i = 0; i < kPieces; ++i) {
    pieces.push_back(&NewPiece(GameUtil::GetItemTexture2DPath(*item), PlaceOnScreen(*from), PlaceOnScreen(*to)));
    co_await Seconds(0.05f);
  }
  // A piece needs 0.2 + 0.55 = 0.75 seconds. The loop has taken 7 x 0.05 = 0.35, so this wait ends
  // at 0.8, just after the first landing.
  co_await Seconds(0.45f);   // the first ones land
  if (to && PlaceOf(*item) != "btnShowReward") CountUp(*to, item->item_to_xxx_param1, task->unLvRewardNum1);
  // Ends at about 1.4 seconds: the last piece, started at 0.3, has landed at 1.05, and the
  // counting of 0.6 is through.
  co_await Seconds(0.6f);
  for (const auto& piece : pieces) Destroy(piece);
}
