// Asks before the game ends. It is shown and hidden directly, so that no other screen can be in its way.
#pragma once
#include "ui/common/dialogs/DialogUILogic.h"

class QuitGameDialogUILogic : public AnyDialog {
 public:
  void ShowUI(const Any& param) override;   // nothing while it is shown already
  void OnClose() override;

 protected:
  void OnClickOKButton() override;
  void OnClickCancelButton() override;
  void PlaceButtons() override;
  bool IsLiftedBy(int guideStep) const override;
};
class LoadingQuitDialog : public QuitGameDialogUILogic {
 public:
  int CameraLayer() const override;
};
class NewRoleQuitDialog : public QuitGameDialogUILogic {
 public:
  int CameraLayer() const override;
};
