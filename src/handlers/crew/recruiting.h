// Crew members whom the player tries to win over: who is there, and what his tries have brought. Only the screen keeps
// the answers.
#pragma once
#include "engine/lang.h"

namespace PROTO_MEMBER_RECRUIT {
struct TSCM_MEMBER_RECRUIT;
struct TSCM_MEMBER_RECRUIT_ALL_INFO;
struct TSCM_MEMBER_RECRUIT_INFO;
struct TSCM_MEMBER_RESET_RECRUIT;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_MEMBER_RECRUIT::TSCM_MEMBER_RECRUIT_ALL_INFO&>
    OnDelegateReceiveServerMemberRecruitAllInfo;
inline Notification<const PROTO_MEMBER_RECRUIT::TSCM_MEMBER_RECRUIT_INFO&> OnDelegateReceiveServerMemberRecruitInfo;
inline Notification<const PROTO_MEMBER_RECRUIT::TSCM_MEMBER_RECRUIT&> OnDelegateReceiveServerMemberRecruit;
inline Notification<const PROTO_MEMBER_RECRUIT::TSCM_MEMBER_RESET_RECRUIT&> OnDelegateReceiveServerMemberRecruitReSet;

void OnSendToServerMemberRecruitAllInfo();
void OnSendToServerMemberRecruitInfo();
void OnSendToServerMemberRecruit(int itemType, std::uint32_t recruit);   // EItemType: what it is paid with
void OnSendToServerMemberRecruitREFRESH();                               // others come
void OnSendToServerMemberRESETRecruit(std::uint32_t recruit);
}
