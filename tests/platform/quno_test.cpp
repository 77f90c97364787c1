// The publisher's own wrapper, its signatures and its web service.
#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/text/durations.h"
#include "engine/device/files.h"
#include "engine/lang/base64.h"
#include "engine/lang/parse.h"
#include "platform/native_class.h"
#include "platform/platform_messages.h"
#include "platform/quno/QunoUSDK.h"
#include "platform/quno/ciphers.h"
#include "platform/quno/role_info.h"
#include "platform/quno/signing.h"
#include "platform/quno/web_service.h"
#include "tests/fixtures/captain_here.h"
#include "tests/fixtures/web_here.h"
#include "tools/standin/servers/topics/player/platform.h"
#include "tools/standin/servers/topics/player/publisher.h"
#include "ui/framework/screen.h"
using namespace qunousdk;
using nlohmann::ordered_json;

namespace {
// Checks the wrapper from three sides: messages of the platform and the listeners they reach,
// signed requests to the web service, and the ciphers. Tests name their services with Name and
// then call ConnectPlatform where a platform is needed. What the platform says arrives later, so
// they poll with web.Until. Services and the wrapper's settings live outside the fixture, which is
// why its destructor sets both anew.
struct Quno : CaptainHere {
  ~Quno() override {
    Services::Read("");
    QunoUSDK::initWithQunoUSDK({});
  }
  // The port is known only at run time, so "$port" in the text is replaced before the file is
  // written. A text without it passes unchanged. Nothing is connected here.
  void Name(const std::string& services) {
    const std::string file = testing::TempDir() + "quno.txt";
    WriteFileAtomically(file, Replace(services, "$port", ToText(web.Port())), true);
    Services::Read(file);
  }
  // Runs two frames first, so that a message that has just come can reach the label. The
  // EventHandle screen must be open.
  std::string Shown() {
    Frame();
    Frame();
    return TextOf(*UIByName("EventHandle"), "messageText");
  }
  WebHere web{lobby};
};
// Keeps all that a listener says in order, so comparing the whole list also reveals a second call.
struct HeardText : Tracked {
  void Hear(QunoUSDKResult result, const std::string& text) { heard.push_back(Format("{0} {1}", int(result), text)); }
  List<std::string> heard;
};
}

TEST_F(Quno, TheTestScreenLogsWhatTheWrapperSays) {
  OpenByName("EventHandle");
  Frame();
  Frame();
  // No platform is named yet, so this tap must leave nothing; the same button gets its answer once
  // ConnectPlatform has run.
  Tap(*UIByName("EventHandle"), "LogoutButton");
  EXPECT_EQ(Shown().find("usdkLogout"), std::string::npos) << "there is no platform";

  Name("platform=http://127.0.0.1:$port/platform\n");
  ConnectPlatform();
  web.For(0.1);
  const auto waitFor = [&](const char* text) { web.Until([&] { return Shown().find(text) != std::string::npos; }); };
  Tap(*UIByName("EventHandle"), "LogoutButton");
  waitFor("usdkLogoutCallBackSuccess, message: msg: 退出成功");
  Tap(*UIByName("EventHandle"), "BrowserButton");
  waitFor("打开内置浏览器成功");
  ReceivePlatformMessage("onInitSuccess", "");
  waitFor(R"(msg: {"agreement":)");
  // Logs in anew with bindHarmony set to 1 or 0 and tells whether the account may then be unbound.
  const auto isBindable = [&](int isBound) {
    ReceivePlatformMessage(
        "onLoginSuccess",
        R"({"channelId":"3","firstLgn":1,"cUid":"u7","accessToken":"secret","bindHarmony":)" + ToText(isBound) + "}");
    return IsShown(*UIByName("EventHandle"), "UnbindButton");
  };
  EXPECT_TRUE(isBindable(1));
  EXPECT_FALSE(isBindable(0));
  waitFor("保存角色成功");
  waitFor("sdkuserid :u7");
  // The token came with both logins and must not get into the log.
  EXPECT_EQ(Logged("secret"), 0);
}

TEST_F(Quno, NewsOfTheAccountAreTold) {
  Name("platform=http://127.0.0.1:$port/platform\n");
  ConnectPlatform();
  web.For(0.1);
  HeardText agreed, unbound, loggedOut;
  // The listeners are bound before InitIPA, or the first news could be missed.
  QunoUSDKListener::usdk_onAgreeCallBack += {&agreed, &HeardText::Hear};
  QunoUSDKListener::usdkunBindCallBack += {&unbound, &HeardText::Hear};
  QunoUSDKListener::usdk_logoutcallback += {&loggedOut, &HeardText::Hear};
  List<std::string> replies;
  const auto hear = [&](const std::string&, const std::string&, const std::string& data) { replies.push_back(data); };
  HMUSDKImp::InitIPA("7", "key-of-7", hear);
  web.Until([&] { return agreed.heard == List<std::string>{R"(0 {"agreed":true})"}; });
  // The first argument is JSON written as a text within a JSON array, hence the escaped quotes.
  // The comma at the end shows that another argument follows.
  EXPECT_TRUE(room.State<standin::Platform>().calls.back().starts_with(
      R"(QunoGameSDK.InitUsdk["{\"productId\":\"7\",\"productKey\":\"key-of-7\"}",)"));
  HMUSDKImp::Login(hear);
  // InitIPA and Login report to the same function, which makes two replies in all.
  web.Until([&] { return replies.size() == 2; });
  QunoUSDK::Unbind();
  web.Until([&] { return unbound.heard == List<std::string>{"0 ok"}; });
  EXPECT_EQ(Logged("key-of-7"), 0);

  QunoUSDK::LogOut();
  web.Until([&] { return !loggedOut.heard.empty(); });
  const std::string calls = room.State<standin::Platform>().calls.back();
  // A call such as QunoGameSDK.LogoutUsdk[12] leaves "12", the number that an answer has to carry
  // in front of its values.
  const std::string number = Replace(Replace(calls, "QunoGameSDK.LogoutUsdk[", ""), "]", "");
  const auto answer = [&](const std::string& values) {
    ReceivePlatformMessage("OpenHarmonyJSCallback", number + "|" + values);
    return loggedOut.heard.back();
  };
  // The result is read from the third value: code 3 there is told as a failure, -1.
  EXPECT_EQ(answer(R"(["","","{\"code\":3}"])"), "-1 退出失败");
  // One empty text stands in the list, so back() still has something to return and stays empty if
  // nobody is told.
  loggedOut.heard = {""};
  // No values, too few, no code, a code that is no number, and broken JSON: none of them may reach
  // the listener.
  for (const char* unreadable : {"[]", R"([""])", R"(["","","{}"])", R"(["","","{\"code\":\"x\"}"])", "{"})
    EXPECT_EQ(answer(unreadable), "") << unreadable;
}

TEST_F(Quno, ItsServiceIsAskedWithASignature) {
  using namespace QunoUSDKNetDataApi;
  // Has to come before Name, while no service is known.
  EXPECT_EQ(AddressOf(QunoUSDKInit), "") << "nobody named it";
  Name(
      "quno.service=https://sdk.example\nquno.test=https://test.example\nquno.pages=https://pages.example\n"
      "quno.product=7\nquno.key=k\nquno.places=0,1|2,40\n");
  // Entries in braces are worked out from left to right, so IsTest holds from the third on and
  // IsGlobal only for the last. There IsGlobal wins: the address is on sdk.example although IsTest
  // is still set.
  const std::pair<std::string, std::string> addresses[]{
      {AddressOf(QunoUSDKLogin), "https://sdk.example/qunou/v1/login/checklgn.lg"},
      {GetQunoUSDKProtocolUrl(), "https://pages.example/pcweb/agreement?"},
      {(IsTest = true, AddressOf(QunoUSDKOrder)), "https://test.example/dev_qunou/v1/pay/order.lg"},
      {GetQunoUSDKPayUrl(), "https://test.example/cd/dev/pcweb/pay?"},
      {(IsGlobal = true, GetQunoUSDKPayUrl()), "https://sdk.example/qunou/v1/pay/order.lg"}};
  // Both flags are global and would change the requests below.
  IsTest = IsGlobal = false;
  for (const auto& [address, expected] : addresses) EXPECT_EQ(address, expected);

  const std::string form = AsyncHttp::CommonEncodingStringWithDic({{"a", "1"}});
  EXPECT_TRUE(form.starts_with("pcode=7&data=eyJhIjoiMSJ9&timestamp=")) << form << ": too short to be scrambled";
  const std::string time = ToText(GameUtil::GetTimestamp());
  // The signature takes the fields sorted by name, data before pcode before timestamp, and then
  // the key, although the form itself begins with pcode.
  EXPECT_TRUE(form.ends_with("&sign=" + standin::Md5("data=eyJhIjoiMSJ9&pcode=7&timestamp=" + time + "&k"))) << form;

  int status = 0;
  const auto ask = [&](const std::string& address) {
    AsyncHttp::GetJSON(address, {{"a", "1"}}, [&](int code, const std::string&) { status = code; }, {{"q", "a b"}});
  };
  ask("http://sdk.example/");
  ask(Format("http://127.0.0.1:{0}/nowhere", web.Port()));
  web.For(0.1);
  // Neither plain http to a foreign host nor an unknown path reports a code, so the first value
  // stands.
  EXPECT_EQ(status, 0);
  ask(Format("http://127.0.0.1:{0}/platform/answers", web.Port()));
  web.Until([&] { return status == 200; });
  EXPECT_EQ(web.asked.back().second.body, R"({"a":"1"})");
  // The space survives the way through the address.
  EXPECT_EQ(web.asked.back().second.word("q"), "a b");
}

TEST_F(Quno, SignaturesFollowTheNames) {
  using namespace QunoUSDKSignUtils;
  // Names and values alternate. They are sorted by name; "sign", the empty name, c without a value
  // and d without a partner are left out.
  EXPECT_EQ(markSign("key", {"b", "2", "a", "1", "sign", "x", "", "y", "c", std::nullopt, "d"}),
            standin::Md5("a=1&b=2&key"));
  EXPECT_EQ(markSign("key", {}), standin::Md5("key"));
  // This is the well-known MD5 of "abc", so "x" has no part in it.
  EXPECT_EQ(encrypt(MD5, {"x", "abc"}), "900150983cd24fb0d6963f7d28e17f72");
  for (const char* name : {"", SHA_1, SHA_256}) EXPECT_THROW(encrypt(name, {"abc"}), GameError) << name;
  Name("quno.text_places=0,3|1,2\n");
  // Places 0 and 3 change, and so do 1 and 2: abcde becomes dcbae. In "abc" there is no place 3,
  // and then even 1 and 2 stay as they are.
  EXPECT_EQ(QunoUSDKUtils::BaseStringEncodeOrDecode("abcde"), "dcbae");
  EXPECT_EQ(QunoUSDKUtils::BaseStringEncodeOrDecode("abc"), "abc");
  const QunoHDCGameRoleInfo role{.roleId = "7", .level = "3", .totalKill = "9", .floatHidden = true};
  // Only some fields are sent, and level under another name; ToString writes the fields under
  // their own names.
  EXPECT_EQ(GetDataWithGameUserInfo(role).dump(), R"({"roleId":"7","roleLevel":"3"})");
  const std::string lines = ToString(role);
  EXPECT_NE(lines.find("\nlevel: 3\n"), std::string::npos);
  EXPECT_NE(lines.find("\nfloatHidden: True\n"), std::string::npos);
}

TEST(QunoCiphers, ServersCanReadThem) {
  // AES-256 and AES-128 in CBC mode, as the openssl program writes them
  const std::string key = "0123456789abcdef0123456789abcdef";
  // The length of the key chooses the cipher: 32 characters for AES-256, 16 for AES-128, while
  // "short" throws.
  const std::string sealed = QunoUsdkaes256::Encrypt("dawn sea", key);
  EXPECT_EQ(sealed, "Xi6HHsCXR2ZGD6eBDkxmnA==");
  EXPECT_EQ(QunoUsdkaes256::Encrypt("dawn sea", key.substr(0, 16)), "YgGATmmyTdL8YiZnGBa9gQ==");
  EXPECT_EQ(Encrypt::Decrypt(sealed, key), "dawn sea");
  // Eight bytes of text are filled up to a block of 16 with eight bytes of value 8. This Decrypt
  // leaves them in place, Encrypt::Decrypt takes them off.
  EXPECT_EQ(QunoUsdkaes256::Decrypt(sealed, key), "dawn sea" + std::string(8, '\x08'));
  EXPECT_THROW(QunoUsdkaes256::Encrypt("x", "short"), GameError);
  EXPECT_THROW(QunoUsdkaes256::Decrypt("AAAA", key), GameError) << "no whole block";
  EXPECT_EQ(ToBase64(QunoUsdkaes256::GenerateKey("password", "salt")), "osJoFVmNyAX5JCxiQGiS7LWWvPITMVJByYJLYecEDAN=");
  // The first 16 bytes are the salt and the rest is the key made from it, so whoever knows the
  // password can make the key again.
  const std::string salted = *FromBase64(QunoUsdkaes256::GenerateSaltKey("p"));
  EXPECT_EQ(salted.substr(16), QunoUsdkaes256::GenerateKey("p", salted.substr(0, 16)));
}
