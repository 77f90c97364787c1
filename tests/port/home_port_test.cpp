// What a captain does in his home port, from the clouds to the arsenal's new level. The answers are the stand-in's, the
// figures those of the rules.
#include "tests/fixtures/home_port.h"
#include "art/town.h"
#include "core/device/later_notices.h"
#include "core/doors/lobby.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/global/player/money.h"
#include "data/global/port/port_messages.h"
#include "data/global/port/port_tasks.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "engine/world/camera.h"
#include "engine/world/model.h"
#include "handlers/port/factories.h"
#include "lobby/DepotMainUILogic.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "messages/PROTO_NAVALPORTROLE.h"
#include "messages/PROTO_NAVALPORT_MONEY_GOLD.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "port/earnings/MoneyBuildingScreen.h"
#include "port/earnings/NavalPortCollectDialog.h"
#include "port/factories/NavalPortArsenalFrameUILogic.h"
#include "port/factories/NavalPortProduceHarvestFrameUILogic.h"
#include "port/factories/ProductionScreen.h"
#include "port/place/NavalPortTransitions.h"
#include "tables/StdNPAITalk.h"
#include "tables/StdNPArsenal.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdTaskManage.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/swipe.h"
#include "tools/standin/servers/world/purse.h"
#include "ui/common/QuickUI.h"

// Twenty visits in a row, each with a look into the arsenal. The scene's components are counted
// after an early visit and again after the last, so anything a visit leaves behind would add up
// and show.
TEST_F(HomePort, CloudsOpenOverTheBayAndCloseAgain) {
  const auto objects = [] { return Scene().Top().GetBelow<Component>(true).size(); };
  std::size_t before = 0;
  for (int round = 0; round < 20; ++round) {
    Enter();
    ASSERT_TRUE(NavalPortTransitions::IsNavalPort());
    ASSERT_TRUE(Eye().GetCameraStateFree()) << "the flight is over";
    ASSERT_TRUE(Scene().Find("NavalPortBuilding/NavalPort/Building1002"));
    Eye().EnterBuilding(BING_GONG_CHANG);
    Pass(2);
    EXPECT_TRUE(GetUI<NavalPortArsenalFrameUILogic>().IsVisible());
    GetUI<NavalPortArsenalFrameUILogic>().OnClose();
    Pass(2);
    ASSERT_TRUE(Eye().GetCameraStateFree());
    // The back key doesn't leave by itself. It puts the choice on the button that leaves, and six
    // seconds later the port is still there.
    Bay().OnClose();   // the back key
    Pass(6);
    ASSERT_TRUE(NavalPortTransitions::IsNavalPort());
    EXPECT_EQ(HoveredObject().Get(), GetUIGameObject(*Bay().GetGameObject(), "QuiteButton").Get()) << "Enter leaves";
    Leave();
    EXPECT_FALSE(NavalPortTransitions::IsNavalPort());
    // The count is taken at the end of the second round, after Leave. What the first visit sets up
    // once and keeps is then already included, and the eighteen visits that follow must leave the
    // number as it was.
    if (round == 1) before = objects();
  }
  EXPECT_EQ(objects(), before);
}

TEST_F(HomePort, NothingOfThePortOpensOnceHeLeaves) {
  Enter();
  Touch(Bay(), "QuiteButton");
  // The second touch falls into the short time in which he is already leaving but the buttons can
  // still be reached. The six seconds after it give a wrongly opened friends' window time to
  // appear.
  Pass(0.2f);
  Touch(Bay(), "FriendButton");
  Pass(6);
  EXPECT_FALSE(NavalPortTransitions::IsNavalPort() || IsOpenByName("NavalPortBuildingFriendsUILogic"));
}

TEST_F(HomePort, ItsButtonsAnswerWhileTheEyeIsStillOnItsWay) {
  CloudFadeEffect::FadeIn(CloudFadeEffect::DEPOT_TO_NAVAL);
  // The flight is started by hand, because Enter comes back only when the eye is free. The two
  // checks that it isn't free yet prove that the touches in between really fall into the flight.
  Pass(3.2f);   // the clouds are gone
  ASSERT_FALSE(Eye().GetCameraStateFree());
  Touch(Bay(), "MessageButton");
  Pass(0.5f);
  EXPECT_TRUE(IsOpenByName("NavalPortBuildingMessageUILogic"));
  CloseByName("NavalPortBuildingMessageUILogic");
  Pass(0.5f);
  ASSERT_FALSE(Eye().GetCameraStateFree());
  // The wish is made during the flight and has to be kept until the eye can follow it. The
  // shipyard's screen is open five seconds later.
  Eye().GoToBuilding(CHUAN_WU);   // a touch on the house or on its sign
  Pass(5);
  EXPECT_TRUE(IsOpenByName("NavalPortShipyardFrameUILogic"));
  CloseByName("NavalPortShipyardFrameUILogic");
  Pass(0.5f);
  // This wish is cut off by leaving at once. If it outlived the visit, the next Enter would end
  // inside the arsenal instead of over the bay.
  Eye().GoToBuilding(BING_GONG_CHANG);
  Leave();
  EXPECT_FALSE(NavalPortTransitions::IsNavalPort());
  Enter();
  EXPECT_TRUE(Bay().IsVisible() && Eye().GetCameraStateFree()) << "what he wanted then is forgotten";
}

TEST_F(HomePort, ASwipeMovesTheBayAsFarAtAnyFrameRate) {
  Enter();
  for (const float rate : kFramesASecond)
    for (const float way : {200.f, -200.f}) {
      // The place is read anew for each swipe, since the one before has moved the eye. A way of
      // 200 must shift it by 200 * 0.12 = 24 along z, and a way of -200 by -24, within half a unit
      // at whatever frame rate.
      const float before = Camera::Main()->Object().position.z;
      Swipe(*this, {way, 0}, rate, {-way / 2, 0});
      Pass(3);
      EXPECT_NEAR(Camera::Main()->Object().position.z - before, way * 0.12f, 0.5f) << rate;
    }
}

TEST_F(HomePort, ALockedBuildingSaysSo) {
  // The lock is written into what the server keeps and then told, before he enters, so the port is
  // built with the shipyard already closed.
  for (const auto& building : room.Kept(SM_NP_BUILDING_INFO).buildings)
    if (int(building->buildingid) == CHUAN_WU) building->unlockstatus = 0;
  room.Tell(SM_NP_BUILDING_INFO);
  Enter();
  // The touch aims three units above the foot of the house, at its body rather than the ground.
  // The pointer counts from the middle of the screen, hence half its size is taken off: on a
  // screen of 1280 by 720 the point (640, 360) becomes (0, 0).
  const glm::vec3 seen = Camera::Main()->WorldToScreen(Eye().GetBuilding(CHUAN_WU)->GetPosition() + glm::vec3(0, 3, 0));
  PointerDown(0, glm::vec2(seen) - gScreenSize / 2.f);
  // Press and release need a frame each, or the touch would begin and end before the scene has
  // looked at it.
  Frame();
  PointerUp(0, glm::vec2(seen) - gScreenSize / 2.f);
  Frame();
  EXPECT_TRUE(Toasts().Contains(Localise("ID_Navalport_Building_Not_Unlocked")));
  EXPECT_TRUE(Bay().IsVisible() && Eye().GetCameraStateFree());
}

TEST_F(HomePort, TheEyeCanFlyBackOutToSea) {
  Enter();
  Eye().FadeOutTarget();
  // The screen has to last for the first part of the flight and be gone by its end: still there
  // after 0.9 seconds, closed after 1.9.
  Pass(0.9f);
  EXPECT_TRUE(Bay().IsVisible());
  Pass(1);
  EXPECT_FALSE(Bay().IsVisible()) << "its screen closes behind it";
}

TEST_F(HomePort, EachBuildingStandsOnItsPlot) {
  Enter();
  // The building numbers run without a gap, and taking off the first gives the place in
  // view::PortBuilding. Both lists must therefore keep the same order, or a house is compared with
  // another's plot.
  for (int id = YI_SHI_TING; id <= HUA_GONG_CHANG; ++id) {
    // One unit of the plan is 0.36 units of the world.
    const glm::vec2 plot = view::SiteOf(view::PortBuilding(id - YI_SHI_TING)).place * 0.36f;
    const glm::vec3 place = Eye().GetBuilding(id)->GetPosition();
    // The axes are crossed: the plan's x runs along the world's z, and its y along the world's x.
    EXPECT_LT(glm::distance(glm::vec2(place.z, place.x), plot), 0.1f) << id;
  }
}

TEST_F(HomePort, TheRichSeeAllTheirMoney) {
  Enter();
  // Three thousand million is more than a signed 32-bit number can hold (2,147,483,647), so a
  // narrow conversion anywhere on the way to the label would show here. The digits are grouped by
  // four, which gives 30,0000,0000.
  Datas<Currencies>().SetAmount(WARSHIP::ECurrencyType_Gold, 3'000'000'000);
  Frame();
  EXPECT_EQ(TextOf(Bay(), "NavalPortCurrency/UserGold/Label"), "30,0000,0000");
}

TEST_F(HomePort, TheArsenalRisesByTheClock) {
  Enter();
  Eye().EnterBuilding(BING_GONG_CHANG);
  Pass(2);
  auto& arsenal = GetUI<NavalPortArsenalFrameUILogic>();
  Tap(arsenal, "BuildButton");
  EXPECT_EQ(TextOf(arsenal, "BuildTimeValue"), "1:08:24");
  EXPECT_EQ(TextOf(arsenal, "UpNeedCount"), "1100");
  Tap(arsenal, "UpButton");
  EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Building), 41'400);
  EXPECT_TRUE(IsShown(arsenal, "Upgrading"));
  Tap(arsenal, "BuildCloseButton");
  EXPECT_TRUE(IsShown(arsenal, "House")) << "whoever greets is back";
  arsenal.OnClose();
  Pass(2);
  // The title names the places in use and then those there are: one of two while the arsenal
  // rises, none of two when it is done.
  EXPECT_EQ(TextOf(Bay(), "BuildQueueTitle"), Localise("ID_Navalport_WorkQueue_Building", 1, 2));
  EXPECT_TRUE(Scene().Find("NavalPort/Building1002/scaffold"));
  // The clock is moved to the end of the work. The frame after it lets the port take in the new
  // level and clear the scaffold away.
  PassUntilDue(BING_GONG_CHANG);
  Frame();
  EXPECT_EQ(Datas<PortBuildings>().GetNavalBuildingLevel(BING_GONG_CHANG), 6u);
  EXPECT_FALSE(Scene().Find("NavalPort/Building1002/scaffold"));
  EXPECT_EQ(TextOf(Bay(), "BuildQueueTitle"), Localise("ID_Navalport_WorkQueue_Building", 0, 2));
}

TEST_F(HomePort, WhoWantsToHurryAWorkThatEndsDoesNotBeginTheNextUnread) {
  Enter();
  Eye().EnterBuilding(BING_GONG_CHANG);
  Pass(2);
  auto& arsenal = GetUI<NavalPortArsenalFrameUILogic>();
  Tap(arsenal, "BuildButton");
  Tap(arsenal, "UpButton");
  ASSERT_TRUE(IsShown(arsenal, "Upgrading"));
  PassUntilDue(BING_GONG_CHANG);
  Frame();
  int asked = 0;
  // Every command is counted here instead of being sent, so the server hears nothing until the old
  // sender is put back below. The counter refers to a local variable: a check that ends the test
  // early must not stand before that line, or the link would keep a sender whose variable is gone.
  const auto serve = std::exchange(gLink.send, [&](Command command, const std::string&) {
    asked += command == PROTO_NAVALPORTBUILDING::CM_NP_BUILDING_LEVELUP;
  });
  // The button that hurried the work has just become the one that begins the next. A touch in that
  // moment was meant for the old button and must send nothing, while a later one asks once.
  TouchAtOnce(arsenal, "UpButton");
  EXPECT_EQ(asked, 0);
  Touch(arsenal, "UpButton");
  EXPECT_EQ(asked, 1);
  gLink.send = serve;
}

TEST_F(HomePort, WhoLacksSomethingInOneBuildingIsLedIntoTheNextAndBack) {
  Enter();
  Eye().EnterBuilding(BING_GONG_CHANG);
  Pass(2);
  auto& arsenal = GetUI<NavalPortArsenalFrameUILogic>();
  Tap(arsenal, "BuildButton");
  // The second round shows that the way back is not used up by the first. Each time the arsenal
  // must return with its building page open, as the button there proves.
  for (int round = 0; round < 2; ++round) {
    QuickUI::ShowQuickUI(QuiickUI_Building_WU_ZI_ZHONG_XIN);   // "Not enough materials. Collect at the supply centre?"
    Pass(2);
    auto& supplies = GetUI<NavalPortMaterialsFrameUILogic>();
    ASSERT_TRUE(supplies.IsVisible());
    supplies.OnClose();
    Pass(2);
    EXPECT_TRUE(IsShown(arsenal, "UpButton"));
  }
  Tap(arsenal, "BuildCloseButton");
  arsenal.OnClose();
  Pass(2);
  EXPECT_TRUE(Bay().IsVisible() && Eye().GetCameraStateFree());
}

TEST_F(HomePort, AWayToThePortLeadsBackToTheBayFromInside) {
  Enter();
  Eye().EnterBuilding(BING_GONG_CHANG);
  Pass(2);
  // The way to the port is asked for while he already is in it, inside a house. It must bring him
  // out over the bay, and a normal Leave afterwards must still close everything.
  QuickUI::ShowQuickUI(QuickUI_PersionNavaport);
  Pass(10);
  EXPECT_TRUE(Bay().IsVisible() && Eye().GetCameraStateFree());
  Leave();
  EXPECT_FALSE(NavalPortTransitions::IsNavalPort() || IsOpenByName("NavalPortMainUILogic"));
}

TEST_F(HomePort, HurryingTakesNoMoreThanTheWorkNeeds) {
  SendToServerNavalPortBuildingLevelUp(BING_GONG_CHANG);
  auto& screen = Hurry(BING_GONG_CHANG);
  screen.ReloadDatas();
  EXPECT_EQ(TextOf(screen, "UseNumber"), "1");
  const std::string price = TextOf(screen, "GoldSpeedUpCount");
  EXPECT_NE(price, "");
  // The answer names another work, so its price must not reach this screen, although it arrives
  // while the screen is open.
  OnDelegateReceiveNavalRequestAccelerate({.workid = "another", .goldnum = 999, .canacctime = 9});
  EXPECT_EQ(TextOf(screen, "GoldSpeedUpCount"), price) << "the price of another work";
  // Chooses a kind of item and presses plus sixteen times, more than either kind needs. The
  // presses go straight to the button's hearers, so no frame passes and the work's remaining time
  // stays the same while it counts.
  const auto most = [&](int cell) {
    Touch(Weak<SceneObject>(&CellOf(screen, "SelectGrid", cell)));
    for (int i = 0; i < 16; ++i)
      for (const bool isDown : {true, false})
        for (auto& hearer : GetUIGameObject(*screen.GetGameObject(), "PlusButton")->GetAll<Touchable>())
          hearer->HearPress(isDown);
    return TextOf(screen, "UseNumber");
  };
  // The work takes 1:08:24. Thirteen items of five minutes cover 65 minutes, too few, and fourteen
  // cover 70. Of the half-hour items two cover 60 minutes and three cover 90. The number may thus
  // go past the end by part of one item, but not by a whole one.
  EXPECT_EQ(most(0), "14");
  EXPECT_EQ(most(1), "3");
  Tap(screen, "ItemSpeedUpButton");
  Frame();
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kHalfHour), 1u);
  EXPECT_EQ(Datas<PortBuildings>().GetNavalBuildingLevel(BING_GONG_CHANG), 6u);
  Pass(1);
  EXPECT_FALSE(screen.IsVisible()) << "there is nothing left to hurry";
}

TEST_F(HomePort, ATouchTooManyDoesntUseTheNextKindOfItem) {
  SendToServerNavalPortBuildingLevelUp(BING_GONG_CHANG);
  auto& screen = Hurry(BING_GONG_CHANG);
  const auto pile = Datas<Storage>().GetStuffCountByStdID(kHalfHour);
  // He has fifteen of these and thirteen are taken, so two remain. Using both leaves the pile
  // empty while the work still has most of an hour to go, and the screen has to turn to another
  // kind.
  standin::Take(room, standin::ItemOfKind(room, kFiveMinutes), 13);
  Frame();
  Tap(screen, "PlusButton");
  EXPECT_EQ(TextOf(screen, "UseNumber"), "2");
  Tap(screen, "ItemSpeedUpButton");
  // This touch comes right after the one that emptied the pile. The half-hour items now stand in
  // its place, and none may be spent by it.
  TouchAtOnce(screen, "ItemSpeedUpButton");
  Frame();
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kFiveMinutes), 0u);
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kHalfHour), pile);
  EXPECT_EQ(TextOf(screen, "UseNumber"), "1");
  // After a pause the same button counts again, and now it uses one half-hour item.
  Pass(1.5f);
  Tap(screen, "ItemSpeedUpButton");
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kHalfHour), pile - 1);
}

TEST_F(HomePort, WhoHesitatesHurriesWithFewerItems) {
  SendToServerNavalPortBuildingLevelUp(BING_GONG_CHANG);
  auto& screen = Hurry(BING_GONG_CHANG);
  for (int i = 0; i < 16; ++i) Tap(screen, "PlusButton");
  // The number is read from the screen, as it depends on the time left. That it is above ten also
  // keeps the subtraction below from running under zero, which unsigned numbers can't show.
  const std::uint32_t chosen = std::uint32_t(ParseOrZero(TextOf(screen, "UseNumber")));
  EXPECT_GT(chosen, 10u);
  // Half an hour goes by on the server's clock between choosing and touching, which is worth six
  // items of five minutes. If he chose fourteen, eight are used and seven of his fifteen remain.
  SetServerTime(room.time() + 30 * 60);
  Tap(screen, "ItemSpeedUpButton");
  EXPECT_EQ(Datas<Storage>().GetStuffCountByStdID(kFiveMinutes), 15 - (chosen - 6));
}

TEST_F(HomePort, ALaunchIsWatchedFromTheQuayAndThePortOpensAgain) {
  constexpr int kGreat = 13013;
  Open<DepotMainUILogic>();
  Enter();
  Eye().EnterBuilding(BING_GONG_CHANG);
  Pass(2);
  WatchEnterWaterEffect(kGreat);
  Frame();
  Frame();
  // The lobby's waiting pop-ups are given their turn while the clouds haven't closed yet. The
  // launch must hold back then, and open at the next turn, when the port is gone.
  UpdateLobbyPopUps();
  EXPECT_FALSE(IsOpenByName("EnterWaterUILogic")) << "the port is still in view";
  Pass(6);
  EXPECT_FALSE(NavalPortTransitions::IsNavalPort());
  UpdateLobbyPopUps();
  Pass(1);
  ASSERT_TRUE(IsOpenByName("EnterWaterUILogic"));
  CloseByName("EnterWaterUILogic");
  // He was taken out of a building without closing it. The next visit must begin over the bay with
  // a free eye, with nothing left of the arsenal he stood in.
  Enter();
  EXPECT_TRUE(NavalPortTransitions::IsNavalPort());
  EXPECT_TRUE(Eye().GetCameraStateFree());
  EXPECT_TRUE(Bay().IsVisible());
  ForgetFaults();   // the lobby's main screen asks for more than a stand-in without a scenario knows
}

TEST_F(HomePort, AWayOutToBattleLeavesThePort) {
  Open<DepotMainUILogic>();
  Enter();
  Eye().EnterBuilding(CHUAN_WU);
  Pass(2);
  // The way to battle starts inside the shipyard, so house and port have to be left in one go.
  // Entering again shows whether the eye was freed as well.
  QuickUI::ShowQuickUI(QuickUI_StartBattle);
  Pass(1);
  EXPECT_FALSE(NavalPortTransitions::IsNavalPort());
  Enter();
  EXPECT_TRUE(Bay().IsVisible() && Eye().GetCameraStateFree());
  ForgetFaults();   // as above
}

TEST_F(HomePort, TheNewsButtonLightsUntilTheListIsOpened) {
  Enter();
  const auto isLit = [&] { return IsShown(Bay(), "MessageButton/RedPointSprite"); };
  EXPECT_FALSE(isLit());
  room.Send(PROTO_NAVALPORTMESSAGE::SM_NP_MESSAGE_ADD, {.mes = PROTO_NAVALPORTMESSAGE::NPMessageData{.messageid = 1}});
  Frame();
  EXPECT_TRUE(isLit());
  // Opening the list is what puts the light out. It was lit by one message the server sent while
  // he was in the port.
  Tap(Bay(), "MessageButton");
  Pass(0.5f);
  EXPECT_FALSE(isLit());
}

TEST_F(HomePort, HurryingASecondTimeCostsLess) {
  SendToServerNavalPortBuildingLevelUp(BING_GONG_CHANG);
  auto& screen = Hurry(BING_GONG_CHANG);
  // A label that is empty or holds no number makes std::stoi throw, so a price that isn't shown
  // fails the test too. One item takes only a part of the work's time, and the screen stays open
  // for the second price.
  const int price = std::stoi(TextOf(screen, "GoldSpeedUpCount"));
  Tap(screen, "ItemSpeedUpButton");
  Frame();
  ASSERT_TRUE(screen.IsVisible());
  EXPECT_LT(std::stoi(TextOf(screen, "GoldSpeedUpCount")), price);
}

TEST_F(HomePort, AFriendsPortIsShownOnceTheServerHasToldIt) {
  Enter();
  Bay().SetFriendData(PROTO_FRIEND::TFriendData{.role_id = "friend", .name = "Ada"});
  // The server refuses. Though the friend's data are already set, he must stay in his own port
  // until an answer with the friend's port arrives.
  room.Send(PROTO_NAVALPORTROLE::SM_NP_ROLE_ERROR, {.error = 1});
  EXPECT_TRUE(Bay().GetIsPlayerNavalPort());
  SendToServerNavalPortRoleCheckInfo("friend", true);
  Pass(4);
  EXPECT_FALSE(Bay().GetIsPlayerNavalPort());
  EXPECT_EQ(TextOf(Bay(), "UserNameLabel"), "Ada");
  EXPECT_EQ(Bay().Port().buildings.Count(), 16u) << "a grown port, with all that adorns it";
  EXPECT_FALSE(IsShown(Bay(), "DecorateButton"));
  SceneObject& work = CellOf(Bay(), "BuildQueueGrid", 0);
  Touch(GetUIGameObject(work, "DianZanButton"));
  EXPECT_EQ(Datas<PortMessages>().WorkLikeCount, 1u);
  EXPECT_TRUE(GetUIGameObject(work, "HandActor")->IsActive()) << "a hand claps";
  // The server tells the friend's port again, now with one finished work. It belongs to the
  // productions, so it is looked for in the second queue's grid and must still offer the button
  // for liking.
  room.Send(
      PROTO_NAVALPORTROLE::SM_NP_NAVALPORT_INFO,
      {.roleid = "friend",
       .works = {PROTO_NAVALPORTROLE::NPWorkData{
           .workid = "done", .buildingid = BING_GONG_CHANG, .worktype = WorkType_06, .status = WorkStatus_finish}}});
  ASSERT_EQ(Bay().Port().Productions().size(), 1u) << "what is done can be liked, too";
  EXPECT_TRUE(GetUIGameObject(CellOf(Bay(), "TechQueueGrid", 0), "DianZanButton")->IsActive());
  // Closing a friend's port leads home rather than out to the lobby.
  Bay().OnClose();
  Pass(4);
  EXPECT_TRUE(Bay().GetIsPlayerNavalPort());
  // The same request opened the friend's port before. This time he is home again and has chosen no
  // friend, so the answer must change nothing.
  SendToServerNavalPortRoleCheckInfo("friend", true);   // an answer that comes late
  Pass(4);
  EXPECT_TRUE(Bay().GetIsPlayerNavalPort());
}

TEST_F(HomePort, TheArsenalMakesWhatIsOrderedAndHandsItOver) {
  constexpr std::uint32_t kMade = 1201073;
  Enter();
  Eye().EnterBuilding(BING_GONG_CHANG);
  Pass(2);
  auto& arsenal = GetUI<NavalPortArsenalFrameUILogic>();
  Tap(arsenal, "ResearchButton");
  auto& factory = GetUI<NavalPortArsenalProduceFrameUILogic>();
  ASSERT_TRUE(factory.IsVisible());
  EXPECT_FALSE(IsShown(arsenal, "House"));
  Touch(Weak<SceneObject>(&CellOf(factory, "MaterialOrWeaponGrid", 1)));
  Choose(factory, kMade);
  EXPECT_EQ(TextOf(factory, "ProductionTimeValue"), "0:09:00");
  const auto plus = GetUIGameObject(*factory.GetGameObject(), "PlusButton");
  // Thirty presses are three times what one order may hold, and the number has to stop at ten.
  // Time and price grow with it: nine minutes become 1:30:00, and 6000 for ten means 600 apiece.
  for (int i = 0; i < 30; ++i)
    for (const bool isDown : {true, false})
      for (auto& hearer : plus->GetAll<Touchable>()) hearer->HearPress(isDown);
  EXPECT_EQ(TextOf(factory, "ProductionNumber"), "10");
  EXPECT_EQ(TextOf(factory, "ProductionTimeValue"), "1:30:00");
  EXPECT_EQ(TextOf(factory, "ProductionMoneyValue"), "6000");
  Tap(factory, "ProduceButton");
  // The price is taken when the order is placed, not when it is handed over: 100,000 less 6000.
  EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold), 94'000);
  EXPECT_TRUE(IsShown(factory, "Producting"));

  // He does nothing here. The finished work is claimed and its harvest shown while the factory's
  // page is still open.
  PassUntilDue(BING_GONG_CHANG);
  Pass(1);
  auto& harvest = GetUI<NavalPortProduceHarvestFrameUILogic>();
  ASSERT_TRUE(harvest.IsVisible());
  EXPECT_EQ(GetUIGameObject(CellOf(harvest, "RewardGrid", 0), "ItemLabel")->Get<Label>()->text, "10");
  EXPECT_FALSE(IsShown(factory, "Producting"));
  harvest.OnClose();
  Pass(1);
  EXPECT_FALSE(harvest.IsVisible());
  // The page is closed and opened anew, and the item chosen before must still be the chosen one.
  factory.Close();
  Pass(1);
  Tap(arsenal, "ResearchButton");
  EXPECT_EQ(TextOf(factory, "ItemName"), ToText(GetMetaData<StdItem_Stuff>(kMade)->item_name)) << "as he left it";
}

TEST_F(HomePort, WhatEndedWhileTheLineWasDownIsHandedOver) {
  const auto product =
      FirstRow<StdNPArsenal>([](const StdNPArsenal& row) { return row.UnLockLeve <= 5 && row.moneynum < 1000; });
  SendToServerArsenalProduce(std::uint32_t(product->Id), 1);
  ASSERT_TRUE(WorkAt(BING_GONG_CHANG));
  Open<NavalPortArsenalFrameUILogic>();
  Pass(0.5f);
  // A copy of the work is marked as finished and sent, while the server's own record still says it
  // is running. The claim that follows is therefore not granted, and the work stays.
  TSM_NP_WORK_INFO early{.works = {NPWorkData(*room.Kept(SM_NP_WORK_INFO).works[0])}};
  early.works[0]->status = WorkStatus_finish;
  room.Send(SM_NP_WORK_INFO, early);
  ASSERT_TRUE(WorkAt(BING_GONG_CHANG)) << "that claim got lost";
  // Now the record itself is finished and told again. The work has to be claimed a second time: if
  // the first claim were remembered as enough, it would stay in its place for good.
  room.Kept(SM_NP_WORK_INFO).works[0]->status = WorkStatus_finish;
  room.Tell(SM_NP_WORK_INFO);
  Pass(0.5f);
  EXPECT_FALSE(WorkAt(BING_GONG_CHANG));
  EXPECT_TRUE(GetUI<NavalPortProduceHarvestFrameUILogic>().IsVisible());
}

TEST_F(HomePort, ANewFactoryBeginsWithWhatItCanMake) {
  for (const int building : {BING_GONG_CHANG, CHUAN_WU}) {
    const List<Product> products = FactoryOf(building).products();
    // The first product of the first class must be open from level one. The search result is used
    // unchecked, so each of the two factories needs at least one product of that class.
    EXPECT_EQ(std::ranges::find(products, 1, &Product::class_1)->UnLockLeve, 1) << building;
  }
}

TEST_F(HomePort, AFullQueueOffersAnotherPlace) {
  const auto busy = [] { return Datas<PortWorks>().GetNavalPortBuildProducingQueue().size(); };
  List<std::uint32_t> open;
  for (const Product& product : FactoryOf(BING_GONG_CHANG).products())
    if (product.UnLockLeve <= 5) open.push_back(product.id);
  auto& question = *UIByName("NavalPortDialogUILogic");
  std::size_t next = 0;
  // Orders go out one by one, each with a frame for its answer, until the question about another
  // place opens. The counter has then already passed the refused order: if two are taken and the
  // third is refused, it stands at 3, the fourth product.
  for (; next < open.size() && !question.IsVisible(); ++next, Frame()) SendToServerArsenalProduce(open[next], 1);
  ASSERT_TRUE(question.IsVisible());
  // The diamonds that pay for the place are put into the server's purse, as it is the server that
  // grants it.
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 200;
  const auto before = busy();
  Touch(question, "OKButton");
  Pass(1);
  // This product hasn't been ordered yet. The list must be longer than the queue by at least two,
  // one for the refusal and one for this order.
  SendToServerArsenalProduce(open[next], 1);
  EXPECT_EQ(busy(), before + 1);
}

TEST_F(HomePort, TheHostTellsOfTheWorksAtHand) {
  // The order is given before he enters, so the host has one work to speak of when he arrives.
  SendToServerArsenalProduce(1201073, 10);
  Enter();
  Eye().EnterBuilding(BING_GONG_CHANG);
  Pass(3);
  auto& arsenal = GetUI<NavalPortArsenalFrameUILogic>();
  ASSERT_TRUE(IsShown(arsenal, "SpeakWordLabel"));
  EXPECT_EQ(WorkLinesOf(BING_GONG_CHANG).size(), 1u);
  // A copy of the row is changed and set in place of the first. The table's own row comes back
  // with ForgetSetMetaData.
  StdNPAITalk merchant = *GetMetaData<StdNPAITalk>(SHANG_HUI);
  merchant.WorkType3 = 77;   // his store's line, whatever its number
  SetMetaData(merchant);
  EXPECT_EQ(WorkLinesOf(SHANG_HUI).size(), 1u);
  ForgetSetMetaData();
  Tap(arsenal, "BuildButton");
  EXPECT_FALSE(IsShown(arsenal, "SpeakWordLabel"));
  // Another page covers the arsenal and is closed again. The building page must come back as it
  // was, and the host stays silent until that page itself is closed.
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_FALSE(arsenal.IsVisible());
  CloseByName("CollectingShipsUILogic");
  Pass(2);
  EXPECT_TRUE(IsShown(arsenal, "BuildCloseButton"));
  EXPECT_FALSE(IsShown(arsenal, "SpeakWordLabel")) << "he has only looked at something else";
  Tap(arsenal, "BuildCloseButton");
  Pass(1);
  EXPECT_TRUE(IsShown(arsenal, "SpeakWordLabel"));
}

TEST_F(HomePort, CommerceHandsOverWhatItHasEarned) {
  Enter();
  Eye().EnterBuilding(SHANG_HUI);
  Pass(2);
  auto& commerce = GetUI<NavalPortCommerceFrameUILogic>();
  ASSERT_TRUE(commerce.IsVisible());
  EXPECT_TRUE(IsShown(commerce, "CollectButton/RedPoint"));
  const int before = GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold);
  // Gold and store are read before the collection, since both are changed by it.
  const auto inStore = int(Datas<MoneyBuildings>().EarnedDic[SHANG_HUI].mCurCollectCount);
  Tap(commerce, "CollectButton");
  Pass(2);
  auto& dialog = GetUI<NavalPortCollectDialog>();
  ASSERT_TRUE(dialog.IsVisible());
  std::string digits;
  // The dialog shows one digit to a cell. Read from left to right and joined, they must give the
  // sum: for 1234 the cells hold 1, 2, 3 and 4.
  for (std::size_t i = 0; i < ToText(inStore).size(); ++i)
    digits += GetUIGameObject(CellOf(dialog, "CollectGrid", int(i)), "NowValue")->Get<Label>()->text;
  EXPECT_EQ(digits, ToText(inStore));
  Tap(dialog, "OKButton");
  GameManager::UIManager().Reflesh();   // news that come while the coins fly
  Pass(4);
  EXPECT_FALSE(dialog.IsVisible());
  EXPECT_EQ(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_Gold), before + inStore);
  EXPECT_FALSE(IsShown(commerce, "CollectButton/RedPoint"));
  EXPECT_FALSE(GetUIGameObject(*commerce.GetGameObject(), "CollectButton")->Get<Button>()->isEnabled)
      << "nothing is in store";

  // While a collection waits for its answer the screen refuses to close. If the answer is lost,
  // the next news of the buildings must lift that, or he could not get out of the house.
  Datas<MoneyBuildings>().Collecting[SHANG_HUI] = true;   // the line is cut before the answer
  commerce.OnClose();
  EXPECT_TRUE(commerce.IsVisible());
  room.Tell(SM_NP_BUILDING_INFO);
  commerce.OnClose();
  Pass(2);
  EXPECT_FALSE(commerce.IsVisible());
}

TEST_F(HomePort, AHouseIsAskedHalfAMinuteAfterItsLastAnswer) {
  Enter();
  Eye().EnterBuilding(SHANG_HUI);
  Pass(2);
  auto& commerce = GetUI<NavalPortCommerceFrameUILogic>();
  int asked = 0;
  // The sender is wrapped rather than replaced: requests for the house's state are counted, and
  // everything still goes to the server.
  gLink.send = [&, serve = gLink.send](Command command, const std::string& body) {
    asked += command == Command(PROTO_NAVALPORT_MONEY_GOLD::CM_INFO);
    serve(command, body);
  };
  Pass(20);
  // The collection's answer starts the half minute anew. So nothing is asked 20 seconds later,
  // though more than 40 have passed since he came in, and the 12 seconds after that bring the one
  // request.
  Tap(commerce, "CollectButton");
  Pass(20);
  EXPECT_EQ(asked, 0);
  Pass(12);
  EXPECT_EQ(asked, 1);
}

TEST_F(HomePort, TheDeviceIsToTellWhenAWorkIsOver) {
  const auto notices = [](int id) {
    return std::ranges::count_if(gLaterNotices, [=](const LaterNotice& notice) { return notice.id == id; });
  };
  SendToServerNavalPortBuildingLevelUp(BING_GONG_CHANG);
  Frame();
  // One notice waits for the end of the work as long as it runs. Once the work is over in the
  // game, the notice must be gone.
  EXPECT_EQ(notices(1002001), 1);
  PassUntilDue(BING_GONG_CHANG);
  Frame();
  EXPECT_EQ(notices(1002001), 0);
}

TEST_F(HomePort, EachHarvestIsShownByKind) {
  using PROTO_NAVALPORT_SHIPYARD::TItem;
  const auto send = [&](std::uint32_t count) {
    room.Send(PROTO_NAVALPORT_SHIPYARD::SM_GET_ITEM,
              {.items = TItem{1201011, count}, .items_ex = {TItem{1201012, 1}, TItem{1201013, 2}, TItem{1201012, 3}}});
  };
  send(5);
  // The second harvest arrives while the first is unread. It has to wait and not replace it.
  send(7);
  Pass(1);
  auto& harvest = GetUI<NavalPortProduceHarvestFrameUILogic>();
  const auto counts = [&] {
    std::string all;
    for (int i = 0; i < 3; ++i)
      all += GetUIGameObject(CellOf(harvest, "RewardGrid", i), "ItemLabel")->Get<Label>()->text + " ";
    return all;
  };
  // The item of the order comes first, then the extras, joined by kind: 1201012 came as 1 and 3
  // and makes 4, and 1201013 stays at 2.
  EXPECT_EQ(counts(), "5 4 2 ");
  // Closing the first harvest brings up the second at once. The window goes only when none is
  // waiting.
  harvest.OnClose();
  EXPECT_EQ(counts(), "7 4 2 ");
  harvest.OnClose();
  Pass(1);
  EXPECT_FALSE(harvest.IsVisible());
}

TEST_F(HomePort, CommerceIsWorthAWalkFromATenthOfItsHourOn) {
  auto& earned = Datas<MoneyBuildings>().EarnedDic[SHANG_HUI];
  // The entry is held by reference, so the table itself is changed. The limit is part of what is
  // enough: 99 is too little and 100 will do, a tenth of 1000.
  earned.mCurCollectCount = 99;
  EXPECT_FALSE(Datas<MoneyBuildings>().CanCollect(SHANG_HUI));
  earned.mCurCollectCount = 100;
  EXPECT_TRUE(Datas<MoneyBuildings>().CanCollect(SHANG_HUI));
}

TEST_F(HomePort, TasksOpenOnceTheirLevelIsTold) {   // after the tasks themselves
  using namespace PROTO_NAVALPORT_TASK;
  constexpr int kBranch = 2, kDaily = 3, kGroup = 77, kHouse = kId;
  // The house belongs to a group of another number. The daily task below names the house itself
  // and the branch task the group, so the two are found by different ways.
  SetMetaData(StdNPBuildingFunction{.FunctionID = kHouse, .FunctionGroup = kGroup});
  SetMetaData(StdTaskManage{.protoID = kId, .Tasktype = kDaily, .buildingtype = kHouse, .buildingLv = 9});
  SetMetaData(StdTaskManage{.protoID = kId + 1, .Tasktype = kBranch, .buildingtype = kGroup, .buildingLv = 9});
  // Both tasks arrive before any level is known, and must be kept without being listed.
  Receive(SM_NP_TASK_LIST, {.tasklist = {TTask{.taskstdid = kId}, TTask{.taskstdid = kId + 1}}});
  const auto& tasks = Datas<BuildingTaskData>();
  EXPECT_FALSE(tasks.MeiRiTaskList.Contains(kId) || tasks.ZhiXianTaskList.Contains(kId + 1));
  // The daily task goes by the day's level, told in a message of its own. The branch task waits
  // for the building's level, which reaches it through the group: house kId stands for 77.
  Receive(SM_UPDATE_TODAY_LEVEL, {.buildLevel = {TBuildLevel{.buildType = kHouse, .buildLevel = 9}}});
  EXPECT_TRUE(tasks.MeiRiTaskList.Contains(kId));
  Receive(SM_NP_BUILDING_UPDATE,
          {.building = NPBuildingData{.buildingid = kHouse, .unlockstatus = 1, .buildinglevel = 9}});
  EXPECT_TRUE(tasks.ZhiXianTaskList.Contains(kId + 1));
}

TEST_F(HomePort, TasksThatWereRefusedAreAskedForAgainWhenTheirWindowOpens) {
  // Held by reference, so the count after the window has opened is that of the same list. It is
  // empty at first, and opening the window alone must fill it.
  auto& known = Datas<BuildingTaskData>().ZhuXianTaskList;
  ASSERT_EQ(known.Count(), 0u);
  OpenByName("BuildingTaskUILogic");
  Pass(0.5f);
  EXPECT_GT(known.Count(), 0u);
}

TEST_F(HomePort, TheMainTaskThatIsDoneSaysSoUntilItIsClaimed) {
  OpenByName("BuildingTaskUILogic");
  Pass(0.5f);
  auto& screen = *UIByName("BuildingTaskUILogic");
  for (const bool isDone : {false, true}) {
    // The status is written straight into the task the screen shows, without the server. The
    // screen learns of it only through ReloadDatas.
    Datas<BuildingTaskData>().NowZhuXianTask->MianTasks->TTaskData()->status = isDone;
    screen.ReloadDatas();
    EXPECT_EQ(IsShown(screen, "HasTaskPanel/Finished"), isDone);
  }
}

TEST_F(HomePort, APageOverABuildingLeavesOpenWhatWasOpen) {
  Enter();
  Eye().EnterBuilding(BING_GONG_CHANG);
  Pass(3);
  auto& arsenal = GetUI<NavalPortArsenalFrameUILogic>();
  const auto& production = GetUI<NavalPortArsenalProduceFrameUILogic>();
  Tap(arsenal, "ResearchButton");
  Pass(1);
  ASSERT_TRUE(production.IsVisible());
  // The page covers two windows at once, the arsenal and the production over it. Both must return,
  // with the host still silent because production is open.
  OpenByName("CollectingShipsUILogic");
  Pass(1);
  ASSERT_FALSE(arsenal.IsVisible());
  CloseByName("CollectingShipsUILogic");
  Pass(1);
  EXPECT_TRUE(production.IsVisible());
  EXPECT_FALSE(IsShown(arsenal, "SpeakWordLabel"));
  // Closing goes one step at a time: production first, then the arsenal, whose host speaks again
  // as soon as he is uncovered.
  arsenal.OnClose();
  Pass(1);
  EXPECT_FALSE(production.IsVisible());
  EXPECT_TRUE(arsenal.IsVisible()) << "the first close ends the production alone";
  EXPECT_TRUE(IsShown(arsenal, "SpeakWordLabel"));
}

TEST_F(HomePort, ShipsUnderWayKeepClearOfTheOneAtAnchor) {
  Enter();
  const auto ship = [](const char* name) { return Scene().Find("NavalPortBuilding/NavalPort/" + std::string(name)); };
  const SceneObject& flagship = *ship("Flagship");
  // A point on the ship's middle line, turned with the hull. On a ship 40 long the part 0.5 lies
  // 10 units ahead of its centre.
  const auto along = [](const SceneObject& hull, float part) {   // from -1, the stern, to 1
    return hull.position + hull.rotation * glm::vec3(0, 0, hull.Get<Wake>()->length / 2 * part);
  };
  float nearest = 1000;
  // The course is watched for 150 seconds, once a second. Nine points on each hull are compared
  // with nine on the other; a step of 0.25 is exact in floating point, so bow and stern are both
  // reached.
  for (int second = 0; second < 150; ++second, Pass(1))
    for (const char* name : {"Escort", "Patrol"})
      for (float part = -1; part <= 1; part += 0.25f)
        for (float other = -1; other <= 1; other += 0.25f)
          nearest = std::min(nearest, glm::distance(along(*ship(name), part), along(flagship, other)));
  // The distance is between middle lines, so each hull takes up half its width of it. More than
  // the flagship's full width leaves water between them as long as the other ship is no wider.
  EXPECT_GT(nearest, flagship.Get<Wake>()->width);
}
