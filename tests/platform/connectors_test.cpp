// What stores and halls report, and what the game's servers get of it.
#include <sys/stat.h>

#include <nlohmann/json.hpp>

#include "core/device/edition.h"
#include "core/device/notch.h"
#include "core/device/services.h"
#include "core/device/window.h"
#include "core/doors/account.h"
#include "core/doors/payments.h"
#include "core/doors/sharing.h"
#include "core/event_points.h"
#include "core/main_thread.h"
#include "core/switches.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/server_time.h"
#include "data/global/activities/facebook_gifts.h"
#include "data/global/player/login_account.h"
#include "data/tables/feature_ids.h"
#include "data/tables/variable_ids.h"
#include "engine/device/files.h"
#include "engine/lang/base64.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_FACEBOOK.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/PROTO_SVRLIST.h"
#include "platform/channels/PCWebFlashPayUILogic.h"
#include "platform/channels/hall_library.h"
#include "platform/channels/pay_helper.h"
#include "platform/community/community.h"
#include "platform/connector.h"
#include "platform/native_class.h"
#include "platform/platform_messages.h"
#include "platform/start.h"
#include "tables/StdFunctionUnlock.h"
#include "tables/StdGlobalVariables.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/web_here.h"
#include "tools/standin/servers/topics/player/platform.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "ui/common/lobby_entries.h"
#include "ui/sharing/SNSShareUILogic.h"
using namespace PROTO_SVRLIST;

namespace {
struct Connectors : CaptainHere {
  Connectors() {
    SDKConnectorManager::mIsSvrReady = SDKConnectorManager::mIsInitSuccess = true;
    Datas<Account>().SvrListLoginData = nullptr;
    EnterStage(StageType_Login);
    mLink = std::exchange(gLink.send, [this](Command command, const std::string& body) {
      if (command == CM_LOGIN2) return void(logins.push_back(ToText(Decode<TCM_LOGIN2>(body).logindata)));
      if (command == PROTO_PLAYERSHARE::CM_PLAYERSHARE_SNS) {
        const auto share = Decode<PROTO_PLAYERSHARE::TCM_PLAYERSHARE_SNS>(body);
        shares.push_back(Format("{0} {1}", int(share.sns_id), int(share.sns_state)));
      }
      mLink(command, body);
    });
  }
  ~Connectors() override {
    // An empty file takes away the services of the test. The channel has to be set after it,
    // because Name ends by choosing a channel itself.
    Name("");
    UseChannel("local");
    SDKConnectorManager::mIsInitSuccess = false;
    Dispatch(SM_READY, "");   // or the next test waits for answers to these logins
    SDKConnectorManager::mIsSvrReady = false;
  }
  // Puts the port of this test's web server in place of $port and writes the file for its owner
  // alone, as Services::Read demands. The empty channel name comes after the reading, so that the
  // channel line of the new file decides.
  void Name(const std::string& services) {
    const std::string file = testing::TempDir() + "services.txt";
    WriteFileAtomically(file, Replace(services, "$port", ToText(web.Port())), true);
    Services::Read(file);
    UseChannel("");
  }
  // Gives the login that a report leads to, or an empty text if none was sent. The leading 1 marks
  // the report as one about a login, so a Halvane report "1|P01|U9" arrives as "1|1|P01|U9".
  static std::string LoginOf(const std::string& channel, const std::string& report) {
    UseChannel(channel);
    const std::size_t before = logins.size();
    ReceiveSDKCallback("1|" + report);
    return logins.size() > before ? logins.back() : "";
  }
  // A new pack at each call, so a test may change its own. The price is in hundredths: 600 is
  // shown as 6.
  static Ref<PROTO_RECHARGE::TItemInfo> Pack() {
    return PROTO_RECHARGE::TItemInfo{.ItemID = "diamonds_6", .Price = 600, .Diamond = 60, .Type_ID = 6};
  }
  // The recorder writes into the caller's string by reference, so the caller has to put the
  // returned one back before that string goes.
  static auto RecordLogins(std::string& states) {   // what recorded before
    return std::exchange(gRecordAction, [&](const std::string&, const std::string&, const PointTable& fields) {
      if (const std::string* state = fields.TryGet("login_state")) states += *state;
    });
  }
  std::int64_t Paid() { return (*room.numbers)["paid: diamonds_6"]; }

  // Static and not emptied between tests. Tests therefore compare the number of logins before and
  // after, or look at the last one.
  static inline List<std::string> logins, shares;
  std::function<void(Command, const std::string&)> mLink;
  // The step that would follow the scan, held back until a test runs it.
  std::function<void()> mScanned;   // the code
  WebHere web{lobby};
};
}

TEST_F(Connectors, EachChannelHasItsOwnLogin) {
  // The logins list their keys in alphabetical order and carry numbers as text: playerLevel 2
  // becomes "2". The two IOS channels differ in the order of their fields: "1|tk|u7|p3" has the
  // user before the product, "1|tk|p3|u7" after it, and both must end in the same fields.
  const struct {
    const char *channel, *report, *login;
  } cases[] = {{"QunoU", R"({"Login":1,"uid":"u7","token":"tk","productKey":"p3"})",
                R"({"channel":"qunou","product_code":"p3","token":"tk","uid":"u7"})"},
               {"QunoU", R"({"Login":0})", ""},
               {"QunoU", "[]", ""},
               {"HuaWei", R"({"login":"1","ts":"1","playerSSign":"s","playerId":"i","playerLevel":2})",
                R"({"channel":"HUAWEI","playerId":"i","playerLevel":"2","playerSSign":"s","ts":"1"})"},
               {"Halvane", "1|P01|U9", R"({"channel":"halvane","product_code":"P01","token":"","uid":"U9"})"},
               {"Halvane", "0", ""},
               {"Halvane", "1|P01", ""},
               {"IOSQunoU", "1|tk|u7|p3", R"({"channel":"qunou","product_code":"p3","token":"tk","uid":"u7"})"},
               {"IOSHalvane", "1|tk|p3|u7", R"({"channel":"halvane","product_code":"p3","token":"tk","uid":"u7"})"},
               {"Vivo", "1", R"({"channel":"vivo","token":""})"},
               {"Samsung", "x", ""}};
  for (const auto& [channel, report, login] : cases)
    EXPECT_EQ(LoginOf(channel, report), login) << channel << " " << report;
  // A refusal with a number sends no login; the number becomes the end of a text key, 7006 giving
  // ID_HuaWeiLoginError_7006, which the dialog shows two frames later.
  EXPECT_EQ(LoginOf("HuaWei", R"({"login":"0","error":"7006"})"), "");
  Frame();
  Frame();
  EXPECT_EQ(TextOf(*UIByName("DialogUILogic"), "Description"), "ID_HuaWeiLoginError_7006");
}

TEST_F(Connectors, AccountsAbroadFollowTheEdition) {
  // The edition is global, so it is exchanged here and put back at the end, or the following tests
  // would run in another one.
  const auto edition = std::exchange(VeridaSDKTypeDefine::gEdition, VeridaTaiwan);
  EXPECT_EQ(LoginOf("VeridaTaiwan", R"({"Login":"1","LoginChannel":"11","userId":"5"})"),
            R"({"channel":"android_qunog_brisa","token":"","uid":"5"})");
  VeridaSDKTypeDefine::gEdition = VeridaJapanese;
  EXPECT_EQ(LoginOf("VeridaTaiwan", R"({"Login":"1","LoginChannel":"0","Token":"t","FbId":"42"})"),
            R"({"channel":"FaceBook","facebookId":"42","token":"t"})");
  // 1.5 must not be rounded to 1 and taken for a login.
  EXPECT_EQ(LoginOf("VeridaTaiwan", R"({"Login":1.5,"LoginChannel":"0"})"), "");
  VeridaSDKTypeDefine::gEdition = edition;
}

TEST_F(Connectors, ANaverTokenIsCheckedBeforeTheLogin) {
  const auto edition = std::exchange(VeridaSDKTypeDefine::gEdition, VeridaKorea);
  // The address of the check leads to the test's own web server, which accepts t1 and not the
  // other token.
  Name("channel=VeridaTaiwan\nnaver=http://127.0.0.1:$port\n");
  // The doubled braces come out of Format as single ones, so the report holds an ordinary JSON
  // object.
  const auto logIn = [](const char* token) {
    ReceiveSDKCallback(Format(R"(1|{{"Login":"1","LoginChannel":"3","Token":"{0}"}})", token));
  };
  const std::size_t before = logins.size();
  logIn("stolen");
  // There is no event to wait for when nothing should happen, so the web gets a fixed time in
  // which a wrong login would show.
  web.For(0.2);
  EXPECT_EQ(logins.size(), before);
  logIn("t1");
  web.Until([&] { return logins.size() > before; });
  EXPECT_EQ(logins.back(), R"({"channel":"naver","token":"t1"})");
  EXPECT_EQ(Logged("t1") + Logged("stolen"), 0);
  VeridaSDKTypeDefine::gEdition = edition;
}

TEST_F(Connectors, AFailedLoginElsewhereChangesNothing) {
  UseChannel("QunoU");
  // A refusal that arrives away from the login stage must not throw the player back to it.
  EnterStage(StageType_Depot);
  ReceiveSDKCallback(R"(1|{"Login":0})");
  EXPECT_EQ(GameManager::StageManager().GetCurStageType(), StageType_Depot);
  EnterStage(StageType_Login);
  const std::size_t before = logins.size();
  // After the refusal nothing is left to log in with, so this call sends no login by itself.
  SDKConnectorManager::Login();
  EXPECT_EQ(logins.size(), before) << "the platform is asked anew";
}

TEST_F(Connectors, AReportThatIsNoAnswerToALoginChangesNothing) {
  const std::string login = LoginOf("QunoU", R"({"Login":1,"uid":"u7","token":"tk"})");
  const std::size_t before = logins.size();
  ReceiveSDKCallback(R"(1|{"Login":2,"uid":"u8"})");
  EXPECT_EQ(logins.size(), before);
  // Neither a new login nor a changed LoginText: u7 stays, although the report names u8.
  EXPECT_EQ(LoginText(), login);
}

TEST_F(Connectors, AStoreThatOnlySaysWhyHasRefused) {   // he may try again at once
  LoginOf("HuaWei", R"({"error":"7001"})");
  EXPECT_EQ(Logged("HUAWEI doesn't log in"), 1);
  LoginOf("QunoU", R"({"news":"1"})");
  EXPECT_EQ(Logged("qunou doesn't log in"), 0) << "the publisher's program reports more than logins";
}

TEST_F(Connectors, APhonesStoreLogsInAndIsPaidOnce) {
  Name("channel=QunoU\nplatform=http://127.0.0.1:$port/platform\n");
  ConnectPlatform();
  // Gives the platform time to answer the connection before a login is asked of it.
  web.For(0.1);
  const std::size_t before = logins.size();
  SDKConnectorManager::Login();
  // The second call comes before the platform has answered the first, and both together may lead
  // to one login only.
  SDKConnectorManager::Login();
  web.Until([&] { return logins.size() > before; });
  EXPECT_EQ(logins.size(), before + 1);
  // A remembered 0 must not be taken for a code; GetChannelCode has to give 9 all the same.
  SDKConnectorManager::gChannelCode = "0";   // the platform didn't know it yet
  EXPECT_EQ(SDKConnectorManager::GetChannelCode(), "9");
  PayInStore(standin::NewOrder(room), *Pack());
  // The order lives as long as its payment is open. Once gOpenOrder has expired, the next payment
  // may begin, which is why the tests wait for that as well as for the money.
  EXPECT_FALSE(gOpenOrder.expired()) << "a second window may open before this one";
  web.Until([&] { return Paid() == 1; });
  web.Until([] { return gOpenOrder.expired(); });
  EXPECT_EQ(Logged("t1"), 0) << "no token in the log";
}

// The token that the platform knew when the client started is nobody's.
TEST_F(Connectors, ALoginCarriesTheTokenThatItBrought) {
  Name("channel=Vivo\nplatform=http://127.0.0.1:$port/vivo\n");
  ConnectPlatform();
  web.For(0.1);
  const std::size_t before = logins.size();
  SDKConnectorManager::Login();
  web.Until([&] { return logins.size() > before; });
  EXPECT_EQ(logins.back(), R"({"channel":"vivo","token":"t1"})");
}

TEST_F(Connectors, APlatformThatWasAwayIsHeardAgainWhereverThePlayerIs) {
  // Nothing listens on port 1, so the first attempts to reach the platform fail.
  Name("channel=QunoU\nplatform=http://127.0.0.1:1\n");
  ConnectPlatform();
  web.For(0.3);
  EnterStage(StageType_Depot);
  Name("channel=QunoU\nplatform=http://127.0.0.1:$port/platform\n");
  room.State<standin::Platform>().reports.push_back({"SDKCallbackReceiver", R"(4|{"state":1,"goodsID":"diamonds_6"})"});
  // The client's next attempt depends on game time, which only moves when the test lets it pass.
  Pass(5.5f);
  web.Until([&] { return room.State<standin::Platform>().reports.empty(); });
}

TEST_F(Connectors, AStoreMayHaveWordsOfItsOwn) {
  // The name of the variant is the key of the ordinary text with _ChannelCode and the store's
  // code, here 9, added to it.
  SetLocalText("ID_Shop_Have_ChannelCode9", "In this store");
  Name("channel=QunoU\nplatform=http://127.0.0.1:$port/platform\n");
  ConnectPlatform();
  web.Until([] { return Localise("ID_Shop_Have") == "In this store"; });
  EXPECT_EQ(Localise("ID_Shop_Have"), "In this store");
  UseChannel("local");
  // The variants have to be chosen again after the change of channel, or the store's words would
  // stay for the tests that follow.
  StringMessageLoc::ChooseTextVariants();
  EXPECT_NE(Localise("ID_Shop_Have"), "In this store");
}

TEST_F(Connectors, AFlashPlayerScansHisCode) {
  Name(
      "channel=PCFlash\nLOGIN_DATA=dG9rZW49dDEsc291cmNlPUZD\nflash.game=yrla\nflash.key=standin-flash\n"
      "flash.login=http://127.0.0.1:$port\nflash.pay=http://127.0.0.1:$port\n");
  // Both the room and the lobby hand their delayed steps to this function. It keeps the step
  // instead of running it, so the test decides when the code has been scanned.
  room.after = lobby.world.common.after = [this](float, std::function<void()> step) { mScanned = std::move(step); };
  const std::size_t before = logins.size();
  std::string reported;
  const auto record = RecordLogins(reported);
  SDKConnectorManager::Login();
  web.Until([&] { return logins.size() > before; });
  // Put back before reported goes out of scope, because the recorder still refers to it.
  gRecordAction = record;
  EXPECT_EQ(reported, "登录成功");
  EXPECT_EQ(logins.back(), R"({"channel":"PCFlash","token":"t1","uid":"u1"})");
  PayInStore(standin::NewOrder(room), *Pack());
  EXPECT_FALSE(gOpenOrder.expired()) << "a second code may be on its way";
  web.Until([&] { return bool(mScanned); });
  web.For(0.1);
  Frame();
  Frame();
  auto& code = GetUI<PCWebFlashPayUILogic>();
  EXPECT_TRUE(code.IsVisible());
  EXPECT_EQ(TextOf(code, "lblPrice"), "¥ 6");
  // Runs the held step, as if he had scanned the code and paid. Before it the window must be
  // there, after it the payment counts and the window goes.
  mScanned();
  EXPECT_EQ(Paid(), 1);
  Frame();
  Frame();
  EXPECT_FALSE(code.IsVisible()) << "it goes once he has paid";
}

TEST_F(Connectors, WhoLeavesTheFlashHallIsAskedAndFindsItAgain) {
  const std::string told = testing::TempDir() + "flash-main.txt", program = testing::TempDir() + "flash-main.sh";
  // The script appends to this file, so lines left from an earlier run would spoil the comparison
  // at the end.
  std::remove(told.c_str());
  // Stands for the hall's program: it writes down its first argument, one line for each start.
  WriteFileAtomically(program, "#!/bin/sh\necho \"$1\" >> " + told + "\n");
  // Without the owner's right to execute it the script couldn't be started.
  chmod(program.c_str(), 0700);
  Name("channel=PCFlash\nLOGIN_DATA=dG9rZW49dDEsc291cmNlPUZD\nflash.main=" + program + "\n");
  Connector();
  EnterStage(StageType_Depot);
  // Tries to close the window and tells whether the question is on the screen half a second later.
  // Closing must be refused each time; the question itself comes and goes with every try.
  const auto asks = [&] {
    const bool mayClose = gMayClose();
    Pass(0.5f);
    EXPECT_FALSE(mayClose);
    return UIByName("QuitGameDialogUILogic")->IsVisible();
  };
  EXPECT_TRUE(asks());
  EXPECT_FALSE(asks()) << "a second try takes the question away";
  EXPECT_TRUE(asks());
  Tap(*UIByName("QuitGameDialogUILogic"), "CancelButton");
  EXPECT_FALSE(GameManager::IsQuitting());
  EXPECT_TRUE(asks());
  Tap(*UIByName("QuitGameDialogUILogic"), "OKButton");
  EXPECT_TRUE(GameManager::IsQuitting());
  EndPlatform();
  // The second call must not start the program again.
  EndPlatform();
  web.Until([&] { return ReadFile(told).value_or("") == "{\"type\":1}\n"; });
  // The first line is there by now; this leaves time for a second one that shouldn't come.
  web.For(0.1);
  EXPECT_EQ(*ReadFile(told), "{\"type\":1}\n") << "once";
}

TEST_F(Connectors, ThePublishersPlatformsHaveTheirPackages) {
  // The platform is compared as text: "02" isn't 2, and gets the same package as "1".
  for (const auto& [platform, package] : {std::pair("1", "com.ostel.yrla.pc.quno"),
                                          {"2", "com.ostel.yrla.pc.17173"},
                                          {"3", "com.ostel.yrla.pc.qunocps"},
                                          {"02", "com.ostel.yrla.pc.quno"}}) {
    Name(Format("channel=PCQuno\nPLATFORM={0}\nLOGIN_DATA={1}\n", platform, ToBase64("token=t1,uid=u1")));
    EXPECT_EQ(SDKConnectorManager::GetPackageName(), package);
  }
  SDKConnectorManager::Login();
  EXPECT_EQ(logins.back(), R"({"channel":"qunou","token":"t1","uid":"u1"})");
}

TEST_F(Connectors, EveryPackArrivesAtItsPrice) {
  Name(
      "channel=PC360\nLOGIN_DATA=YXV0aF9rZXk9azEsdWlkPXUxLGV4dHJhSW5mbz1l\n360.secret=standin-360\n360.pay=http://"
      "127.0.0.1:$port\n");
  auto& calls = room.State<standin::Platform>().calls;
  // Each amount goes in as hundredths and must arrive whole: 6 becomes a price of 600, and the
  // call reads "360 6".
  for (const int yuan : {6, 30, 68, 128, 198, 328, 648}) {
    auto pack = *Pack();
    pack.Price = std::uint32_t(yuan * 100);
    pack.Diamond = std::uint32_t(yuan * 10);
    // The order number carries a parameter of its own. If it weren't escaped in the address,
    // total_pay=9 could take the place of the real amount.
    PayInStore(Format("7-{0}&total_pay=9", yuan), pack);
    web.Until([&] { return !calls.empty() && calls.back() == Format("360 {0}", yuan); });
    // Success closes the open payment; without it the next pack would be held back by the question
    // that is tested further down.
    OnReceiveRechargeSuccess();
  }
  // Pays and returns how many calls the gateway has had so far, so an equal number means that
  // nothing was sent.
  const auto pay = [&](const char* order) {
    PayInStore(order, *Pack());
    web.For(0.2);
    Pass(0.5f);
    return calls.size();
  };
  EnterStage(StageType_Depot);
  const std::size_t first = pay("7-1");
  EXPECT_EQ(pay("7-2"), first) << "he might pay on both pages";
  EXPECT_EQ(TextOf(*UIByName("DialogUILogic"), "Description"), Localise("ID_Pay_PageOpen"));
  // Only his consent sends the second payment, which was held back until now.
  Confirm();
  web.Until([&] { return calls.size() > first; });
}

TEST_F(Connectors, AGatewayWhoseAnswerIsLostMayHaveTakenThePayment) {
  // Port 1 refuses the connection, so the client can't know what became of the payment.
  Name("channel=PC360\nLOGIN_DATA=YXV0aF9rZXk9azEsdWlkPXUxLGV4dHJhSW5mbz1l\n360.pay=http://127.0.0.1:1\n");
  EnterStage(StageType_Depot);
  PayInStore("7-1", *Pack());
  EXPECT_FALSE(gOpenOrder.expired());
  web.Until([] { return gOpenOrder.expired(); });
  Pass(0.5f);
  // It must say that the outcome is unknown, in a window that has to be read, and not that the
  // payment failed.
  EXPECT_EQ(TextOf(*UIByName("MustReadDialogUI"), "Description"), Localise("ID_Pay_Unknown"));
}

TEST_F(Connectors, SamsungIsPaidOnceTheLobbyHasItsOrder) {
  Name("channel=Samsung\nplatform=http://127.0.0.1:$port/platform\n");
  PayInStore("7-1", *Pack());
  web.Until([&] { return Paid() == 1; });
  // From here the lobby hears nothing, so the order 7-2 stays without an answer until the test
  // gives one.
  const auto answers = std::exchange(gLink.send, [](Command, const std::string&) {});
  PayInStore("7-2", *Pack());
  EXPECT_FALSE(gOpenOrder.expired());
  gLink.send = answers;
  // The order waits for the lobby only for a limited time, and 16 seconds are past it. The answer
  // that follows comes too late and must not open the store.
  gClock.seconds += 16;
  Receive(PROTO_RECHARGE::SM_SAMSUNG_CREATE, {.ItemID = Pack()->ItemID, .Price = 600, .transNo = "7-2"});
  web.For(0.1);
  EXPECT_EQ(Paid(), 1) << "he has given it up";
  // The client's request is swallowed again; both answers come from the test.
  gLink.send = [](Command, const std::string&) {};
  PayInStore("7-3", *Pack());
  gLink.send = answers;
  // An answer for other goods must not be taken for the one he waits for. The next has the right
  // item and price, and is accepted although its number isn't 7-3.
  Receive(PROTO_RECHARGE::SM_SAMSUNG_CREATE, {.ItemID = "another", .Price = 3000, .transNo = "7-1"});
  Receive(PROTO_RECHARGE::SM_SAMSUNG_CREATE,
          {.ItemID = Pack()->ItemID, .Price = 600, .transNo = standin::NewOrder(room)});
  web.Until([&] { return Paid() == 2; });
}

TEST_F(Connectors, EditionsWithSeveralAccountsSayWhatWasBought) {
  // In this edition the version is followed by the goods, the order, the currency and the price as
  // it stands: 600 isn't divided. The other edition sends the bare version.
  const auto edition = std::exchange(VeridaSDKTypeDefine::gEdition, VeridaJapanese);
  auto pack = *Pack();
  pack.CurrencyName = "JPY";
  const std::string told = PurchaseOf("7-1", pack).payVersion;
  EXPECT_TRUE(told.starts_with("##VERSION##003,") && told.ends_with(",diamonds_6,7-1,JPY,600")) << told;
  VeridaSDKTypeDefine::gEdition = edition;
  EXPECT_EQ(PurchaseOf("7-1", pack).payVersion, "##VERSION##001");
}

TEST_F(Connectors, StoresReadWordsAndNoKeys) {
  // The key of each text ends in the text itself, even with spaces in it, so a key that reaches
  // the store untranslated is seen at once.
  for (const char* word : {"Yen", "Pack", "Diamonds for friends"}) SetLocalText(Format("ID_Test_{0}", word), word);
  auto pack = *Pack();
  pack.CardType = 2;
  pack.ItemName = "ID_Test_Pack";
  pack.Describe = "ID_Test_Diamonds for friends";
  // The currency may be a key too and is translated like the name; the plain JPY of the test
  // before passes as it is.
  pack.CurrencyName = "ID_Test_Yen";
  const auto edition = std::exchange(VeridaSDKTypeDefine::gEdition, VeridaJapanese);
  const Purchase purchase = PurchaseOf("7-1", pack);
  VeridaSDKTypeDefine::gEdition = edition;
  EXPECT_EQ(purchase.itemName + ": " + purchase.describe, "Pack: Diamonds for friends");
  EXPECT_TRUE(purchase.payVersion.ends_with(",Yen,600")) << purchase.payVersion;
}

TEST_F(Connectors, HuaweiIsPaidOnceItsServiceHasSigned) {
  Name("channel=HuaWei\nplatform=http://127.0.0.1:$port/platform\nhuawei.app=7\nhuawei.sign=http://127.0.0.1:$port\n");
  PayInStore(standin::NewOrder(room), *Pack());
  EXPECT_FALSE(gOpenOrder.expired());
  // Payment needs two answers from the web, the signature and then the store's, so it is waited
  // for and not expected at once. Huawei gets the price with two decimals: 600 becomes 6.00.
  web.Until([&] { return Paid() == 1; });
  EXPECT_EQ(room.State<standin::Platform>().calls.back(), "huawei 6.00");
}

// Two ways to pay: a store that reports through the platform, and a code that is scanned. The
// tests below run through both and call Name for each.
static constexpr const char* kStores[] = {
    "channel=QunoU\nplatform=http://127.0.0.1:$port/platform\n",
    "channel=PCFlash\nLOGIN_DATA=dG9rZW49dDEsc291cmNlPUZD\nflash.game=yrla\nflash.key=standin-flash\n"
    "flash.login=http://127.0.0.1:$port\nflash.pay=http://127.0.0.1:$port\n"};

TEST_F(Connectors, AStoreThatRefusesCostsNothingAndOneThatTellsItTwiceIsPaidOnce) {
  auto& store = room.State<standin::Store>().outcome;
  const auto refused = Pack(), bought = Pack();
  // The pause between orders is remembered for each type during the whole run, so these tests use
  // types that no other test here pays with.
  refused->Type_ID = 78;
  bought->ItemID = "diamonds_30";
  bought->Price = 3000;
  bought->Type_ID = 79;
  const auto paid = [&] { return (*room.numbers)["paid: diamonds_30"]; };
  for (const char* services : kStores) {
    Name(services);
    room.after = lobby.world.common.after = [](float, std::function<void()> step) { step(); };   // scanned at once
    const std::int64_t before = Paid(), others = paid();
    // Moves the clock past the pause that the orders of the round before have left.
    gClock.seconds += 100;
    store = "refused";
    Pay(refused);
    web.For(0.2);
    Pass(6);
    EXPECT_EQ(Paid(), before) << services;
    store = "twice";
    Pay(bought);
    // The number of the same order is delivered by hand on top of the store's double report; even
    // so one payment may be counted.
    Receive(PROTO_ROOM_MAIN::SM_ORDER_ID, {.OrderID = room.State<standin::Store>().lastOrder});
    web.Until([&] { return paid() > others; });
    // The first payment is there; a second one would have to show in this time.
    web.For(0.2);
    EXPECT_EQ(paid(), others + 1) << services;
  }
}

// Neither an order without a number nor a store that never reports keeps him from buying.
TEST_F(Connectors, ASilentStoreCostsNothing) {
  constexpr int kPause = 61;   // seconds; the next order waits for so long
  auto& store = room.State<standin::Store>().outcome;
  const auto pack = Pack();
  pack->Type_ID = 77;   // the pause is remembered for the whole run
  // The order of steps matters: first the signs of waiting for the last order run out, then the
  // clock passes the pause, and only then is a new order accepted.
  const auto buy = [&] {
    Pass(6);   // no sign of waiting is left
    gClock.seconds += kPause;
    Pay(pack);
  };
  for (const char* services : kStores) {
    Name(services);
    const std::int64_t before = Paid();
    room.after = lobby.world.common.after = [](float, std::function<void()> step) { step(); };   // scanned at once
    // The outcome is read twice, for the order's number and for the store's report. In the first
    // round both stay silent; in the second the order gets its number and only the report is
    // missing.
    for (const bool hasNumber : {false, true}) {
      store = hasNumber ? "paid" : "silent";
      buy();
      store = "silent";   // from here on
      web.For(0.2);
      EXPECT_EQ(Paid(), before) << services << hasNumber;
    }
    // After two orders that came to nothing a third must go through, with exactly one payment.
    store = "paid";
    buy();
    web.Until([&] { return Paid() == before + 1; });
  }
}

TEST_F(Connectors, HallsTalkThroughTheirLibraries) {
  // Starts a hall and returns its login, or an empty text. The tasks run once after the services
  // are named and once after the login, since what the libraries report is handled as tasks and
  // not within the call.
  const auto login = [&](const std::string& services) {
    Name(services + "\nlibraries=" HALLS);
    UIRunTaskManager::Run();
    const std::size_t before = logins.size();
    SDKConnectorManager::Login();
    UIRunTaskManager::Run();
    return logins.size() > before ? logins.back() : "";
  };
  // Asks the library what it was last told. The text is copied at once, because the pointer
  // belongs to the library.
  const auto heard = [](const char* library) { return std::string(HallLibrary(library).Call<const char*>("Heard")); };
  std::string reported;
  const auto record = RecordLogins(reported);
  EXPECT_EQ(login("channel=PC4399"),
            R"({"channel":"PC4399","fcm":"1","time":"5","token":"t1","uid":"u2","username":"n"})");
  gRecordAction = record;
  EXPECT_EQ(reported, "登录成功");
  PayInStore("7-1", *Pack());
  // The hall takes whole units: a price of 600 is told as 6.
  EXPECT_EQ(heard("PC4399SDK"), "6");
  const auto odd = Pack();
  // 950 would be 9.5, which this hall can't express, so the library must hear nothing new.
  odd->Price = 950;
  PayInStore("7-0", *odd);
  EXPECT_EQ(heard("PC4399SDK"), "6") << "he would have paid 9, for nothing";
  EndPlatform();
  EXPECT_EQ(heard("PC4399SDK"), "shut down");
  List<bool> shown;
  // This and the next function refer to local variables, which is why both are set to null before
  // the test ends.
  gShowWindow = [&](bool isShown) { shown.push_back(isShown); };
  std::int32_t closed = 0;   // the launcher's dialog
  gCloseWindow = [&](std::int32_t window) { closed = window; };
  // The data is split at commas and then at the first equals sign: " Key = b " gives b without its
  // spaces, PROCPARA keeps "x=y", the empty entry is skipped, and the first ID wins over the
  // second.
  EXPECT_EQ(
      login("channel=Vivudez\nPARENT_DIALOG=4194307\nLOGIN_DATA=" + ToBase64("ID=a, Key = b ,PROCPARA=x=y,,ID=z")),
      R"({"channel":"Vivudez","openid":"a","openkey":"b","pf":"qqgame","pfkey":""})");
  EXPECT_EQ(heard("QQGameProxy"), "x=y");
  BeginOrder(Pack());   // goods of the mall, with a token of their own
  Receive(PROTO_SOCIAL_GMDP_SHOP::SCM_GMDP_SHOP_RECHARGE, {.PayType = 2, .OrderID = "8-1", .url_params = "tk8"});
  EXPECT_NE(heard("QQGameProxy").find("tk8"), std::string::npos);
  // The order before is still open, so the token tk9 must not reach the library before he has
  // confirmed.
  BeginOrder(Pack());
  Receive(PROTO_RECHARGE::SM_ITEM_BUY_VIVUDEZ, {.OrderID = "8-2", .url_params = "tk9"});
  Frame();
  Frame();
  EXPECT_EQ(heard("QQGameProxy").find("tk9"), std::string::npos) << "he might pay on both pages";
  EXPECT_EQ(TextOf(*UIByName("DialogUILogic"), "Description"), Localise("ID_Pay_PageOpen"));
  Confirm();
  EXPECT_NE(heard("QQGameProxy").find("tk9"), std::string::npos);
  Connector().StartResourceUpdater();
  UIRunTaskManager::Run();
  Pass(0.5f);
  EXPECT_EQ(TextOf(*UIByName("DialogUILogic"), "Description"), "ID_Launcher_Failed") << "no launcher started this test";
  gShowWindow = nullptr;
  gCloseWindow = nullptr;
  EXPECT_EQ(closed, 4194307);
  EXPECT_EQ(shown, (List<bool>{false, true, true})) << "the boss key, and the hall's wish for the top";
  // The login joins what the launcher handed over, uid 9, with what the library itself answers.
  EXPECT_EQ(
      login("channel=PCYingYongBao\ndesktop.pay=https://pay.example\nLOGIN_DATA=uid=9"),
      R"({"accesstoken":"a1","channel":"PCYingYongBao","msg":"","openId":"o1","pf":"pf1","platform":"QC","refreshtoken":"r1","result":"0","uid":"9"})");
  BeginOrder(Pack());
  Receive(PROTO_RECHARGE::SM_ITEM_BUY_PCYINGYONGBAO, {.OrderID = "8-3", .url_params = "tk7"});
  EXPECT_NE(heard("TGBSDK").find("goodstikenurl=tk7"), std::string::npos);
}

// The key page knows only the player a and answers others with 1001. The order page reports
// success but gives no token, so the two players fail at different steps.
static const standin::WebAnswers kSmallHall{
    {"/wan/box/App/GetPfkeyByOpenid.php",
     [](standin::Room&, standin::WebAsk& ask) -> std::string {
       return ask.word("openid") == "a" ? R"({"ret":0,"pfkey":"p"})" : R"({"ret":1001})";
     }},
    {"/create_vivudez", [](standin::Room&, standin::WebAsk&) -> std::string { return R"({"ret":0})"; }}};

TEST_F(Connectors, HallsSayWhyNothingWasPaid) {
  // Texts with places for the reason and its number make the whole message readable in the checks
  // below.
  SetLocalText("ID_Hall_PayReason", "{0}: {1}");
  SetLocalText("ID_Pay_FailedWhy", "Failed: {0}");
  const std::string halls = "\nlibraries=" HALLS "\n";
  EnterStage(StageType_Depot);
  Name("channel=Vivudez" + halls + "LOGIN_DATA=" + ToBase64("ID=a,Key=b,PROCPARA=c"));
  // The player a gets his key and fails at the order, where ret is 0 but the token is missing,
  // hence "ID_Hall_NoPayToken: 0". The player z fails at the key with 1001.
  for (const auto& [id, why] : {std::pair("a", "ID_Hall_NoPayToken: 0"), {"z", "ID_Hall_NoPayKey: 1001"}}) {
    Name("channel=Vivudez\nLAUNCHER_TYPE=qqminigame\nqq.keys=http://127.0.0.1:$port\nqq.orders=http://127.0.0.1:$port" +
         halls + "LOGIN_DATA=" + ToBase64(Format("ID={0},Key=b,PROCPARA=c", id)));
    PayInStore("7-1", *Pack());
    web.Until([&] { return Toasts().Contains(why); });
  }
  const auto said = [] { return TextOf(*UIByName("DialogUILogic"), "Description"); };
  Name("channel=PCYingYongBao" + halls);
  // A failed payment: the 5 before the words is a number for the program and must not be shown.
  ReceiveSDKCallback("4|5 the card is empty");
  Pass(0.5f);
  EXPECT_EQ(said(), "Failed: the card is empty");
  Confirm();
  SDKConnectorManager::Login();
  Pass(0.5f);
  EXPECT_EQ(said(), "ID_PCLogin_Invalid") << "no launcher has told who he is";
}

TEST_F(Connectors, ServicesBelongToTheirOwner) {
  const std::string file = testing::TempDir() + "open.txt";
  // The last argument closes the file to others; with a file that others may read, the end of this
  // test finds no channel.
  WriteFileAtomically(file, "channel=QunoU\nshop=http://far.example\nnear=https://near.example\n", true);
  Services::Read(file);
  EXPECT_EQ(Services::Value("channel"), "QunoU");
  // Plain http is refused for a host elsewhere, while the other tests use it freely with
  // 127.0.0.1.
  EXPECT_EQ(Services::Address("shop"), "") << "anybody on the way could read it";
  EXPECT_EQ(Services::Address("near", "/a"), "https://near.example/a");
  chmod(file.c_str(), 0644);
  Services::Read(file);
  EXPECT_EQ(Services::Value("channel"), "");
}

// As a guest of this machine he would play an empty account, and think that his own was lost.
TEST_F(Connectors, NobodyIsLoggedInWhereItCantBeToldWhoHeIs) {
  // A channel that doesn't exist, a misspelt key, a colon in place of the equals sign, and, for
  // the empty text, no file at all.
  for (const char* services : {"channel=QunouU", "chanel=QunoU", "channel: QunoU", ""}) {
    SCOPED_TRACE(services);
    if (*services) {
      Name(services);
    } else {
      Services::Read(testing::TempDir() + "nowhere.txt");
      UseChannel("");
    }
    const std::size_t before = logins.size();
    SDKConnectorManager::Login();
    Frame();
    Frame();
    EXPECT_EQ(logins.size(), before);
    EXPECT_EQ(TextOf(*UIByName("DialogUILogic"), "Description"), "ID_Login_NoChannel");
    // The dialog has to be gone before the next round, or its old text would pass for a new one.
    CloseByName("DialogUILogic");
    Pass(0.5f);
  }
  EXPECT_EQ(Logged("there is no such file"), 1);
}

TEST_F(Connectors, TheCommunityHasThePlatformsPages) {
  EXPECT_TRUE(CommunityPages().empty()) << "without a platform";
  // The token comes from the lobby before the platform is connected; the page opened at the end
  // must carry it in its address.
  Receive(PROTO_ROOM_MAIN::SM_WEB_TOKEN, {.token = "w7"});
  Name("channel=QunoU\nplatform=http://127.0.0.1:$port/platform\n");
  ConnectPlatform();
  web.For(0.2);
  EXPECT_EQ(CommunityPages().size(), 3u);
  EXPECT_TRUE(HasCommunity());
  SetMetaData(StdFunctionUnlock{.ID = FunctionPreviewHelper::QuilletSDK});
  EXPECT_FALSE(HasCommunity()) << "a server may close it";
  // Takes back the closed function, because the checks of the news below need an open community.
  ForgetSetMetaData();
  for (const char* news : {R"({"type":7,"hasMessage":true})", R"({"type":"7","hasMessage":"true"})"}) {
    // Clears the news first, so that each way of writing the message, with real values or with
    // text, has to set it by itself.
    ReceivePlatformMessage("OnQuilletMessageStatus", R"({"type":7,"hasMessage":false})");
    ReceivePlatformMessage("OnQuilletMessageStatus", news);
    EXPECT_TRUE(HasCommunityNews(CommunityPage::Shop)) << news;
  }
  for (const auto* page : CommunityPages())
    if (page->kind == CommunityPage::Shop) OpenCommunityPage(*page);
  EXPECT_FALSE(HasAnyCommunityNews());
  auto& calls = room.State<standin::Platform>().calls;
  web.Until([&] { return !calls.empty() && calls.back().find("showForum") != std::string::npos; });
  EXPECT_NE(calls.back().find("gametoken=w7"), std::string::npos) << calls.back();
}

static const LobbyEntry& EntryAt(std::string_view node) {
  for (const LobbyEntry* entry : LobbyEntries())
    if (entry->node == node) return *entry;
  throw GameError("there is no such button");
}
TEST_F(Connectors, AForumShowsToThoseWhoseStoreHasIt) {
  // The variable alone isn't enough: the button also needs a services file that names the package
  // of this client.
  SetMetaData(StdGlobalVariables{.ID = Variable::HasForum, .type_int = 1});
  for (const bool isTheirs : {true, false}) {
    Name(Format("ysdk.package={0}\n", isTheirs ? SDKConnectorManager::GetPackageName() : "another"));
    EXPECT_EQ(IsEntryVisible(EntryAt("YSDKBBSButton")), isTheirs);
  }
}

static const standin::WebAnswers kPoints{
    {"/api/sync/index", [](standin::Room&, standin::WebAsk&) -> std::string { return "{}"; }}};
TEST_F(Connectors, ThePublisherHearsWhoHasSeenHisHelp) {
  Name("community.events=http://127.0.0.1:$port\n");
  EnterStage(StageType_Depot);
  for (const bool hasHelp : {false, true}) {
    gSwitches.IsWxHelpOpen = hasHelp;
    // Only the calls of this round should count: none while the help is closed, one when it is
    // open.
    web.asked.clear();
    OpenEntry(EntryAt("QuilletButton"));
    web.For(0.2);
    EXPECT_EQ(web.asked.size(), std::size_t(hasHelp));
  }
  gSwitches.IsWxHelpOpen = false;
}

TEST_F(Connectors, ANetworkIsThereOnceItsPageIsNamed) {
  Name("platform=http://127.0.0.1:$port/platform\n");
  EXPECT_FALSE(SocialNetwork::IsThere());
  Name("platform=http://127.0.0.1:$port/platform\nsocial=http://127.0.0.1:$port/social\n");
  EXPECT_TRUE(SocialNetwork::IsThere());
  ConnectPlatform();
  // The platform has answered by now, yet he isn't logged in: that takes a call of LogIn.
  web.For(0.2);
  EXPECT_FALSE(SocialNetwork::IsLoggedIn());
  EnterStage(StageType_Depot);
  SocialNetwork::LogIn();
  web.Until(SocialNetwork::IsLoggedIn);
}

TEST_F(Connectors, AStoresListOfGamesOpensAtTheGame) {
  Name("channel=Vivo\nplatform=http://127.0.0.1:$port/vivo\n");
  EXPECT_FALSE(SDKConnectorManager::HasGameCentre());
  Name("channel=Vivo\nplatform=http://127.0.0.1:$port/vivo\ngame.centre=vivogame://here\n");
  ConnectPlatform();
  web.For(0.2);
  EXPECT_FALSE(SDKConnectorManager::gIsFromGameCentre);
  SDKConnectorManager::OpenGameCentre();
  auto& calls = room.State<standin::Platform>().calls;
  web.Until([&] { return !calls.empty(); });
  // The client adds the jump to the game, with its package name, to the address from the services.
  EXPECT_NE(calls.back().find("vivogame://here/openjump?j_type=1&pkgName="), std::string::npos) << calls.back();
  AskPlatformAnew();   // as at the next start
  web.Until([] { return SDKConnectorManager::gIsFromGameCentre; });
}

TEST_F(Connectors, APhoneTellsOfACameraInItsScreen) {
  Name("platform=http://127.0.0.1:$port/platform\n");
  // Set before the connection, since the phone tells of its screen when the client connects.
  room.State<standin::Platform>().cameraKind = int(Device_Version::HUAWEI);
  ConnectPlatform();
  web.Until(AndroidDeviceMatchManager::IsNeedMatch);
  EXPECT_EQ(AndroidDeviceMatchManager::GetOffset(), 50.25f);
  // The device is global; without this reset and the new anchoring the later tests would keep the
  // offset of 50.25.
  AndroidDeviceMatchManager::gDeviceVersion = nullptr;
  UpdateUIAnchor();
}

TEST_F(Connectors, ASharedPictureGoesAndNoOtherFile) {
  const std::string folder = PersistentFolder();
  // The third path begins in the share folder but leads out of it again through "..", so comparing
  // the beginning alone would delete the diary.
  const std::pair<std::string, bool> files[] = {
      {folder + "share/7.png", true}, {folder + "diary.txt", false}, {folder + "share/../diary.txt", false}};
  for (const auto& [file, isDeleted] : files) {
    WriteFileAtomically(file, "x");
    ReceivePlatformMessage("FBSDKCallbackReceiver", "3|x|" + file);
    EXPECT_EQ(ReadFile(file).has_value(), !isDeleted) << file;
  }
}

TEST_F(Connectors, AStoreWithNetworksSharesPictures) {
  EXPECT_FALSE(SNSShareUILogic::GetShareSDKOpen()) << "without a platform there is nobody to share with";
  Name("channel=QunoU\nplatform=http://127.0.0.1:$port/platform\n");
  ConnectPlatform();
  web.For(0.1);
  EXPECT_TRUE(SNSShareUILogic::GetShareSDKOpen());
  EnterStage(StageType_Depot);
  auto& choice = Open<SNSShareUILogic>();
  Pass(0.5f);
  choice.ReloadData(SNSShareUILogic::RANKLIST, "7.png", "");
  TapCell(choice, "ShareGrid", 1, "ShareButton");
  const auto& calls = room.State<standin::Platform>().calls;
  web.Until([&] { return !calls.empty() && calls.back().find("ShowShare[3,") != std::string::npos; });
  // The list is compared whole, which holds only while no earlier test of the run has shared
  // something.
  web.Until([] { return shares == List<std::string>{"3 1"}; });   // the servers hear of it
  // An empty message, a bare number and an object without param must neither fail nor be reported.
  for (const char* damaged : {"", "1", R"({"type":1,"state":1})"}) ReceivePlatformMessage("OnShowShareStatus", damaged);
  // Numbers written as text are accepted: type 5 and state 3 are reported as "5 3".
  ReceivePlatformMessage("OnShowShareStatus", R"({"type":"5","state":"3","param":""})");
  EXPECT_EQ(shares, (List<std::string>{"3 1", "5 3"}));
}

TEST_F(Connectors, EachPaymentIsCountedWhereverItWasMade) {
  Name("platform=http://127.0.0.1:$port/platform\n");
  // No payment was begun here; the server's word alone must be enough. 650 is told as 6.5.
  Receive(PROTO_RECHARGE::SM_RECHARGE_SUCCESS, {.ItemID = "6", .PayPrice = 650});
  const auto& calls = room.State<standin::Platform>().calls;
  web.Until([&] { return calls.size() >= 2; });
  // The two calls may arrive in either order, so they are searched together.
  const std::string all = calls[0] + calls[1];
  EXPECT_NE(all.find(R"(FBSDKConnector.LogPurchase[6.5,"TWD"])"), std::string::npos) << all;
  EXPECT_NE(all.find("PurchaseEvent[6.5]"), std::string::npos) << all;
}

TEST_F(Connectors, TheNetworkGivesAGiftForWhatIsShared) {
  using namespace SocialNetwork;
  Name("platform=http://127.0.0.1:$port/platform\nsocial=http://127.0.0.1:$port/social\n");
  const std::string file = PersistentFolder() + "share/8.png";
  // Shares a new picture and waits until the client has deleted it, which is the sign that the
  // sharing is over. It returns the sum of the gifts, so the results of two calls can be compared.
  const auto share = [&](E_GiftType type) {
    WriteFileAtomically(file, "x");
    FBImageShare(file, type);
    web.Until([&] { return !ReadFile(file); });
    std::uint32_t shares = 0;
    for (const auto& gift : Datas<FacebookData>().GiftsOf(PROTO_FACEBOOK::EGiftType_Share)) shares += gift->have_count;
    return shares;
  };
  Datas<FacebookData>().mGifts.clear();
  ConnectPlatform();
  EXPECT_EQ(share(WarshipInfo), 0u) << "the platform hasn't told yet that it has the network's program";
  web.For(0.1);
  const std::uint32_t before = share(WarshipInfo);
  EXPECT_GT(before, 0u);
  // A picture of the kind Other is shared too, but brings no gift; a won fight brings exactly one
  // more.
  EXPECT_EQ(share(Other), before);
  EXPECT_EQ(share(FightWin), before + 1);
}

TEST_F(Connectors, AHelperThatBreaksDownMayHaveTakenThePayment) {
  const std::string program = testing::TempDir() + "helper.sh";
  // The helper runs for a moment and ends with an error without a word about the payment, so its
  // outcome stays unknown.
  WriteFileAtomically(program, "#!/bin/sh\nsleep 0.2\nexit 1\n");
  chmod(program.c_str(), 0700);
  Name("channel=PCTavrin\nhelper=" + program + "\n");
  EnterStage(StageType_Depot);
  PayInStore("7-1", *Pack());
  EXPECT_FALSE(gOpenOrder.expired()) << "its window is open";
  // The end of a process is noticed only as the game's frames go on, so game time passes within
  // the wait.
  web.Until([&] {
    Pass(0.1f);
    return gOpenOrder.expired();
  });
  Pass(0.5f);
  ASSERT_TRUE(IsOpenByName("MustReadDialogUI"));
  EXPECT_EQ(TextOf(*UIByName("MustReadDialogUI"), "Description"), Localise("ID_Pay_Unknown"));
}

TEST(PayHelper, ReadsWholeMessagesOnly) {
  // Four bytes of length, the lowest first, and then the text. Only the first byte is filled,
  // which is enough for texts shorter than 256.
  const auto frame = [](const std::string& text) { return std::string{char(text.size()), 0, 0, 0} + text; };
  const std::string paid = frame(R"({"type":2,"result":1,"orderNum":"n"})"), login = frame(R"({"type":1,"result":1})");
  // The last message is cut after nine bytes, four of length and five of text. TakeMessages has to
  // leave them in the buffer for the rest to follow.
  std::string bytes = paid + login + paid.substr(0, 9);
  const auto messages = TakeMessages(bytes);
  ASSERT_EQ(messages.size(), 2u);
  EXPECT_EQ(messages[0].orderNumber, "n");
  EXPECT_EQ(messages[0].state, TesmirOAuthInterface::Success);
  EXPECT_EQ(messages[1].state, TesmirOAuthInterface::DeserializeError) << "a login without a token";
  EXPECT_EQ(bytes.size(), 9u);
  // After a length like this nobody can tell where the next message begins, so the whole buffer is
  // dropped instead of waiting for more.
  bytes = "\xff\xff\xff\xff{}";
  EXPECT_TRUE(TakeMessages(bytes).empty());
  EXPECT_TRUE(bytes.empty()) << "a length that can't be";
  EXPECT_EQ(EncodeTesmirOAuthParameter(""), "MA==");
}
