// The older teams, for servers whose teams have no battles of their own. Whom nobody plays comes when he is called,
// takes a ship, and gets ready; as a captain he starts when all are.
#include "data/global/records.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/topics/social/talk.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::parties {
using namespace PROTO_CLIENT_TEAM;

// Keeps parties of captains from their founding to the battle, and tells the members of each
// change. Parties are shared through the room's state; a captain gets into one by founding it, by
// accepting an invitation or by following a public call, and Enlist seats all who join later. When
// ships are chosen and all but the captain are ready, Sail hands the members to QueueTeam, and the
// party stays for the next battle. Members whom nobody plays act through Come, with short delays,
// and get no messages.
constexpr float kMoment = 2;   // seconds

using Party = TSM_TEAM_INFO;
struct Parties {
  // Delayed calls and the queue's callback hold a Ref as well, so a party can outlive its place in
  // this list.
  List<Ref<Party>> all;
  std::map<std::string, std::set<std::string>> invited;   // by party: captains who haven't answered yet
  // Only counts up, so that the id of a party that has ended isn't given to a new one.
  int founded = 0;
};
// Empty if he isn't a member; those who use the result unchecked must know that he is.
static Ref<TMemberInfo> Find(const Party& party, const std::string& role) {
  return FindBy(party.MemberInfo, &TMemberInfo::RoleID, role);
}
// A captain is in one party at most: Create, Accept, Follow and Come each ask here before they let
// him in. So the first match is the only one.
static Ref<Party> PartyOf(Room& room, const std::string& role) {   // none: he is in no party
  for (const auto& party : room.State<Parties>().all)
    if (Find(*party, role)) return party;
  return nullptr;
}
// Each played member gets it through his own room, the sender too if he is a member. Without a
// body the bare command is sent.
static void Tell(Room& room, const Party& party, auto command, const auto&... body) {
  for (const auto& member : party.MemberInfo)
    if (IsPlayed(room, member->RoleID)) room.To(member->RoleID).Send(command, body...);
}
// No party and somebody else's party get the same error. Callers just stop on an empty result and
// needn't send one.
static Ref<Party> OfCaptain(Room& room) {   // none: he leads none, and has been told
  const auto party = PartyOf(room, room.role);
  if (party && party->Captain_RoleId.Get() == room.role) return party;
  room.Send(SM_ERROR, {.error_code = PROTO_ERROR::eError_Team_OnlyCaptainCanOperate});
  return nullptr;
}

// Who comes and goes

static TMemberInfo Other(Room& room, const std::string& role, const Text& name) {
  // One without a profile still needs a full entry, so he gets level 5 and the name that the
  // caller knows. No ship is set in either case: Self, Board or Accept does that.
  const auto he = FindProfile(room, role);
  if (!he)
    return {
        .RoleID = role, .RoleName = name, .level = 5, .VivudezInfo = TVivudezInfo{}, .Ladder_type = ELadderType_Team};
  return {.RoleID = role,
          .RoleName = name,
          .level = std::uint32_t(he->Level),
          .MilitaryRank = std::uint32_t(he->MilitaryRank),
          .LadderScore = std::uint32_t(he->LadderScore_team),
          .FleetName = he->FleetName,
          .VivudezInfo = TVivudezInfo{},
          .ship_collect = ShipGroupsOf(room, role),
          .frameid = he->FrameStdID,
          .Ladder_type = ELadderType_Team};
}
static TMemberInfo Self(Room& room, std::uint32_t ship) {
  TMemberInfo self = Other(room, room.role, NameOf(room));
  self.WarshipStdID = ship;
  self.WarshipRank = 1;
  return self;
}
// The captain is its first member, and nobody is told: that is left to the caller. Without a row
// for the mode it holds 3. The first one founded is "party-1".
static Ref<Party> Found(Room& room, std::uint32_t mode, std::uint32_t battle, const TMemberInfo& captain) {
  Parties& parties = room.State<Parties>();
  const auto row = FindMetaData<StdTeamMode>(int(mode));
  return parties.all.emplace_back(Party{.Battle_Mode = battle,
                                        .Team_Mode = mode,
                                        .Captain_RoleId = captain.RoleID,
                                        .Max_Team_Count = std::uint32_t(row ? row->team_number : 3),
                                        .MemberInfo = {captain},
                                        .TeamId = Format("party-{0}", ++parties.founded)});
}
static void Withdraw(Room& room, const Party& party) {   // its invitations
  // The set is emptied as it is taken, so that a later answer to one of these invitations finds
  // nothing in Decline.
  for (const std::string& role : std::exchange(room.State<Parties>().invited[party.TeamId], {}))
    room.To(role).Send(SM_REMOVE_TEAM_INVITE, {.TeamId = party.TeamId});
}
static bool IsFull(const Party& party) { return party.MemberInfo.size() >= party.Max_Team_Count; }
// He gets the first free Position from the one he brings: with 0 and 1 taken, one who brings 0
// sits at 2. Callers check IsFull first, as nothing here refuses him.
static void Enlist(Room& room, const Ref<Party>& party, TMemberInfo member) {
  while (FindBy(party->MemberInfo, &TMemberInfo::Position, member.Position)) ++member.Position;
  // Told before he is added: the others hear of one more member, while he gets the whole party
  // below, with himself in it.
  Tell(room, *party, SM_ADD_MEMBER, TSM_ADD_MEMBER{.Add_Member = member});
  party->MemberInfo.push_back(member);
  if (IsPlayed(room, member.RoleID)) room.To(member.RoleID).Send(SM_TEAM_INFO, *party);
  // The last seat is gone, so open invitations would lead nowhere.
  if (IsFull(*party)) Withdraw(room, *party);
}
// The members are told while the list still holds them. Pass a Ref of your own, as the callers do,
// not the element of `all`: the erasing moves the elements that it compares with it.
static void End(Room& room, const Ref<Party>& party) {
  Withdraw(room, *party);
  Tell(room, *party, SM_DISBAND_TEAM);
  std::erase(room.State<Parties>().all, party);
}
// Ends the whole party if the captain goes, since nobody takes over from him. In either case the
// team leaves the queue first, so that it can't sail with one who is gone.
static void Remove(Room& room, const Ref<Party>& party, const std::string& role, ERemoveReason reason) {
  Room his = room.To(role);
  LeaveQueue(his);
  if (party->Captain_RoleId.Get() == role || party->MemberInfo.size() < 2) return End(room, party);
  // Removed before the others are told, so that he himself gets SM_QUIT_TEAM and not the news of a
  // member's leaving.
  RemoveBy(party->MemberInfo, &TMemberInfo::RoleID, role);
  Tell(room, *party, SM_REMOVE_MEMBER, TSM_REMOVE_MEMBER{.RoleID = role, .reason = reason});
  if (IsPlayed(room, role)) his.Send(SM_QUIT_TEAM);
}
static void Create(Room& room, const TCM_CREATE_TEAM& ask) {
  if (PartyOf(room, room.role)) return;
  const auto mode = FindMetaData<StdTeamMode>(int(ask.Team_Mode));
  // What he asks for comes first, then the battle that the mode's row names, then 1 if there is no
  // such row.
  const std::uint32_t battle = ask.Battle_Mode ? ask.Battle_Mode : mode ? std::uint32_t(mode->battle_mode) : 1;
  room.Send(SM_TEAM_INFO, *Found(room, ask.Team_Mode, battle, Self(room, ask.WarshipStdID)));
}
static void Quit(Room& room) {
  if (const auto party = PartyOf(room, room.role)) return Remove(room, party, room.role, ERemoveReason_OWN_QUIT);
  room.Send(SM_QUIT_TEAM);   // he didn't hear that he is out
}
// Whoever isn't a member is ignored. A captain who names himself ends the party, as Remove does
// whenever a captain goes.
static void Kick(Room& room, const TCM_KICK& ask) {
  if (const auto party = OfCaptain(room); party && Find(*party, ask.Kick_RoleID))
    Remove(room, party, ask.Kick_RoleID, ERemoveReason_KICK);
}
static void Disband(Room& room) {
  if (const auto party = OfCaptain(room)) End(room, party);
}

// Into battle

static void SetReady(Room& room, const Party& party, const std::string& role, bool isReady) {
  // The role must be a member: the entry is used unchecked.
  Find(party, role)->Ready = isReady;
  Tell(room, party, SM_UPDATE_REDAY, TSM_UPDATE_REDAY{.updateReady = {TReadyState{.RoleID = role, .Ready = isReady}}});
}
// The first obstacle in the order of the members. A captain needs only a ship, as his start counts
// as being ready; the others need a ship and Ready. Anyone who is away holds all of them back.
static std::uint32_t WhatIsMissing(Room& room, const Party& party) {   // 0: they may sail
  for (const auto& member : party.MemberInfo) {
    const bool isCaptain = member->RoleID == party.Captain_RoleId;
    if (isCaptain && !member->WarshipStdID) return PROTO_ERROR::eError_Team_NotSelectShip;
    if (!isCaptain && !(member->WarshipStdID && member->Ready)) return PROTO_ERROR::eError_Team_Somebody_NotReady;
    if (IsAway(room, member->RoleID)) return PROTO_ERROR::eError_Team_Somebody_NotReady;
  }
  return 0;
}
// Ships and ranks are copied now, so a later change in the party doesn't reach these mates.
// Callers ask WhatIsMissing first.
static void Sail(Room& room, const Ref<Party>& party) {
  List<TeamMate> mates;
  for (const auto& member : party->MemberInfo)
    mates.push_back({.role = member->RoleID,
                     .name = member->RoleName,
                     .ship = int(member->WarshipStdID),
                     .rank = int(member->WarshipRank),
                     .isPlayed = IsPlayed(room, member->RoleID)});
  // The callback keeps its own room and a Ref to the party, as it runs after this method has
  // returned. Those whom the computer plays stay ready, since nobody would press the button for
  // them again.
  QueueTeam(room, party->TeamId, mates, party->Battle_Mode, [room, party]() mutable {   // they come back unready
    for (const auto& member : party->MemberInfo)
      if (IsPlayed(room, member->RoleID)) SetReady(room, *party, member->RoleID, false);
  });
}
static void Start(Room& room) {
  const auto party = OfCaptain(room);
  if (!party) return;
  if (const std::uint32_t error = WhatIsMissing(room, *party)) return room.Send(SM_ERROR, {.error_code = error});
  Sail(room, party);
}
// One body for ready and not ready. When he cancels, he is himself what is missing, so the last
// line can't start a battle.
template <bool isReady>
static void GetReady(Room& room) {
  const auto party = PartyOf(room, room.role);
  if (!party) return;
  SetReady(room, *party, room.role, isReady);
  // A captain whom nobody plays can't press start, so the last one to get ready does it for him.
  if (!IsPlayed(room, party->Captain_RoleId) && !WhatIsMissing(room, *party)) Sail(room, party);
}
// For played members and others alike. The rank is set to 1 with each change of ship, as in Self.
static void Board(Room& room, const Party& party, const std::string& role, std::uint32_t ship) {
  const auto member = Find(party, role);
  member->WarshipStdID = ship;
  member->WarshipRank = 1;
  Tell(room, party, SM_UPDATE_WARSHIP,
       TSM_UPDATE_WARSHIP{.ship = {TWARSHIP_INFO{.RoleID = role, .WarshipStdID = ship, .WarshipRank = 1}}});
}
static void ChangeShip(Room& room, const TCM_CHANGE_WARSHIP& ask) {
  if (const auto party = PartyOf(room, room.role)) Board(room, *party, room.role, ask.WarshipStdID);
}
// Both limits are allowed: with 5 and 7, ships of level 4 and 8 are barred, 5 and 7 aren't. Who
// has no ship yet, or one without a row, isn't named.
static List<Text> WhoseShipIsBarred(const Party& party, const StdTeamMode& mode) {   // names
  List<Text> names;
  for (const auto& member : party.MemberInfo)
    if (const auto ship = FindMetaData<StdWarship>(int(member->WarshipStdID));
        ship && (ship->level < mode.min_ship_level || ship->level > mode.max_ship_level))
      names.push_back(member->RoleName);
  return names;
}
static void ChangeMode(Room& room, const TCM_CHANGE_MODE& ask) {
  // Asked first, so that one who isn't captain hears the error even if the mode is unknown; an
  // unknown mode alone is ignored.
  const auto party = OfCaptain(room);
  const auto row = FindMetaData<StdTeamMode>(int(ask.Team_Mode));
  if (!party || !row) return;
  // Refused before anything is changed: one barred ship keeps the old mode for all, and the
  // captain reads whose it is.
  if (const auto names = WhoseShipIsBarred(*party, *row); !names.empty())
    return room.Send(SM_RESULT, {.type = EResult_change_mode_faild, .param = names});
  party->Battle_Mode = ask.Battle_Mode;
  party->Team_Mode = ask.Team_Mode;
  party->Max_Team_Count = std::uint32_t(row->team_number);
  Tell(room, *party, SM_UPDATA_MODE,
       TSM_UPDATE_MODE{
           .Battle_Mode = ask.Battle_Mode, .Team_Mode = ask.Team_Mode, .Team_Max_Count = party->Max_Team_Count});
  // Members whom nobody plays keep Ready, for they would not set it again by themselves.
  for (const auto& member : party->MemberInfo)   // they were ready for another one
    if (member->Ready && IsPlayed(room, member->RoleID)) SetReady(room, *party, member->RoleID, false);
}

// Whom nobody plays

static std::uint32_t ShipFor(const Party& party) {   // one that the mode takes
  // The first ship of type 2 within the mode's levels, or of any level if the mode has no row. 0
  // if none fits: WhatIsMissing then lets nobody sail.
  const auto mode = FindMetaData<StdTeamMode>(int(party.Team_Mode));
  const auto ship = FirstRow<StdWarship>([&](const StdWarship& row) {
    return row.type == 2 && (!mode || (row.level >= mode->min_ship_level && row.level <= mode->max_ship_level));
  });
  return ship ? std::uint32_t(ship->id) : 0;
}
// He joins after one moment and is aboard and ready after the next, so 2 and 4 seconds after the
// call. All is taken and captured by value, because both steps run when the caller's variables are
// gone.
static void Come(Room room, const Ref<Party>& party, const std::string& role, const Text& name) {
  room.after(kMoment, [=]() mutable {
    // Asked now and not at the call: meanwhile the party may have filled up, or he may have joined
    // one, perhaps through a second invitation.
    if (IsFull(*party) || PartyOf(room, role)) return;
    Enlist(room, party, Other(room, role, name));
    room.after(kMoment, [=]() mutable {
      // He may have been kicked during the second moment, and Board and SetReady need him as a
      // member.
      if (!Find(*party, role)) return;
      Board(room, *party, role, ShipFor(*party));
      SetReady(room, *party, role, true);
    });
  });
}
static void Offer(Room& room, const Party& party, const std::string& role) {
  // Noted, so that Decline accepts his answer and Withdraw can take the invitation back. Inviting
  // him twice leaves one entry, but he gets the message again.
  room.State<Parties>().invited[party.TeamId].insert(role);
  room.To(role).Send(SM_TEAM_INVITE, {.Inviter_RoleID = room.role,
                                      .Inviter_RoleName = NameOf(room),
                                      .TeamID = party.TeamId,
                                      .TeamMode = party.Team_Mode,
                                      .BattleMode = party.Battle_Mode,
                                      .ValidTime = 60,
                                      .Inviter_RoleLevel = 5,
                                      .Inviter_MilitaryRank = 21});
}
// Any member may invite, not just the captain. Seats aren't counted here: Accept and Come do so
// when somebody really joins, so more may be invited than there is room for.
static void Invite(Room& room, const TCM_INVITE_MEMBER& ask) {
  const auto party = PartyOf(room, room.role);
  if (!party) return;
  for (const auto& role : ask.RoleID) {
    const auto he = FindBy(room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends, &PROTO_FRIEND::TFriendData::role_id, role);
    // A name is known only for friends; others go by their role.
    if (!IsPlayed(room, role))
      Come(room, party, role, he ? he->name : role);
    else
      Offer(room, *party, role);
  }
}
static void Decline(Room& room, const std::string& inviter, std::uint32_t why) {   // he hears it
  const auto party = PartyOf(room, inviter);
  // Only an open invitation can be declined, and only once: the erasing is the test, and it fails
  // for one that was answered or withdrawn.
  if (!party || !room.State<Parties>().invited[party->TeamId].erase(room.role)) return;
  // A reason from the range of refusals by settings is passed on as it is. Any other code becomes
  // the plain refusal, so that the client can't make the inviter read an arbitrary error.
  const bool isBySettings = why >= PROTO_ERROR::eError_Team_Refuse_Friend && why <= PROTO_ERROR::eError_Team_Refuse_All;
  room.To(inviter).Send(SM_ERROR, {.error_code = isBySettings ? why : PROTO_ERROR::eError_Team_Target_Refuse});
}
static void Refuse(Room& room, const TCM_REFUSE_INVITE& ask) { Decline(room, ask.Inviter_RoleID, 0); }
static void Ignore(Room& room, const TCM_IGNORE_INVITE& ask) { Decline(room, ask.Inviter_RoleID, ask.error_code); }
static void Accept(Room& room, const TCM_ACCEPT_INVITE& ask) {
  if (PartyOf(room, room.role)) return;
  auto party = PartyOf(room, ask.Inviter_RoleID);
  if (!party) {   // a scenario's invitation: he has waited for this one
    const auto he = FindBy(room.Kept(PROTO_FRIEND::SM_FRIEND_LIST).friends, &PROTO_FRIEND::TFriendData::role_id,
                           ask.Inviter_RoleID);
    // The inviter becomes the captain of a new party, in mode 1 and battle 1, and gets a ship at
    // once. A captain whom nobody plays will not choose one later, and without it WhatIsMissing
    // would stop GetReady from sailing.
    party = Found(room, 1, 1, Other(room, ask.Inviter_RoleID, he ? he->name : ask.Inviter_RoleID));
    party->MemberInfo[0]->WarshipStdID = ShipFor(*party);
  }
  if (IsFull(*party)) return room.Send(SM_ERROR, {.error_code = PROTO_ERROR::eError_Team_Full});
  // Before he joins: if he takes the last seat, Enlist withdraws what is still open, and his own
  // invitation must not be among it.
  room.State<Parties>().invited[party->TeamId].erase(room.role);
  Enlist(room, party, Self(room, ask.carryWarshipStdID));
}
// All captains read it, and one whom nobody plays comes.
static void Call(Room& room, const TCM_CHAT_INVITE& ask) {
  const auto party = OfCaptain(room);
  if (!party) return;
  const auto he = ProfileOf(room);
  // A FleetJob below 0 is sent as 0, since the field is unsigned and -1 would become 4294967295.
  room.SendAll(room.roles(), SM_CHAT_INVITE,
               {.RoleID = room.role,
                .RoleName = he.Name,
                .VipLv = he.VipLevel,
                .LadderScore = std::uint32_t(he.LadderScore),
                .RoleTitleStdID = he.RoleTitleStdID,
                .FleetName = he.FleetName,
                .FleetLevel = room.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).level,
                .FleetJob = std::uint32_t(std::max(he.FleetJob, 0)),
                .TeamID = party->TeamId,
                .BattleMode = party->Battle_Mode,
                .TeamMode = party->Team_Mode,
                .MemberNumber = std::uint32_t(party->MemberInfo.size()),
                .ShipLimit = ask.ShipLimit,
                .Ladder_type = 1});
  const auto stranger = Stranger(41);
  // By the same way as one who is invited, so he too stays out if the party is full by then or he
  // is in another.
  Come(room, party, stranger.role_id, stranger.name);
}
// The party is found by the id in the call, and no invitation is needed. The errors go in order:
// he is in a party already, this one is gone, it is full.
static void Follow(Room& room, const TCM_CHAT_ACCEPT& ask) {   // a call that he has read
  const auto refuse = [&](std::uint32_t error) { room.Send(SM_ERROR, {.error_code = error}); };
  const auto party = FindBy(room.State<Parties>().all, &Party::TeamId, ask.TeamID);
  if (PartyOf(room, room.role)) return refuse(PROTO_ERROR::eError_Team_In_Team);
  if (!party) return refuse(PROTO_ERROR::eError_Team_NotExistTeam);
  if (IsFull(*party)) return room.Send(SM_CHAT_TEAM_FULL, {.TeamID = ask.TeamID});
  Enlist(room, party, Self(room, ask.CarryWarshipStdID));
}
static void Talk(Room& room, const TCM_CHAT& ask) {
  // The speaker gets his own words back too, as Tell reaches each played member.
  if (const auto party = PartyOf(room, room.role))
    Tell(
        room, *party, SM_CHAT,
        TSM_CHAT{.RoleId = room.role, .Name = NameOf(room), .Chat_Text = ask.Chat_Text, .VivudezInfo = TVivudezInfo{}});
}
static void Speak(Room& room, const TCM_VOICE& ask) {
  if (const auto party = PartyOf(room, room.role))
    Tell(room, *party, SM_VOICE,
         TSM_VOICE{.RoleId = room.role, .RoleName = NameOf(room), .DataStream = ask.DataStream});
}
static void TellOwn(Room& room) {   // after a new login
  // His client has to get the party anew, while the others hear nothing: he never left it.
  if (const auto party = PartyOf(room, room.role)) room.Send(SM_TEAM_INFO, *party);
}

// The id of a party is also the name of its voice channel. Only a member gets true, and no longer
// once he has left or the party has ended.
const VoiceChannels kPartyVoices{[](Room& captain, const std::string& channel) {
  const auto party = PartyOf(captain, captain.role);
  return party && party->TeamId == channel;
}};
const Answers kParties{{CM_CREATE_TEAM, Create},
                       {CM_INVITE_MEMBER, Invite},
                       {CM_ACCEPT_INVITE, Accept},
                       {CM_REFUSE_INVITE, Refuse},
                       {CM_IGNORE_INVITE, Ignore},
                       {CM_QUIT_TEAM, Quit},
                       {CM_KICK, Kick},
                       {CM_DISBAND_TEAM, Disband},
                       {CM_CHANGE_MODE, ChangeMode},
                       {CM_CHANGE_WARSHIP, ChangeShip},
                       {CM_READY, GetReady<true>},
                       {CM_CANCEL_READY, GetReady<false>},
                       {CM_MATCH_ENTER, Start},
                       {CM_CHAT, Talk},
                       {CM_VOICE, Speak},
                       {CM_CHAT_INVITE, Call},
                       {CM_CHAT_ACCEPT, Follow}};
const Events kReturns{{EachLogin, TellOwn}};
}
