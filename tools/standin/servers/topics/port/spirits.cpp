// Good spirits lift the port for a while: friends bring them with their likes, and rich harvests now and then.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "tables/StdNPRewardBuff.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/works.h"

namespace standin {
using namespace PROTO_NAVALPORTBUILDING;
using PROTO_NAVALPORTBUILDING::NPRewardBuffData;

// The row kept for friends. CheerByVisit brings it, and CheerByHarvest leaves it out of its draw.
constexpr std::uint32_t kFromFriends = 8;   // StdNPRewardBuff

static auto& Spirits(Room& room) { return room.Kept(SM_NP_REWARDBUFF_LIST).buffs; }
// The first row of the list with this id decides. A spirit that isn't listed gets 0 as well, and
// so counts for the whole port.
static std::uint32_t BuildingOfSpirit(std::uint32_t buff) {   // 0: it is good for the whole port
  for (const ServerRow& row : ServerList("port/server/spirits"))
    if (row.Number("BuffID") == buff) return row.Number("BuildingID");
  return 0;
}
// Turns the spirits that are here into effects and adds them to what the caller has gathered
// already. It doesn't look at duetime: Calm takes away what is over.
void AddSpirits(Room& room, TSM_NP_EFFECT_LIST& effects) {
  constexpr std::uint32_t kFirstKind = 101;   // of addValue1
  for (const auto& buff : Spirits(room)) {
    const auto row = FindMetaData<StdNPRewardBuff>(int(buff->buffid));   // an earlier version may have had it
    const auto values = row ? GetPropertyList<std::int32_t>(row, "addValue") : List<std::int32_t>();
    // The place in addValue gives the kind of effect. With values 0, 5 and 20 the first is
    // skipped, the second becomes kind 102 with value 5 and the third kind 103 with value 20.
    for (std::size_t i = 0; i < values.size(); ++i)
      if (values[i] > 0)
        effects.effacts.push_back(NPEffectData{.effecttype = kFirstKind + std::uint32_t(i),
                                               .effectrange = BuildingOfSpirit(buff->buffid),
                                               .effectvalue = std::uint32_t(values[i])});
  }
}

// The time that was left isn't added. With a Duration of 3600, a spirit brought at 1000 ends at
// 4600; brought again at 2000, it ends at 5600, not at 8200.
static void Cheer(Room& room, std::uint32_t id) {   // once more: it lasts from now on
  const auto row = FindMetaData<StdNPRewardBuff>(int(id));
  if (!row) return;
  const Ref<NPRewardBuffData> buff =
      NPRewardBuffData{.buffid = id, .duetime = std::uint32_t(room.time() + row->Duration)};
  PutBy(Spirits(room), buff, &NPRewardBuffData::buffid);
  room.Send(SM_NP_REWARDBUFF_ADD, {.buff = buff});
  // Must follow the change of the list, since the effects of the port depend on which spirits are
  // in it.
  TellEffects(room);
}
void CheerByHarvest(Room& room) {
  constexpr unsigned kSeldom = 8;
  // Goes on only when the remainder is 0, which is one harvest in eight.
  if (gChance() % kSeldom) return;
  const auto found = Drawn(RowsWhere<StdNPRewardBuff>([](auto& row) { return row.buffID != int(kFromFriends); }));
  Cheer(room, std::uint32_t(found->buffID));
  Report(room, PortNews::Spirit, found->buffID);
}
void CheerByVisit(Room& room, const Text& name, const std::string& role) {
  Cheer(room, kFromFriends);
  Write(room, PortNews::Liked, {ToText(name)}, role);
  Report(room, PortNews::SpiritOfVisit, name, kFromFriends);
}
// A spirit whose duetime is this very second is over. This runs each second, so the effects are
// told again only when one has really gone.
static void Calm(Room& room) {
  const auto isOver = [&](const auto& buff) { return buff->duetime <= room.time(); };
  if (std::erase_if(Spirits(room), isOver)) TellEffects(room);
}

// Whom nobody plays comes by himself, when there is something to like.
const NumberName kNextVisit{"a friend visits at"};
static void ReceiveFriends(Room& room) {
  constexpr std::int64_t kBetweenVisits = 2 * 3600;
  // A reference to the number that is kept, so that writing to it plans the visit. 0 means that
  // none has been planned yet.
  auto& next = room.Number(kNextVisit);
  const bool isDue = next && next <= room.time();
  if (next && !isDue) return;
  // 3600 seconds and up to 7199 more, so between one hour and just under three.
  const std::int64_t wait = kBetweenVisits / 2 + std::int64_t(gChance() % kBetweenVisits);
  // The very first time only makes a plan, with a quarter of the wait: 900 to 2699 seconds from
  // now.
  if (!next) return void(next = room.time() + wait / 4);
  const auto friends = Where(room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends, [&](const auto& one) {
    return one->relation_type == PROTO_FRIEND::E_RELATION_TYPE_FRIEND && !IsPlayed(room, one->role_id);
  });
  // With no friend to come or no work to like, the visit stays due: next isn't moved, and it is
  // tried again each second until both are there.
  if (friends.empty() || PortWorks(room).empty()) return;
  next = room.time() + wait;
  const auto& guest = Drawn(friends);
  CheerByVisit(room, guest->name, guest->role_id);
}
const Works kFriendsOnTheirWay{[](Room& room, const Sooner& sooner) { sooner(room.Number(kNextVisit)); }};

// A role that is played shows the spirits its own room keeps. For the others some are made up from
// the role's id and kept nowhere.
List<Ref<NPRewardBuffData>> SpiritsAt(Room& room, const std::string& role) {
  if (IsPlayed(room, role)) {
    Room host = room.To(role);
    return Spirits(host);
  }
  constexpr std::int64_t kDay = 24 * 3600;   // others have the same ones all day
  // The last character decides. An id that ends in '7' gives 55, so 55 % 4 = 3 spirits, taken at
  // 55, 58 and 61. An empty id gives 0 and so no spirits.
  const auto luck = std::uint32_t(role.empty() ? 0 : role.back());
  const auto all = EveryRow<StdNPRewardBuff>();
  List<Ref<NPRewardBuffData>> spirits;
  for (std::uint32_t i = 0; i < luck % 4; ++i)
    spirits.push_back(NPRewardBuffData{.buffid = std::uint32_t(InTurn(all, luck + 3 * i)->buffID),
                                       .duetime = std::uint32_t(MorningOf(room.time()) + kDay)});
  return spirits;
}

static void TellSpirits(Room& room) { room.Tell(SM_NP_REWARDBUFF_LIST); }
// Spirits that are over leave before friends are received in the table's order, and the list is
// told at each login.
const Events kSpirits{{EachLogin, TellSpirits}, {EachSecond, Calm}, {EachSecond, ReceiveFriends}};
}
