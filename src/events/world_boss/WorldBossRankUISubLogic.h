// Who has hurt the boss most: the first ten, and on a touch all of them.
#pragma once
#include "data/global/matches/ranking.h"
#include "engine/widgets/controls.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "engine/widgets/tween.h"
#include "handlers/matches/rankings.h"
#include "ui/lists/UIListManager.h"

// Draws one Ranking in two grids, the short mBest and the full mRanks, with the player's own row
// beside them. Whoever holds it calls Forget to start over and ShowRanks to draw; after that,
// answers come in through mAnswers while it is shown and lead back to ShowRanks. Both grids use
// ShowRank, so a row looks up its data in the same place.
class WorldBossRankUISubLogic : public GUIGridCell {
 public:
  void Forget();      // it begins anew, closed
  void ShowRanks();   // asks for them, too

 private:
  struct WorldBossRankItem : GUIGridCell {
    void Show(const Ranking::Row& row, bool isOwn = false);
    Child<Sprite> mBG{this, "BG"}, mSortSprite{this, "SortSprite"};
    Child<Label> mSort{this, "Sort"}, mName{this, "Name"}, mServer{this, "Server"}, mHurt{this, "Hurt"};
  };
  // row counts from 0 and must lie below the number of rows; both grids are filled with no more
  // than that.
  void ShowRank(WorldBossRankItem& cell, int row) { cell.Show(*mRanking.Rows()[std::size_t(row)]); }
  void AskForRanks(int);
  void OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& answer);
  // The one place that changes mIsOpen, so that the flag, the sliding panel and the direction of
  // the arrow agree.
  void OpenOrClose(bool isOpen);
  void OnClickCB() { OpenOrClose(!mIsOpen); }

  // The 0 only holds the place: Forget sets the type of the world boss.
  Ranking mRanking{0};
  bool mIsOpen = false;
  Child<Label> mSort{this, "SortLabel", "ID_Rank_Ranking"}, mName{this, "NameLabel", "ID_Rank_PlayerName"},
      mHurt{this, "HurtLabel", "ID_Rank_Damage"}, mServer{this, "ServerLabel", "ID_WordBoss_zhuzhanzhanjian"},
      mTitle{this, "BossRankTitle", "ID_WorldBossRankTitle"},
      mKillTitle{this, "KillNameTitle", "ID_WorldBossKillNameTitle"}, mKiller{this, "KillName"};
  Child<TweenPosition> mWBossRankTwP{this, "WBossRankTwP"};
  Node mArrow{this, "CRankButton/Sprite1"};
  Click mCRankButton{this, "CRankButton", &WorldBossRankUISubLogic::OnClickCB};
  Click mMark{this, "MarkSprite", &WorldBossRankUISubLogic::OnClickCB};
  UIListManager<WorldBossRankItem> mRanks{this, "RankGrid", &WorldBossRankUISubLogic::ShowRank,
                                          &WorldBossRankUISubLogic::AskForRanks, "RankItem"};
  GUIGrid<WorldBossRankItem> mBest{this, "SimpleRankGrid", "SimpleRankItem"};
  Slot<WorldBossRankItem> mOwn{this, "OwnRankItem"};
  WhileShown mAnswers{this, &WorldBossRankUISubLogic::OnReceiveRankData, NetDataReceiver_Depot::OnReceiveRankData};
};
