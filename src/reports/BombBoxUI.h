// Beside the chosen line of a report: asks its player for friendship.
#pragma once
#include "ui/framework/screen.h"

class BombBoxUI : public GUIGridCell {
 public:
  void ShowUI(bool isAIControl, const std::string& roleId);   // not for the player himself or his friends
  void HideUI() { SetRootActive(false); }

 private:
  void OnClickFriendButton();
  Click mFriendButton{this, "FriendButton", &BombBoxUI::OnClickFriendButton, "ID_Rank_ApplyFriend"};
  std::string mRoleId;
  bool mIsAIControl = false;
};
