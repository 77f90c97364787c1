// The latest line of the lobby's chat. A touch opens the chat.
#pragma once
#include "core/doors/chat.h"
#include "ui/framework/gui_grid.h"

class ChatLine : public GUIGridCell {
 public:
  void ReloadDatas();
  void Cover(bool isCovered);   // the strip of ships lies there

 private:
  bool mIsCovered = false;
  Node mGround{this, "Ground"};
  Child<Label> mLine{this, "Line"};
  WhileShown mTalk{this, &ChatLine::ReloadDatas, OnReceiveChatContent};
};
