// What there is to win in the race.
#include "core/text/server_time.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/player/player.h"
#include "data/tables/queries.h"
#include "engine/widgets/rest.h"
#include "match/race/BattlePeaksReadyUILogic.h"
#include "match/race/BattlePeaksUILogic.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_RANKING.h"
#include "tables/StdIndividualRace.h"
#include "tests/fixtures/lobby.h"
#include "ui/common/dialogs/DialogUILogic.h"

// Checks the captains' race from the side of the client: signing up, the table of prizes, the
// choice of a ship and the call to a fight. Messages, or direct changes to BattlePeaksData, set
// the state; touches follow, and the tests look at what is visible and what was sent. Several of
// them change the state between a question and its answer, since a touch may count only for what
// the player has read. Pages that were opened are closed again at the end.
struct RaceOfCaptains : Lobby, testing::Test {};

TEST_F(RaceOfCaptains, WhoHasReadThePriceOfOneRaceIsNotSignedUpForTheNext) {
  using namespace PROTO_INDIVIDUAL_RACE;
  OpenMetaData();
  const auto& screen = Open<BattlePeaksUILogic>();
  Pass(0.5f);
  const auto races = EveryRow<StdIndividualRace>();
  // The test passes from the first race to the second, so the table must hold two.
  ASSERT_GT(races.size(), 1u);
  auto& race = *Datas<BattlePeaksData>().BASEDATA;
  race.game_status = TIRStatus{.status = EGameStatus_Enter};
  // The refused case comes first because CountSent() adds up over the test: 0 after the race has
  // changed in between, then 1 when it stayed the same.
  for (const auto& [isNext, asked] : {std::pair(true, 0), {false, 1}}) {
    race.table_id = std::uint32_t(races[0]->ID);
    Touch(screen, "BuyButton");
    // The next race takes over after the price was shown and before he agrees to it.
    if (isNext) race.table_id = std::uint32_t(races[1]->ID);
    Touch(screen, "BaoMingDiaLog/OKButton");
    EXPECT_EQ(CountSent(CM_ASK_JOIN_IRACE), asked);
    Pass(1);
  }
  GetUI<BattlePeaksUILogic>().Close();
  Pass(0.5f);
}

TEST_F(RaceOfCaptains, EachTierNamesItsPlacesPrizesAndWinners) {
  using namespace PROTO_RANKING;
  SetLocalText("ID_BattlePeaksReady_DiXMing", "{0}.");
  SetLocalText("ID_BattlePeaksReady_DiXMingZhiXX", "{0}-{1}");
  // RankMax is the better place and thus the smaller number. A tier from 5 to 5 is written as
  // "5.", one from 6 to 10 as "6-10".
  const auto tier = [](std::uint32_t id, std::uint32_t best, std::uint32_t worst, const List<Ref<TItem>>& items) {
    return TRankRewardData{.ID = id, .RankType = 27, .RankMax = best, .RankMin = worst, .Reward = items};
  };
  Receive(
      SM_RANK_REWARD_DATA,
      {.RewardDatas = {tier(1, 5, 5, {TItem{1200101, 2}, TItem{1200102, 0}, TItem{1200103, 1}}), tier(2, 6, 10, {})}});
  using namespace PROTO_INDIVIDUAL_RACE;
  Receive(SM_UPDATE_RANK_LIST, {.rank_list = {TRankNode{.rank = 7, .role_list = {TRankRole{.role_name = "ann"}}}}});
  // Places 7 and 8 both belong to the tier from 6 to 10. One comes with the whole list and the
  // other as a single addition, which must join the list and not replace it.
  Receive(SM_ADD_RACE_RANK_NODE, {.rank_node = TRankNode{.rank = 8, .role_list = {TRankRole{.role_name = "ben"}}}});
  const auto& screen = GetUI<BattlePeaksUILogic>();
  Open<BattlePeaksUILogic>();
  Pass(0.5f);
  EXPECT_EQ(TextsOf(screen, "MingCiLabel"), "5., 6-10");
  SceneObject &fifth = CellOf(screen, "PropertyGrid", 0), &others = CellOf(screen, "PropertyGrid", 1);
  int prizes = 0;
  for (const auto& cell : GetUIGameObject(fifth, "TaskItemGrid")->Children()) prizes += cell->IsActive();
  // Three prizes were sent, but the middle one has a count of 0 and gets no cell.
  EXPECT_EQ(prizes, 2);
  // Nobody holds place 5, so that tier has no list of winners to open.
  EXPECT_FALSE(GetUIGameObject(fifth, "ChaKanMingDan")->IsActive());
  Touch(GetUIGameObject(others, "ChaKanMingDan"));
  EXPECT_EQ(TextsOf(screen, "NameLabel"), "ann, ben");
  OpenByName("EmailUILogic");
  Pass(0.5f);
  CloseByName("EmailUILogic");
  Pass(0.5f);
  EXPECT_TRUE(IsShown(screen, "RankView")) << "another page has only covered it";
  GetUI<BattlePeaksUILogic>().Close();
  Pass(0.5f);
}

TEST_F(RaceOfCaptains, OnceTheFightBeginsNobodyIsAskedAboutAnotherShip) {
  using namespace PROTO_INDIVIDUAL_RACE;
  OpenMetaData();
  Datas<BattlePeaksData>().BASEDATA->table_id = std::uint32_t(EveryRow<StdIndividualRace>()[0]->ID);
  // Reports a team that is ready, with the player as its member, which brings up the choice of
  // ships. It is used twice, for two fights in a row.
  const auto meet = [&] {
    Receive(SM_IR_MATCH_TEAM_INFO,
            {.status = ETeamStatus_Ready, .member = {TMember{.RoleId = Datas<Player>().RoleId()}}});
    Pass(0.7f);
  };
  meet();
  auto& screen = GetUI<BattlePeaksReadyUILogic>();
  const auto ships = GetUIGameObject(*screen.GetGameObject(), "SelectShipUI");
  ASSERT_TRUE(ships->IsActiveInHierarchy());
  Touch(&CellOf(screen, "TypeGrid", 0));
  Pass(0.5f);
  EXPECT_TRUE(GetUI<DialogUILogic>().IsVisible());
  // The fight begins while he is still being asked about another ship. The question and the choice
  // must both go, and no ship may be sent in his name.
  Receive(SM_UPDATE_IRM_TEAM_STATUS, {.status = ETeamStatus_Fighting});
  Pass(0.5f);
  EXPECT_FALSE(GetUI<DialogUILogic>().IsVisible());
  EXPECT_FALSE(ships->IsActiveInHierarchy());
  EXPECT_EQ(CountSent(CM_SELECT_IRF_WARSHIP), 0);
  // What the fight has hidden must come back with the next ready team.
  meet();
  EXPECT_TRUE(ships->IsActiveInHierarchy()) << "for the next fight";
  screen.Close();
  Pass(0.5f);
}

TEST_F(RaceOfCaptains, ATouchThatComesTooLateForACallBuysNothingBelowIt) {
  OpenMetaData();
  const auto& page = Open<BattlePeaksUILogic>();
  Pass(1);
  const auto race = EveryRow<StdIndividualRace>()[0];
  auto& call = Datas<BattlePeaksData>().FIGHT_YAOQINGDATA;
  // The call is dated now by the server's clock, so it is still fresh when its window opens.
  call = PROTO_INDIVIDUAL_RACE::TSM_IR_FIGHT_INVITE{.invite_time = std::uint32_t(CurServerTime()),
                                                    .table_id = std::uint32_t(race->ID)};
  const auto& question = Open<BattlePeaksReadyDialogUILogic>();
  Pass(1);
  ASSERT_TRUE(question.IsVisible());
  EXPECT_FALSE(IsResting(*page.GetGameObject()));
  // Withdraws the call. The loop then stops at the very frame in which its window goes, because
  // the page must rest from that moment: a touch meant for the call would otherwise land on a
  // button below.
  call = nullptr;
  while (question.IsVisible()) Frame();
  EXPECT_TRUE(IsResting(*page.GetGameObject()));
  GetUI<BattlePeaksUILogic>().Close();
  Pass(0.5f);
}
