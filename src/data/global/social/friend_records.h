// Lists of friends as they came, and invitations that wait for an answer.
#pragma once
#include "data/global/store.h"
#include "engine/lang/any.h"

namespace PROTO_COMMON {
struct TRoleInfo;
}
namespace PROTO_FRIEND {
struct TFriendData;
struct TFriendFlag;
}
namespace PROTO_SOCIAL_FRIEND {
struct TRelation;
}

inline namespace GlobalDatas {
struct FriendData {
  std::uint32_t FriendMaxNumber = 0;
  List<Ref<PROTO_FRIEND::TFriendData>> FriendDatas;
  List<Ref<PROTO_FRIEND::TFriendFlag>> FriendFlags;
  List<Ref<PROTO_SOCIAL_FRIEND::TRelation>> SocialFriendRelationDatas;
  List<Ref<PROTO_SOCIAL_FRIEND::TRelation>> SocialFriendApplyRelationDatas;
};
struct FriendRecommendData {
  List<Ref<PROTO_FRIEND::TFriendData>> FriendDatas;
  List<Ref<PROTO_FRIEND::TFriendFlag>> FriendFlags;
};

enum AllInviteType {
  Invalid_Invite,
  NomalTeam_Invite,
  GlobalRoom_Invite,
  GuildPve_Invite,
  SocialTeam_Invite,
  SocialPve_Invite,
  GuildBoss_Invite
};
struct TeamInviteData {
  AllInviteType InviteType = Invalid_Invite;
  Any PlayerInviteData;           // a Ref to the message that invites
  std::int64_t ReceiveTime = 0;   // Unix seconds when it runs out
  std::string KeyId;              // the type's name, then who invites
};
inline Notification<const Ref<TeamInviteData>&> OnReceiveTeamInvite;
inline Notification<> OnReceiveRemoveTeamInvite;   // some were withdrawn
}
