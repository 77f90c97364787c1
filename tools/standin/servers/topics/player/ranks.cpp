// Experience raises a captain through the ranks, and his home port with him.
#include "messages/PROTO_LEVELUP_PACK.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "tables/StdLevelupPack.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_ROLE;

namespace standin {
static void RaisePort(Room& room, TcltRoleInfo& role) {   // experience counts from each star on anew
  const std::uint32_t before = role.Level;
  for (auto star = GetMetaData<StdRoleInfo>(int(role.Level), false);
       star && int(role.Exp) >= star->lvup_exp && GetMetaData<StdRoleInfo>(int(role.Level) + 1, false);
       star = GetMetaData<StdRoleInfo>(int(role.Level), false)) {
    role.Exp -= std::uint32_t(star->lvup_exp), ++role.Level;
    auto& fuel = room.Kept(PROTO_STAMINA::SM_STAMINA);
    const auto reached = GetMetaData<StdRoleInfo>(int(role.Level));
    fuel.Value += std::uint32_t(reached->lvup_stamina_give), fuel.MaxAutoAdd = std::uint32_t(reached->stamina_max);
    room.Send(PROTO_STAMINA::SM_STAMINA, fuel);
  }
  if (role.Level == before) return;
  room.Send(SM_LEVEL, {.level = role.Level});
  Did(room, Goal::LEVEL, role.Level);
}

static void Promote(Room& room, TcltRoleInfo& role) {   // ranks count from the very start
  const auto star = GetMetaData<StdRoleInfo>(int(role.Level), false);
  const std::uint32_t before = role.MilitaryRank;
  for (auto next = GetMetaData<StdRoleRank>(int(role.MilitaryRank) + 1, false);
       star && next && int(role.Exp) + star->lvexp >= next->lvexp;
       next = GetMetaData<StdRoleRank>(int(role.MilitaryRank) + 1, false)) {
    ++role.MilitaryRank;
    GiveAll(room, next, "itemid", "count");
  }
  if (role.MilitaryRank == before) return;
  room.Send(SM_UPDATE_MILITARY_RANK, {.new_rank = role.MilitaryRank});
  constexpr std::uint32_t kDay = 86'400;
  if (GetMetaData<StdLevelupPack>(int(role.MilitaryRank), false)) {
    auto& offer = room.Kept(PROTO_LEVELUP_PACK::SM_UPDATE);
    offer.pack = PROTO_LEVELUP_PACK::TPack{.ID = role.MilitaryRank, .ExpireTime = std::uint32_t(room.time()) + kDay};
    room.Tell(PROTO_LEVELUP_PACK::SM_UPDATE);
  }
  Did(room, Goal::RANK, role.MilitaryRank);
}

void Learn(Room& room, std::uint32_t experience) {
  auto& info = room.Kept(SM_ROLE_INFO).RoleInfo;
  if (!info) info = TcltRoleInfo{};
  info->Exp += experience;
  room.Send(SM_EXP, {.exp = info->Exp});   // the client tells what was gained
  const std::uint32_t whole = info->Exp;
  RaisePort(room, *info);
  if (info->Exp != whole) room.Send(SM_EXP, {.exp = info->Exp});
  Promote(room, *info);
}
}
