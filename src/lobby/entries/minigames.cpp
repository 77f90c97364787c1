// Small games.
#include "data/global/activities/digger.h"
#include "data/global/player/feature_unlocks.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/screen.h"
using namespace FunctionPreviewHelper;

// Two halls with the same screen
static void OnClickSmallGameButton() { OpenByName("SmallGameMainUILogic", 1); }

// News has two possible reasons: GetIsShowUnlockEffect holds for ZhanBei, or
// GetRecordRedPointState does. The second is asked only when the first is false.
const LobbyEntry kEntries[]{
    {"SmallGameButton",
     "ID_SmallGameButton",
     OnClickSmallGameButton,
     ZhanBei,
     {.hasNews = [] { return GetIsShowUnlockEffect(ZhanBei) || GetRecordRedPointState(); }}},
};
