// Experience raises a captain through the ranks, and his home port with him.
#include "data/tables/queries.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdLevelupPack.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_ROLE;

namespace standin {
// Each star costs its own lvup_exp. If the first costs 100 and the second 150, then 270 experience
// at star 1 leaves 170 at star 2 and 20 at star 3.
static void RaisePort(Room& room, TcltRoleInfo& role) {   // experience counts from each star on anew
  const std::uint32_t before = role.Level;
  // The next star must exist in the table too. At the last one experience just goes on growing and
  // isn't taken off.
  for (auto star = FindMetaData<StdRoleInfo>(int(role.Level));
       star && int(role.Exp) >= star->lvup_exp && FindMetaData<StdRoleInfo>(int(role.Level) + 1);
       star = FindMetaData<StdRoleInfo>(int(role.Level))) {
    role.Exp -= std::uint32_t(star->lvup_exp);
    ++role.Level;
    auto& fuel = room.Kept(PROTO_STAMINA::SM_STAMINA);
    const auto reached = GetMetaData<StdRoleInfo>(int(role.Level));
    // The gift is added whole, without a cut at MaxAutoAdd.
    fuel.Value += std::uint32_t(reached->lvup_stamina_give);
    fuel.MaxAutoAdd = std::uint32_t(reached->stamina_max);
    room.Send(PROTO_STAMINA::SM_STAMINA, fuel);
  }
  // Fuel is told for each star, but the level and the deed once, with the star finally reached.
  if (role.Level == before) return;
  room.Send(SM_LEVEL, {.level = role.Level});
  Did(room, Goal::LEVEL, role.Level);
}

// Who is promoted may buy a pack, for one day.
static std::string PackOf(std::uint32_t rank) { return Format("rank_{0}", rank); }
static void OfferPack(Room& room, std::uint32_t rank) {
  constexpr std::uint32_t kDay = 86'400;
  if (IsSparedOffers(room) || !FindMetaData<StdLevelupPack>(int(rank))) return;
  // There is one place for a pack, so a new promotion replaces the pack of the rank before, bought
  // or not.
  room.Kept(PROTO_LEVELUP_PACK::SM_UPDATE).pack =
      PROTO_LEVELUP_PACK::TPack{.ID = rank, .ExpireTime = std::uint32_t(room.time()) + kDay, .ItemID = PackOf(rank)};
  room.Tell(PROTO_LEVELUP_PACK::SM_UPDATE);
}
static void TellPack(Room& room) {
  const auto& pack = room.Kept(PROTO_LEVELUP_PACK::SM_UPDATE).pack;
  if (!pack || pack->ExpireTime <= room.time()) return;
  pack->ItemID = PackOf(pack->ID);   // earlier versions didn't say what pays for it
  room.Tell(PROTO_LEVELUP_PACK::SM_UPDATE);
}
static void SellPack(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  // The product is recognised by the name PackOf gave it, such as "rank_5". Other products match
  // no row and are left alone.
  const auto row = FirstRow<StdLevelupPack>([&](auto& one) { return product.ItemID == PackOf(std::uint32_t(one.id)); });
  if (!row) return;
  Give(room, std::uint32_t(row->mainrewardid), std::uint32_t(row->mainrewardnum));
  GiveAll(room, row, "rewardid", "rewardnum");
  const auto& pack = room.Kept(PROTO_LEVELUP_PACK::SM_UPDATE).pack;
  // The goods are given before this test on purpose of order: whoever pays for rank 5 and reaches
  // rank 6 meanwhile still gets them, and the pack of rank 6 stays unsold.
  if (!pack || int(pack->ID) != row->id) return;   // he has been promoted again while he paid
  pack->BuyStatus = PROTO_LEVELUP_PACK::EBuyStatus_finish;
  room.Tell(PROTO_LEVELUP_PACK::SM_UPDATE);
}
const Paid kRankPacks{SellPack};
const Event kRankPackAtLogin{EachLogin, TellPack};

// Exp holds only what was gained since the last star, so the star's lvexp is added to get the
// whole. With a star that begins at 500 and 120 on top, he has 620: enough for a rank at 600, not
// for one at 700.
static void Promote(Room& room, TcltRoleInfo& role) {   // ranks count from the very start
  const auto star = FindMetaData<StdRoleInfo>(int(role.Level));
  const std::uint32_t before = role.MilitaryRank;
  for (auto next = FindMetaData<StdRoleRank>(int(role.MilitaryRank) + 1);
       star && next && int(role.Exp) + star->lvexp >= next->lvexp;
       next = FindMetaData<StdRoleRank>(int(role.MilitaryRank) + 1)) {
    ++role.MilitaryRank;
    // Each rank passed gives its reward, but only the last one reached is announced and offered as
    // a pack.
    GiveAll(room, next, "itemid", "count");
  }
  if (role.MilitaryRank == before) return;
  room.Send(SM_UPDATE_MILITARY_RANK, {.new_rank = role.MilitaryRank});
  OfferPack(room, role.MilitaryRank);
  Did(room, Goal::RANK, role.MilitaryRank);
}

void Learn(Room& room, std::uint32_t experience) {
  auto& info = room.Kept(SM_ROLE_INFO).RoleInfo;
  if (!info) info = TcltRoleInfo{};
  info->Exp += experience;
  room.Send(SM_EXP, {.exp = info->Exp});   // the client tells what was gained
  // The stars may take experience off, and then the client needs the remainder in a second
  // message. Promote comes last, because it needs Level and Exp that already fit each other.
  const std::uint32_t whole = info->Exp;
  RaisePort(room, *info);
  if (info->Exp != whole) room.Send(SM_EXP, {.exp = info->Exp});
  Promote(room, *info);
}
}
