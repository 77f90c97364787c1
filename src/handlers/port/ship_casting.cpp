// Keeps how far the ships are. A launch waits in the store until the lobby can show it.
#include "handlers/port/ship_casting.h"

#include "core/doors/chat.h"
#include "core/doors/screens.h"
#include "core/doors/toasts.h"
#include "core/stages/where.h"
#include "core/text/text_filter.h"
#include "data/global/player/lobby_state.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastshipClientGlobal.h"
using namespace PROTO_SOCIAL_CASTSHIP;

// Keeps the cast ships of the player, and what is known of those of others, in step with the
// server. Nearly every handler writes what came into Datas<CastShips>() and only then calls its
// notification, so a listener that reads the store finds it up to date; a few messages are handed
// on without being kept. The send functions change nothing here: a change shows when the server's
// message comes back through the table at the end. Launches also use the lobby state, which says
// whether one has still to be shown.
inline namespace NetDataReceiver_Depot {
static CastShips& Ships() { return Datas<CastShips>(); }
// Null for a ship that isn't among the player's own, so callers test the result before they write
// to it.
static Ref<TCastship> OwnShip(std::uint32_t id) { return ValueAt(Ships().CastShipSelfShipDic, id); }
// The values are unsigned, so the comparison comes before the subtraction, which would wrap round
// on a loss. From 100 to 130 it tells of 30; from 130 to 130 or to 100 it is silent. Callers must
// call it before they overwrite the old value.
static void TellGain(const char* text, std::uint32_t before, std::uint32_t now) {
  if (now > before) ShowToast(Localise(text, now - before));
}

// The player's own

static void OnReceiveCastShipSelfShipList(const TSCM_CASTSHIP_SELF_SHIP_LIST& msg) {
  // The list is complete, so ships that it doesn't name go.
  auto& ships = Ships().CastShipSelfShipDic;
  ships.Clear();
  // If the list names a ship twice, the first entry stays.
  for (const Ref<TCastship>& ship : msg.Castships)
    if (!ships.Contains(ship->CastshipStdID)) ships.Add(ship->CastshipStdID, ship);
  OnDelegateReceiveCastShipSelfShipList();
}
// UpdateShip merges the ship into the store and says what kind of change it was; listeners get
// that answer, not the ship.
static void OnReceiveCastShipSelfShipInfo(const TSCM_CASTSHIP_SELF_SHIP_INFO& msg) {
  OnDelegateCastShipSelfShipInfo(Ships().UpdateShip(msg.Castship));
}
static void OnReceiveCastShipSelfShipAppend(const TSCM_CASTSHIP_SELF_SHIP_APPEND& msg) {
  const std::uint32_t id = msg.Castship->CastshipStdID;
  // An entry with this id is replaced, so an append that comes twice leaves one ship.
  Ships().CastShipSelfShipDic[id] = msg.Castship;
  OnDelegateReceiveCastShipSelfShipAppend(id);
}
static void OnReceiveCastShipSelfShipClose(const TSCM_CASTSHIP_SELF_SHIP_CLOSE& msg) {
  // Asked before UpdateShip, so that it tells of the store as it was before this message.
  const bool isKnown = bool(OwnShip(msg.Castship->CastshipStdID));
  const CastShips::Change change = Ships().UpdateShip(msg.Castship);
  if (isKnown) ForceToast({.mDesc = Localise("ID_CastShipCancelSuccee")});
  // Set before the notification, so that a listener can already read which ship was closed.
  Ships().CloseSuperShip = msg.Castship;
  OnDelegateCastShipSelfShipInfo(change);
}
static void OnReceiveCastShipSelfShipCasting(const TSCM_CASTSHIP_SELF_SHIP_CASTING& msg) {
  // Only this one value is renewed. For an unknown ship nothing is written, yet the notification
  // still goes out.
  if (const auto ship = OwnShip(msg.CastshipStdID)) ship->Damped_CastValue_Cycle = msg.Damped_CastValue_Cycle;
  OnDelegateReceiveCastShipSelfShipCasting();
}
static void OnReceiveCastShipSelfStageGetLog(const TSCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG& msg) {
  // The whole message is kept by ship, so a later log replaces the earlier one of that ship and
  // leaves those of other ships alone.
  Ships().CastShipSelfStageAwardGetLog[msg.CastshipStdID] = msg;
  OnDelegateReceiveCastShipSelfStageGetLog();
}

// Full information and a newly added system are treated alike: the system is put into the store,
// then handed to the listeners.
static void KeepSystem(const CastSystem& system) {
  Ships().PutSystem(system);
  OnDelegateReceiveCastShipSelfSysInfoUpdate(system);
}
static void OnReceiveCastShipSelfSysInfo(const TSCM_CASTSHIP_SELF_SYS_INFO& msg) { KeepSystem(msg.Castsys); }
static void OnReceiveCastShipSelfSysAppend(const TSCM_CASTSHIP_SELF_SYS_APPEND& msg) { KeepSystem(msg.Castsys); }
static void OnReceiveCastShipSelfCasting(const TSCM_CASTSHIP_SELF_CASTING& msg) {
  // The system is looked for in the player's own ship. If it isn't found, nothing is written and
  // nobody is told.
  const CastSystem system = GetCastShipCastingSysInfo(msg.CastsysStdID, OwnShip(msg.CastshipStdID));
  if (!system) return;
  // Must stay above the writes below: once CastValue_Self is overwritten there is no gain left to
  // see.
  TellGain("ID_CastShip_CastValue_Myself_ADD", system->CastValue_Self, msg.CastValue_Self);
  // These writes go through the Ref into the system that the ship holds, so nothing has to be put
  // back into the store.
  system->CastTime_End = msg.CastTime_End;
  system->Castsys_Status = msg.Castsys_Status;
  system->CastValue_Self = msg.CastValue_Self;
  system->CastingTime_Self = msg.CastingTime_Self;
  OnDelegateReceiveCastShipSelfSysInfoUpdate(system);
}

// Those of others

static void OnReceiveCastShipSelfCarerList(const TSCM_CASTSHIP_SELF_CARER_LIST& msg) {
  // Replaces the whole list. Entries without Role_Info are left out, because the removal below
  // reads the RoleID of each master without a test; whatever else fills this list must keep to
  // that.
  Ships().CastShipMyMasters = Where(msg.Carers, [](auto& master) { return bool(master->Role_Info); });
  OnDelegateReceiveCastShipSelfCarerList();
}
static void OnReceiveCastShipSelfCarerShipInfo() {}   // that it came takes the waiting sign away
static void OnReceiveCastShipSelfCareShipAppend(const TSCM_CASTSHIP_SELF_CARE_SHIP_APPEND& msg) {
  if (msg.Carer && msg.Carer->Role_Info &&   // told twice, he is followed once
      !Ships().bIsCastShipMyMasters(msg.Carer->Role_Info->RoleID, int(msg.Carer->CastshipStdID)))
    Ships().CastShipMyMasters.push_back(msg.Carer);
  // Goes out even if the master was left out or followed already.
  OnDelegateReceiveCareShipFollowUpdate();
}
static void OnReceiveCastShipSelfCareShipRemove(const TSCM_CASTSHIP_SELF_CARE_SHIP_REMOVE& msg) {
  // Both the ship and its owner must match, since one master may be followed for several ships. If
  // ships 7 and 9 of the same master are followed, the removal of 7 leaves 9.
  std::erase_if(Ships().CastShipMyMasters, [&](const Ref<TMaster>& master) {
    return master->CastshipStdID == msg.CastshipStdID && master->Role_Info->RoleID.Get() == msg.Master_RoleID.Get();
  });
  OnDelegateReceiveCareShipFollowUpdate();
}
static void OnReceiveCastShipSelfCareShipSysAppend(const TSCM_CASTSHIP_SELF_CARE_SYS_APPEND& msg) {
  Ships().SetHelp(msg.Master_RoleID, msg.CastshipStdID, msg.Castsys->CastValue_Fans);
  // The new system is put in only if this very ship is the one held in OtherCastShipInfo; for
  // another ship just the help above is noted.
  if (Ships().IsLookedAt(msg.Master_RoleID, msg.CastshipStdID))
    PutBy(Ships().OtherCastShipInfo->Castship->Castsys, msg.Castsys, &TCastsys::CastsysStdID);
  OnDelegateOnReceiveCastShipSelfFansCasting(msg.Castsys->CastsysStdID);
}
static void OnReceiveCastShipSelfFansCasting(const TSCM_CASTSHIP_FANS_CASTING& msg) {
  // Noted whether or not the ship is being looked at, as it doesn't depend on OtherCastShipInfo.
  Ships().SetHelp(msg.Master_RoleID, msg.CastshipStdID, msg.SelfHelpCastValue);
  // Without the test, the figures of one ship could be written into another that has a system with
  // the same CastsysStdID. If the ship isn't looked at the result is null, and the block below is
  // skipped.
  const CastSystem system = Ships().IsLookedAt(msg.Master_RoleID, msg.CastshipStdID)
                                ? GetCastShipCastingSysInfo(msg.CastsysStdID, Ships().OtherCastShipInfo->Castship)
                                : nullptr;
  if (system) {
    // Comes before the new value is stored, as the gain is the difference: from 40 to 55 it tells
    // of 15.
    TellGain("ID_CastShip_CastValue_Fans_ADD", system->CastValue_Fans, msg.CastValue_Fans);
    system->Castsys_Status = msg.Castsys_Status;
    system->CastTime_End = msg.CastTime_End;
    system->CastValue_Fans = msg.CastValue_Fans;
    system->CastingTime_Fans = msg.CastingTime_Fans;
  }
  // Goes out in either case, with only the system's id, so a listener can't tell from it which
  // ship was helped.
  OnDelegateOnReceiveCastShipSelfFansCasting(msg.CastsysStdID);
}
static void OnReceiveCastShipSelfCateSeek(const TSCM_CASTSHIP_SELF_CATE_SEEK& msg) {
  // The chat gets a Ref of its own made from the message, for whoever asks for help.
  Datas<LobbyChat>().UpdateChatMessage(Ref<TSCM_CASTSHIP_SELF_CATE_SEEK>(msg));
  // Only the client of the player who asks posts to the channel. If each one that hears the call
  // did so, the same request would appear many times.
  if (msg.Master_Role_Info->RoleID.Get() == Datas<Player>().RoleId())
    SocialChatSubSystem::SendCoustomMessage(SocialChatChannel_ALL, SocialChatType::BUILDSHIP,
                                            CHAT_SERVICE::ChatCastShipCateSeek{.CastshipStdID = msg.CastshipStdID},
                                            {.isSilent = true});
}
static void OnReceiveCastShipSelfFansList(const TSCM_CASTSHIP_SELF_FANS_LIST& msg) {
  // No notification follows, so a reader has to look into the store by itself.
  Ships().CastShipSelfFansList = msg;
}
static void OnReceiveCastShipMessageRecv(const TSCM_CASTSHIP_MESSAGE_RECV& msg) {
  // Handed on without being added to CastShipMessageList, which changes only when a whole list
  // comes.
  OnDelegateOnReceiveCastShipMessageRecv(msg);
}
static void OnReceiveCastShipMessageList(const TSCM_CASTSHIP_MESSAGE_LIST& msg) {
  Ships().CastShipMessageList = msg;
  OnDelegateReceiveCastShipMessageList();
}
static void OnReceiveCastShipOtherShipInfo(const TSCM_CASTSHIP_OTHER_SHIP_INFO& msg) {
  // From here on this is the ship that the handlers for fans' casting write to. It replaces the
  // one looked at before.
  Ships().OtherCastShipInfo = msg;
  OnDelegateReceiveCastShipOtherShipInfo();
}
static void OnReceiveCastShipRankResult(const TSCM_CASTSHIP_RANK_RESULT& msg) {
  // Ranks aren't kept: whoever listens takes them from the message.
  OnDelegateReceiveCastShipRankResult(msg);
}
static void OnReceiveCastShipRankResultex(const TSCM_CASTSHIP_RANK_RESULT_EX& msg) {
  OnDelegateReceiveCastShipRankResultEx(msg);
}

// Launches

static void OnReceiveCastShipSelfShipDownWaterSel(const TSCM_CASTSHIP_SELF_SHIP_DOWNWATER_SEL& msg) {
  OnDelegateReceiveCastShipSelfShipDownWaterSel(msg.CastshipStdID);
}
static void OnReceiveCastShipSelfShipDownWaterRes(const TSCM_CASTSHIP_SELF_SHIP_DOWNWATER_RES& msg) {
  ShowToast(Localise("ID_CastShip_SailWater_TimeEnsure"));
  // The time comes from the server's answer and not from the seconds that were asked for. The
  // toast and the notification don't depend on whether the ship is known.
  if (const auto ship = OwnShip(msg.CastshipStdID)) ship->DownWaterTime = msg.DownWater_Time;
  OnDelegateReceiveCastShipDownWaterRes();
}
static void OnReceiveCastShipSelfShipDownWater(const TSCM_CASTSHIP_SELF_SHIP_DOWNWATER& msg) {
  Ships().DownWaterInfo = msg.DownWater_Ship;
  // False marks the launch as not yet shown. It is only stored here; no screen is opened and no
  // notification goes out.
  Datas<LobbyState>().EnterWaterShow = false;
}
static void OnReceiveCastShipDownWaterList(const TSCM_CASTSHIP_DOWNWATER_LIST& msg) {
  Ships().CastShipDownWaterList = msg.DownWater_Ships;
  OnDelegateReceiveCastShipDownWaterList();
}
static void OnReceiveCastShipDownWaterPub(const TSCM_CASTSHIP_DOWNWATER_PUB& msg) {
  constexpr int kShownRanks = 3;   // unless the rules say more
  // If the table has no row 1, the limit falls back to kShownRanks.
  const auto rules = FindMetaData<StdCastshipClientGlobal>(1);
  const Ref<TDownWater> launch = msg.DownWater_Ship;
  const bool isOwn = launch->Role_Info->RoleID.Get() == Datas<Player>().RoleId();
  const bool isInLobby = IsInLobby();
  // Widened to a signed 64-bit number, so that the comparison with the limit is one of plain
  // values. With a limit of 3, rank 3 is shown to everybody and rank 4 only to its owner.
  const bool isGreat = std::int64_t(launch->Rank) <= (rules ? rules->DownWaterInPublicRank : kShownRanks);
  if (!isOwn && !isGreat) return;   // nobody is told, and one that waits to be shown stays
  Ships().DownWaterInfo = launch;
  // The owner in the lobby gets a screen of his own, and EnterWaterShow stays as it was.
  if (isOwn && isInLobby) return void(OpenByName("CastShipExhibitionUILogic"));
  // In the lobby the launch counts as shown, as its screen opens next. Elsewhere the flag is false
  // and the launch waits in DownWaterInfo; that goes for the player's own launch too.
  Datas<LobbyState>().EnterWaterShow = isInLobby;
  if (isInLobby) OpenByName("SuperWarshipOpenEnterWaterUILogic");
}
static void OnReceiveCastShipRedPacketGrab(const TSCM_CASTSHIP_VIDEO_REDPACKET_GRAB_RES& msg) {
  Ships().CastShipRedPacketGrab = msg;
  OnDelegateReceiveCastShipRedPacketGrab();
}
static void OnReceiveCastShipRedPacketLog(const TSCM_CASTSHIP_VIDEO_REDPACKET_LOG& msg) {
  OnDelegateReceiveCastShipRedPacketLog(msg);
}
// The table gives this handler HideWaiting, so a refused request takes the spinner away as well.
static void OnReceiveCastShipError(const TSCM_CASTSHIP_ERROR& msg) { ShowErrorMsg(msg.Error); }

// Requests

static List<Ref<TCastitem>> Listed(const List<TCastitem>& items) { return {items.begin(), items.end()}; }

void SendToServerCastShipSelfShipInfo(std::uint32_t ship) {
  Send(CSM_CASTSHIP_SELF_SHIP_INFO, {.CastshipStdID = ship});
}
void SendToServerCastShipSelfShipOpen(std::uint32_t ship) {
  Send(CSM_CASTSHIP_SELF_SHIP_OPEN, {.CastshipStdID = ship});
}
void SendToServerCastShipSelfShipClose(std::uint32_t ship) {
  Send(CSM_CASTSHIP_SELF_SHIP_CLOSE, {.CastshipStdID = ship});
}
// The delay is counted in seconds from the request; the time of the launch itself comes back in
// the answer.
void SendToServerCastShipSelfShipDownWater(std::uint32_t ship, std::uint32_t seconds) {
  Send(CSM_CASTSHIP_SELF_SHIP_DOWNWATER, {.CastshipStdID = ship, .Later_Second = seconds});
}
void SendToServerCastShipSelfShipStageGet(std::uint32_t ship, std::uint32_t index) {
  Send(CSM_CASTSHIP_SELF_SHIP_STAGE_GET, {.CastshipStdID = ship, .Index = index});
}
// Listed makes a Ref of each item, since the message holds Refs; the caller's list isn't changed.
void SendToServerCastShipSelfCasting(std::uint32_t ship, std::uint32_t system, const List<TCastitem>& items) {
  Send(CSM_CASTSHIP_SELF_CASTING, {.CastshipStdID = ship, .CastsysStdID = system, .Castitems = Listed(items)});
}
// Nothing is posted to the chat yet. That happens in OnReceiveCastShipSelfCateSeek, once the
// server's message names this player as the master.
void SendToServerCastShipSelfCateSeek(std::uint32_t ship) {
  Send(CSM_CASTSHIP_SELF_CATE_SEEK, {.CastshipStdID = ship});
}

void SendToServerCastShipSelfCarerList() { Send(CSM_CASTSHIP_SELF_CARER_LIST); }
// The list of followed ships grows only when the server's append arrives, so a refusal needs
// nothing undone.
void SendToServerCastShipSelfCarerShipAppend(const std::string& master, std::uint32_t ship) {
  Send(CSM_CASTSHIP_SELF_CARE_SHIP_APPEND, {.Master_RoleID = master, .CastshipStdID = ship});
}
void SendToServerCastShipSelfCarerShipRemove(const std::string& master, std::uint32_t ship) {
  Send(CSM_CASTSHIP_SELF_CARE_SHIP_REMOVE, {.Master_RoleID = master, .CastshipStdID = ship});
}
void SendToServerCastShipFansCasting(const std::string& master, std::uint32_t ship, std::uint32_t system,
                                     const List<TCastitem>& items) {
  Send(CSM_CASTSHIP_FANS_CASTING,
       {.Master_RoleID = master, .CastshipStdID = ship, .CastsysStdID = system, .Castitems = Listed(items)});
}
// The one request here that shows the spinner. Its answer and the error handler must both keep
// HideWaiting in the table, or the spinner would outlast the reply.
void SendToServerCastShipOtherShipInfo(const std::string& owner, std::uint32_t ship) {
  SendAndWait(CSM_CASTSHIP_OTHER_SHIP_INFO, {.Owner_RoleID = owner, .CastshipStdID = ship});
}
// The text goes through the filter before it leaves, so the server gets the replaced wording.
void SendToServerCastShipMessageSend(const std::string& owner, std::uint32_t ship, const std::string& text) {
  Send(CSM_CASTSHIP_MESSAGE_SEND,
       {.Owner_RoleID = owner, .CastshipStdID = ship, .Message = TextContentFilter::Instance().Replace(text)});
}
void SendToServerCastShipMessageList(const std::string& owner, std::uint32_t ship) {
  Send(CSM_CASTSHIP_MESSAGE_LIST, {.Owner_RoleID = owner, .CastshipStdID = ship});
}

// The rank is cast to the enum without a check, so the caller must pass a value of
// ECastshipRankID. With begin 21 and count 20 it asks for places 21 to 40.
void SendToServerCastShipAskRank(std::uint32_t ship, int rank, std::uint32_t begin, std::uint32_t count) {
  Send(CSM_CASTSHIP_ASK_RANK,
       {.CastshipStdID = ship, .RankID = ECastshipRankID(rank), .Begin_Rank = begin, .Count = count});
}
void SendToServerCastShipAskRankEx(std::uint32_t ship, const std::string& owner, int rank, std::uint32_t begin,
                                   std::uint32_t count) {
  Send(CSM_CASTSHIP_ASK_RANK_EX, {.CastshipStdID = ship,
                                  .Owner_RoleID = owner,
                                  .RankID = ECastshipRankID(rank),
                                  .Begin_Rank = begin,
                                  .Count = count});
}
void SendToServerCastShipDownWaterList() { Send(CSM_CASTSHIP_DOWNWATER_LIST); }
void SendToServerCastShipRedPacketGrab(std::uint32_t ship, const std::string& owner) {
  Send(CSM_CASTSHIP_VIDEO_REDPACKET_GRAB, {.CastshipStdID = ship, .Owner_RoleID = owner});
}
void SendToServerCastShipRedPacketLog(std::uint32_t ship, const std::string& owner, std::uint32_t begin,
                                      std::uint32_t count) {
  Send(CSM_CASTSHIP_VIDEO_REDPACKET_LOG,
       {.CastshipStdID = ship, .Owner_RoleID = owner, .Begin_Index = begin, .Count = count});
}

// Ties each command to its handler. A new handler does nothing until it has a row here, and the
// table has to stay below the handlers, which are static and declared nowhere else. HideWaiting
// belongs to the answers that end a wait.
const Handlers kShipCasting{{SCM_CASTSHIP_SELF_SHIP_LIST, OnReceiveCastShipSelfShipList},
                            {SCM_CASTSHIP_SELF_SHIP_INFO, OnReceiveCastShipSelfShipInfo},
                            {SCM_CASTSHIP_SELF_SHIP_APPEND, OnReceiveCastShipSelfShipAppend},
                            {SCM_CASTSHIP_SELF_SHIP_CLOSE, OnReceiveCastShipSelfShipClose},
                            {SCM_CASTSHIP_SELF_SHIP_CASTING, OnReceiveCastShipSelfShipCasting},
                            {SCM_CASTSHIP_SELF_SHIP_DOWNWATER_SEL, OnReceiveCastShipSelfShipDownWaterSel},
                            {SCM_CASTSHIP_SELF_SHIP_DOWNWATER_RES, OnReceiveCastShipSelfShipDownWaterRes},
                            {SCM_CASTSHIP_SELF_SHIP_DOWNWATER, OnReceiveCastShipSelfShipDownWater},
                            {SCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG, OnReceiveCastShipSelfStageGetLog},
                            {SCM_CASTSHIP_SELF_SYS_INFO, OnReceiveCastShipSelfSysInfo},
                            {SCM_CASTSHIP_SELF_SYS_APPEND, OnReceiveCastShipSelfSysAppend},
                            {SCM_CASTSHIP_SELF_CASTING, OnReceiveCastShipSelfCasting},
                            {SCM_CASTSHIP_SELF_CARER_LIST, OnReceiveCastShipSelfCarerList},
                            {SCM_CASTSHIP_SELF_CARER_SHIP_INFO, OnReceiveCastShipSelfCarerShipInfo, HideWaiting},
                            {SCM_CASTSHIP_SELF_CARE_SHIP_APPEND, OnReceiveCastShipSelfCareShipAppend},
                            {SCM_CASTSHIP_SELF_CARE_SHIP_REMOVE, OnReceiveCastShipSelfCareShipRemove},
                            {SCM_CASTSHIP_SELF_CARE_SYS_APPEND, OnReceiveCastShipSelfCareShipSysAppend},
                            {SCM_CASTSHIP_SELF_CATE_SEEK, OnReceiveCastShipSelfCateSeek},
                            {SCM_CASTSHIP_SELF_FANS_LIST, OnReceiveCastShipSelfFansList},
                            {SCM_CASTSHIP_FANS_CASTING, OnReceiveCastShipSelfFansCasting},
                            {SCM_CASTSHIP_MESSAGE_RECV, OnReceiveCastShipMessageRecv},
                            {SCM_CASTSHIP_MESSAGE_LIST, OnReceiveCastShipMessageList},
                            {SCM_CASTSHIP_OTHER_SHIP_INFO, OnReceiveCastShipOtherShipInfo, HideWaiting},
                            {SCM_CASTSHIP_RANK_RESULT, OnReceiveCastShipRankResult},
                            {SCM_CASTSHIP_RANK_RESULT_EX, OnReceiveCastShipRankResultex},
                            {SCM_CASTSHIP_DOWNWATER_LIST, OnReceiveCastShipDownWaterList},
                            {SCM_CASTSHIP_DOWNWATER_PUB, OnReceiveCastShipDownWaterPub},
                            {SCM_CASTSHIP_VIDEO_REDPACKET_GRAB_RES, OnReceiveCastShipRedPacketGrab},
                            {SCM_CASTSHIP_VIDEO_REDPACKET_LOG, OnReceiveCastShipRedPacketLog},
                            {SCM_CASTSHIP_ERROR, OnReceiveCastShipError, HideWaiting}};
}
