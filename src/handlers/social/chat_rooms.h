// The rooms of the chat, and the player's account there: SocialChatSubSystem (core/doors/chat.h) keeps what comes.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {

void SendSocialChatIMState();
void SendSocialChatIMInfo();
void SendIMLaBa(const std::string& text);   // a horn, which all servers hear; bad words are masked
}
