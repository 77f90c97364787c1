// What the two sides of a room play for.
#include "messages/WARSHIP.h"
#include "tables/StdRoomBet.h"
#include "tools/standin/servers/topics/rooms/rooms.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::rooms {
// Lets the owner of a room set a stake, takes it from one captain of each side, and gives it back
// when the stake changes or the payer withdraws. What a captain has staked is noted twice: with
// his side, which says who paid and how much, and in a number of his own, from which it can be
// returned at a start when the room is gone. The item shown for stakes comes from the first row of
// the bets, or is 0 without it. Results of fights go into one list shared by the captains.
std::uint32_t StakeItem() {
  const auto stakes = FindMetaData<StdRoomBet>(1);
  return stakes ? std::uint32_t(stakes->StakeItem) : 0;
}
// The side counts from 1. The message carries the room's stake even when payment is withdrawn, so
// the room must still hold the old amount then.
void TellPaid(Room& room, const TRoomInfo& one, std::uint32_t side, const Member& payer, bool isPaid) {
  const auto team = SidesOf(one)[side - 1];
  team->BetRoleId = isPaid ? payer.RoleID : Text("");
  team->BetCount = isPaid ? one.BetCount : 0;
  Tell(room, one, SM_SET_BET,
       TSM_SET_BET{.RoomID = one.RoomId,
                   .BetId = StakeItem(),
                   .BetCount = one.BetCount,
                   .RoleID = payer.RoleID,
                   .RoleName = payer.RoleName,
                   .TeamType = side,
                   .IsTrue = isPaid});
}
const NumberName kStake{"gold staked in a room"};   // until it is returned, or fought for
// The note and the gold change together; if the note stayed, ReturnStakes would pay the same stake
// a second time.
void ReturnStake(Room& payer, std::uint32_t stake) {
  payer.Number(kStake) -= stake;
  Earn(payer, WARSHIP::ECurrencyType_Gold, stake);
}
void ReturnStakes(Room& payer) {   // his room ended with the servers, or the battle without him
  if (const std::int64_t stake = payer.Number(kStake)) ReturnStake(payer, std::uint32_t(stake));
}
void GiveBack(Room& room, const TRoomInfo& one, std::uint32_t side) {
  const auto team = SidesOf(one)[side - 1];
  // No payer is found if nobody has paid, or if he is no longer among the members; a payer who
  // leaves must therefore get his stake back before he is removed.
  const auto payer = Find(*team, team->BetRoleId);
  if (!payer) return;
  Room his = room.To(payer->RoleID);
  // The refund must come before TellPaid, which sets the side's BetCount to 0. Strangers get no
  // gold, but their payment is cleared too.
  if (IsPlayed(room, his.role)) ReturnStake(his, team->BetCount);
  TellPaid(room, one, side, *payer, false);
}
static void SetStake(Room& room, const TCM_SET_BET_COUT& ask) {   // who has paid another one gets it back
  const auto one = OfOwner(room);
  if (!one || one->BetCount == ask.BetCount) return;
  // Both sides are paid back before the new amount is written. Going from 100 to 200, a payer gets
  // his 100 back, and his side has to pay anew.
  for (const auto side : {TeamA, TeamB}) GiveBack(room, *one, side);
  one->BetCount = ask.BetCount;
  Tell(room, *one, SM_SET_BET_COUNT,
       TSM_SET_BET_COUNT{.RoomID = one->RoomId, .BetId = ask.BetId, .BetCount = ask.BetCount});
}
static void PayStake(Room& room, const TCM_SET_BET& ask) {
  const auto one = RoomOf(room, room.role);
  const int side = one ? SideOf(*one, room.role) : 0;
  if (side != TeamA && side != TeamB) return Refuse(room, PROTO_ERROR::eError_PacketParamErr);
  // Checked only for payments: a withdrawal needs no matching amount, because GiveBack goes by
  // what was paid.
  if (ask.IsTrue && ask.BetCount != one->BetCount)   // the owner has raised it meanwhile
    return room.Send(SM_SET_BET_COUNT, {.RoomID = one->RoomId, .BetId = StakeItem(), .BetCount = one->BetCount});
  const auto team = SidesOf(*one)[side - 1];
  // Nobody but the payer can withdraw; a withdrawal by someone else, or a second payment for the
  // side, is refused below.
  if (!ask.IsTrue && team->BetRoleId.Get() == room.role) return GiveBack(room, *one, std::uint32_t(side));
  if (!ask.IsTrue || !team->BetRoleId.Get().empty()) return Refuse(room, PROTO_ERROR::eError_PacketParamErr);
  if (!Pay(room, WARSHIP::ECurrencyType_Gold, one->BetCount)) return;
  // Noted only once the gold is taken, so a failed payment leaves nothing to return.
  room.Number(kStake) += one->BetCount;
  TellPaid(room, *one, std::uint32_t(side), *Find(*team, room.role), true);
}

TSM_ASK_FIGHT_RESULT& Results(Room& room) {   // of fights for stakes, the latest first
  // Kept under a fixed name instead of a captain's role, so whoever asks reaches the same list.
  return room.To("fights for stakes").Kept(SM_ASK_FIGHT_RESULT);
}
void Record(Room& room, const TRoomInfo& one, int winner, std::uint32_t stakes) {
  constexpr std::uint32_t kLevel = 5;   // of either fleet
  const auto sides = SidesOf(one);
  auto& results = Results(room).FightResult;
  // The winner is an index from 0 here, unlike the sides above: with winner 1, sides[1] has won
  // and sides[0] has lost.
  results.insert(results.begin(), TFightResult{.WinFleetName = sides[winner]->FleetName,
                                               .LostFleetName = sides[1 - winner]->FleetName,
                                               .WinFleetLevel = kLevel,
                                               .LostFleetLevel = kLevel,
                                               .ItemId = StakeItem(),
                                               .ItemCount = stakes});
}

const Answers kStakes{{CM_SET_BET_COUT, SetStake}, {CM_SET_BET, PayStake}};
const Event kReturns{EachStart, ReturnStakes};
}
