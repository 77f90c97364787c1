// Looks up friends.
#include "data/global/social/friends.h"

#include "messages/PROTO_FRIEND.h"

bool Friends::IsHasFriendBlackList(const std::string& id) const {
  return std::any_of(FriendBlackList.begin(), FriendBlackList.end(),
                     [&](auto& entry) { return ToText(entry->role_id) == id; });
}
