// Keeps the pack on offer.
#include "handlers/shops/promotion_pack.h"

#include "core/doors/toasts.h"
#include "data/global/shops/gifts.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "net/codec/handlers.h"
using namespace PROTO_LEVELUP_PACK;

// Takes each new pack from the server into Datas<Gifts>() and tells the screens, while errors go
// to ForceErrorMsg.
inline namespace NetDataReceiver_Depot {
static void OnReceiveRankPromotionPack_UPDate(const TSM_UPDATE& msg) {
  // Stored before the notification, which carries no data: listeners read the pack from here.
  Datas<Gifts>().NowLevelUpPackData = msg.pack;
  OnDelegateReceiveRankPromotionPack_UPDate();
}
static void OnReceiveRankPromotionPack_ERROR(const PROTO_LEVELUP_PACK::TSM_ERROR& msg) { ForceErrorMsg(msg.error); }

const Handlers kPromotionPack{{SM_UPDATE, OnReceiveRankPromotionPack_UPDate},
                              {PROTO_LEVELUP_PACK::SM_ERROR, OnReceiveRankPromotionPack_ERROR}};
}
