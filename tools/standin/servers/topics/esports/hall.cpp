// Who goes into an e-sports room, who leads it, and what is told of all of them outside.
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_IM.h"
#include "tools/standin/servers/topics/esports/duels.h"
#include "tools/standin/servers/topics/social/talk.h"

namespace standin::duels {
// In and out

void ShowInside(Room& room, Duel& duel) {
  // The chat is made when a room is first shown to a player and kept from then on, so those who
  // come later share it. Strangers' rooms that nobody visits never get one.
  if (duel.talk.empty()) duel.talk = NewTalk(room);
  room.Send(SCM_ESPORTS_INFO_SELF, {.ESPorts_info = duel.room});
  room.Send(PROTO_SOCIAL_IM::SCM_IM_CHATROOM_SOCIAL_ESPORTS,
            {.im_room_id = duel.talk, .social_ESportsID = Base(duel).ESportsID});
}
// A null password means that none is asked for, as EnterAny has chosen an open room already.
// Otherwise the two must be equal, also where the room has none.
static void Enter(Room& room, const std::shared_ptr<Duel>& duel, const std::string* password) {
  // This keeps a captain in one room at a time, on which DuelOf relies.
  if (DuelOf(room)) return Refuse(room, PROTO_ERROR::eError_ESports_ESMemberAlreadyInESports);
  // Must come before the password, since DuelNumbered gives null for an unknown number.
  if (!duel) return Refuse(room, PROTO_ERROR::eError_ESports_NoExist);
  if (password && Base(*duel).Password.Get() != *password)
    return Refuse(room, PROTO_ERROR::eError_ESports_PasswordError);
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const stESMember self = MemberFrom(room.role, role ? role->Name : Text());
  // Before ShowInside, so that he finds himself among the members. A spare takes no fighter's
  // seat, so there is no need for TellCount.
  Camp(*duel, ESportsCamp_Spare)->Members.push_back(self);
  ShowInside(room, *duel);
  TellRoom(room, *duel, SCM_ESPORTS_ENTER, TSCM_ESPORTS_ENTER{.Member = self});
}
static std::shared_ptr<Duel> DuelNumbered(Room& room, std::uint32_t number) {
  const auto found = DuelsOf(room).all.find(number);
  return found == DuelsOf(room).all.end() ? nullptr : found->second;
}
static void EnterByNumber(Room& room, const TCSM_ESPORTS_ENTER& ask) {
  const std::string password = ask.Password;
  Enter(room, DuelNumbered(room, ask.ESportsID), &password);
}
// Takes the lowest number that is idle, has no password and has fewer fighters than both teams
// hold, say fewer than 10 with 5 places each.
static void EnterAny(Room& room) {
  for (const auto& [number, duel] : DuelsOf(room).all)
    if (Base(*duel).Password.Get().empty() && Base(*duel).ES_Status == ESportsStatus_Idle &&
        int(Base(*duel).ReadyCount_now) < 2 * Places(*duel, ESportsCamp_Red))
      return Enter(room, duel, nullptr);
  Refuse(room, PROTO_ERROR::eError_ESports_NotFind);
}
static void Create(Room& room, const TCSM_ESPORTS_CREATE& ask) {
  const auto kind = FindMetaData<StdESports>(int(ask.ESportsStdid));
  if (DuelOf(room)) return Refuse(room, PROTO_ERROR::eError_ESports_ESMemberAlreadyInESports);
  if (!kind || kind->IsOpen != 1) return Refuse(room, PROTO_ERROR::eError_ESports_NotFindStdid);
  const auto role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // One above the highest number in use; DuelsOf never gives an empty list, so rbegin is valid.
  // After the 60 strangers' rooms the first is 20061, and that number is given again if the room
  // has been closed by then.
  const std::uint32_t number = DuelsOf(room).all.rbegin()->first + 1;
  const auto duel = NewDuel(number, ask.ESportsStdid, MemberFrom(room.role, role ? role->Name : Text()), ask.Password);
  DuelsOf(room).all[number] = duel;
  ShowInside(room, *duel);
  room.Send(SCM_ESPORTS_CREATE, {.ESportsID = number});
}
// The caller must hold a shared_ptr of his own and not pass the one in the list, which is gone
// after the erase.
static void Close(Room& room, const std::shared_ptr<Duel>& duel) {
  const std::uint32_t number = Base(*duel).ESportsID;
  // Stops the delayed steps of this room, which compare the part before they act.
  ++duel->part;
  TellEverywhere(room, *duel, SCM_ESPORTS_DELETE, TSCM_ESPORTS_DELETE{.ESportsID = number});
  DuelsOf(room).all.erase(number);
}
static void MakeMaster(Room& room, Duel& duel, const stESMember& heir) {
  // Put together before Master is overwritten, as it names the old one too.
  const TSCM_ESPORTS_UPDATE_MASTER news{.ESportsID = Base(duel).ESportsID,
                                        .New_Master_RoleID = heir.Role->RoleID,
                                        .Old_Master_RoleID = Base(duel).Master->RoleID};
  Base(duel).Master = heir.Role;
  TellEverywhere(room, duel, SCM_ESPORTS_UPDATE_MASTER, news);
  // The master's flag has passed from one member to another, and both stored identities are out of
  // date.
  TellIdentities(room, duel);
}
void Remove(Room& room, const std::shared_ptr<Duel>& duel, const std::string& role) {
  const auto member = Find(*duel, role);
  if (!member) return;
  // Sent while he is still a member, so that he hears of it himself.
  TellRoom(room, *duel, SCM_ESPORTS_QUIT, TSCM_ESPORTS_QUIT{.Member_RoleID = role});
  std::erase(Camp(*duel, member->CampID)->Members, member);
  // Only a player can inherit the room: the first found among Red, Blue, referees, watchers and
  // spares. If no player is left, the room is closed, and there are no identities or counts to
  // tell any more.
  if (Base(*duel).Master->RoleID.Get() == role) {
    Ref<stESMember> heir = nullptr;
    for (const auto& camp : duel->room->ESCamps)
      for (const auto& one : camp->Members)
        if (!heir && IsPlayed(room, one->Role->RoleID)) heir = one;
    if (!heir) return Close(room, duel);
    MakeMaster(room, *duel, *heir);
  }
  // Needed without a change of master as well: if a team's captain has left, the next lowest seat
  // becomes captain.
  TellIdentities(room, *duel);
  TellCount(room, *duel);
}
static void QuitDuel(Room& room) {
  if (const auto duel = DuelOf(room)) return Remove(room, duel, room.role);
  room.Send(SCM_ESPORTS_QUIT, {.Member_RoleID = room.role});   // he didn't hear that he is out
}
static std::shared_ptr<Duel> OfMaster(Room& room) {   // none: he may not, and has been told
  const auto duel = DuelOf(room);
  // Who is in no room gets the same error as who isn't the master.
  if (duel && Base(*duel).Master->RoleID.Get() == room.role) return duel;
  Refuse(room, PROTO_ERROR::eError_ESports_ESMemberNotMaster);
  return nullptr;
}
static void Delete(Room& room) {
  if (const auto duel = OfMaster(room)) Close(room, duel);
}
static void KickOut(Room& room, const TCSM_ESPORTS_KICK& ask) {
  // Nothing happens if the named captain isn't in the room. A master who names himself leaves it
  // like anybody else, and the room gets an heir or is closed.
  if (const auto duel = OfMaster(room)) Remove(room, duel, ask.Member_RoleID);
}
static void SwapMaster(Room& room, const TCSM_ESPORTS_MASTER_SWAP& ask) {
  const auto duel = OfMaster(room);
  const auto heir = duel ? Find(*duel, ask.Member_RoleID) : nullptr;
  if (!duel) return;
  // The heir must be a player, because a room whose owner nobody plays starts its matches by
  // itself.
  if (!heir || !IsPlayed(room, ask.Member_RoleID))
    return Refuse(room, PROTO_ERROR::eError_ESports_ESMemberNotFindNewMaster);
  MakeMaster(room, *duel, *heir);
}
void Reset(Room& room, const std::shared_ptr<Duel>& duel) {   // for the next match
  // A season's room serves for one match only, so it is closed instead of made ready again.
  if (Base(*duel).ES_Mode == ESportsMode_Season) return Close(room, duel);
  Base(*duel).ES_MapStdid = 0;
  duel->turn = 0;
  duel->reserve.clear();
  for (const auto& camp : duel->room->ESCamps) {
    camp->BanShipList.clear();
    for (const auto& member : camp->Members) {
      // Fighters whom nobody plays are ready again at once, while players have to say so anew.
      // Spares, referees and watchers are never ready.
      member->IsReady = IsFighter(*member) && !IsPlayed(room, member->Role->RoleID);
      member->ESWarshipStdid = member->ESkillGroupStdid = member->ESpecialDeviceStdid = 0;
      member->ESCommanderStdid = member->ESPokemonStdid = 0;
    }
  }
  // Also raises the part, so steps of the broken-off match that still wait do nothing.
  SetStatus(room, duel, ESportsStatus_Idle, 0);
  // Comes last, so that the room sent whole already shows the idle state and the emptied gear.
  TellRoom(room, *duel, SCM_ESPORTS_INFO, TSCM_ESPORTS_INFO{.ESPorts_info = duel->room});
}

// The hall

static void Listen(Room& room) {
  auto& listeners = DuelsOf(room).listeners;
  // A role listed twice would get all news of the hall twice.
  if (!listeners.Contains(room.role)) listeners.push_back(room.role);
}
static void StopListening(Room& room) { std::erase(DuelsOf(room).listeners, room.role); }
static void ListRooms(Room& room, const TCSM_ESPORTS_BASE_LIST& ask) {
  TSCM_ESPORTS_BASE_LIST page{.ESPorts_Size = std::uint32_t(DuelsOf(room).all.size()),
                              .Ctl_ESportsID_Start = ask.ESportsID_Start,
                              .Ctl_Count = ask.Count};
  // The start needn't be an existing number: the page begins with the next one at or above it.
  // From 20010 with a count of 20 it reaches 20029 if no number is missing. ESPorts_Size, however,
  // is the number of all rooms and not of this page.
  for (auto duel = DuelsOf(room).all.lower_bound(ask.ESportsID_Start);
       duel != DuelsOf(room).all.end() && page.ESPorts_Base_list.size() < ask.Count; ++duel)
    page.ESPorts_Base_list.push_back(duel->second->room->ES_Base);
  room.Send(SCM_ESPORTS_BASE_LIST, page);
}
static void FindRoom(Room& room, const TCSM_ESPORTS_SELECT& ask) {
  const auto duel = DuelNumbered(room, ask.ESportsID);
  if (!duel) return Refuse(room, PROTO_ERROR::eError_ESports_NoExist);
  room.Send(SCM_ESPORTS_INFO_BASE, {.ESPorts_Base_info = duel->room->ES_Base});
}
static void TellIfOpen(Room& room) {
  TSCM_ESPORTS_SWITCH answer{.IsOpen_Global = true};
  // Closed kinds are named as well, with Is_Open false; Create refuses those by the same column.
  for (const auto& kind : EveryRow<StdESports>())
    answer.StdESports_info.push_back(stStdESports{.ES_Stdid = std::uint32_t(kind->id), .Is_Open = kind->IsOpen == 1});
  room.Send(SCM_ESPORTS_SWITCH, answer);
}
static void TellOwnDuel(Room& room) {   // after a new login
  const auto duel = DuelOf(room);
  // To be in no room is usual at login, hence no error.
  if (!duel) return;
  ShowInside(room, *duel);
  // The turn isn't part of the room's own data, so who comes back during the bans is sent the last
  // one announced.
  if (Base(*duel).ES_Status == ESportStatus_BP) room.Send(SCM_ESPORTS_BP_TURN, duel->said);
}
const Event kDuelAtLogin{EachLogin, TellOwnDuel};

const Answers kHall{{CSM_ESPORTS_SWITCH, TellIfOpen},
                    {CSM_ESPORTS_LIST_LISTEN_ON, Listen},
                    {CSM_ESPORTS_LIST_LISTEN_OFF, StopListening},
                    {CSM_ESPORTS_BASE_LIST, ListRooms},
                    {CSM_ESPORTS_SELECT, FindRoom},
                    {CSM_ESPORTS_CREATE, Create},
                    {CSM_ESPORTS_ENTER, EnterByNumber},
                    {CSM_ESPORTS_ENTER_QUICK, EnterAny},
                    {CSM_ESPORTS_QUIT, QuitDuel},
                    {CSM_ESPORTS_DELETE, Delete},
                    {CSM_ESPORTS_KICK, KickOut},
                    {CSM_ESPORTS_MASTER_SWAP, SwapMaster}};
}
