// Joins the friends with what more they are.
#include "data/global/social/companions.h"

#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_FRIEND.h"
#include "tables/StdRelationshipClient.h"
#include "tables/StdRelationshipConfig.h"
#include "tables/StdRelationshipLevel.h"
#include "tables/StdRelationshipText.h"
#include "tables/StdVip.h"
using namespace PROTO_COMPANION;
using PROTO_FRIEND::E_RELATION_TYPE_FRIEND;

// The friend lookups start from the plain friends that Friends lists and join them by role id with
// the companion dictionaries, so someone who is no longer a friend drops out of them even if a
// dictionary still names him. Tasks are the exception: they are looked up by role id alone, and an
// unknown id gives an empty list. The functions further down read the rule tables, and the limit
// on relations also depends on the player's VIP level and military rank.
List<Ref<PROTO_COMPANION_TASK::TTaskUint>> Companions::GetCompanionTaskInfo(const std::string& roleId) const {
  const auto tasks = ValueAt(CompanionTaskDict, roleId);
  return tasks ? tasks->tasks : List<Ref<PROTO_COMPANION_TASK::TTaskUint>>();
}

Ref<FriendItemData> Companions::GetPartnerData() const {
  for (const Ref<FriendItemData>& item : Datas<Friends>().GetFriendList(E_RELATION_TYPE_FRIEND)) {
    // Companion is null for a friend without an entry in CompanionDict; 0 then takes the place of
    // his type, so that nothing is read through a null Ref.
    const int type = item->Companion ? int(item->Companion->unRelationType) : 0;
    if (type == ERelationShip_Companion || type == ERelationShip_Companion2) return item;
  }
  return nullptr;
}

// Goes through the friends and not through CompanionApplyDict, so the result keeps their order and
// a request from someone who is no friend is left out. ApplyFriendPoint asks this list too, so
// such a request gives no hint there either.
List<Ref<FriendItemData>> Companions::GetCompanionApplyList() const {
  List<Ref<FriendItemData>> found;
  for (const Ref<FriendItemData>& item : Datas<Friends>().GetFriendList(E_RELATION_TYPE_FRIEND))
    if (const int* type = CompanionApplyDict.TryGet(item->Data->role_id))
      found.push_back(FriendItemData{.Data = item->Data, .Flag = item->Flag, .ApplyType = *type});
  return found;
}

// A friend without a CompanionUnit is left out whatever the type, 0 included.
List<Ref<FriendItemData>> Companions::GetCompanionDataList(int type) const {
  return Where(Datas<Friends>().GetFriendList(E_RELATION_TYPE_FRIEND), [=](const Ref<FriendItemData>& item) {
    return item->Companion && item->Companion->unRelationType == type;
  });
}

// Takes the level first, while GetStdRelationShipClient takes the type first. Both are ints, so
// swapped arguments compile and look for the wrong row.
Row<StdRelationshipLevel> GlobalDatas::GetStdRelationShip(int level, int type) {
  return FirstRow<StdRelationshipLevel>(
      [=](auto& row) { return row.RelationshipType == type && row.RelationshipLevel == level; });
}
Row<StdRelationshipClient> GlobalDatas::GetStdRelationShipClient(int type, int level) {
  return FirstRow<StdRelationshipClient>([=](auto& row) { return row.RelationshipType == type && row.level == level; });
}
List<Row<StdRelationshipText>> GlobalDatas::GetStdRelationTextList(int type) {
  return RowsWhere(&StdRelationshipText::type, type);
}

int GameUtil::GetRelationShipMaxNumber(int type) {
  const int level = Datas<Player>().PlayerVIPLevel;
  const auto vip = FirstRow<StdVip>([=](const StdVip& row) { return row.vipLv == level; });
  const int extra = vip ? vip->ExtraComradeNum : 0;
  Row<StdRelationshipConfig> bracket;
  // Each bracket that the player's rank reaches replaces the one before. With ranks 1, 10, 20 and
  // 30 for ids 1 to 4, a military rank of 25 ends at id 3; ranks must rise with the id for the
  // highest one to win.
  for (int id = 1; id <= 4; ++id)
    if (const auto row = FindMetaData<StdRelationshipConfig>(id); row && Datas<Player>().MilitaryRank() >= row->rank)
      bracket = row;
  if (!bracket) return extra;
  // With extra 2 and a bracket whose partner is 1 and num is 5, the two partner types get 1,
  // battle gets 7 and other types get 2.
  return type == ERelationShip_Companion || type == ERelationShip_Companion2 ? bracket->partner
         : type == ERelationShip_Battle                                      ? extra + bracket->num
                                                                             : extra;
}
