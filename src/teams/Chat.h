// What a team says to each other, with a line to write: `Slot<Chat> mChat{this, "Chat"};`, fragment `TeamChat`. Derive
// from it for others who talk.
#pragma once
#include "core/local_messages.h"
#include "data/global/social/chat.h"
#include "engine/widgets/controls.h"
#include "handlers/social/social_team.h"
#include "handlers/social/team.h"
#include "teams/TeamVoiceRecordPlay.h"
#include "teams/clips.h"
#include "ui/lists/GUITable.h"

namespace PROTO_CLIENT_TEAM {
struct TSM_VOICE;
}
namespace PROTO_SOCIAL_TEAM {
struct TSCM_TEAM_VOICE;
}

class Chat : public GUIGridCell {
 public:
  void Init() override;
  void UpdateChatData();   // from the store
  void SetChatContentInput(const std::string& text);
  TeamVoiceRecordPlay& VoiceRecord() { return *mVoiceRecord; }

 protected:
  struct Line {
    std::string name, text, colour = "[C18823]";   // of the name
    std::optional<SpokenLine> clip;                // what he said, in place of a text
  };
  static std::optional<Line> LineOf(const MessageAdapter& message);   // none: nothing that stands here
  static List<Line> TalkOf(int group);                                // of the chat service
  virtual List<Line> Lines();                                         // the oldest first
  static List<Line> ToldLines();                                      // those that came without the chat service
  virtual bool Say(const std::string& text);                          // false: it stays in the field
  static void Tell(const std::string& text);   // without the chat service: the team of all servers, or the older one
  virtual void SendClip(const std::string& clip);
  Child<InputField> mChatContentInput{this, "ChatContentInput"};

 private:
  struct ChatItem : GUIGridCell {
    void Play() { Owner<Chat>().mLines[Index()].clip->play(); }
    void PutIntoWords() { Owner<Chat>().mLines[Index()].clip->putIntoWords(); }
    Child<Label> mTeamChatContent{this, "TeamChatContent"};
    Click mPlay{this, "Play", &ChatItem::Play};
    Click mToText{this, "ToTextBtn", &ChatItem::PutIntoWords, "ID_NewChat_VoiceToText"};
  };
  int KindOf(int) { return 0; }
  void ShowLine(ChatItem& line, int row);
  void OnClickChatSendButton();
  void StartClip(int seconds) { mVoiceRecord->StartClip(seconds); }
  void OnTeamVoice(const PROTO_SOCIAL_TEAM::TSCM_TEAM_VOICE& spoken);
  void OnPartyVoice(const PROTO_CLIENT_TEAM::TSM_VOICE& spoken);

  List<Line> mLines;
  GUITable<ChatItem> mChatTable{this, "ChatTable", {"ChatMessageItem"}, &Chat::KindOf, &Chat::ShowLine};
  Slot<TeamVoiceRecordPlay> mVoiceRecord{this, "VoiceButton"};
  Click mChatSendButton{this, "SendButton", &Chat::OnClickChatSendButton, "ID_Chat_SendButton"};
  WhileShown mNews{this, &Chat::UpdateChatData, OnMainUIChatContent};
  WhileShown mConsole{this, &Chat::StartClip, OnRecordClip};
  WhileShown mTeamVoice{this, &Chat::OnTeamVoice, OnDelegateReceiveSocialTeamVoice},
      mPartyVoice{this, &Chat::OnPartyVoice, OnReceiveRealVoice};
  WhileShown mTalk{this, &Chat::UpdateChatData, MsgType_Chat, MsgCmd_Chat_MsgRecive};
  WhileShown mClips{this, &Chat::UpdateChatData, OnClipChanged};
  WhileShown mHistory{this, &Chat::UpdateChatData, MsgType_Chat, MsgCmd_Chat_OnMsgHistory};
};
