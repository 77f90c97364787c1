// The servers behind a scenario.
#include "tools/standin/servers/standin.h"
#include "tools/standin/servers/battle/match.h"

#include <httplib.h>

#include <chrono>
#include <mutex>
#include <thread>

#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/decode/show_message.h"
#include "tools/standin/servers/message_text.h"
#include "tools/standin/transport/transport.h"

namespace standin {
// Runs the scenario's servers and the launcher that names their ports. A frame from a client goes
// to Hear, which plays the scenario's lines for that command through Say, or calls the answer
// registered in this table with a Room for that client, or both. Messages that answers change are
// kept for each server and take the place of the scenario's text from then on. The transport's
// callbacks and the tests' calls share the hosts under one mutex.
static std::map<Command, AnswerCall>& Answers() {
  // Local to the function, so that it exists as soon as the first Answer object of another file
  // registers itself, whatever order the files' statics are set up in.
  static std::map<Command, AnswerCall> answers;
  return answers;
}
void AddAnswer(Command command, AnswerCall call) { Answers()[command] = std::move(call); }
// The pointer leads into the map, whose entries stay where they are when others are added.
const AnswerCall* FindAnswer(Command command) {
  const auto found = Answers().find(command);
  return found == Answers().end() ? nullptr : &found->second;
}

// Parts of a millisecond are cut off: 1.5 gives 1500, 0.0015 gives 1.
static Milliseconds Time(float seconds) { return Milliseconds(int(seconds * 1000)); }

struct Standin::Parts {
  struct Host {                                         // one of the servers
    std::string name;
    // Points into Parts::scenario, which therefore must stay unchanged and outlive the hosts.
    const ServerScript* script = nullptr;
    Weather weather;                                    // when there is no silence
    Server* server = nullptr;
    List<Client*> clients;
    List<std::pair<Command, std::string>> received;
    std::map<Command, std::shared_ptr<void>> said;      // what answers have changed, or may change
  };

  explicit Parts(Scenario given) : scenario(std::move(given)) {
    // Zero leaves the seed as it is.
    if (scenario.battles) gSeed = scenario.battles;
    for (auto& [name, script] : scenario.servers) hosts[name] = {.name = name, .script = &script, .weather = script.settings.weather};
    // A second loop, so that the map is complete before the first client can be heard: callbacks
    // keep references to its entries and look up other hosts by name.
    for (auto& [name, host] : hosts) Listen(host);
    StartLauncher();
  }
  // Runs before any member goes: the launcher's thread reads scenario and hosts, and a std::thread
  // that is destroyed unjoined ends the process.
  ~Parts() {
    http.stop();
    if (httpThread.joinable()) httpThread.join();
  }

  void Listen(Host& host) {
    host.server = &transport.Listen(host.script->settings, {
        .ready = [this, &host](Client& client) {
          std::lock_guard lock(mutex);
          host.clients.push_back(&client);
          Say(host, client, host.script->ready);
        },
        .received = [this, &host](Client& client, const Frame& frame) { Hear(host, client, frame); },
        .left = [this, &host](Client& client) {
          std::lock_guard lock(mutex);
          // From here on isThere is false for copies of this client's Room, and their send does
          // nothing.
          std::erase(host.clients, &client);
        },
    });
    // host.server is set even for a closed server, so Filled still finds a port for it.
    if (host.script->isClosed) host.server->Close();
  }

  void StartLauncher() {
    // Filled anew for each request, so $now is the time of asking.
    const auto answer = [this](const httplib::Request&, httplib::Response& response) {
      response.set_content(Filled(scenario.launcher), "application/json");
    };
    http.Post("/", answer), http.Get("/", answer);
    // Bound before the thread starts, so the port is known to LauncherUrl as soon as the
    // constructor is done.
    httpPort = http.bind_to_any_port("127.0.0.1");
    if (httpPort < 0) throw GameError("no free port for the launcher");
    httpThread = std::thread([this] { http.listen_after_bind(); });
  }

  // $login_port, $lobby_port, $now and $tomorrow stand for what is known only when the servers run.
  std::string Filled(std::string text) const {
    // With a host "lobby" on port 5001, "$lobby_port" becomes "5001"; a name that no host has
    // stays as it is.
    for (auto& [name, host] : hosts)
      if (host.server) text = Replace(text, "$" + name + "_port", std::to_string(host.server->Port()));
    constexpr std::time_t kDay = 86400;
    text = Replace(text, "$tomorrow", std::to_string(std::time(nullptr) + kDay));
    return Replace(text, "$now", std::to_string(std::time(nullptr)));
  }

  static void Log(const std::string& what, Direction direction, Command command, std::string_view body) {
    using namespace PROTO_ARENA_LOGIC;
    if (command == SM_MOVE || command == CM_MOVE) return;   // hundreds a second
    const std::string shown = gShowBodies ? "\n" + ShowMessage(direction, command, body) : "";
    LogInfo(Net, "{0} {1}{2}", what, NameOf(direction, command), shown);
  }

  static bool IsAnswer(const Line& line) { return line.fault == "answer"; }
  void Hear(Host& host, Client& client, const Frame& frame) {
    const Command command{frame.module, frame.command};
    Log(host.name + " hears", Direction::ToServer, command, frame.body);
    // Held until the answer is done: a test that finds a command in Received can count on its
    // immediate answer having run.
    std::lock_guard lock(mutex);
    host.received.push_back({command, frame.body});
    // Scripted lines replace the registered answer, unless one of them is "answer": then it runs
    // as well, after all the lines, wherever that one stands among them.
    if (auto scripted = host.script->answers.find(command); scripted != host.script->answers.end()) {
      Say(host, client, scripted->second);
      if (!std::any_of(scripted->second.begin(), scripted->second.end(), IsAnswer)) return;
    }
    if (const AnswerCall* answer = FindAnswer(command))
      Guard("an answer", [&] { (*answer)(*RoomOf(host, client), frame.body); });
  }

  // The Room lasts only for one answer, but its functions capture the host and client rather than
  // the Room, so a copy works on its own. states is shared by all servers and clients, own belongs
  // to this client.
  std::unique_ptr<Room> RoomOf(Host& host, Client& client) {
    auto room = std::make_unique<Room>();
    room->states = &states;
    room->port = [this](const std::string& name) { return hosts.at(name).server->Port(); };
    room->protocols = [this](const std::string& name) { return int(hosts.at(name).script->settings.protocols); };
    room->clients = [this](const std::string& name) { return int(hosts.at(name).clients.size()); };
    // Compares addresses only, so it can be asked after the client has left.
    room->isThere = [&host, &client] { return host.clients.Contains(&client); };
    room->send = [this, &host, &client](Command command, const std::string& body) {
      if (host.clients.Contains(&client)) Send(host, client, command, body);
    };
    room->after = [this](float seconds, std::function<void()> step) {
      transport.After(Time(seconds), [this, step = std::move(step)] {
        // The answer that asked for this step has long let go of the lock, so the step takes it
        // again.
        std::lock_guard lock(mutex);
        Guard("what an answer does later", step);
      });
    };
    room->now = [] {
      return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
    };
    room->own = &client.state;
    room->said = [this, &host](Command command, const Schema& schema) { return Said(host, command, schema); };
    return room;
  }

  void Send(Host& host, Client& client, Command command, const std::string& body) {
    Log(host.name + " says", Direction::FromServer, command, body);
    client.Send(command.module, command.number, body);
  }

  // The first call makes the record from the scenario's answers, not from its ready or later
  // lines, and fills in $now for good. Later calls return the same record, so a change by one
  // client's answer shows for every client of this host.
  std::shared_ptr<void> Said(Host& host, Command command, const Schema& schema) const {
    std::shared_ptr<void>& record = host.said[command];
    if (record) return record;
    record = MakeMessage(schema);
    for (const auto& [question, lines] : host.script->answers)
      for (const Line& line : lines)
        if (line.body == &schema && line.command == command) Decode(schema, record.get(), EncodeText(schema, Filled(line.text)));
    return record;
  }

  // Once an answer has asked for the message by Said, its record is sent instead of the text, in
  // ready and later lines too. A line without a body sends the command alone.
  std::string BodyOf(const Host& host, const Line& line) const {
    if (!line.body) return "";
    const auto said = host.said.find(line.command);
    return said == host.said.end() ? EncodeText(*line.body, Filled(line.text)) : Encode(*line.body, said->second.get());
  }

  void Say(Host& host, Client& client, const Lines& lines) {
    for (const Line& line : lines)
      Guard("a line of the scenario", [&] {
        // Hear has already taken account of it.
        if (IsAnswer(line)) return;
        if (line.fault == "later") Later(host);
        else if (line.fault == "weather") host.server->Change(host.weather = ReadWeather(line.text));
        else if (!line.fault.empty()) Fault(host, line.fault, line.seconds);
        else Send(host, client, line.command, BodyOf(host, line));
      });
  }

  // The lines go to whoever is there when their time comes, not just to the client whose line set
  // them off.
  void Later(Host& host) {
    for (auto& [seconds, lines] : host.script->later)
      transport.After(Time(seconds), [this, &host, &lines = lines] {
        std::lock_guard lock(mutex);
        // Goes through a copy, so that the loop holds if a client leaves meanwhile.
        for (Client* client : List<Client*>(host.clients)) Say(host, *client, lines);
      });
  }

  // cut: the connection breaks. close: and nobody gets in for a while. silence: nothing moves, and nobody is told.
  void Fault(Host& host, const std::string& fault, float seconds) {
    Server& server = *host.server;
    // Time(0) leaves the step to the transport instead of cutting here, where the caller may be a
    // test's thread or a callback of the client concerned.
    if (fault == "cut") transport.After(Time(0), [&server] { server.CutAll(); });
    else if (fault == "close") {
      transport.After(Time(0), [&server] { server.Close(); });
      transport.After(Time(seconds), [&server] { server.Open(); });
    } else if (fault == "silence") {
      transport.After(Time(0), [&server] { server.Change({.silent = true}); });
      // Reads host.weather when the silence ends, so a change made meanwhile counts.
      transport.After(Time(seconds), [&host] { host.server->Change(host.weather); });
    } else throw GameError(Format("no fault {0}", fault));
  }

  Scenario scenario;
  mutable std::recursive_mutex mutex;                   // the transport's thread and the tests'
  std::map<std::string, Host> hosts;
  std::map<std::string, std::shared_ptr<void>> states;
  httplib::Server http;
  int httpPort = 0;
  std::thread httpThread;
  // Its callbacks and waiting steps use the members above.
  Transport transport;                                  // last: stops first
};

Standin::Standin(Scenario scenario) : mParts(std::make_unique<Parts>(std::move(scenario))) {}
// Here and not in the header, because unique_ptr can delete Parts only where the struct is
// complete.
Standin::~Standin() = default;
std::string Standin::LauncherUrl() const { return Format("http://127.0.0.1:{0}", mParts->httpPort); }

void Standin::SendBytes(const std::string& server, Command command, const std::string& body) {
  // The host is looked up in the caller's thread, so an unknown name throws there. Command and
  // body are copied; who receives them is settled when the step runs.
  mParts->transport.After(Time(0), [parts = mParts.get(), &host = mParts->hosts.at(server), command, body] {
    std::lock_guard lock(parts->mutex);
    for (Client* client : host.clients) parts->Send(host, *client, command, body);
  });
}

void Standin::Fault(const std::string& server, const std::string& fault, float seconds) {
  std::lock_guard lock(mParts->mutex);
  mParts->Fault(mParts->hosts.at(server), fault, seconds);
}

List<std::pair<Command, std::string>> Standin::Received(const std::string& server) const {
  std::lock_guard lock(mParts->mutex);
  // A copy, as the transport's thread goes on adding to the original.
  return mParts->hosts.at(server).received;
}

int Standin::Clients(const std::string& server) const {
  std::lock_guard lock(mParts->mutex);
  return int(mParts->hosts.at(server).clients.size());
}
}
