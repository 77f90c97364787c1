// Sorts friends, and says what is left to give and to take today.
#include "social/friends/RelationFriendUI.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "social/friends/NewFriendUILogic.h"
using namespace PROTO_FRIEND;

const TemplateOf<RelationFriendUI> kTemplate{"FriendFrameSubUI/FriendsSubUI"};

static bool HasFuelOrNews() {
  return NewFriendUILogic::IsLiveServerFlag() && AnyOf(Datas<Friends>().FriendDatas.FriendDatas, [](auto& one) {
           return one->vit_status_recv == E_VIT_STATUS_RECV_WAIT;
         });
}
const TabOf<NewFriendUILogic> kTab{Friend_Relation, "FriendButton", "ID_Friends_Friend1", typeid(RelationFriendUI),
                                   HasFuelOrNews};

// Who is here comes first, closer ones before others; then who left last.
static std::tuple<bool, std::int64_t> PlaceOf(const FriendItemData& item) {
  const std::int64_t left = PersonOf(item).left;
  const int bond = item.Companion ? int(item.Companion->unRelationType) : 0;
  return {left != 0, left ? -left : -bond};
}

void RelationFriendUI::ReloadDatas() {
  const bool isLiveServer = NewFriendUILogic::IsLiveServerFlag();
  mFriends = isLiveServer ? Datas<Friends>().GetFriendList(E_RELATION_TYPE_FRIEND)
                          : Datas<Friends>().GetSocialFriendRelationList(PROTO_SOCIAL_FRIEND::ERELATION_TYPE_Friend);
  Sort(mFriends, [](auto& a, auto& b) { return PlaceOf(*a) < PlaceOf(*b); });
  mRows.Fill(mFriends.size());
  mNoFriend.SetActive(mFriends.empty());
  UpdateOneKeyBtnInfo(isLiveServer);
}

static bool CanGive(const Ref<FriendItemData>& item) {
  return item->Data && item->Data->vit_status_send != E_VIT_STATUS_SEND_YES;
}
void RelationFriendUI::UpdateOneKeyBtnInfo(bool isLiveServer) {
  mHandselAll.SetActive(isLiveServer && !mFriends.empty()), mReceiveAll.SetActive(isLiveServer && !mFriends.empty());
  const auto counts = Datas<Friends>().VitInfo;
  mFuelToday.SetActive(counts && isLiveServer);
  if (!mFuelToday.IsActive()) return;
  mFuelGiven->text = Format("{0}/{1}", counts->send_count, counts->send_count_max);
  mFuelTaken->text = Format("{0}/{1}", counts->recv_count, counts->recv_count_max);
  const bool waits = AnyOf(mFriends, [](auto& item) { return item->Data->vit_status_recv == E_VIT_STATUS_RECV_WAIT; });
  const bool canReceive = waits && counts->recv_count < counts->recv_count_max;
  const bool canGive = counts->send_count < counts->send_count_max && AnyOf(mFriends, CanGive);
  mReceiveAll.SetText(Localise(canReceive ? "ID_Friend_OneKeyReceive" : "ID_Friend_OneKeyHaveReceive"));
  mHandselAll.SetText(Localise(canGive ? "ID_Friend_OneKeyHandsel" : "ID_Friend_OneKeyHaveHandsel"));
  mReceiveAll->normalSprite = canReceive ? "primary" : "secondary";   // the next step is golden
  mHandselAll->normalSprite = canGive && !canReceive ? "primary" : "secondary";
}

void RelationFriendUI::OnClickOneKeyHandselButton() {
  List<std::uint32_t> relations;
  for (const auto& item : Where(mFriends, CanGive)) relations.push_back(std::uint32_t(item->Data->relation_id));
  if (relations.empty()) return ShowToast(Localise("ID_Friend_NotHaveHandsel"));
  SendToServerFriendOneKeyHandsel(relations);
}
