// Who has won most points on the board in this period, and what the places bring. More come as the player scrolls.
#pragma once
#include "handlers/player/role_queries.h"
#include "handlers/worldmap/rich_man.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

struct StdSLGRankingReward;
namespace PROTO_SOCIAL_RICH_MAN {
struct TRankRow;
}

class RichManGameRankingListUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct Member : GUIGridCell {   // RichManGameRankingListMember
    // Role and rank come separately because each can be missing: the player has a role but perhaps
    // no rank, and a role may not be found in the list, which leaves the name, fleet and server
    // blank.
    void RefreshDate(const std::string& role, const Ref<PROTO_SOCIAL_RICH_MAN::TRankRow>& rank);
    Child<Sprite> mMedal{this, "IndexSP2"};
    Child<Label> mIndex{this, "Index"}, mName{this, "Name"}, mLevel{this, "Level"}, mServerName{this, "ServerName"},
        mScore{this, "Score"};
  };
  struct RewardItem : GUIGridCell {
    void Show(const StdSLGRankingReward& tier);
    Child<Label> mIndex{this, "Index"};
    GUIGrid<NewSimpleItemBase> mItems{this, "grdItems", "ItemTem"};
  };
  // More than drawing: this is where the end of the known ranking is noticed. A row filled by
  // another route would not bring the next piece.
  void ShowMember(Member& cell, int row);
  void ShowPage(int page);
  void AskFrom(std::uint32_t first);

  // Tab 0 is the ranking and tab 1 the rewards. ShowPage and the names in ReloadDatas both rely on
  // this order.
  TagUI<LabelledTag> mPages{this, "ToggleGird", &RichManGameRankingListUILogic::ShowPage, "Tab"};
  Child<Label> mHelp{this, "Help", "ID_RichManRankDescribeReward"};
  Node mPeriod{this, "PeriodRanking"}, mRewards{this, "RewardRanking"};
  Child<Label> mHeads[5]{{this, "PeriodRanking/IndexHead", "ID_RichManRank4"},
                         {this, "PeriodRanking/NameHead", "ID_RichManRank5"},
                         {this, "PeriodRanking/LevelHead", "ID_RichManRank6"},
                         {this, "PeriodRanking/ServerHead", "ID_RichManRank7"},
                         {this, "PeriodRanking/ScoreHead", "ID_RichManRank8"}};
  // Bound to a method instead of being given a filler on each reload, which is why ReloadDatas
  // passes just a count.
  GUIGrid<Member> mRanks{this, "PeriodRanking/Grid", &RichManGameRankingListUILogic::ShowMember, "PanelRankItemTemp"};
  // Uses the same cell type as the list, so a change to Member alters the player's own line too.
  Slot<Member> mSelfRank{this, "SelfRank"};
  GUIGrid<RewardItem> mTiers{this, "RankingRewardGrid", "PanelRewardItemTemp"};
  Click mClose{this, "Close", &RichManGameRankingListUILogic::Close};
  WhileShown mNews{this, &RichManGameRankingListUILogic::ReloadDatas,
                   OnDelegateReceiveRICH_MAN_Period_DICE_RAIN_Success, OnReceiveRichManGameRanking};
  // Where the latest request began. OnUpdate asks again only from a different place, so growth of
  // the ranking is what keeps the paging going.
  std::uint32_t mAskedFrom = 0;
  bool mIsAtEnd = false;   // the last place that is known is in sight
};
