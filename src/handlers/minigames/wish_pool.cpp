// Keeps the wish pool, and points at it when there is more to wish for.
#include "handlers/minigames/wish_pool.h"

#include "core/doors/toasts.h"
#include "data/global/minigames/wish_pool.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WISHPOOL.h"
#include "net/codec/handlers.h"
using namespace PROTO_WISHPOOL;

inline namespace NetDataReceiver_Depot {
static void ShowRedPoint() { Datas<WishPool>().WishPoolRedPointSstatus = true; }
static void OnReceiveWishPoolInfo(const TSM_WISHPOOL_INFO& msg) {
  constexpr std::uint32_t kOneShot = 10;
  Datas<WishPool>().WishPoolInfo = msg;
  // The count goes up with each info, as it stands first in the condition; behind the comparison
  // it would stay at 0 while the value is too low. From 0, a first info with 10 shows the red
  // point and one with 9 doesn't, and a second with 50 doesn't either.
  if (Datas<WishPool>().WishPoolFirstLogin++ <= 0 && msg.WishValue >= kOneShot) ShowRedPoint();
  OnDelegateOnReceiveWishPoolInfo();
}
static void OnReceiveWishPoolTarget(const TSM_WISHPOOL_TARGET& msg) {
  const auto pool = Datas<WishPool>().WishPoolInfo;
  const auto& wish = msg.WishItemId;
  // Without an info there is nothing to update, and an id of 0 means no target, as in the reset
  // below. The listeners are told in both cases.
  if (pool && wish->WishItemId != 0) {
    PutBy(pool->WishItems, wish, &TWishItem::WishItemId);   // wished for again, it has a new end
    pool->TargetWishItemId = wish->WishItemId;
    pool->TargetShootItems = msg.ShootItems;
  }
  OnDelegateOnReceiveWishPoolTarget();
}
static void OnReceiveWishPoolHit(const TSM_WISHPOOL_HIT& msg) {
  const auto pool = Datas<WishPool>().WishPoolInfo;
  // A hit without goods isn't added to the list, but the listeners still hear of it.
  if (pool && msg.ShootItems) pool->TargetShootItems.push_back(msg.ShootItems);
  OnDelegateOnReceiveWishPoolHit(msg);
}
static void OnReceiveWishPoolReset(const TSM_WISHPOOL_RESET& msg) {
  // A refused reset leaves the target as it is, and nobody is told.
  if (!msg.success) return;
  if (const auto pool = Datas<WishPool>().WishPoolInfo) {
    pool->TargetWishItemId = 0;
    pool->TargetShootItems.clear();
  }
  OnDelegateOnReceiveWishPoolReset();
}
static void OnReceiveWishPoolWishValue(const TSM_WISHPOOL_WISHVALUE& msg) {
  if (const auto pool = Datas<WishPool>().WishPoolInfo) {
    // Taken before the kept value is overwritten, or it would be 0. From 30 to 20 it is -10 and
    // the toast says 10; from 20 to 30 it is 10 and the red point comes, too. Equal values show
    // nothing.
    const int gain = int(msg.WishValue - pool->WishValue);
    pool->WishValue = msg.WishValue;
    if (gain < 0) ShowToast(Localise("ID_WishPoolUsePoint", -gain));
    if (gain > 0) {
      ShowToast(Localise("ID_WishPoolAddPoint", gain), Positive);
      ShowRedPoint();
    }
  }
  OnDelegateOnReceivePoolWishValue();
}
static void OnReceiveWishPoolError(const TSM_WISHPOOL_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendToServerWishPoolInfo() { Send(CM_WISHPOOL_INFO); }
void SendToServerWishPoolTarget(std::uint32_t wishItem, std::uint32_t item) {
  Send(CM_WISHPOOL_TARGET, {.WishItemId = wishItem, .ItemId = item});
}
void SendToServerWishPoolShooting(std::uint32_t wishItem, std::uint32_t module) {
  Send(CM_WISHPOOL_SHOOTING, {.WishItemId = wishItem, .ModuleIndex = module});
}
void SendToServerWishPoolReset() { Send(CM_WISHPOOL_RESET); }

const Handlers kWishPool{
    {SM_WISHPOOL_INFO, OnReceiveWishPoolInfo},
    {SM_WISHPOOL_TARGET, OnReceiveWishPoolTarget},
    {SM_WISHPOOL_HIT, OnReceiveWishPoolHit},
    {SM_WISHPOOL_RESET, OnReceiveWishPoolReset},
    {SM_WISHPOOL_WISHVALUE, OnReceiveWishPoolWishValue},
    {SM_WISHPOOL_ERROR, OnReceiveWishPoolError},
};
}
