// Comrades, partners and best friends: whom he accepts, and how it ends.
#include "data/global/records.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_COMPANION;

namespace standin {
// Keeps the captain's bonds and the open requests for them in one message of the room,
// SM_COMPANION_LIST. Accepting a request makes a bond of it, and declining just removes it. A bond
// that ends isn't erased but turned back into plain friendship. For partners relieve_time holds
// the moment of parting, which a check each morning compares with the room's clock. The client is
// told to clear its list before it gets the whole one.
static void TellAll(Room& room) {
  room.Send(SM_COMPANION_LIST_CLEAR);
  room.Send(SM_COMPANION_LIST, room.Said(SM_COMPANION_LIST));
}
static void RefuseIt(Room& room, std::uint32_t error) { room.Send(SM_COMPANION_ERROR, {.error = error}); }
// Rests on the order of ERelationShip: whatever stands above ERelationShip_Battle counts as a
// partner.
static bool IsPartner(const Ref<CompanionUnit>& bond) { return bond->unRelationType > ERelationShip_Battle; }
// Names are known only for friends; anyone else gets an empty one, and the request still goes
// through.
static Text NameOf(Room& room, const Text& role) {
  const auto known = FindBy(room.Said(PROTO_FRIEND::SM_FRIEND_LIST).friends, &PROTO_FRIEND::TFriendData::role_id, role);
  return known ? known->name : Text();
}

static void Accept(Room& room, const TCM_COMPANION_ACCEPT& ask) {
  auto& bonds = room.Said(SM_COMPANION_LIST).companion_list;
  auto& questions = room.Said(SM_COMPANION_LIST).apply_list;
  const auto question = FindBy(questions, &ApplyUnit::friendid, ask.roleid);
  if (!question) return RefuseIt(room, PROTO_ERROR::eError_Companion_NotApply);
  // Built early so that IsPartner can judge it; nothing is kept until PutBy.
  const Ref<CompanionUnit> bond = CompanionUnit{.friendid = ask.roleid,
                                                .unRelationType = question->applytype,
                                                .unLevel = 1,
                                                .rolename = NameOf(room, ask.roleid)};
  // One partner bars a second, while comrades aren't limited. The request is removed only further
  // down, so a refused one stays open and can be accepted later.
  if (IsPartner(bond) && !Where(bonds, IsPartner).empty())
    return RefuseIt(room, PROTO_ERROR::eError_Companion_CompanionFull);
  RemoveBy(questions, &ApplyUnit::friendid, ask.roleid);
  PutBy(bonds, bond, &CompanionUnit::friendid);
  room.Send(SM_COMPANION_ACCEPT, {.companion = bond, .type = bond->unRelationType});
}
static void Decline(Room& room, const TCM_COMPANION_REFUSE& ask) {
  auto& questions = room.Said(SM_COMPANION_LIST).apply_list;
  const auto question = FindBy(questions, &ApplyUnit::friendid, ask.roleid);
  if (!question) return RefuseIt(room, PROTO_ERROR::eError_Companion_NotApply);
  RemoveBy(questions, &ApplyUnit::friendid, ask.roleid);
  room.Send(SM_COMPANION_REFUSE,
            {.roleid = ask.roleid, .rolename = NameOf(room, ask.roleid), .type = question->applytype});
}

// Comrades part at once, partners after a week in which they may think it over.
static Ref<CompanionUnit> BondWith(Room& room, const Text& role) {
  const auto bond = FindBy(room.Said(SM_COMPANION_LIST).companion_list, &CompanionUnit::friendid, role);
  // The refusal is sent here, so callers simply return on null.
  if (!bond) RefuseIt(room, PROTO_ERROR::eError_Companion_NotBattle);
  return bond;
}
static void End(CompanionUnit& bond) {
  bond.unRelationType = ERelationShip_Friend;
  // Without the 0 in relieve_time, WeekIsOver would end the same bond again every morning.
  bond.unLevel = bond.unIntimacy = 0, bond.relieve_time = 0;
}
static void Part(Room& room, const TCM_COMPANION_RELIEVE& ask) {
  const auto bond = BondWith(room, ask.roleid);
  if (!bond) return;
  // Partners have to go through PartSoon.
  if (IsPartner(bond)) return RefuseIt(room, PROTO_ERROR::eError_Companion_TimeNotArrive);
  // Read before End overwrites it, because the answer names the type that has ended.
  const ERelationShip type = bond->unRelationType;
  End(*bond);
  room.Send(SM_COMPANION_RELIEVE, {.companion = bond, .type = type});
}
static void PartSoon(Room& room, const TCM_COMPANION_RELIEVE_COMP& ask) {
  constexpr std::int64_t kWeek = 7 * 86400;
  const auto bond = BondWith(room, ask.roleid);
  if (!bond) return;
  // Only the moment is noted: asked at 1000, it is 1000 + 604800 = 605800. Type and level stay
  // until then, so Stay can undo it by setting 0.
  bond->relieve_time = std::uint64_t(room.time() + kWeek);
  room.Send(SM_COMPANION_RELIEVE_COMP, {.companion = bond});
}
static void Stay(Room& room, const TCM_COMPANION_CANCELRELIEVE& ask) {
  const auto bond = BondWith(room, ask.roleid);
  if (!bond) return;
  bond->relieve_time = 0;
  room.Send(SM_COMPANION_CANCELRELIEVE, {.companion = bond, .type = bond->unRelationType});
}
// Runs only in the morning, so a week that is over at midday ends with the next morning's check.
static void WeekIsOver(Room& room) {
  for (const auto& bond : room.Said(SM_COMPANION_LIST).companion_list)
    if (bond->relieve_time && std::int64_t(bond->relieve_time) <= room.time())
      End(*bond), room.Send(SM_COMPANION_UPDATE, {.companion = bond});
}

const Events kEnds{{EachMorning, WeekIsOver}};
const Answers kRelations{{CM_COMPANION_LIST, TellAll},          {CM_COMPANION_ACCEPT, Accept},
                         {CM_COMPANION_REFUSE, Decline},        {CM_COMPANION_RELIEVE, Part},
                         {CM_COMPANION_RELIEVE_COMP, PartSoon}, {CM_COMPANION_CANCELRELIEVE, Stay}};
}
