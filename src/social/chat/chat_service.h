// What the chat's screens ask of the service. Everybody else goes by core/doors/chat.h.
#pragma once
#include "data/global/social/chat_messages.h"

namespace SocialChatSubSystem {
bool IsLogined();
int LoginErrorCode();    // how far the login is: 1 to 6, 200; any other: why it failed
void CheckChatState();   // goes on with a step that has taken too long
bool IsMute();
std::uint64_t MuteTime();                   // Unix seconds
int GetSocialRoomStateError(int channel);   // 200: the player is in its room; -1: he isn't; others: why not
std::string GetSocialChannelGroupId(int channel);

// Older lines; MsgCmd_Chat_OnMsgHistory tells that they have come.
void FetchHistory(const SocialChatTagTypeClass& tab);
void FetchHistoryWith(const std::string& account);
bool IsHistoryAwaited(const SocialChatTagTypeClass& tab);   // nobody knows yet what was said there

// News of talks: lines that nobody has read yet
int UnreadIn(std::uint32_t tab);
int UnreadOf(const std::string& account);
void MarkRead(std::uint32_t tab, const std::string& account = "");
}
