// Teams of the sea war: changed, saved, refused, sent out together, and only looked at.
#include "core/text/server_time.h"
#include "data/global/records.h"
#include "data/global/worldmap/war_map.h"
#include "data/global/worldmap/war_marches.h"
#include "data/global/worldmap/war_rallies.h"
#include "data/tables/queries.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "tables/StdSLGWarParam.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipAI.h"
#include "tests/world/sea_war.h"
#include "world/gains/SLGWarCubeInfoUILogic.h"
#include "world/orders/ArmyGroupStationedUILogic.h"
#include "world/orders/SLGWarAssembleUILogic.h"
#include "world/teams/ArmyGroupStationedFormationUILogic.h"
#include "world/teams/DazuZaVareCommanderListUILogic.h"
#include "world/teams/SLGMapFormationUILogic.h"
#include "world/teams/SandTableWarSelectShipUILogic.h"
using namespace PROTO_SOCIAL_SLG_WAR;
using namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP;

struct WarTeamPages : SeaWar {
  SLGMapFormationUILogic& OpenTeams() {
    auto& page = Open<SLGMapFormationUILogic>();
    Pass(0.5f);
    return page;
  }
  bool WasTold(const char* key) const {
    // Looks through all the toasts so far and not just the last, and compares the localised text,
    // so the language doesn't matter.
    return AnyOf(Toasts(), [&](const std::string& toast) { return toast == Localise(key); });
  }
};

TEST_F(WarTeamPages, AShipMovesAndTheCommanderStays) {
  auto& page = OpenTeams();
  const std::uint32_t ship = page.ShipAt(2), leader = page.Leader();
  // Zero stands for an empty slot or no commander, and with either the checks below would prove
  // nothing.
  ASSERT_TRUE(ship && leader);
  page.Put(5, ship);
  page.Put(2, 0);
  page.TeamChanged();
  page.ChooseCommander();
  Pass(0.5f);
  // The list is confirmed without touching anyone in it, so the commander who leads already has to
  // be the one preselected.
  Tap(GetUI<DazuZaVareCommanderListUILogic>(), "SureSelectdBtn");
  Tap(page, "StartUsing");
  EXPECT_TRUE(WasTold("ID_SLGWAR_FormationSaved"));
  const auto saved = standin::TeamsOf(room)[0];
  EXPECT_EQ(saved->CommandID, leader);
  EXPECT_TRUE(WarshipAt(*saved, 5) && WarshipAt(*saved, 5)->WarshipStdId == ship);
  EXPECT_FALSE(WarshipAt(*saved, 2));
}

TEST_F(WarTeamPages, TheComputersShipsAreShownAsTheirHulls) {
  auto& page = OpenTeams();
  // These ids belong to a table of their own, whose rows point to a hull by warshipID; the label
  // has to take the name from the hull's row.
  const auto ship = EveryRow<StdWarshipAI>()[0];
  page.Put(5, std::uint32_t(ship->id));
  page.TeamChanged();
  Pass(0.1f);
  EXPECT_EQ(GetUIGameObject(CellOf(page, "SlotGrid", 5), "ShipNameLabel")->Get<Label>()->text,
            ToText(GetMetaData<StdWarship>(ship->warshipID)->name));
}

TEST_F(WarTeamPages, WholeShipsStayWholeUnderAnotherCommander) {
  auto& page = OpenTeams();
  // A lambda, because the team may be rebuilt with each change; a pointer taken once could still
  // show the old ship.
  const auto first = [&] { return Datas<WarTeams>().GetSettingTeamWar(Team(0))->WarshipList[0]; };
  page.Put(0, page.ShipAt(0));
  const std::uint32_t most = first()->MaxHp;
  // Without a commander the most she can have falls, and what she has must fall with it: 1200 of
  // 1200 has to become, say, 1000 of 1000, and not 1200 of 1000.
  page.Lead(0);
  EXPECT_LT(first()->MaxHp, most) << "he made her stronger";
  EXPECT_EQ(first()->CurHp, first()->MaxHp);
}

TEST_F(WarTeamPages, ChosenShipsStayChosenUnderAnotherPage) {
  OpenTeams().ChooseShip(0);
  Pass(0.5f);
  const auto& choice = GetUI<SandTableWarSelectShipUILogic>();
  const std::string before = TextsOf(choice, "Count");
  TapCell(choice, "ShipGrid", 0);
  const std::string chosen = TextsOf(choice, "Count");
  EXPECT_NE(chosen, before);
  // Another page covers the choice and goes again, with a second for each; when the choice comes
  // back it must not start afresh and drop the ship.
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_EQ(TextsOf(choice, "Count"), chosen);
}

TEST_F(WarTeamPages, RulesWithoutAMostOfStarsAddNoButtons) {
  constexpr int kLeastStars = 34, kMostStars = 35;
  // Both rows are set before the page opens, since it makes its buttons from them. A most of 99 is
  // far above the seven stars that get a button.
  SetMetaData(StdSLGWarParam{.ID = kLeastStars, .Param = 0});
  SetMetaData(StdSLGWarParam{.ID = kMostStars, .Param = 99});
  OpenTeams().ChooseShip(0);
  Pass(0.5f);
  const auto grid = GetUIGameObject(*GetUI<SandTableWarSelectShipUILogic>().GetGameObject(), "ShipStarGrid");
  // Only active children count, as the grid may also hold hidden ones.
  EXPECT_EQ(std::ranges::count_if(grid->Children(), [](const auto& button) { return button->IsActive(); }), 8)
      << "all, and one to seven";
}

TEST_F(WarTeamPages, TheOwnerSendsTheLastStrangerAway) {
  const auto team = [](const std::string& id, const std::string& role) {
    return TSLGWarTeam{.TeamID = id, .RoleInfo = TSLGWarRole{.RoleID = role}};
  };
  // The place belongs to the captain, and its MapTeamID is the one that the lists of teams below
  // carry; that ties them to this page.
  Receive(SCM_SLGWAR_GRID_UPDATE, {.GridInfo = TGridInfo{.GridID = kFishery,
                                                         .CountryID = 1,
                                                         .Owner = TSLGWarRole{.RoleID = room.role},
                                                         .MapTeamID = "there",
                                                         .Type = 6}});
  auto& page = Open<SLGWarCubeInfoUILogic>(int(kFishery));
  // Replaces the whole garrison, lets the page draw and tells whether teams can be sent away.
  const auto mayKick = [&](const List<Ref<TSLGWarTeam>>& teams) {
    Receive(SCM_SLGWAR_MAPTEAM_INFO,
            {.SLGWarMapTeams = {TSLGWarMapTeam{.MapTeamID = "there", .OwnerID = room.role, .SLGWarTeams = teams}}});
    Pass(0.1f);
    return GetUIGameObject(*page.GetGameObject(), "btnKickOut")->IsActive();
  };
  Pass(0.5f);
  // One stranger is enough, alone or beside the captain's own team; with only his own teams left
  // there is nobody to send away.
  EXPECT_TRUE(mayKick({team("a", "stranger")}));
  EXPECT_TRUE(mayKick({team("a", "stranger"), team("b", room.role)}));
  EXPECT_FALSE(mayKick({team("b", room.role), team("c", room.role)}));
}

TEST_F(WarTeamPages, WhoLeavesAPlaceGoesToHisCapital) {
  SendSLGTeamAttack({Team(0)}, kFishery);
  ArriveNow();
  // Asked anew each time, because an update may put another object into the list.
  const auto team = [] { return Datas<WarTeams>().RoleWarTeam[0]; };
  // The rest makes sense only for a team that has arrived, so the test stops here if it hasn't.
  ASSERT_EQ(team()->Status, std::uint32_t(TeamIsStationed));
  auto& page = Open<SLGWarCubeInfoUILogic>(int(kFishery));
  Pass(0.5f);
  SendSLGGetMapWarTeamInfo(Datas<WarMarches>().GetStationedTeamInfo(kFishery));   // the answer found no page yet
  Tap(page, "btnExit");
  Tap(*UIByName("NewDialogUILogic"), "OKButton");
  EXPECT_EQ(team()->Status, std::uint32_t(TeamWaits));
  // Leaving sets the team down in the capital at once: it waits there and isn't under way.
  EXPECT_EQ(team()->GridID, Datas<WarMap>().MySLGCountryInfo()->MainCityGridID);
}

TEST_F(WarTeamPages, WhoseTeamIsSentAwayHearsOfItOnThatPlacesPage) {
  SendSLGTeamAttack({Team(0)}, kFishery);
  ArriveNow();
  Open<SLGWarCubeInfoUILogic>(int(kFishery));
  Pass(0.5f);
  const std::string garrison = Datas<WarMarches>().GetStationedTeamInfo(kFishery);
  SendSLGGetMapWarTeamInfo(garrison);   // the answer found no page yet
  TSLGWarTeam team = *Datas<WarTeams>().RoleWarTeam[0];
  team.Status = TeamMoves;
  const auto answers = std::exchange(gLink.send, [](Command, const std::string&) {});
  Receive(SCM_SLGWAR_STATIONED_TEAM_REMOVE, {.GridID = kFishery, .MapTeamID = garrison});
  // The place loses the team first, and then the team itself is reported as moving. The second
  // update repeats the first and must not bring a second toast.
  for (int i = 0; i < 2; ++i) Receive(SCM_SLGWAR_TEAM_UPDATE, {.SLGWarTeam = team});
  EXPECT_EQ(std::ranges::count(Toasts(), Localise("ID_SLGWAR_CubeInfo_KickOut")), 1);
  gLink.send = answers;
}

TEST_F(WarTeamPages, TheTeamsOfAMarchAreAskedForAgainOnceTheyAreForgotten) {
  const TSLGWarTeam own = *Datas<WarTeams>().RoleWarTeam[0];
  int asked = 0;
  const auto answers = std::exchange(
      gLink.send, [&](Command command, const std::string&) { asked += command == Command(CSM_SLGWAR_MAPTEAM_INFO); });
  ArmyGroupStationedUILogic::ShowMapTeam(kFishery, "theirs");
  Pass(0.5f);
  // Two rounds: after the first there has been one request, after the second two.
  for (const int expected : {1, 2}) {
    // Updates of a team that isn't in this march come twice in each round; they must not lead to a
    // request each while one is still unanswered.
    for (int i = 0; i < 2; ++i) Receive(SCM_SLGWAR_TEAM_UPDATE, {.SLGWarTeam = own});
    EXPECT_EQ(asked, expected);
    Receive(SCM_SLGWAR_MAPTEAM_INFO,
            {.SLGWarMapTeams = {TSLGWarMapTeam{.MapTeamID = "theirs", .SLGWarTeams = {TSLGWarTeam{.TeamID = "a"}}}}});
    // CellOf throws if there is no such cell, so this shows that the answer has filled the list.
    EXPECT_NO_THROW(CellOf(GetUI<ArmyGroupStationedUILogic>(), "TeamGrid", 0));
    // With nothing but the id, this tells that the march has changed. The teams known so far are
    // dropped, and the next round has to ask again.
    Receive(SCM_SLGWAR_MAPTEAM_UPDATE, {.MapTeamID = "theirs"});
  }
  gLink.send = answers;
}

TEST_F(WarTeamPages, WhatWasRefusedIsntSaved) {
  auto& page = OpenTeams();
  // With no answer the save stays open until the test refuses it.
  const auto answers = std::exchange(gLink.send, [](Command, const std::string&) {});
  page.Put(9, page.ShipAt(0));
  page.TeamChanged();
  Tap(page, "StartUsing");
  Receive(SCM_SLGWAR_ERROR, {.Error = 1});
  // A team update is also what a successful save brings. This one is for another team and comes
  // after the refusal, so it must not be taken for the success.
  Receive(SCM_SLGWAR_TEAM_UPDATE, {.SLGWarTeam = *Datas<WarTeams>().RoleWarTeam[1]});
  EXPECT_FALSE(WasTold("ID_SLGWAR_FormationSaved"));
  EXPECT_TRUE(Datas<WarTeams>().IsSettingTeamNotSave(Team(0))) << "the change is still there";
  gLink.send = answers;
}

TEST_F(WarTeamPages, AReconnectionLeavesWhatIsntSaved) {
  auto& page = OpenTeams();
  const std::uint32_t ship = page.ShipAt(0);
  page.Put(9, ship);
  page.Put(0, 0);
  page.TeamChanged();
  // The list that a reconnection asks for still has the ship in her old slot. It must not
  // overwrite the change that waits to be saved.
  SendSLGGetRoleTeamList();
  EXPECT_EQ(page.ShipAt(9), ship);
  Tap(page, "StartUsing");
  EXPECT_TRUE(WasTold("ID_SLGWAR_FormationSaved"));
  EXPECT_EQ(WarshipAt(*standin::TeamsOf(room)[0], 9)->WarshipStdId, ship);
}

TEST_F(WarTeamPages, WhoCallsADefenceSendsHisOwnTeamLater) {
  SendSLGStartFightGroup(kFishery, 0, {}, 1);
  auto& rallies = Open<SLGWarAssembleUILogic>();
  Pass(0.5f);
  TapCell(rallies, "WarInfoGrid", 0, "DetailsBtn");
  const auto& orders = GetUI<ArmyGroupStationedUILogic>();
  TapCell(orders, "TeamGrid", 0);
  Tap(orders, "SetOutButton");
  EXPECT_EQ(Datas<WarTeams>().RoleWarTeam[0]->Status, std::uint32_t(TeamGathers));
  // The caller counts from the start. Had his team been added as a new player, this would be 2.
  EXPECT_EQ(Datas<WarRallies>().GetMapWarFightInfoByType(Channel_My).at(0)->PlayerNum, 1u) << "he was in it before";
}

TEST_F(WarTeamPages, TeamsAreStationedAfterAYes) {
  const auto status = [] { return Datas<WarTeams>().RoleWarTeam[0]->Status; };
  const int capital = int(Datas<WarMap>().MySLGCountryInfo()->MainCityGridID);
  ArmyGroupStationedUILogic::Show(capital, ArmyGroupStationedUILogic::BeStationed);
  Pass(0.5f);
  const auto& orders = GetUI<ArmyGroupStationedUILogic>();
  TapCell(orders, "TeamGrid", 0);
  Tap(orders, "FormationButton");
  Pass(1);
  // The formation page takes the place of the orders, which have to return with their choice when
  // it closes.
  EXPECT_FALSE(orders.IsVisible());
  CloseByName("SLGMapFormationUILogic");
  Pass(1);   // the team is still chosen
  Tap(orders, "SetOutButton");
  // A no leaves the team where it was and keeps it chosen, so the button can be pressed again at
  // once.
  Tap(*UIByName("NewDialogUILogic"), "CancelButton");
  EXPECT_EQ(status(), std::uint32_t(TeamWaits));
  Tap(orders, "SetOutButton");
  Tap(*UIByName("NewDialogUILogic"), "OKButton");
  EXPECT_EQ(status(), std::uint32_t(TeamMoves));
}

TEST_F(WarTeamPages, OnlyTheOwnGatheringClosesTheScreen) {
  const auto rally = Ref<TFightGroup>(TFightGroup{.FightGroupID = "ours", .TarGridID = kFishery, .MapTeamID = "m"});
  auto& page = GetUI<ArmyGroupStationedUILogic>();
  ArmyGroupStationedUILogic::Show(kFishery, ArmyGroupStationedUILogic::Join, rally);
  Pass(0.5f);
  // Another gathering sets out. The half second after it gives a wrongly closing page time to
  // vanish before the check.
  Receive(SCM_SLGWAR_FIGHTGROUP_DEPART, {.FightGroupID = "theirs"});
  Pass(0.5f);
  EXPECT_TRUE(page.IsVisible());
  // Now the id is that of the rally which the page was opened with, and its removal closes the
  // page.
  Receive(SCM_SLGWAR_FIGHTGROUP_REMOVE, {.FightGroupID = "ours"});
  Pass(0.5f);
  EXPECT_FALSE(page.IsVisible());
}

TEST_F(WarTeamPages, LookingChangesNothing) {
  // A copy of an own team under another id: it has ships and a commander to tap, but it isn't one
  // of the captain's.
  TSLGWarTeam other = *Datas<WarTeams>().RoleWarTeam[0];
  other.TeamID = "somebody's";
  ArmyGroupStationedFormationUILogic::Show(other);
  Pass(0.5f);
  int asked = 0;
  const auto answers = std::exchange(gLink.send, [&](Command, const std::string&) { ++asked; });
  const auto& page = GetUI<ArmyGroupStationedFormationUILogic>();
  TapCell(page, "SlotGrid", 0, "ShipItem");
  Tap(page, "LT_CommanderPanel");
  EXPECT_EQ(asked, 0);
  EXPECT_TRUE(page.IsVisible());
  // Nothing was sent, and no change was left behind that a later save could send.
  EXPECT_TRUE(Datas<WarTeams>().GetSettingTeamsNotSave().empty());
  gLink.send = answers;
}

TEST_F(WarTeamPages, ShipsRecoverWithTime) {
  // A fixed time makes the results the same on every run.
  constexpr std::uint32_t now = 1'800'000'000;
  SetServerTime(now);
  // Recovery runs evenly between the two times, the end given first. Half of the minute is over,
  // so half of the missing 500 is back: 500 + 250 = 750.
  EXPECT_NEAR(GetSLGWarshipCurHp(500, 1000, now + 30, now - 30), 750, 10);
  // The end passed a second ago, so she is whole.
  EXPECT_EQ(GetSLGWarshipCurHp(500, 1000, now - 1, now - 61), 1000);
  // Without times there is no recovery, and she keeps what she has.
  EXPECT_EQ(GetSLGWarshipCurHp(500, 1000, 0, 0), 500);
}
