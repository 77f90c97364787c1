// The home port: its buildings, what they are busy with, and what friends do for it.
#pragma once
#include "engine/lang.h"

namespace PROTO_NAVALPORTBUILDING {
struct NPWorkData;
}
namespace PROTO_NAVALPORTROLE {
struct TSM_NP_NAVALPORT_INFO;
struct TSM_NP_REQUEST_ACCELERATE;
struct TSM_NP_REQUEST_FRIENDSURVEY;
struct TSM_NP_WORKLIKE_RESULT;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<PortBuildings>() and Datas<PortWorks>(); these say what has changed. A number is the building.
inline Notification<std::uint32_t> OnDelegateReceiveNavalPortBuildingUpdate, OnDelegateReceiveNavalPortBuildingUnlock,
    OnDelegateReceiveNavalPortBuildingSkinChange;
inline Notification<const Ref<PROTO_NAVALPORTBUILDING::NPWorkData>&> OnDelegateReceiveNavalPortWorkUpdate,
    OnDelegateReceiveNavalPortWorkDel;
inline Notification<> OnPortWorksChanged;   // a work has begun, changed or gone
inline Notification<> OnPortWorksListed;    // before that, with a new line: claims may have been lost with the last
inline Notification<std::uint32_t> OnDelegateReceiveNavalPortStartLevelUp, OnDelegateReceiveNavalPortEndLevelUp;
inline Notification<std::uint32_t> OnDelegateReceiveNavalPortStartScienceUp, OnDelegateReceiveNavalPortEndScienceUp;
inline Notification<> OnDelegateReceiveNavalPortWorkQueneList, OnDelegateReceiveNavalPortEffectList,
    OnDelegateReceiveNavalPortWorkRewardBufferAdd;

// Visits
inline bool sPlayerToFriend = false;   // the port that was asked for is a friend's
inline Notification<const PROTO_NAVALPORTROLE::TSM_NP_NAVALPORT_INFO&> OnDelegateReceiveNavalPortRoleInfo;
inline Notification<const PROTO_NAVALPORTROLE::TSM_NP_REQUEST_ACCELERATE&> OnDelegateReceiveNavalRequestAccelerate;
inline Notification<const PROTO_NAVALPORTROLE::TSM_NP_REQUEST_FRIENDSURVEY&> OnDelegateReceiveNavalRequestFriendBuffer;
inline Notification<> OnDelegateReceiveNavalWorkLikeCount, OnDelegateReceiveNavalWorkLikeInfo;
inline Notification<const PROTO_NAVALPORTROLE::TSM_NP_WORKLIKE_RESULT&> OnDelegateReceiveNavalWorkLikeResult;

void SendToServerNavalPortBuildingLevelUp(std::uint32_t building);
void SendToServerNavalPortScienceLevelUp(std::uint32_t building);
void SendToServerNavalPortWorkQueueUnlock(std::uint32_t queue);

void SendToServerNavalPortRoleRequestAccelerate(const std::string& work);   // what it costs
void SendToServerNavalPortRoleGoldAccelerate(const std::string& work);
void SendToServerNavalPortRoleItemAccelerate(const std::string& work, int item, int count);

void SendToServerNavalPortRoleCheckInfo(const std::string& role, bool isFriend);   // another player's port
void SendToServerNavalPortRoleWorkLike(const std::string& role, const std::string& work);
void SendToServerNavalPortRequestFriendBuffer(const std::string& role);
}
