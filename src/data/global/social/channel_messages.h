// What was said in each channel of the lobby's chat, and who the speakers are.
#pragma once
#include "data/global/store.h"

namespace PROTO_COMMON {
struct TSimpRoleInfo;
}
namespace SOCIAL_COMMON_CHAT {
struct Message;
}

inline namespace GlobalDatas {
struct ChannelMessages : Facet {
  // By the channel's number; the oldest comes first.
  List<Ref<SOCIAL_COMMON_CHAT::Message>> GetMessageList(std::uint32_t id) const;
  void AddMessage(std::uint32_t id, const Ref<SOCIAL_COMMON_CHAT::Message>& message);

  Dict<std::string, Ref<PROTO_COMMON::TSimpRoleInfo>> mSimpleRoleInfos;
  void AddSimpleRole(const std::string& key, const Ref<PROTO_COMMON::TSimpRoleInfo>& role) {
    mSimpleRoleInfos[key] = role;
  }

 private:
  Dict<std::uint32_t, List<Ref<SOCIAL_COMMON_CHAT::Message>>> mMessageFliter;
};
}
