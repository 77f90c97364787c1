// Comrades, partners and best friends: who asks whom, and how it ends. Both hear of it. Who isn't played by anybody
// says yes.
#include "data/global/records.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdRelationshipConfig.h"
#include "tables/StdRelationshipLimit.h"
#include "tables/StdVip.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_COMPANION;

namespace standin {
// Keeps a role's bonds with others and the open requests for them, in the kept SM_COMPANION_LIST.
// Where both roles are played, each room holds its own side, so a handler changes the asking
// captain's room first and then reaches the other through room.To. A request passes WhyNot, is
// noted by Apply and ends in Accept, Decline or Withdraw, or in AgreeSoon when nobody plays the
// other role. What a partner's request cost is noted with the asker until it is returned or used
// up. Bonds end through ChangeBoth, which applies one change to either side.
static auto& Bonds(Room& room) { return room.Kept(SM_COMPANION_LIST).companion_list; }
static auto& Questions(Room& room) { return room.Kept(SM_COMPANION_LIST).apply_list; }   // to him
static auto& Asked(Room& room) { return room.Kept(SM_COMPANION_LIST).apply_list2; }      // by him
static Ref<PROTO_FRIEND::TFriendData> FriendOf(Room& room, const Text& role) {
  return FindBy(room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends, &PROTO_FRIEND::TFriendData::role_id, role);
}
// Puts the kept bonds in order before sending them: names are refreshed from the friend list, and
// a bond with somebody who is no longer in it is marked as ERelationShip_Friend, which BondWith
// takes for no bond.
static void TellBonds(Room& room) {
  for (const auto& bond : Bonds(room))
    if (const auto known = FriendOf(room, bond->friendid))
      bond->rolename = known->name;   // he may have a new one
    else
      bond->unRelationType = ERelationShip_Friend;   // an earlier version kept bonds with former friends
  // A copy, so that setting package_flag leaves the kept record alone. Each of the three messages
  // carries the same lists; only the flag differs and says which part is meant.
  TSM_COMPANION_LIST all = room.Kept(SM_COMPANION_LIST);
  room.Send(SM_COMPANION_LIST_CLEAR);
  for (const auto part : {EPackageFlag_Companion_List, EPackageFlag_Apply_List, EPackageFlag_Apply_List2}) {
    all.package_flag = part;
    room.Send(SM_COMPANION_LIST, all);
  }
}
static void RefuseIt(Room& room, std::uint32_t error) { room.Send(SM_COMPANION_ERROR, {.error = error}); }
// Rests on the numeric order of ERelationShip: whatever lies above ERelationShip_Battle is a
// partner, with one partner at a time, a payment and a waiting time. A new kind added above it
// falls under these rules, too.
static bool IsPartner(int type) { return type > ERelationShip_Battle; }
static Text NameOf(Room& room, const Text& role) {
  const auto known = FriendOf(room, role);
  return known ? known->name : Text();
}

Text NameOf(Room& room) {
  const auto self = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  return self ? self->Name : Text();
}
// An ended bond stays in the list with the type ERelationShip_Friend. Look bonds up here and not
// in Bonds directly, or a former comrade counts as a present one.
Ref<Bond> BondWith(Room& room, const std::string& role) {
  const auto bond = FindBy(Bonds(room), &CompanionUnit::friendid, role);
  return bond && bond->unRelationType != ERelationShip_Friend ? bond : nullptr;
}
// WhyNot and Accept ask this before a partner's bond is made, which is what keeps a captain from
// having two.
Ref<Bond> PartnerOf(Room& room) {
  for (const auto& bond : Bonds(room))
    if (IsPartner(int(bond->unRelationType))) return bond;
  return nullptr;
}

// Begins
static Ref<CompanionUnit> Bind(Room& room, const Text& role, ERelationShip type) {
  // The bond settles what either has asked of the other, so both requests go. Nothing is paid back
  // here; a caller who owes something must settle it before the request is gone.
  RemoveBy(Questions(room), &ApplyUnit::friendid, role);
  RemoveBy(Asked(room), &ApplyUnit::friendid, role);
  // A new unit at level 1, also when a comrade becomes a partner: the level reached as comrades
  // isn't carried over.
  const Ref<CompanionUnit> bond =
      CompanionUnit{.friendid = role, .unRelationType = type, .unLevel = 1, .rolename = NameOf(room, role)};
  PutBy(Bonds(room), bond, &CompanionUnit::friendid);
  return bond;
}
static void WithdrawProposals(Room& room);
// Binds one side only, the one whose room it gets; Accept calls it once for each. hasAsked picks
// the message: ACCEPT2 for the one who asked, ACCEPT for the one who agreed.
static void BindBoth(Room room, const Text& role, ERelationShip type, bool hasAsked) {
  const auto bond = Bind(room, role, type);
  hasAsked ? room.Send(SM_COMPANION_ACCEPT2, {.companion = bond, .type = type})
           : room.Send(SM_COMPANION_ACCEPT, {.companion = bond, .type = type});
  NewTasks(room, *bond);
  // Comes after Bind, which has removed the request that led here. Otherwise Withdraw would find
  // it among the open proposals, cancel it and return its price.
  if (IsPartner(int(type))) WithdrawProposals(room);
}

// A keepsake, or money in its place. It comes back when nothing becomes of it.
const NumberName kPaidFor{"paid for {0}"};
// Holding even one of the item settles on the item: if TakeAll then fails, money isn't tried. A
// level that names neither item nor money costs nothing and counts as paid.
static bool PayForIt(Room& room, const StdRelationshipLevel& level, const Text& role) {
  const bool hasItem = level.NeedItem && ItemOfKind(room, std::uint32_t(level.NeedItem));
  if (hasItem ? !TakeAll(room, {{std::uint32_t(level.NeedItem), std::uint32_t(level.NeedItemNum)}})
              : level.CurrencyNum && !Pay(room, std::uint32_t(level.CurrencyType), std::uint32_t(level.CurrencyNum)))
    return false;
  // 1 stands for the item and 2 for money, noted per role asked; 0 means that nothing is to be
  // returned. PayBack needs to know which it was, as the captain's purse may look different by
  // then.
  room.Number(kPaidFor, role) = hasItem ? 1 : 2;
  return true;
}
static void PayBack(Room& room, const Text& role, int type) {
  const auto level = LevelOf(type, 1);
  // Reads the note and clears it in one step, so a second call for the same role returns nothing.
  // The price is looked up at level 1, the same row from which Apply charged it.
  const std::int64_t paid = std::exchange(room.Number(kPaidFor, role), 0);
  if (!level || !paid || !IsPartner(type)) return;
  paid == 1 ? Give(room, std::uint32_t(level->NeedItem), std::uint32_t(level->NeedItemNum))
            : Earn(room, std::uint32_t(level->CurrencyType), std::uint32_t(level->CurrencyNum));
}

static bool HasPlace(Room& room) {   // for one more comrade
  const auto self = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto vip = FindMetaData<StdVip>(int(room.Kept(PROTO_VIP::SM_VIP_LEVEL).level) + 1);
  int places = 0;
  // Takes the largest number among the rows whose rank he has reached, whatever their order. With
  // 2 places from rank 1 and 3 from rank 5, a captain of rank 4 has 2. Without role info it stays
  // at 0.
  for (const auto& row : EveryRow<StdRelationshipConfig>())
    if (self && int(self->MilitaryRank) >= row->rank) places = std::max(places, int(row->num));
  const auto isComrade = [](const auto& bond) { return bond->unRelationType == ERelationShip_Battle; };
  // Only comrades fill places; partners and ended bonds don't count. With 3 places, 2 comrades
  // leave room for one more and 3 don't.
  return std::ranges::count_if(Bonds(room), isComrade) < places + (vip ? vip->ExtraComradeNum : 0);
}
// The first rule broken decides which error he sees. Apply relies on a 0 from here for LevelOf
// being there, since it uses that row without asking again.
static std::uint32_t WhyNot(Room& room, const TCM_COMPANION_APPLY& ask) {   // 0: he may
  const auto known = FriendOf(room, ask.roleid);
  const auto level = LevelOf(int(ask.type), 1);
  const auto bond = BondWith(room, ask.roleid);
  if (!known || !level) return PROTO_ERROR::eError_Companion_NotFriend;
  if (std::int64_t(known->unValue) < level->NeedFriendDegree) return PROTO_ERROR::eError_Companion_NotFriendDegree;
  if (!IsPartner(int(ask.type)))
    return bond             ? PROTO_ERROR::eError_Companion_AlsoBattle
           : HasPlace(room) ? 0
                            : PROTO_ERROR::eError_Companion_BattleNumFull;
  if (PartnerOf(room)) return PROTO_ERROR::eError_Companion_CompanionFull;
  // PartnerOf has just ruled out partners, so a bond found here is a comrade's. It must have
  // reached the level in row 1 before he may propose more.
  if (!bond || int(bond->unLevel) < GetMetaData<StdRelationshipLimit>(1)->applypartnerlevellimit)
    return PROTO_ERROR::eError_Companion_NotBattleLevel;
  // Only one proposal to a partner may be open at a time; a second is refused even when it goes to
  // the same role.
  return AnyOf(Asked(room), [](auto& one) { return IsPartner(int(one->applytype)); })
             ? PROTO_ERROR::eError_Companion_ApplyFull
             : 0;
}
static void AgreeSoon(Room& room, const Text& role) {   // somebody whom nobody plays
  // The request is looked up again when the time has come, since he may have withdrawn it. If he
  // has asked anew meanwhile, the earlier timer answers that one and the later timer finds
  // nothing, because Bind has removed it.
  room.after(3, [=]() mutable {
    if (const auto question = FindBy(Asked(room), &ApplyUnit::friendid, role))
      BindBoth(room, role, question->applytype, true);
  });
}
// Runs at login and sets new timers for requests to roles that nobody plays. Should an older timer
// still be running, whichever comes second finds no request and does nothing.
static void AgreeAfterAll(Room& room) {   // the servers ended before the answer
  for (const auto& question : List<Ref<ApplyUnit>>(Asked(room)))
    if (!IsPlayed(room, question->friendid)) AgreeSoon(room, question->friendid);
}
static bool Withdraw(Room& room, const Text& role);   // false: he hasn't asked
static void Apply(Room& room, const TCM_COMPANION_APPLY& ask) {
  if (const std::uint32_t error = WhyNot(room, ask)) return RefuseIt(room, error);
  // Must come before PayForIt: there is one note of payment per role, and the new one would
  // overwrite the old before its price was returned.
  Withdraw(room, ask.roleid);   // what he asked before, and may have paid for
  // If he can't pay, the new request isn't noted and nobody hears of it, but the earlier one is
  // already withdrawn.
  if (IsPartner(int(ask.type)) && !PayForIt(room, *LevelOf(int(ask.type), 1), ask.roleid)) return;
  PutBy<ApplyUnit>(Asked(room), ApplyUnit{ask.roleid, ask.type}, &ApplyUnit::friendid);
  room.Send(SM_COMPANION_APPLY, {.roleid = ask.roleid, .type = ask.type, .rolename = NameOf(room, ask.roleid)});
  if (!IsPlayed(room, ask.roleid)) return AgreeSoon(room, ask.roleid);
  Room other = room.To(ask.roleid);
  // The mirror of his entry in Asked: the other finds it under the asker's role, and Accept and
  // Decline look for it there.
  PutBy<ApplyUnit>(Questions(other), ApplyUnit{room.role, ask.type}, &ApplyUnit::friendid);
  other.Send(SM_COMPANION_APPLY2, {.roleid = room.role, .type = ask.type, .rolename = NameOf(room)});
}
// Works from the asker's side, as the payment is noted there. To drop what another has asked of
// this captain, call it with the other's room, as EndBond and WithdrawProposals do.
static bool Withdraw(Room& room, const Text& role) {
  const auto question = FindBy(Asked(room), &ApplyUnit::friendid, role);
  if (!question) return false;
  const ERelationShip type = question->applytype;
  RemoveBy(Asked(room), &ApplyUnit::friendid, role);
  PayBack(room, role, int(type));
  room.Send(SM_COMPANION_CANCEL, {.roleid = role, .rolename = NameOf(room, role), .type = type});
  if (!IsPlayed(room, role)) return true;
  Room other = room.To(role);
  RemoveBy(Questions(other), &ApplyUnit::friendid, room.role);
  other.Send(SM_COMPANION_CANCEL2, {.roleid = room.role, .rolename = NameOf(room), .type = type});
  return true;
}
static void WithdrawProposals(Room& room) {   // he has a partner now: what he and others have paid comes back
  // Goes through a copy, because Withdraw removes entries from Asked while the loop runs. The
  // second loop needs one for the same reason: withdrawing in the other's room removes from
  // Questions here.
  for (const auto& question : List<Ref<ApplyUnit>>(Asked(room)))
    if (IsPartner(int(question->applytype))) Withdraw(room, question->friendid);
  for (const auto& question : List<Ref<ApplyUnit>>(Questions(room)))
    if (IsPartner(int(question->applytype)) && IsPlayed(room, question->friendid)) {
      // The proposal is withdrawn in the room of the one who made it, so the price goes back to
      // him and not to this captain.
      Room other = room.To(question->friendid);
      Withdraw(other, room.role);
    }
}
static void Cancel(Room& room, const TCM_COMPANION_CANCEL& ask) {
  if (!Withdraw(room, ask.roleid)) RefuseIt(room, PROTO_ERROR::eError_Companion_NotApply);
}
static void Accept(Room& room, const TCM_COMPANION_ACCEPT& ask) {
  const auto question = FindBy(Questions(room), &ApplyUnit::friendid, ask.roleid);
  if (!question || question->applytype != ask.type)   // he may have asked for something else meanwhile
    return RefuseIt(room, PROTO_ERROR::eError_Companion_NotApply);
  // Taken out before Withdraw and BindBoth, which change the lists the request stands in.
  const ERelationShip type = question->applytype;
  if (IsPartner(int(type)) && PartnerOf(room)) return RefuseIt(room, PROTO_ERROR::eError_Companion_CompanionFull);
  Withdraw(room, ask.roleid);   // both may have asked: one has paid in vain
  BindBoth(room, ask.roleid, type, false);
  if (!IsPlayed(room, ask.roleid)) return;
  Room other = room.To(ask.roleid);
  // The asker's price is used up now. Clearing the note keeps a later PayBack from returning it.
  other.Number(kPaidFor, room.role) = 0;
  BindBoth(other, room.role, type, true);
}
static void Decline(Room& room, const TCM_COMPANION_REFUSE& ask) {
  const auto question = FindBy(Questions(room), &ApplyUnit::friendid, ask.roleid);
  if (!question) return RefuseIt(room, PROTO_ERROR::eError_Companion_NotApply);
  const ERelationShip type = question->applytype;
  RemoveBy(Questions(room), &ApplyUnit::friendid, ask.roleid);
  room.Send(SM_COMPANION_REFUSE, {.roleid = ask.roleid, .rolename = NameOf(room, ask.roleid), .type = type});
  if (!IsPlayed(room, ask.roleid)) return;
  Room other = room.To(ask.roleid);
  RemoveBy(Asked(other), &ApplyUnit::friendid, room.role);
  // The asker paid, so the price returns in his room, under the role of the one who declined.
  PayBack(other, room.role, int(type));
  other.Send(SM_COMPANION_REFUSE2, {.roleid = room.role, .rolename = NameOf(room), .type = type});
}

// Ends: comrades part at once, partners after a while in which they may think it over.
template <class Change>
static void ChangeBoth(Room& room, const Text& role, Change change) {   // change(room, bond, whether he asked for it)
  // The change gets the kept bond itself, so what it writes stays. A role that nobody plays has no
  // side of its own, and there the work ends after the first call.
  const auto bond = BondWith(room, role);
  if (!bond) return RefuseIt(room, PROTO_ERROR::eError_Companion_NotBattle);
  change(room, *bond, true);
  if (!IsPlayed(room, role)) return;
  Room other = room.To(role);
  if (const auto same = BondWith(other, room.role)) change(other, *same, false);
}
static void Unbind(Room& his, CompanionUnit& one, bool hasAsked) {
  // Kept aside because the bond is overwritten below, while the messages still have to say what
  // has ended.
  const ERelationShip type = one.unRelationType;
  // Tasks and intimacy not yet taken are settled first, while the bond still holds them.
  PayTasksWith(his, one.friendid);
  if (one.unTempIntimacy) Earn(his, WARSHIP::ECurrencyType_Intimacy, one.unTempIntimacy);   // he hadn't taken it yet
  // Resets the whole entry, so level, intimacy and relieve_time fall back to their defaults. It
  // stays in the list as a mere friend, by role and name.
  one = {.friendid = one.friendid, .unRelationType = ERelationShip_Friend, .rolename = one.rolename};
  hasAsked ? his.Send(SM_COMPANION_RELIEVE, {.companion = one, .type = type})
           : his.Send(SM_COMPANION_RELIEVE2, {.companion = one, .type = type});
}
// A partner must have announced it with PartSoon, and the time must be over: announced at 1000, it
// is refused at 1059 and granted at 1060. Comrades skip this, and a missing bond is refused in
// ChangeBoth.
static void Part(Room& room, const TCM_COMPANION_RELIEVE& ask) {
  const auto bond = BondWith(room, ask.roleid);
  if (bond && IsPartner(int(bond->unRelationType)) &&
      (!bond->relieve_time || std::int64_t(bond->relieve_time) > room.time()))
    return RefuseIt(room, PROTO_ERROR::eError_Companion_TimeNotArrive);
  ChangeBoth(room, ask.roleid, Unbind);
}
void EndBond(Room& room, const Text& role) {
  // Asks first, since ChangeBoth would send the captain an error if there were no bond. After it,
  // requests go in both directions, with their prices returned.
  if (BondWith(room, role)) ChangeBoth(room, role, Unbind);
  Withdraw(room, role);
  RemoveBy(Questions(room), &ApplyUnit::friendid, role);   // the computer's
  if (!IsPlayed(room, role)) return;
  Room other = room.To(role);
  Withdraw(other, room.role);
}
// Only notes the moment from which Part will agree; nothing happens by itself when it comes, and
// the bond holds until then. Asking again starts the wait anew.
static void PartSoon(Room& room, const TCM_COMPANION_RELIEVE_COMP& ask) {
  constexpr std::int64_t kWait = 60;
  ChangeBoth(room, ask.roleid, [](Room& his, CompanionUnit& one, bool hasAsked) {
    one.relieve_time = std::uint64_t(his.time() + kWait);
    hasAsked ? his.Send(SM_COMPANION_RELIEVE_COMP, {.companion = one})
             : his.Send(SM_COMPANION_RELIEVE_COMP2, {.companion = one});
  });
}
static void Stay(Room& room, const TCM_COMPANION_CANCELRELIEVE& ask) {
  ChangeBoth(room, ask.roleid, [](Room& his, CompanionUnit& one, bool hasAsked) {
    // Zero means that no parting is under way, and Part then refuses partners. Either of the two
    // can call it off, whoever announced it.
    one.relieve_time = 0;
    hasAsked ? his.Send(SM_COMPANION_CANCELRELIEVE, {.companion = one, .type = one.unRelationType})
             : his.Send(SM_COMPANION_CANCELRELIEVE2, {.companion = one, .type = one.unRelationType});
  });
}

const Answers kRelations{{CM_COMPANION_LIST, TellBonds},        {CM_COMPANION_APPLY, Apply},
                         {CM_COMPANION_CANCEL, Cancel},         {CM_COMPANION_ACCEPT, Accept},
                         {CM_COMPANION_REFUSE, Decline},        {CM_COMPANION_RELIEVE, Part},
                         {CM_COMPANION_RELIEVE_COMP, PartSoon}, {CM_COMPANION_CANCELRELIEVE, Stay}};
const Event kAnswers{EachLogin, AgreeAfterAll};
}
