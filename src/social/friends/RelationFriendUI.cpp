// Sorts friends, and says what is left to give and to take today.
#include "social/friends/RelationFriendUI.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/social/companions.h"
#include "data/global/social/presents.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "messages/PROTO_SOCIAL_PRESENT.h"
#include "social/friends/NewFriendUILogic.h"
using namespace PROTO_FRIEND;

// Lists the friends of this server or of all, and runs the buttons that act on the whole list.
// ReloadDatas is the one way to the screen: it fetches, marks risen comrades, sorts, fills the
// rows and then sets the buttons. mCurAskPresentId switches the page between two states, giving
// fuel at 0 and asking everybody for one present otherwise. Rows find their friend by index, so
// mFriends must not change without a new fill.
const TemplateOf<RelationFriendUI> kTemplate{"FriendFrameSubUI/FriendsSubUI"};

// Both windows of friends use this as the news check of their tab. It is false while all servers
// are in view, even if fuel waits.
bool HasFuelToTake() {
  return NewFriendUILogic::IsLiveServerFlag() && AnyOf(Datas<Friends>().FriendDatas.FriendDatas, [](auto& one) {
           return one->vit_status_recv == E_VIT_STATUS_RECV_WAIT;
         });
}
const TabOf<NewFriendUILogic> kTab{Friend_Relation, "FriendButton", "ID_Friends_Friend1", typeid(RelationFriendUI),
                                   HasFuelToTake};

// Comrades who have just risen come first; then who is here, closer ones before others; then who left last.
static std::tuple<bool, bool, std::int64_t> PlaceOf(const FriendItemData& item) {
  // Smaller places come first, and false sorts before true. Of two who left at 100 and 200, the
  // places are -200 and -100, so the one who left at 200 leads. For those who are here left is 0,
  // and the higher bond number wins in the same way.
  const std::int64_t left = PersonOf(item).left;
  const int bond = item.Companion ? int(item.Companion->unRelationType) : 0;
  return {!item.IsComradeLevelUp, left != 0, left ? -left : -bond};
}

void RelationFriendUI::HideUI() {
  // Without this the page would open again still asking for the last present.
  mCurAskPresentId = 0;
  TabPage::HideUI();
}
void RelationFriendUI::ReloadDatas() {
  const bool isLiveServer = NewFriendUILogic::IsLiveServerFlag();
  mFriends = isLiveServer ? Datas<Friends>().GetFriendList(E_RELATION_TYPE_FRIEND)
                          : Datas<Friends>().GetSocialFriendRelationList(PROTO_SOCIAL_FRIEND::ERELATION_TYPE_Friend);
  // The flag is part of the sorting place, so it has to be set for all before the sort.
  for (const auto& item : mFriends)
    item->IsComradeLevelUp = Datas<Companions>().ComradeLevelUpList.Contains(PersonOf(*item).roleId);
  Sort(mFriends, [](auto& a, auto& b) { return PlaceOf(*a) < PlaceOf(*b); });
  // Has to follow the sort: rows take friends by index, and a row that flashes clears the flag
  // that brought its friend to the top.
  mRows.Fill(mFriends.size());
  mNoFriend.SetActive(mFriends.empty());
  ShowPartner();
  UpdateOneKeyBtnInfo(isLiveServer);
}

void RelationFriendUI::ShowPartner() {
  // The page also serves FriendMainUILogic, which has no partner's page to open, so no partner is
  // passed on there.
  const bool hasPage = NewFriendUILogic::IsLiveServerFlag() && FindOwner<NewFriendUILogic>();
  mPartner->Show(hasPage ? Datas<Companions>().GetPartnerData() : nullptr);
  mPartner->Arrive();
}
void RelationFriendUI::OnClickPartnerItem() { Owner<NewFriendUILogic>().OpenPage(Friend_Partner); }

// One answer opens the same wish to all others.
void RelationFriendUI::OnReceiveAskPresent() {
  const auto& wishes = Datas<Presents>().MySelfSendAskPresentList;
  // The last wish in the list is taken as the one to repeat. With an empty list the present chosen
  // before stays.
  if (!wishes.empty()) mCurAskPresentId = wishes.back()->PresentStdID;
  ReloadDatas();
}
void RelationFriendUI::OnClickOnKeyAskPresent() {
  // Back to 0, which brings the fuel buttons back on the reload.
  mCurAskPresentId = 0;
  ReloadDatas();
}

static bool CanGive(const Ref<FriendItemData>& item) {
  // Friends of other servers have no Data and can be given nothing.
  return item->Data && item->Data->vit_status_send != E_VIT_STATUS_SEND_YES;
}
void RelationFriendUI::UpdateOneKeyBtnInfo(bool isLiveServer) {
  const bool givesFuel = isLiveServer && !mFriends.empty() && !mCurAskPresentId;
  mHandselAll.SetActive(givesFuel);
  mReceiveAll.SetActive(givesFuel);
  mStopAsking.SetActive(mCurAskPresentId != 0);
  const auto counts = Datas<Friends>().VitInfo;
  mFuelToday.SetActive(counts && isLiveServer);
  // Below, the counts and the Data of each friend are read unchecked, which holds only with counts
  // at hand and the list of this server.
  if (!mFuelToday.IsActive()) return;
  mFuelGiven->text = Format("{0}/{1}", counts->send_count, counts->send_count_max);
  mFuelTaken->text = Format("{0}/{1}", counts->recv_count, counts->recv_count_max);
  const bool waits = AnyOf(mFriends, [](auto& item) { return item->Data->vit_status_recv == E_VIT_STATUS_RECV_WAIT; });
  // Both conditions are needed: with 20 of 20 taken, waiting fuel no longer counts as something to
  // receive.
  const bool canReceive = waits && counts->recv_count < counts->recv_count_max;
  const bool canGive = counts->send_count < counts->send_count_max && AnyOf(mFriends, CanGive);
  mReceiveAll.SetText(Localise(canReceive ? "ID_Friend_OneKeyReceive" : "ID_Friend_OneKeyHaveReceive"));
  mHandselAll.SetText(Localise(canGive ? "ID_Friend_OneKeyHandsel" : "ID_Friend_OneKeyHaveHandsel"));
  mReceiveAll->normalSprite = canReceive ? "primary" : "secondary";   // the next step is golden
  // Only one of the two stands out. While fuel can be both taken and given, taking does; once
  // nothing is left to take, giving does.
  mHandselAll->normalSprite = canGive && !canReceive ? "primary" : "secondary";
}

void RelationFriendUI::OnClickOneKeyHandselButton() {
  List<std::uint32_t> relations;
  for (const auto& item : Where(mFriends, CanGive)) relations.push_back(std::uint32_t(item->Data->relation_id));
  // An empty list is answered here, and no message goes out.
  if (relations.empty()) return ShowToast(Localise("ID_Friend_NotHaveHandsel"));
  SendToServerFriendOneKeyHandsel(relations);
}
