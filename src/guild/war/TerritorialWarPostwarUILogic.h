// After the battle: who holds the sea now, what the player did for it, and which fleets did best.
#pragma once
#include "guild/war/WarHead.h"
#include "guild/war/WarPage.h"
#include "ui/cells/SimpleItemBase.h"

namespace PROTO_RANKING {
// Enough for the handler's reference and the Ref member below; the .cpp includes the full message.
struct TSM_RANKING_RESULT;
}

// Two kinds of news reach this page: rankings redraw all of it, while battle scores redraw only
// the player's own result.
class TerritorialWarPostwarUILogic : public WarPage {
 public:
  TerritorialWarPostwarUILogic();
  // Forgets the rankings of an earlier war, so that old places are not shown as new ones.
  void OnOpen(const Any& param) override;
  // Sends the requests after the base class has shown the page.
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  // A caption with one value. Both are set at run time, since the same cell type serves rank,
  // score, kills and damage.
  struct Fact : GUIGridCell {
    void UpdateInfo(const char* title, const std::string& info);
    Child<Label> mTitle{this, "TitleLabel"}, mInfo{this, "InfoLabel"};
  };
  // One fleet in the ranking, filled in ReloadDatas from a row of the server's answer.
  struct Fleet : GUIGridCell {
    Child<Label> mRank{this, "RankValue"}, mName{this, "FleetNameValue"}, mMembers{this, "MemberCountValue"},
        mScore{this, "ScoreValue"};
  };
  bool IsOver() const override;
  void GoOn() override;
  // Stores the answer if it is one of the two asked for, then reloads the page in either case.
  void OnReceiveRankData(const PROTO_RANKING::TSM_RANKING_RESULT& result);
  void ShowOwnResult();
  void OnClickRank();
  void OnClickFleetRank();

  Slot<TerritorialWarTarget> mTarget{this, "Target"};
  Child<Label> mResultLabel{this, "ResultLabel", "ID_TerritorialWarPostWarTitle"}, mResult{this, "TargetResult"},
      mAreaTitle{this, "AreaInfoTitle", "ID_TerritorialwatersExplain"}, mAreaInfo{this, "AreaInfo"},
      mMyScore{this, "MyScore", "ID_TerritorialWarMyScroe"},
      mRankTitle{this, "RankTitle", "ID_TerritorialWar_FleetRank"},
      mHeads[4]{{this, "RankingLabel", "ID_TerritorialWar_FleetRankTitle"},
                {this, "FleetNameLabel", "ID_Rank_TeamsName"},
                {this, "MemberCountLabel", "ID_TerritorialWar_FleetRankMemberCount"},
                {this, "ScoreLabel", "ID_TerritorialWar_FleetScore"}};
  // Kills go to the node HurtItem and damage to AllHurtItem; the captions come from ShowOwnResult,
  // not from the node names.
  Slot<Fact> mRank{this, "MyRankItem"}, mScore{this, "ScoreItem"}, mKills{this, "HurtItem"},
      mDamage{this, "AllHurtItem"};
  GUIGrid<SimpleItemBase> mAwards{this, "AwardGrid", "AwardItem"};
  GUIGrid<Fleet> mFleets{this, "RankGrid", "RankItem"};
  Click mRankButton{this, "RankButton", &TerritorialWarPostwarUILogic::OnClickRank, "ID_TerritorialWar_RankButton"},
      mFleetRankButton{this, "GoToButton", &TerritorialWarPostwarUILogic::OnClickFleetRank,
                       "ID_TerritorialWar_FleetRank"};
  WhileShown mScoreNews{this, &TerritorialWarPostwarUILogic::ShowOwnResult, OnDelegateOnReceiveClanWarsBattleScore};
  // Bound in the constructor, unlike mScoreNews, which is bound here.
  WhileShown mRankings;
  // Null until the captain ranking arrives; ShowOwnResult then treats the player as unlisted.
  Ref<PROTO_RANKING::TSM_RANKING_RESULT> mMyRankinginfo;
};
