// What platforms hear while somebody plays, and what follows from their reports.
#include <nlohmann/json.hpp>

#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/device/game_quality.h"
#include "core/device/later_notices.h"
#include "core/device/login_channels.h"
#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/doors/community.h"
#include "core/doors/gaming_phone.h"
#include "core/doors/payments.h"
#include "core/doors/publisher.h"
#include "core/event_points.h"
#include "core/frame_rate.h"
#include "core/switches.h"
#include "core/text/server_time.h"
#include "core/text/text_shield.h"
#include "data/global/player/battle_totals.h"
#include "data/global/player/login_account.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/shops/recharge.h"
#include "data/tables/queries.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "handlers/player/account_binding.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_SVRLIST.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPTASK.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "platform/connector.h"
#include "platform/heard.h"
#include "platform/native_class.h"
#include "platform/phone_extras.h"
#include "platform/platform_messages.h"
#include "platform/tracking.h"
#include "settings/OtherSettingPanel.h"
#include "tables/StdDayTask.h"
#include "tables/StdPVE.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/web_here.h"
#include "tools/standin/servers/topics/player/platform.h"
using VeridaSDKTypeDefine::gEdition;

// Drives the client's platform code against a local web server and checks what platforms,
// publishers and advertisers were told. A test names a channel and often an edition, brings about
// a moment by a server message, a platform report or a tap, then lets the web run and compares the
// recorded calls as text. Reading the record empties it, so the order of the readings matters, and
// some readings only throw away what came before the moment in question. Edition, store prices and
// services are global and are put back after each test.
static const standin::WebAnswers kTexts{
    {"/words/v2/api/content/validate", [](standin::Room&, standin::WebAsk&) -> std::string { return "{}"; }}};

namespace {
// Adds a web server and the platform's record to the captain it inherits; calls points into the
// inherited room, so it is good only as long as that is.
struct Moments : CaptainHere {
  // Members die after this body has run, so Name can still ask web for its port. Without these
  // resets the next test would begin with this one's edition and prices.
  ~Moments() override {
    Name("");
    gEdition = Normal;
    gStorePrices = {};
  }
  void Name(const std::string& services) {
    const std::string file = testing::TempDir() + "moments.txt";
    WriteFileAtomically(file, Replace(services, "$", "http://127.0.0.1:" + ToText(web.Port())), true);
    Services::Read(file);
    UseChannel("");
  }
  // Points all services at the local server and connects. What connecting itself causes is dropped
  // at the end, so that a test can compare the whole of what follows with one text.
  void Connect(const std::string& channel) {
    Name("channel=" + channel + "\nplatform=$/platform\ntracking=$\nbadge=$\noffers=$\n");
    ConnectPlatform();
    FollowGame();
    web.For(0.1);   // it knows what is on screen
    calls.clear();
  }
  // Lets the web run for that long, then takes the record away, so the next reading gives only
  // what came since. The default suits single calls; where several follow one another, tests wait
  // longer.
  std::string Heard(double seconds = 0.1) {   // "SetPerformance[3,3] …", without their classes
    web.For(seconds);
    std::string text;
    // The class ends at the last dot before the bracket, so dots among the arguments do no harm. A
    // call without a dot, such as "badge", stays whole: npos + 1 is 0.
    for (const std::string& call : std::exchange(calls, {}))
      // Not marks, once another test has begun to set them, nor what is told every few seconds.
      if (call.find(".RecordAction[") == call.npos && call.find(".UpdateGameFPS[") == call.npos)
        text += (text.empty() ? "" : " ") + call.substr(call.rfind('.', call.find('[')) + 1);
    return text;
  }
  OtherSettingPanel& Settings() {
    Open<OtherSettingPanel>();
    Frame();
    Frame();
    return GetUI<OtherSettingPanel>();
  }
  WebHere web{lobby};
  // A reference to the server's own list and no copy: clearing it here empties the record itself.
  List<std::string>& calls = room.State<standin::Platform>().calls;
};
}

TEST_F(Moments, TheStoreMayWakeThePlayerLater) {
  Connect("HuaWei");
  TellHeard(PROTO_ROOM_MAIN::SM_DATA_END);
  const std::string heard = Heard(1);
  // Each is looked for by itself, so neither their order nor what else is told in that second
  // matters.
  for (const char* news : {"push Huawei-Push", "RecordAdJson", "setRegDate"})
    EXPECT_NE(heard.find(news), heard.npos) << news;
  EXPECT_EQ(Logged("p1"), 0) << "no token in the log";
}

TEST_F(Moments, GamingPhonesLiveThroughABattle) {
  Connect("QunoU");
  // Puts the phone ashore first and throws away what that causes, so that the arena below is a
  // change of scene.
  GamingPhone::TellScene(GamingPhone::Ashore);
  FollowGame();
  Heard();
  const int rate = std::exchange(FrameRate::gTarget, 144);
  EnterStage(StageType_Arena);
  // Followed twice in the same stage, yet the text below holds each report once: what has not
  // changed is not told again.
  FollowGame();
  FollowGame();
  EXPECT_EQ(Heard(), "ReportScenceId[1] UpdateGameSceneId[7] ReportFrameRate[144]");
  FrameRate::gTarget = rate;
  TellHeard(PROTO_MATCH::SM_ROOM_MATCH_START);
  EXPECT_EQ(Heard(), "SetLightEffect[3,3000] GameVibrator[-1,[0,1000]]");
  // The same quality twice gives one SetPerformance.
  GameQuality::SetQuality(Quality_High);
  GameQuality::SetQuality(Quality_High);
  EXPECT_EQ(Heard(), "SetPerformance[3,3]");
  // Two of the four lines are obeyed. Capitals make no difference, and the x, being no number, is
  // told as 0. A bare "@redmagic" does nothing, nor does a line without the @. A gameshake without
  // numbers gets 1000, 2000 and 3000.
  for (const char* line : {"@RedMagic setLightEffect 4 x", "@redmagic", "redmagic gameshake", "@redmagic gameshake"})
    GamingPhone::Obey(line);
  EXPECT_EQ(Heard(), "SetLightEffect[4,0] GameVibrator[-1,[1000,2000,3000]]");
}

TEST_F(Moments, GamingPhonesShineAsTheBattleWentForThePlayer) {
  using namespace PROTO_MATCH;
  constexpr int kMission = 7, kForRounds = 2;   // which the enemy always wins in the end
  SetMetaData(StdPVE{.Id = kMission, .AwardType = kForRounds});
  Connect("QunoU");
  // The captain fights in camp 1, so winner 1 is his victory and calls for light 2, a defeat for
  // light 4. The three PVE reports shine with 2 although camp 2 won, since this mission is played
  // for rounds. In the diamond battle his place decides and not the camp: third gives 4 though his
  // camp won, first gives 2 though it lost.
  const struct {
    const char* screen;
    std::uint32_t winner, place;
    const char* light;
  } cases[] = {{"BattleReportUILogic", 1, 0, "SetLightEffect[2,"},
               {"BattleReportUILogic", 2, 0, "SetLightEffect[4,"},
               {"BattlePveRepotUILogic", 2, 0, "SetLightEffect[2,"},
               {"BattleBossPveReportUILogic", 2, 0, "SetLightEffect[2,"},
               {"BattleWorldBossReportUILogic", 2, 0, "SetLightEffect[2,"},
               {"DiamondBattleReportLogic", 1, 3, "SetLightEffect[4,"},
               {"DiamondBattleReportLogic", 2, 1, "SetLightEffect[2,"}};
  for (const auto& [screen, winner, place, light] : cases) {
    SCOPED_TRACE(screen);
    const TReportPlayer own{.Camp = 1,
                            .RoleID = Datas<Player>().RoleId(),
                            .Warship = TFightWarship{},
                            .VivudezInfo = TVivudezInfo{},
                            .random_task = TRandomTaskReport{},
                            .Rank_index = place};
    Receive(SM_ROOM_BATTLE_REPORT, {.MapId = kMission, .WinCamp = winner, .Players = {own}});
    // Drops what the report alone has caused, so that the light below comes from opening the
    // screen.
    Heard();
    EXPECT_TRUE(OpenByName(screen));
    Pass(0.5f);
    EXPECT_NE(Heard().find(light), std::string::npos);
    // Some screens come twice in the list, so each is closed before the next report.
    GameManager::UIManager().PopAllUIS1();
  }
  // The mission was made up for this test and must not stay in the tables for others.
  ForgetSetMetaData();
}

TEST_F(Moments, TheStoreHearsOfANewRoleOnce) {
  Connect("HuaWei");
  TellHeard(PROTO_ROLE::SM_CREATE_ROLE_SUCCEED);
  // The same message comes twice. After a creation the first one registers the role and the second
  // logs it in, so the creation may count for one entry only; each round also checks that the
  // other call stays out.
  for (const auto& [now, other] : {std::pair("SetRegisterGameInfo[", "SetLoginGameInfo["),
                                   std::pair("SetLoginGameInfo[", "SetRegisterGameInfo[")}) {
    TellHeard(PROTO_ROOM_MAIN::SM_DATA_END);
    const std::string heard = Heard(1);
    EXPECT_NE(heard.find(now), heard.npos);
    EXPECT_EQ(heard.find(other), heard.npos);
  }
}

TEST_F(Moments, NoticesHaveTheirOwnHeadlines) {
  Connect("QunoU");
  SetLocalText("ID_FreeStamina_StatusBar", "Free fuel");
  // Notice 7 brings no headline, so the local text stands in both places before its own words.
  // Notice 8 brings "Hot time" and a second line, and its last text stays empty. The delay of 60
  // is told in thousandths, as 60000.
  SetLaterNotice({7, "Fuel is here", 60});
  SetLaterNotice({8, "Join the battle", 60, "Join the battle", "Hot time"});
  EXPECT_EQ(Heard(), R"(PushMessageDelay[7,60000,"Free fuel","Free fuel","Fuel is here"] )"
                     R"(PushMessageDelay[8,60000,"Hot time","Join the battle",""])");
  // The list is global, and both notices would still be in it for the next test.
  gLaterNotices.clear();
}

TEST_F(Moments, TheCommunityHearsOfEachBattleOnce) {
  using namespace PROTO_WARSHIP;
  Connect("QunoU");
  // Without battles there is nothing to divide by. The rates are then told as 100% won, 0% lost
  // and 100% hit.
  Datas<BattleTotals>().UserInfoTotals.Clear();
  TellHeard(SM_TOTAL);
  const std::string first = Heard(0.3);
  for (const char* news : {"setRateWin[\"100%\"]", "setRateFail[\"0%\"]", "setRateHit[\"100%\"]"})
    EXPECT_NE(first.find(news), first.npos) << news << " without a battle";
  // The same totals again are no news.
  TellHeard(SM_TOTAL);
  EXPECT_EQ(Heard(0.3), "");
  auto& totals = Datas<BattleTotals>().UserInfoTotals[WARSHIP::E_TOTAL_TYPE_Global];
  // Two of three battles won make 2 / 3 = 66.67%, and the lost one makes 33.33%. Changed numbers
  // are told again.
  totals[WARSHIP::E_WARSHIP_TOTAL_FightCount] = 3;
  totals[WARSHIP::E_WARSHIP_TOTAL_Win] = 2;
  TellHeard(SM_TOTAL);
  const std::string next = Heard(0.3);
  EXPECT_NE(next.find("setRateWin[\"66.67%\"] setRateFail[\"33.33%\"]"), next.npos) << next;
}

TEST_F(Moments, TheCommunityHearsOfAllShipsWheneverTheyChange) {
  Connect("QunoU");
  TellHeard(PROTO_WARSHIP::SM_WARSHIP_APPEND);
  TellHeard(PROTO_WARSHIP::SM_WARSHIP_DELETE);
  // Both messages have come before this frame, and together they cause one new list: it is
  // cleared, filled ship by ship and closed with setWarShips.
  Frame();
  const std::string heard = Heard(0.5);
  EXPECT_TRUE(heard.starts_with("clearWarShips[] addWarShip[")) << heard;
  EXPECT_NE(heard.find("] setWarShips[]"), heard.npos) << heard;
  // The search starts at 1 to pass over the call at the very beginning.
  EXPECT_EQ(heard.find("clearWarShips", 1), heard.npos) << "once";
}

TEST_F(Moments, TheStoreIsAskedFirstWhetherThePlayerMayQuit) {
  Connect("QunoU");
  const auto isAsked = [] {
    const auto question = UIByName("QuitGameDialogUILogic");
    return question && question->IsVisible();
  };
  // The platform is asked with Quit[false], and the game's own question waits for its answer, so
  // nothing may be visible right after this call.
  SDKConnectorManager::Quit();
  EXPECT_FALSE(isAsked());
  web.Until(isAsked);
  EXPECT_EQ(Heard(), "Quit[false]");
  ReceiveSDKCallback("7|");
  EXPECT_FALSE(isAsked()) << "a second time takes the question away";
  // Report 7 turns the question on and off. The one above took it away, this one brings it back,
  // so that there is a button to tap.
  ReceiveSDKCallback("7|");
  Frame();
  Tap(*UIByName("QuitGameDialogUILogic"), "OKButton");
  // Even the confirmed Quit[true] goes to the platform first; the game quits only once that is
  // answered.
  EXPECT_FALSE(GameManager::IsQuitting());
  web.Until(GameManager::IsQuitting);
  EXPECT_EQ(Heard(), "Quit[true]");
}

TEST_F(Moments, HelpIsThePlatforms) {
  Connect("QunoU");
  SDKConnectorManager::OpenCustomerServies();
  EXPECT_EQ(Heard(), "OpenCustomerServies[]");
}

TEST_F(Moments, LiveVideosComeWithTheLobbyButNotInTheGuide) {
  Connect("QunoU");
  FollowLobby(true);
  FollowLobby(false);
  Pass(1);                                // it is asked for its news once
  while (!Heard(0.3).empty()) continue;   // and told of his ships, one after the other
  // One stay in the lobby, left again after the given time. The second that passes afterwards lets
  // a late call still show up in the reading.
  const auto visit = [&](bool hasLearned, float seconds) {
    Datas<WholeDatas>().GuideFinish = hasLearned;
    FollowLobby(true);
    Pass(seconds);
    FollowLobby(false);
    Pass(1);
    return Heard();
  };
  EXPECT_EQ(visit(true, 0.5f), "showVLiveFloatView[] hideVLiveFloatView[]");
  // The window waits a little before it is shown: half a second is enough, a tenth is not. A
  // window that was never shown is not hidden either.
  EXPECT_EQ(visit(true, 0.1f), "");
  EXPECT_EQ(visit(false, 0.5f), "");
}

TEST_F(Moments, PublishersAbroadCountTheFirstSteps) {
  Connect("VeridaTaiwan");
  // Takes the same three steps in every edition, so that differences in what is heard come from
  // the edition alone.
  const auto walk = [&](SDKType edition) {
    gEdition = edition;
    Publisher::TrackStep("lv3");
    Publisher::TrackGuide(1001, 7, 2);
    TrackReturn();
    return Heard(0.3);
  };
  // The whole text is compared here: in this edition neither the step nor the guide is told.
  EXPECT_EQ(walk(Normal), "badge");
  EXPECT_NE(walk(VeridaMarsel).find("TrackEvent[\"lv3\"]"), std::string::npos);
  const std::string heard = walk(VeridaJapanese);
  for (const char* event : {"ftue", "level", "currency", "access"})
    EXPECT_NE(heard.find(Format("tracked {0}", event)), heard.npos) << event;
  // The tutorial is told at exactly 3 battles. With "3 or more" the fourth would count it again.
  for (const auto& [battles, news] : {std::pair(2, ""), {3, "tracked tutorial"}, {4, ""}}) {
    Datas<BattleTotals>().UserInfoTotals[WARSHIP::E_TOTAL_TYPE_Global][WARSHIP::E_WARSHIP_TOTAL_FightCount] = battles;
    Publisher::TrackReport();
    EXPECT_EQ(Heard(), news) << battles;
  }
}

TEST_F(Moments, EditionsAbroadTellOfAccounts) {
  Connect("VeridaTaiwan");
  gEdition = VeridaJapanese;
  ReceiveSDKCallback(R"(1|{"Login":"0","LoginChannel":"0","Token":"t","FbId":"42"})");
  EXPECT_EQ(Heard(), "tracked fbconnect");
  const auto isNamed = [](auto& ask) { return ask.second.word && ask.second.word("fbuid") == "42"; };
  // Heard has emptied only calls; the requests in asked are still there to be searched.
  EXPECT_TRUE(std::ranges::any_of(web.asked, isNamed)) << "as in all later events";
  TellHeard(PROTO_ROOM_MAIN::SM_DATA_END);
  EXPECT_NE(Heard(1).find("onLoginDepot[]"), std::string::npos);
  gEdition = VeridaEnglish;
  room.State<standin::Platform>().login = "silent";
  Connector().Login(E_LoginChannel::Normal);
  EXPECT_NE(Heard().find("SetCoustomGustAccount["), std::string::npos);
}

TEST_F(Moments, ThePublisherRecommendsAnotherGameAfterTheGuide) {
  Connect("VeridaTaiwan");
  gEdition = VeridaJapanese;
  // 8 * 3600 * 70,000 = 2,016,000,000, a whole number of eight-hour spans.
  SetServerTime(8 * 3600 * 70'000ll);
  Datas<WholeDatas>().GuideFinish = false;
  TellHeard(PROTO_ROOM_MAIN::SM_DATA_END);
  Pass(2);
  web.For(0.1);
  const auto isOpen = [] { return UIByName("DialogUILogic") && UIByName("DialogUILogic")->IsVisible(); };
  EXPECT_FALSE(isOpen());
  // The guide ends without another message from the server, so the recommendation has to come by
  // itself once it is over.
  Datas<WholeDatas>().GuideFinish = true;
  // The game's time and the web's run apart, so they take turns: the game can ask, the answer can
  // arrive, and the game can show it.
  Pass(0.2f);
  web.For(0.3);
  Pass(0.2f);
  ASSERT_TRUE(isOpen());
  EXPECT_EQ(TextOf(*UIByName("DialogUILogic"), "Description"), "Harbour Lights\n\nA quiet game about lighthouses.");
}

TEST_F(Moments, TheStoresOwnPricesStandInTheShop) {
  // Prices count in hundredths, so 600 reads as "¥ 6".
  const PROTO_RECHARGE::TItemInfo pack{.ItemID = "diamonds_6", .Price = 600, .CurrencyName = "¥"};
  // Nothing at all, a list, a text cut short, an entry that is no object, one without a price and
  // one whose price is no number: each leaves the shop's own price standing.
  for (const char* damaged : {"", "[]", "{", R"({"diamonds_6":7})", R"({"diamonds_6":{"CurrencyCode":"JPY"}})",
                              R"({"diamonds_6":{"CurrencyCode":"JPY","Price":"free"}})"}) {
    ReceivePlatformMessage("OnReceiveRavelundPurchaseInfo", damaged);
    EXPECT_EQ(PriceText(pack), "¥ 6") << damaged;
  }
  // The store's price is shown as it comes, with its currency code and not divided by 100.
  ReceivePlatformMessage("OnReceiveRavelundPurchaseInfo", R"({"diamonds_6":{"CurrencyCode":"JPY","Price":"120"}})");
  EXPECT_EQ(PriceText(pack), "JPY 120");
}

TEST_F(Moments, WhatWaitsBehindAForgottenCallIsForgottenToo) {
  Connect("QunoU");
  constexpr NativeClass kPhone("Phone");
  // The web does not run between these calls, so First is still unanswered and Second waits behind
  // it when both are forgotten.
  kPhone.Do("First");
  kPhone.Do("Second");
  ForgetWebRequests();
  // The queue has to be free again by now; if it still waited for First, neither of these would
  // ever be sent.
  kPhone.Do("Third");
  kPhone.Do("Fourth");
  EXPECT_EQ(Heard(0.3), "Third[] Fourth[]");
}

TEST_F(Moments, APurchaseAbroadIsCounted) {
  Connect("VeridaTaiwan");
  gEdition = VeridaJapanese;
  PayInStore("7-1", {.ItemID = "diamonds_6", .Price = 600, .USD = 99, .Type_ID = 6});
  // Waits until the order has reached the platform, then clears the record, so that only the
  // purchases are left to compare.
  web.Until([&] { return std::ranges::any_of(calls, [](auto& call) { return call.find(".Pay[") != call.npos; }); });
  calls.clear();
  // The first three reports each lack something: the payload, the closing brace, the product. The
  // last two are complete, and two purchases are counted.
  const std::pair<const char*, const char*> reports[]{
      {"OnGooglePurchase", R"({"productId":"diamonds_6"})"},
      {"OnGooglePurchase", "{"},
      {"OnIOSInAppPurchase", R"({"receipt":"r"})"},
      {"OnGooglePurchase", R"({"productId":"diamonds_6","developerPayload":"d"})"},
      {"OnIOSInAppPurchase", R"({"productId":"diamonds_6","receipt":"r"})"}};
  for (const auto& [receiver, text] : reports) ReceivePlatformMessage(receiver, text);
  EXPECT_EQ(Heard(), "tracked purchase tracked purchase");
}

TEST_F(Moments, EachEditionTiesAccountsItsWay) {
  room.State<standin::Platform>().isGuest = true;
  Connect("VeridaTaiwan");
  gEdition = VerIdaTesmir;
  auto& settings = Settings();
  EXPECT_EQ(TextOf(settings, "AccountButton/Label"), "ID_AccountSwitch");
  Heard(0.3);   // where he is
  Touch(settings, "BindButton");
  EXPECT_EQ(Heard(0.3), "BindingAccount[]");
  EXPECT_FALSE(IsShown(settings, "BindButton")) << "he is no guest any more";
  // Report 25 brings no text, so the platform itself has to call him a guest again before it
  // comes.
  room.State<standin::Platform>().isGuest = true;
  ReceiveSDKCallback("25|");
  web.For(0.2);
  EXPECT_TRUE(IsShown(settings, "BindButton")) << "the account was untied";
  gEdition = Vietnam;
  settings.ReloadDatas();
  gClock.seconds += 1;   // it has come in the other one's place
  Touch(settings, "AccountButton");
  EXPECT_EQ(Heard(), "UserCenter[]");
}

// What can't be undone is no touch that was meant for something else.
TEST_F(Moments, NobodyGivesUpHisCaptainByTappingOn) {
  gSwitches.UnregisterRole = true;
  Touch(Settings(), "UnregisterRoleButton");
  Pass(0.7f);
  // Put back before the ASSERT, which would leave the test at once and the switch on.
  gSwitches.UnregisterRole = false;
  ASSERT_TRUE(IsOpenByName("EnsureDialogUI"));
  // Comes right after the dialog has opened, as from somebody who taps on without reading. It must
  // do nothing, so the dialog is still there a second later.
  Touch(*UIByName("EnsureDialogUI"), "OKButton");
  Pass(1);
  EXPECT_TRUE(IsOpenByName("EnsureDialogUI"));
  CloseByName("EnsureDialogUI");
}

TEST_F(Moments, TheRegionalPublisherTiesAccountsToNetworks) {
  Connect("VeridaTaiwan");
  gEdition = VeridaJapanese;
  // Google is in the list of tied networks. The 7 beside it is no object and has to be passed over
  // without spoiling the rest.
  Datas<Account>().SvrListLoginData = PROTO_SVRLIST::TSM_LOGIN2{.UserInfo = R"({"_BIND_":[{"Channel":"GOOGLE"},7]})"};
  auto& settings = Settings();
  Touch(settings, "BindButton");
  Pass(0.7f);
  const auto isOpen = [&](int i) { return CellOf(settings, "NetworkGrid", i).Get<Button>()->isEnabled; };
  EXPECT_TRUE(isOpen(0));
  EXPECT_FALSE(isOpen(1)) << "Google is tied already";
  // The hook below captures nothing, so its list has to be static. It is emptied because a
  // repeated run would find the old entries.
  static List<std::pair<E_LoginChannel, bool>> asked;
  asked.clear();
  gVeridaLogin = [](E_LoginChannel channel, bool isBind) { asked.push_back({channel, isBind}); };
  Touch(&CellOf(settings, "NetworkGrid", 2));
  EXPECT_EQ(asked, (List<std::pair<E_LoginChannel, bool>>{{E_LoginChannel::Twitter, true}}));
  // The confirmation doesn't say which network it is for; the one asked for last, at 2, is closed,
  // and the one at 0 stays open.
  OnReceiveServerAccountBind();
  EXPECT_TRUE(isOpen(0));
  EXPECT_FALSE(isOpen(2));
}

TEST_F(Moments, WhoTiesAnAccountStaysWhereHeIs) {
  gEdition = VeridaJapanese;
  Name("channel=VeridaTaiwan");
  // One report without a token and one complete login. Both have to end the binding, and neither
  // may take him out of the depot.
  for (const char* report :
       {R"(1|{"Login":"0","LoginChannel":"0"})", R"(1|{"Login":"1","LoginChannel":"0","Token":"t","FbId":"42"})"}) {
    gVeridaLogin(E_LoginChannel::Facebook, true);
    ReceiveSDKCallback(report);
    EXPECT_EQ(GameManager::StageManager().GetCurStageType(), StageType_Depot) << report;
    EXPECT_FALSE(Connector().IsBinding()) << "the next login is one";
  }
  gVeridaLogin(E_LoginChannel::Facebook, true);   // he closes its window, and nothing is reported
  // The abandoned attempt has left its mark, and no report will remove it. An ordinary login must
  // do so itself, or it would be taken for a binding.
  Connector().Login(E_LoginChannel::Normal);
  EXPECT_FALSE(Connector().IsBinding());
}

TEST_F(Moments, TheLastAccountIsRememberedByItsName) {
  Connect("VeridaTaiwan");
  gEdition = VeridaJapanese;
  EnterStage(StageType_Login);
  ReceiveSDKCallback(R"(1|{"Login":"1","LoginChannel":"2","check_data":"t"})");
  web.For(0.1);
  // The report gives the channel as the number 2; it is kept by name and must lead back to the
  // same channel.
  EXPECT_EQ(GamePrefs::GetStringValue(RavelundLastLoginChannel), "Twitter");
  EXPECT_EQ(LastLoginChannel(), E_LoginChannel::Twitter);
  GamePrefs::SetStringValue(RavelundLastLoginChannel, "elsewhere");
  // A name that belongs to no channel gives none, rather than some default.
  EXPECT_FALSE(LastLoginChannel());
  GamePrefs::ClearKey(RavelundLastLoginChannel);
}

TEST_F(Moments, TextsAreCheckedByTheRulesOfTheirChannel) {
  // The address ends in /words, where kTexts answers every check with an empty object.
  const auto service =
      std::exchange(gSwitches.TextShield, {.url = "http://127.0.0.1:" + ToText(web.Port()) + "/words"});
  const auto sent = [&](const std::string& channel) {
    Name("channel=" + channel);
    // Emptied so that the code of the channel before can't stand in for this one's.
    SDKConnectorManager::gChannelCode.clear();
    web.asked.clear();
    bool isChecked = false;
    TextShieldTool::ChekShiledWordText("ahoy", [&](const std::string&) { isChecked = true; });
    web.Until([&] { return isChecked; });
    return web.asked.at(0).second.body;
  };
  EXPECT_EQ(sent("local"), R"({"content":"ahoy"})");
  EXPECT_EQ(sent("IOSQunoU"), R"({"content":"ahoy","qunocid":56})");
  gSwitches.TextShield = service;
}

TEST_F(Moments, WhoTakesTheRewardOfAShipsTaskIsCounted) {
  using namespace PROTO_WARSHIPTASK;
  std::string told;
  // The hook writes to told by reference, so the former one is put back before told is gone.
  const auto record = std::exchange(gRecordAction, [&](const std::string& name, auto&, const PointTable& fields) {
    told += name;
    // Only the values are noted, in their order: the task's id, then 1.
    for (const auto& [field, value] : fields) told += " " + value;
  });
  TellRequested(CM_WARSHIPTASK_REWARD, Encode(TCM_WARSHIPTASK_REWARD{.warshipid = 5, .taskid = "t7"}));
  gRecordAction = record;
  EXPECT_EQ(told, "奖励领取点击 t7 1");
}

TEST_F(Moments, AdvertisersHearOfMilestonesThatHaveAToken) {
  using namespace PROTO_SPECIALTASK;
  // Gives the product a store price, so that the first case expects a revenue of 120 JPY and not
  // the 600 of the order.
  ReceivePlatformMessage("OnReceiveRavelundPurchaseInfo", R"({"diamonds_6":{"CurrencyCode":"JPY","Price":"120"}})");
  PayInStore("7-1", {.ItemID = "diamonds_6", .Price = 600, .Type_ID = 6});
  const auto report = [](const char* product) {
    ReceivePlatformMessage("OnGooglePurchase", Format(R"({{"productId":"{0}"}})", product));
  };
  const auto buy = [](SDKType edition, std::uint32_t item) {
    gEdition = edition;
    const PROTO_SHOP::TSM_SHOP_BUY_SUCCESS goods{.ShopID = 5, .ItemID = item};
    Dispatch(PROTO_SHOP::SM_SHOP_BUY_SUCCESS, Encode(goods));
  };
  const auto claim = [](const char* id) {
    TellRequested(CM_SPECIALTASK_GETAWARD, Encode(TCM_SPECIALTASK_GETAWARD{.id = id}));
  };
  const auto fight = [](std::int64_t before) {
    Datas<BattleTotals>().UserInfoTotals[WARSHIP::E_TOTAL_TYPE_Global][WARSHIP::E_WARSHIP_TOTAL_FightCount] = before;
    TellHeard(PROTO_ARENA_LOGIC::SM_START);
  };
  // Both tasks share one row of the table, so only their place tells them apart: claiming "b", the
  // second, reaches JiXianTiaoZhan2 and not 1.
  const auto task = std::uint32_t(EveryRow<StdDayTask>()[0]->protoID);
  Datas<Tasks>().ListSpecialTask = {stSpecialTask{.id = "a", .stdid = task}, stSpecialTask{.id = "b", .stdid = task}};
  const struct {
    const char *name, *event;   // no event: nothing is told
    std::function<void()> reach;
  } cases[] = {{"ChongZhiGold2250", R"({\"token\":\"t\",\"revenue\":\"120\",\"currency\":\"JPY\"})",
                [&] { report("gold_tier50"); }},
               {"ChongZhiGold225", "", [&] { report("gold_tier50"); }},
               {"JunXuZhanLieWuQi", R"({\"token\":\"t\"})", [&] { buy(VeridaJapanese, 4181); }},
               {"JunXuZhanLieWuQi", "", [&] { buy(Normal, 4181); }},
               {"JiXianTiaoZhan2", R"({\"token\":\"t\"})", [&] { claim("b"); }},
               {"JiXianTiaoZhan1", "", [&] { claim("b"); }},
               {"ShouLie", R"({\"token\":\"t\"})", [&] { fight(1); }},
               {"ShouLie", "", [&] { fight(5); }},
               {"XinShou", R"({\"token\":\"t\"})",
                [] {
                  // Two steps, but one event is expected.
                  Publisher::TrackGuide(10000, 1);
                  Publisher::TrackGuide(10000, 2);
                }},
               {"YanFa", "", [] { Publisher::TrackGuide(10000, 3); }},
               {"WuQiJiaoHuan", R"({\"token\":\"t\"})",
                [] {
                  // Three steps of guide 5 give one event as well.
                  Publisher::TrackGuide(5, 1, 0);
                  Publisher::TrackGuide(5, 2, 1);
                  Publisher::TrackGuide(5, 3, 1);
                }},
               {"YanFa", R"({\"token\":\"t\"})", [] { Publisher::TrackGuide(10, 1, 0); }},
               {"JiaHaoYou", "", [] { Publisher::TrackGuide(13, 1, 0); }}};
  // Each case names a token for one milestone only, so the same deed is told or not depending on
  // the name: gold_tier50 reaches ChongZhiGold2250, while ChongZhiGold225 stays silent though it
  // begins alike. The edition set by buy remains, so the cases after it run as Normal.
  for (const auto& [name, event, reach] : cases) {
    Name(Format("platform=$/platform\nadjust.{0}=t\n", name));
    reach();
    EXPECT_EQ(Heard(), *event ? Format(R"(TrackEvent["{0}"])", event) : "") << name;
  }
}
