// This server and the others keep lists of their own.
#include "social/friends/BlackListUI.h"

#include "data/global/records.h"
#include "data/global/social/friends.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_COMMON.h"
#include "messages/PROTO_FRIEND.h"
#include "social/friends/NewFriendUILogic.h"

// Turns the blocked players of the current mode into Person entries, sorts them and shows one row
// for each. The delete button only sends a request; the row goes when a later event reloads the
// list.
const TemplateOf<BlackListUI> kTemplate{"FriendFrameSubUI/FriendBlackSubUI"};
const TabOf<NewFriendUILogic> kTab{Friend_Blacklist, "BlackListFriendButton", "ID_Friend_BlackList",
                                   typeid(BlackListUI)};

void BlackListUI::ReloadDatas() {
  mPeople.clear();
  if (NewFriendUILogic::IsLiveServerFlag()) {
    for (const auto& data : Datas<Friends>().FriendBlackList) {
      mPeople.push_back(PersonOf(FriendItemData{.Data = data}));
      // The time of the relation's change replaces what PersonOf put into left, so the sort below
      // goes by it.
      mPeople.back().left = data->relation_change_time;
    }
  } else {
    for (const auto& role : Datas<Friends>().FriendSocialRoleInfoBlackList()) mPeople.push_back(PersonOf(*role));
  }
  // A left of 0 comes first, then the larger values: 400, 0 and 900 end up as 0, 900, 400. Equal
  // ones keep their order.
  std::ranges::stable_sort(mPeople, {}, [](const Person& one) { return std::pair(one.left != 0, -one.left); });
  mRows.Fill(mPeople.size());
}
void BlackListUI::ShowRow(BlackItem& row, int index) {
  const Person& person = mPeople[index];
  row.ShowPerson(person);
  row.mServer.SetActive(!person.server.empty());
  row.mServer->text = person.server;
  row.mRoleId = person.roleId;
}
void BlackListUI::BlackItem::OnClickDeleteBtn() {
  if (NewFriendUILogic::IsLiveServerFlag())
    SendToServerRemoveBlackList(mRoleId);
  else
    SendToServerRemoveSocialBlackList(mRoleId);
}
