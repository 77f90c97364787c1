// Merges what the server tells, then lets the screens draw themselves anew. Messages about other rooms only change the
// hall.
#include "handlers/matches/rooms.h"

#include "core/doors/chat.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/stages/where.h"
#include "core/text/text_filter.h"
#include "data/global/matches/guild_pve.h"
#include "data/global/matches/room_hall.h"
#include "data/global/matches/room_kinds.h"
#include "data/global/matches/rooms.h"
#include "data/global/player/player.h"
#include "data/global/social/chat.h"
#include "data/global/social/friends.h"
#include "data/global/social/social_team.h"
#include "engine/lang/localise.h"
#include "handlers/matches/invitations.h"
#include "handlers/send_and_wait.h"
#include "handlers/social/chat.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"
#include "tables/StdGlobalRoom.h"
using namespace PROTO_CLIENT_GLOBAL_ROOM;

// Keeps two views of battle rooms: the player's own room in BattleRoom, and the list in RoomHall,
// read in pages of this size. A message about the own room passes IsOwnRoom, is merged, and ends
// in RoomChanged, which joins the right side's talk and lets the screens redraw. Messages that the
// hall shows too change the list first, whichever room they name. Requests leave the own room as
// it is until the server's message comes back, and those sent through Ask do nothing without a
// room.
constexpr std::uint32_t kPage = 200;   // rooms

inline namespace NetDataReceiver_Depot {
static BattleRoom& OwnRoom() { return Datas<BattleRoom>(); }
// False when the player has no room, so a handler that has passed this check may use RoomData
// without testing it.
static bool IsOwnRoom(std::uint32_t room) { return OwnRoom().RoomData && OwnRoom().RoomData->RoomId == room; }
static bool IsOwnRole(const Text& role) { return ToText(role) == Datas<Player>().RoleId(); }

// In and out

// His side has a talk of its own.
static void FollowSide() {
  SocialChatSubSystem::JoinSide(SocialChatChannel_ROOM, {"0", std::to_string(OwnRoom().GetMyRoomTeamType())});
}
// The last step of a handler that has changed the own room. Called before the merge, it would join
// the old side's talk and draw old data.
static void RoomChanged() {
  FollowSide();
  OnDelegateReceiveRoomChange();
}

// After this the three teams are there, if empty. NameOfSide relies on it, as it reads the fleet
// name of TeamA or TeamB without a test for null.
static void Take(const Ref<TRoomInfo>& room) {
  for (auto* team : {&room->TeamA, &room->TeamB, &room->TeamC})
    if (!*team) *team = New<TTeamInfo>();   // servers may leave out one without members
  OwnRoom().RoomData = room;
}
static void Enter(const Ref<TRoomInfo>& room) {
  if (!room) return;
  // Must be worked out before Take, which overwrites the number it compares with. If the player
  // holds room 12 and room 12 comes again, it isn't new: the talk stays and the notice about
  // watching is left out.
  const bool isNew = !OwnRoom().RoomData || OwnRoom().RoomData->RoomId != room->RoomId;
  Take(room);
  // Needs the room that Take has just stored, since the player's side is looked up in it.
  if (isNew && OwnRoom().GetMyRoomTeamType() == TeamC) ShowToast(Localise("ID_Room_FullSoYouWatch"), Positive);
  if (isNew) Datas<LobbyChat>().RoomChatDataList.clear();   // else he is back from its battle
  FollowSide();
  ShowRoomMainUILogic();
  OnDelegateReceiveRoomChange();
}
static void OnReceiveHandleCreateRoom(const TSM_CREATE_ROOM& msg) { Enter(msg.RoomInfo); }
static void OnReceiveHandleRoomIntoRoomInfo(const TSM_INTO_ROOM_INFO& msg) {
  // Outside the lobby the message is dropped, so the room's screen doesn't open there.
  if (IsInLobby()) Enter(msg.RoomInfo);
}
static void OnReceiveHandleSyncRoomInfo(const TSM_SYNC_ROOMINFO& msg) {
  // Renews a room that the player already holds. Unlike Enter, it neither opens the screen nor
  // clears the talk, and without a room it does nothing.
  if (!OwnRoom().RoomData || !msg.RoomInfo) return;
  Take(msg.RoomInfo);
  RoomChanged();
}
// The one way out of a room, whether the player quits, is kicked or the room is disbanded. The
// data are cleared before the notification, so listeners find no room any more.
static void LeaveRoom() {
  Datas<LobbyChat>().RoomChatDataList.clear();
  OwnRoom().ClearRoomData();
  SocialChatSubSystem::LeaveTeamRooms();
  OnDelegateReceiveRoomOver();
  LeaveBattleRoom();
}
static void OnReceiveHandleQuitRoom(const TSM_QUIT_ROOM& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  // The player's own departure ends the room for him; that of another only takes a member from a
  // side.
  if (IsOwnRole(msg.RoleID)) return LeaveRoom();
  OwnRoom().DeleteRoomTeamMember(int(msg.TeamType), msg.RoleID);
  RoomChanged();
}
static void OnReceiveHandleKick(const TSM_KICK_MEM& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  if (IsOwnRole(msg.KickRoleID)) {
    // Tells who did it before the room is cleared. The others in the room get a different text,
    // with both names.
    ShowToast(Localise("ID_Room_MyKickedRoomInfo", ToText(msg.KickerRoleName)));
    return LeaveRoom();
  }
  OwnRoom().DeleteRoomTeamMember(int(msg.TeamType), msg.KickRoleID);
  ShowToast(Localise("ID_Room_KickRoomInfo", ToText(msg.KickRoleName), ToText(msg.KickerRoleName)));
  RoomChanged();
}

// Its members

static void SitDown(std::uint32_t side, const Ref<TMemberInfo>& member) {
  OwnRoom().AddRoomTeamMemeber(int(side), member);
  if (side == TeamC) ShowToast(Localise("ID_Room_JoinWatchTips", ToText(member->RoleName)), Positive);
}
static void OnReceiveHandleEnterRoom(const TSM_ENTER_ROOM& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  // The player's own arrival adds no member here, but the screens are still told.
  if (!IsOwnRole(msg.MemInfo->RoleID)) SitDown(msg.TeamType, msg.MemInfo);
  RoomChanged();
}
static void OnReceiveHandleJoinTeam(const TSM_JOIN_TEAM& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  // The player himself is not left out here, so when he changes sides RoomChanged moves him to the
  // new side's talk.
  SitDown(msg.TeamType, msg.MemInfo);
  RoomChanged();
}
// Leaving a side is not leaving the room: even for the player himself the room stays open and only
// the member is taken out.
static void OnReceiveHandleRoomQuitTeam(const TSM_QUIT_TEAM& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().DeleteRoomTeamMember(int(msg.TeamType), msg.RoleID);
  RoomChanged();
}
// Needs a room, as RoomData is used without a test. The watchers' side has a fixed name, and a
// number that is none of the three sides gives an empty text.
std::string NameOfSide(std::uint32_t side) {
  const auto& room = *OwnRoom().RoomData;
  const auto kind = FindMetaData<StdGlobalRoom>(int(room.stdIndex));
  if (side == TeamC) return Localise("ID_Room_Match_Area");
  if (side != TeamA && side != TeamB) return "";
  const std::string fleet = (side == TeamA ? room.TeamA : room.TeamB)->FleetName;
  // A fleet's name is used unless the kind of room is sparring or the name is empty. A kind that
  // the tables don't have counts as not sparring, so its fleet names are shown. In a sparring room
  // TeamA gets its standard name even if a fleet name is set.
  const bool goesByFleet = !(kind && kind->PlayMode == RoomMode_Sparring) && !fleet.empty();
  return goesByFleet ? fleet : Localise(side == TeamA ? "ID_Room_ShouWangZhe" : "ID_Room_LueDuoZhe");
}
static void OnReceiveHandleRoomChangeTeam(const TSM_CHANGE_TEAM& msg) {   // who moves is told by other messages
  if (!IsOwnRoom(msg.RoomID)) return;
  // Only the second role of the exchange gets this notice, with the name of the side that the
  // message gives for him.
  if (IsOwnRole(msg.SecondRoleID)) ShowToast(Localise("ID_Room_RoomChangeTeam", NameOfSide(msg.TtypeSecondRole)));
  RoomChanged();
}
static void OnReceiveHandleChangeCaptain(const TSM_CHANGE_CAPTAIN& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomChangeCaptain(int(msg.TeamType), msg.NewCaptainRoleID);
  RoomChanged();
}
static void OnReceiveHandleRoomSetCaptain(const TSM_SET_CAPTAIN& msg) {
  if (!IsOwnRoom(msg.RoomId)) return;
  OwnRoom().RoomSetCaption(msg);
  RoomChanged();
}
static void OnReceiveHandleUpdateMemInfo(const TSM_UPDATE_MEM_INFO& msg) {
  if (!OwnRoom().RoomData) return;
  OwnRoom().RoomUpdateMemberInfo(msg.MemInfo);
  RoomChanged();
}
static void OnReceiveHandleChangeWarShip(const TSM_CHANGE_WARSHIP& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomChangeWarShip(msg.RoleID, msg.WarshipStdID, msg.Elite);
  RoomChanged();
}
static void OnReceiveHandleMemRdady(const TSM_MEM_READY& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomMemberReady(msg.RoleID, true);
  RoomChanged();
}
static void OnReceiveHandleMemCancelReady(const TSM_MEM_CANCEL_READY& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomMemberReady(msg.RoleID, false);
  RoomChanged();
}

// Its rules

static void OnReceiveHandleRoomSetBet(const TSM_SET_BET& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomSetBet(msg);
  RoomChanged();
}
static void OnReceiveHandleSetBetCount(const TSM_SET_BET_COUNT& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  // Compared before the new count is stored; afterwards the two would be equal and the notice
  // would not appear. Going from 5 to 10 tells the player, a repeated 10 doesn't.
  if (OwnRoom().RoomData->BetCount != msg.BetCount) ShowToast(Localise("ID_Room_BetCountHasChanged"));
  OwnRoom().RoomSetBetCount(msg.BetCount);
  RoomChanged();
}
static void OnReceiveHandleRoomChangeViewState(const TSM_CHANGE_VIEW_STATE& msg) {
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomSetWatchRoomState(msg.ViewState);
  RoomChanged();
}
static void OnReceiveHandleRoomSetFleetName(const TSM_SET_FLEET_NAME& msg) {
  if (!IsOwnRoom(msg.RoomId)) return;
  OwnRoom().RoomSetFleetName(msg);
  RoomChanged();
}

// What the hall shows of it, too

template <class Change>
static void InHall(std::uint32_t room, Change change) {   // in the hall, if it is listed
  if (const auto listed = Datas<RoomHall>().Find(room)) {
    change(*listed);
    OnReceiveUpdateRoomList();
  }
}
static void OnReceiveHandleRoomChangeRoomOwner(const TSM_CHANGE_ROOM_OWNER& msg) {
  // Comes before the check for the own room, because the hall lists rooms of other players too.
  // The hall and the own room are changed separately, so both steps are needed when the player
  // sits in a listed room.
  InHall(msg.RoomID, [&](auto& room) {
    room.OwerRoleId = msg.NewOwnerRoleId;
    room.OwerName = msg.NewOwnerRoleName;
  });
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomChangeRoomOwner(msg.NewOwnerRoleId, msg.NewOwnerRoleName);
  RoomChanged();
}
static void OnReceiveHandleChangeBattleMode(const TSM_CHANGE_BATTLE_MODE& msg) {
  InHall(msg.RoomID, [&](auto& room) { room.stdIndex = msg.StdIndex; });
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomChangeBattleMode(msg.StdIndex);
  RoomChanged();
}
static void OnReceiveHandleChangeNumPlayer(const TSM_CHANGE_NUM_PLAYER& msg) {
  InHall(msg.RoomID, [&](auto& room) { room.MaxPlayer = msg.NumPlayer; });
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomChangeNumPlayer(msg.NumPlayer);
  RoomChanged();
}
static void OnReceiveHandleRoomSetPassword(const TSM_SET_PASSWORD& msg) {
  // The list learns only whether there is a password, not which: an empty one makes the room open.
  // The own room below gets the password itself.
  InHall(msg.RoomID, [&](auto& room) { room.IsCrypt = !ToText(msg.PassWord).empty(); });
  if (!IsOwnRoom(msg.RoomID)) return;
  OwnRoom().RoomSetPassword(msg.PassWord);
  RoomChanged();
}
// Touches the hall alone; the own room's members come and go by the messages above.
static void OnReceiveHandleChangeRoomPlayer(const TSM_CURRENT_ROOM_PLAYER& msg) {
  InHall(msg.RoomID, [&](auto& room) { room.onTeam = msg.NumPlayer; });
}
static void OnReceiveHandleUpdateFightState(const TSM_UPDATE_FIGHT_STATUS& msg) {
  InHall(msg.RoomId, [&](auto& room) { room.RoomStatus = msg.RoomStatus; });
}
static void OnReceiveHandleDisbandRoom(const TSM_DISBAND_ROOM& msg) {
  if (Datas<RoomHall>().Remove(msg.RoomID)) OnReceiveUpdateRoomList();
  // Uses the same kind and target as the invitation was kept under, so that both give the same
  // key. It runs for other rooms too, since the player may hold an invitation to a room he never
  // entered.
  ForgetInvitations(GlobalRoom_Invite, ToText(msg.RoomID));
  if (IsOwnRoom(msg.RoomID)) LeaveRoom();
}

// The hall

static void AskForRooms(std::uint32_t from) { Send(CM_ASK_ROOM_LIST, {.IndexStart = from, .AskNum = kPage}); }
static void OnReceiveHandleAskRoomList(const TSM_ASK_ROOM_LIST& msg) {
  RoomHall& hall = Datas<RoomHall>();
  const bool isNew = hall.Add(msg.BriefRoomList);
  // A full page may have more behind it, so the next one is asked for at once; 200 rooms lead to
  // another request, 150 end the chain. If Add reports that the page isn't new, the chain ends as
  // well, which keeps a repeated page from asking for ever.
  if (isNew && msg.BriefRoomList.size() >= kPage) AskForRooms(hall.received);
  OnReceiveUpdateRoomList();
}
static void OnReceiveHandleAskBriefRoomInfo(const TSM_ASK_BRIEF_ROOM_INFO& msg) {
  const auto room = msg.BriefRoomInfo;
  if (!room) return;
  Datas<RoomHall>().rooms[room->RoomID] = room;
  // Marks the room that was asked for, besides adding it to the list or renewing it there. An
  // empty answer leaves both as they were.
  Datas<RoomHall>().found = room->RoomID;
  OnReceiveUpdateRoomList();
}
static void OnReceiveHandleAddRoom(const TSM_ADD_ROOM_NODE& msg) {
  if (msg.BriefRoomInfo) Datas<RoomHall>().rooms[msg.BriefRoomInfo->RoomID] = msg.BriefRoomInfo;
  OnReceiveUpdateRoomList();
}
static void OnReceiveHandleAskFightResult(const TSM_ASK_FIGHT_RESULT& msg) { OnReceiveAskFightResult(msg.FightResult); }

// Invitations and talk

static void OnReceiveHandleInviteMember(const TSM_INVITE_MEMBER& msg) {
  // A player who sits in a room or has joined a guild stage gets no invitation at all: it is
  // dropped, not kept for later.
  if (OwnRoom().RoomData || Datas<GuildPve>().GetCurMyJoinPveId()) return;   // he is busy
  KeepInvitation(GlobalRoom_Invite, ToText(msg.RoomID), Ref<TSM_INVITE_MEMBER>(msg));
}
static void OnReceiveHandleRoomRefuseInvice(const TSM_REFUSE_INVITE& msg) {
  ShowToast(Localise("ID_Room_RefuseInvice", ToText(msg.InviterRoleName)));
}
static void OnReceiveHandleRoomChat(const TSM_CHAT& msg) {
  // Stored first, because the notification carries no text and listeners must read it from
  // LobbyChat.
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSM_CHAT>(msg));
  OnReceiveRoomChat();
}
static void OnReceiveHandleError(const PROTO_CLIENT_GLOBAL_ROOM::TSM_ERROR& msg) { ForceErrorMsg(msg.ErrorCode); }

// Requests

void SendToServerIntoHall() { Send(CM_INTO_ROOM_MODE); }
void SendToServerRoomList() {
  // The old list goes before the first page is asked for, so that rooms which are gone don't stay
  // among the new ones.
  Datas<RoomHall>().Clear();
  AskForRooms(1);
  // AskForRooms sends without waiting, since it also fetches later pages in the background. The
  // window is therefore put up here, for the first page.
  ShowWaitingUI();
}
void SendToServerMoreRooms() { AskForRooms(Datas<RoomHall>().received); }
void SendToServerAskBriefRoomInfo(std::uint32_t room) { SendAndWait(CM_ASK_BRIEF_ROOM_INFO, {.RoomID = room}); }
void SendToServerAskFightResult() { Send(CM_ASK_FIGHT_RESULT); }
void SendToServerCreateRoom(std::uint32_t kind, const std::string& password, int size) {
  SendAndWait(
      CM_CREATE_ROOM,
      {.StdIndex = kind, .IsCrypt = !password.empty(), .RoomPassword = password, .NumPlayer = std::uint32_t(size)});
}
void SendToServerEnterRoom(std::uint32_t room, const std::string& password) {
  SendAndWait(CM_ENTER_ROOM, {.RoomID = room, .Passwd = password});
}
void SendToServerRoomFastJoin() { SendAndWait(CM_FAST_JOIN); }

// 0 stands for having no room, and the requests below test for it.
static std::uint32_t RoomId() { return OwnRoom().RoomData ? OwnRoom().RoomData->RoomId : 0; }
static std::uint32_t OwnSide() { return std::uint32_t(OwnRoom().GetMyRoomTeamType()); }
template <class Body>
static void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {   // about the player's room
  // The body is built before this test runs, so callers may put RoomId() into it but must not read
  // RoomData without a check of their own.
  if (RoomId()) SendAndWait(command, body);
}

void SendToServerQuitRoom() {
  // The last player disbands the room instead of quitting it, so that no empty room is left
  // behind.
  OwnRoom().IsRoomLastPlayer() ? Ask(CM_DISBAND_ROOM, {.RoomID = RoomId()}) : Ask(CM_QUIT_ROOM, {.RoomID = RoomId()});
}
void SendToServerJoinTeam(int side) {
  Ask(CM_JOIN_TEAM, {.RoomID = RoomId(), .TeamType = std::uint32_t(side), .CurTeamType = OwnSide()});
}
void SendToServerRoomChangeWarship(std::uint32_t ship) {
  Ask(CM_CHANGE_WARSHIP, {.RoomID = RoomId(), .WarshipStdID = ship});
}
void SendToServerMemReady(bool isReady) {
  isReady ? Ask(CM_MEM_READY, {.RoomID = RoomId(), .TeamType = OwnSide()})
          : Ask(CM_MEM_CANCEL_READY, {.RoomID = RoomId(), .TeamType = OwnSide()});
}
void SendToServerRoomInviteMember(const List<std::string>& roles) {
  // Tested here because stdIndex is read from RoomData while the message is built. Nothing waits
  // for an answer, and the row for SM_INVITE_MEMBER has no HideWaiting.
  if (RoomId())
    Send(CM_INVITE_MEMBER,
         {.RoomID = RoomId(), .StdIndex = OwnRoom().RoomData->stdIndex, .RoleID = {roles.begin(), roles.end()}});
}
void SendToServerRoomSetBet(std::uint32_t item, bool isPaid) {
  // Ask would test this too, but too late: BetCount is read from RoomData before Ask is entered.
  if (!RoomId()) return;
  Ask(CM_SET_BET, {.RoomID = RoomId(),
                   .BetId = item,
                   .BetCount = OwnRoom().RoomData->BetCount,
                   .IsTrue = isPaid,
                   .TeamType = OwnSide()});
}
// False means that nothing was sent, for want of a room or because MaySay refused the text. True
// says only that the filtered text was sent; the talk itself is filled when the server's message
// comes.
bool SendToServerRoomChat(const std::string& text, int chatType) {
  if (!RoomId() || !MaySay(text)) return false;
  Send(CM_CHAT, {.RoomID = RoomId(),
                 .ChatText = TextContentFilter::Instance().Replace(text),
                 .ChatType = std::uint32_t(chatType)});
  return true;
}
void SendToServerRoomVoice(const std::string& clip) {
  // A player without a side, which is 0 here, sends no voice.
  if (RoomId() && OwnSide()) Send(CM_VOICE, {.RoomID = RoomId(), .DataStream = clip, .Type = OwnSide()});
}

void SendToServerRoomKick(const std::string& role) {
  Ask(CM_KICK, {.RoomID = RoomId(), .KickRoleID = role, .TeamType = OwnSide()});
}
// The player is the first role and the other one the second, so `from` goes with his own side and
// `to` with the other's.
void SendToServerRoomChangeTeam(const std::string& role, int from, int to) {
  Ask(CM_CHANGE_TEAM, {.RoomID = RoomId(),
                       .FirstRoleID = Datas<Player>().RoleId(),
                       .TtypeFirstRole = std::uint32_t(from),
                       .SecondRoleID = role,
                       .TtypeSecondRole = std::uint32_t(to)});
}
void SendToServerRoomChangeCaptain(const std::string& role) {
  Ask(CM_CHANGE_CAPTAIN, {.RoomID = RoomId(), .NewCaptainRoleID = role});
}
void SendToServerRoomChangeOwner(const std::string& role) {
  Ask(CM_CHANGE_ROOM_OWNER, {.RoomID = RoomId(), .NewOwnerRoleId = role});
}
void SendToServerRoomReady() {   // no answer ends the wait but the battle itself, or a refusal
  if (RoomId()) Send(CM_ROOM_READY, {.RoomID = RoomId()});
}
void SendToServerChangeBattleMode(std::uint32_t kind) {
  Ask(CM_CHANGE_BATTLE_MODE, {.StdIndex = kind, .RoomID = RoomId()});
}
void SendToServerRoomChangeNumPlayer(int size) {
  Ask(CM_CHANGE_NUM_PLAYER, {.RoomID = RoomId(), .NumPlayer = std::uint32_t(size)});
}
void SendToServerRoomSetPassword(const std::string& password) {
  Ask(CM_SET_PASSWORD, {.RoomID = RoomId(), .PassWord = password});
}
void SendToServerRoomSetBetCount(std::uint32_t item, std::uint32_t count) {
  Ask(CM_SET_BET_COUT, {.RoomID = RoomId(), .BetId = item, .BetCount = count});
}
void SendToServerRoomChangeViewState(bool isOpen) {
  Ask(CM_CHANGE_VIEW_STATE, {.RoomID = RoomId(), .ViewState = isOpen});
}

static void OnReceiveVoice(const TSM_VOICE& msg) { OnReceiveRoomVoice(msg); }
// Still needed in the table: the rows with HideWaiting end a wait even though the message itself
// changes nothing.
static void OnReceiveNothing() {}   // told, but of no use

// HideWaiting must stand by the messages that answer a SendAndWait. The error row has it too, so
// that a refused request doesn't leave the waiting window up. Messages that come unasked, such as
// talk and invitations, go without it, or they could end a wait that belongs to another request.
const Handlers kRooms{
    {SM_CREATE_ROOM, OnReceiveHandleCreateRoom, HideWaiting},
    {SM_INTO_ROOM_INFO, OnReceiveHandleRoomIntoRoomInfo, HideWaiting},
    {SM_SYNC_ROOMINFO, OnReceiveHandleSyncRoomInfo},
    {SM_QUIT_ROOM, OnReceiveHandleQuitRoom, HideWaiting},
    {SM_KICK_MEM, OnReceiveHandleKick, HideWaiting},
    {SM_DISBAND_ROOM, OnReceiveHandleDisbandRoom, HideWaiting},
    {SM_ENTER_ROOM, OnReceiveHandleEnterRoom, HideWaiting},
    {SM_JOIN_TEAM, OnReceiveHandleJoinTeam, HideWaiting},
    {SM_QUIT_TEAM, OnReceiveHandleRoomQuitTeam, HideWaiting},
    {SM_CHANGE_TEAM, OnReceiveHandleRoomChangeTeam, HideWaiting},
    {SM_CHANGE_CAPTAIN, OnReceiveHandleChangeCaptain, HideWaiting},
    {SM_SET_CAPTAIN, OnReceiveHandleRoomSetCaptain},
    {SM_UPDATE_MEM_INFO, OnReceiveHandleUpdateMemInfo},
    {SM_CHANGE_WARSHIP, OnReceiveHandleChangeWarShip, HideWaiting},
    {SM_MEM_READY, OnReceiveHandleMemRdady, HideWaiting},
    {SM_MEM_CANCEL_READY, OnReceiveHandleMemCancelReady, HideWaiting},
    {SM_SET_BET, OnReceiveHandleRoomSetBet, HideWaiting},
    {SM_SET_BET_COUNT, OnReceiveHandleSetBetCount, HideWaiting},
    {SM_CHANGE_VIEW_STATE, OnReceiveHandleRoomChangeViewState, HideWaiting},
    {SM_SET_FLEET_NAME, OnReceiveHandleRoomSetFleetName},
    {SM_CHANGE_ROOM_OWNER, OnReceiveHandleRoomChangeRoomOwner, HideWaiting},
    {SM_CHANGE_BATTLE_MODE, OnReceiveHandleChangeBattleMode, HideWaiting},
    {SM_CHANGE_NUM_PLAYER, OnReceiveHandleChangeNumPlayer, HideWaiting},
    {SM_SET_PASSWORD, OnReceiveHandleRoomSetPassword, HideWaiting},
    {SM_CURRENT_ROOM_PLAYER, OnReceiveHandleChangeRoomPlayer, HideWaiting},
    {SM_UPDATE_FIGHT_STATUS, OnReceiveHandleUpdateFightState},
    {SM_ASK_ROOM_LIST, OnReceiveHandleAskRoomList, HideWaiting},
    {SM_ASK_BRIEF_ROOM_INFO, OnReceiveHandleAskBriefRoomInfo, HideWaiting},
    {SM_ADD_ROOM_NODE, OnReceiveHandleAddRoom},
    {SM_ASK_FIGHT_RESULT, OnReceiveHandleAskFightResult, HideWaiting},
    {SM_INVITE_MEMBER, OnReceiveHandleInviteMember},
    {SM_REFUSE_INVITE, OnReceiveHandleRoomRefuseInvice},
    {SM_CHAT, OnReceiveHandleRoomChat},
    {PROTO_CLIENT_GLOBAL_ROOM::SM_ERROR, OnReceiveHandleError, HideWaiting},
    {SM_ASK_ROOM_INFO, OnReceiveNothing, HideWaiting},
    {SM_CHANGE_ROOM_MODE, OnReceiveNothing, HideWaiting},
    {SM_CHANGE_BATTLE_MAP, OnReceiveNothing},
    {SM_ROOM_READY, OnReceiveNothing},
    {SM_RESULT, OnReceiveNothing},
    {SM_VOICE, OnReceiveVoice},
};
}
