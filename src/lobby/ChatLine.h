// The latest line of whatever was said or broadcast. A touch opens the chat.
#pragma once
#include "data/global/social/chat.h"
#include "ui/chat/NewSocialChatShowItem.h"

class ChatLine : public NewSocialChatShowItem {
 public:
  void ReloadDatas();           // a line that came while nobody was here to show it
  void Cover(bool isCovered);   // the strip of ships lies there

 private:
  void OnReceiveChatContent(const Any& message);
  void Show() override;
  bool mIsCovered = false;
  WhileShown mBroadcasts{this, &ChatLine::OnReceiveChatContent, OnMainUIChatContent};
};
