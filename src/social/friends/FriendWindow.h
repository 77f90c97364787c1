// What the windows of friends share: how many there are of how many, and the box with all that can be done with a
// player whose row was touched.
#pragma once
#include "social/friends/FriendBombBoxUILogic.h"

class FriendWindow : public Screen {
 public:
  void OnClose() override { mBombBox->IsVisible() ? mBombBox->HideUI() : Close(); }   // the box first
  void ShowBombBox(const FriendBombBoxUILogic::Touched& touched) { mBombBox->ShowUI(touched); }

 protected:
  void ShowFriendNumber(bool isBlacklist);
  static void ShowCount(Label& label, std::size_t count, int most);   // red above the limit

 private:
  Child<Label> mFriendNumber{this, "FriendNumber"};
  Part<FriendBombBoxUILogic> mBombBox{this, "BombBox"};
};
