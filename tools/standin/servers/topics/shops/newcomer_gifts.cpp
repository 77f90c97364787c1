// Gifts for new captains. Each group sells its gifts in their order; some begin anew every day.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_NEW_PLAYER_GIFT.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdGiftGroup.h"
#include "tables/StdGiftRecharge.h"
#include "tables/StdNewPlayGift.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::newcomer_gifts {
using namespace PROTO_NEW_PLAYER_GIFT;

// Sells gifts group by group, one at a time: each group keeps the id of its current gift, and a
// purchase moves it to the next. GroupsOf first brings the kept groups in line with the table, and
// the other methods reach them through it. Gifts for game currency go straight through Sell; those
// for real money are first noted by Allow and handed over by SellForMoney when the payment
// arrives. Renew restarts groups in the morning.
constexpr std::int64_t kDay = 24 * 3600;

// The place in this list is the order of sale: Begin takes the first, Deliver steps to the next.
static List<Row<StdNewPlayGift>> GiftsOf(int group) {
  return SortedBy(&StdNewPlayGift::Order, RowsWhere(&StdNewPlayGift::Group, group));
}
// Raised once by each Renew; above 0 it lets in the groups for money.
const NumberName kMorningsSeen{"mornings"};
// Those that begin with money come on the eighth day of a new captain, and on nobody's first day here.
static bool IsOpen(Room& room, const StdGiftGroup& row, const List<Row<StdNewPlayGift>>& gifts) {
  // The first gift alone decides for its whole group.
  const bool isForMoney = !gifts.empty() && gifts[0]->GiftType == eBuyType_Recharge;
  const bool mayCome = !isForMoney || (room.Number(kMorningsSeen) > 0 && !IsSparedOffers(room));
  return row.Open && !gifts.empty() && mayCome;
}
static void Begin(Room& room, TGiftGroup& group) {
  const auto row = GetMetaData<StdGiftGroup>(int(group.GiftGroupID));
  const auto gifts = GiftsOf(row->Group);
  group.CurGiftID = gifts.empty() ? 0 : std::uint32_t(gifts[0]->GiftID);
  group.IsOpen = IsOpen(room, *row, gifts);
  group.IsGrey = true;   // it can be bought
  // 0 marks a group that never resets. Deliver and Renew test for it, so it is a flag as well as a
  // time.
  group.ResetTime = row->ResetType ? std::uint32_t(MorningOf(room.time()) + kDay) : 0;
}
static auto& GroupsOf(Room& room) {
  auto& info = room.Kept(SM_GIFTSHOP_INFO);
  // Groups without a row go first, because Begin takes the row for granted. Groups already kept
  // are left as they stand, with their progress.
  std::erase_if(info.GiftGroupList, [](auto& group) { return !FindMetaData<StdGiftGroup>(int(group->GiftGroupID)); });
  for (const auto [id, row] : GetMetaDataMap<StdGiftGroup>()) {   // an update may have brought some, and taken others
    if (FindBy(info.GiftGroupList, &TGiftGroup::GiftGroupID, std::uint32_t(id))) continue;
    info.GiftGroupList.push_back(TGiftGroup{.GiftGroupID = std::uint32_t(id)});
    Begin(room, *info.GiftGroupList.back());
  }
  info.IsOpen = true;
  return info.GiftGroupList;
}
static void TellAll(Room& room) {
  // Called for its effect: it updates the kept message that is sent next.
  GroupsOf(room);
  room.Send(SM_GIFTSHOP_INFO, room.Kept(SM_GIFTSHOP_INFO));
}
static Ref<TGiftGroup> OnSale(Room& room, std::uint32_t gift) {   // none: it isn't its turn
  for (const auto& group : GroupsOf(room))
    if (group->IsOpen && group->IsGrey && group->CurGiftID == gift) return group;
  return nullptr;
}

static void Deliver(Room& room, const Ref<TGiftGroup>& group) {
  const auto gifts = GiftsOf(int(group->GiftGroupID));
  GiveAll(room, GetMetaData<StdNewPlayGift>(int(group->CurGiftID)), "reward", "rewardnum");
  // The current gift has to be among gifts, as the search stops only there. With gifts 11, 12, 13
  // and 12 just sold, place is 1 and 13 comes next; after 13 there is no next, and the group is
  // sold out.
  std::size_t place = 0;
  while (gifts[place]->GiftID != int(group->CurGiftID)) ++place;
  if (place + 1 < gifts.size())
    group->CurGiftID = std::uint32_t(gifts[place + 1]->GiftID);
  else {
    // A sold-out group that resets stays open, with nothing to buy, until the morning; another
    // closes for good.
    group->IsGrey = false;
    group->IsOpen = group->ResetTime != 0;
  }
  room.Send(SM_UPDATE_GIFTGROUP, {.GiftGroupINFO = group});
}
static void Refuse(Room& room) { room.Send(SM_GIFTSHOP_ERROR, {.Error = PROTO_ERROR::eError_NewPlayerGift_NotOpen}); }
static void Sell(Room& room, const TCM_BUY_GIFT& ask) {
  const auto group = OnSale(room, ask.GiftID);
  const auto row = FindMetaData<StdNewPlayGift>(int(ask.GiftID));
  if (!group || !row || row->GiftType == eBuyType_Recharge) return Refuse(room);
  // A CurrencyCount of 0 makes the gift free, and Pay isn't asked.
  if (row->CurrencyCount && !Pay(room, std::uint32_t(row->CurrencyType), std::uint32_t(row->CurrencyCount))) return;
  Deliver(room, group);
}

static void Allow(Room& room, const TCM_CHECK_RECHARGE_GIFT& ask) {
  const bool canBuy = bool(OnSale(room, ask.GiftID));
  // A payment names only its product, so the gift is noted here for SellForMoney to find. The
  // qualifier is needed because this method hides the one of the same name outside.
  if (canBuy) standin::Allow(room, Offer::NewcomerGift, ask.GiftID);
  room.Send(SM_CHECK_RECHARGE_GIFT, {.GiftID = ask.GiftID, .ItemID = ask.ItemID, .CanBuy = canBuy});
}
static void SellForMoney(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const std::uint32_t gift = Allowed(room, Offer::NewcomerGift);
  const auto row = FindMetaData<StdGiftRecharge>(int(gift));
  // A payment for some other product is passed over without a word.
  if (!row || row->Recharge != product.Type_ID) return;
  if (const auto group = OnSale(room, gift)) return Deliver(room, group);
  GiveAll(room, GetMetaData<StdNewPlayGift>(int(gift)), "reward", "rewardnum");   // a new day has begun meanwhile
}

static void Renew(Room& room) {
  // Counted before the groups begin, since IsOpen reads it: on the first morning the groups for
  // money can already open.
  ++room.Number(kMorningsSeen);
  for (const auto& group : GroupsOf(room))
    if (group->ResetTime || (!group->IsOpen && group->IsGrey)) Begin(room, *group);
  TellAll(room);
}

const Answers kNewcomerGifts{{CM_GIFTSHOP_INFO, TellAll}, {CM_BUY_GIFT, Sell}, {CM_CHECK_RECHARGE_GIFT, Allow}};
const Paid kForMoney{SellForMoney};
const Events kMornings{{EachLogin, TellAll}, {EachMorning, Renew}};
}
