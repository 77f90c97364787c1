// What the guild says, with a line to write: `Slot<DuplicateChat> mChat{this, "ChatInfo"};`
#pragma once
#include "data/global/social/chat.h"
#include "engine/widgets/controls.h"
#include "ui/lists/GUITable.h"

// A chat cell that keeps its lines as ready texts and shows them through a table. mNews ties
// UpdateChatData to OnMainUIChatContent, and the owner may also call it directly when it redraws
// itself.
class DuplicateChat : public GUIGridCell {
 public:
  void Init() override;
  void UpdateChatData();

 private:
  struct DuplicateChatItem : GUIGridCell {
    Child<Label> mLabel{this, "ChatContentLabel"};
  };
  // The table is given a single template, so each row answers with the same kind.
  int KindOf(int) { return 0; }
  void ShowLine(DuplicateChatItem& line, int row);
  void OnClickChatSendButton();

  GUITable<DuplicateChatItem> mLines{
      this, "ChatGrid", {"ChatMessageItem"}, &DuplicateChat::KindOf, &DuplicateChat::ShowLine};
  Child<InputField> mChatContentInput{this, "ChatInput"};
  Click mChatSendButton{this, "ChatSendButton", &DuplicateChat::OnClickChatSendButton, "ID_Room_Chat_SendButton"};
  WhileShown mNews{this, &DuplicateChat::UpdateChatData, OnMainUIChatContent};
  List<std::string> mTexts;
};
