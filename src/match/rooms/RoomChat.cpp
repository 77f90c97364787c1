// With the chat service, lines come through its room and carry the side as a tag.
#include "match/rooms/RoomChat.h"

#include "core/switches.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/rooms.h"
#include "data/global/social/chat.h"
#include "data/global/social/chat_messages.h"
#include "engine/lang/localise.h"
#include "handlers/guild/guild.h"
#include "messages/CHAT_SERVICE.h"
#include "messages/PROTO_CLIENT_GLOBAL_ROOM.h"

// Gathers the talk of a room from two sources into one list and sends the player's words by one of
// three ways. The chosen channel decides first: Fleet goes to the guild chat, the others to the
// chat service if it is usable, or else to the game server. A button steps through the channels
// that are open to the player.
static constexpr const char* kNames[] = {"ID_Room_RoomChatType", "ID_Room_Chat_TeamType", "ID_Room_FleetChatType"};
// Both tables are indexed by Channel, so a new channel needs an entry in each, at the same place.
static constexpr const char* kColours[] = {"[81BDF3]", "[63D98C]", "[E0A070]"};
static constexpr const char* kOwnSide = "1";   // the tab of the chat's window

void RoomChat::Init() {
  Chat::Init();
  mChatContentInput->defaultText = Localise("ID_Room_ChatDefaultText");
  ShowChannel();
}
// Needs the switch and a room id other than 0. It is asked at each use, so the way can change
// while the chat is open.
static bool HasService() {
  return gSwitches.IsUseNewChat && SocialChatSubSystem::SocialChannelToRoomId(SocialChatChannel_ROOM) != 0;
}

Chat::Line RoomChat::Said(Channel channel, const std::string& name, const std::string& text) {
  return {Format("【{0}】{1}", Localise(kNames[channel]), name), text, kColours[channel]};
}
// Lines of the service come first, then those of the lobby's list, which is read with or without
// the service. They aren't sorted by time.
List<Chat::Line> RoomChat::Lines() {
  constexpr int kRoomTalk = 8;   // the group of the service's room
  List<Line> lines;
  if (HasService())
    for (const auto& message : Datas<MessageFeature>().GetMessageGroup(kRoomTalk).Messages)
      if (auto line = LineOf(*message)) {
        const Channel channel = message->MessageExt->ChatTag == kOwnSide ? OwnSide : WholeRoom;
        // Only name and colour are replaced, so whatever else LineOf has filled in stays.
        const Line marked = Said(channel, line->name, line->text);
        line->name = marked.name;
        line->colour = marked.colour;
        lines.push_back(*line);
      }
  for (const auto& said : Datas<LobbyChat>().RoomChatDataList) {
    // Say sends the number of the side as the type, so all that is neither WholeRoom nor Fleet
    // counts as a side's talk.
    const Channel channel = said->ChatType == PROTO_CLIENT_GLOBAL_ROOM::WholeRoom ? WholeRoom
                            : said->ChatType == PROTO_CLIENT_GLOBAL_ROOM::Fleet   ? Fleet
                                                                                  : OwnSide;
    lines.push_back(Said(channel, said->Name, said->Chat_Text));
  }
  return lines;
}
bool RoomChat::Say(const std::string& text) {
  const int side = Datas<BattleRoom>().GetMyRoomTeamType();
  if (mChannel == Fleet) {
    OnSendToServerGuildChat(text);
    return true;
  }
  // MayUse is asked only when the channel is switched. The player may have lost his side since
  // then, so this is checked again.
  if (mChannel == OwnSide && !side) return false;
  if (HasService())
    return SocialChatSubSystem::SendTextMessage(
        SocialChatChannel_ROOM, text,
        mChannel == OwnSide ? SocialChatSubSystem::ToWhom{.tag = std::to_string(side), .typeTag = kOwnSide}
                            : SocialChatSubSystem::ToWhom{.tag = "0", .typeTag = "0"});
  return SendToServerRoomChat(text, mChannel == OwnSide ? side : int(PROTO_CLIENT_GLOBAL_ROOM::WholeRoom));
}

// OwnSide is for members of TeamA and TeamB only, so those who look on don't get it. Fleet needs a
// guild.
bool RoomChat::MayUse(Channel channel) const {
  const int side = Datas<BattleRoom>().GetMyRoomTeamType();
  const bool isFighting = side == PROTO_CLIENT_GLOBAL_ROOM::TeamA || side == PROTO_CLIENT_GLOBAL_ROOM::TeamB;
  return channel == WholeRoom || (channel == OwnSide ? isFighting : bool(Datas<Guild>().GuildInfo));
}
void RoomChat::OnClickChatTypeButton() {
  // Ends because WholeRoom may be used in any case. With neither side nor guild, the step from 0
  // passes 1 and 2, and (2 + 1) % 3 is WholeRoom again.
  do mChannel = Channel((mChannel + 1) % std::size(kNames));
  while (!MayUse(mChannel));
  ShowChannel();
}
void RoomChat::ShowChannel() { mChatTypeButton.SetText(Localise(kNames[mChannel])); }

void RoomChat::OnVoice(const PROTO_CLIENT_GLOBAL_ROOM::TSM_VOICE& spoken) {
  VoiceRecord().AddVoice(spoken.RoleID, spoken.DataStream);
}
