// A platform's packages. Whoever reports a purchase is a member from then on, and rises a level with each.
#include "data/tables/meta_data.h"
#include "messages/PROTO_VIVUDEZBLUEVIP.h"
#include "messages/PROTO_VIVUDEZQGAMEGIFT.h"
#include "tables/StdBlueDiamond.h"
#include "tables/StdQQgame.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::memberships {
using namespace PROTO_VIVUDEZBLUEVIP;
using namespace PROTO_VIVUDEZQGAMEGIFT;

// Keeps two sets of packages, one for members and one open to whoever asks, each in the kept copy
// of its own REFRESHINFO message. A report of a purchase raises the membership; a claim is checked
// against the table and the record of taken ids, then recorded, given and told. Each morning the
// daily ids leave both records, so that those packages can be claimed again. The membership also
// feeds a boost for battles.
static void TellMember(Room& room) { room.Tell(SM_VIVUDEZBLUEVIP_REFRESHINFO); }
// Levels run from 1 to 7, and further reports stay at 7. The third report brings level 3 and with
// it the yearly packages, the fifth the super ones. Nothing is sent from here: the new state goes
// out when the client next opens the page or takes a package.
static void Renew(Room& room) {
  constexpr std::uint32_t kHighest = 7;
  auto& his = room.Kept(SM_VIVUDEZBLUEVIP_REFRESHINFO);
  his.is_blue_vip = true;
  his.blue_vip_level = std::min(his.blue_vip_level + 1, kHighest);
  his.is_blue_year_vip = his.blue_vip_level >= 3;
  his.is_super_blue_vip = his.blue_vip_level >= 5;
}
static bool IsHis(const StdBlueDiamond& row, const TSM_VIVUDEZBLUEVIP_REFRESHINFO& his) {
  // Two columns share this enum: Yearly and Super (3) are compared with BlueDiamondtypid, Daily
  // with Package.
  enum { Yearly = 2, Super, Daily = 1 };   // BlueDiamondtypid; Package
  if (row.BlueDiamondtypid == Yearly) return his.is_blue_year_vip;
  if (row.BlueDiamondtypid == Super) return his.is_super_blue_vip;
  const bool isOfLevel = row.Package == Daily && row.BlueDiamondlv;
  // A daily row with a level is only for members of just that level: at level 4 the row for 4 is
  // his, those for 1 to 3 aren't. A member whose level is still 0 counts as level 1. Rows without
  // a level are for every member.
  return his.is_blue_vip && (!isOfLevel || row.BlueDiamondlv == std::max(int(his.blue_vip_level), 1));
}
static void GiveMember(Room& room, const TCM_VIVUDEZBLUEVIP_GETAWARD& ask) {
  auto& his = room.Kept(SM_VIVUDEZBLUEVIP_REFRESHINFO);
  const auto row = FindMetaData<StdBlueDiamond>(int(ask.id));
  if (!row || !IsHis(*row, his) || his.record.Contains(ask.id))
    return room.Send(SM_VIVUDEZBLUEVIP_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  his.record.push_back(ask.id);
  GiveAll(room, row, "id", "Num");
  TellMember(room);
}

static void TellHall(Room& room) { room.Tell(SM_VIVUDEZQGAMEGIFT_REFRESHINFO); }
static void GiveHall(Room& room, const TCM_VIVUDEZQGAMEGIFT_GETAWARD& ask) {
  // No membership is asked for here: a package needs only to exist and not to be in the record.
  auto& taken = room.Kept(SM_VIVUDEZQGAMEGIFT_REFRESHINFO).record;
  const auto row = FindMetaData<StdQQgame>(int(ask.id));
  if (!row || taken.Contains(ask.id))
    return room.Send(SM_VIVUDEZQGAMEGIFT_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  taken.push_back(ask.id);
  GiveAll(room, row, "id", "Num");
  TellHall(room);
}
static void BeginDay(Room& room) {   // daily packages come again
  constexpr int kDaily = 1;
  // An id whose row has left the table stays in the record, as does any package that isn't daily,
  // so those are given once.
  std::erase_if(room.Kept(SM_VIVUDEZBLUEVIP_REFRESHINFO).record, [](std::uint32_t id) {
    const auto row = FindMetaData<StdBlueDiamond>(int(id));
    return row && row->Package == kDaily;
  });
  std::erase_if(room.Kept(SM_VIVUDEZQGAMEGIFT_REFRESHINFO).record, [](std::uint32_t id) {
    const auto row = FindMetaData<StdQQgame>(int(id));
    return row && row->Package == kDaily;
  });
}

// Members' battles bring more and burn less, as their page says.
static int RaisedByMembership(Room& room, Boost kind) {
  constexpr int kPercent = 10;
  const bool isOfBattles =
      kind == Boost::Experience || kind == Boost::Gold || kind == Boost::Honour || kind == Boost::Fuel;
  // The level makes no difference. Fuel returns the same positive 10 as the gains, so less burning
  // isn't shown by a sign here.
  return isOfBattles && room.Kept(SM_VIVUDEZBLUEVIP_REFRESHINFO).is_blue_vip ? kPercent : 0;
}
const Boosts kMembers{RaisedByMembership};

const Answers kMemberships{{CM_VIVUDEZBLUEVIP_OPEN, TellMember},
                           {CM_VIVUDEZBLUEVIP_RENEWALS, Renew},
                           {CM_VIVUDEZBLUEVIP_GETAWARD, GiveMember},
                           {CM_VIVUDEZQGAMEGIFT_OPEN, TellHall},
                           {CM_VIVUDEZQGAMEGIFT_GETAWARD, GiveHall}};
const Events kMornings{{EachMorning, BeginDay}};
}
