// One player's line in the list of a report. Templates name the columns that they show: `ReportRow`, `LadderRow`.
#pragma once
#include "reports/BombBoxUI.h"
#include "reports/GiftButton.h"

// By kills, then by damage; the best first.
List<Ref<PROTO_MATCH::TReportPlayer>> Ranked(const List<Ref<PROTO_MATCH::TReportPlayer>>& players);

class ReportItem : public GUIGridCell {
 public:
  enum Operation { NoOperation = -1, Complain, GiveFlowers, ThrowEggs };   // what the line's button does

  void InitReport(const Ref<PROTO_MATCH::TReportPlayer>& player, int ownCamp, int rank);
  void SetHighlight(bool active);
  void SetOperation(Operation operation, bool isInTime);   // complaints are taken for a while only
  void PlayEffect();                                       // the lines come in one after the other
  const std::string& RoleId() const { return mRoleId; }

 private:
  void OnClickItem();
  void OnClickReportButton();
  void ShowRank(int rank);
  void ShowShip();
  void ShowFigures();
  void ShowLadder();
  void ShowGhosts();

  Child<Label> mRank{this, "Rank"}, mName{this, "Name"}, mShip{this, "Ship"}, mServerName{this, "ServerName|Server?"};
  Child<Label> mKill{this, "Kill"}, mHurt{this, "Hurt"}, mDeath{this, "Death?"}, mAssists{this, "Assists?"};
  Child<Label> mLighting{this, "Lighting?"}, mBounty{this, "Bounty?"}, mBeHurt{this, "BeHurt?"};
  Child<Label> mCure{this, "Cure?"}, mHurtP{this, "HurtP?"};   // the second: of all damage
  Child<Label> mScore{this, "Score?"}, mTeam{this, "Team?"}, mVIPLVLabel{this, "VIPLVLabel?"};
  Child<Sprite> mRankBg{this, "RankBg"}, mRankBg2{this, "RankBg2?"}, mFlagIcon{this, "Flag?"}, mVIPBG{this, "VIPBG?"};
  Child<Sprite> mBgLeft{this, "BgLeft"}, mStage{this, "Stage?"}, mShiptype{this, "Shiptype?"};
  Child<Sprite> mStronghold{this, "SprStronghold?"}, mZombieShip{this, "ZombieShip?"},
      mZombieKills{this, "ZombieKillSp?"};
  Node mBgRight{this, "BgRight?"};   // the ground of every other line
  Child<Sprite> mMvpBG{this, "MvpBG?"};
  Node mMvp{this, "Mvp"}, mHighlightSprite{this, "Selected"}, mSelf{this, "Self"};
  Slot<BombBoxUI> mBombBox{this, "BombBoxUI"};
  Click mItem{this, ".", &ReportItem::OnClickItem};
  Click mReportButton{this, "ReportButton?", &ReportItem::OnClickReportButton};
  Slot<GiftButton> mFlowerButton{this, "FlowerButton?"}, mEggButton{this, "EggButton?"};
  Child<Label> mFlowerLabel{this, "FlowerLabel?"}, mEggLabel{this, "EggLabel?"};
  Ref<PROTO_MATCH::TReportPlayer> mReportPlayer;
  std::string mRoleId;
};
