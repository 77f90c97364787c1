// This server and all others count on their own.
#include "social/friends/FriendWindow.h"

#include "data/global/social/friends.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_SOCIAL_FRIEND.h"
#include "social/friends/NewFriendUILogic.h"

// Writes a count against its limit, and picks which count that is. ShowFriendNumber chooses among
// four pairs, by blacklist or friends and by IsLiveServerFlag, so that a list is measured against
// its own limit, and ShowCount writes and colours it. A full list is still grey: 50 of 50 is grey,
// 51 of 50 is red.
void FriendWindow::ShowCount(Label& label, std::size_t count, int most) {
  label.text = Format("{0}/{1}", count, most);
  // The cast keeps the comparison signed; as an unsigned one it would turn a negative limit into a
  // huge number.
  label.color = int(count) > most ? Colour4{1, 0, 0, 1} : Colour4{200 / 255.f, 200 / 255.f, 200 / 255.f, 1};
}
void FriendWindow::ShowFriendNumber(bool isBlacklist) {
  const Friends& friends = Datas<Friends>();
  const bool isLiveServer = NewFriendUILogic::IsLiveServerFlag();
  if (isBlacklist && isLiveServer)
    ShowCount(*mFriendNumber, friends.FriendBlackList.size(), friends.FriendBlackListMaxnum);
  else if (isBlacklist)
    ShowCount(*mFriendNumber, friends.FriendSocialRoleInfoBlackList().size(), friends.FriendSocialBlackListMaxnum);
  else if (isLiveServer)
    ShowCount(*mFriendNumber, friends.GetFriendList(PROTO_FRIEND::E_RELATION_TYPE_FRIEND).size(),
              friends.FriendMaxNumber);
  else
    ShowCount(*mFriendNumber, friends.GetSocialFriendRelationList(PROTO_SOCIAL_FRIEND::ERELATION_TYPE_Friend).size(),
              friends.SocialFriendMaxNumber);
}
