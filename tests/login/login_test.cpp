// The title screen and the server list: which server the player enters, and what the launcher has to say.
#include "core/local_messages.h"
#include "tests/fixtures/lobby.h"

#include <filesystem>

#include "core/device/account_secrets.h"
#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/doors/account.h"
#include "core/stages/run_flags.h"
#include "core/switches.h"
#include "data/global/player/login_account.h"
#include "data/global/player/server_settings.h"
#include "data/tables/meta_data.h"
#include "data/tables/variable_ids.h"
#include "engine/device/files.h"
#include "handlers/player/account_binding.h"
#include "login/LoginUILogic.h"
#include "login/ServerListUILogic.h"
#include "login/overseas/RavelundLoginUILogic.h"
#include "login/overseas/VerIdaLoginUILogic.h"
#include "login/server_choice.h"
#include "login/server_list_file.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SVRLIST.h"
#include "net/session/room_ping.h"
#include "platform/connector.h"
#include "tables/StdGlobalVariables.h"
#include "tables/StdRoleRank.h"
#include "ui/common/dialogs/small_dialogs.h"
using namespace PROTO_SVRLIST;

namespace {
// Plays the servers' side of the login by hand and checks which server is chosen, what is kept for
// the next run and what the player is told. ReceiveServers feeds in a list; ChooseServer, the
// answer itself or a touch then settles DepotServerInfo, which Current reads, while gRunFlags
// holds the gateways to connect to. Sent and CountSent show what the client asked. Much of this
// state is global: the constructor clears prefs, flags and switches, and tests that change the
// edition, the launcher's address or the SDK flags put them back themselves.
struct Login : Lobby, testing::Test {
  Login() {
    std::filesystem::remove_all(folder);
    SetPersistentFolder(folder);
    GamePrefs::ClearPrefs();
    gRunFlags = {};
    gSwitches = {};
    gLoginNotice.clear();
    gNewestVersion.clear();
    EnterStage(StageType_Login);
    SDKConnectorManager::mIsInitSuccess = false;
    Dispatch(SM_READY, "");   // earlier logins' answers no longer come
    // Has to stay below the SM_READY above: the tests start as if no login server were ready,
    // though that message has just been dispatched.
    SDKConnectorManager::mIsSvrReady = false;
    // Matches the role_level 21 that Server gives its roles.
    SetMetaData(StdRoleRank{.rank = 21, .rankname = {"Captain"}});
  }
  ~Login() override {
    SDKConnectorManager::ProtocalResult.Clear();
    SetPersistentFolder("");
    std::filesystem::remove_all(folder);
  }

  static Ref<TRoomSvrInfo> Server(int id, bool isRecommended = false, List<std::string> roles = {}) {
    TRoomSvrInfo server{.id = id, .name = "S" + std::to_string(id), .Status = eRoomSvrStatus_busy};
    server.gateways = {TGatewayInfo{.id = 1, .ip = "10.0.0." + std::to_string(id), .port = 7000 + id}};
    server.recommend = isRecommended;
    for (auto& name : roles) server.role_list.push_back(TRoleInfo{.role_name = name, .role_level = 21});
    return server;
  }
  void ReceiveServers(List<Ref<TRoomSvrInfo>> servers, std::uint32_t lastLogin = 0, int group = 1) {
    Receive(SM_GET_SVRLIST, {.groups = {TRoomSvrGroup{.id = group, .name = "Group", .roomsvrs = servers}},
                             .LastLoginRoleServerID = lastLogin});
  }
  template <class T>
  T& Shown() {
    // Two frames pass first, so that a screen or dialog asked for just before can appear. The
    // screen is returned even if it is hidden, so callers that care check IsVisible themselves.
    Frame();
    Frame();
    return GetUI<T>();
  }
  // Finds a widget by its object's name or its label's text. What matches may be only a label
  // inside a button, so the touch goes to the nearest EventListener at or above it. If nothing
  // matches, the test fails here and goes on.
  static void TouchShown(const UIBase& screen, std::string_view nameOrText) {   // the first one, not a list's template
    for (auto& widget : screen.GetGameObject()->GetBelow<Widget>()) {
      const auto label = widget->Object().Get<Label>();
      if (!widget->Object().IsActiveInHierarchy()) continue;
      if (widget->Object().name == nameOrText || (label && label->text == nameOrText))
        return Touch(&widget->Object().GetInParents<EventListener>()->Object());
    }
    ADD_FAILURE() << "not shown: " << nameOrText;
  }
  // Gives 0 when no server is chosen; the servers in these tests have ids from 1 up.
  static int Current() {
    const auto server = Datas<Servers>().DepotServerInfo;
    return server ? server->id : 0;
  }
  const std::string folder = (std::filesystem::temp_directory_path() / "login_test").string() + "/";
};
}

TEST_F(Login, TheServerIsThePickedOneElseTheLastOneElseARecommendedOne) {
  struct Case {
    const char* what;
    List<Ref<TRoomSvrInfo>> servers;
    // A 0 stands for none in picked, lastOfAccount and fallback, but lastHere uses -1 for it, as
    // it is written straight into the prefs.
    int picked, lastOfAccount, lastHere, fallback, expected;
  };
  const List<Ref<TRoomSvrInfo>> fresh{Server(5), Server(4, true), Server(3, true)};
  const List<Ref<TRoomSvrInfo>> played{Server(5), Server(4, true), Server(3, false, {"Ann"})};
  List<Ref<TRoomSvrInfo>> told{Server(5), Server(4, true)};
  // The server names no role and only says that there is one, unlike server 3 in played, which
  // lists Ann.
  told[0]->have_role = 1;
  // Together the cases fix an order: the picked server, the account's last, this device's last,
  // the launcher's, one where the list names a role, a recommended one. A server that is gone is
  // passed over: with 9 as the account's last and 5 as this device's, 5 is taken. The launcher's
  // server needs no list, as the 8 in the last case shows.
  const Case cases[] = {{"a new account", fresh, 0, 0, -1, 0, 3},
                        {"the list names no roles, but says where there is one", told, 0, 5, 5, 0, 5},
                        {"a new account that has picked one", fresh, 5, 0, -1, 0, 5},
                        {"the account played elsewhere", played, 0, 3, 5, 0, 3},
                        {"only this device knows", played, 0, 0, 5, 0, 5},
                        {"the last one is gone", played, 0, 9, 5, 0, 5},
                        {"picked", played, 4, 3, 5, 0, 4},
                        {"nobody knows but the list's roles", played, 0, 0, -1, 0, 3},
                        {"by the launcher", played, 0, 0, -1, 4, 4},
                        {"nothing but the launcher's", {}, 0, 0, -1, 8, 8}};
  for (const Case& test : cases) {
    SCOPED_TRACE(test.what);
    // Without this the server chosen in one case would still be there in the next.
    ForgetPlayer();
    GamePrefs::SetIntValue(PrefsType_Last_ServerID, test.lastHere);
    gSwitches.DefaultServer = test.fallback ? Server(test.fallback) : nullptr;
    ReceiveServers(test.servers, test.lastOfAccount);
    // Set after the list has come in, since an answer can choose a server by itself.
    Datas<Servers>().mCurSelectServerId = test.picked;
    ChooseServer();
    EXPECT_EQ(Current(), test.expected);
    // The gateways must belong to the chosen server, too: 3 has to give port 7003.
    EXPECT_EQ((*gRunFlags.DepotServerInfo)[0].port, 7000 + test.expected);
  }
}

TEST_F(Login, WhereNoneIsRecommendedNewcomersGoToANewServerUnlessASwitchForbidsIt) {
  const auto fresh = Server(6);
  fresh->new_ = true;
  // Setting RecommendServer to true is what forbids the new server. Then the choice falls on 5,
  // which is neither new nor recommended.
  for (const auto& [isForbidden, expected] : {std::pair(false, 6), {true, 5}}) {
    ForgetPlayer();
    gSwitches.RecommendServer = isForbidden;
    ReceiveServers({Server(5), fresh});
    ChooseServer();
    EXPECT_EQ(Current(), expected);
  }
  gSwitches = {};
}

TEST_F(Login, TheListOfTheLastRunStandsInUntilTheServersAnswer) {
  ReceiveServers({Server(2, true), Server(7)});
  // Each server takes two lines, its own and one for its gateway with id, address and port. In the
  // third field S2 has a 1, because it is recommended, and S7 a 0.
  const std::string written = "2|S2|1|4|0|0\nGate|1|10.0.0.2|7002\n7|S7|0|4|0|0\nGate|1|10.0.0.7|7007\n";
  EXPECT_EQ(ReadFile(folder + "ServerList.txt"), written);

  // Stands for a new start: the player's data are gone, but the file is still in the folder. No
  // list is received after this, so S7 and its address can come only from the file. S7 wins over
  // the recommended S2 because the prefs name it as the last one.
  ForgetPlayer();
  GamePrefs::SetIntValue(PrefsType_Last_ServerID, 7);
  Open<LoginUILogic>();
  auto& title = Shown<LoginUILogic>();
  EXPECT_EQ(TextOf(title, "NewCurServer/ServerName"), "S7");
  EXPECT_EQ((*gRunFlags.DepotServerInfo)[0].ip, "10.0.0.7");
}

TEST_F(Login, NobodyIsLedToAnotherLaunchersServers) {
  const std::string before = std::exchange(gLauncherUrl, "http://first.example:8000");
  ReceiveServers({Server(2)});
  // The list was stored under first.example. It is ignored under the second address and found
  // again under the first, so passing it over must not delete it.
  for (const auto& [launcher, servers] :
       {std::pair("http://second.example:8000", 0u), {"http://first.example:8000", 1u}}) {
    ForgetPlayer();
    gLauncherUrl = launcher;
    LoadServerList();
    EXPECT_EQ(Datas<Servers>().mFreshServerInfo.size(), servers) << launcher;
  }
  gLauncherUrl = before;
}

TEST_F(Login, AServerListFileIsReadWholeOrNotAtAll) {
  struct Case {
    const char* text;
    std::size_t servers;
  };
  // A server counts only with its Gate line. Where the end of the file is missing, the complete
  // servers before it stay: A is kept, B is dropped. A malformed line spoils the whole file: the
  // extra field in B's line gives 0 servers, though A's lines are in order. So do a gateway
  // without a port and an id that is no number.
  const Case cases[] = {{"", 0},
                        {"1|A|1|2\nGate|-1|0|0", 1},                                     // of an early version
                        {"1|A|1|2|1|1\r\nGate|1|h|80\r\n2|B|0|2|0|0\n", 1},              // its last line is missing
                        {"1|A|1|2|1|1\nGate|1|h|80\n2|B|C|0|2|0|0\nGate|1|h|80\n", 0},   // "B|C" is no name
                        {"1|A|1|2|1|1\nGate|1|h\n", 0},
                        {"x|A|1|2|1|1\nGate|1|h|80\n", 0}};
  for (const Case& test : cases) {
    SCOPED_TRACE(test.text);
    // Empties the list, so that the servers of the case before aren't counted when a file is
    // refused.
    ForgetPlayer();
    ASSERT_TRUE(WriteFileAtomically(folder + "ServerList.txt", test.text));
    LoadServerList();
    EXPECT_EQ(Datas<Servers>().mFreshServerInfo.size(), test.servers);
  }
}

TEST_F(Login, ATouchInTheServerListChangesTheServer) {
  Open<LoginUILogic>();
  auto& title = Shown<LoginUILogic>();
  const auto far = Server(12);
  far->have_role = 1;   // its name isn't told
  // The servers come unsorted, and server 1 is named as the account's last, so it becomes the
  // current one although 3 and 2 are recommended.
  ReceiveServers({far, Server(3, true), Server(1, false, {"Ann", "Bea"}), Server(2, true, {"Cid"})}, 1);
  // S1 lists roles but doesn't set have_role, and the sprite stays off. It goes on below when S12,
  // which sets it, is chosen.
  EXPECT_FALSE(IsShown(title, "NewCurServer/HaveRoleSprite"));
  Touch(title, "NewCurServer");
  auto& list = Shown<ServerListUILogic>();
  EXPECT_EQ(TextsOf(list, "ServerName"), "S1, S2");   // it opens on the tab of the current one
  // Only the first role of each server is shown, Ann but not Bea. S12 is not on this tab, as it
  // names no roles.
  EXPECT_EQ(TextsOf(list, "RoleName"), "Ann, Cid");
  EXPECT_EQ(TextOf(list, "TopLastServerName"), "S1");
  TouchShown(list, "HaveRole");
  // The panel numbers the roles of one server from 1: two entries for Ann and Bea.
  EXPECT_EQ(TextsOf(list, "RoleIndex"), Localise("ID_SelectRole") + "1, " + Localise("ID_SelectRole") + "2");
  Touch(list, "RolePanelClose");

  TouchShown(list, "ID_NewServerList_RecommendServer");
  EXPECT_EQ(TextsOf(list, "ServerName"), "S2, S3");
  TouchShown(list, "ID_NewServerList_AllServer");
  // Sorted by number and not by text, else S12 would stand before S2.
  EXPECT_EQ(TextsOf(list, "ServerName"), "S1, S2, S3, S12");
  EXPECT_TRUE(GetUIGameObject(CellOf(list, "ServerTable", 3), "HaveRoleSprite")->IsActiveInHierarchy());
  TouchShown(list, "S12");
  EXPECT_EQ(Current(), 12);
  Pass(0.5f);
  EXPECT_FALSE(list.IsVisible());
  EXPECT_EQ(TextOf(title, "NewCurServer/ServerName"), "S12");
  EXPECT_TRUE(IsShown(title, "NewCurServer/HaveRoleSprite"));
  // This answer names 1 as the last server again, but what the player has picked counts for more.
  ReceiveServers({Server(12), Server(1, false, {"Ann"})}, 1);   // the next answer doesn't take it back
  EXPECT_EQ(Current(), 12);
}

TEST_F(Login, RegionsNarrowTheListAbroad) {
  const auto group = [](int id, int server) {
    return TRoomSvrGroup{.id = id, .name = "Group", .roomsvrs = {Server(server)}};
  };
  // The three groups belong to different regions. Server 2 is picked, so the list opens on the
  // region of group 899 and leaves out S1 and S3.
  Receive(SM_GET_SVRLIST, {.groups = {group(101, 1), group(899, 2), group(200, 3)}});
  PickServer(Datas<Servers>().GetRoomSvrInfo(2));
  GetUI<ServerListUILogic>().isVerIda = true;
  Open<ServerListUILogic>();
  EXPECT_EQ(TextsOf(Shown<ServerListUILogic>(), "ServerName"), "S2");
}

TEST_F(Login, TheNoticeIsReadFirstAndQuittingIsAsked) {
  Open<LoginUILogic>();
  auto& title = Shown<LoginUILogic>();
  EXPECT_FALSE(IsShown(title, "LoginNotice"));
  GameManager::HandleMessage(MsgType_Logic, MsgCmd_Login_Notice, std::string("Closed on Thursday"));
  EXPECT_EQ(TextOf(title, "NoticeMsg"), "Closed on Thursday");
  // The first close only puts the notice away. The second asks whether to quit, and until that is
  // answered the game runs on.
  title.OnClose();
  EXPECT_FALSE(IsShown(title, "LoginNotice"));
  EXPECT_FALSE(GetUI<DialogUILogic>().IsVisible());
  title.OnClose();
  EXPECT_TRUE(Shown<DialogUILogic>().IsVisible());
  EXPECT_FALSE(GameManager::IsQuitting());
}

static void Fill(const UIBase& screen, const char* field, const char* text) {
  GetUIComponet<InputField>(*screen.GetGameObject(), field)->Set(text);
}

TEST_F(Login, AnAccountHasANameAndAPasswordElseThePlayerIsAGuest) {
  SDKConnectorManager::mIsSvrReady = SDKConnectorManager::mIsInitSuccess = true;
  Open<LoginUILogic>();
  auto& title = Shown<LoginUILogic>();
  SDKConnectorManager::Login();
  // A player without an account logs in with the secret kept on this device.
  EXPECT_NE(Sent(CM_LOGIN2).logindata.Get().find("\"secret\""), std::string::npos);
  Touch(title, "UsePasswordButton");
  Fill(title, "UserNameInput", "ann");
  Fill(title, "PasswordInput", "sea");
  Touch(title, "LoginButton");
  EXPECT_EQ(Sent(CM_LOGIN2).logindata.Get(), R"({"channel":"local","password":"sea","username":"ann"})");
  // Two logins are under way, the guest's and Ann's, and their answers come in the order of the
  // requests. This success belongs to the first and must not let Ann in; the wrong password that
  // follows is hers.
  Receive(SM_LOGIN2, {.Error = ELoginError_Sccess});   // the guest's, who has left
  Receive(SM_LOGIN2, {.Error = ELoginError_PasswdWrong});
  EXPECT_TRUE(IsShown(title, "LoginPanel")) << "to try again";
  EXPECT_EQ(Datas<LoginAccount>().UserId(), "") << "the guest is still there tomorrow";
  Shown<DialogUILogic>().Close();
  Pass(0.5f);
  Touch(title, "LoginButton");
  Receive(SM_LOGIN2, {.Error = ELoginError_ErrorMsg, .ErrorMsg = "ID_Login_NewName"});
  Shown<DialogUILogic>().Close();
  Pass(0.6f);
  // After the answer that the name is new, a touch without typing sends nothing, so the count
  // stays. Once the password has been typed again, the same touch sends one request more.
  const int asked = CountSent(CM_LOGIN2);
  Touch(title, "LoginButton");
  Pass(0.6f);
  EXPECT_EQ(CountSent(CM_LOGIN2), asked) << "he types the password of a new account twice";
  Fill(title, "PasswordInput", "sea");
  Touch(title, "LoginButton");
  EXPECT_EQ(CountSent(CM_LOGIN2), asked + 1);
  Receive(SM_LOGIN2, {.Error = ELoginError_Sccess});
  EXPECT_FALSE(IsShown(title, "LoginPanel"));
  EXPECT_EQ(GamePrefs::GetStringValue(PrefsType_UserName), "ann");
  // Ends the session but not the remembered account, so the Login below still asks for Ann.
  ForgetLogin();
  SDKConnectorManager::Login();   // the next day the servers are others, without Ann
  // These servers don't know her. The next Login goes out with the guest's secret, while her name
  // stays in the prefs for the servers that do.
  Receive(SM_LOGIN2, {.Error = ELoginError_ErrorMsg, .ErrorMsg = "ID_Login_NewNameHere"});
  SDKConnectorManager::Login();
  EXPECT_NE(Sent(CM_LOGIN2).logindata.Get().find("\"secret\""), std::string::npos) << "she isn't made by asking twice";
  EXPECT_EQ(GamePrefs::GetStringValue(PrefsType_UserName), "ann");
  Datas<LoginAccount>().Remember("", "");
  SDKConnectorManager::mIsSvrReady = SDKConnectorManager::mIsInitSuccess = false;
}

TEST_F(Login, WhoLeavesHisAccountMeanwhileIsNotLetIn) {
  // A login left over from an earlier test could make the first check below fail.
  Datas<Account>().SvrListLoginData = nullptr;
  SendToServerLogin("ann");
  ForgetLogin();
  SendToServerLogin("bob");
  // Ann's success arrives after she has left and is dropped. Only the second answer, to Bob's
  // request, counts as a login.
  Receive(SM_LOGIN2, {.Error = ELoginError_Sccess, .UserID = "ann"});
  EXPECT_FALSE(SDKConnectorManager::IsLoginSuccess());
  Receive(SM_LOGIN2, {.Error = ELoginError_Sccess, .UserID = "bob"});
  EXPECT_TRUE(SDKConnectorManager::IsLoginSuccess());
}

TEST_F(Login, AGuestCanTieHisRolesToAnAccount) {
  // The guest is logged in already; his UserID is what the request later carries as bind_userid.
  Datas<Account>().SvrListLoginData =
      TSM_LOGIN2{.Error = ELoginError_Sccess, .UserID = "guest7", .sign_userid = "sign"};
  bool isBound = false;
  EnterStage(StageType_Depot);
  // Waits for the message, confirms it and returns its text. Calls that ignore the text are there
  // to clear the dialog before the next step.
  const auto reads = [this] {
    Pass(1.5f);
    const std::string text = TextOf(Shown<MustReadDialogUI>(), "Description");
    Touch(GetUI<MustReadDialogUI>(), "OKButton");
    Pass(0.5f);
    return text;
  };
  RegisteBindMsg("other account", [&] { isBound = true; });
  Dispatch(SM_READY, "");
  EXPECT_EQ(Sent(CM_ACCOUNT_BIND).logindata.Get(), "other account");
  EXPECT_EQ(Sent(CM_ACCOUNT_BIND).bind_userid.Get(), "guest7");
  Receive(SM_ACCOUNT_BIND, {.Error = EBindError_NewAccountNoEmpty});
  EXPECT_EQ(reads(), "ID_BindAccount_NoEmpty");
  // A new connection must not repeat a request that has been answered, so the count below stays at
  // 1.
  Dispatch(SM_READY, "");
  EXPECT_EQ(CountSent(CM_ACCOUNT_BIND), 1);
  // No request is open after the refusal, so this success must not run the callback.
  Receive(SM_ACCOUNT_BIND, {.Error = EBindError_Sccess});
  EXPECT_FALSE(isBound) << "it was refused";
  reads();
  RegisteBindMsg("other account", [&] { isBound = true; });
  Receive(SM_ACCOUNT_BIND, {.Error = EBindError_Sccess});
  EXPECT_TRUE(isBound);
  reads();
  // Eleven seconds are longer than the client waits for an answer, as the request after this one
  // shows. Here nothing may appear, since the answer has stopped the wait.
  Pass(11);
  EXPECT_FALSE(IsOpenByName("DialogUILogic")) << "it has answered";
  RegisteBindMsg("other account");
  Pass(11);
  EXPECT_EQ(TextOf(Shown<DialogUILogic>(), "Description"), "ID_Time_Out");
  GetUI<DialogUILogic>().Close();
  Pass(1);
  isBound = false;
  RegisteBindMsg("other account", [&] { isBound = true; });
  // The request before had no SM_READY after it and ended as ID_Time_Out. This one has, and
  // silence is told as ID_BindAccount_Unknown: the server may have done it already. Therefore the
  // success that comes later still runs the callback.
  Dispatch(SM_READY, "");
  Pass(11);
  EXPECT_EQ(TextOf(Shown<DialogUILogic>(), "Description"), "ID_BindAccount_Unknown");
  Receive(SM_ACCOUNT_BIND, {.Error = EBindError_Sccess});
  EXPECT_TRUE(isBound) << "a late answer counts, too";
  EXPECT_EQ(reads(), "ID_BindAccount_Success") << "over what he has just read";
}

TEST_F(Login, WhomAServerUnderMaintenanceLetsInItDecides) {
  Open<LoginUILogic>();
  auto& title = Shown<LoginUILogic>();
  const auto closed = Server(2);
  // Apart from this status nothing keeps the player out, so a dialog would mean that the client
  // had refused by itself.
  closed->Status = eRoomSvrStatus_maintain;
  ReceiveServers({closed});
  Touch(title, "QuickLoginButton");
  EXPECT_FALSE(Shown<DialogUILogic>().IsVisible());
  EXPECT_TRUE(gRunFlags.DirecLogin);
}

TEST_F(Login, AFailedLoginIsTold) {
  Open<LoginUILogic>();
  Shown<LoginUILogic>();
  // All four answers carry the server's own text, but only ELoginError_ErrorMsg shows it. The last
  // error is none of the known ones and gets the general refusal.
  for (const auto& [error, text] : {std::pair(ELoginError_Timeout, "ID_Time_Out"),
                                    {ELoginError_PasswdWrong, "ID_Password_Error"},
                                    {ELoginError_ErrorMsg, "Closed until noon"},
                                    {PROTO_SVRLIST::ELoginError(0), "ID_Login_Refused"}}) {
    Receive(SM_LOGIN2, {.Error = error, .ErrorMsg = "Closed until noon"});
    EXPECT_EQ(TextOf(Shown<DialogUILogic>(), "Description"), text);
    Pass(1);   // he reads it
    Touch(GetUI<DialogUILogic>(), "OKButton");
    Frame();
    Frame();
    EXPECT_FALSE(GetUI<DialogUILogic>().IsVisible());
  }
}

TEST_F(Login, ALobbyThatRefusesIsTold) {
  using namespace PROTO_ROOM_MAIN;
  Receive(SM_LOGIN_INSIDE2, {.Error = EInsideLoginError_Timeout});
  EXPECT_EQ(TextOf(Shown<DialogUILogic>(), "Description"), "ID_Time_Out");
  GetUI<DialogUILogic>().Close();
  Pass(0.5f);
  Receive(PROTO_ROOM_MAIN::SM_READY, {.serverid = 1});
  // Each round brings a new login and then a refusal by the lobby. The check comes before the
  // refusal, so the first two must stay silent, and only the third is told. The timeout above was
  // told at once.
  for (int i = 0; i < 3; ++i) {
    EXPECT_FALSE(Shown<DialogUILogic>().IsVisible()) << "another token may do";
    Receive(SM_LOGIN2, {.Error = PROTO_SVRLIST::ELoginError_Sccess});
    Receive(SM_LOGIN_INSIDE2, {.Error = EInsideLoginError_Invalid});
  }
  EXPECT_EQ(TextOf(Shown<DialogUILogic>(), "Description"), "ID_Login_Refused");
}

TEST_F(Login, ALobbyThatIsBusyDoesNotEndABattle) {
  using namespace PROTO_ROOM_MAIN;
  EnterStage(StageType_Arena);
  // Five timeouts in the arena don't stop the reconnecting. They don't count later either: in the
  // depot it takes three more, two that change nothing and a third that ends it.
  for (int i = 0; i < 5; ++i) Receive(SM_LOGIN_INSIDE2, {.Error = EInsideLoginError_Timeout});
  EXPECT_TRUE(gRunFlags.AutoConnect) << "it is tried again";
  EnterStage(StageType_Depot);
  for (int i = 0; i < 2; ++i) Receive(SM_LOGIN_INSIDE2, {.Error = EInsideLoginError_Timeout});
  EXPECT_TRUE(gRunFlags.AutoConnect);
  Receive(SM_LOGIN_INSIDE2, {.Error = EInsideLoginError_Timeout});
  EXPECT_FALSE(gRunFlags.AutoConnect);
  gRunFlags.AutoConnect = true;
  EnterStage(StageType_Login);
}

TEST_F(Login, OneEditionChoosesForTheFirstGame) {
  Open<LoginUILogic>();
  Shown<LoginUILogic>();
  VeridaSDKTypeDefine::gEdition = VeridaMarsel;
  // No ChooseServer is called: the answer itself chooses. Of the two recommended servers this
  // edition takes 7 and not 5.
  ReceiveServers({Server(2), Server(5, true), Server(7, true)});
  EXPECT_EQ(Current(), 7);
  VeridaSDKTypeDefine::gEdition = Normal;
}

TEST_F(Login, FiveQuickTapsLeaveOutTheGuide) {
  Open<LoginUILogic>();
  auto& title = Shown<LoginUILogic>();
  const glm::vec2 place = PlaceOnScreen(*GetUIGameObject(*title.GetGameObject(), "CancleGuide"));
  // Taps the place with the given pause after each tap, then tells whether the guide is left out.
  const auto tap = [&](int times, float pause) {
    while (times--) {
      PointerDown(0, place);
      PointerUp(0, place);
      Pass(pause);
    }
    return Datas<LobbyFlags>().CancleGuide;
  };
  // Five taps, but spread over six seconds, are too slow. The five seconds after them keep these
  // taps from counting towards the quick ones, which take less than one second.
  EXPECT_FALSE(tap(5, 1.5f));
  Pass(5);
  EXPECT_TRUE(tap(5, 0.2f));
}

TEST_F(Login, AbroadAFarServerIsAskedAbout) {
  auto& title = GetUI<VerIdaLoginUILogic>();
  Open<VerIdaLoginUILogic>();
  ReceiveServers({Server(2, true), Server(7)});
  Frame();
  Frame();
  // S2 appears twice: once as the current server and once in the list.
  EXPECT_EQ(TextsOf(title, "ServerName"), "S2, S2, S7");
  Touch(title, "QuickLoginButton");
  EXPECT_FALSE(gRunFlags.DirecLogin) << "it isn't measured yet";
  EXPECT_EQ(TextOf(Shown<DialogUILogic>(), "Description"), "VerIdaLoadingTipsHelp1");
  Answer();
  // Six seconds pass and no ping is answered. The server then counts as far and no longer as
  // unmeasured, so the question has another text, and answering it lets the player in.
  for (const float seconds : {0.f, 6.f}) RoomPingSocketManager::Update(seconds);
  Touch(title, "QuickLoginButton");
  EXPECT_EQ(TextOf(Shown<DialogUILogic>(), "Description"), "ID_VerIdaloadingTips") << "nobody has answered";
  Answer();
  EXPECT_TRUE(gRunFlags.DirecLogin);
  VeridaSDKTypeDefine::gEdition = VerIdaTesmir;
  Receive(SM_LOGIN2, {.Error = ELoginError_Sccess});
  EXPECT_TRUE(IsShown(title, "16Button") && IsShown(title, "SwitchAccount"));
  VeridaSDKTypeDefine::gEdition = Normal;
}

TEST_F(Login, WhereThereAreSeveralWaysInThePlayerChooses) {
  VeridaSDKTypeDefine::gEdition = VeridaEnglish;
  SDKConnectorManager::mIsInitSuccess = true;
  Dispatch(SM_READY, "");
  // The SDK is ready and so is the server, yet nothing is sent, because this edition waits until
  // the player has touched one of the channels.
  EXPECT_EQ(CountSent(CM_LOGIN2), 0);
  Open<RavelundLoginUILogic>();
  auto& ways = Shown<RavelundLoginUILogic>();
  Touch(ways, "UserRulesButton");
  Touch(ways, "AgreeButton");
  EXPECT_FALSE(IsShown(ways, "UserRulesPanel"));
  Touch(&CellOf(ways, "ChannelGrid", 2));
  EXPECT_EQ(CountSent(CM_LOGIN2), 1);
  Receive(SM_LOGIN2, {.Error = ELoginError_Sccess});
  EXPECT_FALSE(IsShown(ways, "ChannelLoginPanel"));
  Touch(ways, "LogoutButton");
  EXPECT_TRUE(IsShown(ways, "ChannelLoginPanel"));
  SDKConnectorManager::mIsSvrReady = SDKConnectorManager::mIsInitSuccess = false;
  VeridaSDKTypeDefine::gEdition = Normal;
}

// Turns the agreements on in the table and fills in a name and an address for each of the three.
// The fixture's destructor clears the SDK's part again.
static void AskForAgreements() {
  SetMetaData(StdGlobalVariables{.ID = Variable::AsksForAgreement, .type_int = 1});
  for (const char* name : {"userAgrName", "userAgrUrl", "priAgrName", "priAgrUrl", "childAgrName", "childAgrUrl"})
    SDKConnectorManager::ProtocalResult[name] = name;
}
TEST_F(Login, AgreementsComeBeforeWordsAboutAFarServer) {
  AskForAgreements();
  Open<VerIdaLoginUILogic>();
  ReceiveServers({Server(2, true), Server(7)});
  Frame();
  Touch(GetUI<VerIdaLoginUILogic>(), "QuickLoginButton");
  // Server 2 hasn't been measured, so there would be something to say about it as well. The unread
  // agreements must win.
  EXPECT_EQ(TextOf(Shown<DialogUILogic>(), "Description"), "ID_Login_NoReadProtocal");
}

TEST_F(Login, WhereThereAreAgreementsTheyComeFirst) {
  AskForAgreements();
  ReceiveServers({Server(5)});
  Open<LoginUILogic>();
  auto& title = Shown<LoginUILogic>();
  ASSERT_TRUE(IsShown(title, "PortocalToggle"));
  Touch(title, "QuickLoginButton");
  EXPECT_FALSE(gRunFlags.DirecLogin);
  EXPECT_TRUE(Shown<DialogUILogic>().IsVisible());
  Answer();
  // Answering the question doesn't tick the box. This touch does, and only then does the login
  // button go through; the tick is stored in the prefs.
  Touch(title, "PortocalToggle");
  Touch(title, "QuickLoginButton");
  EXPECT_TRUE(gRunFlags.DirecLogin);
  EXPECT_EQ(GamePrefs::GetInt("ProtocalToggle"), 1);
  const auto isTicked = [&] { return GetUIComponet<Toggle>(*title.GetGameObject(), "PortocalToggle")->Value(); };
  // The character after the bar, at index 3, is the new state. The box is ticked by now, so the 0
  // comes first to show a change, and the 1 has to tick it again.
  for (const char* answer : {"22|0", "22|1"}) {   // in the store's own window
    ReceiveSDKCallback(answer);
    EXPECT_EQ(isTicked(), answer[3] == '1');
  }
}
