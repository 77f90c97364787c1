// Rankings as a player meets them: a list page by page, his own place, and what others are asked about whom he touches.
#include "core/game_manager.h"
#include "data/global/matches/ranking.h"
#include "data/global/player/player.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_ROLE.h"
#include "rankings/RankMainUILogic.h"
#include "rankings/RankUIBase.h"
#include "tables/Stdranking.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "ui/cells/rank_badges.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_RANKING;

namespace {
TSM_RANKING_RESULT PageFrom(std::uint32_t begin, std::uint32_t count, std::uint32_t own = 0) {
  TSM_RANKING_RESULT page{.ranking_type = 1, .own_rank = own};
  for (std::uint32_t rank = begin; rank < begin + count; ++rank) page.rows.push_back(TRankingResultRow{.rank = rank});
  return page;
}
struct Rankings : testing::Test {
  Rankings() { SetMetaData(Stdranking{.id = 1, .shownum = 100, .firstload = 50, .dragload = 30, .uv_tiling_v = 2}); }
  ~Rankings() override { ForgetSetMetaData(); }
  std::string Next() {
    const auto page = ranking.NextPage();
    return Format("{0}+{1}", page.begin, page.count);
  }
  Ranking ranking{1};
};
}

TEST_F(Rankings, ArePutTogetherFromPages) {
  EXPECT_EQ(Next(), "1+50");
  EXPECT_FALSE(ranking.AddRankDatas({.ranking_type = 2})) << "of another list";
  EXPECT_TRUE(ranking.AddRankDatas(PageFrom(1, 50)));
  EXPECT_EQ(Next(), "51+30");
  ranking.AddRankDatas(PageFrom(51, 30));
  EXPECT_EQ(Next(), "81+20") << "no more than are shown";
  ranking.AddRankDatas(PageFrom(81, 7, 150));
  EXPECT_EQ(ranking.Rows().size(), 87u);
  EXPECT_EQ(Next(), "1+0") << "that was the end";
  EXPECT_EQ(Next(), "88+13") << "unless the player pulls";
  EXPECT_FALSE(ranking.IsOwnListed()) << "150 is beyond the last place that is shown";
}

TEST_F(Rankings, AShorterListForgetsTheLongerOne) {
  Next(), ranking.AddRankDatas(PageFrom(1, 50, 3));
  EXPECT_EQ(ranking.GetOwnRankStr(), "3");
  ranking = Ranking(1);
  Next(), ranking.AddRankDatas(PageFrom(1, 7));
  EXPECT_EQ(ranking.Rows().size(), 7u);
}

namespace {
struct RankScreen : Lobby, testing::Test {
  RankScreen() {
    server.room.role = "77";
    auto& role = Datas<GlobalDatas::Player>().PlayerInfo;
    role = PROTO_ROLE::TcltRoleInfo{.Id = "77", .Name = "Mara"};
    server.room.Said(PROTO_ROLE::SM_ROLE_INFO).RoleInfo = *role;
  }
  RankMainUILogic& Opened(int kind) {
    auto& screen = Open<RankMainUILogic>(kind);
    Pass(0.5f);
    return screen;
  }
  static std::string First(const UIBase& screen, const char* label) {
    const std::string all = TextsOf(screen, label);
    return all.substr(0, all.find(','));
  }
  standin::LobbyHere server;
};
}

TEST_F(RankScreen, ShowsEachListAndTheOwnPlace) {
  auto& screen = Opened(1);   // the players
  EXPECT_EQ(TextsOf(screen, "MyRankValue"), "23");
  EXPECT_EQ(First(screen, "IntegralValue"), "486000");
  Touch(&CellOf(screen, "ListGrid", 2));
  EXPECT_EQ(First(screen, "KillValue"), "9200");
  EXPECT_EQ(TextsOf(screen, "IntegralValue"), "") << "the list before is gone";
  GameManager::UIManager().BackUIFrame(), Pass(1);
  EXPECT_FALSE(screen.IsVisible()) << "the back key leaves the whole screen";
}

TEST_F(RankScreen, TheMenuIsAboutWhoWasTouched) {
  auto& screen = Opened(1);
  Touch(&CellOf(screen, "RankGrid", 1));
  EXPECT_TRUE(IsShown(screen, "Menu"));
  std::string asked;
  gLink.send = [&](Command command, const std::string& body) {
    if (command == Command(PROTO_FRIEND::CM_FRIEND_ADD))
      asked = ToText(Decode<PROTO_FRIEND::TCM_FRIEND_ADD>(body).role_id);
  };
  Touch(screen, "ApplyForFriend");
  EXPECT_EQ(asked, "2000003");
  EXPECT_FALSE(IsShown(screen, "Menu"));
  Touch(&CellOf(screen, "RankGrid", 0));
  EXPECT_TRUE(IsShown(screen, "Menu"));
}

TEST(RankBadges, ComeInBands) {
  for (auto [rank, sprite] : {std::pair(1, "排行榜_第一名"),
                              {4, "排行榜_奖励颜色_1_u"},
                              {10, "排行榜_奖励颜色_1_d"},
                              {11, "排行榜_奖励颜色_2_u"},
                              {20, "排行榜_奖励颜色_2_d"},
                              {21, "排行榜_奖励颜色_3_u"},
                              {39, "排行榜_奖励颜色_4_c"},
                              {40, "排行榜_奖励颜色_4_d"},
                              {41, "排行榜_奖励颜色_2_u"}})
    EXPECT_EQ(GetRankSpriteAndColor(rank).sprite, sprite) << rank;
}
