// Packs for real money of which each opens the next, and packs that the captain fills himself.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "messages/PROTO_RECHARGE.h"
#include "tables/StdChainPack.h"
#include "tables/StdFeelPack.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::chain_packs {
using namespace PROTO_CHAIN_PACK;

static auto& PacksOf(Room& room) {
  auto& packs = room.Kept(SM_PACK_LIST).packs;
  if (packs.empty())
    for (const auto [id, row] : GetMetaDataMap<StdChainPack>())
      packs.push_back(TPack{.StdID = std::uint32_t(id), .IsCanBuy = row->pre_packid == 0});
  return packs;
}
static Ref<TPack> Find(Room& room, std::uint32_t id) { return FindBy(PacksOf(room), &TPack::StdID, id); }
static void TellAll(Room& room) {
  PacksOf(room);
  room.Tell(SM_PACK_LIST);
}

struct FilledPacks {   // what each captain wants in the pack that he is about to pay for
  Dict<std::string, List<Row<StdFeelPack>>> contents;
};
static bool Fill(Room& room, const StdChainPack& pack, const List<Ref<TRewardInfo>>& choices) {
  auto& contents = room.State<FilledPacks>().contents[room.role];
  contents.clear();
  for (const auto& choice : choices) {
    const auto option = GetMetaData<StdFeelPack>(int(choice->StdFeelPackId), false);
    const int group = NumberedColumn(GetMetaData<StdChainPack>(pack.id), "free", int(choice->GroupIdx));
    if (option && group > 0 && option->gift == group) contents.push_back(option);
  }
  int places = 0;
  for (int i = 1; i <= 6; ++i) places += NumberedColumn(GetMetaData<StdChainPack>(pack.id), "free", i) > 0;
  return int(contents.size()) == places;
}
static void Allow(Room& room, const TCM_PACK_BUY& ask) {
  const auto row = GetMetaData<StdChainPack>(int(ask.StdID), false);
  const bool canBuy = row && Find(room, ask.StdID)->IsCanBuy && Fill(room, *row, ask.choiceReward);
  if (canBuy) standin::Allow(room, Offer::ChainPack, ask.StdID);
  room.Send(SM_PACK_BUY, {.StdID = ask.StdID, .ItemID = ask.ItemID, .CanBuy = canBuy});
}
static void Deliver(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const auto pack = Find(room, Allowed(room, Offer::ChainPack));
  const auto row = pack ? GetMetaData<StdChainPack>(int(pack->StdID)) : Row<StdChainPack>();
  if (!row || !pack->IsCanBuy || row->recharge != product.Type_ID) return;
  GiveAll(room, row, "rewardid", "rewardnum");
  for (const auto& option : room.State<FilledPacks>().contents[room.role])
    Give(room, std::uint32_t(option->Itemid), std::uint32_t(option->Num));
  pack->IsCanBuy = int(++pack->BuyCount) < row->limit_count;
  room.Send(SM_PACK_INFO, {.pack = pack});
  if (const auto next = Find(room, std::uint32_t(row->next_packid));
      next && int(pack->BuyCount) == row->unlock_next_count) {
    next->IsCanBuy = true;
    room.Send(SM_PACK_INFO, {.pack = next});
  }
}

const Answers kChainPacks{{CM_PACK_LIST, TellAll}, {CM_PACK_BUY, Allow}};
const Paid kForMoney{Deliver};
}
