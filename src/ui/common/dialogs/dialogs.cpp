// What dialogs show, and which screen shows it.
#include "core/doors/dialogs.h"

#include "core/game_manager.h"
#include "core/scenes/layers.h"
#include "core/stages/depot_stage.h"
#include "core/stages/naval_stage.h"
#include "core/stages/slg_stage.h"
#include "core/stages/stage_manager.h"
#include "data/global/store.h"
#include "engine/lang/localise.h"
#include "engine/scene/routine.h"
#include "engine/widgets/interface.h"
#include "ui/common/dialogs/DialogUILogic.h"
#include "ui/common/dialogs/QuitGameDialogUILogic.h"
#include "ui/common/dialogs/small_dialogs.h"
#include "ui/common/reminders.h"
#include "ui/framework/ui_manager.h"

// An empty Title becomes the common prompt, so callers that have no heading of their own can leave
// it out.
DialogData::DialogData(std::string Desc, std::string OKDesc, Callback OKCallback, std::string CancelDesc,
                       Callback CancelCallback, std::string Title, int P, bool Back, int Timer, bool isInverse)
    : mTitle(Title.empty() ? Localise("ID_Common_Prompt") : std::move(Title)),
      mDesc(std::move(Desc)),
      mOKDesc(std::move(OKDesc)),
      mCancelDesc(std::move(CancelDesc)),
      mTimer(Timer),
      mOKCallback(std::move(OKCallback)),
      mCancelCallback(std::move(CancelCallback)),
      mCanBackOneByOne(Back),
      mIsBtnInverse(isInverse),
      mPivot(P) {}
DialogData::~DialogData() = default;
DialogData::DialogData(const DialogData&) = default;

// The toggle gets its text together with its callback, so neither is set without the other.
void DialogData::SetToggleCallback(Callback ToggleCallback) {
  mToggleCallback = std::move(ToggleCallback);
  mToggleDesc = Localise("ID_ArenaItem_cancelinfo");
}

CostDialogData::CostDialogData(std::string Desc, std::string Desc2, int moneyType, int moneyNum, std::string OKDesc,
                               Callback OKCallback, std::string CancelDesc, Callback CancelCallback, std::string Title,
                               int P, bool Back, int Timer, bool isInverse)
    : DialogData(std::move(Desc), std::move(OKDesc), std::move(OKCallback), std::move(CancelDesc),
                 std::move(CancelCallback), std::move(Title), P, Back, Timer, isInverse),
      mDesc2(std::move(Desc2)),
      mMoneyType(moneyType),
      mMoneyNum(moneyNum) {}
CostDialogData::~CostDialogData() = default;

static StageType Stage() { return GameManager::StageManager().GetCurStageType(); }

// Opens nothing without data or before there is a stage. While a loading screen is up, the
// question goes to LoadingDialog instead of the ordinary dialog.
void ShowDialog(Ref<DialogData> Data, std::function<bool()> isDue) {
  if (!Data || Stage() == StageType_None) return;
  // Replaced only when a condition is given, so that one already set in Data survives a call
  // without it.
  if (isDue) Data->mIsDue = std::move(isDue);
  if (GameManager::UIManager().GetLoadingUI())
    Open<LoadingDialog>(Data);
  else
    Open<DialogUILogic>(Data);
}
static void AskForCancel(Ref<DialogData> data) {
  data->mIsCancelGolden = true;
  ShowDialog(data);
}
void AskBeforeLeaving(const std::string& question, Callback leave) {
  AskForCancel(New<DialogData>(question, Localise("ID_BattleLeave"), std::move(leave), Localise("ID_Battle_Stay")));
}
void AskBeforeLosing(const std::string& question, Callback ok) {
  AskForCancel(New<DialogData>(question, Localise("ID_OK"), std::move(ok), Localise("ID_Cancel")));
}
// Works in the depot and SLG stages only; anywhere else the request is dropped without a word and
// none of its callbacks run.
void ShowNewDialog(Ref<DialogData> Data) {
  if (Data && (Stage() == StageType_Depot || Stage() == StageType_SLG)) Open<NewDialogUILogic>(Data);
}
void ShowCountDownDialog(Ref<DialogData> Data) {
  if (Stage() != StageType_None) Open<EnsureDialogUI>(Data);
}
void ShowCostDialog(Ref<CostDialogData> Data) {
  // Handed over as a Ref to the base type, just as the other dialogs here get their data.
  if (Data && Stage() != StageType_None) Open<CostDialogUILogic>(Ref<DialogData>(Data));
}

// One after the other
namespace {
// An entry stays in the list until it is answered or no longer due. Its number lets an answer find
// it again after others were added or removed, and an empty isDue means that it stays due until
// then.
struct Unread {
  int number;
  Ref<DialogData> data;
  std::function<bool()> isDue;
  bool (*isPlace)();
};
struct UnreadNews : Facet {   // the next captain doesn't read what was meant for this one
  List<Unread> unread;
};
}
static List<Unread>& AllUnread() { return Datas<UnreadNews>().unread; }

static bool IsPlaceToAsk() { return !GameManager::UIManager().GetLoadingUI() && GetUICameraByLayer(LAYER_UI); }
// Reading asks for more than answering does: one of the three stages must be ready as well. A
// question can therefore come up where news still has to wait.
static bool IsPlaceToRead() {
  return (DepotStage::DepotReady || NavalStage::NavalReady || SLGStage::DepotReady) && IsPlaceToAsk();
}
// Waits for a running change of screens too, so that the next dialog isn't opened in the middle of
// it.
static bool IsReadingOver() {
  return !GameManager::UIManager().GetStackUI<MustReadDialogUI>() && !GameManager::UIManager().IsChanging();
}
static const Unread* NextUnread() {   // none: there is no place for any of them yet
  auto& unread = AllUnread();
  // The condition is asked only where the entry could be shown now; elsewhere the entry stays,
  // whatever its condition would say.
  std::erase_if(unread, [](const Unread& one) { return one.isPlace() && one.isDue && !one.isDue(); });
  // The first entry that has its place wins, not simply the first: news that waits for a stage
  // doesn't hold up a question behind it.
  const auto next = std::ranges::find_if(unread, [](const Unread& one) { return one.isPlace(); });
  // This points into the list, so use it before anything is added or removed.
  return next == unread.end() ? nullptr : &*next;
}
// Shows one entry at a time and ends when none is left. Opening an entry doesn't remove it, only
// its answer does: if the dialog vanishes unanswered, the next round finds the entry again and
// shows it once more.
static Routine ShowUnread() {
  while (true) {
    co_await Until([] { return NextUnread() || AllUnread().empty(); });
    const Unread* next = NextUnread();
    if (!next) co_return;
    Open<MustReadDialogUI>(next->data);
    co_await Until(IsReadingOver);
  }
}
static void ShowInTurn(Unread news) {
  static std::optional<Routine> showing;
  static int number = 0;
  // When the last routine has ended, whatever it left behind goes with it. This must happen before
  // the new entry is added, or that would be cleared as well.
  if (showing && showing->IsOver()) {
    showing.reset();
    AllUnread().clear();
  }
  news.number = ++number;
  // Both callbacks are wrapped under one number. Whichever comes first removes the entry and runs
  // the original; a later call finds nothing to erase and does nothing. The entry is gone before
  // the original runs, so that one may queue further news.
  for (Callback* answer : {&news.data->mOKCallback, &news.data->mCancelCallback})
    *answer = [number = news.number, then = *answer] {   // only once
      if (std::erase_if(AllUnread(), [=](const Unread& one) { return one.number == number; })) then();
    };
  AllUnread().push_back(std::move(news));
  // One routine serves the whole list, so while it runs a new entry merely joins the end. The
  // entry is added first because the routine ends on an empty list.
  if (!showing) showing = ShowUnread();
}
void ShowUntilRead(const MustRead& news) {
  ShowInTurn({0, New<DialogData>(news.text, Localise("ID_OK"), news.read), news.isDue, IsPlaceToRead});
}
void ShowUntilAnswered(const DialogData& question, std::function<bool()> isDue) {
  // A copy, because ShowInTurn replaces the callbacks in the data and the caller's question must
  // keep its own.
  const auto data = New<DialogData>(question);
  data->mIsDue = isDue;
  ShowInTurn({0, data, isDue, IsPlaceToAsk});
}

// Without a stage it needs forceShow. The loading screen is checked first, then the camera for new
// roles, so that the dialog lands on a layer that is drawn at that moment.
void ShowQuitConfirmDialog(Ref<DialogData> Data, bool forceShow) {
  if (Stage() == StageType_None && !forceShow) return;
  if (GameManager::UIManager().GetLoadingUI())
    GetUI<LoadingQuitDialog>().ShowUI(Data);
  else if (GetUICameraByLayer(LAYER_UI_NEWROLE))
    GetUI<NewRoleQuitDialog>().ShowUI(Data);
  else
    GetUI<QuitGameDialogUILogic>().ShowUI(Data);
}

void ShoConfirmDialog(const std::string& Tip, Callback CallBack, int Type) {
  Open<ConfirmDialogUILogic>(ConfirmDialogUILogic::Question{Tip, std::move(CallBack), Type});
}
void ShowMessageBox(const std::string& msg) { GetUI<MessageBoxLogic>().Show(msg); }
// With the reminder off, ok runs at once, even without a stage. With it on and no stage, nothing
// is asked and ok doesn't run.
void AskUnlessNotToday(const std::string& sign, const std::string& question, Callback ok) {
  if (IsOffToday(sign))
    ok();
  else if (Stage() != StageType_None)
    Open<TipsNotTodayDialogUILogic>(TipsNotTodayDialogUILogic::Question{question, sign, std::move(ok)});
}
