// The team talks in a room of the chat service. Servers without it pass the lines on themselves: those of three modules
// stand in one list, with invitations, which are left out.
#include "teams/Chat.h"

#include "core/switches.h"
#include "core/text/enumeration.h"
#include "core/text/typed_text.h"
#include "data/global/matches/team.h"
#include "data/global/social/chat_blacklist.h"
#include "data/global/social/chat_messages.h"
#include "data/global/social/social_team.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_TEAM.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "ui/chat/chat_cards.h"

void Chat::Init() {
  mChatContentInput->defaultText = Localise("ID_Chat_Contentinput");
  // The recorder gives up at once when no callback is set. It calls the virtual SendClip, so a
  // derived chat sends clips its own way.
  mVoiceRecord->RecordFinishedCallback = [this](const std::string& clip) { SendClip(clip); };
}

// Needs both the switch and a room number other than 0; until then Say takes the way without the
// service.
static bool HasRoom() {
  return gSwitches.IsUseNewChat && SocialChatSubSystem::SocialChannelToRoomId(SocialChatChannel_ROOMTEAM) != 0;
}
// Leaves out what has neither text nor clip, and what is silenced. A clip's text is its length
// followed by its words: "12' " and "hello" give "12' hello", or the length alone while the words
// aren't known.
std::optional<Chat::Line> Chat::LineOf(const MessageAdapter& message) {
  const auto clip = ClipOf(message);
  if ((message.Text().empty() && !clip) || IsSilenced(message)) return {};
  return Line{.name = NewChatHelpUtil::GetChatMessageName(message),
              .text = clip ? clip->length + clip->words : message.Text(),
              .clip = clip};
}
List<Chat::Line> Chat::TalkOf(int group) {
  List<Line> lines;
  for (const auto& message : Datas<MessageFeature>().GetMessageGroup(std::uint32_t(group)).Messages)
    if (const auto line = LineOf(*message)) lines.push_back(*line);
  return lines;
}
List<Chat::Line> Chat::Lines() {
  constexpr int kTeamTalk = 9;   // the group of its room
  List<Line> lines;
  if (HasRoom()) lines = TalkOf(kTeamTalk);
  // Told lines stand below those of the room, whatever their times: the two lists are joined, not
  // sorted.
  for (const Line& line : ToldLines()) lines.push_back(line);
  return lines;
}
List<Chat::Line> Chat::ToldLines() {
  List<Line> lines;
  // The store holds mixed types. An entry that is none of these three chats is passed over.
  for (const Any& said : Datas<LobbyChat>().TeamDataList) {
    if (const auto* party = said.TryGet<Ref<PROTO_CLIENT_TEAM::TSM_CHAT>>())
      lines.push_back({(*party)->Name, (*party)->Chat_Text});
    else if (const auto* team = said.TryGet<Ref<PROTO_SOCIAL_TEAM::TSCM_TEAM_CHAT>>())
      lines.push_back({(*team)->Chat_Role->RoleName, (*team)->Chat_Text});
    else if (const auto* boss = said.TryGet<Ref<PROTO_FLEET_BOSS::TSM_BOSS_CHAT>>())
      lines.push_back({(*boss)->role_name, (*boss)->txt});
  }
  return lines;
}
void Chat::UpdateChatData() {
  // The lines must be replaced before the table is filled: ShowLine and the buttons of each row
  // look them up by index.
  mLines = Lines();
  mChatTable.FillTalk(mLines.size());
}
// Brackets are the label's colour marks, so "[FF0000]hi" becomes "*FF0000*hi". It is applied to
// what is sent and again to what is shown.
static std::string Plain(const std::string& text) {   // without what would colour or break it
  return Replace(Replace(OnOneLine(text), "[", "*"), "]", "*");
}
void Chat::ShowLine(ChatItem& line, int row) {
  const auto& [name, text, colour, clip] = mLines[row];
  // The clip's mark is added after Plain, since it has colour brackets of its own which must
  // survive. "[-]" ends the colour of the name.
  line.mTeamChatContent->text = Labelled(colour + Plain(name) + "[-]", Plain(text)) + (clip ? clip->mark : "");
  line.mPlay.SetActive(bool(clip));
  // Offered only while the words are unknown; once they are stored, they are part of the text.
  line.mToText.SetActive(clip && clip->words.empty());
}

void Chat::SetChatContentInput(const std::string& text) {
  mChatContentInput->Set(text);
  mChatContentInput->SetSelected(true);
}
void Chat::OnClickChatSendButton() {
  const std::string text = Plain(mChatContentInput->Value());
  // When Say returns false, the text stays in the field and the table doesn't move.
  if (text.empty() || !Say(text)) return;
  mChatContentInput->Set("");
  mChatTable.MoveToLast();   // where his line comes
}
bool Chat::Say(const std::string& text) {
  if (HasRoom())
    SocialChatSubSystem::SendTextMessage(SocialChatChannel_ROOMTEAM, text);
  else
    Tell(text);
  return true;
}
// The social team goes before the older one, which counts only if it has members. With neither,
// nothing is sent.
void Chat::Tell(const std::string& text) {
  if (Datas<SocialTeam>().GetSocialETeamType())
    SendToServerSocialTeamChat(text);
  else if (!Datas<Team>().TeamInfo->MemberInfo.empty())
    SendToServerTeamChatContent(text);
}

// Chooses the team in the same order as Tell, and doesn't ask for the room: clips recorded here go
// by the team's own message even where texts go through the service.
void Chat::SendClip(const std::string& clip) {
  if (Datas<SocialTeam>().GetSocialETeamType())
    SendToServerSocialTeamVoice(clip);
  else if (!Datas<Team>().TeamInfo->MemberInfo.empty())
    SendToServerPlayerVoice(clip);
}
void Chat::OnTeamVoice(const PROTO_SOCIAL_TEAM::TSCM_TEAM_VOICE& spoken) {
  mVoiceRecord->AddVoice(spoken.Role->RoleID, spoken.DataStream);
}
void Chat::OnPartyVoice(const PROTO_CLIENT_TEAM::TSM_VOICE& spoken) {
  mVoiceRecord->AddVoice(spoken.RoleId, spoken.DataStream);
}
