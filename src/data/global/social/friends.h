// The player's friends, and those who are blocked: on this server, and through the social server on all others. Those
// of other servers go by their role ids; what is known of their roles comes on its own.
#pragma once
#include "data/global/social/friend_records.h"

namespace PROTO_COMMON {
struct TRoleInfo;
}
namespace PROTO_COMPANION {
struct CompanionUnit;
}
namespace PROTO_FRIEND {
struct TFriendData;
struct TFriendFlag;
struct TSM_FRIEND_VIT_INFO;
}
namespace PROTO_SOCIAL_FRIEND {
struct TRelation;
}

inline namespace GlobalDatas {
// A friend, as the screens list them. Only what the question was about is there.
struct FriendItemData {
  Ref<PROTO_FRIEND::TFriendData> Data;
  Ref<PROTO_FRIEND::TFriendFlag> Flag;
  Ref<PROTO_COMPANION::CompanionUnit> Companion;
  int ApplyType = 1;   // ERelationShip
  bool IsComradeLevelUp = false;
  Ref<PROTO_SOCIAL_FRIEND::TRelation> SocialFriendRelation;
  Ref<PROTO_COMMON::TRoleInfo> SocialFriendInfo;
};

struct Friends : Facet {
  using Relation = PROTO_SOCIAL_FRIEND::TRelation;
  using Role = PROTO_COMMON::TRoleInfo;

  FriendData FriendDatas;                     // each friend has a flag at the same place
  FriendRecommendData FriendRecommendDatas;   // players whom the server proposes
  int FriendMaxNumber = 0, FriendBlackListMaxnum = 0;
  int SocialFriendMaxNumber = 0, FriendSocialBlackListMaxnum = 0;
  Ref<PROTO_FRIEND::TSM_FRIEND_VIT_INFO> VitInfo;   // fuel that was given and taken today

  bool IsFriend(const std::string& roleId) const;   // on whichever server

  // This server
  List<Ref<PROTO_FRIEND::TFriendData>> FriendBlackList;
  List<Ref<FriendItemData>> GetFriendList(int type) const;                  // E_RELATION_TYPE
  Ref<FriendItemData> GetIsPlayerFriend(const std::string& roleId) const;   // none: no friend
  void RemoveFriendData(std::uint32_t relationId);
  bool IsHasFriendBlackList(const std::string& roleId) const;
  bool ChackFriendBlackList(const std::string& roleId) const { return IsHasFriendBlackList(roleId); }

  // All servers
  List<Ref<Relation>> FriendSocialRelationBlackList;
  List<Ref<Role>> FriendSocialRoleInfoBlackList() const;   // their roles, as far as they are known
  List<Ref<FriendItemData>> GetSocialFriendRelationList(
      int type) const;   // ERELATION_TYPE; only those whose role is known
  bool IsHasSocialFriend(const std::string& friendId) const;
  Ref<FriendItemData> GetSocialFriendData(const std::string& friendId) const;
  std::string IsHasSocialFriendByName(const std::string& friendName) const;   // the role's id; empty: no friend
  void RemoveSocialFriendData(const std::string& relationId);
  void RemoveSocialFriendRelationBlackList(const std::string& relationId);

  List<Ref<FriendItemData>> GetSocialFriendApplyRelationList(int type) const;   // who wants to be a friend
  bool IsInSocialFriendApplyRelationList(const std::string& relationId) const;
  void AddSocialFriendApplyRelation(const Ref<Relation>& relation);
  void RemoveSocialFriendApplyRelation(const std::string& relationId);

  void AddSocialFriendOnline(const std::string& roleId);
  void RemoveSocialFriendOnline(const std::string& roleId);
  void ForgetSocialFriendsOnline() { mSocialFriendOnlineList.clear(); }
  bool SocialFriendIsOnline(const std::string& roleId) const { return mSocialFriendOnlineList.Contains(roleId); }

  // Roles of other players. handlers/player/role_queries.h asks for them, again when they are old.
  Dict<std::string, Ref<Role>> SocialOtherPlayerInfo;
  Dict<std::string, std::int64_t> SocialOtherPlayerLiveTime;   // when they came, by the server's clock
  bool IsSocialOtherPlayerInfoFresh(const std::string& roleId) const;

 private:
  List<std::string> mSocialFriendOnlineList;
};
}

// For the lobby's button, and whoever else asks
bool ApplyFriendPointIgnoreOil();   // an application waits
bool ApplyFriendPoint();            // fuel or an application waits
bool ApplySocialFriendPoint();      // an application of the other list
bool HasFriendNews();
