// Asks before the game ends.
#include "ui/common/dialogs/QuitGameDialogUILogic.h"

#include "core/game_manager.h"
#include "core/scenes/layers.h"

// All three classes fill the same frame; they differ only in the camera layer that draws it.
const TemplateOf<QuitGameDialogUILogic> kQuit{"QuitConfirmFrame"};
const TemplateOf<LoadingQuitDialog> kLoadingQuit{"QuitConfirmFrame"};
const TemplateOf<NewRoleQuitDialog> kNewRoleQuit{"QuitConfirmFrame"};

int LoadingQuitDialog::CameraLayer() const { return LAYER_UI_LOADING; }
int NewRoleQuitDialog::CameraLayer() const { return LAYER_UI_NEWROLE; }

// A second request is dropped together with its Param, so the question on screen keeps its own
// callbacks.
void QuitGameDialogUILogic::ShowUI(const Any& Param) {
  if (!IsVisible()) AnyDialog::ShowUI(Param);
}
// Both buttons end here too: without mCanBackOneByOne the dialog stays up even after an answer,
// unless the callback takes it away.
void QuitGameDialogUILogic::OnClose() {
  if (mData && mData->mCanBackOneByOne) HideUI();
}
void QuitGameDialogUILogic::OnClickOKButton() {
  if (mData) mData->mOKCallback();
  OnClose();
}
void QuitGameDialogUILogic::OnClickCancelButton() {
  if (mData) mData->mCancelCallback();
  OnClose();
}
bool QuitGameDialogUILogic::IsLiftedBy(int guideStep) const {
  constexpr int kStaysBehind = 60002;
  return guideStep != kStaysBehind && AnyDialog::IsLiftedBy(guideStep);
}
void QuitGameDialogUILogic::PlaceButtons() {
  // A single button goes to the middle, at the height of the pair.
  if (HasTwoButtons())
    AnyDialog::PlaceButtons({120, -124}, {-120, -124});
  else
    mOKButton.Object().position = {0, -124, 0};
}
