// Keeps a record for each shop and box.
#include "handlers/shops/paint_draws.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/shops/paint_draws.h"
#include "data/tables/queries.h"
#include "messages/PROTO_PAINTING_SHOP.h"
#include "net/codec/handlers.h"
#include "tables/StdPaintingShopBox.h"
#include "tables/StdPaintingShopGift.h"
#include "ui/common/rewards.h"
using namespace PROTO_PAINTING_SHOP;

// Asks for the state of the paint shops, draws from them and claims their boxes, keeping what the
// server tells in Datas<PaintDraws>(). Full lists replace what is there, while a draw or a claim
// puts in a single record. Every message ends in OnPaintDrawChange, errors included; a draw then
// also tells which gifts came out.
inline namespace NetDataReceiver_Depot {
static void ReceivePAINTING_LOTTERY_INFO(const TSCM_PAINTING_LOTTERY_INFO& msg) {
  Datas<PaintDraws>().shops = msg.ShopLotteryInfo;
  OnPaintDrawChange();
}
static void ReceivePAINTING_LOTTERY_WAY(const TSCM_PAINTING_LOTTERY_WAY& msg) {
  // Puts in the record of the one shop by its id; the others stay as they are.
  PutBy(Datas<PaintDraws>().shops, msg.ShopLotteryInfo, &PROTO_PAINTING_SHOP::TShopInfo::StdPaintingShopId);
  OnPaintDrawChange();
  OnPaintsDrawn(msg.StdPaintingShopGiftId);
}
static void ReceivePAINTING_GET_REWARD_INFO(const TSCM_PAINTING_GET_REWARD_INFO& msg) {
  Datas<PaintDraws>().boxes = msg.ExtraRewardInfo;
  OnPaintDrawChange();
}
static void ShowGiftsOf(std::uint32_t box) {
  const auto row = FindMetaData<StdPaintingShopBox>(int(box));
  if (!row) return;
  const int chosen = int(Datas<PaintDraws>().chosenGift);
  List<ToastData> gifts;
  // A box with IfOptional 1 gives only the chosen gift, any other its whole library. With gifts
  // 11, 12 and 13 and 12 chosen, the first kind shows 12, the second all three.
  for (const auto& gift : RowsWhere(&StdPaintingShopGift::ShopGarage, row->Library))
    if (row->IfOptional != 1 || gift->id == chosen)
      gifts.push_back({.mItemToastData = ItemToastData{.itemId = gift->ItemID, .mNumber = gift->ItemNum}});
  ShowItemToast(gifts);
}
static void ReceivePAINTING_GET_REWARD(const TSCM_PAINTING_GET_REWARD& msg) {
  auto& boxes = Datas<PaintDraws>().boxes;
  // Must be found out before PutBy, after which the box is always there. A box already known is
  // updated without showing its gifts again.
  const bool isNew = msg.ExtraRewardInfo && !FindBy(boxes, &TExtraRewardInfo::BoxId, msg.ExtraRewardInfo->BoxId);
  PutBy(boxes, msg.ExtraRewardInfo, &TExtraRewardInfo::BoxId);
  if (isNew) ShowGiftsOf(msg.ExtraRewardInfo->BoxId);
  OnPaintDrawChange();
}
static void ReceivePAINTING_LOTTERY_ERROR(const TSCM_PAINTING_LOTTERY_ERROR& msg) {
  ForceErrorMsg(msg.error);
  OnPaintDrawChange();   // whoever waited, waits no more
}

void AskPaintDraws() { Send(CSM_PAINTING_LOTTERY_INFO); }
void DrawPaints(std::uint32_t shop, bool isTenfold) {
  Send(CSM_PAINTING_LOTTERY_WAY,
       {.StdPaintingShopId = shop, .LotteryWay = isTenfold ? ELotteryWay_ten : ELotteryWay_only});
}
void ClaimPaintBox(std::uint32_t box, std::uint32_t gift) {
  // Kept before sending, because ShowGiftsOf takes the choice from here when the reply comes.
  Datas<PaintDraws>().chosenGift = gift;
  Send(CSM_PAINTING_GET_REWARD, {.BoxId = box, .PaintingShopGiftStdID = gift});
}

const Handlers kPaintDraws{
    {SCM_PAINTING_LOTTERY_INFO, ReceivePAINTING_LOTTERY_INFO},
    {SCM_PAINTING_LOTTERY_WAY, ReceivePAINTING_LOTTERY_WAY},
    {SCM_PAINTING_GET_REWARD_INFO, ReceivePAINTING_GET_REWARD_INFO},
    {SCM_PAINTING_GET_REWARD, ReceivePAINTING_GET_REWARD},
    {SCM_PAINTING_LOTTERY_ERROR, ReceivePAINTING_LOTTERY_ERROR},
};
}
