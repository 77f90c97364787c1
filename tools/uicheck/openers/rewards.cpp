// What the player got, and what he may use or buy at once.
#include "ui/common/rewards.h"
#include "../opener.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberProp.h"
#include "ui/common/purchases.h"

static int AnyCommander() { return (*GetMetaDataMap<StdMemberProp>().begin()).first; }
const Opener kOpeners[] = {
    {"CommonderToastUILogic", [] { ShowCommonderToast(AnyCommander()); }},
    {"GoodsChangeUILogic",
     [] { ShowChangeGood(PROTO_MEMBER::TSM_MEMBER_COMMANDER_GET_REPEATED{.std_id = std::uint32_t(AnyCommander())}); }},
    {"QuickExchangeGoldDialogUILogic", [] { ShowQuickExchangeGoldDialog(5); }},
    {"ItemUseConfirmUILogic", [] { ShowItemUseConfirmDialog({.ItemStdID = 2106}); }},
};
