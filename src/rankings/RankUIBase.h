// One ranking: its rows, which come page by page, and the player's own place below them. Any screen can show one.
#pragma once
#include "data/global/matches/ranking.h"
#include "handlers/matches/rankings.h"
#include "handlers/port/ship_casting.h"
#include "rankings/rank_lists.h"
#include "ui/lists/TabPage.h"
#include "ui/lists/UIListManager.h"

// Pairs the page of one ranking with the cell that draws a row of it. The page holds the data and
// feeds the cells through mRanks, which calls back for more rows; the same cell type serves the
// player's own place in mOwnRankItem. Receivers bring in the answers, or an error, and redraw what
// has changed. A page is built for a list, gets its template from Create and is shown after that;
// a derived class can end the list early through IsListed.
class RankItemBase : public GUIGridCell {
 public:
  RankItemBase();
  // Defined in the source file, where RewardsItem is complete: destroying the unique_ptr to its
  // grid needs that.
  ~RankItemBase() override;
  void ReloadDatas(const RankRow& row);
  void SetOwnRankUIData(const Ranking& ranking);   // hidden until the server has told it

 private:
  struct RewardsItem;
  void OnClickItem();
  void SetTopThreeRank(std::uint32_t rank);
  void ShowGround();
  void ShowBadges(const RankRow& row);
  void ShowLadderBadge(int points);
  void CheckRewardItem(std::uint32_t rank);
  const RankList& OfList() const;

  Child<Sprite> mBGSprite{this, "BGSprite"}, mRankingSprite{this, "RankingSprite"},
      mFirstThreeBGSprite{this, "FirstThreeBGSprite"}, mFlagIcon{this, "Flag"}, mLadderSprite{this, "LadderSprite"};
  Child<Label> mRankingValue{this, "RankingValue"}, mNameValue{this, "NameValue"};
  Node mVipPanel{this, "VipPanel?"};
  Child<Sprite> mVipSprite{this, "VIPSprite?"};
  Child<Label> mVipLabel{this, "VipLabel?"};
  std::unique_ptr<GUIGrid<RewardsItem>> mRewards;
  Click mRow{this, ".", &RankItemBase::OnClickItem};
  // Empty until the first drawing; a touch before that does nothing.
  Ref<RankRow> mShown;
};

class RankUIBase : public TabPage {
 public:
  explicit RankUIBase(const RankList& list);
  ~RankUIBase() override;
  void Create(UIBase& owner, SceneObject& parent);   // from its list's template
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void Forget();   // asks anew when it is next shown
  void AskAnew();

  const RankList& OfList() const { return mList; }
  const Ranking& Data() const { return mRanking; }

 protected:
  // After the first false, later rows are not looked at, so this suits lists sorted with the
  // unlisted at the end.
  virtual bool IsListed(const RankRow&) const { return true; }   // false: the list ends before it

 private:
  // The row counts from behind the podium: with a podium of 3, row 0 is Rows()[3], the fourth
  // entry.
  void ShowRank(RankItemBase& cell, int row) { cell.ReloadDatas(*mRanking.Rows()[mList.traits.podium + row]); }
  void AskForRanks(int from);
  void OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& answer);
  void OnReceiveSheet(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& answer);
  void OnReceiveLaunches(const PROTO_SOCIAL_CASTSHIP::TSCM_CASTSHIP_RANK_RESULT& answer);
  void OnReceiveRankError();
  void ShowNews();
  void ShowHeads();

  // A reference, so the list must outlive its page.
  const RankList& mList;
  Ranking mRanking;
  // Stays set until Forget, even if rows arrive afterwards.
  bool mIsRefused = false;   // there is no answer but an error
  Child<Label> mHeading{this, "SortRankLabel?"}, mIfEmpty{this, "IfEmpty?"};
  Node mHeads{this, "Title?"}, mScrollPanel{this, "RankScrollPanel"};
  Slot<RankItemBase> mOwnRankItem{this, "OwnRankItem?"};
  UIListManager<RankItemBase> mRanks{this, "RankGrid", &RankUIBase::ShowRank, &RankUIBase::AskForRanks, "RankItem"};
  WhileShown mAnswers{this, &RankUIBase::OnReceiveRankData, NetDataReceiver_Depot::OnReceiveRankData};
  WhileShown mSheets{this, &RankUIBase::OnReceiveSheet, NetDataReceiver_Depot::OnReceiveRankDataSimple3};
  WhileShown mLaunches{this, &RankUIBase::OnReceiveLaunches, OnDelegateReceiveCastShipRankResult};
  WhileShown mErrors{this, &RankUIBase::OnReceiveRankError, NetDataReceiver_Depot::OnReceiveRankError};
};
