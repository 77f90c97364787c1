// Market and arms dealer.
#include "data/global/market/bourse_rules.h"
#include "data/global/market/munition_store.h"
#include "data/tables/feature_ids.h"
#include "ui/common/lobby_entries.h"
using namespace FunctionPreviewHelper;

// Both entries give a screen name instead of a click handler; the arms dealer adds a news check,
// the bourse a condition for being due.
const LobbyEntry kEntries[]{
    {"MunitionStoreButton",
     "ID_StdMunitionStore_miaoshu001",
     "ArmsDealerUILogic",
     FuncitonType::MunitionStore,
     {.hasNews = HasArmsDealerNews}},
    {"BourseButton", "ID_Bourse", "BourseMainUILogic", FuncitonType::Bourse, {.isDue = CanBourseOpen}},
};
