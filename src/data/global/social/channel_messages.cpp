// Keeps messages by channel.
#include "data/global/social/channel_messages.h"

#include "data/global/records.h"
#include "messages/SOCIAL_COMMON_CHAT.h"
using SOCIAL_COMMON_CHAT::Message;

// Appends each message to its channel's list, which the first message creates; reading leaves the
// map as it is.
List<Ref<Message>> ChannelMessages::GetMessageList(std::uint32_t channel) const {
  return ValueAt(mMessageFliter, channel);
}
void ChannelMessages::AddMessage(std::uint32_t channel, const Ref<Message>& message) {
  mMessageFliter[channel].push_back(message);
}
