// What a team says to each other, with a line to write: `Slot<Chat> mChat{this, "Chat"};`, fragment `TeamChat`.
#pragma once
#include "data/global/social/chat.h"
#include "engine/widgets/controls.h"
#include "social/teams/TeamVoiceRecordPlay.h"
#include "ui/lists/GUITable.h"

// Shows the team's talk as a table of lines, with an input field, a send button and voice
// recording. UpdateChatData fills mLines from the store, and ShowLine writes the table's rows from
// them. Two signals lead to the same refill.
class Chat : public GUIGridCell {
 public:
  void Init() override;
  void UpdateChatData();   // from the store
  void SetChatContentInput(const std::string& text);
  TeamVoiceRecordPlay& VoiceRecord() { return *mVoiceRecord; }

 private:
  struct ChatItem : GUIGridCell {
    Child<Label> mTeamChatContent{this, "TeamChatContent"};
  };
  // Picks a row's template by its index in the table's list of names. That list has one entry, so
  // 0 fits each row.
  int KindOf(int) { return 0; }
  void ShowLine(ChatItem& line, int row);
  void OnClickChatSendButton();

  struct Line {
    std::string name, text;
  };
  // The lines as the table shows them. ShowLine's row numbers refer to this list, so it and the
  // table have to change together.
  List<Line> mLines;
  GUITable<ChatItem> mChatTable{this, "ChatTable", {"ChatMessageItem"}, &Chat::KindOf, &Chat::ShowLine};
  Slot<TeamVoiceRecordPlay> mVoiceRecord{this, "VoiceButton"};
  Child<InputField> mChatContentInput{this, "ChatContentInput"};
  Click mChatSendButton{this, "SendButton", &Chat::OnClickChatSendButton, "ID_Chat_SendButton"};
  WhileShown mNews{this, &Chat::UpdateChatData, OnMainUIChatContent};
  WhileShown mTalk{this, &Chat::UpdateChatData, MsgType_Chat, MsgCmd_Chat_MsgRecive};
};
