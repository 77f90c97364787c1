// Names and colours of the chat, and what players wrote, safe to be put among marked-up texts.
#pragma once
#include <string>

#include "core/lookups/chat_tabs.h"
#include "engine/lang.h"

// On one line, letter by letter: nothing in it is markup. Codes of emoji, "E05", become pictures.
std::string AsTyped(std::string_view typed);
// What is said in a country. A place that somebody shared, by ID_SLGWar_ShareGrid, is told with its link and in the
// reader's language.
std::string AsSaidInCountry(std::string_view text);
std::string WithEmoji(std::string_view text);      // for the field in which it is written
std::string WithoutEmoji(std::string_view text);   // codes again: that is what is sent
int EmojiIn(std::string_view text);                // how many, if there is nothing else; 0: there is
const List<std::string>& EmojiNames();             // "E01", "E02" …
// Puts values into "{0}" to "{9}"; any other brace stays, so that texts of players are safe here.
std::string PutIn(std::string_view text, const List<std::string>& values);

namespace NewChatHelpUtil {
std::string GetChatChannelGroupName(int channel, const std::string& tag);   // "[World] "
std::string GetChatChannelName(int channel, const std::string& tag);
std::string GetChatChannelTagName(const SocialChatTagTypeClass& tab);
std::string SetNameTitle(const std::string& name, std::uint32_t vip, bool isOwn);   // with his VIP mark
std::string ServerMark(const std::string& server);   // " [Dawn Harbour]" behind a name; empty: none
}
