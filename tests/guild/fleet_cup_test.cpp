// The fleets' cup: a team gets ready, the draw shows the fleet's place, and the bracket whatever has been fought.
#include <random>

#include "core/device/game_quality.h"
#include "core/doors/territorial_war.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/guild/clan_war_cup.h"
#include "data/global/guild/guild.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "guild/cup/TerritoralWar2SubUIPromotionDetails.h"
#include "guild/cup/TerritorialWar2CupMatchRecordUILogic.h"
#include "guild/cup/TerritorialWar2ReadyUILogic.h"
#include "guild/cup/TerritorialWar2SelectShipFrame.h"
#include "guild/cup/Tw2CupMatchRecordMemberPanel.h"
#include "guild/cup/Tw2LuckDrawTeamPanel.h"
#include "guild/cup/cup_rules.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "tables/StdCwCupGlobal.h"
#include "teams/live_voice.h"
#include "tests/fixtures/covered.h"
#include "tests/fixtures/in_fleet.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_CW_CUP;

struct FleetCup : InFleet {
  FleetCup() { SendServerCwcubInfoSimple(); }
  ~FleetCup() override { Datas<ClanWarCup>() = {}; }
  std::string Own() { return Datas<Guild>().GuildInfo->fleetid; }
};

TEST_F(FleetCup, EachPlaceTakesAShipOfItsOwnType) {
  constexpr std::uint32_t kBattleship = 13013, kLostCarrier = 14011;
  Datas<ClanWarCup>().CwcubShipList = TSM_CWCUB_SHIPLIST{.shipid = {kBattleship, 0, 0}};
  Datas<ClanWarCup>().CwcubShipInfo = TSM_CWCUB_SHIP_INFO{.destroyshipid = {kLostCarrier}};
  gLink.send = [](Command, std::string) {};   // the server would know of no loss
  std::set<int> offered;
  // Gathered in a set, so the order of his ships doesn't matter. The 1 counts from zero and is the
  // place that ChooseFor opens below.
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    if (MaySail(*ship->GetStdWarship(), 1)) offered.insert(int(ship->StdWarshipID()));
  EXPECT_EQ(offered, (std::set<int>{11008, 11016, 11017, 12009, 12013}));
  TerritorialWar2SelectShipFrame::ChooseFor(1);
  Pass(0.7f);
  List<std::string> tabs;
  const auto& choice = GetUI<TerritorialWar2SelectShipFrame>();
  for (const auto& name : GetUIGameObject(*choice.GetGameObject(), "ShipFilterGrid")->GetBelow<Label>())
    tabs.push_back(name->text);
  for (const char* barred : {"ID_Ship_ZhanLieJian", "ID_Ship_HangMu", "ID_Ship_Limit"})
    EXPECT_FALSE(tabs.Contains(Localise(barred))) << barred;
  // Without one tab that must be there, the loop above would also pass on a page without labels.
  EXPECT_TRUE(tabs.Contains(Localise("ID_Ship_XunYangJian")));
}

TEST_F(FleetCup, ACaptainJoinsTheTeamAndSendsAShip) {
  OpenCupRoom();
  Pass(0.7f);
  auto& page = GetUI<TerritorialWar2ReadyUILogic>();
  // Members fill the cells from 0, so their number before he joins is the index of the first free
  // cell.
  const int others = int(Datas<ClanWarCup>().CucubTeamInfo->member.size());
  ASSERT_GE(others, 3);
  TapCell(page, "MemberGrid", others);
  ASSERT_TRUE(IsInCupTeam());
  TapCell(page, "ShipGrid", 0);
  Pass(0.7f);
  Tap(GetUI<TerritorialWar2SelectShipFrame>(), "SureOkButton");
  Pass(0.7f);
  const std::uint32_t chosen = CupShips()[0];
  ASSERT_GT(chosen, 0u);
  TapCell(page, "ShipGrid", 0, "GotoWarButton");
  EXPECT_EQ(CupShipSent(), chosen);

  // A menu is about the one whose name it shows, whoever leaves meanwhile.
  const std::string second(Datas<ClanWarCup>().CucubTeamInfo->member[1]->roleid),
      first(Datas<ClanWarCup>().CucubTeamInfo->member[0]->roleid);
  // The menu opens on row 1. When the first member goes, the second moves up to row 0, so a menu
  // that kept the row would hit the third.
  TapCell(page, "MemberGrid", 1);
  Receive(SM_CWCUB_EXITTEAM, {.roleid = first});
  TapCell(page, "OperatingPanel/Operating/Grid", 1);   // below the captaincy
  EXPECT_FALSE(Datas<ClanWarCup>().GetCwcubMemberInfo(second));
  EXPECT_EQ(int(Datas<ClanWarCup>().CucubTeamInfo->member.size()), others - 1);
}

TEST_F(FleetCup, WhoseTeamEndsIsHeardNoMoreThoughItsPageIsClosed) {
  GameQuality::RealVoice.Set(true);
  const std::string self = Datas<Player>().RoleId();
  // The team speaks in the channel named by the fleet's id. He must be out of that one afterwards,
  // but still in the one called "elsewhere".
  for (const char* channel : {"own", "elsewhere"}) {
    const std::string name = channel == std::string("own") ? Own() : channel;
    Receive(SM_CWCUB_TEAM, {.member = {TTeamMember{.roleid = self}}});
    LiveVoice::SDKJoinChannel(name, true, true);
    Dispatch(SM_CWCUB_DELETETEAM, "");
    EXPECT_EQ(LiveVoice::IsInChannel(), name != Own()) << "he speaks to another team there";
    LiveVoice::SDKLeaveChannel();
  }
  GameQuality::RealVoice.Set(false);
}

TEST_F(FleetCup, WhoIsExpelledIsHeardNoMoreThoughHeWasInNoTeam) {
  GameQuality::RealVoice.Set(true);
  LiveVoice::SDKJoinChannel(Own(), true, true);
  room.Send(PROTO_CLIENT_FLEET::SM_QUIT_FLEET);
  Pass(0.1f);
  EXPECT_FALSE(LiveVoice::IsInChannel());
  // Leaves also when the check above has failed, or the next test would begin inside the channel.
  LiveVoice::SDKLeaveChannel();
  GameQuality::RealVoice.Set(false);
}

TEST_F(FleetCup, AChosenShipTakesHerPlaceWithoutAnAnswer) {
  OpenCupRoom();
  Pass(0.7f);
  ASSERT_EQ(CupShips()[1], 0u);
  constexpr std::uint32_t kFourth = 14011;   // other servers may keep more than three
  Datas<ClanWarCup>().CwcubShipList = TSM_CWCUB_SHIPLIST{.shipid = {0, 0, 0, kFourth}};
  gLink.send = [](Command, std::string) {};
  TapCell(GetUI<TerritorialWar2ReadyUILogic>(), "ShipGrid", 1);
  Pass(0.7f);
  Tap(GetUI<TerritorialWar2SelectShipFrame>(), "SureOkButton");
  Pass(0.7f);
  EXPECT_GT(CupShips()[1], 0u);
  // The list has four entries: 0, 0, 0 and 14011. If choosing cut it to three places, the last
  // would be 0.
  EXPECT_EQ(CupShips().back(), kFourth);
}

TEST_F(FleetCup, TheDrawStopsAtTheFleetsPlace) {
  // The values fit groups of eight places with four pairs each, counted from 1: place 11 is the
  // third of the second group, so 2 and B; place 8 is the last of the first, so 1 and D.
  EXPECT_EQ(GroupOfPlace(11), 2);
  EXPECT_EQ(PairOfPlace(11), "B");
  EXPECT_EQ(GroupOfPlace(8), 1);
  EXPECT_EQ(PairOfPlace(8), "D");
  OpenCupRoom();
  Pass(0.7f);
  auto& page = GetUI<TerritorialWar2ReadyUILogic>();
  Tap(page, "ReadGroup");
  Pass(0.7f);
  auto& draw = GetUI<Tw2LuckDrawTeamPanel>();
  ASSERT_TRUE(draw.IsVisible());
  draw.OnClose();
  Pass(0.7f);
  EXPECT_TRUE(draw.IsVisible()) << "the reels turn";
  Tap(draw, "StopButton");
  Pass(3);
  const std::uint32_t place = Datas<ClanWarCup>().CwcubInfoSimple->groupid;
  ASSERT_GT(place, 0u);
  EXPECT_EQ(TextOf(draw, "Group"), ToText(GroupOfPlace(place)));
  EXPECT_EQ(TextOf(draw, "Pair"), PairOfPlace(place));
  int draws = 0;
  const auto line = gLink.send;
  // Counts the draw commands and hands each command on to the former send, so the server goes on
  // answering.
  gLink.send = [&](Command command, std::string body) {
    draws += command == Command(CM_CWCUB_DRAW);
    line(command, std::move(body));
  };
  CoverForAWhile(*this);
  Pass(15);
  EXPECT_EQ(draws, 0) << "it isn't drawn again behind another page";
  draw.OnClose();
  Pass(0.7f);
  EXPECT_FALSE(draw.IsVisible());
  EXPECT_EQ(TextOf(page, "Pair"), PairOfPlace(place));
}

TEST_F(FleetCup, ALateDrawIsShownWhenItComes) {
  gLink.send = [](Command, std::string) {};
  auto& draw = Open<Tw2LuckDrawTeamPanel>();
  Pass(20);
  TSM_CWCUB_INFO_SIMPLE cup = *Datas<ClanWarCup>().CwcubInfoSimple;
  cup.groupid = 11;
  Receive(SM_CWCUB_INFO_SIMPLE, cup);
  EXPECT_EQ(TextOf(draw, "Group") + TextOf(draw, "Pair"), "2B");
  EXPECT_TRUE(IsShown(draw, "PairGlow"));
}

TEST_F(FleetCup, ItIsOverByTheDateHoweverThatIsWritten) {
  const auto isOver = [](const std::string& end) { return IsCupOver({.EndTime = end}); };
  for (const char* pattern : {"yyyy-MM-dd HH:mm:ss", "yyyy/M/d H:mm", "yyyy/MM/dd HH:mm:ss"}) {
    // A whole day either way, because one pattern drops the seconds and that must not decide the
    // result.
    EXPECT_TRUE(isOver(ToText(LocalTime(CurServerTime() - 86'400), pattern))) << pattern;
    EXPECT_FALSE(isOver(ToText(LocalTime(CurServerTime() + 86'400), pattern))) << pattern;
  }
  EXPECT_FALSE(isOver("soon"));
}

// A cup of 2^rounds fleets, fought so far, in which each match was won by chance.
static TSM_CWCUB_INFO RandomCup(std::uint32_t rounds, std::uint32_t fought, std::mt19937& dice) {
  // One past the last round fought, but not beyond the final: 3 rounds with 1 fought give 2, with
  // all 3 fought they give 3.
  TSM_CWCUB_INFO cup{.currounds = std::min(fought + 1, rounds), .roundsmax = rounds};
  List<std::string> fleets;
  for (int i = 1; i <= 1 << rounds; ++i) fleets.push_back(Format("F{0}", i));
  // The round after the last fought is listed too, as its pairs are known: 3 rounds with 1 fought
  // make 8 entries and then 4.
  for (std::uint32_t round = 1; round <= std::min(fought + 1, rounds); ++round) {
    List<std::string> winners;
    // Two neighbours make a match. For i = 2 that is match 2 with the indices 3 and 4, the odd one
    // on the left. Status is 0 before the match, 1 for the winner and 3 for the loser.
    for (std::size_t i = 0; i < fleets.size(); i += 2) {
      const std::size_t won = dice() % 2;
      for (std::size_t side : {0, 1})
        cup.fleetinfo.push_back(TFleetInfo{.fleetid = fleets[i + side],
                                           .fleetname = fleets[i + side],
                                           .groupid = std::uint32_t(i / 2 + 1),
                                           .groupindex = std::uint32_t(i + side + 1),
                                           .status = round > fought ? 0u
                                                     : side == won  ? 1u
                                                                    : 3u,
                                           .rounds = round,
                                           .botimes = 1});
      winners.push_back(fleets[i + won]);
    }
    fleets = winners;
  }
  if (fought == rounds) cup.championfleetid = cup.championfleetname = fleets[0];
  // Shuffled, so that a page can't count on the order and has to go by round, match and index.
  std::shuffle(cup.fleetinfo.begin(), cup.fleetinfo.end(), dice);
  return cup;
}

TEST_F(FleetCup, AnyBracketShowsItsFleets) {
  std::mt19937 dice(7);
  OpenCupRounds();
  Pass(0.7f);
  auto& page = GetUI<TerritoralWar2SubUIPromotionDetails>();
  // The seven cells form a tree: cell 1 is the round `last`, cells 2 and 3 the round before, cells
  // 4 to 7 the one before that. Rounds below `first` are skipped, and group 0 stands for the whole
  // cup.
  const auto check = [&](const TSM_CWCUB_INFO& cup, int last, int first, int group) {
    for (int cell = 1, row = 0; cell <= 7; ++cell) {
      if (cell >= 2 << row) ++row;
      // For last = 3, group = 4 and cell 5, row is 2, so this is round 1 and match 3 * 4 + 5 - 4 +
      // 1 = 14, the second of the group's matches 13 to 16.
      const int round = last - row, match = std::max(group - 1, 0) * (1 << row) + cell - (1 << row) + 1;
      if (round < first) continue;
      for (const bool isLeft : {true, false}) {
        // Stays empty while nobody has reached that side. The cell may then show anything but a
        // fleet, and the fleets' names begin with F.
        std::string expected;
        for (const auto& one : cup.fleetinfo)
          if (int(one->rounds) == round && int(one->groupid) == match && (one->groupindex % 2 == 1) == isLeft)
            expected = ToText(one->fleetname);
        const std::string shown = TextOf(page, Format("Match{0}/{1}/LblName", cell, isLeft ? "Left" : "Right").c_str());
        if (expected.empty())
          EXPECT_NE(shown[0], 'F');
        else
          EXPECT_EQ(shown, expected) << round << "/" << match;
      }
    }
  };
  for (int rounds = 1; rounds <= 6; ++rounds)
    for (int fought = 0; fought <= rounds; ++fought) {
      const TSM_CWCUB_INFO cup = RandomCup(std::uint32_t(rounds), std::uint32_t(fought), dice);
      Receive(SM_CWCUB_INFO, cup);
      // The top three rounds, or fewer in a small cup: 6 rounds give 6 to 4, 2 rounds give 2 and
      // 1.
      check(cup, rounds, std::max(rounds - 2, 1), 0);
      if (fought == rounds) EXPECT_EQ(TextOf(page, "LblChampionName"), ToText(cup.championfleetname));
      if (rounds != 6) continue;
      // The right side of this match has index 4, the seat for the winner of match 4 in round 3.
      // It is tapped also while nobody sits there yet.
      Tap(page, "Match5/Right");   // the second match of the fourth round: group 4
      check(cup, 3, 1, 4);
      Tap(page, "BtnClose");
    }
}

TEST_F(FleetCup, FromItsBattleAFleetComesToItsGroup) {
  std::mt19937 dice(3);
  TSM_CWCUB_INFO cup = RandomCup(5, 1, dice);
  // F21 has index 21 in round 1, so match 11, and the third group holds matches 9 to 12. If it
  // won, it has a second entry, so the loop goes on after the first.
  for (const auto& one : cup.fleetinfo)
    if (one->fleetid == Text("F21")) one->fleetid = Own();
  Datas<ClanWarCup>().CwcupWinOrLose = TSM_CWCUP_WIN_OR_LOSE{.WinOrLose = true};
  gLink.send = [](Command, std::string) {};
  ReturnFromCupBattle(true);
  Pass(2);
  // The bracket comes once the page has been open a while, so the group has to be chosen when the
  // data arrive.
  Receive(SM_CWCUB_INFO, cup);
  auto& page = GetUI<TerritoralWar2SubUIPromotionDetails>();
  EXPECT_EQ(TextOf(page, "Group"), GroupName(3));
  const auto told = UIByName("Tw2CupMatchWinOrLoseUILogic");
  ASSERT_TRUE(told && told->IsVisible());
  told->OnClose();
  Pass(0.7f);
  EXPECT_EQ(TextOf(page, "Group"), GroupName(3));
  page.OnClose();
  page.OnClose();
  Pass(0.7f);
  EXPECT_TRUE(GetUI<TerritorialWar2ReadyUILogic>().IsVisible());
  ForgetFaults();   // the lobby lies below, and asks for much
}

TEST_F(FleetCup, TheResultIsToldWhereNobodyFights) {
  for (const StageType stage : {StageType_Arena, StageType_Naval, StageType_Depot}) {
    EnterStage(stage);
    Receive(SM_CWCUP_WIN_OR_LOSE, {.WinOrLose = true});
    Pass(1);
    EXPECT_EQ(IsOpenByName("Tw2CupMatchWinOrLoseUILogic"), stage != StageType_Arena) << stage;
    // Closed before the next stage, or the page would still be open there and the check would pass
    // by itself.
    if (const auto told = UIByName("Tw2CupMatchWinOrLoseUILogic")) {
      told->OnClose();
      Pass(0.7f);
    }
  }
}

TEST_F(FleetCup, LookingOnTakesATicket) {
  constexpr std::uint32_t kTicket = 1600003;
  std::mt19937 dice(1);
  standin::Take(room, standin::ItemOfKind(room, kTicket), standin::HeldOf(room, kTicket));
  EXPECT_FALSE(MayWatchCup("a", "b"));
  standin::Give(room, kTicket, 1);
  EXPECT_TRUE(MayWatchCup("a", "b"));
  OpenCupRounds();
  Pass(0.7f);
  auto& page = GetUI<TerritoralWar2SubUIPromotionDetails>();
  // Three rounds with none fought, so cell 5 is match 2 of round 1, the one that the fight below
  // names with groupid 2 and rounds 1.
  Receive(SM_CWCUB_INFO, RandomCup(3, 0, dice));
  Receive(SM_CWCUB_ARENALIST, {});
  EXPECT_FALSE(IsShown(page, "Match5/BtnWatchWar"));
  Receive(SM_CWCUB_ARENA_APEND, {.fightunitlist = TFightUnit{.fightunitid = "fight", .groupid = 2, .rounds = 1}});
  std::string asked;
  const auto answer = gLink.send;
  gLink.send = [&](Command command, std::string bytes) {
    if (command == PROTO_ROOM_WATCH::CM_ASK_WATCH_BATTLE)
      asked = ToText(Decode<PROTO_ROOM_WATCH::TCM_ASK_WATCH_BATTLE>(bytes).battleid);
  };
  Tap(page, "Match5/BtnWatchWar");
  EXPECT_EQ(asked, "fight");
  Receive(SM_CWCUB_ARENA_REMOVE, {.fightunitid = "fight"});
  EXPECT_FALSE(IsShown(page, "Match5/BtnWatchWar"));
  gLink.send = answer;
}

TEST_F(FleetCup, WhoLeavesHisFleetMaySailInOtherBattles) {
  SendToServerCwcubAddTeam();
  ASSERT_TRUE(IsInCupTeam());
  OpenCupRoom();
  Pass(0.7f);
  room.Send(PROTO_CLIENT_FLEET::SM_QUIT_FLEET);   // all that some servers say
  Pass(0.7f);
  EXPECT_FALSE(IsInCupTeam());
}

TEST_F(FleetCup, OldCupsShowTheirFleetsAndWhatTheirCaptainsDid) {
  OpenCupRecords();
  Pass(1);
  auto& page = GetUI<TerritorialWar2CupMatchRecordUILogic>();
  EXPECT_FALSE(TextOf(page, "FirstFleetName").empty());
  EXPECT_EQ(TextOf(page, "FirstFleetName"), GetUIComponet<Label>(CellOf(page, "TeamGrid", 0), "NameLabel")->text);
  TapCell(page, "TeamGrid", 0);
  const auto& members = GetUI<Tw2CupMatchRecordMemberPanel>();
  const std::string captains = TextsOf(members, "NameValue");
  EXPECT_FALSE(captains.empty());
  CoverForAWhile(*this);
  EXPECT_EQ(TextsOf(members, "NameValue"), captains);
}

TEST_F(FleetCup, WhoeverIsOutIsPaidAndMaySailInOtherBattles) {
  constexpr std::uint32_t kRoundLost = 24, kPlace = 30;
  // Counts his kept letters by template. He may have some already, so the checks compare with the
  // numbers taken before.
  const auto letters = [&](std::uint32_t letter) {
    return AllBy(room.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, letter).size();
  };
  const std::size_t lost = letters(kRoundLost), placed = letters(kPlace);
  SendToServerCwcubAddTeam();
  ASSERT_TRUE(IsInCupTeam());
  standin::Room cup = room.To("fleet-cup");
  auto& rounds = cup.Kept(SM_CWCUB_INFO);
  // Puts the end of the phase into the past and lets the server's second come round, which moves
  // the cup on without waiting.
  const auto goOn = [&] {
    cup.Kept(SM_CWCUB_INFO_SIMPLE).endtime = 1;
    standin::Happen(standin::SharedSecond, room);
  };
  const auto own = [&] {
    return std::ranges::find_if(rounds.fleetinfo, [&](const auto& one) { return one->fleetid == Text(Own()); });
  };
  while (own() == rounds.fleetinfo.end()) goOn();   // until the draw
  // Goes on until his team is let go. The bound of 40 phases makes a team that stays fail the
  // check below instead of hanging the test here.
  for (int phase = 0; IsInCupTeam() && phase < 40; ++phase) goOn();
  EXPECT_FALSE(IsInCupTeam());
  while (cup.Kept(SM_CWCUB_INFO_SIMPLE).tatus != ECwCStatus_Show) goOn();
  EXPECT_EQ(letters(kPlace), placed + 1);
  // At most one, because a fleet that wins to the end has lost no round.
  EXPECT_LE(letters(kRoundLost), lost + 1);
}
