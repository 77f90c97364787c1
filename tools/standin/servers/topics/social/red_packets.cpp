// Red packets: a captain pays, and whoever comes first gets a share. All captains see the same ones.
#include "data/global/records.h"
#include "data/global/social/red_packet_options.h"
#include "engine/lang.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/WARSHIP.h"
#include "tables/StdRedPackage.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::red_packets {
using namespace PROTO_RED_PACKET;
using PROTO_RED_PACKET::SM_ERROR;

// Sells red packets, shares them out and sends back what is left. All packets lie in one list in
// the "red-packets" room, at most 50 of them. Send checks the wish against its table row, takes
// the money, stores the packet and announces it to those it is for; Open then hands out one share
// for each captain until none remain. What is left goes back by letter after a day, or when a
// newer packet needs the place. Sending also earns points for a weekly contest.
constexpr std::uint32_t kAllServersPacket = 1, kFleetPacket = 2;   // of the packets' channels; others: this server
// The first two are values of a packet's type. kRedPacket is not, though it equals kForPhrase: it
// goes to SayAsTheGame.
constexpr std::uint32_t kLucky = 2, kForPhrase = 3, kRedPacket = 3;
constexpr std::size_t kKept = 50;

// Gives the shared list itself, so what one captain takes is missing for all others too.
static List<Ref<TREDPACKAGE_INFO>>& Packets(Room& room) {
  return room.To("red-packets").Kept(SM_SEND_PACKET).lstPackageInfo;
}
static void RefuseIt(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.errorCode = error}); }

static bool Fits(const StdRedPackage& row, const TCM_SEND_REDPACKAGE& ask) {
  // The test for zero must stay first, because the size is a divisor below.
  if (!ask.totalSize || std::int64_t(ask.totalSize) < row.package_min_num ||
      std::int64_t(ask.totalSize) > row.package_max_num)
    return false;
  // With LimitType 1 the limits apply to the average share: 1000 for 10 captains is measured as
  // 100. Otherwise the whole 1000 is measured.
  const std::int64_t amount = row.LimitType == 1 ? ask.totalMoney / ask.totalSize : ask.totalMoney;
  // Send later charges and fills the packet by the values in the request, so they have to agree
  // with the row that allowed them.
  return amount >= row.min_money && amount <= row.max_money && row.channel_type == int(ask.channel) &&
         row.packet_type == int(ask.type) && row.consume_type == int(ask.consumeCurrencyType) &&
         row.currency_type == int(ask.sendCurrencyType);
}
// One for a fleet is for those who are in its sender's.
static bool IsFor(Room& reader, std::uint32_t channel, const Text& sender) {
  Room owner = reader.To(sender);
  // Fleets are compared as they are now, not as they were at sending: if the sender changes his
  // fleet, the packet goes with him, and while he has none nobody can open it. IsInFleet is asked
  // first, so FleetOf isn't called for a sender without one.
  return channel != kFleetPacket || (IsInFleet(owner) && FleetOf(owner).role == FleetOf(reader).role);
}
// What nobody takes in time comes back to its sender.
static void Return(Room& room, TREDPACKAGE_INFO& packet) {
  constexpr std::uint32_t kLetter = 66, kGold = 2101, kDiamonds = 2102;   // of StdMailTemplate, StdItem_Stuff
  if (!packet.remainSize) return;
  Room owner = room.To(packet.roleId);
  const bool isGold = packet.currencyType == WARSHIP::ECurrencyType_Gold;
  // Every currency but gold comes back as diamonds.
  WriteLetter(owner, kLetter, {}, {{isGold ? kGold : kDiamonds, packet.remainMoney}});
  // The packet may stay in the list, so it is marked as empty. Later openers are then refused, and
  // the next pass of ReturnOld doesn't send the money again.
  packet.remainMoney = packet.remainSize = 0;
}
static void ReturnOld(Room& anyone) {
  constexpr std::int64_t kDay = 86'400;
  // Any room will do, as the list is shared and Return finds the sender itself. A packet made at
  // 1000000 is due from 1086400 on.
  for (const auto& packet : Packets(anyone))
    if (packet->createTime + kDay <= anyone.time()) Return(anyone, *packet);
}
const Event kReturns{SharedSecond, ReturnOld};

const NumberName kPacketsSent{"sent"};
static void Send(Room& room, const TCM_SEND_REDPACKAGE& ask) {
  const auto row = FindMetaData<StdRedPackage>(int(ask.package_id));
  // The sender is tested as a reader of his own packet, which refuses a fleet packet from a
  // captain without a fleet.
  if (!row || !Fits(*row, ask) || !IsFor(room, ask.channel, room.role))
    return RefuseIt(room, PROTO_ERROR::eError_RedPackage_Invalid);
  // Nothing has been created or rewarded up to here, so a failed payment needs no undoing.
  if (!Pay(room, ask.consumeCurrencyType, ask.totalMoney)) return;
  if (row->reward)
    Earn(room, std::uint32_t(row->reward_currency), ask.totalMoney * std::uint32_t(row->reward_proportion));

  const auto he = SpeakerOf(room, room.role);
  // What the takers share is this worth, which can differ from the price. Both totalMoney and
  // remainMoney start from it.
  const auto value = std::uint32_t(WorthOfPacket(int(ask.totalMoney), row->consume_ratio, row->algorithm));
  const Ref<TREDPACKAGE_INFO> packet =
      TREDPACKAGE_INFO{.uuid = Format("packet-{0}", ++room.To("red-packets").Number(kPacketsSent)),
                       .currencyType = ask.sendCurrencyType,
                       .totalMoney = value,
                       .type = ask.type,
                       .channel = ask.channel,
                       .totalSize = ask.totalSize,
                       .createTime = std::uint32_t(room.time()),
                       .remainMoney = value,
                       .remainSize = ask.totalSize,
                       .content = ask.content,
                       .roleId = room.role,
                       .roleName = he.RoleName,
                       .vipLevel = he.VipLevel,
                       .svrGroupId = 1,
                       .svrGroupName = he.ServerName,
                       .Rtype = ERedPacketType_non,
                       .HeadIcon = he.RoleIcon};
  // With 50 kept, the first has to give way to the new one, so its rest is sent back while it can
  // still be reached.
  if (Packets(room).size() == kKept) Return(room, *Packets(room)[0]);
  AddBounded(Packets(room), kKept, packet);
  AddPoints(room, PROTO_RANKING::eRankingType_Redpackage, value);
  const TSM_SEND_RED_PACKAGE told{.lstPackageInfo = {packet}};
  // Each captain is tested on his own, so a fleet packet is sent only to members of the sender's
  // fleet.
  for (const std::string& role : room.roles())
    if (Room other = room.To(role); IsFor(other, ask.channel, room.role)) other.Send(SM_SEND_PACKET, told);
  const bool isForAll = ask.channel == kAllServersPacket, isForFleet = ask.channel == kFleetPacket;
  // The place and the number after it belong together: 0 for all servers, 2 for a fleet, 1 for
  // this server, which also gets every other channel.
  SayAsTheGame(room,
               isForAll     ? kAllServers
               : isForFleet ? FleetOf(room).role
                            : kThisServer,
               isForAll     ? 0
               : isForFleet ? 2
                            : 1,
               kRedPacket, told);
}

static std::uint32_t ShareOf(const TREDPACKAGE_INFO& packet) {
  // The last one gets all that is left, so nothing is lost to rounding. Callers must make sure
  // that remainSize isn't 0, as it is a divisor below.
  if (packet.remainSize == 1) return packet.remainMoney;
  const std::uint32_t equal = packet.remainMoney / packet.remainSize;
  // A lucky share lies between 1 and twice the equal share less one, which makes the equal share
  // its average. With 100 left for 10 captains, equal is 10 and the draw gives 1 to 19. Even the
  // highest draw leaves at least 1 for each of the others.
  return packet.type == kLucky && equal > 1 ? 1 + std::uint32_t(gChance() % (2 * equal - 1)) : equal;
}
static void Tell(Room& room, const Ref<TREDPACKAGE_INFO>& packet) {
  room.Send(SM_RESP_PACKAGE_DETAIL, {.lstPackageInfo = {packet}});
}
static void Open(Room& room, const TCM_OPEN_RED_PACKET& ask) {
  const auto packet = FindBy(Packets(room), &TREDPACKAGE_INFO::uuid, ask.uuid);
  if (!packet || !IsFor(room, packet->channel, packet->roleId))
    return RefuseIt(room, PROTO_ERROR::eError_RedPackage_Invalid);
  // Asked before the test for emptiness, so someone who had his share is told so even when the
  // packet is used up. Both refusals still show him the details.
  if (FindBy(packet->record, &OPEN_RECORD::roleId, room.role)) {
    RefuseIt(room, PROTO_ERROR::eError_RedPackage_Have_Got);
    return Tell(room, packet);
  }
  if (!packet->remainSize) {
    RefuseIt(room, PROTO_ERROR::eError_RedPackage_Is_Empty);
    return Tell(room, packet);
  }
  // A wrong phrase changes nothing, so he may try again.
  if (packet->type == kForPhrase && ask.content != packet->content)
    return RefuseIt(room, PROTO_ERROR::eError_RedPackage_InvalidPwd);

  // Must be worked out before remainSize goes down, because ShareOf knows the last share by a size
  // of 1.
  const std::uint32_t share = ShareOf(*packet);
  const auto he = SpeakerOf(room, room.role);
  --packet->remainSize;
  packet->remainMoney -= share;
  // This record is what stops him from opening the same packet again.
  packet->record.push_back(OPEN_RECORD{.roleId = room.role,
                                       .roleName = he.RoleName,
                                       .openTime = std::uint32_t(room.time()),
                                       .getmoney = share,
                                       .svrGroupId = 1,
                                       .svrGroupName = he.ServerName});
  Earn(room, packet->currencyType, share);
  room.Send(SM_RESP_PACKAGE_GET, {.uuid = packet->uuid,
                                  .sendRoleId = packet->roleId,
                                  .sendRoleName = packet->roleName,
                                  .getMoney = share,
                                  .channel = packet->channel,
                                  .type = packet->type,
                                  .svrGroupId = 1,
                                  .svrGroupName = packet->svrGroupName,
                                  .vipLevel = packet->vipLevel,
                                  .currencyType = packet->currencyType,
                                  .content = packet->content,
                                  .Rtype = packet->Rtype});
  Room owner = room.To(packet->roleId);
  // The taker was told about the sender; here the sender is told about the taker, so name, server
  // and vipLevel are the taker's.
  owner.Send(SM_RESP_PACKAGE_SENDER, {.uuid = packet->uuid,
                                      .getRoleId = room.role,
                                      .getRoleName = he.RoleName,
                                      .getMoney = share,
                                      .channel = packet->channel,
                                      .type = packet->type,
                                      .svrGroupId = 1,
                                      .svrGroupName = he.ServerName,
                                      .vipLevel = he.VipLevel,
                                      .currencyType = packet->currencyType});
  // Comes last, so the details already include his own share.
  Tell(room, packet);
}

// Who sends most of them in a week
static void TellPayday(Room& room) { room.Send(SM_RANKAWARDTIME, {.time = std::uint64_t(EndOfWeek(room))}); }
// The type must be the one under which Send adds its points, or the contest would have nothing to
// rank.
const Contests kGivers{
    {.type = PROTO_RANKING::eRankingType_Redpackage, .best = 88'000, .end = EndOfWeek, .letter = 29}};
// Told again on Monday too, as the end of the week has moved on for those who stayed logged in.
const Events kPaydays{{EachLogin, TellPayday}, {EachMonday, TellPayday}};

const Answers kRedPackets{{CM_SEND_PACKET, Send}, {CM_OPEN_PACKET, Open}};
}
