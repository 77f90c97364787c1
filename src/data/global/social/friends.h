// The player's friends, and those who are blocked.
#pragma once
#include "data/global/store.h"

namespace PROTO_FRIEND {
struct TFriendData;
}

inline namespace GlobalDatas {
struct Friends : Facet {
  List<Ref<PROTO_FRIEND::TFriendData>> FriendBlackList;
  bool ChackFriendBlackList(const std::string& RoleID) const;
};
}
