// Workshops that give paints for tickets.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_PAINTING_SHOP.h"
#include "tables/StdPaintingShop.h"
#include "tables/StdPaintingShopBox.h"
#include "tables/StdPaintingShopGift.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::paint_draws {
using namespace PROTO_PAINTING_SHOP;
using PROTO_PAINTING_SHOP::ELotteryWay_ten;
using PROTO_PAINTING_SHOP::TShopInfo;

// Sells draws from a shop's pool of paints, singly or by ten, and opens extra boxes once enough
// draws have been made. DrawPaint raises two counts in the shop's kept state: LotteryCnt, which
// NewDay sets back to 0, and SectionLotteryCnt, which OpenPaintBox compares with what a box needs.
// Opened boxes are kept in a second message, and TellDraws sends both.
static void RefusePaint(Room& room, std::uint32_t error) { room.Send(SCM_PAINTING_LOTTERY_ERROR, {.error = error}); }
static void TellDraws(Room& room) {
  room.Tell(SCM_PAINTING_LOTTERY_INFO);
  room.Tell(SCM_PAINTING_GET_REWARD_INFO);
}
// A shop without a state gets one with no draws, so callers needn't look for it first.
static TShopInfo& ShopOf(Room& room, std::uint32_t shop) {
  return FindOrAdd(room.Kept(SCM_PAINTING_LOTTERY_INFO).ShopLotteryInfo, &TShopInfo::StdPaintingShopId,
                   {.StdPaintingShopId = shop});
}

static void DrawPaint(Room& room, const TCSM_PAINTING_LOTTERY_WAY& ask) {
  const auto shop = FindMetaData<StdPaintingShop>(int(ask.StdPaintingShopId));
  if (!shop) return RefusePaint(room, PROTO_ERROR::eError_Task_CannotGetReward);
  const bool isTenfold = int(ask.LotteryWay) == ELotteryWay_ten;
  const auto what = std::uint32_t(isTenfold ? shop->TenConsumeId : shop->OnceConsumeId);
  const auto price = std::uint32_t(isTenfold ? shop->TenConsumeNum : shop->OnceConsumeNum);
  // A consume type of 1 charges a currency, any other an item; what is the id in either case.
  Bill bill;
  ((isTenfold ? shop->TenConsumeType : shop->OnceConsumeType) == 1 ? bill.money : bill.items)[what] = price;
  // RefusePaint goes along so that a bill that can't be paid is refused with this feature's own
  // message. The counts rise only after payment.
  if (!PayBill(room, bill, RefusePaint)) return;
  TShopInfo& state = ShopOf(room, ask.StdPaintingShopId);
  const std::uint32_t draws = isTenfold ? 10 : 1;
  state.LotteryCnt += draws;
  state.SectionLotteryCnt += draws;
  const auto pool = RowsWhere(&StdPaintingShopGift::ShopGarage, shop->ShopGarage);
  List<std::uint32_t> won;
  for (std::uint32_t draw = 0; draw < draws; ++draw) {
    // Both ends of the range are included, hence the - 1: a pool of 8 rows gives 0 to 7, so the
    // pool must not be empty. Each row is equally likely in each draw, and ten draws may repeat
    // one.
    const auto gift = pool[std::uniform_int_distribution<std::size_t>(0, pool.size() - 1)(gChance)];
    Give(room, std::uint32_t(gift->ItemID), std::uint32_t(gift->ItemNum));
    // The client gets the ids of the rows, in the order drawn, not those of the items.
    won.push_back(std::uint32_t(gift->id));
  }
  room.Send(SCM_PAINTING_LOTTERY_WAY, {.ShopLotteryInfo = state, .StdPaintingShopGiftId = won});
}
static void OpenPaintBox(Room& room, const TCSM_PAINTING_GET_REWARD& ask) {
  const auto box = FindMetaData<StdPaintingShopBox>(int(ask.BoxId));
  auto& boxes = room.Kept(SCM_PAINTING_GET_REWARD_INFO).ExtraRewardInfo;
  const auto state = FindBy(boxes, &TExtraRewardInfo::BoxId, ask.BoxId);
  // The row is tested first because the shop's count is looked up through it. Draws aren't used up
  // by a box: at an AddDrawCount of 50, five tenfold draws open it, and they count for the shop's
  // other boxes as well.
  if (!box || (state && state->IsGeted) ||
      int(ShopOf(room, std::uint32_t(box->PaintingShopid)).SectionLotteryCnt) < box->AddDrawCount)
    return RefusePaint(room, PROTO_ERROR::eError_Task_CannotGetReward);
  const Telling telling = state ? Telling::ByToast : Telling::Silently;   // his client tells of a box that is new to it
  for (const auto& gift : RowsWhere(&StdPaintingShopGift::ShopGarage, box->Library))
    if (box->IfOptional != 1 || gift->id == int(ask.PaintingShopGiftStdID))
      Give(room, std::uint32_t(gift->ItemID), std::uint32_t(gift->ItemNum), telling);
  const Ref<TExtraRewardInfo> now = TExtraRewardInfo{.BoxId = ask.BoxId, .IsGeted = true};
  // Takes the place of an entry with the same BoxId, so that a box has one state and a second
  // opening is refused.
  PutBy(boxes, now, &TExtraRewardInfo::BoxId);
  room.Send(SCM_PAINTING_GET_REWARD, {.ExtraRewardInfo = now});
}
static void NewDay(Room& room) {
  // SectionLotteryCnt is left as it is, so progress towards the boxes lasts beyond the day.
  for (const auto& shop : room.Kept(SCM_PAINTING_LOTTERY_INFO).ShopLotteryInfo) shop->LotteryCnt = 0;
}

const Answers kPaintDraws{{CSM_PAINTING_LOTTERY_INFO, TellDraws},
                          {CSM_PAINTING_LOTTERY_WAY, DrawPaint},
                          {CSM_PAINTING_GET_REWARD, OpenPaintBox}};
const Events kPaintDays{{EachMorning, NewDay}};
}
