// Friends and members of the fleet who are here, to tick and to invite. Derive from it for what they are invited to.
#pragma once
#include "handlers/social/friends.h"
#include "handlers/social/social_team.h"
#include "ui/cells/PersonCard.h"
#include "ui/common/PopUp.h"
#include "ui/framework/ends_with.h"

// ReloadDatas offers each of the two columns its people; a column keeps its own ticks and number.
// OnClickInviteButton joins the ticks of both and hands them to the derived class.
class TeamInviteUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 protected:
  // Called with at least one role. The toast of success and the closing follow at once, without
  // waiting for an answer.
  virtual void SendToServerInvite(const List<std::string>& roles) = 0;

 private:
  struct Column : GUIGridCell {
    struct Row : GUIGridCell {
      void OnClickSelect();
      // Set by ShowRow; it is the key under which the row is found in mChosen.
      std::string mRole;
      Click mTouch{this, ".", &Row::OnClickSelect};
      Child<Sprite> mStar{this, "Star"}, mVIP{this, "VIPIcon"}, mLadder{this, "SprotsIcon"};
      Child<Label> mName{this, "FriendName"}, mNote{this, "Note"};
      Node mTick{this, "Tick"};
    };
    void Offer(const List<Person>& people);
    void ShowRow(Row& row, int index);
    void OnClickSelectAll();
    void ShowNumber();
    List<Person> mPeople;
    // Role ids, in the order they were ticked. After each Offer they are all among mPeople; OnOpen
    // empties them.
    List<std::string> mChosen;
    Child<Label> mNumber{this, "Number"};
    Click mAll{this, "All", &Column::OnClickSelectAll};
    GUIGrid<Row> mRows{this, "People", &Column::ShowRow};
  };
  // Nothing is stored here: ReloadDatas reads the toggle itself.
  void OnClickFBFriend() { ReloadDatas(); }
  void OnClickInviteButton();

  Child<Label> mFriendTitle{this, "InviteFriends/Title", "ID_Team_SelectFriend"};
  Child<Label> mGuildTitle{this, "InviteGuilds/Title", "ID_Team_Guild"};
  Slot<Column> mFriends{this, "InviteFriends"}, mGuild{this, "InviteGuilds"};
  Child<Toggle> mFBFriend{this, "FBFriend", &TeamInviteUILogic::OnClickFBFriend};   // abroad: no other friends
  Click mInviteCloseButton{this, "InviteCloseButton", &TeamInviteUILogic::OnClose};
  Click mInviteButton{this, "InviteButton", &TeamInviteUILogic::OnClickInviteButton, "ID_Team_InviteSelect"};
  // Friends who come or go rebuild both columns while the window is shown; ticks of those who
  // remain are kept.
  WhileShown mComeAndGo{this, &TeamInviteUILogic::ReloadDatas, OnReceiveFriendFlag, OnReceiveFriendUpdate};
  EndsWith mOver{this, OnDelegateReceiveSocialTeamDelete};
};

class SocialPveInvitePlayerFrame : public TeamInviteUILogic {   // into the player's team
 private:
  void SendToServerInvite(const List<std::string>& roles) override;
};
