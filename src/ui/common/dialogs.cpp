// What a dialog shows, and who shows it.
#include "ui/common/dialogs.h"

#include "core/game_manager.h"
#include "core/stage_manager.h"
#include "engine/lang/localise.h"
#include "ui/common/DialogUILogic.h"
#include "ui/framework/ui_manager.h"

// Only the default title is looked up here; the other texts are stored as they come.
DialogData::DialogData(std::string Desc, std::string OKDesc, Callback OKCallback, std::string CancelDesc,
                       Callback CancelCallback, std::string Title, int P, bool Back, int Timer, bool isInverse)
    : mTitle(Title.empty() ? Localise("ID_Common_Prompt") : std::move(Title)), mDesc(std::move(Desc)),
      mOKDesc(std::move(OKDesc)), mCancelDesc(std::move(CancelDesc)), mTimer(Timer), mOKCallback(std::move(OKCallback)),
      mCancelCallback(std::move(CancelCallback)), mCanBackOneByOne(Back), mIsBtnInverse(isInverse), mPivot(P) {}
DialogData::~DialogData() = default;
DialogData::DialogData(const DialogData&) = default;

// The dialog shows its check box only if this callback is set. The caption is a fixed text; write
// mToggleDesc afterwards to change it.
void DialogData::SetToggleCallback(Callback ToggleCallback) {
  mToggleCallback = std::move(ToggleCallback);
  mToggleDesc = Localise("ID_ArenaItem_cancelinfo");
}

// Without a record or a current stage the question is dropped silently, and neither of its
// callbacks will run.
void ShowDialog(Ref<DialogData> Data) {
  if (!Data || GameManager::StageManager().GetCurStageType() == StageType_None) return;
  // The loading screen has a layer of its own, so a dialog above it must be the variant that is
  // drawn on that layer.
  if (GameManager::UIManager().GetLoadingUI()) Open<LoadingDialog>(Data);
  else Open<DialogUILogic>(Data);
}

// In other stages the question is dropped, again without an answer.
void ShowNewDialog(Ref<DialogData> Data) {
  const StageType stage = GameManager::StageManager().GetCurStageType();
  if (Data && (stage == StageType_Depot || stage == StageType_SLG)) Open<NewDialogUILogic>(Data);
}
