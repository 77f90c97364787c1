// The same lines as in the lobby.
#include "guild/raids/DuplicateChat.h"

#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/guild/guild.h"
#include "lobby/chat_lines.h"

// Turns the stored guild messages into text lines and sends what the player writes. UpdateChatData
// rebuilds mTexts and then fills mLines, whose rows ShowLine reads back from mTexts by index, so
// the two must change together.
void DuplicateChat::Init() { mChatContentInput->defaultText = Localise("ID_Room_ChatDefaultText"); }
void DuplicateChat::UpdateChatData() {
  mTexts.clear();
  for (const Any& said : Datas<LobbyChat>().GuildDataList)
    if (const auto line = ChatLineOf(said); line && !line->empty()) mTexts.push_back(*line);
  mLines.FillTalk(mTexts.size());
}
void DuplicateChat::ShowLine(DuplicateChatItem& line, int row) { line.mLabel->text = mTexts[row]; }
void DuplicateChat::OnClickChatSendButton() {
  // "[b]hi" goes out as "*b*hi". Empty text sends nothing and does not move the list.
  const std::string text = Replace(Replace(mChatContentInput->Value(), "[", "*"), "]", "*");
  if (text.empty()) return;
  OnSendToServerGuildChat(text);
  mChatContentInput->Set("");
  mLines.MoveToLast();   // where his line comes
}
