// The chat's newest line, for screens of other features. A touch opens the chat, with the tabs that fit there.
//   Slot<NewSocialChatShowItem> mChat{this, "NewSocialChatObj"};   // its template: ChatStrip
//   mChat->ShowUI(GameUtil::SocialChatFunction::Team);             // whenever the screen comes up
#pragma once
#include "core/doors/chat.h"
#include "core/local_messages.h"
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

void OpenChatFrom(GameUtil::SocialChatFunction host, const std::string& text = "");   // text: ready to be sent

class NewSocialChatShowItem : public GUIGridCell {
 public:
  void ShowUI(GameUtil::SocialChatFunction host);
  void ClickOpenChat() { OpenChatFrom(mFunction); }

 protected:
  void ShowNewest();
  virtual void Show() { mGround.SetActive(!mLine->text.empty()); }
  Node mGround{this, "Ground"};
  Child<Label> mLine{this, "Line"};

 private:
  GameUtil::SocialChatFunction mFunction = GameUtil::SocialChatFunction::Main;
  Click mOpen{this, "Open?", &NewSocialChatShowItem::ClickOpenChat};
  WhileShown mTalk{this, &NewSocialChatShowItem::ShowNewest, MsgType_Chat, MsgCmd_Chat_MsgRecive};
  WhileShown mHistory{this, &NewSocialChatShowItem::ShowNewest, MsgType_Chat, MsgCmd_Chat_OnMsgHistory};
};
