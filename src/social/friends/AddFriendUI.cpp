// Whoever was found comes before those who are proposed.
#include "social/friends/AddFriendUI.h"

#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "handlers/social/social_friends.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "social/friends/NewFriendUILogic.h"
#include "tables/StdServerName.h"
using namespace PROTO_FRIEND;

// Fills the tab with the player last found and, on the live server, with the proposals after him.
// The find button clears the old result and sends a request; the reply is stored by one of the two
// receive methods, which then call ReloadDatas to rebuild mRowItems. Items of this server carry
// Data, those of another one SocialFriendInfo, and much of the code branches on that. Add takes
// the person off the list as soon as the request is sent, without waiting for an answer.
const TemplateOf<AddFriendUI> kTemplate{"FriendFrameSubUI/FriendAddSubUI"};
const TabOf<NewFriendUILogic> kTab{Friend_Add, "AddFriendButton", "ID_Friends_AddFriend", typeid(AddFriendUI)};

static bool IsLiveServer() { return NewFriendUILogic::IsLiveServerFlag(); }

void AddFriendUI::AddFriendItem::UpdateFriendsItem(const Ref<FriendItemData>& item) {
  mItem = item;
  const Person person = PersonOf(*item);
  ShowPerson(person);
  ShowBattle(item->Flag ? int(item->Flag->fight_flag) : 0);
  mServer.SetActive(!person.server.empty());
  mServer->text = person.server;
  const bool isProposed = item->Data && item->Data->relation_type == E_RELATION_TYPE_Recommend;
  mRecommended.SetActive(isProposed);
  mDefault.SetActive(!isProposed);
  const std::string role = item->Data ? item->Data->role_id : item->SocialFriendInfo->ID;
  const Friends& friends = Datas<Friends>();   // one of the other list may still join this one
  // Each kind of item is checked against its own list of friends.
  const bool isFriend = item->Data ? bool(friends.GetIsPlayerFriend(role)) : friends.IsFriend(role);
  mIsFriend.SetActive(isFriend);
  // The player can find himself by his own name, so he gets no button for applying.
  mApply.SetActive(!isFriend && role != Datas<Player>().RoleId());
}
void AddFriendUI::AddFriendItem::OnClickFriendItem() {
  Owner<FriendWindow>().ShowBombBox({mItem, ELookChackType_Add, mRoot});
}

void AddFriendUI::ShowUI(const Any& param) {
  // The reply reaches ReloadDatas through mProposals; until then the stored proposals are shown.
  if (IsLiveServer()) SendToServerFriendRecommend();
  Screen::ShowUI(param);
}
void AddFriendUI::HideUI() {
  mFound = mSocialFound = nullptr;
  // A reply that comes after the tab is hidden then no longer counts as an answer to this search.
  mSearches = false;
  Screen::HideUI();
  mName->SetQuietly("");
}
void AddFriendUI::ReloadDatas() {
  mServers.SetActive(!IsLiveServer());
  // LoadServerList only appends, so a second run would list the servers twice.
  if (mServerIds.empty()) LoadServerList();
  mRowItems.clear();
  if (const auto& found = IsLiveServer() ? mFound : mSocialFound) mRowItems.push_back(found);
  const FriendRecommendData& proposed = Datas<Friends>().FriendRecommendDatas;
  // FriendDatas and FriendFlags belong together by index and must stay equally long.
  for (std::size_t i = 0; IsLiveServer() && i < proposed.FriendDatas.size(); ++i)
    mRowItems.push_back(FriendItemData{.Data = proposed.FriendDatas[i], .Flag = proposed.FriendFlags[i]});
  mRows.Fill(mRowItems.size());
}

void AddFriendUI::LoadServerList() {
  for (const auto& row : EveryRow<StdServerName>()) {
    if (row->isshowlist != 1 || row->serverid == LastLoginServerID()) continue;
    const std::string name = ToText(row->servername);
    // OnClickFindButton finds the server by its text, so each text must be unique. A second
    // "Alpha" with id 12 becomes "Alpha (12)". mServerIds and the items must also grow together,
    // as one index serves both.
    const bool isTaken = std::ranges::find(mServers->items, name) != mServers->items.end();   // by another one
    mServerIds.push_back(row->serverid);
    mServers->items.push_back(isTaken ? Format("{0} ({1})", name, row->serverid) : name);
  }
  if (!mServerIds.empty()) mServers->SetQuietly(mServers->items[0]);
}

void AddFriendUI::OnClickFindButton() {
  if (IsLiveServer()) {
    // The proposals are dropped so that the result of the search stands alone.
    Datas<Friends>().FriendRecommendDatas = {};
    mFound = nullptr;
    SendToServerFriendFind(mName->Value());
  } else {
    const auto chosen = std::ranges::find(mServers->items, mServers->Value());
    mSocialFound = nullptr;
    mSearches = true;
    // The place of the chosen text gives the id: the third item takes mServerIds[2]. A text that
    // isn't listed sends 0.
    SendToServerRoleInfoByName(mName->Value(), chosen == mServers->items.end()
                                                   ? 0
                                                   : std::uint32_t(mServerIds[chosen - mServers->items.begin()]));
  }
  ReloadDatas();
}
void AddFriendUI::OnReceiveFriendFind(const TSM_FRIEND_FIND_ADD& found) {
  mFound = FriendItemData{.Data = found.friend_, .Flag = found.flag};
  ReloadDatas();
}
void AddFriendUI::OnReceiveSocialFriendFind(const PROTO_COMMON::TSM_QUERY_ROLE_INFO& found) {
  // The flag is read and cleared in one step, so a search takes one reply, and replies to requests
  // of other screens are ignored.
  if (!std::exchange(mSearches, false)) return;
  mSocialFound = FriendItemData{.SocialFriendInfo = found.role};
  ReloadDatas();
}

void AddFriendUI::Add(const FriendItemData& item) {
  if (!item.Data) {
    SendToServerSocialFriendAdd(item.SocialFriendInfo->ID);
    mSocialFound = nullptr;
    return ReloadDatas();
  }
  const std::string role = item.Data->role_id;
  SendToServerFriendAdd(role);
  FriendRecommendData& proposed = Datas<Friends>().FriendRecommendDatas;
  // Going backwards, an erase moves only entries that were already checked. Both lists lose the
  // same index, which keeps data and flags paired, and the loop runs on so that repeated entries
  // go too.
  for (std::size_t i = proposed.FriendDatas.size(); i-- > 0;)
    if (proposed.FriendDatas[i]->role_id.Get() == role) {
      proposed.FriendDatas.erase(proposed.FriendDatas.begin() + int(i));
      proposed.FriendFlags.erase(proposed.FriendFlags.begin() + int(i));
    }
  if (mFound && mFound->Data->role_id.Get() == role) mFound = nullptr;
  ReloadDatas();
}
