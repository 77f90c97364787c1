// The crew: members and commanders, where they serve, what they learn and wear.
#pragma once
#include "engine/lang.h"

namespace PROTO_MEMBER {
struct MEMBER_EXPEND_ITEM;
struct TMemberProp;
struct TSM_MEMBER_ADD;
struct TSM_MEMBER_DELETE;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<Members>() and its neighbours; these say what has changed.
inline Notification<> OnReceiveMemberGet;   // everyone
inline Notification<const PROTO_MEMBER::TSM_MEMBER_ADD&> OnReceiveMemberAdd;
inline Notification<const PROTO_MEMBER::TSM_MEMBER_DELETE&> OnReceiveMemberDelete;
inline Notification<const Ref<PROTO_MEMBER::TMemberProp>&> OnReceiveLevelUp, OnReceiveStageUp;   // may be none
inline Notification<> OnReceiveStageUpEffect;
inline Notification<> OnReceiveMemberReplace, OnReceiveMemberSleep;   // who serves
inline Notification<> OnReceiveServerMemeberBreakThrogh;
inline Notification<> OnReceiveMemberRefusal;   // of whatever was asked; the player has read why
inline Notification<> OnReceiveMemberSkin;      // what they wear, or the player has

// `member` is an obj_id, `group` the group of a type of ship.
void SendToServerMemberGet();
void SendToServerMemberLevelUp(const std::string& member, const List<std::string>& food,
                               const List<Ref<PROTO_MEMBER::MEMBER_EXPEND_ITEM>>& items = {});
void SendToServerMemberLevelUpByItems(const std::string& member, std::uint32_t item, std::uint32_t count);
void SendToServerMemberStageUp(const std::string& member, const List<std::string>& food,
                               const Ref<PROTO_MEMBER::MEMBER_EXPEND_ITEM>& item);
void OnSendToServerMemeberBreach(const std::string& member, std::uint32_t rank);
void SendToServerMemberService(const std::string& member, std::uint32_t group);
void SendToServerMemberChange(const std::string& newMember, const std::string& oldMember, std::uint32_t group);

void SendToServerCommanderLevelUp(const std::string& member, std::uint32_t item, std::uint32_t count);
void SendToServerCommanderRankUp(const std::string& member, std::uint32_t item, std::uint32_t count);
void SendToServerCommanderService(const std::string& member, std::uint32_t shipType, std::uint32_t group);
void SendToServerCommanderChange(const std::string& newMember, const std::string& oldMember, std::uint32_t shipType,
                                 std::uint32_t group);
void SendToServerMemberCommanderBuy(std::uint32_t commander);
void SendToServerMemberTaskGet(const std::string& member);
void SendToServerTaskStageUp(const std::string& member);

void SendToServerSKIN(const std::string& member, std::uint32_t skin);
}
