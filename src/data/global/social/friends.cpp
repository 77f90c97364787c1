// Looks up friends, and asks for the roles of other players.
#include "data/global/social/friends.h"

#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "data/global/social/presents.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
using namespace PROTO_SOCIAL_FRIEND;
using PROTO_FRIEND::TFriendData;
using Items = List<Ref<FriendItemData>>;
using Role = PROTO_COMMON::TRoleInfo;

// Friendship is answered from two stores: FriendDatas for this server, and the relations of the
// social server, which name a player by id and get his role from SocialOtherPlayerInfo. Lists are
// put together anew on each call, and the single lookups search such a list, so asking in a loop
// repeats the whole work. A social friend whose role hasn't arrived is missing from the friend
// list and therefore from IsFriend as well. The functions at the end condense these lists,
// together with companions and presents, into yes-or-no hints.
Items Friends::GetFriendList(int type) const {
  Items found;
  for (std::size_t i = 0; i < FriendDatas.FriendDatas.size(); ++i) {
    const Ref<TFriendData>& data = FriendDatas.FriendDatas[i];
    if (data->relation_type != type) continue;
    // The flag is taken by the friend's index without a check of its own, so FriendFlags must be
    // as long as FriendDatas and in the same order.
    FriendItemData item{.Data = data, .Flag = FriendDatas.FriendFlags[i]};
    // Other types, such as waiting applications, keep a null Companion.
    if (type == PROTO_FRIEND::E_RELATION_TYPE_FRIEND)
      item.Companion = ValueAt(Datas<Companions>().CompanionDict, data->role_id);
    found.push_back(item);
  }
  return found;
}
bool Friends::IsFriend(const std::string& id) const { return GetIsPlayerFriend(id) || IsHasSocialFriend(id); }
Ref<FriendItemData> Friends::GetIsPlayerFriend(const std::string& id) const {
  for (const Ref<FriendItemData>& item : GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND))
    if (item->Data->role_id.Get() == id) return item;
  return nullptr;
}
// Takes the relation id, not the role id that the lookups use. Both lists drop the same id, which
// keeps the indexes that GetFriendList pairs in step.
void Friends::RemoveFriendData(std::uint32_t relation) {
  RemoveBy(FriendDatas.FriendDatas, &TFriendData::relation_id, relation);
  RemoveBy(FriendDatas.FriendFlags, &PROTO_FRIEND::TFriendFlag::relation_id, relation);
}
bool Friends::IsHasFriendBlackList(const std::string& id) const {
  return bool(FindBy(FriendBlackList, &TFriendData::role_id, id));
}

// Friends of all servers
static Items ItemsOf(const List<Ref<TRelation>>& relations, int type) {
  Items found;
  for (const Ref<TRelation>& relation : AllBy(relations, &TRelation::RelationType, type)) {
    // The role is null while it is unknown. Callers decide what that means: the friend list drops
    // such an entry, the list of applications keeps it.
    const Ref<Role> role = ValueAt(Datas<Friends>().SocialOtherPlayerInfo, relation->RelationID);
    found.push_back(FriendItemData{.SocialFriendRelation = relation, .SocialFriendInfo = role});
  }
  return found;
}
// Since entries without a role are filtered out, IsHasSocialFriendByName can read SocialFriendInfo
// without a check. Three relations with two known roles give a list of two.
Items Friends::GetSocialFriendRelationList(int type) const {
  return Where(ItemsOf(FriendDatas.SocialFriendRelationDatas, type),
               [](const Ref<FriendItemData>& item) { return bool(item->SocialFriendInfo); });
}
// An applicant whose role is still unknown stays in the list, so test SocialFriendInfo before
// reading it.
Items Friends::GetSocialFriendApplyRelationList(int type) const {
  return ItemsOf(FriendDatas.SocialFriendApplyRelationDatas, type);
}
// Null doesn't prove that there is no relation: its role may just not have arrived.
// IsHasSocialFriend inherits this.
Ref<FriendItemData> Friends::GetSocialFriendData(const std::string& id) const {
  for (const Ref<FriendItemData>& item : GetSocialFriendRelationList(ERELATION_TYPE_Friend))
    if (item->SocialFriendRelation->RelationID.Get() == id) return item;
  return nullptr;
}
bool Friends::IsHasSocialFriend(const std::string& id) const { return bool(GetSocialFriendData(id)); }
std::string Friends::IsHasSocialFriendByName(const std::string& name) const {
  for (const Ref<FriendItemData>& item : GetSocialFriendRelationList(ERELATION_TYPE_Friend))
    if (item->SocialFriendInfo->Name.Get() == name) return item->SocialFriendInfo->ID;
  return "";
}
// Works on the stored relations and not on the filtered list, so a friend whose role is unknown
// can be removed too. His entry in SocialOtherPlayerInfo stays.
void Friends::RemoveSocialFriendData(const std::string& id) {
  RemoveBy(FriendDatas.SocialFriendRelationDatas, &TRelation::RelationID, id);
}
void Friends::RemoveSocialFriendRelationBlackList(const std::string& id) {
  RemoveBy(FriendSocialRelationBlackList, &TRelation::RelationID, id);
}

bool Friends::IsInSocialFriendApplyRelationList(const std::string& id) const {
  return bool(FindBy(FriendDatas.SocialFriendApplyRelationDatas, &TRelation::RelationID, id));
}
// A second application with the same id is dropped, and the first one stays as it was.
void Friends::AddSocialFriendApplyRelation(const Ref<TRelation>& relation) {
  if (!IsInSocialFriendApplyRelationList(relation->RelationID))
    FriendDatas.SocialFriendApplyRelationDatas.push_back(relation);
}
void Friends::RemoveSocialFriendApplyRelation(const std::string& id) {
  RemoveBy(FriendDatas.SocialFriendApplyRelationDatas, &TRelation::RelationID, id);
}

void Friends::AddSocialFriendOnline(const std::string& id) {
  if (!SocialFriendIsOnline(id)) mSocialFriendOnlineList.push_back(id);
}
void Friends::RemoveSocialFriendOnline(const std::string& id) { std::erase(mSocialFriendOnlineList, id); }

bool Friends::IsSocialOtherPlayerInfoFresh(const std::string& id) const {
  constexpr std::int64_t kFresh = 300'000;   // seconds
  const std::int64_t* since = SocialOtherPlayerLiveTime.TryGet(id);
  // Both the role and its time of arrival must be there. The limit is about three and a half days
  // and inclusive: a role that came at 1,000,000 is fresh up to 1,300,000 and old one second
  // later.
  return SocialOtherPlayerInfo.Contains(id) && since && *since + kFresh >= CurServerTime();
}
// Blocked players without a known role are skipped, so the result can be shorter than
// FriendSocialRelationBlackList and its indexes don't match that list.
List<Ref<Role>> Friends::FriendSocialRoleInfoBlackList() const {
  List<Ref<Role>> roles;
  for (const Ref<TRelation>& relation : FriendSocialRelationBlackList)
    if (const auto role = ValueAt(SocialOtherPlayerInfo, relation->RelationID)) roles.push_back(role);
  return roles;
}

static bool IsApplication(const Ref<PROTO_FRIEND::TFriendData>& other) {
  return other->relation_type == PROTO_FRIEND::E_RELATION_TYPE_WAIT_OPT;
}
bool ApplyFriendPointIgnoreOil() { return AnyOf(Datas<Friends>().FriendDatas.FriendDatas, IsApplication); }
bool ApplyFriendPoint() {
  const auto& friends = Datas<Friends>().FriendDatas.FriendDatas;
  // Leaving early loses no companion request, because GetCompanionApplyList goes through these
  // same friends and would be empty too.
  if (friends.empty()) return false;
  const auto sentFuel = [](auto& one) { return one->vit_status_recv == PROTO_FRIEND::E_VIT_STATUS_RECV_WAIT; };
  return AnyOf(friends, sentFuel) || AnyOf(friends, IsApplication) ||
         !Datas<Companions>().GetCompanionApplyList().empty();
}
bool ApplySocialFriendPoint() { return !Datas<Friends>().FriendDatas.SocialFriendApplyRelationDatas.empty(); }
bool HasFriendNews() {
  const auto& presents = Datas<Presents>();
  return ApplyFriendPoint() || ApplySocialFriendPoint() || presents.PresentFriendPoint() ||
         presents.AskPresentFriendPoint();
}
