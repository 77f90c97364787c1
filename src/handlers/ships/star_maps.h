// Star maps and the cards in them: what the lobby server says, and what the client asks of it. Maps go by their id in
// StdStarAtlas, cards by their StarCardSId.
#pragma once
#include "engine/lang.h"

namespace PROTO_STARMAP {
// Declares the two directions of the star map traffic between the lobby server and the client.
// News from the server reaches the rest of the client through the notifications, some with the
// message itself as argument and some bare, so that a listener to a bare one has to look up the
// state on its own. Requests go out through the functions below, which return nothing: a caller
// learns of a result only by listening.
enum ELotteryWay : std::int32_t;
// Incomplete types are enough here because the notifications name them only by reference or inside
// a Ref. Code that reads a field needs the full message definitions.
struct TSM_STARMAP_INLAY;
struct TSM_STARMAP_PROJECT_CHANGE_NAME;
struct TSM_STARMAP_PROJECT_LIST;
struct TSM_STARMAP_PROJECT_REMOVE;
struct TSM_STARMAP_PROJECT_UPDATE;
struct TSM_STARMAP_STARCARD_INLAY;
struct TSM_STARMAP_STARCARD_LOTTERY_CARDINFO;
struct TStarCardData;
}

// Inline variables are one object for the whole program, so a listener added in one source file
// hears what another file raises.
inline namespace NetDataReceiver_Depot {
inline Notification<> OnNewCardSign;                                                     // the marks of new cards
inline Notification<> OnReceiveStarCardInfo;                                             // cards came
inline Notification<const Ref<PROTO_STARMAP::TStarCardData>&> OnReceiveStarCardUpdate;   // one has changed
inline Notification<> OnReceiveDecomposeStarCard;                                     // some are gone, or were recast
inline Notification<> OnReceiveStarMapUpdatal;                                        // its level
inline Notification<const PROTO_STARMAP::TSM_STARMAP_INLAY&> OnReceiveStarMapInlay;   // a ship wears another map
inline Notification<const PROTO_STARMAP::TSM_STARMAP_STARCARD_INLAY&> OnReceiveStarCardInlay;
inline Notification<> OnReceiveStarCardDemount, OnReceiveStarCardLock;
inline Notification<> OnReceiveStarCardLottery;   // how often the player has drawn
inline Notification<const PROTO_STARMAP::TSM_STARMAP_STARCARD_LOTTERY_CARDINFO&> OnReceiveStarCardLotteryCardInfo;
inline Notification<const PROTO_STARMAP::TSM_STARMAP_PROJECT_LIST&> OnDelegateReceiveSTARMAP_PROJECT_LIST;
inline Notification<const PROTO_STARMAP::TSM_STARMAP_PROJECT_UPDATE&> OnDelegateReceiveSTARMAP_PROJECT_UPDATE;
inline Notification<const PROTO_STARMAP::TSM_STARMAP_PROJECT_REMOVE&> OnDelegateReceiveSTARMAP_PROJECT_REMOVE;
inline Notification<const PROTO_STARMAP::TSM_STARMAP_PROJECT_CHANGE_NAME&> OnDelegateReceiveSTARMAP_PROJECT_CHANGE_NAME;

// The count is unsigned: a negative difference such as -1 would arrive as 4294967295.
void SendToServerStarMapUpLevel(std::uint32_t mapId, std::uint32_t uplevelCount);
void SendToServerStarMapInlay(std::uint32_t shipId, std::uint32_t mapId, bool inlay);
void SendToServerStarMapRESET(std::uint32_t mapId);

void SendServerStarMapPackageInfo();
void SendServerSTARCARD_BREAK(const List<std::string>& starCardIds);
// Three neighbouring arguments share one type, so the compiler accepts them in a wrong order.
void SendToServerStarCardInlay(std::uint32_t mapId, std::uint32_t slotId, std::uint32_t cardStdId,
                               const std::string& cardSId);
void SendToServerStarCardDemount(std::uint32_t mapId, std::uint32_t slotId);
void SendToServerStarCardLock(std::uint32_t mapId, std::uint32_t slotId, const std::string& cardSId, bool isLock);
void SendToServerStarCardBreakLock(const std::string& cardSId, bool isLock);
void SendServerSTARMAP_STARCARD_RESET_REDENTRIES(const List<std::string>& starCardIds);
void SendServerSTARCARD_UPGRADE(const List<std::string>& starCardIds);
void SendToServerStarCardLottery(PROTO_STARMAP::ELotteryWay lotteryType, std::uint32_t itemId);   // 0: no ticket

// Saved sets of cards
void SendServerSTARMAP_PROJECT_LIST(std::uint32_t mapId);
void SendServerSTARMAP_PROJECT_APPEND(std::uint32_t mapId, const std::string& name, std::uint32_t type);
// Here the name comes last and the type before it, while SENDSERVER's APPEND counterpart above
// takes the name before the type.
void SendServerSTARMAP_PROJECT_SAVE(std::uint32_t mapId, std::uint32_t id, std::uint32_t type, const std::string& name);
void SendServerSTARMAP_PROJECT_EQUIP(std::uint32_t mapId, std::uint32_t id, std::uint32_t type);
void SendServerSTARMAP_PROJECT_REMOVE(std::uint32_t mapId, std::uint32_t id, std::uint32_t type);
void SendServerSTARMAP_PROJECT_CHANGE_NAME(std::uint32_t mapId, std::uint32_t id, std::uint32_t type,
                                           const std::string& name);
}
