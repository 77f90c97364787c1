// The wishing pool. What is wished for lies behind the last but one present at the latest.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_WISHPOOL.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdModule.h"
#include "tables/StdWishItem.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::wishes {
using namespace PROTO_WISHPOOL;

static void RefuseWish(Room& room, std::uint32_t error) { room.Send(SM_WISHPOOL_ERROR, {.Error = error}); }
static TSM_WISHPOOL_INFO& Pool(Room& room) { return room.Kept(SM_WISHPOOL_INFO); }
// What he already has for good gets a residue of 0 before the whole pool is told, and an entry of
// its own if it had none, so that his client sees it as used up.
static void TellPool(Room& room) {
  auto& wishes = Pool(room).WishItems;
  for (const auto& row : EveryRow<StdWishItem>())   // nobody wishes for what he has
    if (HasForGood(room, std::uint32_t(row->itemID)))
      FindOrAdd(wishes, &TWishItem::WishItemId, {.WishItemId = std::uint32_t(row->Id)}).WishResidueCount = 0;
  room.Tell(SM_WISHPOOL_INFO);
}
// The points may be negative, as when a present is paid for. The sum is unsigned and wraps: 800
// plus -300 gives 500. Whoever takes points must therefore first see that there are enough, or the
// balance would wrap round to a huge number.
static void AddPoints(Room& room, int points) {
  Pool(room).WishValue += std::uint32_t(points);
  room.Send(SM_WISHPOOL_WISHVALUE, {.WishValue = Pool(room).WishValue});
}
constexpr std::uint32_t kDiamonds = 100, kGold = 50'000;   // bought or spent for some more
// Both countdowns hold what is still missing until the next points, so they begin with a whole
// step.
static void GivePoints(Room& room) {
  constexpr std::uint32_t kFirst = 6000;
  auto& pool = Pool(room);
  pool.WishValue = kFirst;
  pool.NEED_ADD_Diamond = kDiamonds;
  pool.NEED_DEC_Gold = kGold;
}
// Turns amounts into points, step by step, and keeps the rest for the next time. With a step of
// 100, 30 left and 250 bought, `done` is 70 + 250 = 320: that is three steps, so the points are
// given three times, and 80 are left until the next. The sum has 64 bits, since a large amount on
// top of the rest could overflow 32.
static void CountDown(Room& room, std::uint32_t& left, std::uint32_t step, std::uint32_t by, std::uint32_t points) {
  const std::uint64_t done = std::uint64_t(step - std::min(left, step)) + by;
  // A sum that ends exactly on a step starts a whole new one: `left` lies between 1 and `step` and
  // doesn't become 0.
  left = step - std::uint32_t(done % step);
  if (done >= step) AddPoints(room, int(points * (done / step)));
}
// Products that bring no diamonds don't count. Every 100 diamonds are worth 100 points.
static void CountPurchase(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  if (product.Diamond) CountDown(room, Pool(room).NEED_ADD_Diamond, kDiamonds, product.Diamond, 100);
}
// Every 50,000 gold spent brings 10 points. From a fresh countdown, 120,000 gold give 20 points
// and leave 30,000 to go.
static void CountSpending(Room& room, Goal goal, std::uint32_t gold) {
  if (goal == Goal::SPEND_GOLD) CountDown(room, Pool(room).NEED_DEC_Gold, kGold, gold, 10);
}
const PaymentSeen kPurchases{CountPurchase};
const Deeds kSpending{CountSpending};
static void Dawn(Room& room) { AddPoints(room, 500); }

static void BeginWeek(Room& room, TWishItem& wish) {
  constexpr std::uint32_t kWeek = 7 * 86400;   // seconds
  wish.StartTime = std::uint32_t(room.time());
  wish.ExpireTime = wish.StartTime + kWeek;
}
// All that can be refused is checked before the target is set, so a refusal leaves the present
// target and its opened presents as they were. A second wish has to wait until the first is
// fulfilled or given up.
static void Choose(Room& room, const TCM_WISHPOOL_TARGET& ask) {
  const auto row = FindMetaData<StdWishItem>(int(ask.WishItemId));
  auto& pool = Pool(room);
  if (!row || row->isshow != 1) return RefuseWish(room, PROTO_ERROR::eError_WishPool_NotFindWishItem);
  if (pool.TargetWishItemId) return RefuseWish(room, PROTO_ERROR::eError_WishPool_AlreadyHaveTarget);
  if (HasForGood(room, std::uint32_t(row->itemID))) return RefuseWish(room, PROTO_ERROR::eError_Warship_AlreadyHave);
  auto wish = FindBy(pool.WishItems, &TWishItem::WishItemId, ask.WishItemId);
  // The first wish for an item makes its entry, with as many fulfilments as the table allows.
  // Later wishes find the entry again with what is left of them.
  if (!wish) {
    wish = TWishItem{.WishItemId = ask.WishItemId, .WishResidueCount = std::uint32_t(row->forpurchasing)};
    pool.WishItems.push_back(wish);
  }
  // A `forpurchasing` of 0 means no limit, so a residue of 0 refuses the wish just where the table
  // sets a limit.
  if (row->forpurchasing && !wish->WishResidueCount)
    return RefuseWish(room, PROTO_ERROR::eError_WishPool_CycleLimitMax);
  BeginWeek(room, *wish);
  pool.TargetWishItemId = ask.WishItemId;
  // PresentsLeft leaves out whatever is listed here, so a new wish must begin with an empty list.
  pool.TargetShootItems.clear();
  room.Send(SM_WISHPOOL_TARGET, {.WishItemId = wish, .ShootItems = {}});
}

// Presents are dear, and those that he has opened lead to what he wishes for: however long he is away, he can go on.
static void GoOn(Room& room) {
  auto& pool = Pool(room);
  const auto wish = FindBy(pool.WishItems, &TWishItem::WishItemId, pool.TargetWishItemId);
  // The week is renewed once it is over and at least one present is open. If none is, it lapses,
  // and OpenPresent then refuses with eError_WishPool_IsExpired.
  if (!wish || pool.TargetShootItems.empty() || wish->ExpireTime > room.time()) return;
  BeginWeek(room, *wish);
  room.Tell(SM_WISHPOOL_INFO);
}
// A layout has up to 18 places in its columns position1 to position18, and a place holds a present
// if its number is above 0. Messages count from 0, so position4 is ModuleIndex 3.
static List<std::uint32_t> PresentsLeft(Room& room, const StdWishItem& wish) {
  List<std::uint32_t> left;
  const auto layout = GetMetaData<StdModule>(wish.module);
  for (int n = 1; n <= 18; ++n)
    if (NumberedColumn(layout, "position", n) > 0 &&
        !FindBy(Pool(room).TargetShootItems, &TShootItem::ModuleIndex, std::uint32_t(n - 1)))
      left.push_back(std::uint32_t(n - 1));
  return left;
}
static void OpenPresent(Room& room, const TCM_WISHPOOL_SHOOTING& ask) {
  constexpr std::uint32_t kConsolation = 1201012;
  auto& pool = Pool(room);
  const auto wish = FindMetaData<StdWishItem>(int(ask.WishItemId));
  if (!wish || pool.TargetWishItemId != ask.WishItemId)
    return RefuseWish(room, PROTO_ERROR::eError_WishPool_NotWishTarget);
  // Choose adds the entry before it sets the target, so a wish that matches the target has one
  // here.
  const auto told = FindBy(pool.WishItems, &TWishItem::WishItemId, ask.WishItemId);
  if (told->ExpireTime <= room.time()) return RefuseWish(room, PROTO_ERROR::eError_WishPool_IsExpired);
  const auto left = PresentsLeft(room, *wish);
  // The index comes from his client: it must name a place that holds a present and isn't open yet.
  if (!left.Contains(ask.ModuleIndex)) return RefuseWish(room, PROTO_ERROR::eError_WishPool_InvalidDataClient);
  if (int(pool.WishValue) < wish->unitprice) return RefuseWish(room, PROTO_ERROR::eError_WishPool_WishValueLack);
  // The price is paid whether or not the wish turns up. The check just above keeps the balance
  // from wrapping.
  AddPoints(room, -wish->unitprice);

  // `left` still counts the present being opened. With five left the chance is one in five, with
  // two it is certain: in a layout of nine he can miss seven times at most, and the eighth present
  // holds the wish.
  const bool isIt = left.size() <= 2 || gChance() % left.size() == 0;
  const Ref<TShootItem> found = TShootItem{.WishItemId = ask.WishItemId,
                                           .ModuleIndex = ask.ModuleIndex,
                                           .ShootingCount = 1,
                                           .ItemId = isIt ? std::uint32_t(wish->itemID) : kConsolation,
                                           .ItemNum = isIt ? std::uint32_t(wish->itemnum) : 1};
  pool.TargetShootItems.push_back(found);
  room.Send(SM_WISHPOOL_HIT, {.ShootItems = found, .IsWishItem = isIt});
  Give(room, found->ItemId, found->ItemNum);
  // After a miss the target stays and the opened presents remain listed, which narrows down the
  // next draw.
  if (!isIt) return;
  // Wishes without a limit have a residue of 0, and counting that down would wrap it to the
  // largest number.
  if (told->WishResidueCount) --told->WishResidueCount;
  pool.TargetWishItemId = 0;
  pool.TargetShootItems.clear();
}
// Points already spent on presents don't come back, and the entry in WishItems keeps its residue
// and its times.
static void GiveUp(Room& room) {
  Pool(room).TargetWishItemId = 0;
  Pool(room).TargetShootItems.clear();
  room.Send(SM_WISHPOOL_RESET, {.success = true});
}

constexpr int kStars = 31;   // item_type
// Each star is worth its item_to_xxx_param1: three stars of 50 make 150 points.
static void UseStar(Room& room, const StdItem_Stuff& star, std::uint32_t count) {
  AddPoints(room, star.item_to_xxx_param1 * int(count));
}
const Uses kWishingStars{kStars, UseStar};

const Answers kWishes{{CM_WISHPOOL_INFO, TellPool},
                      {CM_WISHPOOL_TARGET, Choose},
                      {CM_WISHPOOL_SHOOTING, OpenPresent},
                      {CM_WISHPOOL_RESET, GiveUp}};
const Events kWishClock{{FirstLogin, GivePoints}, {EachMorning, Dawn}, {EachSecond, GoOn}};
}
