// Logs everybody in with one account, and takes payments as the launcher's store does.
#include "tools/standin/servers/topics/player/platform.h"

#include <zlib.h>

#include <nlohmann/json.hpp>

#include "engine/lang.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_IDENTITY.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "tools/standin/servers/topics/player/publisher.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/topics/social/letters.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/moods.h"

namespace standin::platform {
using nlohmann::json;

// Sends the payment on in whole cents. Rounding matters, as 0.29 * 100 is slightly under 29 in a
// double and would be cut to 28. In the mood "twice" the same payment goes in two times, and the
// caller gets the second answer.
static std::string PayFor(Room& anyone, const std::string& order, const std::string& item, const std::string& role,
                          double amount) {
  const std::string payment =
      json{{"orderId", order}, {"itemId", item}, {"roleId", role}, {"amount", std::lround(amount * 100)}}.dump();
  if (anyone.State<Store>().outcome == "twice") TakePayment(anyone, payment);
  return TakePayment(anyone, payment);
}

// Phones

static std::string Know(Room& anyone, WebAsk&) {
  const std::string community = "com.games.Zunq.SDK.QuilletSDK.QuilletSDKConnector.";
  const std::string store = "com.games.Zunq.SDK.SDKConnector.", device = "com.games.Zunq.SDK.SDKInfo.",
                    network = "com.games.Zunq.SDK.FBSDKConnector.",
                    camera = "com.games.Zunq.SDK.AndroidDeviceMatchManager.";
  const char* message = R"({"push_token":"p1","channel":"9","adid":"a1"})";
  // Keys are the class and method the game would call. Several values are read from Platform at
  // the time of asking, so the token is empty before the login and there after it.
  return json{
      {store + "GetChannelMsg", message},     {store + "IsVisitorLogin", anyone.State<Platform>().isGuest},
      {community + "isTacticActivate", true}, {community + "isShopActivate", true},
      {community + "isClubActivate", true},   {store + "GetTokenID", anyone.State<Platform>().isLoggedIn ? "t1" : ""},
      {store + "GetChannelCode", "9"},        {store + "GetAppChannelID", "7"},
      {store + "GetImgChannelId", "3"},       {device + "GetDeviceModel", "Stand-in"},
      {device + "GetBatteryLevel", 80},       {network + "CheckIsLogin", anyone.State<Platform>().isInNetwork},
      {network + "GetIsInstallApp", true},    {device + "GetPackageName", "com.ostel.yrla.quno"},
      {"QunoGameSDK.getInstance", true},      {network + "GetToken", "t1"},
      {network + "GetUserId", "u1"},          {camera + "IsNeedMatch", anyone.State<Platform>().cameraKind}}
      .dump();
}
// Takes the common answers, replaces the channel code and adds the question that only this store
// has.
static std::string KnowVivo(Room& anyone, WebAsk& ask) {   // who started the game from the store's own list
  json answers = json::parse(Know(anyone, ask));
  answers["com.games.Zunq.SDK.SDKConnector.GetChannelCode"] = "2";
  answers["com.games.Zunq.SDK.GameCenterSDK.IsGameCenterStart"] = anyone.State<Platform>().isFromGameCentre;
  return answers.dump();
}
// Only puts the report in a queue; it leaves when Tell next answers the client.
static void Report(Platform& platform, const std::string& text, const char* receiver = "SDKCallbackReceiver") {
  platform.reports.push_back({receiver, text});
}
// The number before the first bar tells the receiver which kind of result follows. A login is also
// remembered, so that Know answers CheckIsLogin with true from then on.
static void HearNetwork(Platform& platform, const std::string& method, const json& values) {
  constexpr const char* kReceiver = "FBSDKCallbackReceiver";
  if (method == "Login") {
    platform.isInNetwork = true;
    Report(platform, "0|", kReceiver);
  }
  if (method == "ClickLike") Report(platform, "1|true|1|liked", kReceiver);
  if (method == "FBShareImage") Report(platform, "3|1|" + values[0].get<std::string>(), kReceiver);
  if (method == "InvitationFriend") Report(platform, "2|1", kReceiver);
}
static std::string SignForHuawei(Room&, WebAsk&) { return R"({"code":0,"sign":"s"})"; }
static void PayAtHuawei(Room& anyone, const json& order) {   // the last field tells who buys what
  // Places in the list split at commas: "a,b,c,r7,i2,n9" means role r7, item i2 and order n9. Six
  // fields are needed, hence the check that the size is above Number.
  enum { Role = 3, Item, Number };
  const std::string amount = order.at("amount");
  // Noted before the sign is checked, so an order that is turned down shows among the calls too.
  anyone.State<Platform>().calls.push_back("huawei " + amount);
  const auto extra = Split(order.at("extReserved").get<std::string>(), ",");
  if (order.at("sign") == "s" && extra.size() > Number)
    PayFor(anyone, extra[Number], extra[Item], extra[Role], std::stod(amount));
}
// Pays, then reports the result to the game as well, which PayFor alone doesn't do. An empty
// answer from the payment brings no report.
static void PayInStore(Room& anyone, const std::string& order, const std::string& item, const std::string& role,
                       double amount) {
  const std::string answer = PayFor(anyone, order, item, role, amount);
  if (answer.empty()) return;
  const json result = json::parse(answer);
  const bool isPaid = result["state"] == "paid";
  // The mood "twice" reports two times. Otherwise the comparison itself is the number: 0 for
  // "silent", 1 for any other state, and one that isn't "paid" is reported with state 0.
  for (int times = anyone.State<Store>().outcome == "twice" ? 2 : result["state"] != "silent"; times > 0; --times)
    Report(anyone.State<Platform>(), "4|" + json{{"state", int(isPaid)}, {"goodsID", item}}.dump());
}
// The reply to a call is an empty object whatever happens; results come later as reports through
// Tell. A method that no branch knows is still noted in calls.
static std::string Hear(Room& anyone, WebAsk& ask) {
  Platform& platform = anyone.State<Platform>();
  const json call = json::parse(ask.body);
  const std::string method = call["method"];
  const json& values = call["values"];
  LogInfo(Net, "the platform hears {0}", method);   // not what: it may be a name or a token
  platform.calls.push_back(Format("{0}.{1}{2}", call["class"].get<std::string>(), method, values.dump()));
  // The network has a Login of its own. Returning here keeps it from reaching the platform's login
  // below.
  if (call["class"].get<std::string>().ends_with("FBSDKConnector")) {
    HearNetwork(platform, method, values);
    return "{}";
  }
  if (call["class"] == "QunoGameSDK") {
    AnswerScript(platform, method, values);
    return "{}";
  }
  if (method == "ToGameCenterStart") platform.isFromGameCentre = true;   // the next time he starts there
  if (method == "Login") platform.isLoggedIn = platform.login == "now";
  // The mood "silent" queues nothing, so the game goes on waiting; "refused" gets an answer with
  // Login 0.
  if (method == "Login" && platform.login != "silent")
    Report(platform, platform.login == "refused" ? R"(1|{"Login":0})"
                                                 : R"(1|{"Login":1,"uid":"u1","token":"t1","productKey":"p1"})");
  if (method == "setWarShips")
    Report(platform, R"({"type":7,"hasMessage":true})", "OnQuilletMessageStatus");   // all was told
  if (method == "ShowShare")
    Report(platform, json{{"type", values[0]}, {"state", 1}, {"param", ""}}.dump(), "OnShowShareStatus");
  if (method == "BindingAccount") {
    platform.isGuest = false;
    Report(platform, "19|1");
  }
  if (method == "Quit") Report(platform, values[0] == true ? "6|" : "7|");   // the game is to ask the player
  if (method == "Logout" || method == "SwitchAccout") {
    platform.isLoggedIn = false;
    Report(platform, "2|");
  }
  // The stores' Pay calls are told apart by how many values they bring: ten or more here, three or
  // one below.
  if (method == "Pay" && values.size() > 9) PayInStore(anyone, values[0], values[2], values[4], values[9]);
  if (method == "Pay" && values.size() == 3) {   // Samsung's: the number begins with who ordered
    const std::string order = values[0];
    // Cuts the order before its last dash but one, so the role may hold dashes itself:
    // "7-12-5-881" gives role "7-12".
    PayInStore(anyone, order, values[1], order.substr(0, order.rfind('-', order.rfind('-') - 1)), values[2]);
  }
  // The single value is a whole order written as JSON text, so it is parsed a second time.
  if (method == "Pay" && values.size() == 1) PayAtHuawei(anyone, json::parse(values[0].get<std::string>()));
  return "{}";
}
static std::string HearVivo(Room& anyone, WebAsk& ask) {   // a login is a plain number, and a price is in cents
  const json call = json::parse(ask.body);
  const json& values = call["values"];
  Platform& platform = anyone.State<Platform>();
  // Only a login that succeeds differs here. The other moods go on to Hear and are answered as for
  // any store.
  if (call["method"] == "Login" && platform.login == "now") {
    platform.isLoggedIn = true;
    Report(platform, "1|1");
    return "{}";
  }
  if (call["method"] != "Pay") return Hear(anyone, ask);
  // Places in the third value, split at commas.
  enum { Version, Server, Role, Item };
  const auto what = Split(values[2].get<std::string>(), ",");
  // A price of 600 becomes 6.0 here, and PayFor turns it back into 600 cents.
  PayInStore(anyone, values[0], what[Item], what[Role], values[6].get<double>() / 100);
  return "{}";
}
// Holds a client's question open until there is something to report. An empty string means nothing
// yet, and the latest question is the one that gets the reports.
static std::string Tell(Room& anyone, WebAsk& ask) {
  json reports = json::array();
  Platform& platform = anyone.State<Platform>();
  // Patience is 0 when a question first comes. It then becomes the listener, in place of any
  // earlier one.
  if (ask.patience == 0) {
    platform.listener = &ask;
    ask.patience = 50;
  }
  // An older question must leave before the queue is emptied below, or it would carry off reports
  // meant for the new listener.
  if (platform.listener != &ask) {
    ask.patience = 0;
    return "";
  }   // a client that was started anew listens in its place
  // Queued before the reports are taken, so it goes out with this very answer. Setting the mood to
  // "now" makes it happen once.
  if (platform.login == "another") {   // he switches there, whatever the game does
    Report(platform, R"(1|{"Login":1,"uid":"u2","token":"t2","productKey":"p1"})");
    platform.login = "now";
  }
  // The exchange empties the queue as it is read, so no report is delivered twice.
  for (const auto& [receiver, text] : std::exchange(platform.reports, {}))
    reports.push_back({{"receiver", receiver}, {"text", text}});
  return reports.empty() ? "" : reports.dump();
}

// The client's operator: his log is the player's way

static std::string Mark(Room&, WebAsk& ask) {
  const json mark = json::parse(ask.body);
  std::string fields;
  for (const auto& [name, value] : mark.items())
    if (name != "event_name" && name != "device_id" && value != "0" && value != "")
      fields += Format(" {0}={1}", name, value.get<std::string>());
  LogInfo(Net, "the player's way: {0}{1}", mark["event_name"].get<std::string>(), fields);
  return "{}";
}

// The Flash centre

static std::string Chunk(const std::string& kind, const std::string& data) {
  // PNG wants the highest byte first, whatever the order on this machine.
  const auto number = [](std::uint32_t value) {
    return std::string{char(value >> 24), char(value >> 16), char(value >> 8), char(value)};
  };
  const std::string body = kind + data;
  return number(std::uint32_t(data.size())) + body +
         number(std::uint32_t(crc32(0, reinterpret_cast<const Bytef*>(body.data()), uInt(body.size()))));
}
// Draws a square grey PNG of 25 by 25 dots, with eyes in three corners and noise elsewhere. The
// noise comes from the text, so the same text gives the same picture within a run.
static std::string Code(const std::string& text, int size) {   // looks like one
  constexpr int kDots = 25;
  std::string rows;
  for (int y = 0; y < size; ++y) {
    // Each row of a PNG begins with its filter; 0 means the bytes are stored as they are.
    rows += '\0';
    for (int x = 0; x < size; ++x) {
      // At size 150 a dot is 6 pixels wide, so x = 149 falls in column 24, the last.
      const int column = x * kDots / size, row = y * kDots / size;
      // Distances are taken from the nearer edge, which folds the four corners into one. The last
      // part of isEye then leaves out the lower right corner.
      const int fromLeft = std::min(column, kDots - 1 - column), fromTop = std::min(row, kDots - 1 - row);
      const bool isEye = fromLeft < 7 && fromTop < 7 && !(column > 12 && row > 12);
      // Steps from the middle of the eye: 0 and 1 are dark, 2 is the light ring and 3 the dark
      // frame.
      const int ring = std::max(std::abs(fromLeft - 3), std::abs(fromTop - 3));
      const bool isDark = isEye ? ring != 2 : std::hash<std::string>()(text + ToText(row * kDots + column)) % 2 == 0;
      rows += char(isDark ? 0 : 255);
    }
  }
  // Room for the worst case. compress then puts the true length in its place, and the resize cuts
  // off the rest.
  uLongf length = compressBound(uLong(rows.size()));
  std::string packed(length, '\0');
  compress(reinterpret_cast<Bytef*>(packed.data()), &length, reinterpret_cast<const Bytef*>(rows.data()),
           uLong(rows.size()));
  packed.resize(length);
  // Width and height take four bytes each, of which the lower two are filled, so size must stay
  // below 65536. Then come 8 bits a pixel, grey, and zeros for the standard packing, filters and
  // no interlacing.
  const std::string head{0, 0, char(size >> 8), char(size), 0, 0, char(size >> 8), char(size), 8, 0, 0, 0, 0};
  return "\x89PNG\r\n\x1a\n" + Chunk("IHDR", head) + Chunk("IDAT", packed) + Chunk("IEND", "");
}
static std::string FlashLogin(Room& anyone, WebAsk& ask) {
  const std::string& mood = anyone.State<Platform>().login;
  if (mood == "silent") return "";
  if (mood == "refused" || ask.word("token") != "t1") return R"({"status":401})";
  return R"({"status":200,"data":{"uid":"u1","callback_info":"c"}})";
}
static std::string FlashPay(Room& anyone, WebAsk& ask) {
  std::string text;
  // The order of the names is part of the signature: the client must join the same fields in the
  // same order.
  for (const char* name : {"gkey", "server_id", "uid", "money", "ext"})
    text += (text.empty() ? "" : "&") + std::string(name) + "=" + ask.word(name);
  if (ask.word("sign") != Md5(text + "standin-flash")) return "";
  const json extra = json::parse(ask.word("ext"));
  anyone.State<Platform>().calls.push_back("flash " + ask.word("money"));
  // The picture goes back first and the payment follows, as if he had scanned it. The lambda keeps
  // its own copies of the order and the money, since the request may be gone by then.
  anyone.after(5, [anyone, extra, money = std::stod(ask.word("money"))]() mutable {
    PayFor(anyone, extra["orderid"], extra["itemid"], extra["roleid"], money);
  });
  return Code(ask.word("ext"), 150);
}

// Accounts abroad

static std::string CheckNaver(Room& anyone, WebAsk& ask) {   // no answer: an error
  return anyone.State<Platform>().login != "refused" && ask.word("access_token") == "t1" ? "{}" : "";
}

// The 360 game hall

static std::string HallPay(Room& anyone, WebAsk& ask) {
  std::string text, sign = Md5("");
  for (const char* name :
       {"appkey", "extra", "goodsId", "goodsName", "goodsPrice", "payNotifyUrl", "transactionId", "userId"})
    text += std::string(name) + "=" + ask.word(name) + "&";
  sign = Md5(text + "standin-360");
  // The sign is compared as text, so the digest must be in capitals like the one expected from the
  // client.
  for (char& digit : sign) digit = char(std::toupper(digit));
  if (ask.word("sign") != sign) return R"({"statusCode":2})";
  anyone.State<Platform>().calls.push_back("360 " + ask.word("goodsPrice"));
  return json{{"statusCode", 1}, {"data", Format("http://127.0.0.1:{0}/pay-page", anyone.port("http"))}}.dump();
}

// A captain whose real name the platform has confirmed: thanks come once.

const NumberName kNameConfirmed{"name confirmed"};
static void ThankForName(Room& room) {
  constexpr std::uint32_t kLetter = 63, kFuelCans = 1200101, kGold = 2101;
  // The exchange returns 0 only the first time, so asking again brings no second letter or
  // present.
  if (!std::exchange(room.Number(kNameConfirmed), 1)) WriteLetter(room, kLetter, {}, {{kFuelCans, 2}, {kGold, 10'000}});
}
const Answers kNames{{PROTO_IDENTITY::CM_IDENTITY, ThankForName}};

// Lets a scenario choose how the next logins go, or queue a report word for word.
const Moods kPlatformMoods{
    {"login", [](Room& anyone, const std::string& outcome) { anyone.State<Platform>().login = outcome; }},
    {"report", [](Room& anyone, const std::string& line) { anyone.State<Platform>().Report(line); }}};
// The random part makes a new token for each login, while the role in front tells whose it is.
static void LetIntoCommunity(Room& room) {   // its pages on the web ask for this
  room.Send(PROTO_ROOM_MAIN::SM_WEB_TOKEN, {.token = Format("{0}-{1}", room.role, gChance())});
}
const Events kCommunity{{EachLogin, LetIntoCommunity}};

// The two kinds of client have their own answers and calls but share Tell, and with it one queue
// and one listener.
const WebAnswers kPlatforms{
    {"/events", Mark},           {"/platform/answers", Know},           {"/platform/call", Hear},
    {"/platform/reports", Tell}, {"/vivo/answers", KnowVivo},           {"/vivo/call", HearVivo},
    {"/vivo/reports", Tell},     {"/huawei/pay_sign/7", SignForHuawei}, {"/client/fc-token-login", FlashLogin},
    {"/order/qrcode", FlashPay}, {"/login_check/naver", CheckNaver},    {"/api/360/doPay", HallPay}};
}
