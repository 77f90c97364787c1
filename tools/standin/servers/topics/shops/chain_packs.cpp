// Packs for real money of which each opens the next, and packs that the captain fills himself.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdChainPack.h"
#include "tables/StdFeelPack.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::chain_packs {
using namespace PROTO_CHAIN_PACK;

// Sells the packs of StdChainPack in two steps. Allow checks that a pack is open and that the
// choices fit it, then notes both with the offer; Deliver reads them back when the payment
// arrives, gives the goods and may open the next pack. The state of the packs lives in
// SM_PACK_LIST, which is filled on first use with only those open that have no predecessor. A new
// round of an activity sets its packs back to that state.
static auto& PacksOf(Room& room) {
  auto& packs = room.Kept(SM_PACK_LIST).packs;
  if (packs.empty())
    for (const auto [id, row] : GetMetaDataMap<StdChainPack>())
      packs.push_back(TPack{.StdID = std::uint32_t(id), .IsCanBuy = row->pre_packid == 0});
  return packs;
}
static Ref<TPack> Find(Room& room, std::uint32_t id) { return FindBy(PacksOf(room), &TPack::StdID, id); }
static void TellAll(Room& room) {
  // Called for its effect: it fills the list before it is sent.
  PacksOf(room);
  room.Tell(SM_PACK_LIST);
}

constexpr int kPlaces = 6;
// Of StdFeelPack, for each place; empty: it can't be filled like that.
static List<int> Filled(const StdChainPack& pack, const List<Ref<TRewardInfo>>& choices) {
  // Has one entry for each place, with 0 where nothing is to be chosen. A pack without free places
  // thus yields six zeros, not the empty list that Allow takes as a refusal.
  List<int> options;
  for (int place = 1; place <= kPlaces; ++place) {
    const int group = NumberedColumn(GetMetaData<StdChainPack>(pack.id), "free", place);
    const auto choice = FindBy(choices, &TRewardInfo::GroupIdx, std::uint32_t(place));
    const auto option = choice ? FindMetaData<StdFeelPack>(int(choice->StdFeelPackId)) : Row<StdFeelPack>();
    // A missing choice, or one from another group, spoils the whole request: if place 2 asks for
    // group 7, an option with gift 8 won't do.
    if (group > 0 && (!option || option->gift != group)) return {};
    options.push_back(group > 0 ? option->id : 0);
  }
  return options;
}
static void Allow(Room& room, const TCM_PACK_BUY& ask) {
  const auto row = FindMetaData<StdChainPack>(int(ask.StdID));
  const List<int> options = row && Find(room, ask.StdID)->IsCanBuy ? Filled(*row, ask.choiceReward) : List<int>();
  const bool canBuy = !options.empty();
  if (canBuy) standin::Allow(room, Offer::ChainPack, ask.StdID);
  // After a refusal options is empty, so choices noted earlier stay untouched.
  for (int place = 1; place <= int(options.size()); ++place) ChosenInOffer(room, place) = options[place - 1];
  room.Send(SM_PACK_BUY, {.StdID = ask.StdID, .ItemID = ask.ItemID, .CanBuy = canBuy});
}
const NumberName kChosenBefore{"place {0} of the pack to pay for"};   // by earlier versions
static std::int64_t Chosen(Room& room, int place) {
  return HasChosenInOffer(room) ? ChosenInOffer(room, place) : room.Number(kChosenBefore, place);
}
static void Deliver(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const auto pack = Find(room, Allowed(room, Offer::ChainPack));
  const auto row = pack ? GetMetaData<StdChainPack>(int(pack->StdID)) : Row<StdChainPack>();
  // Payments for other products arrive here too, so the pack noted must also match the product
  // paid for.
  if (!row || row->recharge != product.Type_ID) return;   // he was allowed, whatever has begun anew since then
  GiveAll(room, row, "rewardid", "rewardnum");
  for (int place = 1; place <= kPlaces; ++place)
    if (const auto option = FindMetaData<StdFeelPack>(int(Chosen(room, place))))
      Give(room, std::uint32_t(option->Itemid), std::uint32_t(option->Num));
  // With a limit_count of 2 the pack stays open after the first purchase and closes after the
  // second.
  pack->IsCanBuy = int(++pack->BuyCount) < row->limit_count;
  room.Send(SM_PACK_INFO, {.pack = pack});
  // The next pack opens only when the count is exactly reached, so further purchases don't reopen
  // one that has since been bought out.
  if (const auto next = Find(room, std::uint32_t(row->next_packid));
      next && int(pack->BuyCount) == row->unlock_next_count) {
    next->IsCanBuy = true;
    room.Send(SM_PACK_INFO, {.pack = next});
  }
}

static void BeginAnew(Room& room, std::uint32_t activity) {
  for (const auto& row : RowsWhere(&StdChainPack::activityid, int(activity)))
    *Find(room, std::uint32_t(row->id)) = {.StdID = std::uint32_t(row->id), .IsCanBuy = row->pre_packid == 0};
  room.Tell(SM_PACK_LIST);
}
const Rounds kPackRounds{BeginAnew};

const Answers kChainPacks{{CM_PACK_LIST, TellAll}, {CM_PACK_BUY, Allow}};
const Paid kForMoney{Deliver};
}
