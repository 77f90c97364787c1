// The latest line of whatever was said or broadcast. A touch opens the chat.
#pragma once
#include "data/global/social/chat.h"
#include "ui/framework/gui_grid.h"

class ChatLine : public GUIGridCell {
 public:
  void ReloadDatas();           // a line that came while nobody was here to show it
  void Cover(bool isCovered);   // the strip of ships lies there

 private:
  void OnReceiveChatContent(const Any& message);
  void Show();
  bool mIsCovered = false;
  Node mGround{this, "Ground"};
  Child<Label> mLine{this, "Line"};
  WhileShown mTalk{this, &ChatLine::OnReceiveChatContent, OnMainUIChatContent};
};
