/*
 * Shows a digging event whose facts lie in Datas<Digger> and sends the player's steps to the
 * server. News of many kinds ends in ReloadDatas, which fills stars, stones, tasks and prizes anew
 * from tables and that data. A stone that is open but not yet marked as shown plays its flight,
 * fills its star and reports this. Only when all reported stones are marked as shown may the last
 * prize be chosen, through a dialog that ends in Choose.
 */
#include "minigames/digger/SmallGameActivityDiggerUILogic.h"

#include "core/doors/dialogs.h"
#include "core/lookups/items.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/activities/digger.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/tween.h"
#include "engine/world/ShakeEffect.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_SUDOKU.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSudoku.h"
#include "tables/StdSudokuAward.h"
#include "tables/StdSudokuColour.h"
#include "tables/StdSudokuTask.h"
#include "tables/StdTaskManage.h"
#include "ui/cells/prizes.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/tips/ItemPreviewUILogic.h"
#include "ui/framework/objects.h"
#include "ui/notices/pop_up_queue.h"

const TemplateOf<SmallGameActivityDiggerUILogic> kTemplate{"SmallGameActivityDiggerFrame"};

static Ref<PROTO_SUDOKU::TSudokuProgress> ProgressOf(const StdSudoku& cell) {
  return Datas<Digger>().GetSudokuInfoById(cell.id);
}
// Reaching the needed progress exactly is enough; a cell without a record is closed.
static bool IsOpen(const StdSudoku& cell) {
  const auto progress = ProgressOf(cell);
  return progress && int(progress->sudokuProgress) >= cell.progress;
}
// IsOpen has to come first: it proves that there is a record to read the flag from.
static bool IsShown(const StdSudoku& cell) { return IsOpen(cell) && ProgressOf(cell)->showEffectFlag; }
// An empty list must be refused by itself, since all_of would be true of it. A record whose cell
// isn't in the table counts as shown, or it would bar the last prize for good.
static bool IsAllShown() {   // of those that the server digs
  const auto& told = Datas<Digger>().SudokuProgressInfo;
  return !told.empty() && std::ranges::all_of(told, [](auto& progress) {
    const auto cell = FindMetaData<StdSudoku>(int(progress->sudokuid));
    return !cell || IsShown(*cell);
  });
}
static std::uint32_t Chosen() {   // 0: nothing yet, or the server doesn't name it
  const auto& award = Datas<Digger>().DigCompletedAward;
  return award ? award->itemid : 0;
}
// The isget flag counts too, so a choice is known even where Chosen gives 0.
static bool HasChosen() {
  const auto& award = Datas<Digger>().DigCompletedAward;
  return Chosen() || (award && award->isget);
}

void SmallGameActivityDiggerUILogic::OnOpen(const Any&) { CloseRecord(); }
void SmallGameActivityDiggerUILogic::ShowUI(const Any& param) {
  SendToServerSudokuInfo();
  Screen::ShowUI(param);
}
void SmallGameActivityDiggerUILogic::HideUI() {
  Screen::HideUI();
  // Its own entry goes first, so that the next call works on a queue without this screen.
  Datas<PopUpQueue>().RemoveMainUIElasticFrame(MainUIElasticFrameEnum::DiggerGame);
  Datas<PopUpQueue>().OpenMainUIElasticFrame();
}
void SmallGameActivityDiggerUILogic::ReloadDatas() {
  // Both grids are filled from this one sorted list, so star i belongs to stone i. Open relies on
  // that when it sends its find to the star with its own index.
  const auto cells = SortedBy(&StdSudoku::id, EveryRow<StdSudoku>());
  mStates.Fill(cells.size(),
               [&](State& state, int i) { state.mFace->spriteName = IsShown(*cells[i]) ? "star" : "nostar"; });
  mDiggerItems.Fill(cells.size(), [&](DiggerItem& item, int i) { item.Show(cells[i]); });
  const auto tasks = EveryRow<StdSudokuTask>();
  mTasks.Fill(tasks.size(), [&](DigTaskItem& item, int i) { item.Show(*tasks[i]); });
  ShowRewards();
  SetRecordRedPoint();
  ShowCountDown();
}
void SmallGameActivityDiggerUILogic::OnUpdate() {
  // Goes on only when the server's time has changed since the last frame, so the text isn't built
  // anew in each.
  if (std::exchange(mTimeShown, CurServerTime()) == CurServerTime()) return;
  ShowCountDown();
  // In the last second itself the screen stays, with zero left; it closes in the one after.
  if (DiggerSudokuActivityEndTime() < CurServerTime()) Close();
}
void SmallGameActivityDiggerUILogic::ShowCountDown() {
  constexpr std::int64_t kDay = 86400;
  const std::int64_t left = std::max<std::int64_t>(DiggerSudokuActivityEndTime() - CurServerTime(), 0);
  // Exactly 86400 seconds still take the text for days; 86399 take the other.
  mLblDiggerCountDown->text = Localise(left < kDay ? "ID_DiggerGameCountDownDes2" : "ID_DiggerGameCountDownDes1",
                                       GameUtil::FormatTimerString(left));
}
glm::vec2 SmallGameActivityDiggerUILogic::PlaceOfState(int index) const {
  return PlaceOnScreen(*mStates[index].GetGameObject());
}
// Lights the star at the moment the find lands, without waiting for a reload. It swells to 1.6 in
// 0.1 seconds and shrinks back in 0.2.
void SmallGameActivityDiggerUILogic::FillState(int index) {
  mStates[index].mFace->spriteName = "star";
  SceneObject& star = *mStates[index].GetGameObject();
  TweenValue::Begin(star).Scale(star, glm::vec3(1.6f), 0.1f).Scale(star, glm::vec3(1), 0.2f);
}

// Stones

void SmallGameActivityDiggerUILogic::DiggerItem::Show(const Row<StdSudoku>& cell) {
  mCell = cell;
  const auto progress = ProgressOf(*cell);
  const int percent = progress ? DugPercent(progress->sudokuProgress, cell->progress) : 0;
  const auto colours = EveryRow<StdSudokuColour>();
  // The first row whose ValueMax lies above the percentage wins, so the rows have to come in
  // rising order. With a ValueMax of 50, 49 takes that row and 50 the next. Past the last row its
  // colour stays, and an empty table gives white.
  const auto colour = std::ranges::find_if(colours, [&](auto& row) { return percent < row->ValueMax; });
  const bool isOpen = IsOpen(*cell);
  mLblProgress->text =
      Localise("ID_DiggerGame_DigProgress",
               colours.empty() ? "FFFFFF" : (colour == colours.end() ? colours.back() : *colour)->Colour,
               std::min(percent, 100));
  mSprItemIndex->spriteName = Format("SZ{0}", cell->id);
  mSprIconBG->SetAlpha(isOpen ? 1 : 0.5f);
  mTexRewardIcon.SetActive(isOpen);
  if (const auto item = FindMetaData<StdItem_Stuff>(cell->itemID))
    mTexRewardIcon->path = GameUtil::GetItemTexture2DPath(item);
  // One step for each 20 percent: 57 gives 2, 100 gives 5. The old depth is kept for the
  // comparison below.
  const int depth = std::min(percent / 20, 5), before = std::exchange(mDepth, depth);
  mSprItemMask.SetActive(!isOpen);
  // The picture's number stops at 80: depth 2 takes 40, depths 4 and 5 both take 80.
  mSprItemMask->spriteName = Format("Spr_Icon_DigStone{0}", std::min(depth, 4) * 20);
  // At the first filling the old depth is -1, so stones dug earlier don't crack when the screen
  // opens.
  if (before >= 0 && depth > before) Crack();
  // Reloads may come while the flight is under way and the cell isn't marked as shown yet;
  // mIsFlying keeps them from starting a second one.
  if (isOpen && !IsShown(*cell) && !mIsFlying) Open();
}
void SmallGameActivityDiggerUILogic::DiggerItem::Crack() {
  Replay(mEffectStoneExplode);
  ShakeEffect& shake = mRoot->GetOrAdd<ShakeEffect>();
  // Off while the values are set, so that the shake starts with all of them in place.
  shake.SetEnabled(false);
  shake.positionShake = glm::vec3(5);
  shake.cycleTime = 0.08f;
  shake.cycleCount = 4;
  shake.SetEnabled(true);
  UISoundPlayer::PlayUISound("dig_crack");
}
Routine SmallGameActivityDiggerUILogic::DiggerItem::Open() {
  mIsFlying = true;
  SmallGameActivityDiggerUILogic& screen = Owner<SmallGameActivityDiggerUILogic>();
  // Copied before the first wait, because a reload may give mCell another row meanwhile.
  const std::uint32_t cell = std::uint32_t(mCell->id);
  mTexRewardIcon->Object().scale = glm::vec3(0.1f);
  TweenScale::Begin(mTexRewardIcon->Object(), 0.4f, glm::vec3(1));
  UISoundPlayer::PlayUISound("dig_open");
  // The last flight left the effect at the star, so it is brought back to the stone first.
  mEffectFly->position = glm::vec3(0);
  mEffectFly.SetActive(true);
  co_await Seconds(2);
  // The star sits in another grid, so its place goes by way of the screen into this stone's own
  // coordinates. The wait below is as long as this tween.
  TweenPosition::Begin(*mEffectFly, 1, glm::vec3(PointIn(*mRoot, screen.PlaceOfState(Index())), 0));
  co_await Seconds(1);
  mEffectFly.SetActive(false);
  screen.FillState(Index());
  UISoundPlayer::PlayClick("touziyinxiao004", 0.8f);
  SendToServerSudokuShowEffect({cell});
  co_await Seconds(5);   // an answer that doesn't come lets it be shown again
  mIsFlying = false;
}
// Lists every prize of the cell's group, whether the stone is open or not.
void SmallGameActivityDiggerUILogic::DiggerItem::OnClick() {
  List<ItemPreviewUILogic::Item> items;
  for (const auto& award : RowsWhere(&StdSudokuAward::GroupID, mCell->awardGroup))
    items.push_back({award->itemID, award->itemNum});
  ItemPreviewUILogic::OpenUI(Format("{0}. {1}", mCell->id, Localise("ID_DiggerGame_Txt_DigCompletedAward")), items);
}

// Tasks

// Where the player can do what a task asks for
static int JumpOf(const StdTaskManage& task) {
  enum { TopUp = 7, LogIn = 38, TopUpOnce = 45, Activity = 82, Battles = 100 };   // completeCondition
  switch (task.completeCondition) {
    case TopUp:
    case TopUpOnce: return QuickUI_ChongZhi;
    case Activity: return QuickUI_RenWu;
    case LogIn:
    case 83:   // only servers know it
    case Battles: return QuickUI_Normal;
    default: return task.guideButton;
  }
}
void SmallGameActivityDiggerUILogic::DigTaskItem::Show(const StdSudokuTask& task) {
  // Both tables share the task's id. Without a row here the item is hidden, and a later Show with
  // a row brings it back.
  const auto row = FindMetaData<StdTaskManage>(task.id);
  SetRootActive(bool(row));
  if (!row) return;
  const auto state = FindBy(Datas<Digger>().DigTaskList, &PROTO_SUDOKU::TTask::taskstdid, task.id);
  // Capped, so 7 of 5 reads as 5 of 5; a task without a record stands at 0.
  const int needed = row->ConditionP1, done = state ? std::min(int(state->progress), needed) : 0;
  const bool isDone = done >= needed;
  mJump = JumpOf(*row);
  mBtnJump.SetText(Localise(mJump == QuickUI_ChongZhi ? "ID_Recharge" : "ID_Member_GoTo"));
  // The needed count comes first in both calls, so the first placeholder means the same in either
  // kind of text.
  mLblTaskDes->text =
      task.showCount ? Localise(row->taskName.key, needed, done, needed) : Localise(row->taskName.key, needed);
  mLblTaskAdd->text = ToText(row->describe);
  mLblTaskDes->SetAlpha(isDone ? 0.6f : 1);
  mLblTaskAdd->SetAlpha(isDone ? 0.6f : 1);
  mRefreshFlag.SetActive(!isDone && task.refreshType == 0);
  mStateFlag.SetActive(isDone);
  mBtnJump.SetActive(!isDone && QuickUI::HasQuickUI(mJump));
}
void SmallGameActivityDiggerUILogic::DigTaskItem::OnBtnJumpClick() { QuickUI::ShowQuickUI(mJump); }

// The last prize

void SmallGameActivityDiggerUILogic::ShowRewards() {
  constexpr int kLast = PROTO_SUDOKU::EAwardType_end;
  // Both flags need all stones shown, so at most one is true; with neither, the prizes are only on
  // view.
  const bool hasChosen = IsAllShown() && HasChosen();   // else it was in an earlier event
  const bool mayChoose = IsAllShown() && !HasChosen();
  List<CostItem> prizes;
  for (const auto& award : RowsWhere(&StdSudokuAward::type, kLast))
    if (!hasChosen || int(Chosen()) == award->itemID) prizes.push_back({award->itemID, award->itemNum});
  mRewards.Fill(prizes.size(), [&](DigCompletedRewardItem& cell, int i) {
    cell.UpdateData(std::uint32_t(prizes[i].itemId), ToText(prizes[i].mCount));
    cell.mFrame.SetActive(mayChoose);
  });
  mMaskRewardSelect.SetActive(mayChoose);
  mRewardTips->text = Localise(hasChosen   ? "ID_DiggerGame_Txt_SelectedAward"
                               : mayChoose ? "ID_DiggerGame_Txt_SelectOneAward"
                                           : "ID_DiggerGame_Txt_NotDigCompleteSelectAwardTips");
}
void SmallGameActivityDiggerUILogic::DigCompletedRewardItem::OnChoose() {
  if (HasChosen() || !IsAllShown() || !Item()) return;
  // Taken before the dialog opens and captured by value: a reload behind the dialog can refill
  // this cell without changing what is sent.
  const auto item = std::uint32_t(Item()->id);
  auto& screen = Owner<SmallGameActivityDiggerUILogic>();
  ShowDialog(DialogData(Localise("ID_DiggerGame_AwardSelectTips", Item()->item_name), Localise("ID_OK"),
                        {&screen, [&screen, item] { screen.Choose(item); }}, Localise("ID_Cancel")));
}
void SmallGameActivityDiggerUILogic::Choose(std::uint32_t item) {
  // Asked again, because a choice may have arrived while the dialog stood open.
  if (!HasChosen()) SendToServerSudokuAWardID(item);
}
void SmallGameActivityDiggerUILogic::OnAwardChosen() {
  UISoundPlayer::PlayUISound("touziyinxiao009");
  ReloadDatas();
}

// Around it

void SmallGameActivityDiggerUILogic::SetRecordRedPoint() { mRecordRedPoint.SetActive(GetRecordRedPointState()); }
void SmallGameActivityDiggerUILogic::OnClickHelpButton() {
  ShowHelp("ID_DiggerGame_Txt_HepleTips", "ID_DiggerGame_Txt_HepleTitle");
}
void SmallGameActivityDiggerUILogic::ShowRecordPanel() {
  mRecordPanel.SetActive(true);
  const auto lines = ReadDigRecord();
  // Read from the back: of three lines the first cell shows the third.
  mRecords.Fill(lines.size(),
                [&](RecordCell& cell, int i) { cell.mText->text = lines[lines.size() - 1 - std::size_t(i)]; });
  // The state has to be cleared before the point is drawn, since the point is drawn from it.
  SetRecordRedPointState(false);
  SetRecordRedPoint();
}
