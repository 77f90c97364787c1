// The team goes on talking while it waits. Folded it shows the last lines; opened, it covers the offers.
#pragma once
#include "teams/Chat.h"

class PushChat : public Chat {
 public:
  void Init() override;
  void UpdatePanelRange();

 private:
  void OnClickShowOrHide();
  bool mIsOpen = false;
  Node mScroll{this, "ChatScroll"}, mArrow{this, "ShowOrHide/Sprite"};
  Child<Sprite> mGround{this, "TeamChatBack"};
  Click mShowOrHide{this, "ShowOrHide", &PushChat::OnClickShowOrHide};
};
