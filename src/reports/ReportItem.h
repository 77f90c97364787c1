// One player's line in the list of a report. Templates name the columns that they show: `ReportRow`.
#pragma once
#include "ui/framework/screen.h"

namespace PROTO_MATCH {
struct TReportPlayer;
}

// Beside the chosen line: asks its player for friendship.
class BombBoxUI : public GUIGridCell {
 public:
  void ShowUI(bool isAIControl, const std::string& roleId);   // not for the player himself
  void HideUI() { SetRootActive(false); }

 private:
  void OnClickFriendButton();
  Click mFriendButton{this, "FriendButton", &BombBoxUI::OnClickFriendButton, "ID_Rank_ApplyFriend"};
  std::string mRoleId;
  bool mIsAIControl = false;
};

class ReportItem : public GUIGridCell {
 public:
  void Init() override;
  void InitReport(const Ref<PROTO_MATCH::TReportPlayer>& player, int ownCamp);   // its index is the rank
  void SetHighlight(bool active);
  void PlayEffect();   // the lines come in one after the other
  const std::string& RoleId() const { return mRoleId; }

 private:
  void OnClickItem();
  void ShowRank(int rank);
  void ShowFigures();
  Child<Label> mRank{this, "Rank"}, mName{this, "Name"}, mShip{this, "Ship"}, mServerName{this, "ServerName?"};
  Child<Label> mKill{this, "Kill"}, mHurt{this, "Hurt"}, mDeath{this, "Death"}, mAssists{this, "Assists"};
  Child<Label> mLighting{this, "Lighting?"}, mBounty{this, "Bounty?"}, mBeHurt{this, "BeHurt?"};
  Child<Sprite> mRankBg{this, "RankBg"}, mRankBg2{this, "RankBg2?"}, mFlagIcon{this, "Flag?"};
  Child<Sprite> mBgLeft{this, "BgLeft"};
  Node mBgRight{this, "BgRight?"};   // the ground of every other line
  Node mMvp{this, "Mvp"}, mMvpBG{this, "MvpBG?"}, mHighlightSprite{this, "Selected"}, mSelf{this, "Self"};
  Slot<BombBoxUI> mBombBox{this, "BombBoxUI"};
  Click mItem{this, ".", &ReportItem::OnClickItem};
  Ref<PROTO_MATCH::TReportPlayer> mReportPlayer;
  std::string mRoleId;
};
