// The choice of what to play.
#include "core/doors/match.h"
#include "core/lookups/ship_grades.h"
#include "data/global/matches/match_records.h"
#include "data/global/matches/season.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/player.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/social/social_team.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "match/modes/MatchModeUILogic.h"
#include "match/modes/entry_rules.h"
#include "match/preparation/GamePlayerBattleDataShowUILogic.h"
#include "match/preparation/GamePlayerBattleSelectShipFrame.h"
#include "match/queue/GameMatchUILogic.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdSports.h"
#include "tables/StdTeamMode.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/lobby.h"
using PROTO_MATCH::CM_ROOM_MATCH_CANCEL, PROTO_MATCH::CM_ROOM_MATCH_ENTER, PROTO_MATCH::SM_ROOM_MATCH_ENTER,
    PROTO_MATCH::SM_ROOM_MATCH_INIT, PROTO_MATCH::SM_ROOM_MATCH_LEAVE, PROTO_MATCH::TModeStatus;

namespace {
// Checks the way from choosing a mode to waiting in the queue: the mode screen, the preparation
// window, the choice of another ship and the search window. The fixture opens the tables, then
// gives the player a rank, a solo ladder score, stamina, one ship and three modes, as the server's
// messages would. Tests change that record before they open a screen, touch its controls, let
// frames pass, and compare the texts shown and the commands sent. The player's data are shared
// through Datas, so a screen shows what was set there last.
struct MatchModes : Lobby, testing::Test {
  MatchModes() {
    OpenMetaData();
    Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me", .MilitaryRank = 20, .LadderScore_single = 1620};
    Datas<Player>().PlayerStaminaInfo = PROTO_STAMINA::TSM_STAMINA{.Value = 100};
    Receive(PROTO_WARSHIP::SM_WARSHIP_LIST,
            {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 11012, .Rank = 1, .Equiped = 1}}});
    // Mode 3 is closed and 2 comes before 1, so a screen that sorted by id or showed closed modes
    // would be noticed.
    Receive(SM_ROOM_MATCH_INIT, {.Mode = {TModeStatus{.mode_id = 2, .is_open = true}, TModeStatus{.mode_id = 3},
                                          TModeStatus{.mode_id = 1, .is_open = true}}});
  }
  // Opens the screen on the data as they stand, so whatever a test wants to change must be set
  // before this call. The reference can still be asked IsVisible() once the screen has gone.
  const UIBase& Shown() {
    Open<MatchModeUILogic>();
    Frame();
    Frame();
    return GetUI<MatchModeUILogic>();
  }
  // Passes over inactive children of the grid, so the result is the first card that the player can
  // see, or null when none is active.
  static Weak<SceneObject> FirstCard(const UIBase& screen) {
    const Weak<SceneObject> grid = GetUIGameObject(*screen.GetGameObject(), "ModeGridNew");
    for (std::size_t i = 0; i < grid->ChildCount(); ++i)
      if (grid->Child(i)->IsActive()) return grid->Child(i);
    return nullptr;
  }
  static std::string NameOf(int mode) { return GetMatchModeData(mode)->ModeNameDesc; }
};
}

TEST_F(MatchModes, OpenOnesStandInTheServersOrderAndLeadIntoTheQueue) {
  Datas<Player>().PlayerInfo->LadderScore_team = -1;
  const UIBase& screen = Shown();
  EXPECT_EQ(TextsOf(screen, "SprModeName"), NameOf(2) + ", " + NameOf(1));
  Touch(FirstCard(screen));
  Frame();
  Frame();
  EXPECT_FALSE(screen.IsVisible());
  // TextsOf() joins the values with commas. Looking for -1 with its separators finds it as a whole
  // value, not as the start of something like -12.
  EXPECT_NE(TextsOf(GetUI<GamePlayerBattleDataShowUILogic>(), "lbl_Value").find(", -1, "), std::string::npos);
  Touch(GetUIGameObject(*GetUI<GamePlayerBattleDataShowUILogic>().GetGameObject(), "btn_Ok"));
  const auto asked = Sent(CM_ROOM_MATCH_ENTER);
  // The first card is mode 2, as the server's order has it, and the ship is the one that the
  // fixture gave him.
  EXPECT_EQ(asked.Mode, 2u);
  EXPECT_EQ(asked.ShipID, 11012u);
}

TEST_F(MatchModes, TheLadderTakesOnlyShipsOfItsRank) {
  Datas<Player>().PlayerInfo->LadderScore_single = 0;   // beginners' ships
  // The refusal must quote the rule for this score, so the expected text comes from the lookup and
  // isn't spelled out here.
  const std::string allowed(PlayerShipHelper::GetSprots(0, 1)->Describe);
  const UIBase& screen = Shown();
  Touch(FirstCard(screen));
  Frame();
  Frame();
  // A refused ship leaves him on the mode screen, where he can pick something else.
  EXPECT_TRUE(screen.IsVisible());
  EXPECT_EQ(Toasts().back(), allowed);
}

TEST_F(MatchModes, ATeamHasALadderOfItsOwn) {
  Datas<Player>().PlayerInfo->LadderScore_team = 1480;
  // Puts both limits into a pair, so that one comparison covers them.
  const auto stars = [](bool isInTeam) {
    const auto allowed = StarsOnLadder(isInTeam);
    return std::pair(allowed.least, allowed.most);
  };
  // The solo score of 1620 admits 3 to 5 stars, the team's 1480 admits 2 to 5. A ship of level 2
  // therefore fits only the team's ladder, which is why the expected answer below equals isInTeam.
  EXPECT_EQ(stars(false), std::pair(3, 5));
  EXPECT_EQ(stars(true), std::pair(2, 5));
  const int small = FirstRow<StdWarship>(&StdWarship::level, 2)->id;
  for (const bool isInTeam : {false, true}) EXPECT_EQ(MayPlay(*GetMatchModeData(2), small, isInTeam), isInTeam);
}

TEST_F(MatchModes, AShipsLoadoutIsShownBeforeTheBattle) {
  using Preparation = GamePlayerBattleDataShowUILogic;
  Preparation::ShowSingle(11012, *GetMatchModeData(1));
  Frame();
  Frame();
  const UIBase& screen = GetUI<Preparation>();
  const std::string names = TextsOf(screen, "lbl_FunctionName");
  EXPECT_NE(names.find(Localise("ID_zhanqianzhengbei_010")), names.npos) << names;
  EXPECT_EQ(names.find(Localise("ID_zhanqianzhengbei_007")), names.npos) << "devices are for larger ships";
  EXPECT_NE(TextsOf(screen, "lbl_FunctionDetails").find(NothingFitted()), std::string::npos);
  EXPECT_NE(TextsOf(screen, "lbl_ShipName"), "");
  // Closed first, so that the same window is then opened afresh for a team.
  GetUI<Preparation>().Close();
  Frame();
  Frame();
  Preparation::ShowTeam(11012, 1);
  Frame();
  Frame();
  // The same button has two meanings: alone it asks for a match, in a team it only tells the
  // others which ship he brings. Hence no request to enter may have gone out.
  Touch(GetUIGameObject(*screen.GetGameObject(), "btn_Ok"));
  EXPECT_EQ(Sent(PROTO_SOCIAL_TEAM::CSM_TEAM_CHANGE_WARSHIP).WarshipStdID, 11012u);
  EXPECT_EQ(CountSent(CM_ROOM_MATCH_ENTER), 0);
}

TEST_F(MatchModes, TheShipThatHeSailedWithLiesAtTheQuayAfterwards) {
  Receive(PROTO_WARSHIP::SM_WARSHIP_LIST,
          {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 11012, .Rank = 1, .Equiped = 1},
                        PROTO_WARSHIP::TWarshipData{.StdWarshipID = 13013, .Rank = 1, .Equiped = 1}}});
  // The quay starts with 11012, so the later change to 13013 can come only from the confirmed
  // choice.
  Datas<Warships>().SetSelectPlayerShip(Datas<Warships>().GetWarship(11012));
  GamePlayerBattleDataShowUILogic::ShowSingle(11012, *GetMatchModeData(1));
  Frame();
  Frame();
  // Changes the ship in the window alone; the choice reaches the quay with btn_Ok.
  GetUI<GamePlayerBattleDataShowUILogic>().SetShipID(13013);
  Frame();
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), 11012) << "he may still go back";
  Touch(GetUI<GamePlayerBattleDataShowUILogic>(), "btn_Ok");
  Frame();
  EXPECT_EQ(Sent(CM_ROOM_MATCH_ENTER).ShipID, 13013u);
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), 13013);
  // The way through a team must move the ship at the quay too, here back from 13013 to 11012.
  GamePlayerBattleDataShowUILogic::ShowTeam(11012, 1);
  Frame();
  Frame();
  Touch(GetUI<GamePlayerBattleDataShowUILogic>(), "btn_Ok");
  Frame();
  EXPECT_EQ(Datas<Warships>().SelectPlayerShipID(), 11012);
}

TEST_F(MatchModes, AnotherShipIsFoundByTypeAndStars) {
  Receive(PROTO_WARSHIP::SM_WARSHIP_LIST,
          {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 11012, .Rank = 1, .Equiped = 1},
                        PROTO_WARSHIP::TWarshipData{.StdWarshipID = 13013, .Rank = 1, .Equiped = 1}}});
  GamePlayerBattleDataShowUILogic::ShowSingle(11012, *GetMatchModeData(1));
  Frame();
  Frame();
  Touch(GetUI<GamePlayerBattleDataShowUILogic>(), "btn_Replace");
  Frame();
  Frame();
  const UIBase& screen = GetUI<GamePlayerBattleSelectShipFrame>();
  // Finds a tab by its caption, touches it and returns the names of the ships then listed. The
  // loop ends only at a match, so the caption must be one that the grid has.
  const auto ships = [&](std::string_view tabs, const std::string& caption) {
    for (int i = 0;; ++i) {
      SceneObject& tab = CellOf(screen, tabs, i);
      if (tab.GetBelow<Label>()[0]->text != caption) continue;
      Touch(&tab);
      Frame();
      Frame();
      return TextsOf(screen, "lblName");
    }
  };
  const std::string small(GetMetaData<StdWarship>(11012)->name), large(GetMetaData<StdWarship>(13013)->name);
  // He owns one ship of each type, so each type tab must leave exactly one name.
  EXPECT_EQ(ships("ShipFilterGrid", Localise("ID_Ship_ZhanLieJian")), large);
  EXPECT_EQ(ships("ShipFilterGrid", Localise("ID_Ship_XunYangJian")), small);
  // No ship is left now, and the NoShip notice must take the place of the list.
  EXPECT_EQ(ships("ShipStarGrid", "6★"), "");
  EXPECT_TRUE(IsShown(screen, "NoShip"));
}

TEST_F(MatchModes, WhenTheCaptainChangesTheModeOtherShipsAreListed) {
  using namespace PROTO_SOCIAL_TEAM;
  const auto small = GetMetaData<StdWarship>(11012);
  // Of the same type but a higher level, so that nothing but the mode's level limits can tell the
  // two ships apart in the list.
  const auto large =
      FirstRow<StdWarship>([&](auto& row) { return row.type == small->type && row.level > small->level; });
  Receive(
      PROTO_WARSHIP::SM_WARSHIP_LIST,
      {.Warships = {PROTO_WARSHIP::TWarshipData{.StdWarshipID = 11012, .Rank = 1, .Equiped = 1},
                    PROTO_WARSHIP::TWarshipData{.StdWarshipID = std::uint32_t(large->id), .Rank = 1, .Equiped = 1}}});
  // Each mode has equal lower and upper limits and so admits one of the two ships: 901 the small
  // one, 902 the large one.
  for (const auto& [mode, ship] : {std::pair(901, small), {902, large}})
    SetMetaData(
        StdTeamMode{.mode_id = mode, .min_ship_level = ship->level, .max_ship_level = ship->level, .battle_mode = 1});
  Datas<SocialTeam>().SocialTeamInfo = TSCM_TEAM_INFO{.Team = stTeam{.Team_Type = ETeamType_PVP, .Team_Mode = 901}};
  Open<GamePlayerBattleSelectShipFrame>().SetMode(11012, 1);
  Frame();
  Frame();
  const UIBase& screen = GetUI<GamePlayerBattleSelectShipFrame>();
  EXPECT_EQ(TextsOf(screen, "lblName"), ToText(small->name));
  // The list is already open and no frame passes before the next check, so the message itself must
  // rebuild it.
  Receive(SCM_TEAM_CHANGE_MODE, {.New_Team_Mode = 902});
  EXPECT_EQ(TextsOf(screen, "lblName"), ToText(large->name));
  // The team sits in shared data, so it is taken out again before the test ends.
  Datas<SocialTeam>().SocialTeamInfo = nullptr;
}

TEST_F(MatchModes, LockedOnesTellTheRankThatOpensThem) {
  // The fixture's rank of 20 opens the modes; at 0 the first card is still listed, but locked.
  Datas<Player>().PlayerInfo->MilitaryRank = 0;
  const UIBase& screen = Shown();
  EXPECT_TRUE(GetUIGameObject(*FirstCard(screen), "LockNode")->IsActive());
  Touch(FirstCard(screen));
  EXPECT_EQ(Toasts().size(), 1u);
  // The modes on offer are 1, 2 and 3, so a Mode of 0 means that no request to enter was sent.
  EXPECT_EQ(Sent(CM_ROOM_MATCH_ENTER).Mode, 0u);
}

TEST_F(MatchModes, ASearchTellsHowLongItTakesUntilItEnds) {
  Receive(SM_ROOM_MATCH_ENTER, {.waittime = 5, .can_Cancel = true});
  ShowMatchUILogic();
  Pass(3.1f);
  // A refresh in the middle of a search must not start the count anew: after 3.1 s it still has to
  // read 00:03. The extra tenth keeps the reading clear of the change from 2 to 3.
  GameManager::UIManager().Reflesh();   // other news
  Frame();
  const UIBase& screen = GetUI<GameMatchUILogic>();
  EXPECT_EQ(TextsOf(screen, "TimeLabel"), "00:03");
  EXPECT_NE(TextsOf(screen, "MatchTimeLabel"), "");
  Touch(GetUIGameObject(*screen.GetGameObject(), "CancelButton"));
  EXPECT_EQ(CountSent(CM_ROOM_MATCH_CANCEL), 0);   // newcomers fight their first battles
  // With two battles behind him he counts as a newcomer no longer, and the same button now sends
  // the request.
  Datas<BattleTotals>().UserInfoTotals[WARSHIP::E_TOTAL_TYPE_Global][0] = 2;
  Touch(GetUIGameObject(*screen.GetGameObject(), "CancelButton"));
  EXPECT_EQ(CountSent(CM_ROOM_MATCH_CANCEL), 1);
  // The back key asks for the same as the button. The search is still on, because a request
  // doesn't end it; the server's SM_ROOM_MATCH_LEAVE below does, and that closes the window.
  GameManager::OnBackKey();
  EXPECT_EQ(CountSent(CM_ROOM_MATCH_CANCEL), 2);
  Dispatch(SM_ROOM_MATCH_LEAVE, "");
  Frame();
  Frame();
  EXPECT_FALSE(screen.IsVisible());
}
