// Great ships that players cast in their home ports, and help each other with. They are in Datas<CastShips>().
#pragma once
#include "data/global/ships/casting.h"

namespace PROTO_SOCIAL_CASTSHIP {
// Names are enough here, as these types are used only behind references. Code that fills a list of
// items or reads a message has to include the full definitions.
struct TCastitem;
struct TRankNode;
struct TRedPacketLog;
struct TRoleShowBase;
struct TSCM_CASTSHIP_MESSAGE_RECV;
struct TSCM_CASTSHIP_RANK_RESULT;
struct TSCM_CASTSHIP_RANK_RESULT_EX;
struct TSCM_CASTSHIP_VIDEO_REDPACKET_LOG;
}

// The notifications are inline variables, so all sources that include this share one object of
// each. They are called from ship_casting.cpp, mostly after the store was changed.
inline namespace NetDataReceiver_Depot {
using CastSystem = Ref<PROTO_SOCIAL_CASTSHIP::TCastsys>;

// The player's own ships
inline Notification<> OnDelegateReceiveCastShipSelfShipList, OnDelegateReceiveCastShipSelfShipCasting,
    OnDelegateReceiveCastShipDownWaterRes, OnDelegateReceiveCastShipSelfStageGetLog;
// Fired for new information about a ship and for its closing. In the second case CloseSuperShip is
// already set.
inline Notification<int> OnDelegateCastShipSelfShipInfo;   // CastShips::Change
// For an appended ship the id can be looked up in CastShipSelfShipDic at once; the second of the
// two changes nothing in the store.
inline Notification<std::uint32_t> OnDelegateReceiveCastShipSelfShipAppend,
    OnDelegateReceiveCastShipSelfShipDownWaterSel;   // CastshipStdID
// Fired when a system is told of or added, and when the player's own casting has changed it. The
// system already has its new values.
inline Notification<const CastSystem&> OnDelegateReceiveCastShipSelfSysInfoUpdate;

// Those of others
inline Notification<> OnDelegateReceiveCastShipSelfCarerList, OnDelegateReceiveCareShipFollowUpdate,
    OnDelegateReceiveCastShipOtherShipInfo, OnDelegateReceiveCastShipMessageList,
    OnDelegateReceiveCastShipDownWaterList, OnDelegateReceiveCastShipRedPacketGrab;
// Comes for any ship that was helped, looked at or not, so a screen should read the store again
// rather than take it as its own ship.
inline Notification<std::uint32_t> OnDelegateOnReceiveCastShipSelfFansCasting;   // CastsysStdID
// The message isn't put into the store, so a listener that needs it later must keep a copy.
inline Notification<const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_MESSAGE_RECV&> OnDelegateOnReceiveCastShipMessageRecv;
// This and the two below also carry their message to the listeners without storing it; with nobody
// listening, the answer is lost.
inline Notification<const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_RANK_RESULT&> OnDelegateReceiveCastShipRankResult;
inline Notification<const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_RANK_RESULT_EX&> OnDelegateReceiveCastShipRankResultEx;
inline Notification<const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_VIDEO_REDPACKET_LOG&>
    OnDelegateReceiveCastShipRedPacketLog;

void SendToServerCastShipSelfShipInfo(std::uint32_t castShipId);
void SendToServerCastShipSelfShipOpen(std::uint32_t castShipId);
void SendToServerCastShipSelfShipClose(std::uint32_t castShipId);
// The ship's DownWaterTime changes only with the answer.
void SendToServerCastShipSelfShipDownWater(std::uint32_t castShipId, std::uint32_t laterSeconds);
void SendToServerCastShipSelfShipStageGet(std::uint32_t castShipId, std::uint32_t index);
void SendToServerCastShipSelfCasting(std::uint32_t castShipId, std::uint32_t castSysId,
                                     const List<PROTO_SOCIAL_CASTSHIP::TCastitem>& items);
void SendToServerCastShipSelfCateSeek(std::uint32_t castShipId);   // asks everybody for help

// The answer replaces the whole list of followed masters.
void SendToServerCastShipSelfCarerList();
void SendToServerCastShipSelfCarerShipAppend(const std::string& masterRoleId, std::uint32_t castShipId);
void SendToServerCastShipSelfCarerShipRemove(const std::string& masterRoleId, std::uint32_t castShipId);
void SendToServerCastShipFansCasting(const std::string& masterRoleId, std::uint32_t castShipId, std::uint32_t castSysId,
                                     const List<PROTO_SOCIAL_CASTSHIP::TCastitem>& items);
// Shows the spinner until the ship or an error comes.
void SendToServerCastShipOtherShipInfo(const std::string& ownerRoleId, std::uint32_t castShipId);
// The text may be passed as typed, since it is filtered on the way out.
void SendToServerCastShipMessageSend(const std::string& ownerRoleId, std::uint32_t castShipId, const std::string& text);
void SendToServerCastShipMessageList(const std::string& ownerRoleId, std::uint32_t castShipId);

// Lists, from a place on: counted from 1, but for the log of red packets
void SendToServerCastShipAskRank(std::uint32_t castShipId, int rankId, std::uint32_t begin, std::uint32_t count);
void SendToServerCastShipAskRankEx(std::uint32_t castShipId, const std::string& ownerRoleId, int rankId,
                                   std::uint32_t begin, std::uint32_t count);
void SendToServerCastShipDownWaterList();
void SendToServerCastShipRedPacketGrab(std::uint32_t castShipId, const std::string& ownerRoleId);
void SendToServerCastShipRedPacketLog(std::uint32_t castShipId, const std::string& ownerRoleId, std::uint32_t begin,
                                      std::uint32_t count);
}
