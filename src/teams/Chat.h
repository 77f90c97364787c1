// What a team says to each other, with a line to write: `Slot<Chat> mChat{this, "Chat"};`, fragment `TeamChat`. Derive
// from it for others who talk.
#pragma once
#include "core/local_messages.h"
#include "data/global/social/chat.h"
#include "engine/widgets/controls.h"
#include "teams/TeamVoiceRecordPlay.h"
#include "ui/lists/GUITable.h"

class Chat : public GUIGridCell {
 public:
  void Init() override;
  void UpdateChatData();   // from the store
  void SetChatContentInput(const std::string& text);
  TeamVoiceRecordPlay& VoiceRecord() { return *mVoiceRecord; }

 protected:
  struct Line {
    std::string name, text, colour = "[C18823]";   // of the name
  };
  virtual List<Line> Lines();                  // the oldest first
  static List<Line> ToldLines();               // those that came without the chat service
  virtual bool Say(const std::string& text);   // false: it stays in the field
  static void Tell(const std::string& text);   // without the chat service: to the social team, else to the older one

 private:
  struct ChatItem : GUIGridCell {
    Child<Label> mTeamChatContent{this, "TeamChatContent"};
  };
  int KindOf(int) { return 0; }
  void ShowLine(ChatItem& line, int row);
  void OnClickChatSendButton();

  List<Line> mLines;
  GUITable<ChatItem> mChatTable{this, "ChatTable", {"ChatMessageItem"}, &Chat::KindOf, &Chat::ShowLine};
  Slot<TeamVoiceRecordPlay> mVoiceRecord{this, "VoiceButton"};
  Child<InputField> mChatContentInput{this, "ChatContentInput"};
  Click mChatSendButton{this, "SendButton", &Chat::OnClickChatSendButton, "ID_Chat_SendButton"};
  WhileShown mNews{this, &Chat::UpdateChatData, OnMainUIChatContent};
  WhileShown mTalk{this, &Chat::UpdateChatData, MsgType_Chat, MsgCmd_Chat_MsgRecive};
};

// Talks to the player's team without the chat service, whoever hosts it.
class SocialTeamChat : public Chat {
 public:
  void ClearChatItem();   // forgets what was said

 private:
  List<Line> Lines() override;
  bool Say(const std::string& text) override { return Tell(text), true; }
};
