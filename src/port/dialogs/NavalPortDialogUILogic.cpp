// The question that the port's screens ask.
#include "core/doors/port.h"
#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "ui/common/dialogs/DialogUILogic.h"

// Opens a question in the port's own dialog frame, unless the current stage is StageType_None; the
// empty type gives that frame its own template.
struct NavalPortDialogUILogic : NewDialogUILogic {};
const TemplateOf<NavalPortDialogUILogic> kTemplate{"NavalPortDialogFrame"};

void ShowNavalPortDialog(Ref<DialogData> Data) {
  if (GameManager::StageManager().GetCurStageType() != StageType_None) Open<NavalPortDialogUILogic>(Data);
}
