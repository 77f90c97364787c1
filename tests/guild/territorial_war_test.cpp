// The war for the seas: each phase has its page, the fleet prepares, and whoever holds a sea takes his gift once a day.
#include "core/device/later_notices.h"
#include "core/text/server_time.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/clan_war.h"
#include "data/global/records.h"
#include "data/global/social/chat.h"
#include "engine/lang/localise.h"
#include "guild/war/TerritorialWarBattleUILogic.h"
#include "guild/war/TerritorialWarEditorTeam.h"
#include "guild/war/TerritorialWarEnrollDialog.h"
#include "guild/war/TerritorialWarEnrollUILogic.h"
#include "guild/war/TerritorialWarManager.h"
#include "guild/war/TerritorialWarMapUILogic.h"
#include "guild/war/TerritorialWarPostwarUILogic.h"
#include "guild/war/TerritorialWarReadyUILogic.h"
#include "guild/war/TerritorialWarRewardPreviewLogic.h"
#include "guild/war/TerritorialWarRewardUILogic.h"
#include "guild/war/TerritorialWarSelectShipFrame.h"
#include "guild/war/TerritorialWarTeamSelect.h"
#include "guild/war/TerritorialWarWeaponBuyWnd.h"
#include "guild/war/war_rules.h"
#include "handlers/matches/clan_wars.h"
#include "lobby/chat_lines.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EMAIL.h"
#include "tables/StdClanWarsArea.h"
#include "tables/StdClanWarsBuffLevel.h"
#include "tests/fixtures/covered.h"
#include "tests/fixtures/in_fleet.h"
#include "tests/fixtures/refusals.h"
#include "tests/fixtures/strange_names.h"
#include "tools/standin/servers/battle/seat.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_FLEET_CLANWARS;
using namespace TerritorialWarManager;

// Takes the territorial war through its phases, from signing up and preparing to battle, payment
// and the next war. The fixture asks for the war's state at the start, so the tests can read
// ClanWarsInfo at once, and most of them call SignFor before they open a page of the preparation.
// Enter and Receive hand a message straight to the client, while the last two tests change the war
// kept in the room "territorial-war" and let the client ask for it. Pages, shared ClanWar data and
// purses are then compared.
struct TerritorialWar : InFleet {
  TerritorialWar() { SendToServerClanWarsInfo(); }
  // Datas outlives the fixture, so the war is emptied here lest the next test begin in it.
  ~TerritorialWar() override { Datas<ClanWar>() = {}; }

  void Enter(std::uint32_t state) { Receive(SM_CLANWARS_STATEUPDATE, {.state = state, .endtime = 0}); }
  // The second request fetches the preparation, such as the weapon shop, for the sea just signed
  // for.
  void SignFor(std::uint32_t area) {
    SendToServerClanWarsSignUp(area, 0);
    SendToServerClanWarsReadyInfo();
  }
};

TEST_F(TerritorialWar, EachPhaseHasItsPage) {
  // Holding a sea outweighs having signed up in state 3. In 7 only the signature counts, in 8 only
  // the holding, and whoever lacks it lands on the guild's main page.
  const struct {
    std::uint32_t state;
    bool isSigned, holdsOne;
    const char* page;
  } cases[] = {{2, false, false, "TerritorialWarEnrollUILogic"},
               {3, true, false, "TerritorialWarReadyUILogic"},
               {3, true, true, "TerritorialWarRewardUILogic"},
               {6, true, false, "TerritorialWarBattleUILogic"},
               {7, true, false, "TerritorialWarPostwarUILogic"},
               {8, false, true, "TerritorialWarRewardUILogic"},
               {0, false, false, "GuildMainUILogic"},
               {1, false, false, "GuildMainUILogic"},
               {5, false, false, "GuildMainUILogic"},
               {7, false, true, "GuildMainUILogic"},
               {8, true, false, "GuildMainUILogic"}};
  gLink.send = [](Command, std::string) {};   // the war stands as each case says
  for (const auto& one : cases) {
    auto& war = *Datas<ClanWar>().ClanWarsInfo;
    war.state = one.state;
    war.signup = one.isSigned;
    war.area[0]->ownerfleetid = one.holdsOne ? std::string(Datas<Guild>().GuildInfo->fleetid) : "others";
    ShowTerriotrialWarWnd();
    Pass(0.7f);
    const auto page = GameManager::UIManager().GetStackUI(one.page);
    EXPECT_TRUE(page && page->IsVisible()) << one.state << one.isSigned << one.holdsOne;
    // Five cases in a row expect the guild's main page. Were it left open, the next of them would
    // pass without anything having been shown.
    GameManager::UIManager().PopAllUIS();
    Pass(0.7f);
    CloseByName(one.page);
    Pass(0.7f);
  }
}

TEST_F(TerritorialWar, TheFleetSignsUpAndTheBattleTakesThePreparationAway) {
  ShowTerriotrialWarWnd();
  Pass(0.7f);
  Tap(GetUI<TerritorialWarEnrollUILogic>(), "EnrollButton");
  auto& dialog = GetUI<TerritorialWarEnrollDialog>();
  Tap(dialog, "OKButton");
  EXPECT_TRUE(dialog.IsVisible()) << "no sea is chosen";
  TapCell(dialog, "AreaMapGrid", 0);
  Tap(dialog, "OKButton");
  Pass(1);
  EXPECT_EQ(SignedArea(), 1u);
  EXPECT_TRUE(GetUI<TerritorialWarReadyUILogic>().IsVisible());

  Tap(GetUI<TerritorialWarReadyUILogic>(), "AreaButton");
  EXPECT_TRUE(GetUI<TerritorialWarMapUILogic>().IsVisible());
  // The battle begins while the chart lies over the preparation, so both have to go, not just the
  // page on top.
  Enter(EClanWarsState_battle);
  Pass(1.5f);
  EXPECT_FALSE(GetUI<TerritorialWarMapUILogic>().IsVisible() || GetUI<TerritorialWarReadyUILogic>().IsVisible());
  EXPECT_TRUE(GetUI<TerritorialWarBattleUILogic>().IsVisible());
  Enter(EClanWarsState_ShowAfter);
  Pass(6.5f);
  EXPECT_TRUE(GetUI<TerritorialWarPostwarUILogic>().IsVisible());
}

TEST_F(TerritorialWar, WhoHasSignedUpIsRemindedThreeMinutesBeforeThePhaseEnds) {
  List<std::string> told;
  // The hook holds a reference to the local list, so it is taken away again before the test ends.
  gShowNotice = [&](const std::string& text) { told.push_back(text); };
  const std::string reminder = Localise("ID_TerritorialWarBattle_Push_Info");
  // Works on a copy and sends it as a message, so that the client handles the new end as it would
  // one from the servers.
  const auto endIn = [this](std::int64_t seconds) {
    TSM_CLANWARS_INFO war = *Datas<ClanWar>().ClanWarsInfo;
    war.endtime = std::uint32_t(CurServerTime() + seconds);
    Receive(SM_CLANWARS_INFO, war);
  };
  // After 11 of 190 seconds 179 are left, less than three minutes, yet nothing is told because he
  // hasn't signed up.
  endIn(190);
  Pass(11);
  EXPECT_FALSE(told.Contains(reminder));
  SignFor(1);
  endIn(190);
  // Now 182 seconds are left, which is too early; the 3 seconds that follow bring it to 179 and
  // the reminder is due.
  Pass(8);
  EXPECT_FALSE(told.Contains(reminder));
  Pass(3);
  // A changed end within the last three minutes must not bring the reminder a second time.
  endIn(170);
  Pass(3);
  EXPECT_EQ(std::ranges::count(told, reminder), 1);
  gShowNotice = nullptr;
}

TEST_F(TerritorialWar, TenOfABuffRaiseItByALevel) {
  SignFor(1);
  auto& page = Open<TerritorialWarReadyUILogic>();
  Pass(0.7f);
  const int before = Money(2);
  Tap(page, "OneOrTenButton");
  Tap(page, "Buff1/Buy");
  EXPECT_EQ(before - Money(2), 100000);
  EXPECT_EQ(Datas<ClanWar>().GetClanWarBuff(1)->level, 1u);
  // The ten fill the first level exactly, so the way to the second begins at nothing.
  EXPECT_EQ(TextOf(page, "Progress").substr(0, 2), "0%");
  // The same button switches back to single purchases, and one of them makes 6% of the next level.
  Tap(page, "OneOrTenButton");
  Tap(page, "Buff1/Buy");
  EXPECT_EQ(TextOf(page, "Progress").substr(0, 2), "6%");
  SendToServerClanWarsChangeSign(2, 0);
  // The preparation is fetched again, so the level read next is what the servers hold for the new
  // sea.
  SendToServerClanWarsReadyInfo();
  EXPECT_EQ(Datas<ClanWar>().GetClanWarBuff(1)->level, 1u) << "it goes along to another sea";
}

TEST_F(TerritorialWar, ABuffIsFullAtItsHighestLevelOnly) {
  SetMetaData(StdClanWarsBuffLevel{.level = 0, .Exp = 0});   // such tables begin at level 1
  SignFor(1);
  auto& page = Open<TerritorialWarReadyUILogic>();
  Pass(0.7f);
  // He owns none of this buff, and level 0 asks for 0 points. A page that took reached points for
  // a full buff would refuse to sell here.
  Tap(page, "Buff1/Buy");
  EXPECT_TRUE(Datas<ClanWar>().GetClanWarBuff(1));
}

TEST_F(TerritorialWar, EachSeaLiesWhereTheRulesPutIt) {
  for (int id = 1; id <= 4; ++id) {
    StdClanWarsArea area = *AreaRow(std::uint32_t(id));
    // Turns the places round: sea 1 goes to place 4 and sea 4 to place 1, so Map1 must show and
    // open sea 4.
    area.CenterPos = 5 - id;
    SetMetaData(area);
  }
  auto& chart = Open<TerritorialWarMapUILogic>();
  Pass(0.7f);
  EXPECT_EQ(TextOf(chart, "Map1/NameLabel"), ToText(AreaRow(4)->AreaName));
  Tap(chart, "Map1");
  EXPECT_EQ(TextOf(chart, "CenterName"), ToText(AreaRow(4)->AreaName));
}

TEST_F(TerritorialWar, TheFleetsOwnSeaIsMarkedAmongThePrizes) {
  auto& war = *Datas<ClanWar>().ClanWarsInfo;
  war.area[0]->ownerfleetid = std::string(Datas<Guild>().GuildInfo->fleetid);
  auto& prizes = Open<TerritorialWarRewardPreviewLogic>();
  // Signed for sea 3, he sees the mark on cell 2 although the fleet holds the first sea. Without a
  // signature the mark falls back to the held one, cell 0.
  for (const int signedFor : {3, 0}) {
    war.areaid = std::uint32_t(signedFor);
    Pass(0.7f);
    // The mark follows the fleet and not the selection, so cell 1 must stay unmarked.
    TapCell(prizes, "AreaMapGrid", 1);   // he looks at another one
    for (int i = 0; i < 4; ++i)
      EXPECT_EQ(GetUIGameObject(CellOf(prizes, "AreaMapGrid", i), "Own")->IsActive(), i == (signedFor ? 2 : 0)) << i;
  }
  TapCell(prizes, "TabGrid", 1);
  Tap(prizes, "RewardCloseButton");
  Open<TerritorialWarRewardPreviewLogic>();
  Pass(0.5f);
  EXPECT_TRUE(IsShown(prizes, "PersonalRewardsPanel")) << "his own come first again";
}

TEST_F(TerritorialWar, AHolderWhoHasNotSignedUpMayChooseAnyStars) {
  // With 0 there is no signed sea whose rule could limit the stars, and the frame must still offer
  // ships.
  Datas<ClanWar>().ClanWarsInfo->areaid = 0;
  TerritorialWarSelectShipFrame::ChooseFor(true);
  Pass(0.7f);
  EXPECT_TRUE(CellOf(GetUI<TerritorialWarSelectShipFrame>(), "ShipGrid", 0).IsActive());
}

// Three purchases are refused in turn: a buff, a weapon and a support. The last two ask a question
// first, so their steps include the answer.
TEST_F(TerritorialWar, RefusalsCostNothing) {
  SignFor(1);
  auto& page = Open<TerritorialWarReadyUILogic>();
  Pass(0.7f);
  HideWaitingUI();
  page.ReloadDatas();
  Pass(0.7f);
  ExpectRefusal(*this, page, PROTO_FLEET_CLANWARS::SM_ERROR, [&] { Tap(page, "Buff1/Buy"); });
  auto& shop = Open<TerritorialWarWeaponBuyWnd>();
  Pass(0.7f);
  ExpectRefusal(*this, shop, PROTO_FLEET_CLANWARS::SM_ERROR, [&] {
    Tap(shop, "OKButton");
    Answer();
  });
  Enter(EClanWarsState_battle);
  shop.Close();
  Pass(0.7f);
  auto& battle = Open<TerritorialWarBattleUILogic>();
  Pass(0.7f);
  // With no supports left, the button leads to buying one, which is what gets refused.
  Datas<ClanWar>().ClanWarsSupportCount = 0;
  ExpectRefusal(*this, battle, PROTO_FLEET_CLANWARS::SM_ERROR, [&] {
    Tap(battle, "AddButton");
    Answer();
  });
}

TEST_F(TerritorialWar, ATeamKeepsItsEditorWhileOthersFoundTeams) {
  SignFor(1);
  SendToServerClanWarQuickCreateTeam();
  // Fetches the list anew at each use, as messages add and remove teams in between.
  const auto teams = [] { return Datas<ClanWar>().GetClanWarTeamData(); };
  ASSERT_GT(teams().size(), 1u);
  auto& editor = GetUI<TerritorialWarEditorTeam>();
  TerritorialWarEditorTeam::Edit(std::string(teams()[0]->teamid), 1);
  Pass(0.7f);
  // A team founded by others arrives while the editor is open. Disbanding must still strike the
  // team that the editor was opened for and leave the newcomer alone.
  Receive(SM_CLANWARS_CREATETEAM, {.team = TTeam{.teamid = "theirs",
                                                 .number = 99,
                                                 .leaderid = "x",
                                                 .member = {PROTO_FLEET_CLANWARS::TMember{.roleid = "x"}}}});
  const std::string first(teams()[0]->teamid);
  Tap(editor, "DisbandedTeam");
  EXPECT_FALSE(Datas<ClanWar>().GetClanWarTeamDataById(first));
  EXPECT_TRUE(Datas<ClanWar>().GetClanWarTeamDataById("theirs"));
}

TEST_F(TerritorialWar, ATeamShowsItsMembersNamesAsTheyWereWritten) {
  SignFor(1);
  auto& page = Open<TerritorialWarReadyUILogic>();
  Pass(0.7f);
  using Sailor = PROTO_FLEET_CLANWARS::TMember;
  Receive(
      SM_CLANWARS_CREATETEAM,
      {.team = TTeam{.teamid = "theirs", .leaderid = "x", .member = {Sailor{.roleid = "x", .rolename = kStrange}}}});
  Pass(0.2f);
  // The count shows that the name was found in one place; a page without it would not pass.
  EXPECT_EQ(ExpectAsWritten(*page.GetGameObject()), 1);
}

TEST_F(TerritorialWar, AWeaponThatAnotherBuysUpIsntReplacedByTheNext) {
  SignFor(1);
  auto& shop = Open<TerritorialWarWeaponBuyWnd>();
  Pass(0.7f);
  const auto& offers = Datas<ClanWar>().ClanWarsReadyInfo->weaponshop;
  ASSERT_GT(offers.size(), 1u);
  // The second offer is chosen. Once it is sold out the offers behind it move up, and a choice
  // kept as a mere position would then mean another weapon.
  Touch(&CellOf(shop, "WeaponGrid", 1));
  const TWeapon theirs{.weaponid = "theirs", .weaponstdid = offers[1]->weaponstdid, .roleid = "x"};
  Receive(SM_CLANWARS_BUYWEAPON, {.weapon = theirs, .num = 0});
  // Earlier messages may still be listed, so only the growth by one is checked.
  const std::size_t told = Toasts().size();
  Tap(shop, "OKButton");
  Pass(0.2f);
  EXPECT_EQ(Toasts().size(), told + 1);
  EXPECT_EQ(&*GameManager::UIManager().GetTopUI(), &shop) << "it doesn't ask about another one";
}

TEST_F(TerritorialWar, WhatIsChosenStaysChosenBehindAnotherPage) {
  SignFor(1);
  const auto& chart = Open<TerritorialWarMapUILogic>();
  Pass(0.7f);
  // Both pages get their second entry chosen, since a page that fell back to its first on return
  // would otherwise go unnoticed.
  Tap(chart, "Map2");
  const std::string sea = TextOf(chart, "CenterName");
  CoverForAWhile(*this);
  EXPECT_TRUE(IsShown(chart, "CenterName"));
  EXPECT_EQ(TextOf(chart, "CenterName"), sea);
  const auto& shop = Open<TerritorialWarWeaponBuyWnd>();
  Pass(0.7f);
  TapCell(shop, "WeaponGrid", 1);
  CoverForAWhile(*this);
  EXPECT_TRUE(GetUIGameObject(CellOf(shop, "WeaponGrid", 1), "Select")->IsActiveInHierarchy());
}

TEST_F(TerritorialWar, AWeaponIsBoughtGivenAndTakenBack) {
  SignFor(1);
  SendToServerClanWarsBuyWeapon(1, EWeaponBuyType_Gold, 1);
  // Reads the weapon afresh each time, because its holder changes with the servers' answers.
  const auto weapon = [] { return Datas<ClanWar>().GetClanWarWeaponList().at(0); };
  const std::string id(weapon()->weaponid);
  auto& list = GetUI<TerritorialWarTeamSelect>();
  ChooseWeaponHolder(id);
  Pass(0.7f);
  TapCell(list, "GuildGrid", 0);
  TapCell(list, "GuildGrid", 1);
  Tap(list, "InviteButton");
  EXPECT_FALSE(std::string(weapon()->roleid).empty());
  ChooseWeaponHolder(id);
  Pass(0.7f);
  // Nobody is tapped this time, and confirming without a choice takes the weapon back.
  Tap(list, "InviteButton");
  EXPECT_TRUE(std::string(weapon()->roleid).empty());
}

TEST_F(TerritorialWar, ArenasAndSupports) {
  room.Tell(PROTO_DIAMOND::SM_DIAMOND);
  SignFor(1);
  Enter(EClanWarsState_battle);
  auto& page = Open<TerritorialWarBattleUILogic>();
  Pass(0.7f);
  EXPECT_EQ(TextOf(page, "CurrentPageLabel"), "1/3");
  Tap(page, "TailPage");
  List<Text> gone;
  // The ids are gathered before the message, since deleting arenas shifts the positions behind
  // them.
  for (int i = 20; i < 25; ++i) gone.push_back(Datas<ClanWar>().ClanWarsArena(i)->arenaid);
  Receive(SM_CLANWARS_ARENADELETE, {.arenaid = gone});
  // The page he stood on is gone, so he must be moved to the new last one instead of staying on a
  // third of two.
  EXPECT_EQ(TextOf(page, "CurrentPageLabel"), "2/2");

  Tap(page, "SupportSwitchBtn");
  // Three supports use up what he has, so those that follow must be bought, and the price rises
  // from 10 to 20.
  for (int i = 0; i < 3; ++i) TapCell(page, "TeamGrid", i, "GoSupport");
  EXPECT_EQ(Datas<ClanWar>().ClanWarsSupportCount, 0u);
  for (const int price : {10, 20}) {
    const std::uint32_t before = standin::AmountOf(room, 1);
    Tap(page, "AddButton");
    Answer();
    EXPECT_EQ(before - standin::AmountOf(room, 1), std::uint32_t(price));
    // Gives cells 4 and 5, teams that none of the earlier taps has supported.
    TapCell(page, "TeamGrid", 3 + price / 10, "GoSupport");
  }
}

TEST_F(TerritorialWar, TheHoldersGiftIsTakenOnceADay) {
  standin::Room seas = room.To("territorial-war");
  // The sea is given away in the room and then asked for, so page and servers agree on who holds
  // it and the gift can be claimed.
  seas.Kept(SM_CLANWARS_INFO).area[0]->ownerfleetid = Datas<Guild>().GuildInfo->fleetid;
  SendToServerClanWarsInfo();
  ShowTerriotrialWarWnd();
  Pass(0.7f);
  auto& page = GetUI<TerritorialWarRewardUILogic>();
  ASSERT_TRUE(page.IsVisible());
  const int before = Money(2);
  Tap(page, "ReceiveButton");
  // The second press must pay nothing: the difference below is exactly one gift.
  Tap(page, "ReceiveButton");
  EXPECT_EQ(Money(2) - before, 10000);
}

TEST_F(TerritorialWar, TheBestFleetTakesTheSeaIsPaidOnceAndDefendsItNextTime) {
  constexpr std::uint32_t kArea = 2, kBattleship = 13013, kFleetsPlace = 20, kSilver = 2101;
  // Delayed work is dropped, so the war moves only when the test lets a shared second happen.
  lobby.world.common.after = [](float, std::function<void()>) {};
  lobby.world.common.port = lobby.world.common.protocols = [](const std::string&) { return 1; };
  standin::Room seas = room.To("territorial-war");
  auto& war = seas.Kept(SM_CLANWARS_INFO);
  // An end of 1 lies long past, so the next shared second closes the given phase and starts the
  // one after it; calculate thus leads to battle.
  const auto goOn = [&](std::uint32_t state) {   // to the phase after that one
    war.state = state;
    war.endtime = 1;
    standin::Happen(standin::SharedSecond, room);
  };
  SignFor(kArea);
  SendToServerClanWarJoinCW();
  EXPECT_FALSE(Datas<ClanWar>().ClanWarsIsJoinCW) << "without a ship he would never be called";
  // Puts a ship among his chosen ones, after which the same request to join is accepted.
  room.Kept(SM_CLANWARS_CHOSSESHIP).warship = {PROTO_FLEET_CLANWARS::TWarship{kBattleship, true}};
  SendToServerClanWarJoinCW();
  ASSERT_TRUE(Datas<ClanWar>().ClanWarsIsJoinCW);

  goOn(EClanWarsState_calculate);
  ASSERT_EQ(war.state, std::uint32_t(EClanWarsState_battle));
  seas.Kept(SM_ZONE_SECOND_DOWN).Second = std::uint32_t(room.time());
  // An end one minute ahead keeps the battle phase from closing in the very second that starts the
  // fights. It also leaves them less than a full round, which the check on seconds below relies
  // on.
  war.endtime = std::uint32_t(room.time()) + 60;
  standin::Happen(standin::SharedSecond, room);   // the fights begin
  const auto& fight = *room.State<standin::Seats>().byCode.begin()->second.battle;
  EXPECT_LT(fight.wishes.seconds, GetMetaData<StdClanWarsArea>(kArea)->roundkeeptime) << "it counts for this round";
  const std::uint64_t silver = standin::InStore(fleet, kSilver);
  // The second turn repeats the checks one phase later. Paying again would show as a second
  // letter, or as more than 80000 silver after the loop.
  for (int times = 0; times < 2; ++times) {
    goOn(times ? EClanWarsState_ShowAfter : EClanWarsState_balance);
    // Areas count from 1 and the list from 0, so sea 2 is at index 1.
    EXPECT_EQ(war.area[kArea - 1]->ownerfleetid, standin::InfoOf(fleet).fleetid);
    const auto letters = AllBy(room.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, kFleetsPlace);
    ASSERT_EQ(letters.size(), 1u);
    EXPECT_EQ(ToText(letters[0]->TemplateParam[0]), "1");
  }
  EXPECT_EQ(standin::InStore(fleet, kSilver), silver + 80000);
  // Sets a short pattern for the announcement, whose marks have to be filled in; the fleet's name
  // is then looked for in the finished line.
  SetLocalText("ID_Rule_Notice_1600208_describe", "<a=1,b=char> <a=2,b=sea_name>");
  const std::string horn = ChatLineOf(Datas<LobbyChat>().BroadcastDatList.back()).value_or("");
  EXPECT_NE(horn.find(standin::InfoOf(fleet).name.Get()), std::string::npos) << horn;

  goOn(EClanWarsState_Stop);
  // The next war is asked for without signing up again: the winner must already be entered for the
  // sea it took.
  SendToServerClanWarsInfo();
  const auto& next = *Datas<ClanWar>().ClanWarsInfo;
  EXPECT_TRUE(next.signup);
  EXPECT_EQ(next.areaid, kArea);
  EXPECT_EQ(next.position, 2u) << "as its defender";
}
