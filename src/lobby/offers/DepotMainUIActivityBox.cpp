// Shows the invitation; a touch leads to the event and takes it away.
#include "lobby/offers/DepotMainUIActivityBox.h"

#include "core/doors/jumps.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/player/feature_unlocks.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_ACTIVITY.h"
#include "ui/common/QuickUI.h"

void DepotMainUIActivityBox::UpdateActivityBoxPrompting() {
  SetRootActive(IsActivityOpen(PROTO_ACTIVITY::ID_ActivityBox) &&
                FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::HuoDong));
}
void DepotMainUIActivityBox::OnClick() {
  OpenQuickUI(QuickUI_ActivityBox, "");
  SetRootActive(false);
}
