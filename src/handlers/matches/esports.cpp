// What is told about somebody who isn't in the player's room changes nothing there.
#include "handlers/matches/esports.h"

#include "core/doors/chat.h"
#include "core/doors/match.h"
#include "core/doors/toasts.h"
#include "data/global/esports/ban_pick.h"
#include "data/global/esports/rooms.h"
#include "data/global/player/player.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
using namespace PROTO_SOCIAL_ESPORTS;

// Keeps the player's picture of e-sports rooms in step with the server. The table at the end leads
// each incoming message to its handler, which typically changes the rooms or the turns first and
// raises a notification after, so that listeners read the new state. The requests only send and
// leave that state alone until the server answers. Coming into a room takes both the entry and the
// room's description, and isEntering remembers that the first has come without the second. Leave
// undoes all of this in one place.
inline namespace NetDataReceiver_Depot {
static EsportsRooms& Rooms() { return Datas<EsportsRooms>(); }
static EsportsBanPick& Turns() { return Datas<EsportsBanPick>(); }
// The message's text is converted before the comparison, because the player's own number is kept
// in the converted form.
static bool IsSelf(const Text& role) { return ToText(role) == Datas<Player>().RoleId(); }
static void Changed() { OnDelegateReciveEsportRoomUpdate(); }

// Rooms that can be joined

static void OnReciveEsportRoomList(const TSCM_ESPORTS_BASE_LIST& msg) {
  Rooms().UpdateEsportsRoomList(msg);
  OnDelegateReciveEsportRoomListInfo();
}
// The whole list replaces the old one. EsportStartId becomes the number of the last room in the
// order sent, not the highest: for rooms 5, 12, 9 it is 9. An empty list gives 0, since back() may
// not be called on it.
static void OnReciveEsportRoomListAll(const TSCM_ESPORTS_BASE_LIST_ALL& msg) {
  const auto& all = msg.ESPorts_Base_list;
  Rooms().EsportRoomList = all;
  Rooms().EsportStartId = all.empty() ? 0 : all.back()->ESportsID;
  OnDelegateReciveEsportRoomListInfo();
}
// The one room that was looked for is kept apart from the list, yet raises the same notification,
// so listeners to the list must look at found as well.
static void OnReciveEsportInfoBase(const TSCM_ESPORTS_INFO_BASE& msg) {
  Rooms().found = msg.ESPorts_Base_info;
  OnDelegateReciveEsportRoomListInfo();
}
// Raises no notification: whoever needs the open state sees the new one only when reading it next.
static void OnReciveEsportOpenState(const TSCM_ESPORTS_SWITCH& msg) { Rooms().EsportsRoomOpenState = msg; }

// What the list shows of a room, too

static void ChangedAnywhere() {
  // The room in the message may be one in the list, the player's own or both, so both kinds of
  // listeners are told without a check which it was.
  OnDelegateReciveEsportRoomListInfo();
  Changed();
}
static void OnReciveEsportRoomUpdateStatus(const TSCM_ESPORTS_UPDATE_STATUS& msg) {
  Rooms().UpdateEsportsRoomStatus(msg);
  ChangedAnywhere();
}
static void OnReciveEsportRoomUpdateMap(const TSCM_ESPORTS_UPDATE_MAP& msg) {
  Rooms().UpdateEsportsRoomMap(msg);
  ChangedAnywhere();
}
static void OnReciveEsportRoomUpdateMemberCount(const TSCM_ESPORTS_UPDATE_MEMBER_COUNT& msg) {
  Rooms().UpdateEsportsRoomMemberCount(msg);
  ChangedAnywhere();
}
static void OnReciveEsportMasterSwap(const TSCM_ESPORTS_UPDATE_MASTER& msg) {
  Rooms().SwapEsportsRoomMaster(msg.ESportsID, msg.Old_Master_RoleID, msg.New_Master_RoleID);
  ChangedAnywhere();
}

// In and out

static void TakeRoom(const Ref<stESports>& room) {
  // A message without a room or its base data leaves the present room as it was and tells nobody.
  // ES_Base is read just below, and the handler for deleted rooms reads it without a check of its
  // own, so a room must not be set without it.
  if (!room || !room->ES_Base) return;
  // The old room has to be cleared before the new one is set; the other way round would wipe out
  // the room just taken.
  if (Rooms().EsprotRoomInfo()) Rooms().ClearEsportsRoomInfo();
  Rooms().SetEsprotRoomInfo(room);
  Rooms().AddDefaultBanShips(room->ES_Base->SysBanWarshipList);
  Rooms().CheckEsportsRoomInfo = true;
  Changed();
}
// He has come in, and sees the room as soon as it is described: servers tell both in either order.
static void Enter() {
  // If the entry comes first there is no room yet, so isEntering turns true and nothing is told;
  // the description then sets the room and calls this again, which turns it false and raises the
  // notification. If the description comes first, the room is there already and the entry raises
  // the notification at once. Should the description turn out empty, isEntering stays true and the
  // wait goes on.
  Rooms().isEntering = !Rooms().EsprotRoomInfo();
  if (!Rooms().isEntering) OnDelegateReciveEsportInfo();
}
// Finishes an entry only if one is pending. A description that comes while the player is already
// inside just refreshes the room and doesn't announce his coming in a second time.
static void OnReciveEsportInfo(const TSCM_ESPORTS_INFO& msg) {
  TakeRoom(msg.ESPorts_info);
  if (Rooms().isEntering) Enter();
}
// This description counts as an entry in itself, so Enter is called whether or not one was
// pending. TakeRoom has to run first, or Enter wouldn't find the room.
static void OnReciveEsportInfoSelf(const TSCM_ESPORTS_INFO_SELF& msg) {
  TakeRoom(msg.ESPorts_info);
  Enter();
}
// The message brings no room, so after creating one the player usually waits here for its
// description, as after any other entry.
static void OnReciveEsportCreated() { Enter(); }
// Used when the player quits, his room is deleted or the server closes. Resetting isEntering
// matters: otherwise a description that comes later would be taken for the end of an entry he has
// given up. The turns are kept apart from the room and so are emptied separately.
static void Leave() {
  Rooms().ClearEsportsRoomInfo();
  Rooms().isEntering = false;
  Turns().EsportTurnInfo.clear();
  SocialChatSubSystem::LeaveTeamRooms();
  LeaveMatchRoom();
}
static void OnReciveEsportRoomDelete(const TSCM_ESPORTS_DELETE& msg) {
  // The own room is fetched before the removal, so that the comparison below doesn't depend on
  // what the removal leaves behind. With own room 7, deleting 9 only refreshes the list, while
  // deleting 7 also leads to Leave.
  const auto own = Rooms().EsprotRoomInfo();
  Rooms().EsportsRemoveRoom(msg.ESportsID);
  OnDelegateReciveEsportRoomListInfo();
  if (own && own->ES_Base->ESportsID == msg.ESportsID) Leave();
}
static void OnReciveEsportServerClose() { Leave(); }
// The member is added and told of first, whoever it is. Only when it is the player himself does
// the message also count as his entry.
static void OnReciveEsportMemberEneter(const TSCM_ESPORTS_ENTER& msg) {
  Rooms().AddEsportRoomMember(msg.Member);
  Changed();
  if (IsSelf(msg.Member->Role->RoleID)) Enter();
}
static void OnReciveEsportMemberQuit(const TSCM_ESPORTS_QUIT& msg) {
  // The player's own quitting drops the whole room, so there is no member left to remove and the
  // handler returns early.
  if (IsSelf(msg.Member_RoleID)) return Leave();
  Rooms().RemoveEsportRoomMember(msg.Member_RoleID);
  Changed();
}

// Its members

static void OnReciveEsportMemberInfo(const TSCM_ESPORTS_MEMBER_INFO& msg) {
  Rooms().AddEsportRoomMember(msg.ESMember_info);
  Changed();
}
// Data about the player himself is stored like that of any other member and doesn't count as an
// entry, so Enter isn't called.
static void OnReciveEsportMemberSelf(const TSCM_ESPORTS_MEMBER_INFO_SELF& msg) {
  Rooms().AddEsportRoomMember(msg.ESMember_info);
  Changed();
}
static void OnReciveEsportPosChange(const TSCM_ESPORTS_CAMP_POS_GOTO& msg) {
  Rooms().EsportsRoomSwitchPos(msg);
  Changed();
}
static void OnReciveEsportMemberReady(const TSCM_ESPORTS_MEMBER_READY& msg) {
  Rooms().EsportsRoomMemeberReady(msg.Member_RoleID, msg.Is_Ready);
  Changed();
}
static void OnReciveEsportsUpdateIdentify(const TSCM_ESPORTS_UPDATE_IDENTITY& msg) {
  Rooms().UpdateEsportsRoomMemberIdentify(msg.Member_RoleID, msg.Identity);
  Changed();
}
// Serves both messages below. What is stored comes from IsOnline in the role, not from which of
// the two messages arrived.
static void TellOnline(const Ref<PROTO_SOCIAL_ESPORTS::stRole>& role) {
  Rooms().UpdateEsportsRoomMemberOnline(role->RoleID, role->IsOnline);
  Changed();
}
static void OnReciveEsportsMemberOnline(const TSCM_ESPORTS_MEMBER_REONLINE& msg) { TellOnline(msg.Role_info); }
static void OnReciveEsportsMemberOffline(const TSCM_ESPORTS_MEMBER_OFFLINE& msg) { TellOnline(msg.Role_info); }

// This and the next three handlers each change one piece of a member's equipment, found by his
// role number, so the room needn't be described anew.
static void OnReciveEsportsEquipSpecialDevice(const TSCM_ESPORTS_EQUIP_SDEVICE& msg) {
  Rooms().UpdateEsportsRoomMemberSpecialDevice(msg.Member_RoleID, msg.ESDeviceStdid);
  Changed();
}
static void OnReciveEsportsEquipSkill(const TSCM_ESPORTS_EQUIP_SKILL& msg) {
  Rooms().UpdateEsportsRoomMemberSkill(msg.Member_RoleID, msg.ESkillGroupStdid);
  Changed();
}
static void OnReciveEsportsEquipComander(const TSCM_ESPORTS_EQUIP_COMMANDER& msg) {
  Rooms().UpdateEsportsRoomMemberCommander(msg.Member_RoleID, msg.ESCommanderStdid);
  Changed();
}
static void OnReciveEsportsEquipPokemon(const TSCM_ESPORTS_EQUIP_POKEMON& msg) {
  Rooms().UpdateEsportsRoomMemberPokemon(msg.Member_RoleID, msg.ESPokemonStdid);
  Changed();
}

// The map, bans and picks

static void OnReciveEsportRoomMapRandom(const TSCM_ESPORTS_RANDOM_MAP& msg) {
  // Nothing is stored here: the drawn map goes only to the listeners, and the room's map changes
  // through OnReciveEsportRoomUpdateMap.
  OnDelegateReciveEsportRoomMapRandom(msg.MapID);
}
// Takes the same path as the ban list that TakeRoom finds in a room's description.
static void OnReciveEsportsBanList(const TSCM_ESPORTS_BP_BAN_LIST& msg) {
  Rooms().AddDefaultBanShips(msg.Ban_WarshipStdid);
  Changed();
}
// Turns, bans and picks go to a store of their own but raise the room's notification, so a screen
// that shows the room redraws them too.
static void OnReciveEsportBPTurn(const TSCM_ESPORTS_BP_TURN& msg) {
  Turns().AddEsportBPInfo(msg);
  Changed();
}
static void OnReciveEsportBPBan(const TSCM_ESPORTS_BP_BAN& msg) {
  Turns().AddEsportBanInfo(msg);
  Changed();
}
static void OnReciveEsportBPPick(const TSCM_ESPORTS_BP_PICK& msg) {
  Turns().AddEsportPickInfo(msg);
  Changed();
}
static void OnReciveEsportsSwapShipAsk(const TSCM_ESPORTS_SWAP_WARSHIP_ASK& msg) {
  Turns().AddEsportsSwapShip(msg);
  Changed();
}
// The whole answer is handed on, yes or no; this handler doesn't look at the outcome itself.
static void OnReciveEsportsSwapShipAnswer(const TSCM_ESPORTS_SWAP_WARSHIP_ANSWER& msg) {
  Turns().RemoveEsportsSwapShip(msg);
  Changed();
}

// Whoever looks on is led to the battle.
static void OnReciveEsportsWatchEnter(const TSCM_ESPORTS_BATTLE_WATCH_ENTER& msg) {
  using namespace PROTO_ROOM_WATCH;
  // The battle's number and the arena's address come from the message and are passed on unchanged
  // in a request to watch. The using line above holds only inside this function.
  Send(CM_ASK_WATCH_BATTLE,
       {.battleid = msg.BattleID, .tar_type = EWatchType_GlobalRoom, .ip = msg.ArenaIP, .port = msg.ArenaPort});
}
static void OnReciveEsportError(const TSCM_ESPORTS_ERROR& msg) { ForceErrorMsg(msg.Error); }

// Requests

void SendToServerIntoEsportListenOn() { Send(CSM_ESPORTS_LIST_LISTEN_ON); }
void SendToServerIntoEsportListenOff() { Send(CSM_ESPORTS_LIST_LISTEN_OFF); }
// start is a room's number, the same kind of value as EsportStartId, and not a place in the list.
void SendServerEsportRoomList(std::uint32_t start, std::uint32_t num) {
  Send(CSM_ESPORTS_BASE_LIST, {.ESportsID_Start = start, .Count = num});
}
void SendServerEsportSeekRoom(std::uint32_t room) { SendAndWait(CSM_ESPORTS_SELECT, {.ESportsID = room}); }
void SendServerEsprotCreateRoom(std::uint32_t kind, const std::string& password) {
  SendAndWait(CSM_ESPORTS_CREATE, {.ESportsStdid = kind, .Password = password});
}
void SendServerEsprotEnterRoom(std::uint32_t room, const std::string& password) {
  SendAndWait(CSM_ESPORTS_ENTER, {.ESportsID = room, .Password = password});
}
void SendServerEsprotQuickRoom() { SendAndWait(CSM_ESPORTS_ENTER_QUICK); }

void SendServerEsportQuitRoom() { SendAndWait(CSM_ESPORTS_QUIT); }
void SendServerEsportDelete(std::uint32_t room) { SendAndWait(CSM_ESPORTS_DELETE, {.ESportsID = room}); }
void SendServerEsprotKickMember(const std::string& role) { Send(CSM_ESPORTS_KICK, {.Member_RoleID = role}); }
void SendServerEsportSwapMaster(const std::string& role) { Send(CSM_ESPORTS_MASTER_SWAP, {.Member_RoleID = role}); }
// camp is cast without a check, so the caller must pass a value that ESportsCamp has.
void SendServerEsprotRoomPos(int camp, std::uint32_t pos) {
  Send(CSM_ESPORTS_CAMP_POS_GOTO, {.CampID = ESportsCamp(camp), .CampPos = pos});
}
void SendServerEsportReady(bool isReady) { Send(CSM_ESPORTS_READY, {.Is_Ready = isReady}); }
void SendServerEsportsStart() { Send(CSM_ESPORTS_BATTLE_START); }
void SendServerEsportsForceStop() { Send(CSM_ESPORTS_BATTLE_STOP_FORCE); }

void SendServerEsportSelectMap(std::uint32_t map) { Send(CSM_ESPORTS_CHANGE_MAP, {.ESMapStdid = map}); }
void SendServerEsportRandomMapId() { Send(CSM_ESPORTS_RANDOM_MAP); }
// Carries the same field as SendServerEsportSelectMap; only the message number tells confirming a
// map from choosing one.
void SendServerEsportSelectMapOk(std::uint32_t map) { Send(CSM_ESPORTS_BATTLE_MAP_OK, {.ESMapStdid = map}); }

void SendServerEsportBanShip(std::uint32_t turn, std::uint32_t ship) {
  Send(CSM_ESPORTS_BP_BAN, {.BP_Turn = turn, .Ban_WarshipStdid = ship});
}
// The fields stand in another order than the parameters, because designated initializers must
// follow the order in which the message declares them. camp goes out as an unsigned number here,
// so it must not be negative: -1 would become 4294967295.
void SendServerEsprotSelectShip(std::uint32_t turn, int camp, std::uint32_t pos, std::uint32_t ship) {
  Send(CSM_ESPORTS_BP_PICK,
       {.BP_Turn = turn, .Pick_WarshipStdid = ship, .To_CampID = std::uint32_t(camp), .To_CampPos = pos});
}
void SendServerEsprotSelectSpecialDevice(std::uint32_t ship, std::uint32_t device) {
  Send(CSM_ESPORTS_EQUIP_SDEVICE, {.ESWarshipStdid = ship, .ESDeviceStdid = device});
}
void SendServerEsprotSelectSkill(std::uint32_t ship, std::uint32_t skillGroup) {
  Send(CSM_ESPORTS_EQUIP_SKILL, {.ESWarshipStdid = ship, .ESkillGroupStdid = skillGroup});
}
void SendServerEsprotSelectCommonder(std::uint32_t commander) {
  Send(CSM_ESPORTS_EQUIP_COMMANDER, {.ESCommanderStdid = commander});
}
void SendServerEsprotSelectPokemon(std::uint32_t pet) { Send(CSM_ESPORTS_EQUIP_POKEMON, {.ESPokemonStdid = pet}); }
void SendServerEsprotSwapWarship(const std::string& from, const std::string& to) {
  Send(CSM_ESPORTS_SWAP_WARSHIP_ASK, {.From_Member_Roleid = from, .To_Member_Roleid = to});
}
// A refusal is sent as well, with isOk false, and names both members just as the question does.
void SendServerEsprotSwapWarshipAnswer(const std::string& from, const std::string& to, bool isOk) {
  Send(CSM_ESPORTS_SWAP_WARSHIP_ANSWER, {.From_Member_Roleid = from, .To_Member_Roleid = to, .Is_OK = isOk});
}

// HideWaiting marks the messages that end the waiting begun by SendAndWait. The error is among
// them, so a refused request doesn't leave the player waiting. A new request sent with SendAndWait
// needs such an entry for its reply.
const Handlers kEsports{
    {SCM_ESPORTS_BASE_LIST, OnReciveEsportRoomList},
    {SCM_ESPORTS_BASE_LIST_ALL, OnReciveEsportRoomListAll},
    {SCM_ESPORTS_INFO_BASE, OnReciveEsportInfoBase, HideWaiting},
    {SCM_ESPORTS_SWITCH, OnReciveEsportOpenState},
    {SCM_ESPORTS_INFO, OnReciveEsportInfo},
    {SCM_ESPORTS_INFO_SELF, OnReciveEsportInfoSelf, HideWaiting},
    {SCM_ESPORTS_CREATE, OnReciveEsportCreated, HideWaiting},
    {SCM_ESPORTS_DELETE, OnReciveEsportRoomDelete, HideWaiting},
    {SCM_ESPORTS_ENTER, OnReciveEsportMemberEneter, HideWaiting},
    {SCM_ESPORTS_QUIT, OnReciveEsportMemberQuit, HideWaiting},
    {SCM_ESPORTS_SERVER_CLOSE, OnReciveEsportServerClose, HideWaiting},
    {SCM_ESPORTS_UPDATE_STATUS, OnReciveEsportRoomUpdateStatus},
    {SCM_ESPORTS_UPDATE_MAP, OnReciveEsportRoomUpdateMap},
    {SCM_ESPORTS_UPDATE_MEMBER_COUNT, OnReciveEsportRoomUpdateMemberCount},
    {SCM_ESPORTS_UPDATE_MASTER, OnReciveEsportMasterSwap},
    {SCM_ESPORTS_MEMBER_INFO, OnReciveEsportMemberInfo},
    {SCM_ESPORTS_MEMBER_INFO_SELF, OnReciveEsportMemberSelf},
    {SCM_ESPORTS_CAMP_POS_GOTO, OnReciveEsportPosChange},
    {SCM_ESPORTS_MEMBER_READY, OnReciveEsportMemberReady},
    {SCM_ESPORTS_UPDATE_IDENTITY, OnReciveEsportsUpdateIdentify},
    {SCM_ESPORTS_MEMBER_REONLINE, OnReciveEsportsMemberOnline},
    {SCM_ESPORTS_MEMBER_OFFLINE, OnReciveEsportsMemberOffline},
    {SCM_ESPORTS_EQUIP_SDEVICE, OnReciveEsportsEquipSpecialDevice},
    {SCM_ESPORTS_EQUIP_SKILL, OnReciveEsportsEquipSkill},
    {SCM_ESPORTS_EQUIP_COMMANDER, OnReciveEsportsEquipComander},
    {SCM_ESPORTS_EQUIP_POKEMON, OnReciveEsportsEquipPokemon},
    {SCM_ESPORTS_RANDOM_MAP, OnReciveEsportRoomMapRandom},
    {SCM_ESPORTS_BP_BAN_LIST, OnReciveEsportsBanList},
    {SCM_ESPORTS_BP_TURN, OnReciveEsportBPTurn},
    {SCM_ESPORTS_BP_BAN, OnReciveEsportBPBan},
    {SCM_ESPORTS_BP_PICK, OnReciveEsportBPPick},
    {SCM_ESPORTS_SWAP_WARSHIP_ASK, OnReciveEsportsSwapShipAsk},
    {SCM_ESPORTS_SWAP_WARSHIP_ANSWER, OnReciveEsportsSwapShipAnswer},
    {SCM_ESPORTS_BATTLE_WATCH_ENTER, OnReciveEsportsWatchEnter},
    {SCM_ESPORTS_ERROR, OnReciveEsportError, HideWaiting},
};
}
