// The servers behind a scenario.
#include "tools/standin/servers/host/standin.h"

#include <httplib.h>

#include "tools/standin/servers/host/translator.h"

#include <mutex>
#include <set>
#include <thread>

#include "data/tables/MetaDataSerializer.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_CHAT.h"
#include "messages/PROTO_PING_PONG.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SVRLIST.h"
#include "tables/StdItem_Stuff.h"
#include "tools/decode/show_message.h"
#include "tools/standin/servers/host/frames.h"
#include "tools/standin/servers/world/holders.h"
#include "tools/standin/servers/world/moods.h"
#include "tools/standin/servers/world/real_money.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/told_again.h"
#include "tools/standin/servers/world/web.h"
#include "tools/standin/servers/world/whole.h"
#include "tools/standin/servers/world/world.h"
#include "tools/standin/transport/neighbours.h"
#include "tools/standin/transport/transport.h"

namespace standin {
// Runs the servers of a scenario on one transport, with an HTTP launcher beside them, over one
// shared World. A frame enters at Hear, which ties its client to a captain and carries out an
// operator's orders; other commands go to Answer, which takes the scenario's lines, a registered
// answer or both. Replies leave through Send, which cuts them into frames, and delayed steps run
// through After. Transport callbacks, HTTP handlers and outside callers touch the same state, so
// they lock one recursive mutex first.
static std::map<std::string, WebAnswerCall>& WebCalls() {
  // Made at the first call, so that a WebAnswers object built during static initialization finds
  // the map ready, whatever file it stands in.
  static std::map<std::string, WebAnswerCall> calls;
  return calls;
}
WebAnswers::WebAnswers(std::initializer_list<std::pair<const char*, WebAnswerCall>> answers) {
  for (const auto& [path, call] : answers) WebCalls()[path] = call;
}
const std::map<std::string, WebAnswerCall>& AllWebAnswers() { return WebCalls(); }

constexpr int kGold = 2101;   // an item that all rules know

// Fractions of a millisecond are cut off: 1.5 gives 1500 ms, 0.0004 gives 0.
static Milliseconds Time(float seconds) { return Milliseconds(int(seconds * 1000)); }

struct Standin::Parts {
  struct Host {   // one of the servers
    std::string name;
    const ServerScript* script = nullptr;
    // Fault puts this back when a silence ends, so the order "weather" has to store its value here
    // as well as hand it to the server.
    Weather weather;   // when there is no silence
    Server* server = nullptr;
    List<Client*> clients;
    List<std::pair<Command, std::string>> received;
    // losesAnswer waits for the next paid command; isMute then makes Send drop everything until
    // the connections are cut.
    bool losesAnswer = false, isMute = false;
  };

  Parts(Scenario given, const std::string& file, const std::string& device)
      : scenario(std::move(given)), ownDevice(device), world(scenario, file) {
    // Zero leaves the seed as it was.
    if (scenario.battles) gSeed = scenario.battles;
    gWishes = scenario.match;
    if (!FindMetaData<StdItem_Stuff>(kGold)) OpenMetaData();
    if (!HasMetaData())   // a captain would lose what none of them names
      throw GameError(Format("There is no room for the game's rules in {0}. Free about 50 MB, then start again.",
                             PersistentFolder()));
    // "http" isn't among the hosts. Its port is read at each call, since it stays 0 until
    // StartLauncher has bound it. Any other unknown name throws from at().
    world.common.port = [this](const std::string& name) {
      return name == "http" ? httpPort : hosts.at(name).server->Port();
    };
    world.common.protocols = [this](const std::string& name) { return int(hosts.at(name).script->settings.protocols); };
    world.common.clients = [this](const std::string& name) { return int(hosts.at(name).clients.size()); };
    world.common.after = [this](float seconds, std::function<void()> step) { After(seconds, std::move(step)); };
    world.common.State<RealMoney>().save = [this] {
      world.Save();
      return world.FinishSaving();
    };
    // All hosts stand in the map before the first Listen: its callbacks keep references to them,
    // which a std::map leaves valid when it grows.
    for (auto& [name, script] : scenario.servers)
      hosts[name] = {.name = name, .script = &script, .weather = script.settings.weather};
    // The world begins before the first Listen, because clients may come as soon as a server
    // listens.
    world.Begin();
    for (auto& [name, host] : hosts) Listen(host);
    StartLauncher();
    // Only now is the port in the launcher's URL known.
    world.NameLauncher(LauncherUrl());
    After(1, [this] { Pass(); });
  }
  ~Parts() {
    // Set first: AnswerWeb may be waiting for an answer in an HTTP thread, and the join below
    // would last as long as its patience. HTTP must end here, while the transport that its
    // handlers use still exists.
    isOver = true;
    if (!services.empty()) std::remove(services.c_str());
    http.stop();
    if (httpThread.joinable()) httpThread.join();
  }

  std::string LauncherUrl() const { return Format("http://127.0.0.1:{0}", httpPort); }

  void Listen(Host& host) {
    host.server = &transport.Listen(
        host.script->settings,
        {
            .ready =
                [this, &host](Client& client) {
                  std::lock_guard lock(mutex);
                  // Listed before anything is said, since what goes out through a Room reaches
                  // only clients in this list.
                  host.clients.push_back(&client);
                  Say(host, client, host.script->ready);
                },
            .received = [this, &host](Client& client, const Frame& frame) { Hear(host, client, frame); },
            .left =
                [this, &host](Client& client) {
                  std::lock_guard lock(mutex);
                  // Taken off the list first, so that a Room kept by a delayed step finds the
                  // client gone and doesn't touch it.
                  std::erase(host.clients, &client);
                  Leave(client);
                },
        });
    if (host.script->isClosed) host.server->Close();
  }

  // Any page of the web that the user looks at can ask his browser to talk to these servers.
  bool IsOfForeignPage(const httplib::Request& request) const {
    // An absent header passes, because programs other than browsers need not send either. One that
    // is present must fit: Origin has to equal the launcher's URL, and "same-site" isn't enough
    // for Sec-Fetch-Site.
    const std::string page = request.get_header_value("Origin"), from = request.get_header_value("Sec-Fetch-Site");
    return (!page.empty() && page != LauncherUrl()) || (!from.empty() && from != "none" && from != "same-origin");
  }

  void StartLauncher() {
    // Filled anew for each request, so the reply follows the world's present state and holds the
    // port, which isn't known yet when this handler is made.
    const auto answer = [this](const httplib::Request&, httplib::Response& response) {
      std::lock_guard lock(mutex);
      response.set_content(Replace(world.Filled(scenario.launcher), "$http_port", std::to_string(httpPort)),
                           "application/json");
    };
    http.set_keep_alive_max_count(1);   // or its end waits for clients
    // Runs before a route is chosen, so one check covers the launcher, the translations and all
    // web answers. Handled ends the request with 403; Unhandled lets it go on to its route.
    http.set_pre_routing_handler([this](const httplib::Request& request, httplib::Response& response) {
      sockaddr_in sender{.sin_port = htons(std::uint16_t(request.remote_port))};
      inet_pton(AF_INET, request.remote_addr.c_str(), &sender.sin_addr);
      if (!IsOfOtherUser(sender, std::uint16_t(httpPort), "tcp") && !IsOfForeignPage(request))
        return httplib::Server::HandlerResponse::Unhandled;
      response.status = 403;
      return httplib::Server::HandlerResponse::Handled;
    });
    http.Post("/", answer);
    http.Get("/", answer);
    OfferTranslations(http);
    for (const auto& [path, call] : AllWebAnswers()) {
      // The handler outlives the loop, so it keeps its own copy of the call.
      const auto answer = [this, call = call](const httplib::Request& request, httplib::Response& response) {
        AnswerWeb(call, request, response);
      };
      http.Post(path, answer);
      http.Get(path, answer);
    }
    // Binding comes apart from listening, so that the port is known, and a failure thrown, before
    // the thread starts.
    httpPort = http.bind_to_any_port("127.0.0.1");
    if (httpPort < 0) throw GameError("no free port for the launcher");
    httpThread = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();   // before, it can't be stopped
    // Last, so whoever finds the file also finds a server that runs.
    NameServices();
  }
  void NameServices() {   // in a file that only its owner may read
    if (scenario.services.empty()) return;
    // The port in the name keeps the files of servers that run side by side apart. The destructor
    // removes the file; without services in the scenario the name stays empty and there is nothing
    // to remove.
    services = Format("{0}services-{1}.txt", PersistentFolder(), httpPort);
    WriteFileAtomically(services, Replace(scenario.services, "$http_port", std::to_string(httpPort)), true);
  }

  // The rest of the servers goes on while an answer is held back.
  void AnswerWeb(WebAnswerCall call, const httplib::Request& request, httplib::Response& response) {
    WebAsk ask{.body = request.body,
               .header = [&](const std::string& name) { return request.get_header_value(name); },
               .word = [&](const std::string& name) { return request.get_param_value(name); }};
    std::string answer;
    // One try at an answer. It holds the lock only while the call runs, not during the sleeps
    // below.
    const auto look = [&] {
      std::lock_guard lock(mutex);
      Room anyone = world.RoomOf(world.Of(""));
      Guard("an answer over HTTP", [&] { answer = call(anyone, ask); });
    };
    transport.Run(look);
    // An empty answer means "not yet" and is asked for again every 0.1 s. With a patience of 0.2
    // that makes three looks in all. If it is still empty then, the client gets status 500.
    for (float waited = 0; answer.empty() && waited < ask.patience && !isOver; waited += 0.1f) {
      std::this_thread::sleep_for(Time(0.1f));
      transport.Run(look);
    }
    std::this_thread::sleep_for(Time(ask.delay));
    if (answer.empty()) response.status = 500;
    // The type is told by the first bytes of the answer; what is neither a PNG nor an HTML page
    // counts as JSON.
    response.set_content(answer, answer.starts_with("\x89PNG")     ? "image/png"
                                 : answer.starts_with("<!DOCTYPE") ? "text/html"
                                                                   : "application/json");
  }

  void After(float seconds, std::function<void()> step) {
    // The lock is taken when the step runs, not when it is ordered, so callers may hold it or not.
    transport.After(Time(seconds), [this, step = std::move(step)] {
      std::lock_guard lock(mutex);
      Guard("what the servers do later", step);
    });
  }
  void Pass() {
    world.Pass();
    // Ordered again only after the world's pass is done, so passes never overlap; a slow one moves
    // the next back.
    After(1, [this] { Pass(); });
  }

  // Players send the log to whoever helps them.
  static bool IsSecret(std::string name) {
    // Through unsigned char, since tolower is undefined for negative values, which letters beyond
    // ASCII can have.
    std::transform(name.begin(), name.end(), name.begin(), [](unsigned char letter) { return char(tolower(letter)); });
    const auto says = [&](const char* word) { return name.find(word) != name.npos; };
    // Parts of names count, so "inside_token" is hidden, and so is a harmless "design".
    return says("pass") || says("token") || says("logindata") || says("sign") || says("check_code");
  }
  static std::string WithoutSecrets(std::string shown) {   // lines such as `  token: "…"`
    for (std::size_t at = 0; (at = shown.find(": \"", at)) != shown.npos; ++at) {
      // In `  token: "abc"` the colon is at 7 and the name starts at 2. Without a space or line
      // break before it, npos + 1 gives 0, the start of the text.
      const std::size_t start = shown.find_last_of(" \n", at) + 1, end = std::min(shown.find('\n', at), shown.size());
      if (IsSecret(shown.substr(start, at - start)))
        shown.erase(at + 1, end - at - 1);
      else
        at = end;
    }
    return shown;
  }
  static void Log(const std::string& what, Direction direction, Command command, std::string_view body) {
    using namespace PROTO_ARENA_LOGIC;
    if (command == SM_MOVE || command == CM_MOVE) return;   // hundreds a second
    const std::string shown = gShowBodies ? "\n" + WithoutSecrets(ShowMessage(direction, command, body)) : "";
    LogInfo(Net, "{0} {1}{2}", what, NameOf(direction, command), shown);
  }

  // The login server asks for a password, the lobby for its token, and all others for what the lobby has told him.
  void LogIn(Host& host, Client& client, Command command, std::string_view body) {
    using namespace PROTO_SVRLIST;
    // A client that logs in again must first let go of the captain it had.
    Forget(client);
    const auto ask = Decode<TCM_LOGIN2>(body);
    const std::string login = ask.logindata;
    gAsksInEnglish = IsEnglish(ask.clt_param);
    // Without a device of its own this server has no owner's login, even if a client sends an
    // empty id.
    const bool isOwner = !ownDevice.empty() && ask.deviceid == ownDevice;
    try {
      // A new name is refused once, in case it was mistyped, and accepted when the same client
      // sends it again. "rose1" is asked about, a second "rose1" goes through, but "rose2" in
      // between makes the next "rose1" a first try again.
      if (world.IsNewName(login) && std::exchange(asked[&client], login) != login) {
        const bool waits = isOwner && world.HasOwner();   // his captain, for the guest of this device
        return Send(host, client, SM_LOGIN2,
                    Encode(TSM_LOGIN2{.Error = ELoginError_ErrorMsg,
                                      .ErrorMsg = waits ? "ID_Login_NewNameHere" : "ID_Login_NewName"}));
      }
      // The right side is evaluated first, so a WrongPassword leaves no null entry in captains.
      captains[&client] = isOwner ? &world.OfOwner(login) : &world.OfVisitor(login);
      captains[&client]->readsEnglish = gAsksInEnglish;
      // Remembered until the captain's next CM_READY, where SendAwayOther uses it to tell a new
      // login from a line that was merely lost.
      loggedIn.insert(captains[&client]);
      Room room = world.RoomOf(*captains[&client]);
      BeginGame(room);
    } catch (const WrongPassword&) {
      return Send(host, client, SM_LOGIN2, Encode(TSM_LOGIN2{.Error = ELoginError_PasswdWrong}));
    }
    Answer(host, client, command, body);
  }
  void Bind(Host& host, Client& client, std::string_view body) {
    using namespace PROTO_SVRLIST;
    const auto ask = Decode<TCM_ACCOUNT_BIND>(body);
    const std::string user = ask.bind_userid;
    const bool isHe = world.HasLoggedIn(user, ToText(ask.bind_inside_token));
    // The binding is tried only if the token proves the user; otherwise the world isn't touched.
    const auto result = std::uint32_t(isHe ? world.Bind(user, ToText(ask.logindata)) : EBindError_TokenInvalid);
    world.Save();   // a kill a moment later mustn't untie them
    Send(host, client, SM_ACCOUNT_BIND, Encode(TSM_ACCOUNT_BIND{.Error = result}));
  }
  static bool IsEnglish(const auto& params) {   // of a client
    constexpr const char* kEnglish = "2";       // as it numbers languages
    return std::ranges::any_of(params,
                               [](auto& one) { return one->name == "packagelanguage" && one->value == kEnglish; });
  }
  // Servers with another file may stand where his client has lost the last ones: their captains have the same numbers.
  bool LetsIn(Host& host, Client& client, std::string_view body) {   // else he has been told so
    using namespace PROTO_ROOM_MAIN;
    // False from the start, so a body that can't be decoded lets nobody in.
    bool isKnown = false;
    Guard("a login", [&] {
      const auto ask = Decode<TCM_LOGIN_INSIDE2>(body);
      isKnown = world.HasLoggedIn(ToText(ask.UserID), ToText(ask.inside_token));
      if (isKnown) return;
      Send(host, client, SM_LOGIN_INSIDE2,
           Encode(TSM_LOGIN_INSIDE2{.Error = EInsideLoginError_Invalid, .UserID = ask.UserID}));
    });
    return isKnown;
  }
  void ComeIn(Client& client, const PROTO_ROOM_MAIN::TCM_LOGIN_INSIDE2& ask) {
    Captain& captain = world.OfUser(ToText(ask.UserID));
    captain.readsEnglish = gAsksInEnglish = IsEnglish(ask.clt_param);
    // Before the new tie: Forget clears the send of the captain this client had, and erases its
    // entry.
    Forget(client);
    captains[&client] = &captain;
    world.Meet(captain);
  }
  void Identify(Client& client, Command command, std::string_view body) {
    if (command == PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2)
      return ComeIn(client, Decode<PROTO_ROOM_MAIN::TCM_LOGIN_INSIDE2>(body));
    // Holders read from a command's body whose client this is. For other commands the client keeps
    // the captain it has.
    const auto holder = AllHolders().find(command);
    if (holder == AllHolders().end()) return;
    Forget(client);
    Room anyone = world.RoomOf(world.Of(""));
    // With an empty role the client stays without a captain, as the old tie is already gone.
    if (const std::string role = holder->second(anyone, body); !role.empty()) captains[&client] = &world.Of(role);
  }
  Captain* CaptainOf(Client& client) const {   // none until he has logged in
    const auto found = captains.find(&client);
    return found == captains.end() ? nullptr : found->second;
  }
  // A captain has one client, which hears all that happens to him. Whoever comes later takes over.
  void SendAwayOther(const Client& client, Captain& captain) {
    using namespace PROTO_ROOM_MAIN;
    // captain.send still leads to the older client here, because Enter replaces it only after the
    // answer. From then on Hear ignores that client, except for pings and a new inside login.
    if (captain.send && captain.client != &client) {
      captain.send(SM_ERROR, Encode(TSM_ERROR{.error = PROTO_ERROR::eError_Relogin}));
      sentAway.insert(captain.client);
    }
    // With a fresh login, all other lines tied to this captain are sent away too, on whichever
    // server they are.
    if (!loggedIn.erase(&captain)) return;   // the same client has lost its line to the lobby, and no other one
    for (const auto& [line, whose] : captains)
      if (whose == &captain && line != &client) sentAway.insert(line);
  }
  void Enter(Host& host, Client& client, Captain& captain) {
    captain.client = &client;
    // Keeps references to the client, so Forget has to clear it before the client goes.
    captain.send = [this, &host, &client](Command command, const std::string& body) {
      Send(host, client, command, body);
    };
    world.Enter(captain);
    AskIfHeard(captain);   // this login may break, too
  }
  void Forget(Client& client) {   // whose it is
    // Only the client through which the captain entered may clear his send. An older one that
    // leaves after a takeover mustn't cut off the newer one.
    if (Captain* captain = CaptainOf(client); captain && captain->client == &client) {
      captain->send = nullptr;
      captain->client = nullptr;
      world.Save();
    }
    captains.erase(&client);
  }
  void Leave(Client& client) {
    Forget(client);
    // These are keyed by address, which a later client may get again; an entry left behind would
    // then count for a stranger.
    asked.erase(&client);
    sentAway.erase(&client);
  }

  static bool IsAnswer(const Line& line) { return line.order == "answer"; }
  void Hear(Host& host, Client& client, const Frame& frame) {
    const Command command{frame.module, frame.command};
    Log(host.name + " hears", Direction::ToServer, command, frame.body);
    std::lock_guard lock(mutex);
    if (gRemembersAsked) host.received.push_back({command, frame.body});
    TellMissingTexts(command, frame.body);
    if (command == PROTO_SVRLIST::CM_LOGIN2)
      return void(Guard("a login", [&] { LogIn(host, client, command, frame.body); }));
    if (command == PROTO_SVRLIST::CM_ACCOUNT_BIND)
      return void(Guard("an account", [&] { Bind(host, client, frame.body); }));
    if (command == PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2 && !LetsIn(host, client, frame.body)) return;
    // An accepted inside login makes a client that was sent away count again.
    if (command == PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2) sentAway.erase(&client);
    if (sentAway.contains(&client) && command != PROTO_PING_PONG::CM_PING)
      return;   // what was on its way would be paid, and the other one not told
    Guard("a login", [&] { Identify(client, command, frame.body); });
    if (const Captain* captain = CaptainOf(client)) gAsksInEnglish = captain->readsEnglish;
    // Muted before the answer is made: the world still carries out the payment, and only the reply
    // is lost.
    if (host.losesAnswer && FindCommand(Direction::ToServer, command)->isPaid) LoseAnswer(host);
    // CM_READY takes three steps: the older client is sent away, the answer goes out, and only
    // then does Enter make this client the captain's, so what Enter sends follows the answer.
    Captain* entering = command == PROTO_ROOM_MAIN::CM_READY ? CaptainOf(client) : nullptr;
    if (entering) SendAwayOther(client, *entering);   // first: his ship waits for him
    if (!IsOrder(client, command, frame.body)) Answer(host, client, command, frame.body);
    if (Captain* captain = CaptainOf(client)) AskIfHeard(*captain);
    if (entering) Enter(host, client, *entering);
  }

  // What the answer gave: the lobby has told him, also of what he won at sea. His game hears it before he can read it.
  void AskIfHeard(Captain& captain) {
    constexpr float kReads = 1.5f;   // seconds
    Room room = world.RoomOf(captain);
    const int latest = LatestGain(room);
    const auto lobby = hosts.find("lobby");
    // Nothing to confirm without a gain, and a mute lobby hasn't delivered anything.
    if (!latest || lobby == hosts.end() || lobby->second.isMute) return;
    const auto& clients = lobby->second.clients;
    // A captain who isn't in the lobby isn't found here, so nothing is marked for him.
    if (const auto client = std::ranges::find(clients, captain.client); client != clients.end())
      (*client)->Ask([this, room, latest]() mutable {
        Arrived(room, latest);
        After(kReads + UntilNamed(room), [room, latest]() mutable {
          // If the client is gone before the time for reading has passed, the gain isn't marked as
          // heard.
          if (room.isThere()) Heard(room, latest);
        });
      });
  }

  void LoseAnswer(Host& host) {
    // One loss for each fault; the next paid request is answered again.
    host.losesAnswer = false;
    host.isMute = true;
    // Scheduled rather than done at once, as this runs inside a callback of the very connection to
    // be cut. The host speaks again after the cut, so clients that come back get answers.
    transport.After(Time(0), [&host] {
      host.server->CutAll();
      host.isMute = false;
    });
  }

  // An operator's line of chat: "/clock tomorrow". He reads what came of it.
  bool IsOrder(Client& client, Command command, std::string_view body) {
    if (command != PROTO_CHAT::CM_CHAT_PUBLIC) return false;
    const std::string text = Decode<PROTO_CHAT::TCM_CHAT_PUBLIC>(body).Text;
    if (!text.starts_with('/')) return false;
    std::string reply = "Done: " + text;
    try {
      const Captain* captain = CaptainOf(client);
      // A client with a captain needs that captain's right to give orders. One without may give
      // them only while the world has no owner.
      if (captain ? !world.MayGiveOrders(*captain) : world.HasOwner())
        throw GameError("Only whoever has started the servers can say so");
      // Without the slash this is a line as in a scenario: "/clock tomorrow" becomes "clock
      // tomorrow". It acts on the lobby.
      Do(ReadLine(text.substr(1)));
    } catch (const GameError& fault) {
      reply = fault.what();
    }
    const std::string said = Encode(PROTO_CHAT::TSM_CHAT{.Text = reply});
    // Goes past Send, so the reply is neither logged nor held back while the host is mute.
    client.Send(PROTO_CHAT::SM_CHAT.module, PROTO_CHAT::SM_CHAT.number, said);
    return true;
  }

  void Answer(Host& host, Client& client, Command command, std::string_view body) {
    // The scenario comes before the registered answers and replaces them, unless one of its lines
    // is "answer". Wherever that line stands, the others are said first.
    const auto scripted = host.script->answers.find(command);
    if (scripted != host.script->answers.end()) {
      const Captain* captain = command == PROTO_ROOM_MAIN::CM_READY ? CaptainOf(client) : nullptr;
      Say(host, client, captain ? world.AtLogin(*captain, scripted->second) : scripted->second);
      if (!std::any_of(scripted->second.begin(), scripted->second.end(), IsAnswer)) return;
    }
    const AnswerCall* answer = FindAnswer(command);
    if (!answer) return LogWarn(Net, "nobody answers {0}", NameOf(Direction::ToServer, command));
    Guard("an answer", [&] {
      Room room = RoomOf(host, client);
      (*answer)(room, body);
    });
  }

  Room RoomOf(Host& host, Client& client) {
    Captain* captain = CaptainOf(client);
    Room room = world.RoomOf(captain ? *captain : world.Of(""));
    // Compares only the address, so it can still be asked after the client has gone.
    room.isThere = [this, &host, &client] { return host.clients.Contains(&client) && !sentAway.contains(&client); };
    room.send = [this, &host, &client, role = room.role](Command command, const std::string& body) {
      // Noted even if the client has left and nothing is sent.
      NoteTold(role, command);
      if (host.clients.Contains(&client)) Send(host, client, command, body);
    };
    room.own = &client.state;
    return room;
  }

  void Send(Host& host, Client& client, Command command, const std::string& body) {
    if (host.isMute) return;
    Log(host.name + " says", Direction::FromServer, command, body);
    const Captain* captain = CaptainOf(client);
    // ToldTo comes before the cut, because it may change the body and so its length. The log above
    // shows the body as it was before.
    for (const std::string& frame : InFrames(command, captain ? world.ToldTo(*captain, command, body) : body))
      client.Send(command.module, command.number, frame);
  }

  void Say(Host& host, Client& client, const Lines& lines) {
    // An empty order is a message to this client alone. "answer" is passed over here, since Answer
    // acts on it; what remains concerns the whole host.
    for (const Line& line : lines)
      Guard("a line of the scenario", [&] {
        if (line.order == "role")
          SayRole(host, client);
        else if (line.order.empty())
          Send(host, client, line.command, world.BodyOf(line, CaptainOf(client)));
        else if (!IsAnswer(line))
          Do(host, line);
      });
  }
  void SayRole(Host& host, Client& client) {
    Room room = RoomOf(host, client);
    const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO);
    // Without a role SM_DATA_END isn't sent.
    if (!role.RoleInfo) return room.Send(PROTO_ROLE::SM_NO_ROLE);
    room.Send(PROTO_ROLE::SM_ROLE_INFO, role);
    room.Send(PROTO_ROOM_MAIN::SM_DATA_END);
  }
  // Carries out a line for a whole host. A name that is neither an order nor a mood is tried as a
  // fault, which throws if it is unknown. A plain message goes to each client, over a copy of the
  // list in case it changes meanwhile.
  void Do(Host& host, const Line& line) {
    if (line.order == "later")
      Later(host);
    else if (line.order == "clock")
      world.MoveClock(line.text);
    else if (const auto mood = AllMoods().find(line.order); mood != AllMoods().end()) {
      Room anyone = world.RoomOf(world.Of(""));
      mood->second(anyone, line.text);
    } else if (line.order == "weather")
      host.server->Change(host.weather = ReadWeather(line.text));
    else if (!line.order.empty())
      Fault(host, line.order, line.seconds);
    else
      for (Client* client : List<Client*>(host.clients)) Say(host, *client, {line});
  }
  void Do(const Line& line) { Do(hosts.at("lobby"), line); }

  void Later(Host& host) {
    // Each group of lines gets its own timer, counted from this order. The reference to its lines
    // stays valid because the scenario lives as long as Parts.
    for (auto& [seconds, lines] : host.script->later)
      After(seconds, [this, &host, &lines = lines] {
        for (const Line& line : lines) Guard("a line of the scenario", [&] { Do(host, line); });
      });
  }

  // cut: the connection breaks. lose: just after the next request that takes money, whose answer is lost. close: nobody
  // gets in for a while. silence: nothing moves, and nobody is told.
  void Fault(Host& host, const std::string& fault, float seconds) {
    // The changes are handed to the transport to run, so this returns before they take effect.
    Server& server = *host.server;
    if (fault == "cut")
      transport.After(Time(0), [&server] { server.CutAll(); });
    else if (fault == "lose")
      transport.After(Time(0), [&host] { host.losesAnswer = true; });
    else if (fault == "close") {
      transport.After(Time(0), [&server] { server.Close(); });
      transport.After(Time(seconds), [&server] { server.Open(); });
    } else if (fault == "silence") {
      transport.After(Time(0), [&server] { server.Change({.silent = true}); });
      // Reads the weather when the silence ends, so one that was ordered meanwhile holds.
      transport.After(Time(seconds), [&host] { host.server->Change(host.weather); });
    } else
      throw GameError(Format("no fault {0}", fault));
  }

  // Stands before world, which is built from it. Hosts and timers point into its scripts, so it
  // mustn't be changed once they exist.
  Scenario scenario;
  const std::string ownDevice;
  // Recursive, so that a step given to Act can call Save or Received, which lock again on the same
  // thread.
  mutable std::recursive_mutex mutex;   // the transport's thread and the tests'
  World world;
  std::map<std::string, Host> hosts;
  std::map<const Client*, Captain*> captains;
  std::set<const Captain*> loggedIn;            // since they last came into the lobby
  std::set<const void*> sentAway;               // clients whose captain has another one now
  std::map<const Client*, std::string> asked;   // whether they mean that new login; again by the same line: they do
  std::string services;
  std::atomic<bool> isOver = false;
  httplib::Server http;
  int httpPort = 0;
  std::thread httpThread;
  Transport transport;   // last: stops first
};

Standin::Standin(Scenario scenario, const std::string& file, const std::string& device)
    : mParts(std::make_unique<Parts>(std::move(scenario), file, device)) {}
// Defined here, where Parts is complete, as the unique_ptr needs it to be.
Standin::~Standin() = default;
std::string Standin::ServicesFile() const { return mParts->services; }
std::string Standin::LauncherUrl() const { return mParts->LauncherUrl(); }
bool Standin::Save() {
  std::lock_guard lock(mParts->mutex);
  mParts->world.Save();
  return mParts->world.FinishSaving();
}

void Standin::SendBytes(const std::string& server, Command command, const std::string& body) {
  // An unknown server throws at once, in the caller. The body passes through Send, so a mute host
  // drops it and ToldTo may change it.
  mParts->transport.After(Time(0), [parts = mParts.get(), &host = mParts->hosts.at(server), command, body] {
    std::lock_guard lock(parts->mutex);
    for (Client* client : host.clients) parts->Send(host, *client, command, body);
  });
}

void Standin::Act(const std::string& roleId, const std::function<void(Room&)>& step) {
  mParts->transport.Run([&] {
    // Locked inside the step: a caller who held the lock while waiting for the transport could
    // block a callback that needs it.
    std::lock_guard lock(mParts->mutex);
    Room room = mParts->world.RoomOf(mParts->world.Of(roleId));
    step(room);
  });
}
void Standin::Do(const std::string& text) {
  // The text is read at once, so a fault in it shows in the caller; the order itself runs later,
  // under After's lock.
  mParts->After(0, [parts = mParts.get(), line = ReadLine(text)] { parts->Do(line); });
}

void Standin::Fault(const std::string& server, const std::string& fault, float seconds) {
  std::lock_guard lock(mParts->mutex);
  mParts->Fault(mParts->hosts.at(server), fault, seconds);
}

List<std::pair<Command, std::string>> Standin::Received(const std::string& server) const {
  std::lock_guard lock(mParts->mutex);
  // A copy, made under the lock. Hear adds to the list only while gRemembersAsked is set.
  return mParts->hosts.at(server).received;
}

int Standin::Clients(const std::string& server) const {
  std::lock_guard lock(mParts->mutex);
  return int(mParts->hosts.at(server).clients.size());
}
}
