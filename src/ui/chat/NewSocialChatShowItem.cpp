// Shows the first tab of the host's.
#include "ui/chat/NewSocialChatShowItem.h"

#include "core/switches.h"
#include "data/global/matches/rooms.h"
#include "data/global/matches/team.h"
#include "data/global/player/server_settings.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/chat_messages.h"
#include "data/global/social/social_team.h"
#include "messages/CHAT_SERVICE.h"
#include "ui/chat/chat_cards.h"
#include "ui/chat/chat_texts.h"
using GameUtil::SocialChatFunction;

// A player in a team or a room talks there, wherever he opens the chat.
static SocialChatFunction FunctionFrom(SocialChatFunction host) {
  using enum SocialChatFunction;
  const bool hasTeam = bool(Datas<SocialTeam>().SocialTeamInfo);
  // The order of these tests decides: Esport and Battle are settled before any team or room is
  // looked at.
  if (host == Esport) return Esport;
  if (host == Battle) return Main;
  if (host != Main) return hasTeam ? Team : Room;
  // In a ::Team, a player without SocialTeamInfo gets Main even if there is RoomData, because this
  // line returns before the room is asked for.
  if (Datas<::Team>().IsTheTeam()) return hasTeam ? Team : Main;
  return Datas<BattleRoom>().RoomData ? Room : Main;
}
void OpenChatFrom(SocialChatFunction host, const std::string& text) {
  OpenSocialChatUI({.function = FunctionFrom(host), .content = text});
}

void NewSocialChatShowItem::ShowUI(SocialChatFunction host) {
  constexpr int kComesBack = 2;   // it led to another screen, which is closed now
  // This must be set first: ShowNewest takes its tab from mFunction, and ClickOpenChat opens the
  // chat with it.
  mFunction = host;
  ShowNewest();
  if (gSwitches.IsUseNewChat && Datas<LobbyFlags>().MemberInfoDetialState == kComesBack) ClickOpenChat();
}
void NewSocialChatShowItem::ShowNewest() {
  if (!gSwitches.IsUseNewChat) return;
  // Only the first tab counts, so each function that a host passes needs at least one.
  const auto& tab = GameUtil::GetSocialChatTypesFromFunction(mFunction)[0];
  const auto& lines = Datas<MessageFeature>().GetMessageGroup(GameUtil::GetSocialChatMessageFeature(tab)).Messages;
  if (lines.empty()) {
    // Show hides the ground when the text is empty, so the text is cleared before it is called.
    mLine->text.clear();
    return Show();
  }
  const MessageAdapter& newest = *lines.back();
  const auto kind = newest.ChatType();
  // Returning without Show leaves the previous line as it was. Older messages are not searched for
  // one that could be shown.
  if (IsSilenced(newest) || kind == SocialChatType::REDPACKASKRE || kind == SocialChatType::REDPACKGET) return;
  // MessageExt may be null; the channel is then named with an empty tag.
  mLine->text = NewChatHelpUtil::GetChatChannelGroupName(
                    newest.Channel(), newest.MessageExt ? newest.MessageExt->ChatTag.Get() : std::string()) +
                NewChatHelpUtil::GetChatMessageName(newest) + ": " + NewChatHelpUtil::TextOf(newest);
  Show();
}
